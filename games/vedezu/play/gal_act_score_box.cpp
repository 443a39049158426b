// The score box in the corner of the view, or the sign that a demo plays.
//
// The box is one sprite, into whose picture the digits are written. Its object's user1 and user2 hold the two halves of the
// score that was drawn last, user3 the shots, user4 the lives; posX and posY where the view was.
#include <algorithm>
#include <charconv>

#include "games/vedezu/play/gal_act.h"

namespace vedezu {

static constexpr int PLANES = 5;  // the mask, then four of colours

void GalAct::CK_ScoreBoxForget() {
    CK_object &box = *ck_scoreBoxObj;
    box.user1 = box.user2 = box.user3 = box.user4 = -1;
}

// One of the 8 x 8 tiles goes into the picture, at a column of 8 pixels and a pixel row.
void GalAct::CK_ScoreBoxDrawTile8(int tile, std::span<uint8_t> planes, int column, int row, int width, int height) {
    const ChunkPtr tiles = CA_GetGrChunk(ca_gfxInfoE.offTiles8);
    const size_t from = size_t(tile) * 32, plane_size = size_t(width * height);
    if (column >= width || from + 32 > tiles->data.size() || planes.size() < PLANES * plane_size) return;
    for (int y = 0; y < std::min(8, height - row); ++y)
        for (size_t plane = 0; plane < 4; ++plane)
            planes[(1 + plane) * plane_size + size_t((row + y) * width + column)] =
                tiles->data[from + plane * 8 + size_t(y)];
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
    const ChunkPtr picture = CA_GetGrChunk(chunk);
    const SpriteInfo &size = VH_GetSpriteTableEntry(chunk - ca_gfxInfoE.offSprites);
    const auto write = [&](int value, int column, int row, int cells) {  // flush right
        static constexpr int BLANK = 41, FIRST_DIGIT = 42;               // tiles
        char text[12];
        const auto length = int(std::to_chars(text, std::end(text), value).ptr - text);
        for (int cell = 0; cell < cells; ++cell) {
            const int at = length - cells + cell;
            CK_ScoreBoxDrawTile8(at < 0 ? BLANK : FIRST_DIGIT + text[at] - '0', picture->data, column + cell, row,
                                 size.width, size.height);
        }
    };
    write(std::min(ck_gameState.zuvuScore, 999'999'999), 1, 4, 9);
    write(std::min<int>(ck_gameState.numLives, 99), 3, 20, 2);
    write(std::min<int>(ck_gameState.numShots, 99), 8, 20, 2);
    _shift_again(*picture, size);
}

// The copies for places between two bytes follow the picture.
void GalAct::_shift_again(ShiftedSprite &sprite, const SpriteInfo &size) {
    const int plane_size = size.width * size.height, shifted_size = (size.width + 1) * size.height;
    for (size_t place = 1; place < sprite.start.size(); ++place) {
        if (sprite.start[place] == sprite.start[place - 1]) continue;  // it has none of its own
        for (int plane = 0; plane < PLANES; ++plane)
            shift_plane(&sprite.data[size_t(plane * plane_size)], size.width, size.height, int(place) * 2,
                        plane == 0 ? 255 : 0, &sprite.data[size_t(sprite.start[place] + plane * shifted_size)]);
    }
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
