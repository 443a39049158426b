/*
 * Each constructor sets up its obstacle through the process's limits, its effective user or file
 * modes, and the destructor undoes it. Permission bits don't stop the super-user, so he gives up
 * that identity for the object's life.
 */
#ifndef _WIN32
#include "tests/support/obstacles.h"

#include <sys/resource.h>
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>

FullDisk::FullDisk(uint64_t largest_file) {
    std::signal(SIGXFSZ, SIG_IGN);  // so that the write fails instead
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    before = limit.rlim_cur;
    // Only the soft limit moves, so the destructor may raise it again without special rights.
    limit.rlim_cur = largest_file;
    setrlimit(RLIMIT_FSIZE, &limit);
}

FullDisk::~FullDisk() {
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    limit.rlim_cur = before;
    setrlimit(RLIMIT_FSIZE, &limit);
}

static const uid_t NOBODY = 65534;

ReadOnlyFolder::ReadOnlyFolder(const std::string &path) : folder(path), super_user(geteuid() == 0) {
    chmod(folder.c_str(), 0555);
    if (super_user && seteuid(NOBODY) != 0) std::abort();
}

ReadOnlyFolder::~ReadOnlyFolder() {
    // The identity comes back first: the chmod below needs the owner or the super-user.
    if (super_user && seteuid(0) != 0) std::abort();
    chmod(folder.c_str(), 0755);
}

UnreadableFile::UnreadableFile(const std::string &path) : file(path), super_user(geteuid() == 0) {
    chmod(file.c_str(), 0);
    chmod(parent_folder(file).c_str(), 0777);
    if (super_user && seteuid(NOBODY) != 0) std::abort();
}

UnreadableFile::~UnreadableFile() {
    if (super_user && seteuid(0) != 0) std::abort();
    chmod(file.c_str(), 0644);
    chmod(parent_folder(file).c_str(), 0755);
}
#endif
