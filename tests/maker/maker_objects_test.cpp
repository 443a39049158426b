/*
 * Draws small levels as rows of characters, lets a kit learn the groups of tiles that recur in
 * them and checks what it keeps. A test calls learn(), which builds the kit, and then reads
 * kit.objects directly or as short strings from names(). The lookups by cell take a level of their
 * own, so one the kit never learned from will do. object_at() answers with an index into
 * kit.objects, or -1, so it means something only after a build.
 */
#include "maker/maker_objects.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "tests/maker/toy_game.h"

using testing::ElementsAre;

static constexpr TileTraits SOLID = ToyGame::SOLID, LEDGE = ToyGame::TOP;

class Objects : public testing::Test {
protected:
    const std::shared_ptr<ToyGame> game = std::make_shared<ToyGame>(
        "zuvu4", std::map<char, TileTraits>{
                     {'G', SOLID}, {'H', SOLID}, {'<', LEDGE}, {'=', LEDGE}, {'>', LEDGE}, {'X', {.use = 2}}});
    const MakerParts parts{game};
    MakerObjects kit;

    void learn(const std::vector<ZuvuLevel> &levels) {
        std::vector<const ZuvuLevel *> all;
        for (const ZuvuLevel &level : levels) all.push_back(&level);
        kit.build(all, parts, {1, 0}, {{1, {0}}});
    }
    std::vector<std::string> names() const {  // "Scenery ab/cd x2"
        std::vector<std::string> names;
        for (const KitEntry &entry : kit.objects) {
            std::string name = entry.category + " ";
            for (size_t cell = 0; cell < entry.cells.size(); ++cell) {
                // A change of y between neighbours in the list becomes a slash, so the cells must
                // come row by row: a and b at y 0, c and d at y 1 give "ab/cd". Gaps don't show:
                // "b/cd" has its b over the d.
                if (cell && entry.cells[cell].at.y != entry.cells[cell - 1].at.y) name += '/';
                name += char(entry.cells[cell].tile);
            }
            names.push_back(name + " x" + std::to_string(entry.seen));
        }
        return names;
    }
};

// In the second case a stands in three places but beside b in two of them, which is too seldom,
// while b, c and d still hold together. In the last case Exit precedes Scenery though it was seen
// less often, so the order isn't by count.
TEST_F(Objects, AreTilesThatAreNearlyAlwaysTogether) {
    const struct {
        std::vector<std::string> rows;
        std::vector<std::string> learned;
    } cases[] = {
        {{"ab..ab", "cd..cd"}, {"Scenery ab/cd x2"}},
        {{"ab..ab", "cd..cd", "......", "a....."}, {"Scenery b/cd x2"}},  // a also stands alone
        {{"ab....", "cd...."}, {}},                                       // seen once
        {{"aa..aa", "......"}, {}},                                       // a tile is never glued to itself
        {{"GH..GH", "......"}, {}},                                       // ground has its styles
        {{"abcdefghijklm", ".............", "abcdefghijklm"}, {}},        // too wide
        {{"ab.XY", ".....", "ab.XY", "ab..."},
         {"Exit XY x2", "Scenery ab x3"}},  // as its first tile that is most common
    };
    // The same kit is built again for each case, so build() has to drop what it learned before, or
    // the cases that expect nothing would fail.
    for (const auto &[rows, learned] : cases) {
        learn({game->level(rows)});
        EXPECT_EQ(names(), learned) << rows[0] << " " << rows[1];
    }
}

