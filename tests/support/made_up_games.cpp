/*
 * Keeps one record for each id asked for in a static map: the first call writes the release's
 * files into a shared temporary folder, and later calls return the same reference.
 */
#include "tests/support/made_up_games.h"

#include "tests/releases/releases.h"

const std::vector<std::string> ALL_GAMES = {"zuvu1", "zuvu2", "zuvu3", "zuvu4", "zuvu5", "zuvu6", "vadadir"};

const FoundGame &made_up_game(const std::string &id) {
    static const TemporaryFolder folder;
    static std::map<std::string, FoundGame> games;
    FoundGame &game = games[id];
    // An empty id marks an entry that the lookup has just made.
    if (!game.id.empty()) return game;
    const MadeUpRelease &release = made_up_release(id);
    game.id = release.known.id, game.version = release.known.version;
    game.title = known_game(game.id)->title;
    game.folder = join_path(folder.path, id);
    for (const auto &[name, bytes] : release.files) write_file(join_path(game.folder, name), bytes);
    return game;
}
