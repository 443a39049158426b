#include "platform/system.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <csignal>

#include "base/files.h"
#include "base/folders.h"
#include "tests/platform/test_window.h"
#include "tests/support/programs.h"

TEST(Processes, KnowThemselvesAndTheDead) {
    EXPECT_TRUE(process_running(process_id()));
    EXPECT_EQ(process_program(process_id()), executable_path());
    for (const int64_t nobody : {int64_t(0), int64_t(-1), int64_t(1) << 40}) EXPECT_FALSE(process_running(nobody));
    EXPECT_GT(memory_in_use(), 1u << 20);
}

#ifndef _WIN32
TEST(Programs, GetTheirArgumentsAsTheyAre) {
    const ProgramOutput said = run_and_read({"printf", "%s|", "two words", "$HOME; exit 3", "\"'\\"});
    EXPECT_TRUE(said.ran) << said.error;
    EXPECT_EQ(said.output, "two words|$HOME; exit 3|\"'\\|");
    EXPECT_EQ(run_and_read({"false"}).code, 1);
    EXPECT_EQ(run_and_read({"yes"}, 0.2, 1000).output.size(), 1000u);
}

TEST(Programs, ThatDontEndWellAreTold) {
    const struct {
        std::vector<std::string> program;
        const char *error;
    } cases[] = {
        {{}, "No program was named"},
        {{"no-such-program"}, "no-such-program can't be started: No such file or directory"},
        {{"sleep", "30"}, "sleep took too long"},
        {{"sh", "-c", "exec >&-; sleep 30"}, "sh took too long"},
        {{"sh", "-c", "kill -9 $$"}, "sh crashed"},
    };
    for (const auto &c : cases) {
        const ProgramOutput result = run_and_read(c.program, 0.2);
        EXPECT_FALSE(result.ran);
        EXPECT_EQ(result.error, c.error);
    }
    std::string error;
    EXPECT_FALSE(open_folder("/no/such/folder", &error));
    EXPECT_EQ(error, "There is no folder /no/such/folder");
}

TEST(Terminals, ThatAreClosedCloseTheWindow) {
    Window &window = test_window();
    const auto before = std::signal(SIGHUP, SIG_DFL);  // whoever runs the tests may have said nohup
    heed_hang_up();
    window.poll();
    std::raise(SIGHUP);
    std::raise(SIGPIPE);  // nobody reads the log any more
    const std::vector<Event> events = window.poll();
    EXPECT_TRUE(std::ranges::any_of(events, [](const Event &event) { return event.type == Event::CLOSE; }));
    std::signal(SIGHUP, before);
    EXPECT_EQ(run_and_read({"sh", "-c", "kill -PIPE $$"}).error, "sh crashed") << "what it starts still ends of it";
}
#else
TEST(Programs, EndOrAreEnded) {
    const ProgramOutput said = run_and_read({"cmd", "/c", "echo said&exit 3"});
    EXPECT_TRUE(said.ran) << said.error;
    EXPECT_EQ(said.output + std::to_string(said.code), "said\r\n3");
    EXPECT_EQ(run_and_read({"cmd", "/c", "for /L %i in (1,0,2) do @rem"}, 0.5).error, "cmd took too long");
    EXPECT_EQ(run_and_read({"no-such-program"}).error, "no-such-program can't be started");
}

TEST(Folders, CanBeHidden) {
    const TemporaryFolder folder;
    ASSERT_TRUE(make_folders(folder.path + "/a"));
    EXPECT_FALSE(is_hidden(folder.path + "/a"));
    ASSERT_EQ(run_and_read({"attrib", "+h", shown_path(folder.path + "/a")}).code, 0);
    EXPECT_TRUE(is_hidden(folder.path + "/a"));
}

TEST(Registry, ReadsTextsInAnyLanguage) {
    const std::string key = "HKEY_CURRENT_USER\\Software\\Tovaglider test",
                      text = "D:\\Spiele \u00E4\u00F6\u00FC \u65E5";
    for (const std::string below : {"\\One", "\\\u65E5"})
        ASSERT_EQ(run_and_read({"reg", "add", key + below, "/v", "Path", "/d", text, "/f"}).code, 0);
    EXPECT_EQ(registry_text(key + "\\One", "path"), "D:/Spiele \u00E4\u00F6\u00FC \u65E5");
    EXPECT_EQ(registry_text(key, "path"), "");
    EXPECT_EQ(registry_keys(key), (std::vector<std::string>{"One", "\u65E5"}));
    EXPECT_EQ(registry_keys(key + "\\none").size(), 0u);
    run_and_read({"reg", "delete", key, "/f"});
}
#endif
