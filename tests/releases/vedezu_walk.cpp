// A player who tries everything in the levels of Zuvu 4 to 6: he walks, jumps, bounces, pulls himself up,
// climbs poles, rides platforms and goes through doors, without the creatures.
#include <algorithm>
#include <deque>
#include <set>
#include <unordered_map>
#include <unordered_set>

#include "base/text.h"
#include "tests/releases/vedezu_walk.h"
#include "tests/releases/walk.h"

namespace {

using namespace vedezu_walk;

// Units as in the games: 256 to a tile; a frame lasts 3 tics.
constexpr int TILE = 256, STEP = 64, TICS = 3, NOWHERE = 1 << 30;
constexpr int LEFT = 64, RIGHT = 320, HEAD = 64, FEET = 496, MIDDLE = 192;

struct Place {
    int x = 0, y = 0;
    auto operator<=>(const Place &) const = default;
};
struct Number {
    size_t operator()(const Place &at) const { return size_t(at.y) * 65537 + size_t(at.x / STEP); }
};

// How far below a tile's top edge its ground lies, by the kind of its slope and the pixel column.
int depth_of(int slope, int column) {
    const int depths[8] = {
        TILE, 0, 8 * column, 128 + 8 * column, 16 * column, 120 - 8 * column, 248 - 8 * column, 240 - 16 * column};
    return depths[slope & 7];
}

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
    Walker(const Level &from, const ArtBook &art, int episode)
        : level(from),
          walls(walls_of(art)),
          episode(episode),
          rail(from.w, from.h),
          open(from.w, from.h),
          been(from.w, from.h),
          pulled(from.w, from.h) {
        lay_rails();
    }

    Walk run() {
        Place start;
        each_mark([&](int x, int y, int mark) {
            if (mark == 1 || mark == 2) start = {x * TILE, y * TILE - 241};
        });
        // What he finds can open new ways, so he begins again until nothing new turns up.
        do {
            changed = false;
            seen.clear(), came_from.clear(), at_exit.clear(), poles.clear();
            here = start;
            visit(start);
            while (!waiting.empty()) {
                here = waiting.front();
                waiting.pop_front();
                poles.count(here) ? climb() : explore();
            }
        } while (changed);
        for (int y = 2; y < level.h - 2; ++y)
            for (int x = 2; x < level.w - 2; ++x) {
                const int kind = tile_at(x, y).kind, mark = level.mark(x, y);
                const bool lies = kind == DROP || (kind >= ITEM && kind <= LAST_ITEM);
                const bool goal = is_goal(mark) && !tile_at(x, y).west;
                if (been.count({x, y}) || (!lies && !is_item(mark) && !goal)) continue;
                result.missed.push_back(
                    text_format("%s at %d %d", lies ? tile_at(x, y).name : text_format("mark %d", mark), x, y));
            }
        if (result.exit) find_traps();
        return result;
    }

private:
    template <class Do>
    void each_mark(Do with) {
        for (int y = 0; y < level.h; ++y)
            for (int x = 0; x < level.w; ++x)
                if (const int mark = level.mark(x, y)) with(x, y, mark);
    }
    static bool is_item(int mark) { return mark >= GEM_MARK && mark <= LAST_ITEM_MARK; }
    // Whoever touches these has finished the level.
    bool is_goal(int mark) const {
        if (episode == 4) return mark == 4 || mark == 35;
        if (episode == 5) return mark == 41;
        return (mark >= 21 && mark <= 24) || (mark >= 99 && mark <= 101);
    }

