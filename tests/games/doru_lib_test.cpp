// The ground floor of the Zuvu 1-3 engine, run inside made-up games.
#include "games/doruvidez/doru_lib.h"

#include "base/files.h"
#include "tests/support/doru_compose.h"
#include "tests/support/doru_game.h"
#include "tests/support/plain_links.h"

namespace doru {

using Game = DoruGame<DoruZuvu1>;

// Counts on the simulated machine's own retrace counter, so the result doesn't depend on how fast
// the test runs.
static double retraces(Game &game, const std::function<void()> &work) {
    const int64_t before = game.vm.vbl_count;
    work();
    return double(game.vm.vbl_count - before);
}

// Puts the view at the top left corner of the level's scroll range. The origin is in units of 4096
// to a tile, and ox and oy are the same place in whole tiles. It is drawn twice after the forced
// refresh, so that both pages hold the level and a later page flip shows nothing old.
static void show_level(DoruMain &engine, int level) {
    engine.ReadLevel(level);
    engine.originx = engine.originxmin, engine.originy = engine.originymin;
    engine.ox = engine.originx >> 12, engine.oy = engine.originy >> 12;
    engine.RF_ForceRefresh();
    for (int page = 0; page < 2; ++page) engine.RF_Clear(), engine.RF_Refresh();
}

TEST(DoruLib, DrawsTheNumbersThatPlayersMet) {
    Game game;
    DoruLib &lib = game.engine;
    const auto draw = [&](int most) {
        std::vector<int> numbers;
        for (int i = 0; i < 5; ++i) numbers.push_back(lib.Rnd(most));
        return numbers;
    };
    // Each start has its own fixed sequence, and Rnd and RndT are started apart from each other.
    // Recorded play and state hashes rest on these numbers, so another order of draws or another
    // start would change them too.
    lib.InitRnd(false);
    EXPECT_EQ(draw(255), (std::vector<int>{30, 115, 132, 201, 79}));
    lib.InitRnd(true);
    EXPECT_EQ(draw(100), (std::vector<int>{14, 99, 58, 57, 47}));
    // A limit of zero has to give zero.
    EXPECT_EQ(lib.Rnd(0), 0);
    lib.InitRndT(false);
    EXPECT_EQ(lib.RndT(), 8);
    lib.InitRndT(true);
    EXPECT_EQ(lib.RndT(), 27);
}

TEST(DoruLib, WindowsOpenOneRetraceAStepAndFadesKeepTheirTime) {
    Game game;
    DoruLib &lib = game.engine;
    game.play([&] {
        // Begins right at a retrace, so that the counts below aren't off by a started one.
        lib.WaitVBL(1);
        // The steps follow the wider side: 28 columns take 14 retraces and 13 columns take 7, half
        // the width rounded up.
        EXPECT_EQ(retraces(game, [&] { lib.ExpWin(28, 9); }), 14);
        EXPECT_EQ(retraces(game, [&] { lib.ExpWin(13, 1); }), 7);
        // Whole numbers: 13 / 2 is 6, so the cursor stands in column 18.
        EXPECT_EQ(lib.sx, 23 - 13 / 2 + 1);
        EXPECT_EQ(retraces(game, [&] { lib.FadeOut(); }), 25);
        constexpr int WHITE = 15;
        bool dark = true;
        // Looks at white's palette register while the fade runs and remembers a single bright
        // moment, which a look after the fade would miss. Fading out from darkness still has to
        // take its 25 retraces.
        game.vm.pace = [&] { dark = dark && game.vm.card.atc[WHITE] == 0; };
        EXPECT_EQ(retraces(game, [&] { lib.FadeOut(); }), 25);
        EXPECT_TRUE(dark) << "what was dark flashed up";
        // The callback refers to a variable of this block, which ends before the machine does.
        game.vm.pace = nullptr;
        EXPECT_EQ(retraces(game, [&] { lib.FadeIn(); }), 17);
    });
}

TEST(DoruLib, TakesKeysAsTheDosGameDid) {
    Game game;
    DoruLib &lib = game.engine;
    // Does what the keyboard's interrupt would do: the scancode stands at port 60h and the handler
    // is called at once, with no machine time passing.
    const auto press = [&](int scancode) { game.vm.port60 = uint8_t(scancode), lib.Int9ISR(); };
    game.play([&] {
        press(DoruLib::KEY_F1);
        // An argument of 1 only looks and gives 0 when there is nothing; 0 waits for a key.
        EXPECT_EQ(lib.NoBiosKey(1), 0) << "a function key has no character";
        // The key comes a second from now, so the next call really has to wait. Its answer has the
        // scancode in the high byte and the character in the low one, and it uses the key up: the
        // look after it finds nothing.
        game.vm.add_key(game.vm.seconds() + 1, DoruLib::KEY_Y);
        EXPECT_EQ(lib.NoBiosKey(0), DoruLib::KEY_Y << 8 | 'y');
        EXPECT_EQ(lib.NoBiosKey(1), 0);
        press(DoruLib::KEY_UP);
        EXPECT_EQ(lib.NoBiosKey(1), DoruLib::KEY_UP << 8 | 1);
        EXPECT_TRUE(lib.keydown[DoruLib::KEY_UP]);
        // Clearing forgets both the held keys and the one waiting to be read. The keyboard repeats
        // the code of a key that is held, so the next press marks it as down again without
        // counting as a new one.
        lib.ClearKeys();
        EXPECT_FALSE(lib.keydown[DoruLib::KEY_UP]);
        press(DoruLib::KEY_UP);
        EXPECT_TRUE(lib.keydown[DoruLib::KEY_UP]) << "it is still held";
        EXPECT_EQ(lib.NoBiosKey(1), 0) << "but nobody pressed it anew";
    });
}

TEST(DoruLib, ReadsControlsFromTheHostsTableOrItsOwnKeys) {
    Game game;
    DoruLib &lib = game.engine;
    lib.LoadCtrls();
    const auto with = [&](std::vector<int> keys) {
        // Writes the key table directly and so passes over the interrupt handler. The table knows
        // no order of pressing: what wins among opposite keys is the one the engine looks at
        // later, not the one named later here.
        lib.ClearKeys();
        for (const int code : keys) lib.keydown[code] = 1;
        const ControlRecord c = lib.ControlPlayer(1);
        return std::tuple(c.dir, c.button1, c.button2);
    };
    EXPECT_EQ(with({72, 80}), std::tuple(int(DoruLib::south), false, false)) << "the later key wins";
    // Left wins over right although 77 comes after 75 in the list.
    EXPECT_EQ(with({75, 77, 29}), std::tuple(int(DoruLib::west), true, false));
    EXPECT_EQ(with({73}), std::tuple(int(DoruLib::northeast), false, false));

    // From here the host's table decides. An action may have several keys, and one of them is
    // enough: 111 is left just as 75 is.
    lib.shell_controls = {{"left", {75, 111}}, {"right", {77}}, {"up", {72}}, {"jump", {29, 98}}, {"fire", {57}}};
    EXPECT_EQ(with({75, 77}), std::tuple(int(DoruLib::nodir), false, false)) << "opposite directions cancel";
    EXPECT_EQ(with({111, 72, 98}), std::tuple(int(DoruLib::northwest), true, false));
    EXPECT_EQ(with({57}), std::tuple(int(DoruLib::nodir), false, false));
    // Fire alone did nothing in the line before; with this switch it presses both buttons at once.
    lib.shell_one_fire = true;
    EXPECT_EQ(with({57}), std::tuple(int(DoruLib::nodir), true, true)) << "fire is both buttons";
}

TEST(DoruLib, KeepsThePlayersControlsUnlessTheirFileIsCutShort) {
    TemporaryFolder folder;
    {
        Game game;
        game.engine.user_files.folder = folder.path + "/saves/zuvu1";
        // Only the fields are set here. The game saves its controls as it ends, and the games
        // below read them back from the file.
        game.play([&] { game.engine.soundmode = 0, game.engine.keyB1 = DoruLib::KEY_A; });
    }
    const std::string path = folder.path + "/saves/zuvu1/CTLPANEL.CK1";
    // A new game for each look, so that nothing can come from memory instead of the file.
    const auto loaded = [&] {
        Game game;
        game.engine.user_files.folder = folder.path + "/saves/zuvu1";
        game.engine.LoadCtrls();
        return std::pair(int(game.engine.soundmode), int(game.engine.keyB1));
    };
    EXPECT_EQ(loaded(), std::pair(0, int(DoruLib::KEY_A)));
    Bytes file = read_file(path).value();
    ASSERT_EQ(file.size(), 44u);
    // Byte 42 holds the key of button 1. It indexes keydown, so a number beyond the table is
    // brought down to 127, and the other settings of the file stay in force.
    file[42] = 255;  // more than the key table holds
    write_file(path, file);
    EXPECT_EQ(loaded(), std::pair(0, 127));
    // With 43 bytes the whole file is refused: even the sound setting, which is still there, goes
    // back to its default of 1.
    file.pop_back();
    write_file(path, file);
    EXPECT_EQ(loaded(), std::pair(1, int(DoruLib::KEY_CTRL)));
}

TEST(DoruLib, PlaysTheSoundOfTheHigherPriority) {
    Game game;
    DoruLib &lib = game.engine;
    game.play([&] {
        // Reading the list of heard sounds empties it, so this drops what the start-up played.
        game.heard();
        auto &sounds = game.data->sounds;
        sounds[1] = {"low", 10, 0, {1000, 0, 2000}}, sounds[2] = {"high", 20, 0, {3000}};
        // Sound 1 starts, 2 takes its place with priority 20 over 10, and the second 1 is dropped.
        // Numbers 0 and 99 play nothing and do no harm.
        for (const int number : {1, 2, 1, 0, 99}) lib.PlaySound(number);
        EXPECT_EQ(game.heard(), (std::vector<int>{1, 2}));
        lib.WaitEndSound();
        const uint32_t before = lib.timecount;
        lib.WaitEndSound();
        EXPECT_EQ(lib.timecount, before + 1) << "nothing played: a single tick";

        game.heard();
        lib.PlaySound(1);
        lib.WaitEndSound();
        std::vector<int> tones;
        // Keeps only changes of the tone. An empty list counts as silence, so a leading 0 is left
        // out, while the 0 at the end shows that the speaker is switched off when the sound is
        // over.
        for (const SoundEvent &event : game.vm.sounds)
            if (event.kind == SoundEvent::SPEAKER && event.value != (tones.empty() ? 0 : tones.back()))
                tones.push_back(event.value);
        EXPECT_EQ(tones, (std::vector<int>{1000, 0, 2000, 0}));
        game.heard();
        lib.soundmode = 0;
        lib.PlaySound(1);
        EXPECT_TRUE(game.heard().empty()) << "silent sounds aren't reported";
    });
}

TEST(DoruLib, TypesNamesWithKeysAndWithArrows) {
    Game game;
    DoruLib &lib = game.engine;
    PlainOptions options;
    const auto type = [&](std::vector<int> keys, int most) {
        // Input returns only after Enter or Esc, so all its keys are queued beforehand, half a
        // second apart.
        double at = game.vm.seconds() + 0.5;
        for (const int key : keys) game.vm.add_key(at, key), at += 0.5;
        std::string text;
        const bool entered = lib.Input(most, text);
        // The key that ended the input would otherwise still be down for the next one.
        lib.ClearKeys();
        return std::pair(entered, text);
    };
    constexpr int A = DoruLib::KEY_A, B = DoruLib::KEY_B, UP = DoruLib::KEY_UP, DOWN = DoruLib::KEY_DOWN,
                  LEFT = DoruLib::KEY_LEFT, RIGHT = DoruLib::KEY_RIGHT, ENTER = DoruLib::KEY_ENTER;
    game.play([&] {
        // The limit is 2, so the third letter is ignored and Backspace removes the B.
        EXPECT_EQ(type({A, B, A, DoruLib::KEY_BACKSPACE, ENTER}, 2), std::pair(true, std::string("A")));
        // Esc answers false, but the text typed so far is still handed back.
        EXPECT_EQ(type({A, DoruLib::KEY_ESC}, 9), std::pair(false, std::string("A")));
        // The arrows need the shell's options; up to here there were none.
        lib.options = &options;
        // Up shows A, then B, and Right keeps it. Down in an empty place shows the question mark,
        // Right keeps that, and another Right adds a blank. The typed A is taken away again by
        // Left.
        EXPECT_EQ(type({UP, UP, RIGHT, DOWN, RIGHT, RIGHT, A, LEFT, ENTER}, 9), std::pair(true, std::string("B? ")));
        EXPECT_EQ(type({A, UP, ENTER}, 9), std::pair(true, std::string("AA"))) << "Enter takes the letter shown";
        EXPECT_EQ(lib.shell_asking, "");
    });
}

// The same frames, once as the card shows them and once from the draw list.
TEST(DoruLib, DrawListAndCardShowTheSamePicture) {
    Game game;
    DoruZuvu1 &engine = game.engine;
    // Without this the engine keeps no draw list and the callback below would have nothing to
    // compare.
    engine.draw_capture = true;
    int compared = 0;
    game.vm.on_display = [&] {
        const FrameNotes notes = engine.frame_notes();
        // Some pictures have no list, such as those of the start-up. They are passed over, which
        // is why the number of compared ones is checked at the end.
        if (!notes.list) return;
        const auto &list = static_cast<const DoruDrawList &>(*notes.list);
        ASSERT_EQ(compose_list(list), game.vm.card.frame_pixels) << "origin " << list.originx << ", " << list.originy;
        ++compared;
    };
    game.play([&] {
        engine.shell_in_level = true;
        engine.FadeIn();
        show_level(engine, 1);
        for (int frame = 0; frame < 120; ++frame) {
            // A pixel is 256 units. The view moves 3 pixels right and 0, 1 or 2 down, so that it
            // stands at many places within a tile, and it stops at the level's edge.
            engine.originx = std::min(engine.originx + 3 * 256, engine.originxmax);
            engine.originy = std::min(engine.originy + 256 * (frame % 3), engine.originymax);
            engine.ox = engine.originx >> 12, engine.oy = engine.originy >> 12;
            engine.RF_Clear();
            // The sprites begin from 20 pixels left of the view to 321 pixels right of its edge,
            // so some are cut at the sides and some are out of sight.
            for (int i = 0; i < 12; ++i)
                engine.RF_PlaceSprite(engine.originx + (i * 31 - 20) * 256,
                                      engine.originy + (i * 19 + frame - 20) * 256, i * 9);
            engine.RF_PlaceTile(engine.originx + 100 * 256, engine.originy + frame * 256, 270);
            engine.RF_Refresh();
        }
        EXPECT_GT(compared, 200);

        // Text over the picture is told beside the list; after a full redraw it is gone.
        engine.CenterWindow(10, 1);
        const FrameNotes notes = engine.frame_notes();
        ASSERT_TRUE(notes.list);
        // The window's border adds a character of 8 pixels on each side: 10 by 1 becomes 12 by 3.
        EXPECT_EQ(notes.overlay_w, 12 * 8);
        EXPECT_EQ(notes.overlay_h, 3 * 8);
        game.vm.on_display = nullptr;
        engine.RF_ForceRefresh();
        for (int page = 0; page < 3; ++page) engine.RF_Clear(), engine.RF_Refresh();
        EXPECT_EQ(engine.frame_notes().overlay_w, 0);
    });
    // An error inside play doesn't reach the test as an exception; it ends the game and leaves its
    // text here.
    EXPECT_EQ(engine.quit_message, "");
}

TEST(DoruLib, BringsBackItsWholeStateAndRefusesAnybodyElses) {
    Game game;
    DoruZuvu1 &engine = game.engine;
    game.play([&] {
        engine.FadeIn();
        show_level(engine, 1);
        // Also puts the name ZivaWalk into the saved bytes, where the last refusal below looks for
        // it.
        engine.objlist[3].think = Fn::ZivaWalk;
        engine.gamestate.score = 4711;
        // Each step depends on something a snapshot could forget, so one missing part makes the
        // second run differ in its hash, its machine time or its picture.
        const auto run = [&] {  // time, random numbers and the map all go on
            for (int frame = 0; frame < 30; ++frame) {
                engine.RF_Clear();
                engine.SETTILE(frame, 3, 0, engine.RndT());
                engine.objlist[3].x += engine.Rnd(500) * engine.tics;
                engine.RF_PlaceSprite(engine.originx + frame * 512, engine.originy + 9999, frame);
                engine.RF_Refresh();
            }
            return std::tuple(engine.state_hash(), engine.vm->now, engine.vm->card.compose());
        };
        const DoruLib::Snapshot start = engine.state_snapshot();
        const auto first = run();
        // The run must have changed the state, or bringing it back would prove nothing.
        EXPECT_NE(engine.state_snapshot().play, start.play);
        ASSERT_TRUE(engine.state_restore(start));
        EXPECT_EQ(engine.state_snapshot().play, start.play);
        EXPECT_TRUE(run() == first);

        const uint64_t now = engine.state_hash();
        DoruGame<DoruZuvu2> other;
        EXPECT_FALSE(engine.restore_play_state(other.engine.play_state_bytes()));
        const auto refuses = [&](const char *what, const std::function<void(Bytes &)> &damage) {
            // A fresh copy each time: every refusal has a single cause.
            Bytes bytes = start.play;
            damage(bytes);
            EXPECT_FALSE(engine.restore_play_state(bytes)) << what;
        };
        refuses("cut short", [](Bytes &b) { b.pop_back(); });
        refuses("too long", [](Bytes &b) { b.push_back(0); });
        // Routines are saved by name. Both names have eight letters, so the length stays right and
        // only the kind of the routine can be the reason for refusing.
        refuses("a routine that isn't an actor's", [](Bytes &b) {
            const std::string from = "ZivaWalk", to = "ArmThink";
            std::copy(to.begin(), to.end(), std::search(b.begin(), b.end(), from.begin(), from.end()));
        });
        EXPECT_EQ(engine.state_hash(), now) << "a refused state changes nothing";
    });
    EXPECT_EQ(engine.quit_message, "");
}

TEST(DoruLib, EndsWhereverItStandsWhenItIsStopped) {
    // Stopped before it starts, during the start-up, and in the middle of play.
    for (const double after : {0.0, 0.2, 1.0}) {
        Game game;
        bool unwound = false;
        game.vm.time_limit = DosMachine::seconds_to_units(after);
        game.vm.on_limit = [&] { game.engine.stop(); };
        if (after == 0) game.engine.stop();
        game.play([&] {
            // Its destructor tells that the stack was unwound. When the stop comes during the
            // start-up, the body never begins and the note is never made.
            struct Note {
                bool &done;
                ~Note() { done = true; }
            } note{unwound};
            while (true) game.engine.RF_Clear();
        });
        EXPECT_EQ(unwound, after > 0.5) << "the start-up takes longer";
        EXPECT_EQ(game.engine.quit_message, "");
        // The timer's handler must not stay behind when the game has ended.
        EXPECT_FALSE(game.vm.int8);
    }
    Game game;
    game.play([&] { game.engine.ReadLevel(55); });
    EXPECT_TRUE(game.engine.quit_message.starts_with("Error loading LEVEL55.CK1: LEVEL55.CK1: cannot open ("));
}

TEST(DoruLib, PlaysARecordedDemoAsItWasPlayed) {
    Game game;
    DoruLib &lib = game.engine;
    game.play([&] {
        lib.level = 7;
        lib.RecordDemo();
        std::vector<int> played, again;
        const auto look = [&](std::vector<int> &into) {
            const ControlRecord c = lib.ControlPlayer(1);
            // Packs direction and buttons into one number: a direction d with button 1 alone gives
            // 4d + 1.
            into.push_back(c.dir * 4 + c.button2 * 2 + c.button1);
        };
        // 0 is the scancode of no key, so the last step records standing still.
        for (const int held : {77, 72, 29, 56, 0}) {  // right, up, both buttons one after the other, nothing
            lib.ClearKeys();
            lib.keydown[held] = 1;
            look(played);
        }
        lib.ClearKeys();
        EXPECT_EQ(lib.demobuffer[0], 7);
        // The keys are cleared before this, so the same controls can only come from the buffer.
        // Its first byte is the level; the moves begin at 1.
        lib.indemo = DoruLib::demoplay;
        lib.demoptr = 1;
        for (size_t i = 0; i < played.size(); ++i) look(again);
        EXPECT_EQ(again, played);
        // Equal lists would prove little if every step gave the same answer.
        EXPECT_NE(played[0], played[1]);
    });
}

TEST(DoruLib, SplitsTheScreenAndShowsMemoryFromAnyPlace) {
    Game game;
    DoruLib &lib = game.engine;
    game.play([&] {
        // The card takes the address in two registers of a byte each; two different bytes show if
        // they are swapped.
        lib.CRTCstart(0x1234);
        EXPECT_EQ(game.vm.card.start_address(), 0x1234);
        lib.EGASplitScreen(120);
        EXPECT_EQ(game.vm.card.split_row(), 120);
    });
}

TEST(DoruLib, DrawsFramesAroundWhatIsThere) {
    Game game;
    game.play([&] {
        DoruLib &lib = game.engine;
        lib.DrawWindow(10, 5, 20, 10);
        const Picture window = game.shown();
        // Wipes the window together with its border and then blanks the inside only, so the border
        // in the last picture can only come from DrawFrame.
        lib.CharBar(10, 5, 20, 10, 0);
        lib.CharBar(11, 6, 19, 9, DoruLib::BLANKCHAR);
        lib.DrawFrame(10, 5, 20, 10, 0);
        EXPECT_EQ(game.shown(), window) << "the window's own border is character set 0";
    });
}

TEST(DoruLib, TellsWhatItsMemoryIsFor) {
    Game game;
    // Even an empty game goes through the start-up, which is when the memory is taken.
    game.play([] {});
    size_t all = 0;
    for (const MemoryUse &use : game.engine.memory_report()) all += use.bytes;
    EXPECT_GT(all, size_t(500) << 10);
    EXPECT_LT(all, size_t(16) << 20);
}

}  // namespace doru
