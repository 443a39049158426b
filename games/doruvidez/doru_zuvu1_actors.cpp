// The creatures and robots of Zuvu 1.
#include <cstdlib>

#include "games/doruvidez/doru_zuvu1.h"

namespace doru {

// Runs the creatures as small state machines. A spawner makes the object and names its first think
// routine and its contact routine; the think routines then work on obon, choose a frame from the
// tick clock, move it and pass to another state by storing a new obon.think. The temp fields are
// shared scratch whose meaning changes with the state, so a routine that hands over sets them for
// the next one, mostly temp1 as a timer started from 0. Contact routines get their object as an
// argument and answer shots.
void DoruZuvu1::SpawnZiva(int x, int y) {
    Obj &ob = _new_object(zivaobj, x, y, S.ZIVASTAND1SPR, Fn::ZivaWalk, Fn::ZivaContact);
    ob.y += PIXEL_TO_GLOBAL(8);
    ob.xspeed = _toward_zuvu(ob, 60);
}

void DoruZuvu1::ZivaWalk() {
    if (obon.yspeed == 0) {
        // The chance grows with the tics that have passed, so a slow frame rate does not make
        // rarer decisions. The second roll is made only when the first fails.
        if (RndT() < tics) {
            obon.yspeed = -Rnd(128);
        } else if (RndT() < tics) {
            obon.think = Fn::ZivaStand;
            obon.temp1 = 0;
        }
    }
    // The frame changes every 16 ticks: at tick 35 the shift gives 2, an even number and so the
    // first sprite, at tick 50 it gives 3 and the second.
    obon.shapenum = (obon.xspeed > 0 ? S.ZIVARIGHT1SPR : S.ZIVALEFT1SPR) + (ticks16() >> 4 & 1);
    DoGravity();
    _turn_at_walls(MoveObon(), 60);
}

void DoruZuvu1::ZivaStand() { _look_around(S.ZIVASTAND1SPR, 200, 60, Fn::ZivaWalk); }

void DoruZuvu1::ZivaStunned() {
    obon.shapenum = S.ZIVASTUN1SPR + (ticks16() >> 4 & 1);
    obon.temp1 += tics;
    if (obon.temp1 >= 800) {
        // ZivaStand gets the same field, so the 800 ticks of the stun must not be left in it.
        obon.temp1 = 0;
        obon.think = Fn::ZivaStand;
    }
    obon.xspeed = 0;
    DoGravity();
    MoveObon();
}

void DoruZuvu1::ZivaContact(Obj &ob, Obj &hit) {
    if (!_shot_by_anyone(hit)) return;
    _die(ob, S.ZIVACORPSE1SPR, 2, SND.ZIVASCREAMSND);
    ob.yspeed = -80;
}

void DoruZuvu1::SpawnZeru(int x, int y) { _new_object(zeruobj, x, y, S.ZERUSTAND1SPR, Fn::ZeruStand, Fn::ZeruContact); }

// 60 is a walk, 220 a charge, which ends at a wall and leaps over the first gap.
void DoruZuvu1::ZeruWalk() {
    if (obon.yspeed == 0 && std::abs(obon.xspeed) < 220 && RndT() < tics) {
        obon.think = Fn::ZeruStand;
        obon.temp1 = 0;
    }
    obon.shapenum = (obon.xspeed > 0 ? S.ZERURIGHT1SPR : S.ZERULEFT1SPR) + (ticks16() >> 4 & 1);
    DoGravity();
    const int blocked = MoveObon();
    _turn_at_walls(blocked, 60);
    // temp1 marks a leap already made. ZeruStand hands over with 80 or more in it, so a frame on
    // the floor has to clear it before a charge can leap, and the mark then prevents a second leap
    // in the air.
    if (blocked & BLOCK_DOWN) {
        obon.temp1 = 0;
    } else if (std::abs(obon.xspeed) == 220 && !obon.temp1) {
        obon.temp1 = 1;
        obon.yspeed = -200;
    }
}

void DoruZuvu1::ZeruStand() {
    obon.xspeed = 0;
    obon.shapenum = S.ZERUSTAND1SPR + (ticks16() >> 5 & 3);
    obon.temp1 += tics;
    DoGravity();
    MoveObon();
    if (obon.temp1 < 80) return;
    // The heights must be exactly equal, so a Zuvu in mid-jump counts as being elsewhere and draws
    // a walk of 60 instead of a charge.
    const bool same_floor = obon.y + PIXEL_TO_GLOBAL(8) == objlist[0].y;
    obon.xspeed = _toward_zuvu(obon, same_floor ? 220 : 60);
    obon.think = Fn::ZeruWalk;
}

void DoruZuvu1::ZeruContact(Obj &ob, Obj &hit) {
    if (!_shot_by_anyone(hit)) return;
    _die(ob, S.ZERUCORPSE1SPR, 2, SND.ZERUSCREAMSND);
    ob.yspeed = -80;
}

void DoruZuvu1::SpawnDoruvide(int x, int y) {
    Obj &ob = _new_object(doruvideobj, x, y, S.DORUSTAND1SPR, Fn::DoruvideWalk, Fn::DoruvideContact);
    // The hit that finds 0 kills, so 3 means four hits: 3, 2 and 1 are counted down and the fourth
    // is fatal. On level 16 it takes 105.
    ob.health = level == 16 ? 104 : 3;
    ob.xspeed = _toward_zuvu(ob, 90);
}

void DoruZuvu1::DoruvideWalk() {
    obon.shapenum = (obon.xspeed > 0 ? S.DORURIGHT1SPR : S.DORULEFT1SPR) + (ticks16() >> 4 & 3);
    if (RndT() < 2 * tics) {
        obon.yspeed = -Rnd(300);
        obon.think = Fn::DoruvideJump;
    } else if (RndT() < 2 * tics) {
        _change_pace();
    }
    DoGravity();
    _turn_at_walls(MoveObon(), 90);
}

void DoruZuvu1::DoruvideJump() {
    obon.shapenum = obon.xspeed > 0 ? S.DORUJUMPLSPR : S.DORUJUMPRSPR;
    if (!_fly(90)) return;
    obon.think = Fn::DoruvideStand;
    obon.temp1 = 0;
}

// Four frames: the two standing sprites and, after them, the two jumping ones.
void DoruZuvu1::DoruvideStand() { _look_around(S.DORUSTAND1SPR, 80, 90, Fn::DoruvideWalk); }

void DoruZuvu1::DoruvideContact(Obj &ob, Obj &hit) {
    if (!_shot_by_anyone(hit)) return;
    if (ob.health) {
        --ob.health;
        return;
    }
    _die(ob, S.DORUDIE1SPR, 6, SND.DORUSCREAMSND);
    _start_border_flash(POBJ_BORDERFLASH);
}

// Robots set out away from Zuvu when they are left of him, and so always to the right of him otherwise.
void DoruZuvu1::SpawnButler(int x, int y) {
    Obj &ob = _new_object(butlerobj, x, y, S.CANSTAND1SPR, Fn::ButlerWalk, Fn::ButlerContact);
    ob.xspeed = ob.x < objlist[0].x ? -90 : 90;
}

void DoruZuvu1::ButlerWalk() {
    obon.shapenum = (obon.xspeed > 0 ? S.CANLEFT1SPR : S.CANRIGHT1SPR) + (ticks16() >> 5 & 3);
    DoGravity();
    const int blocked = MoveObon();
    const auto turn = [&](int next_speed) {
        obon.temp2 = next_speed;
        obon.think = Fn::ButlerStand;
        obon.temp1 = 0;
        obon.xspeed = 0;
    };
    if (!(blocked & BLOCK_DOWN)) {  // a ledge: back onto the floor
        obon.xmove = -2 * obon.xmove;
        obon.ymove = 0;
        // The argument is evaluated before turn clears xspeed: a butler going at 90 stores -90 in
        // temp2, which ButlerStand takes up after its pause.
        turn(-obon.xspeed);
    }
    if (blocked & BLOCK_RIGHT) turn(-90);  // also at a ledge, where the wall has already stopped it
    if (blocked & BLOCK_LEFT) turn(90);
}

void DoruZuvu1::ButlerStand() {
    obon.temp1 += tics;
    if (obon.temp1 > 50) {
        obon.xspeed = obon.temp2;
        obon.think = Fn::ButlerWalk;
    }
    obon.shapenum = S.CANSTAND1SPR + (ticks16() >> 5 & 1);
    DoGravity();
    MoveObon();
}

void DoruZuvu1::ButlerContact(Obj &ob, Obj &hit) {
    // A shot does no harm; it restarts the pause of a standing butler. A walking one does not read
    // temp1.
    if (hit.obclass == shotobj) ob.temp1 = 0;
}

void DoruZuvu1::SpawnTank(int x, int y) {
    Obj &ob = _new_object(tankobj, x, y, S.TANKSTAND1SPR, Fn::TankFall, Fn::TankContact);
    ob.y += PIXEL_TO_GLOBAL(8);
    ob.xspeed = ob.x < objlist[0].x ? -90 : 90;
}

void DoruZuvu1::TankFall() {
    DoGravity();
    if (MoveObon() & BLOCK_DOWN) obon.think = Fn::TankMove;
}

// Gravity only feels for the floor: a tank that moves never falls.
void DoruZuvu1::TankMove() {
    // Noted before a decision to fire clears xspeed, as the ledge below still needs the direction.
    const bool faces_right = obon.xspeed > 0;
    obon.shapenum = (faces_right ? S.TANKLEFT1SPR : S.TANKRIGHT1SPR) + (ticks16() >> 3 & 3);
    if (RndT() < tics) {
        obon.think = Fn::TankFire;
        obon.temp1 = obon.temp2 = 0;
        obon.temp3 = obon.xspeed;
        obon.xspeed = 0;
    }
    DoGravity();
    const int blocked = MoveObon();
    obon.ymove = obon.yspeed = 0;
    const auto turn = [&](int next_speed) {
        obon.temp2 = next_speed;
        obon.think = Fn::TankStand;
        obon.temp1 = 0;
        obon.xspeed = 0;
    };
    if (!(blocked & BLOCK_DOWN)) {
        obon.xmove = (faces_right ? -180 : 180) * tics;
        turn(faces_right ? -90 : 90);
    } else if (blocked & BLOCK_RIGHT) {
        turn(-90);
    } else if (blocked & BLOCK_LEFT) {
        turn(90);
    }
}

void DoruZuvu1::TankStand() {
    obon.temp1 += tics;
    obon.shapenum = S.TANKSTAND1SPR + (ticks16() >> 4 & 1);
    if (obon.temp1 > 50) {
        obon.xspeed = obon.temp2;
        obon.think = Fn::TankMove;
    }
}

// Fires once after 80 ticks, with temp2 as the mark and temp3 as the direction saved by TankMove:
// -90 gives a shot at -350. After 120 ticks temp2 changes its meaning to the speed that TankStand
// will set.
void DoruZuvu1::TankFire() {
    obon.temp1 += tics;
    if (obon.temp1 > 80 && !obon.temp2) {
        obon.temp2 = 1;
        PlaySound(SND.TANKFIRESND);
        SpawnEnemyShot(obon.x, obon.y, obon.temp3 < 0 ? -350 : 350);
    }
    if (obon.temp1 > 120) {
        obon.temp2 = _toward_zuvu(obon, 90);
        obon.temp1 = 0;
        obon.think = Fn::TankStand;
    }
}

}  // namespace doru
