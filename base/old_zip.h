// Unpacks Shrink and Implode, in which ZIPs were packed until 1993, after the public description of the format.
#pragma once

#include <optional>

#include "base/bytes.h"

constexpr bool is_old_method(int method) { return method == 1 || method == 6; }
std::optional<Bytes> unpack_old(int method, ByteView packed, size_t size, uint32_t crc32);  // none: damaged
