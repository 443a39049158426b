// Where a body gets to.
#include <algorithm>

#include "games/secrets/cell_model.h"

// The recorded start may overlap a wall, so nearby rows of the same column are tried until all
// body_h cells lie inside the level and none is blocky. With row 10 the head is tried at 10, 9,
// 11, 8, 12 and 7. If none fits, the start is returned unchanged.
LevelCell _start_spot(const CellModel &model, int body_h) {
    const auto [x, y] = model.start;
    if (x < 0) return model.start;
    for (const int aside : {0, -1, 1, -2, 2, -3}) {
        const int top = y + aside;
        if (top < 0 || top + body_h > model.h) continue;
        bool fits = true;
        for (int row = top; row < top + body_h; ++row)
            fits = fits && !CellModel::_blocky(model.sides[model.at(x, row)]);
        if (fits) return {x, top};
    }
    return model.start;
}

namespace {

enum Way : uint8_t { STANDS = 1, HOLDS_A_POLE = 2, TO_RIGHT = 4, TO_LEFT = 8, UP = 16, DOWN = 32, LINKED = 64 };

// What a body can do whose head is in each cell.
Bytes ways_of(const CellModel &model, const Movement &movement, const Bytes &sides, const Bytes &climb) {
    const int w = model.w, h = model.h, body_h = movement.body_h;
    Bytes ways(sides.size());
    for (int y = 0; y + body_h <= h; ++y)
        for (int x = 0; x < w; ++x) {
            uint8_t &way = ways[model.at(x, y)];
            const auto body = [&](int column, auto holds) {
                for (int row = y; row < y + body_h; ++row)
                    if (holds(model.at(column, row))) return true;
                return false;
            };
            const auto stops = [&](int column, int side) {
                return body(column, [&](size_t cell) { return sides[cell] & side; });
            };
            // A pole beside any part of the body holds it, not only one at the head.
            const bool on_pole = body(x, [&](size_t cell) { return climb[cell]; });
            if (on_pole) way |= STANDS | HOLDS_A_POLE;
            // What blocks a step is the face turned towards the body: the left side of the column
            // to the right, checked over the body's whole height.
            if (x + 1 < w && !stops(x + 1, CellModel::LEFT)) way |= TO_RIGHT;
            if (x > 0 && !stops(x - 1, CellModel::RIGHT)) way |= TO_LEFT;
            if (y > 0 && !(sides[model.at(x, y - 1)] & CellModel::BOTTOM)) way |= UP;
            if (body(x, [&](size_t cell) { return model.links.contains(int(cell)); })) way |= LINKED;
            // On the lowest row there is no cell under the feet to read, so the body gets no floor
            // there and no way down.
            if (y + body_h >= h) continue;
            const size_t below = model.at(x, y + body_h);
            const bool floor = sides[below] & CellModel::TOP;
            if (floor || model.movers[below]) way |= STANDS;
            // The way down is open without a floor, through a floor that has nothing but a top if
            // dropping is allowed, and along a pole that goes on below.
            if (!floor || (sides[below] == CellModel::TOP && (!movement.gravity || model.drop_through)) ||
                (on_pole && climb[below]))
                way |= DOWN;
        }
    return ways;
}

}  // namespace

// It may rise `jump` cells from where it stands and move `drift` cells aside in the air; a fall ends the rise and gives a
// little of the drift back. Without gravity it goes wherever nothing stops it.
Bytes _reach(const CellModel &model, const Movement &movement, const Bytes &sides, const Bytes &climb,
             LevelCell start) {
    const int w = model.w, h = model.h, body_h = movement.body_h;
    const int jump = movement.gravity ? movement.jump : 0, drift = movement.gravity ? movement.drift : 0;
    Bytes cover(sides.size());
    if (start.x < 0) return cover;
    const Bytes ways = ways_of(model, movement, sides, climb);
    // A state packs cell, rise left and drift left into one number. With jump 6 and drift 2, cell
    // 5 with rise 4 and drift 1 is (5 * 7 + 4) * 3 + 1 = 118, and the divisions below take it
    // apart again.
    const size_t rises = size_t(jump) + 1, drifts = size_t(drift) + 1;
    std::vector<bool> met(cover.size() * rises * drifts);
    std::vector<uint32_t> waiting;
    const auto go = [&](int x, int y, int rise, int aside) {
        if (x < 0 || x >= w || y < 0 || y + body_h > h) return;
        const size_t cell = model.at(x, y);
        // Standing refills both budgets before the state is looked up, so under gravity a standing
        // cell has one state however it was reached.
        if (movement.gravity && ways[cell] & STANDS) rise = jump, aside = drift;
        const size_t state = (cell * rises + size_t(rise)) * drifts + size_t(aside);
        if (met[state]) return;
        met[state] = true;
        waiting.push_back(uint32_t(state));
    };
    go(start.x, start.y, jump, drift);
    while (!waiting.empty()) {
        const size_t state = waiting.back(), cell = state / drifts / rises;
        waiting.pop_back();
        const int x = int(cell) % w, y = int(cell) / w;
        const int rise = int(state / drifts % rises), aside = int(state % drifts);
        const int way = ways[cell];
        cover[cell] = 1;
        if (way & LINKED)
            for (int row = y; row < y + body_h; ++row)
                if (const auto link = model.links.find(int(model.at(x, row))); link != model.links.end())
                    go(link->second.x, link->second.y, jump, drift);
        // A step off a standing cell costs no drift; each later one in the air costs one.
        if (!movement.gravity || way & STANDS || aside > 0) {
            const int left = way & STANDS ? drift : std::max(aside - 1, 0);
            if (way & TO_RIGHT) go(x + 1, y, rise, left);
            if (way & TO_LEFT) go(x - 1, y, rise, left);
        }
        if (way & UP && (!movement.gravity || rise > 0 || way & HOLDS_A_POLE))
            go(x, y - 1, std::max(rise - 1, 0), aside);
        if (way & DOWN) go(x, y + 1, 0, std::min(drift, aside + 1));
    }
    // From the head to all of the body.
    for (size_t cell = cover.size(); cell-- > 0;)
        for (int row = 1; cover[cell] && row < body_h; ++row) cover[cell + size_t(row) * size_t(w)] = 1;
    return cover;
}
