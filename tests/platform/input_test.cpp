// What players do, from the system's words to this program's events and actions.
#include "platform/input.h"

#include <SDL.h>

#include <algorithm>
#include <cstring>
#include <set>

#include "base/clock.h"
#include "base/folders.h"
#include "base/main_thread.h"
#include "platform/actions.h"
#include "platform/ui/controls.h"
#include "platform/ui/ui.h"
#include "tests/platform/test_window.h"

#ifdef _WIN32
#include <windows.h>
#endif

// The place is where the key sits, the sym what it prints there. Num Lock is on unless a test says
// otherwise.
static SDL_Event key_event(SDL_Scancode place, int sym, bool down, int mod = KMOD_NUM, bool repeat = false) {
    SDL_Event event{};
    event.type = down ? SDL_KEYDOWN : SDL_KEYUP;
    event.key.state = down ? SDL_PRESSED : SDL_RELEASED;
    event.key.repeat = repeat;
    event.key.keysym = {place, sym, uint16_t(mod), 0};
    return event;
}

// What the events say, in short: "+A" pressed, "-A" released, "+A again" repeated, "accept", "accept end", ...
static std::string told(const std::vector<Event> &events) {
    // The number of an action is its index here, so the names must stand in the order of the
    // actions, with an empty one for none.
    static const char *ACTIONS[] = {"",       "up",   "down",     "left",    "right",    "accept",
                                    "cancel", "next", "previous", "page up", "page down"};
    std::string text;
    for (const Event &event : events) {
        if (!text.empty()) text += ", ";
        const std::string again = event.repeat ? " again" : "";
        const std::string at = "(" + std::to_string(int(event.at.x)) + " " + std::to_string(int(event.at.y)) + ")";
        switch (event.type) {
            case Event::KEY_PRESS: text += "+" + key_name(event.key) + again; break;
            case Event::KEY_RELEASE: text += "-" + key_name(event.key); break;
            case Event::ACTION_PRESS: text += ACTIONS[event.action] + again; break;
            case Event::ACTION_RELEASE: text += std::string(ACTIONS[event.action]) + " end"; break;
            case Event::TOUCH_PRESS: text += "finger " + std::to_string(event.finger) + at; break;
            case Event::TOUCH_MOVE: text += "finger " + std::to_string(event.finger) + " to" + at; break;
            case Event::TOUCH_RELEASE: text += "finger " + std::to_string(event.finger) + " up"; break;
            case Event::MOUSE_PRESS: text += "button " + std::to_string(event.button) + at; break;
            case Event::MOUSE_MOVE: text += "pointer" + at; break;
            case Event::MOUSE_RELEASE: text += "button " + std::to_string(event.button) + " up"; break;
            case Event::PAD_CONNECTED: text += "pad " + std::to_string(event.pad); break;
            case Event::PAD_GONE: text += "pad " + std::to_string(event.pad) + " gone"; break;
            case Event::PAD_PRESS:
                text += "pad " + std::to_string(event.pad) + " +" + std::to_string(event.button);
                break;
            case Event::PAD_RELEASE:
                text += "pad " + std::to_string(event.pad) + " -" + std::to_string(event.button);
                break;
            case Event::PAD_MOVE:
                // Cut after four characters, not rounded: -0.45 is told as -0.4.
                text += "axis " + std::to_string(event.axis) + " " + std::to_string(event.value).substr(0, 4);
                break;
            case Event::BACK: text += "back"; break;
            case Event::FOCUS_OUT: text += "away"; break;
            default: text += "event " + std::to_string(event.type);
        }
    }
    return text;
}

