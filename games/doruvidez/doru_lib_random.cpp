// The two sources of random numbers: a table that is read round and round, and a generator of 16-bit words.
#include "games/doruvidez/doru_lib.h"

namespace doru {

// clang-format off
static constexpr uint8_t RNDTABLE[256] = {
    0, 8, 109, 220, 222, 241, 149, 107, 75, 248, 254, 140, 16, 66, 74, 21,
    211, 47, 80, 242, 154, 27, 205, 128, 161, 89, 77, 36, 95, 110, 85, 48,
    212, 140, 211, 249, 22, 79, 200, 50, 28, 188, 52, 140, 202, 120, 68, 145,
    62, 70, 184, 190, 91, 197, 152, 224, 149, 104, 25, 178, 252, 182, 202, 182,
    141, 197, 4, 81, 181, 242, 145, 42, 39, 227, 156, 198, 225, 193, 219, 93,
    122, 175, 249, 0, 175, 143, 70, 239, 46, 246, 163, 53, 163, 109, 168, 135,
    2, 235, 25, 92, 20, 145, 138, 77, 69, 166, 78, 176, 173, 212, 166, 113,
    94, 161, 41, 50, 239, 49, 111, 164, 70, 60, 2, 37, 171, 75, 136, 156,
    11, 56, 42, 146, 138, 229, 73, 146, 77, 61, 98, 196, 135, 106, 63, 197,
    195, 86, 96, 203, 113, 101, 170, 247, 181, 113, 80, 250, 108, 7, 255, 237,
    129, 226, 79, 107, 112, 166, 103, 241, 24, 223, 239, 120, 198, 58, 60, 82,
    128, 3, 184, 66, 143, 224, 145, 224, 81, 206, 163, 45, 63, 90, 168, 114,
    59, 33, 159, 95, 28, 139, 123, 98, 125, 196, 15, 70, 194, 253, 54, 14,
    109, 226, 71, 17, 161, 93, 186, 87, 244, 138, 20, 52, 123, 251, 26, 36,
    17, 46, 52, 231, 232, 76, 31, 221, 84, 37, 216, 165, 212, 106, 197, 242,
    98, 43, 39, 175, 254, 145, 190, 84, 118, 222, 187, 136, 120, 163, 236, 249,
};
// clang-format on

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
    return RNDTABLE[rndindex];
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
