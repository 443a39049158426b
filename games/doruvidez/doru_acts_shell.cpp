// Cheats and the level select, as the cheats page offers them.
#include "base/text.h"
#include "games/doruvidez/doru_acts.h"

namespace doru {

// Each name leads to the flag itself, so whoever gets the pointer can switch it. "god" leads to
// cheat_god, which a level copies into cheatmode only at its start; shell_cheat_set covers the
// time between.
bool *DoruActs::_cheat_switch(std::string_view cheat) {
    return _switch_of(cheat, {{"god", &cheat_god},
                              {"infinite_ammo", &cheat_infiniteAmmo},
                              {"infinite_lives", &cheat_infiniteLives},
                              {"no_clip", &cheat_noClip},
                              {"jump", &cheat_jump},
                              {"slow_motion", &cheat_slowMotion},
                              {"reveal_secrets", &cheat_revealSecrets},
                              {"freeze_enemies", &cheat_freezeEnemies}});
}

void DoruActs::shell_cheat_set(const std::string &cheat, bool on) {
    DosGame::shell_cheat_set(cheat, on);
    if (cheat == "god") cheatmode = on;  // at once; each level start takes it from cheat_god again
}

std::string DoruActs::shell_cheat_fire(const std::string &cheat) {
    if (cheat == "free_items") {
        gamestate.gotPogo = true;
        // Set, not added: 20 shots and 130 shots both become 100. The keys last until the level
        // ends, where LevelLoop clears them.
        gamestate.ammo = 100;
        gamestate.keys.fill(true);
        return episode == 1 ? "Pogo, keys, 100 shots" : "Keys, 100 shots";
    }
    if (cheat == "extra_lives") {
        const int lives = CheatPages::with_extra_lives(gamestate.lives);
        // An unchanged count is the sign that the limit is reached, and nothing is written then.
        if (lives == gamestate.lives) return "Lives are full";
        gamestate.lives = int16_t(lives);
        return text_format("%d lives", lives);
    }
    if (cheat == "skip_level") {
        if (!shell_in_level) return "Only inside a level";
        // The level loop tests this at the end of its frame and leaves.
        LevelDone = ex_completed;
        level_skipped = true;
        _set_prize(shell_level, true);  // a game whose levels were all skipped can be finished
        return "Level skipped";
    }
    return "";
}

std::vector<std::pair<int, std::string>> DoruActs::shell_levels() {
    std::vector<std::pair<int, std::string>> levels;
    // Numbers without a level file are left out, so a level's place in the list can differ from
    // its number; the pair carries the number.
    for (int n = 1; n <= NUMLEVELS; ++n)
        if (data->has_file(DoruData::level_name(n, data->ext))) levels.emplace_back(n, text_format("Level %d", n));
    return levels;
}

std::string DoruActs::shell_warp_to(int n) {
    if (!shell_playing) return "Only during a game";
    // Outside a level the number just waits here. Inside one, ex_shellwarp also ends the level
    // loop. An empty answer means that the warp was accepted.
    shell_warp = n;
    if (shell_in_level) LevelDone = ex_shellwarp;
    return "";
}

}  // namespace doru
