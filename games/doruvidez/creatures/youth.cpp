// The youth of Zuvu 2 and 3: runs and leaps about, and knocks Zuvu over.
#include "games/doruvidez/doru_acts.h"

namespace doru {

// Runs in YouthWalk until a random leap or a missing floor hands over to YouthJump, which returns
// to running on landing. One shot kills it, and its touch freezes Zuvu.
void DoruActs::SpawnYouth(int x, int y) {
    Obj &ob = _new_object(youthobj, x, y, S.YOUTHLEFT1SPR, Fn::YouthWalk, Fn::YouthContact);
    ob.health = 1;
    ob.xspeed = _toward_zuvu(ob, 250);
}

void DoruActs::YouthWalk() {
    obon.shapenum = (obon.xspeed > 0 ? S.YOUTHRIGHT1SPR : S.YOUTHLEFT1SPR) + (ticks16() >> 4 & 3);
    if (RndT() < 3 * tics) {
        obon.yspeed = -Rnd(400);
        obon.think = Fn::YouthJump;
    }
    DoGravity();
    const int blocked = MoveObon();
    // Gravity has just pressed it down, so a floor would have set this bit; without one it has run
    // off a ledge.
    if (!(blocked & BLOCK_DOWN)) obon.think = Fn::YouthJump;
    _turn_at_walls(blocked, 250);
}

void DoruActs::YouthJump() {
    obon.shapenum = obon.xspeed > 0 ? S.YOUTHRIGHT4SPR : S.YOUTHLEFT4SPR;
    if (_fly(250)) obon.think = Fn::YouthWalk;
}

// In Zuvu 3 other Doruvidez' shots don't harm them.
void DoruActs::YouthContact(Obj &ob, Obj &hit) {
    if (hit.obclass == shotobj || (episode == 2 && hit.obclass == enemyshotobj))
        _die(ob, S.YOUTHDIE1SPR, 2, SND.DORUSCREAMSND);
}

void DoruActs::TouchYouth(Obj &zuvu, Obj &hit) {
    const bool safe = episode == 3 && (cheatmode || ankhtime);
    // A Zuvu already frozen is left alone, so lasting contact can't restart the freeze.
    if (zuvu.think != Fn::ZuvuFrozen && !safe) _freeze(zuvu, hit, 400);
}

}  // namespace doru
