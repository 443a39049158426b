// What looks solid or empty in a level, and isn't.
#include <algorithm>

#include "games/secrets/cell_model.h"
#include "games/secrets/secret_finder.h"

namespace {

using Side = CellModel::Side;
using Pictures = std::set<int>;  // keys

constexpr int FAINT_PIXELS = 12;  // a floor of so few on one colour can't be seen

using ColorCounts = std::array<int, 16>;
ColorCounts colors_of(const Bytes &pixels) {
    ColorCounts counts{};
    // The mask keeps the index within the 16 counts.
    for (const uint8_t color : pixels) ++counts[color & 15];
    return counts;
}

// The candidates that differ in at most `limit` pixels from a target that isn't plain.
Pictures _near_pics(const CellModel &model, const Pictures &candidates, const Pictures &targets, int limit) {
    Pictures near;
    if (limit <= 0) return near;
    std::map<int, ColorCounts> known;
    for (const int target : targets)
        if (!model._plain(target)) known[target] = colors_of(model.pictures[size_t(target)]);
    for (const int candidate : candidates) {
        const Bytes &pixels = model.pictures[size_t(candidate)];
        const ColorCounts colors = colors_of(pixels);
        const auto alike = [&](const auto &target) {
            int apart = 0;  // each pixel that differs changes two counts at most
            for (size_t color = 0; color < 16; ++color) apart += std::abs(colors[color] - target.second[color]);
            // A cheap test before the pixels are compared: with a limit of 16, counts that are 33
            // apart need at least 17 differing pixels, so the pair can't be alike.
            if (apart > 2 * limit) return false;
            const Bytes &other = model.pictures[size_t(target.first)];
            int differ = 0;
            // Stops at the first pixel over the limit. Both pictures must have the same size,
            // since one index serves both.
            for (size_t i = 0; i < pixels.size() && differ <= limit; ++i) differ += pixels[i] != other[i];
            return differ <= limit;
        };
        if (std::ranges::any_of(known, alike)) near.insert(candidate);
    }
    return near;
}

// Works out what each cell seems to be, in passes that build on each other. Pictures are sorted
// into solid and empty ones, the solid ones tell which cells look like wall, poles are followed by
// that, cells out of view are marked, and judge() puts it all together cell by cell. look() moves
// the result out, so an object is good for one call.
class Looker {
public:
    Looker(CellModel &model, const SecretOptions &options) : model(model), options(options), cells(model.sides.size()) {
        // Without edges, a blocky cell is closed on all sides in the model itself, so the real
        // floods see it too. This must come before vsides and real are derived from the sides.
        if (!options.edges.value_or(model.edges))
            for (uint8_t &sides : model.sides)
                if (CellModel::_blocky(sides)) sides = CellModel::ALL;
        made.vsides = model.sides, made.vclimb = model.climb;
        for (Bytes *marks : {&made.real, &made.lookalike, &made.offscreen, &made.invisible, &made.pole_down})
            marks->resize(cells);
        for (size_t cell = 0; cell < cells; ++cell) made.real[cell] = CellModel::_blocky(model.sides[cell]);
    }

    CellLooks look() {
        sort_pictures();
        find_walls();
        for (int x = 0; x < model.w; ++x) follow_poles(x);
        find_unseen();
        for (size_t cell = 0; cell < cells; ++cell) judge(cell);
        return std::move(made);
    }

private:
    // A picture is sorted by how cells use it, so one can be both solid and empty. That is how a
    // false wall shows: its cell is open, but other cells use the same picture as a wall.
    void sort_pictures() {
        Pictures floors;
        for (size_t cell = 0; cell < cells; ++cell) {
            const int sides = model.sides[cell], pic = model.pic[cell];
            if (sides == CellModel::TOP)
                floors.insert(pic);
            else if (sides == CellModel::ALL && !model._plain(pic))
                solid_pics.insert(pic);
            else if (!sides && !model.climb[cell] && !model.shown[cell] && !model.movers[cell])
                empty_pics.insert(pic);
        }
        // Plain floors are left out, and pictures already known as empty need no further test.
        std::erase_if(floors, [&](int pic) { return model._plain(pic) || empty_pics.contains(pic); });
        Pictures plain;
        for (const int pic : empty_pics)
            if (model._plain(pic)) plain.insert(pic);
        empty_pics.merge(_near_pics(model, floors, empty_pics, options.near_empty));
        // _near_pics() passes over plain targets, so floors on a plain ground are tested here. A
        // floor with 250 of 256 pixels in the colour of an empty picture has 6 that stand out, no
        // more than FAINT_PIXELS, and counts as empty.
        for (const int pic : floors) {
            const ColorCounts colors = colors_of(model.pictures[size_t(pic)]);
            if (std::ranges::any_of(plain, [&](int empty) {
                    return 256 - colors[model.pictures[size_t(empty)][0] & 15] <= FAINT_PIXELS;
                }))
                empty_pics.insert(pic);
        }
    }

