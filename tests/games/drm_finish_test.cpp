// The made-up Dere Zavazo can be finished without cheats: from the notice to the finale through all its levels, by keys.
//
// The ways through the levels lie in dreams_ways.txt. When the game goes on differently than before, others are searched,
// which takes most of a minute: TG_NEW_WAYS=1 build/release/test_games --gtest_filter='DrmFinish*' keeps them.
#ifndef _WIN32

#include <cstdlib>

#include "base/files.h"
#include "tests/releases/releases.h"
#include "tests/support/drm_game.h"
#include "tests/support/drm_player.h"
#include "tests/support/plain_links.h"

namespace dreams {

TEST(DrmFinish, NobodyNeedsCheats) {
    const std::string file = source_path("tests/games/dreams_ways.txt");
    DrmGameOnPc game(true);
    DreamsGame &engine = game.engine;
    PlainOptions options;  // with them, the shell hears of typed lines
    engine.options = &options;
    DrmPilot pilot(engine, {1, 2, 3, 4, 5, 7, 10, 9, 12, 14, 15});
    DrmPlayer player(engine);
    player.known = DrmPlayer::read_ways(read_text(file).value_or(""));
    pilot.in_level = [&] { return player.keys(); };
    game.vm.pace = [&] { player.watch(), pilot.tick(); };
    bool signs = false;
    game.vm.on_display = [&] {
        if (signs && !engine.shell_text_entry) engine.stop();  // his name stands among the best
        signs |= engine.shell_text_entry;
    };
    game.play({}, "", 1200);

    EXPECT_EQ(engine.playstate, victorious);
    EXPECT_EQ(engine.Scores[0].deeds, 10);
    EXPECT_GT(engine.Scores[0].score, 100000);
    if (player.searches == 0) return;
    std::printf("The game goes on differently: %d searches for new ways.\n", player.searches);
    if (std::getenv("TG_NEW_WAYS")) {
        EXPECT_TRUE(write_text(file, DrmPlayer::written(player.went)));
    }
}

}  // namespace dreams

#endif
