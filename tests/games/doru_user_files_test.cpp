// The player's own files of a Zuvu 1-3 game (saved games, scores, controls) when the disk, the folder or the files are
// bad, or the program is killed while it writes.
#include <random>

#include "base/files.h"
#include "tests/support/doru_player.h"
#include "tests/support/obstacles.h"
#include "tests/support/plain_links.h"

#ifndef _WIN32
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#endif

namespace doru {

using Game = DoruGame<DoruZuvu1>;
static constexpr int SPACE = DoruLib::KEY_SPACE, ENTER = DoruLib::KEY_ENTER;

// The engine's folder has to be set before this is called, because _load_scores() reads the score
// file from it.
static void prepare(DoruZuvu1 &engine) {
    engine._prepare_texts();
    engine._load_scores();
    engine._new_game_state();
    engine.canSave = engine.shell_playing = true;
    engine.ReadLevel(DoruLib::WORLDMAP);
    engine.originx = engine.originy = 5 << 12;
}

#ifndef _WIN32
TEST(DoruUserFiles, ARefusedWriteIsToldAndLeavesTheOldFiles) {
    TemporaryFolder folder;
    const std::vector<std::string> names = {"CTLPANEL.CK1", "SAVED1.CK1", "SCORES.CK1"};
    const auto files = [&] {
        std::vector<Bytes> all;
        // A missing file counts as empty, so the comparisons below also notice a file with content
        // that has vanished.
        for (const std::string &name : names) all.push_back(read_file(folder.path + "/" + name).value_or(Bytes()));
        return all;
    };
    // Saves a game, ends it with a high score and quits. Each of the three says when it fails.
    const auto play = [&](int score, bool fails) {
        // Each call has a new engine, so nothing passes from one play to the next except through
        // the files.
        Game game;
        DoruZuvu1 &engine = game.engine;
        engine.user_files.folder = folder.path;
        game.play([&] {
            prepare(engine);
            DoruPlayer player(game);
            engine.gamestate.score = score;
            player.at("1-9 or ESC:", {DoruLib::KEY_1});
            // The question comes only when slot 1 is in use, which it is not in the first play.
            if (exists(folder.path + "/SAVED1.CK1")) player.at("Overwrite it?:", {DoruLib::KEY_Y});
            player.at(fails ? "The game could not" : "You can continue this game", {SPACE});
            engine.SaveMenu();
            player.at("Enter your name:", {DoruLib::KEY_A, ENTER});
            if (fails) player.at("The scores could not", {SPACE});
            player.at("Zeruile", {SPACE});
            engine.CheckHighScore();
            // The score 1000 gives 0 and the later, odd ones give 1, so the refused plays have a
            // changed setting to write.
            engine.soundmode = int16_t(score % 2);
            player.at("Quit (Y/N)?", {DoruLib::KEY_Y});
            if (fails) player.at("Your controls could", {SPACE});
            engine.AskQuit();
        });
        EXPECT_EQ(engine.quit_message, "");
    };
    play(1000, false);
    const std::vector<Bytes> before = files();
    EXPECT_EQ(before[0].size(), 44u);
    EXPECT_EQ(before[1].size(), GameState::SIZE);
    EXPECT_EQ(before[2].size(), HighScores::SIZE);
    {
        // The disk is full only within this block, so the files are read again after it has ended.
        // The closed folder below works the same way.
        FullDisk full(10);
        play(2001, true);
    }
    EXPECT_EQ(files(), before);
    {
        ReadOnlyFolder closed(folder.path);
        play(3001, true);
    }
    EXPECT_EQ(files(), before);
    // Once writing works again, the files have to change. Otherwise the equal files above could
    // simply mean that nothing was ever written.
    play(4001, false);
    EXPECT_NE(files(), before);
}

// A child writes its score table again and again until it is killed: what it leaves is always one of the whole tables.
TEST(DoruUserFiles, AKillWhileWritingLeavesAWholeFile) {
    TemporaryFolder folder;
    for (int round = 0; round < 20; ++round) {
        const pid_t child = fork();
        if (child == 0) {
            DoruZuvu1 engine;
            const auto data = std::make_shared<DoruData>();
            data->ext = "CK1";
            engine.data = data;
            engine.user_files.folder = folder.path;
            for (int score = 0;; ++score) {
                // All rows get the same score, so a table mixed from two writes, with 41 in some
                // rows and 42 in others, is found out below.
                for (HighScores::Row &row : engine.highscores.rows) row.score = score;
                // _exit() skips the clean-up of the test program that the child has copied. A
                // child that ends this way was not killed by a signal, so WIFSIGNALED below
                // reports the failed write.
                if (!engine.user_files.write("SCORES.CK1", engine.highscores.to_bytes())) _exit(1);
            }
        }
        ASSERT_GT(child, 0);
        while (!exists(folder.path + "/SCORES.CK1")) usleep(1000);
        // The wait grows from 500 microseconds in the first round to 6200 in the last, so that the
        // kill comes at different moments of the writing.
        usleep(useconds_t(500 + round * 300));
        kill(child, SIGKILL);
        int status = 0;
        // Waits until the child is really gone, so nobody is still writing when the table is read.
        waitpid(child, &status, 0);
        EXPECT_TRUE(WIFSIGNALED(status));
        HighScores table;
        ASSERT_TRUE(table.from_bytes(read_file(folder.path + "/SCORES.CK1").value()));
        for (const HighScores::Row &row : table.rows) EXPECT_EQ(row.score, table.rows[0].score);
    }
}
#endif

// Whatever the files hold, the game shows its screens and walks on.
TEST(DoruUserFiles, AnyBytesAreSurvived) {
    TemporaryFolder folder;
    // The fixed seed gives the same files on each run, so a failing round can be repeated.
    std::mt19937 dice(1);
    const auto noise = [&](size_t usual_size) {
        // Seven times in eight the file has its usual size, otherwise 0 to 299 bytes.
        Bytes bytes(dice() % 8 ? usual_size : dice() % 300);
        const int kind = int(dice() % 4);
        // Kind 0 fills signed fields with -1, kind 1 mixes the highest and lowest signed byte, and
        // the other two kinds are plain random.
        for (uint8_t &byte : bytes) byte = uint8_t(kind == 0 ? 255 : kind == 1 ? (dice() % 2 ? 127 : 128) : dice());
        return bytes;
    };
    PlainOptions options;
    for (int round = 0; round < 40; ++round) {
        write_file(folder.path + "/CTLPANEL.CK1", noise(44));
        write_file(folder.path + "/SCORES.CK1", noise(HighScores::SIZE));
        Bytes saved = noise(GameState::SIZE);
        // The rest of the round needs a game that RestoreMenu() accepts, so short noise is filled
        // up with zeros and long noise is cut.
        saved.resize(GameState::SIZE);
        if (saved[51] > 127) saved[51] = 0;  // lives: below 0 the game would be over at once
        write_file(folder.path + "/SAVED1.CK1", saved);
        Game game;
        DoruZuvu1 &engine = game.engine;
        engine.user_files.folder = folder.path;
        if (round % 2) engine.options = &options;
        game.play([&] {
            prepare(engine);
            // The modes 0 to 3 take turns over the rounds. The keyboard is set again afterwards,
            // because the scripted player presses keys.
            engine.playermode[1] = int16_t(round % 4);
            engine.ControlPlayer(1);
            engine.playermode[1] = DoruLib::keyboard;
            DoruPlayer player(game);
            player.at("1-9 or ESC:", {DoruLib::KEY_1});
            ASSERT_TRUE(engine.RestoreMenu());
            engine.DrawScoreScreen();
            engine._start_game();
            engine._visit_map();
            for (int frame = 0; frame < 8; ++frame) {
                engine.RF_Clear();
                // The frame number is also the first value of the control, so 0 to 7 are each
                // tried once, starting wherever the loaded noise has put Zuvu.
                engine.ControlMapZuvu({frame, false, false}, engine.objlist[0]);
                engine.RF_Refresh();
            }
            engine.GivePoints(500);
            player.at("PLEASE PRESS A KEY", {SPACE});
            engine.ShowStatusScreen();
            player.at("Enter your name:", {ENTER});
            engine._enter_score(0, 8, 6);
        });
        EXPECT_EQ(engine.quit_message, "");
    }
}

}  // namespace doru
