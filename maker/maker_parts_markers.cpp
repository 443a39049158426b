// Creatures, items, platforms, and what leads somewhere.
#include "maker/maker_parts.h"

#include "base/not_ported.h"

std::string MakerParts::marker_name(int /*value*/) const {
    not_ported("MakerParts::marker_name");
    return {};
}
std::string MakerParts::variant(int /*value*/) const {
    not_ported("MakerParts::variant");
    return {};
}
ImageRecord MakerParts::marker_sprite(int /*value*/) const {
    not_ported("MakerParts::marker_sprite");
    return {};
}
bool MakerParts::is_object(int /*value*/) const {
    not_ported("MakerParts::is_object");
    return {};
}
bool MakerParts::is_linking(int /*tile*/) const {
    not_ported("MakerParts::is_linking");
    return {};
}
LevelCell MakerParts::link_target(const ZuvuLevel & /*level*/, LevelCell /*cell*/) const {
    not_ported("MakerParts::link_target");
    return {};
}
