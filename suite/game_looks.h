// What the player's settings change of a game's sprites while it is loaded: his asset packs, then Zuvu's clothes.
#pragma once

#include "base/settings.h"
#include "games/formats/asset_stage.h"

void add_game_looks(AssetStage &stage, const Settings &settings, const std::string &game_id);
