// Text screens of Dere Zavazo, and its help texts.
#include "tests/support/drm_room.h"

namespace dreams {

// Text memory holds two bytes a cell, the character first and its colours second, 80 cells a row.
// So row 1 begins at byte 160, and the doubled index skips the colours.
static std::string row_of(const DrmUS &engine, int row) {
    std::string text;
    for (int x = 0; x < 80; ++x) text += char(engine.textmem[size_t(row * 80 + x) * 2]);
    return text;
}
static int attribute(const DrmUS &engine, int x, int y) { return engine.textmem[size_t(y * 80 + x) * 2 + 1]; }

TEST(DrmConsole, WrapsAndScrolls) {
    DrmRoom room;
    auto &engine = room.engine;
    engine.BE_ST_textbackground(1);
    engine.BE_ST_textcolor(14);
    engine.BE_ST_clrscr();
    // Eighty letters fill row 0 to its end, so the b has to wrap to row 1, whose other 79 cells
    // are still the blanks of the clearing.
    engine.BE_ST_printf(std::string(80, 'a') + "b");
    EXPECT_EQ(row_of(engine, 1), "b" + std::string(79, ' '));
    // Background 1 goes to the upper four bits and colour 14 to the lower: 1 * 16 + 14 = 0x1E.
    EXPECT_EQ(attribute(engine, 0, 1), 0x1E);
    engine.BE_ST_MoveTextCursorTo(0, 24);
    engine.BE_ST_puts("last");
    // The line end after "last" on the bottom row moves everything up by one: the b from row 1 to
    // row 0, "last" from row 24 to row 23.
    EXPECT_EQ(row_of(engine, 0)[0], 'b');
    EXPECT_EQ(row_of(engine, 23).substr(0, 5), "last ");
    EXPECT_EQ(engine.textcursor_x, 0);
    EXPECT_EQ(engine.textcursor_y, 24);
}

TEST(DrmStartPage, TellsWhatItFoundAndWaitsForAKey) {
    for (const bool later : {false, true}) {
        DrmRoom room(later);
        auto &engine = room.engine;
        room.play([&] {
            engine.IN_Startup();
            engine.SD_Startup();
            engine.SD_SetSoundMode(engine.sdm_AdLib);
            // 446258 / 1024 is 435.8, and the screen shows it rounded down as 435.
            engine.mainmem = 446258;
            engine.US_TextScreen();
            if (!later) {
                engine.US_UpdateTextScreen();
                EXPECT_EQ(row_of(engine, 15).substr(53, 22), "Standard    435 Kbytes");
                EXPECT_EQ(row_of(engine, 18).substr(53, 22), "Total       435 Kbytes");
                std::string marked;  // the labels beside check marks, with their first letter's attribute
                for (int i = 0; i < 80 * 25; ++i)
                    if (engine.textmem[size_t(i) * 2] == 251)
                        marked += row_of(engine, i / 80).substr(size_t(i % 80) + 1, 3) +
                                  (attribute(engine, i % 80 + 1, i / 80) == 79 ? "! " : " ");
                EXPECT_EQ(marked, "CGA Key! EGA! VGA Mou! PC  Sta! Sou! ");
                EXPECT_EQ(row_of(engine, 22).substr(27, 27), "  Loading...   Please Wait ");
            }
            // The key comes a second later on the machine's own clock, so a return before that
            // time would show that nobody waited.
            const double key = room.vm.seconds() + 1;
            room.vm.add_key(key, engine.KEY_SPACE);
            engine.US_FinishTextScreen();
            EXPECT_GE(room.vm.seconds(), key);
            EXPECT_EQ(row_of(engine, 18), std::string(80, ' '));
            engine.play_level = 3;
            engine.US_FinishTextScreen();  // a play-test waits for nobody
        });
    }
}

TEST(DrmSwitches, AreKnownByTheirBeginning) {
    const std::string_view names[] = {"TEDLEVEL", "COMP", "", "LATER"};
    // Signs in front and the case of letters don't matter, and more may follow the name. "/ted"
    // lacks the rest of its name, and "later" isn't found because the empty name ends the list.
    const std::pair<const char *, int> cases[] = {{"/TEDLEVEL", 0}, {"-tedlevel7", 0}, {"comp", 1}, {"/ted", -1},
                                                  {"12-/", -1},     {"later", -1},     {"", -1}};
    for (const auto &[argument, found] : cases) EXPECT_EQ(DrmUS::US_CheckParm(argument, names), found) << argument;
}

TEST(DrmHelp, BreaksLinesAtWords) {
    struct Wide : DrmRoom::Test {
        using DrmRoom::Test::Test;
        TextSize text_size(std::string_view line) override { return {int(line.size()) * 10, 10}; }
    } engine(std::make_shared<DrmRoomData>(false));
    engine.us_windowW = 104;  // so a line holds ten letters, and nine when another word follows
    // One blank in front is lost, two are kept. A last line without its line end isn't shown, and
    // a word longer than ten letters is cut, its rest getting a line of its own.
    const struct {
        const char *text;
        std::vector<std::string> lines;
    } cases[] = {
        {"one two three four\r\n~", {"one two", "three", "four"}},
        {"a\r\n b\r\n  c\n\nd\n~e\n", {"a", "b", "  c", "", "d"}},
        {"shown\nnot shown", {"shown"}},
        {"abcdefghijklmno pq \n", {"abcdefghij", "klmno", "pq"}},
        {"", {}},
    };
    for (const auto &c : cases) EXPECT_EQ(engine.USL_FormatHelp(c.text), c.lines) << c.text;
}

}  // namespace dreams
