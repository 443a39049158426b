// Letters, by exclusive or.
#include <algorithm>

#include "games/dreams/core/drm_vw.h"
#include "games/formats/font_chunk.h"

namespace dreams {

// Measures a line of text, or puts its letters together in a bit buffer and draws that onto the
// page. VW_DrawPropString has LineOfText shift each letter to its pixel first, then writes whole
// bytes to the card. font_bytes gives a reference into the chunk, so its callers hold the ChunkPtr
// while they use the font.
static const Bytes &font_bytes(const ChunkPtr &chunk) {
    static const Bytes NONE;
    return chunk ? chunk->data : NONE;
}

TextSize DrmVW::VW_MeasurePropString(std::string_view text) {
    const ChunkPtr chunk = CA_GetGrChunk(STARTFONT);
    const FontChunk font(font_bytes(chunk));
    int width = 0;
    for (const char letter : text.substr(0, text.find('\0'))) width += font.width(letter);
    return {uint16_t(width), font.height()};
}

namespace {

// A line of letters, put together before it is drawn.
class LineOfText {
public:
    explicit LineOfText(int bit) : bit(bit) {}

    void add(const FontChunk &font, char letter) {
        constexpr int WIDEST = 3;  // bytes; a wider letter only takes its place
        const int width = font.width(letter), bytes = (width + 7) / 8;
        if (bytes <= WIDEST) {
            const ByteView rows = font.rows(letter);
            for (int i = 0; i < std::min(font.height(), ROWS) * bytes && size_t(i) < rows.size(); ++i)
                put(i / bytes, at + i % bytes, rows[size_t(i)]);
        }
        // With bit at 5, a letter 6 wide gives 11: one byte further, and bit 3.
        bit += width;
        at += bit >> 3;
        bit &= 7;
    }
    // A last byte that is only partly used counts too.
    int width() const { return std::min(at + (bit > 0), COLUMNS); }  // bytes
    uint8_t byte(int row, int column) const { return buffer[size_t(row * COLUMNS + column)]; }

    static constexpr int ROWS = 32, COLUMNS = 50;

private:
    void put(int row, int column, uint8_t bits) {
        // This byte may hold the end of the letter before, so the bits are merged. With bit at 3,
        // 0xFF leaves 0x1F here and 0xE0 in the next byte.
        if (column < COLUMNS) buffer[size_t(row * COLUMNS + column)] |= uint8_t(bits >> bit);
        if (column + 1 < COLUMNS) buffer[size_t(row * COLUMNS + column + 1)] = uint8_t(bits << (8 - bit));
    }

    std::array<uint8_t, ROWS * COLUMNS> buffer{};
    int at = 0, bit;  // where the next letter begins
};

}  // namespace

int DrmVW::VW_DrawPropString(std::string_view text, int px, int py) {
    const ChunkPtr chunk = CA_GetGrChunk(STARTFONT);
    const FontChunk font(font_bytes(chunk));
    LineOfText line(px & 7);
    for (const char letter : text.substr(0, text.find('\0'))) line.add(font, letter);

    // The pixels of px below a whole byte are already in the line, which began at px & 7.
    const int start = bufferofs + panadjust + ylookup(py) + (px >> 3);
    for (int row = 0; row < std::min(font.height(), LineOfText::ROWS); ++row)
        for (int column = 0; column < line.width(); ++column)
            vm->card.xor_planes(start + row * linewidth + column, line.byte(row, column), fontcolor);
    return line.width();
}

}  // namespace dreams
