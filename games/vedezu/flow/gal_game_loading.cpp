// The loading box, which counts down: a large picture with the 5 first, then the smaller ones from 4 to 0 over it.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

static constexpr int COUNTDOWN_OVER = 5, PICTURE_WIDTH = 48;

void GalGame::CK_BeginCacheBox(const std::string &title, int numChunks) {
    constexpr int LEAST_MEMORY = 2048;
    const int pictures = CK_CHUNKNUM("PIC_COUNTDOWN5");
    ck_cacheCountdownNum = pictures && mm.free_bytes(true) >= LEAST_MEMORY ? 0 : COUNTDOWN_OVER;

    // The pictures are no part of what the level needs, and may go as soon as it wants their place.
    const auto not_needed = [this](int chunk) { ca_graphChunkNeeded[size_t(chunk)] &= uint8_t(~ca_levelbit); };
    for (int chunk = pictures; chunk <= pictures + 5 && ck_cacheCountdownNum == 0; ++chunk) {
        const Meanwhile goes_on_without(mm.fatal, false);
        CA_CacheGrChunk(chunk);
        if (_loaded_chunk(chunk)) {
            not_needed(chunk);
            mm.set_purge({MemoryKey::GRAPHICS, chunk}, 1);
        } else {
            mm.failed = false;
            ck_cacheCountdownNum = COUNTDOWN_OVER;
        }
    }

    US_CenterWindow(26, 8);
    if (_loaded_chunk(pictures) && pictures) {
        VHB_DrawBitmap(us_windowX, us_windowY, pictures);
        not_needed(pictures);
    } else {
        ck_cacheCountdownNum = COUNTDOWN_OVER;
    }
    us_windowX = int16_t(us_windowX + PICTURE_WIDTH), us_windowW = int16_t(us_windowW - PICTURE_WIDTH);
    us_printX = us_windowX;
    us_printY = int16_t(us_printY + (us_windowH - CK_MeasureMultiline(title).h) / 2 - 4);
    US_CPrint(title);
    VH_UpdateScreen();

    ck_cacheBoxChunksPerPic = ck_cacheBoxChunkCounter = numChunks / 6;
    if (ck_cacheBoxChunksPerPic || ck_cacheCountdownNum == COUNTDOWN_OVER) return;
    _show_countdown(4);  // it won't take long
    ck_cacheCountdownNum = COUNTDOWN_OVER;
}

void GalGame::CK_UpdateCacheBox() {
    if (--ck_cacheBoxChunkCounter || ck_cacheCountdownNum >= COUNTDOWN_OVER) return;
    ck_cacheBoxChunkCounter = ck_cacheBoxChunksPerPic;
    _show_countdown(ck_cacheCountdownNum++);
}

void GalGame::_show_countdown(int picture) {
    const int chunk = CK_CHUNKNUM("PIC_COUNTDOWN4") + picture;
    if (_loaded_chunk(chunk)) VHB_DrawBitmap(us_windowX - PICTURE_WIDTH / 2, us_windowY + 40, chunk);
    VH_UpdateScreen();
}

}  // namespace vedezu
