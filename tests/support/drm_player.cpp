/*
 * Plays levels by trial: the running process forks copies of itself, and a copy plays one random
 * key plan in its own memory, writes the outcome to a shared table and exits. The parent waits for
 * the copies, picks the plan with the lowest value and plays it for real, then searches again.
 * Plans come from a seed, so the parent rebuilds the winner instead of receiving it. Values rest
 * on a distance map, measured backwards from the goals before the plans start. keys() advances by
 * one retrace a call, and watch() has to notice an ended level in a copy before that.
 */
#include "tests/support/drm_player.h"

#ifndef _WIN32

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <functional>
#include <queue>
#include <sstream>

namespace dreams {

static constexpr float FAR = 1e5f;  // there is no way; as an outcome: he dies

// The table must be a shared mapping: ordinary memory is copied on write after a fork, so the
// parent would not see what a copy put there.
DrmPlayer::DrmPlayer(DreamsGame &engine)
    : game(engine),
      outcomes(static_cast<Outcome *>(
          mmap(nullptr, sizeof(Outcome) * PLANS, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0))) {}

DrmPlayer::~DrmPlayer() { munmap(outcomes, sizeof(Outcome) * PLANS); }

// ---- Ways as text: a line a level, its number and then "retraces:keys" over and over

std::map<int, DrmPlayer::Way> DrmPlayer::read_ways(const std::string &text) {
    std::map<int, Way> ways;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream in(line);
        int level = 0, retraces = 0, held = 0;
        char colon = 0;
        // "3 40:2 10:18" gives level 3 forty retraces of RIGHT, then ten of RIGHT with JUMP. A
        // line that doesn't start with a number is skipped.
        if (!(in >> level)) continue;
        while (in >> retraces >> colon >> held) ways[level].insert(ways[level].end(), size_t(retraces), uint8_t(held));
    }
    return ways;
}

std::string DrmPlayer::written(const std::map<int, Way> &ways) {
    std::ostringstream text;
    for (const auto &[level, way] : ways) {
        text << level;
        for (auto from = way.begin(); from != way.end();) {
            // A run ends at the first retrace with other keys, so 2 2 2 18 becomes "3:2 1:18".
            const auto to = std::find_if(from, way.end(), [&](uint8_t held) { return held != *from; });
            text << ' ' << to - from << ':' << int(*from);
            from = to;
        }
        text << '\n';
    }
    return text.str();
}

// ---- What he sees

bool DrmPlayer::dying() const { return game.player->state >= s_zuvudie1 && game.player->state <= s_zuvudie3; }

bool DrmPlayer::supported() const {  // by a floor or a pole
    return game.player->hitnorth || (!game.player->needtoclip && !dying());
}

const objtype *DrmPlayer::king() const {
    for (const objtype *ob = game.player; ob; ob = ob->next)
        if (ob->obclass == dadivoobj) return ob;
    return nullptr;
}

std::vector<const objtype *> DrmPlayer::wanted() const {
    enum { FIRST_WORTH_IT = 6, BOMB = 10, KEY = 11 };  // kinds of items
    std::vector<const objtype *> found;
    bool doors = false;
    for (const objtype *ob = game.player; ob; ob = ob->next) doors |= ob->state == s_door;
    for (const objtype *ob = game.player; ob; ob = ob->next) {
        const int kind = ob->temp1;
        if (ob->state != s_bonus || ob->obclass != bonusobj || kind < FIRST_WORTH_IT) continue;
        // A key counts only while there is a door and he holds none; bombs count in any level, the
        // other kinds not in the King's chamber.
        if (kind == KEY ? doors && !game.gamestate.keys : kind == BOMB || game.mapon != DADIVOS_LEVEL)
            found.push_back(ob);
    }
    return found;
}

