/*
 * Drives a game host inside a headless Ui, with made-up releases as its games and a temporary
 * folder for settings and saves. The fixture makes one host up front, and a test starts it and
 * then turns the Ui by hand until a condition holds, because the engine runs on at its own pace
 * beside the frames. An end comes back through the finished callback, which notes what it was told
 * and closes the host; from then on the host pointer must not be followed. Input goes through the
 * Ui as events, and results are read from the shown frame, the engine's options, recorded drawing
 * calls and the files on disk.
 */
#include "shell/play/game_host.h"

#include <gtest/gtest.h>

#include <set>

#include "base/clock.h"
#include "base/files.h"
#include "base/main_thread.h"
#include "base/shell_messages.h"
#include "platform/recording_canvas.h"
#include "platform/ui/ui.h"
#include "shell/look/tova_theme.h"
#include "shell/play/game_thread.h"
#include "shell/play/touch_overlay.h"
#include "tests/releases/releases.h"

namespace {

constexpr int ESCAPE = 1, ENTER = 28;

class GameHostTest : public testing::Test {
protected:
    GameHostTest() {
        // Tests that draw use a canvas of this same size, and some give finger positions in its
        // pixels, so a change here must reach them too.
        ui.resize(1280, 800);
        new_host();
    }
    void new_host() {
        // A host that ended has closed itself in finished and may be deleted by now, so only one
        // that is still there is closed here. The count in ends is not reset: a loop that waits
        // for several ends has to do that itself.
        if (host && !gone) host->close();
        host = &ui.add<GameHost>();
        // Both paths lie in the fixture's folder, so a later host in the same test finds the
        // settings that were saved for an earlier one.
        host->settings_path = join_path(disk.path, "settings.cfg");
        host->saves_dir = join_path(disk.path, "saves");
        host->speed = 20;
        // A fixed answer, so the pads plugged into the machine don't matter. Pad 1, which one test
        // uses, is known to the host through its events alone.
        host->connected_pads = [] { return std::vector<int>{0}; };
        host->finished = [this](const std::string &text, const PlayedLevel &end) {
            last_words = text;
            played = end;
            ++ends;
            // Set before the close, so that running() stops following the pointer from here on.
            gone = true;
            host->close();
        };
        gone = false;
    }
    bool running() { return !gone && host->running(); }  // a host that ended is deleted with the next frame
    // The releases are written once, on the first call, and shared by the tests that follow in the
    // same process. If the writing failed, the folder stays empty and the start fails. A level of
    // -1 leaves the game to begin at its title.
    static FoundGame game(const std::string &id = "zuvu1", int level = -1) {
        static const TemporaryFolder releases;
        static const bool written = write_releases(releases.path);
        FoundGame found;
        found.id = id;
        found.title = id + ": a long title";
        found.folder = written ? join_path(releases.path, id) : "";
        found.play_level = level;
        return found;
    }
    // Deferred calls run first, then a frame, then the question is asked, so a condition that is
    // true at once still costs exactly one turn; several tests use that to let one turn pass. With
    // 4000 turns and a sleep of 2 ms in each, it gives up after no less than 8 seconds.
    bool turns_until(const std::function<bool()> &happened) {
        for (int i = 0; i < 4000; ++i) {
            run_deferred_calls();
            ui.frame(1 / 60.0);
            if (happened()) return true;
            sleep_usec(2000);
        }
        return false;
    }
    // Stops waiting as well when the host ends, and then answers false. The order matters:
    // running() comes first, so the thread of a deleted host is never asked for its time.
    bool reaches(double t) {
        return turns_until([&] { return !running() || host->thread()->machine_t() >= t; }) && running();
    }
    bool ends_soon() {
        return turns_until([&] { return ends > 0; });
    }
    void send(Event::Type type, int what = 0, int pad = 0) {
        Event event;
        event.type = type;
        // One number fills both fields, so the same call serves keys, pad buttons and the mouse.
        event.key = event.button = what;
        event.pad = pad;
        ui.handle(event);
    }
    void tap(int key) {
        // The turn in between keeps press and release from falling into the same frame.
        send(Event::KEY_PRESS, key), turns_until([] { return true; }), send(Event::KEY_RELEASE, key);
    }

