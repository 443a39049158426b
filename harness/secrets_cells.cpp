// --tool=secrets_cells: what stands in the cells of a level, or where some tiles are used.
#include "harness/level_tools.h"

int run_secrets_cells(const ToolOptions & /*options*/) { return tool_failed("not ported yet: secrets_cells"); }
