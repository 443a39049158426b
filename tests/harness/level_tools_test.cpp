// What the tools say of small levels, whole. A tile is a letter here, and its number is that of the letter.
#include "harness/level_tools.h"

#include <gtest/gtest.h>

#include "base/files.h"
#include "base/json.h"
#include "base/picture.h"
#include "tests/maker/toy_game.h"

namespace {

constexpr int START = 255;  // the marker of Zuvu in the first games; 1 in the later ones

// A game of one level made of letters and markers. Level 2 can be listed as well, but loading it
// always fails.
class SmallGame : public ToyGame {
public:
    SmallGame(const std::string &id, std::map<char, TileTraits> tiles, const std::vector<std::string> &rows,
              const std::map<LevelCell, int> &markers)
        : ToyGame(id, std::move(tiles)), only(level(rows)) {
        for (const auto &[cell, marker] : markers) only.set_word(marker_plane, cell.x, cell.y, marker);
        only.name = "Small";
        // Each tile first gets a picture of its own letter, so tiles only look alike where a test
        // paints one over later. Tile 0 gets the picture of the dot.
        for (int tile = 0; tile < TILES; ++tile) paint(char(tile), tile ? char(tile) : '.');
    }
    std::vector<LevelSlot> levels() const override {
        std::vector<LevelSlot> slots = {{1, only.name}};
        if (with_damaged_level) slots.push_back({2, ""});
        return slots;
    }
    bool with_damaged_level = false;
    std::optional<GameLevel> load_level(int number, ErrorText error) const override {
        if (number == 1) return only;
        fail(error, "it isn't there");
        return std::nullopt;
    }

private:
    // Made by level of the base class, which is already constructed when this member is.
    ZuvuLevel only;
};

// Runs a tool with these options, checks its exit code against wanted and returns what it wrote to
// stdout. Stderr is not caught here, so a test that expects a complaint catches it around the
// call.
std::string output_of(LevelTool tool, const GameContents &game, std::map<std::string, std::string> values,
                      int wanted = 0) {
    ToolOptions options;
    options.values = std::move(values);
    testing::internal::CaptureStdout();
    EXPECT_EQ(tool(game, options), wanted);
    return testing::internal::GetCapturedStdout();
}

// A wall that is none hides a room.
SmallGame first_game() {
    // The f tiles of columns 6-7 look like wall but let Zuvu through, and behind them lies g at
    // (9, 2), which the tools call 100.
    SmallGame game("zuvu1", {{'#', ToyGame::SOLID}, {'=', ToyGame::TOP}, {'f', {}}, {'g', {.use = 7}}},
                   {"############", "#.....ff...#", "#..==.ff.g.#", "############"}, {{{2, 2}, START}});
    game.paint('f', '#');
    return game;
}

TEST(LevelTools, TellOfAFirstGame) {
    const SmallGame game = first_game();
    // A cell is told as tile, walls in hexadecimal and marker: 35:f:0 is # with walls 15. The
    // rectangle down to row 99 is cut at row 3, the last of the level. With look alone the group
    // of 4 cells is left out, as all of it is reached; all prints it nevertheless.
    const struct {
        LevelTool tool;
        std::map<std::string, std::string> options;
        const char *says;
    } cases[] = {
        {secrets_cells,
         {{"rect", "1,1,6,99"}},
         "  1|   0:0:0   0:0:0   0:0:0   0:0:0   0:0:0 102:0:0\n"
         "  2|   0:0:0   0:0:0s255  61:1:0  61:1:0   0:0:0 102:0:0\n"
         "  3|  35:f:0  35:f:0  35:f:0  35:f:0  35:f:0  35:f:0\n"},
        {secrets_cells, {{"find", "103,61"}}, "3,2:t61 4,2:t61 9,2:t103\n"},
        {secrets_regions,
         {},
         "area x 6-10 y 1-2 contacts 1: 100\n"
         "  passages: y1:6-7 y2:6-7\n"
         "  areas: y1:8-10 y2:8-10\n"
         "  items: 100@9,2\n"},
        {secrets_regions, {{"look", "1"}}, ""},
        {secrets_regions, {{"look", "1"}, {"all", "1"}}, "look 4 cells (reached 4, offscreen 0): y1:6-7 y2:6-7\n"},
    };
    for (const auto &[tool, options, says] : cases) EXPECT_EQ(output_of(tool, game, options), says);
}

TEST(LevelTools, FindTwinsOfTheFirstGames) {
    const TemporaryFolder out;
    // The real wall and its double are told from both sides: # is HIDDEN because it looks like an
    // open tile, f is FAKE because it looks like a wall. At (1, 0) the map shows m for the marker
    // instead of the fake tile, so the list under the map has to name that cell.
    SmallGame game("zuvu1", {{'#', ToyGame::SOLID}, {'f', {}}, {'=', ToyGame::TOP}, {'g', {.use = 7}}},
                   {".f=g", "SS#g"}, {{{0, 0}, START}, {{1, 0}, 3}});
    game.paint('f', '#');
    EXPECT_EQ(output_of(secrets_doru, game, {{"out", out.path}}),
              "tile 35 (walls 15 intile 0) looks like 102 (walls 0 intile 0): 0 px differ -> HIDDEN\n"
              "tile 102 (walls 0 intile 0) looks like 35 (walls 15 intile 0): 0 px differ -> FAKE\n"
              "level 1: 2 deceptive cells\n");
    EXPECT_EQ(read_text(join_path(out.path, "zuvu1_level01.txt")),
              "    0   \n"
              "  0 Sm=*\n"
              "  1 ..H*\n"
              "\n"
              "1,0 t102 FAKE(like 35, 0px)\n"
              "2,1 t35 HIDDEN(like 102, 0px)\n");
}

TEST(LevelTools, ReportOnEachLevel) {
    const TemporaryFolder out;
    // Really reached are the 10 columns by 2 rows within the walls, 20 cells; going by looks, only
    // columns 1-5, which makes 10. The other 10 are the region, 4 passages and 6 cells behind
    // them. The start is told as (2, 1), one row above its marker.
    const SmallGame game = first_game();
    EXPECT_EQ(output_of(secret_report, game, {{"out", out.path}}),
              "zuvu1 1 LEVEL01 (12x4) start (2, 1): 1 regions  "
              "[lookalike 4, invisible 0, reach real 20, visual 10]\n"
              "   area     x 6-10 y 1-2  passages 4 platforms 0 areas 6 contacts 1  100\n");
    const std::string summary = read_text(join_path(out.path, "zuvu1_secrets.json")).value_or("");
    EXPECT_EQ(parse_json(summary), parse_json(R"([{"level": 1, "name": "LEVEL01", "width": 12, "height": 4,
        "start": [2, 1], "hidden_platforms": [], "regions": [{"kind": "area", "x0": 6, "y0": 1, "x1": 10, "y1": 2,
        "passages": 4, "areas": 6, "platforms": 0, "contacts": 1, "contents": ["100"]}]}])"));
    // The comparison of parsed values takes any layout, so the indentation by one space is checked
    // on the text itself.
    EXPECT_TRUE(summary.starts_with("[\n {\n  \"height\": 4,\n"));
    const auto map = load_png(join_path(out.path, "zuvu1_level01.png"));
    ASSERT_TRUE(map);
    EXPECT_EQ(map->w, 12 * 16);
}

