// Doors, items, and flowers that were enemies.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

const std::array<int, 12> bonusshape = {PEPPERMINT1SPR,  COOKIE1SPR,        CANDYCANE1SPR,  CANDYBAR1SPR,
                                        LOLLIPOP1SPR,    COTTONCANDY1SPR,   EXTRAZUVU1SPR,  SUPERBONUS1SPR,
                                        FLOWERPOWER1SPR, FLOWERPOWERUP1SPR, DADIVOBOMB1SPR, MAGICKEY1SPR};

// ---- Items. temp1: its kind; temp2: its first sprite; temp3: the one after its last

void DreamsGame::SpawnBonus(int tilex, int tiley, int type) {
    constexpr int SUPER_BONUS = 7, FLOWER_POWER_UP = 9;
    objtype &ob = _place(bonusobj, tilex, tiley, type == FLOWER_POWER_UP ? -BLOCKSIZE : 0);
    ob.needtoclip = false;
    ob.ydir = -1;
    ob.temp1 = int16_t(type);
    ob.temp2 = int16_t(bonusshape[size_t(type)]);
    ob.temp3 = int16_t(ob.temp2 + (type == SUPER_BONUS ? 4 : 2));
    ob.shapenum = uint16_t(ob.temp2);
    NewState(ob, s_bonus);
}

void DreamsGame::BonusThink(objtype &ob) {
    if (++ob.shapenum >= ob.temp3) ob.shapenum = uint16_t(ob.temp2);
}

// ---- Doors

void DreamsGame::SpawnDoor(int tilex, int tiley) {
    objtype &ob = _place(doorobj, tilex, tiley, -TILEGLOBAL);
    ob.xdir = 1, ob.ydir = -1;
    ob.needtoclip = false;
    NewState(ob, s_door);
}

void DreamsGame::DoorContact(objtype &ob, objtype &hit) { ClipToSpriteSide(hit, ob); }

// ---- Flowers. temp1: the enemy's class; temp2 and temp2stateptr: its state; temp3: tics since. The cloud in which one
// turns back has its address in temp1

void DreamsGame::ChangeToFlower(objtype &ob) {
    SD_PlaySound(FLOWERPOWERSND);
    ob.y = u16(ob.bottom - 2 * TILEGLOBAL);
    ob.temp1 = int16_t(ob.obclass);
    ob.temp2 = s16(compatdospointer(ob.state));
    ob.temp2stateptr = ob.state;
    ob.temp3 = 0;
    ob.needtoclip = true;
    ob.obclass = inertobj;
    ob.xspeed = 0;
    ChangeState(ob, s_flower1);
    ob.active = allways;

    objtype &poof = _beside(ob, 0, 0);
    poof.active = removable;
    NewState(poof, s_poofto1);
}

void DreamsGame::FlowerThink(objtype &ob) {
    static constexpr int flowertime[] = {700, 700, 350, 175};  // tics, by difficulty
    ProjectileThink(ob);
    ob.temp3 = int16_t(ob.temp3 + tics);
    if (ob.temp3 < flowertime[gamestate.difficulty & 3]) return;
    objtype &poof = _beside(ob, 0, 0);
    poof.active = allways;
    poof.temp1 = s16(_obj_to_dosptr(&ob));
    NewState(poof, s_pooffrom1);
    ob.temp3 = 0;
}

// The enemy goes on where it was, with its feet on the flower's ground.
void DreamsGame::ChangeFromFlower(objtype &ob) {
    SD_PlaySound(UNFLOWERPOWERSND);
    objtype *const flower = _dosptr_to_obj(ob.temp1);
    if (!flower || flower->temp2stateptr == no_state) return;  // a changed saved game
    const int bottom = flower->bottom;
    ChangeState(*flower, flower->temp2stateptr);
    flower->y = u16(flower->y + bottom - flower->bottom);
    flower->obclass = uint16_t(flower->temp1);
    flower->active = yes;
}

}  // namespace dreams
