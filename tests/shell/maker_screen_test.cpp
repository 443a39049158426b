// The level maker as its players use it: from its button on the main screen to a friend's machine, by keys, pad or touch.
#include "shell/maker/maker_screen.h"

#include <gtest/gtest.h>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "shell/launcher.h"
#include "shell/library/folder_chooser.h"
#include "shell/play/game_host.h"
#include "shell/play/touch_overlay.h"
#include "tests/support/made_up_games.h"
#include "tests/support/pad.h"

namespace {

// The device that go(), choose() and win() act with.
enum Hands { KEYS, PAD, TOUCH };

// Runs the real launcher in a window of its own, with a user folder on a temporary disk. Each test
// drives it by turns: an input is put in, and turn_window() lets the program answer.
class MakerScreenTest : public testing::Test {
protected:
    MakerScreenTest() : ui(window) {
        // EXPECT and not ASSERT, because a constructor can't return early the way ASSERT does.
        EXPECT_TRUE(window.open("test", 1280, 720));
        ui.resize(1280, 720);
        new_player();
    }
    ~MakerScreenTest() override {
        // The launcher gets two turns to go away before the user folder is changed back. The
        // temporary folder is removed only afterwards, with the other members.
        if (launcher) launcher->close();
        turns(2);
        replace_platform_user_dir(home);
    }

    // An empty user folder, and the main screen with games of each family.
    void new_player(bool knows_the_tour = true) {
        if (launcher) launcher->close();
        turns(2);
        // Each player has a folder of their own, user1, user2 and so on, on the same disk. A
        // friend therefore starts with nothing, while the files of the player before can still be
        // copied.
        user = join_path(disk.path, "user" + std::to_string(++players));
        replace_platform_user_dir(user);
        Settings settings;
        // Folder and settings are on the disk before the launcher is made, so that it starts as
        // this player's.
        settings.set_value("maker_tour_done", knows_the_tour);
        EXPECT_TRUE(settings.save());
        launcher = &ui.add<Launcher>();
        launcher->library.make_art = false;
        // A finder without Steam folders and GOG games: what is installed on the machine that runs
        // the tests must not change the list.
        launcher->library.make_finder = [] {
            auto finder = std::make_shared<GameFinder>();
            finder->steam_folders = [] { return std::vector<std::string>(); };
            finder->gog_games = [] { return std::vector<GogGame>(); };
            return finder;
        };
        ui.layout();
        launcher->start();
        // The search has to be over before the made-up games are handed in, or its result could
        // still arrive after them.
        EXPECT_TRUE(turns_until([&] { return !launcher->library.scanning(); }));
        launcher->library.take({made_up_game("zuvu1"), made_up_game("zuvu4"), made_up_game("vadadir")});
        turns(2);
    }
    void turns(int count) {
        for (int i = 0; i < count; ++i) turn_window(window, ui);
    }
    // Turns come before the question, so at least one is taken. It gives false when the time is
    // up; win() uses that with a condition that never holds, simply to let time pass.
    bool turns_until(const std::function<bool()> &happened, double seconds = 60) {
        const int64_t end = clock_usec() + int64_t(seconds * 1e6);
        while (clock_usec() < end) {
            turn_window(window, ui);
            if (happened()) return true;
            sleep_usec(1000);
        }
        return false;
    }

    // ---- A player's hands

    void key(int key, bool ctrl = false, int sign = 0) {
        Event event;
        // Sign is the character the key gives on the player's keyboard, where that matters; 0
        // leaves it out.
        event.key = key, event.ctrl = ctrl, event.sign = sign;
        // Press and release each get a turn, so that the program sees the key down before it comes
        // up.
        for (const Event::Type type : {Event::KEY_PRESS, Event::KEY_RELEASE}) {
            event.type = type;
            window.put(event);
            turns(1);
        }
    }
    // Sends a touch and then the mouse event that goes with it, still marked as coming from a
    // touch. Only for press and release: any other type would be followed by a mouse release.
    void finger(Event::Type type, Point at) {
        Event event;
        event.type = type, event.at = at, event.from_touch = true;
        ui.handle(event);
        event.type = type == Event::TOUCH_PRESS ? Event::MOUSE_PRESS : Event::MOUSE_RELEASE;
        event.button = 1;
        ui.handle(event);
        turns(1);
    }
    void tap(Point at) {
        finger(Event::TOUCH_PRESS, at);
        finger(Event::TOUCH_RELEASE, at);
    }
    void mouse(Event::Type type, Point at) {
        Event event;
        event.type = type, event.at = at, event.button = type == Event::MOUSE_MOVE ? 0 : 1;
        ui.handle(event);
        turns(1);
    }
    // The pointer arrives before it presses, so whatever follows the mouse has already moved
    // there.
    void click(Point at) {
        for (const Event::Type type : {Event::MOUSE_MOVE, Event::MOUSE_PRESS, Event::MOUSE_RELEASE}) mouse(type, at);
    }
    static Point middle(const Rect &box) { return {box.x + box.w / 2, box.y + box.h / 2}; }
    void go(Event::Action way) {
        // Both tables are indexed by the action, so they rely on UP, DOWN, LEFT and RIGHT being 1
        // to 4 in this order. Place 0 is unused.
        static constexpr int KEY[] = {0, KEY_UP, KEY_DOWN, KEY_LEFT, KEY_RIGHT};
        static constexpr int BUTTON[] = {0, PAD_UP, PAD_DOWN, PAD_LEFT, PAD_RIGHT};
        hands == KEYS ? key(KEY[way]) : tap_pad(window, ui, BUTTON[way]);
    }

