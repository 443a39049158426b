// How fast a level runs on one core, and what its steady frames allocate: in all, and how much more in the second half than in
// the first (`growth`). For one source file of a program.
#pragma once

#include <benchmark/benchmark.h>

#include <functional>

#include "base/clock.h"
#include "bench/allocations.h"
#include "sim/dos_machine.h"

class LevelSpeed {
public:
    static constexpr int START = 8, SECONDS = 120;  // of machine time: the level has faded in, and the measured stretch

    explicit LevelSpeed(benchmark::State &state) : state(state) {}

    // One iteration, with an engine that begins in the level. False: it ended early.
    template <class Engine, class Number>
    bool run(
        Engine &engine, const Number &objects_now, const std::function<void()> &at_end = [] {}) {
        DosMachine &vm = *engine.vm;
        int64_t began = 0, before = 0, halfway = 0;
        vm.on_display = [&] {
            ++frames;
            objects += objects_now;
            if (!halfway && vm.seconds() >= START + SECONDS / 2) halfway = allocations;
            if (began || vm.seconds() < START) return;
            began = clock_usec();
            before = allocations;
        };
        vm.time_limit = DosMachine::seconds_to_units(START + SECONDS);
        vm.on_limit = [&] {
            state.SetIterationTime(double(clock_usec() - began) / 1e6);
            steady += double(allocations - before);
            growth += double(allocations - 2 * halfway + before);
            played += SECONDS;
            at_end();
            engine.stop();
        };
        engine.run();
        if (vm.seconds() >= START + SECONDS) return true;
        state.SkipWithError("the level ended early");
        return false;
    }
    void report() {
        state.counters["allocations"] = steady;
        state.counters["growth"] = growth;
        state.counters["objects"] = objects / frames;
        state.counters["machine_seconds_per_second"] = benchmark::Counter(played, benchmark::Counter::kIsRate);
    }

private:
    benchmark::State &state;
    double played = 0, steady = 0, growth = 0, frames = 0, objects = 0;
};