    // The machine of Zuvu 5 can't be touched: mines that hunt him destroy it. So he has to come near.
    bool near_machine(int x, int y) const {
        constexpr int FUSE = 41, COLUMNS = 8, ROWS = 2;
        for (int row = y - ROWS; episode == 5 && row <= y + ROWS; ++row)
            for (int column = x - COLUMNS; column < x; ++column)
                if (level.mark(column, row) == FUSE && tile_at(column, row).west) return true;
        return false;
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
    // Where the ground is in this cell.
    int ground_at(int unit_x, int row) const {
        const int column = unit_x >> 8, top = rail.count({column, row}) ? 1 : walls_at(column, row).north;
        return top ? row * TILE + depth_of(top, unit_x >> 4 & 15) : NOWHERE;
    }

    // Wherever a platform passes is a floor.
    void lay_rails() {
        const auto lay = [&](int x, int y) { rail.insert({x, y}), rail.insert({x + 1, y}); };
        const auto free = [&](int x, int y) {
            return x >= 0 && y >= 0 && x < level.w && y < level.h &&
                   (level.mark(x, y) != TURN || pulled.count({x, y})) && !walls_at(x, y).west;
        };
        each_mark([&](int x, int y, int mark) {
            const bool purple = episode == 5 && mark >= 84 && mark <= 87;
            if ((mark >= 27 && mark <= 30) || purple) {
                const bool across = (mark - (purple ? 84 : 27)) % 2;
                for (const int way : {-1, 1})
                    for (int at = across ? x : y; free(across ? at : x, across ? y : at); at += way)
                        lay(across ? at : x, across ? y : at);
            } else if (mark == 32) {  // it sinks
                for (int at = y; free(x, at); ++at) lay(x, at);
            } else if (episode > 4 && (mark == 33 || mark == 34 || mark == 35 || mark == 40)) {
                lay(x, y);
            } else if (episode > 4 && ((mark >= 36 && mark <= 39) || (episode == 5 && mark >= 80 && mark <= 83))) {
                follow_track(x, y, mark >= 80 ? mark - 80 : mark - 36, lay);
            }
        });
    }
    template <class Lay>
    void follow_track(int x, int y, int way, Lay lay) {
        constexpr Cell WAYS[8] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}, {1, -1}, {1, 1}, {-1, 1}, {-1, -1}};
        for (int steps = 0; steps < 1000 && way >= 0 && way < 8; ++steps) {
            lay(x, y);
            x += WAYS[way].first, y += WAYS[way].second;
            if (const int mark = level.mark(x, y)) way = mark - TRACK;
        }
    }

    // Everything that his box covers; false when that kills him.
    bool touch(Place at) {
        for (int y = (at.y + HEAD) >> 8; y <= (at.y + FEET) >> 8; ++y)
            for (int x = (at.x + LEFT) >> 8; x <= (at.x + RIGHT) >> 8; ++x) {
                const Walls &tile = walls_at(x, y);
                if (tile.kind == DEADLY) return false;
                const int mark = level.mark(x, y);
                if (is_goal(mark) || near_machine(x, y)) result.exit = true, at_exit.insert(here);
                if (!been.insert({x, y})) continue;
                if (mark >= GEM_MARK && mark < GEM_MARK + 4) changed = gems[mark - GEM_MARK] = true;
                if (episode == 6 && mark >= 11 && mark <= 14) changed = gems[mark - 11] = true;  // who carries one
            }
        return true;
    }
    bool leaves(Place at) {
        if (at.x + LEFT >= 2 * TILE && at.x + RIGHT <= (level.w - 2) * TILE) return false;
        result.exit = true, at_exit.insert(here);
        return true;
    }

    enum { FLOOR = 1, CEILING = 2, WALL = 4 };
    // The middle of his box meets floors and ceilings, its sides meet walls. `glue`: he stays on ground that falls away.
    int clip(Place &at, int dx, int dy, bool glue = false) const {
        int hit = 0;
        const int feet = at.y + FEET, head = at.y + HEAD, reach = std::abs(dx) + 16;
        at.x += dx, at.y += glue ? reach : dy;
        const int middle = at.x + MIDDLE;
        bool slope = false;
        if (dy >= 0)
            for (int row = (feet >> 8) - 1; row <= (at.y + FEET) >> 8 && !hit; ++row)
                if (const int ground = ground_at(middle, row); at.y + FEET >= ground && feet <= ground + reach) {
                    at.y = ground - 1 - FEET, hit = FLOOR;
                    slope = walls_at(middle >> 8, row).north > 1;
                }
        if (glue && !hit) at.y -= reach;
        constexpr int HOLE = 17;
        if (dy < 0)
            for (int row = head >> 8; row >= (at.y + HEAD) >> 8 && !hit; --row) {
                const int south = walls_at(middle >> 8, row).south, edge = (row + 1) * TILE;
                if (south && south != HOLE && head + 16 >= edge && at.y + HEAD < edge)
                    at.y = edge - HEAD, hit = CEILING;
            }
        for (int row = (at.y + HEAD) >> 8; row <= ((at.y + FEET) >> 8) - slope; ++row) {
            const int left = (at.x + LEFT) >> 8, right = (at.x + RIGHT) >> 8;
            if (walls_at(left, row).east)
                at.x = (left + 1) * TILE - LEFT, hit |= WALL;
            else if (walls_at(right, row).west)
                at.x = right * TILE - 1 - RIGHT, hit |= WALL;
        }
        return hit;
    }

    struct Leap {
        int xspeed = 0, yspeed = 0;
        int tics = 0;               // that he is driven up
        int way = 0;                // where he steers,
        int from = 0, until = 200;  // in these frames
    };
    void fly(Place at, Leap leap) {
        for (int frame = 0; frame < 200; ++frame) {
            const bool steers = leap.way && frame >= leap.from && frame < leap.until;
            if (steers)
                leap.xspeed = std::clamp(leap.xspeed + leap.way * 3, -24, 24);
            else
                leap.xspeed -= std::clamp(leap.xspeed, -3, 3);
            if (leap.tics <= 0) leap.yspeed = std::min(leap.yspeed + 2 * TICS, 70);
            leap.tics -= TICS;
            const int before = at.y;
            const int hit = clip(at, leap.xspeed * TICS, std::clamp(leap.yspeed * TICS, -240, 240));
            if (at.y + FEET >= (level.h - 1) * TILE || leaves(at) || !touch(at)) return;
            if (hit & FLOOR) return visit(at);
            if (hit & CEILING) leap.yspeed = 0, leap.tics = 0;
            if (hit & WALL) leap.xspeed = 0;
            grab_pole(at);
            if (steers && at.y > before && pull_up(at, before, leap.way, hit & WALL)) return;
        }
    }

    // A wall with a free top, passed with his head while he falls towards it.
    bool pull_up(Place at, int before, int way, bool wall) {
        const int line = at.y & ~(TILE - 1), row = line / TILE;
        if (before >= line) return false;
        const int column = way > 0 ? ((at.x + RIGHT) >> 8) + wall : ((at.x + LEFT) >> 8) - wall;
        const Walls &above = walls_at(column, row - 1), &ledge = walls_at(column, row);
        if (above.north || above.south || above.east || above.west) return false;
        if (!ledge.north || !(way > 0 ? ledge.west : ledge.east)) return false;
        visit({column * TILE + TILE / 2 - MIDDLE, row * TILE - 1 - FEET});
        return true;
    }

    void visit(Place at) {
        constexpr int KILLS = 8;  // a floor like this one, whatever its slope
        if ((walls_at((at.x + MIDDLE) >> 8, (at.y + FEET + 1) >> 8).north & ~7) == KILLS) return;
        at.x = at.x / STEP * STEP;
        if (auto &list = came_from[at]; list.empty() || list.back() != here) list.push_back(here);
        if (seen.insert(at).second) waiting.push_back(at);
    }

    // ---- On foot

    void explore() {
        const Place from = here;
        if (!touch(from)) return;
        const int column = (from.x + MIDDLE) >> 8, head = (from.y + HEAD) >> 8, feet = (from.y + FEET) >> 8;
        use(column, head, feet);
        grab_pole(from);
        grab_pole({from.x, from.y + FEET - HEAD});  // through the floor that he stands on
        for (const int way : {-1, 1}) {
            Place at = from;
            const int hit = clip(at, way * STEP, 0, true);
            if (!leaves(at) && !(hit & WALL && at.x / STEP == from.x / STEP) && touch(at)) {
                if (hit & FLOOR)
                    visit(at);
                else
                    for (const int until : {0, 4, 12, 200}) fly(at, {way * 8, 0, 0, way, 0, until});
            }
            for (const int tics : {18, 6})
                for (const int until : {3, 8, 14, 200}) fly(from, {way * 16, -40, tics, way, 0, until});
            for (const int later : {5, 9, 14}) fly(from, {0, -40, 18, way, later, 200});
            for (const int until : {8, 16, 200}) fly(from, {way * 16, -48, 24, way, 0, until});  // the pogo stick
            for (const int later : {8, 14, 20}) fly(from, {0, -48, 24, way, later, 200});
        }
        fly(from, {0, -48, 24});
        Place below = from;  // a thin floor lets him through
        const Walls &ground = walls_at(column, feet + 1);
        if (!ground.south && !ground.east && !ground.west && ground.north < 8) {
            below.y += STEP;
            fly(below, {});
        }
    }

    void use(int column, int head, int feet) {
        const Walls &tile = walls_at(column, head);
        const int mark = level.mark(column, head), x = mark >> 8, y = mark & 255;
        const bool two_wide =
            walls_at(column - 1, head).kind == tile.kind || walls_at(column + 1, head).kind == tile.kind;
        if ((tile.kind == DOOR || tile.kind == CARD_DOOR) && two_wide) {  // he goes through their middle
            const bool ends = episode == 5 && (mark == 0 || mark == 0xB1B1);
            if (ends) result.exit = true, at_exit.insert(here);
            if (mark && !ends) visit({x * TILE, y * TILE - 241});
        }
        if ((tile.kind == LEVER || tile.kind == LEVER_DOWN) && level.mark(x, y) == TURN && pulled.insert({x, y}))
            lay_rails(), changed = true;  // the platform goes further
        if (tile.kind == BRIDGE_LEVER) lay_bridge(x, y);
        for (const int row : {head - 2, head - 1, feet + 1})
            if (walls_at(column, row).north == BIG_SWITCH) use_big_switch(column, row);
        const int holder = walls_at(column, feet).kind - HOLDER, target = level.mark(column, feet);
        if (holder < 0 || holder > 3 || !gems[holder] || !target) return;
        const int door_x = target >> 8, door_y = target & 255;
        int height = 1;
        while (level.tile(door_x, door_y + height) == level.tile(door_x, door_y) && height < 48) ++height;
        for (int i = 0; i < height + 2; ++i)
            if (open.insert({door_x, door_y + i})) changed = true;
    }

    void lay_bridge(int x, int y) {
        for (const int row : {0, 1})
            for (int at = x - row; tile_at(at, y + row).link; ++at)
                if (rail.insert({at, y + row})) open.insert({at, y + row}), changed = true;
    }
    // He stands on its plate or pushes it up with his head. The word under the right half names a bridge or a zapper.
    void use_big_switch(int column, int row) {
        const int mark = std::max(level.mark(column, row), level.mark(column + 1, row)), x = mark >> 8;
        int y = mark & 255;
        if (tile_at(x, y).kind == BRIDGE) lay_bridge(x, y);
        if (tile_at(x, y).kind != ZAPPER) return;
        while (tile_at(x, ++y).kind == DEADLY)
            if (open.insert({x, y})) changed = true;
    }

    // ---- On a pole. His place there is its row, with his head in it.

    bool is_pole(int column, int row) const { return walls_at(column, row).kind == POLE; }
    void grab_pole(Place at) {
        const int column = (at.x + MIDDLE) >> 8, row = (at.y + HEAD + 96) >> 8;
        if (is_pole(column, row)) hold(column, row);
    }
    void hold(int column, int row) {
        const Place at{(column - 1) * TILE + TILE / 2, row * TILE - HEAD};
        poles.insert(at);
        visit(at);
    }
    void climb() {
        const Place from = here;
        const int column = (from.x + MIDDLE) >> 8, row = (from.y + HEAD) >> 8;
        if (!touch(from)) return;
        for (const int next : {row - 1, row + 1})
            if (is_pole(column, next)) hold(column, next);
        for (const int way : {-1, 0, 1})
            for (const int tics : {0, 10}) fly(from, {way * 8, tics ? -20 : 0, tics, way});
    }

    // Back from the exit along every way that he took: what isn't met there is a trap.
    void find_traps() {
        std::unordered_set<Place, Number> leads_out = at_exit;
        std::vector<Place> next(at_exit.begin(), at_exit.end());
        while (!next.empty()) {
            const Place at = next.back();
            next.pop_back();
            for (const Place &from : came_from[at])
                if (leads_out.insert(from).second) next.push_back(from);
        }
        std::set<Cell> cells;
        for (const Place &at : seen)
            if (!leads_out.count(at)) cells.insert({(at.x + MIDDLE) >> 8, (at.y + FEET) >> 8});
        for (const auto &[x, y] : cells) result.traps.push_back(text_format("%d %d", x, y));
    }

    const Level &level;
    const std::vector<Walls> walls;
    const int episode;
    Cells rail, open, been;  // floors that may be there, walls that may be gone, where he was
    Cells pulled;            // marks that a lever takes away
    std::unordered_set<Place, Number> seen, at_exit, poles;
    std::unordered_map<Place, std::vector<Place>, Number> came_from;
    Place here;  // where he sets out from
    std::deque<Place> waiting;
    bool gems[4] = {}, changed = false;
    Walk result;
};

}  // namespace

std::string vedezu_walk_report(const MadeUpParts &parts) {
    constexpr int LAST_LEVEL = 18;
    const std::string id = parts.release.known.id;
    const int episode = id.back() - '0';
    std::string report;
    const std::set<int> entrances = vedezu_walk::entrances_of(parts, episode);
    for (const auto &[number, level] : parts.levels) {
        if (number == 0 || number > LAST_LEVEL) continue;
        if (!entrances.count(number)) report += text_format("%s map: no way to level %d\n", id, number);
        const bool swims = episode == 4 && std::ranges::find(level.info, SWIMMER) != level.info.end();
        if (swims) continue;  // under water all is open
        const Walk walk = Walker(level, parts.art, episode).run();
        if (!walk.exit) report += text_format("%s level %d: no way out\n", id, number);
        if (!walk.traps.empty()) report += text_format("%s level %d: no way on from %s\n", id, number, walk.traps[0]);
        for (const std::string &thing : walk.missed)
            report += text_format("%s level %d: out of reach: %s\n", id, number, thing);
    }
    for (const std::string &demo : parts.stuck_demos) report += id + " " + demo + "\n";
    return report;
}
