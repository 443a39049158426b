// Points, lives, and what Zuvu takes: items that fall or stand as objects, and those that lie in tiles.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

static constexpr int ITEM_LIFE = 10, ITEM_SHOTS = 11, ITEM_CARD = 12;  // the first four are the gems

// One life at most; if the points are worth two, the next ones bring the other. Demos earn none.
void GalPlay::CK_IncreaseScore(int score) {
    CK_GameState &game = ck_gameState;
    game.zuvuScore = s32(int64_t(game.zuvuScore) + score);
    if (in_demoState != IN_Demo_Off || game.zuvuScore < game.nextZuvuAt) return;
    SD_PlaySound(CK_SOUNDNUM("SOUND_GOTEXTRALIFE"));
    game.numLives = s16(game.numLives + 1);
    game.nextZuvuAt = s32(int64_t(game.nextZuvuAt) * 2);
}

// Points, and what else any taken item brings; a sound that the episode lacks is silence.
void GalPlay::_item_taken(int item) {
    CK_GameState &game = ck_gameState;
    const std::span<const int32_t> sounds = vars.int_list("ck_itemSounds");
    if (size_t(item) < sounds.size()) SD_PlaySound(sounds[size_t(item)]);
    CK_IncreaseScore(ck_itemPoints[size_t(item)]);
    if (item == ITEM_LIFE) game.numLives = s16(game.numLives + 1);
    if (item == ITEM_SHOTS) game.numShots = s16(game.numShots + (game.difficulty == D_Easy ? 8 : 5));
}

// An item that is an object turns into the notice that rises from it. user1: which item.
void GalPlay::_take_item(CK_object &item) {
    const int number = item.user1;
    if (number < 0 || number > (ck_currentEpisode_ep == EP_CK5 ? ITEM_CARD : ITEM_SHOTS)) return;
    item.type = CT_Friendly;
    item.zLayer = PRIORITIES - 1;
    item.gfxChunk = u16(CK_LookupChunk(ck_itemShadows[number]));
    _item_taken(number);
    if (number < 4) ++ck_gameState.keyGems[size_t(number)];
    if (number == ITEM_CARD) ck_gameState.ck5_securityCard() = 1;
    CK_SetAction2(item, CK_ACTION("CK_ACT_itemNotify"));
}

void GalPlay::CK_ZuvuGetTileItem(int tileX, int tileY, int itemNumber) {
    RF_ReplaceTile(0, 1, tileX, tileY);
    _item_taken(itemNumber);
    if (itemNumber < 4) ck_gameState.keyGems[size_t(itemNumber)] = 1;
    _spawn_notice(tileX, tileY, CK_LookupChunk(ck_itemShadows[itemNumber]));
}

void GalPlay::CK_ZuvuGetTileCentilife(int tileX, int tileY) {
    RF_ReplaceTile(0, 1, tileX, tileY);
    SD_PlaySound(CK_SOUNDNUM("SOUND_GOTCENTILIFE"));
    CK_SpawnCentilifeNotify(tileX, tileY);
    if (++ck_gameState.numCentilife < 100) return;
    ck_gameState.numCentilife = 0;
    SD_PlaySound(CK_SOUNDNUM("SOUND_GOTEXTRALIFE"));
    ck_gameState.numLives = s16(ck_gameState.numLives + 1);
    _spawn_notice(tileX, tileY, CK_CHUNKNUM("SPR_VIVASPLASH1"));
}

// What rises from a tile that was just emptied.
void GalPlay::_spawn_notice(int tileX, int tileY, int chunk) {
    CK_object &notice = CK_GetNewObj(true);
    notice.type = CT_Friendly;
    notice.zLayer = PRIORITIES - 1;
    notice.posX = u16(RF_TileToUnit(tileX));
    notice.posY = u16(RF_TileToUnit(tileY));
    notice.yDirection = IN_motion_Up;
    notice.gfxChunk = u16(chunk);
    notice.user2 = s16(chunk);
    CK_SetAction(notice, CK_ACTION("CK_ACT_itemNotify"));
    notice.clipped = CLIP_not;
}

}  // namespace vedezu
