// A frame of Zuvu 4-6 can be made in two ways: by the engine, which draws only what changed, and from its draw list. The
// pictures must be the same to the last pixel.
#include <random>

#include "games/engines.h"
#include "games/vedezu/data/gal_pictures.h"
#include "tests/releases/releases.h"
#include "tests/render/played_frames.h"
#include "tests/support/gal_game.h"
#include "tests/support/gal_room.h"

namespace vedezu {

// Checks the card's picture against the one composed from the draw list in three settings: a room
// of random tiles and sprites, the maps of three made-up games, and levels played by random keys.
// The first two refresh the view themselves and read the newest list right after it, while the
// third leaves this to play_and_compare. In the first two the test's code runs inside the engine's
// own run, as a callback, so the machine is set up by then and a failed assertion ends the
// callback only.
TEST(GalFrame, IsTheSameFromTheCardAndFromTheDrawList) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    std::minstd_rand random(4);
    const auto below = [&](int end) { return int(random() % unsigned(end)); };

    // Tiles 10 to 12 of both layers are an animation, tiles from 50 on stand before sprites.
    for (const int table : {1, 6})
        for (const auto &[tile, step] : {std::pair(10, 1), {11, 1}, {12, -2}})
            room.data->tileinfo[size_t(table * RoomData::TILES + tile)] = uint8_t(step);
    // tileinfo is one flat array of tables with RoomData::TILES bytes each, so tile 11 of table 8
    // lies at 8 * TILES + 11. As these are bytes, the step of -2 above is stored as 254.
    for (const int table : {0, 8})
        for (int tile = 10; tile < 13; ++tile) room.data->tileinfo[size_t(table * RoomData::TILES + tile)] = 7;
    for (int tile = 50; tile < RoomData::TILES; ++tile) room.data->edges(tile, 0, 0, 0, 0, 128);
    for (size_t i = 0; i < room.data->sprite_table.size(); ++i) {
        SpriteInfo &sprite = room.data->sprite_table[i];
        // Widths run from 1 to 5 and heights from 3 to 42, each with a period of its own. Sprite
        // 70 is 1 wide and 33 high, has its origin at 10, -70 and gets shifts 2.
        sprite.width = uint16_t(1 + i % 5), sprite.height = uint16_t(3 + i % 40);
        sprite.originX = int16_t(i * 3 % 200), sprite.originY = int16_t(-int(i % 100));
        sprite.shifts = uint16_t(1 << i % 3);
    }
    const GalPictures pictures(room.data);

    room.play([&] {
        for (int i = 0; i < RoomData::WIDTH * RoomData::HEIGHT; ++i) {
            const int x = i % RoomData::WIDTH, y = i / RoomData::WIDTH;
            // One cell in four is surely animated in the background; in front two in three are
            // empty and at least one in 24 is animated.
            engine.CA_SetTileAtPos(x, y, 0, below(4) ? below(RoomData::TILES) : 10 + below(3));
            engine.CA_SetTileAtPos(x, y, 1, below(3) ? 0 : below(8) ? below(RoomData::TILES) : 10 + below(3));
        }
        engine.draw_capture = true;
        engine.RF_MarkTileGraphics();
        engine.RF_Reposition(10 * 256, 8 * 256);

        std::array<RF_SpriteDrawEntry *, 50> sprites{};
        int differ = 0, shown = 0;
        for (int frame = 0; frame < 120; ++frame) {
            for (int i = below(20); i > 0; --i) {
                // A reference, so that the entry returned below lands in the same slot and is
                // handed in again when that slot is next drawn.
                RF_SpriteDrawEntry *&sprite = sprites[size_t(below(int(sprites.size())))];
                // At 16 units to a pixel, sprites start up to 20 pixels outside the left and top
                // edges and reach past the right and bottom ones.
                const int x = engine.rf_scrollXUnit + below(360 * 16) - 320,
                          y = engine.rf_scrollYUnit + below(3700) - 320;
                // One call in eight passes chunk 0 instead of a sprite, and one in nine sets the
                // flag.
                sprite = engine.RF_AddSpriteDraw(sprite, x, y, below(8) ? 1 + below(RoomData::SPRITES) : 0,
                                                 below(9) == 0, below(4));
            }
            // Changes the map while it is on view. The last two arguments start at 8 and 6, near
            // tile 10, 8 where the view begins, so early changes tend to fall into the picture.
            if (frame % 5 == 0) engine.RF_ReplaceTile(below(RoomData::TILES), below(2), 8 + below(30), 6 + below(20));
            if (frame % 40 == 39)
                engine.RF_Reposition(below(50 * 256), below(30 * 256));
            else
                engine.RF_SmoothScroll(below(400) - 200, below(400) - 200);
            engine.RF_Refresh();

            const auto *const list = static_cast<const ScrollList *>(engine.lists.newest());
            ASSERT_TRUE(list);
            // The card takes over a new start address only at certain moments; doing it here makes
            // compose show the page just refreshed rather than the one before.
            room.vm.card.latch_start();
            const Bytes card = room.vm.card.compose(), made = compose_list(*list, pictures);
            // Can reach 1 at most, as the assertion below ends the run at the first difference.
            differ += card != made;
            shown += int(std::ranges::count_if(card, [](uint8_t colour) { return colour != 0; }));
            ASSERT_EQ(differ, 0) << "frame " << frame << ", pixel "
                                 << std::ranges::mismatch(card, made).in1 - card.begin();
        }
        // That is on average more than half of the 64000 pixels over all 120 frames, so a run that
        // stopped early fails here too.
        EXPECT_GT(shown, 120 * 32000) << "there was something to see";
    });
}

