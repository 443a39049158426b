/*
 * Checks how tiles and markers are sorted into the categories of the palette, and which ground
 * tile the brush picks for a place. Toy games with a handful of tiles serve for traits, doors and
 * the brush; the made-up games are loaded where real marker tables are needed. MakerParts answers
 * from the traits at first, and some calls change its answers later: add_tile_use() turns walls
 * into doors, learn_brush() has to run before brush_tile() finds a piece, and put_first() reorders
 * a page.
 */
#include "maker/maker_parts.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "games/engines.h"
#include "tests/maker/toy_game.h"
#include "tests/support/made_up_games.h"

using testing::ElementsAre;

// The use is looked at before the edges: the zuvu2 tile is solid all round and still no ground.
// The same number means different things in different games, so use 1 is a hazard in zuvu1 but a
// pole in zuvu5. A sloped top makes a slope in zuvu4, while in vadadir the other edges decide
// between platform and ground.
TEST(MakerParts, ATileIsWhatItDoesAndElseWhatItsEdgesAre) {
    static constexpr int SLOPE = 4, FLOOR = 9;
    const struct {
        const char *game;
        TileTraits tile;
        const char *category;
    } cases[] = {
        {"zuvu1", {}, "Scenery"},
        {"zuvu1", {1, 1, 0, 0}, "Ground"},
        {"zuvu1", {-1, 0, 0, 0}, "Platforms"},
        {"zuvu1", {.use = 1}, "Hazards"},
        {"zuvu2", {1, 1, 1, 1, 5}, "Doors, keys and gems"},
        {"zuvu3", {.use = 22}, "Items"},
        {"zuvu3", {.use = 17}, "Exit"},
        {"zuvu3", {.use = 23}, "Special"},
        {"zuvu4", {SLOPE, 0, 1, 0}, "Slopes"},
        {"zuvu4", {FLOOR, 0, 0, 0}, "Platforms"},
        {"zuvu4", {1, 0, 0, 0, 0, true}, "Platforms"},
        {"zuvu5", {.use = 1}, "Poles"},
        {"zuvu5", {.use = 2}, "Exit"},
        {"zuvu6", {.use = 29}, "Items"},
        {"zuvu6", {1, 1, 1, 1, 19}, "Special"},
        {"vadadir", {SLOPE, 0, 0, 0}, "Platforms"},
        {"vadadir", {SLOPE, 1, 1, 1}, "Ground"},
        {"vadadir", {.use = 1}, "Poles"},
        {"vadadir", {.use = 3}, "Special"},
    };
    for (const auto &[game, tile, category] : cases) {
        const MakerParts parts(std::make_shared<ToyGame>(game, std::map<char, TileTraits>{{'A', tile}}));
        EXPECT_EQ(parts.use_of(parts.tile_plane(), 'A'), category) << game << " " << tile.top << " " << tile.use;
        // The category becomes a std::string first, since two plain char pointers would be
        // compared by address.
        EXPECT_EQ(parts.is_ground('A'), std::string(category) == "Ground");
        EXPECT_EQ(parts.use_of(parts.tile_plane(), ToyGame::TILES), "");
        // Where tiles are on plane 0, tile 0 is a tile like others; on a higher plane 0 means that
        // nothing is there.
        EXPECT_EQ(parts.use_of(parts.tile_plane(), 0), parts.tile_plane() == 0 ? "Scenery" : "");
    }
}

