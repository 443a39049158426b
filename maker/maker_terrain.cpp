// Which pieces belong together, and which the game puts where.
#include "maker/maker_terrain.h"

#include <algorithm>

#include "maker/learning.h"

void MakerTerrain::build(const std::vector<const ZuvuLevel *> &levels, const MakerParts &parts) {
    *this = {};
    const std::set<PieceKey> border = parts.border_pieces(levels);
    std::vector<Ground> cells;
    Counted<PieceKey> counts;
    std::map<std::pair<PieceKey, PieceKey>, int> touches;
    for (size_t number = 0; number < levels.size(); ++number) {
        const ZuvuLevel &level = *levels[number];
        const auto is_ground = [&](LevelCell cell) { return parts.is_ground(level, cell); };
        const auto taught = [&](LevelCell cell) {  // the piece in a cell, if it is one to learn from
            if (!is_ground(cell)) return NO_PIECE;
            const PieceKey piece = parts.brush_key(level, cell);
            return border.contains(piece) ? NO_PIECE : piece;
        };
        for (int y = 0; y < level.height; ++y)
            for (int x = 0; x < level.width; ++x) {
                const LevelCell cell{x, y};
                const PieceKey piece = taught(cell);
                if (piece == NO_PIECE) continue;
                counts.add(piece);
                cells.push_back({number, cell, shape(level, cell, parts), piece});
                for (const LevelCell next : {LevelCell{x + 1, y}, LevelCell{x, y + 1}})
                    if (const PieceKey other = taught(next); other != NO_PIECE && other != piece)
                        ++touches[std::minmax(piece, other)];
            }
    }

    constexpr int LEAST_TOUCHES = 3;
    Groups<PieceKey> groups;
    for (const auto &[pair, times] : touches)
        if (times >= LEAST_TOUCHES && times >= FAMILY * std::min(counts.count(pair.first), counts.count(pair.second)))
            groups.join(pair.first, pair.second);
    std::map<PieceKey, PieceKey> group_of;
    for (const auto &[piece, count] : counts) group_of[piece] = groups.of(piece);

    Insides insides;
    for (const ZuvuLevel *level : levels) insides.emplace_back(size_t(level->width) * size_t(level->height));
    Counted<PieceKey> order;
    std::map<PieceKey, std::vector<Ground>> members;
    std::set<PieceKey> with_inside;
    for (const Ground &cell : cells) {
        const PieceKey group = group_of[cell.piece];
        order.add(group);
        members[group].push_back(cell);
        if (cell.shape != INSIDE) continue;
        with_inside.insert(group);
        const size_t width = size_t(levels[cell.level]->width);
        insides[cell.level][size_t(cell.at.y) * width + size_t(cell.at.x)] = {cell.piece, group};
    }
    std::vector<std::pair<PieceKey, int>> kept;
    for (const auto &[group, count] : order)
        if (count >= MIN_CELLS && with_inside.contains(group)) kept.emplace_back(group, count);
    std::ranges::stable_sort(kept, std::ranges::greater(), &std::pair<PieceKey, int>::second);
    for (const auto &[group, count] : kept) {
        const std::vector<Ground> &ground = members[group];
        add_style(ground, {_period(ground, insides, levels, {1, 0}), _period(ground, insides, levels, {0, 1})}, parts);
    }
}

// After how many steps the filling looks the same again.
int MakerTerrain::_period(const std::vector<Ground> &cells, const Insides &insides,
                          const std::vector<const ZuvuLevel *> &levels, LevelCell step) {
    constexpr int ENOUGH = 10;
    constexpr double AGREEMENT = 0.75;
    const auto inside = [&](size_t number, LevelCell cell) {
        const ZuvuLevel &level = *levels[number];
        return level.has(cell) ? insides[number][size_t(cell.y) * size_t(level.width) + size_t(cell.x)] : Inside();
    };
    LevelCell far;
    for (int n = 1; n <= MAX_PERIOD; ++n) {
        far = far + step;
        int both = 0, same = 0;
        for (const Ground &cell : cells) {
            if (cell.shape != INSIDE) continue;
            const Inside here = inside(cell.level, cell.at), other = inside(cell.level, cell.at + far);
            both += other.group == here.group, same += other.piece == here.piece;
        }
        if (both >= ENOUGH && same >= AGREEMENT * both) return n;
    }
    return 1;
}

void MakerTerrain::add_style(const std::vector<Ground> &cells, LevelCell period, const MakerParts &parts) {
    Counted<int> shapes;
    std::map<int, Counted<PieceKey>> by_shape, by_place;
    std::set<PieceKey> pieces;
    for (const Ground &cell : cells) {
        shapes.add(cell.shape);
        by_shape[cell.shape].add(cell.piece);
        by_place[place_key(cell.shape, cell.at, period)].add(cell.piece);
        pieces.insert(cell.piece);
    }
    GroundStyle style;
    style.period = period, style.cells = int(cells.size());
    for (const auto &[shape, count] : shapes) style.pieces.emplace_back(shape, by_shape[shape].most(NO_PIECE));
    for (const auto &[place, found] : by_place) style.placed[place] = found.most(NO_PIECE);

    // Two that look alike from above and inside are one for the player.
    const auto look = [&](const GroundStyle &of) {
        const auto seen = [&](int shape) {
            const auto piece = std::ranges::find(of.pieces, shape, &std::pair<int, PieceKey>::first);
            return piece == of.pieces.end() ? NO_PIECE : _seen(parts, piece->second);
        };
        return std::pair(seen(INSIDE), seen(TOP));
    };
    const auto twin = std::ranges::find(styles, look(style), look);
    const int number = int(twin - styles.begin());
    if (twin != styles.end()) {
        for (const PieceKey piece : pieces) style_of.try_emplace(piece, number);
        return;
    }
    for (const PieceKey piece : pieces) style_of[piece] = number;
    style.picture = _picture(style);
    styles.push_back(std::move(style));
}
