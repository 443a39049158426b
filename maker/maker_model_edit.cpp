// Single cells, boxes, links and Zuvu's start.
//
// In Zuvu 4-6 a cell's mark has three meanings. Under a switch, gem holder, door or teleport it names the cell that this works
// on, the column in its high byte. Under a tile that moves by itself the game keeps its timer there, so a level can have only
// things there that are gone from the map when it begins. Anywhere else it is a creature, an item or a platform's track.
#include <algorithm>

#include "base/text.h"
#include "games/vedezu/play/ck_constants.h"
#include "maker/maker_model.h"

namespace {
// Lower numbers can be creatures, also such as only the game's own levels have.
constexpr bool is_link(int mark) { return mark >= 256; }

constexpr char OUTSIDE[] = "That's outside the level.";
constexpr char CANT_CARRY[] = "A moving tile can't carry this.";
}  // namespace

// The way for edits that undo must know: it writes one word and records it in _stroke and recent.
// It returns true only if the word changed, so callers can add up the results. Only the low 16
// bits of value count: -1 is stored as 65535.
bool MakerModel::paint(int plane, LevelCell cell, int value) {
    if (!level) return false;
    const int before = level->get_word(plane, cell), after = value & 0xFFFF;
    if (before < 0 || before == after) return false;
    // Asked before the write, as afterwards the old tile is gone from the level.
    const bool was_linking = parts && parts->is_tile_plane(plane) && parts->is_linking(before);
    level->set_word(plane, cell.x, cell.y, after);
    const CellChange change{plane, cell, before, after};
    // The first change of a stroke keeps the flag as it was, for drop_stroke() to put back.
    if (_stroke.empty()) dirty_before = dirty;
    _stroke.push_back(change);
    recent.push_back(change);
    dirty = true;
    // A new tile can make the mark on its cell meaningless. Leaving out the marker plane also ends
    // the recursion, since drop_marks() paints there itself.
    if (parts && plane != parts->marker_plane()) drop_marks(cell, was_linking);
    return true;
}

// Clears a link whose switch or door was just painted over, and a track or link under a tile that
// now moves. It goes through paint(), so the mark joins the same stroke and comes back together
// with the tile.
void MakerModel::drop_marks(LevelCell cell, bool was_linking) {
    const int mark = level->get_word(parts->marker_plane(), cell);
    if ((was_linking && is_link(mark)) || !carries(cell, mark)) paint(parts->marker_plane(), cell, 0);
}

// Only tracks and links are refused, and only where the cell moves. A track is a marker that has a
// name but is no object.
bool MakerModel::carries(LevelCell cell, int mark) const {
    const bool is_track = !parts->marker_name(mark).empty() && !parts->is_object(mark);
    return !(is_track || is_link(mark)) || !moves(cell);
}

bool MakerModel::moves(LevelCell cell) const {
    if (!family().links) return false;
    for (int plane = 0; plane <= parts->tile_plane(); ++plane) {
        const int tile = level->get_word(plane, cell);
        const TileTraits traits = contents->traits(plane, tile);
        // A tile that has a time but is followed by itself stands still, and doesn't count.
        if (traits.time && traits.next != tile) return true;
    }
    return false;
}

int MakerModel::use_at(LevelCell cell) const {
    const int tile = level->get_word(parts->tile_plane(), cell);
    // An empty cell and a negative word both give 0, so a search among neighbours ends there.
    return tile > 0 ? parts->props(tile).use : 0;
}

// A piece holds a background and a foreground tile; a negative one stands for nothing to put.
// Where the tile plane is plane 0 there is no background of its own, and only the foreground is
// painted.
void MakerModel::_put_piece(LevelCell cell, PieceKey piece) {
    if (piece < 0) return;
    if (parts->tile_plane() != 0) paint(0, cell, background_of(piece));
    paint(parts->tile_plane(), cell, foreground_of(piece));
}

// What an erased cell gets: 0 on the upper planes, and on plane 0 the chosen backdrop's tile for
// just this cell, or else the default background.
int MakerModel::blank(int plane, LevelCell cell) const {
    if (plane != 0) return 0;
    const KitEntry *const pattern = entry(blank_pattern, KitEntry::BACKDROP);
    return pattern ? MakerObjects::backdrop_tile(*pattern, cell) : tile_defaults.background;
}

