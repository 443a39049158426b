// Processes and drives on Windows.
#ifdef _WIN32
#include <windows.h>
// after windows.h
#include <psapi.h>

#include <array>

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

bool holds_drives(const std::string &folder) { return folder == "/"; }  // above "//computer/games"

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
#endif
