// What jumps, runs, bounces and slides in Zuvu 3: ninja, foob, ball, jack, platforms, and turrets with their shots.
#include <cstdlib>

#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

// Spawns and drives creatures and platforms whose behaviour is the think function they hold at the
// moment; a think changes state by storing another one. The usual think picks a shape from the
// clock, calls MoveObon and answers the blocked sides it reports. objlist[0] is Zuvu, whom ninjas
// face and bouncers aim at. Turrets are pobjs instead: they stay put and create shots as ordinary
// objects.
void DoruZuvu3::SpawnNinja(int x, int y) {
    Obj &ob = _new_object(ninjaobj, x, y, S.NINJAL1SPR, Fn::NinjaStand, Fn::NinjaContact);
    ob.health = 3;
    ob.xspeed = _toward_zuvu(ob, 1);
}

void DoruZuvu3::NinjaStand() {
    const bool right = obon.x < objlist[0].x;
    // He doesn't move while standing; this is the speed that NinjaJump will use.
    obon.xspeed = right ? 250 : -250;
    obon.shapenum = (right ? S.NINJAR1SPR : S.NINJAL1SPR) + (ticks16() >> 5 & 1);
    if (std::abs(obon.y - objlist[0].y) > TILE_TO_GLOBAL(5)) return;
    // The threshold grows with the tics of the frame, so the chance over time hardly depends on
    // the frame rate.
    if (RndT() < 3 * tics) {
        obon.yspeed = -Rnd(350);
        obon.think = Fn::NinjaJump;
    }
}

void DoruZuvu3::NinjaJump() {
    obon.shapenum = obon.xspeed > 0 ? S.NINJAJUMPRSPR : S.NINJAJUMPLSPR;
    DoGravity();
    if (MoveObon() & BLOCK_DOWN) obon.think = Fn::NinjaStand;
}

void DoruZuvu3::NinjaContact(Obj &ob, Obj &hit) {
    if (hit.obclass != shotobj) return;
    // Tested before it is lowered: with health 3 he survives three shots and dies of the fourth.
    if (ob.health)
        --ob.health;
    else
        _die(ob, S.NINJADIE1SPR, 2, SND.DORUSCREAMSND);
}

void DoruZuvu3::SpawnFoob(int x, int y) {
    Obj &ob = _new_object(foobobj, x, y, S.FOOBL1SPR, Fn::FoobWalk, Fn::FoobContact);
    ob.health = 1;
    ob.xspeed = _toward_zuvu(ob, 50);
}

void DoruZuvu3::FoobWalk() {
    obon.shapenum = (obon.xspeed > 0 ? S.FOOBR1SPR : S.FOOBL1SPR) + (ticks16() >> 5 & 1);
    const int tx = GLOBAL_TO_TILE(obon.x), ty = GLOBAL_TO_TILE(obon.y);
    // RndT is drawn before the last comparison, and not at all when an earlier one fails. Another
    // order would change the random numbers that everybody after it gets.
    if (tx > ox && ty > oy && tx < ox + 19 && RndT() < 2 * tics && ty < oy + 12) {  // it sees Zuvu
        obon.temp1 = 0;
        obon.think = Fn::FoobYell;
        PlaySound(SND.ZIVASCREAMSND);
    }
    DoGravity();
    _turn_at_walls(MoveObon(), 50);
}

void DoruZuvu3::FoobYell() {
    obon.shapenum = S.FOOBYELL1SPR + (ticks16() / 10 & 1);
    obon.temp1 += tics;
    if (obon.temp1 <= 24) return;
    // The minus reverses the direction that _toward_zuvu gives.
    obon.xspeed = -_toward_zuvu(obon, 250);
    obon.think = Fn::FoobRun;
}

void DoruZuvu3::FoobRun() {
    obon.shapenum = (obon.xspeed > 0 ? S.FOOBR1SPR : S.FOOBL1SPR) + (ticks16() >> 3 & 1);
    DoGravity();
    const int blocked = MoveObon();
    if (blocked & BLOCK_LEFT)
        obon.xspeed = -1;  // it stays pressed against the wall
    else if (blocked & BLOCK_RIGHT)
        obon.xspeed = 1;
}

void DoruZuvu3::FoobContact(Obj &ob, Obj &hit) {
    if (hit.obclass == zuvuobj || _shot_by_anyone(hit)) _die(ob, S.FOOBDIE1SPR, 3, SND.ZIVASCREAMSND);
}

