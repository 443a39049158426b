/*
 * Draws a level from textures of 16 x 16 cells that are kept from one call to the next. For each
 * sheet in the asked range, draw() has refresh() compare every cell's key with the one last
 * painted there, and only rows of cells with a difference are sent to the texture. Nobody has to
 * report a change, since the keys tell. The picture for a key is put together once for each level
 * of detail and then copied from there.
 */
#include "shell/maker/level_sheet.h"

#include <algorithm>
#include <cmath>

#include "shell/look/tova_theme.h"

static constexpr int TILE = GameContents::TILE;
// Marks a cell not painted yet. It must differ from every key a cell can have, or that cell would
// pass for done and stay unpainted.
static constexpr PieceKey UNSEEN = NO_PIECE - 1;

// The cell is never coarser than the screen needs at these steps: a zoom of 0.3 takes half size,
// and anything above 0.5 the full tile.
int LevelSheet::pixels_of(float zoom) { return zoom <= 0.25f ? TILE / 4 : zoom <= 0.5f ? TILE / 2 : TILE; }

// Averages square blocks, so the picture must be square and its side a multiple of `side`. Half a
// block is added before dividing, to round: 0, 0, 0 and 255 give (255 + 2) / 4 = 64.
Picture LevelSheet::shrunk(const Picture &picture, int side) {
    const int times = picture.w / side;
    if (times == 1) return picture;
    Picture small(side, side);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x)
            for (int channel = 0; channel < 4; ++channel) {
                int sum = 0;
                for (int at = 0; at < times * times; ++at)
                    sum += picture.at(x * times + at % times, y * times + at / times)[channel];
                small.at(x, y)[channel] = uint8_t((sum + times * times / 2) / (times * times));
            }
    return small;
}

const Picture &LevelSheet::piece(Detail &detail, PieceKey key, int side) {
    const auto [known, is_new] = detail.pieces.try_emplace(key);
    if (is_new) {
        Picture picture(TILE, TILE);
        const Color space = TovaTheme::SPACE;
        // The sky goes under the layers, so that their clear parts show it and not what the sheet
        // held before.
        for (int at = 0; at < TILE * TILE; ++at) std::copy_n(&space.r, 4, picture.at(at % TILE, at / TILE));
        for (const TexturePtr &layer : tiles.piece_textures(key)) MakerTiles::lay(layer, picture, 0, 0);
        known->second = shrunk(picture, side);
    }
    return known->second;
}

void LevelSheet::refresh(Sheet &sheet, Detail &detail, int side, const ZuvuLevel &level, const MakerParts &parts,
                         LevelCell corner) {
    // Sheets at the right and lower edges are cut: from corner 32 in a level 40 wide, 8 cells are
    // across.
    const int across = std::min(SIDE, level.width - corner.x), down = std::min(SIDE, level.height - corner.y);
    const size_t line = size_t(SIDE * side) * 4, cell_line = size_t(side) * 4;  // bytes
    Bytes rows;
    for (int y = 0; y < down; ++y) {
        rows.clear();
        for (int x = 0; x < across; ++x) {
            const PieceKey key = parts.brush_key(level, corner + LevelCell{x, y});
            PieceKey &shown = sheet.shown[size_t(y * SIDE + x)];
            if (key == shown) continue;
            shown = key;
            const auto from = sheet.texture->pixels.begin() + ptrdiff_t(line * size_t(y * side));
            // The update takes whole rows of the texture, so the strip starts as a copy of what is
            // there and unchanged cells go back as they were. An empty strip means that nothing
            // has changed.
            if (rows.empty()) rows.assign(from, from + ptrdiff_t(line * size_t(side)));
            const Picture &picture = piece(detail, key, side);
            for (int row = 0; row < side; ++row)
                std::copy_n(picture.at(0, row), cell_line, &rows[size_t(row) * line + size_t(x) * cell_line]);
        }
        if (!rows.empty()) sheet.texture->update_rows(y * side, side, rows);
    }
}

void LevelSheet::draw(Canvas &canvas, const ZuvuLevel &level, const MakerParts &parts, Point corner, float zoom,
                      LevelCell first, LevelCell end) {
    const int side = pixels_of(zoom);
    const bool smooth = zoom < 1;
    // Smoothing is part of the key because zooms of 0.8 and 1 have cells of equal size but need
    // different textures.
    Detail &detail = details[{side, smooth}];
    for (auto &[place, sheet] : detail.sheets) sheet.in_sight = false;
    // Each edge is rounded from the level's corner, not added up, so that neighbours share it.
    // Sheets 100.5 wide end at 101 and 201, without a gap.
    const auto edge = [zoom](float from, int cell) { return std::round(from + float(cell * TILE) * zoom); };
    for (int y = first.y / SIDE * SIDE; y < end.y; y += SIDE)
        for (int x = first.x / SIDE * SIDE; x < end.x; x += SIDE) {
            Sheet &sheet = detail.sheets[{x, y}];
            if (!sheet.texture) {
                sheet.texture = std::make_shared<Texture>(SIDE * side, SIDE * side, Texture::RGBA8, smooth);
                sheet.shown.assign(size_t(SIDE * SIDE), UNSEEN);
            }
            sheet.in_sight = true;
            refresh(sheet, detail, side, level, parts, {x, y});
            const int right = std::min(x + SIDE, level.width), bottom = std::min(y + SIDE, level.height);
            const float left = edge(corner.x, x), top = edge(corner.y, y);
            canvas.picture(*sheet.texture, {left, top, edge(corner.x, right) - left, edge(corner.y, bottom) - top},
                           {0, 0, float((right - x) * side), float((bottom - y) * side)}, WHITE);
        }
    // Sheets drawn in this call stay even if they are more than MOST. One that was dropped is
    // painted afresh when it comes into sight again.
    if (detail.sheets.size() > MOST) std::erase_if(detail.sheets, [](const auto &one) { return !one.second.in_sight; });
}
