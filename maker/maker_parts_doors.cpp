// Gem doors. The game turns the tiles of such a column into the next ones until it stands open, and the two below it as well:
// a door without its own two there would change the ground.
#include <algorithm>

#include "games/vedezu/play/ck_constants.h"
#include "maker/maker_parts.h"

static constexpr int BELOW = 2;

bool MakerParts::is_gem_holder(int tile) const {
    using enum vedezu::CK_Constants::TileKind;
    const int use = family.links && tile > 0 ? props(tile).use : 0;
    return use >= MF_KeyholderA && use <= MF_KeyholderD;
}

void MakerParts::learn_gem_door(const ZuvuLevel &level, LevelCell top) {
    const int equal = level.get_word(tile_plane(), top);
    PlacedTiles door;
    for (int below = 0; below < BELOW;) {
        const LevelCell at = {0, int(door.size())};
        const int tile = level.get_word(tile_plane(), top + at);
        if (tile < 0) return;
        if (tile != equal || below > 0) ++below;
        door.push_back({at, tile});
    }
    if (std::ranges::find(gem_doors, door) == gem_doors.end()) gem_doors.push_back(std::move(door));
}

bool MakerParts::is_gem_door(int tile) const {
    return std::ranges::any_of(gem_doors, [tile](const PlacedTiles &door) { return door.front().tile == tile; });
}

std::vector<LevelCell> MakerParts::gem_door_at(const ZuvuLevel &level, LevelCell cell) const {
    const auto tile_at = [&](int y) { return level.get_word(tile_plane(), cell.x, y); };
    for (const PlacedTiles &door : gem_doors) {
        const int equal = door.front().tile;
        int first = cell.y;
        while (first > cell.y - BELOW && tile_at(first) != equal) --first;
        if (tile_at(first) != equal) continue;
        int end = first;
        while (tile_at(end) == equal) ++end;
        while (tile_at(first - 1) == equal) --first;
        if (cell.y >= end + BELOW || tile_at(end) != door.end()[-2].tile || tile_at(end + 1) != door.back().tile)
            continue;
        std::vector<LevelCell> cells;
        for (int y = first; y < end + BELOW; ++y) cells.push_back({cell.x, y});
        return cells;
    }
    return {};
}
