// The player's own levels: a file each, in a folder a game below his own one.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "maker/zuvu_level.h"

struct TrailPoint {
    float x = 0, y = 0;  // in tiles
    bool operator==(const TrailPoint &) const = default;
};
using Trail = std::vector<TrailPoint>;  // Zuvu's way through the last play-test
constexpr size_t TRAIL_MAX = 6000;

// What is known of a level besides its words.
struct LevelNotes {
    std::string game, name = "My level";
    int64_t created = 0, modified = 0;  // seconds since 1970
    int slot = 1;                       // the game's level whose place it takes
    std::string origin = "new";         // or "remix 3"
    std::string cleared = "";           // its fingerprint when it was last finished from Zuvu's start; "": not yet
};

struct SavedLevel : LevelNotes {
    std::string path;
};

class MakerLibrary {
public:
    static constexpr const char *EXT = "mkl";
    static constexpr int FORMAT = 1;

    static std::string dir_for(const std::string &game);
    static std::string shared_dir();                               // the first folder offered for sharing ...
    static std::string inbox_dir();                                // ... and for bringing levels in
    static std::vector<SavedLevel> list(const std::string &game);  // newest first
    static std::string new_path(const std::string &game);

    // These say in `error` why they failed.
    bool save(const std::string &path, const ZuvuLevel &level, const LevelNotes &notes, const Trail &trail = {});
    struct Loaded {
        ZuvuLevel level;
        LevelNotes notes;
        Trail trail;
    };
    std::optional<Loaded> load_level(const std::string &path);
    bool rename(const std::string &path, const std::string &name);
    std::string duplicate_level(const std::string &path);  // the new file, or ""
    bool delete_level(const std::string &path);
    std::string error;
};
