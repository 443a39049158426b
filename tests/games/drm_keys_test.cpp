// Keys of play in Dere Zavazo beside the controls: Space, and F10 with a letter.
#include "tests/support/drm_game.h"

namespace dreams {

using K = Scancodes;

// Counts the pixels in which two pictures differ in any of their three components, and the test
// below rests on that count. For each key it starts a game, takes a picture at second 5 and
// another with the window open at second 6. At 7.8 it checks that the window has gone, that play
// stood still meanwhile and that the key has done its work.
static int pixels_that_differ(const ::Picture &a, const ::Picture &b) {
    int count = 0;
    for (int y = 0; y < EgaCard::HEIGHT; ++y)
        for (int x = 0; x < EgaCard::WIDTH; ++x) count += !std::equal(a.at(x, y), a.at(x, y) + 3, b.at(x, y));
    return count;
}

TEST(DrmKeys, OpenWindowsThatStopTimeAndGoAgain) {
    const struct {
        const char *what;
        int with, key, width, height;  // of its window, in pixels
        std::function<bool(const DreamsGame &)> done;
    } cases[] = {
        {"status", 0, K::KEY_SPACE, 176, 56, [](auto &) { return true; }},
        {"god mode", K::KEY_F10, K::KEY_G, 96, 16, [](auto &game) { return game.godmode; }},
        {"free items", K::KEY_F10, K::KEY_I, 96, 24, [](auto &game) { return game.gamestate.keys == 99; }},
        {"jump cheat", K::KEY_F10, K::KEY_J, 144, 24, [](auto &game) { return game.jumpcheat; }},
        {"slow motion", K::KEY_F10, K::KEY_S, 144, 24, [](auto &game) { return game.singlestep; }},
        {"a warp that is given up", K::KEY_F10, K::KEY_W, 208, 24, [](auto &game) { return game.shell_level == 1; }},
    };
    constexpr int MOVING_THINGS = 1000;  // pixels
    for (const auto &c : cases) {
        DrmGameOnPc game(true);
        DreamsGame &engine = game.engine;
        engine.play_level = 1;
        ::Picture before, open;
        int waited = 0;
        game.at(5, [&] { before = game.shown(), waited = engine.player->temp1; });
        // The first key is held from 5.1 to 6.6, so the letter at 5.2 falls within it.
        if (c.with) game.vm.add_key(5.1, c.with, 1.5);
        game.vm.add_key(5.2, c.key, 0.05);
        game.at(6, [&] { open = game.shown(); });
        game.vm.add_key(7, c.with ? K::KEY_ESC : c.key, 2);  // still held, it opens nothing else
        game.at(7.8, [&] {
            // At 70 tics a second, 2.8 seconds of play would come to 196.
            EXPECT_LT(engine.player->temp1 - waited, 110) << c.what << ": tics of play in 2.8 seconds";
            EXPECT_LT(pixels_that_differ(game.shown(), before), MOVING_THINGS) << c.what;
            EXPECT_TRUE(c.done(engine)) << c.what;
            engine.stop();
        });
        game.play();
        const int covered = pixels_that_differ(open, before);
        // For the status this asks for more than 176 * 56 * 9 / 10 = 8870 pixels and fewer than
        // 192 * 72 + 1000 = 14824. The missing tenth allows for pixels that had the window's
        // colour before.
        EXPECT_GT(covered, c.width * c.height * 9 / 10) << c.what;
        EXPECT_LT(covered, (c.width + 16) * (c.height + 16) + MOVING_THINGS) << c.what;
    }
}

}  // namespace dreams
