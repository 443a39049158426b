// Zuvu's stunner: his shots, and what ends them.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_ZuvuSpawnShot(CK_object & /*zuvu*/) { not_ported("CK_ZuvuSpawnShot"); }

void GalPlay::CK_SpawnShot(int /*x*/, int /*y*/, int /*direction*/) { not_ported("CK_SpawnShot"); }

void GalPlay::CK_ShotHit(CK_object & /*shot*/) { not_ported("CK_ShotHit"); }

void GalPlay::CK_ShotThink(CK_object & /*shot*/) { not_ported("CK_ShotThink"); }

void GalPlay::CK_ShotDrawFunc(CK_object & /*shot*/) { not_ported("CK_ShotDrawFunc"); }

}  // namespace vedezu
