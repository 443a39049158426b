// --tool=secrets_dreams: what can hide a secret in the maps of Dere Zavazo, straight from their tiles: some look alike and
// act differently, and items lie behind tiles that are drawn in front of Zuvu.
#include <algorithm>

#include "base/files.h"
#include "base/folders.h"
#include "games/dreams/data/dreams_data.h"
#include "games/secrets/dreams_secrets.h"
#include "harness/game_window.h"
#include "harness/level_tools.h"

namespace {

// Draws each chosen level as a text map in a file and prints what may be hidden in it. DreamsMap
// first walks the cells in text_map, where letter picks the characters and notes items, fakes and
// open front tiles on the way; print reports from these notes and so has to come second. One
// FrontTiles serves all levels and remembers how much a tile covers. With --rect or --find the
// tool prints raw tiles or places instead and writes no maps, and --compare first sets the other
// release against this one.
enum Mark { START = 1, OTHER_START = 2, DOOR = 33 };

// What is known of each front tile.
class FrontTiles {
public:
    FrontTiles(const GameContents &contents, int least_cover) : contents(contents), least_cover(least_cover) {}

    TileTraits traits(int tile) const { return contents.traits(contents.tile_plane, tile); }
    int cover(int tile) {
        // try_emplace looks up and reserves the place in one go: a new tile gets a 0 that the next
        // line replaces, a known one keeps its number. So cover_of runs once per tile, however
        // many cells and levels show it.
        const auto [known, is_new] = covers.try_emplace(tile);
        if (is_new) known->second = cover_of(contents, tile);
        return known->second;
    }
    // in_front is asked first, so the cover of tiles behind Zuvu isn't worked out here. The limit
    // itself counts: with 50 percent asked for, a tile that covers 50 is enough.
    bool over_zuvu(int tile) { return traits(tile).in_front && cover(tile) >= least_cover; }

    const GameContents &contents;

private:
    const int least_cover;  // percent
    std::map<int, int> covers;
};

// One level, its notes and its report. It keeps references to the level and to the shared
// FrontTiles, so both have to outlive it.
class DreamsMap {
public:
    DreamsMap(FrontTiles &tiles, const GameLevel &level, int number)
        : tiles(tiles), secrets(tiles.contents), level(level), number(number), twins(secrets.twins(level)) {
        // Counted over the whole level up front, so these numbers don't depend on text_map, unlike
        // the sets that letter fills.
        for (const int tile : level.plane[1]) ++cells_of[tile];
        // insert keeps what is there: a tile that is a fake in two groups stays what the first one
        // called it.
        for (const TileTwins &group : twins) fakes.insert(group.fakes.begin(), group.fakes.end());
    }

    // Call it once per object. Each call runs letter over all cells again and would append every
    // item to the list a second time.
    std::string text_map() {
        std::string map = ruler(0, level.width - 1) + "\n";
        for (int y = 0; y < level.height; ++y) {
            map += text_format("%3d ", y);
            for (int x = 0; x < level.width; ++x) map += letter({x, y});
            map += "\n";
        }
        return map;
    }

