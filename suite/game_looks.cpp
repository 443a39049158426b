/*
 * Applies asset packs and then the closet to one stage, so their order matters.
 */
#include "suite/game_looks.h"

#include "suite/asset_packs.h"
#include "suite/zuvu_closet.h"

void add_game_looks(AssetStage &stage, const Settings &settings, const std::string &game_id) {
    AssetPacks::apply(stage, settings, game_id);
    ZuvuCloset::apply(stage, settings, game_id);
}
