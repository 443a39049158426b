/*
 * Plays a small model of how he walks, falls, jumps and uses the pogo stick, to find what can be
 * reached in a level and where there is no way on to the exit. A breadth-first search takes places
 * where he stands from a queue and tries steps and flights from each, moved by clip, judged by
 * touch and recorded by visit. Finds that open new ways start the search anew. The links between
 * places are then followed back from the exit. Maps are simply filled from their start.
 */
#include "tests/releases/walk.h"

#include <algorithm>
#include <deque>
#include <set>

#include "base/text.h"

namespace {

// Positions as in the games: 256 to a pixel, 4096 to a tile; a frame lasts 6 ticks.
constexpr int TILE = 4096, STEP = 512, PLACES = TILE / STEP, TICS = 6;
// The box is 8 pixels wide and 24 high, a tile and a half; the - 1 makes the right and bottom
// edges the last unit inside.
constexpr int BOX_LEFT = 4 * 256, BOX_RIGHT = 12 * 256 - 1, BOX_BOTTOM = 24 * 256 - 1;

// Doors are 2 to 5 and cards 18 to 21: door DOOR + n needs cards[n].
enum Kind { HAZARD = 1, DOOR = 2, EXIT = 17, CARD = 18, MESSAGE = 22, WARP = 24, POGO = 16 };

struct Place {
    int x = 0, y = 0;
    auto operator<=>(const Place &) const = default;
};

bool has(const std::vector<int> &list, int value) { return std::find(list.begin(), list.end(), value) != list.end(); }

class Walker {
public:
    Walker(const Level &from, const ArtBook &art, const WalkRules &how) : level(from), rules(how), has_pogo(how.pogo) {
        kinds.resize(800), walls.resize(800), names.resize(800);
        for (const TileArt &tile : art.tiles)
            for (size_t i = 0; i < tile.numbers.size(); ++i)
                if (const int number = tile.numbers[i]; number >= 0 && number < 800) {
                    kinds[number] = tile.kind, names[number] = tile.name;
                    walls[number] = {tile.floor_of(i), tile.east, tile.south, tile.west};
                }
        if (const TileArt *bridge = art.tile("bridge")) bridge_tile = bridge->numbers[0];
        const size_t cells = size_t(level.w) * level.h;
        touched.resize(cells), rail.resize(cells), been.resize(cells);
        // Needs the walls and a sized rail, so it comes last.
        rails();
    }

    Walk run() {
        Place start;
        // The mark is in the upper of his two rows: in row 10 y is 43008, and 43008 + 6144 = 12 *
        // 4096, so his feet end with row 11.
        for (int y = 0; y < level.h; ++y)
            for (int x = 0; x < level.w; ++x)
                if (level.mark(x, y) == 255) start = {x * TILE, y * TILE + 8 * 256};
        // What he finds can open new ways, so he begins again until nothing new turns up.
        do {
            changed = false;
            const size_t places = size_t(level.w) * PLACES * (level.h + 2);
            // Only what belongs to one round is emptied. Cards, the pogo stick, touched cells and
            // built bridges stay and take the next round further. The rounds come to an end
            // because a cell can set `changed` only when it is first touched.
            seen.assign(places, 0), came_from.assign(places, {}), at_exit.clear();
            here = start;
            fall(start, 0, 0, 0, 0, 0);
            while (!waiting.empty()) {
                const Place at = waiting.front();
                waiting.pop_front();
                here = at;
                explore(at);
            }
        } while (changed);
        for (int y = 0; y < level.h; ++y)
            for (int x = 0; x < level.w; ++x) {
                const int kind = kind_at(x, y);
                const bool wanted = (kind >= 6 && kind <= 16) || (kind >= CARD && kind <= 28);
                if (wanted && !touched[cell(x, y)] && x > 1 && y > 1 && x < level.w - 2 && y < level.h - 2)
                    result.missed.push_back(text_format("%s at %d %d", names[level.tile(x, y)], x, y));
            }
        for (int y = 0; y < level.h; ++y)
            for (int x = 0; x < level.w; ++x)
                if (been[cell(x, y)]) result.been.insert({x, y});
        // Without an exit every place would count as a trap.
        if (result.exit) find_traps();
        return result;
    }

private:
    // Back from the exit along every way that he took: what isn't met there is a trap.
    void find_traps() {
        std::vector<char> leads_out(seen.size());
        std::vector<size_t> next;
        const auto add = [&](size_t place) {
            if (!leads_out[place]) leads_out[place] = 1, next.push_back(place);
        };
        for (const Place &at : at_exit) add(number_of(at));
        while (!next.empty()) {
            const size_t at = next.back();
            next.pop_back();
            for (const uint32_t from : came_from[at]) add(from);
        }
        std::set<std::pair<int, int>> cells;
        for (size_t at = 0; at < seen.size(); ++at)
            if (seen[at] && !leads_out[at]) {
                // The reverse of number_of: in a level 100 wide, 9640 is 12 * 800 + 40, so x is 40
                // * 512 = 20480, tile 5, and the ground is row 12; he stands in row 11. Places of
                // the same tile become one in the set.
                const int x = int(at % (size_t(level.w) * PLACES)) * STEP, row = int(at / (size_t(level.w) * PLACES));
                cells.insert({(x + BOX_LEFT) >> 12, row - 1});
            }
        for (const auto &[x, y] : cells) result.traps.push_back(text_format("%d %d", x, y));
    }

