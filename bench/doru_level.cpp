// How fast a crowded level of Zuvu 1-3 runs on one core, with the display scanned but no draw list recorded, and
// whether a steady frame allocates anything.
#include "bench/level_speed.h"
#include "games/doruvidez/doru_zuvu1.h"
#include "games/doruvidez/doru_zuvu2.h"
#include "games/doruvidez/doru_zuvu3.h"
#include "tests/releases/packers.h"
#include "tests/releases/releases.h"

namespace doru {

namespace {

// Level 1 with a creature in every free cell around Zuvu's start.
Bytes crowded_level(const DoruData &data, int creatures) {
    const std::string name = DoruData::level_name(1, data.ext);
    Bytes level = data.rlew_expand(data._read(name), name);
    const int width = word_at(level, 0), height = word_at(level, 2);
    // The tiles begin at byte 32, and the info plane follows after as many bytes as the word at 14
    // says. Both have two bytes a cell, hence the * 2 below.
    uint8_t *tiles = &level[32], *info = &level[32 + word_at(level, 14)];
    int start = 0;
    while (start < width * height && info[start * 2] != 255) ++start;
    int placed = 0;
    for (int cell = 0; cell < width * height && placed < creatures; ++cell) {
        // Fewer than 12 columns to either side, from row 3 down to the row of the start, not below
        // it.
        const bool near =
            std::abs(cell % width - start % width) < 12 && cell / width > 2 && cell / width <= start / width;
        // Free means the same tile as at the start and nothing in the info plane yet.
        const bool free = std::equal(tiles + cell * 2, tiles + cell * 2 + 2, tiles + start * 2) && info[cell * 2] == 0;
        // Goes through the values 1 to 5 in turn: the sixth creature gets 1 again. With too few
        // free cells, fewer creatures are placed than asked for.
        if (near && free) info[cell * 2] = uint8_t(1 + placed++ % 5);
    }
    // Packed again, because it takes the place of a packed file of the release.
    return pack_rlew(level);
}

template <class Engine>
void level(benchmark::State &state) {
    LevelSpeed speed(state);
    for (auto _ : state) {
        DosMachine vm;
        Engine engine;
        const std::string number = std::to_string(engine.episode);
        engine.vm = &vm;
        const auto data = std::make_shared<DoruData>();
        if (!data->load_game(ReleaseFiles(made_up_release("zuvu" + number).files), "CK" + number))
            return state.SkipWithError(data->error.c_str());
        data->override_file("LEVEL01.CK" + number, crowded_level(*data, int(state.range(0))));
        engine.data = data;
        engine.play_level = 1;
        engine.cheat_god = true;
        engine.prepare_machine();
        // Left and right take turns every 2 seconds. This needs an even START: t % 4 is then 0 at
        // every other step, while with an odd one it would not be 0 at all and only left would be
        // pressed.
        for (int t = LevelSpeed::START; t < LevelSpeed::START + LevelSpeed::SECONDS; t += 2)
            vm.add_key(t, t % 4 ? DoruLib::KEY_LEFT : DoruLib::KEY_RIGHT, 1.9);
        if (!speed.run(engine, engine.numobj)) return;
    }
    speed.report();
}
// The run without creatures shows what the level itself costs, to compare with the one with 60.
BENCHMARK(level<DoruZuvu1>)->ArgName("creatures")->Arg(0)->Arg(60)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(level<DoruZuvu2>)->ArgName("creatures")->Arg(60)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(level<DoruZuvu3>)->ArgName("creatures")->Arg(60)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace doru

BENCHMARK_MAIN();
