/*
 * Checks the options model by changing settings through it and reading back its rows, values and
 * messages. Each Models has a settings file in its own temporary folder, so tests start from the
 * defaults and share nothing on disk. Changes go in through step, cycle and the binding calls; a
 * second Settings opened on the same path shows what was really written. The store's applier is
 * told of changes by deferred calls, so take_applied must run those before its list means
 * anything.
 */
#include "shell/play/options_model.h"

#include <gmock/gmock.h>

#include "shell/play/fixes_model.h"
#include "tests/shell/models_fixture.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// A page in one text: "Label=value" for values, "Label" for the rest, "(Label)" for a row that can't be used.
static std::string shown(const OptionRows &rows) {
    std::string text;
    for (const OptionRow &row : rows) {
        std::string part = row.kind == OptionRow::VALUE ? row.label + "=" + row.value : row.label;
        // The parentheses go round the finished part, so a value row that can't be used reads
        // "(Label=value)".
        if (!row.enabled) part = "(" + part + ")";
        text += (text.empty() ? "" : ", ") + part;
    }
    return text;
}

// The table runs before anything is changed, so its texts also pin the default values of each
// game.
TEST(OptionsModel, ShowsEveryPage) {
    Models zuvu2("zuvu2", "doruvidez"), zuvu5("zuvu5", "vedezu"), dreams("vadadir", "dreams"), zuvu6("zuvu6", "vedezu");
    // Rows depend on the engine and the game: the quicksave key is F7, F5 or F8 by engine, and
    // zuvu6 lacks "Fixes..." because it has none to offer. A page without rows, such as "nothing",
    // gives an empty list and no error.
    const struct {
        Models &models;
        const char *page, *rows;
    } cases[] = {
        {zuvu2, "options", "Mode=Enhanced, Display..., Sound..., Controls..., Gameplay..., Back"},
        {zuvu2, "gameplay", "Quicksave F7/F9=On, Quicksave asks=On, Fixes..., Back"},
        {zuvu5, "gameplay", "Quicksave F5/F9=On, Quicksave asks=On, Fixes..., Back"},
        {zuvu6, "gameplay", "Quicksave F5/F9=On, Quicksave asks=On, Back"},
        {dreams, "gameplay", "Mode=Enhanced, Quicksave F8/F9=On, Quicksave asks=On, Fixes..., Back"},
        {zuvu2, "display", "View=Wide, Native resolution=On, Smooth motion=On, Fullscreen=Off, Pixel shape=4:3, Back"},
        {zuvu2, "sound", "Effects volume=80%, (Zuvu 4-6 sounds=Off), (Zuvu 4-5 music=Off), Music volume=80%, Back"},
        {zuvu5, "sound", "Effects volume=80%, Music volume=80%, Back"},
        {zuvu2, "fixes", "Esc skips Earth scenes=On, Tuvazus double fade=On, God mode lurch=On, Back"},
        {zuvu2, "controls", "Keyboard..., Controller..., Touch..., Fire button=Own button, Reset to defaults, Back"},
        {zuvu5, "controls", "Keyboard..., Controller..., Touch..., Fire button=Own button, Reset to defaults, Back"},
        {dreams, "controls", "Keyboard..., Controller..., Touch..., Reset to defaults, Back"},
        {zuvu2, "touch", "Layout=D-pad left, Opacity=50%, Size=100%, Show with a pad=Off, Back"},
        {zuvu2, "extras", "Story, About Us..., Ordering Info, Previews!, Restart Demo, Back"},
        {zuvu5, "extras", "Paddle War, Restart Demo, Back"},
        {dreams, "extras", "Back"},
        {zuvu2, "keys",
         "Up=Up, Down=Down, Left=Left, Right=Right, Jump=Ctrl, Z, Pogo=Alt, X, Fire=Space, Shift, Status=Enter, Back"},
        {dreams, "pad", "Jump=A, Throw=X, RT, Status=Y, Back, (Move: d-pad, stick), Back"},
        {zuvu2, "cheats", ""},
        {zuvu2, "nothing", ""},
    };
    for (const auto &c : cases) EXPECT_EQ(shown(c.models.options.page(c.page)), c.rows) << c.page;

    // The argument says whether a game is under way: with false, further down, "Resume" and "Save
    // Game" are missing.
    EXPECT_EQ(shown(zuvu2.options.main_rows(true)),
              "Resume, New Game, Load Game, Save Game, Options..., Cheats..., High Scores, Extras..., Quit");
    // This flag removes the rows for new, loaded and saved games, renames the last row and makes
    // quicksave read as off, although its default is on.
    zuvu2.options.for_maker = true;
    EXPECT_EQ(shown(zuvu2.options.main_rows(true)),
              "Resume, Options..., Cheats..., High Scores, Extras..., Back to Zozu Vudov");
    EXPECT_FALSE(zuvu2.options.is_on("quicksave"));
    // Put back at once, since the checks below use the same model.
    zuvu2.options.for_maker = false;
    EXPECT_EQ(shown(zuvu2.options.main_rows(false)),
              "New Game, Load Game, Options..., Cheats..., High Scores, Extras..., Quit");
    // Which rows appear follows from how many codes are bound. Jump has two keys, Ctrl and Z, so
    // there is no room to add one; on the pad it has only A, so a second is offered. With nothing
    // bound, "Clear" goes as well.
    EXPECT_EQ(shown(zuvu2.options.binding_rows({"keys", "jump"})), "Change, Clear, Back");
    EXPECT_EQ(shown(zuvu2.options.binding_rows({"pad", "jump"})), "Change, Add second, Clear, Back");
    zuvu2.options.clear_binding({"keys", "jump"});
    EXPECT_EQ(shown(zuvu2.options.binding_rows({"keys", "jump"})), "Change, Back");
    EXPECT_EQ(zuvu2.options.binding_rows({"pad", "jump"})[0].desc, "Jump: A");
}

