// Zuvu hangs on a ledge and pulls himself up: four steps, through the edge of the ledge, so nothing stops him.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

static constexpr int HIDES_SPRITES = 128;  // bit of TI_ForeMisc

void GalPlay::CK_ZuvuHangThink(CK_object &zuvu) {
    const IN_ControlFrame &input = ck_inputFrame;
    const CK_objPhysData &box = zuvu.clipRects;
    if (input.yDirection == IN_motion_Up || input.xDirection == zuvu.xDirection) {
        const bool right = zuvu.xDirection == IN_motion_Right;
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuPull1");
        ck_nextY = right ? -256 : -128;
        // He climbs before the ledge, unless it hides whatever is there.
        const int above = CA_TileAtPos(right ? box.tileX2 : box.tileX1, box.tileY1 - 1, 1);
        if (!(TI_ForeMisc(above) & HIDES_SPRITES)) zuvu.zLayer = 3;
    } else if (input.yDirection == IN_motion_Down || input.xDirection) {
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuFall1");
        zuvu.clipped = CLIP_normal;
    }
}

void GalPlay::CK_ZuvuPullThink1(CK_object &zuvu) {
    if (zuvu.xDirection == IN_motion_Right)
        ck_nextX = 128;
    else
        ck_nextY = -128;  // up, not aside, as ever
}

void GalPlay::CK_ZuvuPullThink2(CK_object &zuvu) {
    ck_nextX = zuvu.xDirection == IN_motion_Right ? 128 : -128;
    ck_nextY = -128;
}

void GalPlay::CK_ZuvuPullThink3(CK_object &) { ck_nextY = -128; }

void GalPlay::CK_ZuvuPullThink4(CK_object &zuvu) {
    zuvu.clipped = CLIP_normal;
    zuvu.zLayer = 1;
    ck_nextY = 128;
}

// While he hangs, pulls himself up or is on a pole, some things make him let go. Others know from this routine in his
// action that he is there.
void GalPlay::CK_ZuvuSpecialColFunc(CK_object &zuvu, CK_object &other) {
    const auto lets_go = [&] {
        zuvu.clipped = CLIP_normal;
        CK_SetAction2(zuvu, CK_ACTION("CK_ACT_zuvuFall1"));
        ck_zuvuState.jumpTimer = 0;
        zuvu.velX = zuvu.velY = 0;
    };
    const int type = other.type;
    if (type == CT_CLASS(Kind::Platform)) {
        if (ck_currentEpisode_ep == EP_CK6 || fix_on("zuvu_over_scenery")) zuvu.zLayer = 1;
        lets_go();
        CK_PhysPushY(zuvu, other);
    } else if (ck_currentEpisode_ep == EP_CK4) {
        if (type == CT4_Mushroom || type == CT4_Arachnut || type == CT4_Berkeloid) CK_KillZuvu();
        if (type != CT4_Bounder) return;
        zuvu.zLayer = 1;
        lets_go();
        CK_PhysPushXY(zuvu, other, false);
    } else if (ck_currentEpisode_ep == EP_CK5) {
        if (type != CT5_Ampton && type != CT5_Durura) return;
        zuvu.zLayer = 1;
        lets_go();
    } else if (type == CT6_Gik || type == CT6_Flect || type == CT6_Droglet) {
        zuvu.zLayer = 1;
        lets_go();
        CK_PhysPushY(zuvu, other);
    }
}

void GalPlay::CK_ZuvuSpecialDrawFunc(CK_object &zuvu) { draw_object(zuvu); }

void GalPlay::CK_ZuvuJumpDownThink(CK_object &zuvu) { zuvu.clipped = CLIP_normal; }

void GalPlay::CK_ZuvuSetClipped(CK_object &zuvu) { zuvu.clipped = CLIP_normal; }

}  // namespace vedezu
