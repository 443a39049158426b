// Zuvu on his pogo stick.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_ZuvuPogoBounceThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPogoBounceThink"); }

void GalPlay::CK_ZuvuPogoThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPogoThink"); }

void GalPlay::CK_ZuvuPogoDrawFunc(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPogoDrawFunc"); }

void GalPlay::CK_ZuvuBreakFuse(int /*tileX*/, int /*tileY*/) { not_ported("CK_ZuvuBreakFuse"); }

}  // namespace vedezu
