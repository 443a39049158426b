/*
 * Searches a level breadth first: from each place reached, it simulates steps, falls, jumps,
 * bounces and climbs frame by frame and queues the new places where such moves end. `here` is the
 * place being expanded; visit() and leave() read it to note where a move began, so it must be set
 * before anything moves. Those notes are at last followed backwards to tell the places from which
 * no way leads out. Cells touched on the way are gathered in `been`, which outlives the rounds
 * that run() repeats while `changed` gets set.
 */
#include "tests/releases/walker.h"

#include <algorithm>

#include "base/text.h"

std::vector<Walls> walls_of(const ArtBook &art) {
    std::vector<Walls> walls;
    for (const TileArt &tile : art.tiles)
        for (size_t i = 0; i < tile.numbers.size() && !tile.back; ++i) {
            const size_t number = size_t(tile.numbers[i]);
            // Numbers may come in any order, so the list grows as needed; gaps keep the defaults,
            // which have no walls.
            if (walls.size() <= number) walls.resize(number + 1);
            walls[number] = {tile.floor_of(i), tile.east, tile.south, tile.west, tile.kind, tile.link, tile.name};
        }
    return walls;
}

// How far below a tile's top edge its ground lies, by the kind of its slope and the pixel column.
static int depth_of(int slope, int column) {
    constexpr int TILE = 256;
    // In units, 16 to a pixel, for columns 0 to 15. Slope 2 sinks from 0 to 120 and slope 3 goes
    // on from 128 to 248, so the two side by side make one gentle slope; slope 4 sinks from 0 to
    // 240 within one tile. Slopes 5 to 7 rise likewise.
    const int depths[8] = {
        TILE, 0, 8 * column, 128 + 8 * column, 16 * column, 120 - 8 * column, 248 - 8 * column, 240 - 16 * column};
    return depths[slope & 7];
}

Walker::Walker(const Level &from, const ArtBook &art, const Body &body)
    : level(from), walls(walls_of(art)), body(body), rail(from.w, from.h), open(from.w, from.h), been(from.w, from.h) {}

