// --tool=secrets_regions: what the secret finder makes of one level: its regions, or cells that look like a wall and are
// none.
#include <algorithm>
#include <map>

#include "harness/level_tools.h"

namespace {

class RegionLines {
public:
    // Maps each cell that holds an item to its printed text. A cell counts row by row, so in a
    // level 100 wide cell 205 becomes "@5,2". Of several items in one cell the last in level.items
    // stays.
    RegionLines(const LevelAnalysis &level, bool all) : level(level), all(all) {
        for (const LevelItem &item : level.items)
            items[item.cell] = text_format("%s@%d,%d", item.name, item.cell % level.width, item.cell / level.width);
    }

    // Goes through the groups of lookalike cells. A group with an item in it is printed whatever
    // its size; one without needs --all and at least `fewest` cells, so --min matters only
    // together with --all.
    void print_looks(int fewest) const {
        for (const std::vector<int> &group : groups_of(level.lookalike, level.width)) {
            const std::string found = items_in(group);
            if (found.empty() && !(all && int(group.size()) >= fewest)) continue;
            const auto count = [&](const Bytes &marks) {
                // The marks have one entry per cell of the level and are looked up by the cell's
                // own number, not by its place in the group.
                return int(std::ranges::count_if(group, [&](int cell) { return marks[size_t(cell)] != 0; }));
            };
            say("look %d cells (reached %d, offscreen %d): %s", int(group.size()), count(level.reach_real),
                count(level.offscreen), runs(group));
            if (!found.empty()) say("  items: %s", found);
        }
    }

    // A DENT without contents is left out unless --all is given; regions of other kinds are
    // printed even when they hold nothing.
    void print_regions() const {
        for (const SecretRegion &region : level.regions) {
            if (region.kind == SecretRegion::DENT && region.contents.empty() && !all) continue;
            say("%s x %d-%d y %d-%d contacts %d: %s", kind_name(region.kind), region.x0, region.x1, region.y0,
                region.y1, region.contacts, join(region.contents, ", "));
            say("  passages: %s", runs(region.passages));
            say("  areas: %s", runs(region.areas));
            if (!region.platforms.empty()) say("  platforms: %s", runs(region.platforms));
            if (const std::string found = items_in(region.cells); !found.empty()) say("  items: %s", found);
        }
    }

private:
    std::string runs(const std::vector<int> &cells) const { return runs_of(places_of(cells, level.width)); }
    // Keeps the order of `cells` and skips those without an item. The result is empty when none
    // has one, and both printing methods use that as their test.
    std::string items_in(const std::vector<int> &cells) const {
        std::vector<std::string> found;
        for (const int cell : cells)
            if (const auto item = items.find(cell); item != items.end()) found.push_back(item->second);
        return join(found, " ");
    }

    // Only a reference: the analysis must outlive this object, which is why secrets_regions keeps
    // it in a local variable of its own.
    const LevelAnalysis &level;
    const bool all;  // also what hides nothing
    std::map<int, std::string> items;
};

}  // namespace

int secrets_regions(const GameContents &contents, const ToolOptions &options) {
    const int number = options.whole("level", 1);
    const auto level = level_for(contents, number);
    if (!level) return 1;
    const LevelAnalysis found = SecretFinder::analyse(contents, *level, number, finder_options(options));
    const RegionLines lines(found, options.has("all"));
    if (options.has("look"))
        lines.print_looks(options.whole("min", 1));
    else
        lines.print_regions();
    return 0;
}

int run_secrets_regions(const ToolOptions &options) {
    return run_with_game(options, "zuvu5", {GameFamily::DORUVIDEZ, GameFamily::VEDEZU}, secrets_regions);
}