TEST(Keys, HaveStableNumbersAndNames) {
    // The printed sign decides as long as it is a plain one: 'z' on the place of Y is Z. A Greek
    // or an accented sign gives way to the place, so 0x3B4 on the place of D is D. On the keypad
    // Num Lock chooses between the digit and the arrow or editing key.
    const struct {
        const char *what;
        SDL_Scancode place;
        int sym, mod, key;
        const char *name;
    } cases[] = {
        {"letter", SDL_SCANCODE_A, 'a', KMOD_NUM, 'A', "A"},
        {"letter that is printed elsewhere", SDL_SCANCODE_Y, 'z', KMOD_NUM, 'Z', "Z"},
        {"Greek letter", SDL_SCANCODE_D, 0x3B4, KMOD_NUM, 'D', "D"},
        {"digit that needs Shift", SDL_SCANCODE_2, 0xE9, KMOD_NUM, '2', "2"},
        {"sign on a letter's place", SDL_SCANCODE_M, ',', KMOD_NUM, ',', ","},
        {"last function key", SDL_SCANCODE_F12, SDLK_F12, KMOD_NUM, KEY_F12, "F12"},
        {"keypad with Num Lock", SDL_SCANCODE_KP_8, SDLK_KP_8, KMOD_NUM, KEY_PAD_0 + 8, "Keypad 8"},
        {"keypad without", SDL_SCANCODE_KP_8, SDLK_KP_8, 0, KEY_UP, "Up"},
        {"keypad 0 without", SDL_SCANCODE_KP_0, SDLK_KP_0, 0, KEY_INSERT, "Insert"},
        {"right Ctrl", SDL_SCANCODE_RCTRL, SDLK_RCTRL, KMOD_NUM, KEY_CTRL, "Ctrl"},
        {"beside the left Shift", SDL_SCANCODE_NONUSBACKSLASH, '\\', KMOD_NUM, '<', "<"},
        {"key without a number", SDL_SCANCODE_F20, SDLK_F20, KMOD_NUM, KEY_NONE, "Key 0"},
    };
    for (const auto &c : cases) {
        const int key = key_number({c.place, c.sym, uint16_t(c.mod), 0});
        EXPECT_EQ(key, c.key) << c.what;
        EXPECT_EQ(key_name(key), c.name) << c.what;
    }
}

TEST(Keys, TwoCtrlKeysAreOneAndAReleaseTellsWhatItsPressTold) {
    Input input;
    std::vector<Event> out;
    const auto type = [&](const SDL_Event &event) { input.read(event, out); };
    type(key_event(SDL_SCANCODE_LCTRL, SDLK_LCTRL, true));
    type(key_event(SDL_SCANCODE_RCTRL, SDLK_RCTRL, true));
    // The right Ctrl is still down, so nothing is told until that one is let go too.
    type(key_event(SDL_SCANCODE_LCTRL, SDLK_LCTRL, false));
    type(key_event(SDL_SCANCODE_KP_4, SDLK_KP_4, true, 0));
    type(key_event(SDL_SCANCODE_RCTRL, SDLK_RCTRL, false));
    // Num Lock has come on since the press. The release must still say Left, or Left would stay
    // held for ever.
    type(key_event(SDL_SCANCODE_KP_4, SDLK_KP_4, false, KMOD_NUM));
    type(key_event(SDL_SCANCODE_X, SDLK_x, false));  // pressed before the window had the keys
    // The system's back key comes as an event of its own, not as a key.
    type(key_event(SDL_SCANCODE_AC_BACK, SDLK_AC_BACK, true));
    EXPECT_EQ(told(out), "+Ctrl, +Left, -Ctrl, -Left, back");
}

