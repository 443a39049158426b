// Saved games and high scores in the DOS games' own bytes.
#include "games/doruvidez/doru_records.h"

#include <gtest/gtest.h>

#include "games/doruvidez/doru_names.h"

namespace doru {

TEST(DoruRecords, GameStateKeepsItsPlacesInTheFile) {
    GameState game;
    // Every field set here differs from its default, so that a field written to the wrong place
    // shows. The numbers in the table are byte offsets of 16-bit words, low byte first.
    game.gotVacuum = game.gotBattery = game.keys[3] = game.leveldone[0] = true;
    game.lives = -1, game.ammo = 300, game.score = -1, game.worldoriginy = 0x12345678, game.citySaved[7] = 1;
    game.spare = 77;
    const Bytes bytes = game.to_bytes();
    ASSERT_EQ(bytes.size(), GameState::SIZE);
    const struct {
        int at, word;
    } places[] = {{0, 0},    {2, 1},       {8, 1},       {16, 1},      {18, 1}, {50, 0xFFFF},
                  {52, 300}, {54, 0xFFFF}, {56, 0xFFFF}, {70, 0x5678}, {88, 1}, {90, 77}};
    for (const auto &place : places) EXPECT_EQ(word_at(bytes, place.at), place.word) << place.at;
    GameState back;
    ASSERT_TRUE(back.from_bytes(bytes));
    EXPECT_EQ(back.score, -1);
    EXPECT_EQ(back.to_bytes(), bytes);
    // The last word begins at 90, so 91 bytes cut it in two.
    EXPECT_FALSE(back.from_bytes(ByteView(bytes).first(91)));
}

TEST(DoruRecords, HighScoresReadWhatTheDosGameWrote) {
    HighScores table;
    // The file goes by columns, not rows: seven scores of 4 bytes, then columns of seven words,
    // then the names from 112 on.
    table.rows[0] = {123456, 1, 0, 0, 1, 8, 5, "TWELVELETTER"};
    table.rows[6].name = "THIRTEENCHARS";
    const Bytes bytes = table.to_bytes();
    ASSERT_EQ(bytes.size(), HighScores::SIZE);
    EXPECT_EQ(word_at(bytes, 28), 1);  // joystick
    EXPECT_EQ(word_at(bytes, 70), 1);  // vacuum
    EXPECT_EQ(word_at(bytes, 84), 8);  // cities
    EXPECT_EQ(bytes[112 + 12], 0);
    HighScores back;
    // A name has 13 bytes, and 112 + 7 * 13 is 203: that much must be there. A name of 13 letters
    // fills its place without a closing zero.
    ASSERT_TRUE(back.from_bytes(ByteView(bytes).first(203)));
    EXPECT_EQ(back.rows[0].name, "TWELVELETTER");
    EXPECT_EQ(back.rows[6].name, "THIRTEENCHARS");
    EXPECT_EQ(back.rows[0].score, 123456);
    EXPECT_FALSE(back.from_bytes(ByteView(bytes).first(202)));
}

TEST(DoruRecords, NamesHaveTheirNumbersInEachEpisode) {
    EXPECT_EQ(doru_names(1).S.MARKSPR, 118);
    EXPECT_EQ(doru_names(2).S.MAPZUVUD1SPR, 36);
    EXPECT_EQ(doru_names(3).S.MAPZUVUD1SPR, 35);
    // A picture that the episode doesn't have gets -1.
    EXPECT_EQ(doru_names(3).S.ZIVASTAND1SPR, -1);
    EXPECT_EQ(doru_names(2).SND.EARTHPOWSND, 42);
    EXPECT_EQ(doru_names(3).P.ONEMOMENPIC, 10);
    EXPECT_EQ(doru_names(1).SOUND_NAMES.front(), "WLDWALKSND");
    EXPECT_EQ(fn_by_name("ZuvuWalk"), Fn::ZuvuWalk);
    EXPECT_FALSE(fn_by_name("zuvuwalk"));
}

}  // namespace doru
