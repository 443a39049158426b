// The ground brush, and what a new level is made of.
#include "maker/maker_parts.h"

#include "base/not_ported.h"

PieceKey MakerParts::brush_key(const ZuvuLevel & /*level*/, LevelCell /*cell*/) const {
    not_ported("MakerParts::brush_key");
    return {};
}
int MakerParts::shape_at(const ZuvuLevel & /*level*/, LevelCell /*cell*/) const {
    not_ported("MakerParts::shape_at");
    return {};
}
void MakerParts::learn_brush(const std::vector<const ZuvuLevel *> & /*levels*/,
                             const std::vector<const ZuvuLevel *> & /*fallback*/) {
    not_ported("MakerParts::learn_brush");
}
PieceKey MakerParts::brush_tile(int /*bits*/) const {
    not_ported("MakerParts::brush_tile");
    return {};
}
MakerParts::Defaults MakerParts::defaults(const ZuvuLevel & /*level*/) const {
    not_ported("MakerParts::defaults");
    return {};
}
void MakerParts::put_first(const std::vector<int> & /*tiles*/) { not_ported("MakerParts::put_first"); }
void MakerParts::build_categories() { not_ported("MakerParts::build_categories"); }
