// A line for the system's own command line, where a test needs what its programs do: "reg add ...".
#pragma once

#include <cstdlib>

#include "base/files.h"

// 0: it went well.
inline int system_command(const std::string &line) {
#ifdef _WIN32
    return _wsystem(system_path(line).c_str());
#else
    return std::system(line.c_str());
#endif
}
