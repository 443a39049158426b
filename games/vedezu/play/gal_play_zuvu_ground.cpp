// Zuvu on the ground: standing, running, looking up and down, reading.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_HandleInputOnGround(CK_object & /*zuvu*/) { not_ported("CK_HandleInputOnGround"); }

void GalPlay::CK_ZuvuRunningThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuRunningThink"); }

void GalPlay::CK_ZuvuStandingThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuStandingThink"); }

void GalPlay::CK_ZuvuLookUpThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuLookUpThink"); }

void GalPlay::CK_ZuvuLookDownThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuLookDownThink"); }

void GalPlay::CK_ZuvuReadThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuReadThink"); }

void GalPlay::CK_ZuvuDrawFunc(CK_object & /*zuvu*/) { not_ported("CK_ZuvuDrawFunc"); }

void GalPlay::CK_ZuvuRunDrawFunc(CK_object & /*zuvu*/) { not_ported("CK_ZuvuRunDrawFunc"); }

}  // namespace vedezu
