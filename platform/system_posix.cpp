// Processes and drives on Linux, macOS and Android.
#ifndef _WIN32
#include <fcntl.h>
#include <signal.h>
#include <unistd.h>

#include <array>
#include <cerrno>

#include "base/files.h"
#include "platform/system.h"

int64_t process_id() { return getpid(); }

bool process_running(int64_t id) {
    if (id <= 0 || id > INT32_MAX) return false;
    return kill(pid_t(id), 0) == 0 || errno == EPERM;
}

std::string process_program(int64_t id) {
    std::array<char, 4096> path;
    const std::string link = "/proc/" + std::to_string(id) + "/exe";
    const ssize_t length = readlink(link.c_str(), path.data(), path.size());
    return length > 0 ? std::string(path.data(), size_t(length)) : "";
}

uint64_t memory_in_use() {
    const auto pages = read_text("/proc/self/statm");
    const size_t blank = pages ? pages->find(' ') : std::string::npos;
    if (blank == std::string::npos) return 0;
    return std::strtoull(pages->c_str() + blank, nullptr, 10) * uint64_t(sysconf(_SC_PAGESIZE));
}

void keep_system_quiet() {}

// SDL makes a closed window of SIGTERM. Who started the program with nohup wants it to stay.
void heed_hang_up() {
    if (signal(SIGHUP, SIG_IGN) != SIG_IGN) signal(SIGHUP, [](int) { raise(SIGTERM); });
    signal(SIGPIPE, [](int) {});  // what we start would inherit SIG_IGN
}

bool is_hidden(const std::string &path) { return file_name(path).starts_with("."); }
std::vector<std::string> drives() { return {}; }

// Each user's drives lie in a folder of his, below /media or /run/media; in gvfs, what GNOME's file manager opened on other
// computers. One that is mounted elsewhere leaves its place behind: an empty folder, which the player can't change.
bool holds_drives(const std::string &folder) {
    for (const std::string &place : {folder, parent_folder(folder)})
        if (place == "/media" || place == "/run/media") return true;
    return folder == "/mnt" || folder == "/Volumes" || folder.ends_with("/gvfs") ||
           (faccessat(AT_FDCWD, folder.c_str(), W_OK, AT_EACCESS) != 0 && can_list(folder) &&
            list_folder(folder).empty());
}

std::string registry_text(const std::string &, const std::string &) { return ""; }
std::vector<std::string> registry_keys(const std::string &) { return {}; }
#endif
