// A game and what it teaches.
#include "maker/maker_model.h"

#include <algorithm>
#include <set>

#include "base/text.h"
#include "games/engines.h"
#include "maker/doru_levels.h"

MakerModel::MakerModel() = default;
MakerModel::~MakerModel() = default;
MakerModel &MakerModel::operator=(MakerModel &&) = default;

bool MakerModel::fail(const std::string &why) {
    error = why;
    return false;
}

// Everything is read into a fresh model that then replaces this one whole, so the level being
// built and its history go too, even when opening fails.
bool MakerModel::open(const FoundGame &copy, bool with_parts) {
    MakerModel opened;
    opened.found = copy;
    const bool read = opened.read_levels();
    const std::string why = opened.error;
    if (read && with_parts) opened.learn();
    // A failed read may already have set `game`, which must be null when no game is open. That is
    // why `why` was copied before.
    if (!read) opened = MakerModel();
    *this = std::move(opened);
    // Set after the move, which overwrites `error` along with the other members.
    error = why;
    return read;
}

// Fills one of two stores: `levels` for games with a file for each level, `ted_maps` for those
// with all maps together. The other stays empty, and the lookups below go through both.
bool MakerModel::read_levels() {
    game = known_game(found.id);
    if (!game) return fail(text_format("The maker does not have %s yet", found.id));
    std::string why;
    contents = load_contents(found, &why);
    if (!contents) return fail(why);

    const LevelFiles files = contents->level_files();
    if (game->family != GameFamily::DORUVIDEZ) {
        ted_maps = TedMaps(game->family);
        return ted_maps.read(files) || fail(ted_maps.error.empty() ? "the maps did not open" : ted_maps.error);
    }
    constexpr int LAST = 99;
    for (int number = 1; number <= LAST; ++number) {
        const std::string name = DoruLevels::file_name(number, game->extension);
        const auto file = files.levels.find(name);
        if (file == files.levels.end()) continue;
        // Numbers without a file and files that can't be parsed are passed over; opening fails
        // only if no level at all remains.
        if (auto read = DoruLevels::read(file->second, name, number)) levels.emplace(number, std::move(*read));
    }
    return !levels.empty() || fail(text_format("No level files (LEVELnn.%s) in %s", game->extension, found.folder));
}

std::vector<LevelSlot> MakerModel::level_list() const {
    std::vector<LevelSlot> list;
    for (const auto &[number, own] : levels) list.push_back({number, text_format("Level %d", number)});
    for (int slot = 0; slot < TedMaps::NUM_MAPS; ++slot)
        if (const auto &own = ted_maps.maps[size_t(slot)]) list.push_back({slot, strip(own->name)});
    return list;
}

std::vector<LevelSlot> MakerModel::slot_choices() const {
    std::vector<LevelSlot> list = level_list();
    // Both ends belong to the range: with slots 1 to 16, level 16 stays and 0 and 17 go.
    std::erase_if(list, [this](const LevelSlot &slot) {
        return slot.number < family().first_slot || slot.number > family().last_slot;
    });
    return list;
}

// The pointer leads into this model's own store and is void once another game is opened.
const ZuvuLevel *MakerModel::original(int number) const {
    if (const auto own = levels.find(number); own != levels.end()) return &own->second;
    // Must come before the cast to size_t, which would turn -1 into a huge index.
    if (number < 0 || number >= TedMaps::NUM_MAPS) return nullptr;
    const auto &own = ted_maps.maps[size_t(number)];
    return own ? &*own : nullptr;
}

std::vector<const ZuvuLevel *> MakerModel::playable_levels() const {
    std::vector<const ZuvuLevel *> list;
    // Never null: the slots come from the same two stores that original searches.
    for (const LevelSlot &slot : slot_choices()) list.push_back(original(slot.number));
    return list;
}

// ---- What its levels teach

static KitEntry learned_entry(KitEntry::Kind kind, int number, const char *category, int seen,
                              const std::vector<PicturePiece> &picture) {
    KitEntry entry;
    entry.kind = kind, entry.number = number;
    entry.category = category;
    entry.seen = seen;
    entry.picture = picture;
    // The size reaches to the furthest piece: pieces at (0, 0) and (2, 1) need 3 by 2 cells.
    for (const PicturePiece &piece : picture)
        entry.size = {std::max(entry.size.x, piece.at.x + 1), std::max(entry.size.y, piece.at.y + 1)};
    return entry;
}

// The order matters: kit, ground and slopes are built with `parts`, the ramps and styles are then
// added to the kit as entries, and fold_kit comes last because it sorts all of them into pages.
void MakerModel::learn() {
    const std::vector<const ZuvuLevel *> all = playable_levels();
    parts = std::make_unique<MakerParts>(contents);
    parts->add_tile_use(all);
    // A game without this level keeps the tile defaults as they were constructed.
    if (const ZuvuLevel *const first = original(NEW_SLOT)) {
        tile_defaults = parts->defaults(*first);
        parts->put_first({tile_defaults.top, tile_defaults.fill});
    }

    const int tiles = parts->tile_plane();
    kit = std::make_unique<MakerObjects>();
    // With tiles on plane 0 there is no separate backdrop plane to learn from, and the usual
    // background tile is passed where the other games pass tile 0.
    if (tiles == 0)
        kit->build(all, *parts, {tiles}, {{tiles, {tile_defaults.background}}});
    else
        kit->build(all, *parts, {tiles, 0}, {{tiles, {0}}});
    terrain = std::make_unique<MakerTerrain>();
    terrain->build(all, *parts);
    slopes = std::make_unique<MakerSlopes>();
    slopes->build(all, *parts);

    const auto add = [&](KitEntry entry) {
        entry.plane = tiles;
        kit->objects.push_back(std::move(entry));
    };
    for (const PlacedTiles &door : parts->gem_doors) {
        // A door that the kit has already found, with exactly the same cells, isn't offered twice.
        if (std::ranges::find(kit->objects, door, &KitEntry::cells) != kit->objects.end()) continue;
        KitEntry entry;
        // One tile wide and as high as it has cells: three cells make it 1 by 3.
        entry.cells = door, entry.size = {1, int(door.size())};
        entry.category = categories::DOORS;
        add(std::move(entry));
    }
    for (size_t i = 0; i < slopes->families.size(); ++i) {
        const SlopeFamily &ramp = slopes->families[i];
        // The entry's number is the ramp's index in slopes->families, so that list must keep its
        // order from here on. The same holds for the styles of ground below.
        add(learned_entry(KitEntry::SLOPE, int(i), categories::SLOPES, ramp.runs, ramp.picture));
    }
    for (size_t i = 0; i < terrain->styles.size(); ++i) {
        const GroundStyle &style = terrain->styles[i];
        add(learned_entry(KitEntry::TERRAIN, int(i), categories::GROUND, style.cells, style.picture));
    }
    blank_pattern = kit->backdrop_with(0, tile_defaults.background);
    fold_kit();
}