// Poles, ramps, doors, a link, and an item behind a tile that is drawn in front of everybody.
SmallGame later_game() {
    // The marker on the door at (3, 2) is 2 * 256 + 1 = 513 and leads to column 2, row 1. Marker
    // 57 lies in the open, 61 behind B, and 62 behind b.
    SmallGame game("zuvu4",
                   {{'#', ToyGame::SOLID},
                    {'|', {.use = 1}},
                    {'D', {.use = 2}},
                    {'/', {2, 0, 1, 0}},
                    {'B', {.in_front = true}},
                    {'b', {.in_front = true}}},
                   {"##########", "#........#", "#.|D/.BbB#", "##########"},
                   {{{1, 2}, 1}, {{3, 2}, 2 * 256 + 1}, {{5, 2}, 57}, {{6, 2}, 61}, {{7, 2}, 62}, {{8, 2}, 69}});
    // Only half of b is drawn, so the item under it is covered by 50%, just enough for the cover
    // option of 50 in the check below.
    game.paint('b', 'B', 8);
    return game;
}

TEST(LevelTools, TellOfALaterGame) {
    const TemporaryFolder out;
    const SmallGame game = later_game();
    const std::string table = join_path(out.path, "table.json");
    // The first entry holds the cell of marker 61 only, so 62 at (7, 2) is left over as a miss.
    // Its id looks like a path, but the picture must still land in the out folder, as _bush.png.
    write_text(table,
               R"({"levels": {"1": [{"id": "../bush", "cells": [[6, 2, 6, 2]]}, {"id": "none", "cells": []}]}})");
    const struct {
        LevelTool tool;
        std::map<std::string, std::string> options;
        const char *says;
    } cases[] = {
        {secrets_cells,
         {{"rect", "1,2,9,2"}},
         "Small 10x4\n"
         "  2| 0/0,i1 0/124.m1 0/68.m2,i(2,1) 0/47./b 0/0,i57 0/66.F,i61 0/98.F,i62 0/66.F,i69 0/35.trbl\n"},
        {secrets_cells,
         {{"ascii", "1"}},
         "Small 10x4\n"
         "    0         \n"
         "  0 ##########\n"
         "  1 #........#\n"
         "  2 #.|d/+++F#\n"
         "  3 ##########\n"},
        {secrets_check,
         {{"list", table}, {"misses", "1"}, {"cover", "50"}},
         "map 1 Small: 1 hidden items in no entry: (7, 2) info 62 cover 50%\n"
         "1 hidden items in no entry\n"},
        {secrets_check,
         {{"list", table}, {"out", out.path}},
         "none: no cells\n"
         "../bush: 1 cells, 1 items, 0 in plain view, 1 unreached\n"
         "1 pictures in OUT\n"},
    };
    for (const auto &[tool, options, says] : cases)
        EXPECT_EQ(replace_all(output_of(tool, game, options), out.path, "OUT"), says);
    const auto picture = load_png(join_path(out.path, "_bush.png"));
    ASSERT_TRUE(picture);
    // As wide as two levels of 10 * 16 = 160 pixels with 8 more, all doubled: 328 * 2 = 656, and
    // 64 * 2 = 128 high.
    EXPECT_EQ(std::pair(picture->w, picture->h), std::pair((2 * 10 * 16 + 8) * 2, 4 * 16 * 2));
}

