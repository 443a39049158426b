/*
 * Tells the hundredths of a DOS clock that moves in whole timer ticks from a given start.
 */
#include "games/engine/random_table.h"

#include "sim/dos_machine.h"

int DosClockSeed::US_DOSHundredths(int64_t machine_time, int64_t ticks) {
    constexpr int64_t TICK = 65536;  // of the timer, for one of the clock's
    ticks += (machine_time + us_dosClockAtStart * DosMachine::PIT_HZ / 1000) / (TICK * DosMachine::UNIT);
    // Each call counts as a read, and some reads get extra ticks.
    const auto more = us_seedTicks.find(++us_clockReads);
    if (more != us_seedTicks.end()) ticks += more->second;
    return int(int64_t(double(ticks) * 100 * double(TICK) / double(DosMachine::PIT_HZ)) % 100);
}
