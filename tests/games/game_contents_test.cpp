// The one way to look into a release, on all seven games.
#include "games/releases/game_contents.h"

#include <gtest/gtest.h>

#include "games/engines.h"
#include "tests/support/made_up_games.h"

// Loads the made-up data of each game once per test and asks it for sprites, tiles, levels, sounds
// and fonts through the same calls. The parameterised tests check `contents` before they use it,
// as loading may give nothing. Requests outside the valid range are part of the checks: they must
// give empty results and not fail.
class EveryGame : public testing::TestWithParam<std::string> {
protected:
    const GameContentsPtr contents = load_contents(made_up_game(GetParam()), &error);
    std::string error;
};
INSTANTIATE_TEST_SUITE_P(Contents, EveryGame, testing::ValuesIn(ALL_GAMES));

TEST_P(EveryGame, ShowsItsSpritesUnderTheirNames) {
    ASSERT_TRUE(contents) << error;
    const int first = contents->first_sprite();
    int drawn = 0;
    for (int key = first; key < first + contents->sprite_count(); ++key) {
        const ImageRecord image = contents->sprite(key);
        // Also holds for an empty image, where both sides are 0. Single sprites may be empty, but
        // not all of them, hence the count.
        EXPECT_EQ(image.pixels.size(), size_t(image.w) * image.h);
        EXPECT_EQ(image.cover.size(), image.pixels.size());
        drawn += !image.empty();
    }
    EXPECT_GT(drawn, 0);
    const char *const zuvu = contents->game.family == GameFamily::DORUVIDEZ ? "ZUVUWALKR1SPR"
                             : contents->game.family == GameFamily::VEDEZU  ? "SPR_ZUVUSTANDR"
                                                                            : "ZUVUSTANDRSPR";
    const int key = contents->sprite_key(zuvu);
    EXPECT_EQ(contents->sprite_name(key), zuvu);
    EXPECT_EQ(contents->sprite_key("NOBODYSPR"), GameContents::NONE);
    // One before the first and one after the last: for 10 sprites from 100 on, that would be 99
    // and 110.
    EXPECT_TRUE(contents->sprite(first - 1).empty());
    EXPECT_TRUE(contents->sprite(first + contents->sprite_count()).empty());
}

TEST_P(EveryGame, HasTilesForWhatItsLevelsHold) {
    ASSERT_TRUE(contents) << error;
    ASSERT_FALSE(contents->levels().empty());
    int solid = 0, seen = 0;
    for (const LevelSlot &slot : contents->levels()) {
        const auto level = contents->load_level(slot.number, &error);
        ASSERT_TRUE(level) << slot.number << ": " << error;
        EXPECT_EQ(level->name, slot.name);
        // Makes sure that the planes read below exist.
        ASSERT_GT(int(level->plane.size()), contents->marker_plane);
        for (const uint16_t tile : level->plane[size_t(contents->tile_plane)]) {
            solid += contents->traits(contents->tile_plane, tile).solid();
            // A level may hold numbers beyond the last tile, so only those in range are counted,
            // while traits must answer for every number.
            seen += tile < contents->tile_count(contents->tile_plane);
        }
    }
    EXPECT_GT(seen, 0);
    EXPECT_TRUE(solid > 0 || GetParam() == "vadadir");
    EXPECT_EQ(contents->tile_count(contents->marker_plane), 0);
    EXPECT_FALSE(contents->load_level(99, &error));
    EXPECT_NE(error, "");
    // Whole tiles of 16 by 16 pixels have 256; an empty one passes as well.
    EXPECT_EQ(contents->tile(0, contents->tile_count(0) - 1).pixels.size() % 256, 0u);
    EXPECT_TRUE(contents->tile(0, contents->tile_count(0)).empty());
    // A number that no tile has gets the default traits and is followed by itself, so it stays
    // still.
    EXPECT_EQ(contents->traits(0, 70000), TileTraits{.next = 70000});
}

TEST_P(EveryGame, HandsOutItsLevelFilesAndSounds) {
    ASSERT_TRUE(contents) << error;
    const LevelFiles files = contents->level_files();
    const bool one_each = contents->game.family == GameFamily::DORUVIDEZ;
    // One family has a file for each level; the others keep all levels in a pair of files, so
    // exactly one of the two forms is filled.
    EXPECT_EQ(files.levels.size(), one_each ? contents->levels().size() : 0);
    EXPECT_EQ(files.maphead.empty(), one_each);
    EXPECT_EQ(files.gamemaps.empty(), one_each);
    FoundGame maker = made_up_game(GetParam());  // what was handed out can be handed back
    maker.maker_files = files.levels, maker.maker_maphead = files.maphead, maker.maker_gamemaps = files.gamemaps;
    EXPECT_TRUE(load_game_data(maker, &error)) << error;

    const GameSound jump = contents->sound(one_each                  ? "ZUVUJUMPSND"
                                           : GetParam() == "vadadir" ? "JUMPSND"
                                                                     : "SOUND_ZUVUJUMP");
    // The family with a file for each level has speaker sounds and the others do not; for adlib it
    // is the other way round, with one game exempt.
    EXPECT_EQ(jump.speaker.empty(), !one_each);
    EXPECT_TRUE(jump.adlib.empty() == one_each || GetParam() == "vadadir");
    EXPECT_TRUE(contents->sound("NOTHINGSND").speaker.empty() && contents->sound("NOTHINGSND").adlib.empty());
    // 8 by 8 pixels.
    EXPECT_EQ(contents->small_tile(0, false).pixels.size(), 64u);
    EXPECT_EQ(contents->small_tile(contents->small_tile_count(false), false).pixels.size(), 0u);
    EXPECT_EQ(contents->fonts().empty(), one_each);
}

TEST(GameContents, KnowsWhatATileDoes) {
    const GameContentsPtr zuvu1 = load_contents(made_up_game("zuvu1")), zuvu4 = load_contents(made_up_game("zuvu4"));
    int moving = 0, in_front = 0, slopes = 0;
    for (int tile = 0; tile < zuvu4->tile_count(1); ++tile) {
        const TileTraits traits = zuvu4->traits(1, tile);
        moving += traits.time > 0;
        in_front += traits.in_front;
        // Top 1 is flat, 2 to 7 are slopes.
        slopes += traits.top > 1 && traits.top < 8;
        EXPECT_LT(traits.use, 128);
    }
    EXPECT_TRUE(moving > 0 && in_front > 0 && slopes > 0) << moving << " " << in_front << " " << slopes;
    moving = 0;
    // A still tile names itself as its next, so any other number means that it moves.
    for (int tile = 0; tile < zuvu1->tile_count(0); ++tile) moving += zuvu1->traits(0, tile).next != tile;
    EXPECT_GT(moving, 0);
}
