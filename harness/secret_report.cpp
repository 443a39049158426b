// --tool=secret_report: the secret finder's report on every level of a game: lines, pictures and a summary.
#include <algorithm>

#include "base/files.h"
#include "base/folders.h"
#include "base/json.h"
#include "harness/level_picture.h"
#include "harness/level_tools.h"

namespace {

// Runs the secret finder on each chosen level and gives its findings in three forms: printed
// lines, a marked map and an entry in one JSON summary. secret_report builds a LevelReport per
// level, whose constructor does the analysis once; print, summary and save_map then read that same
// constant result, so they agree and can be called in any order. The printed lines and the map
// leave out plain dents, while the summary keeps each region. This constant limits the printed
// lists alone.
constexpr size_t MOST_LISTED = 40;

class LevelReport {
public:
    // The analysis runs here, so building a report is the costly step. The contents, level and
    // options are kept as references and must live as long as the report.
    LevelReport(const GameContents &contents, const GameLevel &level, int number, const ToolOptions &options)
        : contents(contents),
          level(level),
          number(number),
          options(options),
          found(SecretFinder::analyse(contents, level, number, finder_options(options))) {}

    void print() const {
        // The marks hold a byte per cell, and any value but 0 counts as set.
        const auto count = [](const Bytes &marks) {
            return int(std::ranges::count_if(marks, [](uint8_t mark) { return mark != 0; }));
        };
        say("%s %d %s (%dx%d) start %s: %d regions  [lookalike %d, invisible %d, reach real %d, visual %d]",
            contents.game.id, number, found.name, found.width, found.height, cell_text(found.start),
            int(found.regions.size()), count(found.lookalike), count(found.invisible), count(found.reach_real),
            count(found.reach_visual));
        if (options.has("lives")) {
            // The item's state is the index into these words, so their order must follow the
            // numeric values of the states.
            static constexpr const char *STATES[] = {"unreached", "open", "secret"};
            const std::vector<std::string> lives = notes(
                [](const LevelItem &item) { return item.name == "1UP" || item.name == "5000" || item.name == "ankh"; },
                [](const LevelItem &item) { return std::string(":") + STATES[item.state]; });
            if (!lives.empty()) say("   lives/5000: %s", join(lives, " "));
        }
        print_some("hidden platforms", hidden_platforms());
        print_some("items unreached", notes([](const LevelItem &item) { return item.state == LevelItem::UNREACHED; }));
        // Regions that counts() turns down are missing from these lines, though the total above
        // includes them.
        for (const SecretRegion &region : found.regions)
            if (counts(region))
                say("   %-8s x %d-%d y %d-%d  passages %d platforms %d areas %d contacts %d  %s",
                    kind_name(region.kind), region.x0, region.x1, region.y0, region.y1, int(region.passages.size()),
                    int(region.platforms.size()), int(region.areas.size()), region.contacts,
                    join(region.contents, ", "));
    }

    Json summary() const {
        // Regions go in unfiltered, dents as well, so this list can be longer than the printed
        // one. Hidden platforms aren't cut off at MOST_LISTED here either.
        Json regions = Json::array();
        for (const SecretRegion &region : found.regions)
            regions.push_back({{"kind", kind_name(region.kind)},
                               {"x0", region.x0},
                               {"y0", region.y0},
                               {"x1", region.x1},
                               {"y1", region.y1},
                               {"passages", region.passages.size()},
                               {"areas", region.areas.size()},
                               {"platforms", region.platforms.size()},
                               {"contacts", region.contacts},
                               {"contents", region.contents}});
        return {{"level", number},
                {"name", found.name},
                {"width", found.width},
                {"height", found.height},
                {"start", {found.start.x, found.start.y}},
                {"regions", std::move(regions)},
                {"hidden_platforms", hidden_platforms()}};
    }

    bool save_map(const std::string &folder) const {
        LevelPicture map(contents, level);
        // The order of drawing matters, as later marks lie over earlier ones: shade first, then
        // regions and hidden platforms, then the grid, and the start and item dots last so that
        // they stay visible.
        if (options.text("show_reach", "1") != "0") shade_unreachable(map);
        for (const SecretRegion &region : found.regions)
            if (counts(region)) draw_region(map, region);
        for (int cell = 0; cell < int(found.invisible.size()); ++cell)
            if (found.invisible[size_t(cell)]) map.outline(place(cell), LevelPicture::WHITE);
        map.grid();
        // A negative x means that no start is known. Otherwise two cells are outlined, the start
        // and the one below it.
        if (found.start.x >= 0) {
            map.outline(found.start, LevelPicture::GREEN);
            map.outline(found.start + LevelCell{0, 1}, LevelPicture::GREEN);
        }
        for (const LevelItem &item : found.items)
            map.dot(place(item.cell), item.state == LevelItem::UNREACHED ? LevelPicture::RED : LevelPicture::WHITE);
        // Level 5 is saved as "..._map05.png" for one family and "..._level05.png" for the other.
        const char *const kind = contents.game.family == GameFamily::VEDEZU ? "map" : "level";
        return map.save(join_path(folder, text_format("%s_%s%02d.png", contents.game.id, kind, number)));
    }

private:
    // Cells are numbered row by row from the top left. In a level 20 wide, cell 45 is x 5, y 2.
    LevelCell place(int cell) const { return {cell % found.width, cell / found.width}; }

