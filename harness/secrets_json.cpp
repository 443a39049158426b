// --tool=secrets_json: writes the table of known secrets from a list that says how to find each entry's cells in what the
// secret finder sees (--tool=secret_report draws it).
//
//     {"levels": {"10": [{
//         "id": "hidden room", "what": "behind the last wall", "kind": "secret",
//         "source": "", "hidden_by": "a fake wall", "contents": ["5000"],
//         "select": [{"look": [34, 17]}, {"items": [27, 17, 35, 18]}]
//     }]}}
//
// "kind" is "secret" or "trap". The selectors follow each other; a box is X0, Y0, X1, Y1 with both corners:
//     "look": [X, Y]         cells that look like a wall and are none, as far as they hang together
//     "region": BOX          ways in, floors and items of the finder's region with exactly these corners
//     "passage": BOX         all that is open
//     "rect": BOX            what hides something, and items in secret places
//     "items": BOX           cells with an item
//     "cells": [[X, Y], ...] these
//     "exclude": BOX         takes cells away again
#include <algorithm>

#include "base/files.h"
#include "base/folders.h"
#include "base/json.h"
#include "games/vedezu/play/ck_constants.h"
#include "harness/level_tools.h"

namespace {

// Turns a hand-written list of secrets into a table of cell rectangles. read_selectors checks the
// whole list first; then each level is loaded and analysed once as LevelFacts, and each entry gets
// a Selection whose selectors add or remove cells one after the other. Labels on the cells serve
// the --check output, while the table gets the rectangles and the copied fields. A selector with
// an impossible place ends the run, but one that finds nothing is only counted as a problem. The
// file is written at the very end, so a run that stops earlier leaves the old table as it was.
constexpr const char *COPIED[] = {"id", "what", "kind", "source", "hidden_by", "contents"};

// A tile whose label is fixed by hand. The game belongs to the key, as tile numbers mean something
// else in each game.
struct SpecialTile {
    const char *game;
    int tile;
    const char *label;
};
constexpr SpecialTile SPECIAL_TILES[] = {{"zuvu1", 335, "hidden brick"},       {"zuvu1", 278, "fall-through brick"},
                                         {"zuvu1", 283, "fall-through brick"}, {"zuvu1", 402, "crack"},
                                         {"zuvu3", 532, "standable cloud"},    {"zuvu5", 1020, "invisible block"},
                                         {"zuvu6", 1020, "invisible block"}};

// One wrong part spoils the whole list: [1, "2", 3] yields two numbers for three parts and comes
// back empty, just like a value that is no array. Callers test the count, so empty means refused.
std::vector<int> numbers_in(const Json &value) {
    std::vector<int> numbers;
    for (const Json &part : value)
        if (part.is_number_integer()) numbers.push_back(int(std::clamp<int64_t>(part.get<int64_t>(), -1, 512)));
    return value.is_array() && numbers.size() == value.size() ? numbers : std::vector<int>();
}

// One level, and what the finder makes of it.
class LevelFacts {
public:
    // Takes the level over and analyses its own copy. That needs level to be declared before seen,
    // as members are set up in that order.
    LevelFacts(const GameContents &contents, GameLevel read, int number, const SecretOptions &options)
        : contents(contents), level(std::move(read)), seen(SecretFinder::analyse(contents, level, number, options)) {
        for (const LevelItem &item : seen.items) items[place(item.cell)] = item.name;
    }

    // The inverse of at: at width 40, cell 83 is 3,2, and at turns that back into 2 * 40 + 3 = 83.
    // Neither checks its range, so places from the list have to pass cell_of or box_of first.
    LevelCell place(int cell) const { return {cell % level.width, cell / level.width}; }
    size_t at(LevelCell cell) const { return size_t(cell.y * level.width + cell.x); }
    std::string item(LevelCell cell) const {
        const auto found = items.find(cell);
        return found == items.end() ? "" : found->second;
    }
    int tile(LevelCell cell) const { return seen.tiles[at(cell)]; }

    // Empty means that the cell hides nothing. The first match wins: the fixed labels of this
    // game, then invisible platforms, then look-alikes, so a "crack" isn't called a fake wall.
    std::string hiding_label(LevelCell cell) const {
        for (const SpecialTile &special : SPECIAL_TILES)
            if (contents.game.id == std::string_view(special.game) && special.tile == tile(cell)) return special.label;
        if (seen.invisible[at(cell)]) return "hidden platform";
        return seen.lookalike[at(cell)] ? look_label(cell) : "";
    }
    std::string look_label(LevelCell cell) const { return seen.offscreen[at(cell)] ? "off screen" : "fake wall"; }