TEST_F(Objects, OfAnyLengthHaveTwoEndsAndAMiddle) {
    const ZuvuLevel same = game->level({"<===>", ".....", "<===>"});
    learn({same});
    EXPECT_TRUE(kit.objects.empty()) << "always as long";

    const ZuvuLevel level = game->level({"<===>....", ".........", "G<=====>G", "........."});
    learn({level});
    ASSERT_THAT(names(), ElementsAre("Platforms <=> x2"));
    const KitEntry &ledge = kit.objects[0];
    EXPECT_TRUE(ledge.kind == KitEntry::STRETCH && ledge.across);
    // This ledge lies across, so the row is that of the first cell and the 9 of the second has no
    // effect. The columns run from 8 to 10 although the second cell is to the left.
    EXPECT_EQ(MakerObjects::stretch_cells(ledge, {10, 4}, {8, 9}),
              (PlacedTiles{{{8, 4}, '<'}, {{9, 4}, '='}, {{10, 4}, '>'}}));
    EXPECT_EQ(MakerObjects::stretch_cells(ledge, {3, 3}, {3, 3}), (PlacedTiles{{{3, 3}, '<'}}));
    for (int x = 1; x < 8; ++x) {
        EXPECT_EQ(kit.object_at(level, 1, {x, 2}), 0);
        EXPECT_EQ(kit.cells_at(level, 1, {x, 2}).size(), 7u);
    }
    EXPECT_EQ(kit.object_at(level, 1, {0, 2}), -1);
    EXPECT_THAT(kit.cells_at(level, 1, {0, 0}), testing::SizeIs(5));
    EXPECT_THAT(kit.cells_at(level, 1, {0, 1}), ElementsAre(LevelCell{0, 1})) << "nothing is a cell of its own";
    EXPECT_TRUE(kit.cells_at(level, 1, {-1, 0}).empty());
}

TEST_F(Objects, WithTwoEqualEndsAreFoundFromBoth) {
    const ZuvuLevel level = game->level({"<==<.....", ".........", "...<====<"});
    learn({level});
    // With the same tile at both ends, the tile alone doesn't tell which way the ledge goes on.
    // Columns 3 and 8 are its ends and 5 is in its middle.
    for (const int x : {3, 5, 8}) {
        EXPECT_EQ(kit.object_at(level, 1, {x, 2}), 0);
        EXPECT_EQ(kit.cells_at(level, 1, {x, 2}).size(), 6u);
    }
}

TEST_F(Objects, AreFoundAgainWhereTheyStand) {
    const ZuvuLevel level = game->level({"ab..ab", "cd..cd", "......", "..ab.."});
    learn({game->level({"ab..ab", "cd..cd"})});
    EXPECT_EQ(kit.object_at(level, 1, {5, 1}), 0);
    EXPECT_EQ(kit.object_at(level, 1, {2, 3}), -1) << "only its upper half";
    EXPECT_THAT(kit.cells_at(level, 1, {5, 1}),
                testing::UnorderedElementsAre(LevelCell{4, 0}, LevelCell{5, 0}, LevelCell{4, 1}, LevelCell{5, 1}));
    // Counts come from the learned level, where a stands twice; the third a of the searched level
    // adds nothing.
    EXPECT_EQ(kit.used[1]['a'], 2);
    EXPECT_FALSE(kit.used[1].contains(0));
}

TEST_F(Objects, BackdropsKeepStepWithTheLevelsGrid) {
    static constexpr int WIDTH = 24, HEIGHT = 33;
    static const std::string PATTERN[] = {"ab", "cd", "ef"};
    std::vector<std::string> nothing(HEIGHT, std::string(WIDTH, '.')), pattern = nothing;
    for (size_t y = 0; y < HEIGHT; ++y)
        for (size_t x = 0; x < WIDTH; ++x) pattern[y][x] = PATTERN[y % 3][x % 2];
    const ZuvuLevel level = game->level(nothing, pattern);
    learn({level, level});
    ASSERT_EQ(kit.objects.size(), 1u) << testing::PrintToString(names());
    const KitEntry &backdrop = kit.objects[0];
    EXPECT_EQ(backdrop.kind, KitEntry::BACKDROP);
    EXPECT_EQ(backdrop.category, "Background");
    EXPECT_EQ(backdrop.period, (LevelCell{2, 3}));
    EXPECT_EQ(backdrop.size, (LevelCell{4, 4}));
    // Two levels count as two, however often the pattern repeats within them.
    EXPECT_EQ(backdrop.seen, 2);
    EXPECT_EQ(MakerObjects::backdrop_tile(backdrop, {5, 7}), 'd');
    // The pattern goes on left of and above the level: -1 has to wrap to column 1 and row 2 of the
    // pattern, where a plain % would give -1.
    EXPECT_EQ(MakerObjects::backdrop_tile(backdrop, {-1, -1}), 'f');
    EXPECT_EQ(kit.object_at(level, 0, {9, 9}), 0);
    EXPECT_EQ(kit.backdrop_with(0, 'e'), 0);
    EXPECT_THAT(kit.cells_at(level, 0, {9, 9}), ElementsAre(LevelCell{9, 9})) << "nobody erases a whole sky";
}
