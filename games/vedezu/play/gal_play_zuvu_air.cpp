// Zuvu in the air: jumps, falls, and ledges that he catches.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_ZuvuJumpThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuJumpThink"); }

void GalPlay::CK_ZuvuJumpDrawFunc(CK_object & /*zuvu*/) { not_ported("CK_ZuvuJumpDrawFunc"); }

void GalPlay::_hit_ceiling(CK_object & /*zuvu*/) { not_ported("_hit_ceiling"); }

bool GalPlay::_grab_ledge(CK_object & /*zuvu*/) { not_ported("_grab_ledge"); }

}  // namespace vedezu
