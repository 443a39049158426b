// What can stand in the way of a file: a full disk, a folder that takes no files, a file that can't be read. Each ends
// with its object. None of them can be made on Windows: tests that need them stand inside #ifndef _WIN32.
#pragma once
#ifndef _WIN32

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

// Its folder would take a new file in its place. Also holds for the super-user.
class UnreadableFile {
public:
    explicit UnreadableFile(const std::string &path);
    ~UnreadableFile();

private:
    const std::string file;
    const bool super_user;
};
#endif
