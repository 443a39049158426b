// What controls do when they are pressed, typed into, pulled and scrolled.
#include "tests/platform/ui_fixture.h"

using UiControls = UiTest;

TEST_F(UiControls, AButtonIsPressedWhereItIsLetGo) {
    int pressed = 0;
    auto &button = ui.add<Margins>(50.f).add<Button>("Go", [&] { ++pressed; });
    ui.layout();
    click(button);
    EXPECT_EQ(pressed, 1);
    pointer(Event::MOUSE_PRESS, {60, 60});
    pointer(Event::MOUSE_MOVE, {10, 10});
    pointer(Event::MOUSE_RELEASE, {10, 10});
    EXPECT_EQ(pressed, 1);
    act(Event::ACCEPT);
    EXPECT_EQ(pressed, 2);
    button.set_enabled(false);
    click(button);
    EXPECT_EQ(pressed, 2);
}

TEST_F(UiControls, ATextFieldIsTypedInto) {
    std::string submitted;
    int changes = 0;
    auto &field = ui.add<Column>().add<TextField>("Zoé", 6);
    field.changed = [&](const std::string &) { ++changes; };
    field.submitted = [&](const std::string &text) { submitted = text; };
    field.grab_focus();
    type("!\n");
    EXPECT_EQ(field.text(), "Zoé!") << "line breaks and other unseen characters stay out";
    key(KEY_LEFT), key(KEY_LEFT), key(KEY_BACKSPACE);
    EXPECT_EQ(field.text(), "Zé!");
    type("abcdef");
    EXPECT_EQ(field.text(), "Zabcé!") << "at most six characters";
    key(KEY_HOME), key(KEY_END, true);
    type("x");
    EXPECT_EQ(field.text(), "x") << "typing replaces what is selected";
    EXPECT_EQ(changes, 4);
    key(KEY_ENTER);
    EXPECT_EQ(submitted, "x");
}

TEST_F(UiControls, APadWritesLetterByLetter) {
    auto &column = ui.add<Column>();
    auto &field = column.add<TextField>("", 3);
    column.add<Button>("below");
    field.grab_focus();
    const struct {
        Event::Action press;
        const char *text;
        size_t caret;
    } steps[] = {
        {Event::ACCEPT, "", 0}, {Event::UP, "A", 0},     {Event::UP, "B", 0},   {Event::RIGHT, "B", 1},
        {Event::DOWN, "BZ", 1}, {Event::RIGHT, "BZ", 2}, {Event::UP, "BZA", 2}, {Event::LEFT, "BZ", 1},
        {Event::LEFT, "B", 0},  {Event::ACCEPT, "B", 1},
    };
    for (const auto &step : steps) {
        act(step.press);
        EXPECT_EQ(field.text(), step.text);
        EXPECT_EQ(field.caret(), step.caret) << step.text;
        ASSERT_TRUE(field.has_focus());
    }
    act(Event::DOWN);
    EXPECT_FALSE(field.has_focus());
}

TEST_F(UiControls, AListIsWalkedOverWhatCantBeChosenAndLeftAtItsEnd) {
    auto &column = ui.add<Column>();
    auto &list = column.add<ItemList>();
    list.set_least(0, 100);
    auto &below = column.add<Button>("below");
    std::vector<ItemList::Item> items(30);
    for (int i = 0; i < 30; ++i) items[size_t(i)].text = std::string(1, char('A' + i % 26));
    items[0].can_choose = items[2].can_choose = false;
    list.set_items(items);
    int activated = -1;
    list.activated = [&](int index) { activated = index; };
    list.grab_focus();
    EXPECT_EQ(list.chosen(), 1);
    act(Event::DOWN);
    EXPECT_EQ(list.chosen(), 3);
    act(Event::ACCEPT);
    EXPECT_EQ(activated, 3);
    act(Event::PAGE_DOWN);
    EXPECT_GT(list.chosen(), 6);
    key(KEY_END);
    EXPECT_EQ(list.chosen(), 29);
    act(Event::DOWN);
    EXPECT_TRUE(below.has_focus());
}

TEST_F(UiControls, OnlyANameThatIsCutIsToldAgain) {
    auto &list = ui.add<ItemList>();
    const std::string longest(200, 'x');
    list.set_items({{"Downloads", nullptr}, {longest, nullptr}});
    ui.layout();
    list.grab_focus();
    EXPECT_EQ(list.tooltip, "");
    act(Event::DOWN);
    EXPECT_EQ(list.tooltip, longest);
    ui.resize(2000, 300);
    EXPECT_EQ(list.tooltip, "") << "now it fits";
}

TEST_F(UiControls, AfterTheWheelATipNamesWhatLiesUnderThePointerNow) {
    auto &list = ui.add<Column>().add<ItemList>();
    list.set_least(0, 100);
    std::vector<ItemList::Item> items(30);
    for (size_t i = 0; i < items.size(); ++i) items[i].text = std::to_string(i) + std::string(200, 'x');
    list.set_items(items);
    ui.layout();
    pointer(Event::MOUSE_MOVE, {50, 20});
    EXPECT_TRUE(list.tooltip.starts_with("1x")) << list.tooltip;
    Event wheel;
    wheel.type = Event::WHEEL, wheel.value = -1;
    ui.handle(wheel);
    EXPECT_TRUE(list.tooltip.starts_with("3x")) << list.tooltip;
    pointer(Event::MOUSE_PRESS, {50, 20});
    EXPECT_EQ(list.chosen(), 3) << "as does a click";
}

