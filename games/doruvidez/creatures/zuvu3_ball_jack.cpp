// What bounces in Zuvu 3: the ball, which carries Zuvu, and the jack, which hurts him.
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

// Ball and jack share one motion: launched diagonally towards Zuvu, they cross the map at a steady
// 400 without gravity, and _bounce turns them at whatever blocks them. Only their sprites and
// their touch differ.
void DoruZuvu3::_spawn_bouncer(int obclass, int x, int y, int shape, Fn think) {
    Obj &ob = _new_object(obclass, x, y, shape, think, Fn::NullContact);
    ob.health = 1;
    ob.xspeed = _toward_zuvu(ob, 400);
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

void DoruZuvu3::_bounce() {
    const int blocked = MoveObon();
    _turn_at_walls(blocked, 400);
    // Each side sets its own sign and leaves the sideways speed alone, so a corner can turn both
    // in one frame.
    if (blocked & BLOCK_DOWN) obon.yspeed = -400;
    if (blocked & BLOCK_UP) obon.yspeed = 400;
}

void DoruZuvu3::TouchBall(Obj &zuvu, Obj &hit) { RideObj(zuvu, hit); }
void DoruZuvu3::TouchJack(Obj &, Obj &) { HurtZuvu(); }

}  // namespace doru
