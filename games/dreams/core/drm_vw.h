// Dere Zavazo's video manager: it draws on the EGA card itself, whose memory holds two pages and a master copy of the tiles.
//
// The VW_ routines draw where they are told. The VWB_ ones draw over what the display shows: into the other page, and the
// blocks of 16 x 16 pixels that they touch reach the display with the next VW_UpdateScreen. Addresses in the card's memory
// wrap at 64 KiB.
#pragma once

#include <array>
#include <string_view>

#include "games/dreams/core/drm_io.h"
#include "games/engine/shown_lists.h"

namespace dreams {

// ---- The parts of its state

struct VW_Pages {
    uint16_t linewidth = 0;                  // bytes
    uint16_t bufferofs = 0, displayofs = 0;  // the page that is drawn, and the one on display
    int panx = 0, pany = 0;                  // pixels of the view inside its upper left tile
    int pansx = 0, pansy = 0;                // the same for drawing: whole bytes across
    uint16_t panadjust = 0;                  // and as bytes from the page's start
    bool screenfaded = false;                // play's keys wait meanwhile

    uint16_t ylookup(int y) const { return uint16_t(y * linewidth); }  // where a line begins in its page
    void state(StateStream &s) { s.number(screenfaded); }
};

// Which blocks of 16 x 16 pixels changed: 14 rows of 21, each followed by one that is always 0. 1 stands for something new
// that only one page has; the refresh manager uses more numbers.
struct VW_Updates {
    static constexpr int UPDATEWIDE = 22, UPDATEHIGH = 14, UPDATEBLOCKS = UPDATEWIDE * UPDATEHIGH;
    static constexpr int UPDATESPARESIZE =
        UPDATEWIDE * 2 + 4;  // before and after a page's map: it moves when the view scrolls
    static constexpr int UPDATESIZE = UPDATEBLOCKS + 2 * UPDATESPARESIZE;
    std::array<uint8_t, 2 * UPDATESIZE> update{};  // of both pages
    int updateptr = 0;                             // where the map in use begins

    static constexpr int blockstarts(int block) {
        return block / UPDATEWIDE * 16 * SCREENWIDTH + block % UPDATEWIDE * 2;
    }
};

struct VW_Cursor {                            // the control panel's pointer
    int cursorvisible = 0, cursornumber = 0;  // shown while above 0; its sprite
    int cursorx = 0, cursory = 0;
    uint16_t cursorspot = 0;  // where the saved picture under it lies
    Bytes cursorsave;
};

class DrmVW : public DrmIO, public VW_Pages, public VW_Updates, public VW_Cursor {
public:
    using DrmIO::DrmIO;

    // drm_vw_screen.cpp: modes, colours, pages
    void VW_Startup() { cursorvisible = 0; }
    void VW_Shutdown();
    void VW_SetScreenMode(int mode);  // EgaCard::MODE_TEXT or MODE_EGA
    void VW_SetLineWidth(int width);
    void VW_ClearVideo(int colour);
    void VW_FadeOut();
    void VW_FadeIn();
    void _show_fade(int step);
    void VW_SetScreen(int start, int pelpan);  // flips pages at the next retrace
    void VW_InitDoubleBuffer();
    void VW_FixRefreshBuffer();  // before windows over play: what shows is copied to the page that is drawn
    FrameNotes frame_notes() override;
    ShownLists lists{320 * 200 * 6 / 10};  // what the display shows as a draw list
    ShownLists::Display playdisplay;       // where the last frame of play went

    // drm_vw_draw.cpp: onto the page that is drawn, or at an address
    void VW_MemToScreen(ByteView source, int dest, int width, int height);  // four planes; width in bytes
    void VW_ScreenToMem(int source, Bytes &dest, int width, int height);
    void VW_ScreenToScreen(int source, int dest, int width, int height);
    void VW_MaskBlock(ByteView source, int dest, int width, int height, int planesize);  // a mask, then four planes
    void VW_DrawTile8(int xbyte, int y, int tile);
    void VW_DrawTile8M(int xbyte, int y, int tile);
    void VW_Hlin(int x1, int x2, int y, int colour);
    void VW_Vlin(int y1, int y2, int x, int colour);
    void VW_Bar(int x, int y, int width, int height, int colour);

    // drm_vw_text.cpp: letters, by exclusive or
    TextSize VW_MeasurePropString(std::string_view text);
    int VW_DrawPropString(std::string_view text, int px, int py);  // how many bytes it touched across

    // drm_vw_buffered.cpp: over what shows
    bool VW_MarkUpdateBlock(int x1, int y1, int x2, int y2);  // false: nothing of it can be seen
    void VW_UpdateScreen();
    void VWL_UpdateScreenBlocks();
    PictureArea VWL_CopyBlocks(int from, int to);  // from page to page, all that are marked 1; gives their place there
    PictureArea drawnover;                         // since the last VW_UpdateScreen, in pixels of the page
    PictureArea coverlater;                        // over the next picture, in its pixels
    void VWB_DrawTile8(int x, int y, int tile) override;
    void VWB_DrawTile8M(int x, int y, int tile);
    void VWB_DrawPic(int x, int y, int chunk);
    void VWB_DrawMPic(int x, int y, int chunk);
    void VWB_DrawSprite(int x, int y, int chunk);
    void VWB_Bar(int x, int y, int width, int height, int colour);
    void VWB_Hlin(int x1, int x2, int y, int colour);
    void VWB_Vlin(int y1, int y2, int x, int colour) override;
    void VWB_DrawPropString(std::string_view text, int px, int py);

    // drm_vw_cursor.cpp: the control panel's pointer
    void VW_SetCursor(int spritenum);
    void VW_MoveCursor(int x, int y);
    void VW_ShowCursor() { ++cursorvisible; }
    void VW_HideCursor() { --cursorvisible; }
    void VWL_DrawCursor();
    void VWL_EraseCursor();

    void play_state(StateStream &s) override { DrmIO::play_state(s), VW_Pages::state(s); }

protected:
    TextSize text_size(std::string_view line) override { return VW_MeasurePropString(line); }
    void draw_text(std::string_view line, int x, int y) override { VWB_DrawPropString(line, x, y); }
    void draw_bar(int x, int y, int w, int h, int colour) override { VWB_Bar(x, y, w, h, colour); }
    void draw_masked_tile8(int x, int y, int tile) override { VWB_DrawTile8M(x, y, tile); }
    void show_drawn() override { VW_UpdateScreen(); }
};

}  // namespace dreams
