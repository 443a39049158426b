// Zuvu 6's big switch: 2 x 3 tiles that Zuvu works with his feet or his head. In its middle row, the word of the right tile
// names a target: column in the high byte, row in the low one.
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

void GalZuvu6::CK6_ToggleBigSwitch(CK_object &zuvu, bool from_above) {
    constexpr int WIDTH = 2, HEIGHT = 3, KIND = 127;
    const CK_objPhysData &box = zuvu.clipRects;
    const int top = from_above ? box.tileY2 : box.tileY1 - 2;
    int left = box.tileX1 - 1;
    while (left + 1 < ca_mapWidth && CA_TileAtPos(left + 1, top + 1, 2) == 0) ++left;
    if (left + 1 >= ca_mapWidth) return;

    std::array<int, WIDTH * HEIGHT> turned{};
    for (int i = 0; i < WIDTH * HEIGHT; ++i) {
        const int tile = CA_TileAtPos(left + i % WIDTH, top + i / WIDTH, 1);
        turned[size_t(i)] = u16(tile + TI_ForeAnimTile(tile));
    }
    RF_ReplaceTiles(turned, 1, left, top, WIDTH, HEIGHT);
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUOUTOFAMMO"));

    const int target = CA_TileAtPos(left + 1, top + 1, 2), x = target >> 8, y = target & 255;
    if (!on_map(x, y)) return;
    const int mark = CA_TileAtPos(x, y, 2), kind = TI_ForeMisc(CA_TileAtPos(x, y, 1)) & KIND;
    const bool track = mark >= INFO_ARROWS && mark < INFO_ARROWS + int(ck_infoplaneArrowsX.size());
    if (!track && (kind == MF_ZapperOn || kind == MF_ZapperOff))
        _switch_zapper(x, y, kind == MF_ZapperOff);
    else if (!track && kind == MF_Bridge)
        _switch_bridge(x, y);
    else
        _switch_track(x, y);
}

// A zapper is a column of tiles; the target is its upper end. What it looks like when it is off, and then when it is on,
// stands in the map's upper left corner: upper end, beam, lower end.
void GalZuvu6::_switch_zapper(int tileX, int tileY, bool on) {
    const auto goes_on = [&](int y) {
        const int kind = TI_ForeMisc(CA_TileAtPos(tileX, y, 1));
        return on ? kind != MF_ZapperOff : kind == MF_Deadly;
    };
    int end = tileY + 1;
    while (end < ca_mapHeight && goes_on(end)) ++end;
    if (end >= ca_mapHeight) return;  // it has no lower end
    for (int y = tileY; y <= end; ++y) {
        const int part = y == tileY ? 0 : y == end ? 2 : 1;
        RF_ReplaceTile(CA_TileAtPos(part + (on ? 3 : 0), 0, 1), 1, tileX, y);
    }
}

}  // namespace vedezu
