// What the shell's cheats do in these games.
#include "base/text.h"
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

// Connects the shell's cheats with the state of the running game. Lasting cheats are named here
// with the flag that each one switches, while shell_cheat_fire carries out those that act once and
// answers with the text to show. shell_levels lists the levels that shell_warp_to accepts as a
// target during a game.
bool *GalMenu::_cheat_switch(std::string_view cheat) {
    return _switch_of(cheat, {{"god", &ck_godMode},
                              {"infinite_ammo", &cheat_infiniteAmmo},
                              {"infinite_lives", &cheat_infiniteLives},
                              {"no_clip", &cheat_noClip},
                              {"jump", &ck_gameState.jumpCheat},
                              {"slow_motion", &ck_slowMotionEnabled},
                              {"reveal_secrets", &cheat_revealSecrets},
                              {"freeze_enemies", &cheat_freezeEnemies}});
}

void GalMenu::shell_cheat_set(const std::string &cheat, bool on) {
    DosGame::shell_cheat_set(cheat, on);
    // The player's object keeps its own clipping, so in a level it is changed at once. Level 0 and
    // objects of other types are left alone.
    const bool plays_level = ck_zuvuObj && ck_zuvuObj->type == CT_Player && ck_gameState.currentLevel != 0;
    if (cheat == "no_clip" && plays_level) ck_zuvuObj->clipped = int16_t(on ? int(CLIP_not) : zuvu_clipping());
}

std::string GalMenu::shell_cheat_fire(const std::string &cheat) {
    if (cheat == "free_items") {
        _give_items();
        return "All keys, 99 shots, 1 life";
    }
    if (cheat == "extra_lives") {
        const int lives = CheatPages::with_extra_lives(ck_gameState.numLives);
        // An unchanged number means that no more lives fit, and nothing is written.
        if (lives == ck_gameState.numLives) return "Lives are full";
        ck_gameState.numLives = int16_t(lives);
        return text_format("%d lives", lives);
    }
    if (cheat == "skip_level") {
        if (on_world_map()) return "Only inside a level";
        CK_SkipLevel();
        return "Level skipped";
    }
    return "";
}

// Those that have a map; the list of best players isn't one to play.
std::vector<std::pair<int, std::string>> GalMenu::shell_levels() {
    constexpr size_t LONGEST = 24;
    std::vector<std::pair<int, std::string>> levels;
    // The game's data may set both limits, 1 and 18 stand in otherwise, and the last level is
    // included.
    for (int level = CK_INT("ck_minWarpLevel", 1); level <= CK_INT("ck_maxWarpLevel", 18); ++level)
        if (data->has_map(level) && level != CK_INT("CK_highScoreLevel", -1))
            levels.emplace_back(level, replace_all(CK_LevelName(level), "\n", " ").substr(0, LONGEST));
    return levels;
}

// The game loop loads it when the panel has closed.
std::string GalMenu::shell_warp_to(int level) {
    // Both refusals come before anything is written, so the game stays as it was. An empty answer
    // means that the warp was accepted.
    if (!game_in_progress) return "Only during a game";
    if (!data->has_map(level)) return "There is no such level";
    ck_gameState.currentLevel = int16_t(level);
    ck_gameState.levelState = LS_AboutToRecordDemo;
    return "";
}

}  // namespace vedezu
