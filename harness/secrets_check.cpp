// --tool=secrets_check: pictures of the entries in the table of known secrets, and hidden items that none of them has.
#include <algorithm>
#include <map>

#include "base/files.h"
#include "base/folders.h"
#include "base/json.h"
#include "games/secrets/secrets_list.h"
#include "harness/level_picture.h"
#include "harness/level_tools.h"
#include "suite/asset_packs.h"

namespace {

// Checks a list of known secrets against the levels of a game, by pictures of its entries or by a
// printed list of hidden items that no entry covers. read_list turns the JSON into entries by
// level; secrets_check then either hands them to print_misses or narrows them with chosen and
// draws them. One family gets a single map per level from draw_dreams_map, the others a LevelView
// per level that draws a picture per entry. An Entry is a set of cells, so cells named twice count
// once, and its trap flag decides the colour.
struct Entry {
    std::string id, source;
    std::set<LevelCell> cells;
    bool trap = false;
    Rgb tint() const { return trap ? LevelPicture::ORANGE : LevelPicture::MAGENTA; }
};
using Entries = std::map<int, std::vector<Entry>>;  // by level

// Read by whom the games' views ask, so that the pictures show what the cheat shows.
Entry read_entry(const Json &value) {
    Entry entry{json_text(value, "id"), json_text(value, "source"), {}, json_text(value, "kind") == "trap"};
    // The reader takes a whole table, so the entry is wrapped in one with the single level "0" and
    // read back from there. The kind that comes with each cell is dropped, as the trap flag has
    // been read from the entry itself.
    Json table;
    table["levels"]["0"] = Json::array({value});
    const SecretsList::Cells cells = SecretsList::read(write_json(table, -1))[0];
    for (const auto &[place, kind] : cells) entry.cells.insert({place.first, place.second});
    return entry;
}

std::optional<Entries> read_list(const std::string &path) {
    std::string error;
    // The limit is 16 << 20, or 16777216 bytes. Reading and parsing share `error`, so the refusal
    // below gives the reason of whichever step failed.
    const std::optional<std::string> text = read_text(path, 16 << 20, &error);
    const std::optional<Json> document = text ? parse_json(*text, &error) : std::nullopt;
    const auto refuse = [&](const std::string &why) {
        tool_failed("no list: " + path + ": " + why);
        return std::nullopt;
    };
    if (!document) return refuse(error);
    if (!document->is_object() || !document->contains("levels") || !(*document)["levels"].is_object())
        return refuse("there is no object \"levels\" in it");
    Entries entries;
    for (const auto &[name, list] : (*document)["levels"].items()) {
        const auto number = number_in(name);
        // One bad level refuses the whole list, so a mistake in it can't pass as a level without
        // secrets. A level with an empty array passes, but gets no key in the result.
        if (!number || !list.is_array()) return refuse("\"" + name + "\" is no level with its entries");
        for (const Json &value : list) entries[*number].push_back(read_entry(value));
    }
    return entries;
}

bool is_item(const GameContents &contents, int marker) {
    // An empty name means that the marker stands for no item.
    return !std::string_view(item_of_marker(contents.game, marker)).empty();
}

// ---- Zuvu 1 to 6: a picture an entry, of its surroundings as they look and as they are

class LevelView {
public:
    // Two pictures of the level are made once and copied for each entry: `seen` as it looks, and
    // `bare`, whose cells draw() uses to uncover the secret. The level is kept as a reference and
    // must outlive the view.
    LevelView(const GameContents &contents, const GameLevel &level, int number, const ToolOptions &options)
        : level(level), seen(contents, level), bare(contents, level, false) {
        items = SecretFinder::analyse(contents, level, number, finder_options(options)).items;
        for (const LevelItem &item : items) {
            const size_t cell = size_t(item.cell);
            // The finder's item counts as lying about when the marker in its cell names an item
            // too. The plane is checked first, as a level may lack it. Such an item is in plain
            // view unless the tile there is drawn in front.
            const bool lies_about = size_t(contents.marker_plane) < level.plane.size() &&
                                    is_item(contents, level.plane[size_t(contents.marker_plane)][cell]);
            const int tile = level.plane[size_t(contents.tile_plane)][cell];
            if (lies_about && !contents.traits(contents.tile_plane, tile).in_front) in_view.insert(place(item));
        }
    }

