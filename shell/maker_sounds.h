// What the level editor sounds like: the open game's own sounds, each made audible when it is first wanted.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "games/game_contents.h"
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

private:
    struct Wave {
        std::vector<int16_t> samples;  // none: there is nothing to hear
        int rate = SPEAKER_RATE;
    };
    const Wave &_sound(const char *name);
    static Wave _speaker(const std::vector<uint16_t> &divisors);
    static Wave _adlib(ByteView chunk);  // at most ten seconds
    static Wave _wav(std::vector<double> samples, int rate);

    GameContentsPtr contents;
    double volume = 0;
    std::map<std::string, Wave> waves;
    std::map<std::string, int64_t> heard;  // when, by event
    int paint_step = 0;
    SoundPlayer player;
};
