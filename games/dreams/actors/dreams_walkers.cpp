// Broccolash, asparagus, tater trooper, squasher and carrot: they walk to and fro, and go for Zuvu when he is near.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

static constexpr int SPDCARROTLEAPX = 32, SPDCARROTLEAPY = 40, SPDSQUASHLEAPY = 50;

// ---- Broccolash: smashes down on him. While it does, nothing clips it

void DreamsGame::SpawnBrocco(int tilex, int tiley) {
    _spawn(broccoobj, s_broccowalk1, tilex, tiley, -TILEGLOBAL, 1, 0);
}

void DreamsGame::BroccoThink(objtype &ob) {
    if (!_level_with_zuvu(ob)) return;
    const bool left = ob.xdir == -1;
    const int ahead = s16(left ? ob.x - player->x : player->left - ob.right);
    if (ahead > 3 * TILEGLOBAL) return;
    if (ahead < -BLOCKSIZE) {
        ob.xdir = left ? 1 : -1;
        return;
    }
    ob.state = s_broccosmash1;
    ob.needtoclip = false;
    ob.xmove = 0;
}

void DreamsGame::BroccoGetUp(objtype &ob) { ob.needtoclip = true; }

// ---- Asparagus: only runs

void DreamsGame::SpawnAspar(int tilex, int tiley) { _spawn(asparobj, s_asparwalk1, tilex, tiley, 0, 1, 0); }

// ---- Tater trooper: lunges

void DreamsGame::SpawnTater(int tilex, int tiley) {
    _spawn(taterobj, s_taterwalk1, tilex, tiley, -TILEGLOBAL + PIXGLOBAL - 1, 1, 1).hitnorth = 1;
}

void DreamsGame::TaterThink(objtype &ob) {
    if (!_level_with_zuvu(ob)) return;
    const int ahead = s16(ob.xdir == -1 ? ob.left - player->right : player->left - ob.right);
    if (ahead > TILEGLOBAL) return;
    if (ahead < -BLOCKSIZE) {
        ob.xdir = int16_t(-ob.xdir);
        return;
    }
    SD_PlaySound(TATERSWINGSND);
    ob.state = s_taterattack1;
}

// ---- Squasher: leaps on him

void DreamsGame::SpawnSquasher(int tilex, int tiley) {
    _spawn(squashobj, s_squasherwalk1, tilex, tiley, -TILEGLOBAL, 1, 1);
}

// Whichever way it faced, with Zuvu behind it it faces right; so on its right side it doesn't turn to him.
void DreamsGame::SquasherThink(objtype &ob) {
    if (_far_from_zuvus_height(ob)) {
        if (US_RndT() < 8) ob.xdir = int16_t(-ob.xdir);
        return;
    }
    const int to_zuvu = s16(player->x - ob.x), ahead = ob.xdir == -1 ? -to_zuvu : to_zuvu;
    if (ahead > 6 * TILEGLOBAL) return;
    if (ahead < -BLOCKSIZE) {
        ob.xdir = 1;
        return;
    }
    ob.yspeed = -SPDSQUASHLEAPY;
    ob.xspeed = int16_t(to_zuvu / 60);
    ob.state = s_squasherjump1;
}

void DreamsGame::SquasherJumpReact(objtype &ob) { _jump_react(ob, s_squasherwait); }

// ---- Carrot: leaps over gaps

void DreamsGame::SpawnCarrot(int tilex, int tiley) {
    _spawn(carrotobj, s_carrotwalk1, tilex, tiley, -TILEGLOBAL, 1, 1).hitnorth = 1;
}

void DreamsGame::CarrotReact(objtype &ob) {
    if (_walks_into_wall(ob)) {
        ob.xdir = int16_t(-ob.xdir);
    } else if (!ob.hitnorth) {
        _step_back(ob, 1, 1);
        ob.xspeed = int16_t(SPDCARROTLEAPX * ob.xdir), ob.yspeed = -SPDCARROTLEAPY;
        ChangeState(ob, s_carrotleap);
    }
    _draw(ob);
}

void DreamsGame::CarrotAirReact(objtype &ob) { _jump_react(ob, s_carrotwalk1); }

}  // namespace dreams