// Each selector, the file that comes of them, and what the tool says of those that find nothing.
TEST(LevelTools, WriteTheTableOfSecrets) {
    const TemporaryFolder out;
    const SmallGame game = first_game();
    const std::string spec = join_path(out.path, "spec.json"), table = join_path(out.path, "new/table.json");
    // select is pasted in as JSON text, so it may hold several selectors with commas between them.
    const auto write = [&](const std::string &id, const std::string &select) {
        return R"({"id": ")" + id + R"(", "what": "a \"room\"", "kind": "secret", "source": "", "hidden_by": "wall",)" +
               R"( "contents": ["100"], "select": [)" + select + "]}";
    };
    const auto run = [&](const std::string &entries, int wanted = 0) {
        write_text(spec, R"({"levels": {"1": [)" + entries + "]}}");
        const std::string says = output_of(secrets_json, game, {{"spec", spec}, {"out", table}, {"check", ""}}, wanted);
        return replace_all(says, table, "OUT");
    };
    // look takes the 4 joined cells of the fake wall, starting at (6, 1), items adds the one at
    // (9, 2), and exclude takes (7, 2) away: 4 + 1 - 1 = 4.
    EXPECT_EQ(run(write("room", R"({"look": [6, 1]}, {"items": [0, 0, 99, 3]}, {"exclude": [7, 2, 7, 2]})")),
              "1 room: 4 cells {fake wall: 3, item 100: 1}\nzuvu1: 1 levels, 1 entries, 0 problems -> OUT\n");
    // Compared as text, because tabs, the order of fields and escaped quotes matter here. The
    // selectors are gone and their cells stand as rectangles instead. The folder "new" didn't
    // exist before the run.
    EXPECT_EQ(read_text(table),
              "{\n\t\"game\": \"zuvu1\",\n\t\"levels\": {\n\t\t\"1\": [\n\t\t\t{\n\t\t\t\t\"id\": \"room\",\n"
              "\t\t\t\t\"what\": \"a \\\"room\\\"\",\n\t\t\t\t\"cells\": [[6, 1, 7, 1], [6, 2, 6, 2], [9, 2, 9, 2]],\n"
              "\t\t\t\t\"kind\": \"secret\",\n\t\t\t\t\"source\": \"\",\n\t\t\t\t\"hidden_by\": \"wall\",\n"
              "\t\t\t\t\"contents\": [\"100\"]\n\t\t\t}\n\t\t]\n\t}\n}\n");

    // region wants a region that lies wholly inside: this one spans columns 6-10, so a selector
    // that ends at column 9 finds nothing. passage is content with touching one, and column 6 is
    // enough for all 4 cells. Lines with !! tell of problems but leave the exit code at 0, and the
    // odd cell (1, 1) is still taken.
    const struct {
        const char *select, *says;
    } cases[] = {
        {R"({"region": [6, 1, 10, 2]})", "1 a: 5 cells {passage: 4, secret area + 100: 1}\n"},
        {R"({"passage": [5, 1, 6, 3]})", "1 a: 4 cells {open passage: 4}\n"},
        {R"({"rect": [0, 0, 11, 3]})", "1 a: 5 cells {fake wall: 4, secret area + 100: 1}\n"},
        {R"({"cells": [[9, 2], [1, 1]]})",
         "  !! a: cell (1, 1) is not a hiding cell or item (tile 0)\n1 a: 2 cells {100: 1, UNCLASSIFIED tile 0: 1}\n"},
        {R"({"look": [1, 1]})", "  !! a: look seed (1, 1) is not a look-solid cell\n1 a: 0 cells {}\n"},
        {R"({"region": [6, 1, 9, 2]})",
         "  !! a: no finder region inside [6,1,9,2]\n"
         "  !! a: selector {\"region\":[6,1,9,2]} added nothing\n1 a: 0 cells {}\n"},
    };
    for (const auto &[select, says] : cases) {
        const std::string said = run(write("a", select));
        // Leaves out the summary line with its path, which the first run has already checked.
        EXPECT_EQ(said.substr(0, said.find("zuvu1: ")), says);
    }

    // Whatever is wrong with the list, the table stays as it was.
    const auto before = read_text(table);
    // In turn a rectangle outside the level, a seed with one number, a cell below the last row, an
    // entry without selectors, and text that isn't JSON. Each has to end with exit code 1 before
    // the table is replaced.
    for (const std::string &entries :
         {write("a", R"({"rect": [40, 1, 50, 2]})"), write("a", R"({"look": [6]})"),
          write("a", R"({"cells": [[1, 99]]})"), std::string(R"({"id": "a"})"), std::string("[")}) {
        testing::internal::CaptureStderr();
        EXPECT_EQ(run(entries, 1), "");
        EXPECT_NE(testing::internal::GetCapturedStderr(), "") << entries;
    }
    EXPECT_EQ(read_text(table), before);
}