    const GameContents &contents;
    const GameLevel level;
    const LevelAnalysis seen;

private:
    std::map<LevelCell, std::string> items;
};

// The cells of an entry, each with the reason why it belongs there.
class Selection {
public:
    Selection(const LevelFacts &facts, std::string id) : facts(facts), id(std::move(id)) {}

    std::map<LevelCell, std::string> cells;
    int problems = 0;

    // What the selector's first known key says. False: its places are none of this level.
    bool apply(const Json &selector) {
        // Compared at the end, to tell a selector that has added nothing.
        const size_t before = cells.size();
        const auto has = [&](const char *key) { return selector.contains(key); };
        if (has("look")) {
            const auto seed = cell_of(selector["look"]);
            if (!seed) return false;
            // look has told its problem already. The place itself is valid, so the run goes on,
            // without a second complaint about the same selector.
            if (!look(*seed)) return true;
        } else if (has("region") || has("passage") || has("rect") || has("items")) {
            const bool region = has("region"), passage = has("passage"), items = has("items");
            // Picks the key in the same order as the branches below, so the box and what is done
            // with it belong together even if a selector has several of these keys.
            const auto box = box_of(selector[region ? "region" : passage ? "passage" : has("rect") ? "rect" : "items"]);
            if (!box) return false;
            // Gets the selector as it was read too, so that a complaint shows the numbers of the
            // list and not the clipped ones.
            if (region)
                take_region(selector["region"], *box);
            else
                each_cell(*box, [&](LevelCell cell) { passage ? open(cell) : items ? item(cell) : hiding(cell); });
        } else if (has("cells")) {
            for (const Json &place : selector["cells"]) {
                const auto cell = cell_of(place);
                // Cells added before a bad one stay in the map, but the caller gives up the whole
                // run on false, so they don't reach the table.
                if (!cell) return false;
                single(*cell);
            }
        } else if (has("exclude")) {
            const auto box = box_of(selector["exclude"]);
            if (!box) return false;
            each_cell(*box, [&](LevelCell cell) { cells.erase(cell); });
            // Leaves before the test below, which asks for growth and would report every
            // "exclude".
            return true;
        }
        // Only new cells count. A selector that just gives known cells another label is reported
        // as well, and so is one without any known key.
        if (cells.size() == before) problem("selector " + write_json(selector, -1) + " added nothing");
        return true;
    }

private:
    // Tells and counts, but stops nothing: the table is still written, and the sum stands in the
    // last message.
    void problem(const std::string &what) {
        say("  !! %s: %s", id, what);
        ++problems;
    }

    std::optional<LevelCell> cell_of(const Json &value) const {
        const std::vector<int> numbers = numbers_in(value);
        // The count is tested first, as numbers_in gives an empty list for anything malformed and
        // the indexes would then reach past its end.
        if (numbers.size() != 2 || !facts.level.has({numbers[0], numbers[1]})) return std::nullopt;
        return LevelCell{numbers[0], numbers[1]};
    }
    std::optional<CellRect> box_of(const Json &value) const {
        const std::vector<int> numbers = numbers_in(value);
        if (numbers.size() != 4) return std::nullopt;
        // A box may stick out of the level and is cut to it: at width 40, X from -3 to 99 becomes
        // 0 to 39. One that lies wholly outside, such as X from 50 to 60, ends up with its left
        // edge past its right one and is refused.
        const CellRect box = {std::max(numbers[0], 0), std::max(numbers[1], 0),
                              std::min(numbers[2], facts.level.width - 1),
                              std::min(numbers[3], facts.level.height - 1)};
        return box[0] <= box[2] && box[1] <= box[3] ? std::optional(box) : std::nullopt;
    }
    // Goes row by row and includes both corners, so a box with equal corners is one call.
    template <class Each>
    static void each_cell(const CellRect &box, Each each) {
        for (int y = box[1]; y <= box[3]; ++y)
            for (int x = box[0]; x <= box[2]; ++x) each(LevelCell{x, y});
    }

    // Replaces the label a cell had and puts the item behind the new one: "fake wall" on a cell
    // with a key becomes "fake wall + key". Without a label the item stands alone, and without
    // either the cell is kept with an empty text, which single looks for.
    void add(LevelCell cell, std::string label) {
        if (const std::string item = facts.item(cell); !item.empty()) label += (label.empty() ? "" : " + ") + item;
        cells[cell] = std::move(label);
    }

    bool look(LevelCell seed) {
        const Bytes &lookalike = facts.seen.lookalike;
        if (!lookalike[facts.at(seed)]) {
            problem("look seed " + cell_text(seed) + " is not a look-solid cell");
            return false;
        }
        // The seed only points out the group: all cells that hang together with it are taken,
        // however far they reach.
        for (const std::vector<int> &group : groups_of(lookalike, facts.level.width))
            if (std::ranges::count(group, int(facts.at(seed))))
                for (const int cell : group) add(facts.place(cell), facts.look_label(facts.place(cell)));
        return true;
    }

