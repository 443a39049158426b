// The secrets that the cheat shows: those of the table that comes with the program, else what is found in the level being
// played, beside the game. That is kept as long as the program runs; nothing is written.
#pragma once

#include <future>
#include <map>
#include <memory>
#include <mutex>

#include "games/releases/game_contents.h"
#include "games/secrets/secrets_list.h"

class RevealedSecrets {
public:
    using Cells = std::shared_ptr<const SecretsList::Cells>;

    // The table knows the release's own levels, not those of a level maker.
    RevealedSecrets(GameContentsPtr contents, bool own_levels)
        : contents(std::move(contents)), own_levels(own_levels) {}

    // Any thread. None while they are being looked for, which the first call begins.
    Cells cells(int level);

    // Any thread. Looks for them only when none of the last levels was this one; an edited level is another.
    static constexpr size_t MOST_KEPT = 256;
    static Cells find_once(const GameContents &contents, const GameLevel &level, int number);

    // secrets_of_level.cpp: looks for them
    static SecretsList::Cells find(const GameContents &contents, const GameLevel &level, int number);

private:
    const GameContentsPtr contents;
    const bool own_levels;
    std::mutex mutex;
    std::map<int, Cells> known;  // by level
    int searched = 0;            // the level of the search
    std::future<Cells> search;   // which the end waits for
};
