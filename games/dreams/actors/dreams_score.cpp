// The score box: the second of all objects, whose sprite follows the view.
//
// temp1 and temp2 hold the two halves of the score that was written last, temp3 what could be thrown, temp4 the lives; -1 in
// all of them has it written anew.
#include <algorithm>

#include "games/dreams/actors/dreams_game.h"
#include "games/engine/score_box.h"

namespace dreams {

void DreamsGame::SpawnScore() {
    scoreobj->obclass = inertobj;
    scoreobj->active = allways;
    scoreobj->needtoclip = false;
    scoreobj->temp1 = scoreobj->temp2 = scoreobj->temp3 = scoreobj->temp4 = -1;
    NewState(*scoreobj, s_score);
}

template <class Write>
void DreamsGame::_write_on_score_box(Write write) {
    const ChunkPtr picture = CA_GetGrChunk(SCOREBOXSPR), tiles = CA_GetGrChunk(STARTTILE8);
    if (!picture || !tiles) return;
    ScoreBox box(*picture, spritetable(SCOREBOXSPR), tiles->data);
    write(box);
    box.shift_again();
}

void DreamsGame::FixScoreBox() {
    const int icon = mapon == DADIVOS_LEVEL ? 20 : 28;  // a bomb or a flower, of four tiles
    _write_on_score_box([&](ScoreBox &box) {
        for (int i = 0; i < 4; ++i) box.draw(icon + i, 4 + i % 2, 16 + i / 2 * 8);
    });
}

void DreamsGame::ScoreThink(objtype &ob) {
    static constexpr ScoreBox::Digits DIGITS = {.blank = 0, .zero = 1};
    const int16_t high = s16(gamestate.score >> 16), low = s16(gamestate.score);
    const int16_t shots = mapon == DADIVOS_LEVEL ? gamestate.dadivobombs : gamestate.flowerpowers;
    if (ob.temp1 != high || ob.temp2 != low || ob.temp3 != shots || ob.temp4 != gamestate.lives) {
        _write_on_score_box([&](ScoreBox &box) {
            box.write(gamestate.score, 2, 4, 6, DIGITS);
            box.write(std::min<int>(u16(shots), 99), 6, 20, 2, DIGITS);
            box.draw(DIGITS.zero + std::min<int>(gamestate.lives, 9), 2, 20);
        });
        ob.temp1 = high, ob.temp2 = low, ob.temp3 = shots, ob.temp4 = gamestate.lives;
        ob.needtoreact = true;
    }
    if (ob.x != originxglobal || ob.y != originyglobal) ob.needtoreact = true;
}

void DreamsGame::ScoreReact(objtype &ob) {
    constexpr int FROM_CORNER = 4 * PIXGLOBAL;
    ob.x = originxglobal, ob.y = originyglobal;
    RF_PlaceSprite(ob.sprite, ob.x + FROM_CORNER, ob.y + FROM_CORNER, SCOREBOXSPR, PRIORITIES - 1);
}

}  // namespace dreams
