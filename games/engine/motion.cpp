/*
 * Speeds are worked out in whole numbers. FrameTics walks a frame's tics, changing the speed on
 * odd ones and adding it to the caller's move on each. Impact turns a landing speed into direction
 * and power, BOUNCES picks the new direction, and Flight turns that and the power back into
 * speeds.
 */
#include "games/engine/motion.h"

#include <algorithm>
#include <cstdlib>

#include "games/engine/dos_game.h"

static bool odd(int32_t tic) { return tic & 1; }

void FrameTics::fall(int16_t &speed, int16_t &move, int strength, int fastest, int down) const {
    each([&](int32_t tic) {
        const int fall = down * speed;
        // With strength 4 and down 1, a speed of -3 still moves once more by -3, then becomes 0
        // and the frame's later tics are skipped. A speed of -5 becomes -1 and goes on.
        const bool turns = odd(tic) && fall < 0 && fall >= -strength;
        if (odd(tic) && !turns) speed = s16(down * std::min(fall + strength, fastest));
        move = s16(move + speed);
        if (turns) speed = 0;  // a rise ends with a frame that stands still
        return !turns;
    });
}

void FrameTics::brake(int16_t &speed, int16_t &move) const {
    each([&](int32_t tic) {
        // Without the test for 0, a standing thing would start to move left.
        if (odd(tic) && speed) speed = s16(speed + (speed < 0 ? 1 : -1));
        move = s16(move + speed);
        return true;
    });
}

void FrameTics::accelerate(int16_t &speed, int16_t &move, int by, int limit, int16_t *facing) const {
    each([&](int32_t tic) {
        if (odd(tic)) {
            const bool went_left = speed < 0;
            speed = s16(speed + by);
            // The sign is compared before the limit is applied, and 0 counts as right: from -1 by
            // 1 it turns to 1.
            if (facing && went_left != (speed < 0)) *facing = went_left ? 1 : -1;
            speed = s16(std::clamp<int>(speed, -limit, limit));
        }
        move = s16(move + speed);
        return true;
    });
}

const uint8_t BOUNCES[8][8] = {
    {0, 0, 0, 0, 0, 0, 0, 0},     {7, 6, 5, 4, 3, 2, 1, 0}, {5, 4, 3, 2, 1, 0, 15, 14}, {5, 4, 3, 2, 1, 0, 15, 14},
    {3, 2, 1, 0, 15, 14, 13, 12}, {9, 8, 7, 6, 5, 4, 3, 2}, {9, 8, 7, 6, 5, 4, 3, 2},   {11, 10, 9, 8, 7, 6, 5, 4},
};

Impact::Impact(int xspeed, int yspeed) {
    const int down = std::max(yspeed, 0), aside = std::abs(xspeed);
    if (aside > down) {
        // A rise counts as 0 down. Speeds -30 and 10 give direction 0 and power 30 * 286 / 2 =
        // 4290.
        direction = aside > 2 * down ? 0 : 1;
        power = aside * (direction == 0 ? 286 : 362) / 2;
    } else {
        direction = down > 2 * aside ? 3 : 2;
        power = down * (direction == 3 ? 256 : 286) / 2;
    }
    if (xspeed > 0) direction = 7 - direction;
}

Flight::Flight(int direction, int power, int divisor15) {
    static constexpr struct {
        int divisor, x, y;  // speed by power; halves of it in each direction
    } FLIGHTS[] = {{286, 2, -1},  {362, 2, -2},  {286, 1, -2}, {256, 0, -2}, {256, 0, -2}, {286, -1, -2},
                   {362, -2, -2}, {286, -2, -1}, {286, -2, 1}, {362, -2, 2}, {286, -1, 2}, {256, 0, -2},
                   {256, 0, -2},  {286, 1, 2},   {362, 2, 2},  {0, 2, 1}};
    const auto &flight = FLIGHTS[direction];
    // Direction must be 0 to 15. Power 4290 in direction 7 gives 4290 / 286 = 15, so the speeds
    // are -15 and -7, cut towards zero.
    const int speed = power / (direction == 15 ? divisor15 : flight.divisor);
    xspeed = s16(speed * flight.x / 2);
    yspeed = s16(speed * flight.y / 2);
}
