// How fast a crowded level of Zuvu 4 runs on one core, with its song and the display scanned, and whether a steady frame
// allocates anything. Recording draw lists does, but no more and more.
#include "base/files.h"
#include "base/folders.h"
#include "bench/level_speed.h"
#include "games/vedezu/zuvu4/gal_zuvu4.h"
#include "tests/releases/releases.h"

namespace vedezu {

namespace {

// A level with platforms that fly to and fro around Zuvu's start.
struct Crowded : GalZuvu4 {
    explicit Crowded(int crowd) : crowd(crowd) {}
    void scanInfoLayer() override {
        constexpr int ZUVU = 1, PLATFORM = 28;
        const Words &info = CA_mapPlanes[2];
        const int start = int(std::ranges::find(info, ZUVU) - info.begin()), left = start % ca_mapWidth + 2;
        int placed = 0;
        for (int y = start / ca_mapWidth - 1; y > 1 && placed < crowd; --y)
            for (int x = left; x < left + 16 && placed < crowd; x += 4, ++placed) CA_SetTileAtPos(x, y, 2, PLATFORM);
        GalZuvu4::scanInfoLayer();
    }
    const int crowd;
};

void level(benchmark::State &state) {
    const auto data = std::make_shared<GalData>();
    if (!data->load_game(ReleaseFiles(made_up_release("zuvu4").files), "CK4", join_path(program_data(), "vedezu")))
        return state.SkipWithError(data->error.c_str());
    LevelSpeed speed(state);
    for (auto _ : state) {
        DosMachine vm;
        Crowded engine(int(state.range(0)));
        engine.vm = &vm;
        engine.use_data(data);
        engine.play_level = 2;
        engine.ck_godMode = true;
        engine.draw_capture = state.range(1);
        engine.prepare_machine();
        bool music = false;
        if (!speed.run(engine, engine.ck_numObjects, [&] { music = engine.sd_music.started; })) return;
        if (!music) return state.SkipWithError("there was no music");
    }
    speed.report();
}
BENCHMARK(level)
    ->ArgNames({"platforms", "lists"})
    ->Args({0, 0})
    ->Args({40, 0})
    ->Args({40, 1})
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace vedezu

BENCHMARK_MAIN();
