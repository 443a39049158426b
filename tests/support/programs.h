// The system's own programs, for tests that need what they do.
#pragma once

#include <string>
#include <vector>

// Runs a program by name or path with its arguments as a list: no shell ever reads them. Its output is kept up to
// `most` bytes; after `seconds` it is ended.
struct ProgramOutput {
    bool ran = false;  // it was started and ended by itself
    int code = -1;     // what it returned
    std::string output;
    std::string error;  // why it didn't run
};
ProgramOutput run_and_read(const std::vector<std::string> &program, double seconds = 10, size_t most = 4u << 20);
