// Reads a release and makes the engine that plays it: the one place that knows which classes belong to which family.
// The host, the title pictures, the level maker and the tools all come here.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "games/game_data.h"
#include "games/game_engine.h"
#include "games/release_files.h"

// None when it can't be read, or when its family can't be played yet: needs.engine_built tells. `filters` sees the stage
// before any sprite goes through it.
GameDataPtr load_game_data(const FoundGame &found, ErrorText error = nullptr,
                           const std::function<void(AssetStage &)> &filters = nullptr);

// Ready to run(): the player's files, options and hooks are the caller's. The machine must outlive the engine's run.
std::unique_ptr<GameEngine> make_engine(const GameDataPtr &data, DosMachine &vm);
