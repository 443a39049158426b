// Zuvu 5 from a new game on its map to both of its ends.
#include "tests/support/gal_pilot.h"

namespace vedezu {

// One way through the game: the name of the text that must be shown at its end, and the levels in
// the order in which the pilot plays them.
struct End {
    const char *text;
    std::vector<int> levels;
};

class GalZuvu5Ends : public testing::TestWithParam<End> {};

TEST_P(GalZuvu5Ends, AreReached) {
    GalGameOnPc<GalZuvu5> game;
    GalZuvu5 &engine = game.engine;
    GalPilot pilot(game, GetParam().levels);
    // The plain way has 6 levels and the secret one 11, so only the latter goes through the door.
    pilot.through_dururas_door = GetParam().levels.size() > 6;
    bool told = false;
    // Looks once per second of game time and puts itself on the schedule again, until the end has
    // been told or 590 seconds are over.
    std::function<void()> look = [&] {
        told = engine.ck_gameState.levelState == GalZuvu5::LS_DestroyedQED && !engine.help_text.empty();
        if (told || game.vm.seconds() > 590) return engine.stop();
        game.at(game.vm.seconds() + 1, look);
    };
    game.at(1, look);
    game.play([&] {
        engine.CK_NewGame();
        engine.ck_startingDifficulty = GalZuvu5::D_Normal;
        engine.CK_GameLoop();
    });
    EXPECT_TRUE(told) << "in level " << engine.ca_mapOn << " at " << engine.ck_zuvuObj->posX / 256 << " "
                      << engine.ck_zuvuObj->posY / 256;
    // Both ways destroy the QED, so only the text tells the two ends apart.
    EXPECT_EQ(engine.help_text, engine.data->chunk(int(engine.data->episode.get_int(GetParam().text))));
}

INSTANTIATE_TEST_SUITE_P(Both, GalZuvu5Ends,
                         testing::Values(End{"TEXT_END", {1, 4, 6, 8, 10, 12}},
                                         End{"TEXT_SECRETEND", {1, 2, 3, 4, 5, 6, 7, 13, 8, 10, 12}}),
                         [](const auto &info) { return info.index ? std::string("secret") : std::string("plain"); });

}  // namespace vedezu