    static Button *button_in(const Control &page, const std::string &text) {
        // A hidden page hides all that is in it, so its children aren't searched.
        if (!page.shown()) return nullptr;
        auto *button = dynamic_cast<const Button *>(&page);
        // The beginning of the text is enough: "Zuvu 5" finds "Zuvu 5   - not found". With several
        // matches the order of the search decides.
        if (button && button->text().starts_with(text)) return const_cast<Button *>(button);
        Button *found = nullptr;
        // From the last child to the first, so a page added later is searched before those beneath
        // it.
        for (auto child = page.children().rbegin(); !found && child != page.children().rend(); ++child)
            found = button_in(**child, text);
        return found;
    }
    std::string focus_text() {
        const auto *button = dynamic_cast<Button *>(ui.focus());
        return button ? button->text() : "";
    }
    // Finds a button as a player would and presses it.
    void choose(const std::string &text) {
        // While a dialog is open only its buttons count, even if the page below has one with the
        // same text.
        Button *const wanted = button_in(ui.top_layer() ? *ui.top_layer() : ui.root, text);
        ASSERT_TRUE(wanted) << text;
        if (hands == TOUCH) return tap(middle(wanted->box()));
        // Goes as far as it can down, right, up and left, at most 12 steps each way and three
        // times around. This proves that the directions alone lead to the button, not just that it
        // exists.
        for (int round = 0; round < 3 && ui.focus() != wanted; ++round)
            for (const Event::Action way : {Event::DOWN, Event::RIGHT, Event::UP, Event::LEFT})
                for (int step = 0; step < 12 && ui.focus() != wanted; ++step) {
                    const Control *const before = ui.focus();
                    go(way);
                    // The focus stayed where it was: this way has ended, and the next is tried.
                    if (ui.focus() == before) break;
                }
        // A search that failed shows here on which button it got stuck.
        ASSERT_EQ(focus_text(), wanted->text());
        hands == KEYS ? key(KEY_ENTER) : tap_pad(window, ui, PAD_A);
        turns(2);
    }
    void open_maker() {
        choose("Zozu Vudov");
        // Lets go of the screen of an earlier player, so that the check below can't pass with the
        // old one.
        maker = {};
        for (const auto &child : launcher->children())
            if (auto *page = dynamic_cast<MakerScreen *>(child.get()); page && page->shown()) maker = *page;
        ASSERT_TRUE(maker);
        maker->play_speed = 60;
    }
    void open_game(const std::string &id) {
        // An ASSERT inside a helper leaves only that helper. The wrapper makes the caller stop as
        // well, instead of going on without the page it needs.
        ASSERT_NO_FATAL_FAILURE(choose(known_game(id)->short_name));
        ASSERT_TRUE(turns_until([&] { return maker->page() == MakerScreen::LIBRARY; })) << maker->status_text();
    }
    void open_editor(const std::string &id) {
        ASSERT_NO_FATAL_FAILURE(open_maker());
        ASSERT_NO_FATAL_FAILURE(open_game(id));
        // Calls the screen directly. Only the test of the whole way presses the button for it.
        maker->new_level();
        turns(2);
        ASSERT_EQ(maker->page(), MakerScreen::EDITOR);
    }
    // Zuvu walks to the right until the game is over.
    void win() {
        ASSERT_TRUE(maker->host()) << maker->status_text();
        maker->host()->force_touch = hands == TOUCH;
        // Waits until the game shows a frame with Zuvu in it. A direction pressed earlier could be
        // lost before the game listens.
        ASSERT_TRUE(turns_until([&] {
            return !maker->host() || (maker->host()->shown_frame && maker->host()->shown_frame->notes.zuvu_x > 0);
        }));
        Event event;
        event.type = hands == KEYS ? Event::KEY_PRESS : Event::PAD_PRESS;
        event.key = hands == KEYS ? int(KEY_RIGHT) : 0, event.button = hands == PAD ? int(PAD_RIGHT) : 0;
        Point at;
        if (hands == TOUCH) {
            // The overlay is expected to be the last child of the host.
            const auto *overlay = dynamic_cast<TouchOverlay *>(maker->host()->children().back().get());
            ASSERT_TRUE(overlay && overlay->shown());
            const Rect &pad = overlay->zones.dpad_rect();
            event.type = Event::TOUCH_PRESS;
            // Five pixels inside the right edge of the direction pad, at half its height: that is
            // a push to the right.
            event.at = at = {pad.right() - 5, pad.y + pad.h / 2};
            ui.handle(event);
        } else {
            window.put(event);
        }
        const bool over = turns_until([&] { return !maker->host(); });
        // Taken when the game has just closed, with the direction still held. A game started from
        // the library has no editor, and then there is no cursor to watch.
        const LevelCell cursor = maker->editor() ? maker->editor()->view().cursor : NO_CELL;
        event.repeat = true;  // he hasn't let go yet
        // A held key goes on sending repeats, so they are put in for four short waits. Pad and
        // finger send nothing more: they are held because no release has come.
        for (int i = 0; i < 4; ++i) {
            if (hands == KEYS) window.put(event);
            turns_until([] { return false; }, 0.05);
        }
        event.repeat = false;
        if (maker->editor()) {
            // The direction belonged to the game and must not push the cursor in the editor behind
            // it.
            EXPECT_EQ(maker->editor()->view().cursor, cursor);
        }
        event.type = hands == KEYS ? Event::KEY_RELEASE : hands == PAD ? Event::PAD_RELEASE : Event::TOUCH_RELEASE;
        hands == TOUCH ? void(ui.handle(event)) : window.put(event);
        turns(2);
        // Checked only after the release, so that even a failed run leaves no button held down.
        ASSERT_TRUE(over) << "he didn't get out";
    }

