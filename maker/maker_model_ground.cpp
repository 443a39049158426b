// Ground that fits itself: every cell gets the piece for those around it.
#include "maker/maker_model.h"

// The cell, and all that touch it.
static std::vector<LevelCell> around(LevelCell cell) {
    std::vector<LevelCell> cells;
    for (int y = -1; y <= 1; ++y)
        for (int x = -1; x <= 1; ++x) cells.push_back(cell + LevelCell{x, y});
    return cells;
}

// Ground for those around it; which piece it is in the end, fit() decides.
bool MakerModel::put_ground(int style, LevelCell cell) {
    if (!level->has(cell)) return false;
    // Ground that is there already counts as success and keeps its piece; fit() changes the style
    // later.
    if (parts->is_ground(*level, cell)) return true;
    // INSIDE only stands in until fit(): the cell must read as ground before its neighbours'
    // shapes are worked out.
    _put_piece(cell, terrain->piece(terrain->styles[size_t(style)], MakerTerrain::INSIDE, cell));
    return true;
}

bool MakerModel::dig(LevelCell cell) {
    if (!level->has(cell) || !parts->is_ground(*level, cell)) return false;
    paint(0, cell, blank(0, cell));
    if (parts->tile_plane() != 0) paint(parts->tile_plane(), cell, 0);
    return true;
}

void MakerModel::fit(LevelCell cell, int style) {
    if (!level->has(cell) || !parts->is_ground(*level, cell)) return;
    // A negative style means that the cell keeps its own, found by its brush key. Ground of no
    // known style is left as it is.
    if (style < 0) {
        const auto known = terrain->style_of.find(parts->brush_key(*level, cell));
        if (known == terrain->style_of.end()) return;
        style = known->second;
    }
    const int shape = MakerTerrain::shape(*level, cell, *parts);
    _put_piece(cell, terrain->piece(terrain->styles[size_t(style)], shape, cell));
}

bool MakerModel::terrain_at(int number, LevelCell cell, bool on) {
    if (!level || !terrain) return false;
    const KitEntry *const chosen = entry(number, KitEntry::TERRAIN);
    // Digging needs no kit entry, so chosen can be null there; it is read only when on is true.
    if (on ? !chosen || !put_ground(chosen->number, cell) : !dig(cell)) return false;
    // The painted cell takes the chosen style, while its eight neighbours are only reshaped in
    // their own.
    for (const LevelCell at : around(cell)) fit(at, on && at == cell ? chosen->number : -1);
    return true;
}

// All cells first, so that each is fitted once, to what will be around it in the end.
int MakerModel::fill_terrain(int number, LevelCell a, LevelCell b) {
    const KitEntry *const chosen = entry(number, KitEntry::TERRAIN);
    if (!level || !chosen) return 0;
    begin_stroke();
    const std::vector<LevelCell> cells = box(a, b);
    for (const LevelCell cell : cells) put_ground(chosen->number, cell);
    if (!cells.empty()) {
        // box() goes row by row, so the first and last cells are the corners of what is left after
        // clipping.
        const LevelCell first = cells.front(), last = cells.back();
        // One cell wider on each side, as the old ground there must join the new: columns 3 to 5
        // are fitted from 2 to 6.
        for (const LevelCell cell : box(first - LevelCell{1, 1}, last + LevelCell{1, 1})) {
            const bool inside = cell.x >= first.x && cell.x <= last.x && cell.y >= first.y && cell.y <= last.y;
            fit(cell, inside ? chosen->number : -1);
        }
    }
    end_stroke();
    // The size of the clipped box, not the number of cells that changed.
    return int(cells.size());
}

bool MakerModel::brush_at(LevelCell cell, bool on) {
    if (!level || !parts || !level->has(cell)) return false;
    if (!on)
        dig(cell);
    else if (!parts->is_ground(*level, cell))
        _put_piece(cell, parts->brush_tile(parts->shape_at(*level, cell)));
    // Works with the tiles learned by the brush instead of a terrain style. The shapes are read
    // again after the change; a cell just dug is no longer ground and is skipped.
    for (const LevelCell at : around(cell))
        if (level->has(at) && parts->is_ground(*level, at))
            _put_piece(at, parts->brush_tile(parts->shape_at(*level, at)));
    return true;
}
