/*
 * Paints the planes of a level over each other into one RGBA picture, on which callers then mark
 * cells. Cells become pixels by multiplying with TILE. Drawing ends in blend, which checks the
 * bounds, so shapes may hang over the edge; copy_cell writes whole rows and checks for itself.
 * Later drawing covers or tints what is there, so the order of calls shows.
 */
#include "harness/level_picture.h"

#include <algorithm>
#include <map>

#include "harness/level_tools.h"

static constexpr int TILE = GameContents::TILE;

LevelPicture::LevelPicture(const GameContents &contents, const GameLevel &level, bool with_front)
    : picture(level.width * TILE, level.height * TILE) {
    // blend touches only red, green and blue, so the picture is made opaque once, here.
    for (size_t alpha = 3; alpha < picture.rgba.size(); alpha += 4) picture.rgba[alpha] = 255;
    const int last = with_front ? contents.tile_plane : 0;
    for (int plane = 0; plane <= last; ++plane) draw_plane(contents, level, plane);
}

void LevelPicture::draw_plane(const GameContents &contents, const GameLevel &level, int plane) {
    std::map<int, ImageRecord> tiles;
    const Words &numbers = level.plane[size_t(plane)];
    for (int cell = 0; cell < int(numbers.size()); ++cell) {
        const int number = numbers[size_t(cell)];
        // A tile is fetched once per plane, however often it stands there. The map isn't shared
        // between planes, as tiles are asked for by plane and number.
        const auto [known, is_new] = tiles.try_emplace(number);
        ImageRecord &tile = known->second;
        if (is_new) tile = contents.tile(plane, number);
        // In a level 40 cells wide, cell 85 is column 5 of row 2 and begins at pixel (80, 32).
        const int left = cell % level.width * TILE, top = cell / level.width * TILE;
        // Pixels without cover are skipped, so the plane below shows through.
        for (size_t i = 0; i < tile.pixels.size(); ++i)
            if (tile.cover[i]) put(left + int(i) % TILE, top + int(i) / TILE, EGA_COLORS[tile.pixels[i] & 15]);
    }
}

void LevelPicture::put(int x, int y, Rgb color) { blend(x, y, color, 1); }

void LevelPicture::blend(int x, int y, Rgb color, double share) {
    if (x < 0 || y < 0 || x >= picture.w || y >= picture.h) return;
    uint8_t *const pixel = picture.at(x, y);
    // The share must lie between 0 and 1. Old 100 and wanted 200 with a share of 0.25 give 125;
    // fractions are cut off.
    const auto mix = [&](uint8_t &old, uint8_t wanted) { old = uint8_t(old * (1 - share) + wanted * share); };
    mix(pixel[0], color.r), mix(pixel[1], color.g), mix(pixel[2], color.b);
}

void LevelPicture::tint_cell(LevelCell cell, Rgb color, double share) {
    for (int i = 0; i < TILE * TILE; ++i) blend(cell.x * TILE + i % TILE, cell.y * TILE + i / TILE, color, share);
}

void LevelPicture::copy_cell(LevelCell cell, const LevelPicture &from) {
    const int x = cell.x * TILE, y = cell.y * TILE;
    // A cell is copied whole or not at all, and has to lie inside both pictures.
    if (x < 0 || y < 0 || x + TILE > std::min(picture.w, from.picture.w) ||
        y + TILE > std::min(picture.h, from.picture.h))
        return;
    for (int row = y; row < y + TILE; ++row) std::copy_n(from.picture.at(x, row), TILE * 4, picture.at(x, row));
}

void LevelPicture::line(LevelCell cell, LevelCell side, Rgb color, double share) {
    for (int i = 0; i < TILE; ++i) {
        // A side other than 0 pins that coordinate to the edge, and the other runs with i: {1, 0}
        // draws column 15 from top to bottom.
        const int x = side.x < 0 ? 0 : side.x > 0 ? TILE - 1 : i, y = side.y < 0 ? 0 : side.y > 0 ? TILE - 1 : i;
        blend(cell.x * TILE + x, cell.y * TILE + y, color, share);
    }
}

void LevelPicture::outline(LevelCell cell, Rgb color) {
    for (const LevelCell side : SIDES) line(cell, side, color);
}

void LevelPicture::dot(LevelCell cell, Rgb color, int size) {
    // A dot of 4 begins at (16 - 4) / 2 = 6 and covers pixels 6 to 9 of the cell each way.
    const int x = cell.x * TILE + (TILE - size) / 2, y = cell.y * TILE + (TILE - size) / 2;
    for (int i = 0; i < size * size; ++i) put(x + i % size, y + i / size, color);
}

void LevelPicture::grid() {
    constexpr int EVERY = 10 * TILE;
    constexpr double FAINT = 0.35;
    // Where lines cross, the pixel is blended twice and comes out brighter.
    for (int x = 0; x < picture.w; x += EVERY)
        for (int y = 0; y < picture.h; ++y) blend(x, y, WHITE, FAINT);
    for (int y = 0; y < picture.h; y += EVERY)
        for (int x = 0; x < picture.w; ++x) blend(x, y, WHITE, FAINT);
}

bool LevelPicture::save(const std::string &path) const { return save_picture(path, picture); }