// A German, a Spanish or a Brazilian has as many keys to give away as an American.
TEST(Keys, StayApartWhateverTheyPrint) {
    // Sign i of a layout is what the key at place i prints; the last place is used only by the
    // layouts with 13 signs.
    const SDL_Scancode places[] = {SDL_SCANCODE_MINUS,         SDL_SCANCODE_EQUALS,    SDL_SCANCODE_LEFTBRACKET,
                                   SDL_SCANCODE_RIGHTBRACKET,  SDL_SCANCODE_SEMICOLON, SDL_SCANCODE_APOSTROPHE,
                                   SDL_SCANCODE_BACKSLASH,     SDL_SCANCODE_GRAVE,     SDL_SCANCODE_COMMA,
                                   SDL_SCANCODE_PERIOD,        SDL_SCANCODE_SLASH,     SDL_SCANCODE_NONUSBACKSLASH,
                                   SDL_SCANCODE_INTERNATIONAL1};
    const std::u32string layouts[] = {U"ß´ü+öä#^,.-<", U"'¡`+ñ´çº,.-<", U"-=´[ç~]',.;\\/", U"-^@[;:]`,./ \\"};
    for (const std::u32string &signs : layouts) {
        std::set<int> keys;
        // In the first layout ß sits on the minus key and - on the slash key. If ß simply took the
        // sign of its place, both would be '-' and the set would be one short.
        for (size_t i = 0; i < signs.size(); ++i) keys.insert(key_number({places[i], int(signs[i]), KMOD_NUM, 0}));
        EXPECT_EQ(keys.size(), signs.size());
    }
}

// Windows tells the AltGr key as a left Ctrl and a right Alt, which Polish letters are typed with.
TEST(Keys, AltGrTypesAndIsNoCtrl) {
    Input input;
    std::vector<Event> out;
    const int alt_gr = KMOD_NUM | KMOD_LCTRL | KMOD_RALT;
    // The false Ctrl arrives first, before anything shows that Alt will follow, so it can only be
    // set right by the events after it.
    input.read(key_event(SDL_SCANCODE_LCTRL, SDLK_LCTRL, true, KMOD_NUM | KMOD_LCTRL), out);
    input.read(key_event(SDL_SCANCODE_RALT, SDLK_RALT, true, alt_gr), out);
    input.read(key_event(SDL_SCANCODE_A, 'a', true, alt_gr), out);
    SDL_Event text{};
    text.type = SDL_TEXTINPUT;
    // The letter itself comes as text, in UTF-8, apart from the key press.
    std::strcpy(text.text.text, "ą");
    input.read(text, out);

    Ui ui;
    ui.resize(400, 300);
    auto &field = ui.add<Column>().add<TextField>("Zos");
    field.grab_focus();
    // If the Ctrl still counted, A would reach the field as Ctrl+A; the field has to keep its text
    // and add the one letter.
    for (const Event &event : out) ui.handle(event);
    EXPECT_EQ(field.text(), "Zosą");
}

TEST(Touches, AreNumberedAndTheFirstIsTheLeftButton) {
    Input input;
    // SDL gives a finger's position as a part of the window, 0 to 1; the size turns it into
    // pixels, so 0.5 of 200 is 100.
    input.w = 200;
    input.h = 100;
    std::vector<Event> out;
    const auto touch = [&](uint32_t type, SDL_FingerID id, float x, float y) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = x;
        event.tfinger.y = y;
        input.read(event, out);
    };
    touch(SDL_FINGERDOWN, 77, 0.5f, 0.5f);
    touch(SDL_FINGERDOWN, 12, 0.25f, 0);
    // With the first finger up, number 0 is free again while finger 1 stays down and keeps its
    // number.
    touch(SDL_FINGERUP, 77, 0.5f, 0.5f);
    touch(SDL_FINGERMOTION, 12, 0.75f, 0);
    // The lowest free number is given out, so this one is finger 0 and the left button again,
    // although it isn't alone on the screen.
    touch(SDL_FINGERDOWN, 99, 0, 0);
    EXPECT_EQ(told(out),
              "finger 0(100 50), button 1(100 50), finger 1(50 0), finger 0 up, button 1 up, finger 1 to(150 0), "
              "finger 0(0 0), button 1(0 0)");
}

static Event simple(Event::Type type, int key = 0, int button = 0) {
    Event event;
    event.type = type;
    event.key = key;
    event.button = button;
    return event;
}

