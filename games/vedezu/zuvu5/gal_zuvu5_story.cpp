// Zuvu 5's story: what Zuvu says when a fuse is broken, and the station's explosion when his lives have run out.
#include <vector>

#include "games/vedezu/zuvu5/gal_zuvu5.h"

namespace vedezu {

void GalZuvu5::CK5_FuseMessage() {
    constexpr int DURURAS_LEVEL = 13;
    begin_talk({"PIC_ZUVUTALK1", "PIC_ZUVUTALK2"});
    zuvu_thinks(ca_mapOn == DURURAS_LEVEL ? CK_STRING("ck5_str_fuseDestroyedDurura")
                                          : CK_STRING("ck5_str_fuseDestroyed"));
    CA_DownLevel();
    StopMusic();
}

void GalZuvu5::CK5_ExplodeVedezu() {
    constexpr int SONG = 18, PATIENCE = 24 * 70;
    VL_FadeToBlack();
    for (const Name picture : {Name("PIC_MILKYWAY"), Name("PIC_GAMEOVER")}) CA_CacheGrChunk(CK_CHUNKNUM(picture));
    const Bytes stars = _take_chunk(CK_CHUNKNUM("EXTERN_VEDEZU"));
    VL_SetScrollCoords(0, 0);
    VL_ClearScreen(0);
    VH_DrawBitmap(0, 0, CK_CHUNKNUM("PIC_MILKYWAY"));
    VL_FadeFromBlack();
    IN_ClearKeysDown();
    SD_PlaySound(CK_SOUNDNUM("SOUND_VEDEZUEXPLODEPRE"));
    if (_flash_vedezu()) _throw_stars(stars);

    VL_ClearScreen(0);
    VL_SetDefaultPalette();
    StartMusic(SONG);
    VH_DrawBitmap(32, 80, CK_CHUNKNUM("PIC_GAMEOVER"));
    VL_Present();
    IN_ClearKeysDown();  // the key that led here doesn't lead on
    IN_UserInput(PATIENCE, false);
    StopMusic();
}

// False: a key leads straight to the end.
bool GalZuvu5::_flash_vedezu() {
    static constexpr struct {
        uint8_t dark, light;  // grey, as palette registers
    } FLASHES[] = {{8, 7},  {8, 7},  {7, 7}, {15, 7}, {7, 7}, {8, 15}, {0, 7}, {8, 8}, {7, 0},
                   {15, 7}, {7, 15}, {8, 7}, {0, 8},  {0, 0}, {0, 0},  {0, 0}, {0, 0}, {0, 0}};
    Palette palette{0, 1, 2, 3, 4, 5, 6, 7, 24, 25, 26, 27, 28, 29, 30, 31, 3};
    for (const auto &flash : FLASHES) {
        IN_PumpEvents();
        palette[8] = flash.dark;
        palette[7] = flash.light;
        VL_SetPaletteAndBorderColor(palette);
        VL_DelayTics(10);
        if (IN_CheckAck()) return false;
        VL_Present();
    }
    return true;
}

// The stars' places and speeds are a chunk of the game: four columns of words, in 1/128 pixels.
void GalZuvu5::_throw_stars(ByteView chunk) {
    constexpr size_t STARS = 4000, COLUMN = 2 * STARS;
    constexpr int PIXEL = 128, FRAMES = 60, TICS = 4, WHITE = 15;
    struct Star {
        uint16_t x, speedX, y, speedY;
    };
    std::vector<Star> stars;
    for (size_t at = 0; at < COLUMN && chunk.size() >= 4 * COLUMN; at += 2)
        stars.push_back({word_at(chunk, at), word_at(chunk, at + COLUMN), word_at(chunk, at + 2 * COLUMN),
                         word_at(chunk, at + 3 * COLUMN)});

    SD_PlaySound(CK_SOUNDNUM("SOUND_VEDEZUEXPLODE"));
    for (int frame = 0; frame < FRAMES; ++frame) {
        const uint32_t start = SD_GetTimeCount();
        VL_ClearScreen(0);
        for (Star &star : stars) {  // those that leave the picture stay away
            const uint16_t x = u16(star.x + star.speedX), y = u16(star.y + star.speedY);
            if (x > VL_EGAVGA_GFX_WIDTH * PIXEL) continue;
            star.x = x;
            if (y > VL_EGAVGA_GFX_HEIGHT * PIXEL) continue;
            star.y = y;
            VH_Plot(x / PIXEL, y / PIXEL, WHITE);
        }
        VL_Present();
        while (SD_GetTimeCount() - start < TICS) SD_WaitTick();
        if (frame % 2 && IN_CheckAck()) return;
    }
}

}  // namespace vedezu
