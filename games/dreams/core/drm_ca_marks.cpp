// Everything that is marked comes into the cache, with the loading window and its thermometer.
#include "games/dreams/core/drm_ca.h"

namespace dreams {

// Whatever isn't marked may go when memory runs short. 1.93 comes back from the control panel without a window.
void DrmCA::CA_CacheMarks(const std::string &title, bool cachedownlevel) {
    titleptr[ca_levelnum] = title;
    const bool window = !title.empty() && !(cachedownlevel && current_gamever_int >= 110);
    int left = 0, top = 0;  // of the thermometer
    if (window) {
        US_CenterWindow(20, 8);
        left = us_printX + 8, top = us_printY + 32;
        US_CPrint("Loading");
        const Meanwhile colour(fontcolor, uint8_t(F_SECONDCOLOR));
        US_CPrint(title);
        show_drawn();
    }

    const auto needed = [this](int chunk) { return (ca_graphChunkNeeded[size_t(chunk)] & ca_levelbit) != 0; };
    int to_come = 0;
    for (int chunk = 0; chunk < int(ca_graphChunks.size()); ++chunk) {
        if (ca_graphChunks[size_t(chunk)])
            mm.set_purge({MemoryKey::GRAPHICS, chunk}, needed(chunk) ? 0 : 3);
        else
            to_come += needed(chunk);
    }
    if (!to_come) return;

    constexpr int LENGTH = 136, JUMP = 8, HEIGHT = 14, YELLOW = 14;  // of the bar
    if (window) {
        for (int row = 0; row < 3; ++row) {
            const int y = top + row * 8, tile = 11 + row * 3;
            VWB_DrawTile8(left, y, tile);
            VWB_DrawTile8(left + LENGTH, y, tile + 2);
            for (int x = left + 8; x < left + LENGTH; x += 8) VWB_DrawTile8(x, y, tile + 1);
        }
        left += 4, top += 5;
        show_drawn();
    }
    int drawn = left;
    const auto fill_to = [&](int x) {
        for (int column = drawn; column <= x; ++column) VWB_Vlin(top, top + HEIGHT - 1, column, YELLOW);
        drawn = x;
        show_drawn();
    };
    int at = left << 16;
    for (int chunk = 0; chunk < int(ca_graphChunks.size()); ++chunk) {
        if (ca_graphChunks[size_t(chunk)] || !needed(chunk)) continue;
        at += (LENGTH << 16) / to_come;
        if (window && (at >> 16) > drawn + JUMP) fill_to(at >> 16);
        CAL_ReadGrChunk(chunk);
    }
    if (window) fill_to(left + LENGTH);
}

}  // namespace dreams
