// The ground floor of Zuvu 4-6: its cache in DOS memory, drawing, the card's two pages, fades, and files in memory.
#include "tests/support/gal_room.h"

namespace vedezu {

// The steps share one cache and build on each other: chunk 5 is loaded and timed, goes when
// nothing marks it, comes back on a higher level and there takes the place of chunk 7 until that
// level is left.
TEST(GalMemory, TakesChunksOutOfTheCacheAndLoadingThemAgainCostsTime) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    const auto cached = [&](int chunk) { return engine.ca_graphChunks[size_t(chunk)] != nullptr; };
    room.play([&] {
        engine.MM_Startup();
        EXPECT_EQ(engine.mm_mainmem, 394768);
        EXPECT_EQ(engine.mm_xmsmem, 65520);
        EXPECT_EQ(engine.mm.blocks()[2].start, 16523) << "the data segment has no room for the transfer buffer";

        // The costs are set just before the clock is read, so the difference is the loading of
        // chunk 5 alone. Its unpacked size is 5 x (48 + 216) = 1320 bytes.
        engine.costs = GalLib::timing_defaults();
        const int64_t before = room.vm.now;
        engine.CA_CacheGrChunk(5);
        // 2 x 24 bytes and three copies of 3 x 24, in five planes; 100 bytes on the disk.
        EXPECT_EQ(room.vm.now - before, 140000 + 56 * 1320 + 5100 * 100);
        // Lengths count paragraphs of 16 bytes, rounded up: 24 + 1320 = 1344 bytes make 84.
        EXPECT_EQ(engine.mm.blocks()[3].length, (24 + 1320 + 15) / 16);

        engine.CA_CacheGrChunk(6), engine.CA_CacheGrChunk(7);
        engine.CA_LockGrChunk(6);
        engine.CA_ClearMarks();
        engine.CA_MarkGrChunk(7);
        // After the old marks are cleared, chunk 7 has a mark, chunk 6 has its lock and chunk 5
        // has neither. The pointers are looked at after sort(), so the test asks CA_CacheMarks and
        // sort() together to let chunk 5 go.
        engine.CA_CacheMarks("");
        engine.mm.sort();
        EXPECT_FALSE(cached(5));
        EXPECT_TRUE(cached(6)) << "locked";
        EXPECT_TRUE(cached(7)) << "still needed";

        engine.CA_UpLevel();
        engine.CA_MarkGrChunk(5);
        engine.CA_CacheMarks("");
        engine.mm.sort();
        EXPECT_TRUE(cached(5));
        EXPECT_FALSE(cached(7));
        // No CA_CacheMarks follows here: going down must itself load chunk 7 again, by the mark
        // that the lower level kept.
        engine.CA_DownLevel();
        EXPECT_TRUE(cached(7)) << "what a lower level needs comes back";

        engine.MM_ShowMemory();
        // The memory map has one pixel for each paragraph, 320 to a row. Paragraph 16524 is at
        // column 204 of row 51, one behind the start of the block checked above.
        const auto shown = [&](int paragraph) { return *engine.vl_screen->at(paragraph % 320, paragraph / 320); };
        EXPECT_EQ(shown(0), 15);
        EXPECT_EQ(shown(1), 12);
        EXPECT_EQ(shown(16200), 0) << "free";
        EXPECT_EQ(shown(16524), 9);
    });
}

TEST(GalMemory, EndsTheGameOnlyForWhatMustBeThere) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play(
        [&] {
            // With false as second argument a number outside the table gives a null pointer, and
            // the marks below pass over such numbers. Drawing can't do without its chunk and ends
            // the game.
            for (const int chunk : {-1, 5000}) EXPECT_EQ(engine.CA_GetGrChunk(chunk, false), nullptr);
            engine.CA_MarkGrChunk(70000), engine.CA_MarkLumpNeeded(9), engine.CA_CacheGrChunk(-7);
            engine.VH_DrawSprite(10, 10, 5000);
            // Reached only if VH_DrawSprite returns, which it must not do here.
            FAIL() << "there is no such chunk";
        },
        "tried to render a graphics chunk with invalid ID");
    GalRoom<GalZuvu4>().play([&] {});
    GalRoom<GalZuvu4> levels;
    levels.play(
        [&] {
            // Counted from level 0, seven calls lead to level 7 and the eighth is one too many.
            for (int i = 0; i < 8; ++i) levels.engine.CA_UpLevel();
        },
        "CA_UpLevel: Up past level 7!");
}

