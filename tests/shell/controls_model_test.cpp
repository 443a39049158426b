/*
 * Checks how keys and pad buttons are bound to actions and turned into the numbers that the
 * engines get. Tests that bind start with fresh Models, change them through the controls, and read
 * the result back as a list of keys, as shown text, as the table of codes or from the settings
 * file. bind answers with the action that lost the input, with an empty text if none did, or with
 * an exclamation mark if it refuses.
 */
#include "shell/play/controls_model.h"

#include <gmock/gmock.h>

#include "tests/shell/models_fixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST(ControlsModel, GivesTheEnginesTheScancodesOfEveryAction) {
    Models m;
    const ControlTable table = m.controls.table();
    // The codes of the keys come first, then those of the pad, and last one that doesn't hang on
    // the bindings, from 109 for up to 116 for status. Quicksave and quickload have no such last
    // code.
    const std::pair<const char *, std::vector<int>> expected[] = {
        {"up", {72, 109}},
        {"down", {80, 110}},
        {"left", {75, 111}},
        {"right", {77, 112}},
        {"jump", {29, 44, 98, 113}},
        {"pogo", {56, 45, 99, 114}},
        {"fire", {57, 42, 100, 105, 115}},
        {"status", {28, 101, 106, 116}},
        {"quicksave", {102}},
        {"quickload", {103}},
    };
    EXPECT_EQ(table.size(), std::size(expected));
    for (const auto &[action, codes] : expected) EXPECT_EQ(table.at(action), codes) << action;
}

TEST(ControlsModel, KnowsTheKeyboardOfThePc) {
    // A code of 0 says that the key has no scancode to pass on, as with Pause and the keypad's 0
    // and 5. Keypad Enter shares 28 with the main Enter.
    const struct {
        int key, code;
    } cases[] = {{KEY_ESCAPE, 1},  {'0', 11},         {KEY_BACKSPACE, 14}, {'Q', 16},       {'P', 25},
                 {']', 27},        {KEY_CTRL, 29},    {'L', 38},           {'`', 41},       {'\\', 43},
                 {'M', 50},        {'/', 53},         {KEY_PAD_TIMES, 55}, {KEY_SPACE, 57}, {KEY_F1, 59},
                 {KEY_F1 + 9, 68}, {KEY_HOME, 71},    {KEY_PAD_MINUS, 74}, {KEY_RIGHT, 77}, {KEY_PAD_PLUS, 78},
                 {KEY_DELETE, 83}, {KEY_F12, 88},     {KEY_PAD_ENTER, 28}, {KEY_PAD_0, 0},  {KEY_PAUSE, 0},
                 {KEY_META, 0},    {KEY_PAD_0 + 5, 0}};
    for (const auto &c : cases) EXPECT_EQ(ControlsModel::scancode(c.key), c.code) << key_name(c.key);
    EXPECT_EQ(ControlsModel::scancode('<'), 86) << "beside the left Shift, where Americans have none";
    EXPECT_EQ(ControlsModel::scancode('?'), 89) << "beside the right one";
    int keys = 0;
    // Counting the whole range notices a key that was added to or lost from the table, even if no
    // case above names it.
    for (int key = 0; key < 0x200; ++key) keys += ControlsModel::scancode(key) != 0;
    EXPECT_EQ(keys, 86);
}

