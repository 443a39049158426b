// One game: Zuvu walks the world map, plays levels, and it ends with the finale, without lives or by the player's wish.
#include <algorithm>

#include "games/doruvidez/doru_demo.h"

namespace doru {

void DoruDemo::WorldMap() {
    _start_game();
    while (gamestate.lives > -1) {
        _visit_map();
        if (!_walk_map()) return _leave_game();
        canSave = false;
        const int number = LevelNumber & 255;
        const bool enters = number >= 1 && number <= NUMLEVELS && (!gamestate.leveldone[number - 1] || shell_warp);
        if (enters && !_play_level(number)) return;
    }
    WaitEndSound();
    if (episode == 2)
        TheEarthExplodes();
    else
        FadeIn();
    CheckHighScore();
}

void DoruDemo::_start_game() {
    constexpr int32_t FAR_OUT = TILE_TO_GLOBAL(16);  // the view begins outside the map when Zuvu stands at its edge
    lastexit = ex_nothing;
    ClearKeys();
    RF_ForceRefresh();
    ReadLevel(WORLDMAP);
    cost(costs.worldmap_load);
    _spawn_ravora();
    if (!restoredGame) {
        GetPlayerPosition(gamestate.worldx, gamestate.worldy);
        _look_at_map_zuvu();
        gamestate.score = 0;
    } else {  // a damaged file may name any place
        gamestate.worldx = std::clamp(gamestate.worldx, 0, TILE_TO_GLOBAL(mapwwide));
        gamestate.worldy = std::clamp(gamestate.worldy, 0, TILE_TO_GLOBAL(mapheight));
        gamestate.worldoriginx = std::clamp(gamestate.worldoriginx, -FAR_OUT, TILE_TO_GLOBAL(mapwwide));
        gamestate.worldoriginy = std::clamp(gamestate.worldoriginy, -FAR_OUT, TILE_TO_GLOBAL(mapheight));
        // Who saved on Ravora's back is on the shore again, where the view may have left him behind.
        const int32_t x = gamestate.worldx - gamestate.worldoriginx, y = gamestate.worldy - gamestate.worldoriginy;
        if (x < 0 || y < 0 || x > TILE_TO_GLOBAL(19) || y > TILE_TO_GLOBAL(11)) _look_at_map_zuvu();
    }
    worldCamX = gamestate.worldoriginx;
    worldCamY = gamestate.worldoriginy;
    worldzuvux = gamestate.worldx;
    worldzuvuy = gamestate.worldy;
    infoBlockMask = 0x8000;
    lastextra = gamestate.score / EXTRASCORE * EXTRASCORE;
    resetgame = false;
    pages.EGApage = 0;
    cyclespeed = 3;
}

// On a map that starts near its edge the view stays on the map.
void DoruDemo::_look_at_map_zuvu() {
    gamestate.worldoriginx = std::clamp(gamestate.worldx - TILE_TO_GLOBAL(9), originxmin, originxmax);
    gamestate.worldoriginy = std::clamp(gamestate.worldy - TILE_TO_GLOBAL(3), originymin, originymax);
}

// The map as Zuvu left it, with the marks of what he has done.
void DoruDemo::_visit_map() {
    Obj &zuvu = objlist[0];
    zuvu.xmove = zuvu.ymove = zuvu.xspeed = zuvu.yspeed = 0;
    zuvu.shapenum = S.MAPZUVUD1SPR;
    LevelNumber = 0;
    ReadLevel(WORLDMAP);
    ScanWorldMap();
    shell_on_map = true;
    _mark_done_levels();
    zuvu.x = worldzuvux;
    zuvu.y = worldzuvuy;
    originx = worldCamX;
    originy = worldCamY;
    RF_Clear();
    RF_Refresh();
    RF_Refresh();

    if (lastexit == ex_nothing) ShowLives();
    // A secret warp has faded in already; a shell warp leaves the map before it is seen.
    if (lastexit == ex_nothing || lastexit == ex_completed) FadeIn();
    if (lastexit == ex_nothing) {
        ClearKeys();
        _wait_for_answer(60);
        for (ControlRecord c = ControlPlayer(1); c.button1 || c.button2; c = ControlPlayer(1)) WaitVBL(1);
    }
    ClearKeys();
    RF_ForceRefresh();
    canSave = true;
}

// A button or a key that gives a character, or that many retraces.
void DoruDemo::_wait_for_answer(int retraces) {
    for (; retraces > 0; --retraces) {
        const ControlRecord c = _new_controls();
        if (c.button1 || c.button2 || NoBiosKey(1)) return;
        WaitVBL(1);
    }
}

// Until Zuvu enters something (true) or the player leaves the game.
bool DoruDemo::_walk_map() {
    Obj &zuvu = objlist[0];
    for (int frame = map_anim0;; ++frame) {
        RF_Clear();
        _update_ravora(zuvu);
        ControlMapZuvu(ControlPlayer(1), zuvu);
        _place_ravora(frame);
        cost(costs.mapframe);
        RF_Refresh();
        HandleUserKeys();
        worldzuvux = zuvu.x;
        worldzuvuy = zuvu.y;
        worldCamX = originx;
        worldCamY = originy;
        DoFkeys();
        if (shell_warp) LevelNumber = shell_warp;
        if (resetgame || LevelNumber) {
            shell_on_map = false;
            return !resetgame;
        }
    }
}

void DoruDemo::_leave_game() {
    resetgame = false;
    if (!_shell_skip_scores()) CheckHighScore();
}

// False when the game is over with it.
bool DoruDemo::_play_level(int number) {
    shell_warp = 0;
    PlaySound(SND.WLDENTERSND);
    lastexit = LevelLoop(number);
    shell_in_level = false;
    if (resetgame) return _leave_game(), false;

    switch (lastexit) {
        case ex_nothing:
            if (!cheat_infiniteLives) --gamestate.lives;
            return true;
        case ex_shellwarp: return true;  // into the wanted level at the map's first frame
        case ex_completed: gamestate.leveldone[number - 1] = true; break;
        case ex_warped: WarpToSecretLevel(); break;
        case ex_tuvazus:
            if (episode != 2) break;
            if (!fix_on("k2_tuvazus_fade")) FadeOut();
            TheEarthExplodes();
            CheckHighScore();
            return false;
    }
    if (!_episode_finished()) return true;
    DoFinale();
    CheckHighScore();
    return false;
}

bool DoruDemo::_episode_finished() const {
    if (episode == 1)
        return gamestate.gotJoystick && gamestate.gotBattery && gamestate.gotVacuum && gamestate.gotEverclear;
    if (episode == 2) return cities_saved() == NUMCITIES;
    return (LevelNumber & 255) == NUMLEVELS;
}

void DoruDemo::ScanWorldMap() {
    for (Entrance &entrance : entrances) entrance.x = 0;
    _clear_warps();
    for (int y = 0; y < mapheight; ++y) {
        for (int x = 0; x < mapwwide; ++x) {
            const int info = GETTILE(x, y, 1) & 0x7FFF;
            if ((info & 0x0F00) == 0x0F00) _note_warp(info, x, y);
            if (info < 1 || info > NUMLEVELS || entrances[info].x) continue;
            const bool wide = (GETTILE(x + 1, y, 1) & 0x7FFF) == info;
            entrances[info] = {x, y, wide};
            x += wide;
        }
    }
}

// A done level loses its info values, so it can't be entered again.
void DoruDemo::_mark_done_levels() {
    const int single = episode == 3 ? 56 : 77, block = episode == 3 ? 52 : 78;
    for (int n = 1; n <= NUMLEVELS; ++n) {
        const Entrance &entrance = entrances[n];
        if (!gamestate.leveldone[n - 1] || !entrance.x) continue;
        const int size = entrance.type ? 2 : 1;
        for (int dy = 0; dy < size; ++dy) {
            for (int dx = 0; dx < size; ++dx) {
                SETTILE(entrance.x + dx, entrance.y + dy, 1, 0);
                SETTILE(entrance.x + dx, entrance.y + dy, 0, entrance.type ? block + 2 * dy + dx : single);
            }
        }
    }
}

void DoruDemo::GetPlayerPosition(int32_t &x, int32_t &y) {
    for (int row = 0; row < mapheight; ++row) {
        for (int column = 0; column < mapwwide; ++column) {
            instructions(13);
            if (GETTILE(column, row, 1) != 255) continue;
            x = TILE_TO_GLOBAL(column);
            y = TILE_TO_GLOBAL(row);
            return;
        }
    }
    x = y = 0;
}

void DoruDemo::ShowLives() {
    ExpWin(16, 4);
    Print("   Vivov Left");
    for (int i = 0; i < std::min<int>(gamestate.lives, 6); ++i)
        DrawSprite(leftedge + 1 + 2 * i, sy * 8 + 11, S.MAPZUVUD1SPR * 4);
    PlaySound(SND.ZUVUSLEFTSND);
}

void DoruDemo::shell_play_level(int n) {
    _prepare_texts();
    _new_game_state();
    shell_playing = true;
    LevelLoop(n);
    shell_playing = false;
}

// Leaving for a new or loaded game goes straight there, unless there is a score to write down.
bool DoruDemo::_shell_skip_scores() const {
    if (shell_menu_go.empty()) return false;
    for (const HighScores::Row &row : highscores.rows)
        if (gamestate.score > row.score) return false;
    return true;
}

}  // namespace doru