    TemporaryFolder disk;
    Ui ui;
    GameHost *host = nullptr;
    // No test expects this text, so an empty string at the end proves that finished was really
    // called.
    std::string last_words = "none yet";
    PlayedLevel played{true};
    int ends = 0;
    bool gone = false;
};

TEST_F(GameHostTest, OffersTheSoundsOfZuvu4ToWhoeverOwnsIt) {
    FoundGame later;
    later.id = "zuvu4", later.folder = join_path(disk.path, "later");
    for (const auto &[name, bytes] : made_up_release(later.id).files) write_file(join_path(later.folder, name), bytes);
    // The round without the owner's files comes first. Both rounds list the same rows; only
    // whether they are enabled differs, and a step on a disabled row must leave its option off.
    for (const bool owned : {false, true}) {
        new_host();
        if (owned) host->sound_givers = {later};
        ASSERT_TRUE(host->start(game())) << host->error;
        OptionPages &options = *host->engine()->options;
        std::string rows;
        for (const OptionRow &row : options.page("sound")) rows += row.label + (row.enabled ? ", " : " (off), ");
        EXPECT_EQ(rows, owned ? "Effects volume, Zuvu 4-6 sounds, Zuvu 4-5 music, Music volume, Back, "
                              : "Effects volume, Zuvu 4-6 sounds (off), Zuvu 4-5 music (off), Music volume, Back, ");
        options.step("vedezu_music", 1);
        EXPECT_EQ(options.is_on("vedezu_music"), owned);
        EXPECT_TRUE(reaches(1));
    }
}

TEST_F(GameHostTest, PlaysAGameFromItsTitleUntilItIsStopped) {
    ASSERT_TRUE(host->start(game())) << host->error;
    ASSERT_TRUE(reaches(20));
    EXPECT_GT(host->frames_shown, 5);
    ASSERT_TRUE(host->shown_frame);
    RecordingCanvas canvas(1280, 800);
    ui.draw(canvas);
    EXPECT_FALSE(canvas.calls.empty());
    host->stop();
    ASSERT_TRUE(ends_soon());
    EXPECT_EQ(last_words, "");
    EXPECT_TRUE(exists(join_path(disk.path, "saves/zuvu1/CTLPANEL.CK1"))) << "the game keeps its controls";
    // One more turn, in which the closed host is deleted, shows that the end is not told a second
    // time.
    turns_until([] { return true; });
    EXPECT_EQ(ends, 1);
}

TEST_F(GameHostTest, WhatCantBeStartedSaysWhyAndWhatToDo) {
    FoundGame damaged = game();
    // The folder still holds the whole file, so the refusal shows that the three bytes in
    // maker_files count before what is on disk.
    damaged.maker_files["egahead.ck1"] = {1, 2, 3};
    const struct {
        FoundGame found;
        const char *says;
    } cases[] = {
        {damaged, "zuvu1's files could not be read (EGAHEAD"},
        {FoundGame(), "The game cannot be played"},
    };
    for (const auto &c : cases) {
        new_host();
        EXPECT_FALSE(host->start(c.found));
        EXPECT_NE(host->error.find(c.says), std::string::npos) << host->error;
        EXPECT_FALSE(host->running());
    }
}

TEST_F(GameHostTest, APlayTestWritesNothingAndTellsHowItsLevelEnded) {
    ASSERT_TRUE(host->start(game("zuvu1", 1)));
    // The engine enters the level some time after the start, so its level and the notes of the
    // shown frame mean nothing before this.
    ASSERT_TRUE(turns_until([&] { return host->engine()->shell_in_level.load(); }));
    ASSERT_TRUE(reaches(host->thread()->machine_t() + 1));
    EXPECT_EQ(host->engine()->shell_level, 1);
    EXPECT_GT(host->shown_frame->notes.zuvu_y, 0);
    host->stop();
    ASSERT_TRUE(ends_soon());
    EXPECT_FALSE(played.completed);
    // A game from its title leaves its controls in this folder; a play test must not even create
    // it.
    EXPECT_FALSE(exists(join_path(disk.path, "saves")));
}

TEST_F(GameHostTest, OnePressInTheMenuLeadsBackToTheLevelMaker) {
    constexpr int UP = Scancodes::KEY_UP;
    const struct {
        const char *game;
        std::vector<int> keys;  // the first Escapes open the menu and close it
    } cases[] = {{"zuvu1", {ESCAPE, ESCAPE, ESCAPE, UP, ENTER}},
                 {"zuvu4", {ESCAPE, ESCAPE, ESCAPE, Scancodes::KEY_B, ENTER}},
                 {"vadadir", {ESCAPE, ESCAPE, ESCAPE, ENTER}}};
    for (const auto &c : cases) {
        SCOPED_TRACE(c.game);
        new_host();
        // Without this, the end counted in the round before would satisfy ends_soon() at once.
        ends = 0;
        host->for_maker = true;
        ASSERT_TRUE(host->start(game(c.game, 1))) << host->error;
        ASSERT_TRUE(turns_until([&] { return host->engine()->shell_in_level.load(); }));
        ASSERT_TRUE(reaches(host->thread()->machine_t() + 2));
        for (const int key : c.keys) {
            // The last key alone may end the game. An end at an earlier one fails here, before the
            // host is touched again.
            ASSERT_TRUE(running()) << "it ended before " << key;
            const double now = host->thread()->machine_t();
            host->send_key(key, true);
            // A key is held for a tenth of a second of machine time and followed by a second of
            // rest, so the game has time to notice both press and release. The result is ignored
            // because the last press may end the game, and then no release can be sent.
            reaches(now + 0.1);
            if (running()) host->send_key(key, false), reaches(now + 1);
        }
        EXPECT_TRUE(ends_soon());
        EXPECT_EQ(last_words, "");
        EXPECT_FALSE(played.completed);
    }
    EXPECT_FALSE(exists(join_path(disk.path, "saves")));
}

TEST_F(GameHostTest, PausesAddUpAndKeysPressedInThemAreLost) {
    ASSERT_TRUE(host->start(game()));
    ASSERT_TRUE(reaches(1));
    host->set_paused(GameHost::CALLER, true);
    // Losing and regaining the focus sets and clears a reason of its own; the caller's must
    // outlast it.
    send(Event::FOCUS_OUT);
    send(Event::FOCUS_IN);
    EXPECT_TRUE(host->paused()) << "the caller's reason is left";
    send(Event::KEY_PRESS, KEY_F1);
    // The engine may still be finishing a step when the pause comes, so it gets 30 ms to settle.
    // After that, two readings 30 ms apart must be exactly equal.
    sleep_usec(30000);
    const double stood = host->thread()->machine_t();
    sleep_usec(30000);
    EXPECT_EQ(host->thread()->machine_t(), stood);
    host->set_paused(GameHost::CALLER, false);
    EXPECT_TRUE(reaches(stood + 1));
}

TEST_F(GameHostTest, ThePlayerIsLeftAloneInPlayAndOnlyThen) {
    Window window;
    ASSERT_TRUE(window.open("Test", 640, 400));
    ui.window = &window;
    ASSERT_TRUE(host->start(game()));
    const auto played = [&] {
        turn_window(window, ui);
        return window.in_play;
    };
    EXPECT_TRUE(played());
    send(Event::FOCUS_OUT);
    EXPECT_FALSE(played());
    send(Event::FOCUS_IN);
    EXPECT_TRUE(played());
    host->stop();
    EXPECT_TRUE(ends_soon());
    EXPECT_FALSE(played());
    // The Ui belongs to the fixture and outlives this local window, so it must not keep the
    // pointer.
    ui.window = nullptr;
}

TEST_F(GameHostTest, LosingThePadInUsePausesUntilItIsBackOrThePlayerDoesAnything) {
    ASSERT_TRUE(host->start(game()));
    send(Event::PAD_GONE, 0, 0);
    EXPECT_FALSE(host->paused()) << "nobody had used it";
    // A press is what makes pad 1 the one in use. From here its loss pauses the game, while the
    // loss of pad 0 still doesn't.
    send(Event::PAD_PRESS, PAD_X, 1);
    send(Event::PAD_RELEASE, PAD_X, 1);
    send(Event::PAD_GONE, 0, 0);
    EXPECT_FALSE(host->paused()) << "another pad";
    send(Event::PAD_GONE, 0, 1);
    EXPECT_TRUE(host->paused());
    send(Event::FOCUS_IN);
    EXPECT_TRUE(host->paused());
    send(Event::PAD_CONNECTED, 0, 0);
    EXPECT_FALSE(host->paused()) << "two that went come back in any order";
    // Pad 1 is lost anew in each round, mostly without having been pressed again, so the host must
    // also remember which pad was in use after a key, the mouse or a finger has ended the pause.
    for (const Event::Type type :
         {Event::KEY_PRESS, Event::PAD_PRESS, Event::MOUSE_PRESS, Event::TOUCH_PRESS, Event::BACK}) {
        send(Event::PAD_GONE, 0, 1);
        EXPECT_TRUE(host->paused());
        send(type, type == Event::PAD_PRESS ? int(PAD_X) : type == Event::KEY_PRESS ? int(KEY_F1) : 1, 1);
        EXPECT_FALSE(host->paused()) << type;
    }
}

TEST_F(GameHostTest, ALongMessageIsReadInSeveralLines) {
    for (const auto &[width, height] : {std::pair(640, 480), {800, 600}, {1920, 1080}}) {
        ui.resize(width, height);
        new_host();
        ASSERT_TRUE(host->start(game()));
        ASSERT_TRUE(turns_until([&] { return host->stage().picture.w > 0; }));
        host->show_message(ShellMessages::settings_not_saved("settings.cfg"));
        RecordingCanvas canvas{float(width), float(height)};
        ui.draw(canvas);
        // Glyphs of one line share a bottom edge, so the number of different edges among the white
        // ones is the number of lines. Text is told from other drawing by the font's texture.
        std::set<float> lines;
        for (const RecordingCanvas::Call &call : canvas.calls) {
            if (call.texture != TovaTheme::font()->texture.get()) continue;
            EXPECT_GE(call.to.h, call.from.h * float(TovaTheme::pixel_scale(float(width), float(height))));
            EXPECT_TRUE(call.to.x >= 0 && call.to.right() <= float(width) && call.to.bottom() <= float(height));
            if (call.color == WHITE) lines.insert(call.to.bottom());
        }
        EXPECT_GT(lines.size(), 1u);
    }
}

// Also for a player who likes the picture as the card made it.
TEST_F(GameHostTest, SecretsAreMarkedAndALevelWithoutAnySaysSo) {
    // Written before the hosts of the loop exist; they read the same path when they start.
    Settings settings(host->settings_path);
    for (const char *view : {"native_resolution", "wide_view"}) settings.set_value(view, false);
    ASSERT_TRUE(settings.save());
    for (const auto &[level, hides] : {std::pair(10, true), {1, false}}) {
        new_host();
        ASSERT_TRUE(host->start(game("zuvu1", level)));
        ASSERT_TRUE(turns_until([&] { return host->shown_frame && host->shown_frame->notes.level == level; }));
        // With true it looks for the colour of the marks, with false for any text in the font.
        // Level 10 must show marks and no text, level 1 text and no marks, and neither may show
        // before the cheat is given.
        const auto shows = [&](bool marks) {
            RecordingCanvas canvas(1280, 800);
            ui.draw(canvas);
            return std::ranges::any_of(canvas.calls, [&](const RecordingCanvas::Call &call) {
                const bool text = call.texture == TovaTheme::font()->texture.get();
                return marks ? call.color.r == 255 && call.color.g == 51 && call.color.b == 255 : text;
            });
        };
        EXPECT_FALSE(shows(true) || shows(false));
        host->engine()->give_cheat("reveal_secrets", true);
        EXPECT_TRUE(turns_until([&] { return shows(hides); })) << level;
        EXPECT_FALSE(shows(!hides)) << level;
    }
}

TEST_F(GameHostTest, AWaitingBindingPageGetsTheFullScreenKeyToo) {
    ASSERT_TRUE(host->start(game()));
    OptionPages &options = *host->engine()->options;
    const bool before = options.is_on("fullscreen");
    // The same key switches the full screen when no page is waiting, as another test here shows,
    // so an unchanged option means the page got it.
    host->engine()->controls_capture = Capture::KEYS;
    send(Event::KEY_PRESS, KEY_F1 + 10);
    EXPECT_EQ(options.is_on("fullscreen"), before);
}

// Also a finger that lay there before the level came.
TEST_F(GameHostTest, AFingerOnTheTouchControlsWalksZuvuWhateverKeysDo) {
    // Stays 0 until a frame of the level is shown, which is how the rounds below tell whether the
    // level has come.
    const auto zuvu_x = [&] { return host->shown_frame ? host->shown_frame->notes.zuvu_x : 0; };
    double start = 0;  // where he stands as long as nobody touches
    for (const auto &[key, early] :
         {std::pair(int(KEY_RIGHT), false), {int(KEY_RIGHT), true}, {int('D'), false}, {int('D'), true}}) {
        // Early is before the level is there. On a busy machine that may be over before it is seen: then once more.
        bool in_time = false;
        for (int tries = 0; tries < 50 && !in_time; ++tries) {
            new_host();
            Settings settings(host->settings_path);
            settings.set_value("keys", Json{{"right", {key}}});
            ASSERT_TRUE(settings.save());
            host->force_touch = true;
            ASSERT_TRUE(host->start(game("zuvu1", 1)));
            ASSERT_TRUE(turns_until([&] { return early ? host->shown_frame != nullptr : zuvu_x() > 0; }));
            in_time = !early || zuvu_x() == 0;
        }
        ASSERT_TRUE(in_time);
        // The early rounds can't measure where he stands, since he isn't there yet. They use the
        // value from the late round before them, so the order of the pairs matters.
        if (!early) start = zuvu_x();
        const auto *overlay = dynamic_cast<TouchOverlay *>(host->children().back().get());
        ASSERT_TRUE(overlay && overlay->shown());
        const Rect &pad = overlay->zones.dpad_rect();
        Event event;
        event.type = Event::TOUCH_PRESS;
        // Just inside the right edge at half height, which is the arrow to the right. No release
        // follows: the finger has to stay down until the level is there.
        event.at = {pad.right() - 5, pad.y + pad.h / 2};
        ui.handle(event);
        EXPECT_TRUE(turns_until([&] { return zuvu_x() > start + 1; })) << key << early;
    }
}

TEST_F(GameHostTest, TheTouchControlsMakeRoomForWhateverElseIsUsedNotForAPadThatTrembles) {
    host->force_touch = true;
    ASSERT_TRUE(host->start(game()));
    const Control &overlay = *host->children().back();
    const auto moved = [](int axis, float value) {
        Event event;
        event.type = Event::PAD_MOVE;
        event.axis = axis, event.value = value;
        return event;
    };
    Event pressed, touched, clicked, key, held_key;
    pressed.type = Event::PAD_PRESS;
    touched.type = Event::TOUCH_PRESS;
    touched.at = {640, 400};
    clicked.type = Event::MOUSE_PRESS;
    key.type = held_key.type = Event::KEY_PRESS;
    key.key = held_key.key = KEY_RIGHT;
    held_key.repeat = true;
    const struct {
        const char *what;
        Event event;
        bool shown;
    } steps[] = {
        {"a stick at rest trembles", moved(AXIS_LEFT_X, -0.01f), true},
        {"the stick that does nothing", moved(AXIS_RIGHT_X, 1), true},
        {"a push", moved(AXIS_LEFT_Y, -0.6f), false},
        {"a finger", touched, true},
        {"the stick comes back", moved(AXIS_LEFT_Y, 0.1f), true},
        {"a button", pressed, false},
        {"a finger", touched, true},
        {"a key", key, false},
        {"a finger while it is held", touched, true},
        {"which repeats", held_key, true},
        {"the mouse", clicked, false},
    };
    for (const auto &step : steps) {
        ui.handle(step.event);
        ui.frame(1 / 60.0);
        EXPECT_EQ(overlay.shown(), step.shown) << step.what;
    }
}

TEST_F(GameHostTest, TheTouchControlsAreThereAtOnceForWhoStartedTheGameWithAFinger) {
    for (const Event::Type by : {Event::KEY_PRESS, Event::PAD_PRESS, Event::MOUSE_PRESS, Event::TOUCH_PRESS}) {
        new_host();
        host->force_touch = true;
        // Sent before the start and with no frame after it, so the host has to remember the last
        // kind of input while no game runs.
        send(by);
        ASSERT_TRUE(host->start(game()));
        EXPECT_EQ(host->children().back()->shown(), by == Event::TOUCH_PRESS) << by;
    }
}

TEST_F(GameHostTest, AFingerHoldsNothingThatItDidntSeeAndLetsGoWhenAKeyComes) {
    // A key as the last input makes the game start with the controls hidden. The first touch then
    // only brings them up, and the finger must be lifted and put down again before it holds an
    // arrow.
    send(Event::KEY_PRESS, KEY_ENTER);
    host->force_touch = true;
    ASSERT_TRUE(host->start(game()));
    const auto &overlay = dynamic_cast<TouchOverlay &>(*host->children().back());
    const auto touch = [&](Event::Type type) {
        Event event;
        event.type = type;
        event.at = {227, 676};  // where the arrow to the right is, or will be
        ui.handle(event);
        ui.frame(1 / 60.0);
        return overlay.zones.held(TouchZones::RIGHT);
    };
    EXPECT_FALSE(touch(Event::TOUCH_PRESS));
    EXPECT_FALSE(touch(Event::TOUCH_MOVE)) << "the arrow came under it";
    touch(Event::TOUCH_RELEASE);
    EXPECT_TRUE(touch(Event::TOUCH_PRESS));
    send(Event::KEY_PRESS, KEY_LEFT);
    ui.frame(1 / 60.0);
    EXPECT_FALSE(overlay.zones.held(TouchZones::RIGHT));
    // The finger still lies there, but moving it must not take hold again after a key has made it
    // let go.
    EXPECT_FALSE(touch(Event::TOUCH_MOVE));
}

TEST_F(GameHostTest, OptionsChangedInTheGameHoldForThisGameAtOnce) {
    ASSERT_TRUE(host->start(game()));
    ASSERT_TRUE(reaches(0.5));
    OptionPages &options = *host->engine()->options;
    const bool before = options.is_on("fullscreen");
    tap(KEY_F1 + 10);
    EXPECT_EQ(options.is_on("fullscreen"), !before);
    // The change is stored under the game's id, while the general value that other games use stays
    // as it was.
    EXPECT_EQ(Settings(host->settings_path).get_bool("fullscreen", "zuvu1"), !before);
    EXPECT_EQ(Settings(host->settings_path).get_bool("fullscreen"), before);

    const StagePlace framed = host->stage();
    options.step("pixel_shape", 1);
    ASSERT_TRUE(turns_until([&] { return !(host->stage() == framed); }));
    // The step changes the shape of the pixels to square ones, so a unit is then as wide as it is
    // high, within 0.01.
    EXPECT_NEAR(host->stage().unit.x, host->stage().unit.y, 0.01);
}

TEST_F(GameHostTest, GoesAwayInTheMiddleOfAGame) {
    ASSERT_TRUE(host->start(game("zuvu2")));
    ASSERT_TRUE(reaches(0.5));
    host->close();
    // The host is deleted in this frame while its game still runs. Closing it without stop() must
    // not report an end.
    ui.frame(0);
    EXPECT_EQ(ends, 0);
}

}  // namespace