// ---- The palette's pages: what was learned comes first, then the single tiles that aren't a part of it

using Page = std::pair<int, std::string>;  // a plane and a category

// An entry stands on the page of its own category and also on those of the tiles in it, so scenery
// with a door in it is found under both. Ground and slopes don't count, as they have entries of
// their own. What isn't on a tile plane goes to the background page alone.
static std::vector<Page> pages_of(const KitEntry &entry, const MakerParts &parts) {
    using namespace categories;
    if (!parts.is_tile_plane(entry.plane)) return {{entry.plane, BACKGROUND}};
    std::vector<Page> pages = {{entry.plane, entry.category}};
    for (const PlacedTile &cell : entry.cells) {
        const Page page = {entry.plane, parts.use_of(entry.plane, cell.tile)};
        const bool counts = !page.second.empty() && page.second != GROUND && page.second != SLOPES;
        if (counts && std::ranges::find(pages, page) == pages.end()) pages.push_back(page);
    }
    return pages;
}

// Rebuilds parts->categories in three steps: collect the tiles that entries already cover, spread
// the entries over the pages, then add the single tiles that are left. It moves the old categories
// away, so it runs once for each `parts`.
void MakerModel::fold_kit() {
    const int tiles = parts->tile_plane();
    std::map<int, std::set<int>> members;  // by plane: tiles that entries are made of
    for (const KitEntry &entry : kit->objects)
        for (const PlacedTile &cell : entry.cells) members[entry.plane].insert(cell.tile);
    for (const SlopeFamily &ramp : slopes->families) {
        // Both ends of a step belong to the ramp: the tile and the one that follows it.
        for (const auto &[tile, step] : ramp.next) members[tiles].insert({tile, step.tile});
        for (const auto &[tile, over] : ramp.over)
            if (over) members[tiles].insert(over);
    }
    for (const auto &[piece, style] : terrain->style_of) members[tiles].insert(foreground_of(piece));

    std::map<Page, std::vector<int>> entries;
    // Making the keys first fixes which pages exist; pages that an entry asks for beyond these are
    // struck out below, and one left with none goes to the scenery.
    for (const PartCategory &category : parts->categories)
        if (category.plane != parts->marker_plane()) entries[{category.plane, category.name}];
    for (size_t i = 0; i < kit->objects.size(); ++i) {
        std::vector<Page> pages = pages_of(kit->objects[i], *parts);
        std::erase_if(pages, [&](const Page &page) { return !entries.contains(page); });
        if (pages.empty()) pages = {{tiles, categories::SCENERY}};
        // Entries are stored as negative numbers to tell them from tiles in the same list: entry 0
        // is -1, entry 5 is -6. Whoever reads the values must check the sign before taking one for
        // a tile.
        for (const Page &page : pages) entries[page].push_back(-1 - int(i));
    }

    // The plain lists of tiles stay available here, while the folded pages take their place.
    parts->tile_categories = std::move(parts->categories);
    std::vector<PartCategory> folded, whole;
    PartCategory all_tiles{categories::ALL_TILES, tiles, {}, {}};
    for (const PartCategory &category : parts->tile_categories) {
        PartCategory page = category;
        if (category.plane != parts->marker_plane()) {
            page.values = entries[{category.plane, category.name}];
            // Asked before single tiles are added, so it says whether the page has entries, not
            // whether it has anything.
            page.objects = !page.values.empty();
            const std::map<int, int> &used = kit->used[category.plane];
            for (const int tile : category.values) {
                const auto cells = used.find(tile);
                const int least = parts->is_gem_holder(tile) ? 1 : 2;  // a gem may have a single door in the whole game
                // A tile used once in all the levels gets no place of its own on the page, but is
                // still found among all tiles at the end.
                const bool common = cells != used.end() && cells->second >= least;
                const bool alone =
                    !members[category.plane].contains(tile) || parts->is_gem_door(tile);  // for taller ones
                if (common && alone) page.values.push_back(tile);
            }
            if (category.plane == tiles)
                all_tiles.values.insert(all_tiles.values.end(), category.values.begin(), category.values.end());
            else
                whole.push_back({categories::ALL_BACKGROUND, category.plane, category.values, {}});
        }
        // A page can lose all its values to entries that stand elsewhere or to the count above; it
        // is then left out.
        if (!page.values.empty()) folded.push_back(std::move(page));
    }
    // The complete lists come last, those of the backgrounds after the one of the tiles.
    folded.push_back(std::move(all_tiles));
    std::ranges::move(whole, std::back_inserter(folded));
    parts->categories = std::move(folded);
}