// How far it is from each cell to the nearest goal, or to the level's right side: on foot, on poles, by jumps that rise
// four tiles, and down. It ignores creatures and is too hopeful at times; what he tries tells.
void DrmPlayer::measure(const std::vector<const objtype *> &goals) {
    constexpr int STRENGTH = 8;  // of a jump: a tile up takes 2, one aside 1
    const int w = game.mapwidth, h = game.mapheight;
    const auto cell = [w](int x, int y) { return size_t(y * w + x); };
    const auto wall = [this](TileTable side, int x, int y) { return game.fore_tinf(side, x, y); };
    const auto slope = [&](int x, int y) { return wall(NORTHWALL, x, y) >= 2 && wall(NORTHWALL, x, y) < 8; };
    const auto deadly = [](int floor) { return (floor & ~7) == 8; };

    // A cell is where his feet are; his head is one row up. The border stays closed, so that
    // looking two rows up or one row down never leaves the map.
    std::vector<char> open(size_t(w * h)), stands(size_t(w * h));
    for (int y = 2; y < h - 1; ++y)
        for (int x = 1; x < w - 1; ++x) {
            const int floor = wall(NORTHWALL, x, y + 1);
            open[cell(x, y)] = !deadly(floor) && !deadly(wall(NORTHWALL, x, y));
            stands[cell(x, y)] = floor || slope(x, y) || game._pole_at(x, y) || game._pole_at(x, y - 1);
        }
    struct Step {
        size_t from;
        float cost;
    };
    // Steps are filed under the place they lead to and name the place they come from, because the
    // search below runs from the goals backwards.
    std::vector<std::vector<Step>> steps(size_t(w * h) *
                                         (STRENGTH + 1));  // that lead to a place: a cell and a strength
    for (int at = 0; at < w * h * (STRENGTH + 1); ++at) {
        const int x = at / (STRENGTH + 1) % w, y = at / (STRENGTH + 1) / w, strength = at % (STRENGTH + 1);
        const bool on_ground = stands[cell(x, y)];
        // Where he can stand there is only the place with full strength, since go() restores it on
        // arrival; the weaker ones would be duplicates.
        if (!open[cell(x, y)] || (on_ground && strength != STRENGTH)) continue;
        const auto go = [&](int to_x, int to_y, int left, float cost) {
            if (!open[cell(to_x, to_y)]) return;
            if (stands[cell(to_x, to_y)]) left = STRENGTH;
            steps[cell(to_x, to_y) * (STRENGTH + 1) + size_t(left)].push_back({size_t(at), cost});
        };
        const int floor = wall(NORTHWALL, x, y + 1), ceiling = wall(SOUTHWALL, x, y - 2);
        const bool rises = strength >= 2 && (!ceiling || ceiling == PASSABLE);
        if (rises) go(x, y - 1, strength - 2, 1);
        for (const int way : {-1, 1}) {
            const TileTable side = way > 0 ? WESTWALL : EASTWALL;
            // He is two tiles tall, so both rows of the next column must be free on the side that
            // he meets.
            const auto free = [&](int row) { return !wall(side, x + way, row) && !wall(side, x + way, row - 1); };
            if (free(y) && strength) go(x + way, y, strength - 1, 1);
            if (free(y) && !floor) go(x + way, y + 1, 0, 1);
            if (rises && free(y - 1)) go(x + way, y - 1, strength - 2, 1.2f);
            if (on_ground && free(y + 1) && slope(x + way, y + 1)) go(x + way, y + 1, STRENGTH, 1);
        }
        const bool thin = !wall(SOUTHWALL, x, y + 1) && !wall(EASTWALL, x, y + 1) && !wall(WESTWALL, x, y + 1);
        // Without a floor he simply falls. Through a floor he gets only on a pole or when the tile
        // has no wall but its top, and the cost of 4 makes that a second choice.
        if (!floor || game._pole_at(x, y + 1) || thin) go(x, y + 1, 0, floor ? 4 : 0.7f);
    }

    std::vector<float> best(steps.size(), FAR);
    std::priority_queue<std::pair<float, size_t>, std::vector<std::pair<float, size_t>>, std::greater<>> next;
    // It doesn't matter how much of a jump is left on arrival, so the places of a cell with
    // strengths 0 to 8 are all goals.
    const auto aim = [&](int x, int y) {
        for (size_t place = cell(x, y) * (STRENGTH + 1), i = 0; i <= STRENGTH; ++i) next.push({0, place + i});
    };
    for (const objtype *goal : goals) aim(goal->tilemidx, goal->tiletop), aim(goal->tilemidx, goal->tilebottom + 1);
    for (int y = 3; goals.empty() && y < h - 2; ++y)
        if (!wall(WESTWALL, w - 3, y) && !wall(WESTWALL, w - 3, y - 1)) aim(w - 3, y);
    while (!next.empty()) {
        const auto [so_far, place] = next.top();
        next.pop();
        // A place can be queued several times; the cheapest comes out first and later ones are
        // dropped here.
        if (so_far >= best[place]) continue;
        best[place] = so_far;
        for (const Step &step : steps[place]) next.push({so_far + step.cost, step.from});
    }
    distances.resize(size_t(w * h));
    for (size_t i = 0; i < distances.size(); ++i)
        distances[i] = *std::min_element(&best[i * (STRENGTH + 1)], &best[i * (STRENGTH + 1)] + STRENGTH + 1);
}

float DrmPlayer::distance() const {
    const int x = game.player->midx / TILEGLOBAL, feet = (game.player->bottom - 1) / TILEGLOBAL;
    // In the air or on a slope his own row may have no way, so the rows next to it serve too, for
    // 1 more: 7 in the row above counts as 8.
    for (const int y : {feet, feet - 1, feet + 1})
        if (game.on_map(x, y) && distances[size_t(y * game.mapwidth + x)] < FAR)
            return distances[size_t(y * game.mapwidth + x)] + float(std::abs(y - feet));
    return FAR;
}