// The corners can come in any order, and what lies outside the level is cut off. {5, 2} and {3, 4}
// give columns 3 to 5 of rows 2 to 4, row by row; fill_terrain() relies on that order.
std::vector<LevelCell> MakerModel::box(LevelCell a, LevelCell b) const {
    std::vector<LevelCell> cells;
    if (!level) return cells;
    for (int y = std::max(std::min(a.y, b.y), 0); y <= std::min(std::max(a.y, b.y), level->height - 1); ++y)
        for (int x = std::max(std::min(a.x, b.x), 0); x <= std::min(std::max(a.x, b.x), level->width - 1); ++x)
            cells.push_back({x, y});
    return cells;
}

int MakerModel::fill_rect(int plane, LevelCell a, LevelCell b, int value) {
    begin_stroke();
    int changed = 0;
    const bool marks = parts && plane == parts->marker_plane();
    for (const LevelCell cell : box(a, b))
        if (!marks || carries(cell, value)) changed += paint(plane, cell, value);
    end_stroke();
    return changed;
}

// ---- Links

// Doors are read at one of their cells, whichever it is: all get the same target.
std::vector<LevelCell> MakerModel::linked_with(LevelCell cell) const {
    using enum vedezu::CK_Constants::TileKind;
    std::vector<LevelCell> cells = {cell};
    if (use_at(cell) != MF_Door) return cells;
    // The list grows while it is walked, so that neighbours of neighbours are found too. It goes
    // by index because push_back() can move the cells, and the search for next keeps a cell from
    // being added twice.
    for (size_t i = 0; i < cells.size(); ++i)
        for (const LevelCell side : {LevelCell{0, -1}, {1, 0}, {0, 1}, {-1, 0}}) {
            const LevelCell next = cells[i] + side;
            if (use_at(next) == MF_Door && std::ranges::find(cells, next) == cells.end()) cells.push_back(next);
        }
    return cells;
}

// A gem opens a column of equal tiles, and the game wants to know the topmost.
LevelCell MakerModel::link_end(LevelCell from, LevelCell to) const {
    // Seen from a gem holder, a target at {10, 8} with the same tile in rows 5 to 8 becomes {10,
    // 5}. Other starts, and empty targets, keep the cell that was picked.
    const int tile = level->get_word(parts->tile_plane(), to);
    if (!parts->is_gem_holder(level->get_word(parts->tile_plane(), from)) || tile <= 0) return to;
    while (level->get_word(parts->tile_plane(), to.x, to.y - 1) == tile) --to.y;
    return to;
}

// Returns the words to show, or an empty string if the link can be made. With NO_CELL as the
// target only the start is judged, so it can be asked before a target is picked.
std::string MakerModel::link_refusal(LevelCell from, LevelCell to) const {
    constexpr int FIRST = 2, LAST = 255;  // the frame's cells read like creatures, and a byte holds no more
    if (!level || !parts || !level->has(from)) return OUTSIDE;
    if (!family().links) return "Only Zuvu 4-6 link switches, gem holders and doors.";
    if (!parts->is_linking(level->get_word(parts->tile_plane(), from)))
        return "Start a link on a switch, gem holder or door.";
    // All cells of a door are asked, since link() writes the mark to each of them.
    for (const LevelCell cell : linked_with(from))
        if (moves(cell)) return CANT_CARRY;
    if (to == NO_CELL) return "";
    if (!level->has(to)) return OUTSIDE;
    const int tiles = parts->tile_plane();
    const bool opens = parts->is_gem_door(level->get_word(tiles, to)) && !parts->gem_door_at(*level, to).empty();
    if (parts->is_gem_holder(level->get_word(tiles, from)) && !opens)
        return "A gem holder opens only a whole gem door: pick it above its two lowest tiles.";
    // The limits hold for the cell that gets stored, not for the one picked: a column picked at
    // row 5 whose top is in row 1 is refused.
    const LevelCell end = link_end(from, to);
    const bool reached = std::min(end.x, end.y) >= FIRST && std::max(end.x, end.y) <= LAST;
    return reached ? "" : "A link can't reach that cell.";
}

bool MakerModel::link(LevelCell from, LevelCell to) {
    if (to == NO_CELL || !link_refusal(from, to).empty()) return false;
    begin_stroke();
    const LevelCell end = link_end(from, to);
    // {10, 5} is stored as 10 * 256 + 5 = 2565. The smallest target allowed, {2, 2}, gives 514, so
    // is_link() knows every mark written here as a link.
    for (const LevelCell cell : linked_with(from)) paint(parts->marker_plane(), cell, end.x * 256 + end.y);
    end_stroke();
    return true;
}

// ---- Zuvu's start and other markers

