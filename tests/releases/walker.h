// A player who tries everything in a level of two layers: he walks, jumps, climbs poles and rides platforms, without
// the creatures. What a game adds to that stands in a class of its own (vedezu_walk.cpp, dreams_walk.cpp).
#pragma once

#include <deque>
#include <set>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <vector>

#include "tests/releases/walk.h"

using Cell = std::pair<int, int>;

struct Walls {  // of a tile
    int north = 0, east = 0, south = 0, west = 0, kind = 0, link = 0;
    std::string name;
};
std::vector<Walls> walls_of(const ArtBook &art);  // by tile

// A yes or no for each cell of a level.
class Cells {
public:
    Cells(int w, int h) : w(w), h(h), marked(size_t(w) * size_t(h)) {}
    bool count(const Cell &cell) const { return inside(cell) && marked[at(cell)]; }
    bool insert(const Cell &cell) {  // false when it was there already
        if (!inside(cell) || marked[at(cell)]) return false;
        marked[at(cell)] = 1;
        return true;
    }

private:
    bool inside(const Cell &cell) const {
        return unsigned(cell.first) < unsigned(w) && unsigned(cell.second) < unsigned(h);
    }
    size_t at(const Cell &cell) const { return size_t(cell.second) * size_t(w) + size_t(cell.first); }
    int w, h;
    std::vector<char> marked;
};

class Walker {
public:
    // How he moves; speeds in units, 256 to a tile, and times in tics.
    struct Body {
        int jump = 18;                     // that he is driven up
        int gravity = 6, gravity_too = 6;  // of a frame, and of every second one
        int fastest_fall = 70;
        bool pogo = true, pulls_up = true;
    };
    Walker(const Level &level, const ArtBook &art, const Body &body);
    virtual ~Walker() = default;
    Walk run();

protected:
    // Units as in the games; a frame lasts 3 tics.
    static constexpr int TILE = 256, STEP = 64, TICS = 3, NOWHERE = 1 << 30;
    static constexpr int LEFT = 64, RIGHT = 320, HEAD = 64, FEET = 496, MIDDLE = 192;
    static constexpr int POLE = 1, DEADLY = 3;  // kinds of tiles

    struct Place {
        int x = 0, y = 0;
        auto operator<=>(const Place &) const = default;
    };
    struct Number {
        size_t operator()(const Place &at) const { return size_t(at.y) * 65537 + size_t(at.x / STEP); }
    };

    // What a game fills in. The levels' marks are its own.
    virtual void lay_rails() = 0;                 // floors that only platforms make
    virtual bool wanted(int x, int y) const = 0;  // something that he must be able to touch
    virtual bool ends_it(int /*x*/, int /*y*/) const { return false; }
    virtual bool kills(int x, int y) { return walls_at(x, y).kind == DEADLY; }
    virtual void find(int /*x*/, int /*y*/) {}                       // his first time in this cell
    virtual void use(int /*column*/, int /*head*/, int /*feet*/) {}  // where he stands

    template <class Do>
    void each_mark(Do with) const {
        for (int y = 0; y < level.h; ++y)
            for (int x = 0; x < level.w; ++x)
                if (const int mark = level.mark(x, y)) with(x, y, mark);
    }
    const Walls &tile_at(int x, int y) const {
        static const Walls NOTHING;
        const size_t tile = level.tile(x, y);
        return tile < walls.size() ? walls[tile] : NOTHING;
    }
    const Walls &walls_at(int x, int y) const {
        static const Walls NOTHING;
        return open.count({x, y}) ? NOTHING : tile_at(x, y);
    }
    void leave() { result.exit = true, at_exit.insert(here); }
    void visit(Place at);

    const Level &level;
    const std::vector<Walls> walls;
    const Body body;
    Cells rail, open, been;  // floors that may be there, walls that may be gone, where he was
    bool changed = false;    // something new is open: he begins again

private:
    int ground_at(int unit_x, int row) const;  // where the ground is in this cell
    bool touch(Place at);                      // everything that his box covers; false when that kills him
    bool leaves(Place at);

    enum { FLOOR = 1, CEILING = 2, WALL = 4 };
    int clip(Place &at, int dx, int dy, bool glue = false) const;
    struct Leap {
        int xspeed = 0, yspeed = 0;
        int tics = 0;               // that he is driven up
        int way = 0;                // where he steers,
        int from = 0, until = 200;  // in these frames
    };
    void fly(Place at, Leap leap);
    bool pull_up(Place at, int before, int way, bool wall);
    void explore();

    bool is_pole(int column, int row) const { return walls_at(column, row).kind == POLE; }
    void grab_pole(Place at);
    void hold(int column, int row);
    void climb();
    void find_traps();

    std::unordered_set<Place, Number> seen, at_exit, poles;
    std::unordered_map<Place, std::vector<Place>, Number> came_from;
    Place here;  // where he sets out from
    std::deque<Place> waiting;
    Walk result;
};
