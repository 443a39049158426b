/*
 * Compares where one can get in a level with where one seems to get by its looks, and sorts the
 * difference into regions. _analyse() floods the cell model with the real sides and with the
 * apparent ones, and does both again with jumps and falls if gravity is on; a cell is secret if a
 * real flood reaches it and the matching apparent one doesn't. Regions joins such cells,
 * add_ways_up() adds poles, and _fill_contents() hands the items to the regions.
 */
#include "games/secrets/secret_finder.h"

#include <algorithm>

#include "base/text.h"
#include "games/secrets/cell_model.h"

const char *kind_name(SecretRegion::Kind kind) {
    static constexpr const char *NAMES[] = {"area", "shortcut", "dent", "way up"};
    // Indexed by the enum, so the names must stay in the order of Kind.
    return NAMES[kind];
}

namespace {

// Groups of cells that touch each other, corners included.
int _stretches(int w, std::set<int> cells) {
    int groups = 0;
    // The set is a copy that gets used up: taking a cell out also marks it as visited, so it is
    // queued once.
    for (; !cells.empty(); ++groups) {
        std::vector<int> waiting = {cells.extract(cells.begin()).value()};
        while (!waiting.empty()) {
            const int cell = waiting.back(), x = cell % w;
            waiting.pop_back();
            // In a level 10 wide, cell 19 has x = 9, so the columns stop at 19 and 20, the start
            // of the next row, isn't taken for a neighbour. Rows outside the level need no check,
            // as the set has no cells there.
            for (const int row : {cell - w, cell, cell + w})
                for (int next = row - (x > 0); next <= row + (x < w - 1); ++next)
                    if (cells.erase(next)) waiting.push_back(next);
        }
    }
    return groups;
}

class Regions {
public:
    Regions(const LevelAnalysis &level, int min_area) : level(level), w(level.width), min_area(min_area) {}

    std::vector<SecretRegion> find() {
        std::vector<SecretRegion> regions;
        // The helpers below take the size of `taken` as the number of cells, so this has to come
        // before region_from().
        taken.resize(level.secret.size());
        for (int cell = 0; cell < int(taken.size()); ++cell)
            if (level.secret[size_t(cell)] && !taken[size_t(cell)]) regions.push_back(region_from(cell));
        return regions;
    }

private:
    template <class Each>
    void each_neighbour(int cell, Each each) const {
        const int x = cell % w;
        if (x < w - 1) each(cell + 1);
        if (x > 0) each(cell - 1);
        if (cell + w < int(taken.size())) each(cell + w);
        if (cell >= w) each(cell - w);
    }

    // Floods from one secret cell through its four direct neighbours. Secret cells that touch only
    // at a corner therefore become separate regions, whereas _stretches() joins the border across
    // corners.
    SecretRegion region_from(int first) {
        SecretRegion region;
        region.x0 = region.x1 = first % w, region.y0 = region.y1 = first / w;
        std::set<int> border;  // plainly reachable
        std::vector<int> waiting = {first};
        taken[size_t(first)] = 1;
        while (!waiting.empty()) {
            const int cell = waiting.back(), x = cell % w, y = cell / w;
            waiting.pop_back();
            region.cells.push_back(cell);
            region.x0 = std::min(region.x0, x), region.x1 = std::max(region.x1, x);
            region.y0 = std::min(region.y0, y), region.y1 = std::max(region.y1, y);
            const bool looks_solid = level.lookalike[size_t(cell)] || level.real[size_t(cell)];
            (looks_solid ? region.passages : region.areas).push_back(cell);
            platform_below(cell, region);
            each_neighbour(cell, [&](int next) {
                if (level.secret[size_t(next)]) {
                    if (!taken[size_t(next)]) waiting.push_back(next);
                    taken[size_t(next)] = 1;
                } else if (level.reach_visual[size_t(next)]) {
                    // A set, because a border cell may touch the region on several sides and must
                    // count once.
                    border.insert(next);
                }
            });
        }
        // An unseen floor may also lie under the reachable cells beside the region, not just under
        // its own.
        for (const int cell : border) platform_below(cell, region);
        region.contacts = _stretches(w, border);
        // With min_area at 1, a single cell that looks open makes an area. Passages alone, without
        // platforms, are a shortcut if they touch two separate stretches, like a tunnel through a
        // wall, and otherwise a dent.
        if (int(region.areas.size()) >= min_area || !region.platforms.empty())
            region.kind = SecretRegion::AREA;
        else
            region.kind = region.contacts >= 2 ? SecretRegion::SHORTCUT : SecretRegion::DENT;
        return region;
    }

    void platform_below(int cell, SecretRegion &region) const {
        const int below = cell + w;
        if (below < int(taken.size()) && level.invisible[size_t(below)] &&
            std::ranges::find(region.platforms, below) == region.platforms.end())
            region.platforms.push_back(below);
    }

