#include "tests/support/doru_pilot.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace doru {

using C = DoruConstants;

DoruPilot::DoruPilot(DoruActs &engine, std::vector<int> wanted_levels)
    : game(engine), levels(std::move(wanted_levels)) {}

void DoruPilot::hold(const std::set<int> &keys) {
    const auto change = [&](int key, bool down) {
        script.push_back({game.vm->now, key, down});
        down ? game.vm->key_down_now(key) : game.vm->key_up_now(key);
    };
    for (const int key : held)
        if (!keys.count(key)) change(key, false);
    for (const int key : keys)
        if (!held.count(key)) change(key, true);
    held = keys;
}

void DoruPilot::tap(const std::set<int> &keys, int retraces, int pause) {
    steps.push_back({keys, retraces});
    steps.push_back({{}, pause});
}

void DoruPilot::chord(const std::set<int> &keys) {
    steps.push_back({{}, 4});
    tap(keys, 12, 40);
    tap({C::KEY_ENTER}, 4, 12);
}

void DoruPilot::tick() {
    if (game.vm->vbl_count == last_retrace) return;
    last_retrace = game.vm->vbl_count;
    if (steps.empty()) {
        if (game.shell_in_level)
            in_level();
        else if (game.shell_on_map)
            on_map();
        else  // menus, pictures, texts, the high scores
            tap({idle++ % 2 ? C::KEY_CTRL : C::KEY_ENTER}, 4, 56);
    }
    if (steps.empty()) return;
    hold(steps.front().keys);
    if (--steps.front().retraces <= 0) steps.pop_front();
}

// Under God mode he walks through mountains and water as well.
void DoruPilot::on_map() {
    if (!game.cheatmode) return chord({C::KEY_G, C::KEY_O, C::KEY_D});
    const auto next = std::ranges::find_if(levels, [&](int n) { return !game.gamestate.leveldone[n - 1]; });
    if (next == levels.end()) return hold({});
    const auto &entrance = game.entrances[*next];
    const Obj &zuvu = game.objlist[0];
    const int dx = C::TILE_TO_GLOBAL(entrance.x) - zuvu.x, dy = C::TILE_TO_GLOBAL(entrance.y) - zuvu.y;
    constexpr int NEAR = 4 * C::PIXGLOBAL;
    if (game.ravorastate)
        return tap({std::vector<int>{C::KEY_UP, C::KEY_RIGHT, C::KEY_DOWN, C::KEY_LEFT}[++idle % 4]}, 60, 2);
    if (std::abs(dx) >= NEAR)
        hold({dx < 0 ? C::KEY_LEFT : C::KEY_RIGHT});
    else if (std::abs(dy) >= NEAR)
        hold({dy < 0 ? C::KEY_UP : C::KEY_DOWN});
    else
        tap({C::KEY_CTRL}, 8, 20);
}

bool DoruPilot::open(int x, int y, const std::vector<int16_t> &wall) const {
    if (x < 2 || y < 1 || x > game.mapwwide - 3 || y > game.mapheight - 2) return false;
    const int tile = game.GETTILE(x, y, 0);
    const bool warp = game.intile[tile] == 24;
    const bool claw = game.episode == 3 && tile >= 618 && tile <= 620;  // of the machine's arms: it moves on
    return (!wall[tile] || claw) && !warp;
}

bool DoruPilot::clear_between(const Cell &a, const Cell &b) const {
    for (int y = std::min(a.y, b.y) - 1; y <= std::max(a.y, b.y); ++y)
        for (int x = std::min(a.x, b.x); x <= std::max(a.x, b.x); ++x)
            for (const auto *wall : {&game.northwall, &game.southwall, &game.eastwall, &game.westwall})
                if (!open(x, y, *wall)) return false;
    return true;
}

