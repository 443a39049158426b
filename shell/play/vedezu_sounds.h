// Zuvu 4 and 5's sounds for Zuvu 1-3, out of the player's own copies: AdLib effects in place of the PC speaker's, and a song
// for each level.
#pragma once

#include <array>
#include <atomic>
#include <memory>
#include <string>
#include <thread>
#include <vector>

#include "games/releases/release_files.h"
#include "shell/play/host_audio.h"

namespace vedezu {
class GalData;
}

class VedezuSounds {
public:
    static constexpr std::array<const char *, 2> GIVERS = {"zuvu4", "zuvu5"};

    // Reads the first copy of each game that can be read, on a thread of its own. Until that is done all is silent.
    explicit VedezuSounds(std::vector<FoundGame> copies);
    ~VedezuSounds() { wait(); }
    void wait();
    bool is_ready() const { return ready; }

    // Why the option ("vedezu_sfx" or "vedezu_music") would change nothing; "" when it does, or nobody knows yet.
    std::string why_not(const std::string &option) const;

    // Chunks of the games' audio archives, empty when there is nothing fitting.
    Bytes sound_for(const std::string &name);                   // of Zuvu 1-3: "ZUVUJUMPSND"
    Bytes music_for(const std::string &game, int level) const;  // "zuvu1"; level 0 is the world map

    // What an AdLib effect that starts at `at` seconds writes to the chip.
    static std::vector<HostAudio::Write> writes(ByteView chunk, double at);

private:
    enum Episode { ZUVU4, ZUVU5, EPISODES };  // in the order of GIVERS
    struct Choice {
        Episode from;
        const char *sound;
    };
    struct Effect {
        const char *name;
        Choice choices[2];
    };
    struct Songs {
        const char *game;
        Episode from;
        std::array<int8_t, 17> tracks;  // by level
    };
    static const std::vector<Effect> EFFECTS;
    static const std::array<Songs, 3> SONGS;

    void read(const std::vector<FoundGame> &copies);
    const vedezu::GalData *release(Episode episode) const { return ready ? releases[episode].get() : nullptr; }

    std::array<std::shared_ptr<const vedezu::GalData>, EPISODES> releases;  // untouched once they are `ready`
    std::atomic<bool> ready{false};
    bool second_step = true;
    std::thread reader;
};
