/*
 * Leads from the command line to the data of a level tool: the options name a game, its contents
 * are loaded, and levels, cells and numbers are read from them and checked. A reader that fails
 * reports the reason through tool_failed and gives back an empty value, so callers only have to
 * stop and needn't report again. The rest turns walls, cells and counts into text and gathers
 * marked cells into groups.
 */
#include "harness/level_tools.h"

#include <algorithm>
#include <charconv>

#include "base/files.h"
#include "base/folders.h"
#include "harness/game_window.h"

GameContentsPtr contents_for(const ToolOptions &options, const std::string &otherwise) {
    const FoundGame game = game_of(options, otherwise);
    std::string error;
    GameContentsPtr contents;
    // Asked before loading, so that a mistyped or empty name gets a message of its own.
    if (!known_game(game.id))
        error = "there is no game named \"" + game.id + "\"";
    else
        contents = load_contents(game, &error);
    if (!contents) tool_failed("load failed: " + error);
    return contents;
}

int run_with_game(const ToolOptions &options, const std::string &otherwise, const std::vector<GameFamily> &families,
                  LevelTool tool) {
    const GameContentsPtr contents = contents_for(options, otherwise);
    if (!contents) return 1;
    if (std::ranges::count(families, contents->game.family)) return tool(*contents, options);
    return tool_failed("this tool isn't for " + std::string(contents->game.title));
}

// ---- Options

std::optional<int> number_in(const std::string &text) {
    int number = 0;
    const char *const end = text.data() + text.size();
    const auto [stop, wrong] = std::from_chars(text.data(), end, number);
    // Both checks are needed: "12a" gives 12 without an error but stops before the end, while ""
    // and numbers too large for an int give an error. Spaces and a leading plus are refused, too,
    // so callers strip the text first.
    return wrong == std::errc() && stop == end ? std::optional(number) : std::nullopt;
}

// Changed bytes in a packed level mostly leave one that can be read. What tells them is a tile that the game doesn't have;
// everybody draws and walks through such a tile, so the tools go on with it, too.
static void warn_of_damage(const GameContents &contents, const GameLevel &level, int number) {
    for (int plane = 0; plane <= contents.tile_plane; ++plane) {
        const Words &tiles = level.plane[size_t(plane)];
        const int count = contents.tile_count(plane);
        // Tile numbers begin at 0, so with a count of 100 the last good one is 99.
        const auto wrong = std::ranges::find_if(tiles, [&](int tile) { return tile >= count; });
        if (wrong == tiles.end()) continue;
        const int cell = int(wrong - tiles.begin());
        tool_failed(text_format("level %d may be damaged: the game has no tile %d, which stands at %s", number,
                                int(*wrong), cell_text({cell % level.width, cell / level.width})));
        // One warning per level is enough; further bad tiles, also those in later planes, aren't
        // named.
        return;
    }
}

std::optional<GameLevel> level_for(const GameContents &contents, int number) {
    std::string error;
    std::optional<GameLevel> level = contents.load_level(number, &error);
    if (level)
        warn_of_damage(contents, *level, number);
    else
        tool_failed(text_format("level %d: %s", number, error));
    return level;
}

std::optional<CellRect> rect_for(const ToolOptions &options, const GameLevel &level, const std::string &otherwise) {
    const std::string text = options.text("rect", otherwise);
    std::vector<int> corners;
    for (const std::string &part : split(text, ','))
        if (const auto number = number_in(strip(part))) corners.push_back(*number);
    // Parts that aren't numbers were dropped above, so four corners alone prove little:
    // "1,2,x,3,4" leaves four as well, and its fourth comma gives it away.
    if (corners.size() != 4 || std::ranges::count(text, ',') != 3)
        return tool_failed("--rect wants four numbers, X0,Y0,X1,Y1, and got " + text), std::nullopt;
    // Both corners belong to the rectangle. In a level of 40x30, "-5,10,100,20" becomes
    // 0,10,39,20.
    const CellRect rect = {std::max(corners[0], 0), std::max(corners[1], 0), std::min(corners[2], level.width - 1),
                           std::min(corners[3], level.height - 1)};
    // Fails for corners in the wrong order and for a rectangle that lies wholly outside, as
    // cutting it leaves its start behind its end: 50 to 60 in a width of 40 becomes 50 to 39.
    if (rect[0] <= rect[2] && rect[1] <= rect[3]) return rect;
    return tool_failed(text_format("no cell of %s lies in this level of %dx%d", text, level.width, level.height)),
           std::nullopt;
}

std::optional<std::vector<int>> numbers_for(const ToolOptions &options, const std::string &name) {
    std::vector<int> numbers;
    for (const std::string &part : options.list(name)) {
        const auto number = number_in(strip(part));
        if (!number) return tool_failed("--" + name + " wants numbers, 1,2,3, and got " + part), std::nullopt;
        numbers.push_back(*number);
    }
    return numbers;
}

