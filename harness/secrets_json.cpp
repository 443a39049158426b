// --tool=secrets_json: writes the table of known secrets from a list that says how to find their cells.
#include "harness/level_tools.h"

int run_secrets_json(const ToolOptions & /*options*/) { return tool_failed("not ported yet: secrets_json"); }