    // Where he stands, his feet end with a row of tiles; so a number tells it.
    size_t number_of(Place at) const {
        // The row under his feet, up to level.h + 1, which is why run makes room for level.h + 2
        // rows.
        const int row = std::clamp((at.y + BOX_BOTTOM + 1) / TILE, 0, level.h + 1);
        return size_t(row) * level.w * PLACES + size_t(std::clamp(at.x / STEP, 0, level.w * PLACES - 1));
    }
    size_t cell(int x, int y) const { return size_t(y) * level.w + size_t(x); }
    bool inside(int x, int y) const { return x >= 0 && y >= 0 && x < level.w && y < level.h; }

    struct Walls {
        int north = 0, east = 0, south = 0, west = 0;
    };

    int kind_at(int x, int y) const { return level.tile(x, y) < kinds.size() ? kinds[level.tile(x, y)] : 0; }
    Walls walls_at(int x, int y) const { return level.tile(x, y) < walls.size() ? walls[level.tile(x, y)] : Walls{}; }
    bool floor_at(int x, int y) const { return walls_at(x, y).north || (inside(x, y) && rail[cell(x, y)]); }

    // Where platforms pass counts as floor.
    void rails() {
        const auto free = [&](int x, int y) { return inside(x, y) && !walls_at(x, y).west && !walls_at(x, y).north; };
        const auto lay = [&](int x, int y) {
            if (inside(x, y)) rail[cell(x, y)] = 1;
        };
        for (int y = 0; y < level.h; ++y)
            for (int x = 0; x < level.w; ++x) {
                const int mark = level.mark(x, y);
                if (has(rules.ride_across, mark))
                    for (const int way : {-1, 1})
                        for (int at = x; free(at, y); at += way) lay(at, y);
                if (has(rules.ride_down, mark))
                    for (const int way : {-1, 1})
                        for (int at = y; free(x, at); at += way) lay(x, at), lay(x + 1, at);
            }
    }

    // Everything that his box covers; false when that kills or stops him.
    bool touch(Place at, bool walking) {
        for (int x = (at.x + BOX_LEFT) >> 12; x <= (at.x + BOX_RIGHT) >> 12; ++x)
            for (int y = at.y >> 12; y <= (at.y + BOX_BOTTOM) >> 12; ++y) {
                const int kind = kind_at(x, y);
                if (!rules.avoid_kinds.empty() && has(rules.avoid_kinds, kind)) return false;
                if (!rules.avoid_marks.empty() && has(rules.avoid_marks, level.mark(x, y))) return false;
                if (!inside(x, y)) continue;
                // Set before the tests below, so a hazard or a closed door that he runs into
                // counts as been too.
                been[cell(x, y)] = 1;
                if (kind <= 0) continue;
                if (kind == HAZARD) return false;
                if (kind >= DOOR && kind < DOOR + 4) {
                    if (!cards[kind - DOOR]) return false;
                    continue;
                }
                // Has to stand before the test of touched: at_exit is emptied each round and must
                // be filled again. `here` is kept because `at` is no recorded place yet. Flying
                // past doesn't count.
                if (kind == EXIT && walking) result.exit = true, at_exit.insert(here);
                if (kind == WARP) result.warp = true;
                if (touched[cell(x, y)]) continue;
                touched[cell(x, y)] = 1;
                // Only these open new ways.
                if (kind >= CARD && kind < CARD + 4) cards[kind - CARD] = changed = true;
                if (kind == POGO) has_pogo = changed = true;
                if ((kind == 23 || kind == 25 || kind == 26) && level.mark(x, y)) build_bridge(x, y), changed = true;
            }
        return true;
    }

