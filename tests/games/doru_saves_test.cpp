// What Zuvu 1-3 write to the player's folder: quicksaves, saved games, scores and controls. Nothing that was there is
// lost, whatever comes between, and nothing that stands in these files can harm the program.
#include <csignal>
#include <cstring>
#include <random>

#include "base/digest.h"
#include "base/files.h"
#include "tests/support/doru_game.h"
#include "tests/support/obstacles.h"
#include "tests/support/plain_links.h"

#ifndef _WIN32
#include <sys/wait.h>
#include <unistd.h>
#endif

namespace doru {

namespace {

using C = DoruConstants;

// A game with the shell's options, from the world map on.
template <class Engine>
struct Player : DoruGame<Engine> {
    using DoruGame<Engine>::engine;
    using DoruGame<Engine>::vm;

    // The engine keeps a pointer to this object's own options, so a player must stay where it was
    // made.
    Player(const std::string &folder, std::set<std::string> options_on) {
        options.on = std::move(options_on);
        engine.options = &options;
        engine.user_files.folder = folder;
    }
    // Keys by seconds after the start; `look` sees the game after each of them has been answered.
    void play(int level, const std::vector<std::pair<double, int>> &keys, double seconds) {
        // The base's play has to be named in full, since this one hides it. The times of the keys
        // count from here, after the machine's start-up. The right arrow is held for a second so
        // that the player gets somewhere; other keys are only tapped.
        DoruGame<Engine>::play([&] {
            engine._prepare_texts();
            engine._new_game_state();
            engine.shell_playing = true;
            for (const auto &[at, key] : keys) vm.add_key(vm.seconds() + at, key, key == C::KEY_RIGHT ? 1.0 : 0.1);
            vm.time_limit = vm.now + DosMachine::seconds_to_units(seconds);
            vm.on_limit = [this] { engine.stop(); };
            // Level 0 stays on the map; another number is entered from WorldMap as soon as that
            // runs. The limit set above is what ends the game.
            engine.shell_warp = level;
            engine.WorldMap();
        });
        EXPECT_EQ(engine.quit_message, "");
    }
    PlainOptions options;
};

constexpr int ANY_KEY = C::KEY_ENTER;

// Its level ends in the very frame in which F9 is pressed.
struct EndsWithF9 : DoruZuvu1 {
    // Runs in each frame of play, so the level is already marked as done when the same frame comes
    // to answer F9. The quicksave has to win over the end of the level.
    void _halo() override {
        if (keydown[KEY_F9]) LevelDone = ex_completed;
    }
};

}  // namespace

TEST(DoruQuicksave, BringsBackTheMomentInItsLevelAndFromElsewhere) {
    TemporaryFolder folder;
    Bytes state;
    {
        Player<EndsWithF9> game(folder.path, {"quicksave"});
        auto &e = game.engine;
        const Obj &zuvu = e.objlist[0];
        int32_t x = 0, farthest = 0;
        // Waits for the quicksave, notes its state and place once, and then changes a thing that
        // must come back, the score, and one that must not, the cheat.
        game.vm.pace = [&] {
            if (!e._quick.level) return;
            if (state.empty()) {
                state = e._quick.state, x = zuvu.x;
                e.gamestate.score = 500, e.cheat_jump = true;
            }
            farthest = std::max(farthest, zuvu.x);
        };
        game.play(1, {{8, C::KEY_F7}, {9, ANY_KEY}, {10, C::KEY_RIGHT}, {12, C::KEY_F9}}, 14);
        // More than a tile of walking lies between saving and loading; otherwise the same x would
        // prove nothing.
        EXPECT_GT(farthest, x + 4096);
        EXPECT_EQ(zuvu.x, x);
        EXPECT_EQ(e.gamestate.score, 0);
        EXPECT_TRUE(e.cheat_jump) << "the shell's cheats stay as they are";
        // The callback refers to variables made after the game, and these are gone before the game
        // is.
        game.vm.pace = nullptr;
    }
    // Another run of the program finds the file, from the map and from another level.
    for (const int level : {0, 2}) {
        Player<DoruZuvu1> game(folder.path, {"quicksave"});
        bool back = false;
        game.vm.pace = [&] {
            // The lives are looked at only once the load has happened: the new game on the map or
            // in level 2 could otherwise answer for it.
            if (!back && game.engine._quickloaded) back = game.engine.gamestate.lives == 4;
        };
        game.play(level, {{8, C::KEY_F9}}, 14);
        EXPECT_TRUE(back);
        EXPECT_EQ(game.engine.shell_level, 1);
        // The bytes went through the file and have to be the very ones the first game held.
        EXPECT_EQ(game.engine._quick.state, state);
        game.vm.pace = nullptr;
    }
    // Not another episode, and not when the player answers no.
    const Bytes file = read_file(folder.path + "/QUICK.CK1").value();
    // The name now fits the second episode but the contents don't, so the refusal has to come from
    // the file itself.
    write_file(folder.path + "/QUICK.CK2", file);
    Player<DoruZuvu2> other(folder.path, {"quicksave"});
    other.play(3, {{8, C::KEY_F9}, {9, ANY_KEY}}, 12);
    EXPECT_EQ(other.engine.shell_level, 3);
    Player<DoruZuvu1> refused(folder.path, {"quicksave", "quicksave_confirm"});
    // Alt is a no, as Ctrl is a yes.
    refused.play(2, {{8, C::KEY_F9}, {9, C::KEY_ALT}}, 12);
    EXPECT_EQ(refused.engine.shell_level, 2);
}

TEST(DoruQuicksave, TellsWhereItWorks) {
    const struct {
        const char *what;
        int level;
        std::set<std::string> on;
        std::vector<std::pair<double, int>> keys;
        const char *said;
        bool saved;
    } cases[] = {
        {"on the map", 0, {"quicksave"}, {{4, C::KEY_F7}}, "Quicksave works in a level", false},
        {"no quicksave yet", 1, {"quicksave"}, {{8, C::KEY_F9}}, "No quicksave yet", false},
        {"it asks", 1, {"quicksave", "quicksave_confirm"}, {{8, C::KEY_F7}}, "Quicksave (Y/N)?", false},
        {"saved", 1, {"quicksave", "quicksave_confirm"}, {{8, C::KEY_F7}, {9, C::KEY_Y}}, "Game quicksaved", true},
        {"Ctrl is a yes too",
         1,
         {"quicksave", "quicksave_confirm"},
         {{8, C::KEY_F7}, {9, C::KEY_CTRL}},
         "Game quicksaved",
         true},
    };
    for (const auto &c : cases) {
        TemporaryFolder folder;
        Player<DoruZuvu1> game(folder.path, c.on);
        game.play(c.level, c.keys, 11);
        // The text is checked by its window: the question has 16 letters, so "Game quicksaved",
        // with 15, still gets a window of 16 and 2 for the border. A longer text widens it.
        const int widest = std::max(16, int(strlen(c.said)));  // an answer covers its question
        EXPECT_EQ(game.engine.window.win_xh - game.engine.window.win_xl, widest + 2) << c.what;
        EXPECT_EQ(file_entry(folder.path + "/QUICK.CK1").has_value(), c.saved) << c.what;
    }
}

// The moment comes back, not the switches: cheats stay as the player set them meanwhile, and no time has passed.
TEST(DoruQuicksave, LeavesTheCheatsAloneAndGoesOnWithoutALeap) {
    // Once the load comes within the saved level, once from level 5.
    for (const int other_level : {0, 5}) {
        TemporaryFolder folder;
        Player<DoruZuvu1> game(folder.path, {"quicksave", "quicksave_confirm"});
        auto &e = game.engine;
        std::optional<double> saved;  // when, and on the game's own clock
        uint32_t saved_at = 0;
        int longest = 0;
        bool changed = false;
        // The machine's clock runs on, but loading sets the game's timecount back. The quicksave
        // is made at about 9 seconds, the cheat and the change of level follow at 12, and the load
        // comes at 25.
        game.vm.pace = [&] {
            const double now = game.vm.seconds();
            if (!saved && e._quick.level) saved = now, saved_at = e.timecount;
            // The exchange stands last, so it is reached only when the time has come, and it lets
            // the change happen once.
            if (saved && now > *saved + 3 && !std::exchange(changed, true)) {
                e.shell_cheat_set("god", true);
                if (other_level) e.shell_warp_to(other_level);
            }
            // True only for the first 30 ticks after the load: much machine time has passed, yet
            // timecount is near its saved value again. The longest frame among them shows a leap.
            if (saved && now > *saved + 15 && e.timecount < saved_at + 30) longest = std::max(longest, e.tics);
        };
        game.play(1, {{8, C::KEY_F7}, {9, C::KEY_Y}, {10, ANY_KEY}, {24, C::KEY_F9}, {25, C::KEY_Y}}, 36);
        EXPECT_EQ(e.shell_level, 1);
        EXPECT_TRUE(e.cheatmode) << "the page says that God mode is on";
        // Some frame must have been seen, or the next line would hold for nothing.
        EXPECT_GT(longest, 0);
        EXPECT_LT(longest, C::MAXTICS);
        game.vm.pace = nullptr;
    }
}

// A file that can't be used is told before the level is left.
TEST(DoruQuicksave, SaysWhyItCannotBeLoaded) {
    TemporaryFolder folder;
    const std::string path = folder.path + "/QUICK.CK1";
    Bytes good;
    {
        Player<DoruZuvu1> game(folder.path, {"quicksave"});
        // Makes a real quicksave; each case below damages a fresh copy of it.
        game.play(1, {{8, C::KEY_F7}, {9, ANY_KEY}}, 10);
        good = read_file(path).value();
    }
    const struct {
        const char *said;
        std::function<void(Bytes &)> change;
    } cases[] = {
        {"Quicksave of another version",
         [](Bytes &file) {  // its state has another version number, and the checksum fits
             // The checksum stands at 10 and covers all from 14 on; the version is 4 bytes
             // further, at 18. The sum is made anew after the change, so that only the version can
             // be refused.
             ++file[8 + 2 + 4 + 4];
             ByteWriter crc;
             crc.u32(crc32_of(ByteView(file).subspan(14)));
             std::ranges::copy(crc.data, file.begin() + 10);
         }},
        {"The quicksave is damaged", [](Bytes &file) { ++file[5000]; }},
        {"The quicksave is damaged", [](Bytes &file) { file.resize(9); }},
        {"The quicksave can't be read", [](Bytes &file) { file.resize(UserFiles::LARGEST + 1); }},
    };
    for (const auto &c : cases) {
        Bytes file = good;
        c.change(file);
        write_file(path, file);
        Player<DoruZuvu1> game(folder.path, {"quicksave"});
        game.play(2, {{8, C::KEY_F9}, {9, ANY_KEY}}, 11);
        // Asks again after the play, for the reason itself; the lines after it check that the
        // player is still in level 2 and that the file was left untouched.
        EXPECT_EQ(game.engine._quick_read(), c.said);
        EXPECT_TRUE(game.engine.shell_in_level);
        EXPECT_EQ(game.engine.shell_level, 2) << c.said;
        EXPECT_EQ(read_file(path), file);
    }
}

#ifndef _WIN32
// A share that stumbles while the game starts: the scores and keys of the player are there again as soon as they can be
// read, and what happened meanwhile is added to them.
TEST(DoruSaves, AFileThatCannotBeReadAtTheStartIsNotLost) {
    TemporaryFolder folder;
    const std::vector<std::string> names = {"SCORES.CK1", "CTLPANEL.CK1"};
    {
        DoruGame<DoruZuvu1> game;
        auto &e = game.engine;
        e.user_files.folder = folder.path;
        e.LoadCtrls();
        e.keyB1 = C::KEY_X;
        EXPECT_TRUE(e.SaveCtrls());
        // The scores run from 9000 down to 3000 in seven rows.
        for (size_t i = 0; i < e.highscores.rows.size(); ++i) e.highscores.rows[i].score = 9000 - 1000 * int(i);
        EXPECT_TRUE(e.user_files.write("SCORES.CK1", e.highscores.to_bytes()));
    }
    DoruGame<DoruZuvu1> game;
    auto &e = game.engine;
    e.user_files.folder = folder.path;
    HighScores::Row row;
    // Less than every score in the file: it must not turn up there.
    row.score = 200;
    {
        // The file can be read again when this block ends.
        const UnreadableFile scores(folder.path + "/SCORES.CK1");
        e._load_scores();
        EXPECT_TRUE(e.scores_unreadable);
        // Saving now would replace the player's scores with a table that never saw them, so
        // nothing may be written.
        EXPECT_FALSE(e._add_score(row));
    }
    {
        const UnreadableFile controls(folder.path + "/CTLPANEL.CK1");
        e.LoadCtrls();
        EXPECT_FALSE(e.SaveCtrls());
    }
    row.score = 8500;
    // The file is read again before the new score goes in. 8500 becomes second, 4000 moves to the
    // last row and 3000 drops out.
    EXPECT_TRUE(e._add_score(row));
    EXPECT_EQ(e.highscores.rows[0].score, 9000);
    EXPECT_EQ(e.highscores.rows[1].score, 8500);
    EXPECT_EQ(e.highscores.rows[6].score, 4000);
    // Only this key was changed here. Button 1 must keep the key from the file, which couldn't be
    // read when the controls were loaded.
    e.keyB2 = C::KEY_Y;
    EXPECT_TRUE(e.SaveCtrls());
    e.LoadCtrls();
    EXPECT_EQ(std::pair(e.keyB1, e.keyB2), std::pair(uint8_t(C::KEY_X), uint8_t(C::KEY_Y)));
}

// Quicksave, saved game, scores, controls: each tells that it couldn't be written, and the old file is whole.
TEST(DoruSaves, AFullDiskAndAClosedFolderLeaveTheOldFiles) {
    TemporaryFolder folder;
    DoruGame<DoruZuvu1> game;
    auto &e = game.engine;
    e.user_files.folder = folder.path;
    e._quick = {1, Bytes(5000, 1)};
    // Goes through all four kinds of file, so each must report its own failure, not only the
    // first.
    const auto write_all = [&](int expected) {
        HighScores::Row row;
        row.score = 1000;
        EXPECT_EQ(e._quick_write(), expected);
        EXPECT_EQ(e._add_score(row), expected);
        EXPECT_EQ(e.SaveCtrls(), expected);
        EXPECT_EQ(e.user_files.write("SAVED1.CK1", e.gamestate.to_bytes()), expected);
    };
    // Takes names as well as contents, so a half-written file left beside the old ones fails the
    // test too. Only the lock file may come and go.
    const auto all = [&] {
        std::map<std::string, Bytes> files;
        for (const FileEntry &entry : list_folder(folder.path))
            if (entry.name != "files.lock") files[entry.name] = read_file(folder.path + "/" + entry.name).value();
        return files;
    };
    write_all(true);
    const auto before = all();
    EXPECT_EQ(before.size(), 4u);
    // What is in memory now differs from the files, so even a partly successful write would show.
    e._quick.state.assign(5000, 2), e.gamestate.score = 7, e.highscores.rows[0].score = 7, e.soundmode = 0;
    {
        const FullDisk full(20);
        write_all(false);
    }
    {
        const ReadOnlyFolder closed(folder.path);
        write_all(false);
    }
    EXPECT_EQ(all(), before);
}
#endif

#if !defined(__SANITIZE_THREAD__) && !defined(_WIN32)
TEST(DoruSaves, AKillWhileSavingLeavesAWholeFile) {
    TemporaryFolder folder;
    DoruGame<DoruZuvu1> game;
    auto &e = game.engine;
    e.user_files.folder = folder.path;
    const std::string saved = folder.path + "/SAVED1.CK1";
    for (int round = 0; round < 12; ++round) {
        // The child writes without end and never returns to the test; only the kill stops it.
        const pid_t child = fork();
        if (child == 0)
            for (uint8_t n = 0;; ++n) {
                // A long state makes it likelier that the kill falls into the middle of a write.
                e._quick = {1, Bytes(300000, n)};
                e.gamestate.score = n;
                e._quick_write();
                e.user_files.write("SAVED1.CK1", e.gamestate.to_bytes());
            }
        while (!file_entry(saved)) usleep(1000);
        // From 3 to 10.7 milliseconds, a little more each round, so that the kills fall at
        // different moments.
        usleep(useconds_t(3000 + round * 700));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        e._quick = {};
        // These bytes are no real state, so they can't be loaded. But the version is only looked
        // at when the checksum fits, so this answer means that the file is complete.
        ASSERT_EQ(e._quick_read(), "Quicksave of another version") << "but whole";
        ASSERT_EQ(read_file(saved)->size(), GameState::SIZE);
    }
}
#endif

// Changed bytes in a quicksave whose checksum fits: refused, or else the game goes on with whatever it says.
TEST(DoruSaves, NoQuicksaveCanHarmTheGame) {
    const char *longer = std::getenv("TOVA_FUZZ");  // rounds
    const int rounds = longer ? std::atoi(longer) : 60;
    std::mt19937 random(4711);
    const auto any = [&](size_t below) { return size_t(random() % below); };
    const auto fuzz = [&](auto game, int level) {
        auto &e = game->engine;
        int taken = 0;
        // Presses and releases Enter in turn, every 10 retraces, so that no message window can
        // hold up the test. The callback keeps its last moment in itself.
        game->vm.pace = [&, last = int64_t(0)]() mutable {  // message windows wait for Enter
            if (game->vm.vbl_count < last + 10) return;
            last = game->vm.vbl_count;
            last / 10 % 2 ? game->vm.key_down_now(C::KEY_ENTER) : game->vm.key_up_now(C::KEY_ENTER);
        };
        game->play([&] {
            e._prepare_texts();
            e._new_game_state();
            e._start_level(level);
            // Works on the bytes of the state directly, past the file and its checksum, so the
            // damage reaches the checks of each field.
            const Bytes good = e.play_state_bytes();
            for (int round = 0; round < rounds; ++round) {
                Bytes bad = good;
                for (size_t changes = 1 + any(6); changes > 0; --changes) {
                    // Three changes in four fall beyond byte 66000, where the actors and other
                    // fields get more of them than an even spread would give.
                    size_t at = any(4) ? 66000 + any(bad.size() - 66000) : any(bad.size());  // beyond the map, mostly
                    // Two in three become a random byte; the others move by one, which more often
                    // stays within what is allowed.
                    bad[at] = any(3) ? uint8_t(random()) : uint8_t(bad[at] + (any(2) ? 1 : -1));
                }
                // A refused state leaves the game as it was, so the next round can begin from
                // there.
                if (!e.restore_play_state(bad)) continue;
                ++taken;
                for (int frame = 0; frame < 12; ++frame) {
                    // Whatever clock the damaged state brings, each frame begins with no time
                    // owed.
                    e.lasttimecount = e.timecount;
                    e.RF_Clear();
                    e.ctrl = e.ControlPlayer(1);
                    // The passes run as in play: actors think, the view follows, contacts are
                    // settled, then all is drawn. Each uses what the passes before it left, so a
                    // bad value has the chance to travel through all of them.
                    e._think_pass();
                    e.ScrollScreen();
                    e._contact_pass();
                    e.ox = e.originx >> 12, e.oy = e.originy >> 12;
                    e._draw_pass();
                    e._halo();
                    e.PlayerCheckTiles();
                    for (int slot = 0; slot < e.pobjcount; ++slot)
                        if (e.pobjlist[slot].type) e.call(e.pobjlist[slot].think, e.pobjlist[slot]);
                    e.RF_Refresh();
                    // A frame may end the level; taken back, the remaining frames are still
                    // played.
                    e.LevelDone = e.ex_nothing;
                }
            }
        });
        // With 60 rounds at least 4 states must have been accepted. If all were refused, no
        // damaged state would have been played.
        EXPECT_GT(taken, rounds / 20);
    };
    fuzz(std::make_unique<DoruGame<DoruZuvu1>>(), 6);
    fuzz(std::make_unique<DoruGame<DoruZuvu2>>(), 4);
    fuzz(std::make_unique<DoruGame<DoruZuvu3>>(), 16);
}

TEST(DoruSaves, NoOtherFileCanHarmTheGame) {
    TemporaryFolder folder;
    std::mt19937 random(1);
    for (int round = 0; round < 40; ++round) {
        for (const char *name : {"QUICK.CK1", "SAVED1.CK1", "SCORES.CK1", "CTLPANEL.CK1"}) {
            // Some lengths are those of real files, such as 44 for the controls and 203 for the
            // scores, so that junk also gets past the check of the length and is read field by
            // field.
            const size_t sizes[] = {0, 1, 44, 92, 203, 204, 5000};
            Bytes junk(sizes[random() % 7]);
            for (uint8_t &byte : junk) byte = uint8_t(random());
            write_file(folder.path + "/" + name, junk);
        }
        Player<DoruZuvu1> game(folder.path, {"quicksave"});
        auto &e = game.engine;
        e._load_scores();
        e._quick_read();
        // Random bytes must never pass for a quicksave.
        EXPECT_EQ(e._quick.level, 0);
        game.vm.add_key(5, C::KEY_1);
        game.vm.add_key(6, C::KEY_ENTER);
        game.vm.add_key(7, C::KEY_ESC);
        game.vm.time_limit = DosMachine::seconds_to_units(14);
        game.vm.on_limit = [&] { e.stop(); };
        // The player's own play hides the base's, which takes a function; the cast reaches it.
        // Here the title, the scores and the menu for saved games have to cope with the junk.
        static_cast<DoruGame<DoruZuvu1> &>(game).play([&] {
            e.LoadCtrls();
            e._prepare_texts();
            e.ReadLevel(C::TITLEMAP);
            e.DrawScoreScreen();
            e.ExpWin(20, 3);
            // If the junk was taken for a saved game, the map has to run with it.
            if (e.RestoreMenu()) e.WorldMap();
        });
        EXPECT_EQ(e.quit_message, "");
    }
}

}  // namespace doru
