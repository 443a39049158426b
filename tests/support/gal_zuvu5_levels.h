// Flies Zuvu through the levels of Zuvu 5 to what wins them: gems and cards first, then fuses, the machine's window, or a door.
// It looks at the level to choose its keys, so changed levels don't matter to it.
//
// Nothing must harm Zuvu there, and he has to rise as long as jump is held: those two cheats are its pilot's business
// (gal_game_pilot.h). Walls are walls. (That players get there without cheats, made_up_releases --walk tells.)
#pragma once

#include <set>
#include <vector>

#include "games/vedezu/zuvu5/gal_zuvu5.h"
#include "tests/support/gal_cells.h"

namespace vedezu {

class GalZuvu5Levels : GalCells<GalZuvu5> {
public:
    explicit GalZuvu5Levels(GalZuvu5 &game) : GalCells(game) {}

    std::set<int> keys() {  // to be held now; asked 35 times a second
        ++steps;
        if (level != engine.ca_mapOn) level = engine.ca_mapOn, been.clear();
        return held = in_level();
    }
    bool through_dururas_door = false;  // where a level has one

private:
    using E = GalZuvu5;
    enum Key { JUMP = 29, POGO = 56, UP = 72, LEFT = 75, RIGHT = 77, DOWN = 80 };

    // ---- Where it goes

    // The next thing to do there.
    std::vector<Cell> way_in_level(const Cell &here) {
        constexpr int GEMS = 57, KEYCARD = 70, FUSE = 41, FUSE_TOP = 57, QED_LEVEL = 12, EXIT = 0xB1B1;
        const auto is_door = [&](const Cell &at) { return kind(at) == E::MF_Door || kind(at) == E::MF_KeycardDoor; };
        const auto is_way_out = [&](const Cell &at) {  // where he stands in a door
            return is_door(at) && !is_door({at.x, at.y + 1}) && is_door({at.x + 1, at.y});
        };
        const std::vector<Cell> wanted[] = {
            cells([&](const Cell &at) {
                const bool item = (mark(at) >= GEMS && mark(at) < GEMS + 4) || mark(at) == KEYCARD;
                return item && !been.count(at);
            }),
            cells([&](const Cell &at) {
                const int gem = kind(at) - E::MF_KeyholderA;
                return gem >= 0 && gem < 4 && engine.ck_gameState.keyGems[size_t(gem)];
            }),
            cells([&](const Cell &at) {  // the window at the machine
                return level == QED_LEVEL && mark({at.x - 6, at.y + 1}) == FUSE;
            }),
            cells([&](const Cell &at) {
                return mark(at) == FUSE && engine.TI_ForeTop(tile({at.x, at.y + 1})) == FUSE_TOP;
            }),
            cells([&](const Cell &at) { return through_dururas_door && is_way_out(at) && mark(at) == 0; }),
            cells([&](const Cell &at) { return is_way_out(at) && mark(at) == EXIT; }),
            cells([&](const Cell &at) { return at.x == engine.CA_GetMapWidth() - 3; }),
        };
        for (const std::vector<Cell> &goals : wanted) {
            const std::vector<Cell> found = way_to(here, goals, [&](const Cell &at) {
                std::vector<Cell> next;
                for (const Cell &to : {Cell{at.x, at.y - 1}, {at.x + 1, at.y}, {at.x - 1, at.y}, {at.x, at.y + 1}}) {
                    const bool blocked = wall(to) || wall({to.x, to.y - 1});
                    if (inside(to) && !blocked && (to.y < at.y || !engine.TI_ForeTop(tile(to)))) next.push_back(to);
                }
                for (const int up : {-1, 1})  // on a pole, through floors
                    if (kind({at.x, at.y - 1}) == E::MF_Pole && kind({at.x, at.y - 1 + up}) == E::MF_Pole)
                        next.push_back({at.x, at.y + up});
                return next;
            });
            if (!found.empty()) return found;
        }
        return {};
    }

    std::set<int> in_level() {
        const CK_object &zuvu = *engine.ck_zuvuObj;
        const CK_objPhysData &box = zuvu.clipRects;
        const std::string &doing = zuvu.currentAction->name;
        if (doing.find("Hang") != std::string::npos) return {UP};
        const Cell here{box.tileXmid, box.tileY2};
        been.insert(here), been.insert({here.x, here.y - 1});
        if (here != planned_at) came_here = steps;
        if (here != planned_at || steps % 10 == 0) way = way_in_level(here), planned_at = here;
        if (way.empty()) return {};
        const Cell goal = way.back(), to = way[std::min(way.size() - 1, size_t(1))];

        std::set<int> keys;
        const auto steer = [&](int column) {  // he goes on for a while by himself
            const int dx = column * 256 + 128 - box.unitXmid - (zuvu.topTI ? 0 : 8 * zuvu.velX);
            if (std::abs(dx) > 40) keys.insert(dx > 0 ? RIGHT : LEFT);
        };
        const bool bounces = doing.find("Pogo") != std::string::npos;
        const bool fuse = engine.TI_ForeTop(tile({goal.x, goal.y + 1})) == 57;
        if (fuse && goal.x == here.x && here.y <= goal.y && (bounces || std::abs(zuvu.velX) < 6)) {
            steer(goal.x);
            keys.insert(bounces || steps % 8 < 4 ? (bounces ? JUMP : POGO) : RIGHT);
            if (!bounces) keys.erase(LEFT), keys.erase(RIGHT);
            return keys;
        }
        if (bounces) return steps % 8 < 4 ? std::set<int>{POGO} : std::set<int>{};
        if (way.size() == 1 && zuvu.topTI) {
            if (kind(here) == E::MF_Door || kind(here) == E::MF_KeycardDoor) return {UP};
            if (level == 12) return {LEFT};
            if (kind(here) < E::MF_KeyholderA || kind(here) > E::MF_KeyholderD) return {RIGHT};  // out of the level
            return {};
        }
        const bool climbs = doing.find("Pole") != std::string::npos, up = to.y < here.y;
        if (to.x == here.x && to.y != here.y && kind({here.x, to.y - 1}) == E::MF_Pole &&
            (climbs || wall({here.x, to.y - 3})))
            return {up ? UP : DOWN};
        if (climbs) {  // to the side that the way takes later
            const auto turn = std::ranges::find_if(way, [&](const Cell &at) { return at.x != here.x; });
            const int side = turn != way.end() && turn->x < here.x ? LEFT : RIGHT;
            return steps % 4 ? std::set<int>{side} : std::set<int>{side, JUMP};
        }
        steer(to.x);
        const bool lower = int(box.unitY2) + 10 * zuvu.velY > to.y * 256 + 200;
        bool ground = false;  // near below: there he goes on on foot
        for (int down = 1; down <= 3; ++down) ground |= engine.TI_ForeTop(tile({to.x, to.y + down})) != 0;
        if (to.y < here.y || (!zuvu.topTI && to.y == here.y && lower && !ground && goal.y <= here.y)) keys.insert(JUMP);
        constexpr int LONG = 60;
        if (steps - came_here > LONG) keys.insert(JUMP);       // over whoever stands in his way
        if (zuvu.topTI && held.count(JUMP)) keys.erase(JUMP);  // each jump from the ground is a new press
        return keys;
    }

    std::set<int> held;
    std::set<Cell> been;
    std::vector<Cell> way;  // the plan, from where it was made
    Cell planned_at;
    int steps = 0, level = -1, came_here = 0;
};

}  // namespace vedezu
