// Video memory: single bytes through latches and write modes, and the same work done for whole rectangles.
#include <algorithm>

#include "sim/ega_card.h"

// Moves bytes between a program and four bit planes, singly as the card's registers dictate or as
// whole rectangles. mem_read fills the latches and mem_write mixes them with new data, so a write
// that must keep old bits needs a read of the same address first. The rectangle routines work on
// the planes directly, then set the latches and the access count themselves. The routines from
// plane_byte on ignore map_mask and leave the latches alone. mem_read, mem_write and the block
// write refuse offsets outside a plane, while the others wrap at 65536.
uint8_t EgaCard::mem_read(int address) {
    ++accesses;
    if (address < 0 || address >= PLANE_SIZE) return 255;
    for (int p = 0; p < 4; ++p) latch[p] = planes[p][address];
    if (!(gc[GC_MODE] & 8)) return latch[gc[GC_READMAP] & 3];
    uint8_t matches = 255;
    // Read mode 1 compares pixels: a bit stays set where the planes that count all match the
    // compare colour. For colour 5 with all four counting, planes 0 and 2 must be set and 1 and 3
    // clear. If no plane counts, the answer is 255.
    for (int p = 0; p < 4; ++p)
        if (gc[GC_COLORDONTCARE] >> p & 1) matches &= gc[GC_COLORCOMPARE] >> p & 1 ? latch[p] : ~latch[p];
    return matches;
}

void EgaCard::mem_write(int address, int value) {
    ++accesses;
    if (address < 0 || address >= PLANE_SIZE) return;
    const int mode = gc[GC_MODE] & 3, rotation = gc[GC_DATAROTATE] & 7;
    const uint8_t bits = gc[GC_BITMASK];
    // Bits that fall off the right come back on the left: 0x81 rotated by 1 gives 0x40 | 0x80 =
    // 0xC0. The cast drops what the left shift pushes above bit 7.
    const uint8_t rotated = uint8_t((value & 255) >> rotation | (value & 255) << (8 - rotation));
    for (int p = 0; p < 4; ++p) {
        if (!(map_mask >> p & 1)) continue;
        const uint8_t set = gc[GC_SETRESET] >> p & 1 ? 255 : 0;
        uint8_t &byte = planes[p][address];
        // Mode 1 stores the latches whole; value, bit mask and logic function play no part.
        if (mode == 1) {
            byte = latch[p];
            continue;
        }
        // In mode 3 the rotated value narrows the bit mask, and the colour comes from set/reset
        // even where its enable bit is off.
        if (mode == 3) {
            const uint8_t chosen = rotated & bits;
            byte = uint8_t((set & chosen) | (latch[p] & ~chosen));
            continue;
        }
        uint8_t source = rotated;
        if (mode == 2)
            source = value >> p & 1 ? 255 : 0;
        else if (gc[GC_ENABLESETRESET] >> p & 1)
            source = set;
        switch (gc[GC_DATAROTATE] >> 3 & 3) {
            case 1: source &= latch[p]; break;
            case 2: source |= latch[p]; break;
            case 3: source ^= latch[p]; break;
        }
        // Bits outside the mask come from the latch, not from the byte now in memory.
        byte = uint8_t((source & bits) | (latch[p] & ~bits));
    }
}

void EgaCard::mem_write_block(int address, ByteView data) {
    // With these settings mem_write would store the value unchanged in each mapped plane without
    // using a latch, so a straight copy gives the same result.
    const bool plain = !(gc[GC_MODE] & 3) && !(gc[GC_DATAROTATE] & 31) && !(gc[GC_ENABLESETRESET] & 15) &&
                       gc[GC_BITMASK] == 255 && address >= 0 && address + data.size() <= PLANE_SIZE;
    if (!plain) {
        // The clamp keeps a long block from overflowing int. Bytes past the end still count as
        // accesses, but mem_write drops them.
        for (size_t i = 0; i < data.size(); ++i)
            mem_write(int(std::min<int64_t>(address + int64_t(i), PLANE_SIZE)), data[i]);
        return;
    }
    for (int p = 0; p < 4; ++p)
        if (map_mask >> p & 1) std::copy(data.begin(), data.end(), planes[p].begin() + address);
    accesses += int64_t(data.size());
}

// A row of a rectangle that lies in one piece and doesn't touch its source can be copied at once.
static bool in_one_piece(uint16_t at, int width) { return at + width <= EgaCard::PLANE_SIZE; }

static void copy_row(uint8_t *plane, uint16_t to, uint16_t from, int width) {
    // Overlapping rows go upward byte by byte, so a copy to from + 1 repeats the first byte along
    // the row. A block copy would not promise that.
    if (!in_one_piece(to, width) || !in_one_piece(from, width) || (to < from + width && from < to + width)) {
        for (int i = 0; i < width; ++i) plane[uint16_t(to + i)] = plane[uint16_t(from + i)];
    } else if (width == 2) {  // a tile's row
        std::copy_n(plane + from, 2, plane + to);
    } else {
        std::copy_n(plane + from, width, plane + to);
    }
}