    // Dents are most often nothing but an uneven wall.
    bool counts(const SecretRegion &region) const {
        // A dent is kept if it contains something or if the option "all" is given; the other kinds
        // pass without a test.
        return region.kind != SecretRegion::DENT || !region.contents.empty() || options.has("all");
    }

    // Lists the items that `wanted` accepts, as "name@x,y" with the text of `more` behind it.
    // `wanted` can be any callable, but `more` is a plain function pointer, so a lambda given for
    // it must capture nothing.
    template <class Wanted>
    std::vector<std::string> notes(
        Wanted wanted, std::string (*more)(const LevelItem &) = [](const LevelItem &) { return std::string(); }) const {
        std::vector<std::string> notes;
        for (const LevelItem &item : found.items)
            if (wanted(item)) {
                const auto [x, y] = place(item.cell);
                notes.push_back(text_format("%s@%d,%d%s", item.name, x, y, more(item)));
            }
        return notes;
    }
    std::vector<std::string> hidden_platforms() const {
        std::vector<std::string> cells;
        for (int cell = 0; cell < int(found.invisible.size()); ++cell)
            if (found.invisible[size_t(cell)]) cells.push_back(text_format("%d,%d", place(cell).x, place(cell).y));
        return cells;
    }
    static void print_some(const char *what, std::vector<std::string> notes) {
        // The count is taken before the list is cut: 45 notes print "(45)" with the first 40
        // behind it. The list is passed by value because it is shortened here. An empty one prints
        // no line.
        const int count = int(notes.size());
        notes.resize(std::min(notes.size(), MOST_LISTED));
        if (count > 0) say("   %s (%d): %s", what, count, join(notes, " "));
    }

    void shade_unreachable(LevelPicture &map) const {
        for (int cell = 0; cell < int(found.real.size()); ++cell)
            if (!found.reach_real[size_t(cell)] && !found.real[size_t(cell)])
                map.tint_cell(place(cell), LevelPicture::BLACK, 0.45);
    }

    void draw_region(LevelPicture &map, const SecretRegion &region) const {
        const bool dent = region.kind == SecretRegion::DENT;
        // This colour is for the region's areas. Passages choose their own below: orange in a
        // dent, cyan elsewhere, with a yellow outline in both cases.
        const Rgb tint = region.kind == SecretRegion::AREA       ? LevelPicture::MAGENTA
                         : region.kind == SecretRegion::SHORTCUT ? LevelPicture::CYAN
                                                                 : LevelPicture::ORANGE;
        for (const int cell : region.areas) map.tint_cell(place(cell), tint, 0.45);
        for (const int cell : region.passages) {
            map.tint_cell(place(cell), dent ? LevelPicture::ORANGE : LevelPicture::CYAN, 0.35);
            map.outline(place(cell), LevelPicture::YELLOW);
        }
        for (const int cell : region.platforms) {
            map.tint_cell(place(cell), LevelPicture::GREEN, 0.5);
            map.outline(place(cell), LevelPicture::WHITE);
        }
    }

    const GameContents &contents;
    const GameLevel &level;
    const int number;
    const ToolOptions &options;
    const LevelAnalysis found;
};

}  // namespace

int secret_report(const GameContents &contents, const ToolOptions &options) {
    const auto levels = levels_for(options, contents);
    // The empty path stands for failure at either step, levels that can't be read or a folder that
    // can't be had, so one test covers both and guards the use of *levels below.
    const std::string out = levels ? out_folder(options, join_path(temporary_dir(), "secrets")) : "";
    if (out.empty()) return 1;
    bool fine = true;
    Json summary = Json::array();
    for (const auto &[number, level] : *levels) {
        const LevelReport report(contents, level, number, options);
        report.print();
        summary.push_back(report.summary());
        // A map that can't be saved makes the exit code 1, but the loop goes on, and the summary
        // of all levels is still written.
        if (options.text("pictures", "1") != "0") fine &= report.save_map(out);
    }
    fine &= save_text(join_path(out, std::string(contents.game.id) + "_secrets.json"), write_json(summary, 1) + "\n");
    return fine ? 0 : 1;
}

int run_secret_report(const ToolOptions &options) {
    return run_with_game(options, "zuvu4", {GameFamily::DORUVIDEZ, GameFamily::VEDEZU}, secret_report);
}
