// Plays the levels of a made-up Dere Zavazo by keys alone and without cheats, like somebody who sees some seconds ahead:
// copies of the running process try random keys, and he does what served best. He fetches lives, flowers, bombs and keys,
// then leaves at the right; in the King's chamber he throws bombs.
//
// The ways that he went can be kept: as long as the game goes on as before, he takes them again without a search.
#pragma once

#ifndef _WIN32

#include <cstdint>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "tests/support/drm_pilot.h"

namespace dreams {

class DrmPlayer {
public:
    using Keys = DrmPilot::Keys;
    using Way = std::vector<uint8_t>;  // what is held in each retrace: a sum of LEFT, RIGHT ...

    explicit DrmPlayer(DreamsGame &engine);
    ~DrmPlayer();
    void watch();  // from the machine's pacing call, before the pilot
    Keys keys();   // for DrmPilot::in_level

    std::map<int, Way> known, went;  // by level
    int searches = 0;

    static std::map<int, Way> read_ways(const std::string &text);
    static std::string written(const std::map<int, Way> &ways);

private:
    enum Held : uint8_t { LEFT = 1, RIGHT = 2, UP = 4, DOWN = 8, JUMP = 16, THROW = 32 };
    enum { PLANS = 256, AT_ONCE = 4, FIGHT = 380, FIGHT_STEP = 70 };  // retraces: how far he sees, and goes, in a fight
    struct Outcome {
        float value;  // the less the better
        int retraces;
    };

    void begin_level();
    void search();
    bool try_out(int plan);  // true in the copy that does
    [[noreturn]] void report(float value);

    Way random_plan(unsigned seed) const;
    std::vector<const objtype *> wanted() const;
    const objtype *king() const;
    bool dying() const, supported() const;
    void measure(const std::vector<const objtype *> &goals);  // the distance of every cell
    float distance() const;
    float value() const;

    DreamsGame &game;
    std::mt19937 random{1};
    Outcome *const outcomes;  // shared with the copies
    Way plan, rest;           // what he does now, and what he would do after it
    size_t done = 0;          // retraces of the plan
    int level = -1, in_vain = 0;
    bool follows = false;  // a known way
    std::vector<float> distances;
    int goals_before = 0;

    bool copy = false;  // this is one, and reports the outcome of this plan
    int number = 0, afterwards = 0;
};

}  // namespace dreams

#endif