    // Set before the constructor's body runs, and so before the first player's folder replaces it.
    const std::string home = platform_user_dir();
    TemporaryFolder disk;
    std::string user;
    int players = 0;
    // Must stay above ui, which is constructed from it and has to be destroyed first.
    Window window;
    Ui ui;
    // Belongs to the tree in ui, and is replaced with each new player.
    Launcher *launcher = nullptr;
    Ref<MakerScreen> maker;
    Hands hands = KEYS;
};

}  // namespace

// A level is built, won, shared, and played by a friend, with one kind of hands only.
TEST_F(MakerScreenTest, ALevelGoesFromTheFirstPartToAFriend) {
    for (const char *id : {"zuvu1", "zuvu4", "vadadir"})
        for (const Hands with : {KEYS, PAD, TOUCH}) {
            SCOPED_TRACE(std::string(id) + " by " + (with == KEYS ? "keys" : with == PAD ? "pad" : "touch"));
            hands = with;
            // An empty library each time, so the level made below is "My level 1" in all nine
            // runs.
            new_player();
            ASSERT_NO_FATAL_FAILURE(open_maker());
            ASSERT_NO_FATAL_FAILURE(open_game(id));
            ASSERT_NO_FATAL_FAILURE(choose("New level"));
            ASSERT_EQ(maker->page(), MakerScreen::EDITOR);

            // Three cells right of the start and six up. Keys and pad walk there step by step,
            // which works only because the cursor of a new level begins at the start.
            const LevelCell start = maker->model().start_at(), there = start + LevelCell{3, -6};
            if (hands == TOUCH) {
                tap(middle(maker->editor()->view()._cell_rect(there)));
            } else {
                for (int i = 0; i < 3; ++i) go(Event::RIGHT);
                for (int i = 0; i < 6; ++i) go(Event::UP);
                hands == KEYS ? key(KEY_ENTER) : tap_pad(window, ui, PAD_A);
            }
            EXPECT_EQ(maker->editor()->view().cursor, there);
            // Something to undo means that the part was really placed.
            EXPECT_TRUE(maker->model().can_undo()) << maker->status_text();

            // KEY_F1 + 4 is F5. Keys save and play by shortcut; the pad opens the menu once to
            // save and again to play; the finger uses the buttons on the page.
            if (hands == KEYS) key('S', true), key(KEY_F1 + 4);
            if (hands == PAD) tap_pad(window, ui, PAD_START), choose("Save"), tap_pad(window, ui, PAD_START);
            if (hands == TOUCH) choose("Save");
            if (hands != KEYS) {
                ASSERT_NO_FATAL_FAILURE(choose(hands == PAD ? "Play from Zuvu" : "Play"));
            }
            ASSERT_NO_FATAL_FAILURE(win());
            EXPECT_TRUE(maker->status_text().starts_with("Cleared!")) << maker->status_text();
            EXPECT_GT(maker->model().trail.size(), 1u);  // a busy machine shows few frames

            if (hands == KEYS) key(KEY_ESCAPE);
            if (hands == PAD) tap_pad(window, ui, PAD_START);
            if (hands == TOUCH) choose("Menu");
            ASSERT_NO_FATAL_FAILURE(choose("Back to your levels"));
            ASSERT_NO_FATAL_FAILURE(choose("My level 1"));
            ASSERT_NO_FATAL_FAILURE(choose("Share"));
            ASSERT_NO_FATAL_FAILURE(choose("Save it here"));
            // The name of the shared file begins with the game, and the blanks of the level's name
            // have become underscores.
            const std::string file = std::string(id) + "_My_level_1.didaruvar";
            const std::string shared = join_path(user, "maker/shared/" + file);
            ASSERT_TRUE(exists(shared)) << maker->status_text();

            // From here on this is the friend. The path in shared was made before and still points
            // into the first player's folder.
            new_player();
            ASSERT_TRUE(copy_file(shared, join_path(user, "maker/inbox/" + file)));
            ASSERT_NO_FATAL_FAILURE(open_maker());
            ASSERT_NO_FATAL_FAILURE(open_game(id));
            // The same file is brought in twice. The second time it must be recognised and not
            // added again.
            for (const char *outcome : {"Brought in 1 shared level.", "Already among your levels: 1."}) {
                ASSERT_NO_FATAL_FAILURE(choose("Bring in shared levels"));
                ASSERT_NO_FATAL_FAILURE(choose("Bring them in"));
                EXPECT_TRUE(maker->status_text().starts_with(outcome)) << maker->status_text();
            }
            ASSERT_NO_FATAL_FAILURE(choose("My level 1"));
            ASSERT_NO_FATAL_FAILURE(choose("Play"));
            ASSERT_NO_FATAL_FAILURE(win());
            EXPECT_TRUE(maker->status_text().starts_with("Cleared!")) << maker->status_text();
            // The library notes the win with the level's fingerprint, which ties it to the level
            // as it was played.
            EXPECT_EQ(MakerLibrary::list(id).front().cleared, maker->model().fingerprint());
        }
}

