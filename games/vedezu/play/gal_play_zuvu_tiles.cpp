// Zuvu and the level's special tiles: switches, doors, gem holders, poles; and platforms that carry him.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_ZuvuCheckSpecialTileInfo(CK_object & /*zuvu*/) { not_ported("CK_ZuvuCheckSpecialTileInfo"); }

bool GalPlay::CK_ZuvuPressUp(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPressUp"); }

void GalPlay::CK_ZuvuSlide(CK_object & /*zuvu*/) { not_ported("CK_ZuvuSlide"); }

void GalPlay::CK_ZuvuPressSwitchThink(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPressSwitchThink"); }

void GalPlay::CK_ZuvuEnterDoor0(CK_object & /*zuvu*/) { not_ported("CK_ZuvuEnterDoor0"); }

void GalPlay::CK_ZuvuEnterDoor1(CK_object & /*zuvu*/) { not_ported("CK_ZuvuEnterDoor1"); }

void GalPlay::CK_ZuvuEnterDoor(CK_object & /*zuvu*/) { not_ported("CK_ZuvuEnterDoor"); }

void GalPlay::CK_ZuvuPlaceGem(CK_object & /*zuvu*/) { not_ported("CK_ZuvuPlaceGem"); }

void GalPlay::CK_ZuvuRidePlatform(CK_object & /*zuvu*/) { not_ported("CK_ZuvuRidePlatform"); }

bool GalPlay::CK_ZuvuTryClimbPole(CK_object & /*zuvu*/) { not_ported("CK_ZuvuTryClimbPole"); }

}  // namespace vedezu
