// Programs packed with LZEXE 0.91: the executables of most games carry their tables inside the packed image.
#pragma once

#include <string>

#include "base/bytes.h"

struct LzExe {
    static bool is_lzexe(ByteView exe);
    // The load module, without the executable's header. Empty when it fails, with the reason in `error`.
    static Bytes unpack(ByteView exe, std::string *error = nullptr);
};
