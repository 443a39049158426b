// The palette, and the release's pictures on their way into the card and into pre-shifted sprites.
#include <algorithm>

#include "games/doruvidez/doru_lib.h"
#include "games/formats/packed_data.h"

namespace doru {

// 16 palette registers and the border
static constexpr uint8_t COLORS[4][17] = {
    {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 3},
    {0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7, 3},
    {0, 0, 0, 0, 0, 0, 0, 0, 24, 25, 26, 27, 28, 29, 30, 31, 3},
    {0, 1, 2, 3, 4, 5, 6, 7, 24, 25, 26, 27, 28, 29, 30, 31, 3},
};

// Masking with 3 keeps any row number inside COLORS. Apart from the border, row 0 is all black,
// row 1 lights only colours 9 to 15, and row 3 is the full palette.
void DoruLib::_set_palette(int row) {
    vm->card.bios_set_palette(COLORS[row & 3]);
    instructions(517);
}

void DoruLib::FadeIn() {
    WaitVBL(1);
    _set_palette(0);
    WaitVBL(8);
    _set_palette(1);
    WaitVBL(8);
    _set_palette(3);
}

// What is dark already stays dark, and takes as long.
void DoruLib::FadeOut() {
    const auto &colors = vm->card.atc;
    // Only the 16 palette registers are tested. The border is 3 in every row of COLORS, so it
    // would make a black screen look lit.
    const bool dark = std::all_of(colors.begin(), colors.begin() + 16, [](int color) { return color == 0; });
    WaitVBL(1);
    for (const int row : {3, 2, 1}) {
        // On a dark screen row 0 is written three times, so the picture doesn't flash up and the
        // fade still lasts 1 + 3 * 8 = 25 retraces.
        _set_palette(dark ? 0 : row);
        WaitVBL(8);
    }
    _set_palette(0);
}

// A negative number becomes huge as size_t, so it falls back to sprite 0 like one past the end. An
// empty table gives a static blank entry, which keeps the returned reference valid.
const SpriteEntry &DoruLib::sprite_copy(int spritenum) const {
    static const SpriteEntry none;
    if (size_t(spritenum) < spritetable.size()) return spritetable[size_t(spritenum)];
    return spritetable.empty() ? none : spritetable[0];
}

// Sprites stand in groups of four, and the first of a group sets the size of all: sprite 6 takes
// its size from entry 4. This must run before _shift_sprites, which writes to the places laid out
// here.
void DoruLib::_lay_out_sprites() {
    spritetable = data->sprite_entries;
    int size = 0;
    for (size_t i = 0; i < spritetable.size(); ++i) {
        SpriteEntry &copy = spritetable[i];
        const SpriteEntry &unshifted = spritetable[i & ~size_t(3)];
        copy.w = unshifted.w + (i & 3 ? 1 : 0);  // the copies hold what is pushed out of the last byte
        copy.h = unshifted.h;
        // An offset within one plane. A sprite of 2 by 16 bytes takes 32 bytes and its three
        // copies 48 each, so the group starts at 0, 32, 80 and 128.
        copy.shape = size;
        size += copy.w * copy.h;
    }
    tables->spriteplanesize = size;
    tables->egasprites.assign(size_t(size) * 5, 0);
}

void DoruLib::LoadGraphics() {
    numtiles = data->num_tiles, numsprites = data->num_sprites;
    pictable = data->pic_entries;
    tables->data = data;
    _lay_out_sprites();

    EgaCard &card = vm->card;
    card.bios_set_video_mode(EgaCard::MODE_EGA);
    vm->mark("mode_0d");
    pages.screenseg = 0xA000;
    // One word write sets both ports: the register's index in the low byte, its value in the high
    // byte. The register counts words, hence the half.
    card.out16(EgaCard::CRTC_INDEX, EgaCard::CRTC_OFFSET | SCREENWIDTH / 2 << 8);
    for (int plane = 0; plane < 4; ++plane) {
        EGAplane(plane);
        card.mem_write_block(LATCH_BASE,
                             ByteView(data->latch_planes).subspan(size_t(plane) * data->latchsize, data->latchsize));
    }
    charptr = uint16_t(LATCH_BASE + (data->off_chars & ~15));
    tileptr = uint16_t(LATCH_BASE + (data->off_tiles & ~15));
    picptr = uint16_t(LATCH_BASE + (data->off_pics & ~15));
    card.bios_set_border(3);
    DrawPic(15, 76, P.ONEMOMENPIC);
    cost(costs.loadgraphics);
    _shift_sprites();
}

void DoruLib::_shift_sprites() {
    const size_t size = size_t(tables->spriteplanesize);
    for (size_t i = 0; i < spritetable.size(); ++i) {
        const SpriteEntry &copy = spritetable[i];
        for (size_t plane = 0; plane < 5; ++plane) {
            uint8_t *to = &tables->egasprites[plane * size + copy.shape];
            // The source offset must come from the release's own entry, because the shape in
            // spritetable now points into the new layout.
            const SpriteEntry &unshifted = data->sprite_entries[i & ~size_t(3)];
            const uint8_t *from = &data->sprite_planes[plane * data->spritesize + unshifted.shape];
            if (i & 3)
                shift_plane(from, unshifted.w, unshifted.h, int(i & 3) * 2, plane == 4 ? 255 : 0, to);
            else
                std::copy_n(from, copy.w * copy.h, to);
        }
    }
}

}  // namespace doru
