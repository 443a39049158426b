// The user services of Zuvu 4-6: random numbers, the configuration file and the list of saved games.
#include <random>

#include "tests/support/gal_game.h"
#include "tests/support/gal_room.h"
#include "tests/support/obstacles.h"
#include "tests/support/plain_links.h"

namespace vedezu {

using Room = GalRoom<GalZuvu4>;

// With the letters and windows of the made-up game.
struct TextRoom : Room {
    // The test runs inside play(), after the data is in place and the parts it needs have started.
    // The data must come first, since the startups work with it. Give quit when the test is meant
    // to end with the engine's error message.
    void write(std::function<void()> test, const std::string &quit = "") {
        play(
            [&] {
                engine.use_data(made_up_data(4));
                engine.CA_Startup();
                engine.VL_Startup();
                engine.IN_Startup();
                engine.SD_Startup();
                test();
            },
            quit);
    }
    int width(std::string_view text) { return engine.VH_MeasurePropString(text, engine.us_printFont).w; }
    // The height of a single letter serves as the step from one line to the next.
    int line() { return engine.VH_MeasurePropString("A", engine.us_printFont).h; }
    // The index i runs row by row, i / w being the row and i % w the column. The rectangle must
    // lie on the screen, as no bounds are checked. An empty one gives false.
    bool drawn(int x, int y, int w, int h) const {  // something black in a white window
        for (int i = 0; i < w * h; ++i)
            if (engine.vl_mainScreen.pixels[size_t((y + i / w) * engine.vl_mainScreen.w + x + i % w)] == 0) return true;
        return false;
    }
};

TEST(GalUS, PrintsIntoItsWindow) {
    TextRoom room;
    auto &engine = room.engine;
    room.write(
        [&] {
            // Sizes are in units of 8 pixels: 26 by 8 gives 208 by 64. The left edge is (320 -
            // 208) / 2 = 56. The top would be 68, but it is kept to whole units and becomes 64.
            engine.US_CenterWindow(26, 8);
            EXPECT_EQ((std::array{engine.us_windowX, engine.us_windowY, engine.us_windowW, engine.us_windowH}),
                      (std::array<int16_t, 4>{56, 64, 208, 64}));
            const int line = room.line();
            // The print position is taken relative to the window's corner, so (0, 0) is its top
            // left.
            const auto at = [&] { return std::pair(engine.us_printX - 56, engine.us_printY - 64); };
            engine.US_Print("");
            EXPECT_EQ(at(), std::pair(0, 0));
            // Each line break returns to the left edge and goes down one line, so after two of
            // them only the width of "c" counts across.
            engine.US_Print("ab\n\nc");
            EXPECT_EQ(at(), std::pair(room.width("c"), 2 * line));
            engine.US_Print("\n");
            EXPECT_EQ(at(), std::pair(0, 3 * line));
            EXPECT_TRUE(room.drawn(56, 64, room.width("ab"), line));
            // The empty line in the middle must stay untouched over the whole width of the window.
            EXPECT_FALSE(room.drawn(56, 64 + line, 208, line));

            engine.US_ClearWindow();
            engine.US_CPrint("up\n\ndown\n");
            EXPECT_EQ(at(), std::pair(0, 3 * line));
            // The margin on each side of a centred line. Nothing may be drawn left of it, which
            // tells centring from plain printing.
            const int side = (208 - room.width("up")) / 2;
            EXPECT_TRUE(room.drawn(56 + side, 64, room.width("up"), line));
            EXPECT_FALSE(room.drawn(56, 64, side, line));

            // Too wide: at a blank, or cut.
            engine.US_ClearWindow();
            // This one breaks once at a blank and takes two lines.
            engine.US_CPrintLine("A line that is much too wide for a window of this size");
            EXPECT_EQ(at(), std::pair(0, 2 * line));
            // Sixty letters without a blank can only be cut. The position must pass the third
            // line, so they took more than one.
            engine.US_CPrintLine(std::string(60, 'W'));
            EXPECT_GT(at().second, 3 * line);
            // The width is that of the widest line, and the break at the end adds no third line to
            // the height.
            EXPECT_EQ(engine.CK_MeasureMultiline("a\nbcd\n").w, room.width("bcd"));
            EXPECT_EQ(engine.CK_MeasureMultiline("a\nbcd\n").h, 2 * line);
            // 255 characters are still accepted, and one more ends the engine with the message
            // given below. That call must stay last, since nothing after it would run.
            engine.US_CPrint(std::string(255, '\n'));
            engine.US_CPrint(std::string(256, '\n'));
        },
        "US_CPrint() - String too long");
}

TEST(GalUS, TypedLinesAppearAndVanish) {
    TextRoom room;
    auto &engine = room.engine;
    PlainOptions options;
    room.write([&] {
        engine.US_CenterWindow(26, 8);
        // A copy of the whole screen, to prove that a cancelled input wipes away all that it drew.
        const Bytes before = engine.vl_mainScreen.pixels;
        double at = room.vm.seconds();
        // Keys must be queued before US_LineInput is called, because that returns only when the
        // line is finished. They start at the present time or after the last queued key, whichever
        // is later, 0.2 s apart and each held for 0.05 s, so no two overlap.
        const auto press = [&](std::initializer_list<int> keys) {
            at = std::max(at, room.vm.seconds());
            for (const int key : keys) room.vm.add_key(at += 0.2, key, 0.05);
        };
        std::string name = "old";
        // Key 1 is Esc. It gives false, and the name passed in keeps its old value in spite of the
        // typing.
        press({30, 48, 14, 46, 1});
        EXPECT_FALSE(engine.US_LineInput(60, 70, name, true, 10, 0));
        EXPECT_EQ(name, "old");
        EXPECT_EQ(engine.vl_mainScreen.pixels, before);

        // Key 28 is Enter. Typing goes on behind the given text: "old" becomes "olda", "oldab",
        // "olda" again and then "oldac".
        press({30, 48, 14, 46, 28});  // a, b, Backspace, c
        EXPECT_TRUE(engine.US_LineInput(60, 70, name, true, 10, 0));
        EXPECT_EQ(name, "oldac");
        EXPECT_TRUE(room.drawn(60, 70, room.width(name), room.line()));
        // The flag mustn't stay set when the input is over.
        EXPECT_FALSE(engine.shell_text_entry);

        name = "";
        engine.options = &options;
        // With no letter there yet, up brings A. Right moves on to the next place, where down
        // brings Z from the other end, and Enter accepts both.
        press({109, 112, 110, 28});  // a pad's up, right, down
        EXPECT_TRUE(engine.US_LineInput(60, 90, name, true, 10, 0));
        EXPECT_EQ(name, "AZ");
    });
}

TEST(GalUS, DrawsTheSameNumbersInEveryDemo) {
    Room room;
    auto &engine = room.engine;
    // The start number is larger than a byte on purpose: only 300 - 256 = 44 may be left of it as
    // the index.
    engine.random_start = 300;
    room.play([&] {
        // With false the start is fixed, which is what keeps demos alike, so the number above has
        // no influence yet.
        engine.US_InitRndT(false);
        for (const int number : {8, 109, 220}) EXPECT_EQ(engine.US_RndT(), number);
        // Two draws from here bring the index to 256, so it has to wrap round and not run past the
        // end.
        engine.us_randomIndex = 254;
        for (const int number : {249, 0}) EXPECT_EQ(engine.US_RndT(), number);
        engine.US_InitRndT(true);
        EXPECT_EQ(engine.us_randomIndex, 44);
        // Of a real PC that was switched on a minute after midnight: 1092 ticks of its clock are 59.98 seconds.
        engine.us_dosClockAtStart = 60000000;
        engine.us_seedTicks = {{2, 1}};
        engine.sd_startupNow = 0;
        engine.US_InitRndT(true);
        // The index is the hundredths of the clock's second: 1092 ticks at about 18.2065 a second
        // are 59.978 s, which gives 97.
        EXPECT_EQ(engine.us_randomIndex, 97);
        engine.US_InitRndT(true);
        // One tick later it is 60.033 s, hence 3.
        EXPECT_EQ(engine.us_randomIndex, 3);
    });
}

// An engine with a folder of the player's, as it starts each time.
struct Player : Room {
    // The folder must be set before start(), which reads the configuration from it.
    explicit Player(const std::string &folder) { engine.user_files.folder = folder; }
    // Keyboard and sound start before the user services, because the configuration holds settings
    // for both. When then() runs, the file has been read.
    void start(std::function<void()> then) {
        play([&] {
            engine.IN_Startup();
            engine.SD_Startup();
            engine.US_Startup();
            then();
        });
    }
};

// GoogleTest makes a new object for each test, so each gets a temporary folder of its own and no
// test sees the files of another.
class GalUserFiles : public testing::Test, protected TemporaryFolder {
protected:
    // The folder is a reference into the base class, which is constructed first, so the path is
    // ready when config is built from it.
    const std::string &folder = path, config = join_path(path, "CONFIG.CK4");
    // A missing file gives no bytes instead of an error, and the size check in the test then
    // fails.
    Bytes bytes() const { return read_file(config).value_or(Bytes()); }
};

TEST_F(GalUserFiles, ConfigurationLasts) {
    Player first(folder);
    first.start([&] {
        auto &engine = first.engine;
        // The values that hold without a file come first, so that the changes below are known to
        // be changes.
        EXPECT_TRUE(engine.ck_scoreBoxEnabled);
        EXPECT_EQ(engine.sd_soundMode, engine.sdm_AdLib);
        engine.ck_scoreBoxEnabled = false;
        engine.SD_SetSoundMode(engine.sdm_PC);
        engine.in_kbdControls[engine.CTL_POGO] = engine.KEY_P;
        engine.in_kbdControls[engine.CTL_FIRE] = engine.KEY_F;
        // The name is longer than its field. 58 of the 60 letters come back, and the score has
        // four different bytes, so a wrong byte order would show.
        engine.ck_highScores[0] = {std::string(60, 'x'), 0x12345678, 5};
        // Nothing is saved explicitly here: shutting down has to write the file.
        engine.US_Shutdown();
    });
    EXPECT_EQ(bytes().size(), 557u);
    // The length is given because the text would otherwise end before its zero byte.
    EXPECT_EQ(text_of(ByteView(bytes()).first(4)), std::string("CK4\0", 4));
    Player second(folder);
    // This engine shares only the folder with the first, so whatever it knows of the changes has
    // come through the file.
    second.start([&] {
        const auto &engine = second.engine;
        EXPECT_FALSE(engine.ck_scoreBoxEnabled);
        EXPECT_EQ(engine.sd_soundMode, engine.sdm_PC);
        EXPECT_EQ(engine.sd_musicMode, engine.smm_AdLib);
        EXPECT_EQ(engine.in_kbdControls[engine.CTL_POGO], engine.KEY_P);
        EXPECT_EQ(engine.in_kbdControls[engine.CTL_FIRE], engine.KEY_F);
        EXPECT_EQ(engine.ck_highScores[0], (HighScore{std::string(58, 'x'), 0x12345678, 5}));
    });
}

TEST_F(GalUserFiles, TwoRunningGamesKeepEachOthersScores) {
    Player one(folder), two(folder);
    // Puts a score in the last place, where the lowest one stood, sorts from high to low and
    // saves. The stable sort leaves equal scores in their order.
    const auto enter = [](auto &engine, const std::string &name, uint32_t score) {
        engine.ck_highScores[7] = {name, score, 0};
        std::ranges::stable_sort(engine.ck_highScores, std::greater(), &HighScore::score);
        EXPECT_TRUE(engine.US_SaveConfig());
    };
    one.start([&] {
        // The common start is 800, 700 and so on down to 100, saved before the second game reads
        // it.
        for (uint32_t i = 0; i < 8; ++i) one.engine.ck_highScores[i] = {"old", 800 - 100 * i, 0};
        one.engine.US_SaveConfig();
        // The second game starts inside the first one's run. The first therefore still holds the
        // list and settings from before the second one's save.
        two.start([&] {
            two.engine.SD_SetMusicMode(two.engine.smm_Off);
            enter(two.engine, "two", 750);
        });
        one.engine.ck_scoreBoxEnabled = false;
        // Two equal entries are two games played, so saving mustn't drop one of them as a copy of
        // the other.
        for (int again = 0; again < 2; ++again) enter(one.engine, "one", 650);
        enter(one.engine, "one again", 150);
    });
    Player later(folder);
    later.start([&] {
        std::string names;
        for (const HighScore &score : later.engine.ck_highScores) names += std::to_string(score.score) + " ";
        // From 800 down to 100, the 750 and both 650s push out 300, 200 and 100. The 150 is lower
        // than the 400 in the last place and leaves no trace.
        EXPECT_EQ(names, "800 750 700 650 650 600 500 400 ");
        // Each game's own change survives. The later save by the first game mustn't bring back the
        // music setting it had read earlier.
        EXPECT_EQ(later.engine.sd_musicMode, later.engine.smm_Off);
        EXPECT_FALSE(later.engine.ck_scoreBoxEnabled);
    });
}

TEST_F(GalUserFiles, ShortAndStrangeConfigurations) {
    // The file has a proper beginning and then stops. The score box reads as off, while the sound
    // mode and the jump key keep their defaults.
    write_file(config, Bytes{'C', 'K', '4', 0, 4, 0});
    Player shortened(folder);
    shortened.engine.shell_controls = {{"fire", {57}}}, shortened.engine.shell_one_fire = false;
    shortened.start([&] {
        const auto &engine = shortened.engine;
        EXPECT_FALSE(engine.ck_scoreBoxEnabled);
        EXPECT_TRUE(engine.ck_twoButtonFiring) << "the shell's setting holds";
        EXPECT_EQ(engine.sd_soundMode, engine.sdm_AdLib);
        EXPECT_EQ(engine.in_kbdControls[engine.CTL_JUMP], engine.KEY_CTRL);
    });
    // The mark is that of another episode, so the settings aren't taken from it and the defaults
    // hold.
    const Bytes strange = {'C', 'K', '5', 0, 4, 0};
    write_file(config, strange);
    Player other(folder);
    other.start([&] {
        EXPECT_TRUE(other.engine.ck_scoreBoxEnabled);
        EXPECT_TRUE(other.engine.US_SaveConfig());
    });
    // Saving over a file that isn't understood first puts it aside, byte for byte.
    EXPECT_EQ(read_file(config + ".bad"), strange);
}

// Whatever lies there: the game starts, saves, and reads what it saved.
TEST(GalUS, TakesAnyBytesForItsFiles) {
    // The seed is fixed, so a failing round can be repeated.
    std::mt19937 random(4);
    for (int round = 0; round < 2000; ++round) {
        // Lengths run from 0 to 599, on both sides of the 557 bytes of a full configuration.
        Bytes strange(random() % 600);
        for (uint8_t &byte : strange) byte = uint8_t(random());
        const bool is_save = round % 4 == 0;
        // A fitting beginning gets the random rest past the first checks. In a saved game the
        // bytes 13 and 240 are 240 * 256 + 13 = 61453, the number that SavedGamesAreListed uses
        // too.
        const Bytes head = is_save ? Bytes{'C', 'K', '4', 0, 13, 240, 1, 0} : Bytes{'C', 'K', '4', 0, 4, 0};
        // The file may be shorter than its beginning, even empty, so only what fits is copied.
        std::copy_n(head.begin(), std::min(head.size(), strange.size()), strange.begin());
        Player player("");
        auto &engine = player.engine;
        engine.user_files.lend(is_save ? "SAVEGAM0.CK4" : "CONFIG.CK4", strange);
        player.start([&] {
            engine.US_GetSavefiles();
            // Random bytes may hold no zero to end the name, and its length must be bounded all
            // the same.
            EXPECT_LE(engine.us_savefiles[0].name.size(), size_t(engine.US_MAX_SAVEDGAMENAME_LEN) + 1);
            IN_ControlFrame frame;
            // Reading the controls and serving the sound puts the loaded key numbers and modes to
            // use, where strange values would do harm.
            engine.IN_ReadControls(frame);
            engine.SDL_t0Service();
            EXPECT_TRUE(engine.US_SaveConfig());
            const Bytes saved = engine.user_files.held("CONFIG.CK4").bytes;
            engine.US_LoadConfig();
            EXPECT_TRUE(engine.US_SaveConfig());
            // What was saved must load into the same state: a second save gives the same bytes.
            EXPECT_EQ(engine.user_files.held("CONFIG.CK4").bytes, saved);
        });
    }
}

TEST_F(GalUserFiles, SavedGamesAreListed) {
    // Builds the 50 bytes at the head of a saved game: the mark filled up to 4, two words of 16
    // bits, and the name from byte 8 on.
    const auto save = [](const std::string &id, int offset, const std::string &name) {
        ByteWriter file;
        file.text(id), file.fill_to(4), file.u16(uint16_t(offset)), file.u16(0), file.text(name), file.fill_to(50);
        return file.data;
    };
    write_file(folder + "/SAVEGAM1.CK4", save("CK4", 61453, "Border Village"));
    // The first file is right. This one has another episode's mark and a name in small letters,
    // and the next has a number that is one too low.
    write_file(folder + "/savegam2.ck4", save("CK5", 61453, "not ours"));
    write_file(folder + "/SAVEGAM3.CK4", save("CK4", 61452, "not ours"));
    Player player(folder);
    player.start([&] {
        auto &engine = player.engine;
        engine.US_GetSavefiles();
        std::string names;
        for (const US_Savefile &place : engine.us_savefiles) names += place.name + (place.used ? "+" : "-");
        // A place whose file isn't accepted is listed as empty, just like one without a file.
        EXPECT_EQ(names, "Empty-Border Village+Empty-Empty-Empty-Empty-");
        EXPECT_EQ(engine.FS_OpenUserFile("SAVEGAM1.CK4")->data.size(), 50u);
        EXPECT_FALSE(engine.FS_OpenUserFile("SAVEGAM0.CK4"));

        // What makes no sense to this game is kept when its place is taken.
        std::string error;
        // The file in small letters counts as the one in this place, so it is the one put aside.
        EXPECT_TRUE(engine.FS_CloseFile("SAVEGAM2.CK4", {save("CK4", 61453, "new")}, &error)) << error;
        EXPECT_EQ(read_file(folder + "/SAVEGAM2.CK4.bad"), save("CK5", 61453, "not ours"));
        engine.US_GetSavefiles();
        EXPECT_EQ(engine.us_savefiles[2].name, "new");
        EXPECT_TRUE(engine.remove("SAVEGAM2.CK4", &error));
        EXPECT_FALSE(engine.FS_OpenUserFile("SAVEGAM2.CK4"));
    });
#ifndef _WIN32
    const UnreadableFile stubborn(folder + "/SAVEGAM1.CK4");
    Player unlucky(folder);
    unlucky.start([&] {
        unlucky.engine.US_GetSavefiles();
        // A file that can't be read is marked as such, so it can be told from an empty place.
        EXPECT_TRUE(unlucky.engine.us_savefiles[1].unreadable);
        std::string error;
        // Saving there must fail and give a reason, since the old file could be neither checked
        // nor kept.
        EXPECT_FALSE(unlucky.engine.FS_CloseFile("SAVEGAM1.CK4", {save("CK4", 61453, "new")}, &error));
        EXPECT_NE(error, "");
    });
#endif
}

TEST(GalUS, NamesOfSavedGames) {
    // Each question mark in the pattern stands for the number of the place, so "S?-?.CK5" gives
    // S3-3.CK5 for 3. A pattern that leads out of the folder is ignored in favour of the usual
    // name.
    const struct {
        std::string vars, name, quit;
    } cases[] = {
        {"", "SAVEGAM3.CK5", ""},
        {"%string us_saveFile \"S?-?.CK5\"", "S3-3.CK5", ""},
        {"%string us_saveFile \"../../x?\"", "SAVEGAM3.CK5", ""},
        {"%string us_saveFile \"ABCDEFGHIJKLMNOPQRSTUVWX\"", "",
         "Savegame filename \"ABCDEFGHIJKLMNOPQRSTUVWX\" too long! (Maximum length 24)"},
    };
    for (const auto &c : cases) {
        // The variables go in when the room is made, so each case needs a room of its own.
        GalRoom<GalZuvu5> room(c.vars);
        room.play([&] { EXPECT_EQ(room.engine.US_GetSavefileName(3), c.name); }, c.quit);
    }
}

TEST(GalUS, FindsSwitches) {
    Room room;
    const std::string_view words[] = {"TEDLEVEL", "nowait", "", "late"};
    // Case and any number of leading signs don't matter, but the rest must be the whole word.
    // "late" stands behind the empty word and isn't found, and an argument without letters mustn't
    // match that empty word.
    const std::pair<std::string_view, int> cases[] = {{"/tedlevel", 0}, {"--NOWAIT", 1}, {"nowait2", -1},
                                                      {"late", -1},     {"/", -1},       {"", -1}};
    for (const auto &[argument, found] : cases) EXPECT_EQ(room.engine.US_CheckParm(argument, words), found) << argument;
    // The switch is the second argument, so the search has to go on past the first.
    room.engine.us_argv = {"5", "/NoWait"};
    EXPECT_TRUE(room.engine.US_ParmPresent("NOWAIT"));
}

}  // namespace vedezu
