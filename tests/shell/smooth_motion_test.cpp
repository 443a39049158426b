// Smooth motion as a display with 60 refreshes a second shows it. Everything goes by machine time, so a busy computer
// can't disturb it.
#include <gtest/gtest.h>

#include "base/clock.h"
#include "games/doruvidez/doru_data.h"
#include "games/dreams/data/dreams_pictures.h"
#include "games/engines.h"
#include "games/vedezu/data/gal_pictures.h"
#include "platform/recording_canvas.h"
#include "render/doru_native_view.h"
#include "render/scroll_view.h"
#include "shell/play/game_thread.h"
#include "sim/scancodes.h"
#include "tests/support/made_up_games.h"

namespace {

constexpr double REFRESH = 1 / 60.0, WALKS = 3, SCROLLS = 3.5, ENDS = 6.7;  // seconds

using Frames = std::vector<FramePtr>;  // what each refresh finds; none: nothing new

// Entry i of the result is what a refresh at i * REFRESH seconds of machine time got from the game
// thread, so an index is also a time, and expect_even_steps can replay the frames without the
// machine.
Frames walk_right(const GameDataPtr &data, int level) {
    DosMachine vm;
    const std::unique_ptr<GameEngine> engine = make_engine(data, vm);
    engine->play_level = level;
    EngineSettings settings;
    settings.draw_capture = true;
    engine->change_settings(settings);
    vm.add_key(WALKS, Scancodes::KEY_RIGHT, ENDS);

    Frames found;
    GameThread thread(vm, *engine, 1000);
    // Paused from the start, the thread lets visit wrap on_display before play goes on.
    thread.set_paused(true);
    thread.start();
    thread.visit([&](GameEngine &) {
        vm.on_display = [&, hand_over = vm.on_display] {
            while (double(found.size()) * REFRESH < vm.seconds()) found.push_back(thread.new_frame());
            hand_over();
            if (vm.seconds() > ENDS) thread.stop();
        };
    });
    thread.set_paused(false);
    while (!thread.done()) sleep_usec(1000);
    return found;
}

template <class View>
class Watched : public View {
public:
    using View::View;
    // mutable, since ops is const and yet has to note it; a refresh that draws nothing leaves the
    // old value.
    mutable double x = 0;  // the view's left edge in the level, when it was last drawn

protected:
    DrawOps ops(const DrawList *before, const DrawList &list, double alpha, const ViewShape &shape) const override {
        DrawOps made = View::ops(before, list, alpha, shape);
        x = made.back().x;
        return made;
    }
};

template <class View, class Pictures>
void expect_even_steps(const Pictures &pictures, const Frames &frames) {
    Watched<View> view(pictures);
    view.smooth = true;
    RecordingCanvas canvas(320, 200);
    std::vector<double> steps;
    // Begins with refresh 180, at 3 s. Steps are kept from 3.5 s on, so the start of the walk
    // isn't measured.
    for (size_t i = size_t(WALKS / REFRESH); i < frames.size(); ++i) {
        const double old = view.x;
        view.now = double(i) * REFRESH;
        // Without a new frame the view is drawn again just when it says it changes by itself;
        // otherwise x stays and the step is 0.
        if (frames[i] ? view.show_frame(frames[i]) : view.changes_by_itself(REFRESH))
            view.draw(canvas, {{}, {0, 0, 320, 200}});
        if (view.now > SCROLLS) steps.push_back(view.x - old);
    }
    int scrolled = 0;
    for (size_t i = 1; i + 1 < steps.size(); ++i) {
        // A step is held against its two neighbours: between steps of 1 and 1.2 it may be 0.5 to
        // 1.8.
        const auto [shorter, longer] = std::minmax({steps[i - 1], steps[i + 1]});
        scrolled += shorter > 0.2;
        EXPECT_GE(steps[i], shorter / 2) << i;
        EXPECT_LE(steps[i], longer * 1.5) << i;
    }
    // A picture that stands still has even steps of 0 and would pass the loop, so more than 60
    // steps must lie between moving ones.
    EXPECT_GT(scrolled, 60);
}

template <class Data>
std::shared_ptr<const Data> game(const std::string &id) {
    return std::dynamic_pointer_cast<const Data>(load_game_data(made_up_game(id)));
}

TEST(SmoothMotion, ZuvuOneToThreeScrollEvenly) {
    const auto data = game<doru::DoruData>("zuvu1");
    expect_even_steps<doru::DoruNativeView>(data, walk_right(data, 7));
}

TEST(SmoothMotion, ZuvuFourToSixScrollEvenly) {
    const auto data = game<vedezu::GalData>("zuvu4");
    expect_even_steps<ScrollView>(std::make_shared<vedezu::GalPictures>(data), walk_right(data, 1));
}

TEST(SmoothMotion, DereZavazoScrollsEvenly) {
    const auto data = game<dreams::DreamsData>("vadadir");
    expect_even_steps<ScrollView>(std::make_shared<dreams::DreamsPictures>(data), walk_right(data, 1));
}

}  // namespace
