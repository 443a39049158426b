// The levels of Zuvu 4 to 6: he also bounces, pulls himself up, works levers and opens the doors of gems.
#include <algorithm>
#include <set>

#include "base/text.h"
#include "tests/releases/vedezu_walk.h"

namespace {

using namespace vedezu_walk;

// Fills in the Walker's hooks from marks and tile kinds. What he gains is kept in gems, pulled,
// rail and open, which are only added to here; the steps that open new ways set `changed`.
class VedezuWalker : public Walker {
public:
    VedezuWalker(const Level &level, const ArtBook &art, int episode)
        : Walker(level, art, {}), episode(episode), pulled(level.w, level.h) {}

private:
    static bool is_item(int mark) { return mark >= GEM_MARK && mark <= LAST_ITEM_MARK; }
    // Whoever touches these has finished the level.
    bool is_goal(int mark) const {
        // 35 here, and 99 to 101 in Zuvu 6, are also what entrances_of looks for in a level to
        // tell what he can have on the map, so the two have to agree.
        if (episode == 4) return mark == 4 || mark == 35;
        if (episode == 5) return mark == 41;
        return (mark >= 21 && mark <= 24) || (mark >= 99 && mark <= 101);
    }

    // The machine of Zuvu 5 can't be touched: mines that hunt him destroy it. So he has to come near.
    bool near_machine(int x, int y) const {
        // Only columns to his left count, x - 8 to x - 1: at 20 that is 12 to 19. The wall on the
        // mark's tile tells the machine from a goal that he can touch, which is left to wanted.
        constexpr int FUSE = 41, COLUMNS = 8, ROWS = 2;
        for (int row = y - ROWS; episode == 5 && row <= y + ROWS; ++row)
            for (int column = x - COLUMNS; column < x; ++column)
                if (level.mark(column, row) == FUSE && tile_at(column, row).west) return true;
        return false;
    }

    bool ends_it(int x, int y) const override { return is_goal(level.mark(x, y)) || near_machine(x, y); }
    bool wanted(int x, int y) const override {
        const int kind = tile_at(x, y).kind, mark = level.mark(x, y);
        const bool lies = kind == DROP || (kind >= ITEM && kind <= LAST_ITEM);
        return lies || is_item(mark) || (is_goal(mark) && !tile_at(x, y).west);
    }
    void find(int x, int y) override {
        const int mark = level.mark(x, y);
        // Marks 57 to 60 give gems 0 to 3, so 59 sets gems[2], the one that a tile of kind HOLDER
        // + 2 asks for.
        if (mark >= GEM_MARK && mark < GEM_MARK + 4) changed = gems[mark - GEM_MARK] = true;
        if (episode == 6 && mark >= 11 && mark <= 14) changed = gems[mark - 11] = true;  // who carries one
    }

