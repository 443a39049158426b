#include "maker/maker_slopes.h"

#include "base/not_ported.h"

void MakerSlopes::build(const std::vector<const ZuvuLevel *> & /*levels*/, const MakerParts & /*parts*/) {
    not_ported("MakerSlopes::build");
}
PlacedTiles MakerSlopes::lay(const SlopeFamily & /*family*/, LevelCell /*at*/, int /*columns*/) {
    not_ported("MakerSlopes::lay");
    return {};
}
std::vector<PicturePiece> MakerSlopes::_picture(const SlopeFamily & /*family*/) {
    not_ported("MakerSlopes::_picture");
    return {};
}