constexpr int AS_BEFORE = 0;  // he keeps the way he looks, or swims: that of the last start that is there now

template <class Write>
static bool move_start(const KnownGame &game, const ZuvuLevel &level, LevelCell to, int kind, const Write &write) {
    // The caller's write decides where changes go: through paint() into a stroke, or straight into
    // a level of its own. The scan can go on while cells are cleared, as it has already passed
    // them.
    if (!level.has(to)) return false;
    const MakerFamily &family = maker_family(game.family);
    int marker = family.start_markers.front();
    for (int y = 0; y < level.height; ++y)
        for (int x = 0; x < level.width; ++x) {
            const int value = level.get_word(family.start_plane, x, y);
            if (!is_start_marker(game, value)) continue;
            // With several starts the last one in reading order decides how he looks. All but the
            // one at the target are cleared, so a single start is left.
            marker = value;
            if (LevelCell{x, y} != to) write(family.start_plane, {x, y}, 0);
        }
    write(family.start_plane, to, kind == AS_BEFORE ? marker : kind);
    return true;
}

// Leaves the stroke to the caller, which suits a drag over many cells; place_start() makes one
// undo step of it.
bool MakerModel::paint_start(LevelCell cell, int kind) {
    return level && move_start(*game, *level, cell, kind,
                               [this](int plane, LevelCell at, int value) { paint(plane, at, value); });
}

bool MakerModel::place_start(LevelCell cell) {
    begin_stroke();
    const bool placed = paint_start(cell, AS_BEFORE);
    end_stroke();
    return placed;
}

// Writes into the level given, with no record for undo: play_request() uses it on a copy, so the
// edited level keeps its start.
bool MakerModel::place_start(const KnownGame &game, ZuvuLevel &level, LevelCell cell) {
    return move_start(game, level, cell, AS_BEFORE,
                      [&](int plane, LevelCell at, int value) { level.set_word(plane, at.x, at.y, value); });
}

LevelCell MakerModel::start_at() const {
    if (!level) return NO_CELL;
    const Words &marks = level->plane[size_t(family().start_plane)];
    const auto start = std::ranges::find_if(marks, [this](int mark) { return is_start_marker(*game, mark); });
    if (start == marks.end()) return NO_CELL;
    // The plane is stored row by row: in a level 20 wide, index 45 is column 5 of row 2.
    const int at = int(start - marks.begin());
    return {at % level->width, at / level->width};
}

int MakerModel::objects() const {
    if (!level || !parts) return 0;
    const Words &marks = level->plane[size_t(parts->marker_plane())];
    return int(std::ranges::count_if(marks, [this](int mark) { return mark != 0 && parts->is_object(mark); }));
}

bool MakerModel::is_start(Part part) const {
    return parts && part.plane == parts->marker_plane() && is_start_marker(*game, part.value) &&
           !parts->marker_name(part.value).empty();
}

std::string MakerModel::refusal(int plane, LevelCell cell, int value) const {
    if (!level || !level->has(cell)) return OUTSIDE;
    if (!parts || plane != parts->marker_plane()) return "";
    if (is_start_marker(*game, value)) return "Zuvu starts in one place: use the Zuvu start tool.";
    if (!carries(cell, value)) return CANT_CARRY;
    if (!parts->is_object(value)) return "";
    // An object that replaces another takes no more room, so the limit isn't asked.
    return parts->is_object(level->get_word(plane, cell)) ? "" : room_for(1);
}

std::string MakerModel::room_for(int more) const {
    const int limit = family().object_limit;
    // With a limit of 400 and 398 objects there, 2 more pass and 3 are refused. Adding none passes
    // even where a level is over its limit already.
    if (more == 0 || objects() + more <= limit) return "";
    return text_format("No room: the game holds %d creatures, items and platforms in a level.", limit);
}

std::string MakerModel::box_refusal(int plane, LevelCell a, LevelCell b, int value) const {
    std::string why = refusal(plane, a, value);
    if (!why.empty() || !parts || plane != parts->marker_plane()) return why;
    if (parts->is_object(value)) {
        const auto is_new = [&](LevelCell cell) { return !parts->is_object(level->get_word(plane, cell)); };
        // The new ones are counted together: asked cell by cell, each would find room for one
        // while the whole box goes beyond the limit.
        return room_for(int(std::ranges::count_if(box(a, b), is_new)));
    }
    for (const LevelCell cell : box(a, b))
        if (why = refusal(plane, cell, value); !why.empty()) break;
    return why;
}