    const LevelAnalysis &level;
    const int w, min_area;
    Bytes taken;
};

// Poles that seem to end in a wall, and lead on to where one gets by other ways.
void add_ways_up(const CellModel &model, const CellLooks &looks, const Movement &movement, LevelAnalysis &level) {
    for (int x = 0; x < model.w; ++x)
        for (int y = 0; y < model.h; ++y) {
            const int first = y;
            // Takes y by reference, so the loop below that moves y also moves what this tests.
            const auto leads_down = [&] { return y < model.h && looks.pole_down[model.at(x, y)]; };
            if (!leads_down() || !level.reach_real[model.at(x, y)]) continue;
            while (leads_down()) ++y;
            // For a pole that leads down in rows 4 to 6, the loop stops at y = 7: end is 7 and y
            // goes back to 6, so that the outer loop carries on with row 7.
            const int end = y--;
            if (end >= model.h || !level.reach_real[model.at(x, end)]) continue;
            // The apparent sides with this one pole walled up. If the flood still gets to the cell
            // below the pole, there is another way there and the pole is a way up; if not, it is
            // left out. Each candidate costs a flood of its own.
            Bytes closed = looks.vsides;
            SecretRegion way;
            way.kind = SecretRegion::WAY_UP, way.contacts = 2;
            way.x0 = way.x1 = x, way.y0 = first, way.y1 = end - 1;
            for (int row = first; row < end; ++row) {
                closed[model.at(x, row)] = CellModel::ALL;
                way.cells.push_back(int(model.at(x, row)));
            }
            way.passages = way.cells;
            if (_reach(model, movement, closed, looks.vclimb, level.start)[model.at(x, end)])
                level.regions.push_back(std::move(way));
        }
}

LevelAnalysis _analyse(CellModel &model, const SecretOptions &options) {
    // Has to come before the floods: it may fill in model.sides, which the real ones read.
    CellLooks looks = looks_of(model, options);
    LevelAnalysis level;
    level.width = model.w, level.height = model.h;
    level.start = _start_spot(model, options.body_h);
    const Movement free{options.body_h, 0, 0, false}, real{options.body_h, options.jump, options.drift, true};
    level.reach_real = _reach(model, free, model.sides, model.climb, level.start);
    level.reach_visual = _reach(model, free, looks.vsides, looks.vclimb, level.start);
    level.secret.resize(model.sides.size());
    const auto add_secrets = [&](const Bytes &really, const Bytes &seemingly) {
        // Results add up: a cell that both free floods reach is still secret if the real flood
        // with gravity gets there and the apparent one doesn't.
        for (size_t cell = 0; cell < really.size(); ++cell) level.secret[cell] |= really[cell] && !seemingly[cell];
    };
    add_secrets(level.reach_real, level.reach_visual);
    if (options.gravity) {
        level.reach_gravity = _reach(model, real, model.sides, model.climb, level.start);
        level.reach_gravity_visual = _reach(model, real, looks.vsides, looks.vclimb, level.start);
        add_secrets(level.reach_gravity, level.reach_gravity_visual);
    }
    level.real = std::move(looks.real), level.lookalike = std::move(looks.lookalike);
    level.offscreen = std::move(looks.offscreen), level.invisible = std::move(looks.invisible);
    // Regions reads real, lookalike and invisible from the level, so they are moved there first.
    // The assignment replaces the whole list, so the ways up can only be appended afterwards, from
    // the parts of looks that weren't moved.
    level.regions = Regions(level, options.min_area).find();
    add_ways_up(model, looks, free, level);
    return level;
}

// An item lies in the cell or stands in the one below.
void _fill_contents(LevelAnalysis &level, std::vector<LevelItem> items) {
    // Pointers into level.regions, which must not grow while they are in use. Ways up come last in
    // the list, so they win a cell that another region has too.
    std::vector<SecretRegion *> region_of(level.secret.size());
    for (SecretRegion &region : level.regions)
        for (const int cell : region.cells) region_of[size_t(cell)] = &region;
    // In a level 10 wide, an item in cell 25 looks at 25 and then at 35. The lower cell counts
    // only if the upper one is neither in a region nor reachable; if both fail, the item stays
    // UNREACHED.
    for (LevelItem &item : items)
        for (size_t cell = size_t(item.cell); cell < region_of.size() && cell <= size_t(item.cell + level.width);
             cell += size_t(level.width)) {
            if (SecretRegion *const region = region_of[cell])
                region->contents.push_back(item.name), item.state = LevelItem::SECRET;
            else if (level.reach_real[cell])
                item.state = LevelItem::OPEN;
            if (item.state != LevelItem::UNREACHED) break;
        }
    level.items = std::move(items);
}

}  // namespace

std::optional<LevelAnalysis> SecretFinder::analyse(const GameContents &contents, int number, SecretOptions options,
                                                   ErrorText error) {
    if (contents.game.family == GameFamily::DREAMS)
        return fail(error, "the secret finder doesn't know this game's levels"), std::nullopt;
    const std::optional<GameLevel> level = contents.load_level(number, error);
    if (!level) return std::nullopt;
    return analyse(contents, *level, number, options);
}

LevelAnalysis SecretFinder::analyse(const GameContents &contents, const GameLevel &level, int number,
                                    SecretOptions options) {
    options.body_h = std::clamp(options.body_h, 1, 4);
    // -1 has to survive the clamp, as it asks for the game's own jump, which the model's builder
    // fills in.
    options.jump = std::clamp(options.jump, -1, 16), options.drift = std::clamp(options.drift, 0, 16);
    const bool first_games = contents.game.family == GameFamily::DORUVIDEZ;
    // The options are this function's own copy. doruvidez_model() changes them in place, so
    // _analyse() must get them after the model is built.
    CellModel model =
        first_games ? doruvidez_model(contents, level, number, options) : vedezu_model(contents, level, options);
    LevelAnalysis analysis = _analyse(model, options);
    analysis.name = first_games ? text_format("LEVEL%02d", number) : level.name;
    analysis.tiles = level.plane[size_t(contents.tile_plane)];
    _fill_contents(analysis, items_of(contents, level));
    return analysis;
}
