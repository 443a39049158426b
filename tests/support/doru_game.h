// A made-up Zuvu 1-3 game on a simulated PC, ready to run test code inside its engine.
#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <memory>

#include "base/picture.h"
#include "games/doruvidez/doru_zuvu1.h"
#include "games/doruvidez/doru_zuvu2.h"
#include "games/doruvidez/doru_zuvu3.h"
#include "tests/releases/releases.h"

namespace doru {

inline std::shared_ptr<DoruData> doru_data(int episode) {
    const std::string number = std::to_string(episode);
    auto data = std::make_shared<DoruData>();
    EXPECT_TRUE(data->load_game(ReleaseFiles(made_up_release("zuvu" + number).files), "CK" + number)) << data->error;
    return data;
}

// The engine stands where main() would begin its title loop: `play` runs there and may let time pass, draw and quit.
template <class Engine>
class DoruGame {
public:
    DoruGame() {
        engine.vm = &vm;
        engine.data = data;
        engine.prepare_machine();
    }
    void play(std::function<void()> test) {
        engine.after_startup = std::move(test);
        engine.run();
    }
    // What the card shows now, drawn or still to be scanned.
    Picture shown() const { return Picture(EgaCard::WIDTH, EgaCard::HEIGHT, vm.card.picture_rgb()); }
    // The effects that began since the last call; the first one begins to listen.
    std::vector<int> heard() {
        vm.record_sounds = true;
        std::vector<int> numbers;
        for (const SoundEvent &event : std::exchange(vm.sounds, {}))
            if (event.kind == SoundEvent::EFFECT) numbers.push_back(event.value);
        return numbers;
    }
    bool save_picture(const std::string &path) const { return save_png(path, shown(), false); }

    DosMachine vm;
    Engine engine;
    const std::shared_ptr<DoruData> data = doru_data(engine.episode);  // the engine's, to change before it plays
};

}  // namespace doru
