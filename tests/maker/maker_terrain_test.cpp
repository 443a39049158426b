/*
 * Learns styles of ground from blocks drawn within a frame and checks which piece a style gives
 * for a shape. A shape is a sum of bits for the eight neighbours, sides first and then corners.
 * learn() hands the levels and the game's parts to build(), and the tests then read terrain.styles
 * and the map from pieces to styles. The last two tests need no build, since they compute shapes
 * directly.
 */
#include "maker/maker_terrain.h"

#include <gtest/gtest.h>

#include "tests/maker/toy_game.h"

static constexpr TileTraits SOLID = ToyGame::SOLID;
static const std::map<char, TileTraits> GROUND = {{'T', SOLID}, {'F', SOLID}, {'G', SOLID}, {'R', SOLID}};

// A block of ground within a frame: a row of tops over a filling.
static std::vector<std::string> block(int width, int height, const std::string &filling = "F", char top = 'T') {
    const std::string air = "R" + std::string(size_t(width) + 2, '.') + "R", frame(size_t(width) + 4, 'R');
    std::vector<std::string> rows = {frame, air};
    for (int y = 0; y < height; ++y) {
        std::string row = "R.";
        // The filling repeats from the block's left edge, which is column 2 of the level. With
        // "FG", even columns of the level are F and odd ones G.
        for (int x = 0; x < width; ++x) row += y == 0 ? top : filling[size_t(x) % filling.size()];
        rows.push_back(row + ".R");
    }
    rows.insert(rows.end(), {air, frame});
    return rows;
}

class Terrain : public testing::Test {
protected:
    MakerTerrain terrain;
    void learn(const ToyGame &game, const std::vector<ZuvuLevel> &levels) {
        // The game is copied here, so a change to its pictures has no effect until learn() is
        // called again.
        const MakerParts parts(std::make_shared<ToyGame>(game));
        std::vector<const ZuvuLevel *> all;
        for (const ZuvuLevel &level : levels) all.push_back(&level);
        terrain.build(all, parts);
    }
    static constexpr int UP = 1, RIGHT = 2, DOWN = 4, LEFT = 8;
};

TEST_F(Terrain, AStyleKnowsWhichPieceFitsWhere) {
    const ToyGame game("zuvu1", GROUND);
    learn(game, {game.level(block(12, 8, "FG"))});
    ASSERT_EQ(terrain.styles.size(), 1u);
    const GroundStyle &style = terrain.styles[0];
    EXPECT_EQ(style.cells, 96);
    EXPECT_EQ(style.period, (LevelCell{2, 1}));
    EXPECT_EQ(terrain.piece(style, MakerTerrain::TOP, {7, 3}), 'T');
    EXPECT_EQ(terrain.piece(style, MakerTerrain::INSIDE, {2, 3}), 'F');
    EXPECT_EQ(terrain.piece(style, MakerTerrain::INSIDE, {-1, 3}), 'G') << "the filling alternates in the level's grid";
    // No cell of the block has four sides without corners, so the nearest shape must do. The
    // inside shares all four sides with it, while a top lacks the upper one.
    EXPECT_NE(terrain.piece(style, UP + RIGHT + DOWN + LEFT), 'T') << "sides count more than corners";
    EXPECT_EQ(terrain.style_of, (std::map<PieceKey, int>{{'T', 0}, {'F', 0}, {'G', 0}})) << "not what frames the level";

    ASSERT_EQ(style.picture.size(), 22u);
    EXPECT_EQ(style.picture[0], (PicturePiece{{2, 0}, 'T'}));
    // Row 0 holds four pieces from column 2 on, so the fifth one starts row 1 at the left.
    EXPECT_EQ(style.picture[4], (PicturePiece{{0, 1}, 'T'})) << "the lower step";
    EXPECT_EQ(style.picture[7], (PicturePiece{{3, 1}, 'G'}));
}

// 12 by 5 is just 60 cells, 59 and 55 are too few. 60 by 2 has 120 cells, but none with ground on
// all sides; with three rows the middle one has some.
TEST_F(Terrain, NeedsSixtyCellsAndAnInside) {
    const ToyGame game("zuvu1", GROUND);
    const struct {
        int width, height;
        size_t styles;
    } cases[] = {{12, 5, 1}, {59, 1, 0}, {11, 5, 0}, {60, 2, 0}, {20, 3, 1}};
    for (const auto &[width, height, styles] : cases) {
        learn(game, {game.level(block(width, height))});
        EXPECT_EQ(terrain.styles.size(), styles) << width << " x " << height;
    }
}

TEST_F(Terrain, WhatLooksTheSameIsOneStyle) {
    ToyGame game("zuvu4", GROUND);
    const auto level = [&](char behind) {
        const std::vector<std::string> rows = block(12, 8);
        // The second plane is filled with one tile, so the same ground stands before a different
        // background in each level.
        return game.level(rows, std::vector<std::string>(rows.size(), std::string(rows[0].size(), behind)));
    };
    const std::vector<ZuvuLevel> levels = {level('a'), level('b')};
    learn(game, levels);
    EXPECT_EQ(terrain.styles.size(), 2u) << "nothing is known of the pictures, so they may be seen through";

    ImageRecord opaque;
    opaque.w = opaque.h = 16, opaque.pixels = opaque.cover = Bytes(256, 1);
    game.pictures = {{'T', opaque}, {'F', opaque}};
    learn(game, levels);
    ASSERT_EQ(terrain.styles.size(), 1u);
    EXPECT_EQ(terrain.style_of.at(piece_of('b', 'F')), 0);
    // One clear pixel in one tile is enough to let the background show, which splits the style
    // again.
    game.pictures['T'].cover[7] = 0;  // grass
    learn(game, levels);
    EXPECT_EQ(terrain.styles.size(), 2u);
}

TEST_F(Terrain, ACornerIsGroundOnlyWithBothItsSides) {
    const ToyGame game("zuvu1", GROUND);
    const ZuvuLevel level = game.level({"F.F", ".FF", "FFF"});
    const auto is_ground = [&](LevelCell cell) { return level.get_word(0, cell) != 0; };
    // The upper right and lower left cells are ground too, but the sides above and to the left are
    // air, so their corners don't count. 32 is the corner between right and down.
    EXPECT_EQ(MakerTerrain::shape(level, {1, 1}, is_ground), RIGHT + DOWN + 32);
    EXPECT_EQ(MakerTerrain::shape(level, {2, 2}, is_ground), MakerTerrain::INSIDE) << "outside is ground";
}

TEST_F(Terrain, GroundGoesOnInARamp) {
    std::map<char, TileTraits> tiles = GROUND;
    tiles['/'] = {2, 0, 1, 0};
    const ToyGame game("zuvu4", tiles);
    const MakerParts parts(std::make_shared<ToyGame>(game));
    const ZuvuLevel level = game.level({".....",  //
                                        ".F...",  //
                                        "./F..",  //
                                        ".FFF.",  //
                                        "....."});
    // The ramp above counts as ground for the cell under it. It does so for the cell beside it as
    // well, but not for the one on top, whose lower side stays open.
    EXPECT_EQ(MakerTerrain::shape(level, {1, 3}, parts), UP + RIGHT + 16) << "no grass under it";
    EXPECT_EQ(MakerTerrain::shape(level, {2, 2}, parts), DOWN + LEFT + 64) << "nor a corner beside it";
    EXPECT_EQ(MakerTerrain::shape(level, {1, 1}, parts), 0) << "but air over it";
}
