// Contacts that fit any creature: what happens to Zuvu, and to whoever he shoots.
#include <algorithm>

#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// A stunned creature's user1: tics since its stars moved; user2: their picture, 0 to 2; user3: their sprite; user4: what
// it was.
void GalAct::_stun(CK_object &creature, CK_object &stunner, const CK_action *action) {
    CK_ShotHit(stunner);
    CK_RemoveOtherSprites(creature);
    creature.user1 = creature.user2 = creature.user3 = 0;
    creature.user4 = creature.type;
    CK_SetAction2(creature, action);
    creature.type = int16_t(CT_CLASS(Kind::StunnedCreature));
}

void GalAct::CK_StunCreature(CK_object &creature, CK_object &stunner, const CK_action *action) {
    _stun(creature, stunner, action);
    creature.velY = int16_t(std::max(creature.velY - 24, -48));
}

// user2: how many shots it still takes
bool GalAct::_takes_hit(CK_object &creature, CK_object &shot, int16_t &white) {
    if (--creature.user2 <= 0) return false;
    white = 2;
    creature.visible = true;
    CK_ShotHit(shot);
    return true;
}

void GalAct::CK_DeadlyCol(CK_object & /*obj*/, CK_object &other) {
    if (other.type == CT_Stunner) CK_ShotHit(other);
    if (other.type == CT_Player) CK_KillZuvu();
}

void GalAct::CK_LethalCol(CK_object & /*obj*/, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
}

void GalAct::CK_PushZuvuCol(CK_object &obj, CK_object &other) {
    if (other.type != CT_Player) return;
    const Meanwhile pushed(ck_zuvuIgnoreVertClip, true);
    CK_PhysPushX(other, obj);
}

void GalAct::CK_CarryZuvuCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_PhysPushY(other, obj);
}

}  // namespace vedezu
