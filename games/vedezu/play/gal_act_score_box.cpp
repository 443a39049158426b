// The score box in the corner of the view, or the sign that a demo plays.
//
// The box is one sprite, into whose picture the digits are written. Its object's user1 and user2 hold the two halves of the
// score that was drawn last, user3 the shots, user4 the lives; posX and posY where the view was.
#include <algorithm>

#include "games/engine/score_box.h"
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_ScoreBoxForget() {
    CK_object &box = *ck_scoreBoxObj;
    box.user1 = box.user2 = box.user3 = box.user4 = -1;
}

void GalAct::CK_UpdateScoreBox(CK_object &scorebox) {
    if (ck_inHighScores) return;
    if (IN_DemoGetMode() != IN_Demo_Off) return CK_DemoSign(scorebox);
    if (!ck_scoreBoxEnabled) return;

    const CK_GameState &game = ck_gameState;
    const int16_t score_high = s16(game.zuvuScore >> 16), score_low = s16(game.zuvuScore);
    const bool changed = scorebox.user1 != score_high || scorebox.user2 != score_low ||
                         scorebox.user3 != game.numShots || scorebox.user4 != game.numLives;
    if (!changed && scorebox.posX == rf_scrollXUnit && scorebox.posY == rf_scrollYUnit) return;

    const int chunk = CK_CHUNKNUM("SPR_SCOREBOX");
    if (changed) {
        _write_score(chunk);
        scorebox.user1 = score_high, scorebox.user2 = score_low;
        scorebox.user3 = game.numShots, scorebox.user4 = game.numLives;
    }
    scorebox.posX = rf_scrollXUnit;
    scorebox.posY = rf_scrollYUnit;
    scorebox.sde = RF_AddSpriteDraw(scorebox.sde, scorebox.posX + 64, scorebox.posY + 64, chunk, false, 3);
}

void GalAct::_write_score(int chunk) {
    static constexpr ScoreBox::Digits DIGITS = {.blank = 41, .zero = 42};
    const ChunkPtr picture = CA_GetGrChunk(chunk, false), tiles = CA_GetGrChunk(ca_gfxInfoE.offTiles8);
    if (!picture) return;  // the owner's list names a sprite that isn't in the file
    ScoreBox box(*picture, VH_GetSpriteTableEntry(chunk - ca_gfxInfoE.offSprites), tiles->data);
    box.write(std::min(ck_gameState.zuvuScore, 999'999'999), 1, 4, 9, DIGITS);
    box.write(std::min<int>(ck_gameState.numLives, 99), 3, 20, 2, DIGITS);
    box.write(std::min<int>(ck_gameState.numShots, 99), 8, 20, 2, DIGITS);
    box.shift_again();
}

void GalAct::CK_DemoSignSpawn() {
    CK_object &box = *ck_scoreBoxObj;
    box.type = CT_Friendly;
    box.zLayer = 3;
    box.active = OBJ_ALWAYS_ACTIVE;
    box.clipped = CLIP_not;
    CK_ScoreBoxForget();
    if (ck_inHighScores) {
        box.currentAction = CK_ACTION("CK_ACT_NULL");
    } else if (IN_DemoGetMode() != IN_Demo_Off) {
        CK_SetAction(box, CK_ACTION("CK_ACT_DemoSign"));
        CA_MarkGrChunk(CK_CHUNKNUM("SPR_DEMOSIGN"));
    } else {
        CK_SetAction(box, CK_ACTION("CK_ACT_ScoreBox"));
    }
}

void GalAct::CK_DemoSign(CK_object &obj) {
    if (obj.posX == rf_scrollXUnit && obj.posY == rf_scrollYUnit) return;
    obj.posX = rf_scrollXUnit;
    obj.posY = rf_scrollYUnit;
    obj.sde = RF_AddSpriteDraw(obj.sde, obj.posX + 2048, obj.posY + 128, CK_CHUNKNUM("SPR_DEMOSIGN"), false, 3);
}

}  // namespace vedezu
