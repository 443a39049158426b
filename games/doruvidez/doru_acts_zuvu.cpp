// Zuvu's own states: walking, crouching, jumping, the pogo stick, shooting, leaving the level, dying. Each is the think
// of slot 0 and works on the working copy.
// temp1: how long he has crouched, shot, stood on the stick or been dead; temp2: the jump's force, whether he has shot, or
// his speed before the stick came down; temp3: his speed after the crouch; temp4: not 0 on a platform
#include <algorithm>

#include "games/doruvidez/doru_acts.h"

namespace doru {

void DoruActs::_start_jump() {
    obon.temp3 = obon.xspeed;
    obon.xspeed = 0;
    obon.temp1 = obon.temp2 = 0;
    obon.baseshape = lastdir >= 0 ? S.ZUVUJUMPR1SPR : S.ZUVUJUMPL1SPR;
    obon.think = Fn::ZuvuStartJump;
}

void DoruActs::_start_shoot() {
    obon.think = Fn::ZuvuShoot;
    obon.temp1 = obon.temp2 = 0;
    obon.xmove = 0;
    obon.shapenum = lastdir > 0 ? S.ZUVUSHOOTRSPR : S.ZUVUSHOOTLSPR;
}

// 1: normal; 2: slippery; 3: a slide without control. The rightmost special tile under him counts.
int DoruActs::_floor_kind() const {
    int kind = 1;
    if (obon.temp4) return kind;  // on a platform
    const int row = GLOBAL_TO_TILE(obon.bottom) + 1;
    for (int x = GLOBAL_TO_TILE(obon.left); x <= GLOBAL_TO_TILE(obon.right); ++x)
        if (const int wall = northwall[GETTILE(x, row, 0)]; wall > 1) kind = wall;
    return kind;
}

// Against his speed the direction counts as none for the rest of the frame, so that friction helps him turn.
int DoruActs::_steer(int acceleration) {
    if (points_right(ctrl.dir)) {
        AccelerateX(acceleration);
        if (obon.xspeed < 0) return nodir;
    } else if (points_left(ctrl.dir)) {
        AccelerateX(-acceleration);
        if (obon.xspeed > 0) return nodir;
    }
    return ctrl.dir;
}

void DoruActs::_bump_sound(int blocked) {
    if ((blocked & (BLOCK_LEFT | BLOCK_RIGHT)) && (ticks16() >> 4 & 1)) PlaySound(SND.ZUVUBLOKSND);
}

void DoruActs::ZuvuWalk() {
    const int floor = _floor_kind();
    if (ctrl.button1) _start_jump();
    const int dir = floor < 3 ? _steer(2) : ctrl.dir;
    if (floor == 1 && dir == nodir) slow_down(3);
    if (floor == 3 && lastdir) obon.xspeed = lastdir > 0 ? 180 : -180;

    if (!obon.xspeed) {
        obon.shapenum = lastdir >= 0 ? S.ZUVUWALKR1SPR : S.ZUVUWALKL1SPR;
    } else {
        const int step = floor < 3 ? ticks16() >> 4 & 3 : 0;
        obon.shapenum = (obon.xspeed > 0 ? S.ZUVUWALKR1SPR : S.ZUVUWALKL1SPR) + step;
        lastdir = obon.xspeed;
        if (floor < 3 && (ticks16() >> 4 & 1)) PlaySound(ticks16() >> 5 & 1 ? SND.ZUVUWLK2SND : SND.ZUVUWALKSND);
    }

    DoGravity();
    const int blocked = MoveObon();
    PlayerCheckMapBorders();
    _bump_sound(blocked);
    if (!(blocked & BLOCK_DOWN) && !obon.temp4) {
        obon.think = Fn::ZuvuJump;
        PlaySound(SND.PLUMMETSND);
        return;
    }

    // The crouch starts again after the move: it takes over the speed gained in this frame, not the one from before.
    if (ctrl.button1) _start_jump();
    if (_pressed2()) {
        if (buttontouched) {
            ToggleSwitch();
        } else {
            obon.temp1 = 0;
            obon.temp2 = obon.xspeed;
            obon.xspeed = 0;  // also without the stick: the press stops him
            if (gamestate.gotPogo) obon.think = Fn::ZuvuPogoGround;
        }
    }
    if (_pressed1() && _pressed2()) _start_shoot();
    if (obon.temp4) --obon.temp4;
}

// The longer jump is held in the crouch, the higher he jumps.
void DoruActs::ZuvuStartJump() {
    obon.shapenum = obon.baseshape + obon.temp1 / 6;
    if (ctrl.button1)
        obon.temp2 += 6 * tics;
    else if (obon.temp1 < 12)
        obon.temp1 = 24 - obon.temp1;  // a short press shortens the crouch
    if (points_right(ctrl.dir))
        obon.temp3 = std::min(obon.temp3 + 2 * tics, 120);
    else if (points_left(ctrl.dir))
        obon.temp3 = std::max(obon.temp3 - 2 * tics, -120);
    obon.xspeed = 0;
    obon.temp1 += tics;
    if (obon.temp1 >= 36) {
        obon.think = Fn::ZuvuJump;
        obon.yspeed -= obon.temp2;
        obon.xspeed = obon.temp3;
        PlaySound(SND.ZUVUJUMPSND);
    }
    DoGravity();
    MoveObon();
    PlayerCheckMapBorders();
    if (ctrl.button1 && ctrl.button2) _start_shoot();
}

void DoruActs::ZuvuJump() {
    if (_steer(2) == nodir) slow_down(1);
    obon.shapenum = lastdir > 0 ? S.ZUVUJUMPR6SPR : S.ZUVUJUMPL6SPR;
    if (obon.xspeed) lastdir = obon.xspeed;
    DoGravity();
    const int blocked = MoveObon();
    _bump_sound(blocked);
    if (blocked & BLOCK_DOWN) {
        obon.think = Fn::ZuvuWalk;
        PlaySound(SND.ZUVULANDSND);
        return;
    }
    if (blocked & BLOCK_UP) PlaySound(SND.BUMPHEADSND);
    PlayerCheckMapBorders();
    if (_pressed2()) {
        if (buttontouched)
            ToggleSwitch();
        else if (gamestate.gotPogo)
            obon.think = Fn::ZuvuPogoAir;
    }
    if (_pressed1() && _pressed2()) _start_shoot();
}

void DoruActs::ZuvuShoot() {
    obon.temp1 += tics;
    if (!obon.temp2 && obon.temp1 > 1) {
        if (gamestate.ammo) {
            PlaySound(SND.ZUVUFIRESND);
            if (!cheat_infiniteAmmo) --gamestate.ammo;
            SpawnPlayerShot(obon.x, obon.y);
        } else {
            PlaySound(SND.GUNCLICKSND);
        }
        obon.temp2 = 1;  // one shot each time
    }
    if (obon.temp1 > 30 && !ctrl.button1 && !ctrl.button2) obon.think = Fn::ZuvuWalk;
    slow_down(1);
    DoGravity();
    MoveObon();
    PlayerCheckMapBorders();
}

void DoruActs::ZuvuPogoAir() {
    ctrl = ControlPlayer(1);  // the pogo answers to this instant, not to the start of the frame
    _steer(1);
    if (ctrl.button1 && obon.yspeed < 0) AccelerateY(200, -1);
    if (ctrl.button1 && (cheatmode || cheat_jump)) obon.yspeed = -200;
    if (obon.xspeed) lastdir = obon.xspeed;
    obon.baseshape = obon.shapenum = lastdir >= 0 ? S.ZUVUPOGOR1SPR : S.ZUVUPOGOL1SPR;
    DoGravity();
    const int blocked = MoveObon();
    _bump_sound(blocked);
    if (blocked & BLOCK_DOWN) {
        obon.think = Fn::ZuvuPogoGround;
        obon.temp1 = 0;
        obon.temp2 = obon.xspeed;
        obon.xspeed = 0;
    }
    if (blocked & BLOCK_UP) PlaySound(SND.BUMPHEADSND);
    PlayerCheckMapBorders();
    if (_pressed2()) {
        if (buttontouched)
            ToggleSwitch();
        else
            obon.think = Fn::ZuvuJump;
    }
    if (ctrl.button1 && ctrl.button2) _start_shoot();
    if (obon.temp4) --obon.temp4;
}

void DoruActs::ZuvuPogoGround() {
    obon.xmove = obon.xspeed = 0;
    obon.shapenum = obon.baseshape + 1;
    obon.temp1 += tics;
    if (obon.temp1 > 22) {
        obon.think = Fn::ZuvuPogoAir;
        obon.yspeed -= 200;
        obon.xspeed = obon.temp2;
        PlaySound(SND.ZUVUJUMPSND);
    }
    if (_pressed2()) obon.think = Fn::ZuvuWalk;
    if (ctrl.button1 && ctrl.button2) _start_shoot();
    MoveObon();
    obon.temp4 = 0;
}

// He walks out behind the door frame, whose right side is drawn over him. temp1 and temp2 are its column and row.
void DoruActs::ZuvuExit() {
    obon.xmove = 60 * tics;
    obon.shapenum = S.ZUVUWALKR1SPR + (ticks16() >> 4 & 3);
    lastdir = obon.xspeed;
    const int frame = episode == 3 ? 257 : 160, beyond = episode == 3 ? 246 : 143;
    for (int row = 0; row < 2; ++row) {
        const int32_t y = TILE_TO_GLOBAL(obon.temp2 + row);
        RF_PlaceTile(TILE_TO_GLOBAL(obon.temp1), y, frame);
        RF_PlaceTile(TILE_TO_GLOBAL(obon.temp1 + 1), y, beyond);
    }
    if (obon.x >= TILE_TO_GLOBAL(obon.temp1)) {
        obon.obclass = nothing;
        LevelDone = ex_completed;
    }
}

// He lies still, then flies up through everything; the level ends when he has left the view.
void DoruActs::ZuvuDead() {
    obon.temp1 += tics;
    if (obon.temp1 >= 200) {
        obon.temp1 = -999;
        obon.xspeed = RndT() - 128;
        obon.yspeed = -400;
    }
    obon.shapenum = S.ZUVUISDEAD1SPR + (ticks16() >> 4 & 1);
    obon.xmove = s16(obon.xspeed * tics);
    obon.ymove = s16(obon.yspeed * tics);
    if (obon.bottom < originy) obon.obclass = nothing;
}

void DoruActs::HurtZuvu() {
    if (!cheatmode && !ankhtime) _strike_down(objlist[0]);
}

void DoruActs::KillZuvu() { _strike_down(obon); }

void DoruActs::_strike_down(Obj &zuvu) {
    zuvu.think = Fn::ZuvuDead;
    zuvu.contact = Fn::NullContact;
    zuvu.y += PIXEL_TO_GLOBAL(8);
    zuvu.xspeed = zuvu.yspeed = 0;
    zuvu.temp1 = 0;
    zuvu.shapenum = S.ZUVUISDEAD1SPR;
    PlaySound(SND.ZUVUDIESND);
}

// Looks at where he stands before this frame's move.
void DoruActs::PlayerCheckMapBorders() {
    const auto hold_x = [&](int32_t x) { obon.xspeed = obon.xmove = 0, obon.x = x; };
    if (obon.x < originxmin + 8)
        hold_x(originxmin + 8);
    else if (obon.x > playerxmax)
        hold_x(playerxmax);

    if (obon.y < originymin) {
        obon.yspeed = obon.ymove = 0;
        obon.y = originymin;
    } else if (obon.y > playerymax) {
        PlaySound(SND.PLUMMETSND);
        WaitEndSound();
        KillZuvu();
    }
}

}  // namespace doru
