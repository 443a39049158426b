// How long the level maker takes to open a game, whose levels teach it what it offers, and to draw a level as large as can be
// at 1920 x 1080, until the GPU has it.
#include <benchmark/benchmark.h>

#include "bench/made_up_disk.h"
#include "maker/maker_model.h"
#include "platform/recording_canvas.h"
#include "platform/ui/ui.h"
#include "shell/maker/maker_view.h"

// The same model opens the game again in each iteration, so from the second one on the time
// includes replacing what was open. The counters describe the last opening.
static void open_found(benchmark::State &state, const FoundGame &found) {
    MakerModel model;
    for (auto _ : state)
        if (!model.open(found)) return state.SkipWithError(model.error.c_str());
    state.counters["levels"] = double(model.slot_choices().size());
    state.counters["learned"] = double(model.kit->objects.size());
}

static void open_game(benchmark::State &state, const char *id) { open_found(state, made_up_game(id)); }
BENCHMARK_CAPTURE(open_game, zuvu1, "zuvu1")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(open_game, zuvu4, "zuvu4")->Unit(benchmark::kMillisecond);

// As large as the game allows, with the landscape of one of its own levels again and again.
static ZuvuLevel large_level(const ZuvuLevel &from) {
    // The loops below wrap around the source: with a level 40 cells wide, column 100 takes its
    // words from column 20. All planes are copied, so things and markers repeat along with the
    // landscape.
    ZuvuLevel large = ZuvuLevel::create(GameFamily::VEDEZU, 512, 63, "Large");
    for (int plane = 0; plane < large.plane_count(); ++plane)
        for (int y = 0; y < large.height; ++y)
            for (int x = 0; x < large.width; ++x)
                large.set_word(plane, x, y, from.get_word(plane, x % from.width, y % from.height));
    return large;
}

// If opening, reading or writing fails, the game comes back without the large levels; the counter
// `levels` helps to notice that.
static FoundGame game_of_large_levels() {
    constexpr int LEVELS = 20;
    FoundGame found = made_up_game("zuvu4");
    MakerModel model;
    if (!model.open(found, false)) return found;
    TedMaps maps(GameFamily::VEDEZU);
    if (!maps.read(model.contents->level_files())) return found;
    const std::vector<LevelSlot> own = model.slot_choices();
    for (int number = 1; number <= LEVELS; ++number) {
        // Slots 1 to 20 are filled, and the game's own levels take turns as the source. With three
        // of them, number 1 uses own[1], 2 uses own[2] and 3 uses own[0]. The list mustn't be
        // empty.
        maps.maps[size_t(number)] = large_level(*model.original(own[size_t(number) % own.size()].number));
    }
    if (const auto files = maps.write()) found.maker_maphead = files->maphead, found.maker_gamemaps = files->gamemaps;
    return found;
}
static void twenty_large_levels(benchmark::State &state) { open_found(state, game_of_large_levels()); }
BENCHMARK(twenty_large_levels)->Unit(benchmark::kMillisecond);

// ---- Drawing

struct Editor {
    Editor() {
        model.open(made_up_game("zuvu4"));
        model.remix(2);
        // A copy, because the next line replaces the level that it is taken from, and its number
        // is needed after that.
        const ZuvuLevel own = *model.level;
        model.level = large_level(own);
        model.level->number = own.number;
        tiles.use(model.parts.get());
        ui.resize(1920, 1080);
        open();
    }
    // `view` points into the tree of `ui` and is set anew here, after the root was cleared. Don't
    // keep a copy of the pointer across a call.
    void open() {
        ui.root.clear();
        ui.frame(0);
        view = &ui.add<MakerView>(model, tiles);
        ui.layout();
    }
    void draw() {
        canvas.clear();
        ui.draw(canvas);
    }
    // The order of the members matters: they are destroyed from the last to the first, so `ui` and
    // the view in it go before the tiles and the model that the view was given.
    MakerModel model;
    MakerTiles tiles;
    Ui ui;
    MakerView *view = nullptr;
    RecordingCanvas canvas{1920, 1080};
};

