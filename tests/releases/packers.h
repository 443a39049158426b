// What the games' own tools did to the files: the packers of levels, pictures and graphics.
#pragma once

#include "base/bytes.h"

Bytes pack_rlew(ByteView data);  // word runs marked 0xFEFE, after the unpacked length
Bytes pack_rle(ByteView data);   // byte runs, after the unpacked length
Bytes pack_lzw(ByteView data);   // codes of 9 to 12 bits, after the unpacked length and the 12
Bytes pack_lzh(ByteView data);   // byte by byte, without repeats
