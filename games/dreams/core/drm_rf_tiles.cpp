// Tiles on the master page, and those that move.
//
// All cells with the same animation share a chain. Each names it in the info plane, by the address that the chain had in the
// DOS program: so saved games hold what they held there.
#include <algorithm>

#include "games/dreams/core/drm_rf.h"

namespace dreams {

static constexpr int MASKED = 0x8000;  // in a chain's tile

static int first_chain(const DrmDecl &game) { return game.current_gamever_int == 100 ? 49448 : 49262; }

static int next_tile(const DrmCA &ca, int tile) {
    const int number = tile & ~MASKED, step = int8_t(ca.tinf(tile & MASKED ? MANIM : ANIM, number));
    return (tile & MASKED) | ((number + step) & ~MASKED);
}

static int tile_time(const DrmCA &ca, int tile) { return ca.tinf(tile & MASKED ? MSPEED : SPEED, tile & ~MASKED); }

// ---- A new map

void DrmRF::RF_MarkTileGraphics() {
    allanims.clear();
    // Where both tiles of a cell move, the masked one's chain has the last word, and both follow it.
    for (const int plane : {0, 1}) {
        for (int y = 0; y < mapheight; ++y) {
            for (int x = 0; x < mapwidth; ++x) {
                const int number = map_at(plane, x, y), tile = number | (plane ? MASKED : 0);
                if (number >= (plane ? NUMTILE16M : NUMTILE16)) continue;
                CA_MarkGrChunk((plane ? STARTTILE16M : STARTTILE16) + number);
                if (next_tile(*this, tile) != tile) set_map_at(2, x, y, first_chain(*this) + 4 * _chain_of(tile));
            }
        }
    }
}

int DrmRF::_chain_of(int tile) {
    constexpr int LONGEST = 20;
    const auto known = std::ranges::find(allanims, tile, &tiletype::current);
    if (known != allanims.end()) return int(known - allanims.begin());
    allanims.push_back({uint16_t(tile), int16_t(tile_time(*this, tile))});
    int steps = 0;
    for (int next = next_tile(*this, tile); next != tile; next = next_tile(*this, next)) {
        CA_MarkGrChunk((next & MASKED ? STARTTILE16M : STARTTILE16) + (next & ~MASKED));
        if (++steps > LONGEST) Quit("MarkTileGraphics: Unending animation!");
    }
    return int(allanims.size()) - 1;
}

// ---- The master page

// Black where the release has none, with nothing see-through.
ChunkPtr DrmRF::_tile_picture(int plane, int tile) {
    constexpr size_t PLANE = 32;
    static const ChunkPtr BLACK = std::make_shared<ShiftedSprite>(ShiftedSprite{{}, {}, Bytes(5 * PLANE)});
    if (tile < 0 || tile >= (plane ? NUMTILE16M : NUMTILE16)) return BLACK;
    const ChunkPtr picture = CA_GetGrChunk((plane ? STARTTILE16M : STARTTILE16) + tile);
    return picture && picture->data.size() >= (plane ? 5 : 4) * PLANE ? picture : BLACK;
}

// A tile that the page already has somewhere is copied on the card.
void DrmRF::RFL_NewTile(int block) {
    for (const int start : updatestart) update[size_t(start + block)] = 1;
    const int x = originxtile + block % UPDATEWIDE, y = originytile + block / UPDATEWIDE;
    const int to = uint16_t(screenstart[2] + blockstarts(block));
    const int back = on_map(x, y) ? map_at(0, x, y) : -1, front = map_at(1, x, y);
    const bool known = back >= 0 && back < NUMTILE16;
    if (!front && known && tilecache[size_t(back)]) return VW_ScreenToScreen(tilecache[size_t(back)], to, 2, 16);

    const ChunkPtr behind = _tile_picture(0, back);
    if (!front) {
        if (known) tilecache[size_t(back)] = uint16_t(to);
        return VW_MemToScreen(behind->data, to, 2, 16);
    }
    const ChunkPtr before = _tile_picture(1, front);
    std::array<uint8_t, 128> both;
    for (size_t i = 0; i < both.size(); ++i) both[i] = (behind->data[i] & before->data[i % 32]) | before->data[32 + i];
    VW_MemToScreen(both, to, 2, 16);
}

void DrmRF::_old_tile(int x, int y) {
    const int back = map_at(0, x, y);
    if (!map_at(1, x, y) && back < NUMTILE16) tilecache[size_t(back)] = 0;
}

// ---- Cells in the view that move

void DrmRF::RFL_CheckForAnimTile(int x, int y) {
    for (const int plane : {0, 1}) {
        const int tile = map_at(plane, x, y);
        if (!tinf(plane ? MANIM : ANIM, tile)) continue;
        animhead.push_back({uint16_t(x), uint16_t(y), uint16_t(tile), uint8_t(plane), _chain_at(x, y)});
    }
}

int DrmRF::_chain_at(int x, int y) const { return (map_at(2, x, y) - first_chain(*this)) / 4; }

// Outside the refreshed view the map keeps old tiles: a wide view shows there what the others do.
int DrmRF::_tile_to_show(int plane, int x, int y) const {
    const int tile = map_at(plane, x, y), column = x - originxtile, row = y - originytile;
    const bool refreshed = column >= 0 && row >= 0 && column < PORTTILESWIDE && row < PORTTILESHIGH;
    if (refreshed || !tinf(plane ? MANIM : ANIM, tile)) return tile;
    const size_t chain = size_t(_chain_at(x, y));
    return chain < allanims.size() ? allanims[chain].current & ~MASKED : tile;
}

void DrmRF::RFL_RemoveAnimsOnX(int x) {
    std::erase_if(animhead, [x](const animtiletype &cell) { return cell.x == x; });
}

void DrmRF::RFL_RemoveAnimsOnY(int y) {
    std::erase_if(animhead, [y](const animtiletype &cell) { return cell.y == y; });
}

void DrmRF::RFL_AnimateTiles() {
    for (tiletype &chain : allanims) {
        if (!chain.current) break;  // for the DOS program tile 0 ended the list
        chain.count = int16_t(chain.count - tics);
        while (chain.count < 1) {
            chain.current = uint16_t(next_tile(*this, chain.current));
            chain.count = int16_t(chain.count + std::max(tile_time(*this, chain.current), 1));
        }
    }
    for (animtiletype &cell : animhead) {
        if (size_t(cell.chain) >= allanims.size()) continue;
        const uint16_t tile = allanims[size_t(cell.chain)].current;
        if (tile == cell.tile) continue;
        cell.tile = tile;
        const int number = tile & ~MASKED, x = cell.x - originxtile, y = cell.y - originytile;
        if (x < 0 || y < 0 || x >= PORTTILESWIDE || y >= PORTTILESHIGH) Quit("RFL_AnimateTiles: Out of bounds!");
        _old_tile(cell.x, cell.y);
        set_map_at(cell.mapplane, cell.x, cell.y, number);
        if (!cell.mapplane && number < NUMTILE16) tilecache[size_t(number)] = 0;  // each is drawn anew, as ever
        RFL_NewTile(y * UPDATEWIDE + x);
    }
}

}  // namespace dreams
