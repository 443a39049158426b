// What action rows can name of things that all episodes share.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

using Module = GalAct;

// set_up_actions runs this before it reads the rows, since an alias or row that names a routine
// not yet in the table ends the game. An override must call this one too, or the shared names are
// missing.
void GalAct::add_all_routines() {
    CK_OBJ_SetupFunctions();
    CK_Map_SetupFunctions();
    CK_Misc_SetupFunctions();
}

// ROUTINE makes the method's own name the text that rows look up, so a renamed method needs its
// rows renamed. The parameters pick the slot: CK_TurretShoot takes one object and becomes a think,
// CK_TurretShotCol takes two and becomes a collide.
void GalAct::CK_OBJ_SetupFunctions() {
    add_routines({ROUTINE(CK_DoorOpen), ROUTINE(CK_SecurityDoorOpen), ROUTINE(CK_PointItem), ROUTINE(CK_FallingItem),
                  ROUTINE(CK_AxisPlatform), ROUTINE(CK_FallPlatSit), ROUTINE(CK_FallPlatFall), ROUTINE(CK_FallPlatRise),
                  ROUTINE(CK_GoPlatThink), ROUTINE(CK_SneakPlatThink), ROUTINE(CK_TurretShoot),
                  ROUTINE(CK_TurretShotCol), ROUTINE(CK_TurretShotDraw)});
}

void GalAct::CK_Map_SetupFunctions() {
    add_routines({ROUTINE(CK_MapZuvuStill), ROUTINE(CK_MapZuvuWalk), ROUTINE(CK_MapFlagThrown), ROUTINE(CK_MapFlagFall),
                  ROUTINE(CK_MapFlagLand)});
}

void GalAct::CK_Misc_SetupFunctions() {
    add_routines({ROUTINE(CK_SetDraw), ROUTINE(CK_Fall), ROUTINE(CK_Fall2), ROUTINE(CK_Glide),
                  ROUTINE(CK_BasicDrawFunc1), ROUTINE(CK_BasicDrawFunc2), ROUTINE(CK_BasicDrawFunc3),
                  ROUTINE(CK_BasicDrawFunc4), ROUTINE(CK_ShrapnelTileCol), ROUTINE(CK_DieOnContactDraw),
                  ROUTINE(CK_ObjBadstate), ROUTINE(CK_DeadlyCol), ROUTINE(CK_LethalCol), ROUTINE(CK_PushZuvuCol),
                  ROUTINE(CK_CarryZuvuCol)});
}

}  // namespace vedezu
