// Programs packed with PKLITE; the length of the unpacked image is known from the release.
#pragma once

#include <string>

#include "base/bytes.h"

struct PkLite {
    static constexpr size_t DATA_OFFSET = 800;
    // Exactly `expected_size` bytes. Empty when it fails, with the reason in `error`.
    static Bytes unpack(ByteView exe, size_t expected_size, std::string *error = nullptr);
};
