// What the level editor sounds like: the open game's own sounds, each made audible when it is first wanted.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "games/releases/game_contents.h"
#include "platform/sound.h"

class MakerSounds {
public:
    static constexpr int SPEAKER_RATE = 22050, PEAK = 14000;

    struct Event {
        const char *name;                     // "place", "paint", "erase", "box", "undo", "link", "ask", "pick"
        std::vector<const char *> sounds[3];  // of Zuvu 1-3, 4-6 and Dere Zavazo
        int gap_msec;                         // before it may be heard again
    };
    static const std::vector<Event> EVENTS;

    void use(GameContentsPtr contents, double volume);  // 0 to 1
    void play(const std::string &event);
    int playing() const { return player.playing(); }  // sounds at this moment

    // How the games' sounds become audible: the PC's speaker changes its tone 140 times a second, the AdLib is played.
    struct Wave {
        std::vector<int16_t> samples;  // none: there is nothing to hear
        int rate = SPEAKER_RATE;
    };
    static Wave _speaker(const std::vector<uint16_t> &divisors);
    static Wave _adlib(ByteView chunk);  // at most ten seconds

private:
    // All are equally loud, however loud the game plays them.
    static Wave _wav(const std::vector<double> &samples, int rate);
    const Wave &_sound(const char *name);

    GameContentsPtr contents;
    double volume = 0;
    std::map<std::string, Wave> waves;
    struct Heard {
        int64_t at = 0;
        size_t times = 0;
    };
    std::map<std::string, Heard> heard;  // by event
    SoundPlayer player;
};
