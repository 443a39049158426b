// The levels and the map of Dere Zavazo: keys raise doors, one rides on carts, and the King's chamber opens to whoever
// has found twelve bombs.
#include <algorithm>
#include <set>

#include "base/text.h"
#include "tests/releases/build.h"
#include "tests/releases/walker.h"

namespace {

enum Mark { MAP_ZUVU = 19, FIRST_ITEM = 21, BOMB = 31, KEY = 32, DOOR = 33, CART = 48, KING = 61 };
constexpr int KINGS_LEVEL = 15, LAST_LEVEL = 16, FIRST_ENTRANCE = 3;  // the last: the map's mark of level 1
constexpr int BOMBS_TO_FIND = 16;                                     // of which 12 open the chamber

// Adds this game's rules to the walk: rails for carts, things to pick up, and doors that use up a
// key. Keys and raised doors are the state of one walk, so the report makes a new walker for each.
class DreamsWalker : public Walker {
public:
    // `around`: a cell that he mustn't touch.
    DreamsWalker(const Level &level, const ArtBook &art, Cell around = {-1, -1})
        : Walker(level, art, {16, 4, 5, 80, false, false}), around(around) {}

private:
    void lay_rails() override {
        each_mark([&](int x, int y, int mark) {
            if (mark != CART) return;
            // The rail runs on from the cart to both sides as long as the tile below has a north
            // wall and the tile itself no west one.
            const auto track = [&](int column) { return tile_at(column, y + 1).north && !tile_at(column, y).west; };
            for (const int way : {-1, 1})
                for (int column = x; track(column); column += way) rail.insert({column, y});
        });
    }
    bool wanted(int x, int y) const override {
        const int mark = level.mark(x, y);
        return mark >= FIRST_ITEM && mark <= KEY;
    }
    void find(int x, int y) override {
        if (level.mark(x, y) == KEY) ++keys, changed = true;
    }
    // A door fills two cells, with the mark in the lower. With DOOR at (10, 7), a step into (10,
    // 6) finds foot 7 and raises both cells for one key, so the other half costs none. Without a
    // key the door counts as deadly, which bars the way. A call can thus spend a key and isn't a
    // mere question.
    bool kills(int x, int y) override {
        if (Cell(x, y) == around) return true;
        const bool door = level.mark(x, y) == DOOR || level.mark(x, y + 1) == DOOR;
        if (!door || raised.count({x, y})) return false;
        if (keys == 0) return true;
        const int foot = level.mark(x, y) == DOOR ? y : y + 1;
        raised.insert({x, foot}), raised.insert({x, foot - 1});
        --keys;
        return false;
    }

    const Cell around;
    std::set<Cell> raised;
    int keys = 0;
};

// The levels that he gets to on the map. Brambles are gone when their level is finished.
std::set<int> entrances_of(const Level &map, const ArtBook &art) {
    const std::vector<Walls> walls = walls_of(art);
    std::set<int> found;
    // Repeats the flood until a pass finds no further level, since a new one may open solid tiles
    // that were refused before. Starting at 1 makes `before` differ from the size of the empty
    // set, so that the first pass runs.
    for (size_t before = 1; before != found.size();) {
        before = found.size();
        std::set<Cell> seen;
        std::vector<Cell> waiting;
        const auto go = [&](int x, int y) {
            if (x < 2 || y < 2 || x >= map.w - 2 || y >= map.h - 2) return;
            const size_t tile = map.tile(x, y);
            const bool solid = tile < walls.size() && (walls[tile].north || walls[tile].west);
            // A solid tile lets him through if its mark belongs to a level already found: mark 5
            // stands for level 3.
            if (solid && !found.count(map.mark(x, y) - FIRST_ENTRANCE + 1)) return;
            if (seen.insert({x, y}).second) waiting.push_back({x, y});
        };
        for (int at = 0; at < map.w * map.h; ++at)
            if (map.info[size_t(at)] == MAP_ZUVU) go(at % map.w, at / map.w);
        while (!waiting.empty()) {
            const auto [x, y] = waiting.back();
            waiting.pop_back();
            const int level = map.mark(x, y) - FIRST_ENTRANCE + 1;
            if (level >= 1 && level <= LAST_LEVEL) found.insert(level);
            for (const auto &[dx, dy] : {Cell{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) go(x + dx, y + dy);
        }
    }
    return found;
}

}  // namespace

std::string dreams_walk_report(const MadeUpParts &parts) {
    const std::string id = parts.release.known.id;
    // Level 0 is the map; at() throws if it is absent.
    const std::set<int> entrances = entrances_of(parts.levels.at(0), parts.art);
    std::string report;
    int bombs = 0;
    for (const auto &[number, level] : parts.levels) {
        if (number == 0 || number > LAST_LEVEL) continue;
        const auto fault = [&, number = number](const std::string &what) {
            report += text_format("%s level %d: %s\n", id, number, what);
        };
        if (!entrances.count(number)) fault("no way to it on the map");
        const Walk walk = DreamsWalker(level, parts.art).run();
        for (const std::string &thing : walk.missed) fault("out of reach: " + thing);
        const auto count = [&](int mark) { return int(std::ranges::count(level.info, mark)); };
        if (count(KEY) < count(DOOR)) fault("more doors than keys");
        // Here the rule is reversed: an exit within reach is the fault. The bombs of this level
        // don't count towards the total either.
        if (number == KINGS_LEVEL) {
            if (walk.exit) fault("one can leave without meeting the King");
            if (count(KING) != 1 || count(BOMB) == 0) fault("no King, or no spare bombs");
            continue;
        }
        if (!walk.exit) fault("no way out");
        if (!walk.traps.empty()) fault("no way on from " + walk.traps[0]);
        for (int at = 0; at < level.w * level.h; ++at) {
            if (level.info[size_t(at)] != BOMB || number == 1) continue;  // there one can turn round
            // Walks the level again with this bomb's cell forbidden. If the exit is still reached,
            // the bomb can be left behind, and he could come to the chamber with too few.
            if (DreamsWalker(level, parts.art, {at % level.w, at / level.w}).run().exit)
                fault(text_format("one can leave without the bomb at %d %d", at % level.w, at / level.w));
            ++bombs;
        }
    }
    // `bombs` leaves out levels 1 and 15. A report without faults is empty.
    if (bombs < BOMBS_TO_FIND) report += text_format("%s: only %d bombs lie before the chamber\n", id, bombs);
    return report;
}
