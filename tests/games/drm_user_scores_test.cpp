// The best players of Dere Zavazo, and the lines that they type.
#include "tests/support/drm_room.h"

namespace dreams {

// Puts results into the table of best players, types names for them, and scrolls through a help
// text. Keys are laid out ahead by the machine's clock, and then one call of US_CheckHighScore or
// USL_DoHelp runs until it has used them. The table is judged by its entries and by the file it
// leaves. The message about a failed save and the scrolling are judged by comparing whole
// pictures.
TEST(DrmScores, TakeTheirPlaceAndAName) {
    const struct {
        int score, levels;
        std::vector<int> keys;
        int place;  // none: -1
        std::string name;
    } cases[] = {
        {10000, 3, {Scancodes::KEY_Z, Scancodes::KEY_A, Scancodes::KEY_ENTER}, 1, "za"},
        {30000, 0, {Scancodes::KEY_Z, Scancodes::KEY_ESC}, 0, ""},
        {20000, 2, {Scancodes::KEY_Z, Scancodes::KEY_ENTER}, 1, "z"},
        {10000, 0, {}, -1, ""},
    };
    // Below "best" stand entries of 10000 points and no levels. 10000 with 3 levels goes above
    // those, a full tie with "best" goes below it, and a tie with the last entry gets no place.
    for (const auto &c : cases) {
        TemporaryFolder folder;
        DrmRoom room;
        auto &engine = room.engine;
        engine.user_files.folder = folder.path;
        room.play([&] {
            engine.IN_Startup();
            engine.SD_Startup();
            engine.Scores[0] = {"best", 20000, 2};
            double at = room.vm.seconds();
            // at ends as the time of the last key, from which the wait below is measured.
            for (const int key : c.keys) room.vm.add_key(at += 0.5, key);
            engine.US_CheckHighScore(c.score, c.levels);
            EXPECT_GE(room.vm.seconds(), at + 4.9) << "the table stays for a while";
            EXPECT_EQ(engine.Scores.back(), (HighScore{"", 10000, 0}));
            const HighScore mine{c.name, uint32_t(c.score), uint16_t(c.levels)};
            // Without a place the loop is skipped, since a result of 10000 and no levels equals
            // the empty entries.
            for (int i = 0; i < engine.MaxScores && c.place >= 0; ++i)
                EXPECT_EQ(engine.Scores[size_t(i)] == mine, i == c.place) << c.score << " at " << i;
            EXPECT_EQ(exists(join_path(folder.path, "CONFIG.KDR")), c.place >= 0) << "a new name is kept at once";
        });
    }
}

TEST(DrmScores, TellWhenTheDiskDoesntTakeThem) {
    TemporaryFolder folder;
    const std::string in_the_way = join_path(folder.path, "file");
    write_text(in_the_way, "x");
    Bytes pictures[2];
    for (const bool fails : {false, true}) {
        DrmRoom room;
        auto &engine = room.engine;
        // A path that leads to a plain file can't hold the configuration, so writing it fails.
        engine.user_files.folder = fails ? in_the_way : "";
        room.play([&] {
            engine.IN_Startup();
            engine.SD_Startup();
            room.vm.add_key(room.vm.seconds() + 1, engine.KEY_ENTER);
            engine.US_CheckHighScore(50000, 1);
            pictures[fails] = room.vm.card.compose();
        });
    }
    // Score and key are the same in both runs, so the difference comes from the failed save.
    EXPECT_NE(pictures[0], pictures[1]);
}

TEST(DrmHelp, ScrollingShowsWhatAPageDrawnAfreshShows) {
    std::string text;
    for (int line = 0; line < 30; ++line) text += "line " + std::to_string(line) + "\n";
    const auto shown = [](const std::string &help, const std::vector<int> &keys) {
        DrmRoom room;
        auto &engine = room.engine;
        Bytes picture;
        room.play([&] {
            engine.IN_Startup();
            engine.SD_Startup();
            // window() gives the window drawn last, so each has to be kept before the next is
            // drawn.
            engine.US_DrawWindow(8, 22, 30, 2);
            engine.HelpWindow = engine.window();
            engine.US_DrawWindow(8, 7, 30, 14);
            engine.BottomWindow = engine.window();
            double at = room.vm.seconds() + 0.5;
            for (const int key : keys) room.vm.add_key(at += 0.3, key, 0.05);
            room.vm.add_key(at + 1, engine.KEY_ESC);
            // Keeps the last picture from before at + 0.8, while Escape comes at at + 1 and
            // empties the window.
            room.vm.on_display = [&, at] {
                if (room.vm.seconds() < at + 0.8) picture = room.vm.card.compose();
            };
            engine.USL_DoHelp(help);
            EXPECT_NE(room.vm.card.compose(), picture) << "the window is empty again";
        });
        return picture;
    };
    using S = Scancodes;
    const auto from = [&](int line) { return text.substr(text.find("line " + std::to_string(line) + "\n")); };
    EXPECT_EQ(shown(text, {S::KEY_DOWN, S::KEY_DOWN, S::KEY_DOWN, S::KEY_UP}), shown(from(2), {}));
    // A page is the window's 14 lines, and 14 - 2 = 12.
    EXPECT_EQ(shown(text, {S::KEY_PGDN, S::KEY_UP, S::KEY_UP}), shown(from(12), {}));
    EXPECT_EQ(shown(text, {S::KEY_PGDN, S::KEY_PGDN, S::KEY_DOWN}), shown(from(16), {})) << "the last page is full";
    EXPECT_EQ(shown(text, {S::KEY_PGDN, S::KEY_PGUP}), shown(text, {}));
}

}  // namespace dreams
