// The log, deferred calls and the program's own folders.
#include <gtest/gtest.h>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "base/log.h"
#include "base/main_thread.h"
#include "base/text.h"
#include "tests/releases/releases.h"

TEST(Log, IsWrittenLineByLineAndKeepsEarlierRuns) {
    testing::internal::CaptureStdout();
    for (int run = 1; run <= 7; ++run) {
        start_log();
        log_line(text_format("run %d\nsecond\rline", run));
    }
    const std::string shown = testing::internal::GetCapturedStdout();
    // Seven lines that each end in a line break split into eight pieces, the last one empty. Line
    // breaks inside a message become blanks, otherwise there would be more.
    EXPECT_EQ(split(shown, '\n').size(), 8u) << shown;
    const std::string now = read_text(log_path()).value_or("");
    EXPECT_TRUE(now.ends_with("] run 7 second line\n")) << now;
    EXPECT_EQ(log_path(), platform_user_dir() + "/logs/tovaglider.log");
    const auto files = list_folder(parent_folder(log_path()));
    // After seven runs the current log and four earlier ones are left. The number 1 belongs to the
    // run just before, here run 6.
    ASSERT_EQ(files.size(), 5u);
    EXPECT_TRUE(
        read_text(parent_folder(log_path()) + "/tovaglider.1.log").value_or("").ends_with("run 6 second line\n"));
}

TEST(DeferredCalls, RunInOrderAndLaterOnesWaitForTheNextFrame) {
    std::string order;
    call_deferred([&] {
        order += "a";
        // This call is added while the queue is being run, so it waits for the next run: the first
        // gives "ab", the second adds "c".
        call_deferred([&] { order += "c"; });
    });
    call_deferred([&] { order += "b"; });
    EXPECT_EQ(order, "");
    run_deferred_calls();
    EXPECT_EQ(order, "ab");
    run_deferred_calls();
    EXPECT_EQ(order, "abc");
}

TEST(Folders, OfTheProgramAreFoundFromItsBuild) {
    EXPECT_TRUE(program_data().ends_with(source_path("data"))) << program_data();
    EXPECT_EQ(portable_dir(), "") << "never from a build";
    // Only the beginning is compared, which leaves room for an ending such as .exe.
    EXPECT_TRUE(file_name(executable_path()).starts_with("test_base"));
    for (const std::string &folder : {home_dir(), documents_dir(), downloads_dir(), pictures_dir(), temporary_dir()})
        EXPECT_TRUE(is_folder(folder)) << folder;
}

TEST(Clock, GoesForwardByWhatWasSlept) {
    const int64_t start = clock_usec();
    sleep_usec(2000);
    // A negative time must return at once and not turn into a huge wait.
    sleep_usec(-5);
    // There is no upper bound, because the system may wake a thread later than asked.
    EXPECT_GE(clock_usec() - start, 2000);
}