TEST(GalStreams, ReadOnlyWholeItems) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    GalLib::FS_File file;
    EXPECT_EQ(engine.FS_WriteInt16LE(Words{0xFFFF, 2, 0}, file), 3);
    EXPECT_EQ(engine.FS_WriteInt32LE(std::vector<uint32_t>{0x12345678}, file), 1);
    EXPECT_EQ(file.data, (Bytes{255, 255, 2, 0, 0, 0, 0x78, 0x56, 0x34, 0x12}));
    // Six bytes are left from here, enough for one item of 4. The position moves by that item and
    // not to the end, so the last two bytes can still be read.
    file.pos = 4;
    EXPECT_EQ(engine.FS_Read(4, 2, file).size(), 4u) << "two bytes too few for the second";
    EXPECT_EQ(file.pos, 8u);
    file.pos = 0;
    // Whatever isn't 0 counts as true, 2 as well as 0xFFFF. The three words end at byte 6, where
    // the 32-bit number begins.
    EXPECT_EQ(engine.FS_ReadBoolFrom16LE(3, file), (std::vector<bool>{true, true, false}));
    EXPECT_EQ(engine.FS_ReadInt32LE(5, file), (std::vector<uint32_t>{0x12345678}));
    file.pos = 90;
    EXPECT_TRUE(engine.FS_ReadInt16LE(1, file).empty());
    // Two words written at byte 8 of 10 replace the last two bytes and add two more.
    file.pos = 8;
    engine.FS_WriteBoolTo16LE({true, true}, file);
    EXPECT_EQ(file.data.size(), 12u) << "over the end";
}

TEST(GalDrawing, IsCutAtTheSurface) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        // Two bytes wide: colour 5 at every second pixel, what is between them can be seen through.
        const Bytes picture{0x55, 0x55, 0xAA, 0xAA, 0, 0, 0xAA, 0xAA, 0, 0};
        const auto row = [&](int y, int from, int count) {
            const uint8_t *const pixels = engine.vl_screen->at(from, y);
            return Bytes(pixels, pixels + count);
        };
        engine.VL_ClearScreen(7);
        // The picture loses its first five pixels, so column 0 shows pixel 5, which is
        // see-through, and column 1 shows pixel 6. The last coloured one, pixel 14, lands in
        // column 9.
        engine.VL_MaskedBlitToScreen(picture, -5, 0, 16, 1);
        EXPECT_EQ(row(0, 0, 12), (Bytes{7, 5, 7, 5, 7, 5, 7, 5, 7, 5, 7, 7}));
        // The surface is 336 wide: three pixels fit from column 333, and the rest must not run on
        // into row 2.
        engine.VL_MaskedBlitToScreen(picture, 333, 1, 16, 1);
        EXPECT_EQ(row(1, 331, 5), (Bytes{7, 7, 5, 7, 5}));
        EXPECT_EQ(row(2, 0, 1), Bytes{7});
        // Five planes of two bytes need 10 bytes. With 9 nothing at all is drawn, not even the
        // pixels whose bytes are there.
        engine.VL_MaskedBlitToScreen(ByteView(picture).first(9), 0, 3, 16, 1);
        engine.VL_UnmaskedToScreen(ByteView(picture).first(8), 0, 224, 16, 1);
        EXPECT_EQ(row(3, 0, 2), (Bytes{7, 7})) << "too short";

        // Eight bits are set but the width is 3, so only three pixels change: 7 xor 15 is 8.
        engine.VL_1bppXorWithScreen(Bytes{0xFF}, 4, 4, 3, 1, 15);
        EXPECT_EQ(row(4, 3, 5), (Bytes{7, 8, 8, 8, 7})) << "a letter 3 pixels wide";
        // Here the clear bits are painted. The picture's first byte is 0x55, so that hits the even
        // pixels.
        engine.VL_1bppInvBlitToScreen(picture, 0, 5, 8, 1, 15);
        EXPECT_EQ(row(5, 0, 4), (Bytes{15, 7, 15, 7}));
        // Mask 9 lets planes 0 and 3 be written, so the ground of 7 keeps its planes 1 and 2,
        // worth 6. A clear bit leaves 6, a set one adds 8 and gives 14.
        engine.vl_mapMask = 9;
        engine.VL_1bppToScreen_PM(picture, 0, 6, 8, 1, 8);
        EXPECT_EQ(row(6, 0, 4), (Bytes{6, 14, 6, 14}));

        for (int y = 10; y < 14; ++y) engine.VH_HLine(0, 9, y, y);
        // Source and target overlap by two rows. Copied from the top down, row 10 would be spread
        // over all three; done right, each row gets the old colour of the row above from column 1
        // on.
        engine.VL_SurfaceToSelf(*engine.vl_screen, 1, 11, 0, 10, 10, 3);
        for (int y = 11; y < 14; ++y) EXPECT_EQ(row(y, 0, 2), (Bytes{uint8_t(y), uint8_t(y - 1)}));
        engine.VL_ScrollScreen(0, 11);
        EXPECT_EQ(row(0, 1, 1), Bytes{10});
    });
}