TEST(LevelTools, TellOfDereZavazo) {
    const TemporaryFolder out;
    // Item 21 lies in the fake tile at (5, 1) and key 32 behind B at (4, 2). Only the key counts
    // as a hidden item, since B is drawn over it. Both belong to one group, because (5, 1), (5, 2)
    // and (4, 2) touch.
    SmallGame game("vadadir", {{'#', ToyGame::SOLID}, {'f', {}}, {'x', {9, 1, 1, 1}}, {'B', {.in_front = true}}},
                   {"#######", "#....f#", "#.xBBf#", "#######"}, {{{1, 2}, 1}, {{4, 2}, 32}, {{5, 1}, 21}});
    game.paint('f', '#');
    EXPECT_EQ(output_of(secrets_dreams, game, {{"out", out.path}, {"items", "1"}, {"groups", "1"}}),
              "map 1 Small 7x4 start (1, 2): items {100: 1, key: 1}\n"
              "   hidden items (1): key@4,2(100%)\n"
              "   items: 100@5,1 key@4,2(100%)\n"
              "   twins: 35(wall f, 18 cells) 102(open, 2 cells)\n"
              "   group 1 (3 cells): [5, 1, 5, 1], [4, 2, 5, 2]\n"
              "      items: 100@5,1 key@4,2(100%)\n"
              "   fake tiles: 102:f(open, intile 0, 100%, 2 cells)\n"
              "   fake cells: y1:5 y2:5\n"
              "   passable drawn over Zuvu (2): y2:3-4\n");
    // Each cell has room for one letter. At (5, 1) the + of the item goes before the f of the fake
    // tile, and at (4, 2) the H of the hidden item before the F of what is drawn in front.
    EXPECT_EQ(read_text(join_path(out.path, "vadadir193_map01.txt")),
              "    0      \n"
              "  0 #######\n"
              "  1 #....+#\n"
              "  2 #KxFHf#\n"
              "  3 #######\n");
    EXPECT_EQ(output_of(secrets_dreams, game, {{"rect", "1,2,5,2"}}),
              "map 1 Small 7x4\n"
              "  2| 0/0,i1 0/120.t9rb1l 0/66.F 0/66.F,i32 0/102\n");
    EXPECT_EQ(output_of(secrets_dreams, game, {{"find", "66"}}), "map 1: 3,2:f66 4,2:f66\n");
}

