// The menus of Zuvu 1-3 with keys, a pad and touch controls, however the player has bound them for play.
#include <gtest/gtest.h>

#include "shell/play/cheats_model.h"
#include "shell/play/host_input.h"
#include "tests/shell/models_fixture.h"
#include "tests/support/doru_player.h"

namespace {

using doru::DoruLib;
// These are the wishes a script can express. Their values are the engine's own scancodes, so a
// touch control can send them as they are, while keys and pads need the table in press.
constexpr int UP = DoruLib::KEY_UP, DOWN = DoruLib::KEY_DOWN, ENTER = DoruLib::KEY_ENTER, BACK = DoruLib::KEY_ESC;
constexpr int MENU = DoruLib::KEY_F10;  // stands for what pauses the game

enum Device { KEYS, PAD, TOUCH };

// The code means nothing without the device beside it, since a key, a button and a scancode are
// numbered apart. The name is there only for failure messages; press leaves it blank.
struct Input {
    const char *name;
    Device device;
    int code;  // a key, a pad's button or a touch control's scancode
};

// Goes in where the real device would, so that HostInput does all the translating. A touch control
// carries its scancode directly and makes no use of the event built here.
void send(HostInput &input, const Input &what, bool down) {
    Event event;
    event.type = what.device == PAD ? (down ? Event::PAD_PRESS : Event::PAD_RELEASE)
                                    : (down ? Event::KEY_PRESS : Event::KEY_RELEASE);
    // Both fields get the code, so one event serves the key and the pad branch.
    event.key = event.button = what.code;
    if (what.device == TOUCH)
        input.touch(what.code, down);
    else if (what.device == PAD)
        input.pad(event);
    else
        input.key(event);
}

// Hands the player's wish to the host as the device would tell it.
void press(HostInput &input, Device device, int wish, bool down) {
    // MENU and BACK part ways only on a pad, where Start pauses and B goes back. On keys both are
    // Escape and on touch both send BACK.
    const struct {
        int wish, key, button, touch;
    } table[] = {
        {UP, KEY_UP, PAD_UP, UP},        {DOWN, KEY_DOWN, PAD_DOWN, DOWN},    {ENTER, KEY_ENTER, PAD_A, ENTER},
        {BACK, KEY_ESCAPE, PAD_B, BACK}, {MENU, KEY_ESCAPE, PAD_START, BACK},
    };
    // Each wish stands in the table once. A wish that is not in it sends nothing and reports
    // nothing, so a new one needs a row here.
    for (const auto &entry : table) {
        if (entry.wish != wish) continue;
        send(input, {"", device, device == PAD ? entry.button : device == TOUCH ? entry.touch : entry.key}, down);
    }
}

// Plays one script through the menus with five sets of bindings on three devices, fifteen games in
// all. What the player bound for play must not change what a key or button does in a menu.
TEST(MenuControls, AreTheSameHoweverTheGameIsPlayed) {
    struct Bound {
        const char *device, *action;
        int code;
    };
    // Set 0 keeps the defaults. Sets 2 to 4 are the hard ones, as they give play actions to keys
    // and buttons that menus use too: in set 2 the Up arrow jumps, Enter is pogo and Down walks
    // left, and in set 3 pogo sits on A and fire on B.
    const std::vector<Bound> bindings[] = {
        {},
        {{"keys", "up", 'W'}, {"keys", "down", 'S'}, {"keys", "left", 'A'}, {"keys", "right", 'D'}},
        {{"keys", "jump", KEY_UP}, {"keys", "pogo", KEY_ENTER}, {"keys", "left", KEY_DOWN}},
        {{"pad", "jump", PAD_Y}, {"pad", "pogo", PAD_A}, {"pad", "fire", PAD_B}},
        {{"pad", "jump", PAD_X}, {"pad", "pogo", PAD_Y}, {"pad", "status", PAD_A}, {"pad", "quickload", PAD_BACK}},
    };
    for (size_t set = 0; set < std::size(bindings); ++set)
        for (const Device device : {KEYS, PAD, TOUCH}) {
            // Tells which of the fifteen games failed, with the device as its number in the enum:
            // 0 keys, 1 pad, 2 touch.
            SCOPED_TRACE("bindings " + std::to_string(set) + ", device " + std::to_string(device));
            Models models;
            for (const Bound &bound : bindings[set]) {
                // Clearing comes first because bind fills one slot, and a default in the other
                // slot would stay beside the new code.
                models.controls.clear(bound.device, bound.action);
                // A failed ASSERT leaves the whole test, so the sets after this one are not played
                // either.
                ASSERT_NE(models.controls.bind(bound.device, bound.action, bound.code, 0), "!");
            }
            CheatsModel cheats;
            doru::DoruGame<doru::DoruZuvu1> game;
            game.engine.showIntro = false;
            game.engine.options = &models.options;
            game.engine.cheat_pages = &cheats;
            // Handed over after the loop above, so that the game starts with this set's bindings.
            game.engine.shell_controls = models.controls.table();
            game.engine.shell_one_fire = true;
            HostInput input(game.engine, GameFamily::DORUVIDEZ, models.options, models.controls);
            // The far end of the path: a wish goes through press and send into HostInput, and what
            // comes out here as a scancode is what the game's keyboard sees.
            input.send = [&](int scancode, bool down, KeySource, auto) {
                if (down)
                    game.vm.key_down_now(scancode);
                else
                    game.vm.key_up_now(scancode);
            };
            input.vbl_count = [&] { return game.vm.vbl_count; };

            doru::DoruPlayer player(game);
            player.press = [&](int wish, bool down) { press(input, device, wish, down); };
            // The whole script is laid down before run() starts the game. Each step pairs a place
            // in the game with the wishes to send there.
            player.in_play({MENU}).at("Quit (Y/N)?", {UP, DOWN, ENTER}).in_play({ENTER});
            player.at("New Game", {DOWN, DOWN, ENTER}).at("Enhanced", {ENTER}).at("Classic", {BACK});
            player.at("New Game", {UP, UP, ENTER}).at("Restart Demo", {ENTER}).at("HOW TO GET HOME", {DOWN, BACK});
            player.at("Restart Demo", {BACK}).at("New Game", {ENTER}).at("Vivov Left", {ENTER}).in_play({MENU});
            player.at("Resume", {UP, ENTER}).at("(T)itle:", {BACK}).at("High Scores", {BACK});
            // Back in play the engine must have dropped its menu keys, or the player's own
            // bindings would not count there.
            player.in_play({}, [&] { EXPECT_FALSE(game.engine.shell_menu_keys); }).leave();
            game.engine.run();
            // Models start out as Enhanced, so Classic shows that the Enter on the mode row took
            // effect and that nothing later in the script turned it back.
            EXPECT_EQ(models.options.mode_text(), "Classic");
        }
}

// ---- a key that is still held

struct Wait {
    const char *name;
    int map;  // the level that it stands in
    std::function<void()> run;
    // Every further answer moves the expected end by PAUSE: with 1 the wait must end between 2.5
    // and 3.5 seconds, with 2 between 4 and 5.
    int answers = 1;  // until it is over
    // Answered with GO_BACK's input for the device instead of OK's.
    bool goes_back = false;
    bool grows = false;  // out of a small window that nobody can read yet
};

// When the held input goes down: before the wait, before it but after a call of ControlPlayer, or
// shortly after the wait has begun. The values index WHEN in stands, so both must keep the same
// order.
enum Pressed { BEFORE, FROM_PLAY, WHILE_IT_GROWS };

// A game whose keyboard, pad and touch controls are in the player's hands.
template <class Engine>
struct HeldGame : doru::DoruGame<Engine> {
    using doru::DoruGame<Engine>::engine;
    using doru::DoruGame<Engine>::vm;