    void find_walls() {
        Pictures poles;
        for (size_t cell = 0; cell < cells; ++cell)
            if (const int pic = model.pic[cell]; model.climb[cell] && !model._plain(pic) && !solid_pics.contains(pic))
                poles.insert(pic);
        // A picture that is merely close to a wall's makes only climbable cells look like wall;
        // other cells need exactly a picture that is used for walls.
        const Pictures near = _near_pics(model, poles, solid_pics, options.near);
        wall_like.resize(cells);
        for (size_t cell = 0; cell < cells; ++cell)
            wall_like[cell] =
                solid_pics.contains(model.pic[cell]) || (model.climb[cell] && near.contains(model.pic[cell]));
    }

    // A pole that leads into a wall can be followed as far as the eye sees it come out again.
    void follow_poles(int x) {
        const auto at = [&](int y) { return model.at(x, y); };
        const auto hidden_pole = [&](int y) { return y < model.h && model.climb[at(y)] && wall_like[at(y)]; };
        for (int y = 0; y < model.h; ++y) {
            if (!model.climb[at(y)]) continue;
            if (!wall_like[at(y)]) {
                pole_seen[at(y)] = 1;
                continue;
            }
            // Goes on only at the top of a hidden stretch right below a pole that can be seen.
            // Stretches without such a pole above them stay unmarked.
            if (y == 0 || !model.climb[at(y - 1)] || wall_like[at(y - 1)]) continue;
            // With a pole in rows 2 to 6 that looks like wall in 4 and 5, end becomes 6, where the
            // pole shows again, so 4 and 5 count as seen. If it stopped at row 5, both would be
            // marked as leading down instead.
            int end = y;
            while (hidden_pole(end)) ++end;
            const bool comes_out = end < model.h && model.climb[at(end)];
            for (int row = y; row < end; ++row) (comes_out ? pole_seen : made.pole_down)[at(row)] = 1;
        }
        // Runs after all of the column's poles are marked, as it extends them: open cells below
        // that look like wall also lead down, until one is closed, climbable, shown or doesn't
        // look like wall.
        for (int y = 0; y + 1 < model.h; ++y) {
            if (!model.climb[at(y)] || !(pole_seen[at(y)] || made.pole_down[at(y)])) continue;
            for (int row = y + 1; row < model.h && !model.sides[at(row)] && !model.climb[at(row)] &&
                                  !model.shown[at(row)] && wall_like[at(row)];
                 ++row)
                made.pole_down[at(row)] = 1;
        }
    }

    // Whoever crosses a line one cell wide at which the view is cut has seen both its sides.
    void find_unseen() {
        const auto open = [&](size_t cell) {
            return !CellModel::_blocky(model.sides[cell]) && model.unseen[cell] == CellModel::SEEN;
        };
        for (int y = 0; y < model.h; ++y)
            for (int x = 0; x < model.w; ++x) {
                const size_t cell = model.at(x, y), row = size_t(model.w);
                const auto unseen = model.unseen[cell];
                if (unseen == CellModel::SEEN || made.real[cell] || model.shown[cell]) continue;
                // The bounds come first, so that no neighbour outside the level is read.
                const bool crossed = (y > 0 && y < model.h - 1 && open(cell - row) && open(cell + row)) ||
                                     (x > 0 && x < model.w - 1 && open(cell - 1) && open(cell + 1));
                // Only cells behind a stop can be spared by being crossed; cells unseen for
                // another reason are marked regardless.
                made.offscreen[cell] = unseen != CellModel::BEHIND_A_STOP || !crossed;
            }
    }

    // The first case that fits decides: real walls, then cells out of view, then open cells that
    // look like wall, and last floors that can't be seen. Only the apparent sides and climbing
    // change here, never the model.
    void judge(size_t cell) {
        uint8_t &sides = made.vsides[cell];
        const int pic = model.pic[cell];
        const bool like_wall = wall_like[cell] && (!model.fore_walls || model.drawn[cell]);
        if (made.real[cell]) {
            // A cell may be closed on some sides only and still look like a full wall; then the
            // apparent flood finds it closed all round.
            if (solid_pics.contains(pic) || model._plain(pic)) sides = CellModel::ALL;
        } else if (made.offscreen[cell]) {
            sides = CellModel::ALL, made.vclimb[cell] = 0, made.lookalike[cell] = 1;
        } else if (!sides && !model.shown[cell] && !pole_seen[cell] && (model.extra[cell] || like_wall)) {
            made.lookalike[cell] = 1;
            // With its top left open and its climbing kept, the cell can still be entered from the
            // pole above.
            if (made.pole_down[cell])
                sides = CellModel::ALL & ~CellModel::TOP;  // one sees that it leads down
            else
                sides = CellModel::ALL, made.vclimb[cell] = 0;
        } else if (sides == CellModel::TOP && (empty_pics.contains(pic) || model.faint[cell])) {
            sides = 0, made.invisible[cell] = 1;
        }
    }

    CellModel &model;
    const SecretOptions &options;
    // Must be declared before pole_seen, whose size comes from it, since members are initialised
    // in the order of their declaration.
    const size_t cells;
    CellLooks made;
    Pictures solid_pics, empty_pics;
    Bytes wall_like, pole_seen = Bytes(cells);
};

}  // namespace

// The Looker lives only for this call, so the references it holds to the model and the options
// can't outlast them.
CellLooks looks_of(CellModel &model, const SecretOptions &options) { return Looker(model, options).look(); }
