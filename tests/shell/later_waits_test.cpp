// Whatever Zuvu 4-6 and Dere Zavazo wait for: a key, button or touch control that was down before answers nothing until it
// has been let go, for the player hasn't seen yet what it would answer. A new press answers at once.
#include <gtest/gtest.h>

#include "shell/play/host_input.h"
#include "tests/shell/models_fixture.h"
#include "tests/support/drm_game.h"
#include "tests/support/gal_game.h"

namespace {

struct Control {
    enum Device { KEYS, PAD, STICK, TOUCH } device;
    int code;
};
constexpr Control HELD[] = {
    {Control::KEYS, KEY_ENTER},
    {Control::KEYS, KEY_ESCAPE},
    {Control::KEYS, KEY_SPACE},
    {Control::KEYS, KEY_CTRL},
    {Control::KEYS, KEY_ALT},
    {Control::KEYS, KEY_RIGHT},
    {Control::KEYS, KEY_DOWN},
    {Control::KEYS, 'Y'},
    {Control::PAD, PAD_A},
    {Control::PAD, PAD_B},
    {Control::PAD, PAD_X},
    {Control::PAD, PAD_START},
    {Control::PAD, PAD_DOWN},
    {Control::STICK, AXIS_LEFT_X},
    {Control::TOUCH, Scancodes::KEY_UP},
    {Control::TOUCH, ControlsModel::CODE_TOUCH_JUMP},
    {Control::TOUCH, Scancodes::KEY_ESC},
};
Control yes_on(Control::Device device) {
    if (device == Control::KEYS) return {device, KEY_ENTER};
    if (device == Control::TOUCH) return {device, Scancodes::KEY_ENTER};
    return {Control::PAD, PAD_A};
}

template <class Game>
struct Wait {
    const char *what;
    std::function<void(Game &)> run;
    int presses = 1;                         // that lead through it
    std::function<bool(Game &)> shows = {};  // none: at once
};

// Plays through the shell's own input.
template <class Game>
class Player {
public:
    Player(Game &game, GameFamily family, const char *id, const char *engine)
        : models(id, engine), game(game), input(game.engine, family, models.options, models.controls) {
        game.engine.options = &models.options;
        game.engine.shell_controls = models.controls.table();
        game.engine.shell_one_fire = true;
        game.engine.fixes = models.options.fixes();
        input.send = [&game](int scancode, bool down, KeySource, auto) {
            down ? game.vm.key_down_now(scancode) : game.vm.key_up_now(scancode);
        };
        input.vbl_count = [&game] { return game.vm.vbl_count; };
        game.vm.on_display = [this] { input.frame(), act(); };
    }

    // Holds the control from play into the wait, and then answers by new presses.
    void hold_into(const Wait<Game> &wait, Control held, const std::function<void()> &play_frame) {
        SCOPED_TRACE(std::string(wait.what) + ", device " + std::to_string(held.device) + ", code " +
                     std::to_string(held.code));
        constexpr double HELD_FOR = 1, PRESS = 0.1, FIRST = 0.7, OTHERS = 1.1;  // seconds. A held key repeats after 0.5
        const auto play = [&](double how_long) {
            for (const double end = game.vm.seconds() + how_long; game.vm.seconds() < end;) play_frame();
        };
        play(0.2);
        press(held, true);
        play(0.1);
        std::optional<Control> down = held;
        std::optional<double> next;
        int presses = 0;
        double pressed = 0;
        act = [&] {
            if (!next && (!wait.shows || wait.shows(game))) next = game.vm.seconds() + HELD_FOR;
            if (!next || game.vm.seconds() < *next) return;
            if (down) {
                press(*std::exchange(down, std::nullopt), false);
                *next += presses ? OTHERS : FIRST;
            } else {
                press(*(down = yes_on(held.device)), true);
                *next += PRESS, ++presses, pressed = game.vm.seconds();
            }
        };
        wait.run(game);
        act = [] {};
        EXPECT_EQ(presses, wait.presses);
        EXPECT_LT(game.vm.seconds() - pressed, 0.5) << "it answers at once";
        if (down) press(*down, false);
        play(0.1);
    }

private:
    void press(Control control, bool down) {
        Event event;
        event.key = event.button = event.axis = control.code;
        event.value = down ? 1 : 0;
        switch (control.device) {
            case Control::KEYS:
                event.type = down ? Event::KEY_PRESS : Event::KEY_RELEASE;
                input.key(event);
                break;
            case Control::PAD:
                event.type = down ? Event::PAD_PRESS : Event::PAD_RELEASE;
                input.pad(event);
                break;
            case Control::STICK:
                event.type = Event::PAD_MOVE;
                input.pad(event);
                break;
            case Control::TOUCH: input.touch(control.code, down); break;
        }
    }

