// Tomatooth, grape, cart and Apel: they bounce, hang, roll and climb.
#include <algorithm>

#include "games/dreams/actors/dreams_game.h"

namespace dreams {

// ---- Tomatooth: bounces after Zuvu. temp1: tics that its bounce still thrusts

static constexpr int SPDTOMATBOUNCE = 30, TICTOMATJUMP = 10, SPDTOMAT = 16;

void DreamsGame::SpawnTomat(int tilex, int tiley) { _spawn(tomatobj, s_tomatbounce, tilex, tiley, -BLOCKSIZE, 1, 0); }

// While temp1 lasts, gravity is left out and the speed set in TomatReact carries it unchanged;
// only then does DoGravity take over.
void DreamsGame::TomatBounceThink(objtype &ob) {
    AccelerateX(ob, ob.x > player->x ? -1 : 1, SPDTOMAT);
    ob.xdir = ob.xspeed > 0 ? 1 : -1;
    if (!ob.temp1) return DoGravity(ob);
    // The last frame gets just what is left, so the frame rate doesn't alter the total: 10 at 4
    // tics a frame is used up as 4, 4 and 2.
    const int thrust = std::min<int>(ob.temp1, tics);
    ob.ymove = s16(ob.yspeed * thrust);
    ob.temp1 = int16_t(ob.temp1 - thrust);
}

void DreamsGame::TomatReact(objtype &ob) {
    const auto heard = [&] {
        if (ob.tileright >= originxtile && ob.tileleft <= originxtilemax && ob.tiletop >= originytile &&
            ob.tilebottom <= originytilemax)
            SD_PlaySound(BOUNCESND);
    };
    if (ob.hiteast || ob.hitwest) ob.xdir = int16_t(-ob.xdir), ob.xspeed = int16_t(-ob.xspeed);
    if (ob.hitsouth) {
        heard();
        ob.yspeed = int16_t(-ob.yspeed);
    }
    if (ob.hitnorth) {
        heard();
        // The rebound ignores the speed of the fall, so the bounces don't die out.
        ob.yspeed = int16_t(-SPDTOMATBOUNCE - (US_RndT() >> 4));
        ob.temp1 = TICTOMATJUMP;
    }
    _draw(ob);
}

// ---- Grape: falls on whoever is under it, and rises to its vine again

void DreamsGame::SpawnGrape(int tilex, int tiley) { _spawn(grapeobj, s_grapewait, tilex, tiley, 0, 1, 1); }

void DreamsGame::GrapeThink(objtype &ob) {
    if (player->left > ob.right || player->right < ob.left || player->y < ob.y) return;
    // Any floor in its middle column between it and his head holds it back. If he is already level
    // with it, there are no rows to check and it falls.
    for (int row = ob.tilebottom; row < player->tiletop; ++row)
        if (fore_tinf(NORTHWALL, ob.tilemidx, row)) return;
    ob.state = s_grapefall;
    SD_PlaySound(GRAPESCREAMSND);
}

void DreamsGame::GrapeFallReact(objtype &ob) {
    constexpr int SLOWEST = 32;
    if (ob.hitnorth) {
        SD_PlaySound(BOUNCESND);
        // Two thirds of the speed is kept: landing at 48 gives -32 and one more bounce, landing at
        // 47 gives -31 and it sits.
        ob.yspeed = int16_t(-(2 * ob.yspeed) / 3);
        if (ob.yspeed > -SLOWEST) ChangeState(ob, s_grapesit);
    }
    _draw(ob);
}

void DreamsGame::GrapeRiseReact(objtype &ob) {
    if (ob.hitsouth) ChangeState(ob, s_grapewait);
    _draw(ob);
}

// ---- Cart: rolls from end to end of its track

void DreamsGame::SpawnCart(int tilex, int tiley) {
    // HandleInfo puts new objects to sleep unless they are allways, so the cart rolls from the
    // start.
    _spawn(cartobj, s_cartroll1, tilex, tiley, -3 * PIXGLOBAL, 1, 1).active = allways;
}

void DreamsGame::CartReact(objtype &ob) {
    if (_walks_into_wall(ob)) ob.xdir = int16_t(-ob.xdir);
    // This looks below the leading edge after any turn at a wall; with no floor on that side
    // either, the second turn cancels the first.
    if (!fore_tinf(NORTHWALL, ob.xdir == 1 ? ob.tileright : ob.tileleft, ob.tilebottom + 1))
        ob.xdir = int16_t(-ob.xdir);
    _draw(ob);
}

// ---- Apel: takes poles to Zuvu's height. temp4: the column of its pole

void DreamsGame::SpawnApel(int tilex, int tiley) { _spawn(apelobj, s_apelwalk1, tilex, tiley, -TILEGLOBAL, 1, 1); }

void DreamsGame::ApelThink(objtype &ob) {
    const bool down = ob.y < player->y;
    // Going down needs a pole at its feet, going up one at its head.
    if (!_level_with_zuvu(ob) && _pole_at(ob.tilemidx, down ? ob.tilebottom : ob.tiletop)) {
        // This one move lines it up with the left edge of the pole's column.
        ob.xmove = s16(ob.tilemidx * TILEGLOBAL - ob.x), ob.ymove = 0;
        ob.temp4 = int16_t(ob.tilemidx);
        ob.needtoclip = false;
        ob.state = down ? s_apelslide1 : s_apelclimb1;
    } else if (US_RndT() <= 32) {
        ob.xdir = ob.x < player->x ? 1 : -1;
    }
}

// The column comes from temp4, and the row is the leading end: the head when climbing, the feet
// when sliding. Clipping must be on again for the fall to find a floor.
void DreamsGame::_leave_pole(objtype &ob, int row) {
    if (_pole_at(ob.temp4, row)) return;
    ob.needtoclip = true;
    ob.state = s_apelfall;
}

void DreamsGame::ApelClimbThink(objtype &ob) { _leave_pole(ob, ob.tiletop); }
void DreamsGame::ApelSlideThink(objtype &ob) { _leave_pole(ob, ob.tilebottom); }

void DreamsGame::ApelClimbReact(objtype &ob) {
    if (ob.hitsouth) ChangeState(ob, s_apelfall);
    _draw(ob);
}

void DreamsGame::ApelFallReact(objtype &ob) { _land_react(ob, s_apelwalk1); }

}  // namespace dreams
