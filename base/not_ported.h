// For routines that are declared and still to be written: says so in the log, and the caller goes on with an empty result.
#pragma once

#include <string>

#include "base/log.h"

inline void not_ported(const char *routine) { log_error(std::string("not ported yet: ") + routine); }