    // After text_map.
    void print(bool all_items, bool groups) {
        std::map<std::string, int> counts;
        for (const auto &[cell, name] : items) ++counts[name];
        say("map %d %s %dx%d start %s: items %s", number, level.name, level.width, level.height, cell_text(start),
            tally_text(counts));
        if (!hidden.empty()) say("   hidden items (%d): %s", int(hidden.size()), notes_of(hidden));
        if (all_items) {
            // Takes the cells of all items, so that notes_of, which picks by cell, leaves none
            // out.
            std::set<LevelCell> cells;
            for (const auto &[cell, name] : items) cells.insert(cell);
            say("   items: %s", notes_of(cells));
        }
        // Names all tiles of a group, fakes or not, each with its behaviour and its number of
        // cells, so the odd one out can be seen next to its twins.
        for (const TileTwins &group : twins) {
            std::vector<std::string> notes;
            for (const int tile : group.tiles)
                notes.push_back(text_format("%d(%s, %d cells)", tile, secrets.behaviour(tile), cells_of[tile]));
            say("   twins: %s", join(notes, " "));
        }
        if (groups) print_groups();
        if (!fakes.empty()) print_fakes();
        if (!open_in_front.empty())
            say("   passable drawn over Zuvu (%d): %s", int(open_in_front.size()), runs_of(open_in_front));
    }

private:
    char letter(LevelCell cell) {
        const size_t at = size_t(cell.y * level.width + cell.x);
        const int tile = level.plane[1][at], mark = level.plane[2][at];
        const bool over_zuvu = tiles.over_zuvu(tile);
        const auto fake = fakes.find(tile);
        // The notes are taken before the first return, so a fake tile under a start, a door or an
        // item is still counted although the map shows another letter there. A fake doesn't go
        // into open_in_front as well, which keeps the two lists apart.
        if (fake != fakes.end())
            fake_cells.insert(cell);
        else if (over_zuvu && !tiles.traits(tile).solid())
            open_in_front.insert(cell);

        // If a level has several start marks, the last one in reading order is the one that print
        // shows.
        if (mark == START || mark == OTHER_START) start = cell;
        if (mark == START || mark == OTHER_START) return 'K';
        if (mark == DOOR) return 'd';
        // An empty name means that the mark is no item, and the tile decides the letter.
        if (const std::string item = item_of_marker(tiles.contents.game, mark); !item.empty()) {
            items.emplace_back(cell, item);
            // An item counts as hidden when the tile of its own cell is drawn in front and covers
            // enough; neighbours play no part.
            if (over_zuvu) hidden.insert(cell);
            return over_zuvu ? 'H' : '+';
        }
        // The values of TileFake are the map letters themselves, so a new kind of fake needs a
        // value that can be printed.
        return fake != fakes.end() ? char(fake->second) : letter_of(tile, over_zuvu);
    }

    // The first match wins, so the order matters: a deadly tile is 'x' even if it is solid too,
    // and tops from 2 to 7 become '/' before solid() is asked.
    char letter_of(int tile, bool over_zuvu) const {
        const TileTraits traits = tiles.traits(tile);
        if (DreamsSecrets::kills(traits)) return 'x';
        if (traits.top > 1 && traits.top < 8) return '/';
        if (traits.bottom && !traits.top) return 'v';
        if (traits.solid()) return traits.only_top() ? '=' : '#';
        if (traits.use == dreams::TILE_POLE) return '|';
        // What is left stops nobody: 'F' covers Zuvu, a comma is some other tile and a dot is tile
        // 0.
        return over_zuvu ? 'F' : tile ? ',' : '.';
    }

    // "key@12,5(100%)": how much of it is hidden
    std::string notes_of(const std::set<LevelCell> &cells) {
        std::vector<std::string> notes;
        // Walks the items and not the cells, so the notes come row by row and cells without an
        // item drop out.
        for (const auto &[cell, name] : items) {
            if (!cells.contains(cell)) continue;
            const int tile = level.plane[1][size_t(cell.y * level.width + cell.x)];
            // The share is added for hidden items only. One that lies in plain view ends after its
            // place, as in "key@12,5".
            notes.push_back(text_format("%s@%d,%d", name, cell.x, cell.y) +
                            (hidden.contains(cell) ? text_format("(%d%%)", tiles.cover(tile)) : ""));
        }
        return join(notes, " ");
    }

    void print_groups() {
        // One byte per cell, row after row: in a level 40 wide, cell 3,2 is byte 2 * 40 + 3 = 83.
        // Fake cells and hidden items are marked alike, so a fake wall and the hidden item beside
        // it can fall into one group.
        Bytes deceptive(size_t(level.width * level.height));
        for (const std::set<LevelCell> *const cells : {&fake_cells, &hidden})
            for (const auto [x, y] : *cells) deceptive[size_t(y * level.width + x)] = 1;
        int group_number = 0;
        for (const std::vector<int> &group : groups_of(deceptive, level.width)) {
            const std::set<LevelCell> cells = places_of(group, level.width);
            std::vector<std::string> rects;
            // A group needn't be a rectangle, so it is printed as several, each as left, top,
            // right, bottom.
            for (const auto &[x0, y0, x1, y1] : rects_of(cells))
                rects.push_back(text_format("[%d, %d, %d, %d]", x0, y0, x1, y1));
            say("   group %d (%d cells): %s", ++group_number, int(group.size()), join(rects, ", "));
            if (const std::string notes = notes_of(cells); !notes.empty()) say("      items: %s", notes);
        }
    }

