// A release as it was read: what the engine, the views, the title pictures and the level maker share.
//
// It never changes once load_game_data has handed it out, so any thread may read it without a lock. What is expanded
// only when it is asked for (levels, sounds) is a const call that gives its own result or error.
#pragma once

#include <memory>
#include <string>

#include "games/formats/asset_stage.h"
#include "games/releases/known_releases.h"

class GameData {
public:
    GameData() = default;
    GameData(const GameData &) = delete;
    GameData &operator=(const GameData &) = delete;
    virtual ~GameData() = default;

    std::string id;  // "zuvu1"
    ReleaseNeeds needs;
    AssetStage stage;  // filters go in before anything is read; all sprites pass while the release is loaded

    // Why this copy can't be played though it could be read, in a sentence for the player; "" when it can.
    virtual std::string why_not_played() const { return ""; }
    virtual ByteView backdrop_tile() const { return {}; }     // 16 x 16 colour numbers for the pattern around the game
    virtual ImageRecord title_picture() const { return {}; }  // 320 x 200; empty: the game draws it while it runs
};
using GameDataPtr = std::shared_ptr<const GameData>;
