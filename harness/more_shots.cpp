// Dere Zavazo from its start, and a level with its secrets hidden and revealed.
#include "harness/level_tools.h"

int run_dreams_shot(const ToolOptions & /*options*/) { return tool_failed("not ported yet: dreams_shot"); }

int run_reveal_shot(const ToolOptions & /*options*/) { return tool_failed("not ported yet: reveal_shot"); }
