// A level or map of Zuvu 4-6 as a pilot sees it: what is in its cells, and the shortest way through them.
#pragma once

#include <deque>
#include <vector>

namespace vedezu {

// The defaulted comparison also brings ==, which way_to() needs. Cells are ordered by x first,
// then by y.
struct Cell {
    int x = 0, y = 0;
    auto operator<=>(const Cell &) const = default;
};

template <class Engine>
class GalCells {
public:
    explicit GalCells(Engine &engine) : engine(engine) {}

    int mark(const Cell &at) const { return engine.CA_TileAtPos(at.x, at.y, 2); }
    int tile(const Cell &at) const { return engine.CA_TileAtPos(at.x, at.y, 1); }
    // The mask drops the top bit of the misc byte, so the rest can be compared with the MF_ kinds.
    int kind(const Cell &at) const { return engine.TI_ForeMisc(tile(at)) & 127; }
    // The top edge isn't asked for: a tile with nothing but a top is no wall here.
    bool wall(const Cell &at) const {
        return engine.TI_ForeLeft(tile(at)) || engine.TI_ForeRight(tile(at)) || engine.TI_ForeBottom(tile(at));
    }
    bool inside(const Cell &at) const {
        return at.x >= 2 && at.y >= 3 && at.x < engine.CA_GetMapWidth() - 2 && at.y < engine.CA_GetMapHeight() - 2;
    }
    template <class Wanted>
    std::vector<Cell> cells(Wanted wanted) const {
        std::vector<Cell> found;
        // Goes row by row from the top and leaves out a border of two cells, so the result is
        // sorted by y, then x.
        for (int y = 2; y < engine.CA_GetMapHeight() - 2; ++y)
            for (int x = 2; x < engine.CA_GetMapWidth() - 2; ++x)
                if (wanted(Cell{x, y})) found.push_back({x, y});
        return found;
    }
    // From `start` to the nearest of the goals, both of them included. `ways`: where one gets from a cell.
    template <class Ways>
    std::vector<Cell> way_to(const Cell &start, const std::vector<Cell> &goals, Ways ways) const {
        const int width = engine.CA_GetMapWidth();
        // Nothing checks the range, so start, goals and whatever `ways` gives must lie on the map.
        // With a width of 60, cell (5, 2) is 125.
        const auto number = [&](const Cell &at) { return size_t(at.y) * size_t(width) + size_t(at.x); };
        constexpr Cell NOWHERE{-1, -1};
        // Holds the cell from which each one was first reached. NOWHERE means not reached yet, so
        // no cell waits twice.
        std::vector<Cell> from(size_t(width) * size_t(engine.CA_GetMapHeight()), NOWHERE);
        std::vector<bool> wanted(from.size());
        for (const Cell &goal : goals) wanted[number(goal)] = true;
        // The start counts as reached from itself, or a way could lead back into it.
        from[number(start)] = start;
        // Cells leave the queue in order of their distance, so the first wanted one is a nearest
        // one.
        for (std::deque<Cell> waiting{start}; !waiting.empty(); waiting.pop_front()) {
            Cell at = waiting.front();
            if (wanted[number(at)]) {
                std::vector<Cell> found{at};
                for (; at != start; at = from[number(at)]) found.push_back(from[number(at)]);
                return {found.rbegin(), found.rend()};
            }
            for (const Cell &to : ways(at))
                if (from[number(to)] == NOWHERE) from[number(to)] = at, waiting.push_back(to);
        }
        // No goal can be reached. A start that is itself a goal gives one cell instead.
        return {};
    }

protected:
    Engine &engine;
};

}  // namespace vedezu
