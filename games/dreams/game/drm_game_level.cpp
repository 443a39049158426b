// A new game, and maps that come into play.
#include <algorithm>

#include "games/dreams/game/drm_game.h"

namespace dreams {

void DrmGame::NewGame() {
    gamestate.worldx = 0;
    gamestate.mapon = 0;
    gamestate.score = 0;
    gamestate.nextextra = 20000;
    gamestate.lives = 3;
    gamestate.dadivobombs = gamestate.flowerpowers = 0;
    gamestate.leveldone.fill(false);
    if (fix_on("dreams_keys_kept")) gamestate.keys = 0;  // else those of the last game
}

// The control panel calls it, one level of the cache above the game. The game's pictures come back without a window.
void DrmGame::ResetGame() {
    NewGame();
    CA_ClearMarks();
    if (ca_levelnum > 0) titleptr[size_t(ca_levelnum - 1)].clear();
}

std::string DrmGame::levelnames(int map) const {
    static constexpr std::array<std::string_view, 19> NAMES = {"The Land of Ziravev",
                                                               "Radish Ridge",
                                                               "The Melon Caves",
                                                               "Under the Bridge",
                                                               "Rhubarb River",
                                                               "Parsnip Path",
                                                               "Level 6",
                                                               "Tater Town",
                                                               "Level 8",
                                                               "Apple Fields",
                                                               "Grape Garden",
                                                               "Level 11",
                                                               "Sprout Shore",
                                                               "Level 13",
                                                               "Squash Marsh",
                                                               "Dadivo' Chamber",
                                                               "Dadizu Zovezez",
                                                               "",
                                                               "Title Page"};
    if (map < 0 || map >= int(NAMES.size())) return "";
    const std::string_view name = NAMES[size_t(map)];
    return current_gamever_int < 110 && name.starts_with("Level ") ? "" : std::string(name);
}

// Without `loadnow` the map is only read, for a saved game, and its pictures are marked.
void DrmGame::SetupGameLevel(bool loadnow) {
    const bool title = gamestate.mapon == TITLE_MAP;
    bombspresent = false;
    CA_CacheMap(gamestate.mapon);
    RF_NewMap();
    CA_ClearMarks();
    if (mapon == 0) PatchWorldMap();
    if (!title) ScanInfoPlane();
    RF_MarkTileGraphics();
    if (!loadnow) return;

    if (bombspresent) {
        US_DrawWindow(10, 1, 20, 2);
        US_PrintCentered("Dadivo Bombs Near!");
        VW_UpdateScreen();
    }
    CA_CacheMarks(levelnames(mapon));
    if (title) return;
    SpawnScore();
    _show_player();
}

// The view comes to Zuvu in the dark.
void DrmGame::_show_player() {
    constexpr int LEFT_OF_HIM = 150 * PIXGLOBAL, ABOVE_HIM = 84 * PIXGLOBAL;
    VW_FadeOut();
    fadecount = 0;
    refreshvector = static_cast<void (DrmRF::*)()>(&DrmGame::FadeAndUnhook);
    RF_NewPosition(std::max(player->x - LEFT_OF_HIM, 0), std::max(player->y - ABOVE_HIM, 0));
    CalcInactivate();
}

// Called after a refresh has drawn its sprites. By the second one both pages show the level.
void DrmGame::FadeAndUnhook() {
    if (++fadecount != 2) return;
    if (current_gamever_int >= 110) RF_ForceRefresh();
    VW_FadeIn();
    refreshvector = nullptr;
    lasttimecount = int32_t(SD_GetTimeCount());
}

void DrmGame::ScanInfoPlane() {
    InitObjArray();
    lumpneeded.reset();
    for (int y = 0; y < mapheight; ++y)
        for (int x = 0; x < mapwidth; ++x)
            if (const int maptile = map_at(2, x, y)) HandleInfo(maptile, x, y);
    for (size_t lump = 0; lump < LUMPS.size(); ++lump)
        for (int chunk = LUMPS[lump].first; lumpneeded[lump] && chunk <= LUMPS[lump].last; ++chunk)
            CA_MarkGrChunk(chunk);
}

// The entrances of finished levels close, and barriers before them open.
void DrmGame::PatchWorldMap() {
    constexpr int FIRST_ENTRANCE = 3, LAST_ENTRANCE = 18, BARRIER = 130, ENTRANCE = 90;
    cost(costs.mapscan, mapwidth * mapheight);
    for (int y = 0; y < mapheight; ++y) {
        for (int x = 0; x < mapwidth; ++x) {
            const int info = map_at(2, x, y);
            if (info < FIRST_ENTRANCE || info > LAST_ENTRANCE || !gamestate.leveldone[size_t(info - 2)]) continue;
            set_map_at(2, x, y, 0);
            const int tile = map_at(1, x, y);
            if (tile == BARRIER) set_map_at(1, x, y, 0);
            if (tile != ENTRANCE) continue;
            set_map_at(1, x, y, 133);
            set_map_at(1, x - 1, y - 1, 131);
            set_map_at(1, x, y - 1, 132);
        }
    }
}

}  // namespace dreams
