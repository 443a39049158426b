// Zuvu on the world map, seen from above.
//
// temp1: the direction in which he walked last; temp2: his step, 0 to 3.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

// By direction: one less than the first of its three sprites.
static constexpr int worldshapes[] = {WORLDZUVUU1SPR - 1, WORLDZUVUUR1SPR - 1, WORLDZUVUR1SPR - 1, WORLDZUVUDR1SPR - 1,
                                      WORLDZUVUD1SPR - 1, WORLDZUVUDL1SPR - 1, WORLDZUVUL1SPR - 1, WORLDZUVUUL1SPR - 1};
static constexpr int worldanims[] = {2, 3, 1, 3}, STANDS = 3;  // which of them, by step

void DreamsGame::SpawnWorldZuvu(int tilex, int tiley) {
    objtype &ob = *player;
    ob.obclass = zuvuobj;
    const bool comes_back = gamestate.worldx != 0;
    ob.x = comes_back ? gamestate.worldx : u16(tilex * TILEGLOBAL);
    ob.y = comes_back ? gamestate.worldy : u16(tiley * TILEGLOBAL);
    ob.active = yes;
    ob.needtoclip = true;
    ob.xdir = ob.ydir = 0;
    ob.temp1 = dir_West, ob.temp2 = 3;
    ob.shapenum = uint16_t(worldshapes[dir_West] + STANDS);
    NewState(ob, s_worldzuvu);
}

// A button that is pressed with a direction asks twice for the level; so the bombs' message comes twice.
void DreamsGame::ZuvuWorldThink(objtype &ob) {
    if (c.dir != dir_None) {
        ob.state = s_worldwalk;
        ob.temp2 = 0;
        ZuvuWorldWalk(ob);
    }
    if (c.button0 || c.button1) CheckEnterLevel(ob);
}

void DreamsGame::ZuvuWorldWalk(objtype &ob) {
    ob.xdir = c.xaxis, ob.ydir = c.yaxis;
    ob.temp2 = int16_t((ob.temp2 + 1) & 3);
    if (c.button0 || c.button1) CheckEnterLevel(ob);
    if (c.dir == dir_None) {
        ob.state = s_worldzuvu;
        ob.shapenum = uint16_t(worldshapes[ob.temp1 & 7] + STANDS);
        return;
    }
    ob.temp1 = c.dir;
    ob.shapenum = uint16_t(worldshapes[ob.temp1] + worldanims[ob.temp2]);
}

// The info plane's 3 to 18 are the entrances of levels 1 to 16. Of several under him the last one counts.
void DreamsGame::CheckEnterLevel(objtype &ob) {
    constexpr int FIRST = 3, LAST = 18, BOMBS_NEEDED = 12;
    for (int y = ob.tiletop; y <= ob.tilebottom; ++y) {
        for (int x = ob.tileleft; x <= ob.tileright; ++x) {
            const int info = map_at(2, x, y), level = info - FIRST + 1;
            if (info < FIRST || info > LAST) continue;
            if (level == DADIVOS_LEVEL && gamestate.dadivobombs < BOMBS_NEEDED) {
                VW_FixRefreshBuffer();
                US_CenterWindow(26, 6);
                us_printY += 8;
                US_CPrint("You can't possibly\ndefeat King Duravi Zirid\nwith less than 12 bombs!");
                VW_UpdateScreen();
                IN_Ack();
                return RF_ForceRefresh();
            }
            gamestate.worldx = ob.x, gamestate.worldy = ob.y;
            gamestate.mapon = int16_t(level);
            playstate = levelcomplete;
            SD_PlaySound(ENTERLEVELSND);
        }
    }
}

}  // namespace dreams
