// A game from its first level to its end: what follows each level.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::CK_GameLoop() { not_ported("CK_GameLoop"); }

void GalGame::CK_TryAgainMenu() { not_ported("CK_TryAgainMenu"); }

void GalGame::CK_GameOver() { not_ported("CK_GameOver"); }

PlayedLevel GalGame::played_level() const {
    static constexpr std::array UNFINISHED = {LS_Playing,   LS_Died,       LS_AboutToRecordDemo,
                                              LS_ResetGame, LS_LoadedGame, LS_AbortGame};
    const bool finished = std::ranges::find(UNFINISHED, ck_gameState.levelState) == UNFINISHED.end();
    if (!ck_zuvuObj) return {finished, 0, 0};
    return {finished, ck_zuvuObj->posX / 256.0, ck_zuvuObj->posY / 256.0};
}

}  // namespace vedezu
