// A font chunk as the engines of Zuvu 4-6 and Dere Zavazo draw with it: the letters' height, where each one's rows begin,
// their widths in pixels, and the rows. A damaged one has no letters.
#pragma once

#include "base/bytes.h"

class FontChunk {
public:
    explicit FontChunk(ByteView bytes) : bytes(bytes.size() >= LETTERS ? bytes : ByteView()) {}

    int height() const { return bytes.empty() ? 0 : word_at(bytes, 0); }
    int width(char letter) const { return bytes.empty() ? 0 : bytes[WIDTHS + uint8_t(letter)]; }
    ByteView rows(char letter) const {  // a bit a pixel, each row from a new byte on
        const size_t at = bytes.empty() ? 0 : word_at(bytes, 2 + 2 * size_t(uint8_t(letter)));
        return at < bytes.size() ? bytes.subspan(at) : ByteView();
    }

private:
    static constexpr size_t WIDTHS = 2 + 256 * 2, LETTERS = WIDTHS + 256;
    const ByteView bytes;
};
