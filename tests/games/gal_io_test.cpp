// Input and sound of Zuvu 4-6: controls, demos, waits, the game's clock and its songs.
#include "tests/support/gal_game.h"
#include "tests/support/gal_room.h"
#include "tests/support/plain_links.h"

namespace vedezu {

using Room = GalRoom<GalZuvu4>;

// Keys are put down straight in keydown, so a case states the complete set that is held, and a new
// room keeps the keys of the case before from counting. Where of_shell is false, the shell's table
// stays unset and the game's own keys answer: 71 and 77 together give x from the straight key, 1,
// and y from the diagonal one, -1.
TEST(GalIO, ReadsControls) {
    // An action may have several keys, and one of them is enough: the pad case holds 112, not 77,
    // and still goes right. With 75 and 77 both down, left wins and x is -1.
    const ControlTable shell = {{"left", {75}}, {"right", {77, 112}}, {"up", {72}}, {"jump", {29}}, {"fire", {57}}};
    const struct {
        const char *what;
        bool of_shell, one_fire;
        std::vector<int> held;
        int x, y, dir;
        std::string buttons;  // jump, pogo, fire
    } cases[] = {
        {"left before right", true, true, {75, 77}, -1, 0, Room::Test::IN_dir_West, ""},
        {"a pad", true, true, {112, 72}, 1, -1, Room::Test::IN_dir_NorthEast, ""},
        {"fire of its own", true, true, {57}, 0, 0, Room::Test::IN_dir_None, "f"},
        {"fire by two buttons", true, false, {57}, 0, 0, Room::Test::IN_dir_None, "jp"},
        {"straight keys over diagonal ones", false, true, {71, 77}, 1, -1, Room::Test::IN_dir_NorthEast, ""},
        {"the game's own buttons", false, true, {29, 56, 57, 80}, 0, 1, Room::Test::IN_dir_South, "jpf"},
    };
    for (const auto &c : cases) {
        Room room;
        auto &engine = room.engine;
        if (c.of_shell) engine.shell_controls = shell;
        // With one_fire the fire key sets button2 alone. Without it the same key sets jump and
        // pogo together, and button2 stays clear.
        engine.shell_one_fire = c.one_fire;
        room.play([&] {
            engine.IN_Startup();
            for (const int key : c.held) engine.keydown[size_t(key)] = 1;
            IN_ControlFrame frame;
            engine.IN_ReadControls(frame);
            EXPECT_EQ(frame.xDirection, c.x) << c.what;
            EXPECT_EQ(frame.yDirection, c.y) << c.what;
            EXPECT_EQ(frame.dir, c.dir) << c.what;
            // One string stands for three flags, so a button too many fails the case as surely as
            // a missing one.
            const std::string buttons =
                std::string(frame.jump ? "j" : "") + (frame.pogo ? "p" : "") + (frame.button2 ? "f" : "");
            EXPECT_EQ(buttons, c.buttons) << c.what;
        });
    }
}

// A recording is kept as pairs of a count and a state of the controls. The loop makes four runs
// out of 303 reads: 300 to the right, one with nothing held, one with pogo, one with nothing
// again. Playing the same bytes must give these reads back one for one.
TEST(GalIO, PlaysWhatItRecorded) {
    Room room;
    auto &engine = room.engine;
    room.play(
        [&] {
            engine.IN_Startup();
            IN_ControlFrame frame;
            engine.IN_DemoStartRecording(4);  // it grows
            for (int i = 0; i < 303; ++i) {
                engine.keydown[engine.KEY_RIGHT] = i < 300;
                engine.keydown[engine.KEY_ALT] = i == 301;
                engine.IN_ReadControls(frame);
            }
            engine.IN_DemoStopPlaying();
            engine.IN_DemoSaveToFile("DEMO0.CK4", 3);
            // The counts 1, 254 and 45 add up to the 300 reads to the right, so a long run takes
            // several pairs. The other three runs last one read each, and 37 is the idle 5 with 32
            // added for pogo.
            const Bytes right = {1, 9, 254, 9, 45, 9}, rest = {1, 5, 1, 37, 1, 5};
            // The header is two words, low byte first: the 3 given on saving, then 12 for the
            // bytes that follow.
            Bytes file = {3, 0, 12, 0};
            file.insert(file.end(), right.begin(), right.end());
            file.insert(file.end(), rest.begin(), rest.end());
            EXPECT_EQ(engine.in_savedDemos["DEMO0.CK4"], file);

            // From here on no key is down, so a direction or a button in the frame can only come
            // from the demo.
            engine.keydown.fill(0);
            // Playback wants the pairs alone, without the four bytes of header.
            engine.IN_DemoStartPlaying(ByteView(file).subspan(4));
            for (int i = 0; i < 303; ++i) {
                // Checked before the read: the demo still plays ahead of the 303rd one, and that
                // read itself turns the state to IN_Demo_PlayDone.
                EXPECT_EQ(engine.in_demoState, engine.IN_Demo_Playback);
                engine.IN_ReadControls(frame);
                EXPECT_EQ(frame.dir == engine.IN_dir_East, i < 300) << i;
                EXPECT_EQ(frame.pogo, i == 301) << i;
            }
            EXPECT_EQ(engine.in_demoState, engine.IN_Demo_PlayDone);
            EXPECT_EQ(file[4], 1) << "it plays a copy";
            // One read beyond the end stops the game with the message that play() is told to
            // expect.
            engine.IN_ReadControls(frame);
        },
        "Demo playback exceeded");
}

TEST(GalIO, WaitsForKeys) {
    Room room;
    auto &engine = room.engine;
    PlainOptions options;
    room.play([&] {
        engine.VL_Startup();
        engine.IN_Startup();
        engine.SD_Startup();
        EXPECT_FALSE(engine.IN_UserInput(70, false));
        EXPECT_EQ(engine.SD_GetTimeCount(), 70u);
        // The key is only queued, 0.05 seconds ahead, so the call under test is already waiting
        // when it goes down.
        const auto press = [&](int key) {
            engine.VL_DelayTics(14);  // the one before is let go
            room.vm.add_key(room.vm.seconds() + 0.05, key);
        };
        press(30);
        EXPECT_TRUE(engine.IN_UserInput(70, false));
        EXPECT_EQ(engine.IN_GetLastScan(), 30) << "it stays to be read";
        EXPECT_EQ(engine.in_lastASCII, 'a');
        press(31);
        engine.IN_WaitButton();
        EXPECT_FALSE(engine.IN_GetKeyState(31)) << "it is taken";
        const double now = room.vm.seconds();
        // Key 77 is held for three seconds, past the moment when 57 goes down. It is already
        // repeating when the keys are cleared after one second, so a return before the second key
        // could only come from its repeats.
        room.vm.add_key(now + 0.05, 77, 3);
        room.vm.add_key(now + 2, 57);
        while (room.vm.seconds() < now + 1) engine.IN_PumpEvents();
        engine.IN_ClearKeysDown();
        engine.IN_WaitButton();
        EXPECT_GE(room.vm.seconds(), now + 2) << "a key that is held, and so repeats itself, is no answer";

        // Besides Y and N, 29 and 56 answer too: they are the game's own jump and pogo, and stand
        // for yes and no.
        const std::pair<int, bool> answers[] = {{21, true}, {49, false}, {29, true}, {56, false}, {1, false}};
        for (const auto &[key, yes] : answers) {
            press(key);
            EXPECT_EQ(engine.IN_YesNo(), yes) << key;
        }
        press(28);
        EXPECT_FALSE(engine.IN_YesNo());
        // Linking the options puts the engine under the shell, and the same Enter that was a no
        // just before is now a yes.
        engine.options = &options;
        press(28);
        EXPECT_TRUE(engine.IN_YesNo()) << "the shell's pad says Enter";
        EXPECT_FALSE(engine.shell_menu_keys);
        // Jump is a yes in itself, so with N bound to it the letter has to win over the button.
        engine.in_kbdControls[engine.CTL_JUMP] = 49;
        press(49);
        EXPECT_FALSE(engine.IN_YesNo()) << "N is a no, also for who jumps with it";
    });
}

// The timer runs at 1193182 / 8514, about 140 interrupts a second, and with music at 1193182 /
// 2128, four times as many. The count is to rise 70 times a second in both modes, so it takes
// every second interrupt or every eighth.
TEST(GalIO, CountsTimeAlikeWithAndWithoutMusic) {
    Room room;
    auto &engine = room.engine;
    room.play([&] {
        engine.SD_Startup();
        EXPECT_EQ(room.vm.pit0_reload, 8514);
        const auto tick = [&](int times) {
            for (int i = 0; i < times; ++i) engine.SD_DOS_t0InterruptProxy();
            return engine.SD_GetTimeCount();
        };
        EXPECT_EQ(tick(1), 1u);
        EXPECT_EQ(tick(1), 1u);
        EXPECT_EQ(tick(1), 2u);
        EXPECT_TRUE(engine.SD_SetMusicMode(engine.smm_AdLib));
        EXPECT_EQ(room.vm.pit0_reload, 2128);
        // The count goes up at the fourth interrupt and next at the twelfth: eight apart, where it
        // was two before.
        EXPECT_EQ(tick(4), 3u);
        EXPECT_EQ(tick(7), 3u);
        EXPECT_EQ(tick(1), 4u);
        EXPECT_FALSE(engine.SD_SetSoundMode(3));
        EXPECT_EQ(engine.sd_soundMode, engine.sdm_Off);
    });
}

TEST(GalIO, PlaysSongsInRounds) {
    Room room;
    auto &engine = room.engine;
    room.vm.record_sounds = true;
    room.play([&] {
        engine.SD_Default(false, 0, 0);
        // A length of 12, low byte first, then events of four bytes: register, value and a word of
        // delay. The first delay is 0, so two writes fall into one step. The third write comes
        // three steps later, and the step after that starts over: 2, 0, 0, 1, then the same again.
        const Bytes song = {12, 0, 0xA1, 40, 0, 0, 0xB1, 50, 3, 0, 0xB1, 0, 9, 0};
        engine.SD_StartMusic(std::make_shared<const Bytes>(song));
        room.vm.sounds.clear();
        std::string heard;
        for (int step = 0; step < 9; ++step) {
            engine.SD_AL_MusicService();
            heard += std::to_string(room.vm.sounds.size());
            room.vm.sounds.clear();
        }
        EXPECT_EQ(heard, "200120012") << "what follows the last event isn't waited for";
        engine.SD_MusicOff();
        // Stopping writes nine times by itself; the service that runs afterwards must add nothing.
        EXPECT_EQ(room.vm.sounds.size(), 9u);
        room.vm.sounds.clear();
        engine.SD_AL_MusicService();
        EXPECT_TRUE(room.vm.sounds.empty());

        engine.in_Paused = true;  // it waits until play goes on
        engine.SD_StartMusic(std::make_shared<const Bytes>(song));
        EXPECT_FALSE(engine.sd_music.started);
        // Damaged ones: neither beyond their end, nor for ever.
        for (const Bytes &damaged : {Bytes{255, 255, 1, 2, 0, 0, 3}, Bytes{8, 0}, Bytes{9}, Bytes{}}) {
            engine.SD_StartMusic(std::make_shared<const Bytes>(damaged));
            // The game is still paused, so starting a song isn't enough: it has to be switched on
            // by hand before it can be stepped.
            engine.SD_MusicOn();
            // Coming back from these calls is the whole test. The first song claims 65535 bytes
            // but holds one complete event without delay, so playing it in rounds gives no reason
            // to wait. The others end before their first event or within the length itself.
            for (int step = 0; step < 3; ++step) engine.SD_AL_MusicService();
        }
    });
}

TEST(GalIO, KeepsQuietAboutMissingSounds) {
    Room room;
    auto &engine = room.engine;
    room.play([&] {
        // No effects are loaded, so 5 has no data and -3 is no number of a sound. Neither may
        // count as playing, or the wait at the end would never be over.
        engine.SD_SetSoundMode(engine.sdm_AdLib);
        engine.SD_PlaySound(5);
        engine.SD_PlaySound(-3);
        EXPECT_EQ(engine.SD_SoundPlaying(), 0);
        engine.SD_WaitSoundDone();
    });
}

// Effects come in sets of numSounds chunks, one set from startPCSounds and one from
// startAdlibSounds. Loading follows the mode that is set: with the sound off nothing is read, and
// after a change the new set comes in while the old one stays in memory but may be thrown out.
TEST(GalIO, LoadsTheEffectsOfItsSoundMode) {
    Room room;
    auto &engine = room.engine;
    const std::shared_ptr<const GalData> release = made_up_data(4);
    room.play([&] {
        engine.use_data(release);
        engine.MM_Startup();
        engine.CA_Startup();
        engine.SD_Startup();
        engine.CA_LoadAllSounds();
        EXPECT_TRUE(engine.CA_audio.empty());
        // The next load is checked against the clock, so the costs of reading have to be set
        // before it.
        engine.costs = engine.timing_defaults();
        const AudioInfo &aud = release->aud;
        const auto loaded = [&](int first) {
            return std::ranges::count_if(engine.CA_audio.begin() + first,
                                         engine.CA_audio.begin() + first + aud.numSounds,
                                         [](const auto &chunk) { return chunk != nullptr; });
        };
        // Counts the blocks of audio that memory may give up. While the PC speaker's set is in use
        // there are none; after the change to AdLib there are as many as one set has sounds.
        const auto may_go = [&] {
            return std::ranges::count_if(engine.mm.blocks(), [](const DosMemory::Block &block) {
                return block.key.kind == MemoryKey::AUDIO && block.can_go();
            });
        };
        const int64_t before = room.vm.now;
        engine.SD_SetSoundMode(engine.sdm_PC);
        engine.CA_LoadAllSounds();
        EXPECT_GT(room.vm.now, before) << "reading takes time";
        EXPECT_EQ(loaded(aud.startPCSounds), aud.numSounds);
        EXPECT_EQ(may_go(), 0);
        engine.SD_SetSoundMode(engine.sdm_AdLib);
        engine.CA_LoadAllSounds();
        EXPECT_EQ(loaded(aud.startAdlibSounds), aud.numSounds);
        EXPECT_EQ(may_go(), aud.numSounds);

        const int jump = engine.CK_SOUNDNUM("SOUND_ZUVUJUMP");
        engine.SD_PlaySound(jump);
        EXPECT_EQ(engine.SD_SoundPlaying(), jump);
        // The chunk in use is named by its place among all audio chunks: the start of the mode's
        // set plus the number of the sound.
        EXPECT_EQ(engine._memory_rules().in_use(), (MemoryKey{MemoryKey::AUDIO, aud.startAdlibSounds + jump}));
        engine.SD_WaitSoundDone();
        EXPECT_EQ(engine.SD_SoundPlaying(), 0);
    });
}

}  // namespace vedezu
