#include "base/files.h"

#include <fcntl.h>
#include <sys/stat.h>

#include <algorithm>
#include <cerrno>

#include "base/clock.h"
#include "base/digest.h"
#include "base/folders.h"
#include "base/text.h"

#ifdef _WIN32
#include <io.h>
#include <windows.h>

#include <random>
#else
#include <sys/file.h>
#include <unistd.h>
#endif

namespace fs = std::filesystem;

// In the words of the C library: those of Windows come in its own language, and in another encoding.
static bool fail(ErrorText error, const std::error_code &why) {
    return fail(error, why.default_error_condition().message());
}
static std::string last_error() { return std::generic_category().message(errno); }

// ---- paths ----

#ifdef _WIN32
// Windows' own conversion writes U+FFFD for what is no letter, in a damaged list as in a file's name. The library's would
// end the program.
fs::path system_path(const std::string &path) {
    std::wstring wide(path.size(), 0);
    wide.resize(size_t(MultiByteToWideChar(CP_UTF8, 0, path.data(), int(path.size()), wide.data(), int(wide.size()))));
    return wide;
}

std::string path_text(const fs::path &path) {
    const std::wstring wide = path.generic_wstring();
    std::string text(wide.size() * 3, 0);
    text.resize(size_t(WideCharToMultiByte(CP_UTF8, 0, wide.data(), int(wide.size()), text.data(), int(text.size()),
                                           nullptr, nullptr)));
    return text;
}
#else
fs::path system_path(const std::string &path) { return path; }
std::string path_text(const fs::path &path) { return path.generic_string(); }
#endif

static bool separator(char c) {
#ifdef _WIN32
    if (c == '\\') return true;
#endif
    return c == '/';
}

// "/", and on Windows "C:/" too: "C:" alone is the folder one stands in on that drive.
static bool top_folder(std::string_view path) {
#ifdef _WIN32
    if (path.size() == 3 && path[1] == ':') return separator(path[2]);
#endif
    return path.size() == 1 && separator(path[0]);
}

static std::string_view without_end_separators(std::string_view path) {
    while (!path.empty() && separator(path.back()) && !top_folder(path)) path.remove_suffix(1);
    return path;
}

static size_t name_start(std::string_view path) {
    size_t at = path.size();
    while (at > 0 && !separator(path[at - 1])) --at;
    return at;
}

std::string join_path(const std::string &folder, const std::string &name) {
    if (folder.empty() || name.empty()) return folder + name;
    return separator(folder.back()) ? folder + name : folder + "/" + name;
}

std::string file_name(const std::string &path) {
    const std::string_view whole = without_end_separators(path);
    return std::string(whole.substr(name_start(whole)));
}

std::string parent_folder(const std::string &path) {
    const std::string_view whole = without_end_separators(path);
    return std::string(without_end_separators(whole.substr(0, name_start(whole))));
}

std::string absolute_path(const std::string &path) {
    std::error_code wrong;
    const fs::path whole = fs::absolute(system_path(path), wrong);
    return wrong ? path : std::string(without_end_separators(path_text(whole.lexically_normal())));
}

std::string shown_path(const std::string &path) {
#ifdef _WIN32
    return replace_all(path, "/", "\\");
#else
    return path;
#endif
}

std::string upper_case(std::string_view text) {
    std::string result(text);
    for (char &c : result)
        if (c >= 'a' && c <= 'z') c = char(c - 'a' + 'A');
    return result;
}

std::string lower_case(std::string_view text) {
    std::string result(text);
    for (char &c : result)
        if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    return result;
}

// Backslash and colon are refused everywhere: what is plain here must be plain on Windows too.
bool plain_name(std::string_view name) {
    return !name.empty() && name != "." && name != ".." &&
           name.find_first_of(std::string_view("/\\:\0", 4)) == std::string_view::npos;
}

// ---- looking ----

std::optional<FileEntry> file_entry(const std::string &path) {
#ifdef _WIN32
    struct _stat64 found;
    // With a slash at its end a folder would count as missing there.
    if (_wstat64(system_path(std::string(without_end_separators(path))).c_str(), &found) != 0) return std::nullopt;
#else
    struct stat found;
    if (stat(path.c_str(), &found) != 0) return std::nullopt;
#endif
    FileEntry entry;
    entry.name = file_name(path);
    entry.folder = (found.st_mode & S_IFMT) == S_IFDIR;
    entry.regular = (found.st_mode & S_IFMT) == S_IFREG;
    entry.size = entry.regular ? uint64_t(found.st_size) : 0;
    entry.modified = int64_t(found.st_mtime);
    return entry;
}

bool exists(const std::string &path) { return file_entry(path).has_value(); }