    void print_fakes() {
        std::vector<std::string> notes;
        // The cover is shown for every fake, also for tiles that aren't in front; " over Zuvu"
        // tells the two apart.
        for (const auto &[tile, fake] : fakes) {
            const TileTraits traits = tiles.traits(tile);
            notes.push_back(text_format("%d:%c(%s, intile %d%s, %d%%, %d cells)", tile, char(fake),
                                        secrets.behaviour(tile), traits.use, traits.in_front ? " over Zuvu" : "",
                                        tiles.cover(tile), cells_of[tile]));
        }
        say("   fake tiles: %s", join(notes, " "));
        say("   fake cells: %s", runs_of(fake_cells));
    }

    FrontTiles &tiles;
    // Has to stay above twins: members are set up in the order they are declared, and twins is
    // filled by a call to this one.
    const DreamsSecrets secrets;
    const GameLevel &level;
    const int number;
    const std::vector<TileTwins> twins;
    std::map<int, TileFake> fakes;
    std::map<int, int> cells_of;  // by tile

    LevelCell start = NO_CELL;
    std::vector<std::pair<LevelCell, std::string>> items;   // row by row
    std::set<LevelCell> hidden, fake_cells, open_in_front;  // items; tiles that aren't what they look like; places
};

// ---- In place of all that: the tiles of a box, or where some tiles are

void print_box(const GameContents &contents, const GameLevel &level, int number, const CellRect &rect) {
    say("map %d %s %dx%d", number, level.name, level.width, level.height);
    // Both corners belong to the box, so a box with equal corners prints one cell.
    for (int y = rect[1]; y <= rect[3]; ++y) {
        std::string line = text_format("%3d|", y);
        for (int x = rect[0]; x <= rect[2]; ++x) {
            const size_t at = size_t(y * level.width + x);
            const TileTraits tile = contents.traits(1, level.plane[1][at]);
            // Top, bottom and use are written with their numbers, right and left just as set or
            // not. A cell with tile 12 in plane 0, tile 345 in plane 1, top 1, a right side, in
            // front and mark 5 reads " 12/345.t1rF,i5".
            std::string flags = tile.top ? text_format("t%d", tile.top) : "";
            if (tile.right) flags += "r";
            if (tile.bottom) flags += text_format("b%d", tile.bottom);
            if (tile.left) flags += "l";
            if (tile.in_front) flags += "F";
            if (tile.use) flags += text_format("m%d", tile.use);
            line += text_format(" %d/%d%s%s", level.plane[0][at], level.plane[1][at], flags.empty() ? "" : ".", flags);
            if (level.plane[2][at]) line += text_format(",i%d", level.plane[2][at]);
        }
        say("%s", line);
    }
}

void print_places(const GameLevel &level, int number, const std::vector<int> &wanted) {
    std::vector<std::string> places;
    // Planes are stored row after row, so the remainder is the column and the quotient the row: at
    // width 60, cell 125 is 5,2.
    for (int cell = 0; cell < int(level.plane[1].size()); ++cell)
        if (const int tile = level.plane[1][size_t(cell)]; std::ranges::count(wanted, tile))
            places.push_back(text_format("%d,%d:f%d", cell % level.width, cell / level.width, tile));
    // Levels without any wanted tile print nothing, which keeps a search over all maps short.
    if (!places.empty()) say("map %d: %s", number, join(places, " "));
}

// ---- The two releases

std::string difference(const GameLevel &ours, const GameLevel &theirs) {
    // Stays empty if the levels are the same; compare_releases counts on that.
    std::vector<std::string> reasons;
    if (ours.width != theirs.width || ours.height != theirs.height)
        reasons.push_back(text_format("size %dx%d vs %dx%d", ours.width, ours.height, theirs.width, theirs.height));
    if (ours.name != theirs.name) reasons.push_back(text_format("name '%s' vs '%s'", ours.name, theirs.name));
    // Planes are compared only while nothing else differs. With another size the same index would
    // mean another cell. The loop also ends at the first plane that differs, so later planes go
    // unmentioned.
    for (size_t plane = 0; reasons.empty() && plane < ours.plane.size(); ++plane) {
        int cells = 0;
        for (size_t i = 0; i < ours.plane[plane].size(); ++i) cells += ours.plane[plane][i] != theirs.plane[plane][i];
        if (cells) reasons.push_back(text_format("plane %d differs in %d cells", int(plane), cells));
    }
    return join(reasons, ", ");
}

// Takes the options by value, as it changes "game" in them to load the other release; the caller's
// stay as they were. Maps that differ are a result and not a failure: false means that something
// couldn't be loaded.
bool compare_releases(const GameContents &ours, ToolOptions options) {
    const bool later = options.text("game", "vadadir193") == "vadadir193";
    options.values["game"] = later ? "vadadir" : "vadadir193";
    std::string error;
    const GameContentsPtr theirs = load_contents(game_of(options, ""), &error);
    if (!theirs) return tool_failed("compare: load failed: " + error), false;

    std::map<int, int> releases_with;
    // Counts in how many releases a number occurs: 2 means that there is a pair to compare.
    for (const GameContents *release : {&ours, theirs.get()})
        for (const LevelSlot &slot : release->levels()) ++releases_with[slot.number];
    int same = 0;
    bool fine = true;
    std::vector<std::string> notes;
    for (const auto &[number, releases] : releases_with) {
        if (releases < 2) {
            notes.push_back(text_format("map %d only in one release", number));
            continue;
        }
        const auto our_level = level_for(ours, number), their_level = level_for(*theirs, number);
        // A level that can't be read spoils the result, but the rest is still compared.
        fine &= our_level && their_level;
        if (!our_level || !their_level) continue;
        const std::string reasons = difference(*our_level, *their_level);
        same += reasons.empty();
        if (!reasons.empty()) notes.push_back(text_format("map %d %s: %s", number, our_level->name, reasons));
    }
    const auto code = [](const GameContents &release) {
        // The cast isn't checked. It holds because run_secrets_dreams admits the DREAMS family
        // alone and the other release is picked by name above.
        return static_cast<const dreams::DreamsData &>(*release.release).version.id;
    };
    // The second number counts notes, and a map that only one release has is a note too: with 10
    // equal maps, 1 changed and 2 without a partner it says 10 and 3.
    say("compare %s vs %s: %d maps the same, %d differ", code(ours), code(*theirs), same, int(notes.size()));
    for (const std::string &note : notes) say("   %s", note);
    return fine;
}

}  // namespace

