// Entries of the kit in the level.
#include "maker/maker_model.h"

// Finds kit entries by number and lays their cells into the level through paint(), so that undo
// knows them and marks are cleaned up. A missing kit, a number outside the list or the wrong kind
// gives a null entry, and the placing methods then change nothing. Those that place or fill make
// one stroke of their work, while paint_backdrop() leaves the stroke to its caller.
const KitEntry *MakerModel::entry(int number) const {
    return kit && number >= 0 && size_t(number) < kit->objects.size() ? &kit->objects[size_t(number)] : nullptr;
}

const KitEntry *MakerModel::entry(int number, KitEntry::Kind kind) const {
    const KitEntry *const found_entry = entry(number);
    return found_entry && found_entry->kind == kind ? found_entry : nullptr;
}

int MakerModel::place_object(int number, LevelCell corner) {
    const KitEntry *const object = entry(number);
    if (!object) return 0;
    begin_stroke();
    int changed = 0;
    for (const PlacedTile &cell : object->cells) changed += paint(object->plane, corner + cell.at, cell.tile);
    end_stroke();
    return changed;
}

int MakerModel::place_stretch(int number, LevelCell from, LevelCell to) {
    const KitEntry *const stretch = entry(number, KitEntry::STRETCH);
    if (!stretch) return 0;
    begin_stroke();
    int changed = 0;
    for (const PlacedTile &cell : MakerObjects::stretch_cells(*stretch, from, to))
        changed += paint(stretch->plane, cell.at, cell.tile);
    end_stroke();
    return changed;
}

bool MakerModel::paint_backdrop(int number, LevelCell cell) {
    const KitEntry *const pattern = entry(number, KitEntry::BACKDROP);
    return pattern && paint(pattern->plane, cell, MakerObjects::backdrop_tile(*pattern, cell));
}

int MakerModel::fill_backdrop(int number, LevelCell a, LevelCell b) {
    if (!entry(number, KitEntry::BACKDROP)) return 0;
    begin_stroke();
    int changed = 0;
    for (const LevelCell cell : box(a, b)) changed += paint_backdrop(number, cell);
    end_stroke();
    return changed;
}

int MakerModel::erase_object_at(int plane, LevelCell cell) {
    if (!level || !kit || !level->has(cell)) return 0;
    std::vector<LevelCell> cells;
    // A gem door is looked for first, and the kit's own things only if there is none.
    if (parts->is_tile_plane(plane)) cells = parts->gem_door_at(*level, cell);
    if (cells.empty()) cells = kit->cells_at(*level, plane, cell);
    // A single cell is no object to erase as a whole, and is left alone.
    if (cells.size() < 2) return 0;
    begin_stroke();
    for (const LevelCell at : cells) paint(plane, at, blank(plane, at));
    return int(cells.size());  // the open stroke can still be dropped: a second finger takes it back
}

// ---- Ramps

// Their steps decide how steep they are: of the second end only the column counts. Drawn to the left, a ramp ends where the
// drag began.
PlacedTiles MakerModel::slope_cells(int number, LevelCell from, LevelCell to) const {
    const KitEntry *const ramp = entry(number, KitEntry::SLOPE);
    if (!ramp) return {};
    // Laid out from {0, 0}, with both end columns counted: from column 4 to 9 makes |5| + 1 = 6.
    PlacedTiles cells = MakerSlopes::lay(slopes->families[size_t(ramp->number)], {0, 0}, std::abs(to.x - from.x) + 1);
    // Drawn to the left, the ramp begins at the second end's column, in a row chosen so that its
    // last cell meets from: if that cell is at row -3 and from.y is 10, it begins in row 13.
    const LevelCell left = from.x <= to.x ? from : LevelCell{to.x, from.y - cells.back().at.y};
    for (PlacedTile &cell : cells) cell.at = cell.at + left;
    return cells;
}

int MakerModel::place_slope(int number, LevelCell from, LevelCell to) {
    const PlacedTiles cells = slope_cells(number, from, to);
    if (cells.empty() || !level) return 0;
    // The entry can't be null here, as slope_cells() would have returned nothing.
    const SlopeFamily &ramp = slopes->families[size_t(entry(number)->number)];
    begin_stroke();
    int changed = 0;
    std::vector<LevelCell> filled;
    for (const auto &[at, tile] : cells) {
        if (!level->has(at)) continue;
        changed += paint(parts->tile_plane(), at, tile);
        if (const auto over = ramp.over.find(tile); over != ramp.over.end() && over->second)
            changed += paint(parts->tile_plane(), at + LevelCell{0, -1}, over->second);
        LevelCell below = at + LevelCell{0, 1};
        if (const auto under = ramp.under.find(tile); under != ramp.under.end())
            for (const PieceKey piece : under->second) {
                _put_piece(below, piece);
                ++below.y;
            }
        // Fills downwards from below the ramp's own pieces until it meets ground or the level's
        // bottom, so that no gap stays under the ramp.
        for (; ramp.fill != NO_PIECE && level->has(below) && !parts->is_ground(*level, below); ++below.y) {
            _put_piece(below, ramp.fill);
            filled.push_back(below);
        }
    }
    // Only now are all columns filled; fitted earlier, a cell would take its shape from neighbours
    // still missing.
    for (const LevelCell cell : filled) fit(cell);
    end_stroke();
    // Counts the ramp's tiles and those over them, but not the pieces put underneath.
    return changed;
}
