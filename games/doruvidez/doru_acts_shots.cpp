// Shots and their splashes, creatures that die, and the screen border that flashes over it.
#include "games/doruvidez/doru_acts.h"

namespace doru {

void DoruActs::SpawnPlayerShot(int32_t x, int32_t y) {
    Obj &shot = FindFreeObj();
    shot.obclass = shotobj;
    shot.think = Fn::ShotThink;
    shot.contact = Fn::ShotContact;
    shot.x = x;
    shot.y = y + PIXEL_TO_GLOBAL(9);
    shot.shapenum = S.ZUVUSHOTSPR;
    _launch(shot, lastdir >= 0 ? 400 : -400, x, y);
}

void DoruActs::SpawnEnemyShot(int32_t x, int32_t y, int xspeed) {
    Obj &shot = FindFreeObj();
    shot.obclass = enemyshotobj;
    shot.think = Fn::ShotThink;
    shot.contact = Fn::EnemyShotContact;
    shot.x = x;
    shot.y = y + PIXEL_TO_GLOBAL(episode == 1 ? 5 : 9);
    shot.shapenum = S.TANKSHOTSPR;
    _launch(shot, xspeed, x, y);
}

// A shot that starts inside a wall splashes at once. One that flies right tests the east wall and one that flies left
// the west wall: players know the one-way walls that this lets shots out of, so it stays.
void DoruActs::_launch(Obj &shot, int xspeed, int32_t x, int32_t y) {
    shot.xspeed = xspeed;
    const int column = GLOBAL_TO_TILE(x), row = GLOBAL_TO_TILE(y) + 1;
    if (xspeed >= 0 ? eastwall[GETTILE(column + 1, row, 0)] : westwall[GETTILE(column, row, 0)]) _splash(shot);
}

void DoruActs::_splash(Obj &ob) {
    PlaySound(SND.SHOTHITSND);
    ob.obclass = splashobj;
    ob.think = Fn::ShotSplash;
    ob.temp1 = 0;
    ob.shapenum = _splash_shape();
}

int DoruActs::_splash_shape() { return RndT() > 128 ? S.SHOTSPLASHRSPR : S.SHOTSPLASHLSPR; }

void DoruActs::ShotThink() {
    if (MoveObon()) _splash(obon);
}

void DoruActs::ShotSplash() {
    obon.obclass = deadobj;
    obon.temp1 += tics;
    if (obon.temp1 > 20) obon.obclass = nothing;
}

// The class changes only when ShotSplash runs, so a shot hurts everything that it overlaps in the frame of its hit.
void DoruActs::ShotContact(Obj &ob, Obj &hit) {
    if (hit.obclass == zuvuobj || hit.obclass == deadobj) return;
    _hit_something(ob);
}

void DoruActs::EnemyShotContact(Obj &ob, Obj &hit) {
    if (_shot_passes(hit) || hit.obclass == deadobj) return;
    _hit_something(ob);
}

void DoruActs::_hit_something(Obj &shot) {
    PlaySound(SND.SHOTHITSND);
    shot.think = Fn::ShotSplash;
    shot.contact = Fn::NullContact;
    shot.temp1 = 0;
    shot.shapenum = _splash_shape();
}

// `shapes` death frames from first_shape on, then the corpse falls as the last of them.
void DoruActs::_die(Obj &ob, int first_shape, int shapes, int sound) {
    if (sound) PlaySound(sound);
    ob.temp1 = 0;
    ob.temp2 = shapes;
    ob.shapenum = first_shape;
    ob.contact = Fn::NullContact;
    ob.think = Fn::DyingThink;
}

void DoruActs::DyingThink() {
    obon.obclass = deadobj;
    obon.temp1 += tics;
    if (obon.temp1 > 40) {
        obon.temp1 -= 40;
        ++obon.shapenum;
        if (--obon.temp2 == 1) obon.think = Fn::DeadThink;
    }
    obon.xspeed = 0;
    DoGravity();
    MoveObon();
}

void DoruActs::DeadThink() {
    ++obon.temp1;  // frames, not tics
    DoGravity();
    MoveObon();
}

void DoruActs::_start_border_flash(int type) { _new_machine(type, Fn::BorderFlash, 0, 0); }

// Yellow and the border's own cyan in turn, for two seconds.
void DoruActs::BorderFlash(PObj &pob) {
    pob.temp[1] += tics;
    const bool over = pob.temp[1] > 300;
    vm->card.bios_set_border(!over && (ticks16() >> 6 & 1) ? 14 : 3);
    if (over) pob.type = POBJ_NOTHING;
}

}  // namespace doru
