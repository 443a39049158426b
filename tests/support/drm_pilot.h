// Plays a made-up Dere Zavazo by keys alone: Return through the title, menus and pages, on the world map the way to the next
// level. What happens in a level is up to the test. It looks at the game to choose its keys, so changed maps don't matter to it.
#pragma once

#include <functional>
#include <map>
#include <queue>
#include <set>
#include <utility>
#include <vector>

#include "games/dreams/actors/dreams_game.h"

namespace dreams {

class DrmPilot {
public:
    using Keys = std::set<int>;
    DrmPilot(DreamsGame &engine, std::vector<int> levels_in_order) : game(engine), levels(levels_in_order) {}

    std::function<Keys()> in_level = [] { return Keys(); };  // what is held there, asked at each retrace

    void tick() {  // from the machine's pacing call
        const int64_t now = game.vm->vbl_count;
        if (now == last) return;
        last = now;
        const bool plays = game.playstate == notdone && !game.screenfaded;
        if (game.shell_on_map && plays) return hold(on_map());
        if (game.shell_in_level && plays) return hold(in_level());
        hold(now % 40 < 6 ? Keys{Scancodes::KEY_ENTER} : Keys());
    }

private:
    using Cell = std::pair<int, int>;

    void hold(const Keys &keys) {
        for (const int key : held)
            if (!keys.count(key)) game.vm->key_up_now(key);
        for (const int key : keys)
            if (!held.count(key)) game.vm->key_down_now(key);
        held = keys;
    }

    // He walks by quarters of a tile, and fits between walls only when all of him is in the row or column that he wants.
    Keys on_map() const {
        const objtype &zuvu = *game.player;
        const Cell here = {zuvu.midx / TILEGLOBAL, (zuvu.top + zuvu.bottom) / 2 / TILEGLOBAL};
        const Cell next = next_cell(here);
        if (next == here) return game.vm->vbl_count % 10 < 5 ? Keys{Scancodes::KEY_CTRL} : Keys();
        const auto inside = [](int from, int to, int cell, int back, int forth) {
            return from < cell * TILEGLOBAL ? forth : to >= (cell + 1) * TILEGLOBAL ? back : 0;
        };
        const bool across = next.first != here.first;
        const int aside = across ? inside(zuvu.top, zuvu.bottom, next.second, Scancodes::KEY_UP, Scancodes::KEY_DOWN)
                                 : inside(zuvu.left, zuvu.right, next.first, Scancodes::KEY_LEFT, Scancodes::KEY_RIGHT);
        if (aside) return zuvu.state == s_worldwalk ? Keys() : Keys{aside};
        if (across) return {next.first < here.first ? Scancodes::KEY_LEFT : Scancodes::KEY_RIGHT};
        return {next.second < here.second ? Scancodes::KEY_UP : Scancodes::KEY_DOWN};
    }

    // On the shortest way to the first level that isn't done; where he is when he is there, or can't get there.
    Cell next_cell(const Cell &here) const {
        int wanted = 0;
        for (const int level : levels)
            if (!game.gamestate.leveldone[size_t(level)]) {
                wanted = level + 2;
                break;
            }
        std::map<Cell, Cell> first = {{here, here}};  // step to take for each cell
        std::queue<Cell> reached({here});
        for (; !reached.empty(); reached.pop()) {
            const Cell at = reached.front();
            if (wanted && game.map_at(2, at.first, at.second) == wanted) return first[at];
            for (const auto &[x, y] : {Cell{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
                const Cell to = {at.first + x, at.second + y};
                if (!open(to) || first.count(to)) continue;
                first[to] = at == here ? to : first[at];
                reached.push(to);
            }
        }
        return here;
    }
    bool open(const Cell &cell) const {
        for (const TileTable wall : {NORTHWALL, EASTWALL, SOUTHWALL, WESTWALL})
            if (game.fore_tinf(wall, cell.first, cell.second)) return false;
        return game.on_map(cell.first, cell.second);
    }

    DreamsGame &game;
    const std::vector<int> levels;
    Keys held;
    int64_t last = -1;
};

}  // namespace dreams
