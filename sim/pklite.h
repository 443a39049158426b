// Programs packed with PKLITE.
#pragma once

#include <string>

#include "base/bytes.h"

struct PkLite {
    static constexpr size_t DATA_OFFSET = 800;
    static constexpr size_t ANY_SIZE = 0;  // whatever a PC's memory can hold
    // Exactly `expected_size` bytes. Empty when it fails, with the reason in `error`.
    static Bytes unpack(ByteView exe, size_t expected_size, std::string *error = nullptr);
};
