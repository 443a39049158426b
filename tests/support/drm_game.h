// A made-up Dere Zavazo on a simulated PC: the whole game, played by scripted keys (vm.add_key, in seconds).
#pragma once

#include <gtest/gtest.h>

#include <array>
#include <functional>
#include <map>
#include <memory>

#include "base/picture.h"
#include "games/dreams/actors/dreams_game.h"
#include "tests/releases/releases.h"

namespace dreams {

inline std::shared_ptr<const DreamsData> made_up_data(bool later) {
    static std::array<std::shared_ptr<const DreamsData>, 2> kept;
    std::shared_ptr<const DreamsData> &found = kept[later];
    if (!found) {
        const MadeUpRelease &release = made_up_release(later ? "vadadir193" : "vadadir");
        auto data = std::make_shared<DreamsData>();
        EXPECT_TRUE(data->load_game(ReleaseFiles(release.files), versions_of(&release.known))) << data->error;
        data->costs = read_costs(source_path("data/dreams_costs.json"), later ? "vadadir193" : "vadadir");
        found = data;
    }
    return found;
}

class DrmGameOnPc {
public:
    explicit DrmGameOnPc(bool later) : engine(made_up_data(later)) {
        engine.vm = &vm;
        engine.prepare_machine();
        vm.on_display = [this] {
            while (!moments.empty() && moments.begin()->first <= vm.seconds())
                moments.extract(moments.begin()).mapped()();
        };
    }
    // The whole game, or in place of its title's round a test inside the engine. A quit is a failure unless it is expected.
    void play(std::function<void()> test = {}, const std::string &quit = "", double seconds = 600) {
        bool ran = !test;
        if (test) {
            engine.play_level = 0;  // so that its start waits for nobody
            engine.after_startup = [&] {
                engine.play_level = -1;
                test();
                ran = true;
            };
        }
        vm.time_limit = DosMachine::seconds_to_units(seconds);
        vm.on_limit = [this] { engine.stop(); };
        engine.run();
        EXPECT_EQ(engine.quit_message, quit);
        EXPECT_TRUE(ran || !quit.empty());
    }
    // What is to be done at a second of machine time, when the card has just shown a picture. The last one may stop it.
    void at(double second, std::function<void()> what) { moments.emplace(second, std::move(what)); }
    ::Picture shown() const { return ::Picture(EgaCard::WIDTH, EgaCard::HEIGHT, vm.card.picture_rgb()); }

    DosMachine vm;
    DreamsGame engine;

private:
    std::multimap<double, std::function<void()>> moments;
};

}  // namespace dreams