float DrmPlayer::value() const {
    if (game.mapon != DADIVOS_LEVEL) {
        // An item outweighs any walk: one fetched in 100 retraces gives 5 - 1000 = -995, while
        // none, at distance 20 after 30 retraces, gives 21.
        const int found = goals_before - int(wanted().size());
        return found > 0 ? float(done) * 0.05f - 1000 * float(found) : distance() + float(done) / 30;
    }
    const objtype *const foe = king();
    if (!foe) return -5000 + float(done) * 0.1f;
    const int x = game.player->midx / TILEGLOBAL, bombs = game.gamestate.dadivobombs;
    // With less than 12 tiles behind him a missing tile costs 60: at x = 5, left of the King,
    // there are 3, which costs 540.
    const int behind = x < foe->midx / TILEGLOBAL ? x - 2 : game.mapwidth - 3 - x;  // room to draw back
    return 60 * float(std::max(12 - behind, 0)) + 400 * float(foe->temp4) - 40 * float(std::min(bombs, 4)) +
           (bombs ? 0 : std::min(distance(), 60.0f)) + float(done) * 0.1f;
}

// ---- What he tries

DrmPlayer::Way DrmPlayer::random_plan(unsigned seed) const {
    // The result depends on the seed and on rest, in_vain and the level. These must stay as they
    // were until search() has rebuilt the winner.
    std::mt19937 dice(seed);
    const auto from = [&dice](int low, int high) { return low + int(dice() % unsigned(high - low + 1)); };
    Way made;
    const auto hold = [&made](int held, int retraces) { made.insert(made.end(), size_t(retraces), uint8_t(held)); };
    const bool fight = game.mapon == DADIVOS_LEVEL;
    if (!rest.empty() && dice() % 2) made.assign(rest.begin(), rest.begin() + from(0, int(rest.size())));
    const int length = fight ? int(FIGHT) : from(30, in_vain > 2 ? 420 : 220);
    int way = dice() % 2 ? RIGHT : LEFT;
    while (int(made.size()) < length) {
        if (dice() % 4 == 0) way ^= LEFT | RIGHT;
        switch (from(0, fight ? 15 : 13)) {
            case 0:
            case 1:
            case 2: hold(way, from(8, 80)); break;
            case 3:
            case 4:
            case 5: hold(way | JUMP, from(8, 45)), hold(way, from(0, 50)); break;
            case 6: hold(JUMP, from(5, 30)), hold(way | JUMP, from(5, 40)), hold(way, from(0, 30)); break;
            case 7: hold(0, from(5, 70)); break;
            case 8: hold(UP, from(20, 160)); break;
            case 9: hold(DOWN, from(20, 120)); break;
            case 10: hold(DOWN, 12), hold(DOWN | JUMP, 8), hold(0, from(5, 40)); break;  // through a thin floor
            case 11: hold(way | JUMP, from(8, 40)), hold(way | UP, from(5, 40)), hold(UP, from(10, 100)); break;
            case 12: hold(way, 3), hold(THROW, 6), hold(0, from(10, 40)); break;
            case 13: hold(UP, 3), hold(UP | THROW, 6), hold(0, from(5, 30)); break;
            case 14: hold(way, 5), hold(THROW, 6), hold(0, 12), hold(THROW, 6), hold(0, 12); break;
            default: hold(way | JUMP, from(10, 30)), hold(way | THROW, 6), hold(way, from(5, 30)); break;
        }
    }
    // The last move may run past the end; in a fight the plans are cut to one length, so that
    // their values compare.
    if (fight) made.resize(FIGHT);
    return made;
}

void DrmPlayer::report(float value) {
    // _exit skips destructors and exit handlers, which belong to the parent's run of the tests.
    outcomes[number] = {value, int(done)};
    _exit(0);
}

bool DrmPlayer::try_out(int plan) {
    constexpr int SECONDS = 60;  // no copy outlives its test
    // Set before the fork: a copy that is killed, or never starts, leaves this worst value behind.
    outcomes[plan] = {2 * FAR, 0};
    copy = fork() == 0;
    if (!copy) return false;
    alarm(SECONDS);
    number = plan;
    done = 0, afterwards = 0;
    return true;
}

// A way that he knows is tried once, whole.
void DrmPlayer::begin_level() {
    level = game.mapon;
    plan.clear(), rest.clear(), went[level].clear();
    done = 0, in_vain = 0;
    follows = known.count(level);
    if (!follows) return;
    plan = known[level];
    if (try_out(0)) return;
    wait(nullptr);
    // Only a win is negative: 2000 retraces give 100 - 100000 = -99900. After anything else he
    // drops the known way and searches.
    follows = outcomes[0].value < 0;
    if (!follows) plan.clear();
}