    // Wherever a platform passes is a floor.
    void lay_rails() override {
        // At each place a platform covers two columns, x and x + 1.
        const auto lay = [&](int x, int y) { rail.insert({x, y}), rail.insert({x + 1, y}); };
        const auto free = [&](int x, int y) {
            return x >= 0 && y >= 0 && x < level.w && y < level.h &&
                   (level.mark(x, y) != TURN || pulled.count({x, y})) && !walls_at(x, y).west;
        };
        each_mark([&](int x, int y, int mark) {
            const bool purple = episode == 5 && mark >= 84 && mark <= 87;
            if ((mark >= 27 && mark <= 30) || purple) {
                // The distance from the group's first mark tells the way: 27 and 29 go up and
                // down, 28 and 30 across.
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
            // A mark turns the track, and where there is none it keeps its way: 93 - 91 = 2, so
            // down. A mark outside 91 to 98 ends it; the limit of 1000 steps ends one that runs in
            // a circle.
            if (const int mark = level.mark(x, y)) way = mark - TRACK;
        }
    }

    void use(int column, int head, int feet) override {
        const Walls &tile = walls_at(column, head);
        // The word names a place, with the column in the high byte and the row in the low one:
        // 0x1E0A is column 30, row 10.
        const int mark = level.mark(column, head), x = mark >> 8, y = mark & 255;
        const bool two_wide =
            walls_at(column - 1, head).kind == tile.kind || walls_at(column + 1, head).kind == tile.kind;
        if ((tile.kind == DOOR || tile.kind == CARD_DOOR) && two_wide) {  // he goes through their middle
            // 0 and 0xB1B1 are the way out in Zuvu 5; elsewhere a door with 0 leads nowhere.
            const bool ends = episode == 5 && (mark == 0 || mark == 0xB1B1);
            if (ends) leave();
            if (mark && !ends) visit({x * TILE, y * TILE - 241});
        }
        // The mark has to be in pulled before the rails are laid again, since free stops at a TURN
        // that isn't.
        if ((tile.kind == LEVER || tile.kind == LEVER_DOWN) && level.mark(x, y) == TURN && pulled.insert({x, y}))
            lay_rails(), changed = true;  // the platform goes further
        if (tile.kind == BRIDGE_LEVER) lay_bridge(x, y);
        for (const int row : {head - 2, head - 1, feet + 1})
            if (walls_at(column, row).north == BIG_SWITCH) use_big_switch(column, row);
        const int holder = walls_at(column, feet).kind - HOLDER, target = level.mark(column, feet);
        if (holder < 0 || holder > 3 || !gems[holder] || !target) return;
        const int door_x = target >> 8, door_y = target & 255;
        // Counts the tiles that are like the top one, at most 48, and opens two rows more: a door
        // of three from row 10 gives height 3 and opens rows 10 to 14.
        int height = 1;
        while (level.tile(door_x, door_y + height) == level.tile(door_x, door_y) && height < 48) ++height;
        for (int i = 0; i < height + 2; ++i)
            if (open.insert({door_x, door_y + i})) changed = true;
    }

    void lay_bridge(int x, int y) {
        // The lower row starts one column further left. Both run to the right as long as the tile
        // has a link.
        for (const int row : {0, 1})
            for (int at = x - row; tile_at(at, y + row).link; ++at)
                if (rail.insert({at, y + row})) open.insert({at, y + row}), changed = true;
    }
    // He stands on its plate or pushes it up with his head. The word under the right half names a bridge or a zapper.
    void use_big_switch(int column, int row) {
        // He may have met the left or the right half, so the larger of two neighbouring words is
        // taken.
        const int mark = std::max(level.mark(column, row), level.mark(column + 1, row)), x = mark >> 8;
        int y = mark & 255;
        if (tile_at(x, y).kind == BRIDGE) lay_bridge(x, y);
        if (tile_at(x, y).kind != ZAPPER) return;
        while (tile_at(x, ++y).kind == DEADLY)
            if (open.insert({x, y})) changed = true;
    }

    const int episode;
    Cells pulled;  // marks that a lever takes away
    // In the order of the marks from GEM_MARK on and of the kinds from HOLDER on.
    bool gems[4] = {};
};

}  // namespace

std::string vedezu_walk_report(const MadeUpParts &parts) {
    constexpr int LAST_LEVEL = 18;
    const std::string id = parts.release.known.id;
    // The episode is the last character of the id, which therefore has to be a digit.
    const int episode = id.back() - '0';
    std::string report;
    const std::set<int> entrances = vedezu_walk::entrances_of(parts, episode);
    for (const auto &[number, level] : parts.levels) {
        if (number == 0 || number > LAST_LEVEL) continue;
        if (!entrances.count(number)) report += text_format("%s map: no way to level %d\n", id, number);
        const bool swims = episode == 4 && std::ranges::find(level.info, SWIMMER) != level.info.end();
        if (swims) continue;  // under water all is open
        const Walk walk = VedezuWalker(level, parts.art, episode).run();
        if (!walk.exit) report += text_format("%s level %d: no way out\n", id, number);
        if (!walk.traps.empty()) report += text_format("%s level %d: no way on from %s\n", id, number, walk.traps[0]);
        for (const std::string &thing : walk.missed)
            report += text_format("%s level %d: out of reach: %s\n", id, number, thing);
    }
    // These are added as they come. If no check has anything to tell, the report stays empty.
    for (const std::string &demo : parts.stuck_demos) report += id + " " + demo + "\n";
    return report;
}
