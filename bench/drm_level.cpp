// How fast a crowded level of Dere Zavazo runs on one core, with the display scanned, and whether a steady frame allocates
// anything. Recording draw lists does, but no more and more.
#include "base/files.h"
#include "base/folders.h"
#include "bench/level_speed.h"
#include "games/dreams/actors/dreams_game.h"
#include "tests/releases/releases.h"

namespace dreams {

namespace {

// A level with vegetables that walk to and fro around Zuvu's start.
struct Crowded : DreamsGame {
    Crowded(std::shared_ptr<const DreamsData> release, int crowd) : DreamsGame(std::move(release)), crowd(crowd) {}
    void HandleInfo(int maptile, int mapx, int mapy) override {
        constexpr int ZUVU = 1, BROCCOLASH = 41, ASPARAGUS = 45;
        DreamsGame::HandleInfo(maptile, mapx, mapy);
        if (maptile != ZUVU) return;
        for (int i = 0; i < crowd; ++i) {
            DreamsGame::HandleInfo(i % 2 ? BROCCOLASH : ASPARAGUS, mapx + 1 + i % 8, mapy);
            newobj->active = allways;
        }
    }
    const int crowd;
};

void level(benchmark::State &state) {
    const auto data = std::make_shared<DreamsData>();
    const MadeUpRelease &release = made_up_release("vadadir193");
    if (!data->load_game(ReleaseFiles(release.files), versions_of(&release.known)))
        return state.SkipWithError(data->error.c_str());
    data->costs = read_costs(join_path(program_data(), "dreams_costs.json"), "vadadir193");
    LevelSpeed speed(state);
    for (auto _ : state) {
        DosMachine vm;
        Crowded engine(data, int(state.range(0)));
        engine.vm = &vm;
        engine.play_level = 1;
        engine.godmode = true;
        engine.draw_capture = state.range(1);
        engine.prepare_machine();
        int shown = 0;
        engine._kl_frame = [&] {
            shown = 0;
            for (const objtype *ob = engine.player; ob; ob = ob->next) shown += ob->sprite != nullptr;
        };
        if (!speed.run(engine, shown)) return;
    }
    speed.report();
}
BENCHMARK(level)
    ->ArgNames({"vegetables", "lists"})
    ->Args({0, 0})
    ->Args({40, 0})
    ->Args({40, 1})
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace dreams

BENCHMARK_MAIN();