TEST(ControlsModel, BindsAnInputToOneActionOnly) {
    Models m;
    EXPECT_EQ(m.controls.bind("keys", "pogo", 'Z', 1), "jump");
    EXPECT_THAT(m.controls.keys("jump"), ElementsAre(KEY_CTRL));
    EXPECT_THAT(m.controls.keys("pogo"), ElementsAre(KEY_ALT, 'Z'));
    // A new key goes in at its place and pushes the others back. There is room for two, so Z drops
    // out here. Alt, bound again at place 0, isn't doubled but moves to the front.
    EXPECT_EQ(m.controls.bind("keys", "pogo", 'P', 0), "");
    EXPECT_THAT(m.controls.keys("pogo"), ElementsAre('P', KEY_ALT));
    EXPECT_EQ(m.controls.bind("keys", "pogo", KEY_ALT, 0), "");
    EXPECT_THAT(m.controls.keys("pogo"), ElementsAre(KEY_ALT, 'P'));

    m.controls.clear("keys", "fire");
    EXPECT_EQ(m.controls.shown("keys", "fire"), "none");
    // Place 1 of an empty list: the key becomes the first one, with no gap before it.
    EXPECT_EQ(m.controls.bind("keys", "fire", 'F', 1), "");
    EXPECT_EQ(m.controls.shown("keys", "fire"), "F");

    const ControlsModel reread{m.store};
    EXPECT_EQ(Settings(m.settings.path).get_value("keys")["pogo"], Json({KEY_ALT, 'P'})) << "saved at once";
    EXPECT_THAT(m.controls.table().at("pogo"), ElementsAre(56, 25, 99, 114));
}

TEST(ControlsModel, LeavesTheGamesOwnInputsAlone) {
    Models m;
    for (const int key : {int(KEY_ESCAPE), KEY_F1 + 4, int(KEY_F12), KEY_PAD_0 + 5, int(KEY_PAUSE), 0, -1})
        EXPECT_EQ(m.controls.bind("keys", "jump", key, 0), "!") << key;
    for (const int input : {int(PAD_START), int(PAD_UP), int(PAD_RIGHT), int(PAD_GUIDE), 99})
        EXPECT_EQ(m.controls.bind("pad", "jump", input, 0), "!") << input;
    EXPECT_EQ(m.controls.bind("keys", "quicksave", 'S', 0), "!");
    EXPECT_FALSE(exists(m.settings.path)) << "nothing was stored";
}

TEST(ControlsModel, ResetsOneDeviceOrBoth) {
    Models m;
    m.controls.bind("keys", "jump", 'J', 0);
    m.controls.bind("pad", "jump", ControlsModel::PAD_LT, 0);
    m.controls.reset("pad");
    EXPECT_EQ(m.controls.shown("pad", "jump"), "A");
    // J took place 0 and pushed Z out, and resetting the pad leaves that as it is.
    EXPECT_EQ(m.controls.shown("keys", "jump"), "J, Ctrl");
    m.controls.bind("pad", "jump", ControlsModel::PAD_LT, 0);
    m.controls.reset();
    EXPECT_EQ(m.controls.shown("pad", "jump"), "A");
    EXPECT_EQ(m.controls.shown("keys", "jump"), "Ctrl, Z");
    EXPECT_TRUE(Settings(m.settings.path).get_value("keys").empty());
}

TEST(ControlsModel, AppliesItsDefaultsWhenTheStoredOnesAreDamaged) {
    Models m;
    // Three keys for one action don't count, and the defaults take their place. The lone button
    // 999 is kept and shown by its number, but adds no code to the table.
    write_text(m.settings.path, "[global]\nkeys={\n\"jump\": [65, 66, 67]\n}\npad={\n\"jump\": [999]\n}\n");
    m.settings.load_file();
    EXPECT_EQ(m.controls.shown("keys", "jump"), "Ctrl, Z");
    EXPECT_EQ(m.controls.shown("pad", "jump"), "Button 999");
    EXPECT_THAT(m.controls.table().at("jump"), ElementsAre(29, 44, 113)) << "an input without a code is left out";
}

TEST(ControlsModel, ListsWhatEachFamilyCanBind) {
    Models m;
    const auto labels = [&](const char *device, const char *engine) {
        std::vector<std::string> result;
        for (const auto &row : m.controls.rows(device, engine)) result.push_back(row.label);
        return result;
    };
    EXPECT_THAT(labels("keys", "doruvidez"),
                ElementsAre("Up", "Down", "Left", "Right", "Jump", "Pogo", "Fire", "Status"));
    EXPECT_THAT(labels("pad", "vedezu"), ElementsAre("Jump", "Pogo", "Fire", "Status", "Quicksave", "Quickload"));
    EXPECT_THAT(labels("pad", "dreams"), ElementsAre("Jump", "Throw", "Status"));
}
