// The release and its episode, and small services.
#include "games/vedezu/core/gal_lib.h"

#include "base/digest.h"

namespace vedezu {

// Ties the engine to an episode and its release, and supplies machine costs, random numbers and a
// hash of the state of play.
GalLib::GalLib(int episode) : LaterGame("Vedezu"), ck_currentEpisode_ep(episode) {}

void GalLib::use_data(std::shared_ptr<const GalData> release) {
    // The release must not be null: the next lines read it, and keep what they take for quick use.
    data = std::move(release);
    vars.take(data->episode);
    ca_gfxInfoE = data->gfx;
}

void GalLib::prepare_machine() { vm->set_cycles(20000); }

GalCosts GalLib::timing_defaults() {
    // These initialisers must stay in the order in which GalCosts declares its fields.
    return {.grbyte = 5100,
            .grexp = 245,
            .sprchunk = 140000,
            .sprbyte = 56,
            .levelload = 74900000,
            .musicload = 7000000,
            .audiobyte = 2900,
            .clearbyte = 1200,
            .clearvideo = 51000000,
            .tile16 = 20000,
            .tile16m = 20000,
            .repos = 8000000,
            .swtables = 27000000,
            .swrow = 210000,
            .swpixel = 2600,
            .swstart = 17000000,
            .picbyte = 100,
            .rlewword = 4000};
}

int GalLib::rand() {
    // The product wraps at 32 bits. Seed 1 becomes 22695478, whose upper half gives 346.
    rand_seed = rand_seed * 22695477 + 1;
    return int(rand_seed >> 16 & 0x7FFF);
}

uint64_t GalLib::state_hash() {
    ByteWriter out;
    GalStream stream(out);
    play_state(stream);
    return hash64(out.data);
}

}  // namespace vedezu
