// What every engine stands on, tried with the smallest program there is.
#include "games/engine/dos_game.h"

#include <gtest/gtest.h>

namespace {

// Each test puts its own code into play, which main() runs on the machine held here. left tells
// whether shut_down() came past its cost() call, and fails_leaving makes it quit once more at the
// very end.
class Program : public DosGame {
public:
    Program() : DosGame("Test") { vm = &pc; }
    void prepare_machine() override {}
    void main() override { play(); }
    void shut_down() override {
        cost(1000);  // the game has ended: time may still pass, and nothing is thrown
        left = true;
        if (fails_leaving) Quit("too late");
    }

    DosMachine pc;
    std::function<void()> play = [] {};
    bool left = false, fails_leaving = false;
};

}  // namespace

TEST(DosGame, EndsInOneWayWhateverEndsIt) {
    // message is what quit_message must hold after run(). It is empty for a normal end and for a
    // stop by the host, as neither is an error to show.
    const struct {
        const char *what;
        std::function<void(Program &)> play;
        const char *message;
    } cases[] = {
        {"its own end", [](Program &) {}, ""},
        {"a quit", [](Program &game) { game.Quit("Out of memory."); }, "Out of memory."},
        {"what isn't there yet", [](Program &game) { game.not_ported("CK_Main"); }, "not ported yet: CK_Main"},
        {"the host, while it waits",
         [](Program &game) {
             // The loop has no exit of its own. stop() is called from inside the display callback,
             // and poll_event() has to leave the loop for it.
             game.pc.on_display = [&] { game.stop(); };
             while (true) game.poll_event();
         },
         ""},
        {"the host, before the game noticed a fault of its own",
         [](Program &game) {
             // The stop came first, so the later message is dropped.
             game.stop();
             game.Quit("Out of memory.");
         },
         ""},
    };
    // Every case runs a second time with a Quit in shut_down(). "too late" must neither replace
    // the first message nor get out of run().
    for (const bool fails_leaving : {false, true})
        for (const auto &c : cases) {
            Program game;
            game.fails_leaving = fails_leaving;
            game.play = [&] { c.play(game); };
            game.run();
            EXPECT_EQ(game.quit_message, c.message) << c.what;
            EXPECT_TRUE(game.left) << c.what;
        }
}

TEST(DosGame, WorkTakesMachineTime) {
    Program game;
    game.play = [&] {
        // Three times 50 units make 150. A count of zero and a negative cost add nothing, so the
        // clock never goes back.
        game.cost(50, 3);
        game.cost(50, 0);
        game.cost(-50, 3);
        EXPECT_EQ(game.pc.now, 150);
        // Starts the count right after a retrace, so that the next wait spans two whole ones.
        game.wait_vbl(1);
        const int64_t before = game.pc.vbl_count;
        game.wait_vbl(2);
        EXPECT_EQ(game.pc.vbl_count - before, 2);
    };
    game.run();
}

TEST(DosGame, ActionsAreHeldByAnyOfTheirKeys) {
    Program game;
    game.shell_controls = {{"jump", {29, 98}}, {"fire", {}}, {"status", {200, -1}}};
    // With all keys down, a wrong lookup would show as held. Releasing 29 leaves "jump" held by
    // 98. After that "fire" has no keys, 200 and -1 are no valid keys, and "pogo" is not in the
    // table, and all of these answer false.
    game.keydown.fill(1);
    game.keydown[29] = 0;
    EXPECT_TRUE(game.shell_held("jump"));
    game.keydown[98] = 0;
    for (const char *action : {"jump", "fire", "status", "pogo"}) EXPECT_FALSE(game.shell_held(action)) << action;
}

TEST(DosGame, WholeNumbersWrapAsInADosProgram) {
    // Each value is taken modulo 2 to the power of the width: 32768 - 65536 is -32768, and 200 -
    // 256 is -56.
    EXPECT_EQ(u16(-1), 65535);
    EXPECT_EQ(s16(32768), -32768);
    EXPECT_EQ(s8(200), -56);
    EXPECT_EQ(u32(-1), 4294967295u);
    EXPECT_EQ(s32(4294967295), -1);
}
