// What can stand in the way of a file: a full disk, and a folder that takes no files. Both end with their object.
#pragma once

#include <string>

#include "base/files.h"

// No file of this process grows beyond that many bytes, as if the disk ended there.
class FullDisk {
public:
    explicit FullDisk(uint64_t largest_file);
    ~FullDisk();

private:
    uint64_t before;
};

// Also holds for the super-user, who becomes somebody else meanwhile.
class ReadOnlyFolder {
public:
    explicit ReadOnlyFolder(const std::string &path);
    ~ReadOnlyFolder();

private:
    const std::string folder;
    const bool super_user;
};
