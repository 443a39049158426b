// Input and sound of Dere Zavazo: controls, waits, the clock and its effects.
#include "tests/support/drm_room.h"

namespace dreams {

// Reads controls from keys that are held, waits for keys that come at set times, and counts the
// interrupts of the clock. The first test writes keydown itself and needs no play. The other two
// run within room.play, where time passes, and call SD_Startup before they count tics.
TEST(DrmIO, ReadsControls) {
    // A control may have several keys, as "right" has here. Once set, this table is read in place
    // of the game's own keys, and both "fire" and "pogo" throw.
    const ControlTable shell = {{"left", {75}}, {"right", {77, 112}}, {"up", {72}},
                                {"jump", {29}}, {"fire", {57}},       {"pogo", {56}}};
    const struct {
        const char *what;
        bool of_shell;
        std::vector<int> held;
        int x, y, dir;
        const char *buttons;  // jump, throw
    } cases[] = {
        {"left before right", true, {75, 77}, -1, 0, dir_West, ""},
        {"a pad", true, {112, 72}, 1, -1, dir_NorthEast, ""},
        {"throwing", true, {57}, 0, 0, dir_None, "t"},
        {"throwing with the pogo's key", true, {56, 29}, 0, 0, dir_None, "jt"},
        {"straight keys over diagonal ones", false, {71, 77}, 1, -1, dir_NorthEast, ""},
        {"a diagonal key", false, {79}, -1, 1, dir_SouthWest, ""},
        {"the game's own buttons", false, {29, 56, 80}, 0, 1, dir_South, "jt"},
    };
    // In the fifth case 71 means left and up, and 77 then turns the x axis alone to the right,
    // which gives 1 and -1.
    for (const auto &c : cases) {
        DrmRoom room;
        auto &engine = room.engine;
        if (c.of_shell) engine.shell_controls = shell;
        for (const int key : c.held) engine.keydown[size_t(key)] = 1;
        CursorInfo info;
        engine.IN_ReadControl(info);
        EXPECT_EQ(info.xaxis, c.x) << c.what;
        EXPECT_EQ(info.yaxis, c.y) << c.what;
        EXPECT_EQ(info.dir, c.dir) << c.what;
        EXPECT_EQ(std::string(info.button0 ? "j" : "") + (info.button1 ? "t" : ""), c.buttons) << c.what;
        // Reading also notes the vertical blank in which it took place.
        EXPECT_EQ(engine.controls_read_vbl, room.vm.vbl_count);
    }
}

TEST(DrmIO, WaitsForKeys) {
    DrmRoom room;
    auto &engine = room.engine;
    room.play([&] {
        engine.IN_Startup();
        engine.SD_Startup();
        const uint32_t start = engine.SD_GetTimeCount();
        // With no key pressed, the wait lasts its full 70 tics and answers false.
        EXPECT_FALSE(engine.IN_UserInput(70, false));
        EXPECT_EQ(engine.SD_GetTimeCount() - start, 70u);
        const double now = room.vm.seconds();
        // Held until now + 2.1, so that the key is still down and repeating when IN_Ack begins to
        // wait below.
        room.vm.add_key(now + 0.1, engine.KEY_A, 2);
        EXPECT_TRUE(engine.IN_UserInput(70, false));
        EXPECT_EQ(engine.IN_GetLastScan(), engine.KEY_A) << "it stays to be read";
        engine.IN_AckBack();
        EXPECT_FALSE(engine.IN_GetKeyState(engine.KEY_A)) << "it is taken";
        room.vm.add_key(now + 3, engine.KEY_SPACE);
        engine.IN_Ack();
        EXPECT_GE(room.vm.seconds(), now + 3) << "a key that is held, and so repeats itself, is no answer";
        room.vm.add_key(now + 4, engine.KEY_S);
        // This takes the key past the game's own keyboard handling, so the last scan stays 0.
        EXPECT_EQ(engine.BE_ST_BiosScanCode(), engine.KEY_S);
        EXPECT_EQ(engine.IN_GetLastScan(), 0) << "the game heard nothing of it";
        room.vm.add_key(now + 5, engine.KEY_D);
        // The game must hear keys again after that, or this wait wouldn't end.
        engine.IN_AckBack();
    });
}

TEST(DrmIO, CountsTheTimeAndPlaysEffects) {
    DrmRoom room;
    auto &engine = room.engine;
    room.vm.record_sounds = true;
    room.play([&] {
        engine.SD_Startup();
        // 1193182 / 8519 is about 140 interrupts a second, and every second one counts, which
        // makes 70 tics.
        EXPECT_EQ(room.vm.pit0_reload, 8519);
        const uint32_t start = engine.SD_GetTimeCount();
        engine.SDL_t0Service();
        EXPECT_EQ(engine.SD_GetTimeCount(), start + 1) << "the first interrupt counts at once";
        engine.SDL_t0Service();
        EXPECT_EQ(engine.SD_GetTimeCount(), start + 1);
        engine.SDL_t0Service();
        EXPECT_EQ(engine.SD_GetTimeCount(), start + 2);
        // The 12 tics run from start and not from now, so 10 are left to wait.
        engine.SD_TimeCountWaitFromSrc(start, 12);
        EXPECT_EQ(engine.SD_GetTimeCount(), start + 12);

        const auto set = [&](int mode) { return std::pair(engine.SD_SetSoundMode(mode), engine.sd_soundMode); };
        EXPECT_EQ(set(2), std::pair(true, 2));
        // A mode that doesn't exist is refused, and the one before it stays.
        EXPECT_EQ(set(3), std::pair(false, 2));
        EXPECT_EQ(set(1), std::pair(true, 1));
        engine.SD_Default(true, 700);
        EXPECT_EQ(engine.sd_soundMode, engine.sdm_AdLib) << "there is no such mode";
        engine.SD_Shutdown();
        // 65536 is the slowest rate of the timer, about 18.2 interrupts a second, as DOS expects
        // it.
        EXPECT_EQ(room.vm.pit0_reload, 65536);
    });
}

}  // namespace dreams