TEST(OptionsModel, SaysWhatTheLaterGamesSoundsNeed) {
    Models m;
    EXPECT_EQ(shown(m.options.page("sound")),
              "Effects volume=80%, (Zuvu 4-6 sounds=Off), (Zuvu 4-5 music=Off), Music volume=80%, Back");
    EXPECT_EQ(m.options.page("sound")[1].why, "Needs Zuvu 4 or Zuvu 5");
    // A row that can't be used also refuses to be stepped, so the value stays off.
    m.options.step("vedezu_sfx", 1);
    EXPECT_FALSE(m.options.get_bool("vedezu_sfx"));
    // With this answer replaced the same step works. Both rows become usable, but only the one
    // that was stepped turns on.
    m.options.why_no_vedezu = [](const std::string &) { return ""; };
    m.options.step("vedezu_sfx", 1);
    EXPECT_EQ(shown(m.options.page("sound")),
              "Effects volume=80%, Zuvu 4-6 sounds=On, Zuvu 4-5 music=Off, Music volume=80%, Back");
}

TEST(OptionsModel, KeepsTheModeInStepWithTheValues) {
    Models m;
    EXPECT_EQ(m.options.mode_text(), "Enhanced");
    // An on/off setting flips whichever way it is stepped: +1 turns this one off and -1 turns it
    // on again. The mode is worked out from the values, so it returns to Enhanced by itself.
    m.options.step("smooth_motion", 1);
    EXPECT_EQ(m.options.mode_text(), "Custom");
    m.options.step("smooth_motion", -1);
    EXPECT_EQ(m.options.mode_text(), "Enhanced");

    m.options.step("mode", -1);
    EXPECT_EQ(m.options.mode_text(), "Classic");
    for (const char *key : {"quicksave", "one_button_fire", "wide_view", "native_resolution", "smooth_motion"})
        EXPECT_FALSE(m.options.get_bool(key)) << key;
    // The fixes belong to the mode too, each under the settings name that FixesModel::setting
    // makes from its key.
    for (const auto &fix : FixesModel::FIXES) EXPECT_FALSE(m.options.get_bool(FixesModel::setting(fix.key))) << fix.key;
    EXPECT_TRUE(m.options.get_bool("quicksave_confirm")) << "no part of a mode";

    // From Classic, one value turned on is enough to make the mix Custom.
    m.options.step("wide_view", 1);
    EXPECT_EQ(m.options.mode_text(), "Custom");
    m.options.step("mode", -1);
    EXPECT_EQ(m.options.mode_text(), "Enhanced") << "from Custom never to Classic";

    // None of these takes part in the mode, so stepping them must not turn Enhanced into Custom.
    for (const char *key : {"effects_volume", "pixel_shape", "fullscreen", "touch_size", "touch_with_pad"})
        m.options.step(key, -1);
    EXPECT_EQ(m.options.mode_text(), "Enhanced");
    // Read from the file by a fresh Settings, which shows that the change of mode was saved and
    // not just held in memory.
    EXPECT_TRUE(Settings(m.settings.path).get_bool("wide_view", "zuvu1"));
    EXPECT_TRUE(m.settings.get_bool("smooth_motion", "zuvu2")) << "other games keep theirs";
}

