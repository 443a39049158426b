// How things fly in Zuvu 4-6 and Dere Zavazo: their speeds change with the clock, and slopes throw them back.
#pragma once

#include <cstdint>

// The tics of a frame, numbered by the clock. Speeds change on odd ones only, so a frame's share depends on when it comes;
// every tic then moves by the speed as it is.
struct FrameTics {
    int32_t end;  // the first tic after them
    int count;

    template <class Each>
    void each(Each each) const {  // it gets every tic, and false ends
        for (int32_t tic = end - count; tic < end; ++tic)
            if (!each(tic)) return;
    }
    void fall(int16_t &speed, int16_t &move, int strength, int fastest, int down = 1) const;
    void brake(int16_t &speed, int16_t &move) const;
    // `facing` turns with it, to -1 or 1.
    void accelerate(int16_t &speed, int16_t &move, int by, int limit, int16_t *facing = nullptr) const;
};

// How hard something comes down, and from where: 0 to 7, from level to the left over straight down to level to the right.
struct Impact {
    int direction, power;
    Impact(int xspeed, int yspeed);
};
// By slope (0: none) and direction: in which of 16 directions it flies on.
extern const uint8_t BOUNCES[8][8];
struct Flight {
    int16_t xspeed, yspeed;
    // Direction 15 has a divisor of its own in each family: 256 in Zuvu 4-6, 286 in Dere Zavazo.
    Flight(int direction, int power, int divisor15);
};
