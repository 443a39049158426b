// Flower power, and the Dadivo bombs of King Duravi Zirid's level.
//
// temp1: the kind of item that it becomes; temp2: the direction in which it was thrown, then tics on the floor. Once it has
// met a wall or floor it is an item: Zuvu can take it back, but it still turns enemies into flowers.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

static constexpr int SPDPOWERUP = -64, SPDPOWER = 64, SPDPOWERY = -20;
static constexpr int POWERCOUNT = 50;                  // tics that it blinks on the floor
static constexpr int FLOWER_KIND = 8, BOMB_KIND = 10;  // of items

objtype *DreamsGame::ThrowPower(int x, int y, int dir) {
    const bool bomb = mapon == DADIVOS_LEVEL;
    if (bomb ? !gamestate.dadivobombs : !gamestate.flowerpowers && !cheat_infiniteAmmo) {
        SD_PlaySound(NOWAYSND);
        return nullptr;
    }
    SD_PlaySound(bomb ? THROWBOMBSND : THROWSND);
    if (bomb)
        --gamestate.bombsthislevel, --gamestate.dadivobombs;
    else if (!cheat_infiniteAmmo)
        --gamestate.flowerpowers;

    objtype &ob = GetNewObj(true);
    ob.obclass = powerobj;
    ob.temp1 = bomb ? BOMB_KIND : FLOWER_KIND, ob.temp2 = int16_t(dir);
    ob.x = u16(x), ob.y = u16(y);
    ob.ydir = -1;
    switch (dir) {
        case dir_North: ob.xspeed = 0, ob.yspeed = SPDPOWERUP; break;
        case dir_East: ob.xspeed = SPDPOWER, ob.yspeed = SPDPOWERY; break;
        case dir_South: ob.xspeed = 0, ob.yspeed = SPDPOWER; break;
        case dir_West: ob.xspeed = -SPDPOWER, ob.yspeed = SPDPOWERY; break;
        default: Quit("ThrowPower: Bad dir!");
    }
    ob.active = removable;
    NewState(ob, bomb ? s_dadivobomb1 : s_flowerpower1);
    return &ob;
}

void DreamsGame::PowerCount(objtype &ob) {
    ob.temp2 = int16_t(ob.temp2 + tics);
    if (ob.temp2 > POWERCOUNT) RemoveObj(ob);
}

void DreamsGame::PowerContact(objtype &ob, objtype &hit) {
    switch (hit.obclass) {
        case broccoobj:
        case tomatobj:
        case carrotobj:
        case celeryobj:
        case asparobj:
        case taterobj:
        case frenchyobj:
        case squashobj:
        case apelobj:
        case peapodobj:
        case peabrainobj:
            ChangeToFlower(hit);
            RemoveObj(ob);
            break;
        case dadivoobj:
            if (--hit.temp4 <= 0) {
                GivePoints(50000), GivePoints(50000);  // each of them may give a life
                hit.obclass = inertobj;
                ChangeState(hit, s_dadivodie);
                hit.temp1 = 0;
            }
            SD_PlaySound(BOMBBOOMSND);
            ChangeState(ob, s_bombexplode);
            break;
        default: break;
    }
}

// Thrown up, it flies through ceilings that can be passed, and thrown down through such floors.
void DreamsGame::PowerReact(objtype &ob) {
    constexpr int THROUGH = 2 * PIXGLOBAL;
    const auto line_up = [&] {
        ob.xspeed = 0;
        ob.x = u16(ob.tilemidx * TILEGLOBAL + 4 * PIXGLOBAL);
    };
    _draw(ob, ZUVUPRIORITY);
    if (ob.hiteast || ob.hitwest) {
        ob.xspeed = int16_t(-ob.xspeed / 2);
        ob.obclass = bonusobj;
    }
    if (ob.hitsouth == PASSABLE) {
        if (ob.temp2 != dir_North) ob.obclass = bonusobj;
        ob.top = u16(ob.top - THROUGH), ob.y = u16(ob.y - THROUGH);
        return line_up();
    }
    if (ob.hitsouth) {
        ob.yspeed = int16_t(-ob.yspeed / 2);
        return;
    }
    if (ob.hitnorth == PASSABLE) {
        if (ob.temp2 != dir_South) ob.obclass = bonusobj;
        ob.bottom = u16(ob.bottom + THROUGH), ob.y = u16(ob.y + THROUGH);
        return line_up();
    }
    if (!ob.hitnorth) return;
    ob.obclass = bonusobj;
    if (_floor_bounce(ob) < SLOWEST_BOUNCE) _rest(ob);
}

// A flower blinks and goes; a bomb stays until Zuvu takes it.
void DreamsGame::_rest(objtype &ob) {
    if (mapon != DADIVOS_LEVEL) {
        ChangeState(ob, s_powerblink1);
        ob.needtoclip = false;
        ob.temp2 = 0;
        return;
    }
    ob.ydir = -1;
    ob.shapenum = DADIVOBOMB1SPR;
    ob.temp2 = DADIVOBOMB1SPR, ob.temp3 = DADIVOBOMB1SPR + 2;
    ob.needtoclip = false;
    ChangeState(ob, s_bonus);
}

}  // namespace dreams
