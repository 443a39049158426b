// The adapter's registers: what the BIOS sets and what a program reaches through the ports.
#include "sim/ega_card.h"

#include <algorithm>

namespace {

// Bit 0 of the index is blue, bit 1 green, bit 2 red. Entry 6 has its green halved, which makes it
// brown instead of dark yellow.
constexpr uint8_t DARK[8][3] = {{0, 0, 0},  {0, 0, 42},  {0, 42, 0},  {0, 42, 42},
                                {42, 0, 0}, {42, 0, 42}, {42, 21, 0}, {42, 42, 42}};
constexpr uint8_t BRIGHT[8][3] = {{21, 21, 21}, {21, 21, 63}, {21, 63, 21}, {21, 63, 63},
                                  {63, 21, 21}, {63, 21, 63}, {63, 63, 21}, {63, 63, 63}};

}  // namespace

EgaCard::EgaCard() : frame_pixels(size_t(WIDTH) * HEIGHT) {
    for (Bytes &plane : planes) plane.resize(PLANE_SIZE);
    bios_set_video_mode(MODE_TEXT);
}

void EgaCard::bios_set_video_mode(int mode) {
    const EgaRegisters old = *this;
    static_cast<EgaRegisters &>(*this) = {};
    // The start address in use changes only at a retrace start, so a mode change leaves it alone
    // until then.
    display_start = old.display_start, status_reads = old.status_reads;
    video_mode = mode & 127;
    for (Bytes &plane : planes) std::fill(plane.begin(), plane.end(), 0);

    gc[6] = 5, gc[GC_COLORDONTCARE] = 15, gc[GC_BITMASK] = 255;
    // Colours 8 to 15 point at DAC entries 16 to 23, which the loop below fills from BRIGHT:
    // colour 9 leads to entry 17 and so to 21, 21, 63.
    for (int i = 0; i < 8; ++i) atc[i] = i, atc[i + 8] = i + 16;
    atc[ATR_MODE] = 1, atc[18] = 15;
    // An offset of 20 makes rows of 40 bytes, or 320 pixels. Bits 8 and 9 of the line compare
    // value lie in the overflow and maximum scan line registers; with 255 they make 1023, below
    // the last line, so the screen isn't split.
    crtc[CRTC_OFFSET] = 20, crtc[CRTC_LINECOMPARE] = 255, crtc[CRTC_OVERFLOW] = 16, crtc[CRTC_MAXSCANLINE] = 65;
    for (int i = 0; i < 64; ++i) {
        const uint8_t *colour = i & 16 ? BRIGHT[i & 7] : DARK[i & 7];
        std::copy(colour, colour + 3, &dac[i * 3]);
    }
}

void EgaCard::bios_set_active_page(int page) {
    const int start = (page & 7) * PAGE_SIZE;
    crtc[CRTC_STARTHIGH] = start >> 8;
    crtc[CRTC_STARTLOW] = start & 255;
}

void EgaCard::bios_set_palette_register(int index, int value) {
    atc[index & 15] = value & 63;
    ++palette_serial;
}

void EgaCard::bios_set_border(int value) { atc[ATR_OVERSCAN] = value & 63; }

void EgaCard::bios_set_palette(ByteView table) {
    for (size_t i = 0; i < std::min<size_t>(table.size(), 16); ++i) atc[i] = table[i] & 63;
    if (table.size() > 16) bios_set_border(table[16]);
    ++palette_serial;
}

void EgaCard::out8(int port, int value) {
    const uint8_t byte = uint8_t(value);
    ++accesses;
    switch (port) {
        case SC_INDEX: seq_index = byte; break;
        case SC_DATA:
            if (seq_index == SC_MAPMASK) map_mask = byte & 15;
            break;
        case GC_INDEX: gc_index = byte; break;
        case GC_DATA:
            if (gc_index < gc.size()) gc[gc_index] = byte;
            break;
        case ATR_INDEX:
            // One port takes index and data in turn, and reading STATUS_1 starts again with the
            // index. Writing 33h and then 4 sets register 19, since only the low five bits select.
            if (!atc_expect_data) {
                atc_index = byte;
            } else if (const size_t index = atc_index & 31; index < atc.size()) {
                atc[index] = byte;
                if (index < 16) ++palette_serial;
            }
            atc_expect_data = !atc_expect_data;
            break;
        case CRTC_INDEX: crtc_index = byte; break;
        case CRTC_DATA:
            if (crtc_index < crtc.size()) crtc[crtc_index] = byte;
            break;
        case DAC_WRITE_INDEX: dac_write_index = byte, dac_component = 0; break;
        case DAC_DATA:
            dac[dac_write_index * 3 + dac_component] = byte & 63;
            ++palette_serial;
            // Three bytes fill an entry, then the next one follows without a new index; after
            // entry 255 the 8-bit index returns to 0.
            if (++dac_component == 3) dac_component = 0, ++dac_write_index;
            break;
    }
}

int EgaCard::in8(int port) {
    switch (port) {
        case STATUS_1:
            atc_expect_data = false;
            // The bit alternates with each read, whatever the clock says, so a loop waiting for
            // either state ends within two reads.
            return status_reads++ & 1 ? 8 : 0;  // the retrace bit, for programs that wait for it to turn
        case GC_DATA: return gc_index < gc.size() ? gc[gc_index] : 0;
        case SC_DATA: return seq_index == SC_MAPMASK ? map_mask : 0;
        case CRTC_DATA: return crtc_index < crtc.size() ? crtc[crtc_index] : 0;
        case ATR_READ: return size_t(atc_index & 31) < atc.size() ? atc[atc_index & 31] : 0;
        default: return 255;
    }
}

EgaCard::Snapshot EgaCard::snapshot() const { return {*this, planes, frame_pixels, frame_palette}; }

void EgaCard::restore(const Snapshot &s) {
    // What the bands remember was scanned from the old planes and can't be compared with the
    // restored ones.
    forget_bands();
    static_cast<EgaRegisters &>(*this) = s.registers;
    planes = s.planes;
}
