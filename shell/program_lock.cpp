#include "shell/program_lock.h"

#include <cstdlib>

#include "base/files.h"
#include "base/folders.h"
#include "base/text.h"
#include "platform/system.h"

ProgramLock::ProgramLock() : path(join_path(user_dir(), "tovaglider.lock")) {}

ProgramLock::~ProgramLock() {
    const auto lock = read_text(path, 64);
    if (lock && strip(*lock) == std::to_string(process_id())) remove_file(path);
}

// A number in the lock counts only while a process bears it and, where the system tells, runs this same program.
bool ProgramLock::other_copy_running() const {
    if (on_android()) return false;
    const auto lock = read_text(path, 64);
    if (!lock) return false;
    const int64_t id = std::strtoll(strip(*lock).c_str(), nullptr, 10);
    if (id <= 0 || id == process_id() || !process_running(id)) return false;
    const std::string program = process_program(id);
    return program.empty() || file_name(program) == file_name(executable_path());
}

void ProgramLock::take() { write_text(path, std::to_string(process_id())); }
