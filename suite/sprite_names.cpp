// What names tell.
#include "suite/asset_studio.h"

#include "base/not_ported.h"

std::string AssetStudio::base(std::string_view /*sprite*/) {
    not_ported("AssetStudio::base");
    return {};
}
std::string AssetStudio::stem(std::string_view /*sprite*/) {
    not_ported("AssetStudio::stem");
    return {};
}
std::string AssetStudio::anim_key(std::string_view /*sprite*/) {
    not_ported("AssetStudio::anim_key");
    return {};
}
std::vector<SpriteCategory> AssetStudio::sort_into(const std::string & /*game_id*/,
                                                   const std::vector<std::string> & /*names*/) {
    not_ported("AssetStudio::sort_into");
    return {};
}
