// A new game, and maps that come into play.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::CK_NewGame() {
    const int levelState = ck_gameState.levelState;
    ck_gameState = {};
    ck_gameState.nextZuvuAt = 20000;
    ck_gameState.numLives = 3;
    ck_gameState.numShots = 5;
    ck_gameState.levelState = levelState;
}

// The panel's hook for a new game: the old one's marks go.
void GalGame::CK_ExitMenu() {
    CK_NewGame();
    const GameCacheLevel below(*this);
    CA_ClearMarks();
}

void GalGame::CK_LoadLevel(bool doCache, bool silent) {
    const bool demo = in_demoState != IN_Demo_Off;
    US_InitRndT(!demo);
    if (demo) ck_gameState.difficulty = D_Normal;
    CA_CacheMap(ck_gameState.currentLevel);
    cost(costs.levelload);
    RF_NewMap();
    CA_ClearMarks();
    CK_SetupObjArray();
    scanInfoLayer();
    if (on_world_map()) CK_MapLevelMarkAsDone();
    RF_MarkTileGraphics();
    CA_LoadAllSounds();
    if (!doCache) return;
    CA_CacheMarks(silent || ck_inHighScores ? "" : demo ? std::string(CK_STRING("ck_str_demo")) : _entry_text());
    if (!silent) CK_BeginFadeDrawing();
}

// What the loading box says.
std::string GalGame::_entry_text() const {
    constexpr int DURURAS_ROWS = 100;  // of Zuvu 5's map: what lies below is a place of its own
    if (ck_currentEpisode_ep == EP_CK5 && on_world_map() && ck_zuvuObj->clipRects.tileY1 > DURURAS_ROWS)
        return std::string(CK_STRING("ck5_str_durura3"));
    const std::span<const std::string> texts = vars.text_list("ck_str_levelEntryText");
    return size_t(ca_mapOn) < texts.size() ? texts[size_t(ca_mapOn)] : CK_LevelName(ca_mapOn);
}

// Finished levels on the world map: their flags are up, and the ways that they blocked are open.
void GalGame::CK_MapLevelMarkAsDone() {
    constexpr int BLOCK = 0xD0, FLAG = 0xF0;
    const int first = CK_INT("ck_minDoneLevel", 1), last = CK_INT("ck_maxDoneLevel", 17);
    for (int y = 0; y < ca_mapHeight; ++y) {
        for (int x = 0; x < ca_mapWidth; ++x) {
            const int info = CA_TileAtPos(x, y, 2), level = info & 255, kind = info >> 8;
            if (level < first || level > last || level >= CK_GameState::LEVELS) continue;
            if (!ck_gameState.levelsDone[size_t(level)]) continue;
            CA_SetTileAtPos(x, y, 2, 0);
            if (kind == BLOCK) CA_SetTileAtPos(x, y, 1, 0);
            if (kind != FLAG) continue;
            if (level == ck_lastLevelFinished && ck_currentEpisode_ep != EP_CK5)
                CK_FlippingFlagSpawn(x, y);
            else
                CK_MapFlagSpawn(x, y);
        }
    }
}

// The screen stays black until the new map was drawn twice: on both pages.
void GalGame::CK_BeginFadeDrawing() {
    VL_FadeToBlack();
    ck_fadeDrawCounter = 0;
    RF_SetDrawFunc(DrawHook::FADE);
}

void GalGame::CK_UpdateFadeDrawing() {
    if (++ck_fadeDrawCounter < 2) return;
    VL_FadeFromBlack();
    RF_SetDrawFunc(DrawHook::NONE);
    SD_SetTimeCount(uint32_t(SD_GetLastTimeCount()));
}

}  // namespace vedezu