TEST(Actions, AHeldDirectionComesAgainEverFaster) {
    Actions actions;
    std::vector<Event> out;
    actions.take(simple(Event::KEY_PRESS, KEY_DOWN), 0, out);
    EXPECT_TRUE(actions.held(Event::DOWN));
    int in_second[3] = {};
    // Times are in microseconds: three seconds in steps of 5 ms, short enough that the steps don't
    // hold the repeats back.
    for (int64_t now = 0; now < 3'000'000; now += 5000) {
        const size_t before = out.size();
        actions.repeat(now, out);
        // What this step added to the list is counted for the second it falls in.
        in_second[now / 1'000'000] += int(out.size() - before);
    }
    EXPECT_GE(in_second[0], 4);
    // The pace has to rise by more than double from the first second to the next, then stay below
    // its limit.
    EXPECT_GT(in_second[1], 2 * in_second[0]);
    EXPECT_LE(in_second[2], 34) << "no faster than eyes follow";
    out.clear();
    actions.take(simple(Event::KEY_RELEASE, KEY_DOWN), 3'000'000, out);
    // Six seconds after the release no repeat may follow.
    actions.repeat(9'000'000, out);
    EXPECT_EQ(told(out), "-Down, down end");
}

TEST(Actions, ComeFromKeysPadsSticksAndCode) {
    Actions actions;
    std::vector<Event> out;
    // The list is emptied before each event, so each line below tells what that one event caused.
    // What is held carries over from line to line.
    const auto after = [&](const Event &event) {
        out.clear();
        actions.take(event, 0, out);
        return told(out);
    };
    EXPECT_EQ(after(simple(Event::KEY_PRESS, KEY_ENTER)), "+Enter, accept");
    // The action still carries the key that caused it.
    EXPECT_EQ(out.back().key, KEY_ENTER);
    EXPECT_EQ(after(simple(Event::PAD_PRESS, 0, PAD_A)), "pad 0 +0, accept");
    EXPECT_EQ(after(simple(Event::KEY_RELEASE, KEY_ENTER)), "-Enter") << "A still holds it";
    // Enter and the pad's button held the same action, so it ends only when the second of them is
    // let go.
    EXPECT_EQ(after(simple(Event::PAD_RELEASE, 0, PAD_A)), "pad 0 -0, accept end");
    // This button is never let go below; it is still held when the focus goes.
    EXPECT_EQ(after(simple(Event::PAD_PRESS, 0, PAD_RIGHT_SHOULDER)), "pad 0 +10, page down");

    actions.typing = true;
    // While someone types, Space is a letter and causes no action.
    EXPECT_EQ(after(simple(Event::KEY_PRESS, KEY_SPACE)), "+Space");
    Event stick = simple(Event::PAD_MOVE);
    stick.axis = AXIS_LEFT_Y;
    stick.value = -0.6f;
    EXPECT_EQ(after(stick), "axis 1 -0.6, up");
    // The stick pressed at -0.6 and isn't let go at -0.45: letting go takes a smaller value than
    // pressing, so a value that wavers near the limit doesn't press again and again.
    stick.value = -0.45f;
    EXPECT_EQ(after(stick), "axis 1 -0.4") << "a trembling thumb";
    EXPECT_FALSE(actions.held(Event::UP)) << "asked for by pages that read the stick themselves";
    // No releases arrive once the window is left, so whatever is held ends here: the stick's
    // direction and the shoulder button's page down.
    EXPECT_EQ(after(simple(Event::FOCUS_OUT)), "away, up end, page down end");

    Event code = simple(Event::ACTION_PRESS);
    // An action put in by the program passes through once and isn't doubled.
    code.action = Event::CANCEL;
    EXPECT_EQ(after(code), "cancel");
}

// --- The window's loop

