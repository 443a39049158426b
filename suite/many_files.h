// Hundreds of pictures at once: each is written whole or not at all, but nobody waits until the disk has every single one.
// For what can be made again.
#pragma once

#include "base/files.h"

inline bool write_one_of_many(const std::string &path, ByteView bytes) {
    const std::string part = path + ".part";
    std::FILE *const file = make_folders(parent_folder(path)) ? open_file(part, "wb") : nullptr;
    if (!file) return false;
    const bool sent = bytes.empty() || std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
    if (std::fclose(file) == 0 && sent && move_path(part, path)) return true;
    remove_file(part);
    return false;
}
