/*
 * Runs a GameThread over a small engine and checks, from the test's own thread, how it keeps time,
 * passes keys in, and hands frames and sounds out. Each game is wrapped in Played, which owns
 * machine, engine and thread and ends the thread when it goes out of scope. Hooks such as on_step
 * run on the game's thread, so they are set before start(). As the two threads run side by side,
 * results are polled with soon() instead of being expected at once.
 */
#include "shell/play/game_thread.h"

#include <gtest/gtest.h>

#include "base/clock.h"
#include "tests/support/clock_engine.h"

namespace {

// Waits for what another thread does; far longer than it ever takes.
bool soon(const std::function<bool()> &happened) {
    // The condition is tried before the first sleep, so something already true costs no wait. With
    // 1 ms a round it gives up after 10 seconds at the least.
    for (int i = 0; i < 10000; ++i) {
        if (happened()) return true;
        sleep_usec(1000);
    }
    return false;
}

// The order of the members matters: the thread is given the machine and the engine, so it is
// declared after them and destroyed before them.
struct Played {
    explicit Played(double speed = 1) : thread(vm, engine, speed) {}
    // Also reached when an ASSERT leaves a test early, so no thread goes on with a machine and
    // engine that are gone.
    ~Played() { thread.end(); }
    bool reaches(double seconds) {
        return soon([&] { return thread.machine_t() >= seconds; });
    }
    DosMachine vm;
    ClockEngine engine{vm};
    GameThread thread;
};

// Half a machine second should take 0.5 s at speed 1 and 0.125 s at speed 4. The bound allows a
// small lead, down to 0.4975 s and 0.1125 s. Only being too fast fails, as a busy computer may
// well be slower.
TEST(GameThread, MachineTimeFollowsRealTimeAtItsSpeed) {
    for (const double speed : {1.0, 4.0}) {
        Played game(speed);
        const int64_t began = clock_usec();
        game.thread.start();
        ASSERT_TRUE(game.reaches(0.5));
        const double real = double(clock_usec() - began) / 1e6;
        EXPECT_GT(real, 0.5 / speed - (speed > 1 ? 0.0125 : 0.0025)) << "never far ahead";
    }
}

TEST(GameThread, EvenTimeIsNeverAheadOfTheClock) {
    Played game;
    const int64_t began = clock_usec();
    game.thread.start();
    EXPECT_TRUE(soon([&] {
        // The even time is read before the clock. A delay between the two can only make the
        // clock's side larger, so it can't cause a false failure.
        const double even = game.thread.even_t();
        EXPECT_LE(even, double(clock_usec() - began) / 1e6);
        return even > 0.2;
    }));
}

TEST(GameThread, AVisitorMeetsTheEngineOnItsThreadAlsoInAPause) {
    Played game;
    game.thread.start();
    for (const bool paused : {false, true}) {
        game.thread.set_paused(paused);
        std::thread::id there;
        // The visitor's result is read straight after the call, so visit() must not return before
        // the visitor has run. An id other than the empty one shows that it ran, and one other
        // than the test's own that it ran elsewhere.
        EXPECT_TRUE(game.thread.visit([&](GameEngine &) { there = std::this_thread::get_id(); }));
        EXPECT_NE(there, std::thread::id());
        EXPECT_NE(there, std::this_thread::get_id());
    }
    game.thread.stop();
    ASSERT_TRUE(soon([&] { return game.thread.done(); }));
    EXPECT_FALSE(game.thread.visit([](GameEngine &) { FAIL() << "there is nobody to meet"; }));
}

TEST(GameThread, KeysSentBeforeAPauseArriveAndThenTheGameStandsStill) {
    Played game;
    game.thread.start();
    ASSERT_TRUE(game.reaches(0.05));
    for (int i = 0; i < 20; ++i) {
        game.thread.send_key(30, true);
        game.thread.send_key(30, false);
        // The pause follows the keys without any wait, so they may still be on their way when it
        // begins. They must get through all the same.
        game.thread.set_paused(true);
        std::vector<int> got;
        EXPECT_TRUE(soon([&] {
            // Press and release may turn up in different polls, and taking keys empties the
            // engine's list, so they are gathered until both are there. A release is the key's
            // code with 128 added: 30 gives 158.
            const std::vector<int> more = game.engine.take_keys();
            got.insert(got.end(), more.begin(), more.end());
            return got.size() >= 2;
        }));
        EXPECT_EQ(got, (std::vector<int>{30, 30 | 128}));
        // A little time to come to rest before the standing time is read; after that, 30 ms of
        // real time must not move it at all.
        sleep_usec(5000);
        const double stood = game.thread.machine_t();
        sleep_usec(30000);
        EXPECT_EQ(game.thread.machine_t(), stood);
        EXPECT_EQ(game.thread.even_t(), stood);
        game.thread.set_paused(false);
        ASSERT_TRUE(game.reaches(stood + 0.001));
        EXPECT_LT(game.thread.machine_t(), stood + 0.5) << "the pause isn't made up for";
    }
}

// Between two looks of a game at its keys. What pressed a key comes with it, however long it waits.
TEST(GameThread, TheShortestTapIsSeen) {
    Played game;
    game.thread.start();
    ASSERT_TRUE(game.reaches(0.05));
    const double sent = game.thread.machine_t();
    game.thread.send_key(57, true);
    game.thread.send_key(57, false);
    game.thread.send_key(1, true, KeySource::PAD);
    std::vector<int> got;
    ASSERT_TRUE(soon([&] {
        for (const int key : game.engine.take_keys()) got.push_back(key);
        return got.size() >= 3;
    }));
    EXPECT_EQ(got, (std::vector<int>{57, 57 | 128, 1}));
    // Three key events but two sources: the presses bring one each, the releases none.
    EXPECT_EQ(game.engine.take_sources(), (std::vector<KeySource>{KeySource::KEYBOARD, KeySource::PAD}));
    // Press and release were sent in one go, yet more than 0.03 s of machine time goes by until
    // all is seen, so the game has time to look at the key while it is down.
    EXPECT_GT(game.thread.machine_t(), sent + 0.03);
}

TEST(GameThread, AStallIsDroppedNotCaughtUp) {
    Played game;
    bool stalled = false;
    game.engine.on_step = [&] {
        // The flag is set before the sleep, so the stall of 0.3 s happens once, a little after 0.1
        // s of machine time.
        if (!stalled && game.vm.seconds() > 0.1) stalled = true, sleep_usec(300000);
    };
    const int64_t began = clock_usec();
    game.thread.start();
    ASSERT_TRUE(game.reaches(0.3));
    // 0.3 s of play and 0.3 s of stall make about 0.6 s when the lost time is dropped. Catching up
    // would get there after about 0.4 s, well under this bound.
    EXPECT_GT(clock_usec() - began, 570000);
    EXPECT_GE(game.thread.stalls_dropped(), 1);
}

// Only the wait of 20000 is paused; 0 and 100 microseconds try a stop while the thread may hardly
// have begun. The game at the end is never started, so its destructor has to cope with end()
// alone.
TEST(GameThread, EndsOutOfAPauseAndBeforeItsFirstStep) {
    for (const int wait : {0, 100, 20000}) {
        Played game;
        game.thread.start();
        game.thread.set_paused(wait > 100);
        sleep_usec(wait);
        game.thread.stop();
        EXPECT_TRUE(soon([&] { return game.thread.done(); }));
    }
    Played never_started;
}

// The exception is thrown on the game's thread, where no test could catch it. It has to end the
// thread in the ordinary way and leave its text as the quit message.
TEST(GameThread, AFailingEngineEndsWithItsReason) {
    Played game;
    game.engine.on_step = [] { throw std::runtime_error("out of memory"); };
    game.thread.start();
    ASSERT_TRUE(soon([&] { return game.thread.done(); }));
    EXPECT_EQ(game.engine.quit_message, "out of memory");
}

TEST(GameThread, HandsOverTheNewestFrameAndEverySound) {
    Played game(20);
    int clicks = 0;
    game.engine.on_step = [&] {
        // Lets one switch through per 0.1 s of machine time: at 0, 0.1, 0.2 and so on. By 2 s
        // there have been at least 20, which is the number of sounds asked for below.
        if (game.vm.seconds() < 0.1 * clicks) return;
        ++clicks;  // the speaker goes on and off
        game.vm.out8(0x61, clicks % 2 ? 3 : 0);
    };
    game.thread.start();
    ASSERT_TRUE(game.reaches(2));
    game.thread.set_paused(true);
    sleep_usec(30000);
    const FramePtr frame = game.thread.new_frame();
    ASSERT_TRUE(frame);
    EXPECT_EQ(frame->indices.size(), size_t(GameFrame::W * GameFrame::H));
    EXPECT_NEAR(frame->machine_t, game.thread.machine_t(), 0.02);
    // A frame is handed over once, so with the game paused a second call has nothing to give. That
    // more than 130 were made shows that the older ones were passed over.
    EXPECT_FALSE(game.thread.new_frame());
    EXPECT_GT(game.thread.frames_made(), 130);
    const std::vector<SoundEvent> sounds = game.thread.take_sounds();
    ASSERT_GE(sounds.size(), 20u);
    for (size_t i = 1; i < sounds.size(); ++i)
        EXPECT_NEAR(double(sounds[i].at - sounds[i - 1].at) / DosMachine::SECOND, 0.1, 0.02);
}

TEST(GameThread, TextScreensComeInPlaceOfThePictureUntilTheNextOne) {
    Played game;
    // Atomic because the test changes it while the game's thread reads it in on_step.
    std::atomic<bool> in_text = true;
    game.engine.text = bytes_of("Ready");
    game.engine.on_step = [&] { game.vm.card.bios_set_video_mode(in_text ? EgaCard::MODE_TEXT : EgaCard::MODE_EGA); };
    game.thread.start();
    const auto next_text = [&](const Bytes &wanted) {
        // Frames made before the change may still arrive, so polling goes on until one has the
        // wanted text. A picture frame has empty text.
        return soon([&] {
            const FramePtr frame = game.thread.new_frame();
            return frame && frame->text == wanted;
        });
    };
    EXPECT_TRUE(next_text(bytes_of("Ready")));
    in_text = false;
    EXPECT_TRUE(next_text({}));
}

}  // namespace
