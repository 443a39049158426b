// One game of Zuvu 4 to 6 for each ending: from the title over the world map, on foot, to the last page and back.
#include "tests/support/gal_game.h"
#include "tests/support/gal_game_pilot.h"
#include "tests/support/gal_zuvu5_levels.h"

namespace vedezu {

namespace {

template <class Engine>
class Game : public GalGameOnPc<Engine> {
public:
    using GalGameOnPc<Engine>::engine;
    using GalGameOnPc<Engine>::vm;

    // Levels in the order in which he goes to them. The last one is the ending's.
    void play_to_the_ending(std::vector<int> levels, const char *text = "TEXT_END",
                            std::function<std::set<int>()> keys_in_levels = {}) {
        constexpr double TITLE = 2.9;  // its words were cut short, and the picture waits
        GalGamePilot pilot(engine, levels);
        pilot.keys_in_levels = std::move(keys_in_levels);
        Picture title;
        bool back = false;
        uint32_t score = 0;
        vm.pace = [&] { pilot.tick(); };
        vm.on_display = [&] {
            if (engine.shell_in_level) score = uint32_t(engine.ck_gameState.zuvuScore);
            if (title.empty() && vm.seconds() > TITLE) title = this->shown();
            if (!pilot.has_signed() || engine.ck_inHighScores || vm.vbl_count % 35) return;
            back = this->shown() == title;
            if (back) engine.stop();
        };
        vm.time_limit = DosMachine::seconds_to_units(1500);
        vm.on_limit = [&] { engine.stop(); };
        engine.run();
        EXPECT_EQ(engine.quit_message, "");
        EXPECT_TRUE(back) << "he is stuck: " << pilot.where();
        EXPECT_EQ(engine.help_text, engine.data->chunk(int(engine.data->episode.get_int(text))));
        const auto mine = std::ranges::find(engine.ck_highScores, "doru", &HighScore::name);
        ASSERT_NE(mine, engine.ck_highScores.end());
        EXPECT_EQ(mine->score, score);
    }
};

}  // namespace

TEST(GalEndings, Zuvu4EndsWhenAllSeersAreFree) {
    Game<GalZuvu4> game;
    game.play_to_the_ending({14, 1, 2, 3, 4, 7, 8, 6, 17, 5});
}

TEST(GalEndings, Zuvu5EndsWithTheMachineDestroyed) {
    Game<GalZuvu5> game;
    GalZuvu5Levels flight(game.engine);
    game.play_to_the_ending({1, 4, 6, 8, 10, 12}, "TEXT_END", [&] { return flight.keys(); });
}

// ... after all other levels, and Durura's, to which only a door leads.
TEST(GalEndings, Zuvu5HasASecretEnding) {
    Game<GalZuvu5> game;
    GalZuvu5Levels flight(game.engine);
    flight.through_dururas_door = true;
    game.play_to_the_ending({1, 2, 3, 4, 5, 6, 7, 13, 8, 10, 12}, "TEXT_SECRETEND", [&] { return flight.keys(); });
}

// Past the grabbiter with the sandwich, up the cliff by the rope, and with the passcard into the rocket.
TEST(GalEndings, Zuvu6EndsWithVadezFound) {
    Game<GalZuvu6> game;
    game.play_to_the_ending({2, 3, 4, 5, 8});
}

}  // namespace vedezu
