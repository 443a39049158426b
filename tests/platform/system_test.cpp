#include "platform/system.h"

#include <gtest/gtest.h>

#include "base/folders.h"

TEST(Processes, KnowThemselvesAndTheDead) {
    EXPECT_TRUE(process_running(process_id()));
    EXPECT_EQ(process_program(process_id()), executable_path());
    for (const int64_t nobody : {int64_t(0), int64_t(-1), int64_t(1) << 40}) EXPECT_FALSE(process_running(nobody));
    EXPECT_GT(memory_in_use(), 1u << 20);
}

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
