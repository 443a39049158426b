/*
 * Parses small texts of % directives and checks what VarFile holds afterwards: the values, the
 * order of definition, or the error that stopped it. Most texts come from memory; the include test
 * writes a folder of files first, and the last test damages a good text at random. Success and an
 * empty error have to go together.
 */
#include "sim/var_file.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <random>

#include "base/files.h"

using testing::ElementsAre;

TEST(VarFile, ReadsEveryDirective) {
    VarFile file;
    // A reference takes the value of that moment: SAME gets 31, but LIST gets 7, because FIRST is
    // defined again in between. FIRST still keeps its one early place in int_order. Neighbouring
    // strings join, and in an array a comma separates them. 4294967295 stays as it is for
    // get_int() but becomes -1 in an array. In an action's row a comma is a field of its own.
    const char *text = R"(# an episode
%int FIRST $1F   %int NEGATIVE -0x10 # sixteen below
%int BIG 4294967295 %int SAME @FIRST %int FIRST +7
%string GREETING "a
b" "c\n\"\\d"
%intarray LIST 1, 2 ,@FIRST , 4294967295
%stringarray TEXTS "a" "b", "c"
%function Think CK_Think %function Act CK_Act
%action WALK 12, "a b" $3 # the row ends here
%action RUN = WALK
)";
    ASSERT_TRUE(file.parse(text)) << file.error;
    EXPECT_EQ(file.get_int("FIRST"), 7);
    EXPECT_EQ(file.get_int("SAME"), 31);
    EXPECT_EQ(file.get_int("NEGATIVE"), -16);
    EXPECT_EQ(file.get_int("BIG"), 4294967295);
    EXPECT_EQ(file.get_int("MISSING", 5), 5);
    EXPECT_THAT(file.int_order, ElementsAre("FIRST", "NEGATIVE", "BIG", "SAME"));
    EXPECT_EQ(file.get_string("GREETING"), "a\nbc\n\"\\d");
    EXPECT_THAT(file.int_arrays["LIST"], ElementsAre(1, 2, 7, -1));
    EXPECT_THAT(file.string_arrays["TEXTS"], ElementsAre("ab", "c"));
    EXPECT_EQ(file.functions.at("Think"), "CK_Think");
    EXPECT_THAT(file.function_order, ElementsAre("Think", "Act"));
    EXPECT_EQ(file.number("$3"), 3);
    EXPECT_EQ(file.number("@SAME"), 31);
    for (const char *token : {"@MISSING", "WALK", ""}) EXPECT_EQ(file.number(token), std::nullopt) << token;
    EXPECT_EQ(file.error, "");
    EXPECT_THAT(file.actions["WALK"].fields, ElementsAre("12", ",", "a b", "$3"));
    EXPECT_EQ(file.actions["RUN"].alias, "WALK");
    EXPECT_THAT(file.action_order, ElementsAre("WALK", "RUN"));
}

TEST(VarFile, NamesTheLineOfAFault) {
    const struct {
        const char *text, *error;
    } cases[] = {
        {" # nothing\n\n", ""},
        {"\nFIRST", "episode.txt line 2: expected a %directive, got 'FIRST'"},
        {"%thing A", "episode.txt line 1: unknown directive %thing"},
        {"%int A 12x", "episode.txt line 1: '12x' is not a number"},
        {"%int A $", "episode.txt line 1: '$' is not a number"},
        {"%int B @A\n%int A 1", "episode.txt line 1: @A refers to an integer that is not defined"},
        {"%intarray A 1,\n%int B 1", "episode.txt line 2: '%int' is not a number"},
        {"%string S \"a\\nb\n\"\nwrong", "episode.txt line 3: expected a %directive, got 'wrong'"},
        {"%string S", "episode.txt line 1: expected a quoted string, got ''"},
        {"%action A F1, F2 # end\nF3", "episode.txt line 2: expected a %directive, got 'F3'"},
        {"%include \"gone.txt\"", "episode.txt line 1: cannot include gone.txt"},
    };
    for (const auto &c : cases) {
        VarFile file;
        // An empty expected error stands for a text that parses.
        EXPECT_EQ(file.parse(c.text, "no such folder/episode.txt"), !*c.error) << c.text;
        EXPECT_EQ(file.error, c.error) << c.text;
    }
    VarFile missing;
    EXPECT_FALSE(missing.load("no such folder/episode.txt"));
    EXPECT_THAT(missing.error, testing::StartsWith("episode.txt: cannot open ("));
}

TEST(VarFile, IncludesOnlyItsNeighbours) {
    const TemporaryFolder folder;
    const auto write = [&](const char *name, const char *text) { write_text(join_path(folder.path, name), text); };
    // Names pass both ways through an include: more.txt sees A, and main.txt then sees B, so C is
    // 1.
    write("data/main.txt", "%int A 1\n%include more.txt\n%int C @B");
    write("data/more.txt", "%int B @A");
    write("data/circle.txt", "%include circle.txt");
    write("data/out.txt", "%include ../secret.txt");
    write("data/broken.txt", "%include worse.txt\n%int AFTER 1");
    write("data/worse.txt", "%int X 1\n\n%int Y Z");
    write("secret.txt", "%int SECRET 1");
    const struct {
        const char *name, *error;
    } cases[] = {
        {"main.txt", ""},
        {"circle.txt", "circle.txt line 1: cannot include circle.txt"},
        {"out.txt", "out.txt line 1: cannot include ../secret.txt"},
        {"broken.txt", "worse.txt line 3: 'Z' is not a number"},
    };
    for (const auto &c : cases) {
        VarFile file;
        file.load(join_path(folder.path, std::string("data/") + c.name));
        EXPECT_EQ(file.error, c.error) << c.name;
        EXPECT_EQ(file.get_int("C"), *c.error ? 0 : 1) << c.name;
        // Reading stops at a failed include, so AFTER stays undefined, and the file outside the
        // folder is never taken in.
        EXPECT_EQ(file.get_int("AFTER") + file.get_int("SECRET"), 0) << c.name;
    }
}

TEST(VarFile, SurvivesDamagedTexts) {
    const std::string good =
        "%int A $1F %string B \"x\\ny\" %intarray C 1, @A, -0x3 %action D = E\n%action F 1, \"2\" # c\n";
    std::mt19937 random(testing::UnitTest::GetInstance()->random_seed());  // another one with --gtest_shuffle
    for (int run = 0; run < 20000; ++run) {
        std::string text = good;
        // Changes one to six characters. The escape \0 followed by A is a zero byte and a letter,
        // which brings the choice to fourteen characters.
        for (int i = random() % 6; i >= 0; --i) text[random() % text.size()] = "%@$\"\\,#= \n0x\0A"[random() % 14];
        VarFile file;
        const bool good = file.parse(text);
        EXPECT_EQ(good, file.error.empty()) << text;
    }
}