TEST(GalDrawing, OverPlayFollowsItsTilesAndIsMendedByTheNextRefresh) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        const auto marked = [&] { return std::ranges::count(engine.rf_dirtyBlocks, 1); };
        const struct {
            int x1, y1, x2, y2;
            bool seen;
            int blocks;
        } cases[] = {{330, 0, 340, 10, true, 0},
                     {-20, -20, -1, 5, false, 0},
                     {0, 0, 16, 16, true, 4},
                     {-99, 200, 900, 900, true, 40},
                     {336, 0, 400, 5, false, 0}};
        // The far corner belongs to the area, so 0 to 16 touches two tiles each way. The strip
        // from 320 to 335 is on the surface but has no blocks to mark: it counts as seen with 0
        // blocks. The large area is cut to 20 columns and 2 rows.
        for (const auto &c : cases) {
            engine.rf_dirtyBlocks.fill(0);
            EXPECT_EQ(engine.VH_MarkUpdateBlock(c.x1, c.y1, c.x2, c.y2), c.seen) << c.x1;
            EXPECT_EQ(marked(), c.blocks) << c.x1;
        }
        // A tile is 256 units and a pixel 16, so the view stands 10 pixels and 3 rows into a tile.
        // Drawing follows in steps of 8 across and of one pixel down: the bar starts at 8, 3 and
        // ends at 47, 22.
        engine.RF_Reposition(5 * 256 + 10 * 16, 5 * 256 + 3 * 16);
        engine.RF_Refresh();
        const Bytes before = engine.vl_screen->pixels;
        engine.VHB_Bar(0, 0, 40, 20, 9);
        EXPECT_EQ(*engine.vl_screen->at(8, 3), 9);
        EXPECT_EQ(*engine.vl_screen->at(47, 22), 9);
        EXPECT_EQ(*engine.vl_screen->at(7, 3), before[size_t(3 * 336 + 7)]);
        // The bar marked the blocks it covered, and this refresh draws their tiles again.
        engine.RF_Refresh();
        EXPECT_EQ(engine.vl_screen->pixels, before);
    });
}