TEST(LevelTools, SayWhyTheyFailed) {
    const TemporaryFolder out;
    const SmallGame game = later_game();
    const std::string broken = join_path(out.path, "broken.json");
    write_text(broken, "[1, 2");
    const std::string odd = join_path(out.path, "odd.json");
    write_text(odd, R"({"levels": {"one": []}})");
    // A level number that is far too large is cut to 1000000 before the level is looked for. A
    // rectangle may reach beyond the level, as above, but one that lies wholly outside is refused.
    const struct {
        LevelTool tool;
        std::map<std::string, std::string> options;
        const char *error;
    } cases[] = {
        {secrets_cells, {{"level", "7"}}, "level 7: it isn't there\n"},
        {secrets_cells, {{"level", "1e99"}}, "level 1000000: it isn't there\n"},
        {secrets_cells, {{"rect", "1,2,3"}}, "--rect wants four numbers, X0,Y0,X1,Y1, and got 1,2,3\n"},
        {secrets_cells, {{"rect", "20,0,30,3"}}, "no cell of 20,0,30,3 lies in this level of 10x4\n"},
        {secrets_regions, {{"level", "-1"}}, "level -1: it isn't there\n"},
        {secrets_check, {{"list", broken}}, "no list: "},
        {secrets_check, {{"list", odd}}, "no list: "},
    };
    for (const auto &[tool, options, error] : cases) {
        testing::internal::CaptureStderr();
        EXPECT_EQ(output_of(tool, game, options, 1), "");
        EXPECT_TRUE(testing::internal::GetCapturedStderr().starts_with(error)) << error;
    }
}

TEST(LevelTools, TellOfALevelThatMayBeDamaged) {
    // The letter a is tile 97, while \xFF makes a number for which the game has no tile. That
    // brings a warning but no failure: the exit code stays 0, and the search finds nothing and
    // prints an empty line.
    const SmallGame whole("zuvu1", {}, {"...", ".a."}, {}), damaged("zuvu1", {}, {"...", ".\xFF."}, {});
    for (const SmallGame *game : {&whole, &damaged}) {
        testing::internal::CaptureStderr();
        EXPECT_EQ(output_of(secrets_cells, *game, {{"find", "97"}}), game == &whole ? "1,1:t97\n" : "\n");
        const std::string told = testing::internal::GetCapturedStderr();
        EXPECT_EQ(told.starts_with("level 1 may be damaged: the game has no tile "), game == &damaged) << told;
    }
}

TEST(LevelTools, WriteNothingWhenALevelCanNotBeRead) {
    SmallGame first = first_game(), later = later_game(), dreams("vadadir", {}, {"..."}, {});
    const TemporaryFolder folder;
    const std::string list = join_path(folder.path, "list.json"), out = join_path(folder.path, "out");
    // Level 2 has an entry too, so that secrets_check has to load it.
    write_text(list, R"({"levels": {"1": [{"id": "a", "cells": [[1, 1, 1, 1]]}], "2": [{}]}})");
    const std::pair<LevelTool, SmallGame *> cases[] = {
        {secrets_doru, &first}, {secret_report, &first}, {secrets_check, &later}, {secrets_dreams, &dreams}};
    // Level 1 can be read and level 2 can't. The tools must therefore load all they need before
    // writing, as not even the out folder may be there afterwards.
    for (const auto &[tool, game] : cases) {
        game->with_damaged_level = true;
        testing::internal::CaptureStderr();
        EXPECT_EQ(output_of(tool, *game, {{"out", out}, {"list", list}}, 1), "");
        EXPECT_EQ(testing::internal::GetCapturedStderr(), "level 2: it isn't there\n");
        EXPECT_FALSE(exists(out));
    }
}

}  // namespace