    Models models;
    Game &game;
    HostInput input;
    std::function<void()> act = [] {};
};

// ---- Zuvu 4-6

template <class Engine>
struct WithoutPanel : Engine {
    void US_RunCards() override {}  // which a key in the title round opens
};

template <class Engine>
void hold_into_waits(const char *id, const std::vector<Wait<vedezu::GalGameOnPc<WithoutPanel<Engine>>>> &more = {}) {
    using Game = vedezu::GalGameOnPc<WithoutPanel<Engine>>;
    const auto from_title = [](auto run) {
        return [run](Game &game) { game.engine.IN_ClearKeysDown(), run(game.engine); };
    };
    const auto plays = [](Game &game) { return game.engine.game_in_progress && !game.engine.vl_screenFaded; };
    std::vector<Wait<Game>> waits = {
        {"the ending", [](Game &game) { game.engine.help_endgame(); }},
        {"try again",
         [](Game &game) {
             game.engine.ca_mapOn = game.engine.ck_gameState.currentLevel = 2;
             game.engine.ck_gameState.numLives = 5;
             game.engine.CK_TryAgainMenu();
             EXPECT_EQ(game.engine.ck_gameState.currentLevel, 2);
         }},
        {"game over", [](Game &game) { game.engine.CK_GameOver(); }},
        {"a question", [](Game &game) { EXPECT_TRUE(game.engine.IN_YesNo()); }},
        {"a name",
         [](Game &game) {
             std::string name;
             EXPECT_TRUE(game.engine.US_LineInput(20, 20, name, true, 20, 0));
             EXPECT_EQ(name, "");
         }},
        {"the help's topics", [](Game &game) { EXPECT_GE(game.engine.ShowHelp(), 0); }},
        {"a notice", [](Game &game) { game.engine._show_notice("Read this", 20, 3); }},
        {"a talk", [](Game &game) { game.engine.US_CenterWindow(26, 8), game.engine.talk_wait(30, -1); }},
        {"the panel's question",
         from_title([](auto &engine) { EXPECT_TRUE(engine.USL_CtlDialog("REALLY?", "PRESS Y", "OR NOT")); })},
        {"the title", from_title([](auto &engine) { engine.CK_DrawTitleWords(); }), 2},
        {"the title's picture", from_title([](auto &engine) { engine.CK_ShowTitleScreen(); })},
        {"the story", from_title([](auto &engine) { engine.CK_DrawStoryScroll(); })},
        {"a demo", from_title([](auto &engine) { engine.CK_PlayDemo(0); }), 1, plays},
        {"the high scores", [](Game &game) { game.engine.CK_DoHighScores(); }, 1, plays},
    };
    waits.insert(waits.end(), more.begin(), more.end());
    for (const Control held : HELD) {
        Game game;
        Player<Game> player(game, GameFamily::VEDEZU, id, "vedezu");
        game.play([&] {
            auto &engine = game.engine;
            engine.CK_NewGame();
            engine._open_text(engine.CK_CHUNKNUM("TEXT_END"));
            waits[0].presses = engine.help_num_pages;
            vedezu::IN_ControlFrame frame;
            for (const Wait<Game> &wait : waits)
                player.hold_into(wait, held, [&] { engine.VL_DelayTics(1), engine.IN_ReadControls(frame); });
        });
    }
}

TEST(LaterWaits, OfZuvu4) { hold_into_waits<vedezu::GalZuvu4>("zuvu4"); }
TEST(LaterWaits, OfZuvu5) {
    // It begins when the picture has faded in. The first key ends it, the second one the words after it.
    hold_into_waits<vedezu::GalZuvu5>(
        "zuvu5", {{"the explosion", [](auto &game) { game.engine.CK5_ExplodeVedezu(); }, 2,
                   [](auto &game) { return !game.engine.vl_screenFaded && game.engine.SD_SoundPlaying(); }}});
}
TEST(LaterWaits, OfZuvu6) { hold_into_waits<vedezu::GalZuvu6>("zuvu6"); }

// ---- Dere Zavazo

TEST(LaterWaits, OfDereZavazo) {
    using Game = dreams::DrmGameOnPc;
    for (const bool later : {false, true}) {
        const Wait<Game> waits[] = {
            {"try again",
             [](Game &game) {
                 game.engine.gamestate.mapon = game.engine.mapon = 7, game.engine.gamestate.lives = 5;
                 game.engine.HandleDeath();
                 EXPECT_EQ(game.engine.gamestate.mapon, 7);
             }},
            {"game over", [](Game &game) { game.engine.GameOver(); }},
            {"the ending", [](Game &game) { game.engine.GameFinale(); }, later ? 3 : 5},
            {"a name, and the best players",
             [](Game &game) {
                 game.engine.US_CheckHighScore(50000, 1);
                 EXPECT_EQ(game.engine.Scores[0].name, "");
             },
             2},
            {"the best players",
             [](Game &game) { game.engine.IN_ClearKeysDown(), game.engine.US_CheckHighScore(5, 1); }},
            {"a question", [](Game &game) { EXPECT_TRUE(game.engine._quick_confirm("Quicksave? (Y/N)")); }},
            {"the status window", [](Game &game) { game.engine.StatusWindow(); }},
            {"the title",
             [later](Game &game) {
                 game.engine.IN_ClearKeysDown();
                 EXPECT_TRUE(later ? game.engine._title_pictures() : game.engine._title_pages());
             }},
        };
        for (const Control held : HELD) {
            Game game(later);
            Player<Game> player(game, GameFamily::DREAMS, "vadadir", "dreams");
            game.play([&] {
                auto &engine = game.engine;
                engine.NewGame();
                engine.gamestate.mapon = 1;
                engine.SetupGameLevel(true);
                dreams::CursorInfo info;
                for (const Wait<Game> &wait : waits)
                    player.hold_into(wait, held, [&] { engine.wait_vbl(1), engine.IN_ReadControl(info); });
            });
        }
    }
}

}  // namespace
