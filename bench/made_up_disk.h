// A made-up game as the launcher would have found it, in a folder of the bench's own.
#pragma once

#include "games/releases/release_files.h"
#include "tests/releases/releases.h"

inline FoundGame made_up_game(const std::string &name = "zuvu1", int level = -1) {
    static const TemporaryFolder disk;
    static const bool written = write_releases(disk.path);
    FoundGame found;
    const KnownRelease &known = made_up_release(name).known;
    found.id = found.title = known.id, found.version = known.version;
    found.folder = written ? join_path(disk.path, name) : "";
    found.play_level = level;
    return found;
}