TEST_F(UiControls, ADoubleClickActivatesAndASingleOneChooses) {
    auto &list = ui.add<ItemList>();
    list.set_items(std::vector<ItemList::Item>(3));
    std::vector<int> activated;
    list.activated = [&](int index) { activated.push_back(index); };
    const Point second = {50, 22};
    const auto press = [&](Point at) { pointer(Event::MOUSE_PRESS, at), pointer(Event::MOUSE_RELEASE, at); };
    press(second);
    EXPECT_EQ(list.chosen(), 1);
    ui.frame(1);
    press(second);
    EXPECT_TRUE(activated.empty()) << "a second later it is another click";
    press(second);
    EXPECT_EQ(activated, std::vector<int>{1});
}

TEST_F(UiControls, AFingerScrollsWithoutPressingWhatLiesUnderIt) {
    auto &area = ui.add<ScrollArea>();
    auto &column = area.add<Column>();
    int pressed = 0;
    for (int i = 0; i < 60; ++i) column.add<Button>("row", [&] { ++pressed; });
    ui.layout();
    pointer(Event::MOUSE_PRESS, {50, 250}, true);
    for (float y = 250; y >= 100; y -= 10) pointer(Event::MOUSE_MOVE, {50, y}, true);
    pointer(Event::MOUSE_RELEASE, {50, 100}, true);
    EXPECT_NEAR(area.offset(), 140, 10);
    pointer(Event::MOUSE_RELEASE, {50, 250 - area.offset()});  // of a mouse that was pressed elsewhere
    EXPECT_EQ(pressed, 0);
    EXPECT_FALSE(ui.focus()) << "on many pages the focus chooses";
    ui.frame(1);
    pointer(Event::MOUSE_PRESS, {50, 100}, true);
    pointer(Event::MOUSE_MOVE, {80, 100}, true);
    pointer(Event::MOUSE_RELEASE, {80, 100}, true);
    EXPECT_EQ(pressed, 1) << "a tap still presses, also one that slips";
    EXPECT_TRUE(ui.focus());
}

TEST_F(UiControls, AFingerThatIsLiftedAfterThePlayerLookedAwayHoldsNothingAnyMore) {
    auto &slider = ui.add<Slider>();
    ui.layout();
    pointer(Event::MOUSE_PRESS, {50, 5}, true);
    Event away;
    away.type = Event::FOCUS_OUT;
    ui.handle(away);
    pointer(Event::MOUSE_RELEASE, {50, 5}, true);
    const float value = slider.value();
    pointer(Event::MOUSE_MOVE, {350, 5});
    EXPECT_EQ(slider.value(), value);
}

TEST_F(UiControls, ATapThatBeganBesideAButtonDoesntPressTheOneItEndsOn) {
    struct Tile : Control {
        Tile() { pointer = true; }
        bool event(const Event &event) override {
            tapped |= event.type == Event::MOUSE_RELEASE;
            return true;
        }
        bool tapped = false;
    };
    auto &tile = ui.add<Margins>(50.f).add<Tile>();
    ui.layout();
    pointer(Event::MOUSE_PRESS, {10, 10}, true);
    pointer(Event::MOUSE_MOVE, {100, 100}, true);
    pointer(Event::MOUSE_RELEASE, {100, 100}, true);
    EXPECT_FALSE(tile.tapped);
    pointer(Event::MOUSE_PRESS, {100, 100}, true);
    pointer(Event::MOUSE_RELEASE, {100, 100}, true);
    EXPECT_TRUE(tile.tapped);
}

TEST_F(UiControls, WhatIsHalfInSightIsPressedWhereItLies) {
    auto &area = ui.add<ScrollArea>();
    auto &column = area.add<Column>();
    int pressed = -1;
    for (int i = 0; i < 60; ++i) column.add<Button>("row", [&pressed, i] { pressed = i; });
    ui.layout();
    const auto &rows = column.children();
    const auto cut = std::ranges::find_if(rows, [](const auto &row) { return row->box().bottom() > 300; });
    const Point there = {50, (*cut)->box().y + 1};
    pointer(Event::MOUSE_PRESS, there);
    ui.frame(0.016);
    pointer(Event::MOUSE_RELEASE, there);
    EXPECT_EQ(pressed, cut - rows.begin());
}

TEST_F(UiControls, AColourPickerReportsEveryChange) {
    auto &picker = ui.add<ColorPicker>(Color{255, 0, 0});
    std::vector<Color> reported;
    picker.changed = [&](Color color) { reported.push_back(color); };
    ui.focus_first(picker);
    act(Event::RIGHT), act(Event::RIGHT);
    ASSERT_EQ(reported.size(), 2u);
    EXPECT_EQ(reported.back(), picker.color());
    EXPECT_EQ(picker.color(), (Color{255, 64, 0}));
    picker.set_color({0, 0, 0});
    EXPECT_EQ(reported.size(), 2u);
    for (const Color plain : {Color{255, 255, 255}, Color{0, 0, 0}}) {
        picker.set_color(plain);
        act(Event::RIGHT);
        EXPECT_EQ(reported.back().r, 255) << "a hue that is chosen can be seen";
        EXPECT_EQ(reported.back().b, 0);
    }
}

TEST_F(UiControls, NothingIsDrawnAgainWhileNothingChanges) {
    auto &label = ui.add<Label>("still");
    RecordingCanvas canvas(400, 300);
    ui.draw(canvas);
    ui.frame(1);
    EXPECT_FALSE(ui.needs_frame());
    label.set_text("still");
    EXPECT_FALSE(ui.needs_frame());
    label.set_text("moved");
    EXPECT_TRUE(ui.needs_frame());
}
