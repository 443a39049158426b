// The EGA adapter of the simulated PC: four bit planes behind latches and registers, the palette, and the scan that
// turns them into a picture of 320 by 200 colour numbers.
#pragma once

#include <array>
#include <cstdint>

#include "base/bytes.h"

// What the ports reach, and what a snapshot holds besides the planes.
struct EgaRegisters {
    std::array<uint8_t, 4> latch{};  // loaded by every memory read
    uint8_t seq_index = 0, map_mask = 15;
    uint8_t gc_index = 0;
    std::array<uint8_t, 9> gc{};
    uint8_t atc_index = 0;
    bool atc_expect_data = false;  // the next write to 3C0h is data
    std::array<uint8_t, 21> atc{};
    uint8_t crtc_index = 0;
    std::array<uint8_t, 25> crtc{};
    std::array<uint8_t, 768> dac{};  // 256 entries of red, green, blue, 6 bits each
    uint8_t dac_write_index = 0, dac_component = 0;
    uint8_t video_mode = 3;
    uint16_t display_start = 0;  // taken from the CRTC at each retrace start
    uint32_t status_reads = 0;

    bool operator==(const EgaRegisters &) const = default;
};

class EgaCard : public EgaRegisters {
public:
    static constexpr int PLANE_SIZE = 65536, WIDTH = 320, HEIGHT = 200, PAGE_SIZE = 8192;
    static constexpr int MODE_EGA = 13, MODE_TEXT = 3;

    // Ports
    static constexpr int ATR_INDEX = 0x3C0, ATR_READ = 0x3C1, SC_INDEX = 0x3C4, SC_DATA = 0x3C5;
    static constexpr int DAC_WRITE_INDEX = 0x3C8, DAC_DATA = 0x3C9, GC_INDEX = 0x3CE, GC_DATA = 0x3CF;
    static constexpr int CRTC_INDEX = 0x3D4, CRTC_DATA = 0x3D5, STATUS_1 = 0x3DA;

    // Registers behind the index ports
    static constexpr int SC_MAPMASK = 2;
    static constexpr int GC_SETRESET = 0, GC_ENABLESETRESET = 1, GC_COLORCOMPARE = 2, GC_DATAROTATE = 3;
    static constexpr int GC_READMAP = 4, GC_MODE = 5, GC_COLORDONTCARE = 7, GC_BITMASK = 8;
    static constexpr int ATR_MODE = 16, ATR_OVERSCAN = 17, ATR_PELPAN = 19;
    static constexpr int CRTC_OVERFLOW = 7, CRTC_MAXSCANLINE = 9, CRTC_STARTHIGH = 12, CRTC_STARTLOW = 13;
    static constexpr int CRTC_OFFSET = 19, CRTC_LINECOMPARE = 24;

    EgaCard();

    // ega_card.cpp: what the BIOS does for a program
    void bios_set_video_mode(int mode);
    void bios_set_active_page(int page);
    void bios_set_palette_register(int index, int value);
    void bios_set_border(int value);
    void bios_set_palette(ByteView table);  // 16 colours and, as a 17th, the border

    // ega_card.cpp: ports
    void out8(int port, int value);
    void out16(int port, int value) { out8(port, value & 255), out8(port + 1, value >> 8 & 255); }
    int in8(int port);

    // ega_card_memory.cpp: video memory as the processor sees it, through latches and write modes. Addresses outside
    // 0-65535 read 255 and write nothing.
    uint8_t mem_read(int address);
    void mem_write(int address, int value);
    void mem_write_block(int address, ByteView data);

    // ega_card_memory.cpp: whole rectangles for drawing routines that run hundreds of times a frame. Planes, latches
    // and `accesses` end as if every byte had gone through mem_read and mem_write. Addresses wrap at 64 KiB; a step is
    // the distance from one row to the next.

    // Latch copy (write mode 1): each byte is read, then written to the planes of the map mask, row after row.
    void latch_copy(uint16_t to, int to_step, uint16_t from, int from_step, int width, int rows);
    // A sprite, plane by plane: screen = (screen AND mask) OR colour, in all four planes whatever the map mask.
    // `colour` and `mask` point at width x rows bytes each.
    void draw_masked(uint16_t to, int to_step, int width, int rows, const std::array<const uint8_t *, 4> &colour,
                     const uint8_t *mask);
    // The same from video memory, picture and mask being contiguous: screen = (screen AND mask) OR (picture AND NOT mask).
    void copy_masked(uint16_t to, int to_step, int width, int rows, uint16_t picture, uint16_t mask);

    // ega_card_memory.cpp: planes without registers, latches or map mask. Offsets wrap at 64 KiB.
    uint8_t plane_byte(int p, int off);
    void set_plane_byte(int p, int off, int v);
    void write_plane(int p, int off, ByteView src, size_t so, int num);
    void copy_planes(int dst, int src, int num, int mask = 15);  // forward, so an overlap repeats bytes
    void copy_plane_bits(int dst, int src, int bits);
    void color_bits(int off, int color, int bits);
    void color_fill(int off, int color, int count);
    void xor_planes(int off, int v, int mask);

    // ega_card_scan.cpp: the monitor's side
    void latch_start() { display_start = start_address(); }  // at each retrace start
    void begin_frame();
    void scan_rows(int y0, int y1);                         // one band of the picture
    void compose_rows(uint8_t *out, int y0, int y1) const;  // into a picture of 64,000 colour numbers
    Bytes compose() const;                                  // the whole picture as the planes are now
    uint16_t start_address() const { return uint16_t(crtc[CRTC_STARTHIGH] << 8 | crtc[CRTC_STARTLOW]); }
    int line_width() const { return crtc[CRTC_OFFSET] * 2; }  // bytes from one row to the next
    int split_row() const;                                    // rows from here down show memory from address 0

    // ega_card_scan.cpp: colours as red, green, blue
    std::array<uint8_t, 48> palette_rgb() const;
    std::array<uint8_t, 3> border_rgb() const;
    Bytes frame_rgb() const;    // the last frame, each band in the palette it was scanned with
    Bytes picture_rgb() const;  // compose() through palette_rgb()

    struct Snapshot {
        EgaRegisters registers;
        std::array<Bytes, 4> planes;
        Bytes frame_pixels;
        std::array<uint8_t, 48> frame_palette;
        bool operator==(const Snapshot &) const = default;
    };
    Snapshot snapshot() const;
    void restore(const Snapshot &s);  // all but the last frame, which the next refresh makes afresh

    std::array<Bytes, 4> planes;              // 65,536 bytes each; may be read and written directly
    int64_t accesses = 0;                     // port writes and memory accesses: the machine charges time for them
    Bytes frame_pixels;                       // 64,000 colour numbers of the last scanned frame, rows from the top
    std::array<uint8_t, 48> frame_palette{};  // its 16 colours, taken when its scan began
    bool frame_mixed = false;                 // the palette changed during the frame
    uint32_t palette_serial = 0;              // palette changes so far

private:
    struct Band {  // what the last scan of a band saw
        bool known = false;
        int row_length = 0, pan = 0;
        Bytes source;
    };
    bool band_unchanged(int y0, int y1);
    void forget_bands();
    int panning() const { return atc[ATR_PELPAN] & 7; }

    std::array<Band, HEIGHT / 4> bands;
    Bytes mixed_rgb;  // the picture of a frame whose palette changed
    uint32_t frame_serial = 0;
};
