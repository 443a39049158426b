// Levels are filled with what their info plane names, and what creatures of several episodes have in common.
#include <cstdlib>

#include "games/doruvidez/doru_acts.h"

namespace doru {

// Who is spawned before the start is found faces Zuvu's place from before the level: the order is part of the levels.
void DoruActs::LoadLevel(int number) {
    ReadLevel(number);
    instructions(int64_t(mapheight) * mapwwide * spawn_scan_per_tile);
    for (int y = 0; y < mapheight; ++y) {
        for (int x = 0; x < mapwwide; ++x) {
            const int code = GETTILE(x, y, 1);
            if (code == 255) {
                objlist[0].x = TILE_TO_GLOBAL(x);
                objlist[0].y = TILE_TO_GLOBAL(y) + PIXEL_TO_GLOBAL(8);
            } else if (code) {
                _spawn(code, x, y);
            }
        }
    }
}

Obj &DoruActs::_new_object(int obclass, int x, int y, int shape, Fn think, Fn contact) {
    Obj &ob = FindFreeObj();
    ob.obclass = obclass;
    ob.x = TILE_TO_GLOBAL(x);
    ob.y = TILE_TO_GLOBAL(y);
    ob.shapenum = shape;
    ob.think = think;
    ob.contact = contact;
    return ob;
}

PObj &DoruActs::_new_machine(int type, Fn think, int32_t x, int32_t y) {
    PObj &pob = FindFreePObj();
    pob.type = type;
    pob.think = think;
    pob.x = x;
    pob.y = y;
    return pob;
}

int DoruActs::_toward_zuvu(const Obj &ob, int speed) const { return ob.x > objlist[0].x ? -speed : speed; }

void DoruActs::_turn_at_walls(int blocked, int speed) {
    if (blocked & BLOCK_RIGHT) obon.xspeed = -speed;
    if (blocked & BLOCK_LEFT) obon.xspeed = speed;
}

// Between a walk and a trot; other speeds stay.
void DoruActs::_change_pace() {
    const int pace = std::abs(obon.xspeed), other = pace == 90 ? 120 : pace == 120 ? 90 : pace;
    obon.xspeed = obon.xspeed < 0 ? -other : other;
}

void DoruActs::_look_around(int shape, int time, int speed, Fn walk) {
    obon.xspeed = 0;
    obon.shapenum = shape + (ticks16() >> 5 & 3);
    obon.temp1 += tics;
    if (obon.temp1 >= time) {
        obon.xspeed = _toward_zuvu(obon, speed);
        obon.think = walk;
    }
    DoGravity();
    MoveObon();
}

bool DoruActs::_fly(int speed) {
    DoGravity();
    const int blocked = MoveObon();
    _turn_at_walls(blocked, speed);
    return blocked & BLOCK_DOWN;
}

void DoruActs::_freeze(Obj &zuvu, const Obj &hit, int time) {
    zuvu.think = Fn::ZuvuFrozen;
    zuvu.xspeed = hit.xspeed;
    zuvu.yspeed = hit.yspeed;
    zuvu.temp1 = time;
}

// In Zuvu 1 he slides on the ice until he melts; later he comes to rest.
void DoruActs::ZuvuFrozen() {
    obon.shapenum = S.ZUVUSICLE1SPR + (ticks16() >> 5 & 1);
    obon.temp1 -= tics;
    if (obon.temp1 < 0) obon.shapenum = S.ZUVUMELTSPR;
    if (obon.temp1 < (episode == 1 ? -50 : -40)) obon.think = Fn::ZuvuWalk;
    if (episode != 1) slow_down(3);
    DoGravity();
    MoveObon();
    PlayerCheckMapBorders();
}

void DoruActs::ExplodeTile(int x, int y, int newtile) {
    PlaySound(SND.SHOTHITSND);
    _new_object(deadobj, x, y, _splash_shape(), Fn::ShotSplash, Fn::NullContact);
    SETTILE(x, y, 0, newtile);
}

// What a message tile says; the prompt stands `prompt_row` rows below the middle. Reading takes no play time.
void DoruActs::_message_window(int width, int height, std::string_view message, int prompt_row) {
    const uint32_t before = timecount;
    CenterWindow(width, height);
    Print(message);
    sy = screencentery + prompt_row;
    PrintC("Press ENTER:");
    ClearKeys();
    while ((Get() & 255) != CHAR_ENTER) {
    }
    RF_ForceRefresh();
    ClearKeys();
    timecount = before;
}

}  // namespace doru
