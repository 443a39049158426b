// Processes and drives on Windows.
#ifdef _WIN32
#include <windows.h>
// after windows.h
#include <psapi.h>

#include <algorithm>
#include <array>

#include "base/clock.h"
#include "base/files.h"
#include "platform/system.h"

int64_t process_id() { return GetCurrentProcessId(); }

bool process_running(int64_t id) {
    const HANDLE process = OpenProcess(PROCESS_QUERY_LIMITED_INFORMATION, FALSE, DWORD(id));
    if (!process) return GetLastError() == ERROR_ACCESS_DENIED;
    DWORD code = 0;
    const bool running = GetExitCodeProcess(process, &code) && code == STILL_ACTIVE;
    CloseHandle(process);
    return running;
}

std::string process_program(int64_t id) {
    const HANDLE process = OpenProcess(PROCESS_QUERY_LIMITED_INFORMATION, FALSE, DWORD(id));
    if (!process) return "";
    std::wstring path(32768, 0);
    DWORD length = DWORD(path.size());
    const bool told = QueryFullProcessImageNameW(process, 0, path.data(), &length);
    CloseHandle(process);
    return told ? path_text(path.substr(0, length)) : "";
}

uint64_t memory_in_use() {
    PROCESS_MEMORY_COUNTERS counters{};
    return GetProcessMemoryInfo(GetCurrentProcess(), &counters, sizeof counters) ? counters.WorkingSetSize : 0;
}

void keep_system_quiet() { SetErrorMode(SEM_FAILCRITICALERRORS); }
void heed_hang_up() {}

bool is_hidden(const std::string &path) {
    const DWORD attributes = GetFileAttributesW(system_path(path).c_str());
    return file_name(path).starts_with(".") ||
           (attributes != INVALID_FILE_ATTRIBUTES && (attributes & FILE_ATTRIBUTE_HIDDEN));
}

std::vector<std::string> drives() {
    std::vector<std::string> names;
    const DWORD there = GetLogicalDrives();
    for (int i = 0; i < 26; ++i)
        if (there >> i & 1) names.push_back(std::string(1, char('A' + i)) + ":\\");
    return names;
}

// Opens a key that is named whole; closed with the object.
struct RegistryKey {
    explicit RegistryKey(const std::string &name) {
        const size_t start = name.find('\\');
        const HKEY root = name.starts_with("HKEY_LOCAL_MACHINE\\") ? HKEY_LOCAL_MACHINE : HKEY_CURRENT_USER;
        if (start == std::string::npos ||
            RegOpenKeyExW(root, system_path(name.substr(start + 1)).c_str(), 0, KEY_READ, &handle) != ERROR_SUCCESS)
            handle = nullptr;
    }
    ~RegistryKey() {
        if (handle) RegCloseKey(handle);
    }
    HKEY handle = nullptr;
};

std::string registry_text(const std::string &key, const std::string &name) {
    const RegistryKey opened(key);
    std::wstring text(32768, 0);
    DWORD bytes = DWORD(text.size() * sizeof(wchar_t));
    if (!opened.handle || RegGetValueW(opened.handle, nullptr, system_path(name).c_str(), RRF_RT_REG_SZ, nullptr,
                                       text.data(), &bytes) != ERROR_SUCCESS)
        return "";
    return path_text(text.c_str());  // with slashes, and harmless when it is damaged
}

std::vector<std::string> registry_keys(const std::string &key) {
    const RegistryKey opened(key);
    std::vector<std::string> names;
    std::array<wchar_t, 256> name;
    for (DWORD index = 0, length = DWORD(name.size());
         opened.handle &&
         RegEnumKeyExW(opened.handle, index, name.data(), &length, nullptr, nullptr, nullptr, nullptr) == ERROR_SUCCESS;
         ++index, length = DWORD(name.size()))
        names.push_back(path_text(std::wstring(name.data(), length)));
    return names;
}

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
#endif
