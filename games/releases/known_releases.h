// The releases of the seven games that the program plays, those it recognises and refuses, and what each game needs.
//
// A file of further releases (--known_releases=FILE) is JSON of this shape, "releases" and "refused" both optional:
//
//   {
//     "replace": false,                       true: the built-in releases are forgotten
//     "releases": [{
//       "id": "zuvu1",                        game id: its family, episode data and tile follow from it
//       "title": "The game's full title",
//       "version": "made up",                 with the id it names the release; the same pair replaces a built-in one
//       "exe": "ZUVU1.EXE",                   the name in "files" that is the program
//       "files": {
//         "ZUVU1.EXE": [51190, "SHA-256"],    size in bytes, digest (needed for the program, elsewhere optional)
//         "LEVEL01.CK1": [1368]               files of one extension best differ in size: then they are known renamed
//       },
//       "embedded": {"EGAHEAD": [113712, 12068, 3117910510]}    optional: tables that the unpacked program carries,
//                                                                each with its place, length and CRC-32
//     }],
//     "refused": [{"id": "vadadir", "label": "...", "file": "VADADIR.EXE", "size": 75015, "crc32": 3070187866}]
//   }
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "games/releases/known_games.h"

struct ReleaseFile {
    std::string name;  // upper case
    uint64_t size = 0;
    std::string sha256;  // lower-case hexadecimal, "" when nobody knows it
};

struct EmbeddedTable {
    std::string name;
    uint32_t at = 0, length = 0;  // in the unpacked program
    uint32_t crc32 = 0;
};

struct KnownRelease {
    std::string id, title, version;
    std::string exe;                           // upper case, one of files
    std::vector<ReleaseFile> files;            // by name
    std::vector<EmbeddedTable> embedded = {};  // in the program; none: its reader knows them

    const ReleaseFile *file(std::string_view name) const;
    uint64_t total_bytes() const;
};

struct RefusedRelease {
    std::string id, label;
    std::string file;  // the one file that tells it
    uint64_t size = 0;
    uint32_t crc32 = 0;
};

class KnownReleases {
public:
    std::vector<KnownRelease> releases;  // their order decides which release names a game and is looked for first
    std::vector<RefusedRelease> refused;

    std::string title(const std::string &id) const;  // of the first release of that game, else the id
    const KnownRelease *find(const std::string &id, const std::string &version) const;
    std::string looks_for(const std::string &id) const;  // "ZUVU1.EXE v1.31 EGA (Steam)", several joined with " or "
    bool may_belong(std::string_view name, uint64_t size) const;  // by extension and size: worth reading
    bool add_json(std::string_view text,
                  std::string *error = nullptr);  // all of it or, when something is wrong, nothing

    static const KnownReleases &built_in();

    // The table in use: the built-in one until the start of the program (or a test) puts another in its place.
    static std::shared_ptr<const KnownReleases> in_use();
    static void use(std::shared_ptr<const KnownReleases> table);                  // none: the built-in one again
    static bool use_file(const std::string &path, std::string *error = nullptr);  // the built-in one and that file
};

inline bool is_game_id(std::string_view id) { return known_game(id) != nullptr; }
std::string extension_of(std::string_view name);  // after the last point, upper case

// What reading and running a release takes; games/engines.h tells whether the program can do it.
struct ReleaseNeeds {
    GameFamily family = GameFamily::NONE;
    int episode = 0;           // the digit in a Zuvu game's id
    std::string extension;     // of the game's files: "CK1"
    std::string episode_data;  // folder or file in the program's data folder: "vedezu", "" for none
    std::string save_folder;   // below the player's saves; releases whose files differ have one each
};
ReleaseNeeds release_needs(const std::string &id, const std::string &version);
