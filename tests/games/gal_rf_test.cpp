// The refresh of Zuvu 4-6: where the view may go, animated tiles, the table of sprites, and how long a frame is.
#include "tests/support/gal_room.h"

namespace vedezu {

// Checks which scroll positions the refresh accepts, how dirty marks, animated tiles and sprites
// change between frames, and how many tics a frame gets. Tables in room.data are altered before
// play(); RF_MarkTileGraphics() then makes timers for the moving tiles it finds in the map.
// RFL_AnimateTiles() steps these by the current sprite sync, and RF_Refresh() draws what was
// placed. RF_Reposition() jumps, while RF_SmoothScroll() goes on from where the view stands.
static constexpr int TILE = 256;

TEST(GalView, NeverShowsWhatABlockHides) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        // The planes must fit width times height before RF_NewMap() starts on the map.
        const auto new_map = [&](int width) {
            engine.ca_mapWidth = width;
            for (Words &plane : engine.CA_mapPlanes) plane.assign(size_t(width * engine.ca_mapHeight), 0);
            engine.RF_NewMap();
        };
        new_map(100);
        engine.RF_SetScrollBlock(40, 0, false);
        const struct {
            int asked, given;
        } cases[] = {{30 * TILE, 41 * TILE},  // the block lies in the view's first half: go on behind it
                     {25 * TILE, 20 * TILE},  // in the second: end before it
                     {0, 2 * TILE},          {50 * TILE + 77, 50 * TILE + 77}, {99 * TILE, 78 * TILE}, {-9, 2 * TILE}};
        // The view is 20 tiles wide, and two tiles at each edge of the map stay hidden. Before the
        // block it can start at 40 - 20 = 20 at most, and in 100 columns the last place is 100 - 2
        // - 20 = 78.
        for (const auto &c : cases) {
            engine.RF_Reposition(c.asked, 0);
            EXPECT_EQ(engine.rf_scrollXUnit, c.given) << c.asked;
            EXPECT_EQ(engine.rf_scrollYUnit, 2 * TILE);
        }
        const struct {
            int from, by, to;
        } moves[] = {{19 * TILE + 250, 10, 20 * TILE},
                     {19 * TILE + 240, 10, 19 * TILE + 250},
                     {41 * TILE + 5, -9, 41 * TILE},
                     {50 * TILE, 600, 52 * TILE + 88}};
        // A scroll that would uncover the block is cut at its edge: 250 + 10 units would be 4 too
        // far and ends at 20 tiles. One step may cross more than a tile, as 600 = 2 * 256 + 88.
        for (const auto &c : moves) {
            engine.RF_Reposition(c.from, 0);
            engine.RF_SmoothScroll(c.by, 0);
            EXPECT_EQ(engine.rf_scrollXUnit, c.to) << c.from;
        }
        // The view and both borders need 24 columns, so these maps cannot keep to both sides. The
        // view stays near the left edge, and drawing has to cope with columns that the map lacks.
        for (const int width : {23, 18, 5}) {  // smaller than the view: it is drawn all the same
            new_map(width);
            engine.RF_Reposition(300, 300);
            EXPECT_LT(engine.rf_scrollXUnit, 3 * TILE);
            engine.RF_Refresh();
        }
        for (int i = 0; i < 9; ++i) engine.RF_SetScrollBlock(i, i, true);
        EXPECT_EQ(engine.rf_vertScrollBlocks.size(), 6u);
    });
}

// Dirty marks belong to places on the screen, so they move against the scroll, together with the
// picture. A column that comes into view is marked 1.
TEST(GalView, TurnsItsDirtyBlocksAsItScrolls) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        engine.RF_Reposition(5 * TILE, 5 * TILE);
        engine.rf_dirtyBlocks.fill(0);
        engine.RFL_MarkBlockDirty(20, 5, 3);
        engine.RF_SmoothScroll(TILE, 0);
        EXPECT_EQ(engine.RFL_IsBlockDirty(19, 5), 3);
        EXPECT_EQ(engine.RFL_IsBlockDirty(20, 5), 1);
        engine.RF_SmoothScroll(-TILE, -TILE);
        EXPECT_EQ(engine.RFL_IsBlockDirty(20, 6), 3);
        EXPECT_EQ(engine.RFL_IsBlockDirty(0, 9), 1);
        // Column 20 is the last one. The mark that stood there has gone out on the right, and
        // asking beyond the edge gives 0.
        EXPECT_EQ(engine.RFL_IsBlockDirty(21, 6), 0);
    });
}

