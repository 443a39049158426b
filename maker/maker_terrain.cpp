// Which pieces belong together, and which the game puts where.
#include "maker/maker_terrain.h"

#include <algorithm>

#include "maker/learning.h"

namespace {

using Levels = std::vector<const ZuvuLevel *>;

// The ground of all levels, cell by cell, without what frames them.
class Ground {
public:
    struct Cell {
        size_t level = 0;
        LevelCell at;
        int shape = 0;
        PieceKey piece = NO_PIECE;  // none: it teaches nothing
        PieceKey group = NO_PIECE;  // one piece stands for all that belong together
    };
    using Cells = std::vector<const Cell *>;

    // Keeps a reference to the list of levels, which must outlive this object.
    Ground(const Levels &levels, const MakerParts &parts);
    void group_what_touches();
    std::vector<Cells> large_groups() const;               // the largest first
    int period(const Cells &group, LevelCell step) const;  // after how many steps the filling looks the same again

private:
    const Cell &cell(size_t level, LevelCell at) const {
        // Stands in for cells outside a level. Its shape 0 and NO_PIECE drop out of the
        // comparisons, so neighbours can be asked for without a bounds check.
        static const Cell NOTHING;
        return levels[level]->has(at) ? cells[level][size_t(at.y) * size_t(levels[level]->width) + size_t(at.x)]
                                      : NOTHING;
    }

    const Levels &levels;
    std::vector<std::vector<Cell>> cells;  // by level, row by row
};

Ground::Ground(const Levels &all, const MakerParts &parts) : levels(all) {
    const std::set<PieceKey> border = parts.border_pieces(levels);
    for (const ZuvuLevel *level : levels) {
        std::vector<Cell> of_level;
        for (int y = 0; y < level->height; ++y)
            for (int x = 0; x < level->width; ++x) {
                // Every cell gets an entry, even one that teaches nothing, because cell() finds it
                // by y * width + x. The size of cells is this level's number, as the level is
                // added after its last row.
                Cell &cell = of_level.emplace_back(Cell{cells.size(), {x, y}});
                if (!parts.is_ground(*level, cell.at)) continue;
                const PieceKey piece = parts.brush_key(*level, cell.at);
                if (border.contains(piece)) continue;
                cell.piece = piece;
                cell.shape = MakerTerrain::shape(*level, cell.at, parts);
            }
        cells.push_back(std::move(of_level));
    }
}

void Ground::group_what_touches() {
    constexpr int LEAST_TOUCHES = 3;
    std::map<PieceKey, int> counts;
    std::map<std::pair<PieceKey, PieceKey>, int> touches;
    for (const std::vector<Cell> &of_level : cells)
        for (const Cell &here : of_level) {
            if (here.piece == NO_PIECE) continue;
            ++counts[here.piece];
            // Looking only right and down meets each pair of neighbours once.
            for (const LevelCell step : {LevelCell{1, 0}, LevelCell{0, 1}}) {
                const PieceKey other = cell(here.level, here.at + step).piece;
                // The smaller key goes first, so that A beside B and B beside A share a count.
                if (other != NO_PIECE && other != here.piece) ++touches[std::minmax(here.piece, other)];
            }
        }
    Groups<PieceKey> groups;
    // The touches are measured against the rarer piece, so a rare edge can join a very common
    // filling. Joining carries on: if A goes with B and B with C, all three are one group.
    for (const auto &[pair, times] : touches)
        if (times >= LEAST_TOUCHES && times >= MakerTerrain::FAMILY * std::min(counts[pair.first], counts[pair.second]))
            groups.join(pair.first, pair.second);
    for (std::vector<Cell> &of_level : cells)
        for (Cell &here : of_level) here.group = groups.of(here.piece);
}

std::vector<Ground::Cells> Ground::large_groups() const {
    std::vector<Cells> groups;  // as they are met
    std::map<PieceKey, size_t> places;
    for (const std::vector<Cell> &of_level : cells)
        for (const Cell &here : of_level) {
            if (here.piece == NO_PIECE) continue;
            // The size is taken before the new group is added, and so is its index. The groups
            // hold pointers into cells, which must not change while they are in use.
            const auto [place, is_new] = places.try_emplace(here.group, groups.size());
            if (is_new) groups.emplace_back();
            groups[place->second].push_back(&here);
        }
    // Drops groups that are too small, and those without a single cell surrounded by ground, which
    // have no filling to show.
    std::erase_if(groups, [](const Cells &group) {
        return group.size() < MakerTerrain::MIN_CELLS ||
               std::ranges::none_of(group, [](const Cell *here) { return here->shape == MakerTerrain::INSIDE; });
    });
    std::ranges::stable_sort(groups, std::ranges::greater(), &Cells::size);
    return groups;
}

// Tries distances from 1 up and returns the first at which enough inside cells of the same group
// match. Edges are left out, as they follow the outline and would blur the pattern.
int Ground::period(const Cells &group, LevelCell step) const {
    constexpr int ENOUGH = 10;  // cells to compare
    constexpr double AGREEMENT = 0.75;
    LevelCell far;
    for (int n = 1; n <= MakerTerrain::MAX_PERIOD; ++n) {
        far = far + step;
        int both = 0, same = 0;
        for (const Cell *here : group) {
            if (here->shape != MakerTerrain::INSIDE) continue;
            const Cell &other = cell(here->level, here->at + far);
            if (other.shape != MakerTerrain::INSIDE || other.group != here->group) continue;
            ++both, same += other.piece == here->piece;
        }
        // Of 12 pairs 9 must be equal; with fewer than 10 pairs the distance is not judged at all.
        if (both >= ENOUGH && same >= AGREEMENT * both) return n;
    }
    // No distance fitted, which is treated like a filling that is the same everywhere.
    return 1;
}

// For each shape, and each place within the period, the piece that is there most often.
GroundStyle style_from(const Ground::Cells &group, LevelCell period) {
    GroundStyle style;
    // The period has to be set before the loop, which asks the style for the place of each cell.
    style.period = period, style.cells = int(group.size());
    Counted<int> shapes;
    std::map<int, Counted<PieceKey>> by_shape, by_place;
    for (const Ground::Cell *cell : group) {
        shapes.add(cell->shape);
        by_shape[cell->shape].add(cell->piece);
        by_place[style.place(cell->shape, cell->at)].add(cell->piece);
    }
    // Shapes that the group lacks get no entry, so whoever searches pieces must expect to find
    // none.
    for (const auto &[shape, count] : shapes) style.pieces.emplace_back(shape, by_shape[shape].most(NO_PIECE));
    for (const auto &[place, pieces] : by_place) style.placed[place] = pieces.most(NO_PIECE);
    return style;
}

}  // namespace

