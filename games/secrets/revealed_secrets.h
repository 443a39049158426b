// The secrets that the cheat shows: those of the table that comes with the program, else what is found in the level being
// played, beside the game. Nothing is written; a level that was edited has secrets of its own.
#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>

#include "games/game_contents.h"
#include "games/secrets_list.h"

class RevealedSecrets {
public:
    using Cells = std::shared_ptr<const SecretsList::Cells>;

    explicit RevealedSecrets(GameContentsPtr contents);
    ~RevealedSecrets();  // waits for the search

    // Any thread. None while it is being looked for, which the first call begins.
    Cells cells(int level);

private:
    // secrets_of_level.cpp
    static SecretsList::Cells find(const GameContents &contents, int level);

    struct Search;
    const GameContentsPtr contents;
    std::mutex mutex;
    std::map<std::string, Cells> found;  // by the level's fingerprint, for the run
    std::unique_ptr<Search> search;
};
