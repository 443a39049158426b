// What the simulated card shows at a few moments of each game, against pictures that somebody has looked at.
//
// When art or a screen changes on purpose, run the tests with TG_NEW_PICTURES=1, open what changed in
// tests/games/pictures/ and commit it.
#include <gtest/gtest.h>

#include "base/folders.h"
#include "base/text.h"
#include "tests/releases/releases.h"
#include "tests/support/doru_game.h"

namespace doru {

namespace {

struct Moment {
    const char *name;
    double at;  // seconds of machine time
    int level;  // played alone; -1: the game from its start
    bool keys;  // to the menu, then to the map; or a step to the right
};
constexpr Moment MOMENTS[] = {
    {"title", 20, -1, false}, {"menu", 15.5, -1, true}, {"map", 19, -1, true}, {"level", 9, 1, true}};
constexpr int SPACE = 57, ENTER = 28, RIGHT = 77;

template <class Engine>
Picture picture_at(const Moment &moment) {
    DoruGame<Engine> game;
    Picture picture;
    game.engine.play_level = moment.level;
    if (moment.keys && moment.level < 0) {
        game.vm.add_key(14, SPACE);
        game.vm.add_key(16, ENTER);
    } else if (moment.keys) {
        game.vm.add_key(moment.at - 1, RIGHT, 0.8);
    }
    game.vm.on_display = [&] {
        if (!picture.empty() || game.vm.seconds() < moment.at) return;
        picture = game.shown();
        game.engine.stop();
    };
    game.engine.run();
    return picture;
}

template <class Engine>
void compare(int episode) {
    for (const Moment &moment : MOMENTS) {
        const Picture picture = picture_at<Engine>(moment);
        const std::string name = text_format("zuvu%d_%s.png", episode, moment.name);
        const std::string kept = join_path(source_path("tests/games/pictures"), name);
        if (!environment("TG_NEW_PICTURES").empty()) save_png(kept, picture, false);
        const auto before = load_png(kept);
        if (before && *before == picture) continue;
        const std::string now = join_path(temporary_dir(), name);
        save_png(now, picture, false);
        ADD_FAILURE() << name << " looks different: compare it with " << now;
    }
}

}  // namespace

TEST(DoruPictures, Zuvu1LooksAsItDid) { compare<DoruZuvu1>(1); }
TEST(DoruPictures, Zuvu2LooksAsItDid) { compare<DoruZuvu2>(2); }
TEST(DoruPictures, Zuvu3LooksAsItDid) { compare<DoruZuvu3>(3); }

}  // namespace doru
