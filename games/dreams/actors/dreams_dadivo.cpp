// King Duravi Zirid.
//
// temp4: the bombs that he still bears; temp1: counts at his end.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

static constexpr int SPDDADIVOJUMP = 60, SPDDADIVORUNJUMP = 24;
static constexpr int PREFRAGTHINK = 60, POSTFRAGTHINK = 60;

void DreamsGame::SpawnDadivo(int tilex, int tiley) {
    constexpr int BOMBS = 12;
    _spawn(dadivoobj, s_dadivowalk1, tilex, tiley, -11 * BLOCKSIZE, -1, 0).temp4 = BOMBS;
}

// When Zuvu is straight over or under him, he goes after him.
void DreamsGame::DadivoThink(objtype &ob) {
    const objtype &zuvu = *player;
    if (ob.left > zuvu.right) {
        ob.xdir = -1;
    } else if (ob.right < zuvu.left) {
        ob.xdir = 1;
    } else if (!_level_with_zuvu(ob)) {
        ob.state = s_dadivojump;
        ob.xspeed = 0;
        if (ob.y < zuvu.y) {  // through the floor
            ++ob.tilebottom;
            ob.bottom = u16(ob.bottom + BLOCKSIZE), ob.y = u16(ob.y + BLOCKSIZE);
            ob.xmove = ob.ymove = ob.yspeed = 0;
        } else {
            ob.yspeed = -SPDDADIVOJUMP;
        }
    }
}

void DreamsGame::DadivoGroundReact(objtype &ob) {
    if (_walks_into_wall(ob)) {
        _step_back(ob, 1, 0);
        _turn(ob);
    } else if (!ob.hitnorth) {
        ob.xspeed = ob.yspeed = 0;
        if (ob.bottom >= player->bottom) {  // over the gap
            _step_back(ob, 1, 1);
            ob.xspeed = int16_t(SPDDADIVORUNJUMP * ob.xdir), ob.yspeed = -SPDDADIVOJUMP;
        }
        ChangeState(ob, s_dadivojump);
    }
    _draw(ob);
}

void DreamsGame::DadivoAirReact(objtype &ob) { _jump_react(ob, s_dadivowalk1); }

// Two counts with every explosion: the first meets odd numbers only, and so never its end. He is gone after 30 of them.
void DreamsGame::FragThink(objtype &ob) {
    if (++ob.temp1 == PREFRAGTHINK) ob.state = s_dadivodie2;
    if (++ob.temp1 == POSTFRAGTHINK) {
        RF_RemoveSprite(ob.sprite);
        ob.state = s_dadivodie3;
    }
    SD_PlaySound(BOMBBOOMSND);
    const int right = 5 * US_RndT() - BLOCKSIZE;
    const int lower = 5 * US_RndT() - BLOCKSIZE;
    objtype &boom = _beside(ob, right, lower);
    boom.xspeed = boom.yspeed = 0;
    US_RndT();  // for nothing, but the next one counts on it
    ChangeState(boom, s_deathboom1);
}

void DreamsGame::FinishThink(objtype & /*ob*/) {
    playstate = victorious;
    SD_PlaySound(DADIVOGONESND);
}

}  // namespace dreams
