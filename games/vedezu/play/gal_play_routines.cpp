// What action rows can name of Zuvu.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

using Module = GalPlay;

// Enters the routines that action rows can refer to by name, those of GalAct first and then Zuvu's
// own. The rows can then pick his think, collide and draw routines without a direct call from the
// code of play.
void GalPlay::add_all_routines() {
    GalAct::add_all_routines();
    CK_ZuvuSetupFunctions();
}

// A new routine for an action row has to be listed here too, or the row's name for it has nothing
// to match. The groups only help the reader. Besides the routines of actions, helpers such as
// CK_ZuvuSetClipped and CK_ZuvuSpawnShot are entered.
void GalPlay::CK_ZuvuSetupFunctions() {
    // Tiles, ground and air
    add_routines({ROUTINE(CK_ZuvuSlide), ROUTINE(CK_ZuvuEnterDoor0), ROUTINE(CK_ZuvuEnterDoor1),
                  ROUTINE(CK_ZuvuEnterDoor), ROUTINE(CK_ZuvuPlaceGem), ROUTINE(CK_ZuvuPressSwitchThink),
                  ROUTINE(CK_ZuvuRunningThink), ROUTINE(CK_ZuvuStandingThink), ROUTINE(CK_HandleInputOnGround),
                  ROUTINE(CK_ZuvuLookUpThink), ROUTINE(CK_ZuvuLookDownThink), ROUTINE(CK_ZuvuDrawFunc),
                  ROUTINE(CK_ZuvuRunDrawFunc), ROUTINE(CK_ZuvuReadThink), ROUTINE(CK_ZuvuJumpThink),
                  ROUTINE(CK_ZuvuJumpDrawFunc), ROUTINE(CK_ZuvuPogoThink), ROUTINE(CK_ZuvuPogoBounceThink),
                  ROUTINE(CK_ZuvuPogoDrawFunc)});
    // Ledges and poles
    add_routines({ROUTINE(CK_ZuvuSpecialDrawFunc), ROUTINE(CK_ZuvuSpecialColFunc), ROUTINE(CK_ZuvuHangThink),
                  ROUTINE(CK_ZuvuPullThink1), ROUTINE(CK_ZuvuPullThink2), ROUTINE(CK_ZuvuPullThink3),
                  ROUTINE(CK_ZuvuPullThink4), ROUTINE(CK_ZuvuPoleSitThink), ROUTINE(CK_ZuvuPoleUpThink),
                  ROUTINE(CK_ZuvuPoleDownThink), ROUTINE(CK_ZuvuJumpDownThink), ROUTINE(CK_ZuvuPoleDownDrawFunc),
                  ROUTINE(CK_ZuvuSetClipped)});
    // What he touches, his death, his shots
    add_routines({ROUTINE(CK_ZuvuColFunc), ROUTINE(CK_ZuvuDeathThink), ROUTINE(CK_ZuvuSpawnShot), ROUTINE(CK_ShotThink),
                  ROUTINE(CK_ShotDrawFunc)});
}

}  // namespace vedezu
