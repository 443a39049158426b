// Reads a release and makes the engine that plays it: the one place that knows which class belongs to which game.
// The host, the title pictures, the level maker and the tools all come here.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "games/game_engine.h"
#include "games/release_files.h"

class AssetStage;
namespace doru {
class DoruData;
}

// A release as it was read. Which member is set follows from needs.family.
struct GameData {
    std::string id;
    ReleaseNeeds needs;
    std::shared_ptr<doru::DoruData> doru;  // Zuvu 1-3

    std::string error;  // why it could not be read
    bool ok() const { return doru != nullptr; }
};

// `filters` sees the stage before any sprite goes through it. A game whose engine isn't built gives an empty error.
GameData load_game_data(const FoundGame &found, const std::function<void(AssetStage &)> &filters = nullptr);

// Ready to run(): the folder of user_files, options and hooks are the caller's. Engine and data may outlive each other; the machine
// must outlive the engine's run.
std::unique_ptr<GameEngine> make_engine(const GameData &game, DosMachine &vm);