TEST(OptionsModel, StepsAndCycles) {
    Models m;
    // Cycling wraps round at the end of a range, while stepping a number stops there. The two
    // helpers return the value reached, and each check carries on from where the last one left it.
    const auto cycled = [&](const char *key, int times) {
        for (int i = 0; i < times; ++i) m.options.cycle(key);
        return m.options.get_int(key);
    };
    const auto stepped = [&](const char *key, int direction, int times) {
        for (int i = 0; i < times; ++i) m.options.step(key, direction);
        return m.options.get_int(key);
    };
    // From 80 in steps of 10, two steps reach 100 and the other three change nothing. One cycle
    // then wraps to 0, where a step down stays.
    EXPECT_EQ(stepped("effects_volume", 1, 5), 100);
    EXPECT_EQ(cycled("effects_volume", 1), 0);
    EXPECT_EQ(stepped("effects_volume", -1, 1), 0);
    EXPECT_EQ(cycled("effects_volume", 1), 10);
    // From 100 five cycles reach the top at 150, and the sixth wraps to the lowest size, 50, not
    // to 0.
    EXPECT_EQ(cycled("touch_size", 5), 150);
    EXPECT_EQ(cycled("touch_size", 1), 50);
    // From 50 four steps reach the lower end at 10, and the other five have no effect.
    EXPECT_EQ(stepped("touch_opacity", -1, 9), 10);
    m.options.step("touch_layout", -1);
    EXPECT_EQ(m.options.get_text("touch_layout"), "compact");
    m.options.cycle("touch_layout");
    EXPECT_EQ(m.options.get_text("touch_layout"), "standard");
    m.options.cycle("fullscreen");
    EXPECT_TRUE(m.options.get_bool("fullscreen"));
    m.options.step("reduce_flashes", 1);
    EXPECT_TRUE(m.options.get_bool("reduce_flashes")) << "no page has it yet: being an on/off setting is enough";
    m.options.step("pixel_shape", 1);
    // Row 4 of the display page for this engine is the pixel shape, so a row added above it moves
    // this index.
    EXPECT_EQ(shown({m.options.page("display")[4]}), "Pixel shape=Square");
    // Throws away the names gathered by the steps above, so that the check below speaks only of
    // the next two calls.
    m.take_applied();
    // Neither an unknown fix nor a row that is an action has a value to step, so the host must
    // hear nothing.
    m.options.step("fix_nothing", 1);
    m.options.step("resume", 1);
    EXPECT_THAT(m.take_applied(), IsEmpty());
}

TEST(OptionsModel, TellsTheHostOnTheMainThreadAfterSaving) {
    Models m;
    // Replaces the fixture's applier and therefore has to fill applied itself. The value is on by
    // default, so reading false from the file during the call proves that saving came first.
    m.store.applier = [&](const std::string &name) {
        m.applied.push_back(name);
        EXPECT_FALSE(Settings(m.settings.path).get_bool("wide_view", "zuvu1"));
    };
    m.options.step("wide_view", 1);
    // The step has already returned, but the host hears of it only once the deferred calls are
    // run.
    EXPECT_THAT(m.applied, IsEmpty());
    // One step tells the host two names, in this order: the setting itself and then "view".
    EXPECT_THAT(m.take_applied(), ElementsAre("wide_view", "view"));
    m.options.clear_binding({"pad", "jump"});
    m.options.reset_controls();
    // Two changes to the controls are told as two calls and are not merged into one.
    EXPECT_THAT(m.take_applied(), ElementsAre("controls", "controls"));
}

