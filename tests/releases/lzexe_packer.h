// Packs a program image as LZEXE 0.91 does, for the executables of made-up releases.
#pragma once

#include "base/bytes.h"

// A whole .EXE file whose load module unpacks to `image`. The same image always gives the same file.
Bytes pack_lzexe(ByteView image);