void DrmPlayer::search() {
    ++searches;
    std::vector<const objtype *> goals = wanted();
    measure(goals);
    // When no item can be reached he heads for the right side instead.
    if (distance() == FAR && game.mapon != DADIVOS_LEVEL) goals.clear(), measure(goals);
    goals_before = int(goals.size());
    done = 0;
    const float before = value();
    const unsigned seed = random();
    // 48, 96 or 192 plans, more after searches in vain; the number must not exceed PLANS, the size
    // of the table.
    const int plans = game.mapon == DADIVOS_LEVEL ? 96 : 48 << std::min(in_vain, 2);
    for (int i = 0; i < plans; ++i) {
        // From the fifth plan on, one copy has to end before the next starts, so at most AT_ONCE
        // run together.
        if (i >= AT_ONCE) wait(nullptr);
        if (!try_out(i)) continue;
        plan = random_plan(seed + unsigned(i));
        return;
    }
    while (wait(nullptr) > 0) continue;

    const auto best = std::min_element(outcomes, outcomes + plans, [](auto &a, auto &b) { return a.value < b.value; });
    // This has to come before in_vain and rest change, or the same seed would give another plan
    // than the copy played.
    plan = random_plan(seed + unsigned(best - outcomes));
    in_vain = before - best->value < 0.5f ? in_vain + 1 : 0;
    // If even the best one died or found no way, he goes only a third of it and looks again. The
    // count may include a fall after the plan; resize fills that with zeros, which hold no key. At
    // least one retrace keeps the game moving.
    plan.resize(size_t(std::max(best->value > FAR / 2 ? best->retraces / 3 : best->retraces, 1)));
    rest.clear();
    if (game.mapon != DADIVOS_LEVEL || plan.size() <= FIGHT_STEP) return;
    // In a fight he plays 70 retraces and searches anew; about half of the next plans begin with a
    // piece of what was left over.
    rest.assign(plan.begin() + FIGHT_STEP, plan.end());
    plan.resize(FIGHT_STEP);
}

// A copy ends with its level.
void DrmPlayer::watch() {
    // A known way may contain deaths, as it was recorded through them, so a death doesn't end its
    // trial.
    if (!copy || game.playstate == notdone || (follows && game.playstate == died)) return;
    // Leaving while there are still items to fetch counts as a loss, except on a known way.
    const bool won = game.playstate == victorious || (game.playstate == levelcomplete && (follows || !goals_before));
    report(won ? float(done) * 0.05f - FAR : FAR - float(done));
}

DrmPlayer::Keys DrmPlayer::keys() {
    static constexpr std::pair<Held, int> KEYS[] = {{LEFT, Scancodes::KEY_LEFT}, {RIGHT, Scancodes::KEY_RIGHT},
                                                    {UP, Scancodes::KEY_UP},     {DOWN, Scancodes::KEY_DOWN},
                                                    {JUMP, Scancodes::KEY_CTRL}, {THROW, Scancodes::KEY_ALT}};
    if (game.mapon != level) begin_level();
    const bool waits = dying() || (game.mapon == DADIVOS_LEVEL && !king());  // for what comes by itself
    if (!copy && !follows) {
        if (waits) plan.clear(), rest.clear(), done = 0;
        if (!waits && done >= plan.size()) search();
    }
    if (copy && !follows) {
        // A later death is a little less bad: after 200 retraces 99800, after 50 it is 99950.
        if (dying()) report(FAR - float(done));
        if (waits) report(value());
    }
    uint8_t held = 0;
    if (done < plan.size()) {
        held = plan[done++];
    } else if (copy) {
        constexpr int LONGEST_FALL = 140, BREATH = 30;
        // The known way ran out and the level still isn't over, so it no longer fits.
        if (follows) report(FAR);
        // A fall is waited out and counted in done, so that the parent goes through it too. Then
        // the outcome is noted, but the copy lives on for some 30 retraces: if he dies in them,
        // report() overwrites it, and a landing next to something deadly doesn't win.
        if (!afterwards && !supported() && done < plan.size() + LONGEST_FALL)
            ++done;
        else if (!afterwards++)
            outcomes[number] = {value(), int(done)};
        else if (afterwards > BREATH)
            _exit(0);
    }
    // Waiting and dying are recorded as well, since a replay must match the level retrace by
    // retrace.
    if (!copy) went[level].push_back(held);
    Keys pressed;
    for (const auto &[bit, key] : KEYS)
        if (held & bit) pressed.insert(key);
    return pressed;
}

}  // namespace dreams

#endif
