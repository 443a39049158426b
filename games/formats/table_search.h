// Tables that a program carries for its archives, found in its unpacked image by what they must be like: whoever knows
// where they lie needn't look, and a copy whose tables lie elsewhere can be read all the same.
#pragma once

#include <vector>

#include "games/formats/chunk_archive.h"

// Where the archive's chunks begin: rising numbers of 3 or 4 bytes from 0 to the size of its file. The longest such row is
// it. `end` is the place behind it.
bool find_chunk_starts(ByteView image, ChunkArchive &archive, size_t entry_bytes, size_t *end = nullptr);

// Huffman dictionaries. The last of their 1,024 bytes say nothing and may be missing.
constexpr size_t DICTIONARY_BYTES = 1024;
std::vector<size_t> find_dictionary_places(ByteView image);
// The one that expands the archive's chunks to what they should be; false, and no change: none does, nor the archive's own.
bool choose_dictionary(ChunkArchive &archive, const std::vector<HuffDict> &dictionaries);

// Whether a chunk's packed bytes are exactly `length` ones: another code, or length, would use more or fewer of them.
// Behind them up to `spare` bytes may say nothing.
bool holds(const ChunkArchive &archive, const HuffCodes &codes, int chunk, int skip, int64_t length, int spare = 1);