    void build_bridge(int x, int y) {
        const int mark = level.mark(x, y);
        // Both bytes are signed distances from the switch: 0xFE03 is two rows up and three columns
        // to the right, so from 10 20 it leads to 13 18.
        const int row = y + int8_t(mark >> 8);
        int at = x + int8_t(mark & 255);
        // Goes left if the tile on the right has a west wall. ground is read before anything is
        // replaced, and the bridge ends at the first tile that differs from it.
        const int way = walls_at(at + 1, row).west ? -1 : 1, ground = level.tile(at, row);
        for (; at >= 0 && at < level.w && level.tile(at, row) == ground; at += way)
            level.tiles[size_t(row) * level.w + at] = uint16_t(bridge_tile);
    }

    // Moves by at most 15 pixels a frame, first down or up, then across. Bits: 1 floor, 2 ceiling, 4 a wall.
    int clip(Place &at, int dx, int dy) const {
        // Less than a tile, so his feet or head enter one new row at most, and looking at that row
        // is enough.
        dx = std::clamp(dx, -3840, 3840), dy = std::clamp(dy, -3840, 3840);
        int hit = 0;
        const int left = (at.x + BOX_LEFT) >> 12, right = (at.x + BOX_RIGHT) >> 12;
        const int bottom = (at.y + BOX_BOTTOM) >> 12, new_bottom = (at.y + dy + BOX_BOTTOM) >> 12;
        const int top = at.y >> 12, new_top = (at.y + dy) >> 12;
        at.y += dy;
        for (int x = left; x <= right && !hit; ++x) {
            // A floor counts only when his feet enter its row going down, so he can jump up
            // through it if its underside is open. What they sank in, say 300, is taken off again.
            if (dy > 0 && new_bottom != bottom && floor_at(x, new_bottom))
                at.y -= (at.y + BOX_BOTTOM + 1) % TILE, hit = 1;
            // The second % keeps the rest positive above the level, where y is negative. At 40900
            // the rest is 4036, so 60 is added and his head is at 40960, the top of row 10.
            if (dy < 0 && new_top != top && walls_at(x, new_top).south)
                at.y += TILE - ((at.y % TILE) + TILE) % TILE, hit = 2;
        }
        const int old_x = at.x;
        at.x += dx;
        // Uses the corrected height; otherwise the ground that he has just landed on could stop
        // him as a wall.
        for (int y = at.y >> 12; y <= (at.y + BOX_BOTTOM) >> 12; ++y) {
            const int was = dx > 0 ? (old_x + BOX_RIGHT) >> 12 : (old_x + BOX_LEFT) >> 12;
            const int is = dx > 0 ? (at.x + BOX_RIGHT) >> 12 : (at.x + BOX_LEFT) >> 12;
            if (dx && was != is && (dx > 0 ? walls_at(is, y).west : walls_at(is, y).east)) {
                at.x = old_x;
                hit |= 4;
                break;
            }
        }
        return hit;
    }

    // A flight until he lands; `way` is steered for `hold` frames, `light` is the pogo stick with its button held.
    void fall(Place at, int xspeed, int yspeed, int way, int hold, int light) {
        for (int frame = 0; frame < 400; ++frame) {
            int dx = 0, dy = 0;
            for (int tic = 0; tic < TICS; ++tic) {
                if (frame < hold)
                    xspeed = std::clamp(xspeed + way * (light ? 1 : 2), -120, 120);
                else if (!light)
                    xspeed -= (xspeed > 0) - (xspeed < 0);
                // From -216 at 3 a tick he rises for 72 ticks, 7668 in all, almost two tiles; from
                // -144 it is 3384, less than one. The pogo stick with its 2 gets about 9900 from
                // -200.
                yspeed = std::clamp(yspeed + (light && yspeed < 0 ? 2 : 3), -400, 200);
                dx += xspeed, dy += yspeed;
            }
            const int hit = clip(at, dx, dy);
            if (hit & 2) yspeed = 0;
            if (hit & 4) xspeed = 0;
            at.x = std::clamp(at.x, 2 * TILE, (level.w - 3) * TILE);
            // A flight that leaves the level below or that touch refuses ends without a place.
            if (at.y > level.h * TILE || !touch(at, hit & 1)) return;
            if (hit & 1) return visit(at);
        }
    }