class Counting : public WindowClient {
public:
    // Only a pressed action asks for a new picture, so other events, such as a pointer that moves,
    // leave the count of pictures alone.
    void event(const Event &event) override {
        seen.push_back(event);
        if (event.type == Event::ACTION_PRESS) dirty = true;
    }
    void frame(double) override {
        // At the chosen frame the client asks for the window to close, which lets a test end the
        // loop by itself; -1 is never reached.
        if (++frames == last_frame) window.put(simple(Event::CLOSE));
        window.in_play = plays;
    }
    bool needs_frame() override { return dirty; }
    void draw(Canvas &canvas) override {
        // Cleared by drawing, so that one request gives one picture.
        dirty = false;
        ++pictures;
        canvas.fill_rect({0, 0, 10, 10}, WHITE);
    }
    // The first request to close is refused, the second granted.
    bool may_close() override { return ++asked == 2; }

    Window &window = test_window();
    std::vector<Event> seen;
    int frames = 0, pictures = 0, asked = 0, last_frame = -1;
    bool dirty = true, plays = false;
};

TEST(MainLoop, DrawsOnlyWhenAskedToAndAsksBeforeItCloses) {
    Counting client;
    turn_window(client.window, client);  // whatever opening the window left to draw
    // Only the pictures after this first turn count.
    client.pictures = 0;
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(turn_window(client.window, client));
    EXPECT_EQ(client.pictures, 0);
    // The action sets the client dirty during the turn, and the same turn draws it.
    client.window.put_action(Event::DOWN);
    EXPECT_TRUE(turn_window(client.window, client));
    EXPECT_EQ(client.pictures, 1);
    // The white square drawn by the client covers (3, 3), so this shows that the picture reached
    // the window.
    EXPECT_EQ(shot_of(client.window, client).at(3, 3)[0], 255);

    bool called = false;
    call_deferred([&] { called = true; });
    // The second request comes three frames from now, after the refused one, and lets the loop
    // below return. Without it the loop would run on.
    client.last_frame = client.frames + 3;
    call_deferred([&] {
        // Refused the first time; the page ends what it must and is asked again.
        client.window.put(simple(Event::CLOSE));
    });
    // The calls put off above are made from within this loop.
    run_window(client.window, client);
    EXPECT_TRUE(called);
    // One refusal and one consent: the loop neither closed at the first request nor asked again
    // after the second.
    EXPECT_EQ(client.asked, 2);
}

TEST(MainLoop, DrawsAGameInFullScreenAtEachRefresh) {
    Counting client;
    bool &software = client.window.canvas().software;
    // The test needs the canvas not to count as software; the old value is put back at the end,
    // since the window is shared.
    const bool before = std::exchange(software, false);
    client.window.leaving = false;  // another test may have closed it
    client.window.set_full_screen(true);
    for (const bool plays : {false, true}) {
        client.plays = plays;
        // The client tells whether it is in play from its frame, so one turn must pass before the
        // pictures are counted.
        turn_window(client.window, client);  // whatever the change left to draw
        client.pictures = 0;
        for (int i = 0; i < 5; ++i) turn_window(client.window, client);
        // Nothing is dirty in these turns. A menu in full screen therefore draws nothing, and a
        // game in play draws once a turn.
        EXPECT_EQ(client.pictures, plays ? 5 : 0);
    }
    client.window.set_full_screen(false);
    software = before;
}

TEST(MainLoop, TellsOnceOfANewSizeThatTheProgramAskedFor) {
    Window &window = test_window();
    const int w = window.w(), h = window.h();
    // Takes away the events that earlier tests left waiting.
    window.poll();
    window.resize(w * 2, h);
    const auto resized = [&] {
        const std::vector<Event> events = window.poll();
        return std::count_if(events.begin(), events.end(), [](const Event &e) { return e.type == Event::RESIZED; });
    };
    EXPECT_EQ(resized(), 1);
    // The system may report the same change by itself as well; it must not be told a second time.
    EXPECT_EQ(resized(), 0);
    // Back to the old size, as other tests use this window too.
    window.resize(w, h);
    EXPECT_EQ(resized(), 1);
}

