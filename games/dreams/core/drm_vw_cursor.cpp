// The control panel's pointer: drawn last, and taken away as soon as the display has it.
#include "games/dreams/core/drm_vw.h"

namespace dreams {

// Saves what lies under the pointer in the page that is drawn, draws the sprite over it, and later
// puts the saved bytes back. VW_UpdateScreen draws it before the blocks go to the display and
// erases it after.
static constexpr MemoryKey SAVED{MemoryKey::SCREEN, CURSOR_SAVE};

void DrmVW::VW_SetCursor(int spritenum) {
    if (cursornumber) {
        mm.set_locked({MemoryKey::GRAPHICS, cursornumber}, false);
        mm.free(SAVED);
    }
    CA_CacheGrChunk(spritenum);
    CA_LockGrChunk(spritenum);
    const SpriteInfo &info = spritetable(spritenum);
    mm.get(SAVED, (info.width + 1) * info.height * 5);
    cursornumber = spritenum;
}

void DrmVW::VW_MoveCursor(int x, int y) { cursorx = x, cursory = y; }

void DrmVW::VWL_DrawCursor() {
    const SpriteInfo &info = spritetable(cursornumber);
    cursorspot = uint16_t(bufferofs + ylookup(cursory + pansy) + (cursorx + pansx) / 8);
    // One byte wider than the sprite, as a shifted one reaches into the next byte.
    VW_ScreenToMem(cursorspot, cursorsave, info.width + 1, info.height);
    VWB_DrawSprite(cursorx, cursory, cursornumber);
}

void DrmVW::VWL_EraseCursor() {
    const SpriteInfo &info = spritetable(cursornumber);
    const int x = (cursorx + pansx) & ~7, y = cursory + pansy;
    VW_MemToScreen(cursorsave, cursorspot, info.width + 1, info.height);
    // The next update then copies the restored blocks over the pointer on the display.
    VW_MarkUpdateBlock(x, y, x + 8 * (info.width + 1) - 1, y + info.height - 1);
}

}  // namespace dreams
