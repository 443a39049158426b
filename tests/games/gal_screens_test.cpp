// What slides and pops up over the picture of play in Zuvu 4-6, and goes away again.
#include "tests/support/gal_game.h"

namespace vedezu {

// The window is judged by two pictures and one counter. The pictures taken at 2.9 s and 6 s must
// be equal, and user1, which counts the tics he has stood still, may have grown by fewer than 70
// in those 3.1 s. At 70 tics a second, play that never stopped would have added about 217.
TEST(GalScreens, StatusWindowStopsTimeAndLeavesNothingBehind) {
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    engine.play_level = 1;
    Picture before, open, after;
    int stood = 0;
    game.vm.add_key(3, GalConstants::KEY_A, 0.5);
    game.vm.add_key(3, GalConstants::KEY_2, 0.5);
    game.at(2.9, [&] { before = game.shown(), stood = engine.ck_zuvuObj->user1; });
    game.vm.add_key(3.1, GalConstants::KEY_ENTER);
    game.vm.add_key(3.6, GalConstants::KEY_SPACE);  // the note that debug keys work now
    game.at(5, [&] { open = game.shown(); });
    // It is held until 7.1 s, so the check at 6 s still falls within the same press.
    game.vm.add_key(5.1, GalConstants::KEY_ENTER, 2);  // still held, it doesn't open the window again
    game.at(6, [&] {
        after = game.shown();
        EXPECT_LT(engine.ck_zuvuObj->user1 - stood, 70) << "tics that he has stood still; the window took 150 and more";
        engine.stop();
    });
    engine.run();
    EXPECT_EQ(engine.quit_message, "");
    EXPECT_TRUE(engine.ck_debugActive);
    EXPECT_TRUE(after == before);
    int covered = 0;
    // Only red, green and blue are compared; the fourth byte of a pixel doesn't count.
    for (int y = 0; y < 200; ++y)
        for (int x = 0; x < 320; ++x) covered += !std::equal(open.at(x, y), open.at(x, y) + 3, before.at(x, y));
    // At least 26265 pixels must have changed, nine tenths of a window of 192 by 152. The tenth
    // allows for window pixels that happen to match the level behind them.
    EXPECT_GT(covered, 192 * 152 * 9 / 10);
    EXPECT_LT(covered, 240 * 184);
}

TEST(GalScreens, TheKeyThatClosedTheStatusWindowOpensItOnlyWhenPressedAgain) {
    // Each run presses the 5 key 12 ms later than the last, from 5.000 s to 5.084 s, so that it
    // meets the repeats of the held key at different points.
    for (int i = 0; i < 8; ++i) {
        GalGameOnPc<GalZuvu4> game;
        auto &engine = game.engine;
        engine.play_level = 1;
        int stood = 0;
        game.vm.add_key(3, GalConstants::KEY_ENTER);
        // This press closes the window and lasts until 7 s, beyond both samples of user1.
        game.vm.add_key(4, GalConstants::KEY_ENTER, 3);
        game.vm.add_key(5 + i * 0.012, GalConstants::KEY_5);  // between two repeats of the held one
        game.at(5.2, [&] { stood = engine.ck_zuvuObj->user1; });
        game.at(6.2, [&] {
            // An open window would stop the counter. A second of play is about 70 tics, so 60
            // leaves some room.
            EXPECT_GT(engine.ck_zuvuObj->user1 - stood, 60) << "tics of play in a second; key " << i;
            engine.stop();
        });
        engine.run();
    }
}

// A wide view may show the level at another place than the card: what hangs beside the window would bring a strip of it.
TEST(GalScreens, OverAWideViewTheStatusWindowIsAlone) {
    for (const bool wide : {false, true}) {
        GalGameOnPc<GalZuvu4> game;
        auto &engine = game.engine;
        engine.play_level = 1;
        engine.draw_capture = true, engine.wide_tiles = wide ? 4 : 0;
        game.vm.add_key(3, GalConstants::KEY_ENTER);
        game.at(5, [&] {
            const FrameNotes notes = engine.frame_notes();
            EXPECT_TRUE(notes.list);
            // Without the wide view, what hangs beside the window adds 24 pixels to its width and
            // 16 to its height.
            EXPECT_EQ(notes.overlay_w, wide ? 192 : 216);
            EXPECT_EQ(notes.overlay_h, wide ? 152 : 168);
            engine.stop();
        });
        engine.run();
    }
}

TEST(GalScreens, OverAWideViewATalkLeavesNothingBehind) {
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    engine.play_level = 14;  // Riraviz stands beside the start
    engine.draw_capture = true, engine.wide_tiles = 4;
    game.vm.add_key(3, GalConstants::KEY_RIGHT, 1);
    game.at(6, [&] { EXPECT_GT(engine.frame_notes().overlay_w, 150) << "she talks"; });
    // The talk has several windows, so the keys come two seconds apart, and the overlay must be
    // gone by 13 s.
    for (const double key : {6.1, 8.1, 10.1}) game.vm.add_key(key, GalConstants::KEY_SPACE);
    game.at(13, [&] {
        const FrameNotes notes = engine.frame_notes();
        EXPECT_TRUE(notes.list);
        EXPECT_EQ(notes.overlay_w, 0);
        engine.stop();
    });
    engine.run();
}

TEST(GalScreens, PausesUntilAKeyAndAsksForAnotherLevel) {
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    engine.play_level = 1;
    Picture before;
    // The picture has to be taken before the flag is set, and the comma keeps that order.
    game.at(2.9, [&] { before = game.shown(), engine.in_Paused = true; });
    game.at(4, [&] {
        EXPECT_FALSE(game.shown() == before);
        EXPECT_TRUE(engine.in_Paused);
    });
    // One key does two jobs here: its press ends the pause, and its long hold shows that the same
    // press isn't used again for the control panel.
    game.vm.add_key(4.1, GalConstants::KEY_ESC, 0.8);
    game.at(4.4, [&] {
        EXPECT_TRUE(game.shown() == before);
        EXPECT_FALSE(engine.in_Paused);
        // The flag is set directly, so that F10 and W work without the keys that switch debugging
        // on.
        engine.ck_debugActive = true;
    });
    game.at(4.9, [&] { EXPECT_TRUE(engine.us_cardStack.empty()) << "still held, it opens no control panel"; });
    // F10 and W: to another level, if there is one
    game.vm.add_key(5, GalConstants::KEY_F10, 0.3);
    game.vm.add_key(5, GalConstants::KEY_W, 0.3);
    game.vm.add_key(5.6, GalConstants::KEY_9);
    game.vm.add_key(5.8, GalConstants::KEY_ENTER);
    game.at(6.5, [&] {
        EXPECT_EQ(engine.ck_gameState.currentLevel, 1) << "there is no ninth";
        engine.stop();
    });
    engine.run();
    // Checks inside at() are skipped if the engine ends before their time, and the test would then
    // pass without them. This proves that the last of them was reached.
    EXPECT_GE(game.vm.seconds(), 6.5) << "it came so far";
    EXPECT_EQ(engine.quit_message, "");
}

}  // namespace vedezu