// Cells are where his feet are; he is two tiles high.
std::vector<DoruPilot::Cell> DoruPilot::way_to(const Cell &from, const std::vector<Cell> &to) const {
    const std::set<Cell> ends(to.begin(), to.end());
    std::map<Cell, Cell> came{{from, from}};
    std::multimap<int, Cell> waiting{{0, from}};  // by the length of the way
    std::map<int, bool> pits;
    const auto over_pit = [&](const Cell &at) {  // he flies high over those
        const auto known = pits.find(at.x);
        if (known != pits.end()) return known->second && at.y > game.mapheight - 8;
        bool pit = true;
        for (int y = game.mapheight - 6; y < game.mapheight; ++y) pit = pit && open(at.x, y, game.northwall);
        return (pits[at.x] = pit) && at.y > game.mapheight - 8;
    };
    while (!waiting.empty()) {
        const auto [length, at] = *waiting.begin();
        waiting.erase(waiting.begin());
        if (ends.count(at)) {
            std::vector<Cell> way;
            for (Cell step = at; step != from; step = came[step]) way.push_back(step);
            return {way.rbegin(), way.rend()};
        }
        const int x = at.x, y = at.y;
        const auto go = [&, length = length, at = at](bool free, Cell next) {
            if (free && came.emplace(next, at).second) waiting.emplace(length + (over_pit(next) ? 8 : 1), next);
        };
        go(open(x + 1, y, game.westwall) && open(x + 1, y - 1, game.westwall), {x + 1, y});
        go(open(x - 1, y, game.eastwall) && open(x - 1, y - 1, game.eastwall), {x - 1, y});
        go(open(x, y + 1, game.northwall), {x, y + 1});
        go(open(x, y - 2, game.southwall), {x, y - 1});
    }
    return {};
}

// What has to be taken or touched first, else the exit.
std::vector<DoruPilot::Cell> DoruPilot::goals() {
    std::vector<Cell> wanted, exits;
    for (int y = 0; y < game.mapheight; ++y)
        for (int x = 0; x < game.mapwwide; ++x) {
            const int kind = game.intile[game.GETTILE(x, y, 0)];
            const bool part = game.episode == 1 && kind >= 11 && kind <= 14;
            for (const Cell cell : {Cell{x, y}, Cell{x, y + 1}}) {
                if (part) wanted.push_back(cell);
                if (kind == 17 && !open(cell.x, cell.y + 1, game.northwall)) exits.push_back(cell);
            }
        }
    if (game.episode == 2 && DoruZuvu2::_city_of(game.level) >= 0 &&
        !game.gamestate.citySaved[DoruZuvu2::_city_of(game.level)])
        for (int slot = 1; slot < game.numobj; ++slot)
            if (game.objlist[slot].obclass == DoruZuvu2::sparkobj)
                for (const int down : {0, 1})
                    wanted.push_back({game.objlist[slot].x >> 12, (game.objlist[slot].y >> 12) + down});
    return wanted.empty() ? exits : wanted;
}

// The Crushing Machine has no exit: Zuvu stands on the ledges beside it and shoots its sparks, then its heart.
std::vector<DoruPilot::Cell> DoruPilot::ledges_for_shooting() {
    std::vector<Cell> ledges;
    for (const int kind : {DoruZuvu3::sparkobj, DoruZuvu3::heartobj}) {
        for (int slot = 1; slot < game.numobj && ledges.empty(); ++slot) {
            if (game.objlist[slot].obclass != kind) continue;
            const int target = game.objlist[slot].x >> 12, y = game.objlist[slot].y >> 12;
            const int way =
                (target > game.mapwwide / 2) != from_afar ? 1 : -1;  // from the nearer side, if he gets there
            int x = target;
            while (open(x + way, y, game.westwall) && open(x + way, y, game.eastwall)) x += way;
            for (; x != target; x -= way)
                if (!open(x, y + 1, game.northwall)) ledges.push_back({x, y});
            facing = way > 0 ? C::KEY_LEFT : C::KEY_RIGHT;
        }
    }
    return ledges;
}

void DoruPilot::in_level() {
    const auto &keys = game.gamestate.keys;
    if (level != game.shell_level) level = game.shell_level, nearest = 10000, stuck = 0;
    if (!game.cheatmode) return chord({C::KEY_G, C::KEY_O, C::KEY_D});
    if (!game.gamestate.gotPogo || std::ranges::count(keys, false)) return chord({C::KEY_C, C::KEY_T, C::KEY_SPACE});
    const Obj &zuvu = game.objlist[0];
    const Cell here{(zuvu.left + zuvu.right) / 2 >> 12, zuvu.bottom >> 12};
    if (game.episode != 3 || game.level != C::NUMLEVELS) return steer(here, way_to(here, goals()));
    const std::vector<Cell> ledges = ledges_for_shooting();
    if (zuvu.think != Fn::ZuvuWalk || std::ranges::find(ledges, here) == ledges.end())
        return steer(here, way_to(here, ledges));
    steps.push_back({{facing}, 6});
    tap({C::KEY_CTRL, C::KEY_ALT}, 9, 30);
}

