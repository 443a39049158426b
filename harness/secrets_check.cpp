// --tool=secrets_check: pictures of the table's entries, and hidden items that none of them has.
#include "harness/level_tools.h"

int run_secrets_check(const ToolOptions & /*options*/) { return tool_failed("not ported yet: secrets_check"); }
