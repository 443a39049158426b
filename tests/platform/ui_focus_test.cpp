// Where the focus goes, who hears of a press first, and layers over a page.
#include "tests/platform/ui_fixture.h"

using UiFocus = UiTest;

// Three by three buttons, named a to i.
static Grid &nine_buttons(Control &parent) {
    auto &grid = parent.add<Grid>(3, 4.f);
    // The letter is both the text and the name that find() looks for, so a failed check tells
    // which button it was.
    for (char name = 'a'; name <= 'i'; ++name) grid.add<Button>(std::string(1, name)).name = std::string(1, name);
    return grid;
}

TEST_F(UiFocus, DirectionsLeadToTheNextOneThatWay) {
    Grid &grid = nine_buttons(ui.root);
    // With f out of the way, down from c has to pass over it to i, and NEXT from e goes on to g.
    // NEXT and PREVIOUS go round at the ends, as from i to a, while an arrow at the edge stays
    // where it is.
    grid.find("f")->set_enabled(false);
    const struct {
        const char *from;
        Event::Action way;
        const char *to;
    } cases[] = {
        {"a", Event::RIGHT, "b"}, {"a", Event::DOWN, "d"}, {"a", Event::UP, "a"},   {"c", Event::RIGHT, "c"},
        {"d", Event::RIGHT, "e"}, {"c", Event::DOWN, "i"}, {"i", Event::NEXT, "a"}, {"a", Event::PREVIOUS, "i"},
        {"e", Event::NEXT, "g"},  {"h", Event::UP, "e"},   {"g", Event::LEFT, "g"},
    };
    for (const auto &c : cases) {
        // Each case starts from its own button, so one that fails does not mislead those after it.
        ASSERT_TRUE(grid.find(c.from)->grab_focus());
        act(c.way);
        EXPECT_EQ(ui.focus()->name, c.to) << "from " << c.from << ", action " << c.way;
    }
}

TEST_F(UiFocus, NeighboursSetByHandComeFirst) {
    Grid &grid = nine_buttons(ui.root);
    Control &a = *grid.find("a");
    // A control may be its own neighbour: right then stays on a, though b stands there.
    a.set_neighbor(Event::RIGHT, a);
    a.set_neighbor(Event::DOWN, *grid.find("i"));
    a.grab_focus();
    act(Event::RIGHT);
    EXPECT_TRUE(a.has_focus());
    act(Event::DOWN);
    EXPECT_EQ(ui.focus()->name, "i");
    grid.find("i")->close();  // a neighbour that is gone counts no longer
    a.grab_focus();
    act(Event::DOWN);
    EXPECT_EQ(ui.focus()->name, "d");
}

TEST_F(UiFocus, AScrollAreaFollowsTheFocusAndTheFocusLeavesItAtItsEnd) {
    auto &page = ui.add<Column>();
    auto &area = page.add<ScrollArea>();
    // The area gets the height that Back leaves, which is too little for a hundred rows, so
    // following the focus means scrolling.
    area.grow = 1;
    auto &rows = area.add<Column>();
    for (int i = 0; i < 100; ++i) rows.add<Button>("row");
    auto &back = page.add<Button>("Back");
    rows.children()[0]->grab_focus();
    for (int i = 1; i < 100; ++i) {
        // act runs a frame, so the boxes compared below are those after the scrolling.
        act(Event::DOWN);
        ASSERT_TRUE(rows.children()[size_t(i)]->has_focus()) << i;
        ASSERT_GE(ui.focus()->box().y, area.box().y);
        ASSERT_LE(ui.focus()->box().bottom(), area.box().bottom());
    }
    act(Event::DOWN);
    EXPECT_TRUE(back.has_focus());
    act(Event::UP);
    EXPECT_TRUE(ui.focus()->inside(rows));
    const float before = area.offset();
    act(Event::PAGE_UP), act(Event::PAGE_UP);  // to the top of what shows, then a page on
    EXPECT_LT(area.offset(), before - 100);
}

TEST_F(UiFocus, ALayerKeepsTheFocusAndGivesItBack) {
    Grid &grid = nine_buttons(ui.root);
    grid.find("e")->grab_focus();
    Layer &layer = ui.open_layer();
    auto &yes = layer.add<Button>("Yes");
    // The checks on the new layer come after a frame, and a frame of no length will do for it.
    ui.frame(0);
    EXPECT_TRUE(yes.has_focus()) << "the first control of a layer takes the focus by itself";
    EXPECT_FALSE(grid.find("a")->grab_focus());
    act(Event::LEFT);
    EXPECT_TRUE(yes.has_focus());
    int pressed = 0;
    // find() gives a plain Control, but nine_buttons adds nothing except buttons, so the cast
    // holds.
    static_cast<Button *>(grid.find("a"))->pressed = [&] { ++pressed; };
    click(*grid.find("a"));
    EXPECT_EQ(pressed, 0) << "the page below is out of reach";

    Layer &second = ui.open_layer();
    second.add<Button>("More");
    ui.frame(0);
    // Once both layers are gone the focus has to come back to e on the page, not to Yes, which was
    // closed while another layer lay above it.
    layer.close();  // the lower one first
    ui.frame(0);
    second.close();
    EXPECT_TRUE(grid.find("e")->has_focus());
}