    void take_region(const Json &as_read, const CellRect &box) {
        bool any = false;
        for (const SecretRegion &region : facts.seen.regions) {
            // All four corners have to match, so a box that merely holds the region finds nothing.
            // Several regions with the same corners are all taken.
            if (CellRect{region.x0, region.y0, region.x1, region.y1} != box) continue;
            any = true;
            // Written without add, so that the item isn't in the label yet; the loop over
            // region.cells puts it there once.
            for (const int cell : region.passages) cells[facts.place(cell)] = "passage";
            for (const int cell : region.platforms) cells[facts.place(cell)] = "hidden platform";
            for (const int cell : region.cells) {
                const LevelCell place = facts.place(cell);
                // Of the region's floor only the cells with an item are taken, not the empty ones.
                if (facts.item(place).empty()) continue;
                const auto known = cells.find(place);
                // A passage with an item keeps its label and becomes "passage + 5000"; an item
                // elsewhere in the region is "secret area + 5000".
                add(place, known == cells.end() ? "secret area" : known->second);
            }
        }
        if (!any) problem("no finder region inside " + write_json(as_read, -1));
    }

    void open(LevelCell cell) {
        if (!facts.seen.real[facts.at(cell)]) add(cell, "open passage");
    }
    void item(LevelCell cell) {
        // Replaces the label instead of going through add, which would name the item twice.
        if (const std::string item = facts.item(cell); !item.empty()) cells[cell] = "item " + item;
    }
    void hiding(LevelCell cell) {
        const std::string label = facts.hiding_label(cell);
        if (!label.empty())
            add(cell, label);
        else if (facts.seen.secret[facts.at(cell)] && !facts.item(cell).empty())
            add(cell, "secret area");
    }

    void single(LevelCell cell) {
        constexpr int FUSE_TOP = 57;
        const GameContents &contents = facts.contents;
        const int tile = facts.tile(cell);
        std::string label = facts.hiding_label(cell);
        // Cells named one by one may also be doors, fuses and one-way floors, which the other
        // selectors don't look for. Door and fuse take precedence over a hiding label, while the
        // one-way floor only fills an empty one.
        if (contents.game.family == GameFamily::VEDEZU) {
            const TileTraits traits = contents.traits(contents.tile_plane, tile);
            if (traits.use == vedezu::CK_Constants::MF_Door)
                label = text_format("door (info %d)", facts.level.plane[size_t(contents.marker_plane)][facts.at(cell)]);
            else if (traits.top == FUSE_TOP)
                label = "fuse";
            else if (traits.top == 1 && label.empty())
                label = "one-way floor";
        }
        add(cell, label);
        // add has put in the item, if there is one, so an empty text means that neither tile nor
        // item explains the cell. It stays selected and goes into the table, but under a label
        // that stands out and with a problem counted.
        if (!cells[cell].empty()) return;
        cells[cell] = text_format("UNCLASSIFIED tile %d", tile);
        problem(text_format("cell %s is not a hiding cell or item (tile %d)", cell_text(cell), tile));
    }