bool missing(const std::string &path) {
    std::error_code wrong;
    return fs::symlink_status(system_path(path), wrong).type() == fs::file_type::not_found;
}

bool is_link(const std::string &path) {
    std::error_code wrong;
    return fs::is_symlink(fs::symlink_status(system_path(path), wrong));
}

bool is_folder(const std::string &path) {
    const auto entry = file_entry(path);
    return entry && entry->folder;
}

std::vector<std::string> names_in(const std::string &folder) {
    std::vector<std::string> names;
    std::error_code wrong;
    for (fs::directory_iterator at(system_path(folder), wrong), end; !wrong && at != end; at.increment(wrong))
        names.push_back(path_text(at->path().filename()));
    std::sort(names.begin(), names.end());
    return names;
}

#ifdef _WIN32
static HANDLE start_listing(const std::string &folder, WIN32_FIND_DATAW &first) {
    if (folder.empty()) return INVALID_HANDLE_VALUE;
    return FindFirstFileExW(system_path(join_path(folder, "*")).c_str(), FindExInfoBasic, &first, FindExSearchNameMatch,
                            nullptr, FIND_FIRST_EX_LARGE_FETCH);
}

bool can_list(const std::string &path) {
    WIN32_FIND_DATAW first;
    const HANDLE listing = start_listing(path, first);
    // An empty drive, such as a new USB stick, has no files at all; an empty folder has at least "." and "..".
    if (listing == INVALID_HANDLE_VALUE) return GetLastError() == ERROR_FILE_NOT_FOUND && is_folder(path);
    FindClose(listing);
    return true;
}

// What a file is comes along with its name there: to ask again for each takes twice as long.
std::vector<FileEntry> list_folder(const std::string &path) {
    std::vector<FileEntry> entries;
    WIN32_FIND_DATAW found;
    const HANDLE listing = start_listing(path, found);
    if (listing == INVALID_HANDLE_VALUE) return entries;
    do {
        FileEntry entry;
        entry.name = path_text(found.cFileName);
        if (entry.name == "." || entry.name == "..") continue;
        if (found.dwFileAttributes & FILE_ATTRIBUTE_REPARSE_POINT) {  // a link, or a file that still lies in a cloud
            const auto behind = file_entry(join_path(path, entry.name));
            if (!behind) continue;
            entry = *behind;
        } else {
            const uint64_t ticks =
                uint64_t(found.ftLastWriteTime.dwHighDateTime) << 32 | found.ftLastWriteTime.dwLowDateTime;
            entry.folder = found.dwFileAttributes & FILE_ATTRIBUTE_DIRECTORY;
            entry.regular = !entry.folder;
            entry.size = entry.regular ? uint64_t(found.nFileSizeHigh) << 32 | found.nFileSizeLow : 0;
            entry.modified = int64_t(ticks / 10'000'000) - 11'644'473'600;  // it counts from 1601
        }
        constexpr DWORD RECALL_ON_DATA_ACCESS = 0x400000;  // a name that this compiler's headers lack
        entry.in_cloud = found.dwFileAttributes & RECALL_ON_DATA_ACCESS;
        entries.push_back(std::move(entry));
    } while (FindNextFileW(listing, &found));
    FindClose(listing);
    std::ranges::sort(entries, {}, &FileEntry::name);
    return entries;
}
#else
bool can_list(const std::string &path) {
    std::error_code wrong;
    const fs::directory_iterator at(system_path(path), wrong);
    return !wrong;
}

std::vector<FileEntry> list_folder(const std::string &path) {
    std::vector<FileEntry> entries;
    for (const std::string &name : names_in(path)) {
        auto entry = file_entry(join_path(path, name));
        if (!entry) continue;  // a link to nowhere, or gone meanwhile
        entry->name = name;
        entries.push_back(std::move(*entry));
    }
    return entries;
}
#endif

std::string find_any_case(const std::string &folder, const std::string &name) {
    const std::string wanted = lower_case(name);
    std::string found;
    for (const std::string &candidate : names_in(folder)) {
        if (candidate == name) return candidate;
        if (found.empty() && lower_case(candidate) == wanted) found = candidate;
    }
    return found;
}

std::optional<uint64_t> free_space(const std::string &path) {
    std::string folder = absolute_path(path);
    while (!exists(folder) && parent_folder(folder) != folder) folder = parent_folder(folder);
    std::error_code wrong;
    const fs::space_info space = fs::space(system_path(folder), wrong);
    if (wrong) return std::nullopt;
    return space.available;
}

// ---- taking turns ----

