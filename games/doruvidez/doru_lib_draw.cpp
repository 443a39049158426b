// Drawing into the card's two display pages, and the refresh that flips between them.
//
// A page is 256 rows of 48 bytes; its 21 x 14 cells begin at row 32, byte 4, so sprites can hang over the edge. The
// graphics lie behind the pages in the card's memory and move through its latches.
#include "games/doruvidez/doru_lib.h"

namespace doru {

// Draws each frame on the page that isn't showing, then points the display at it. VidRefresh
// leads: VidInitDraw swaps pages and finds where the window starts, _draw_page repaints the cells
// that changed, the sprite, tile and picture lists go on top in that order, and the hook draws
// last. The Draw routines write relative to pages.screenseg, so the same ones serve the hidden
// page and text in the window.
static constexpr int PAGE_CELLS = 32 * 48 + 4;

// A 16-bit write carries the register index in its low byte and the value in its high byte.
static void write_mode(EgaCard &card, int mode) { card.out16(EgaCard::GC_INDEX, EgaCard::GC_MODE | mode << 8); }

static void all_planes(EgaCard &card) { card.out16(EgaCard::SC_INDEX, EgaCard::SC_MAPMASK | 15 << 8); }

void DoruLib::EGAplane(int plane) {
    write_mode(vm->card, 0);
    vm->card.out16(EgaCard::GC_INDEX, EgaCard::GC_READMAP | plane << 8);
    // Reading selects a plane by number, writing by bit: plane 2 is read map 2 but write mask 4.
    vm->card.out16(EgaCard::SC_INDEX, EgaCard::SC_MAPMASK | 1 << plane << 8);
}

void DoruLib::EGAlatch() {
    write_mode(vm->card, 1);
    all_planes(vm->card);
}

void DoruLib::CRTCstart(int start) {
    // The start address is split over two registers. Writing both just after a retrace begins
    // keeps the display from picking up half of a new address.
    WaitVBL(1);
    vm->card.out16(EgaCard::CRTC_INDEX, EgaCard::CRTC_STARTLOW | (start & 255) << 8);
    vm->card.out16(EgaCard::CRTC_INDEX, EgaCard::CRTC_STARTHIGH | (start >> 8 & 255) << 8);
}

// The card is a VGA, which draws every row twice.
void DoruLib::EGASplitScreen(int linenum) {
    WaitVBL(1);
    linenum *= 2;
    vm->card.out16(EgaCard::CRTC_INDEX, EgaCard::CRTC_LINECOMPARE | (linenum & 255) << 8);
    // The compare line has bits in three registers: row 150 doubles to 300, so 44 goes in the low
    // one and bit 8 here. Bit 9 is cleared below, so linenum must stay under 256.
    vm->card.out16(EgaCard::CRTC_INDEX, EgaCard::CRTC_OVERFLOW | (1 + 16 * (linenum / 256)) << 8);
    vm->card.out8(EgaCard::CRTC_INDEX, EgaCard::CRTC_MAXSCANLINE);
    vm->card.out8(EgaCard::CRTC_DATA, vm->card.in8(EgaCard::CRTC_DATA) & ~64);
}

void DoruLib::DrawChar(int xcoord, int ycoord, int charnum) {
    // screenseg drops the low four bits of screenstart, so columns count from there: with
    // screenstart 1540, column 4 is the window's left edge.
    lists.cover({(xcoord - (pages.screenstart & 15)) * 8 - pages.screenpan, ycoord, 8, 8});
    write_mode(vm->card, 1);
    const uint16_t to = seg_addr(pages.screenseg, xcoord + ycoord * SCREENWIDTH);
    vm->card.latch_copy(to, SCREENWIDTH, uint16_t(charptr + charnum * 8), 1, 1, 8);
    instructions(50);
}

void DoruLib::DrawTile(int xcoord, int ycoord, int tilenum) {
    const uint16_t to = seg_addr(pages.screenseg, xcoord + ycoord * SCREENWIDTH);
    EGAlatch();
    if (tilenum & 0x8000) {
        // A tile is 2 bytes by 16 rows, 32 in each plane, so the mask begins 32 further on.
        const uint16_t from = uint16_t(tileptr + (tilenum & 0x7FFF) * 32);
        vm->card.copy_masked(to, SCREENWIDTH, 2, 16, from, uint16_t(from + 32));
        instructions(782);
    } else {
        const int shown = tilenum >= 0 && tilenum < MAXTILES ? tile_anim[animtable * MAXTILES + tilenum] : 0;
        vm->card.latch_copy(to, SCREENWIDTH, uint16_t(tileptr + shown), 2, 2, 16);
        instructions(84);
    }
}

void DoruLib::DrawPic(int xcoord, int ycoord, int picnum) {
    if (picnum < 0 || size_t(picnum) >= pictable.size()) return;
    const SpriteEntry &pic = pictable[picnum];
    EGAlatch();
    const uint16_t to = seg_addr(pages.screenseg, xcoord + ycoord * SCREENWIDTH);
    vm->card.latch_copy(to, SCREENWIDTH, uint16_t(picptr + pic.shape), pic.w, pic.w, pic.h);
    instructions(40 + pic.h * (7 + pic.w));
}

void DoruLib::DrawSprite(int xcoord, int ycoord, int spritenum) {
    const SpriteEntry &copy = sprite_copy(spritenum);
    // The shape data holds four colour planes and then the mask, each spriteplanesize long.
    const uint8_t *shape = tables->egasprites.data() + copy.shape;
    const size_t plane = size_t(tables->spriteplanesize);
    vm->card.draw_masked(seg_addr(pages.screenseg, xcoord + ycoord * SCREENWIDTH), SCREENWIDTH, copy.w, copy.h,
                         {shape, shape + plane, shape + 2 * plane, shape + 3 * plane}, shape + 4 * plane);
    EGAlatch();
    instructions(45 + 4 * (19 + copy.h * (4 * ((copy.w + 1) / 2) + 3)));
}

void DoruLib::RF_ForceRefresh() {
    pages.oldtiles.fill(-1);
    pages.oldtiles2.fill(-1);
}

void DoruLib::VidInitDraw() {
    // Global units are 256 to a pixel. An originx of 3328 is 13 pixels: one whole byte, which
    // makes the start 5, and a pan of 5.
    pages.screenstart = uint16_t(4 + (originx >> 11 & 1));
    pages.screenpan = originx >> 8 & 7;
    pages.EGApage ^= 1;
    pages.drawseg = pages.EGApage ? 0xA300 : 0xA000;
    if (pages.EGApage) pages.screenstart += 0x3000;
    pages.screenstart += uint16_t((originy >> 8 & 15) * SCREENWIDTH + 32 * SCREENWIDTH);
    pages.screenseg = 0xA000 + pages.screenstart / 16;
}

// Paints the cells whose tile, or its animation step, isn't what this page shows there.
void DoruLib::_draw_page() {
    auto &shown = pages.EGApage ? pages.oldtiles : pages.oldtiles2;
    const uint16_t *animation = &tile_anim[animtable * MAXTILES];
    const uint16_t page = seg_addr(pages.drawseg, PAGE_CELLS);
    uint16_t word = uint16_t(mapplane[0] + (originy >> G_T_SHIFT) * mapbwide + (originx >> G_T_SHIFT) * 2);
    int drawn = 0, cell = 0;
    for (int row = 0; row < PORTTILESHIGH; ++row, word = uint16_t(word + mapwidthextra)) {
        for (int column = 0; column < PORTTILESWIDE; ++column, ++cell, word = uint16_t(word + 2)) {
            const int tile = bigbuffer[word] | bigbuffer[uint16_t(word + 1)] << 8;
            const int offset = tile < MAXTILES ? animation[tile] : 0;
            // An offset is never -1, so a cell marked -1 is always painted. Pixels drawn over a
            // cell go unnoticed here unless its entry is reset.
            if (shown[cell] == offset) continue;
            shown[cell] = offset;
            ++drawn;
            vm->card.latch_copy(uint16_t(page + row * 16 * SCREENWIDTH + column * 2), SCREENWIDTH,
                                uint16_t(tileptr + offset), 2, 2, 16);
        }
    }
    if (drawn == PORTTILECOUNT) lists.painted_whole(pages.EGApage);
    instructions(PORTTILECOUNT * 5 + 56 * drawn + 14 + 3);
}

static void show_from(EgaCard &card, uint16_t start) {
    card.out16(EgaCard::CRTC_INDEX, EgaCard::CRTC_STARTHIGH | start >> 8 << 8);
    card.out16(EgaCard::CRTC_INDEX, EgaCard::CRTC_STARTLOW | (start & 255) << 8);
}

void DoruLib::VidRefresh() {
    VidInitDraw();
    EGAlatch();
    // Gives step 0 to 3; at cyclespeed 3 it changes every 16 ticks, so tick 40 is step 2. It must
    // be set before the capture and _draw_page, which both use it.
    animtable = (ticks16() >> cyclespeed & 6) >> 1;
    std::shared_ptr<const DoruDrawList> list = draw_capture ? _capture_draw_list() : unmade;
    _draw_page();

    const int window = pages.screenseg;
    // List positions count from the page's corner, not the window's. The window's segment is put
    // back before the hook runs.
    pages.screenseg = pages.drawseg;
    for (const auto &sprite : spritelist) DrawSprite(sprite.column, sprite.row, sprite.number);
    for (const auto &tile : tilelist) DrawTile(tile.column, tile.row, tile.number);
    for (const auto &pic : piclist) DrawPic(pic.column, pic.row, pic.number);
    pages.screenseg = window;
    call_hook(uservect);
    _frame_drawn(std::move(list));

    show_from(vm->card, pages.screenstart);
    lists.present({pages.screenstart, pages.screenpan}, vm->vbl_count);
    frame_stands = true;
    wait_retrace_end();
    show_from(vm->card, pages.screenstart);
    // The pan waits for the retrace, when the new start takes effect; set earlier, it would shift
    // the old page sideways.
    wait_retrace_start();
    vm->in8(EgaCard::STATUS_1);  // the next write to the attribute port is an index again
    vm->out8(EgaCard::ATR_INDEX, EgaCard::ATR_PELPAN | 32);
    vm->out8(EgaCard::ATR_INDEX, pages.screenpan);
}

}  // namespace doru