static void pan(benchmark::State &state) {
    Editor page;
    // The argument is in quarters: 1, 4 and 8 give a zoom of 0.25, 1 and 2.
    page.view->set_zoom(float(state.range(0)) / 4);
    int by = 1;
    for (auto _ : state) {
        // The cursor turns round at the first and the last column, so each iteration really moves
        // it by one cell.
        if (page.view->cursor.x == 0) by = 1;
        if (page.view->cursor.x == page.model.level->width - 1) by = -1;
        page.view->move_cursor({by, 0});
        page.draw();
    }
}
BENCHMARK(pan)->Arg(1)->Arg(4)->Arg(8)->ArgName("quarters")->Unit(benchmark::kMicrosecond);

static void zoom(benchmark::State &state) {
    Editor page;
    page.view->set_cursor({256, 30});
    size_t step = 0;
    for (auto _ : state) {
        // The step is raised first, so the round begins with the second zoom and comes back to the
        // first at its end.
        page.view->set_zoom(MakerView::ZOOMS[++step % std::size(MakerView::ZOOMS)]);
        page.draw();
    }
}
BENCHMARK(zoom)->Unit(benchmark::kMicrosecond);

static void whole_level_at_first(benchmark::State &state) {
    Editor page;
    for (auto _ : state) {
        // Handing over the tiles again and building a new view stay outside the measured time;
        // only the first drawing counts.
        state.PauseTiming();
        page.tiles.use(page.model.parts.get());
        page.open();
        page.view->zoom_whole();
        state.ResumeTiming();
        page.draw();
    }
}
BENCHMARK(whole_level_at_first)->Unit(benchmark::kMicrosecond);

static void edit_in_whole_level(benchmark::State &state) {
    Editor page;
    page.view->zoom_whole();
    const int tile = page.model.tile_defaults.fill;
    for (auto _ : state) {
        // Swaps between the fill tile and 0, so that each iteration has something to change.
        // Placing the same tile again would leave the level as it is.
        page.view->part = {1, page.view->part.value == tile ? 0 : tile};
        page.view->act_at({256, 30});
        page.view->act_end();
        page.ui.frame(0.016);
        page.draw();
    }
}
BENCHMARK(edit_in_whole_level)->Unit(benchmark::kMicrosecond);

// The largest edit that there is: ground from corner to corner, and back.
static void fill_and_undo(benchmark::State &state) {
    Editor page;
    MakerModel &model = page.model;
    int ground = 0;
    while (model.entry(ground) && !model.entry(ground, KitEntry::TERRAIN)) ++ground;
    // The search above ends at the first terrain entry or behind the last entry; only in the
    // second case is there nothing here.
    if (!model.entry(ground)) return state.SkipWithError("there is no ground");
    for (auto _ : state) {
        model.fill_terrain(ground, {0, 0}, {model.level->width, model.level->height});
        model.undo();
        // Emptied each time, so that the list doesn't carry over from one iteration to the next.
        model.recent.clear();
    }
}
BENCHMARK(fill_and_undo)->Unit(benchmark::kMillisecond);

// What the editor suggests after a change: here for each of a box full of locked doors, whose key is there already.
static void advice_for_many_locks(benchmark::State &state) {
    constexpr int FIRST_DOOR = 2, FIRST_KEYCARD = 18;  // uses of tiles
    MakerModel model;
    if (!model.open(made_up_game("zuvu1")) || !model.new_level()) return state.SkipWithError(model.error.c_str());
    // Gives the first tile with this use. If there is none, the result is the tile count, which is
    // no valid tile.
    const auto tile_for = [&](int use) {
        int tile = 0;
        while (tile < model.contents->tile_count(0) && model.parts->props(tile).use != use) ++tile;
        return tile;
    };
    // Placed once, before the loop: the undo in each iteration takes back only the doors.
    model.fill_rect(0, {2, 2}, {2, 2}, tile_for(FIRST_KEYCARD));
    for (auto _ : state) {
        model.fill_rect(0, {3, 3}, {model.level->width - 4, model.level->height - 4}, tile_for(FIRST_DOOR));
        benchmark::DoNotOptimize(model.next_step());
        model.undo();
        model.next_step();  // it sees that the locks are gone
    }
}
BENCHMARK(advice_for_many_locks)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
