// The AdLib chip: the AdPlug library's accurate core.
#include <algorithm>
#include <cinttypes>

#include "platform/sound.h"

extern "C" {
#include <adplug/nukedopl.h>
}

class AccurateOplChip : public OplChip {
public:
    AccurateOplChip() { OPL3_Reset(&chip, SOUND_RATE); }
    void write(int reg, int value) override { OPL3_WriteReg(&chip, uint16_t(reg & 255), uint8_t(value)); }
    int16_t sample() override {
        int16_t both[2];  // the core's two channels come out a little apart in time: one is taken
        OPL3_Generate(&chip, both);
        return int16_t(std::clamp(both[0] * LOUDER, -32768, 32767));
    }

private:
    static constexpr int LOUDER = 2;  // the core leaves room for all channels of a larger chip: music would drown
    opl3_chip chip{};
};

std::unique_ptr<OplChip> make_opl_chip() { return std::make_unique<AccurateOplChip>(); }
