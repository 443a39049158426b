/*
 * Gives the text that TG_VERSION stands for at compile time.
 */
#include "base/version.h"

const char *program_version() { return TG_VERSION; }
