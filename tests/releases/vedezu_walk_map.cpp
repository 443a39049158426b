// How far Zuvu gets on the maps of Zuvu 4 to 6.
#include <algorithm>

#include "tests/releases/vedezu_walk.h"

namespace vedezu_walk {

// The levels that he gets to on a map: on foot, by its teleporters, lifts and finished levels, and over the water or on the
// foot once he can have the wetsuit or find worms; in Zuvu 6 whatever wants something of him bars the way until he can have it.
std::set<int> entrances_of(const MadeUpParts &parts, int episode) {
    const Level &map = parts.levels.at(0);
    const std::vector<Walls> walls = walls_of(parts.art);
    std::set<int> found;
    const auto in_reach = [&](int first, int last) {
        return std::ranges::any_of(found, [&](int number) {
            const auto level = parts.levels.find(number);
            return level != parts.levels.end() &&
                   std::ranges::any_of(level->second.info, [&](int mark) { return mark >= first && mark <= last; });
        });
    };
    for (size_t before = 1; before != found.size();) {
        before = found.size();
        const bool swims = episode == 4 && in_reach(35, 35), rides = episode == 4 && in_reach(10, 11);
        const bool thrown_down = episode == 5 && in_reach(125, 125);  // to Durura, through a door
        const bool fuses_gone = episode == 5 && found.count(4) && found.count(6) && found.count(8) && found.count(10);
        const bool rope = episode == 6 && in_reach(99, 99), flies = episode == 6 && in_reach(101, 101);
        const bool feeds = episode == 6 && in_reach(100, 100);
        const auto refused = [&](int x, int y) {  // by the grabbiter, two tiles wide and high, or at a cliff's foot
            if (episode != 6) return false;
            const bool grabbiter = map.mark(x, y) == 88 || map.mark(x - 1, y) == 88 || map.mark(x, y - 1) == 88 ||
                                   map.mark(x - 1, y - 1) == 88;
            return (grabbiter && !feeds) || (map.mark(x, y) == 15 && !rope);
        };
        std::set<Cell> seen;
        std::vector<Cell> waiting;
        const auto go = [&](int x, int y) {
            if (x < 2 || y < 2 || x >= map.w - 2 || y >= map.h - 2) return;
            const size_t tile = map.tile(x, y);
            const Walls &is = tile < walls.size() ? walls[tile] : walls[0];
            const int mark = map.mark(x, y);
            const bool blocked = (is.north || is.west) && !(mark >> 8 == 0xD0 && found.count(mark & 255));
            const bool water = is.kind >= SHORE && is.kind < SHORE + 4 && !swims;
            if (!blocked && !water && !refused(x, y) && seen.insert({x, y}).second) waiting.push_back({x, y});
        };
        for (int y = 0; y < map.h; ++y)
            for (int x = 0; x < map.w; ++x) {
                const int mark = map.mark(x, y);
                if (mark == 3 || (thrown_down && mark == 26)) go(x, y);
                if (episode == 6 && ((rope && mark == 16) || (flies && mark == 106))) go(x, y);
            }
        if (rides) go(30, 55), go(16, 47);
        if (fuses_gone) go(24, 32);  // the last lift
        while (!waiting.empty()) {
            const auto [x, y] = waiting.back();
            waiting.pop_back();
            const int mark = map.mark(x, y);
            if (mark >> 8 == 0xC0) found.insert(mark & 255);
            if (episode == 6 && (mark == 44 || mark == 45))  // the satellite's stations
                for (int at = 0; at < map.w * map.h; ++at)
                    if (map.info[size_t(at)] == 44 + 45 - mark) go(at % map.w, at / map.w);
            const int kind = map.tile(x, y) < walls.size() ? walls[map.tile(x, y)].kind : 0;
            if (kind == TELEPORTER || kind == LIFT || kind == LIFT + 1)
                go(mark >> 8, (mark & 127) + (kind != TELEPORTER));
            for (const auto &[dx, dy] : {Cell{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) go(x + dx, y + dy);
        }
    }
    return found;
}

}  // namespace vedezu_walk
