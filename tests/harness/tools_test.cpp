// Every tool once, as a newcomer starts it: with the made-up games.
#include "harness/tools.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

#include "base/files.h"
#include "base/folders.h"
#include "base/text.h"
#include "harness/game_window.h"
#include "tests/releases/releases.h"

namespace {

using testing::HasSubstr;
using testing::Not;

// status is what run_program returned. The two streams are kept apart, so a test can demand a
// message on one and its absence from the other.
struct Ran {
    int status;
    std::string output, errors;
};

// The games are written once per process, at the first call, and the static folder object lives
// until the program ends, so the returned reference stays valid. The expectation is repeated at
// each call: if writing failed, each test that asks for the folder fails, not just the first.
const std::string &made_up_games() {
    static const TemporaryFolder games;
    static const bool written = write_releases(games.path);
    EXPECT_TRUE(written);
    return games.path;
}

// "--tool=..." and its options, with blanks between them; OUT is a folder of the test's own.
Ran run(const std::string &line, const std::string &out) {
    // Splitting at blanks means that no option value and no temporary path may hold one.
    std::vector<std::string> words =
        split("tovaglider --sample=" + made_up_games() + " " + replace_all(line, "OUT", out), ' ');
    // run_program takes its arguments as main does, the program's name first. The pointers lead
    // into the strings of words, so words must neither grow nor go away before the call returns.
    std::vector<char *> arguments;
    for (std::string &word : words) arguments.push_back(word.data());
    // Both captures have to end before run returns: googletest allows one capture of a stream at a
    // time, so one left open would break the next run.
    testing::internal::CaptureStdout();
    testing::internal::CaptureStderr();
    const int status = run_program(int(arguments.size()), arguments.data());
    std::string output = testing::internal::GetCapturedStdout();
    return {status, std::move(output), testing::internal::GetCapturedStderr()};
}

// One start of a tool that must succeed. says is a piece of its stdout, not all of it, and an
// empty list of files means that only status and text are checked.
struct ToolRun {
    const char *line, *says;
    std::vector<std::string> files;  // that it writes
};

void try_tools(const std::vector<ToolRun> &runs) {
    for (const auto &[line, says, files] : runs) {
        // A new folder for each run, so a file found here can't be left over from the run before.
        const TemporaryFolder out;
        write_text(join_path(out.path, "empty.json"), R"({"levels": {}})");  // for the tools that read a list
        const Ran ran = run(line, out.path);
        EXPECT_EQ(ran.status, 0) << line << "\n" << ran.errors;
        EXPECT_THAT(ran.output, HasSubstr(says)) << line;
        for (const std::string &file : files) EXPECT_TRUE(exists(join_path(out.path, file))) << line << ": " << file;
    }
}

// secrets_json gets the list without levels that try_tools lays down and so reports 0 levels, yet
// it must still write its file.
TEST(Tools, LookIntoTheMadeUpLevels) {
    try_tools({
        {"--tool=secrets_cells --game=zuvu1 --level=2 --rect=0,0,1,1", "  0|", {}},
        {"--tool=secrets_regions --game=zuvu1 --level=10", "area x ", {}},
        {"--tool=secrets_doru --game=zuvu2 --out=OUT", "level 1: ", {"zuvu2_twins.txt", "zuvu2_level01.txt"}},
        {"--tool=secret_report --game=zuvu5 --levels=1 --out=OUT",
         "zuvu5 1 ",
         {"zuvu5_secrets.json", "zuvu5_map01.png"}},
        {"--tool=secrets_check --game=zuvu6 --misses=1", "hidden items in no entry", {}},
        {"--tool=secrets_json --game=zuvu3 --spec=OUT/empty.json --out=OUT/t.json", "zuvu3: 0 levels", {"t.json"}},
        {"--tool=secrets_dreams --compare --levels=1,2 --out=OUT", "compare e193 vs e100: ", {"vadadir193_map01.txt"}},
        {"--tool=headless --game=vadadir --seconds=3 --frames=OUT/frames --out=OUT",
         "3.0",
         {"hashes.txt", "quit.txt", "frames/frames.bin", "frames/frames.json"}},
    });
}

// The expected names follow from --out: p with a shot at 0.2 becomes p_00.20.png, n.png with two
// frames becomes n_000.png and n_001.png. The folder "new" isn't there beforehand, so reveal_shot
// has to end up with its pictures in a folder that try_tools didn't make.
TEST(Tools, TakePicturesOfRunningGames) {
    try_tools({
        {"--tool=play --game=zuvu2 --level=1 --size=320x200 --shots=0.2 --out=OUT/p", "shot: ", {"p_00.20.png"}},
        {"--tool=native_shot --game=zuvu5 --level=1 --size=320x200 --wait=0.2 --frames=2 --out=OUT/n.png",
         "native view shown: ",
         {"n_000.png", "n_001.png"}},
        {"--tool=dreams_shot --size=320x200 --enters=0 --shots=0 --out=OUT/d.png", "shot: ", {"d_text.png"}},
        {"--tool=reveal_shot --game=vadadir193 --size=320x200 --wait=0.2 --out=OUT/new/r.png",
         "(cheat true)",
         {"new/r_on.png", "new/r_off.png"}},
        {"--tool=perf_shot --size=320x200 --every=0.3 --minutes=0.005", "; by kind {", {}},
        {"--tool=maker_shot --size=640x400 --game=zuvu5 --out=OUT/m.png", "shot: ", {"m_editor.png", "m_remix.png"}},
        {"--tool=shell_shot --size=640x400 --wait=0.1 --keys=down,,up --out=OUT/s.png", "s.png 640x400", {"s.png"}},
    });
}

TEST(Tools, EndSoonAfterTheirWindowWasClosed) {
    const TemporaryFolder out;
    ToolOptions options;
    // Filled by hand, since this test drives a GameWindow itself and doesn't go through run.
    options.values = {{"game_data", made_up_games()}, {"size", "320x200"}};
    GameWindow game;
    ASSERT_TRUE(game.open(options, "320x200"));
    game.use_own_files();
    ASSERT_TRUE(game.start(game_of(options, "zuvu1")));
    Event close;
    close.type = Event::CLOSE;
    // Both closes are put in before hold begins, so it must return early instead of sitting out
    // its 3600.
    for (int impatient = 0; impatient < 2; ++impatient) game.window.put(close);
    game.hold(3600);
    game.shoot(join_path(out.path, "late.png"));
    game.window.put(close);
    // Another close came after the late shot. The end must still report 0, and the empty folder
    // shows that shoot left no picture once the window was closed.
    EXPECT_EQ(game.end(), 0);
    EXPECT_TRUE(list_folder(out.path).empty());
}

TEST(Tools, TakeAGameWhoseProgramHasAnotherName) {
    const TemporaryFolder disk;
    // Names ending in .EXE become START.EXE and the others stay, so the game must be recognised
    // without its usual program name.
    for (const auto &[name, bytes] : made_up_release("zuvu4").files)
        write_file(join_path(disk.path, "zuvu4/" + (name.ends_with(".EXE") ? "START.EXE" : name)), bytes);
    const Ran ran = run("--tool=secrets_cells --game=zuvu4 --level=1 --rect=0,0,1,1 --game_data=" + disk.path, "");
    EXPECT_EQ(ran.status, 0) << ran.errors;
}

#ifndef _WIN32
TEST(Tools, WhoWantsToSeeAWindowIsToldThatThereIsNoDisplay) {
    // The keys are compared as pointers, not as text, which is enough because the map is only
    // walked through and never searched.
    std::map<const char *, std::string> before = {{"SDL_VIDEODRIVER", {}}, {"DISPLAY", {}}, {"WAYLAND_DISPLAY", {}}};
    for (auto &[name, value] : before) {
        value = environment(name);
        set_environment(name, "");
    }
    // The first line names no tool at all. EXPECT instead of ASSERT keeps a mismatch from leaving
    // the test before the variables are put back.
    for (const char *line : {"--size=320x200", "--tool=play --game=zuvu1 --size=320x200", "--tool=gallery"}) {
        const Ran ran = run(line, "");
        EXPECT_EQ(ran.status, 1) << line;
        EXPECT_THAT(ran.errors, HasSubstr("There is no display to open a window on")) << line;
        EXPECT_THAT(ran.output, Not(HasSubstr("graphics driver"))) << line;
    }
    for (const auto &[name, value] : before) set_environment(name, value);
}
#endif

TEST(Tools, SayWhyTheyFailedAndEndWithOne) {
    const TemporaryFolder out;
    // A plain file where two of the cases want a folder, OUT/file/below and OUT/file/s.png. It is
    // also the --spec of the case that lacks --out.
    write_text(join_path(out.path, "file"), "no folder can be here");
    const std::pair<const char *, const char *> cases[] = {
        {"--tool=secrets_cells --game=zuvu9", "load failed: there is no game named \"zuvu9\""},
        {"--tool=secrets_doru --game=zuvu4", "this tool isn't for "},
        {"--tool=secrets_regions --game=zuvu1 --level=99", "level 99: "},
        {"--tool=perf_shot --every=0", "--every wants a number above 0"},
        {"--tool=reveal_shot --game=nothing --size=320x200 --out=OUT/r.png", "could not start: "},
        {"--tool=reveal_shot --game=zuvu4 --level=99 --size=320x200 --wait=0.2 --out=OUT/r.png", "The game ended: "},
        {"--tool=secrets_cells --level=abc", "--level wants a number and got \"abc\""},
        {"--tool=secrets_doru --near=4x --out=OUT/d", "--near wants a number"},
        {"--tool=secrets_json", "needs --spec=FILE"},
        {"--tool=secrets_json --spec=OUT/file", "needs --out=FILE with --sample"},
        {"--tool=secrets_dreams --find=wall --out=OUT/d", "--find wants numbers"},
        {"--tool=secret_report --levels=1,b --out=OUT/d", "--levels wants numbers"},
        {"--tool=shell_shot --size=320x200 --wait=0 --keys=jump --out=OUT/s.png", "no action named \"jump\""},
        {"--tool=secrets_doru --out=OUT/file/below", "could not make the folder"},
        {"--tool=shell_shot --size=320x200 --wait=0 --out=OUT/file/s.png", "/file/s.png: "},
    };
    for (const auto &[line, error] : cases) {
        const Ran ran = run(line, out.path);
        EXPECT_EQ(ran.status, 1) << line;
        EXPECT_THAT(ran.errors, HasSubstr(error)) << line;
    }
    // The cases share one folder, unlike those of try_tools, and the one entry is the file put
    // there at the start. So a bad value such as --near=4x must be refused without leaving OUT/d
    // behind.
    EXPECT_EQ(list_folder(out.path).size(), 1u) << "they wrote something";
}

}  // namespace
