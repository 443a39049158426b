// Cheats and levels for the shell.
#include "base/text.h"
#include "games/dreams/game/drm_game.h"

namespace dreams {

// Answers the shell: it finds the flag behind a lasting cheat, carries out those that work once,
// lists the levels and warps to one. The texts returned are messages for the player, and an empty
// one from a warp means that it worked. Skipping a level acts through playstate, which ends
// PlayLoop and tells GameLoop what follows.
bool *DrmGame::_cheat_switch(std::string_view cheat) {
    return _switch_of(cheat, {{"god", &godmode},
                              {"infinite_ammo", &cheat_infiniteAmmo},
                              {"infinite_lives", &cheat_infiniteLives},
                              {"no_clip", &cheat_noClip},
                              {"jump", &jumpcheat},
                              {"slow_motion", &singlestep},
                              {"reveal_secrets", &cheat_revealSecrets},
                              {"freeze_enemies", &cheat_freezeEnemies}});
}

std::string DrmGame::shell_cheat_fire(const std::string &key) {
    if (key == "free_items") {
        _give_items();
        return "99 Flowers, 99 Bombs, 99 Keys";
    }
    if (key == "extra_lives") {
        const int lives = CheatPages::with_extra_lives(gamestate.lives);
        // An unchanged number means that no more lives fit.
        if (lives == gamestate.lives) return "Lives Are Full";
        gamestate.lives = int16_t(lives);
        return text_format("%d Lives", lives);
    }
    if (key == "skip_level") {
        if (gamestate.mapon == 0) return "Only Inside a Level";
        _skip_level();
        return "Level Skipped";
    }
    return "";
}

// The king's level ends the game. The others may hold bombs, without which nobody gets to him.
void DrmGame::_skip_level() {
    // played_level reads this and then doesn't report the level as finished.
    level_skipped = true;
    constexpr int KINGS_LEVEL = 15, BOMB = 10;  // kind of item
    // Each bomb item still in the list adds one to the player's bombs, whether its object is awake
    // or not.
    if (mapon != KINGS_LEVEL)
        for (const objtype *ob = player; ob; ob = ob->next)
            if (ob->obclass == bonusobj && ob->temp1 == BOMB) gamestate.dadivobombs = s16(gamestate.dadivobombs + 1);
    playstate = mapon == KINGS_LEVEL ? victorious : levelcomplete;
    ResumeGame = true;
}

std::vector<std::pair<int, std::string>> DrmGame::shell_levels() {
    std::vector<std::pair<int, std::string>> levels;
    // It starts at 1, since 0 is the world map. A level 7 without a name is listed as "Level 7".
    for (int map = 1; map < GAMELEVELS; ++map) {
        if (!data->has_map(map)) continue;
        const std::string name = levelnames(map);
        levels.emplace_back(map, name.empty() ? text_format("Level %d", map) : name);
    }
    return levels;
}

std::string DrmGame::shell_warp_to(int level) {
    if (!ingame) return "Only During a Game";
    if (!_warp_to(level)) return "There Is No Such Level";
    ResumeGame = true;
    return "";
}

}  // namespace dreams
