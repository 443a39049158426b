// --tool=secrets_cells: what stands in the cells of a level, or where some tiles are used.
#include <algorithm>

#include "games/vedezu/play/ck_constants.h"
#include "harness/level_tools.h"

namespace {

using enum vedezu::CK_Constants::TileKind;
// Prints a rectangle of a level's cells as text, or lists the places where given tiles stand.
// secrets_cells picks the form from the options and the game's family, and LevelCells supplies the
// text of one cell while print_rows walks the rectangle. The planes of a level are flat arrays,
// and the methods of LevelCells find a cell in them through the same index. This value must be
// tested before the general test for tops above 1, which it would pass too.
constexpr int FUSE = 57;  // a special top

struct LevelCells {
    const GameContents &contents;
    const GameLevel &level;
    const CellRect rect;
    // Filled from the two references above, so it must stay declared after them.
    const std::vector<LevelItem> items = items_of(contents, level);

    // Row by row: in a level 20 wide, x 5, y 2 is 45. There is no range check, so x and y must lie
    // inside the level.
    size_t at(int x, int y) const { return size_t(y * level.width + x); }
    int front(int x, int y) const { return level.plane[size_t(contents.tile_plane)][at(x, y)]; }
    TileTraits traits(int x, int y) const { return contents.traits(contents.tile_plane, front(x, y)); }
    int marker(int x, int y) const {  // some levels of Zuvu 1-3 have none
        const size_t plane = size_t(contents.marker_plane);
        // A level without the marker plane reads as 0, which the callers print as no marker.
        return plane < level.plane.size() ? level.plane[plane][at(x, y)] : 0;
    }

    template <class Cell>
    void print_rows(const char *number, Cell text_of_cell) const {
        // Both ends are included, so the rectangle 0,0,10,10 gives 11 rows of 11 cells. `number`
        // is the format of the row number in front.
        for (int y = rect[1]; y <= rect[3]; ++y) {
            std::string line = text_format(number, y);
            for (int x = rect[0]; x <= rect[2]; ++x) line += text_of_cell(x, y);
            say("%s", line);
        }
    }

    // " 12:f:0s7": tile, walls, use, marker
    std::string first_games(int x, int y) const {
        const TileTraits tile = traits(x, y);
        const std::string mark = marker(x, y) ? text_format("s%d", marker(x, y)) : "";
        return text_format(" %3d:%x:%d%s", front(x, y), wall_digits(tile), tile.use, mark);
    }

    // " 12/345.tr,i(10,4)": background, tile, what it is like, and the marker, which may name a cell
    std::string later_games(int x, int y) const {
        const TileTraits tile = traits(x, y);
        // A top of 1 is "t" and a higher one "/", so the two never appear together.
        std::string flags = tile.top > 1 ? "/" : tile.top ? "t" : "";
        if (tile.right) flags += "r";
        if (tile.bottom) flags += "b";
        if (tile.left) flags += "l";
        if (tile.in_front) flags += "F";
        if (tile.use) flags += text_format("m%d", tile.use);
        if (!flags.empty()) flags = "." + flags;
        const int info = marker(x, y);
        // Above 255 the marker is shown as two bytes: 2564 is 10 * 256 + 4 and prints as (10,4).
        // 255 and below print as one number, and 0 as nothing.
        const std::string mark = info > 255 ? text_format(",i(%d,%d)", info >> 8, info & 255)
                                 : info     ? text_format(",i%d", info)
                                            : "";
        return text_format(" %d/%d%s%s", int(level.plane[0][at(x, y)]), front(x, y), flags, mark);
    }

    char letter(int x, int y) const {
        const TileTraits tile = traits(x, y);
        // One character has to stand for the whole cell, so the first match wins: an item hides
        // the tile beneath it, and a wall at a side hides both a flat top and a foreground tile.
        if (std::ranges::count(items, int(at(x, y)), &LevelItem::cell)) return '+';
        if (tile.top == FUSE) return 'X';
        if (tile.use == MF_Door) return 'd';
        if (tile.use == MF_Pole) return '|';
        if (tile.top > 1) return '/';
        if (tile.right || tile.bottom || tile.left) return '#';
        return tile.top ? '=' : tile.in_front ? 'F' : '.';
    }
};

void print_places(const GameContents &contents, const GameLevel &level, const std::vector<int> &wanted) {
    const char kind = contents.tile_plane == 0 ? 't' : 'f';
    std::vector<std::string> places;
    const Words &tiles = level.plane[size_t(contents.tile_plane)];
    // Searches the whole level, not a rectangle. A number given twice in `wanted` still lists each
    // cell once. A hit reads like "5,2:f12": x, y, plane letter and tile.
    for (int cell = 0; cell < int(tiles.size()); ++cell)
        if (const int tile = tiles[size_t(cell)]; std::ranges::count(wanted, tile))
            places.push_back(text_format("%d,%d:%c%d", cell % level.width, cell / level.width, kind, tile));
    say("%s", join(places, " "));
}

}  // namespace

int secrets_cells(const GameContents &contents, const ToolOptions &options) {
    const auto level = level_for(contents, options.whole("level", 1));
    if (!level) return 1;
    // The search comes before the rectangle is read, so it needs none and a bad one can't stop it.
    if (options.has("find")) {
        const auto wanted = numbers_for(options, "find");
        if (wanted) print_places(contents, *level, *wanted);
        return wanted ? 0 : 1;
    }
    const auto rect = rect_for(options, *level, "0,0,10,10");
    if (!rect) return 1;
    const LevelCells cells{contents, *level, *rect};
    // This family has one form of output and returns before "ascii" is looked at.
    if (contents.game.family == GameFamily::DORUVIDEZ) {
        cells.print_rows("%3d|", [&](int x, int y) { return cells.first_games(x, y); });
        return 0;
    }
    say("%s %dx%d", level->name, level->width, level->height);
    if (options.has("ascii")) {
        // The ruler gets the same first and last column as the rows below, so that columns can be
        // read off.
        say("%s", ruler((*rect)[0], (*rect)[2]));
        cells.print_rows("%3d ", [&](int x, int y) { return cells.letter(x, y); });
    } else {
        cells.print_rows("%3d|", [&](int x, int y) { return cells.later_games(x, y); });
    }
    return 0;
}

int run_secrets_cells(const ToolOptions &options) {
    return run_with_game(options, "zuvu1", {GameFamily::DORUVIDEZ, GameFamily::VEDEZU}, secrets_cells);
}
