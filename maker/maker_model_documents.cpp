// The level being built: where it comes from, and where it is kept.
#include <algorithm>

#include "base/files.h"
#include "base/text.h"
#include "maker/maker_model.h"

// Puts whole levels into the model: a copy of one of the game's own, a fresh one, or a document
// from disk. Each of these checks what it needs before it touches the current level, so a refusal
// leaves that one open. Then it sets level, doc_name, origin and path, and calls _reset(), which
// must come after level because it looks up the brush by the level's number. An empty path means
// that the level has no document yet; the first save that succeeds gives it one.
static constexpr char REMIX[] = "remix ";

// What callers want to keep of trail, cleared_hash or dirty they must set after this call, or it
// is wiped here.
void MakerModel::_reset() {
    cleared_hash.clear();
    trail.clear();
    _stroke.clear(), _undo.clear(), _redo.clear();
    recent.clear();
    recent_undo = dirty = false;
    _paired_at = 0;
    const ZuvuLevel *const own = level ? original(level->number) : nullptr;
    if (parts && own) parts->learn_brush({own}, playable_levels());
}

bool MakerModel::remix(int number) {
    const ZuvuLevel *const own = original(number);
    if (!own) return fail(text_format("There is no level %d", number));
    const std::string name = strip(own->name);
    // A copy, so edits never reach the original. An unnamed level 5 becomes "Level 5 remix", with
    // the origin "remix 5".
    level = *own;
    level->number = number;
    doc_name = (name.empty() ? text_format("Level %d", number) : name) + " remix";
    origin = REMIX + std::to_string(number);
    path.clear();
    _reset();
    return true;
}

int MakerModel::remixed_from() const {
    // sizeof counts the closing zero too, so 7 - 1 = 6 characters are skipped: "remix 12" gives
    // 12.
    return origin.starts_with(REMIX) ? std::atoi(origin.c_str() + sizeof REMIX - 1) : -1;
}

// Ground from end to end in a solid frame, Zuvu at the left, and at the right the way out.
bool MakerModel::new_level(const std::string &name) {
    const ZuvuLevel *const first = original(NEW_SLOT);
    if (!first || !parts) return fail(text_format("This game has no level %d to start from", NEW_SLOT));
    const MakerFamily &rules = family();
    const auto [width, height] = rules.new_size;
    const int ground = height - NEW_GROUND;
    ZuvuLevel made = ZuvuLevel::create(game->family, width, height, first->name);
    made.number = NEW_SLOT;
    made.fields = first->fields;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // The gap in the right frame is NEW_WAY_OUT rows high and ends just above the ground,
            // so that he can walk through it.
            const bool way_out = rules.walks_out && x >= width - NEW_FRAME && y >= ground - NEW_WAY_OUT;
            const bool frame = x < NEW_FRAME || y < NEW_FRAME || (x >= width - NEW_FRAME && !way_out);
            made.set_word(0, x, y, blank(0, {x, y}));
            if (frame || y > ground)
                made.set_word(parts->tile_plane(), x, y, tile_defaults.fill);
            else if (y == ground)
                made.set_word(parts->tile_plane(), x, y, tile_defaults.top);
        }
    }
    made.set_word(rules.start_plane, NEW_FRAME + 2, ground - rules.start_height, rules.start_markers.front());
    if (!rules.walks_out) add_exit(made);

    level = std::move(made);
    doc_name = name;
    origin = "new";
    path.clear();
    _reset();
    // After _reset(), which clears the flag: nothing of this level is on disk yet.
    dirty = true;
    return true;
}

void MakerModel::add_exit(ZuvuLevel &made) const {
    constexpr int BEHIND = 3;  // columns: Zuvu walks on a little behind its frame
    const PartCategory *page = nullptr;
    for (const auto *pages : {&parts->tile_categories, &parts->categories})  // the second has it as a whole thing
        for (const PartCategory &category : *pages)
            if (category.name == categories::EXIT && category.plane == parts->tile_plane()) page = &category;
    // Without a page for exits the level simply stays without one.
    if (!page) return;
    const Part exit = page->part(0);
    // A part that is no kit entry is a single tile, treated here as a door of one cell.
    const PlacedTiles door = exit.in_kit() ? entry(exit.value)->cells : PlacedTiles{{{0, 0}, exit.value}};
    const LevelCell size = exit.in_kit() ? entry(exit.value)->size : LevelCell{1, 1};
    // The door's lowest row comes to lie right above the ground: with a size.y of 3 it takes the
    // rows ground - 3 to ground - 1.
    const LevelCell corner = {made.width - NEW_FRAME - BEHIND - size.x, made.height - NEW_GROUND - size.y};
    for (const PlacedTile &cell : door)
        made.set_word(parts->tile_plane(), corner.x + cell.at.x, corner.y + cell.at.y, cell.tile);
}

bool MakerModel::has_slot(const std::string &what, int slot) {
    return original(slot) || fail(text_format("%s plays as level %d, which this game does not have.", what, slot));
}

bool MakerModel::load_doc(const std::string &file) {
    MakerLibrary library;
    std::optional<MakerLibrary::Loaded> read = library.load_level(file);
    if (!read) return fail(library.error);
    const std::string shown = file_name(file);
    if (!game || read->notes.game != game->id || read->level.family != game->family)
        return fail(text_format("%s is a level for another game", shown));
    if (!has_slot(shown, read->notes.slot)) return false;

    level = std::move(read->level);
    level->number = read->notes.slot;
    // has_slot() has made sure that this original exists.
    if (level->name.empty()) level->name = original(level->number)->name;
    doc_name = read->notes.name;
    origin = read->notes.origin;
    path = file;
    _reset();
    trail = std::move(read->trail);
    cleared_hash = read->notes.cleared;
    return true;
}

bool MakerModel::save_doc() {
    if (!level) return fail("no level");
    // Left open, a later drop_stroke() would take cells back out of the level just written, and
    // restore the dirty flag from before it.
    end_stroke();
    const std::string target = path.empty() ? MakerLibrary::new_path(game->id) : path;
    MakerLibrary library;
    // A clearance that no longer matches the cells is not written: the notes then get an empty
    // one.
    const LevelNotes notes{.game = game->id,
                           .name = doc_name,
                           .slot = level->number,
                           .origin = origin,
                           .cleared = is_cleared() ? cleared_hash : ""};
    if (!library.save(target, *level, notes, trail)) return fail(library.error);
    // Only after success, so a failed first save leaves the level without a path.
    path = target;
    dirty = false;
    return true;
}

// A new level takes the music and the ways of its slot with it; a remix keeps those of the level that it was.
bool MakerModel::set_slot(int number) {
    const ZuvuLevel *const own = original(number);
    if (!level || !own) return false;
    if (number == level->number) return true;
    level->number = number;
    if (origin == "new") level->name = own->name, level->fields = own->fields;
    dirty = true;
    return true;
}

std::string MakerModel::fingerprint() const { return level ? level->fingerprint() : ""; }

// Compared with the cells as they are now, so an edit ends the clearance without anyone having to
// clear the hash.
bool MakerModel::is_cleared() const { return !cleared_hash.empty() && cleared_hash == fingerprint(); }
