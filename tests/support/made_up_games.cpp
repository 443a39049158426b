#include "tests/support/made_up_games.h"

#include <algorithm>

#include "tests/releases/dreams.h"
#include "tests/releases/releases.h"

const std::vector<std::string> ALL_GAMES = {"zuvu1", "zuvu2", "zuvu3", "zuvu4", "zuvu5", "zuvu6", "vadadir"};

const FoundGame &made_up_game(const std::string &id) {
    static const TemporaryFolder folder;
    static std::map<std::string, FoundGame> games;
    FoundGame &game = games[id];
    if (!game.id.empty()) return game;
    const bool made_up = std::ranges::find(MADE_UP_IDS, id) != MADE_UP_IDS.end();
    game.id = id;
    game.title = known_game(id)->title;
    game.folder = join_path(folder.path, id);
    for (const auto &[name, bytes] : made_up ? made_up_release(id).files : made_up_dreams(true).files)
        write_file(join_path(game.folder, name), bytes);
    return game;
}