// Escape, B and the phone's button lead one step back, wherever the player is. Over a level B erases: there it is Start.
TEST_F(MakerScreenTest, BackLeadsOneStepBackFromEverywhere) {
    hands = KEYS;
    ASSERT_NO_FATAL_FAILURE(open_maker());
    ASSERT_NO_FATAL_FAILURE(open_game("zuvu4"));
    const auto editor = [this] { maker->new_level(); };
    // Each state has a way to get there, a check that it was reached, and a check of where one
    // step back leads. For a running game both checks are the same: going back is the game's own
    // affair there and must not close it.
    const struct {
        const char *from;
        std::function<void()> go_there;
        std::function<bool()> is_there, is_back;
    } states[] = {
        {"a dialog", [&] { editor(), maker->open_menu(); }, [&] { return maker->asks(); },
         [&] { return !maker->asks() && maker->page() == MakerScreen::EDITOR; }},
        {"a folder is chosen", [&] { maker->show_library(), maker->bring_in(); },
         [&] { return button_in(ui.root, "Bring them in") != nullptr; },
         [&] { return !ui.top_layer() && maker->page() == MakerScreen::LIBRARY; }},
        {"the editor", editor, [&] { return !maker->asks(); }, [&] { return focus_text() == "Back to editing"; }},
        {"level settings", [&] { editor(), maker->show_slots(); }, [&] { return maker->page() == MakerScreen::SLOTS; },
         [&] { return maker->page() == MakerScreen::EDITOR; }},
        {"levels to remix", [&] { maker->show_remix(); }, [&] { return maker->page() == MakerScreen::REMIX; },
         [&] { return maker->page() == MakerScreen::LIBRARY; }},
        {"the library", [&] { maker->show_library(); }, [&] { return maker->page() == MakerScreen::LIBRARY; },
         [&] { return maker->page() == MakerScreen::GAMES && focus_text().starts_with("Zuvu 4"); }},
        {"a running game", [&] { editor(), maker->play_start(); }, [&] { return maker->host() != nullptr; },
         [&] { return maker->host() != nullptr; }},
        {"games", [&] { maker->show_games(); }, [&] { return maker->page() == MakerScreen::GAMES; },
         [&] { return focus_text() == "Zozu Vudov"; }},
    };
    // Eight states by three ways back make 24 rounds, all with the same launcher, so each round
    // has to clear up what the one before left.
    for (const auto &state : states)
        for (const auto &[by, press] :
             {std::pair<const char *, std::function<void()>>{"key", [&] { key(KEY_ESCAPE); }},
              {"pad",
               [&] {
                   tap_pad(window, ui, maker->page() == MakerScreen::EDITOR && !maker->asks() ? PAD_START : PAD_B);
               }},
              {"phone", [&] {
                   Event event;
                   event.type = Event::BACK;
                   window.put(event);
                   turns(1);
               }}}) {
            SCOPED_TRACE(std::string(state.from) + ", " + by);
            // Going back from the games leaves the maker for the main screen, so it has to be
            // opened again for the next round.
            if (!launcher->children().back()->shown() || focus_text() == "Zozu Vudov") {
                ASSERT_NO_FATAL_FAILURE(open_maker());
            }
            // A round may have ended with the menu open, as the one for the editor does.
            maker->close_dialog();
            state.go_there();
            turns(2);
            ASSERT_TRUE(state.is_there());
            press();
            turns(2);
            EXPECT_TRUE(state.is_back());
            if (maker && maker->host()) {
                // Stopping takes some turns, and the next state can be set up only when the host
                // is gone.
                maker->host()->stop();
                ASSERT_TRUE(turns_until([&] { return !maker->host(); }));
            }
        }
}

