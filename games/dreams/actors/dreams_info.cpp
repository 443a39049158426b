// Who stands on the map: the codes of its info plane.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

// 3 to 18 are the entrances on the world map; nobody stands there.
void DreamsGame::HandleInfo(int maptile, int mapx, int mapy) {
    constexpr int FIRST_ITEM = 21, BOMB = 31, LAST_ITEM = 32, FIRST_MELON = 50;
    const auto needs = [this](LumpName lump) { lumpneeded.set(lump); };
    if (maptile >= FIRST_ITEM && maptile <= LAST_ITEM) {
        SpawnBonus(mapx, mapy, maptile - FIRST_ITEM);
        bombspresent |= maptile == BOMB;
    }
    switch (maptile) {
        case 1: SpawnZuvu(mapx, mapy, 1); break;
        case 2: SpawnZuvu(mapx, mapy, -1); break;
        case 19: SpawnWorldZuvu(mapx, mapy), needs(WORLDZUVU_LUMP); break;
        case 33: SpawnDoor(mapx, mapy); break;
        case 41: SpawnBrocco(mapx, mapy), needs(BROCCOLASH_LUMP); break;
        case 42: SpawnTomat(mapx, mapy), needs(TOMATO_LUMP); break;
        case 43: SpawnCarrot(mapx, mapy), needs(CARROT_LUMP); break;
        case 45: SpawnAspar(mapx, mapy), needs(ASPAR_LUMP); break;
        case 46: SpawnGrape(mapx, mapy), needs(GRAPE_LUMP); break;
        case 47: SpawnTater(mapx, mapy), needs(TATER_LUMP); break;
        case 48: SpawnCart(mapx, mapy), needs(CANTA_LUMP); break;
        case 49: SpawnFrenchy(mapx, mapy), needs(FRENCHY_LUMP); break;
        case 50:
        case 51:
        case 52: SpawnMelon(mapx, mapy, maptile - FIRST_MELON), needs(MELONLIPS_LUMP); break;
        case 57: SpawnSquasher(mapx, mapy), needs(SQUASHER_LUMP); break;
        case 58: SpawnApel(mapx, mapy), needs(APEL_LUMP); break;
        case 59: SpawnPeaPod(mapx, mapy), needs(PEAS_LUMP); break;
        case 60: SpawnPeaBrain(mapx, mapy), needs(PEAS_LUMP); break;
        case 61: SpawnDadivo(mapx, mapy), needs(DADIVO_LUMP); break;
        default: break;
    }
    // They wake when the view comes near. A code without an object of its own means the one before, as ever.
    if (newobj->active != allways) newobj->active = no;
}

}  // namespace dreams
