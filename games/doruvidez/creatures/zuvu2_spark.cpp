// The Tuvazus Ray machine, and the spark at its heart.
#include "games/doruvidez/doru_zuvu2.h"

namespace doru {

void DoruZuvu2::SpawnSpark(int x, int y) { _new_object(sparkobj, x, y, S.SPARK1SPR, Fn::SparkThink, Fn::SparkContact); }

void DoruZuvu2::SparkThink() {
    obon.shapenum = S.SPARK1SPR + (ticks16() >> 3 & 3);
    _turn_at_walls(MoveObon(), 75);
}

void DoruZuvu2::TouchSpark(Obj &, Obj &) {}

// Touching the spark already saves the city, as players know; shooting it takes the machine apart as well.
void DoruZuvu2::SparkContact(Obj &ob, Obj &hit) {
    if (const int city = _city_of(level); city >= 0) gamestate.citySaved[city] = 1;
    if (hit.obclass != shotobj) return;
    ob.obclass = nothing;
    GivePoints(10000);
    _new_machine(POBJ_TUVAZUSEXPLOSION, Fn::TuvazusExplode, GLOBAL_TO_TILE(ob.x), GLOBAL_TO_TILE(ob.y));
    _start_border_flash(POBJ_BORDERFLASH2);
}

// A stage every 40 tics. temp: timer, stage.
void DoruZuvu2::TuvazusExplode(PObj &pob) {
    pob.temp[1] += tics;
    if (pob.temp[1] < 40) return;
    pob.temp[1] -= 40;
    const int stage = ++pob.temp[2], x = pob.x, y = pob.y;
    switch (stage) {
        case 1:
            for (int dx = -1; dx <= 1; ++dx) {
                SETTILE(x + dx, y - 1, 0, 143);
                SETTILE(x + dx, y, 0, 547 + dx);
            }
            SETTILE(x - 3, y + 4, 0, 506);
            break;
        case 2: ExplodeTile(x - 2, y, 492); break;
        case 3: ExplodeTile(x + 2, y, 492); break;
        case 4:
        case 5:
        case 6: ExplodeTile(x, y + stage - 1, 505); break;
        case 7:
        case 8:
        case 9:
        case 10:
            for (int dy = 3; dy <= 5; ++dy) ExplodeTile(x + stage - 4, y + dy, 549);
            break;
        case 11:
            for (int dy = 2; dy <= 4; ++dy)
                for (int dx = -7; dx <= -5; ++dx) SETTILE(x + dx, y + dy, 0, 533);
            pob.type = POBJ_NOTHING;
    }
}

}  // namespace doru
