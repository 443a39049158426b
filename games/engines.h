// Reads a release and makes the engine that plays it: the one place that knows which classes belong to which family.
// The host, the title pictures, the level maker and the tools all come here.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "games/engine/dos_memory.h"
#include "games/engine/game_engine.h"
#include "games/releases/game_contents.h"
#include "games/releases/game_data.h"
#include "games/releases/release_files.h"

// What the program can do with a found copy, and a sentence for the player when it can't play it.
struct CopyUse {
    bool readable = false;  // its pictures, sounds and levels
    bool playable = false;
    std::string why_not;
};
CopyUse use_of(const FoundGame &copy);

// None when the copy can't be read, or nobody can read its family yet. `filters` sees the stage before any sprite goes
// through it.
GameDataPtr load_game_data(const FoundGame &found, ErrorText error = nullptr,
                           const std::function<void(AssetStage &)> &filters = nullptr);

// What is in a release, the same way for every family. Either gives none when the copy can't be read.
GameContentsPtr contents_of(const GameDataPtr &data);
GameContentsPtr load_contents(const FoundGame &found, ErrorText error = nullptr,
                              const std::function<void(AssetStage &)> &filters = nullptr);

// Of a game that can be played. Ready to run(): the player's files, options and hooks are the caller's. The machine must
// outlive the engine's run.
std::unique_ptr<GameEngine> make_engine(const GameDataPtr &data, DosMachine &vm);

// What the DOS program keeps in its memory: game thread only. None in a family whose programs have no such manager.
const DosMemory *dos_memory_of(const GameEngine &engine);