TEST(GalAnimation, HasOneTimerForAllItsCells) {
    GalRoom<GalZuvu6> room;
    auto &engine = room.engine;
    // Tables of TILES bytes follow each other: background times in 0 and steps in 1, foreground
    // steps in 6 and times in 8. A step of -1 is stored as 255.
    const auto animate = [&](int table, int tile, int step, int time) {
        room.data->tileinfo[size_t(table * RoomData::TILES + tile)] = uint8_t(step);
        room.data->tileinfo[size_t((table == 1 ? 0 : 8) * RoomData::TILES + tile)] = uint8_t(time);
    };
    animate(1, 10, 1, 8), animate(1, 11, -1, 4);  // background 10, 11, 10 ...
    animate(6, 20, 1, 6), animate(6, 21, -1, 6);  // foreground 20, 21, 20 ...
    animate(6, 30, 1, 1), animate(6, 31, -1, 0);  // runs into tiles without a time
    room.play([&] {
        const auto back = [&](int x, int y) { return engine.CA_TileAtPos(x, y, 0); };
        for (const int x : {5, 6, 50}) engine.CA_SetTileAtPos(x, 5, 0, 10);
        engine.CA_SetTileAtPos(8, 5, 0, 11);
        engine.CA_SetTileAtPos(9, 5, 1, 20);
        engine.RF_MarkTileGraphics();
        // A timer belongs to the tile that a cell starts with, not to the cell: five moving cells
        // with 10, 11 or 20 need three.
        ASSERT_EQ(engine.rf_animTileTimers.size(), 3u);
        // The info word is 57344 plus 4 for each timer before it. Column 7 has no moving tile and
        // stays 0.
        const int infos[] = {57344, 57344, 0, 57348, 57352};
        for (int i = 0; i < 5; ++i) EXPECT_EQ(engine.CA_TileAtPos(5 + i, 5, 2), infos[i]);
        // No timer at all, a word between two timers, a fourth timer where there are three, and
        // one before the first.
        for (const int info : {0, 57345, 57356, 57340})
            EXPECT_EQ(engine.RFL_ConvertAnimTileTimer16BitOffsetToIndex(info), -1) << info;

        engine.RF_Reposition(2 * TILE, 2 * TILE);
        engine.rf_animTileTimers[2].tileWithSound = 0x8000 + 21, engine.rf_animTileTimers[2].sound = 59;
        engine.sd_soundMode = engine.sdm_PC;
        std::set<int> &heard = engine.sd_silent;  // what was asked for: the room has no sounds
        // Tile 10 lasts 8 tics and 11 lasts 4. After 5 tics the timer of column 8 has run out and
        // switches, while that of column 5 has 3 left and switches in the next call.
        engine.SD_SetSpriteSync(5);
        engine.RFL_AnimateTiles();
        EXPECT_EQ(back(5, 5), 10);
        EXPECT_EQ(back(8, 5), 10);
        engine.RFL_AnimateTiles();
        EXPECT_EQ(back(5, 5), 11);
        EXPECT_EQ(back(50, 5), 10) << "out of sight";
        EXPECT_EQ(room.tile(9, 5), 21);
        EXPECT_EQ(heard, std::set{59});
        heard.clear();
        engine.RF_ReplaceTile(0, 1, 9, 5);
        // The first timer has 2 tics left: 2 - 12 = -10, plus 8 for tile 10 is -2, plus 4 for tile
        // 11 is 2. So it passes 10 and ends on 11 again.
        engine.SD_SetSpriteSync(12);
        engine.RFL_AnimateTiles();
        EXPECT_EQ(back(5, 5), 11) << "a long frame makes both steps";
        EXPECT_EQ(room.tile(9, 5), 0);
        EXPECT_TRUE(heard.empty()) << "nobody sees it any more";

        engine.RF_ReplaceTile(20, 1, 12, 6);  // no timer is named there
        engine.RFL_AnimateTiles();
        EXPECT_EQ(room.tile(12, 6), 20);
        // A tile with time 0 adds nothing when a late timer catches up, so waiting for a positive
        // value would go on forever.
        engine.rf_animTileTimers = {{.tileNumber = 0x8000 + 31, .timeToSwitch = 1}, {.timeToSwitch = 1}};
        for (int i = 0; i < 3; ++i) engine.RFL_AnimateTiles();  // comes back
    });
}