TEST(GalPages, TakeTurnsAndFadesKeepTheBorder) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    EgaCard &card = room.vm.card;
    room.play([&] {
        engine.VL_SetScrollCoords(6, 3);
        engine.VH_Plot(6, 3, 31);
        // The opposite corner of the 320 x 200 view that starts at 6, 3: 6 + 319 and 3 + 199.
        // Colour 31 in the first corner shows as 15, its lower four bits.
        engine.VH_Plot(325, 202, 4);
        engine.VL_Present();
        EXPECT_TRUE(room.vm.in_retrace());
        EXPECT_EQ(card.display_start, 8192);
        const Bytes shown = card.compose();
        EXPECT_EQ(shown.front(), 15);
        EXPECT_EQ(shown.back(), 4);
        EXPECT_EQ(std::ranges::count(shown, 0), 64000 - 2);
        const int64_t then = room.vm.now;
        engine.VL_Present();
        EXPECT_EQ(room.vm.now, then) << "the retrace hasn't ended";
        EXPECT_EQ(card.start_address(), 0);
        engine.wait_vbl(1);
        engine.VL_ShowRows(10, 20, 3);
        // Numbers outside 0 to 63999 are passed over. The rows from 10 up to but without 20 give
        // 10 x 320 = 3200 pixels.
        engine.VL_ShowPixels(std::vector<int>{64000, -1, 0});
        EXPECT_EQ(std::ranges::count(card.compose(), 3), 3200);

        engine.VL_ColorBorder(3);
        engine.wait_vbl(1);
        const int64_t start = room.vm.vbl_count;
        engine.VL_FadeToBlack();
        // Three gaps of 6 between four palettes make 18, and 5 more make 23.
        EXPECT_EQ(room.vm.vbl_count - start, 23) << "four palettes, six refreshes apart, and five";
        EXPECT_TRUE(engine.vl_screenFaded);
        // The seventeenth entry is the border, which stays 3 while the sixteen colours go to 0.
        EXPECT_EQ(engine.vl_adapterPalette, (Palette{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 3}));
        engine.VL_FadeFromBlack(false);
        EXPECT_FALSE(engine.vl_screenFaded);
        EXPECT_EQ(engine.vl_adapterPalette[15], 31);
        EXPECT_EQ(card.atc[EgaCard::ATR_OVERSCAN], 3);
    });
}

TEST(GalPages, SayWhatLiesOverThePlayView) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    // No numbers at all mean that there is no list to show, four zeros mean a list with nothing
    // over it.
    const auto over = [&] {
        const FrameNotes notes = engine.frame_notes();
        return notes.list ? std::vector{notes.overlay_x, notes.overlay_y, notes.overlay_w, notes.overlay_h}
                          : std::vector<int>();
    };
    using Area = std::vector<int>;
    room.play([&] {
        engine.RF_Refresh();
        EXPECT_EQ(over(), Area()) << "nobody wants lists";
        engine.draw_capture = true;
        engine.RF_ForceRefresh();
        EXPECT_EQ(over(), (Area{0, 0, 0, 0}));
        engine.VHB_Bar(100, 50, 30, 20, 9);
        engine.VL_Present();
        EXPECT_EQ(over(), (Area{100, 50, 30, 20})) << "a window";
        // One rectangle holds both: the window covers rows 50 to 69, these rows 60 to 79 at full
        // width, together 320 x 30 from row 50.
        engine.VL_ShowRows(60, 80, 1);
        EXPECT_EQ(over(), (Area{0, 50, 320, 30}));
        engine.RF_ForceRefresh();
        EXPECT_EQ(over(), (Area{0, 0, 0, 0}));
        engine.VL_ClearScreen(0);
        engine.VL_Present();
        EXPECT_EQ(over(), Area()) << "too much of it";
        engine.RF_ForceRefresh();
        // The list was made for another scroll position, so it no longer describes the view,
        // though nothing was drawn over it.
        engine.VL_SetScrollCoords(2, 0);
        engine.VL_Present();
        EXPECT_EQ(over(), Area()) << "something else";
        engine.RF_ForceRefresh();
        EXPECT_EQ(over(), (Area{0, 0, 0, 0}));
        engine.draw_capture = false;
        // Two refreshes without lists, as the pages take turns. Switching lists on again must not
        // bring back the old one.
        engine.RF_Refresh(), engine.RF_Refresh();
        engine.draw_capture = true;
        EXPECT_EQ(over(), Area()) << "the last list is older than what shows";
        engine.lists.spoil(0);
        engine.RF_Refresh();
        EXPECT_EQ(over(), Area()) << "high scores in the tile buffer";
    });
}

}  // namespace vedezu
