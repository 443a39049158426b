// Plays a whole made-up Zuvu 4-6 by keys alone: title, control panel, the world map, levels, the ending, a name among the
// best players. It looks at the game to choose its keys, so changed levels and maps don't matter to it.
//
// On the world map he walks like anybody. In levels the DOS games' own debug keys help: under God mode and without walls he
// flies to what wins the level, is let out of the air above it, and touches it on foot.
#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "games/vedezu/flow/gal_menu.h"
#include "sim/scancodes.h"
#include "tests/support/gal_cells.h"

namespace vedezu {

class GalGamePilot {
public:
    GalGamePilot(GalMenu &engine, std::vector<int> levels_in_order);
    void tick();                // from the machine's pacing call
    std::string where() const;  // for a run that doesn't get on
    bool has_signed() const { return name_typed; }

    std::function<std::set<int>()> keys_in_levels;  // a pilot for them, if another one knows the way there

private:
    using K = Scancodes;
    void hold(const std::set<int> &keys);
    void tap(const std::set<int> &keys, int retraces, int pause);
    void debug_key(int letter);  // F10 and a letter. What it says goes away like any window

    void decide();
    bool stands_still();

    void on_map();
    std::vector<Cell> way_to(int level) const;  // without where he is
    bool open(int x, int y) const;
    std::optional<Cell> rocket_lands(Cell *begins) const;

    void in_level();
    const CK_object *goal() const;
    void meet(const CK_object &who);
    void follow_other();
    bool takes_points();
    void leave();
    void fly(int x, int feet);  // where his middle and his feet shall be
    void swim(const CK_object &who);

    GalMenu &game;
    std::vector<int> levels;
    struct Step {
        std::set<int> keys;
        int retraces;
    };
    std::deque<Step> steps;  // to be done before the next decision
    std::set<int> held, others_keys;
    int64_t last_retrace = -1, frame_began = 0;
    int frame = 0, on_foot = 0;  // retraces that he has walked in a level
    bool played = false, name_typed = false;
};

}  // namespace vedezu