TEST_F(UiFocus, APageMayBeClosedByItsOwnButton) {
    auto &first = ui.add<Button>("first");
    int destroyed = 0;
    // Counts into a variable of the test, which is still there to be read when the page is not.
    struct Page : Column {
        int &destroyed;
        explicit Page(int &count) : destroyed(count) {}
        ~Page() override { ++destroyed; }
    };
    auto &page = ui.add<Page>(destroyed);
    auto &button = page.add<Button>("Back");
    std::string said = "closed by its own button";
    // The button that runs this lies on the page it closes. The 200 letters belong to the
    // callback, so adding them to said after close() works only if the button and its callback
    // outlive the call.
    button.pressed = [&page, &first, &destroyed, &said, copy = std::string(200, 'x')] {
        page.close();
        first.grab_focus();
        EXPECT_EQ(destroyed, 0);
        said += copy;  // what the callback holds is still there
    };
    // It does not keep the button alive: it turns false at close(), although the page is destroyed
    // only in the next frame.
    const ControlRef remembered(button);
    button.grab_focus();
    Event accept;
    accept.type = Event::ACTION_PRESS;
    accept.action = Event::ACCEPT;
    // Sent by hand instead of through act(), whose frame would destroy the page before the count
    // of 0 could be checked.
    ui.handle(accept);
    EXPECT_FALSE(remembered) << "who remembers it is told at once";
    EXPECT_TRUE(first.has_focus());
    EXPECT_EQ(destroyed, 0);
    ui.frame(0);
    EXPECT_EQ(destroyed, 1);
}

TEST_F(UiFocus, EventsGoToWholeWindowHandlersThenTheFocusThenWhoIsLeft) {
    // Writes its name and the stage at which it was asked: 1 for input, 2 for event, 3 for
    // unhandled. It takes a key only at the stage named in takes, and leaves other events out of
    // the log, so act() adds nothing to it.
    struct Listener : Button {
        std::string &heard;
        std::string id, takes;
        Listener(std::string &log, std::string name) : heard(log), id(std::move(name)) {}
        bool hear(const Event &event, const char *how) {
            if (event.type == Event::KEY_PRESS) heard += id + how + " ";
            return event.type == Event::KEY_PRESS && takes == how;
        }
        bool input(const Event &event) override { return hear(event, "1"); }
        bool event(const Event &event) override { return hear(event, "2"); }
        bool unhandled(const Event &event) override { return hear(event, "3"); }
    };
    std::string heard;
    auto &page = ui.add<Row>();
    auto &a = page.add<Listener>(heard, "a"), &b = page.add<Listener>(heard, "b");
    a.set_least(20, 20), b.set_least(20, 20);
    a.grab_focus();
    key('X');
    // b was added last and is asked first at stages 1 and 3, whoever has the focus. Stage 2
    // belongs to the focus alone, so there is no b2.
    EXPECT_EQ(heard, "b1 a1 a2 b3 a3 ");
    heard.clear();
    a.takes = "2";
    EXPECT_TRUE(key(KEY_RIGHT));
    EXPECT_EQ(heard, "b1 a1 a2 ");
    // The action names the key that a has just taken, so it must not move the focus too.
    act(Event::RIGHT, KEY_RIGHT);
    EXPECT_TRUE(a.has_focus()) << "who took the key has taken its action as well";
    a.takes = "";
    // Nobody takes the key this time, which frees the action that follows.
    key(KEY_RIGHT);
    act(Event::RIGHT, KEY_RIGHT);
    EXPECT_TRUE(b.has_focus());
}

TEST_F(UiFocus, TheStickSteersWhileATriggerThatAGameTookStaysHeld) {
    // Takes pad moves while it runs and lets them pass afterwards, as a game does that has been
    // paused.
    struct Game : Button {
        bool runs = true;
        bool input(const Event &event) override { return runs && event.type == Event::PAD_MOVE; }
    };
    auto &page = ui.add<Row>();
    auto &game = page.add<Game>();
    auto &other = page.add<Button>("other");
    game.set_least(20, 20);
    game.grab_focus();
    Event move;
    move.type = Event::PAD_MOVE;
    move.axis = AXIS_LEFT_TRIGGER;
    move.value = 0.5f;
    // The trigger stays at a half to the end of the test, so what is remembered of one axis must
    // not decide about another.
    ui.handle(move);
    move.axis = AXIS_LEFT_X;
    move.value = 1;
    ui.handle(move);
    game.runs = false;
    act(Event::RIGHT);
    EXPECT_TRUE(game.has_focus()) << "the push was the game's";
    // The same push again, but now nobody takes it, so its action may steer.
    ui.handle(move);
    act(Event::RIGHT);
    EXPECT_TRUE(other.has_focus());
}

TEST_F(UiFocus, ABlockedPartTakesNoFocusUntilItIsAllowedAgain) {
    auto &page = ui.add<Row>();
    Grid &grid = nine_buttons(page);
    auto &other = page.add<Button>("other");
    grid.find("c")->grab_focus();
    // The focus is on c inside the grid, so blocking has to take it away at once and leave nobody
    // with it.
    grid.set_focus_blocked(true);
    EXPECT_EQ(ui.focus(), nullptr);
    act(Event::DOWN);
    EXPECT_TRUE(other.has_focus());
    // The grid lies to the left, but while it is blocked there is nothing there to go to.
    act(Event::LEFT);
    EXPECT_TRUE(other.has_focus());
    grid.set_focus_blocked(false);
    act(Event::LEFT);
    EXPECT_TRUE(ui.focus()->inside(grid));
}
