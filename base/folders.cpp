/*
 * Works out folders from environment variables, calls of the system and what is on disk, and
 * creates none of them. Paths aren't kept between calls, so an answer follows a changed
 * environment or disk. A folder that isn't there usually leads to the next candidate, and without
 * a home the temporary folder serves. The state held here is the replaced folder, under its mutex,
 * and the atomic android flag.
 */
#include "base/folders.h"

#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <mutex>

#include "base/files.h"
#include "base/text.h"

#ifdef _WIN32
#include <windows.h>
#elif defined(__APPLE__)
#include <mach-o/dyld.h>
#endif

static std::mutex replaced_mutex;
static std::string replaced_user_dir;

// On Windows an empty value removes the variable, elsewhere it stays set but empty; environment
// answers "" for both.
void set_environment(const char *name, const std::string &value) {
#ifdef _WIN32
    _wputenv_s(system_path(name).c_str(), system_path(value).c_str());
#else
    setenv(name, value.c_str(), 1);
#endif
}

std::string environment(const char *name) {
#ifdef _WIN32
    const wchar_t *value = _wgetenv(std::filesystem::path(name).c_str());
    return value ? path_text(value) : "";
#else
    const char *value = std::getenv(name);
    return value ? value : "";
#endif
}

std::string executable_path() {
#ifdef _WIN32
    wchar_t name[32768];
    const DWORD length = GetModuleFileNameW(nullptr, name, 32768);
    // The length is 0 when the call fails, so the path comes out empty.
    return path_text(std::wstring(name, length));
#elif defined(__APPLE__)
    char name[4096];
    uint32_t size = sizeof name;
    return _NSGetExecutablePath(name, &size) == 0 ? absolute_path(name) : "";
#else
    std::error_code ignored;
    return path_text(std::filesystem::read_symlink("/proc/self/exe", ignored));
#endif
}

std::string executable_folder() { return parent_folder(executable_path()); }

// The folder that CMake built the program in.
static bool in_a_build() { return exists(join_path(executable_folder(), "CMakeCache.txt")); }

std::string program_data() {
    std::string folder = executable_folder();
    // In a build the data lies with the sources, so this climbs towards CMakePresets.json: from
    // /src/build one step reaches /src. After four steps without it the search ends where it
    // stands.
    for (int up = 0; in_a_build() && up < 4 && !exists(join_path(folder, "CMakePresets.json")); ++up)
        folder = parent_folder(folder);
#ifdef __APPLE__
    if (const std::string bundled = join_path(parent_folder(folder), "Resources/data"); is_folder(bundled))
        return bundled;
#endif
    const std::string beside = join_path(folder, "data");
    const std::string installed = join_path(parent_folder(folder), "share/tovaglider/data");
    // The installed folder is taken only when there is none beside: /usr/bin leads to
    // /usr/share/tovaglider/data. With neither on disk the answer is still the path beside, so
    // callers may get a folder that doesn't exist.
    return !is_folder(beside) && is_folder(installed) ? installed : beside;
}

static std::string system_user_dir() {
#ifdef _WIN32
    return join_path(environment("APPDATA"), "Tovaglider");
#elif defined(__APPLE__)
    return join_path(home_dir(), "Library/Application Support/Tovaglider");
#elif defined(__ANDROID__)
    // An app's process is named after its package, and so is the folder that it may write to.
    const std::string package = read_text("/proc/self/cmdline").value_or("");
    // The length 2 keeps the NUL, which ends the name in cmdline, among the characters searched
    // for. A colon starts the suffix of an extra process: "a.b:c" gives /data/data/a.b/files.
    return "/data/data/" + package.substr(0, package.find_first_of(std::string_view("\0:", 2))) + "/files";
#else
    const std::string data = environment("XDG_DATA_HOME");
    // A relative XDG_DATA_HOME is ignored like an unset one.
    return join_path(data.starts_with("/") ? data : join_path(home_dir(), ".local/share"), "tovaglider");
#endif
}

std::string platform_user_dir() {
    const std::lock_guard lock(replaced_mutex);
    // system_user_dir runs with the lock held, so nothing that it calls may come back here: the
    // mutex isn't recursive.
    return absolute_path(replaced_user_dir.empty() ? system_user_dir() : replaced_user_dir);
}