std::optional<NumberedLevels> read_levels(const GameContents &contents, const std::vector<int> &numbers) {
    NumberedLevels levels;
    // Goes on after a level that can't be read, so that each bad one is reported; the sizes then
    // tell whether one is lacking. A number given twice is read twice.
    for (const int number : numbers)
        if (auto level = level_for(contents, number)) levels.emplace_back(number, std::move(*level));
    return levels.size() == numbers.size() ? std::optional(std::move(levels)) : std::nullopt;
}

std::optional<NumberedLevels> all_levels(const GameContents &contents) {
    std::vector<int> numbers;
    for (const LevelSlot &slot : contents.levels()) numbers.push_back(slot.number);
    return read_levels(contents, numbers);
}

std::optional<NumberedLevels> levels_for(const ToolOptions &options, const GameContents &contents) {
    if (!options.has("levels")) return all_levels(contents);
    const auto numbers = numbers_for(options, "levels");
    return numbers ? read_levels(contents, *numbers) : std::nullopt;
}

SecretOptions finder_options(const ToolOptions &options) {
    SecretOptions wanted;
    // --fore_opaque wins over --fore, and without either the finder's own default stays.
    wanted.fore_opaque = options.number("fore_opaque", options.number("fore", wanted.fore_opaque));
    wanted.body_h = options.whole("body_h", wanted.body_h);
    wanted.min_area = options.whole("min_area", wanted.min_area);
    wanted.drift = options.whole("drift", wanted.drift);
    wanted.jump = options.whole("jump", wanted.jump);
    // Gravity is on unless it is given as 0, whereas edges, below, keep the finder's default when
    // they aren't given.
    wanted.gravity = options.text("gravity", "1") != "0";
    if (options.has("edges")) wanted.edges = options.text("edges") != "0";
    return wanted;
}

std::string out_folder(const ToolOptions &options, const std::string &otherwise) {
    const std::string folder = options.text("out", otherwise);
    std::string error;
    if (make_folders(folder, &error)) return folder;
    tool_failed("could not make the folder " + folder + ": " + error);
    return "";
}

// ---- What they say

int tool_failed(const std::string &why) {
    std::fprintf(stderr, "%s\n", why.c_str());
    return 1;
}

bool save_text(const std::string &path, std::string_view text) {
    std::string error;
    if (write_text(path, text, &error)) return true;
    tool_failed(path + ": " + error);
    return false;
}

// ---- Tiles and cells

int wall_digits(const TileTraits &tile) {
    // The digits add up: a tile with a top and a left wall gives 1 + 8 = 9.
    return (tile.top ? 1 : 0) | (tile.right ? 2 : 0) | (tile.bottom ? 4 : 0) | (tile.left ? 8 : 0);
}

std::string ruler(int first_column, int last_column) {
    std::string line(4, ' ');
    // Only every tenth column gets a digit, and only its tens: 20 gives 2, and 100 gives 0 again.
    // The four blanks before it stand over the row numbers.
    for (int x = first_column; x <= last_column; ++x) line += x % 10 ? ' ' : char('0' + x / 10 % 10);
    return line;
}

std::string cell_text(LevelCell cell) { return text_format("(%d, %d)", cell.x, cell.y); }

std::string tally_text(const std::map<std::string, int> &counts) {
    std::vector<std::string> parts;
    // The map sorts its keys as text, so "100" comes before "20".
    for (const auto &[name, count] : counts) parts.push_back(text_format("%s: %d", name, count));
    return "{" + join(parts, ", ") + "}";
}

std::set<LevelCell> places_of(const std::vector<int> &cells, int width) {
    std::set<LevelCell> places;
    for (const int cell : cells) places.insert({cell % width, cell / width});
    return places;
}

// A flood fill over the four neighbours; cells that touch only at a corner land in different
// groups. Groups are ordered by their lowest cell, but the cells within a group stand in the order
// in which the fill reached them. The width must be above zero when something is marked.
std::vector<std::vector<int>> groups_of(const Bytes &marked, int width) {
    std::vector<std::vector<int>> groups;
    Bytes left = marked;
    for (int first = 0; first < int(left.size()); ++first) {
        if (!left[size_t(first)]) continue;
        std::vector<int> &group = groups.emplace_back(), waiting;
        const auto take = [&](int cell) {
            if (cell < 0 || cell >= int(left.size()) || !left[size_t(cell)]) return;
            // Cleared on being queued, not on being visited; otherwise a cell with two neighbours
            // in the group could be queued twice.
            left[size_t(cell)] = 0;
            waiting.push_back(cell);
        };
        take(first);
        while (!waiting.empty()) {
            const int cell = waiting.back(), x = cell % width;
            waiting.pop_back();
            group.push_back(cell);
            // Keeps the fill from running over the side: at a width of 10, cells 19 and 20 follow
            // each other but lie at opposite ends of two rows. Above and below need no such check,
            // as take refuses numbers outside the level.
            if (x > 0) take(cell - 1);
            if (x < width - 1) take(cell + 1);
            take(cell - width);
            take(cell + width);
        }
    }
    return groups;
}
