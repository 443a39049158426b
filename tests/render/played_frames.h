// An eager hand plays a scrolling game, while every frame that has a draw list is compared with the card's picture.
#pragma once

#include <random>

#include "sim/dos_machine.h"
#include "sim/scancodes.h"
#include "tests/render/scroll_compose.h"

// Plays an engine for 40 seconds of machine time with random keys and counts how many sampled
// frames had a list, had a window and came out wrong. The pace hook presses and releases keys, the
// display hook compares, and the time limit stops the engine, so run returns and the counts can be
// read.
struct PlayedFrames {
    int listed = 0, overlaid = 0;  // of these, so many with a window over them
    int wrong = 0;
};

inline PlayedFrames play_and_compare(GameEngine &engine, DosMachine &vm, const ScrollPictures &pictures,
                                     unsigned seed) {
    using K = Scancodes;
    // Right is listed twice, which makes it twice as likely and carries the player on through the
    // level.
    static constexpr int KEYS[] = {K::KEY_RIGHT, K::KEY_RIGHT, K::KEY_CTRL,  K::KEY_LEFT, K::KEY_DOWN,
                                   K::KEY_ALT,   K::KEY_UP,    K::KEY_SPACE, K::KEY_ENTER};
    constexpr int SECONDS = 40, EVERY = 7;  // frame
    EngineSettings settings;
    settings.draw_capture = true;
    engine.change_settings(settings);

    std::mt19937 dice(seed);
    std::array<bool, 128> down{};
    double at = 1;
    vm.pace = [&] {
        if (vm.seconds() < at) return;
        // The next key follows 0.1 to 0.7 seconds later.
        at = vm.seconds() + 0.1 + double(dice() % 10) / 15;
        const int key = KEYS[dice() % std::size(KEYS)];
        bool &held = down[size_t(key)];
        // A key drawn again is let go, so keys are held for random times and several can be down
        // at once.
        held = !held;
        held ? vm.key_down_now(key) : vm.key_up_now(key);
    };
    vm.time_limit = DosMachine::seconds_to_units(SECONDS);
    vm.on_limit = [&] { engine.stop(); };

    PlayedFrames frames;
    int shown = 0;
    vm.on_display = [&] {
        // Looks at frames 7, 14, 21 and so on.
        if (++shown % EVERY) return;
        const FrameNotes notes = engine.frame_notes();
        if (!notes.list) return;
        ++frames.listed;
        frames.overlaid += notes.overlay_w > 0;
        frames.wrong += compose_told(notes, pictures, vm.card.frame_pixels) != vm.card.frame_pixels;
    };
    engine.run();
    return frames;
}