// The step leaves a call waiting and the model ends before it is run. Running it afterwards must
// not reach the applier, which went away with its store.
TEST(OptionsModel, IsNotCalledBackAfterItsEnd) {
    bool called = false;
    {
        Models m;
        m.store.applier = [&](const std::string &) { called = true; };
        m.options.step("wide_view", 1);
    }
    run_deferred_calls();
    EXPECT_FALSE(called);
}

TEST(OptionsModel, TellsOnceThatSettingsCannotBeSaved) {
    // The folder exists only once Models is built, so the obstacle can be put in its place only
    // after this line.
    Models m("zuvu1", "doruvidez", "blocked/settings.cfg");
    write_text(join_path(m.folder.path, "blocked"), "a file where the folder should be");
    m.options.step("effects_volume", -1);
    // A second save that fails, this time by way of the controls, must not bring a second message.
    m.controls.bind("keys", "jump", 'J', 0);
    m.take_applied();
    ASSERT_EQ(m.messages.size(), 1u);
    EXPECT_THAT(m.messages[0], HasSubstr("could not be saved to settings.cfg"));
    EXPECT_EQ(m.options.get_int("effects_volume"), 70) << "holds for this run";

    // Once the way is free, the next save writes everything held in memory. The volume went from
    // 80 to 70 unsaved and is now 60, and the J bound earlier reaches the file with it.
    remove_file(join_path(m.folder.path, "blocked"));
    m.options.step("effects_volume", -1);
    EXPECT_EQ(Settings(m.settings.path).get_int("effects_volume", "zuvu1"), 60);
    EXPECT_TRUE(Settings(m.settings.path).get_value("keys").contains("jump")) << "what had failed before as well";
    m.take_applied();
    EXPECT_EQ(m.messages.size(), 1u);
}

TEST(OptionsModel, SaysWhatACaptureDid) {
    Models m, dreams("vadadir", "dreams");
    EXPECT_EQ(m.options.capture_prompt({"keys", "jump"}), "Press a key for Jump");
    // The same action goes by another name in this game, where "fire" is shown as "Throw".
    EXPECT_EQ(dreams.options.capture_prompt({"pad", "fire"}), "Press a button for Throw");
    // A code of -1 stands for a capture that took nothing. The cases share one model and run in
    // order, so a new case in the middle can alter the answers after it.
    const struct {
        const char *device;
        int slot, code;
        const char *answer;
    } cases[] = {
        {"keys", 0, -1, "Not changed"},
        {"keys", 0, 'J', "Jump: J, Ctrl"},
        {"keys", 1, 'X', "X was Pogo's, now Jump's"},
        {"keys", 0, KEY_ESCAPE, "Escape stays the game's own"},
        {"keys", 0, KEY_F1 + 4, "F5 stays the game's own"},
        {"pad", 0, PAD_START, "Start stays the game's own"},
        {"pad", 0, PAD_UP, "D-up stays the game's own"},
        {"pad", 1, ControlsModel::PAD_LT, "Jump: A, LT"},
    };
    // J taken for slot 0 leaves Ctrl as the second key, and X for slot 1 is then taken away from
    // Pogo. Keys and buttons that the game keeps for itself are refused with an answer that names
    // them.
    for (const auto &c : cases) EXPECT_EQ(m.options.capture_done({c.device, "jump", c.slot}, c.code), c.answer);
}

TEST(OptionsModel, HandsTheEngineItsFixes) {
    Models zuvu2("zuvu2"), zuvu6("zuvu6", "vedezu");
    // The step turns this fix off, as it is on by default. The engine's map must still list the
    // other two as true, under keys without the "fix_" that the settings use.
    zuvu2.options.step("fix_god_lurch", 1);
    EXPECT_EQ(zuvu2.options.fixes(),
              (FixSwitches{{"god_lurch", false}, {"k2_esc_skips", true}, {"k2_tuvazus_fade", true}}));
    EXPECT_THAT(zuvu6.options.fixes(), IsEmpty());
}
