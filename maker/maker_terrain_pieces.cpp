// Which piece where.
#include "maker/maker_terrain.h"

#include "base/not_ported.h"

int MakerTerrain::shape(const ZuvuLevel & /*level*/, LevelCell /*cell*/,
                        const std::function<bool(LevelCell)> & /*ground*/) {
    not_ported("MakerTerrain::shape");
    return {};
}
PieceKey MakerTerrain::piece(const GroundStyle & /*style*/, int /*bits*/, LevelCell /*cell*/) const {
    not_ported("MakerTerrain::piece");
    return {};
}
PieceKey MakerTerrain::_seen(const MakerParts & /*parts*/, PieceKey /*piece*/) {
    not_ported("MakerTerrain::_seen");
    return {};
}
std::vector<PicturePiece> MakerTerrain::_picture(const MakerTerrain & /*terrain*/, const GroundStyle & /*style*/) {
    not_ported("MakerTerrain::_picture");
    return {};
}