int secrets_dreams(const GameContents &contents, const ToolOptions &options) {
    const auto levels = levels_for(options, contents);
    const auto wanted = numbers_for(options, "find");
    if (!levels || !wanted) return 1;
    if (options.has("compare") && !compare_releases(contents, options)) return 1;
    const bool lists = options.has("rect") || options.has("find");
    // The lists go to the output and need no folder; the dot just gets them past the test for an
    // empty name.
    const std::string out = lists ? "." : out_folder(options, join_path(temporary_dir(), "secrets_dreams"));
    if (out.empty()) return 1;
    bool fine = true;
    // Lives outside the loop, so that covers found for one level are there for the next.
    FrontTiles tiles(contents, options.whole("cover", MOST_OF_IT));
    for (const auto &[number, level] : *levels) {
        if (options.has("rect")) {
            // Asked anew for each level, as the box has to fit that level. One without a valid box
            // makes the exit code 1, and the others are still printed.
            const auto rect = rect_for(options, level, "");
            fine &= rect.has_value();
            if (rect) print_box(contents, level, number, *rect);
        } else if (options.has("find")) {
            print_places(level, number, *wanted);
        } else {
            DreamsMap map(tiles, level, number);
            const std::string name = text_format("%s_map%02d.txt", options.text("game", "vadadir193"), number);
            // The map is drawn here, which also collects what print tells in the next line.
            fine &= save_text(join_path(out, name), map.text_map());
            map.print(options.has("items"), options.has("groups"));
        }
    }
    return fine ? 0 : 1;
}

int run_secrets_dreams(const ToolOptions &options) {
    return run_with_game(options, "vadadir193", {GameFamily::DREAMS}, secrets_dreams);
}
