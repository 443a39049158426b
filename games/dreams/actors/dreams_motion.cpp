// What many have alike: how they come to be, fly, walk and are drawn.
#include <cstdlib>

#include "games/dreams/actors/dreams_game.h"

namespace dreams {

// ---- They come to be

objtype &DreamsGame::_place(ObjectClass obclass, int tilex, int tiley, int lower) {
    objtype &ob = GetNewObj(false);
    ob.obclass = obclass;
    ob.x = u16(tilex * TILEGLOBAL);
    ob.y = u16(tiley * TILEGLOBAL + lower);
    return ob;
}

objtype &DreamsGame::_spawn(ObjectClass obclass, StateName state, int tilex, int tiley, int lower, int xdir, int ydir) {
    objtype &ob = _place(obclass, tilex, tiley, lower);
    ob.xdir = int16_t(xdir), ob.ydir = int16_t(ydir);
    NewState(ob, state);
    return ob;
}

objtype &DreamsGame::_beside(const objtype &ob, int right, int lower) {
    objtype &other = GetNewObj(true);
    other.x = u16(ob.x + right), other.y = u16(ob.y + lower);
    return other;
}

void DreamsGame::_spit(const objtype &ob, int right, int lower, int xspeed, int yspeed, ObjectClass obclass,
                       StateName state) {
    objtype &shot = _beside(ob, right, lower);
    shot.obclass = obclass;
    shot.xdir = xspeed ? ob.xdir : int16_t(0), shot.ydir = 1;
    shot.xspeed = int16_t(xspeed), shot.yspeed = int16_t(yspeed);
    if (obclass == shotobj) shot.active = removable;
    NewState(shot, state);
}

// ---- They move

void DreamsGame::DoGravity(objtype &ob) { frame().fall(ob.yspeed, ob.ymove, ACCGRAVITY, SPDMAXY); }

void DreamsGame::AccelerateX(objtype &ob, int dir, int maxspeed) {
    frame().accelerate(ob.xspeed, ob.xmove, dir, maxspeed, &ob.xdir);
}

void DreamsGame::FrictionX(objtype &ob) { frame().brake(ob.xspeed, ob.xmove); }

void DreamsGame::ProjectileThink(objtype &ob) {
    DoGravity(ob);
    ob.xmove = s16(tics * ob.xspeed);
}

// ---- They look where Zuvu is

bool DreamsGame::_level_with_zuvu(const objtype &ob) const {
    return ob.top <= player->bottom && ob.bottom >= player->top;
}

bool DreamsGame::_far_from_zuvus_height(const objtype &ob) const { return std::abs(ob.y - player->y) > 3 * TILEGLOBAL; }

bool DreamsGame::_pole_at(int tilex, int tiley) const { return (fore_tinf(INTILE, tilex, tiley) & 127) == TILE_POLE; }

// ---- They meet walls and floors, and are drawn

void DreamsGame::_draw(objtype &ob, int priority) { RF_PlaceSprite(ob.sprite, ob.x, ob.y, ob.shapenum, priority); }

void DreamsGame::DrawReact(objtype &ob) { _draw(ob, 1); }
void DreamsGame::DrawReact2(objtype &ob) { _draw(ob, 2); }
void DreamsGame::DrawReact3(objtype &ob) { _draw(ob, 3); }

bool DreamsGame::_walks_into_wall(const objtype &ob) const {
    return (ob.xdir == 1 && ob.hitwest) || (ob.xdir == -1 && ob.hiteast);
}

void DreamsGame::_step_back(objtype &ob, int xtimes, int ytimes) {
    ob.x = u16(ob.x - xtimes * ob.xmove);
    ob.y = u16(ob.y - ytimes * ob.ymove);
}

// It looks the other way for a while, however near Zuvu is.
void DreamsGame::_turn(objtype &ob) {
    ob.xdir = int16_t(-ob.xdir);
    ob.nothink = uint16_t(US_RndT() >> 5);
    ChangeState(ob, ob.state);
}

// A walker turns at walls and where the floor ends. Without a direction it comes to no wall, and to a ledge for ever.
void DreamsGame::WalkReact(objtype &ob) {
    if (_walks_into_wall(ob)) {
        _step_back(ob, 1, 0);
        _turn(ob);
    } else if (!ob.hitnorth) {
        _step_back(ob, 2, 1);
        _turn(ob);
    }
    _draw(ob);
}

void DreamsGame::BackupReact(objtype &ob) {
    if (!ob.hitnorth) _step_back(ob, 1, 1);
    _draw(ob);
}

void DreamsGame::_land_react(objtype &ob, StateName landed) {
    if (ob.hitnorth) ChangeState(ob, landed);
    _draw(ob);
}

void DreamsGame::_jump_react(objtype &ob, StateName landed) {
    if (ob.hitsouth) ob.yspeed = 0;
    _land_react(ob, landed);
}

// Kinds of floor that give no direction only end the fall of what rises.
int DreamsGame::_floor_bounce(objtype &ob) {
    constexpr int DIRECTIONS = 16;
    if (ob.yspeed < 0) ob.yspeed = 0;
    const Impact impact(ob.xspeed, ob.yspeed);
    const int direction = _bounceangle(ob.hitnorth, impact.direction);
    if (direction < DIRECTIONS) {
        const Flight flight(direction, impact.power, 286);
        ob.xspeed = flight.xspeed, ob.yspeed = flight.yspeed;
    }
    return impact.power;
}

// Fries and seeds bounce until they are slow.
void DreamsGame::ProjectileReact(objtype &ob) {
    _draw(ob);
    if (ob.hiteast || ob.hitwest) ob.xspeed = int16_t(-ob.xspeed / 2);
    if (ob.hitsouth) ob.yspeed = int16_t(-ob.yspeed / 2);
    if (ob.hitnorth && _floor_bounce(ob) < SLOWEST_BOUNCE) RemoveObj(ob);
}

}  // namespace dreams