TEST(MakerParts, ADoorIsWhatAGemHolderPointsTo) {
    static constexpr TileTraits HOLDER{.use = 7};
    const auto game = std::make_shared<ToyGame>(
        "zuvu4", std::map<char, TileTraits>{{'A', ToyGame::SOLID}, {'D', ToyGame::SOLID}, {'h', HOLDER}});
    MakerParts parts(game);
    ZuvuLevel level = game->level({"AAAAAA",  //
                                   "....D.",  //
                                   ".h..D.",  //
                                   "AAAAAA"});
    // A link holds the column times 256 plus the row, so this one, 1025, leads from the holder at
    // column 1, row 2 to the D at column 4, row 1.
    level.set_word(2, 1, 2, 4 * 256 + 1);
    EXPECT_EQ(parts.link_target(level, 1, 2), (LevelCell{4, 1}));
    EXPECT_TRUE(parts.is_ground('D'));
    // One link is enough to take D out of the ground, wherever it stands, although its edges are
    // still solid. A has the same edges and stays ground because nothing points to it.
    parts.add_tile_use({&level});
    EXPECT_EQ(parts.use_of(1, 'D'), "Doors, keys and gems");
    EXPECT_TRUE(parts.is_ground('A') && !parts.is_ground('D'));
    EXPECT_THAT(parts.categories[1].values, ElementsAre('D', 'h'));

    // Numbers below 256 would be links into column 0, and 1 and 2 would even be inside the level,
    // but they must not count. The last two miss by one: the level has columns 0 to 5 and rows 0
    // to 3.
    for (const int no_link : {0, 1, 2, 42, 21, 88, 6 * 256 + 1, 4 * 256 + 4}) {  // nothing, Zuvu, a mushroom, outside
        level.set_word(2, 1, 2, no_link);
        EXPECT_EQ(parts.link_target(level, 1, 2), NO_CELL) << no_link;
    }
    level.set_word(2, 0, 0, 4 * 256 + 1);
    EXPECT_EQ(parts.link_target(level, 0, 0), NO_CELL) << "a wall is no switch";
}

TEST(MakerParts, NamesMarkersAndTheirVariants) {
    const MakerParts zuvu4(load_contents(made_up_game("zuvu4"))), zuvu2(load_contents(made_up_game("zuvu2")));
    const struct {
        int value;
        const char *name, *variant, *category;
    } cases[] = {{22, "Poison slug", "", "Creatures"},
                 {43, "Poison slug (Normal and Hard)", "N", "Creatures"},
                 {44, "Poison slug (Hard only)", "H", "Creatures"},
                 {78, "Eggbird (Hard only)", "H", "Creatures"},
                 {57, "Red gem", "", "Items"},
                 {1, "", "", ""},
                 {999, "", "", ""}};
    for (const auto &[value, name, variant, category] : cases) {
        EXPECT_EQ(zuvu4.marker_name(value), name);
        EXPECT_EQ(zuvu4.variant(value), variant);
        EXPECT_EQ(zuvu4.use_of(2, value), category);
    }
    EXPECT_TRUE(zuvu4.is_object(22) && zuvu4.is_object(27) && !zuvu4.is_object(31) && !zuvu4.is_object(1));
    // A variant has no picture of its own: 44 shows the slug of its row, as 22 would.
    EXPECT_EQ(zuvu4.marker_sprite(44), zuvu4.contents->sprite(zuvu4.contents->sprite_key("SPR_SLUGL1")));
    EXPECT_EQ(zuvu4.marker_sprite(1), zuvu4.contents->sprite(zuvu4.contents->sprite_key("SPR_ZUVUSTANDR")));
    EXPECT_FALSE(zuvu2.marker_sprite(255).empty());
    EXPECT_TRUE(zuvu4.marker_sprite(53).empty() && zuvu4.marker_sprite(999).empty()) << "a dart gun has no picture";
}

TEST(MakerParts, SortsItsPagesAsThePaletteShowsThem) {
    for (const std::string &id : ALL_GAMES) {
        const MakerParts parts(load_contents(made_up_game(id)));
        // This index only moves forward through the order. A category that comes too late isn't
        // found any more, so the index runs to the end and the assertion fails. It stays put on a
        // match, so two neighbouring pages may share a name.
        size_t at = 0;
        for (const PartCategory &category : parts.categories) {
            while (at < categories::ORDER.size() && category.name != categories::ORDER[at]) ++at;
            ASSERT_LT(at, categories::ORDER.size()) << id << ": " << category.name;
            EXPECT_TRUE(std::ranges::is_sorted(category.values));
            EXPECT_EQ(category.names.size(), category.plane == parts.marker_plane() ? category.values.size() : 0);
            // Tiles on the Background page have no use, so for them use_of() answers with an empty
            // string.
            const std::string use = category.name == "Background" ? "" : category.name;
            for (const int value : category.values)
                ASSERT_EQ(parts.use_of(category.plane, value), use) << id << " " << value;
        }
        for (const Marker &marker : markers_of(id))
            EXPECT_EQ(std::ranges::count_if(
                          parts.categories,
                          [&](const PartCategory &category) { return category.names.contains(marker.value); }),
                      1)
                << id << ": " << marker.name << " is on no page";
    }
}

