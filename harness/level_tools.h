// What the tools that look into levels have alike: their game, a level, their options, and words for tiles and cells.
//
// Each of these tools is a function of a game that was read, so that a test can hand it one of its own; the tool of the
// command line reads the game first.
#pragma once

#include <cstdio>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "base/text.h"
#include "games/engines.h"
#include "games/secrets/cell_rects.h"
#include "games/secrets/secret_finder.h"
#include "harness/tools.h"

using LevelTool = int (*)(const GameContents &contents, const ToolOptions &options);

// The game that --game and --game_data (else --sample) name. None: told on the error output.
GameContentsPtr contents_for(const ToolOptions &options, const std::string &otherwise);
// Runs the tool with it when it is of one of these families.
int run_with_game(const ToolOptions &options, const std::string &otherwise, const std::vector<GameFamily> &families,
                  LevelTool tool);

// Each in the source of its name
int secrets_cells(const GameContents &contents, const ToolOptions &options);
int secrets_regions(const GameContents &contents, const ToolOptions &options);
int secrets_doru(const GameContents &contents, const ToolOptions &options);
int secrets_check(const GameContents &contents, const ToolOptions &options);
int secrets_json(const GameContents &contents, const ToolOptions &options);
int secrets_dreams(const GameContents &contents, const ToolOptions &options);
int secret_report(const GameContents &contents, const ToolOptions &options);

// ---- Their options. None or "": told on the error output
std::optional<GameLevel> level_for(const GameContents &contents, int number);
std::optional<CellRect> rect_for(const ToolOptions &options, const GameLevel &level,
                                 const std::string &otherwise);  // --rect, cut to the level
std::optional<std::vector<int>> numbers_for(const ToolOptions &options, const std::string &name);  // comma-separated
// Many levels are read before anything is written: none when one of them can't be.
using NumberedLevels = std::vector<std::pair<int, GameLevel>>;
std::optional<NumberedLevels> read_levels(const GameContents &contents, const std::vector<int> &numbers);
std::optional<NumberedLevels> all_levels(const GameContents &contents);
std::optional<NumberedLevels> levels_for(const ToolOptions &options,
                                         const GameContents &contents);  // --levels, else all
std::optional<int> number_in(const std::string &text);                   // the number that it is, and nothing else
SecretOptions finder_options(const ToolOptions &options);
std::string out_folder(const ToolOptions &options, const std::string &otherwise);  // --out, made

// ---- What they say
template <typename... Arguments>
void say(const char *format, const Arguments &...arguments) {
    std::puts(text_format(format, arguments...).c_str());
}
int tool_failed(const std::string &why);                         // on the error output; gives 1
bool save_text(const std::string &path, std::string_view text);  // false: told on the error output

// ---- Tiles and cells
int wall_digits(const TileTraits &tile);               // what stops from the north 1, east 2, south 4, west 8
std::string ruler(int first_column, int last_column);  // over rows that begin with their number: tens of columns
std::string cell_text(LevelCell cell);                 // "(3, 5)"
std::string tally_text(const std::map<std::string, int> &counts);  // "{key: 1, 100: 12}"
std::set<LevelCell> places_of(const std::vector<int> &cells, int width);
std::vector<std::vector<int>> groups_of(const Bytes &marked, int width);  // marked cells that hang together
