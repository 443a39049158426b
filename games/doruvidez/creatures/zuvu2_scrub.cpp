// The scrub: crawls around blocks, and carries Zuvu.
// temp1: 0 in the first frame of a direction
#include "games/doruvidez/doru_zuvu2.h"

namespace doru {

void DoruZuvu2::SpawnScrub(int x, int y) {
    _new_object(scrubobj, x, y, S.SCRUBL1SPR, Fn::ScrubWalkLeft, Fn::ScrubContact);
}

// A scrub crawls around blocks, always pressed against them. A wall ahead turns it up onto that wall; where its surface
// ends it creeps around the corner, and when there never was one it falls.
void DoruZuvu2::_scrub_crawl(const Crawl &way) {
    obon.shapenum = way.shape + (ticks16() >> 5 & 1);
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
    if (blocked & way.ahead) {
        change(way.at_wall);
    } else if (!(blocked & way.surface)) {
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

void DoruZuvu2::TouchScrub(Obj &zuvu, Obj &hit) { RideObj(zuvu, hit); }

}  // namespace doru
