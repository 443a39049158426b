// The made-up games as the launcher would have found them, for whatever opens a found game: readers, makers, the host.
#pragma once

#include <string>

#include "games/releases/release_files.h"

extern const std::vector<std::string> ALL_GAMES;  // the ids of all seven

// By id, or "vadadir193". Written to a folder of the test program's own at the first call.
const FoundGame &made_up_game(const std::string &id);
