// The player's files of Dere Zavazo: the configuration with the best players in it, and what saved games begin with.
#include "tests/support/drm_room.h"

namespace dreams {

// Starts and ends the player's part of the game on a temporary folder, in both releases. start()
// lets the engine read its files there, hands it to the test, and then calls US_Shutdown, which
// writes the configuration. So a test looks at the file after start() has returned, and calls
// start() again to see it read back. Other tests check how saved games begin and how long the
// packing of a plane takes.
class DrmUserFiles : public testing::TestWithParam<bool>, protected TemporaryFolder {
protected:
    // The folder is a base class, so path is ready before this member is made.
    const std::string config = join_path(path, GetParam() ? "VADADIR.CFG" : "CONFIG.KDR");
    // Starts the player's part of a game in that folder, and ends it after the test.
    void start(const std::function<void(DrmRoom::Test &)> &test) {
        DrmRoom room(GetParam());
        // This has to come before US_Setup, which reads the player's files from there.
        room.engine.user_files.folder = path;
        room.play([&] {
            room.engine.SD_Startup();
            room.engine.US_Startup();
            room.engine.US_Setup();
            test(room.engine);
            room.engine.US_Shutdown();
        });
    }
};
INSTANTIATE_TEST_SUITE_P(Releases, DrmUserFiles, testing::Bool());

TEST_P(DrmUserFiles, ConfigurationLasts) {
    start([](auto &engine) {
        EXPECT_EQ(engine.Scores[9], (HighScore{"", 10000, 0}));
        EXPECT_EQ(engine.sd_soundMode, engine.sdm_AdLib);
        EXPECT_EQ(engine.us_randomIndex, 0);
        EXPECT_EQ(engine.Games[6].name, "Empty");
        engine.SD_SetSoundMode(engine.sdm_PC);
        engine.KbdDefs[engine.MAP_THROW] = engine.KEY_Z;
        // It ties with the empty entries at 10000 points and goes above them by its 3 levels.
        add_high_score(engine.Scores, {"Vedezu", 10000, 3});
    });
    const Bytes file = read_file(config).value_or(Bytes());
    // Ten scores of 64 bytes (58 for the name, 4 for the points, 2 for the levels) make 640, and
    // 16 bytes of settings follow.
    ASSERT_EQ(file.size(), 656u);
    EXPECT_EQ(text_of(ByteView(file).first(7)), std::string("Vedezu\0", 7));
    EXPECT_EQ(long_at(file, 58), 10000u);
    EXPECT_EQ(word_at(file, 62), 3);
    // The 1 is the sound mode, the PC speaker. The last ten bytes are keys: 29, Ctrl, for jumping,
    // then 44, the Z set above, for throwing.
    EXPECT_EQ(Bytes(file.begin() + 640, file.end()), (Bytes{1, 0, 0, 0, 0, 0, 29, 44, 71, 72, 73, 75, 77, 79, 80, 81}));
    start([](auto &engine) {
        EXPECT_EQ(engine.Scores[0], (HighScore{"Vedezu", 10000, 3}));
        EXPECT_EQ(engine.sd_soundMode, engine.sdm_PC);
        EXPECT_EQ(engine.KbdDefs[engine.MAP_THROW], engine.KEY_Z);
    });
}

TEST_P(DrmUserFiles, ShortAndStrangeConfigurations) {
    Bytes file(100, 'x');
    // The points become 7, while the levels stay two x's, 120 * 257 = 30840. That leaves 100 - 64
    // = 36 bytes for the second name, and its points keep their default.
    file[58] = 7, file[59] = file[60] = file[61] = 0;
    write_file(config, file);
    start([](auto &engine) {
        EXPECT_EQ(engine.Scores[0], (HighScore{std::string(58, 'x'), 7, 'x' * 257}));
        EXPECT_EQ(engine.Scores[1], (HighScore{std::string(36, 'x'), 10000, 0}));
        // The file ends before the sound mode, which then counts as off, though without a file it
        // would be AdLib.
        EXPECT_EQ(engine.sd_soundMode, engine.sdm_Off);
        EXPECT_EQ(engine.KbdDefs[engine.MAP_JUMP], engine.KEY_CTRL);
    });
    write_file(config, Bytes(656, 200));
    start([](auto &engine) {
        EXPECT_EQ(engine.sd_soundMode, engine.sdm_AdLib);
        EXPECT_EQ(engine.Controls, ctrl_Keyboard);
        EXPECT_EQ(engine.KbdDefs[engine.MAP_JUMP], engine.KEY_CTRL) << "there is no key 200";
    });
}

TEST_P(DrmUserFiles, SavedGamesAreKnownByTheirFirstBytes) {
    const std::string first = join_path(path, "SAVEGM0.KDR");
    write_file(first, bytes_of("KDRx" + std::string(60, 'x')));
    write_file(join_path(path, "savegm3.kdr"), bytes_of(std::string("KDR\0\0\0mine", 10) + std::string(30, '\0')));
    // A game needs its first 40 bytes: 6 of mark, 32 of name and 2 more. "mine" has just these,
    // this one has 11.
    write_file(join_path(path, "SAVEGM4.KDR"), bytes_of(std::string("KDR\0\0\0short", 11)));
    start([&](auto &engine) {
        std::string names;
        for (const US_SaveGame &game : engine.Games) names += game.name + (game.present ? "! " : " ");
        EXPECT_EQ(names, "Empty Empty Empty mine! Empty Empty Empty ");
        EXPECT_TRUE(engine._us_write_game("SAVEGM0.KDR", std::string(40, 'n'), false, Bytes{1, 2}));
        EXPECT_TRUE(exists(first + ".bad")) << "what was no game of ours is kept";
    });
    Bytes expected = {'K', 'D', 'R', 0, 0, 0};
    // Of the 40 letters given, 32 fit.
    expected.insert(expected.end(), 32, 'n');
    expected.insert(expected.end(), {0, 0, 1, 2});
    EXPECT_EQ(read_file(first), expected);
}

TEST_P(DrmUserFiles, PackingAPlaneTakesItsTime) {
    start([](auto &engine) {
        const struct {
            Words plane, packed;
            // A run costs 33, 4 for each word and 51 for each repetition, then 95 if it is packed
            // or 9 and 34 a word if not, and 22 at its end: 374 here.
            int64_t instructions;
        } cases[] = {
            {{5, 5, 5, 5, 5}, {MAP_TAG, 5, 5}, 33 + 5 * 4 + 4 * 51 + 95 + 22},
            {{5, 5, 5}, {5, 5, 5}, 33 + 3 * 4 + 2 * 51 + 9 + 3 * 34 + 22},
            {{MAP_TAG, 1}, {MAP_TAG, 1, MAP_TAG, 1}, 33 + 4 + 98 + 22 + 1 + 33 + 4 + 9 + 34 + 22},
        };
        for (const auto &c : cases) {
            // A remainder left from earlier work could shift the division below by one.
            engine.vm->instr_rem = 0;
            const int64_t before = engine.vm->now;
            EXPECT_EQ(engine.CA_RLEWCompress(c.plane), c.packed);
            EXPECT_EQ(engine.vm->now - before, c.instructions * DosMachine::PIT_HZ / engine.vm->cycles_per_ms);
        }
    });
}

}  // namespace dreams
