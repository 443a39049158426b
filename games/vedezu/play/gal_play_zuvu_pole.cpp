// Zuvu on a pole.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_ZuvuPoleHandleInput(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPoleHandleInput"); }

void GalPlay::CK_ZuvuPoleSitThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPoleSitThink"); }

void GalPlay::CK_ZuvuPoleUpThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPoleUpThink"); }

void GalPlay::CK_ZuvuPoleDownThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPoleDownThink"); }

void GalPlay::CK_ZuvuPoleDownDrawFunc(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPoleDownDrawFunc"); }

}  // namespace vedezu