    const LevelFacts &facts;
    const std::string id;
};

// Drops the labels: the table holds places only. Without cells the text is "[]".
std::string rects_text(const std::map<LevelCell, std::string> &labelled) {
    std::set<LevelCell> cells;
    for (const auto &[cell, label] : labelled) cells.insert(cell);
    std::vector<std::string> rects;
    for (const CellRect &rect : rects_of(cells))
        rects.push_back(text_format("[%d, %d, %d, %d]", rect[0], rect[1], rect[2], rect[3]));
    return "[" + join(rects, ", ") + "]";
}

std::string entry_text(const Json &entry, const std::string &cells) {
    std::vector<std::string> lines;
    // COPIED sets the order of the fields in the table, with the cells put in after "what".
    // read_selectors has refused entries that lack one of these keys, so each lookup finds its
    // value.
    for (const char *key : COPIED) {
        lines.push_back(text_format("\t\t\t\t\"%s\": %s", key, write_json(entry[key], -1)));
        if (key == std::string_view("what")) lines.push_back("\t\t\t\t\"cells\": " + cells);
    }
    return "\t\t\t{\n" + join(lines, ",\n") + "\n\t\t\t}";
}

// The levels by number. None: told on the error output.
std::optional<std::map<int, std::pair<std::string, Json>>> read_selectors(const std::string &path) {
    std::string error;
    const auto text = read_text(path, 16 << 20, &error);
    const auto document = text ? parse_json(*text, &error) : std::nullopt;
    // Tells the reason and hands back "none", so that each test below can refuse in a single
    // return.
    const auto refuse = [&](const std::string &why) {
        tool_failed("no selectors: " + path + ": " + why);
        return std::nullopt;
    };
    if (!document) return refuse(error);
    if (!document->is_object() || !document->contains("levels") || !(*document)["levels"].is_object())
        return refuse("there is no object \"levels\" in it");
    std::map<int, std::pair<std::string, Json>> levels;
    for (const auto &[name, entries] : (*document)["levels"].items()) {
        // One or two digits and nothing else: "7" and "10" pass, "100" and "-1" don't. So atoi
        // below can't fail or overflow, and the name can go into the table without escaping.
        if (name.empty() || name.size() > 2 || name.find_first_not_of("0123456789") != std::string::npos)
            return refuse("\"" + name + "\" is no level");
        for (const Json &entry : entries) {
            const auto missing = [&](const char *key) { return !entry.is_object() || !entry.contains(key); };
            // COPIED is tested first: an entry that is no object counts as missing its keys and is
            // refused before "select" and "id" are looked up in it.
            if (std::ranges::any_of(COPIED, missing) || missing("select") || !entry["select"].is_array() ||
                !entry["id"].is_string())
                return refuse("level " + name + " has an entry without all it needs: " + write_json(entry, -1));
        }
        // Sorted by number, so level 2 comes before level 10, which text order would turn round.
        // The name is kept as it was written; "1" and "01" share a number, and the later one
        // replaces the earlier.
        levels[std::atoi(name.c_str())] = {name, entries};
    }
    return levels;
}

}  // namespace

int secrets_json(const GameContents &contents, const ToolOptions &options) {
    const std::string game = contents.game.id;
    if (options.text("spec").empty())
        return tool_failed("secrets_json needs --spec=FILE; harness/secrets_json.cpp shows what stands in it");
    // Without --out the result would go to the program's own table, so this is tested before
    // anything is read or written.
    if (options.has("sample") && !options.has("out"))
        return tool_failed(
            "secrets_json needs --out=FILE with --sample: the program's own table is for genuine levels");
    const auto selectors = read_selectors(options.text("spec"));
    if (!selectors) return 1;
    SecretOptions finder;
    if (contents.game.family == GameFamily::VEDEZU) finder.fore_opaque = options.number("fore", 0);

    // All text is gathered in memory first, so each return in this loop leaves the file untouched.
    std::vector<std::string> levels;
    int count = 0, problems = 0;
    for (const auto &[number, listed] : *selectors) {
        const auto &[name, entries] = listed;
        auto level = level_for(contents, number);
        if (!level) return 1;
        // The level is moved into the facts; from here on it is reached through them.
        const LevelFacts facts(contents, std::move(*level), number, finder);
        std::vector<std::string> texts;
        for (const Json &entry : entries) {
            const std::string id = json_text(entry, "id");
            Selection selection(facts, id);
            for (const Json &selector : entry["select"])
                if (!selection.apply(selector))
                    return tool_failed(
                        text_format("%s: %s is no place in level %s", id, write_json(selector, -1), name));
            std::map<std::string, int> tally;
            // Counts equal labels, so --check can show what an entry is made of, which the
            // rectangles no longer tell.
            for (const auto &[cell, label] : selection.cells) ++tally[label];
            if (options.has("check"))
                say("%s %s: %d cells %s", name, id, int(selection.cells.size()), tally_text(tally));
            texts.push_back(entry_text(entry, rects_text(selection.cells)));
            problems += selection.problems;
        }
        count += int(texts.size());
        // The line break after the last entry is left out if there are none, so an empty level
        // doesn't get a blank line.
        levels.push_back("\t\t\"" + name + "\": [\n" + join(texts, ",\n") + (texts.empty() ? "" : "\n") + "\t\t]");
    }

    const std::string path = options.text("out", join_path(program_data(), "secrets/" + game + ".json"));
    std::string error;
    if (!make_folders(parent_folder(path), &error)) return tool_failed(path + ": " + error);
    // Put together by hand to keep the layout with one field per line; the copied values have been
    // through write_json.
    const std::string text = "{\n\t\"game\": \"" + game + "\",\n\t\"levels\": {\n" + join(levels, ",\n") +
                             (levels.empty() ? "" : "\n") + "\t}\n}\n";
    if (!save_text(path, text)) return 1;
    say("%s: %d levels, %d entries, %d problems -> %s", game, int(levels.size()), count, problems, path);
    // Problems don't change the exit code; they are only in the message above.
    return 0;
}

int run_secrets_json(const ToolOptions &options) {
    return run_with_game(options, "zuvu5", {GameFamily::DORUVIDEZ, GameFamily::VEDEZU}, secrets_json);
}
