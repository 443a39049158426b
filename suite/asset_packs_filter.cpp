// What a game's sprites go through while it is loaded.
#include "suite/asset_packs.h"

#include "base/not_ported.h"

void AssetPacks::apply(AssetStage & /*stage*/, const Settings & /*settings*/, const std::string & /*game_id*/) {
}  // still to be written
void AssetPacks::load_packs(const std::string & /*game_id*/, const std::vector<std::string> & /*packs*/,
                            AssetStage & /*stage*/) {
    not_ported("AssetPacks::load_packs");
}
ImageRecord AssetPacks::filter(AssetStage & /*stage*/, const std::string & /*name*/, const ImageRecord & /*img*/) {
    not_ported("AssetPacks::filter");
    return {};
}
Picture AssetPacks::to_image(const ImageRecord & /*img*/) {
    not_ported("AssetPacks::to_image");
    return {};
}