TEST_F(MakerScreenTest, KeysAndPadReachAllThatTheToolBarHas) {
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu4"));
    MakerView &view = maker->editor()->view();
    // The tile on plane 1 under the cursor, read anew at each call, so it shows what a step has
    // just done.
    const auto word = [&] { return maker->model().level->get_word(1, view.cursor); };
    const auto kind = [&] { return maker->editor()->palette().shown_category(); };
    view.set_cursor({20, 10});
    const int empty = word();
    // The order matters, as each step starts from what the last one left: "erase" takes away what
    // "use" placed, and "menu away" closes the menu again. The last leaves a game running, which
    // the loop stops.
    const struct {
        const char *what;
        int key, button;
        std::function<bool()> done;
    } steps[] = {
        {"use", KEY_SPACE, PAD_A, [&] { return word() != empty && maker->editor()->recent_parts().size() == 1; }},
        {"erase", KEY_DELETE, PAD_B, [&] { return word() == empty; }},
        {"see all", 'Z', PAD_BACK, [&] { return view.whole_shown(); }},
        {"and close again", 'Z', PAD_BACK, [&] { return !view.whole_shown(); }},
        {"next tool", KEY_TAB, PAD_X, [&] { return view.tool == MakerTool::PICK; }},
        {"a part makes it paint", ']', PAD_RIGHT_SHOULDER,
         [&] { return view.tool == MakerTool::PAINT && view.part == maker->editor()->palette().part(); }},
        {"part before", '[', PAD_LEFT_SHOULDER, [&] { return view.part == maker->editor()->recent_parts().front(); }},
        {"menu", KEY_ESCAPE, PAD_START, [&] { return focus_text() == "Back to editing"; }},
        {"menu away", KEY_ESCAPE, PAD_B, [&] { return !maker->asks(); }},
        {"play here", 'P', PAD_Y, [&] { return maker->host() != nullptr; }},
    };
    // The whole list runs twice, so it has to end as it began: an empty cell, the painting tool,
    // and the same part. That is also why there is still only one recent part when the pad has
    // used it.
    for (const bool by_pad : {false, true}) {
        for (const auto &step : steps) {
            by_pad ? tap_pad(window, ui, step.button) : key(step.key);
            EXPECT_TRUE(step.done()) << step.what << (by_pad ? " by pad: " : ": ") << maker->status_text();
        }
        ASSERT_TRUE(maker->host());
        maker->host()->stop();
        ASSERT_TRUE(turns_until([&] { return !maker->host(); }));
        EXPECT_TRUE(maker->status_text().starts_with("Back from playing: ")) << maker->status_text();
    }

    const auto part = view.part;
    // The sign counts and not the key: this is the key ']' giving '[', so it goes to the part
    // before. The key '\\' giving ']' then goes forward again to where it was.
    key(']', false, '[');  // as on a Japanese keyboard: one place farther
    EXPECT_NE(view.part, part);
    key('\\', false, ']');
    EXPECT_EQ(view.part, part);

    // Undoes a change made in the steps above, so that there is something to redo.
    key('Z', true);
    EXPECT_TRUE(maker->model().can_redo());
    key(KEY_PAGE_DOWN);
    EXPECT_EQ(kind(), 1);
    // A trigger is an axis: pulled to 1 and let go to 0. The whole pull must count once, from
    // category 1 back to 0; counting the release too would go one farther.
    for (const float pull : {1.f, 0.f}) {
        Event event;
        event.type = Event::PAD_MOVE, event.axis = AXIS_LEFT_TRIGGER, event.value = pull;
        window.put(event);
        turns(1);
    }
    EXPECT_EQ(kind(), 0);
    key('1');
    EXPECT_EQ(view.part, maker->editor()->recent_parts().front());
}