class Brush : public testing::Test {
protected:
    const std::shared_ptr<ToyGame> game = std::make_shared<ToyGame>(
        "zuvu1", std::map<char, TileTraits>{
                     {'R', ToyGame::SOLID}, {'T', ToyGame::SOLID}, {'F', ToyGame::SOLID}, {'P', ToyGame::SOLID}});
    MakerParts parts{game};
    const ZuvuLevel hill = game->level({"RRRRRRRR",  //
                                        "R......R",  //
                                        "R.TTTT.R",  //
                                        "R.FFFF.R",  //
                                        "R.FFFF.R",  //
                                        "RRRRRRRR"});
    const ZuvuLevel stone = game->level({"RRRRR",  //
                                         "R...R",  //
                                         "R.P.R",  //
                                         "R...R",  //
                                         "RRRRR"});
    // A bit is set when the neighbour on that side is ground, so 0 is a tile that stands alone and
    // 15 one that is enclosed.
    static constexpr int NORTH = 1, EAST = 2, SOUTH = 4, WEST = 8;
};

TEST_F(Brush, PutsThePieceThatTheGameHasForTheShape) {
    EXPECT_EQ(parts.shape_at(hill, {2, 2}), EAST + SOUTH);
    EXPECT_EQ(parts.shape_at(hill, {0, 5}), NORTH + EAST + SOUTH + WEST) << "outside is ground";
    EXPECT_EQ(parts.brush_tile(EAST), NO_PIECE) << "nothing was learned";
    parts.learn_brush({&hill});
    EXPECT_EQ(parts.brush_tile(EAST + SOUTH + WEST), 'T');
    // F has this shape four times in the hill, R eight times in the corners and under the hill. F
    // has to win all the same, so the frame must not outvote what is inside it.
    EXPECT_EQ(parts.brush_tile(NORTH + EAST + SOUTH + WEST), 'F');
    EXPECT_EQ(parts.brush_tile(EAST + SOUTH), 'T');
    EXPECT_EQ(parts.brush_tile(0), 'T') << "none stands alone: the shape that is most like it";
    // The first list is preferred and the second fills its gaps. The stone has a piece for shape
    // 0, but apart from its frame none with ground on three sides, so T comes from the hill.
    parts.learn_brush({&stone}, {&hill, &stone});
    EXPECT_EQ(parts.brush_tile(0), 'P');
    EXPECT_EQ(parts.brush_tile(EAST + SOUTH + WEST), 'T') << "what one level lacks comes from all";
}

TEST_F(Brush, ANewLevelGetsWhatIsMostCommon) {
    const MakerParts::Defaults defaults = parts.defaults(hill);
    EXPECT_EQ(defaults.background, 0);
    EXPECT_EQ(defaults.top, 'T');
    // Unlike for the brush, the frame counts here: below its first row R has ground above it 14
    // times, F only 8 times.
    EXPECT_EQ(defaults.fill, 'R') << "more of the frame than of the hill has ground above";
    const MakerParts::Defaults none = parts.defaults(game->level({"...", "..."}));
    EXPECT_TRUE(none.top == 1 && none.fill == 1);
    parts.put_first({'T', 'F'});
    // The chosen tiles keep the order they were given in, and the rest follow sorted.
    EXPECT_THAT(parts.categories[0].values, ElementsAre('T', 'F', 'P', 'R'));
}
