// What the secret finder says of small levels drawn with letters, and of every level of the made-up games.
#include "games/secrets/secret_finder.h"

#include <gmock/gmock.h>

#include <atomic>
#include <future>
#include <thread>

#include "base/text.h"
#include "games/engines.h"
#include "games/secrets/cell_rects.h"
#include "games/secrets/dreams_secrets.h"
#include "games/secrets/revealed_secrets.h"
#include "tests/maker/toy_game.h"
#include "tests/support/made_up_games.h"

namespace {

// A rectangle is left, top, right and bottom, all inclusive, and they come by top row, then by
// left column. In the second case columns 2-3 fill rows 5 and 6 and make one rectangle, but row 7
// has column 2 alone and begins another. In the fourth, column 5 grows from row 1 into row 2
// although column 1 stands there too, since only its own run has to repeat.
TEST(CellRects, GrowOnlyWhileTheSameColumnsRepeat) {
    const struct {
        std::set<LevelCell> cells;
        std::vector<CellRect> rects;
        const char *runs;
    } cases[] = {
        {{}, {}, ""},
        {{{2, 5}, {3, 5}, {2, 6}, {3, 6}, {2, 7}}, {{2, 5, 3, 6}, {2, 7, 2, 7}}, "y5:2-3 y6:2-3 y7:2"},
        {{{0, 0}, {1, 1}}, {{0, 0, 0, 0}, {1, 1, 1, 1}}, "y0:0 y1:1"},
        {{{1, 0}, {1, 2}, {5, 1}, {5, 2}}, {{1, 0, 1, 0}, {5, 1, 5, 2}, {1, 2, 1, 2}}, "y0:1 y1:5 y2:1,5"},
        {{{3, 5}, {4, 5}, {5, 5}, {9, 5}, {2, 7}}, {{3, 5, 5, 5}, {9, 5, 9, 5}, {2, 7, 2, 7}}, "y5:3-5,9 y7:2"},
    };
    for (const auto &[cells, rects, runs] : cases) {
        EXPECT_EQ(rects_of(cells), rects) << runs;
        EXPECT_EQ(runs_of(cells), runs);
    }
}

// Small letters look like something else: f is an open wall, i a pole in a wall, _ a floor without a pixel.
class LetterGame : public ToyGame {
public:
    // Traits and pictures are set apart from each other, so that a tile can look like one thing
    // and behave like another. A door has another use number in zuvu5 than in the other games.
    explicit LetterGame(const std::string &id)
        : ToyGame(id, {{'#', SOLID},
                       {'=', TOP},
                       {'_', TOP},
                       {'|', {.use = 1}},
                       {'i', {.use = 1}},
                       {'D', {.use = id == "zuvu5" ? 32 : 2}},
                       {'H', {.use = 7}},
                       {'G', SOLID},
                       {'g', SOLID},
                       {'L', {.use = 15}},
                       {'b', {.top = 1, .next = 'o'}},
                       {'t', {.use = 8}}}) {
        for (const char tile : std::string("#=|DHGLot")) paint(tile, tile);
        for (const char tile : std::string("fig")) paint(tile, '#');
        // With 0 as the last argument nothing is drawn, so _ and b, which carry at their top, look
        // just like the empty tile.
        for (const char tile : std::string("._b")) paint(tile, '.', 0);
    }
    // What it says of a level: kinds of regions with their items.
    std::string report(const std::vector<std::string> &rows, const std::map<LevelCell, int> &marks,
                       int number = 1) const {
        // The first row gives the width, and all rows must be as long, because the loop below
        // finds a letter by dividing the cell number by it.
        GameLevel level{int(rows[0].size()), int(rows.size()), "", {}};
        level.plane.assign(size_t(marker_plane) + 1, Words(rows.size() * rows[0].size()));
        for (size_t cell = 0; cell < level.plane[0].size(); ++cell)
            level.plane[size_t(tile_plane)][cell] =
                uint16_t(tile_of(rows[cell / rows[0].size()][cell % rows[0].size()]));
        for (const auto &[cell, mark] : marks)
            level.plane[size_t(marker_plane)][size_t(cell.y * level.width + cell.x)] = uint16_t(mark);
        std::vector<std::string> regions;
        for (const SecretRegion &region : SecretFinder::analyse(*this, level, number).regions)
            regions.push_back(kind_name(region.kind) +
                              (region.contents.empty() ? "" : ": " + join(region.contents, " ")));
        return join(regions, ", ");
    }
};

constexpr int ITEM = 61;  // 100 points
// A marker that points at a cell has the column in its high byte and the row in its low one:
// place(5, 11) is 5 * 256 + 11 = 1291, the left end of the bridge below.
int place(int column, int row) { return column * 256 + row; }

TEST(SecretFinder, TellsWhatIsHiddenFromWhatOnlyLooksClosed) {
    const LetterGame zuvu1("zuvu1"), zuvu4("zuvu4"), zuvu5("zuvu5");
    // Two rooms in rows 2-3, columns 2-6 and 9-11. The f tiles of columns 7-8 look like a wall
    // between them. The cases start in the left room and put the item at (10, 3) into the right
    // one.
    const std::vector<std::string> room = {"##############", "##############", "##.....ff...##",
                                           "##.....ff...##", "##############", "##############"};
    // Puts something else in place of the open wall. A door takes column 7 only and has solid wall
    // in column 8, so the way on is its link and not a walk through it.
    const auto with = [&](char letter) {
        std::vector<std::string> rows = room;
        for (std::string &row : rows)
            row = replace_all(row, "ff", std::string(1, letter) + (letter == 'D' ? '#' : letter));
        return rows;
    };
    // A shaft whose floor is row 16. The item at (8, 5) stands on the ledge of row 6, ten rows up,
    // and the floor in row 11 parts that into two climbs of five rows.
    std::vector<std::string> tall(18, "##........##"), gate = with('G');
    tall[0] = tall[1] = tall[16] = tall[17] = "############";
    tall[6] = "##......==##";   // too high to jump ...
    tall[11] = "##...__...##";  // ... but from here
    gate[3][3] = 'H';
    // The same shaft, but the blank tiles of row 11 only become a floor through the lever, whose
    // marker points at them.
    std::vector<std::string> bridged = tall;
    bridged[11] = "##...bb...##", bridged[15] = "##.L......##";
    std::vector<std::string> above = with('#');
    above[0] = above[1] = "..............";  // over the wall, where the view never gets
    above[2][7] = above[2][8] = '#';
    // The pole runs through rows 2-5 of column 3, and its lower half is drawn as wall. Columns 7-9
    // are open all the way down, so both floors are reached without it and only the way itself is
    // hidden.
    std::vector<std::string> pole = {"############", "############", "##.|......##", "##.|......##", "##.i###...##",
                                     "##.i###...##", "##........##", "##........##", "############", "############"};
    pole[4][2] = pole[5][2] = '#';

    // What lies behind an opening decides its kind: nothing makes it a dent, a place that can be
    // reached in plain view as well makes it a shortcut, and a place that is reached in no other
    // way makes it an area with its items. The start is marker 1 in the later games and 255 in
    // Zuvu 1; marker 3 puts Zuvu on a map.
    const struct {
        const char *what;
        const LetterGame &game;
        std::vector<std::string> rows;
        std::map<LevelCell, int> marks;
        const char *says;
        // The same shaft gives nothing as level 80 of Zuvu 1, because that number is a map, where
        // no floor is needed to get up.
        int number = 1;
    } cases[] = {
        {"a room behind a wall that is none", zuvu4, room, {{{3, 2}, 1}, {{10, 3}, ITEM}}, "area: 100"},
        {"a wall is one", zuvu4, with('#'), {{{3, 2}, 1}, {{10, 3}, ITEM}}, ""},
        {"a notch in it",
         zuvu4,
         {room[0], room[1], "##.....ff#####", "##.....ff#####", room[4]},
         {{{3, 2}, 1}},
         "dent"},
        {"a way through it, and one over it",
         zuvu4,
         {room[0], room[1], "##..........##", "##..........##", "##...####...##", room[2], room[3], room[4]},
         {{{3, 5}, 1}},
         "shortcut"},
        {"a pole that goes on in it", zuvu4, pole, {{{8, 2}, 1}}, "way up"},
        {"a floor that can't be seen", zuvu4, tall, {{{2, 14}, 1}, {{8, 5}, ITEM}}, "area: 100"},
        {"a bridge that a lever makes", zuvu4, bridged, {{{2, 14}, 1}, {{3, 15}, place(5, 11)}}, ""},
        {"a mark that begins a dive in Zuvu 4 alone",
         zuvu5,
         tall,
         {{{2, 3}, 42}, {{2, 14}, 1}, {{8, 5}, ITEM}},
         "area: 100"},
        {"a mark that holds the view ...", zuvu4, with('#'), {{{3, 2}, 1}, {{6, 2}, 26}}, "dent, dent"},
        {"... but not in Zuvu 5", zuvu5, with('#'), {{{3, 2}, 1}, {{6, 2}, 26}}, ""},
        {"nobody jumps on a map", zuvu4, tall, {{{2, 14}, 3}, {{8, 5}, ITEM}}, ""},
        {"a gate that a gem opens", zuvu4, gate, {{{3, 2}, 1}, {{3, 3}, place(7, 2)}, {{10, 3}, ITEM}}, ""},
        {"a door", zuvu4, with('D'), {{{3, 2}, 1}, {{7, 3}, place(10, 3)}, {{10, 3}, ITEM}}, ""},
        {"out of view", zuvu4, above, {{{3, 2}, 1}, {{10, 3}, ITEM}}, "area: 100"},
        {"a room of Zuvu 1", zuvu1, room, {{{3, 2}, 255}}, "area"},
        {"its items are tiles", zuvu1, with('t'), {{{3, 2}, 255}}, ""},
        {"no floor is needed on its map", zuvu1, tall, {{{2, 14}, 255}}, "", 80},
        {"nobody is there", zuvu1, room, {}, ""},
    };
    for (const auto &[what, game, rows, marks, says, number] : cases)
        EXPECT_EQ(game.report(rows, marks, number), says) << what;
}

// The level has B once and A twice under one picture, so A is the usual tile and B the odd one.
// The kind names what the odd tile does, with one exception: a wall that looks deadly is SAFE,
// while an open tile that looks deadly is still OPEN.
TEST(DreamsSecrets, TellWhyATileIsNotWhatItLooksLike) {
    const TileTraits open, pole{.use = 1}, wall = ToyGame::SOLID, deadly{.top = 9};
    const struct {
        TileTraits usual, odd;
        TileFake fake;
    } cases[] = {{wall, open, TileFake::OPEN},   {wall, pole, TileFake::POLE},         {open, wall, TileFake::SOLID},
                 {pole, wall, TileFake::SOLID},  {open, deadly, TileFake::DEADLY},     {deadly, wall, TileFake::SAFE},
                 {deadly, open, TileFake::OPEN}, {wall, ToyGame::TOP, TileFake::OTHER}};
    for (const auto &[usual, odd, fake] : cases) {
        // C has the traits of B but a picture of its own, so it must stay out of the twins: looks
        // bring tiles together, not traits.
        ToyGame game("vadadir", {{'A', usual}, {'B', odd}, {'C', odd}});
        for (const char tile : {'A', 'B'}) game.paint(tile, 'A');
        game.paint('C', 'C');
        const GameLevel level{5, 1, "", {Words(5), {'B', 'A', 'A', 'C', 0}, Words(5)}};
        const auto twins = DreamsSecrets(game).twins(level);
        ASSERT_EQ(twins.size(), 1u) << char(fake);
        EXPECT_EQ(twins[0].tiles, std::vector<int>({'B', 'A'}));
        EXPECT_EQ(twins[0].fakes, (std::map<int, TileFake>{{'B', fake}})) << char(fake);
    }
}

// The cheat marks what their makers hid, as the first line of each level says, and nothing else.
TEST(RevealedSecrets, AreThoseThatTheMadeUpLevelsHide) {
    // Cells by game and level number, as runs_of writes them. Whole maps are compared, so a level
    // that isn't named here must have no secrets.
    const std::map<std::string, std::map<int, std::string>> hidden = {
        {"zuvu1",
         {{10, "y10:13-14 y11:15-20 y12:22-24 y13:26-28 y14:30-32 y17:34-35 y18:28,30,32,34-35"},
          {12,
           "y4:5 y5:32 y6:24-27,32 y7:10-11,20-21 y8:14-15,17 y9:19-20,24,26 y11:31-32 y12:29-30 y13:27-28 "
           "y14:25-26 y15:23-24 y16:21-22 y17:19-20 y18:17-18 y22:26-27 y23:30-31 y24:27-28"}}},
        {"zuvu2", {{2, "y8:70-72 y9:66-68"}, {6, "y16:35-36 y17:35-36,38,40,42"}}},
        {"zuvu3",
         {{5, "y14:43-44 y15:43-44,46,48,50,52"},
          {13, "y6:50,52,54,56 y8:44-45 y10:40-41 y12:36-37 y14:32-33 y16:28-29 y18:24-25"}}},
        {"zuvu4", {{6, "y7:36-38 y34:34-35 y35:34-35 y36:29,31,33-35"}, {7, "y20:23"}}},
        {"zuvu5", {{3, "y6:41-42 y7:41-42 y8:33,35,37,39,41-42"}, {13, "y8:26-28"}}},
        {"zuvu6", {{5, "y7:47-51"}, {7, "y33:43-44 y34:43-44 y35:43-44,47,49,51,53"}}},
        {"vadadir", {{2, "y7:100-104 y8:100-104 y9:100-104"}, {5, "y9:48-50 y33:47"}}},
    };
    for (const std::string &id : ALL_GAMES) {
        const GameContentsPtr game = load_contents(made_up_game(id));
        ASSERT_TRUE(game) << id;
        std::map<int, std::string> found;
        for (const LevelSlot &slot : game->levels()) {
            const auto level = game->load_level(slot.number);
            ASSERT_TRUE(level) << id << slot.number;
            std::set<LevelCell> cells;
            for (const auto &[cell, kind] : RevealedSecrets::find(*game, *level, slot.number)) {
                EXPECT_EQ(kind, SecretsList::SECRET);
                cells.insert({cell.first, cell.second});
            }
            if (!cells.empty()) found[slot.number] = runs_of(cells);
        }
        EXPECT_EQ(found, hidden.at(id)) << id;
    }
}

// Counts how often somebody looks at its tiles.
class WatchedGame : public LetterGame {
public:
    // Two rooms with 2 by 2 tiles of f between them. In Zuvu 1 plane 0 holds the tiles and plane 1
    // the markers; the start at column 2, row 2 is word 2 * 12 + 2 = 26.
    WatchedGame() : LetterGame("zuvu1") {
        for (const char tile : std::string("############"
                                           "#.....ff...#"
                                           "#.....ff...#"
                                           "############"))
            only.plane[0].push_back(uint16_t(tile_of(tile)));
        only.plane[1][2 * 12 + 2] = 255;
    }
    std::optional<GameLevel> load_level(int, ErrorText) const override { return only; }
    // A search has to ask for traits, so a count that stands still means that an answer was kept
    // from before.
    TileTraits traits(int plane, int number) const override {
        ++looks;
        return LetterGame::traits(plane, number);
    }
    GameLevel only{12, 4, "", {{}, Words(48)}};
    mutable std::atomic<int> looks = 0;
};

TEST(RevealedSecrets, AreLookedForOnceARunInEachLevel) {
    const auto game = std::make_shared<WatchedGame>();
    // Plays one start of the game. The RevealedSecrets is a new one each time, so what is kept
    // must outlive it. cells gives null until the search is done, and the loop waits for that
    // without a limit.
    const auto looks_of_a_play = [&] {
        const int before = game->looks;
        RevealedSecrets secrets(game, false);
        RevealedSecrets::Cells cells;
        while (!(cells = secrets.cells(1))) std::this_thread::yield();
        EXPECT_EQ(cells->size(), 4u);
        return game->looks - before;
    };
    EXPECT_GT(looks_of_a_play(), 0);
    EXPECT_EQ(looks_of_a_play(), 0) << "the next start of the game";
    // G is as solid as the # it replaces, so the same four cells are found, but the level has
    // changed and the kept answer must not be used for it.
    game->only.plane[0][0] = 'G';
    EXPECT_GT(looks_of_a_play(), 0) << "an edited level";
    EXPECT_EQ(looks_of_a_play(), 0);

    // Many levels, from several threads: what was longest ago is let go.
    std::vector<std::future<void>> players;
    // The threads begin at 100 to 103 and go in steps of 3. Together they ask for MOST_KEPT
    // different numbers, and the fourth asks for numbers that the first one takes too, so the same
    // level may be wanted twice at once.
    for (int first = 0; first < 4; ++first)
        players.push_back(std::async(std::launch::async, [&game, first] {
            for (int number = 100 + first; number < 100 + int(RevealedSecrets::MOST_KEPT); number += 3)
                RevealedSecrets::find_once(*game, game->only, number);
        }));
    // The destructor of a future from std::async waits for its thread, so all four are done after
    // this line.
    players.clear();
    // Level 1 was used longest ago and had to make room for the others, so it is searched anew.
    EXPECT_GT(looks_of_a_play(), 0);
}

}  // namespace
