// How containers share their room.
#include "tests/platform/ui_fixture.h"

using UiLayout = UiTest;

// A Space of known size stands in for real contents, so the expected boxes can be worked out by
// hand.
static Control &block(Control &parent, float w, float h, float grow = 0) { return parent.add<Space>(w, h, grow); }

TEST_F(UiLayout, WhoGrowsTakesTheRestByItsShareButNeverLessThanItNeeds) {
    auto &row = ui.add<Row>(10.f);
    const Control &fixed = block(row, 50, 10), &one = block(row, 0, 10, 1), &wide = block(row, 200, 10, 1);
    ui.layout();
    // Two gaps of 10 and the fixed 50 leave 330 of the 400. Wide keeps its 200 and one gets the
    // other 130. Across the row each is stretched to the full 300.
    EXPECT_EQ(fixed.box(), (Rect{0, 0, 50, 300}));
    EXPECT_EQ(one.box(), (Rect{60, 0, 130, 300}));  // the half would be 165, but the other needs 200
    EXPECT_EQ(wide.box(), (Rect{200, 0, 200, 300}));
}

TEST_F(UiLayout, TextsWrapToTheWidthTheyGetAndPushTheRestDown) {
    auto &column = ui.add<Column>();
    auto &label = column.add<Label>("aaaa bbbb cccc dddd", Label::WRAP);  // 6 pixels a letter
    const Control &below = block(column, 10, 10);
    ui.layout();
    EXPECT_EQ(below.box().y, 11);
    // The 19 letters need 114 pixels and fit in one line of 11 at first. At 60 a line holds ten
    // letters, which makes two lines of 11. No layout() follows, so resize has to leave the boxes
    // up to date.
    ui.resize(60, 300);
    EXPECT_EQ(label.box().h, 22);
    EXPECT_EQ(below.box().y, 22);
    label.set_text("short");
    ui.layout();
    EXPECT_EQ(below.box().y, 11);
}

TEST_F(UiLayout, AFlowGoesOnBelowAndAGapPushesApartInItsLine) {
    auto &flow = ui.add<Flow>(10.f);
    // The gap in the middle grows to 180, which pushes the next block against the right edge at
    // 400. The one of 250 no longer fits and starts a line at 20 + 10 = 30.
    block(flow, 100, 20), block(flow, 0, 0, 1);
    const Control &last = block(flow, 100, 20), &below = block(flow, 250, 30);
    ui.layout();
    EXPECT_EQ(last.box().right(), 400);
    EXPECT_EQ(below.box().x, 0);
    EXPECT_EQ(below.box().y, 30);
}

TEST_F(UiLayout, GridsChangeTheirColumns) {
    auto &grid = ui.add<Grid>(3, 5.f);
    for (int i = 0; i < 6; ++i) block(grid, 40, 20);
    ui.layout();
    // With three columns the fourth block opens the second row, at 20 + 5. With two columns the
    // third one does, and the fourth stands beside it at 40 + 5.
    EXPECT_EQ(grid.children()[3]->box().y, 25);
    grid.set_columns(2);
    ui.layout();
    EXPECT_EQ(grid.children()[2]->box().y, 25);
    EXPECT_EQ(grid.children()[3]->box().x, 45);
}

TEST_F(UiLayout, WhoIsToldOfItsSizeMayChangeThePage) {
    auto &grid = ui.add<Grid>(4, 0.f);
    for (int i = 0; i < 4; ++i) block(grid, 100, 20);
    // Runs in the middle of a resize and changes what was just laid out: 200 / 100 gives two
    // columns, so the third block has to drop to the second row. At least one column stays at
    // widths below 100.
    grid.resized = [&] { grid.set_columns(std::max(1, int(grid.box().w / 100))); };
    ui.resize(200, 300);
    EXPECT_EQ(grid.children()[2]->box().y, 20);
}

TEST_F(UiLayout, HiddenControlsTakeNoRoom) {
    auto &column = ui.add<Column>(10.f);
    Control &first = block(column, 10, 50);
    const Control &second = block(column, 10, 50);
    ui.layout();
    EXPECT_EQ(second.box().y, 60);
    first.hide();
    ui.layout();
    // The gap of 10 goes with the hidden block, else this would be 10.
    EXPECT_EQ(second.box().y, 0);
}

TEST_F(UiLayout, AScrollAreaMakesRoomForItsBarOnlyWhenItNeedsOne) {
    auto &area = ui.add<ScrollArea>();
    auto &column = area.add<Column>();
    block(column, 10, 200);
    ui.layout();
    EXPECT_EQ(column.box().w, 400);
    block(column, 10, 200);
    ui.layout();
    EXPECT_EQ(column.box().w, 400 - area.bar_width());
    // Two blocks of 200 in a window of 300 leave 100 to scroll.
    EXPECT_EQ(area.farthest(), 100);
}

TEST_F(UiLayout, TextsAreCutAndBrokenAtWholeCharacters) {
    const BitmapFont font;  // 6 pixels a character
    // The "…" counts as one of the characters that fit: 42 pixels hold seven, so "two words" keeps
    // six. Letters of two bytes count once. Wrapping drops the spaces at a break but keeps those
    // inside a line, splits a word that is too long, and makes one empty line of an empty text.
    const struct {
        const char *text;
        float width;
        const char *cut;
        std::vector<std::string> wrapped;
    } cases[] = {
        {"plain", 30, "plain", {"plain"}},
        {"two words", 42, "two wo…", {"two", "words"}},
        {"größer", 24, "grö…", {"größ", "er"}},
        {"a   b\n\nc", 60, "a   b\n\nc", {"a   b", "", "c"}},
        {"Move: up   Out: B", 90, "Move: up   Out…", {"Move: up", "Out: B"}},
        {"a   long one", 48, "a   lon…", {"a   long", "one"}},
        {"", 60, "", {""}},
    };
    for (const auto &c : cases) {
        EXPECT_EQ(font.cut(c.text, 1, c.width), c.cut) << c.text;
        EXPECT_EQ(font.wrap(c.text, 1, c.width), c.wrapped) << c.text;
    }
}
