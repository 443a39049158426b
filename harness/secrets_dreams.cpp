// --tool=secrets_dreams: what can hide a secret in the maps of Dere Zavazo.
#include "harness/level_tools.h"

int run_secrets_dreams(const ToolOptions & /*options*/) { return tool_failed("not ported yet: secrets_dreams"); }