    HeldGame() {
        engine.options = &models.options;
        engine.cheat_pages = &cheats;
        engine.shell_controls = models.controls.table();
        // The lambdas here keep this object's address, so a HeldGame must stay where it was built.
        input.send = [this](int scancode, bool down, KeySource, auto) {
            down ? vm.key_down_now(scancode) : vm.key_up_now(scancode);
        };
        input.vbl_count = [this] { return vm.vbl_count; };
    }
    // The wait begins while `held` is down, or it is pressed before the window stands there. It is let go after a second;
    // then the player answers.
    void stands(const Wait &wait, const Input &held, Pressed pressed) {
        // Both arrays are indexed by Device and must follow the order of that enum.
        static constexpr Input OK[] = {{"", KEYS, KEY_ENTER}, {"", PAD, PAD_A}, {"", TOUCH, ENTER}},
                               GO_BACK[] = {{"", KEYS, KEY_ESCAPE}, {"", PAD, PAD_B}, {"", TOUCH, BACK}};
        // Seconds counted from the start of the wait. With one answer the held input is let go at
        // 1, the answer goes down at 2.5 and comes up at 2.6.
        constexpr double GROWS = 0.06, HELD = 1, PAUSE = 1.5, TAP = 0.1;
        static constexpr const char *WHEN[] = {"", " from play", " while it grows"};
        where = std::string(wait.name) + ", " + held.name + WHEN[pressed];
        engine.WaitVBL(8);
        if (pressed == FROM_PLAY) engine.ControlPlayer(1);
        if (pressed != WHILE_IT_GROWS) send(input, held, true);
        // Two retraces pass with the input down, so that its press clearly lies before begin.
        engine.WaitVBL(2);

        const double begin = vm.seconds(), last_answer = HELD + PAUSE * wait.answers;
        // Entries must be added in order of time, because the loop in pace looks only at the next
        // one: 0.06, 1, 2.5, 2.6, then 4 and 4.1 for a second answer.
        std::vector<std::pair<double, std::function<void()>>> script;
        if (pressed == WHILE_IT_GROWS) script.push_back({GROWS, [&] { send(input, held, true); }});
        script.push_back({HELD, [&] { send(input, held, false); }});
        // The answer comes from the same device as the held input and can be the very same key.
        // Enter held and then Enter pressed anew is the case that tells a stale press from a fresh
        // one.
        const Input &answer = (wait.goes_back ? GO_BACK : OK)[held.device];
        for (int i = 1; i <= wait.answers; ++i) {
            script.push_back({HELD + PAUSE * i, [&] { send(input, answer, true); }});
            script.push_back({HELD + PAUSE * i + TAP, [&] { send(input, answer, false); }});
        }
        size_t next = 0;
        // wait.run() does not return until the wait is over, so the script has to be played from
        // inside the machine's pace hook. The retrace count lets the body run once per retrace,
        // however often the hook is called.
        vm.pace = [&, last = int64_t(0)]() mutable {
            if (last == vm.vbl_count) return;
            last = vm.vbl_count;
            input.frame();
            const double now = vm.seconds() - begin;
            while (next < script.size() && now >= script[next].first) script[next++].second();
            // Gives up on a wait that no answer ends, after 22.5 seconds when there is one answer,
            // so that the test fails instead of hanging.
            if (now > last_answer + 20) engine.stop();
        };
        wait.run();
        const double ended = vm.seconds() - begin;
        // The hook refers to locals of this call and must be gone before they are.
        vm.pace = nullptr;
        // An earlier end means that the held input, or its release, was taken for an answer.
        EXPECT_GT(ended, last_answer) << where;
        // A later end means that the new press was not heard at once.
        EXPECT_LT(ended, last_answer + 1) << where;
        while (next < script.size()) script[next++].second();
        // A wait often ends on the press of the answer, before its release is due. The loop above
        // sends what is left, and after that the keys are cleared, so nothing stays down for the
        // next wait.
        engine.WaitVBL(8);
        engine.ClearKeys();
        where.clear();
    }