    bool draw(const Entry &entry, const std::string &path) const {
        constexpr int MARGIN = 6, TILE = GameContents::TILE;
        // The box starts inside out, so the first cell sets all four sides. The entry must have a
        // cell, which chosen() sees to. Cells from x 10 to 12 with the margin of 6 give 4 to 18,
        // cut at the edges of the level.
        CellRect crop = {level.width, level.height, -1, -1};
        for (const auto [x, y] : entry.cells)
            crop = {std::min(crop[0], x), std::min(crop[1], y), std::max(crop[2], x), std::max(crop[3], y)};
        crop = {std::max(crop[0] - MARGIN, 0), std::max(crop[1] - MARGIN, 0),
                std::min(crop[2] + MARGIN, level.width - 1), std::min(crop[3] + MARGIN, level.height - 1)};

        LevelPicture left = seen, right = seen;
        for (const LevelCell cell : in_view) left.dot(cell, LevelPicture::YELLOW);
        // The bare cell is copied before the tint, because the copy would wipe it out. Lines at
        // the top and left of each cell make a net over the entry, not just a border.
        for (const LevelCell cell : entry.cells) {
            right.copy_cell(cell, bare);
            right.tint_cell(cell, entry.tint(), 0.35);
            for (const LevelCell side : {LevelCell{0, -1}, {-1, 0}}) right.line(cell, side, entry.tint(), 0.6);
        }
        int found = 0, plain = 0, unreached = 0;
        // All items of the level get a dot on the right side, but the counts take those in the
        // entry's cells alone.
        for (const LevelItem &item : items) {
            const bool lost = item.state == LevelItem::UNREACHED;
            right.dot(place(item), lost ? LevelPicture::RED : LevelPicture::WHITE, 6);
            if (!entry.cells.contains(place(item))) continue;
            ++found, plain += in_view.contains(place(item)), unreached += lost;
        }

        const int w = (crop[2] - crop[0] + 1) * TILE, h = (crop[3] - crop[1] + 1) * TILE;
        // Both halves and the gap are scaled: with w 100 the picture is (200 + 8) * 2 = 416 wide,
        // and the right half starts at 216. Filling with 255 leaves the gap white and opaque.
        Picture both((2 * w + GAP) * SCALE, h * SCALE);
        std::ranges::fill(both.rgba, uint8_t(255));
        paste(left.picture, crop[0] * TILE, crop[1] * TILE, w, both, 0);
        paste(right.picture, crop[0] * TILE, crop[1] * TILE, w, both, (w + GAP) * SCALE);
        say("%s: %d cells, %d items, %d in plain view, %d unreached", entry.id, int(entry.cells.size()), found, plain,
            unreached);
        return save_picture(path, both);
    }

private:
    static constexpr int SCALE = 2, GAP = 8;  // pixels before scaling

    LevelCell place(const LevelItem &item) const { return {item.cell % level.width, item.cell / level.width}; }

    // Enlarges by repeating pixels: target columns 0 and 1 read source column x, 2 and 3 read x +
    // 1. The height comes from the target, so the crop must lie inside the source.
    static void paste(const Picture &from, int x, int y, int w, Picture &to, int left) {
        for (int row = 0; row < to.h; ++row)
            for (int column = 0; column < w * SCALE; ++column)
                std::copy_n(from.at(x + column / SCALE, y + row / SCALE), 4, to.at(left + column, row));
    }

