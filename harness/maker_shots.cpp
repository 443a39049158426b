// --tool=maker_shot: pictures of the level maker's pages.
#include "harness/level_tools.h"

int run_maker_shot(const ToolOptions & /*options*/) { return tool_failed("not ported yet: maker_shot"); }