// Whoever writes a file has it alone, in any process or thread. On Windows readers wait as well: a file that is being
// replaced can't be opened, and one that is open can't be replaced. Elsewhere the writers' own lock will do (open_part).
#ifdef _WIN32
class FileTurn {
public:
    explicit FileTurn(const std::string &path) {
        const std::string file = lower_case(replace_all(absolute_path(path), "\\", "/"));
        mutex = CreateMutexW(nullptr, FALSE, system_path("Tovaglider " + sha1(view_of(file))).c_str());
        if (mutex) WaitForSingleObject(mutex, INFINITE);
    }
    ~FileTurn() {
        if (!mutex) return;
        ReleaseMutex(mutex);
        CloseHandle(mutex);
    }

private:
    HANDLE mutex;
};
#else
struct FileTurn {
    explicit FileTurn(const std::string &) {}
};
#endif

// ---- reading ----

std::FILE *open_file(const std::string &path, const char *mode) {
#ifdef _WIN32
    return _wfopen(system_path(path).c_str(), fs::path(mode).c_str());
#else
    return std::fopen(path.c_str(), (std::string(mode) + "e").c_str());  // "e": not for programs we start
#endif
}

std::optional<Bytes> read_file(const std::string &path, uint64_t most, ErrorText error) {
    const FileTurn turn(path);
    const auto entry = file_entry(path);
    if (!entry) return fail(error, last_error()), std::nullopt;
    if (!entry->regular) return fail(error, entry->folder ? "it is a folder" : "it is no plain file"), std::nullopt;
    std::FILE *file = open_file(path, "rb");
#ifdef _WIN32
    // A virus scanner, a backup or a cloud folder may have it for itself for a moment.
    const int64_t end = clock_usec() + 500000;
    while (!file && _doserrno == ERROR_SHARING_VIOLATION && clock_usec() < end) {
        sleep_usec(10000);
        file = open_file(path, "rb");
    }
#endif
    if (!file) return fail(error, last_error()), std::nullopt;

    // The size is a first guess only: the file may grow while it is read, and some have no size at all.
    Bytes bytes(size_t(std::min(entry->size, most)) + 1);
    size_t length = 0;
    for (size_t got; (got = std::fread(&bytes[length], 1, bytes.size() - length, file)) > 0;) {
        length += got;
        if (length > most) break;
        if (length == bytes.size()) bytes.resize(length + 65536);
    }
    const bool broken = std::ferror(file) != 0;
    const std::string why = broken ? last_error() : text_format("it is larger than %d bytes", most);
    std::fclose(file);
    if (broken || length > most) return fail(error, why), std::nullopt;
    bytes.resize(length);
    return bytes;
}

std::optional<std::string> read_text(const std::string &path, uint64_t most, ErrorText error) {
    const auto bytes = read_file(path, most, error);
    return bytes ? std::optional(text_of(*bytes)) : std::nullopt;
}

// ---- writing ----

static std::string part_name(const std::string &path) { return path + ".part"; }

// A player may keep a file elsewhere and link to it: then the file is replaced, not the link. Nothing when the file
// isn't there: its drive may be away.
static std::optional<std::string> behind_link(const std::string &path, ErrorText error) {
    if (!is_link(path)) return path;
    std::error_code wrong;
    const fs::path target = fs::canonical(system_path(path), wrong);
    if (!wrong) return path_text(target);
    return fail(error, "it is a link to a file that isn't there now"), std::nullopt;
}

#ifdef _WIN32
static constexpr bool MOVES_OPEN_FILES = false;
static std::FILE *open_part(std::string &path) { return open_file(path, "wb"); }
static bool reach_disk(std::FILE *file) { return std::fflush(file) == 0 && _commit(_fileno(file)) == 0; }
#else
static constexpr bool MOVES_OPEN_FILES = true;

// A writer holds the .part file until it is renamed away, so a writer that waited has to open the next one. On some
// network drives a file's number changes by itself, and no file ever seems to be the next one: there each writer takes a
// name of its own.
static std::FILE *open_part(std::string &path) {
    for (int tries = 0; tries < 10; ++tries) {
        const int file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC | O_NOFOLLOW, 0666);
        if (file < 0) return nullptr;
        while (flock(file, LOCK_EX) != 0 && errno == EINTR) {
        }
        struct stat mine, there;
        const bool current = fstat(file, &mine) == 0 && stat(path.c_str(), &there) == 0 && mine.st_ino == there.st_ino;
        if (current && ftruncate(file, 0) == 0) return fdopen(file, "wb");
        close(file);
        if (current) return nullptr;
    }
    path += text_format(".%d.%d", getpid(), clock_usec());
    const int file = open(path.c_str(), O_RDWR | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
    return file < 0 ? nullptr : fdopen(file, "wb");
}

