#include "games/engines.h"

#include <algorithm>

#include "games/doruvidez/doru_zuvu1.h"
#include "games/doruvidez/doru_zuvu2.h"
#include "games/doruvidez/doru_zuvu3.h"

// Every level is expanded once, so that a damaged copy is told and not played.
static bool levels_are_whole(doru::DoruData &data) {
    return std::ranges::all_of(data.level_numbers(), [&](int level) { return data.load_level(level).has_value(); });
}

GameData load_game_data(const FoundGame &found, const std::function<void(AssetStage &)> &filters) {
    GameData game;
    game.id = found.id;
    game.needs = release_needs(found.id, found.version);
    if (game.needs.family != GameFamily::DORUVIDEZ) return game;

    const auto data = std::make_shared<doru::DoruData>();
    if (filters) filters(data->stage);
    if (data->load_game(ReleaseFiles(found), game.needs.extension) && levels_are_whole(*data))
        game.doru = data;
    else
        game.error = data->error;
    return game;
}

static std::unique_ptr<doru::DoruMain> make_doru(int episode) {
    if (episode == 1) return std::make_unique<doru::DoruZuvu1>();
    if (episode == 2) return std::make_unique<doru::DoruZuvu2>();
    return std::make_unique<doru::DoruZuvu3>();
}

std::unique_ptr<GameEngine> make_engine(const GameData &game, DosMachine &vm) {
    if (!game.doru) return nullptr;
    std::unique_ptr<doru::DoruMain> engine = make_doru(game.needs.episode);
    engine->vm = &vm;
    engine->data = game.doru;
    engine->prepare_machine();
    return engine;
}
