// The stream shape that LZEXE and PKLITE share: control words of 16 bits among plain bytes. The next control word
// follows at the moment when the last bit of the one before is taken.
#pragma once

#include "base/bytes.h"

class PackedStream {
public:
    PackedStream(ByteView bytes, size_t at) : reader(bytes, at), word(reader.u16()) {}

    bool ok() const { return reader.ok(); }  // false for good after a read past the end
    uint8_t byte() { return reader.u8(); }
    int bit() {
        const int taken = word & 1;
        word >>= 1;
        if (--left == 0) word = reader.u16(), left = 16;
        return taken;
    }

private:
    ByteReader reader;
    uint16_t word;
    int left = 16;
};
