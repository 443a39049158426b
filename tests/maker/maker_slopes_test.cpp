/*
 * Draws ramps into small levels and checks the families that are learned from them: the first
 * tile, the rise for each column and what lies over and under. lay() then continues a family to
 * any length asked for. Rows count downwards, so a negative rise goes up to the right.
 */
#include "maker/maker_slopes.h"

#include <gtest/gtest.h>

#include "tests/maker/toy_game.h"

class Slopes : public testing::Test {
protected:
    static constexpr TileTraits RAMP{2, 0, 1, 0};
    const std::shared_ptr<ToyGame> game = std::make_shared<ToyGame>(
        "zuvu4", std::map<char, TileTraits>{
                     {'/', RAMP}, {'1', RAMP}, {'2', RAMP}, {'^', RAMP}, {'\\', RAMP}, {'G', ToyGame::SOLID}});
    const MakerParts parts{game};
    MakerSlopes slopes;

    // The level is gone when this returns, and the tests read the families after that.
    void learn(const std::vector<std::string> &rows) {
        const ZuvuLevel level = game->level(rows);
        slopes.build({&level}, parts);
    }
};

TEST_F(Slopes, AreLearnedFromTwoRampsOfThreeTiles) {
    learn({"...,.......",  //
           "..,/.....,.",  //
           ".,/G....,/.",  //
           ",/GG...,/G.",  //
           "/GGG..,/GG.",  //
           "GGGG../GGG.",  //
           "GGGGGGGGGGG",  //
           "GGGGGGGGGGG"});
    ASSERT_EQ(slopes.families.size(), 1u);
    const SlopeFamily &ramp = slopes.families[0];
    EXPECT_EQ(ramp.runs, 2);
    EXPECT_EQ(ramp.start, '/');
    EXPECT_EQ(ramp.rise, -1);
    EXPECT_EQ(ramp.over.at('/'), ',');
    // The two tiles below each ramp tile, the nearer one first. The lowest one, at row 5, needs
    // both rows of ground at the bottom.
    EXPECT_EQ(ramp.under.at('/'), (std::array<PieceKey, 2>{'G', 'G'}));
    EXPECT_EQ(ramp.fill, 'G');
    EXPECT_EQ(MakerSlopes::lay(ramp, {5, 9}, 3), (PlacedTiles{{{5, 9}, '/'}, {{6, 8}, '/'}, {{7, 7}, '/'}}));
    EXPECT_EQ(ramp.picture.size(), 4u * MakerSlopes::PICTURE);
    EXPECT_EQ(ramp.picture[0], (PicturePiece{{0, 8}, -1 - '/'})) << "its upper end is below the first row";
    EXPECT_EQ(ramp.picture[1], (PicturePiece{{0, 7}, -1 - ','}));
}

TEST_F(Slopes, GentleOnesAlternateTheirTiles) {
    learn({"12.........",  //
           "..12....12.",  //
           "....12....1",  //
           "...........",  //
           "..........."});
    ASSERT_EQ(slopes.families.size(), 1u);
    EXPECT_EQ(slopes.families[0].start, '1');
    // The first ramp goes down 2 rows in 5 steps and the second 1 row in 2 steps, which makes 3
    // rows in 7 steps. The steps of both are added up, not their rises averaged.
    EXPECT_DOUBLE_EQ(slopes.families[0].rise, 3 / 7.0);
    // Tiles 1 and 2 share a row and the next 1 is a row lower, so the fourth tile is a 2 at row 1.
    EXPECT_EQ(MakerSlopes::lay(slopes.families[0], {}, 4).back(), (PlacedTile{{3, 1}, '2'}));
}

TEST_F(Slopes, NeedMoreThanOneRampAndAWayUpOrDown) {
    const std::vector<std::string> none[] = {
        {"..../", ".../.", "../..", "....."},  // one ramp
        {"./../../", "/../../.", "........"},  // of two tiles
        {"^^^.^^^.^^^", "..........."},        // it goes nowhere
    };
    for (const auto &rows : none) {
        learn(rows);
        EXPECT_TRUE(slopes.families.empty()) << rows[0];
    }
}