static bool reach_disk(std::FILE *file) { return std::fflush(file) == 0 && fsync(fileno(file)) == 0; }
#endif

bool write_file(const std::string &path, ByteView bytes, ErrorText error) {
    const auto target = behind_link(path, error);
    if (!target || !make_folders(parent_folder(*target), error)) return false;
    std::string part = part_name(*target);
    const FileTurn turn(*target);
    std::FILE *const file = open_part(part);
    if (!file) return fail(error, last_error());
    const bool sent = bytes.empty() || std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
    bool whole = sent && reach_disk(file);
    std::string why = last_error();
    if (whole) {
        const auto written = file_entry(part);
        whole = written && written->size == bytes.size();
        if (!whole) why = "not every byte arrived";
    }
    if (!MOVES_OPEN_FILES) std::fclose(file);
    if (whole) whole = move_path(part, *target, &why);
    if (!whole) remove_file(part);
    if (MOVES_OPEN_FILES) std::fclose(file);
    return whole || fail(error, why);
}

bool copy_file(const std::string &from, const std::string &to, ErrorText error) {
    const auto bytes = read_file(from, uint64_t(1) << 32, error);
    return bytes && write_file(to, *bytes, error);
}

bool can_write(const std::string &path, ErrorText error) {
    const auto target = behind_link(path, error);
    if (!target) return false;
    if (is_folder(path)) return fail(error, "it is a folder");
    if (!make_folders(parent_folder(*target), error)) return false;
    std::string part = part_name(*target);
    const FileTurn turn(*target);
    std::FILE *const file = open_part(part);
    if (!file) return fail(error, last_error());
    if (!MOVES_OPEN_FILES) std::fclose(file);
    remove_file(part);
    if (MOVES_OPEN_FILES) std::fclose(file);
    return true;
}

bool make_folders(const std::string &path, ErrorText error) {
    if (path.empty() || is_folder(path)) return true;
    std::error_code wrong;
    fs::create_directories(system_path(path), wrong);
    return is_folder(path) || fail(error, wrong ? wrong : std::make_error_code(std::errc::not_a_directory));
}

bool move_path(const std::string &from, const std::string &to, ErrorText error) {
    std::error_code wrong;
    fs::rename(system_path(from), system_path(to), wrong);
#ifdef _WIN32
    // A virus scanner or a cloud folder reads new files at once, and nothing moves or replaces a file meanwhile.
    const int64_t end = clock_usec() + 1000000;
    while (wrong == std::errc::permission_denied && exists(from) && clock_usec() < end) {
        sleep_usec(10000);
        fs::rename(system_path(from), system_path(to), wrong);
    }
#endif
    return !wrong || fail(error, wrong);
}

bool remove_file(const std::string &path) {
    std::error_code wrong;
    if (fs::is_directory(fs::symlink_status(system_path(path), wrong))) return false;
    return fs::remove(system_path(path), wrong);
}

bool remove_tree(const std::string &path) {
    std::error_code wrong;
    if (path.empty()) return false;
    fs::remove_all(system_path(path), wrong);
    return !wrong;
}

// ---- short-lived things ----

TemporaryFolder::TemporaryFolder() {
#ifdef _WIN32
    std::random_device random;
    do path = join_path(temporary_dir(), text_format("tovaglider-%08x", random()));
    while (!fs::create_directory(system_path(path)));
#else
    std::string name = join_path(temporary_dir(), "tovaglider-" + std::string(6, 'X'));
    if (mkdtemp(name.data())) path = name;
#endif
}

TemporaryFolder::~TemporaryFolder() { remove_tree(path); }

#ifdef _WIN32
FileLock::FileLock(const std::string &path) {
    const HANDLE file = CreateFileW(system_path(path + ".lock").c_str(), GENERIC_READ | GENERIC_WRITE,
                                    FILE_SHARE_READ | FILE_SHARE_WRITE, nullptr, OPEN_ALWAYS, 0, nullptr);
    if (file == INVALID_HANDLE_VALUE) return;
    OVERLAPPED from_start{};
    LockFileEx(file, LOCKFILE_EXCLUSIVE_LOCK, 0, 1, 0, &from_start);
    handle = file;
}

FileLock::~FileLock() {
    if (handle) CloseHandle(handle);
}
#else
FileLock::FileLock(const std::string &path) {
    const int file = open((path + ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
    if (file < 0) return;
    while (flock(file, LOCK_EX) != 0 && errno == EINTR) {
    }
    handle = reinterpret_cast<void *>(intptr_t(file) + 1);  // 0 is a file too
}

FileLock::~FileLock() {
    if (handle) close(int(reinterpret_cast<intptr_t>(handle) - 1));
}
#endif
