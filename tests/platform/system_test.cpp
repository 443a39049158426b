#include "platform/system.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <csignal>

#include "base/files.h"
#include "base/folders.h"
#include "tests/platform/test_window.h"
#include "tests/support/system_command.h"

TEST(Processes, KnowThemselvesAndTheDead) {
    EXPECT_TRUE(process_running(process_id()));
    EXPECT_EQ(process_program(process_id()), executable_path());
    for (const int64_t nobody : {int64_t(0), int64_t(-1), int64_t(1) << 40}) EXPECT_FALSE(process_running(nobody));
    EXPECT_GT(memory_in_use(), 1u << 20);
}

TEST(Folders, ThatAreNotThereAreNotOpened) {
    std::string error;
    EXPECT_FALSE(open_folder("/no/such/folder", &error));
    EXPECT_EQ(error, "There is no folder /no/such/folder");
}

#ifndef _WIN32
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
    EXPECT_EQ(system_command("kill -PIPE $$"), SIGPIPE) << "what it starts still ends of it";
}
#else
TEST(Folders, CanBeHidden) {
    const TemporaryFolder folder;
    ASSERT_TRUE(make_folders(folder.path + "/a"));
    EXPECT_FALSE(is_hidden(folder.path + "/a"));
    ASSERT_EQ(system_command("attrib +h \"" + shown_path(folder.path + "/a") + "\""), 0);
    EXPECT_TRUE(is_hidden(folder.path + "/a"));
}

TEST(Registry, ReadsTextsInAnyLanguage) {
    const std::string key = "HKEY_CURRENT_USER\\Software\\Tovaglider test",
                      text = "D:\\Spiele \u00E4\u00F6\u00FC \u65E5";
    for (const std::string below : {"\\One", "\\\u65E5"})
        ASSERT_EQ(system_command("reg add \"" + key + below + "\" /v Path /d \"" + text + "\" /f"), 0);
    EXPECT_EQ(registry_text(key + "\\One", "path"), "D:/Spiele \u00E4\u00F6\u00FC \u65E5");
    EXPECT_EQ(registry_text(key, "path"), "");
    EXPECT_EQ(registry_keys(key), (std::vector<std::string>{"One", "\u65E5"}));
    EXPECT_EQ(registry_keys(key + "\\none").size(), 0u);
    system_command("reg delete \"" + key + "\" /f");
}
#endif
