// --tool=secrets_doru: tiles of Zuvu 1-3 that look alike and act differently, and maps that mark them.
#include "harness/level_tools.h"

int run_secrets_doru(const ToolOptions & /*options*/) { return tool_failed("not ported yet: secrets_doru"); }
