// The folders, and a game's packs in their order.
#include "suite/asset_packs.h"

#include "base/not_ported.h"

std::string AssetPacks::mods_dir(const std::string & /*game_id*/) {
    not_ported("AssetPacks::mods_dir");
    return {};
}
std::string AssetPacks::templates_dir(const std::string & /*game_id*/) {
    not_ported("AssetPacks::templates_dir");
    return {};
}
PackList AssetPacks::listing(const Settings & /*settings*/, const std::string & /*game_id*/) {
    not_ported("AssetPacks::listing");
    return {};
}
bool AssetPacks::store(Settings & /*settings*/, const std::string & /*game_id*/, const PackList & /*packs*/) {
    not_ported("AssetPacks::store");
    return {};
}
bool AssetPacks::switch_on(Settings & /*settings*/, const std::string & /*game_id*/, const std::string & /*pack*/) {
    not_ported("AssetPacks::switch_on");
    return {};
}
std::pair<int, int> AssetPacks::png_size(const std::string & /*path*/) {
    not_ported("AssetPacks::png_size");
    return {};
}
