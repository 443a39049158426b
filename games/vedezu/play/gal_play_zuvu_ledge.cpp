// Zuvu hangs on a ledge and pulls himself up.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_ZuvuHangThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuHangThink"); }

void GalPlay::CK_ZuvuPullThink1(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPullThink1"); }

void GalPlay::CK_ZuvuPullThink2(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPullThink2"); }

void GalPlay::CK_ZuvuPullThink3(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPullThink3"); }

void GalPlay::CK_ZuvuPullThink4(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPullThink4"); }

void GalPlay::CK_ZuvuSpecialColFunc(CK_object & /*zuvu*/, CK_object & /*other*/) {
    not_ported("CK_ZuvuSpecialColFunc");
}

void GalPlay::CK_ZuvuSpecialDrawFunc(CK_object & /*zuvu*/) { not_ported("CK_ZuvuSpecialDrawFunc"); }

void GalPlay::CK_ZuvuJumpDownThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuJumpDownThink"); }

void GalPlay::CK_ZuvuSetClipped(CK_object & /*zuvu*/) { not_ported("CK_ZuvuSetClipped"); }

}  // namespace vedezu
