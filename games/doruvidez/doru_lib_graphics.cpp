// The palette, and the release's pictures on their way into the card and into pre-shifted sprites.
#include <algorithm>

#include "games/doruvidez/doru_lib.h"

namespace doru {

// 16 palette registers and the border
static constexpr uint8_t COLORS[4][17] = {
    {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 3},
    {0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7, 3},
    {0, 0, 0, 0, 0, 0, 0, 0, 24, 25, 26, 27, 28, 29, 30, 31, 3},
    {0, 1, 2, 3, 4, 5, 6, 7, 24, 25, 26, 27, 28, 29, 30, 31, 3},
};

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

void DoruLib::FadeOut() {
    WaitVBL(1);
    for (const int row : {3, 2, 1}) {
        _set_palette(row);
        WaitVBL(8);
    }
    _set_palette(0);
}

const SpriteEntry &DoruLib::sprite_copy(int spritenum) const {
    static const SpriteEntry none;
    if (size_t(spritenum) < spritetable.size()) return spritetable[size_t(spritenum)];
    return spritetable.empty() ? none : spritetable[0];
}

// One plane of a sprite moved 2 pixels right: `from` wide, into a copy `to` wide. `fill` comes in at the left and
// stands in the bytes that are new.
static void shift_plane(const uint8_t *source, int from, uint8_t *copy, int to, int rows, uint8_t fill) {
    for (int row = 0; row < rows; ++row, source += from, copy += to) {
        uint8_t before = fill;
        for (int i = 0; i < to; ++i) {
            const uint8_t byte = i < from ? source[i] : fill;
            copy[i] = uint8_t(before << 6 | byte >> 2);
            before = byte;
        }
    }
}

void DoruLib::_lay_out_sprites() {
    spritetable = data->sprite_entries;
    int size = 0;
    for (size_t i = 0; i < spritetable.size(); ++i) {
        SpriteEntry &copy = spritetable[i];
        const SpriteEntry &unshifted = spritetable[i & ~size_t(3)];
        copy.w = unshifted.w + (i & 3 ? 1 : 0);  // the copies hold what is pushed out of the last byte
        copy.h = unshifted.h;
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
    screenseg = 0xA000;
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
            if (i & 3) {
                const SpriteEntry &before = spritetable[i - 1];
                shift_plane(&tables->egasprites[plane * size + before.shape], before.w, to, copy.w, copy.h,
                            plane == 4 ? 255 : 0);
            } else {
                const auto from =
                    data->sprite_planes.begin() + plane * data->spritesize + data->sprite_entries[i].shape;
                std::copy_n(from, copy.w * copy.h, to);
            }
        }
    }
}

}  // namespace doru
