// A game's sprites, and what becomes of them in the next game.
#include "suite/asset_studio.h"

#include "base/not_ported.h"

std::unique_ptr<AssetStudio> AssetStudio::open(const FoundGame & /*found*/) {
    not_ported("AssetStudio::open");
    return {};
}
AssetStudio::AssetStudio(GameContentsPtr from) : game(from->game.id), contents(std::move(from)) {}
void AssetStudio::refresh(const Settings & /*settings*/) { not_ported("AssetStudio::refresh"); }
std::string AssetStudio::title() const {
    not_ported("AssetStudio::title");
    return {};
}
std::pair<int, std::vector<std::string>> AssetStudio::frames_of(const std::string & /*name*/) const {
    not_ported("AssetStudio::frames_of");
    return {};
}
std::vector<std::pair<int, int>> AssetStudio::colours_used(const std::string & /*name*/) const {
    not_ported("AssetStudio::colours_used");
    return {};
}
int AssetStudio::clear_pixels(const std::string & /*name*/) const {
    not_ported("AssetStudio::clear_pixels");
    return {};
}
Picture AssetStudio::original(const std::string & /*name*/) const {
    not_ported("AssetStudio::original");
    return {};
}
const Picture &AssetStudio::shown(const std::string & /*name*/) {
    not_ported("AssetStudio::shown");
    return shown_pictures[""];
}
Picture AssetStudio::as_game_sees(const Picture & /*picture*/) {
    not_ported("AssetStudio::as_game_sees");
    return {};
}
