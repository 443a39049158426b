/*
 * Hands made-up key, pad and touch events to a HostInput and checks which scancodes it sends to
 * the game. The fixture replaces the sender, the retrace count, the button reset and the clock
 * with its own fields, so nothing depends on real devices or real time. What a button sends
 * depends on whether the engine seems to be in play, in a menu or taking text, which set()
 * imitates before the event. Sent codes pile up until take() empties the list, so a check sees
 * what came since the last take.
 */
#include "shell/play/host_input.h"

#include <gtest/gtest.h>

#include "tests/shell/models_fixture.h"
#include "tests/support/clock_engine.h"

namespace {

constexpr int ESCAPE = 1, ENTER = 28, SPACE = 57, F5 = 63, F7 = 65, F8 = 66, F9 = 67, UP = 72, LEFT = 75;
using Sent = std::vector<int>;

// The input is the last member because it is built from the engine and the models, which must
// exist before it and outlive it.
class HostInputTest : public testing::Test {
protected:
    HostInputTest() {
        // Presses are recorded as the code and releases as its negative, so one list holds both
        // and their order. Tests that build a second HostInput copy this sender, and its codes
        // land in the same list.
        input.send = [this](int scancode, bool down, KeySource, auto) { sent.push_back(down ? scancode : -scancode); };
        input.vbl_count = [this] { return retraces; };
        input.reset_buttons = [this] { ++resets; };
        input.clock = [this] { return clock; };
    }
    std::vector<int> take() { return std::exchange(sent, {}); }  // releases are negative
    void press(int button, bool down = true, int pad = 0) {
        Event event;
        event.type = down ? Event::PAD_PRESS : Event::PAD_RELEASE;
        event.pad = pad;
        event.button = button;
        input.pad(event);
    }
    void tap(int button) { press(button), press(button, false); }
    void push(int axis, float value) {
        Event event;
        event.type = Event::PAD_MOVE;
        event.axis = axis;
        event.value = value;
        input.pad(event);
    }
    // Passes on the input's answer, which tells whether it had a use for the key.
    bool key(int key, bool down = true) {
        Event event;
        event.type = down ? Event::KEY_PRESS : Event::KEY_RELEASE;
        event.key = key;
        return input.key(event);
    }
    enum Mode { MENU, PLAY, TYPING };
    // The input takes the game to be in play when the engine read its controls at the current
    // retrace. Seven retraces ago, 993 against 1000, is long enough to count as a menu. Typing
    // leaves the controls unread too and adds the text entry flag.
    void set(Mode mode) {
        engine.controls_read_vbl = mode == PLAY ? retraces : retraces - 7;
        engine.shell_text_entry = mode == TYPING;
    }

    // The clock moves nowhere else, so tests can stop one microsecond short of a limit.
    void pass(int64_t usec) { clock += usec; }

