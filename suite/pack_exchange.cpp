// Packs as folders and ZIPs for other players.
#include "suite/asset_packs.h"

#include "base/not_ported.h"

std::vector<std::string> AssetPacks::pack_pictures(const std::string & /*game_id*/, const std::string & /*pack*/) {
    not_ported("AssetPacks::pack_pictures");
    return {};
}
PackShared AssetPacks::export_pack(const std::string & /*game_id*/, const std::string & /*pack*/,
                                   const std::string & /*dest*/) {
    not_ported("AssetPacks::export_pack");
    return {};
}
PackBrought AssetPacks::import_pack(const std::string & /*source*/, const std::string & /*fallback_game*/) {
    not_ported("AssetPacks::import_pack");
    return {};
}
std::string AssetPacks::_safe_name(const std::string & /*name*/) {
    not_ported("AssetPacks::_safe_name");
    return {};
}
