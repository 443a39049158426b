// What a game's sprites go through, after the asset packs.
#include "suite/zuvu_closet.h"

#include "base/not_ported.h"

void ZuvuCloset::apply(AssetStage & /*stage*/, const Settings & /*settings*/, const std::string & /*game_id*/) {
}  // still to be written
ZuvuCloset::ZuvuCloset(const std::string &game_id, const Clothes & /*clothes*/)
    : family(known_game(game_id)->family) {}
ImageRecord ZuvuCloset::filter(AssetStage & /*stage*/, const std::string & /*name*/,
                               const ImageRecord & /*img*/) const {
    not_ported("ZuvuCloset::filter");
    return {};
}
bool ZuvuCloset::is_zuvu(GameFamily /*family*/, std::string_view /*sprite*/) {
    not_ported("ZuvuCloset::is_zuvu");
    return {};
}