TEST(MainLoop, LeavesTheWindowAsThePlayerMadeIt) {
    Window window;
    window.fits_screen = true;
    ASSERT_TRUE(window.open("Test", 640, 400));
    // Opening the window made its context the current one, which gives the SDL window to work on
    // directly, as a player's system would.
    SDL_Window *const shown = SDL_GL_GetCurrentWindow();
    const auto settle = [&] {
        // Up to 0.3 seconds and 30 polls, as a window manager answers in its own time.
        for (int i = 0; i < 30; ++i, sleep_usec(10000)) window.poll();
    };
    settle();
    int title_bar = 0;
    SDL_GetWindowBordersSize(shown, &title_bar, nullptr, nullptr, nullptr);
    if (title_bar == 0) GTEST_SKIP() << "windows have no frame here";
    constexpr int TALL = 3000;  // more than the screen has
    // Asked for after opening, so fits_screen may not cut it back at any of the changes below.
    window.resize(640, TALL);
    // Minimised and maximised windows both have to come back to the height they had, even one
    // taller than the screen.
    for (const auto &change : {SDL_MinimizeWindow, SDL_RestoreWindow, SDL_MaximizeWindow, SDL_RestoreWindow}) {
        change(shown);
        settle();
    }
    EXPECT_EQ(window.h(), TALL);
}

TEST(MainLoop, OpensAWindowThatSuitsTheScreen) {
    const struct {
        const char *desktop;
        int size;
        double least;  // part of the screen; a frame takes some of it
    } cases[] = {{"gamescope", 64, 0.9}, {"", 64, 0.66}, {"", 10000, 0.66}};
    for (const auto &[desktop, size, least] : cases) {
        // Set before the window opens, as that is when the desktop's name matters.
        set_environment("XDG_CURRENT_DESKTOP", desktop);
        Window window;
        window.fits_screen = true;
        // One size is far too small and the other far too large. With 1000 usable rows and a least
        // part of 0.66, a window of 64 must grow to 660 or more, and one of 10000 shrink to 1000
        // or less.
        ASSERT_TRUE(window.open("Test", size, size));
        SDL_Rect room;
        ASSERT_EQ(SDL_GetDisplayUsableBounds(0, &room), 0);
        for (const auto &[side, most] : {std::pair(window.w(), room.w), std::pair(window.h(), room.h)}) {
            EXPECT_GE(side, most * least) << desktop;
            EXPECT_LE(side, most) << desktop;
        }
    }
}

TEST(Pads, ComeAndGoAndGetTheirOldNumberBack) {
    SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");  // an unseen window never has the focus
    Window &window = test_window();
    window.present();  // pads are looked for after the first picture
    window.poll();
    const auto plug_in = [] {
        return SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                         SDL_CONTROLLER_BUTTON_MAX, 0);
    };
    const int first = plug_in();
    if (first < 0) GTEST_SKIP() << SDL_GetError();
    // Two pads are plugged in before the poll, so both are found by the same one.
    plug_in();
    EXPECT_EQ(told(window.poll()), "pad 0, pad 1");
    EXPECT_EQ(window.pads(), (std::vector<int>{0, 1}));

    SDL_Joystick *joystick = SDL_JoystickOpen(first);
    SDL_JoystickSetVirtualButton(joystick, SDL_CONTROLLER_BUTTON_DPAD_LEFT, 1);
    // The end of SDL's range must come out as exactly 1.
    SDL_JoystickSetVirtualAxis(joystick, SDL_CONTROLLER_AXIS_RIGHTX, 32767);
    window.poll();
    EXPECT_TRUE(window.held(Event::LEFT));
    EXPECT_FLOAT_EQ(window.pad_axis(0, AXIS_RIGHT_X), 1);
    SDL_JoystickClose(joystick);

    SDL_JoystickDetachVirtual(first);
    // Other events, such as the end of what it held, may stand beside this one, so it is only
    // searched for.
    EXPECT_NE(told(window.poll()).find("pad 0 gone"), std::string::npos);
    EXPECT_FALSE(window.held(Event::LEFT)) << "nobody holds it any more";
    // An axis of a pad that is gone reads as at rest.
    EXPECT_EQ(window.pad_axis(0, AXIS_RIGHT_X), 0);
    plug_in();
    // Pad 1 is still there, so the newcomer takes the free number 0 and not 2.
    EXPECT_EQ(told(window.poll()), "pad 0");
    // SDL's device numbers move down when an earlier one goes, so the later device is detached
    // first.
    SDL_JoystickDetachVirtual(1);
    SDL_JoystickDetachVirtual(0);
    window.poll();
    EXPECT_TRUE(window.pads().empty());
}

