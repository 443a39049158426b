#include "base/log.h"

#include <cstdio>
#include <mutex>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "base/text.h"

static const int KEPT_LOGS = 4;  // of earlier runs
static std::mutex log_mutex;
static std::FILE *log_file = nullptr;

std::string log_path() { return join_path(platform_user_dir(), "logs/tovaglider.log"); }

static std::string earlier_log(int age) {
    return join_path(parent_folder(log_path()), text_format("tovaglider.%d.log", age));
}

void start_log() {
    const std::string path = log_path();
    make_folders(parent_folder(path));
    const std::lock_guard lock(log_mutex);
    if (log_file) std::fclose(log_file);
    for (int age = KEPT_LOGS; age > 1; --age)
        if (exists(earlier_log(age - 1))) move_path(earlier_log(age - 1), earlier_log(age));
    if (exists(path)) move_path(path, earlier_log(1));
    log_file = open_file(path, "ab");
}

static void write_line(std::FILE *stream, const std::string &line) {
    std::fwrite(line.data(), 1, line.size(), stream);
    std::fflush(stream);
}

static void log_to(std::FILE *stream, const std::string &text) {
    std::string line = "[" + date_and_time() + "] " + text;
    for (char &c : line)
        if (c == '\n' || c == '\r') c = ' ';
    line += '\n';
    const std::lock_guard lock(log_mutex);
    write_line(stream, line);
    if (log_file) write_line(log_file, line);
}

void log_line(const std::string &text) { log_to(stdout, text); }
void log_error(const std::string &text) { log_to(stderr, text); }