TEST(GalAnimation, MovesEveryCellOfACrowdAlsoBesideTheDosScreen) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    for (const auto &[tile, step] : {std::pair(10, 1), {11, -1}}) {
        room.data->tileinfo[size_t(tile)] = 6;
        room.data->tileinfo[size_t(RoomData::TILES + tile)] = uint8_t(step);
    }
    room.play([&] {
        std::ranges::fill(engine.CA_mapPlanes[0], uint16_t(10));
        engine.RF_MarkTileGraphics();
        engine.draw_capture = true, engine.wide_tiles = 4;
        engine.RF_Reposition(8 * TILE, 8 * TILE);
        engine.RF_SmoothScroll(TILE, TILE);
        for (const int tile : {11, 10, 11}) {
            engine.SD_SetSpriteSync(6);
            engine.RFL_AnimateTiles();
            const auto list = engine._capture_draw_list();
            EXPECT_EQ(std::ranges::count(list->back, tile), 31 * 16);
        }
        // Column 5 lies left of the view, which begins at 9. Its new picture goes into the drawing
        // list and not into the map.
        EXPECT_EQ(engine.CA_TileAtPos(5, 9, 0), 10) << "the map itself stays as it was there";
        // Another 6 tics would turn the tiles back to 10; once stopped they stay at 11.
        engine._stop_tiles();
        engine.RFL_AnimateTiles();
        EXPECT_EQ(std::ranges::count(engine._capture_draw_list()->back, 11), 31 * 16) << "under the status window";
    });
}

// The last step is 1 - tiles, which closes the ring: with 21 tiles it leads from 30 back to 10. A
// ring of 22 is one too long and ends with the message.
TEST(GalAnimation, RefusesChainsWithoutEnd) {
    for (const int tiles : {21, 22}) {
        GalRoom<GalZuvu4> room;
        for (int i = 0; i < tiles; ++i) {
            room.data->tileinfo[size_t(10 + i)] = 5;
            room.data->tileinfo[size_t(RoomData::TILES + 10 + i)] = uint8_t(i < tiles - 1 ? 1 : 1 - tiles);
        }
        room.play([&] { room.engine.CA_SetTileAtPos(3, 3, 0, 10), room.engine.RF_MarkTileGraphics(); },
                  tiles == 21 ? "" : "RF_MarkTileGraphics: Unending background animation");
    }
}

