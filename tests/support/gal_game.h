// A made-up Zuvu 4, 5 or 6 on a simulated PC: the whole game, played by scripted keys (vm.add_key, in seconds).
#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <memory>

#include "base/picture.h"
#include "games/vedezu/zuvu4/gal_zuvu4.h"
#include "games/vedezu/zuvu5/gal_zuvu5.h"
#include "games/vedezu/zuvu6/gal_zuvu6.h"
#include "tests/releases/releases.h"

namespace vedezu {

inline std::shared_ptr<const GalData> made_up_data(int episode) {
    static std::map<int, std::shared_ptr<const GalData>> kept;
    std::shared_ptr<const GalData> &found = kept[episode];
    if (!found) {
        const std::string number = std::to_string(episode);
        auto data = std::make_shared<GalData>();
        EXPECT_TRUE(data->load_game(ReleaseFiles(made_up_release("zuvu" + number).files), "CK" + number,
                                    source_path("data/vedezu")))
            << data->error;
        found = data;
    }
    return found;
}

template <class Engine>
class GalGameOnPc {
public:
    GalGameOnPc() {
        engine.vm = &vm;
        engine.use_data(made_up_data(3 + engine.ck_currentEpisode_ep));
        engine.prepare_machine();
        vm.on_display = [this] {
            while (!moments.empty() && moments.begin()->first <= vm.seconds())
                moments.extract(moments.begin()).mapped()();
        };
    }
    // The whole game, or in place of its title round a test inside the engine. A quit is a failure unless it is expected.
    void play(std::function<void()> test = {}, const std::string &quit = "") {
        if (test) engine.after_startup = std::move(test);
        vm.time_limit = DosMachine::seconds_to_units(600);
        vm.on_limit = [this] { engine.stop(); };
        engine.run();
        EXPECT_EQ(engine.quit_message, quit);
    }
    // What is to be done at a second of machine time, when the card has just shown a picture. The last one may stop it.
    void at(double second, std::function<void()> what) { moments.emplace(second, std::move(what)); }
    Picture shown() const { return Picture(EgaCard::WIDTH, EgaCard::HEIGHT, vm.card.picture_rgb()); }

    DosMachine vm;
    Engine engine;

private:
    std::multimap<double, std::function<void()>> moments;
};

}  // namespace vedezu
