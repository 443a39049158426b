// What a picture costs from its first call to the display, and the AdLib chip's second of sound.
#include <benchmark/benchmark.h>

#include "base/folders.h"
#include "platform/sound.h"
#include "platform/window.h"

static Window &window() {
    static Window shown;
    // A width of 0 means not open yet, so a failed opening is tried again at the next call. A
    // driver that the environment names is kept.
    if (shown.w() == 0) {
        if (environment("SDL_VIDEODRIVER").empty()) set_environment("SDL_VIDEODRIVER", "offscreen");
        std::string error;
        if (!shown.open("Drawing", 1280, 720, false, &error)) std::fprintf(stderr, "%s\n", error.c_str());
    }
    return shown;
}

static void first_picture(benchmark::State &state) {
    for (auto _ : state) {
        // A new window in each pass, so that its opening is part of the time.
        Window fresh;
        fresh.open("First picture", 1280, 720);
        fresh.canvas().fill_rect(fresh.area(), WHITE);
        fresh.present();
    }
}
BENCHMARK(first_picture)->Unit(benchmark::kMillisecond);

static void palette_picture(benchmark::State &state) {
    Texture indices(320, 200, Texture::R8), palette(16, 1, Texture::RGBA8);
    // Every pixel holds 5, which lies within the palette's 16 entries.
    const Bytes content(320 * 200, 5);
    for (auto _ : state) {
        // The upload is inside the loop on purpose: a new picture's content is part of its cost.
        indices.update(content);
        window().canvas().indexed(indices, palette, window().area(), {0, 0, 320, 200});
        window().present();
    }
}
BENCHMARK(palette_picture)->Unit(benchmark::kMillisecond);

static void two_thousand_tiles(benchmark::State &state) {
    std::vector<TexturePtr> tiles;
    for (int i = 0; i < 500; ++i) tiles.push_back(std::make_shared<Texture>(16, 16, Texture::RG8));
    for (auto _ : state) {
        // 50 tiles a row and 40 rows: 50 * 25 = 1250 and 40 * 18 = 720, so all fit in 1280x720.
        // Neighbours have different textures, and each texture is drawn four times.
        for (int i = 0; i < 2000; ++i)
            window().canvas().picture(*tiles[size_t(i) % 500], Rect{float(i % 50) * 25, float(i / 50) * 18, 25, 18});
        window().present();
    }
}
BENCHMARK(two_thousand_tiles)->Unit(benchmark::kMillisecond);

// One pass makes one second of sound, so 20 ms would mean 2% of a core. DoNotOptimize keeps the
// samples from being dropped as unused.
static void chip_second(benchmark::State &state) {
    const auto chip = make_opl_chip();
    for (auto _ : state)
        for (int i = 0; i < SOUND_RATE; ++i) benchmark::DoNotOptimize(chip->sample());
}
BENCHMARK(chip_second)->Unit(benchmark::kMillisecond);
BENCHMARK_MAIN();
