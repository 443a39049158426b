#include "tests/support/programs.h"

#ifdef _WIN32
#include <windows.h>
#else
#include <fcntl.h>
#include <poll.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>
#endif

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstring>

#include "base/clock.h"
#include "base/files.h"

#ifdef _WIN32
// Quoted so that the started program splits its command line into the same arguments again. Plain ones stay plain: cmd
// doesn't know "/c" in quotes.
static std::wstring quoted(const std::string &argument) {
    if (!argument.empty() && argument.find_first_of(" \t\"") == std::string::npos)
        return system_path(argument).wstring();
    std::wstring out = L"\"";
    size_t slashes = 0;
    for (const wchar_t letter : system_path(argument).wstring()) {
        if (letter == L'"') out.append(slashes + 1, L'\\');
        slashes = letter == L'\\' ? slashes + 1 : 0;
        out += letter;
    }
    return out.append(slashes, L'\\') + L"\"";
}

ProgramOutput run_and_read(const std::vector<std::string> &program, double seconds, size_t most) {
    ProgramOutput result;
    const int64_t end = clock_usec() + int64_t(seconds * 1e6);
    SECURITY_ATTRIBUTES inherited{sizeof inherited, nullptr, TRUE};
    HANDLE reading = nullptr, writing = nullptr;
    if (program.empty() || !CreatePipe(&reading, &writing, &inherited, 0)) {
        result.error = program.empty() ? "No program was named" : "No pipe can be made";
        return result;
    }
    SetHandleInformation(reading, HANDLE_FLAG_INHERIT, 0);
    std::wstring line;
    for (const std::string &argument : program) line += (line.empty() ? L"" : L" ") + quoted(argument);
    STARTUPINFOW start{};
    start.cb = sizeof start;
    start.dwFlags = STARTF_USESTDHANDLES;
    start.hStdOutput = writing;
    PROCESS_INFORMATION process{};
    const bool started = CreateProcessW(nullptr, line.data(), nullptr, nullptr, TRUE, CREATE_NO_WINDOW, nullptr,
                                        nullptr, &start, &process);
    CloseHandle(writing);
    if (!started) {
        result.error = program[0] + " can't be started";
        CloseHandle(reading);
        return result;
    }
    std::array<char, 65536> part;
    for (DWORD there = 0, count = 0; clock_usec() < end;) {
        if (!PeekNamedPipe(reading, nullptr, 0, nullptr, &there, nullptr)) break;  // closed: all is read
        if (there == 0) {
            sleep_usec(1000);
            continue;
        }
        if (!ReadFile(reading, part.data(), DWORD(part.size()), &count, nullptr)) break;
        result.output.append(part.data(), std::min(size_t(count), most - std::min(most, result.output.size())));
    }
    const int64_t left = std::max<int64_t>(0, end - clock_usec()) / 1000;
    DWORD code = 0;
    if (WaitForSingleObject(process.hProcess, DWORD(left)) == WAIT_OBJECT_0 &&
        GetExitCodeProcess(process.hProcess, &code)) {
        result.ran = true;
        result.code = int(code);
    } else {
        TerminateProcess(process.hProcess, 1);
        result.error = program[0] + " took too long";
    }
    CloseHandle(process.hThread);
    CloseHandle(process.hProcess);
    CloseHandle(reading);
    return result;
}
#else
extern char **environ;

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
