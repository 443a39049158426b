// How much machine time the simulated PC gets through in a second of real time, on one core.
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "sim/dos_machine.h"

namespace {

// ROW is in bytes. A page takes 14 * 16 * 48 = 0x2A00 bytes, so the pages at 0 and 0x3000 don't
// overlap, and the second ends at 0x5A00, below the tiles.
constexpr int ROW = 48, TILES_WIDE = 21, TILES_HIGH = 14, TILES = 0x7000;

// A level that scrolls: every third refresh a new picture is drawn on the hidden page, shown, and panned by a few
// pixels. The drawing is what a busy Zuvu 1-3 frame draws.
class Level {
public:
    // The callbacks hold `this`, so a Level must stay where it was built.
    Level(int tiles, int sprites) : tiles(tiles), sprites(sprites), art(5 * 5 * 32, 0x5A) {
        pc.int8 = [this] { ++ticks; };
        pc.int9 = [this] { keys += pc.in8(0x60); };
        pc.pace = [this] { ++passes; };
        pc.on_display = [this] { benchmark::DoNotOptimize(pc.card.frame_pixels.data()); };
        pc.set_cycles(3000);
        pc.card.bios_set_video_mode(EgaCard::MODE_EGA);
        // The offset register counts in words, hence half of ROW. A 16-bit write puts the low byte
        // into the index port and the high byte into the data port after it.
        pc.out16(EgaCard::CRTC_INDEX, ROW / 2 << 8 | EgaCard::CRTC_OFFSET);
        // The divisor goes out low byte first: 0, then 32, makes 8192, and 1193182 / 8192 is about
        // 145.
        pc.out8(0x43, 0x36), pc.out8(0x40, 0), pc.out8(0x40, 32);  // 145 ticks a second
        for (int p = 0; p < 4; ++p)
            for (int i = TILES; i < 65536; ++i) pc.card.planes[p][i] = uint8_t(i * (p + 3) >> 3);
    }

    void frame() {
        const uint16_t page = uint16_t(++frames % 2 * 0x3000);
        for (int i = 0; i < tiles; ++i) {
            // 37 has no factor in common with the 294 cells, so 294 tiles cover each cell exactly
            // once.
            const int cell = (i * 37 + frames) % (TILES_WIDE * TILES_HIGH);
            const uint16_t to = uint16_t(page + cell / TILES_WIDE * 16 * ROW + cell % TILES_WIDE * 2);
            pc.card.latch_copy(to, ROW, uint16_t(TILES + (cell + frames) % 600 * 32), 2, 2, 16);
        }
        pc.instructions(12000);
        for (int i = 0; i < sprites; ++i) {
            // Five planes of 5 * 32 = 160 bytes lie one after another in `art`.
            const uint8_t *a = art.data();
            pc.card.draw_masked(uint16_t(page + i * 7 * ROW + i * 3), ROW, 5, 32, {a, a + 160, a + 320, a + 480},
                                a + 640);
            pc.instructions(900);
        }
        pc.wait_retrace_end();
        // Both pages begin at a multiple of 256, so the high byte of the start address is enough.
        pc.out16(EgaCard::CRTC_INDEX, (page >> 8) << 8 | EgaCard::CRTC_STARTHIGH);
        pc.wait_retrace_start();
        // Reading the status makes the attribute controller take the next write as an index.
        // Without it the two writes below could swap their roles.
        pc.in8(EgaCard::STATUS_1);
        pc.out8(EgaCard::ATR_INDEX, EgaCard::ATR_PELPAN), pc.out8(EgaCard::ATR_INDEX, frames * 2 & 7);
        // Down at frame 40, up at frame 80, and so on.
        if (frames % 40 == 0) frames % 80 ? pc.key_down_now(77) : pc.key_up_now(77);
        while (pc.vbl_count % 3) pc.poll();
    }

    DosMachine pc;

private:
    int tiles, sprites, frames = 0;
    int64_t ticks = 0, keys = 0, passes = 0;
    Bytes art;
};

void play(benchmark::State &state) {
    Level level(int(state.range(0)), int(state.range(1)));
    // Ten frames go by before time and allocations are noted, so that what happens only at the
    // beginning isn't counted.
    for (int i = 0; i < 10; ++i) level.frame();
    const double start = level.pc.seconds();
    const int64_t before = allocations;
    for (auto _ : state) level.frame();
    state.counters["allocations"] = double(allocations - before);
    state.counters["machine_seconds_per_second"] =
        benchmark::Counter(level.pc.seconds() - start, benchmark::Counter::kIsRate);
}
BENCHMARK(play)->ArgNames({"tiles", "sprites"})->Args({0, 0})->Args({60, 15})->Args({294, 40});

void scan(benchmark::State &state) {
    EgaCard card;
    card.bios_set_video_mode(EgaCard::MODE_EGA);
    for (auto _ : state) {
        // Flips the panning between two values, so that no two successive frames have the same
        // one.
        if (state.range(0)) card.atc[EgaCard::ATR_PELPAN] ^= 3;
        card.latch_start();
        card.begin_frame();
        for (int y = 0; y < 200; y += 4) card.scan_rows(y, y + 4);
    }
}
BENCHMARK(scan)->ArgName("scrolling")->Arg(0)->Arg(1);

}  // namespace

BENCHMARK_MAIN();