void replace_platform_user_dir(const std::string &path) {
    const std::lock_guard lock(replaced_mutex);
    replaced_user_dir = path;
}

std::string portable_dir() {
    if (on_android() || in_a_build()) return "";
    const std::string folder = join_path(executable_folder(), "Tovaglider Data");
    return is_folder(folder) ? folder : "";
}

std::string user_dir() {
    const std::string chosen = environment("TG_USER_DIR");
    if (!chosen.empty()) return absolute_path(chosen);
    const std::string portable = portable_dir();
    return portable.empty() ? platform_user_dir() : portable;
}

std::string home_dir() {
    // A variable that names no existing folder is passed over, so a stale USERPROFILE still lets
    // HOME answer.
    for (const char *name : {"USERPROFILE", "HOME"})
        if (const std::string folder = environment(name); !folder.empty() && is_folder(folder)) return folder;
    return temporary_dir();
}

#if !defined(_WIN32) && !defined(__APPLE__) && !defined(__ANDROID__)
// Desktops keep the names of the player's folders, in the player's language, in a file of lines such as
// XDG_DOCUMENTS_DIR="$HOME/Dokumente".
static std::string desktop_folder(const std::string &name) {
    const std::string config = environment("XDG_CONFIG_HOME");
    const std::string file = join_path(config.empty() ? join_path(home_dir(), ".config") : config, "user-dirs.dirs");
    for (const std::string &line : split(read_text(file).value_or(""), '\n')) {
        const std::string start = "XDG_" + name + "_DIR=\"";
        if (!line.starts_with(start) || !line.ends_with("\"") || line.size() <= start.size()) continue;
        return replace_all(line.substr(start.size(), line.size() - start.size() - 1), "$HOME", home_dir());
    }
    return "";
}
#elif defined(_WIN32)
// They may lie on another drive, or in a cloud's folder.
static std::string desktop_folder(const std::string &name) {
    const wchar_t *const value = name == "DOCUMENTS" ? L"Personal"
                                 : name == "PICTURES" ? L"My Pictures"
                                                      : L"{374DE290-123F-4565-9164-39C4925E467B}";
    wchar_t path[2048];
    DWORD bytes = sizeof path;
    // RegGetValueW itself expands variables such as %USERPROFILE% in the value and ends the text
    // with a NUL.
    const bool told =
        RegGetValueW(HKEY_CURRENT_USER, L"Software\\Microsoft\\Windows\\CurrentVersion\\Explorer\\User Shell Folders",
                     value, RRF_RT_REG_SZ, nullptr, path, &bytes) == ERROR_SUCCESS;
    return told ? path_text(path) : "";
}
#else
static std::string desktop_folder(const std::string &) { return ""; }
#endif

static std::string folder_of_player(const std::string &desktop_name, const std::string &usual) {
#ifdef __ANDROID__
    const std::string home = "/storage/emulated/0";
#else
    const std::string home = home_dir();
#endif
    // The system's own answer goes first; one that is set but gone falls through to the usual
    // name, and then to home itself.
    for (const std::string &folder : {desktop_folder(desktop_name), join_path(home, usual)})
        if (!folder.empty() && is_folder(folder)) return folder;
    return home;
}

std::string documents_dir() { return folder_of_player("DOCUMENTS", "Documents"); }
std::string downloads_dir() { return folder_of_player("DOWNLOAD", on_android() ? "Download" : "Downloads"); }
std::string pictures_dir() { return folder_of_player("PICTURES", "Pictures"); }

std::string temporary_dir() {
    std::error_code wrong;
    const auto folder = std::filesystem::temp_directory_path(wrong);
    return wrong ? "." : path_text(folder);
}

#ifdef __ANDROID__
static std::atomic<bool> android = true;
#else
static std::atomic<bool> android = false;
#endif

bool on_android() { return android; }
// Changes only what asks on_android at run time, such as portable_dir and downloads_dir; parts
// chosen by __ANDROID__ stay as built.
void pretend_android(bool on) { android = on; }