TEST(GalSprites, StandOnTheNextPixelThatTheirCopiesReach) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    for (const int shifts : {1, 2, 4}) room.data->sprite_table[size_t(shifts)].shifts = uint16_t(shifts);
    room.play([&] {
        // 208 units are pixel 13, or 8 + 5. A single copy can stand only at 8; two copies lie 4
        // pixels apart and four lie 2 apart, and both reach 12. Entry 1 of the table belongs to
        // chunk 2.
        for (const auto &[chunk, px] : {std::pair(2, 8), {3, 12}, {5, 12}}) {
            const RF_SpriteDrawEntry *const sprite = engine.RF_AddSpriteDraw(nullptr, 208, 160, chunk, false, 1);
            EXPECT_EQ(sprite->x, 8);
            EXPECT_EQ(sprite->shift, 2);
            EXPECT_EQ(sprite->px, px) << chunk;
            EXPECT_EQ(sprite->y, 10);
        }
        // The last one placed comes first. Whoever changes layers is the last one there.
        RF_SpriteDrawEntry *const first = engine.rf_layers[1].back();
        engine.RF_AddSpriteDraw(first, 0, 0, 2, false, 1);
        EXPECT_EQ(engine.rf_layers[1].back(), first);
        engine.RF_AddSpriteDraw(first, 0, 0, 2, false, 2);
        engine.RF_AddSpriteDraw(first, 0, 0, 2, false, 1);
        EXPECT_EQ(engine.rf_layers[1].front(), first);
        EXPECT_TRUE(engine.rf_spriteErasers.empty()) << "nothing was drawn yet";
        engine.RF_Refresh();
        // Two moves after one drawing need a single eraser, for the place where the sprite was
        // drawn; it was never seen at 99.
        engine.RF_AddSpriteDraw(first, 99, 0, 2, false, 1);
        engine.RF_AddSpriteDraw(first, 900, 0, 2, false, 1);
        EXPECT_EQ(engine.rf_spriteErasers.size(), 1u);

        // gen grows when an entry gets a new user, so whoever kept the old pointer can tell that
        // the sprite is no longer theirs.
        const uint32_t user = first->gen;
        for (const int nothing : {0, -1, 65535})
            EXPECT_EQ(engine.RF_AddSpriteDraw(first, 0, 0, nothing, false, 1), nullptr);
        EXPECT_EQ(engine.RF_RemoveSpriteDraw(first), nullptr) << "removed twice";
        EXPECT_EQ(engine.RF_AddSpriteDraw(nullptr, 0, 0, 2, false, 1), first);
        EXPECT_GT(first->gen, user);
        EXPECT_EQ(engine.RF_AddSpriteDraw(nullptr, 0, 0, 4000, false, 1), nullptr) << "no such picture";

        // A handle is 16384 plus 32 for each entry before it. Three entries are in use, so this
        // one has index 3.
        const int16_t handle = engine.RF_AddSpriteDrawUsing16BitOffset(0, 0, 0, 2, false, 3);
        EXPECT_EQ(handle, 16384 + 3 * 32);
        EXPECT_EQ(engine.RF_ConvertSpriteArray16BitOffsetToPtr(handle), engine.rf_layers[3].front());
        for (const int strange : {0, 7, handle + 1, 16384 + 60 * 32})
            EXPECT_EQ(engine.RF_ConvertSpriteArray16BitOffsetToPtr(strange), nullptr);

        int placed = 4;
        while (engine.RF_AddSpriteDraw(nullptr, 0, 0, 2, false, 0)) ++placed;
        EXPECT_EQ(placed, 60);
        engine.RF_Refresh();  // and all may move at once
        // Goes through a copy, because RF_AddSpriteDraw() works on the layer's own list.
        for (auto *sprite : std::vector(engine.rf_layers[0])) engine.RF_AddSpriteDraw(sprite, 500, 0, 2, false, 0);
        engine.RF_Refresh();
    });
}

TEST(GalFrames, LastTwoToFiveTicsAndThreeInDemos) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        // A short frame waits: from 100, a clock at 101 goes on to 102. One of 9 tics is cut to 5
        // and the clock put back to 105. A clock behind the last count starts again from there. In
        // demos the real clock does not matter: 103 and 106 follow from 100 alone. Counts pass
        // 65535 without wrapping.
        const struct {
            int demo, last, count, tics, new_last, new_count;
        } cases[] = {{0, 100, 101, 2, 102, 102},        {0, 100, 109, 5, 109, 105}, {0, 100, 104, 4, 104, 104},
                     {0, 100, 90, 2, 102, 102},         {1, 100, 101, 3, 103, 106}, {2, 100, 109, 3, 103, 106},
                     {0, 65535, 65537, 2, 65537, 65537}};
        for (const auto &c : cases) {
            engine.in_demoState = c.demo;
            engine.SD_SetLastTimeCount(uint32_t(c.last)), engine.SD_SetTimeCount(uint32_t(c.count));
            engine.RFL_CalcTics();
            EXPECT_EQ(engine.SD_GetSpriteSync(), c.tics) << c.count;
            EXPECT_EQ(engine.SD_GetLastTimeCount(), c.new_last) << c.count;
            EXPECT_EQ(engine.SD_GetTimeCount(), uint32_t(c.new_count)) << c.count;
        }
    });
}

}  // namespace vedezu
