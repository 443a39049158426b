// A player's copy of a game, read whole and tried out before it may take the place of another one.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "games/releases/release_files.h"

struct GameCopy {
    enum Fault { NONE, GONE, CHANGED, DAMAGED };  // CHANGED: a file isn't the one that the release is known by

    Fault fault = NONE;
    std::string file;  // of a CHANGED copy
    std::string why;   // "LEVEL03.CK1 is damaged (expanded to only 5 bytes)"
    const KnownRelease *release = nullptr;
    std::map<std::string, Bytes> files;  // by the release's own names
    std::string note;                    // for the end of a message: " The older list stays, ..."

    // Before this copy is written over another one: it takes over that one's lists, and has a fault when it can't be played
    // and the other can.
    void prepare_to_replace(const ReleaseFiles &replaced);
    void prepare_to_replace_in(const std::string &replaced_folder);  // which may be missing

    // An owner's list is hours of work: where this copy brings none, or one that the game can't be played with, that of the
    // copy it replaces goes on with it.
    void keep_lists_of(const ReleaseFiles &replaced);

    std::string why_not_played() const;  // "" when it can be
};

// Why a game can't be loaded; "" when it can, and for a family of games that can't be read yet.
using LoadTrial = std::function<std::string(const FoundGame &game)>;
std::string try_to_load(const FoundGame &game);

// `digests`, by file name, come from the list of an export; a release's own count as well.
GameCopy read_game_copy(const FoundGame &game, const KnownReleases &known, const LoadTrial &trial,
                        const std::map<std::string, std::string> &digests = {});