void DoruPilot::steer(const Cell &here, const std::vector<Cell> &way) {
    const Obj &zuvu = game.objlist[0];
    const bool walks = zuvu.think == Fn::ZuvuWalk, jumps = zuvu.think == Fn::ZuvuJump;
    const bool flies = zuvu.think == Fn::ZuvuPogoAir || zuvu.think == Fn::ZuvuPogoGround;
    // He walks where the floor goes on, so that he gets through low passages and out of the exit. When he comes no
    // nearer for a while he tries the other way to move.
    const auto floor_under = [&](const Cell &at) { return !open(at.x, at.y + 1, game.northwall); };
    bool on_foot = floor_under(here);
    for (size_t i = 0; i < std::min<size_t>(way.size(), 3); ++i)
        on_foot = on_foot && way[i].y == here.y && floor_under(way[i]);
    // He jumps over a short gap in the floor, and onto a step.
    if (walks && leap && game.vm->vbl_count - leap_start > 20) leap = 0;
    size_t beyond = 0;
    while (beyond < std::min<size_t>(way.size(), 5) && way[beyond].y == here.y && !floor_under(way[beyond])) ++beyond;
    const bool gap = beyond > 0 && beyond < std::min<size_t>(way.size(), 5) && way[beyond].y == here.y;
    const bool step = way.size() > 1 && way[0].y == here.y - 1 && way[1].y == way[0].y;
    if (!leap && walks && floor_under(here) && (gap || step)) {
        leap = way[step].x > here.x ? C::KEY_RIGHT : C::KEY_LEFT;
        leap_start = game.vm->vbl_count;
        ++leaps;
    }
    if (leap) {  // high, or low under a ceiling
        static constexpr int PRESS[] = {60, 9, 5, 13, 11, 15};
        const bool jump = game.vm->vbl_count - leap_start < PRESS[leaps % 6];
        return hold(jump ? std::set<int>{leap, C::KEY_CTRL} : std::set<int>{leap});
    }
    if (way.size() < nearest) nearest = way.size(), stuck = 0;
    const bool other = ++stuck > 300 && stuck / 200 % 2;
    if (stuck == 1200) nearest = way.size() + 1, from_afar = !from_afar;
    if (other) on_foot = !on_foot;
    if (!walks && !jumps && !flies) return hold({});
    if (flies == on_foot && !(walks && game.buttontouched)) return tap({C::KEY_ALT}, 6, 5);

    // The farthest cell of the way that he sees over open air, else the end of the straight stretch before him; and the
    // speed that still lets him stop there.
    const Cell first = way.empty() ? here : way[0];
    Cell aim = first;
    for (size_t i = 1; i < std::min<size_t>(way.size(), 9); ++i) {
        const bool straight = way[i].x == here.x || way[i].y == here.y;
        if (straight && aim == way[i - 1]) aim = way[i];
    }
    if (flies || jumps)
        for (size_t i = 1; i < std::min<size_t>(way.size(), 9); ++i)
            if (clear_between(here, way[i])) aim = way[i];
    const int dx = aim.x * 4096 + 2048 - (zuvu.left + zuvu.right) / 2, dy = aim.y * 4096 + 3300 - zuvu.bottom;
    const int speed = int(std::copysign(std::min(120.0, std::sqrt(std::abs(dx) * 1.0)), dx));
    std::set<int> keys;
    if (zuvu.xspeed < speed - 10) keys.insert(C::KEY_RIGHT);
    if (zuvu.xspeed > speed + 10) keys.insert(C::KEY_LEFT);
    // A press of jump lifts him 1.6 tiles. Before a turn into a passage that is so timed that he hovers before its mouth.
    constexpr int LIFT = 6300;
    if (flies && dy < (aim.x != here.x && aim.y >= here.y ? -LIFT : 0)) keys.insert(C::KEY_CTRL);
    if (other && walks && stuck % 64 < 40) keys.insert(C::KEY_CTRL);  // over what is in the way
    if (game.vm->vbl_count & 32) keys.insert(C::KEY_ENTER);           // closes the window of a message tile
    hold(keys);
}

}  // namespace doru