    // Set when a wait begins and cleared when it has ended, so that a text left here after play()
    // names the wait that was cut off.
    std::string where;  // the wait under way
    Models models;
    CheatsModel cheats;
    // Must stay below models, since members are built in the order of their declaration and this
    // one is given the options and controls.
    HostInput input{engine, GameFamily::DORUVIDEZ, models.options, models.controls};
};

template <class Engine>
void every_wait_stands() {
    constexpr Input inputs[] = {
        {"Enter", KEYS, KEY_ENTER},
        {"Esc", KEYS, KEY_ESCAPE},
        {"Ctrl", KEYS, KEY_CTRL},
        {"Right", KEYS, KEY_RIGHT},
        {"A", PAD, PAD_A},
        {"B", PAD, PAD_B},
        {"D-right", PAD, PAD_RIGHT},
        {"OK", TOUCH, ENTER},
        {"Jump", TOUCH, ControlsModel::CODE_TOUCH_JUMP},
        {"touched right", TOUCH, DoruLib::KEY_RIGHT},
    };
    constexpr int TITLE = DoruLib::TITLEMAP, WORLD = DoruLib::WORLDMAP;
    HeldGame<Engine> game;
    Engine &e = game.engine;
    // The entries call the engine's screens directly. Some also undo or prepare state around the
    // call, such as the score that leads to the "name" wait instead of "game over".
    std::vector<Wait> waits = {
        {"pause menu", WORLD, [&] { e.OptionsMenu("pause"); }},
        {"options", WORLD, [&] { e.OptionsMenu(); }, 1, true},
        {"quit question", WORLD, [&] { e.AskQuit(), e.resetgame = false; }},
        {"leave question", WORLD, [&] { e._leave_for("new"); }},
        {"notice", WORLD, [&] { e._options_say("From the title screen"); }},
        {"slots", WORLD, [&] { e._ask_slot("Which?", 20, false); }},
        {"no saving here", WORLD, [&] { e.canSave = false, e.SaveMenu(); }},
        {"quicksave", WORLD, [&] { e._quick_say("Game quicksaved"); }, 1, false, true},
        {"quicksave question", WORLD, [&] { e._quick_confirm("Quicksave (Y/N)?"); }, 1, false, true},
        {"status", WORLD, [&] { e.ShowStatusScreen(); }},
        {"help", WORLD, [&] { e.ShowHelpText(); }},
        {"cheat", WORLD, [&] { e.DoCheat(); }},
        {"game over", WORLD, [&] { e.gamestate.score = 0, e.CheckHighScore(); }, 2},
        {"name", WORLD, [&] { e.gamestate.score = 500, e.CheckHighScore(); }, 2},
        {"intro", TITLE, [&] { e.ShowZodeviIntro(); }},
        {"title", TITLE, [&] { e.forcemenu = false, e._attract_cycle(); }},
        {"main menu", TITLE, [&] { e.MainMenuLoop(); }},
        {"scores", TITLE, [&] { e.ShowScoreScreen(); }},
        {"about", TITLE, [&] { e.ShowAboutUs(); }},
        {"ordering", TITLE, [&] { e.ShowOrderingScreen(false); }},
        {"story", TITLE, [&] { e.ShowStoryText(); }},
        {"last words", TITLE, [&] { e.ShowText(e.endtextPtr, 0, 22); }},
    };
    // Episode 1 adds the ship and the message, episode 2 the message and the end of the Earth,
    // episode 3 the ship and the dare.
    if (e.episode != 2)
        waits.push_back({"ship", WORLD, [&] { e.CheckMapZuvuTiles(20, e.objlist[0], 1, 1); }, 1, false, true});
    if (e.episode != 3) waits.push_back({"message", WORLD, [&] { e.ShowMessage(); }});
    if (e.episode == 2) waits.push_back({"end of the Earth", WORLD, [&] { e.TheEarthExplodes(); }, 1, true});
    // The end of the Earth is answered with Escape or its like, which this fix lets skip the
    // scene.
    e.fixes["k2_esc_skips"] = true;
    if (e.episode == 3) waits.push_back({"dare", DoruLib::NUMLEVELS, [&] { e._boss_intro(); }});
    game.play([&] {
        e._prepare_texts();
        e._load_scores();
        for (const Wait &wait : waits)
            for (const Input &held : inputs)
                for (const Pressed pressed : {BEFORE, FROM_PLAY, WHILE_IT_GROWS}) {
                    if (pressed == WHILE_IT_GROWS && !wait.grows) continue;
                    // Every run starts from a new game state and a freshly read level, because
                    // earlier waits have changed things such as the score.
                    e._new_game_state();
                    e.shell_playing = wait.map != TITLE;
                    e.ReadLevel(wait.map);
                    e.originx = e.originxmin, e.originy = e.originymin;
                    e.FadeIn();
                    game.stands(wait, held, pressed);
                }
    });
    EXPECT_EQ(e.quit_message, "");
    EXPECT_EQ(game.where, "") << "never ended";
}

// Whatever waits for the player: what was down before it began answers nothing, and a new press answers at once.
TEST(MenuControls, AHeldKeyAnswersNothingNew) {
    every_wait_stands<doru::DoruZuvu1>();
    every_wait_stands<doru::DoruZuvu2>();
    every_wait_stands<doru::DoruZuvu3>();
}

// Who opens a menu often knows what he wants there; a jump that comes too late chooses nothing.
TEST(MenuControls, EnterAndEscapeAreHeardWhileAMenuGrows) {
    // Enter and Escape pressed early must close the menu, while Ctrl pressed equally early must do
    // nothing.
    const struct {
        int key;
        bool heard;
    } cases[] = {{DoruLib::KEY_ENTER, true}, {DoruLib::KEY_ESC, true}, {DoruLib::KEY_CTRL, false}};
    HeldGame<doru::DoruZuvu1> game;
    doru::DoruZuvu1 &e = game.engine;
    game.play([&] {
        e.ReadLevel(DoruLib::WORLDMAP);
        e.FadeIn();
        for (const auto &[key, heard] : cases)
            for (const double pressed : {0.02, 0.1, 0.18}) {
                const double begin = game.vm.seconds();
                // These keys go to the machine by time and bypass HostInput, so only the engine's
                // own handling is under test.
                game.vm.add_key(begin + pressed, key, 0.06);
                // Closes the menu when the first key was ignored, so each case ends and the
                // half-second limit below tells the two outcomes apart.
                game.vm.add_key(begin + 1, DoruLib::KEY_ESC);
                e.OptionsMenu("pause");
                EXPECT_EQ(game.vm.seconds() < begin + 0.5, heard) << key << " after " << pressed;
                // Two seconds at 70 retraces each. When the first key was heard, the Escape due at
                // one second is still to come and must pass before the next case.
                e.WaitVBL(2 * 70);
                e.ClearKeys();
            }
    });
}

// An arrow goes before a button, which counts as soon as that is let go.
TEST(MenuControls, AButtonPressedBesideAnArrowThatChangesNothingIsHeard) {
    // Right is down from 0.5 to 1.5 seconds and Ctrl from about 1 to 2, so the button is still
    // held when the arrow goes up. The menu must then close by 1.7, well before the Escape at 3.
    constexpr double ARROW = 0.5, LET_GO = 1.5, BUTTON = 1;
    HeldGame<doru::DoruZuvu1> game;
    doru::DoruZuvu1 &e = game.engine;
    game.play([&] {
        e.ReadLevel(DoruLib::WORLDMAP);
        e.FadeIn();
        for (int retrace = 0; retrace < 12; ++retrace) {  // wherever the cursor's turning is
            const double begin = game.vm.seconds();
            game.vm.add_key(begin + ARROW, DoruLib::KEY_RIGHT, LET_GO - ARROW);
            game.vm.add_key(begin + BUTTON + retrace / 70.0, DoruLib::KEY_CTRL, 1);
            game.vm.add_key(begin + 3, DoruLib::KEY_ESC);
            e.OptionsMenu("pause");
            EXPECT_LT(game.vm.seconds(), begin + LET_GO + 0.2) << retrace;
            // Four seconds take the clock past that Escape, which would otherwise reach the next
            // round's menu.
            e.WaitVBL(4 * 70);
            e.ClearKeys();
        }
    });
}

}  // namespace
