// Digests as lower-case hexadecimal texts, CRC-32, and Base64.
#pragma once

#include <optional>
#include <string>

#include "base/bytes.h"

std::string sha1(ByteView bytes);
std::string sha256(ByteView bytes);
uint32_t crc32_of(ByteView bytes, uint32_t before = 0);
uint64_t hash64(ByteView bytes);  // quick, to tell whether two runs are alike; never stored
std::string base64(ByteView bytes);
std::optional<Bytes> from_base64(std::string_view text);
