// Made-up Zuvu 1-3 games played by an eager hand, so that views meet what players see.
#pragma once

#include <algorithm>
#include <functional>
#include <random>

#include "render/frame_view.h"
#include "tests/support/doru_game.h"

namespace doru {

struct PlayedGame {
    int episode = 1;
    int level = 1;        // -1: from the title through the menu to the world map
    double seconds = 20;  // of machine time
    int wide_tiles = 0;
};

// Every frame that has a draw list, as the host would hand it over.
template <class Engine>
void play_frames(const PlayedGame &how, const std::function<void(const FramePtr &)> &see) {
    DoruGame<Engine> game;
    Engine &engine = game.engine;
    DosMachine &vm = game.vm;
    engine.draw_capture = true;
    engine.wide_tiles = how.wide_tiles;
    engine.play_level = how.level;
    double at = 1;
    if (how.level < 0)
        for (const double moment : {8.0, 9.5, 15.0, 17.0})
            vm.add_key(moment, DoruConstants::KEY_ENTER), at = moment + 2;
    constexpr int KEYS[] = {DoruConstants::KEY_RIGHT, DoruConstants::KEY_RIGHT, DoruConstants::KEY_CTRL,
                            DoruConstants::KEY_LEFT,  DoruConstants::KEY_DOWN,  DoruConstants::KEY_ALT,
                            DoruConstants::KEY_UP,    DoruConstants::KEY_SPACE};
    std::mt19937 dice(unsigned(how.episode * 100 + how.level));
    std::array<bool, 128> down{};
    vm.pace = [&] {
        if (vm.seconds() < at) return;
        at = vm.seconds() + 0.1 + double(dice() % 10) / 15;
        const int key = KEYS[dice() % std::size(KEYS)];
        if ((down[size_t(key)] = !down[size_t(key)]))
            vm.key_down_now(key);
        else
            vm.key_up_now(key);
    };
    vm.time_limit = DosMachine::seconds_to_units(how.seconds);
    vm.on_limit = [&] { engine.stop(); };
    vm.on_display = [&] {
        auto frame = std::make_shared<GameFrame>();
        frame->notes = engine.frame_notes();
        if (!frame->notes.list) return;
        frame->indices = vm.card.frame_pixels;
        frame->palette = vm.card.frame_palette;
        frame->machine_t = vm.seconds();
        see(frame);
    };
    engine.run();
    EXPECT_EQ(engine.quit_message, "");
}

inline void play_frames(const PlayedGame &how, const std::function<void(const FramePtr &)> &see) {
    if (how.episode == 1) play_frames<DoruZuvu1>(how, see);
    if (how.episode == 2) play_frames<DoruZuvu2>(how, see);
    if (how.episode == 3) play_frames<DoruZuvu3>(how, see);
}

}  // namespace doru
