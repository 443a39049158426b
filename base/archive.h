// ZIP archives and zlib streams, read with limits because they come from outside.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/bytes.h"

std::optional<Bytes> inflate_bytes(ByteView packed, size_t most);  // a zlib stream; none when damaged or larger
Bytes deflate_bytes(ByteView bytes);

struct ZipEntry {
    std::string name;  // "/" between folders; not safe as a path
    uint64_t size = 0;
    bool folder = false;
    bool closed = false;  // by a password, or packed in a way that isn't known here

    // The name without "." and without the root or the drive that some packers begin every name with. It may still climb
    // out.
    std::string path() const;
};

class ZipReader {
public:
    ZipReader();
    ~ZipReader();
    bool open(const std::string &path, std::string *error = nullptr, size_t most_entries = 20000);
    bool open_bytes(Bytes bytes, std::string *error = nullptr, size_t most_entries = 20000);
    const std::vector<ZipEntry> &entries() const { return list; }
    std::optional<Bytes> read(size_t entry, uint64_t most, std::string *error = nullptr);  // checks the CRC

private:
    struct Impl;
    bool open_source(struct zip_source *source, std::string *error, size_t most_entries);
    std::unique_ptr<Impl> impl;
    std::vector<ZipEntry> list;
};

// Builds PATH.part and renames it over PATH in close(). Dropped without close(), it leaves nothing behind.
class ZipWriter {
public:
    ZipWriter();
    ~ZipWriter();
    bool open(const std::string &path, std::string *error = nullptr);
    bool add(const std::string &name, Bytes bytes, std::string *error = nullptr);
    bool close(std::string *error = nullptr);

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};