    int64_t clock = 0;
    int64_t retraces = 1000;
    int resets = 0;
    std::vector<int> sent;
    DosMachine vm;
    ClockEngine engine{vm};
    Models models;
    HostInput input{engine, GameFamily::DORUVIDEZ, models.options, models.controls};
};

TEST_F(HostInputTest, PadInputsSendWhatTheGameWaitsFor) {
    const struct {
        int button;
        int in_menu, in_play, typing;  // 0: nothing
    } cases[] = {
        {PAD_A, ENTER, 98, ENTER},           {PAD_B, ESCAPE, 99, ESCAPE}, {PAD_X, SPACE, 100, SPACE},
        {PAD_START, ESCAPE, ESCAPE, ESCAPE}, {PAD_UP, UP, 109, 109},      {PAD_LEFT, LEFT, 111, 111},
        {PAD_LEFT_STICK, 0, 107, 0},         {PAD_GUIDE, 0, 0, 0},        {PAD_LEFT_SHOULDER, F7, F7, 0},
        {PAD_RIGHT_SHOULDER, F9, F9, 0},
    };
    for (const auto &c : cases)
        for (const auto &[mode, code] : {std::pair(MENU, c.in_menu), {PLAY, c.in_play}, {TYPING, c.typing}}) {
            set(mode);
            tap(c.button);
            EXPECT_EQ(take(), code ? (Sent{code, -code}) : Sent()) << c.button << " mode " << mode;
        }
}

TEST_F(HostInputTest, QuicksaveIsAnotherKeyInEachFamilyAndCanBeOff) {
    const struct {
        GameFamily family;
        int scancode;
    } families[] = {{GameFamily::DORUVIDEZ, F7}, {GameFamily::VEDEZU, F5}, {GameFamily::DREAMS, F8}};
    // A new input for each family, and a press without a release, so exactly one code is expected.
    for (const auto &family : families) {
        HostInput other(engine, family.family, models.options, models.controls);
        other.send = input.send;
        Event event;
        event.type = Event::PAD_PRESS;
        event.button = PAD_LEFT_SHOULDER;
        other.pad(event);
        EXPECT_EQ(take(), Sent{family.scancode});
    }
    // The input was built before this change, so the setting has to be looked up when the button
    // is pressed. With quicksave off, the shoulder button sends a code of its own in play.
    models.settings.set_value("quicksave", false, "zuvu1");
    set(PLAY);
    tap(PAD_LEFT_SHOULDER);
    EXPECT_EQ(take(), (Sent{102, -102}));
}

// In the menu, A and the stick would send 28 and 75. The releases must still be those of 98 and
// 111, or the game would take these keys to be held down for good.
TEST_F(HostInputTest, AReleaseSendsWhatItsPressSentWhateverTheGameShowsByThen) {
    set(PLAY);
    press(PAD_A);
    push(AXIS_LEFT_X, -0.8f);
    set(MENU);
    press(PAD_A, false);
    push(AXIS_LEFT_X, 0.1f);
    EXPECT_EQ(take(), (Sent{98, 111, -98, -111}));
}

TEST_F(HostInputTest, TheStickAndTheTriggersAreButtonsWithAThreshold) {
    set(PLAY);
    push(AXIS_LEFT_X, -0.4f);
    push(AXIS_RIGHT_TRIGGER, 0.5f);
    push(AXIS_RIGHT_X, 1);
    EXPECT_EQ(take(), Sent());
    // -0.5 presses left, and -0.9 adds nothing as it is already down. 0.6 lets left go before it
    // presses right, and 0 releases right. The stick counts from 0.5, while the trigger above sent
    // nothing at that value.
    for (const float value : {-0.5f, -0.9f, 0.6f, 0.0f}) push(AXIS_LEFT_X, value);
    for (const float value : {0.6f, 1.0f, 0.2f}) push(AXIS_RIGHT_TRIGGER, value);
    EXPECT_EQ(take(), (Sent{111, -111, 112, -112, 105, -105}));
}

// A row gives the kind of input the page waits for, one event, and the code the engine should
// receive. Escape and the pad's start button cancel even when the page waits for the other device.
TEST_F(HostInputTest, AWaitingBindingPageGetsItsDevicesNextInputAndAnyCancel) {
    enum { NOT_TAKEN = -2, CANCEL = -1 };
    const struct {
        Capture device;
        Event::Type type;
        int key, button, axis;
        int code;
    } cases[] = {
        {Capture::KEYS, Event::KEY_PRESS, 'K', 0, 0, 'K'},
        {Capture::KEYS, Event::KEY_PRESS, KEY_ESCAPE, 0, 0, CANCEL},
        {Capture::KEYS, Event::PAD_PRESS, 0, PAD_START, 0, CANCEL},
        {Capture::KEYS, Event::PAD_PRESS, 0, PAD_A, 0, NOT_TAKEN},
        {Capture::PAD, Event::KEY_PRESS, 'K', 0, 0, NOT_TAKEN},
        {Capture::PAD, Event::KEY_PRESS, KEY_ESCAPE, 0, 0, CANCEL},
        {Capture::PAD, Event::PAD_PRESS, 0, PAD_Y, 0, PAD_Y},
        {Capture::PAD, Event::PAD_MOVE, 0, 0, AXIS_LEFT_TRIGGER, ControlsModel::PAD_LT},
        {Capture::PAD, Event::PAD_MOVE, 0, 0, AXIS_LEFT_X, NOT_TAKEN},
    };
    for (const auto &c : cases) {
        ClockEngine waiting(vm);
        waiting.controls_capture = c.device;
        HostInput there(waiting, GameFamily::DORUVIDEZ, models.options, models.controls);
        there.send = input.send;
        Event event;
        event.type = c.type;
        // 0.9 is far enough for a trigger to count as a button. The row with the left stick shows
        // that it isn't taken, however far it is pushed.
        event.key = c.key, event.button = c.button, event.axis = c.axis, event.value = 0.9f;
        if (c.type == Event::KEY_PRESS)
            there.key(event);
        else
            there.pad(event);
        // The captured code reaches the engine through its mailbox, so that is emptied before the
        // result is read.
        waiting.empty_mailbox();
        EXPECT_EQ(waiting.captured(), c.code) << c.type << " " << c.key << " " << c.button;
        // An event goes either to the page or to the game, never to both: nothing may be sent
        // exactly when the code was taken.
        EXPECT_EQ(take().empty(), c.code != NOT_TAKEN) << "what is not taken goes to the game";
    }
}

TEST_F(HostInputTest, KeysReachTheGameOnceAndStrangeOnesNever) {
    EXPECT_TRUE(key(KEY_CTRL));
    Event repeat;
    repeat.type = Event::KEY_PRESS;
    repeat.key = KEY_CTRL;
    repeat.repeat = true;
    // The repeat is accepted but sends nothing, so the list holds a single press and release.
    EXPECT_TRUE(input.key(repeat));
    EXPECT_TRUE(key(KEY_CTRL, false));
    EXPECT_EQ(take(), (Sent{29, -29}));
    EXPECT_FALSE(key(KEY_META));
    EXPECT_EQ(take(), Sent());
}

TEST_F(HostInputTest, WhoeverDoesntPressAnythingForLongIsAway) {
    // Each call begins with the player away, after the one before, so the press itself has to
    // bring the player back. The key in the first call is never released, and holding it doesn't
    // count as being there.
    const auto at_every_press = [&](const std::function<void()> &presses) {
        presses();
        pass(HostInput::ATTENTION_USEC - 1);
        EXPECT_TRUE(input.player_there());
        pass(1);
        EXPECT_FALSE(input.player_there()) << "a menu left open lets the screen go dark";
    };
    at_every_press([&] { key(KEY_SPACE); });
    at_every_press([&] { tap(PAD_A); });
    at_every_press([&] { input.touch(LEFT, true); });
}

TEST_F(HostInputTest, EverythingHeldIsLetGoBeforeAPause) {
    set(PLAY);
    key('A');
    press(PAD_A);
    input.touch(UP, true);
    // Drops the three presses, so that only the releases are compared.
    take();
    input.release_all();
    EXPECT_EQ(take(), (Sent{-30, -98, -109}));
    // The button was already let go for the game, so its real release must not send a second one.
    press(PAD_A, false);
    EXPECT_EQ(take(), Sent());
}

// The mode is switched between press and release, so the release has to repeat the code of its
// press: 72 from a menu, 109 from play or typing.
TEST_F(HostInputTest, TouchArrowsMoveZuvuWhateverKeysThePlayerGaveThatTo) {
    for (const auto &[mode, code] : {std::pair(MENU, UP), {PLAY, 109}, {TYPING, 109}}) {
        set(mode);
        input.touch(UP, true);
        set(mode == MENU ? PLAY : MENU);
        input.touch(UP, false);
        EXPECT_EQ(take(), (Sent{code, -code})) << "mode " << mode;
    }
}

// The chord counts within one pad, so start on the second pad is sent as an ordinary Escape while
// back is held on the first.
TEST_F(HostInputTest, BackAndStartHeldTogetherOnOnePadResetItsButtons) {
    set(PLAY);
    press(PAD_BACK);
    press(PAD_START, true, 1);  // another pad's
    press(PAD_START, false, 1);
    press(PAD_START);  // completes the chord: the game doesn't see it
    EXPECT_EQ(take(), (Sent{106, ESCAPE, -ESCAPE}));
    input.frame();
    EXPECT_EQ(resets, 0) << "not yet";
    pass(HostInput::RESET_HOLD_USEC);
    // The hold is noticed in frame(), not when the time runs out. The second call checks that one
    // hold resets the buttons once, though both are still down.
    input.frame();
    input.frame();
    EXPECT_EQ(resets, 1);
    // Pressing start again begins a new hold, and back is let go before its time is up, so the
    // count stays at 1.
    press(PAD_START, false);
    press(PAD_START);
    press(PAD_BACK, false);  // too early
    pass(HostInput::RESET_HOLD_USEC);
    input.frame();
    EXPECT_EQ(resets, 1);
}

}  // namespace