// The mouse takes the cursor along, but not on its way to the button.
TEST_F(MakerScreenTest, PlayHereBeginsWhereThePlayerPointed) {
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu4"));
    MakerView &view = maker->editor()->view();
    // The second cell lies six to the right of the first and three higher, far enough that the
    // wrong one can't pass the check of Zuvu's column.
    const LevelCell there = maker->model().start_at() + LevelCell{5, -3}, above = there + LevelCell{6, -3};
    const auto place = [&](LevelCell cell) { return middle(view._cell_rect(cell)); };
    const Point button = middle(button_in(ui.root, "Play here")->box());
    // In the first way the mouse crosses another cell after the click, and the cursor must not
    // follow it. In the last there was no click, so the cell under the mouse is the one that
    // counts.
    const struct {
        const char *by;
        std::function<void()> play;
    } ways[] = {
        {"a click, and the button",
         [&] { click(place(there)), mouse(Event::MOUSE_MOVE, place(above)), click(button); }},
        {"keys",
         [&] {
             view.set_cursor(there - LevelCell{1, 0}), key(KEY_RIGHT), key('P');
         }},
        {"keys, and the button",
         [&] {
             view.set_cursor(there - LevelCell{1, 0}), key(KEY_RIGHT), click(button);
         }},
        {"fingers", [&] { tap(place(there)), tap(button); }},
        {"the mouse over the level, and a key", [&] { mouse(Event::MOUSE_MOVE, place(there)), key('P'); }},
    };
    for (const auto &way : ways) {
        SCOPED_TRACE(way.by);
        // Starts on the wrong cell, so each way has to move the cursor itself. With the picking
        // tool a click paints nothing into the level.
        view.set_cursor(above);
        view.tool = MakerTool::PICK;
        way.play();
        ASSERT_TRUE(maker->host()) << maker->status_text();
        // 0 stands for no frame yet, so the wait below goes on until Zuvu is there.
        const auto column = [&] { return maker->host()->shown_frame ? maker->host()->shown_frame->notes.zuvu_x : 0; };
        ASSERT_TRUE(turns_until([&] { return column() > 0; }));
        // One column of difference is allowed.
        EXPECT_NEAR(column(), there.x, 1);
        maker->host()->stop();
        ASSERT_TRUE(turns_until([&] { return !maker->host(); }));
        // Playing must give the cursor back where it was.
        EXPECT_EQ(view.cursor, there);
    }
}

TEST_F(MakerScreenTest, ALargerWindowShowsMoreOfTheLevelAndLargerParts) {
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu4"));
    const Rect level = maker->editor()->view().box(), parts = maker->editor()->palette().box();
    window.resize(1920, 1080);
    ui.resize(1920, 1080);
    turns(2);
    EXPECT_EQ(maker->style().scale, 3);
    EXPECT_GT(maker->editor()->view().box().w, level.w);
    EXPECT_GT(maker->editor()->palette().box().w, parts.w);
    for (const char *name : {"Tools", "Level", "Side", "Recent", "Play"}) {
        const Rect box = maker->find(name)->box();
        // What a box shares with the window is the whole box only if no part of it sticks out.
        EXPECT_EQ(window.area().meet(box), box) << name;
    }
}

// Leaving the full screen of a large display must not leave its sizes behind.
TEST_F(MakerScreenTest, ASmallerWindowShowsAsMuchAsIfItHadAlwaysBeenSmall) {
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu4"));
    // Measures the panels and then one button of the menu. It leaves the menu open, which the next
    // steps rely on.
    const auto boxes = [this] {
        std::vector<Rect> all;
        for (const char *name : {"Tools", "Level", "Side", "Parts", "Recent", "Play"})
            all.push_back(maker->find(name)->box());
        maker->open_menu();
        turns(2);
        all.push_back(button_in(*ui.top_layer(), "Back to your levels")->box());
        return all;
    };
    const std::vector<Rect> before = boxes();
    // To the large size and back to the first, with the menu open all the time.
    for (const auto &[w, h] : {std::pair{3840, 2160}, {1280, 720}}) {
        window.resize(w, h);
        ui.resize(w, h);
        turns(3);
    }
    // Measured before the menu is closed and opened again: the one that went through both sizes
    // must fit as well, not only a new one.
    const Rect menu = button_in(*ui.top_layer(), "Back to your levels")->box();
    EXPECT_EQ(menu, before.back()) << "an open menu";
    maker->close_dialog();
    turns(2);
    EXPECT_EQ(boxes(), before);
    const Rect cursor = maker->editor()->view()._cell_rect(maker->editor()->view().cursor);
    // The cursor's cell must still be wholly in sight.
    EXPECT_EQ(maker->editor()->view().box().meet(cursor), cursor);
}

TEST_F(MakerScreenTest, TheMenuLeadsDownTheSameWayAtEverySize) {
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu4"));
    for (const auto &[w, h] : {std::pair{640, 480}, {1024, 768}, {1280, 720}, {1600, 900}, {1921, 1080}}) {
        window.resize(w, h);
        ui.resize(w, h);
        maker->open_menu();
        turns(2);
        // Nothing was undone in a new level, so Redo can't be chosen, and Down from the first
        // entry must lead to playing at each size.
        EXPECT_FALSE(button_in(*ui.top_layer(), "Redo")->enabled());
        key(KEY_DOWN);
        EXPECT_EQ(focus_text(), "Play from Zuvu's start") << w << " x " << h;
        maker->close_dialog();
    }
}

TEST_F(MakerScreenTest, EveryKindOfPartsHasItsOwnName) {
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu4"));
    const auto *const kind = dynamic_cast<Label *>(maker->find("Kind"));
    std::vector<std::string> names;
    // Goes once through all categories, starting from the one shown. The label gets its new text
    // from refresh(), so that has to come before the next name is read.
    for (size_t i = 0; i < maker->model().parts->categories.size();
         ++i, maker->editor()->show_kind(1), maker->editor()->refresh())
        names.push_back(kind->text().substr(0, kind->text().rfind(" (")));
    for (const std::string &name : names) EXPECT_EQ(std::ranges::count(names, name), 1) << name;
}