// Lets the engine's run set up everything, but puts the test in the place of the game's main, then
// goes through the maps that the data has.
template <class Engine>
static void show_every_map(int episode) {
    const std::shared_ptr<const GalData> data = made_up_data(episode);
    const GalPictures pictures(data);
    // Declared inside the function, so that it can derive from whichever engine the template is
    // given; look is filled in later, before run calls main.
    struct Viewer : Engine {
        std::function<void()> look;
        void main() override { look(); }
        void shut_down() override {}
    } engine;
    DosMachine vm;
    vm.int8 = [&] { engine.SD_SetTimeCount(engine.SD_GetTimeCount() + 1); };
    engine.vm = &vm;
    engine.use_data(data);
    engine.prepare_machine();
    engine.look = [&] {
        engine.draw_capture = true;
        // The game's own main is replaced, so its managers have to be started here before a map
        // can be cached.
        engine.MM_Startup(), engine.CA_Startup(), engine.VL_Startup(), engine.RF_Startup();
        for (int map = 0; map < GalData::NUM_MAPS; ++map) {
            if (!data->has_map(map)) continue;
            engine.CA_CacheMap(map);
            engine.RF_NewMap();
            // Old marks go first, then the tiles of the new map are marked and loaded, all before
            // the first refresh needs their graphics.
            engine.CA_ClearMarks();
            engine.RF_MarkTileGraphics();
            engine.CA_CacheMarks("");
            engine.RF_Reposition(0, 0);
            // The steps add up to 0, 200 and 400 units in both directions, so the view is seen at
            // a tile's corner, 12.5 pixels off it and 25 pixels off it.
            for (const int step : {0, 200, 200}) {
                engine.RF_SmoothScroll(step, step);
                engine.RF_Refresh();
                const auto *const list = static_cast<const ScrollList *>(engine.lists.newest());
                ASSERT_TRUE(list);
                vm.card.latch_start();
                EXPECT_EQ(vm.card.compose(), compose_list(*list, pictures)) << episode << ", map " << map;
            }
        }
        // A tile missing from both pictures would leave them equal, so missing graphics are asked
        // for separately.
        EXPECT_TRUE(engine.ca_missingChunks.empty());
    };
    engine.run();
    // An engine that gave up with an error would otherwise pass, with its maps unseen.
    EXPECT_EQ(engine.quit_message, "");
}

TEST(GalFrame, ShowsEveryMapOfTheMadeUpGames) {
    show_every_map<GalZuvu4>(4);
    show_every_map<GalZuvu5>(5);
    show_every_map<GalZuvu6>(6);
}

TEST(GalFrame, IsTheSameWhilePlayed) {
    auto data = std::make_shared<GalData>();
    ASSERT_TRUE(data->load_game(ReleaseFiles(made_up_release("zuvu4").files), "CK4", source_path("data/vedezu")));
    data->needs = release_needs("zuvu4", "");
    const GalPictures pictures(data);
    int listed = 0, overlaid = 0;
    for (const int level : {0, 1, 2}) {
        // Outlives the engine of the same round, as it is declared first.
        DosMachine vm;
        const std::unique_ptr<GameEngine> engine = make_engine(data, vm);
        engine->play_level = level;
        const PlayedFrames frames = play_and_compare(*engine, vm, pictures, unsigned(level) + 7);
        EXPECT_EQ(frames.wrong, 0) << "level " << level;
        listed += frames.listed, overlaid += frames.overlaid;
    }
    // The three levels together must give enough compared frames for a count of no wrong ones to
    // mean something.
    EXPECT_GT(listed, 100);
    EXPECT_GT(overlaid, 10) << "the status window";
}

}  // namespace vedezu
