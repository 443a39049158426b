// Processes on Linux, macOS and Android.
#ifndef _WIN32
#include <fcntl.h>
#include <poll.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstring>

#include "base/clock.h"
#include "base/files.h"
#include "platform/system.h"

extern char **environ;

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
}

bool is_hidden(const std::string &path) { return file_name(path).starts_with("."); }
std::vector<std::string> drives() { return {}; }
std::string registry_text(const std::string &, const std::string &) { return ""; }
std::vector<std::string> registry_keys(const std::string &) { return {}; }

// Reads until the program closes its end or the time is up; false then.
static bool read_until(int pipe, int64_t end, size_t most, std::string &output) {
    std::array<char, 65536> part;
    for (;;) {
        const int64_t left = (end - clock_usec()) / 1000;
        pollfd ready{pipe, POLLIN, 0};
        if (left <= 0) return false;
        if (poll(&ready, 1, int(std::min<int64_t>(left, 1000))) <= 0) continue;
        const ssize_t count = read(pipe, part.data(), part.size());
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) return true;
        output.append(part.data(), std::min(size_t(count), most - std::min(most, output.size())));
    }
}

ProgramOutput run_and_read(const std::vector<std::string> &program, double seconds, size_t most) {
    ProgramOutput result;
    const int64_t end = clock_usec() + int64_t(seconds * 1e6);
    int ends[2];
    if (program.empty() || pipe(ends) != 0) {
        result.error = program.empty() ? "No program was named" : std::strerror(errno);
        return result;
    }
    for (const int one : ends) fcntl(one, F_SETFD, FD_CLOEXEC);
    std::vector<char *> arguments;
    for (const std::string &argument : program) arguments.push_back(const_cast<char *>(argument.c_str()));
    arguments.push_back(nullptr);

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addopen(&files, 0, "/dev/null", O_RDONLY, 0);
    posix_spawn_file_actions_adddup2(&files, ends[1], 1);
    posix_spawn_file_actions_addopen(&files, 2, "/dev/null", O_WRONLY, 0);
    pid_t child = 0;
    const int failed = posix_spawnp(&child, arguments[0], &files, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    close(ends[1]);
    if (failed) {
        result.error = program[0] + " can't be started: " + std::strerror(failed);
        close(ends[0]);
        return result;
    }

    bool ended = read_until(ends[0], end, most, result.output);
    close(ends[0]);
    int status = 0;
    while (ended && waitpid(child, &status, WNOHANG) == 0) {  // it may close its output and go on
        ended = clock_usec() < end;
        sleep_usec(1000);
    }
    if (!ended) {
        kill(child, SIGKILL);
        waitpid(child, &status, 0);
        result.error = program[0] + " took too long";
    } else if (WIFEXITED(status)) {
        result.ran = true;
        result.code = WEXITSTATUS(status);
    } else {
        result.error = program[0] + " crashed";
    }
    return result;
}
#endif