// However many of them a folder has, there is room left for the player's levels.
TEST_F(MakerScreenTest, SharedFilesThatAreDamagedAreTold) {
    ASSERT_NO_FATAL_FAILURE(open_maker());
    ASSERT_NO_FATAL_FAILURE(open_game("zuvu1"));
    const std::string folder = join_path(disk.path, "from friends");
    // A hundred files that name a game but hold no level.
    for (int i = 100; i < 200; ++i)
        write_text(join_path(folder, std::to_string(i) + ".didaruvar"), R"({"game": "zuvu1"})");
    EXPECT_EQ(maker->bring_in_from(folder), 0);
    // A reference, so that at the end it shows what the second call has to say.
    const std::string &told = maker->status_text();
    EXPECT_TRUE(told.find("100.didaruvar: That is not a shared Zozu Vudov level.") != told.npos) << told;
    // Four files are told by name, and the other 96 only as a number.
    EXPECT_TRUE(told.ends_with("And 96 more like these.")) << told;

    const std::string large = join_path(folder, "100.didaruvar");
    // 16 x 1024 x 1024 bytes and one more, so just over the limit.
    write_file(large, Bytes((16u << 20) + 1));
    maker->bring_in_from(folder);
    EXPECT_TRUE(told.find("100.didaruvar: it is larger than") != told.npos) << told;
}

// Who builds a lock is led on to the door, and then to the key.
TEST_F(MakerScreenTest, ALockAsksForWhatBelongsToIt) {
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu4"));
    MakerView &view = maker->editor()->view();
    constexpr int RED_HOLDER = 7, RED_GEM = 57;
    // Looks for the holder by its use and not by a fixed tile number. With several the last one
    // found is taken.
    for (const PartCategory &category : maker->model().parts->tile_categories)
        for (const int tile : category.values)
            if (category.plane == 1 && maker->model().parts->props(tile).use == RED_HOLDER) view.part = {1, tile};
    view.set_cursor({20, 10});
    // Placing the holder does more than paint: the tool changes to LINK, and the holder's cell is
    // kept as the anchor for what comes next.
    key(KEY_ENTER);
    EXPECT_TRUE(maker->status_text().starts_with("Now pick the door this red")) << maker->status_text();
    EXPECT_EQ(view.tool, MakerTool::LINK);
    EXPECT_EQ(view.anchor, (LevelCell{20, 10}));
    const PlacedTiles &door = maker->model().parts->gem_doors.at(0);
    // The door is put in directly through the model. Its cells are given relative to one corner,
    // here {30, 12}.
    for (const PlacedTile &cell : door) maker->model().paint(1, LevelCell{30, 12} + cell.at, cell.tile);
    view.set_cursor({30, 12});
    // With the linking tool this doesn't paint: it names the door for the holder. The gem is then
    // put in the player's hand, both in the view and in the palette.
    key(KEY_ENTER);
    EXPECT_TRUE(maker->status_text().starts_with("Now place the red gem")) << maker->status_text();
    EXPECT_EQ(view.part, (Part{2, RED_GEM}));
    EXPECT_EQ(maker->editor()->palette().part(), view.part);
    view.set_cursor({24, 12});
    key(KEY_ENTER);
    // With the gem placed the set is complete, so nothing more is asked for.
    EXPECT_EQ(maker->status_text().find("Now place"), std::string::npos) << "it is there: " << maker->status_text();
}

// Held buttons paint and erase along the way.
TEST_F(MakerScreenTest, AHeldDirectionGoesOnAndPaintsOnTheWay) {
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu1"));
    maker->editor()->view().set_cursor({20, 10});
    Event event;
    event.type = Event::PAD_PRESS;
    // Both stay pressed: A first, so that painting has begun before the cursor moves.
    for (const int button : {PAD_A, PAD_RIGHT}) event.button = button, window.put(event);
    for (int i = 0; i < 60; ++i) turn_window(window, ui, 1 / 60.0);  // 0.28 s, then a step each 0.06 s
    event.type = Event::PAD_RELEASE;
    for (const int button : {PAD_RIGHT, PAD_A}) event.button = button, window.put(event);
    turns(2);
    const int way = maker->editor()->view().cursor.x - 20;
    // In one second there is a step at once, one after 0.28 s, and up to 0.72 / 0.06 = 12 more, so
    // 13 or 14 depending on rounding.
    EXPECT_NEAR(way, 13, 1);
    MakerModel &model = maker->model();
    const int painted = model.level->get_word(0, 20, 10);
    EXPECT_NE(painted, model.blank(0, {20, 10}));
    // A single undo must take back the whole stroke, from the first cell to the last.
    ASSERT_TRUE(model.undo());
    for (int x = 20; x <= 20 + way; ++x) EXPECT_EQ(model.level->get_word(0, x, 10), model.blank(0, {x, 10})) << x;
}

