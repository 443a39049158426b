// What a frame of Zuvu 1 costs in the native view, in smooth motion: an interpolated view and moving sprites at every
// refresh. Without a GPU nearly all of it is filling pixels.
#include <benchmark/benchmark.h>

#include "base/folders.h"
#include "games/doruvidez/doru_data.h"
#include "games/engines.h"
#include "platform/gl_canvas.h"
#include "platform/recording_canvas.h"
#include "platform/window.h"
#include "render/doru_draw_layout.h"
#include "shell/play/stage_layout.h"
#include "sim/dos_machine.h"
#include "tests/releases/releases.h"

// Loaded at the first call and then shared by all the benchmarks here.
static const GameDataPtr &game() {
    static const GameDataPtr data = [] {
        const auto made = std::make_shared<doru::DoruData>();
        made->needs = release_needs("zuvu1", "");
        made->load_game(ReleaseFiles(made_up_release("zuvu1").files), "CK1");
        return made;
    }();
    return data;
}

// Zuvu runs through a level: what the display showed at each of its refreshes.
static const std::vector<FramePtr> &frames() {
    // Recorded once and kept for the whole run. The callers take an index modulo its size, so at
    // least one frame has to be recorded.
    static std::vector<FramePtr> made;
    if (!made.empty()) return made;
    DosMachine vm;
    const auto engine = make_engine(game(), vm);
    engine->play_level = 1;
    EngineSettings settings;
    settings.draw_capture = true;
    settings.wide_tiles = 8;
    engine->change_settings(settings);
    engine->prepare_machine();
    vm.pace = [&] { engine->empty_mailbox(); };
    vm.add_key(6, 77, 6);
    // `run` comes back only because the limit stops the engine. Of the ten seconds of machine
    // time, those after the sixth are kept.
    vm.time_limit = DosMachine::seconds_to_units(10);
    vm.on_limit = [&] { engine->stop(); };
    vm.on_display = [&] {
        // A new frame for each refresh, since the list outlives both the machine and the engine.
        auto frame = std::make_shared<GameFrame>();
        frame->indices = vm.card.frame_pixels;
        frame->palette = vm.card.frame_palette;
        frame->notes = engine->frame_notes();
        frame->machine_t = vm.seconds();
        // `list` follows this pointer without a check, so a frame without a draw list must not get
        // in.
        if (frame->notes.list && vm.seconds() > 6) made.push_back(std::move(frame));
    };
    engine->run();
    return made;
}

// The cast is unchecked; it holds as long as the recorded game is the one that `game` loads.
static const doru::DoruDrawList &list(size_t n) {
    return static_cast<const doru::DoruDrawList &>(*frames()[n % frames().size()]->notes.list);
}

static void layout(benchmark::State &state) {
    // Begins at 3 because `n - 3` would wrap round below zero. The pairs are 0 and 3, 1 and 4, and
    // so on, each laid out halfway between the two.
    size_t n = 3;
    for (auto _ : state) {
        benchmark::DoNotOptimize(doru::DoruDrawLayout::between(list(n - 3), list(n), 0.5, {{4, 5}, false, 448}));
        if (++n >= frames().size()) n = 3;
    }
}
BENCHMARK(layout)->Unit(benchmark::kMicrosecond);

// All that the processor does for a refresh, up to the canvas.
static void commands(benchmark::State &state) {
    // One view for all iterations, so whatever it keeps from one frame to the next is there as in
    // play.
    const auto view = make_native_view(game());
    view->smooth = true;
    RecordingCanvas canvas(3840, 2160);
    const StagePlace place = StageLayout::wide({0, 0, 3840, 2160}, false);
    size_t n = 0;
    for (auto _ : state) {
        canvas.clear();
        const FramePtr &frame = frames()[n++ % frames().size()];
        // The view's clock is set to the frame's own time. When the recording starts again, it
        // jumps back by about four seconds.
        view->now = frame->machine_t;
        view->show_frame(frame);
        view->draw(canvas, place);
    }
}
BENCHMARK(commands)->Unit(benchmark::kMicrosecond);

static void refresh(benchmark::State &state) {
    // The function is called anew for each set of arguments and perhaps several times for one, so
    // the window is static. A width of 0 means that it isn't open yet.
    static Window window;
    static std::string error;
    if (window.w() == 0) {
        // Has to come before the window opens, as SDL picks its driver when video starts. A driver
        // chosen in the environment is left alone.
        if (environment("SDL_VIDEODRIVER").empty()) set_environment("SDL_VIDEODRIVER", "offscreen");
        window.open("Views", 640, 400, false, &error);
    }
    const float w = float(state.range(0)), h = float(state.range(1));
    const bool wide = state.range(2);
    window.resize(int(w), int(h));
    const auto view = make_native_view(game());
    const auto backdrop = make_backdrop(*game());
    view->smooth = true;
    const StagePlace place = wide ? StageLayout::wide({0, 0, w, h}, false) : StageLayout::framed({0, 0, w, h}, false);
    size_t n = 0;
    int draw_calls = 0;
    for (auto _ : state) {
        const FramePtr &frame = frames()[n++ % frames().size()];
        view->now = frame->machine_t;
        view->show_frame(frame);
        backdrop->set_palette(frame->palette);
        // The backdrop goes first and the view over it. Nothing may be drawn after `submit`, which
        // comes before `present`.
        Canvas &canvas = window.start_picture();
        backdrop->draw(canvas, place);
        view->draw(canvas, place);
        static_cast<GlCanvas &>(canvas).submit();
        // Overwritten by each picture, so the counter shows the last one and not a sum.
        draw_calls = static_cast<GlCanvas &>(canvas).draw_calls;
        window.present();
    }
    state.counters["draw_calls"] = draw_calls;
}
BENCHMARK(refresh)
    ->ArgNames({"w", "h", "wide"})
    ->Args({1280, 720, 0})
    ->Args({1920, 1080, 1})
    ->Args({3840, 2160, 0})
    ->Args({3840, 2160, 1})
    ->MeasureProcessCPUTime()  // without a GPU the driver's own threads fill the pixels
    ->Unit(benchmark::kMillisecond);
BENCHMARK_MAIN();