void EgaCard::latch_copy(uint16_t to, int to_step, uint16_t from, int from_step, int width, int rows) {
    if (width <= 0 || rows <= 0) return;
    const uint16_t last = uint16_t(from + (rows - 1) * from_step + width - 1);
    for (int p = 0; p < 4; ++p) {
        uint8_t *plane = planes[p].data();
        // An unmapped plane is still read, so its latch takes the last source byte although
        // nothing is written.
        if (!(map_mask >> p & 1)) {
            latch[p] = plane[last];
            continue;
        }
        for (int row = 0; row < rows; ++row)
            copy_row(plane, uint16_t(to + row * to_step), uint16_t(from + row * from_step), width);
        latch[p] = plane[uint16_t(to + (rows - 1) * to_step + width - 1)];
    }
    accesses += int64_t(2) * width * rows;
}

void EgaCard::draw_masked(uint16_t to, int to_step, int width, int rows, const std::array<const uint8_t *, 4> &colour,
                          const uint8_t *mask) {
    if (width <= 0 || rows <= 0) return;
    const uint16_t last = uint16_t(to + (rows - 1) * to_step + width - 1);
    const uint8_t last_seen = planes[3][last];  // the card reads a byte before it writes it
    for (int p = 0; p < 4; ++p) {
        uint8_t *plane = planes[p].data();
        // Every plane has its own ink but starts again at the same mask; both hold width * rows
        // bytes without gaps. Mask bits of 1 keep the screen: 0xFF with mask 0xF0 and ink 0x05
        // becomes 0xF5.
        const uint8_t *ink = colour[p], *hole = mask;
        for (int row = 0; row < rows; ++row, ink += width, hole += width) {
            const uint16_t at = uint16_t(to + row * to_step);
            if (in_one_piece(at, width)) {
                uint8_t *screen = plane + at;
                for (int i = 0; i < width; ++i) screen[i] = (screen[i] & hole[i]) | ink[i];
            } else {
                for (int i = 0; i < width; ++i) {
                    uint8_t &screen = plane[uint16_t(at + i)];
                    screen = (screen & hole[i]) | ink[i];
                }
            }
        }
    }
    // Planes 0 to 2 are latched as drawn, plane 3 as it was before drawing.
    latch = {planes[0][last], planes[1][last], planes[2][last], last_seen};
    accesses += int64_t(8) * width * rows;
}

void EgaCard::copy_masked(uint16_t to, int to_step, int width, int rows, uint16_t picture, uint16_t mask) {
    if (width <= 0 || rows <= 0) return;
    for (int p = 0; p < 4; ++p) {
        uint8_t *plane = planes[p].data();
        for (int row = 0; row < rows; ++row) {
            for (int i = 0; i < width; ++i) {
                // Picture and mask lie packed in video memory, so they advance by width per row
                // while the screen advances by to_step. Each plane uses its own mask bytes.
                const int at = row * width + i;
                uint8_t &screen = plane[uint16_t(to + row * to_step + i)];
                const uint8_t hole = plane[uint16_t(mask + at)];
                screen = (screen & hole) | (plane[uint16_t(picture + at)] & ~hole);
            }
        }
        latch[p] = plane[uint16_t(picture + rows * width - 1)];
    }
    accesses += int64_t(16) * width * rows;
}

uint8_t EgaCard::plane_byte(int p, int off) {
    ++accesses;
    return planes[p & 3][uint16_t(off)];
}

void EgaCard::set_plane_byte(int p, int off, int v) {
    ++accesses;
    planes[p & 3][uint16_t(off)] = uint8_t(v);
}

void EgaCard::write_plane(int p, int off, ByteView src, size_t so, int num) {
    // Stops at num or at the end of src, whichever comes first.
    for (int i = 0; i < num && so + i < src.size(); ++i) set_plane_byte(p, off + i, src[so + i]);
}

void EgaCard::copy_planes(int dst, int src, int num, int mask) {
    if (num <= 0) return;
    for (int p = 0; p < 4; ++p) {
        uint8_t *plane = planes[p].data();
        if (!(mask >> p & 1)) continue;
        // Runs upward, so an overlapping copy to a higher offset repeats bytes already written.
        for (int i = 0; i < num; ++i) plane[uint16_t(dst + i)] = plane[uint16_t(src + i)];
    }
    accesses += int64_t(2) * num;
}

void EgaCard::copy_plane_bits(int dst, int src, int bits) {
    for (Bytes &plane : planes) {
        uint8_t &byte = plane[uint16_t(dst)];
        byte = uint8_t((byte & ~bits) | (plane[uint16_t(src)] & bits));
    }
    accesses += 2;
}

void EgaCard::color_bits(int off, int color, int bits) {
    for (int p = 0; p < 4; ++p) {
        uint8_t &byte = planes[p][uint16_t(off)];
        // Colour 5 with bits 0x80 sets the leftmost pixel in planes 0 and 2 and clears it in 1 and
        // 3.
        byte = uint8_t(color >> p & 1 ? byte | bits : byte & ~bits);
    }
    accesses += 2;
}

void EgaCard::color_fill(int off, int color, int count) {
    if (count <= 0) return;
    for (int p = 0; p < 4; ++p)
        for (int i = 0; i < count; ++i) planes[p][uint16_t(off + i)] = color >> p & 1 ? 255 : 0;
    // One access per byte, though it fills four planes.
    accesses += count;
}

void EgaCard::xor_planes(int off, int v, int mask) {
    for (int p = 0; p < 4; ++p)
        if (mask >> p & 1) planes[p][uint16_t(off)] ^= uint8_t(v);
    accesses += 2;
}
