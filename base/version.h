// The program's version, as the build names it.
#pragma once

const char *program_version();
