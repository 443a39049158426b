// --tool=secret_report: The finder's report on every level of a game: lines, pictures and a summary.
#include "harness/level_tools.h"

int run_secret_report(const ToolOptions & /*options*/) { return tool_failed("not ported yet: secret_report"); }
