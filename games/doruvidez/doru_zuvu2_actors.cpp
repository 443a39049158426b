// The elite Doruvide and the scrub of Zuvu 2. Grunts and youths are in doru_acts_creatures.cpp.
#include "games/doruvidez/doru_zuvu2.h"

namespace doru {

// Drives two creatures as state machines whose state is the think function. The elite walks,
// shoots and jumps, with temp1 and temp2 as the timer and shot flag of EliteShoot. The scrub has
// four crawl directions that share _scrub_crawl, plus a fall; there temp1 tells whether the first
// frame of a direction has run, so each change of direction must clear it.
void DoruZuvu2::SpawnElite(int x, int y) {
    Obj &ob = _new_object(eliteobj, x, y, S.ELITELEFT1SPR, Fn::EliteWalk, Fn::EliteContact);
    ob.health = 2;
    ob.xspeed = _toward_zuvu(ob, 100);
}

void DoruZuvu2::EliteWalk() {
    obon.shapenum = (obon.xspeed > 0 ? S.ELITERIGHT1SPR : S.ELITELEFT1SPR) + (ticks16() >> 4 & 3);
    // Comparing with 2 * tics makes a long frame likelier to act, which evens out the frame rate.
    // Without light the jump is ruled out and the next choice gets its own roll.
    if (RndT() < 2 * tics && lightson) {
        obon.yspeed = -Rnd(300);
        obon.think = Fn::EliteJump;
    } else if (RndT() < 2 * tics) {
        const bool same_floor = obon.y + PIXEL_TO_GLOBAL(8) == objlist[0].y;
        obon.xspeed = _toward_zuvu(obon, same_floor ? 200 : 100);
    } else if (RndT() < 2 * tics) {
        obon.think = Fn::EliteShoot;
        obon.temp1 = obon.temp2 = 0;
    }
    DoGravity();
    const int blocked = MoveObon();
    _turn_at_walls(blocked, 100);
    // Comes after the choices above, so without ground underfoot the jump state replaces even a
    // shot just chosen.
    if (!(blocked & BLOCK_DOWN)) obon.think = Fn::EliteJump;
}

void DoruZuvu2::EliteShoot() {
    obon.shapenum = obon.xspeed < 0 ? S.ELITEFIRELSPR : S.ELITEFIRERSPR;
    obon.temp1 += tics;
    // Tics can skip past 30, hence >= and the temp2 flag: one shot leaves in the first frame from
    // 30 on, and the walk resumes after 50.
    if (obon.temp1 >= 30 && !obon.temp2) {
        obon.temp2 = 1;
        PlaySound(SND.TANKFIRESND);
        SpawnEnemyShot(obon.x, obon.y - PIXGLOBAL, obon.xspeed < 0 ? -350 : 350);
    }
    if (obon.temp1 > 50) obon.think = Fn::EliteWalk;
}

void DoruZuvu2::EliteJump() {
    obon.shapenum = obon.xspeed > 0 ? S.ELITEJUMPLSPR : S.ELITEJUMPRSPR;
    if (_fly(100)) obon.think = Fn::EliteWalk;
}

void DoruZuvu2::EliteContact(Obj &ob, Obj &hit) {
    if (hit.obclass != shotobj) return;
    // Health is counted down to 0 first, so a health of 2 means that the third shot kills.
    if (ob.health > 0)
        --ob.health;
    else
        _die(ob, S.ELITEDIE1SPR, 2, SND.DORUSCREAMSND);
}

void DoruZuvu2::SpawnScrub(int x, int y) {
    _new_object(scrubobj, x, y, S.SCRUBL1SPR, Fn::ScrubWalkLeft, Fn::ScrubContact);
}

// A scrub crawls around blocks, always pressed against them. A wall ahead turns it up onto that wall; where its surface
// ends it creeps around the corner, and when there never was one it falls.
void DoruZuvu2::_scrub_crawl(const Crawl &way) {
    obon.shapenum = way.shape + (ticks16() >> 5 & 1);
    // The speed points both along the surface and into it, so MoveObon keeps reporting way.surface
    // while there is something to cling to.
    obon.xspeed = way.xspeed;
    obon.yspeed = way.yspeed;
    const bool first_frame = !obon.temp1;
    const auto toward_surface = [&](int pixels) {
        obon.xmove += way.surface_x * pixels * PIXGLOBAL;
        obon.ymove += way.surface_y * pixels * PIXGLOBAL;
    };
    if (first_frame) toward_surface(4);
    obon.temp1 = 1;
    const int blocked = MoveObon();
    const auto change = [&](Fn think) {
        obon.think = think;
        obon.temp1 = 0;
    };
    // Tested first: in an inner corner both bits are set, and the wall ahead has to win. Going
    // left, a wall leads to ScrubWalkUp, the end of the floor to ScrubWalkDown with the block now
    // on its right.
    if (blocked & way.ahead) {
        change(way.at_wall);
    } else if (!(blocked & way.surface)) {
        // Even the push of 4 pixels found no surface, so there is no corner to creep around.
        if (first_frame) return change(Fn::ScrubFall);
        toward_surface(1);
        change(way.around_corner);
    }
}

void DoruZuvu2::ScrubWalkLeft() {
    _scrub_crawl({S.SCRUBL1SPR, -80, 80, 0, 1, BLOCK_LEFT, Fn::ScrubWalkUp, BLOCK_DOWN, Fn::ScrubWalkDown});
}
void DoruZuvu2::ScrubWalkDown() {
    _scrub_crawl({S.SCRUBD1SPR, 80, 80, 1, 0, BLOCK_DOWN, Fn::ScrubWalkLeft, BLOCK_RIGHT, Fn::ScrubWalkRight});
}
void DoruZuvu2::ScrubWalkRight() {
    _scrub_crawl({S.SCRUBR1SPR, 80, -80, 0, -1, BLOCK_RIGHT, Fn::ScrubWalkDown, BLOCK_UP, Fn::ScrubWalkUp});
}
void DoruZuvu2::ScrubWalkUp() {
    _scrub_crawl({S.SCRUBU1SPR, -80, -80, -1, 0, BLOCK_UP, Fn::ScrubWalkRight, BLOCK_LEFT, Fn::ScrubWalkLeft});
}

void DoruZuvu2::ScrubFall() {
    obon.shapenum = S.SCRUBL1SPR + (ticks16() >> 5 & 1);
    obon.xspeed = 0;
    DoGravity();
    if (!(MoveObon() & BLOCK_DOWN)) return;
    obon.think = Fn::ScrubWalkLeft;
    obon.temp1 = 0;
}

void DoruZuvu2::ScrubContact(Obj &ob, Obj &hit) {
    if (_shot_by_anyone(hit)) _die(ob, S.SCRUBSHOTSPR, 2, 0);
}

}  // namespace doru