// Starts from nothing on each call. Groups come largest first, so the largest gets number 0, and a
// smaller one that looks alike is folded into it.
void MakerTerrain::build(const std::vector<const ZuvuLevel *> &levels, const MakerParts &parts) {
    *this = {};
    Ground ground(levels, parts);
    ground.group_what_touches();
    for (const Ground::Cells &group : ground.large_groups()) {
        // The period is found for columns and rows separately, so a pattern may repeat after 2
        // cells across and 3 down.
        const LevelCell period{ground.period(group, {1, 0}), ground.period(group, {0, 1})};
        std::set<PieceKey> pieces;
        for (const Ground::Cell *cell : group) pieces.insert(cell->piece);
        add_style(style_from(group, period), pieces, parts);
    }
}

// Two that look alike inside and from above are one for the player.
void MakerTerrain::add_style(GroundStyle style, const std::set<PieceKey> &pieces, const MakerParts &parts) {
    const auto look = [&](const GroundStyle &of) {
        const auto seen = [&](int shape) {
            const auto piece = std::ranges::find(of.pieces, shape, &std::pair<int, PieceKey>::first);
            // A missing shape gives NO_PIECE, so two styles that both lack a top are compared by
            // their inside alone.
            return piece == of.pieces.end() ? NO_PIECE : _seen(parts, piece->second);
        };
        return std::pair(seen(INSIDE), seen(TOP));
    };
    const auto twin = std::ranges::find(styles, look(style), look);
    // Without a twin this equals the number of styles, which is the index the new one gets when it
    // is added below.
    const int number = int(twin - styles.begin());
    if (twin != styles.end()) {
        // The twin keeps its own pieces and picture; the newcomer's pieces merely point to it, and
        // one that already has a number keeps it.
        for (const PieceKey piece : pieces) style_of.try_emplace(piece, number);
        return;
    }
    for (const PieceKey piece : pieces) style_of[piece] = number;
    style.picture = _picture(style);
    styles.push_back(std::move(style));
}
