// What the tool would put down, and the cursor.
#include <algorithm>

#include "shell/look/tova_theme.h"
#include "shell/maker/maker_view.h"

static constexpr Color GHOST = {255, 255, 255, 153};
static constexpr int CYAN = 11;

void MakerView::draw_preview(Canvas &canvas) {
    const int marks = model.parts->marker_plane();
    const bool start = tool == MakerTool::START;
    if (tool == MakerTool::PAINT && part.in_kit()) {
        if (const KitEntry *const entry = model.entry(part.value)) draw_entry(canvas, *entry);
    } else if (start || (tool == MakerTool::PAINT && part.plane == marks)) {
        // The start tool does not go by the part in hand, so it shows the family's first start
        // marker.
        const int marker = start ? model.family().start_markers.front() : part.value;
        if (const TexturePtr picture = tiles.marker_texture(marker, zoom < 1))
            draw_marker_picture(canvas, cursor, *picture, GHOST);
    } else if (tool == MakerTool::PAINT) {
        if (const TexturePtr tile = tiles.texture(part.plane, part.value))
            canvas.picture(*tile, _cell_rect(cursor), GHOST);
    }
    const Rect cell = _cell_rect(cursor);
    canvas.outline_rect(cell, WHITE, 2 * line());
    // The negative inset makes this rect larger than the cell by two lines on each side; a dark
    // line beside the white one lets the cursor stand out on light and dark tiles.
    canvas.outline_rect(cell.inset(-2 * line()), {0, 0, 0, 204}, line());
}

void MakerView::draw_entry(Canvas &canvas, const KitEntry &entry) {
    if (entry.kind == KitEntry::TERRAIN) {
        const GroundStyle &style = model.terrain->styles[size_t(entry.number)];
        const PieceKey piece = MakerTerrain::piece(style, MakerTerrain::INSIDE, cursor);
        for (const TexturePtr &layer : tiles.piece_textures(piece)) canvas.picture(*layer, _cell_rect(cursor), GHOST);
    }
    // For terrain this is empty, as its piece was drawn above; the box then falls back to the
    // cursor's cell.
    const PlacedTiles cells = entry_cells(entry);
    LevelCell from = cells.empty() ? cursor : cells.front().at, to = from;
    for (const auto &[at, tile] : cells) {
        if (const TexturePtr texture = tiles.texture(entry.plane, tile))
            canvas.picture(*texture, _cell_rect(at), GHOST);
        // from and to grow to the smallest box round the cells: cells at 3,4 and 5,2 give 3,2 to
        // 5,4.
        from = {std::min(from.x, at.x), std::min(from.y, at.y)};
        to = {std::max(to.x, at.x), std::max(to.y, at.y)};
    }
    canvas.outline_rect(_cells_rect(from, to), TovaTheme::ega(CYAN), line());
}

// What is drawn from end to end shows a short one until its first end is set.
PlacedTiles MakerView::entry_cells(const KitEntry &entry) const {
    // entry has to be the one that part names, as slopes are looked up by part.value. Objects and
    // backdrops ignore the anchor and go by the cursor alone.
    const bool begun = anchor != NO_CELL;
    const LevelCell from = begun ? anchor : cursor;
    PlacedTiles cells;
    switch (entry.kind) {
        case KitEntry::SLOPE: {
            const std::map<int, int> &over = model.slopes->families[size_t(entry.number)].over;
            for (const PlacedTile &cell :
                 model.slope_cells(part.value, from, begun ? cursor : from + LevelCell{5, 0})) {
                cells.push_back(cell);
                // Some slope tiles bring a second one for the cell above; a tile that over doesn't
                // list, or lists with 0, brings none.
                if (const auto above = over.find(cell.tile); above != over.end() && above->second)
                    cells.push_back({cell.at + LevelCell{0, -1}, above->second});
            }
            break;
        }
        case KitEntry::STRETCH: {
            // Without an anchor the far end lies two cells to the right or, for an upright
            // stretch, two below.
            const LevelCell far = from + (entry.across ? LevelCell{2, 0} : LevelCell{0, 2});
            return MakerObjects::stretch_cells(entry, from, begun ? cursor : far);
        }
        case KitEntry::BACKDROP: return {{cursor, MakerObjects::backdrop_tile(entry, cursor)}};
        case KitEntry::OBJECT:
            for (const auto &[at, tile] : entry.cells) cells.push_back({cursor + at, tile});
            break;
        case KitEntry::TERRAIN: break;
    }
    return cells;
}