TEST(Pads, TheLogNamesOneWithoutAMappingOnce) {
    Window window;
    ASSERT_TRUE(window.open("Test", 64, 64));
    window.present();
    window.poll();
    // The log goes to standard output and is caught from here on.
    testing::internal::CaptureStdout();
    int device = -1;
    for (int turn = 0; turn < 2; ++turn) {
        // Two axes and four buttons of unknown type, without a mapping to a game controller; it
        // gives no event either time.
        device = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_UNKNOWN, 2, 4, 0);
        EXPECT_EQ(told(window.poll()), "");
        if (device >= 0) SDL_JoystickDetachVirtual(device);
        window.poll();
    }
    // The capture ends before the test can be skipped, as GoogleTest allows only one at a time and
    // the next would fail.
    const std::string log = testing::internal::GetCapturedStdout();
    if (device < 0) GTEST_SKIP() << SDL_GetError();
    // The same kind of device came twice, and the log has one line about it.
    EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 1) << log;
    EXPECT_NE(log.find("GUID"), std::string::npos);
}

TEST(Input, FilesDroppedTogetherAreToldAsOneList) {
    Input input;
    std::vector<Event> events;
    const auto read = [&](uint32_t type, const char *file) {
        SDL_Event event{};
        event.type = type;
        // SDL hands over a name that the receiver frees with SDL_free, so it has to come from
        // SDL's own memory.
        event.drop.file = file ? SDL_strdup(file) : nullptr;
        input.read(event, events);
    };
    for (const int round : {1, 2}) {
        read(SDL_DROPBEGIN, nullptr);
        read(SDL_DROPFILE, "/a b.png");
        // Only the first round has a second file, so the second round shows that nothing of the
        // first list is left.
        if (round == 1) read(SDL_DROPFILE, "/c.png");
        read(SDL_DROPCOMPLETE, nullptr);
    }
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0].type, Event::FILE_DROPPED);
    // The names are parted by a zero byte. The length is given, as the text would otherwise end at
    // that zero: 8 + 1 + 6 = 15.
    EXPECT_EQ(events[0].text, std::string("/a b.png\0/c.png", 15));
    EXPECT_EQ(events[1].text, "/a b.png");
}

#ifdef _WIN32
TEST(Input, TheEndOfTheSessionIsALookAway) {
    Window window;  // with a name of its own: other tests' windows stand beside it
    ASSERT_TRUE(window.open("Session", 64, 48));
    window.poll();
    // The window is found by its title. A message sent within the same thread is handled before
    // the call returns, and a true answer lets the session end.
    EXPECT_TRUE(SendMessageW(FindWindowW(nullptr, L"Session"), WM_QUERYENDSESSION, 0, 0));
    std::vector<Event::Type> focus;
    for (const Event &event : window.poll())
        if (event.type == Event::FOCUS_OUT || event.type == Event::FOCUS_IN) focus.push_back(event.type);
    // The session may still go on if another program objects, so the look away is followed by a
    // return.
    EXPECT_EQ(focus, (std::vector{Event::FOCUS_OUT, Event::FOCUS_IN})) << "whoever saves at a look away does";
}
#endif
