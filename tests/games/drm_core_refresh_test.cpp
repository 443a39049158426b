// The play screen of Dere Zavazo: animations, sprites and the time that a frame takes. What it draws is compared in
// tests/render/drm_frame_test.cpp.
#include "tests/support/drm_room.h"

namespace dreams {

// A moving cell holds in plane 2 the address of its animation, 4 bytes for each in the order in
// which they are first met. Tile 10 occurs twice and shares one entry, so cell 8 has the address
// of cell 5. In the cell where both layers move, the foreground's entry is the one named: first +
// 4 * 3.
TEST(DrmRefresh, CellsNameTheirAnimationByItsAddress) {
    for (const bool later : {false, true}) {
        DrmRoom room(later);
        auto &engine = room.engine;
        const int first = later ? 49262 : 49448;
        // The number in ANIM is added to a tile to get the next one: 10 becomes 11, and -1 leads
        // back to 10.
        for (const int tile : {10, 20, 30}) room.data->tinf(ANIM, tile, 1), room.data->tinf(ANIM, tile + 1, -1);
        // The foreground has a table of its own, so its tile 20 is another animation than the
        // background's tile 20.
        room.data->tinf(MANIM, 20, 1), room.data->tinf(MANIM, 21, -1);
        room.play([&] {
            engine.set_map_at(0, 5, 3, 10), engine.set_map_at(0, 6, 3, 20), engine.set_map_at(0, 7, 3, 30);
            engine.set_map_at(0, 8, 3, 10);
            engine.set_map_at(0, 9, 3, 30), room.tile(9, 3, 20);  // both move
            engine.RF_MarkTileGraphics();
            const int chains[] = {0, 1, 2, 0, 3};
            for (int i = 0; i < 5; ++i) EXPECT_EQ(engine.map_at(2, 5 + i, 3), first + 4 * chains[i]) << i;
            EXPECT_TRUE(engine.ca_graphChunkNeeded[STARTTILE16 + 31]) << "what it turns into";
            EXPECT_TRUE(engine.ca_graphChunkNeeded[STARTTILE16M + 21]);
        });
    }
}

TEST(DrmRefresh, MovesEveryCellOfACrowdAlsoBesideTheDosScreen) {
    DrmRoom room;
    auto &engine = room.engine;
    for (const auto &[tile, step] : {std::pair(10, 1), {11, -1}})
        room.data->tinf(ANIM, tile, step), room.data->tinf(SPEED, tile, 6);
    room.play([&] {
        // The whole background moves, so the number of moving cells is as large as the view
        // allows.
        std::ranges::fill(engine.mapsegs[0], uint16_t(10));
        engine.RF_MarkTileGraphics();
        // The wide view adds 4 columns on either side, and those cells must move in the captured
        // list as well: 31 columns by 16 rows.
        engine.draw_capture = true, engine.wide_tiles = 4;
        engine.RF_NewPosition(8 * TILEGLOBAL, 8 * TILEGLOBAL);
        engine.RF_Scroll(TILEGLOBAL, TILEGLOBAL);
        // Tiles show for 6 tics, so a call with 6 tics moves them on by exactly one step: 10, 11,
        // 10, 11.
        for (const int tile : {11, 10, 11}) {
            engine.tics = 6;
            engine.RFL_AnimateTiles();
            const auto list = engine._capture_draw_list();
            EXPECT_EQ(std::ranges::count(list->back, tile), 31 * 16);
        }
        EXPECT_EQ(engine.map_at(0, 5, 9), 10) << "the map itself stays as it was there";
    });
}

// Levels from the level maker may have more than any of the game's own.
TEST(DrmRefresh, MovesAllAnimationsOfAMapHoweverManyTheyAre) {
    constexpr int ANIMATIONS = 200;
    DrmRoom room;
    auto &engine = room.engine;
    const auto tile = [](int i) { return 100 + 2 * i; };
    // The cells stand in rows of 20 from column 2, row 2, so no two share a place: number 25 is at
    // 7, 3 and holds tile 150.
    const auto cell = [](int i) { return std::pair(2 + i % 20, 2 + i / 20); };
    for (int i = 0; i < ANIMATIONS; ++i)
        for (const int step : {1, -1}) {
            // The second tile of a pair follows the first and leads back: 150 has the step 1 and
            // 151 the step -1.
            const int number = tile(i) + (step < 0);
            room.data->tinf(ANIM, number, step), room.data->tinf(SPEED, number, 6);
        }
    room.play([&] {
        for (int i = 0; i < ANIMATIONS; ++i) engine.set_map_at(0, cell(i).first, cell(i).second, tile(i));
        engine.RF_MarkTileGraphics();
        engine.RF_NewPosition(0, 0);
        engine.tics = 6;
        engine.RFL_AnimateTiles();
        for (int i = 0; i < ANIMATIONS; ++i) EXPECT_EQ(engine.map_at(0, cell(i).first, cell(i).second), tile(i) + 1);
    });
}

// The last tile steps back to the first: with 21 tiles, 120 has -20 and leads to 100. One tile
// more, and the search for the way back gives up and ends the game.
TEST(DrmRefresh, AnimationsComeBackWithinTwentyOneTiles) {
    for (const int length : {21, 22}) {
        DrmRoom room;
        for (int i = 0; i < length; ++i) room.data->tinf(ANIM, 100 + i, i < length - 1 ? 1 : 1 - length);
        room.play([&] { room.engine.set_map_at(0, 5, 3, 100), room.engine.RF_MarkTileGraphics(); },
                  length == 21 ? "" : "MarkTileGraphics: Unending animation!");
    }
}

// A level from elsewhere may say anything.
TEST(DrmRefresh, TilesWithoutATimeOrOfNoKindDoNoHarm) {
    DrmRoom room;
    auto &engine = room.engine;
    room.data->tinf(ANIM, 10, 1), room.data->tinf(ANIM, 11, -1);  // each shows for 0 tics
    room.play([&] {
        // The other two cells hold numbers far beyond the tiles of the game, one in the background
        // and one in the foreground.
        engine.set_map_at(0, 5, 5, 10), engine.set_map_at(0, 6, 5, 65535), room.tile(7, 5, 40000);
        engine.RF_MarkTileGraphics();
        engine.RF_NewPosition(0, 0);
        engine.tics = 2;
        // With a time of 0 the catching up could go on for ever. The call has to return, and the
        // cell has moved on to 11.
        engine.RFL_AnimateTiles();
        EXPECT_EQ(engine.map_at(0, 5, 5), 11);
    });
}

// A sprite that moves or goes must be erased only on pages where it was drawn. Its updatecount
// says how many pages still lack it, and the test sets it by hand instead of drawing: 1 means that
// screenpage has it, 0 that both have it.
TEST(DrmRefresh, PagesForgetASpriteWhereTheyHaveIt) {
    DrmRoom room;
    auto &engine = room.engine;
    spritelisttype *sprite = nullptr;
    const auto erased = [&](int page) { return int(engine.eraselist[size_t(page)].size()); };
    room.play([&] {
        engine.RF_PlaceSprite(sprite, 1000, 1000, DOORSPR, 1);
        engine.RF_PlaceSprite(sprite, 1100, 1000, DOORSPR, 1);
        EXPECT_EQ(erased(0) + erased(1), 0) << "nobody has drawn it yet";
        sprite->updatecount = 1;
        engine.RF_PlaceSprite(sprite, 1200, 1000, DOORSPR, 1);
        EXPECT_EQ(erased(engine.screenpage), 1);
        EXPECT_EQ(erased(engine.otherpage), 0);
        sprite->updatecount = 0;
        // Removing the sprite sets the caller's pointer to null, so its slot and generation are
        // noted before.
        const spritelisttype *const slot = sprite;
        const uint32_t generation = sprite->gen;
        engine.RF_RemoveSprite(sprite);
        EXPECT_EQ(erased(engine.screenpage), 2);
        EXPECT_EQ(erased(engine.otherpage), 1);
        EXPECT_EQ(sprite, nullptr);
        engine.RF_PlaceSprite(sprite, 1000, 1000, DOORSPR, 2);
        EXPECT_EQ(sprite, slot);
        // The slot is used again for the next sprite, so the address alone can't tell the two
        // apart; the generation can.
        EXPECT_NE(sprite->gen, generation) << "somebody else";
    });
}

// Too short a frame waits until 2 tics have passed, and too long a one counts as 6. After 10 tics
// the clock is set back by 4, from 1010 to 1006, so that the next frame isn't charged for them.
TEST(DrmRefresh, AFrameTakesTwoToSixTics) {
    const struct {
        uint32_t since;
        int tics;
        uint32_t taken_back;
    } cases[] = {{0, 2, 0}, {1, 2, 0}, {4, 4, 0}, {10, 6, 4}};
    for (const auto &c : cases) {
        DrmRoom room;
        auto &engine = room.engine;
        // The timer interrupt has to move the clock, or the wait for the second tic wouldn't end.
        room.vm.int8 = [&] { engine.SD_SetTimeCount(engine.SD_GetTimeCount() + 1); };
        room.play([&] {
            engine.SD_SetTimeCount(1000 + c.since);
            engine.lasttimecount = 1000;
            engine.RFL_CalcTics();
            EXPECT_EQ(engine.tics, c.tics);
            EXPECT_EQ(engine.SD_GetTimeCount(), std::max(1000 + c.since, 1002u) - c.taken_back);
        });
    }
}

}  // namespace dreams
