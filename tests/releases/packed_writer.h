// Writes the stream shape of LZEXE and PKLITE: control words of 16 bits among plain bytes. A word's place is taken when
// the last bit of the one before is used, which is before any byte that follows.
#pragma once

#include <string_view>

#include "base/bytes.h"

class PackedWriter {
public:
    PackedWriter() { start_word(); }

    PackedWriter &bits(std::string_view zeros_and_ones) {
        for (const char bit : zeros_and_ones) {
            word |= uint16_t((bit == '1') << used);
            if (++used == 16) start_word();
        }
        return *this;
    }
    PackedWriter &byte(int value) { return out.u8(uint8_t(value)), *this; }
    Bytes finish() {
        out.put_u16(place, word);
        return out.data;
    }

private:
    void start_word() {
        if (used) out.put_u16(place, word);
        place = out.data.size();
        out.u16(0);
        word = 0, used = 0;
    }

    ByteWriter out;
    size_t place = 0;
    uint16_t word = 0;
    int used = 0;
};
