// The two releases of Dere Zavazo that are read: how their files are called, and which tables and texts their program
// carries inside.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "games/releases/known_releases.h"

namespace dreams {

struct DreamsVersion {
    std::string id, name;
    std::string graphics, maps, audio;  // its files
    size_t image_size = 0;              // of the unpacked program; 0: nobody needs to know it
    std::vector<EmbeddedTable> embedded;
};

using Versions = std::array<DreamsVersion, 2>;  // 1.00, then 1.93
extern const Versions VERSIONS;
Versions versions_of(const KnownRelease *known);  // with the tables that it names, if it does

}  // namespace dreams