Walk Walker::run() {
    lay_rails();
    Place start;
    each_mark([&](int x, int y, int mark) {
        // His feet come to y * 256 - 241 + 496, the last unit of the mark's row, so the row below
        // carries him.
        if (mark == 1 || mark == 2) start = {x * TILE, y * TILE - 241};
    });
    // What he finds can open new ways, so he begins again until nothing new turns up.
    do {
        changed = false;
        // Places and ways depend on the walls, so each round finds them anew. `been` stays, so
        // find() isn't called twice for a cell.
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
        for (int x = 2; x < level.w - 2; ++x)
            if (!been.count({x, y}) && wanted(x, y))
                result.missed.push_back(text_format(
                    "%s at %d %d", level.mark(x, y) ? text_format("mark %d", level.mark(x, y)) : tile_at(x, y).name, x,
                    y));
    // Without an exit, all places would count as traps.
    if (result.exit) find_traps();
    return result;
}

int Walker::ground_at(int unit_x, int row) const {
    const int column = unit_x >> 8, top = rail.count({column, row}) ? 1 : walls_at(column, row).north;
    // Unit 0x1A50 lies in column 26, pixel 5. NOWHERE is too far down for clip() to take it for
    // ground.
    return top ? row * TILE + depth_of(top, unit_x >> 4 & 15) : NOWHERE;
}

bool Walker::touch(Place at) {
    // At (0, 0) the box covers columns 0 to 1 and rows 0 to 1.
    for (int y = (at.y + HEAD) >> 8; y <= (at.y + FEET) >> 8; ++y)
        for (int x = (at.x + LEFT) >> 8; x <= (at.x + RIGHT) >> 8; ++x) {
            if (kills(x, y)) return false;
            if (ends_it(x, y)) leave();
            if (been.insert({x, y})) find(x, y);
        }
    return true;
}

bool Walker::leaves(Place at) {
    // The two outer columns on each side are no part of the level proper: once his box reaches
    // into them, he has got out.
    if (at.x + LEFT >= 2 * TILE && at.x + RIGHT <= (level.w - 2) * TILE) return false;
    leave();
    return true;
}

// The middle of his box meets floors and ceilings, its sides meet walls. `glue`: he stays on ground that falls away.
int Walker::clip(Place &at, int dx, int dy, bool glue) const {
    int hit = 0;
    // Ground may rise or fall by as much as he moves sideways, and 16 units more. Feet that were
    // deeper than that below it pass, so he can jump up through a floor.
    const int feet = at.y + FEET, head = at.y + HEAD, reach = std::abs(dx) + 16;
    at.x += dx, at.y += glue ? reach : dy;
    const int middle = at.x + MIDDLE;
    bool slope = false;
    if (dy >= 0)
        for (int row = (feet >> 8) - 1; row <= (at.y + FEET) >> 8 && !hit; ++row)
            if (const int ground = ground_at(middle, row); at.y + FEET >= ground && feet <= ground + reach) {
                // His feet rest one unit above the ground, so the cell below them is the floor's.
                at.y = ground - 1 - FEET, hit = FLOOR;
                slope = walls_at(middle >> 8, row).north > 1;
            }
    // The search downwards found nothing, so it is undone and he starts to fall from his old
    // height.
    if (glue && !hit) at.y -= reach;
    constexpr int HOLE = 17;
    if (dy < 0)
        for (int row = head >> 8; row >= (at.y + HEAD) >> 8 && !hit; --row) {
            const int south = walls_at(middle >> 8, row).south, edge = (row + 1) * TILE;
            if (south && south != HOLE && head + 16 >= edge && at.y + HEAD < edge) at.y = edge - HEAD, hit = CEILING;
        }
    // On a slope the row of his feet is left out, or the side of the next tile along the slope
    // could stop him.
    for (int row = (at.y + HEAD) >> 8; row <= ((at.y + FEET) >> 8) - slope; ++row) {
        const int left = (at.x + LEFT) >> 8, right = (at.x + RIGHT) >> 8;
        if (walls_at(left, row).east)
            at.x = (left + 1) * TILE - LEFT, hit |= WALL;
        else if (walls_at(right, row).west)
            at.x = right * TILE - 1 - RIGHT, hit |= WALL;
    }
    return hit;
}

void Walker::fly(Place at, Leap leap) {
    for (int frame = 0; frame < 200; ++frame) {
        const bool steers = leap.way && frame >= leap.from && frame < leap.until;
        if (steers)
            leap.xspeed = std::clamp(leap.xspeed + leap.way * 3, -24, 24);
        else
            leap.xspeed -= std::clamp(leap.xspeed, -3, 3);
        // While tics last, the speed stays. A jump of 18 tics rises for 6 frames of 40 * 3 units,
        // 720 in all, before gravity sets in.
        if (leap.tics <= 0)
            leap.yspeed = std::min(leap.yspeed + (frame % 2 ? body.gravity_too : body.gravity), body.fastest_fall);
        leap.tics -= TICS;
        const int before = at.y;
        const int hit = clip(at, leap.xspeed * TICS, std::clamp(leap.yspeed * TICS, -240, 240));
        // The bottom row is tested first, so falling out of the level isn't taken for an exit.
        if (at.y + FEET >= (level.h - 1) * TILE || leaves(at) || !touch(at)) return;
        if (hit & FLOOR) return visit(at);
        if (hit & CEILING) leap.yspeed = 0, leap.tics = 0;
        if (hit & WALL) leap.xspeed = 0;
        // The flight goes on even if he could hold on here, so both outcomes are tried.
        grab_pole(at);
        if (body.pulls_up && steers && at.y > before && pull_up(at, before, leap.way, hit & WALL)) return;
    }
}

// A wall with a free top, passed with his head while he falls towards it.
bool Walker::pull_up(Place at, int before, int way, bool wall) {
    // The tile edge at or above his position. Falling from 500 to 530 crosses 512, so the row is
    // 2; without a crossing there is no grip.
    const int line = at.y & ~(TILE - 1), row = line / TILE;
    if (before >= line) return false;
    // After clip() has pushed him off a wall, his side ends in the cell before it, so the ledge is
    // one column further.
    const int column = way > 0 ? ((at.x + RIGHT) >> 8) + wall : ((at.x + LEFT) >> 8) - wall;
    const Walls &above = walls_at(column, row - 1), &ledge = walls_at(column, row);
    if (above.north || above.south || above.east || above.west) return false;
    if (!ledge.north || !(way > 0 ? ledge.west : ledge.east)) return false;
    visit({column * TILE + TILE / 2 - MIDDLE, row * TILE - 1 - FEET});
    return true;
}

void Walker::visit(Place at) {
    constexpr int KILLS = 8;  // a floor like this one, whatever its slope
    if ((walls_at((at.x + MIDDLE) >> 8, (at.y + FEET + 1) >> 8).north & ~7) == KILLS) return;
    // Rounding to a quarter of a tile merges places that hardly differ and keeps the search small.
    at.x = at.x / STEP * STEP;
    // The way is noted even to a place already seen, since find_traps() needs the other ways in
    // too.
    if (auto &list = came_from[at]; list.empty() || list.back() != here) list.push_back(here);
    if (seen.insert(at).second) waiting.push_back(at);
}

void Walker::explore() {
    const Place from = here;
    if (!touch(from)) return;
    const int column = (from.x + MIDDLE) >> 8, head = (from.y + HEAD) >> 8, feet = (from.y + FEET) >> 8;
    use(column, head, feet);
    grab_pole(from);
    grab_pole({from.x, from.y + FEET - HEAD});  // through the floor that he stands on
    for (const int way : {-1, 1}) {
        Place at = from;
        const int hit = clip(at, way * STEP, 0, true);
        // A wall that keeps him within the same quarter tile makes this no step at all.
        if (!leaves(at) && !(hit & WALL && at.x / STEP == from.x / STEP) && touch(at)) {
            if (hit & FLOOR)
                visit(at);
            else
                for (const int until : {0, 4, 12, 200}) fly(at, {way * 8, 0, 0, way, 0, until});
        }
        // A full and a short jump, each with the steering let go early, late or not at all, to
        // land at different distances.
        for (const int tics : {body.jump, 6})
            for (const int until : {3, 8, 14, 200}) fly(from, {way * 16, -40, tics, way, 0, until});
        // Straight up first and sideways later, to get round an edge overhead.
        for (const int later : {5, 9, 14}) fly(from, {0, -40, body.jump, way, later, 200});
        if (!body.pogo) continue;
        for (const int until : {8, 16, 200}) fly(from, {way * 16, -48, 24, way, 0, until});
        for (const int later : {8, 14, 20}) fly(from, {0, -48, 24, way, later, 200});
    }
    body.pogo ? fly(from, {0, -48, 24}) : fly(from, {0, -40, body.jump});
    Place below = from;  // a thin floor lets him through
    const Walls &ground = walls_at(column, feet + 1);
    if (!ground.south && !ground.east && !ground.west && ground.north < 8) {
        // His feet are now 63 units below a flat floor, more than the 16 that clip() allows, so it
        // doesn't catch him again.
        below.y += STEP;
        fly(below, {});
    }
}

// ---- On a pole. His place there is its row, with his head in it.

void Walker::grab_pole(Place at) {
    const int column = (at.x + MIDDLE) >> 8, row = (at.y + HEAD + 96) >> 8;
    if (is_pole(column, row)) hold(column, row);
}
void Walker::hold(int column, int row) {
    // x is a multiple of STEP, so visit() leaves it unchanged and run() finds this very place in
    // `poles`.
    const Place at{(column - 1) * TILE + TILE / 2, row * TILE - HEAD};
    poles.insert(at);
    visit(at);
}
void Walker::climb() {
    const Place from = here;
    const int column = (from.x + MIDDLE) >> 8, row = (from.y + HEAD) >> 8;
    if (!touch(from)) return;
    for (const int next : {row - 1, row + 1})
        if (is_pole(column, next)) hold(column, next);
    // He lets go, or leaps off at half a jump's speed, to either side or straight.
    for (const int way : {-1, 0, 1})
        for (const int tics : {0, 10}) fly(from, {way * 8, tics ? -20 : 0, tics, way});
}

// Back from the exit along every way that he took: what isn't met there is a trap.
void Walker::find_traps() {
    std::unordered_set<Place, Number> leads_out = at_exit;
    std::vector<Place> next(at_exit.begin(), at_exit.end());
    while (!next.empty()) {
        const Place at = next.back();
        next.pop_back();
        // Each place is added once, so ways that run in circles come to an end.
        for (const Place &from : came_from[at])
            if (leads_out.insert(from).second) next.push_back(from);
    }
    // Many places can share a cell; the set names it once.
    std::set<Cell> cells;
    for (const Place &at : seen)
        if (!leads_out.count(at)) cells.insert({(at.x + MIDDLE) >> 8, (at.y + FEET) >> 8});
    for (const auto &[x, y] : cells) result.traps.push_back(text_format("%d %d", x, y));
}
