// Zuvu comes into a level, touches others, and dies.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_SpawnZuvu(int /*tileX*/, int /*tileY*/, int /*direction*/) { not_ported("CK_SpawnZuvu"); }

void GalPlay::CK_ZuvuColFunc(CK_object & /*zuvu*/, CK_object & /*other*/) { not_ported("CK_ZuvuColFunc"); }

void GalPlay::CK_KillZuvu() { not_ported("CK_KillZuvu"); }

void GalPlay::CK_ZuvuDeathThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuDeathThink"); }

}  // namespace vedezu