    const GameLevel &level;
    const LevelPicture seen, bare;
    std::vector<LevelItem> items;
    std::set<LevelCell> in_view;  // cells whose item anybody sees
};

// ---- Dere Zavazo: a picture a level

bool draw_dreams_map(const GameContents &contents, const GameLevel &level, const std::vector<Entry> &entries, int cover,
                     const std::string &path) {
    LevelPicture map(contents, level);
    map.grid();
    std::set<LevelCell> items, hidden;
    const Words &markers = level.plane[size_t(contents.marker_plane)];
    const auto place = [&](int cell) { return LevelCell{cell % level.width, cell / level.width}; };
    // `items` holds each cell whose marker names an item, `hidden` the ones that hidden_items
    // gives for this cover. The counts per entry and the colour of the dots both come from these
    // two sets.
    for (int cell = 0; cell < int(markers.size()); ++cell)
        if (is_item(contents, markers[size_t(cell)])) items.insert(place(cell));
    for (const LevelItem &item : hidden_items(contents, level, cover)) hidden.insert(place(item.cell));

    for (const Entry &entry : entries) {
        int found = 0, unseen = 0;
        for (const LevelCell cell : entry.cells) {
            map.tint_cell(cell, entry.tint(), 0.35);
            // A line is drawn where the neighbour isn't in the entry, so joined cells get one
            // border around them and none between.
            for (const LevelCell side : LevelPicture::SIDES)
                if (!entry.cells.contains(cell + side)) map.line(cell, side, entry.tint());
            found += items.contains(cell), unseen += hidden.contains(cell);
        }
        say("%s: %d cells, %d items, %d of them hidden by the foreground", entry.id, int(entry.cells.size()), found,
            unseen);
    }
    for (int cell = 0; cell < int(markers.size()); ++cell)
        if (markers[size_t(cell)] == 1 || markers[size_t(cell)] == 2)
            for (const LevelCell at : {place(cell), place(cell) + LevelCell{0, 1}})
                map.outline(at, LevelPicture::GREEN);
    // The dots come last so that tints and outlines don't cover them: red for a hidden item, white
    // for the others.
    for (const LevelCell cell : items) map.dot(cell, hidden.contains(cell) ? LevelPicture::RED : LevelPicture::WHITE);
    return map.save(path);
}

// ---- Hidden items that no entry has

bool print_misses(const GameContents &contents, const Entries &entries, int cover) {
    // Goes through all levels of the game, not just those in the list; one without entries has
    // nothing covered, so each of its hidden items is reported.
    const auto levels = all_levels(contents);
    if (!levels) return false;
    int total = 0;
    for (const auto &[number, level] : *levels) {
        std::set<LevelCell> covered;
        if (const auto listed = entries.find(number); listed != entries.end())
            for (const Entry &entry : listed->second) covered.insert(entry.cells.begin(), entry.cells.end());
        std::vector<std::string> notes;
        for (const LevelItem &item : hidden_items(contents, level, cover)) {
            const LevelCell cell = {item.cell % level.width, item.cell / level.width};
            const auto word = [&](int plane) { return int(level.plane[size_t(plane)][size_t(item.cell)]); };
            if (!covered.contains(cell))
                notes.push_back(text_format("%s info %d cover %d%%", cell_text(cell), word(contents.marker_plane),
                                            cover_of(contents, word(contents.tile_plane))));
        }
        total += int(notes.size());
        if (!notes.empty())
            say("map %d %s: %d hidden items in no entry: %s", number, level.name, int(notes.size()), join(notes, ", "));
    }
    say("%d hidden items in no entry", total);
    // Misses are a finding, not an error: the result is false just when the levels can't be read.
    return true;
}

std::vector<Entry> chosen(std::vector<Entry> entries, const GameLevel &level, const ToolOptions &options) {
    const std::vector<std::string> ids = options.list("ids");
    // An entry must pass both filters; an empty list of ids lets all through. This comes first, so
    // that the message about missing cells is given for chosen entries alone.
    std::erase_if(entries, [&](const Entry &entry) {
        return (!ids.empty() && !std::ranges::count(ids, entry.id)) ||
               (options.has("source") && options.text("source") != entry.source);
    });
    // Cells outside the level are dropped before anything is drawn, since the drawing code uses
    // them without a check. An entry that loses all its cells this way is named and left out.
    for (Entry &entry : entries) std::erase_if(entry.cells, [&](LevelCell cell) { return !level.has(cell); });
    std::erase_if(entries, [](const Entry &entry) {
        if (entry.cells.empty()) say("%s: no cells", entry.id);
        return entry.cells.empty();
    });
    return entries;
}

}  // namespace

int secrets_check(const GameContents &contents, const ToolOptions &options) {
    const std::string game = contents.game.id;
    const auto list = read_list(options.text("list", join_path(program_data(), "secrets/" + game + ".json")));
    if (!list) return 1;
    const int cover = options.whole("cover", MOST_OF_IT);
    // For the excluded family the option has no effect, and the run goes on to the pictures. The
    // options "ids" and "source" don't narrow the misses, as chosen() isn't called on this path.
    if (options.text("misses", "0") != "0" && contents.game.family != GameFamily::DORUVIDEZ)
        return print_misses(contents, *list, cover) ? 0 : 1;
    std::vector<int> numbers;
    // Levels are read by the list's own numbers, so those without entries are never loaded, and
    // list->at below finds its key.
    for (const auto &[number, listed] : *list) numbers.push_back(number);
    const auto levels = read_levels(contents, numbers);
    const std::string out = levels ? out_folder(options, join_path(temporary_dir(), "secrets_check")) : "";
    if (out.empty()) return 1;

    int pictures = 0;
    bool fine = true;
    for (const auto &[number, level] : *levels) {
        const std::vector<Entry> entries = chosen(list->at(number), level, options);
        if (entries.empty()) continue;
        if (contents.game.family == GameFamily::DREAMS) {
            const std::string name = text_format("%s_map%02d.png", options.text("game", game), number);
            const bool drawn = draw_dreams_map(contents, level, entries, cover, join_path(out, name));
            pictures += drawn, fine &= drawn;
            continue;
        }
        // Built once per level, after the empty case is skipped, because its constructor runs the
        // finder and draws the whole level twice.
        const LevelView view(contents, level, number, options);
        for (const Entry &entry : entries) {
            const bool drawn = view.draw(entry, join_path(out, AssetPacks::_safe_name(entry.id) + ".png"));
            // The count takes saved pictures alone. A failure makes the exit code 1 but doesn't
            // stop the other entries.
            pictures += drawn, fine &= drawn;
        }
    }
    say("%d pictures in %s", pictures, out);
    return fine ? 0 : 1;
}

int run_secrets_check(const ToolOptions &options) {
    return run_with_game(options, "zuvu5", {GameFamily::DORUVIDEZ, GameFamily::VEDEZU, GameFamily::DREAMS},
                         secrets_check);
}
