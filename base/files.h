// Files and folders: read whole, written whole beside their target and renamed over it. Paths are UTF-8 texts.
#pragma once

#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "base/bytes.h"

struct FileEntry {
    std::string name;
    bool folder = false;
    bool regular = false;   // a plain file (or a link to one): the only kind that is ever read
    bool in_cloud = false;  // Windows fetches all of it when a part is read
    uint64_t size = 0;
    int64_t modified = 0;  // seconds since 1970
};

// What went wrong in words ("No space left on device"), for a failed call below that takes an error.
using ErrorText = std::string *;
inline bool fail(ErrorText error, const std::string &why) {
    if (error) *error = why;
    return false;
}

std::optional<Bytes> read_file(const std::string &path, uint64_t most = 256u << 20, ErrorText error = nullptr);
std::optional<std::string> read_text(const std::string &path, uint64_t most = 16u << 20, ErrorText error = nullptr);

// Writes PATH.part, checks that every byte arrived, and renames it over PATH: the old file stays whole until then.
// Missing folders above PATH are made.
bool write_file(const std::string &path, ByteView bytes, ErrorText error = nullptr);
inline bool write_text(const std::string &path, std::string_view text, ErrorText error = nullptr) {
    return write_file(path, view_of(text), error);
}
bool copy_file(const std::string &from, const std::string &to, ErrorText error = nullptr);  // with the same care
bool can_write(const std::string &path, ErrorText error = nullptr);  // makes PATH.part for a moment

std::vector<FileEntry> list_folder(const std::string &path);   // sorted by name; empty when it can't be read
std::vector<std::string> names_in(const std::string &folder);  // also of what can't be looked at now; sorted
bool can_list(const std::string &path);                        // a folder that may be read
std::optional<FileEntry> file_entry(const std::string &path);
bool exists(const std::string &path);
bool missing(const std::string &path);  // surely: neither a link to nowhere nor a place that can't be looked at now
bool is_link(const std::string &path);
bool is_folder(const std::string &path);
std::string find_any_case(const std::string &folder, const std::string &name);  // the name on disk, or ""
bool make_folders(const std::string &path, ErrorText error = nullptr);
bool move_path(const std::string &from, const std::string &to, ErrorText error = nullptr);  // replaces a file
bool remove_file(const std::string &path);
bool remove_tree(const std::string &path);                    // never follows a link out of the folder
std::optional<uint64_t> free_space(const std::string &path);  // of the drive that holds it or will hold it

// For calls of the system: the same path in its own type, and back.
std::filesystem::path system_path(const std::string &path);
std::string path_text(const std::filesystem::path &path);
std::FILE *open_file(const std::string &path, const char *mode);  // fopen for a UTF-8 path

// Texts only: nothing is looked up. The parent of "/" is "/", that of a plain name is "".
std::string join_path(const std::string &folder, const std::string &name);
std::string file_name(const std::string &path);
std::string parent_folder(const std::string &path);
std::string absolute_path(const std::string &path);
std::string shown_path(const std::string &path);  // as this system's people write it, for texts only
std::string upper_case(std::string_view text);    // A-Z only
std::string lower_case(std::string_view text);
bool plain_name(std::string_view name);  // a single file name: no separators, no "." or "..", no NUL

// A folder that is gone with its owner, for tests and short work.
class TemporaryFolder {
public:
    TemporaryFolder();
    ~TemporaryFolder();
    TemporaryFolder(const TemporaryFolder &) = delete;
    TemporaryFolder &operator=(const TemporaryFolder &) = delete;
    std::string path;
};

// An exclusive lock on PATH.lock while it lives, between processes and between threads.
class FileLock {
public:
    explicit FileLock(const std::string &path);
    ~FileLock();
    FileLock(const FileLock &) = delete;
    FileLock &operator=(const FileLock &) = delete;

private:
    void *handle = nullptr;
};
