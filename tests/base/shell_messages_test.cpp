// What the player is told ends with what to do next.
#include "base/shell_messages.h"

#include <gtest/gtest.h>

#include "base/files.h"
#include "base/folders.h"
#include "base/text.h"

TEST(ShellMessages, JoinAStatementAndANextStepAndLogTheWhole) {
    testing::internal::CaptureStdout();
    // Blanks and line breaks around both parts are cut off, and the statement gets a full stop. A
    // question or exclamation mark at its end stays and gets none, as the last two checks show.
    EXPECT_EQ(ShellMessages::say(" It broke\n", "\n Start it again. "), "It broke. Start it again.");
    const std::string line = testing::internal::GetCapturedStdout();
    // The time differs in every run, so only the length and the fixed places are compared: the
    // bracket at 0, 19 characters of time with their T at 11, and the closing bracket at 20.
    ASSERT_EQ(line.size(), std::string("[2026-01-01T00:00:00] It broke. Start it again.\n").size()) << line;
    EXPECT_EQ(line[0], '[');
    EXPECT_EQ(line[11], 'T');
    EXPECT_EQ(line.substr(20), "] It broke. Start it again.\n");
    EXPECT_EQ(ShellMessages::say("Really?", "Check it."), "Really? Check it.");
    EXPECT_EQ(ShellMessages::say("Full!", "Check it."), "Full! Check it.");
}

TEST(ShellMessages, AllTellANextStep) {
    using M = ShellMessages;
    // The advice depends on the kind of machine, so every message is checked as on a phone and as
    // on a computer.
    for (const bool phone : {false, true}) {
        pretend_android(phone);
        for (const std::string &text :
             {M::missing("Looks for ZUVU1.EXE."), M::not_run("ZUVU1.EXE", "/games", "It is a demo."),
              M::incomplete("/games", "It is cut."), M::cant_load("Zuvu 1", ""), M::not_ready("Zuvu 4"),
              M::cant_load("Zuvu 4", "Tovaglider's own folder data is missing"),
              M::game_stopped("Zuvu 1", "Out of memory."), M::already_running(),
              M::settings_reset("settings.cfg", "line 1", "settings.cfg.bad"),
              M::settings_unreadable("settings.cfg", "line 1"), M::settings_out_of_reach("settings.cfg", "no drive"),
              M::no_window("There is no display."), M::no_window("The driver fails."),
              M::settings_not_saved("settings.cfg"), M::nothing_to_export(), M::cannot_create("/x"),
              M::no_space("/x", 1)})
            EXPECT_TRUE(M::has_next_step(text)) << text;
    }
    // The pretence holds for the whole process and would otherwise change the texts in later
    // tests.
    pretend_android(false);
    // An instruction further up does not count when another sentence follows it. The word must
    // also match as a whole: "Adding" in the next check is not "Add".
    EXPECT_FALSE(M::has_next_step("Start it again. It will work."));
    EXPECT_FALSE(M::has_next_step("Starting. Adding more."));
    EXPECT_TRUE(M::has_next_step("Add it"));
}

TEST(ShellMessages, NameTheWayOfTheMachine) {
    using M = ShellMessages;
    EXPECT_EQ(
        M::missing("Looks for ZUVU1.EXE v1.31 EGA (Steam)."),
        "Not found. Looks for ZUVU1.EXE v1.31 EGA (Steam). Add its folder with Add a folder, or see How to add games.");
    EXPECT_TRUE(M::nothing_to_export().ends_with(" Add a game's folder with Add a folder first."));
    // The size is shown with one decimal, so 12.34 becomes 12.3. The path goes through shown_path
    // because it may be displayed differently from how it is stored.
    EXPECT_EQ(M::no_space("/media/stick", 12.34),
              "Not enough free space in " + shown_path("/media/stick") +
                  ": the export needs 12.3 MB. Choose another drive, or free some space and try again.");
    pretend_android(true);
    EXPECT_TRUE(M::nothing_to_export().ends_with(" Import a game's folder with Import games first."));
    pretend_android(false);
}

TEST(ShellMessages, BlameTheGamesFilesOnlyForWhatTheyLack) {
    // The cause decides who is blamed. One about Tovaglider's own folder asks for the program's
    // files, and one that names a file of the game, as in the last check, speaks of the game's
    // files.
    const std::string own = ShellMessages::cant_load("Zuvu 4", "Tovaglider's own folder data is missing");
    EXPECT_EQ(own,
              "Zuvu 4 can't start: Tovaglider's own folder data is missing. Put all files that came with Tovaglider "
              "together again; the program alone is not enough.");
    EXPECT_TRUE(ShellMessages::cant_load("Zuvu 4", "EGAHEAD.CK4: too short").starts_with("Zuvu 4's files could not"));
}

TEST(ShellMessages, TellWhetherAGameStoppedByItselfOrWasNotPorted) {
    // The beginning "not ported yet: " selects this wording, and only the name after it is shown,
    // in brackets. Any other cause, such as the bad level below, is quoted whole as the game's own
    // error message.
    const std::string unported = ShellMessages::game_stopped("Zuvu 1", "not ported yet: DemoLoop");
    EXPECT_NE(unported.find("does not have yet (DemoLoop). Start it again"), std::string::npos) << unported;
    EXPECT_NE(unported.find(ShellMessages::log_path()), std::string::npos);
    const std::string own = ShellMessages::game_stopped("Zuvu 1", "Bad level: 3");
    EXPECT_NE(own.find("own error message: Bad level: 3. Start it again"), std::string::npos) << own;
}