    void visit(Place at) {
        // Rounding down to eight places a tile keeps the number of places finite.
        at.x = at.x / STEP * STEP;
        const size_t number = number_of(at);
        const uint32_t from = uint32_t(number_of(here));
        // Noted even if the place is known, as find_traps needs every way in. Looking at the last
        // entry is enough against doubles, since all moves from one place come one after another.
        if (auto &list = came_from[number]; list.empty() || list.back() != from) list.push_back(from);
        if (!seen[number]) seen[number] = 1, waiting.push_back(at);
    }

    bool stands(Place at) const {
        const int below = (at.y + BOX_BOTTOM + 1) >> 12;
        // One column of the box above a floor is enough, so he can stand at an edge.
        for (int x = (at.x + BOX_LEFT) >> 12; x <= (at.x + BOX_RIGHT) >> 12; ++x)
            if (floor_at(x, below)) return true;
        return false;
    }

    void explore(const Place &from) {
        for (const int way : {-1, 1}) {
            Place at = from;
            if (!(clip(at, way * STEP, 0) & 4) && at.x >= 2 * TILE && at.x <= (level.w - 3) * TILE && touch(at, true)) {
                if (stands(at))
                    visit(at);
                else
                    for (const int speed : {30, 120})
                        for (const int hold : {0, 8, 100}) fall(at, way * speed, 0, way, hold, 0);
            }
            // These are samples of what a player can do; a thing that needs a jump in between them
            // ends up among the missed.
            for (const int strength : {216, 144})
                for (const int hold : {4, 9, 14, 100}) fall(from, way * 72, -strength, way, hold, 0);
            for (const int hold : {6, 14, 100}) fall(from, 0, -216, way, hold, 0);
            if (has_pogo)
                for (const int speed : {0, 60, 110})
                    for (const int hold : {8, 16, 100}) fall(from, way * speed, -200, way, hold, 1);
        }
        fall(from, 0, -216, 0, 0, 0);
        if (has_pogo) fall(from, 0, -200, 0, 0, 1);
    }

    // A copy, since build_bridge writes into its tiles.
    Level level;
    // Belongs to the caller and has to outlive the Walker.
    const WalkRules &rules;
    std::vector<int> kinds;
    std::vector<Walls> walls;
    std::vector<std::string> names;
    std::vector<char> touched, rail, been;  // by cell
    std::set<Place> at_exit;
    std::vector<char> seen;                        // by place,
    std::vector<std::vector<uint32_t>> came_from;  // also this
    Place here;                                    // where he sets out from
    std::deque<Place> waiting;
    bool cards[4] = {}, has_pogo = false, changed = false;
    int bridge_tile = 270;
    Walk result;
};

}  // namespace

Walk walk_level(const Level &level, const ArtBook &art, const WalkRules &rules) {
    return Walker(level, art, rules).run();
}

std::set<int> walk_map(const Level &map, const ArtBook &art, const std::multimap<MapCell, MapCell> &ways) {
    constexpr int START = 255, CLOSED = 0x8000;
    std::set<int> solid;
    for (const TileArt &tile : art.tiles)
        if (tile.north || tile.west) solid.insert(tile.numbers.begin(), tile.numbers.end());
    std::vector<MapCell> waiting;
    std::set<MapCell> seen;
    std::set<int> entrances;
    const auto go = [&](int x, int y) {
        const bool inside = x > 1 && y > 1 && x < map.w - 2 && y < map.h - 2;
        if (inside && !solid.count(map.tile(x, y)) && !(map.mark(x, y) & CLOSED) && seen.insert({x, y}).second)
            waiting.push_back({x, y});
    };
    for (int y = 0; y < map.h; ++y)
        for (int x = 0; x < map.w; ++x)
            if (map.mark(x, y) == START) go(x, y);
    while (!waiting.empty()) {
        const auto [x, y] = waiting.back();
        waiting.pop_back();
        // An entrance doesn't stop him. A cell with the CLOSED bit, such as 0x8005, is refused by
        // go and so never gets here.
        if (const int mark = map.mark(x, y); mark >= 1 && mark <= 16) entrances.insert(mark);
        for (const auto &[dx, dy] : {MapCell{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) go(x + dx, y + dy);
        // A cell may have several ways; their ends go through the same tests as a neighbour.
        for (auto [way, end] = ways.equal_range({x, y}); way != end; ++way) go(way->second.first, way->second.second);
    }
    return entrances;
}
