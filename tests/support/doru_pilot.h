// Plays a whole Zuvu 1-3 game by keys alone: menus, the world map, levels, the finale. It looks at the game to choose
// its keys, so changed levels don't matter to it, and keeps them as a script that plays the same game again without it.
//
// It uses the DOS games' own cheats: under God mode (G+O+D) Zuvu rises on the pogo stick as long as jump is held, so the
// pilot flies him along the shortest way to what it wants and then to the exit.
#pragma once

#include <deque>
#include <set>
#include <vector>

#include "games/doruvidez/doru_zuvu1.h"
#include "games/doruvidez/doru_zuvu2.h"
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

struct PlayedKey {
    int64_t at = 0;  // machine time
    int scancode = 0;
    bool down = true;
    bool operator==(const PlayedKey &) const = default;
};

class DoruPilot {
public:
    DoruPilot(DoruActs &engine, std::vector<int> wanted_levels);
    void tick();                                                   // from the machine's pacing call
    void tap(const std::set<int> &keys, int retraces, int pause);  // before it goes on by itself
    bool idles() const { return steps.empty(); }

    std::vector<PlayedKey> script;

private:
    struct Cell {
        int x = 0, y = 0;
        auto operator<=>(const Cell &) const = default;
    };
    void hold(const std::set<int> &keys);
    void chord(const std::set<int> &keys);  // of a cheat, whose message is answered

    void on_map();
    void in_level();
    void steer(const Cell &here, const std::vector<Cell> &way);
    std::vector<Cell> goals();
    std::vector<Cell> ledges_for_shooting();
    bool open(int x, int y, const std::vector<int16_t> &wall) const;
    bool clear_between(const Cell &a, const Cell &b) const;
    std::vector<Cell> way_to(const Cell &from, const std::vector<Cell> &to) const;  // without `from`

    DoruActs &game;
    std::vector<int> levels;
    struct Step {
        std::set<int> keys;
        int retraces;
    };
    std::deque<Step> steps;  // to be done before the next decision
    std::set<int> held;
    int64_t last_retrace = -1;
    int idle = 0, facing = 0;
    bool from_afar = false;    // he shoots at the machine from its other side
    int level = 0, stuck = 0;  // retraces since he came nearer to his goal in that level
    int leap = 0, leaps = 0;   // the direction key of a jump over a gap under way; how many there were
    int64_t leap_start = 0;
    size_t nearest = 0;  // cells
};

}  // namespace doru
