// The two sources of random numbers: a table that is read round and round, and a generator of 16-bit words.
#include "games/doruvidez/doru_lib.h"
#include "games/engine/random_table.h"

namespace doru {

static constexpr std::array<uint16_t, 17> BASE_RND_ARRAY = {1,  1,   2,   3,   5,   8,   13,   21,  54,
                                                            75, 129, 204, 323, 527, 850, 1377, 2227};

struct DosTime {
    int hours, minutes, seconds, hundredths;
};

// `random_start` is the PC's clock in BIOS ticks. Every run starts at the same time of day, so it begins with the same
// numbers.
static DosTime dos_clock(const DoruLib &lib) {
    const int t = int(100 / (1193182.0 / 65536) * lib.random_start);
    return {t / 360000 % 24, t / 6000 % 60, t / 100 % 60, t % 100};
}

void DoruLib::InitRndT(bool randomize) { rndindex = randomize ? dos_clock(*this).hundredths & 255 : 0; }

int DoruLib::RndT() {
    rndindex = (rndindex + 1) & 255;
    return RANDOM_TABLE[size_t(rndindex)];
}

void DoruLib::InitRnd(bool randomize) {
    RndArray = BASE_RND_ARRAY;
    LastRnd = 0;
    indexi = 34, indexj = 10;
    if (randomize) {
        const DosTime now = dos_clock(*this);
        RndArray[16] = uint16_t(now.seconds << 8 | now.hundredths);
        RndArray[4] = uint16_t(RndArray[16] ^ (now.hours << 8 | now.minutes));
    }
    Rnd(65535);
}

int DoruLib::Rnd(int maxval) {
    uint16_t mask = 0xFFFF, a = uint16_t(maxval);
    int carry = 0;
    while (true) {
        carry = a >> 15;
        a = uint16_t(a << 1);
        if (carry) break;
        mask >>= 1;
        if (mask == 0 && a == 0) break;
    }
    uint16_t &word = RndArray[indexi / 2 - 1];
    word = uint16_t(word + RndArray[indexj / 2 - 1] + carry);
    LastRnd = uint16_t(LastRnd + word);
    for (uint16_t *index : {&indexi, &indexj}) *index = *index == 2 ? 34 : uint16_t(*index - 2);
    const int value = LastRnd & mask;
    return value > uint16_t(maxval) ? value >> 1 : value;
}

}  // namespace doru
