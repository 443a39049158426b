// What tiles are for.
#include "maker/maker_parts.h"

#include "base/not_ported.h"

MakerParts::MakerParts(GameContentsPtr from) : contents(std::move(from)), family(maker_family(contents->game.family)) {}
const char *MakerParts::use_of_tile(int /*tile*/) const {
    not_ported("MakerParts::use_of_tile");
    return categories::SCENERY;
}
std::string MakerParts::use_of(int /*plane*/, int /*value*/) const {
    not_ported("MakerParts::use_of");
    return {};
}
bool MakerParts::is_ground(int /*tile*/) const {
    not_ported("MakerParts::is_ground");
    return {};
}
bool MakerParts::is_ground(const ZuvuLevel & /*level*/, LevelCell /*cell*/) const {
    not_ported("MakerParts::is_ground");
    return {};
}
void MakerParts::add_tile_use(const std::vector<ZuvuLevel> & /*levels*/) { not_ported("MakerParts::add_tile_use"); }
