// The smallest game there is: it lets time pass on its machine and remembers the keys that reach it.
#pragma once

#include <functional>
#include <mutex>
#include <vector>

#include "games/engine/game_engine.h"
#include "sim/dos_machine.h"

class ClockEngine : public GameEngine {
public:
    explicit ClockEngine(DosMachine &machine) { vm = &machine; }

    void prepare_machine() override {}
    void run() override {
        vm->card.bios_set_video_mode(EgaCard::MODE_EGA);
        vm->int9 = [this] {
            const std::lock_guard lock(mutex);
            keys.push_back(vm->port60);
            if (vm->port60 < 128) sources.push_back(shell_last_press.from);
        };
        while (!exited) {
            vm->poll();
            empty_mailbox();
            if (on_step) on_step();
        }
    }
    std::vector<int> take_keys() {
        const std::lock_guard lock(mutex);
        return std::exchange(keys, {});
    }
    std::vector<KeySource> take_sources() {  // of the keys pressed
        const std::lock_guard lock(mutex);
        return std::exchange(sources, {});
    }
    int captured() const { return controls_captured; }  // after a look into the mailbox

    ByteView text_screen() const override { return text; }

    std::function<void()> on_step;  // game thread
    Bytes text;                     // its screen outside graphics mode

private:
    std::mutex mutex;
    std::vector<int> keys;
    std::vector<KeySource> sources;
};
