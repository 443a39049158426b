// --tool=secrets_regions: The finder's regions of one level.
#include "harness/level_tools.h"

int run_secrets_regions(const ToolOptions & /*options*/) { return tool_failed("not ported yet: secrets_regions"); }
