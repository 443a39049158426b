/*
 * Finds packed chunks in an archive held in memory and expands them with its Huffman code. A chunk
 * reaches up to the next one that exists. Its expanded length comes from the caller or from the
 * field at its front.
 */
#include "games/vedezu/data/chunk_archive.h"

#include "base/text.h"

namespace vedezu {

int ChunkArchive::stored_length(int chunk) const {
    const int from = start(chunk);
    if (from < 0) return 0;
    size_t next = size_t(chunk) + 1;
    while (starts[next] < 0) ++next;  // the last one always has a place
    return starts[next] - from;
}

int64_t ChunkArchive::own_length(int chunk) const {
    const int from = start(chunk);
    return from < 0 || size_t(from) + FIELD > file.size() ? -1 : int64_t(long_at(file, size_t(from)));
}

Bytes ChunkArchive::expand(int chunk, int skip, size_t length, ErrorText error) const {
    const int from = start(chunk);
    if (from < 0) return {};
    // Checked before anything is expanded, since the length may come straight from the file.
    if (length > LARGEST) {
        fail(error, text_format("claims %d bytes; not a compatible version", length));
        return {};
    }
    // A chunk shorter than its skip counts as empty; a negative number would turn into a huge
    // size_t.
    return huff_expand(file, size_t(from + skip), size_t(std::max(stored_length(chunk) - skip, 0)), length, dict,
                       error);
}

Bytes ChunkArchive::expand(int chunk, ErrorText error) const {
    if (start(chunk) < 0) return {};
    const int64_t length = own_length(chunk);
    if (length >= 0) return expand(chunk, FIELD, size_t(length), error);
    fail(error, "its length lies past the end of the file");
    return {};
}

}  // namespace vedezu
