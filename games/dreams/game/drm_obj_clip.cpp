// Moves, and what stops them.
#include "games/dreams/game/drm_obj.h"

namespace dreams {

void DrmObj::MoveObjVert(objtype & /*ob*/, int /*ymove*/) { not_ported("MoveObjVert"); }
void DrmObj::MoveObjHoriz(objtype & /*ob*/, int /*xmove*/) { not_ported("MoveObjHoriz"); }
void DrmObj::ClipToWalls(objtype & /*ob*/) { not_ported("ClipToWalls"); }
void DrmObj::ClipToEnds(objtype & /*ob*/) { not_ported("ClipToEnds"); }
void DrmObj::ClipToEastWalls(objtype & /*ob*/) { not_ported("ClipToEastWalls"); }
void DrmObj::ClipToWestWalls(objtype & /*ob*/) { not_ported("ClipToWestWalls"); }
void DrmObj::ClipToSpriteSide(objtype & /*push*/, objtype & /*solid*/) { not_ported("ClipToSpriteSide"); }
void DrmObj::ClipToSprite(objtype & /*push*/, objtype & /*solid*/, bool /*squish*/) { not_ported("ClipToSprite"); }

}  // namespace dreams