void DoruZuvu3::_spawn_bouncer(int obclass, int x, int y, int shape, Fn think) {
    Obj &ob = _new_object(obclass, x, y, shape, think, Fn::NullContact);
    ob.health = 1;
    ob.xspeed = _toward_zuvu(ob, 400);
    // Negative is up. At equal height it starts downwards.
    ob.yspeed = ob.y > objlist[0].y ? -400 : 400;
}

void DoruZuvu3::SpawnBall(int x, int y) { _spawn_bouncer(ballobj, x, y, S.BALLSPR, Fn::BallThink); }
void DoruZuvu3::SpawnJack(int x, int y) { _spawn_bouncer(jackobj, x, y, S.JACK1SPR, Fn::JackThink); }

void DoruZuvu3::BallThink() {
    obon.shapenum = S.BALLSPR;
    _bounce();
}

void DoruZuvu3::JackThink() {
    obon.shapenum = S.JACK1SPR + (ticks16() >> 3 & 3);
    _bounce();
}

// There is no gravity here, so both speeds keep the size 400 and just their signs change.
void DoruZuvu3::_bounce() {
    const int blocked = MoveObon();
    _turn_at_walls(blocked, 400);
    if (blocked & BLOCK_DOWN) obon.yspeed = -400;
    if (blocked & BLOCK_UP) obon.yspeed = 400;
}

void DoruZuvu3::SpawnPlatform(int x, int y, bool sideways) {
    Obj &ob = _new_object(platformobj, x, y, S.PLATFORM1SPR, Fn::PlatformThink, Fn::NullContact);
    if (sideways) {
        ob.y -= PIXEL_TO_GLOBAL(4);
        ob.xspeed = 75;
    } else {
        ob.yspeed = 75;
    }
}

// They rest at both sides and at the top, but turn up from the floor at once. temp2, temp3: the speeds after the rest.
void DoruZuvu3::PlatformThink() {
    obon.shapenum = S.PLATFORM1SPR + (ticks16() >> 5 & 1);
    const int blocked = MoveObon();
    // Parks the speeds to come and hands over to PlatformTurn. At a right wall temp2 becomes -75
    // and temp3 0, and after more than 75 tics it slides left.
    const auto rest = [this](int next_xspeed, int next_yspeed) {
        obon.temp2 = next_xspeed;
        obon.temp3 = next_yspeed;
        obon.temp1 = 0;
        obon.think = Fn::PlatformTurn;
    };
    if (blocked & (BLOCK_LEFT | BLOCK_RIGHT)) {
        obon.xspeed = 0;
        rest(blocked & BLOCK_LEFT ? 75 : -75, 0);
    }
    if (blocked & BLOCK_UP) {
        obon.yspeed = 0;
        rest(0, 75);
    } else if (blocked & BLOCK_DOWN) {
        obon.yspeed = -75;
    }
}

void DoruZuvu3::PlatformTurn() {
    obon.temp1 += tics;
    if (obon.temp1 <= 75) return;
    obon.xspeed = obon.temp2;
    obon.yspeed = obon.temp3;
    obon.think = Fn::PlatformThink;
}

void DoruZuvu3::SpawnTurret(int x, int y, Fn think) {
    // Kept in global units, unlike the arms and feet, because the shot copies its place straight
    // from here.
    _new_machine(POBJ_TURRET, think, TILE_TO_GLOBAL(x), TILE_TO_GLOBAL(y));
}

// A shot every 400 tics. It has no contact of its own and flies on through what it hits.
Obj *DoruZuvu3::_turret_shot(PObj &pob, int shape) {
    pob.temp[1] += tics;
    // Null in the frames without a shot, so both callers must test before they set speed and
    // offset.
    if (pob.temp[1] < 400) return nullptr;
    pob.temp[1] -= 400;
    PlaySound(SND.TANKFIRESND);
    Obj &shot = _new_object(enemyshotobj, 0, 0, shape, Fn::TankShotThink, Fn::NullContact);
    // The place is set afterwards, as pob.x and pob.y are global units already and not tiles.
    shot.x = pob.x;
    shot.y = pob.y;
    return &shot;
}

void DoruZuvu3::TurretEThink(PObj &pob) {
    Obj *shot = _turret_shot(pob, S.TANKSHOTSPR);
    if (!shot) return;
    shot->xspeed = 400;
    shot->y += PIXEL_TO_GLOBAL(3);
}

void DoruZuvu3::TurretSThink(PObj &pob) {
    Obj *shot = _turret_shot(pob, S.VTANKSHOTSPR);
    if (!shot) return;
    shot->yspeed = 400;
    shot->x += PIXEL_TO_GLOBAL(4);
}

void DoruZuvu3::TankShotThink() { ShotThink(); }

}  // namespace doru