TEST_F(MakerScreenTest, ALevelIsNamedWithAPad) {
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu1"));
    hands = PAD;
    maker->rename_box("", "Moo");
    turns(2);
    // Up twice gives the letter B, Right goes on to the next place, and Down goes from there
    // backwards to Z. Both are added to the "Moo" the box began with.
    for (const Event::Action way : {Event::UP, Event::UP, Event::RIGHT, Event::DOWN}) go(way);
    tap_pad(window, ui, PAD_A);
    EXPECT_EQ(maker->model().doc_name, "MooBZ");

    maker->rename_box("", "");
    turns(2);
    // An empty name is refused and the level keeps the one it had.
    tap_pad(window, ui, PAD_A);
    EXPECT_EQ(maker->model().doc_name, "MooBZ");
    EXPECT_EQ(maker->status_text(), "A level needs a name.");
}

TEST_F(MakerScreenTest, WhoIsNewIsShownAroundUntilHeHasSeenIt) {
    new_player(false);
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu4"));
    EXPECT_EQ(maker->editor()->tour_step(), 0);
    key(KEY_ESCAPE);  // not now
    EXPECT_EQ(maker->editor()->tour_step(), -1);
    // Putting the tour away isn't the same as having seen it: the next new level begins it again
    // at step 0.
    maker->new_level();
    // Six steps, 0 to 5, and the last has a button of its own. Only that one ends the tour for
    // good.
    for (int step = 0; step < 6; ++step) {
        EXPECT_EQ(maker->editor()->tour_step(), step);
        ASSERT_NO_FATAL_FAILURE(choose(step < 5 ? "Next" : "Let's build!"));
    }
    maker->new_level();
    EXPECT_EQ(maker->editor()->tour_step(), -1);
    // New Settings show what was saved, not just what the screen remembers.
    EXPECT_TRUE(Settings().get_bool("maker_tour_done"));
}

// What keeps a level from being won is told first; what was built is never lost on the way out.
TEST_F(MakerScreenTest, NothingBuiltIsLost) {
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu1"));
    const std::string folder = MakerLibrary::dir_for("zuvu1");
    // A file in the place of the folder makes each attempt to save fail.
    ASSERT_TRUE(write_text(folder, "a file where the folder should be"));
    key(KEY_ESCAPE);
    ASSERT_NO_FATAL_FAILURE(choose("Back to your levels"));
    EXPECT_EQ(maker->page(), MakerScreen::EDITOR);
    EXPECT_TRUE(maker->status_text().starts_with("Not saved: ")) << maker->status_text();
    // may_close() is more than a question: it tries to save first, and says no when that fails.
    // The same call succeeds below once the file is gone, and leaves one level in the library.
    EXPECT_FALSE(launcher->may_close());
    ASSERT_NO_FATAL_FAILURE(choose("Keep building"));

    ASSERT_TRUE(remove_file(folder));
    EXPECT_TRUE(launcher->may_close());
    EXPECT_EQ(MakerLibrary::list("zuvu1").size(), 1u);

    // Puts a tile with use 2 into the level, which gives the maker something to object to before
    // it plays.
    const auto door = maker->model().parts->tile_categories;
    for (const PartCategory &category : door)
        for (const int tile : category.values)
            if (category.plane == 0 && maker->model().parts->props(tile).use == 2)
                maker->model().paint(0, {30, 10}, tile);
    maker->play_start();
    turns(2);
    // The objection comes as a dialog, and no game runs until the player insists.
    ASSERT_FALSE(maker->host());
    ASSERT_NO_FATAL_FAILURE(choose("Play anyway"));
    EXPECT_TRUE(maker->host());
}

TEST_F(MakerScreenTest, ALevelOfTheLibrarySaysWhyItsGameStopped) {
    ASSERT_NO_FATAL_FAILURE(open_editor("zuvu4"));
    ASSERT_TRUE(maker->save());
    maker->leave_editor();
    maker->play_saved(maker->model().path);
    ASSERT_TRUE(maker->host()) << maker->status_text();
    // Reports the end directly, as if the game had stopped with these words. They must reach the
    // player even without an editor.
    maker->host()->finished("Zuvu fell off the world.", {});
    EXPECT_EQ(maker->status_text(), "Back from playing: Zuvu fell off the world.");

    maker->show_remix();
    turns(2);
    EXPECT_TRUE(focus_text().starts_with("1  ")) << "the world map can't be played: " << focus_text();
}

TEST_F(MakerScreenTest, AGameThatIsMissingSaysHowToGetIt) {
    ASSERT_NO_FATAL_FAILURE(open_maker());
    // This game isn't among the three that new_player() hands in, so it is listed as not found.
    ASSERT_NO_FATAL_FAILURE(choose("Zuvu 5"));
    EXPECT_TRUE(maker->asks());
    ASSERT_NO_FATAL_FAILURE(choose("OK"));
    // After the dialog the focus is back on the game that was asked for.
    EXPECT_TRUE(focus_text().starts_with("Zuvu 5   - not found"));
}
