// How long pages take to lay out and draw, on a canvas that only notes the calls.
#include <benchmark/benchmark.h>

#include "platform/recording_canvas.h"
#include "platform/ui/controls.h"
#include "platform/ui/ui.h"
#include "shell/gallery_page.h"
#include "shell/look/tova_theme.h"

// 200 controls: 50 rows of a label, a switch, a text field and a button.
static void fill(Ui &ui) {
    ui.root.set_style(TovaTheme::build(2));
    auto &rows = ui.add<ScrollArea>().add<Column>(4.f);
    for (int i = 0; i < 50; ++i) {
        auto &row = rows.add<Row>(4.f);
        row.add<Label>("A label that may be cut", Label::ELLIPSIS).grow = 1;
        row.add<Switch>("Switch", i % 2 == 0);
        row.add<TextField>("Text");
        row.add<Button>("Button");
    }
}

// Everything is measured, placed and drawn afresh, the text that doesn't show included.
static void page_of_200_controls(benchmark::State &state) {
    Ui ui;
    fill(ui);
    RecordingCanvas canvas(1280, 4000);
    bool wide = false;
    for (auto _ : state) {
        canvas.clear();
        ui.resize((wide = !wide) ? 1280 : 1270, 4000);
        ui.draw(canvas);
    }
    state.counters["calls"] = double(canvas.calls.size());
}
BENCHMARK(page_of_200_controls)->Unit(benchmark::kMicrosecond);

// What a turn of the main loop costs on a page on which nothing changes; `drawn` counts the pictures and must stay 0.
static void still_gallery(benchmark::State &state) {
    Ui ui;
    ui.add<GalleryPage>(false);
    ui.resize(1280, 720);
    RecordingCanvas canvas;
    for (int i = 0; i < 200; ++i) {  // until switches and tooltips have come to rest
        ui.frame(0.016);
        ui.draw(canvas);
    }
    int drawn = 0;
    for (auto _ : state) {
        ui.frame(0.016);
        drawn += ui.needs_frame();
        if (ui.needs_frame()) ui.draw(canvas);
    }
    state.counters["drawn"] = drawn;
}
BENCHMARK(still_gallery)->Unit(benchmark::kNanosecond);

static void gallery_drawn(benchmark::State &state) {
    Ui ui;
    ui.add<GalleryPage>(true);
    ui.resize(1280, 720);
    RecordingCanvas canvas;
    for (auto _ : state) {
        canvas.clear();
        ui.frame(0.016);
        ui.draw(canvas);
    }
    state.counters["calls"] = double(canvas.calls.size());
}
BENCHMARK(gallery_drawn)->Unit(benchmark::kMicrosecond);

// From nothing to the first picture, the window's own time apart.
static void gallery_opened(benchmark::State &state) {
    for (auto _ : state) {
        Ui ui;
        ui.add<GalleryPage>(true);
        ui.resize(1280, 720);
        RecordingCanvas canvas;
        ui.draw(canvas);
    }
}
BENCHMARK(gallery_opened)->Unit(benchmark::kMicrosecond);

BENCHMARK_MAIN();
