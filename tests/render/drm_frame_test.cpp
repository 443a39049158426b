// A frame of Dere Zavazo can be made in two ways: by the engine, which draws only what changed, and from its draw list. The
// pictures must be the same to the last pixel.
#include <random>

#include "games/dreams/data/dreams_pictures.h"
#include "tests/releases/releases.h"
#include "tests/render/played_frames.h"
#include "tests/support/drm_game.h"
#include "tests/support/drm_room.h"

namespace dreams {

// Runs engines on a simulated machine and checks the picture composed from the card against the
// one composed from the newest draw list. play_at_random fills the tables and the map with random
// content for two rooms of different setup, then scrolls and places sprites, comparing after each
// refresh. The window tests ask the engine for its notes instead, which pair the list with the
// rectangle of a window lying over it. The last test leaves both playing and comparing to
// play_and_compare. Hooks on the machine are set before the engine runs, as they move its clock
// and see the frames it shows.
static void play_at_random(DrmRoom &room) {
    auto &engine = room.engine;
    // The seed is fixed, so a failure at some frame comes back at the same frame in the next run.
    std::minstd_rand random(5);
    // Gives 0 to end - 1; end must be above zero, since it is a divisor.
    const auto below = [&](int end) { return int(random() % unsigned(end)); };
    constexpr int TILES = 100, MASKED_TILES = 60;

    // Tiles 10 to 12 of both layers are an animation, as are 20 and 21; tiles from 50 on stand before sprites.
    for (const auto &[tile, step] : {std::pair(10, 1), {11, 1}, {12, -2}, {20, 1}, {21, -1}}) {
        // The steps of a ring add up to zero, so it closes: 10 goes to 11, 11 to 12, and 12 with
        // -2 back to 10, while 20 and 21 take turns.
        room.data->tinf(ANIM, tile, step), room.data->tinf(MANIM, tile, step);
        // Background tiles of one ring get unequal speeds, 4, 5 and 6 for tiles 10 to 12, while
        // the masked ones all get 5, so the two layers drift out of step.
        room.data->tinf(SPEED, tile, tile - 6), room.data->tinf(MSPEED, tile, 5);
    }
    for (int tile = 50; tile < MASKED_TILES; ++tile) room.data->tinf(INTILE, tile, 128);
    for (size_t i = 0; i < NUMSPRITES; ++i) {
        SpriteInfo &sprite = room.data->sprite_table[i];
        // Sizes, origins and shifts repeat with different periods, so many combinations turn up.
        // Sprite 7 is 3 wide and 10 high, has its origin at 21, -7 and gets shifts 2, as 7 % 3 is
        // 1 and % binds before the shift.
        sprite.width = uint16_t(1 + i % 5), sprite.height = uint16_t(3 + i % 30);
        sprite.originX = int16_t(i * 3 % 200), sprite.originY = int16_t(-int(i % 100));
        sprite.shifts = uint16_t(1 << i % 3);
    }
    const DreamsPictures pictures(room.data);
    room.vm.int8 = [&] { engine.SD_SetTimeCount(engine.SD_GetTimeCount() + 4); };

    room.play([&] {
        for (int y = 0; y < DrmRoom::HEIGHT; ++y) {
            for (int x = 0; x < DrmRoom::WIDTH; ++x) {
                // Both layers of a cell share this one draw, so where both take it they hold the
                // same animated number.
                const int moving = below(2) ? 10 + below(3) : 20 + below(2);
                // One cell in eight is animated; the others get tiles 22 to 121, clear of both
                // rings.
                engine.set_map_at(0, x, y, below(8) ? 22 + below(TILES) : moving);
                // Two cells in three stay empty in front; of the rest, seven in eight get tiles 22
                // to 59, which include those that stand before sprites.
                room.tile(x, y, below(3) ? 0 : below(8) ? 22 + below(MASKED_TILES - 22) : moving);
            }
        }
        engine.draw_capture = true;
        engine.RF_MarkTileGraphics();
        engine.RF_NewPosition(10 * 256, 8 * 256);

        std::array<spritelisttype *, 60> sprites{};
        for (int frame = 0; frame < 200; ++frame) {
            // Up to 19 sprites change in a frame, and slots come up again, so sprites that already
            // stand somewhere are moved or exchanged as well.
            for (int i = below(20); i > 0; --i) {
                // With 16 units to a pixel this reaches from 20 pixels left of the view to 20
                // right of its 320, so sprites also hang over the edges.
                const int x = engine.originxglobal + below(360 * 16) - 320;
                const int y = engine.originyglobal + below(3700) - 320;
                // One call in eight passes chunk 0 instead of a sprite of the table.
                const int chunk = below(8) ? STARTSPRITES + below(NUMSPRITES) : 0;
                engine.RF_PlaceSprite(sprites[size_t(below(int(sprites.size())))], x, y, chunk, below(4));
            }
            // Frames 39, 79 and so on jump to a new place, where nothing of the old picture can be
            // kept; the others scroll by 12.5 pixels at most, which leaves most of it standing.
            if (frame % 40 == 39)
                engine.RF_NewPosition(below(50 * 256), below(30 * 256));
            else
                engine.RF_Scroll(below(400) - 200, below(400) - 200);
            const bool fades = frame % 25 == 20;  // as at a level's start; 1.93 draws frames of its own then
            // The cast turns a member of the derived class into one of its base, which is valid
            // only because this engine really is a DrmGame.
            if (fades)
                engine.fadecount = 1, engine.refreshvector = static_cast<void (DrmRF::*)()>(&DrmGame::FadeAndUnhook);
            engine.RF_Refresh();

            // The cast lets a null pointer through, so a missing list is caught by the assertion
            // below.
            const auto *const list = static_cast<const ScrollList *>(engine.lists.newest());
            // Skipped before the list is looked at, and for version 193 alone; in other versions
            // the faded frame is compared like the rest.
            if (fades && engine.current_gamever_int == 193) continue;
            // An assertion in this lambda leaves the lambda, not the test, so the remaining frames
            // are not drawn.
            ASSERT_TRUE(list);
            const Bytes card = room.vm.card.compose(), made = compose_list(*list, pictures);
            ASSERT_TRUE(card == made) << "frame " << frame << ", pixel "
                                      << std::ranges::mismatch(card, made).in1 - card.begin();
            // Without this, two black pictures would pass as equal.
            ASSERT_GT(std::ranges::count_if(card, [](uint8_t colour) { return colour != 0; }), 20000);
        }
    });
}

TEST(DrmFrame, IsTheSameFromTheCardAndFromTheDrawList) {
    DrmRoom room(true);
    play_at_random(room);
}

TEST(DrmFrame, IsTheSameWhenPagesDontWrap) {
    DrmRoom room;
    room.engine.main_argv = {"/COMP"};
    play_at_random(room);
    // Shows that the option was taken; otherwise this run would not cover what its name says.
    EXPECT_TRUE(room.engine.compatability);
}

// Windows lie over a frame until it is drawn anew; a screen of its own is the card's alone.
TEST(DrmFrame, IsToldWithTheWindowOverIt) {
    DrmRoom room;
    auto &engine = room.engine;
    const DreamsPictures pictures(room.data);
    room.vm.int8 = [&] { engine.SD_SetTimeCount(engine.SD_GetTimeCount() + 4); };
    room.play([&] {
        engine.draw_capture = true;
        engine.RF_NewPosition(1000, 5000);
        engine.RF_Refresh();
        // Gives the area of the window over the frame, 0 if there is none and -1 if the frame has
        // no list, and compares the pictures on the way whenever there is one.
        const auto told = [&] {
            const FrameNotes notes = engine.frame_notes();
            if (!notes.list) return -1;
            const Bytes card = room.vm.card.compose();
            EXPECT_TRUE(card == compose_told(notes, pictures, card));
            return notes.overlay_w * notes.overlay_h;
        };
        EXPECT_EQ(told(), 0);
        engine.VW_FixRefreshBuffer();
        engine.VWB_Bar(100, 60, 70, 40, 9);
        engine.VW_UpdateScreen();
        // The rectangle may be larger than the bar, but must hold all its 2800 pixels and stay
        // well below the whole screen.
        EXPECT_GE(told(), 70 * 40);
        EXPECT_LT(told(), 120 * 80);
        engine.RF_Refresh();
        EXPECT_GE(told(), 70 * 40) << "the other page has it as well";
        // Draws the whole view anew, which takes the window away, so the area is back at 0.
        engine.RF_ForceRefresh();
        EXPECT_EQ(told(), 0);
        engine.VWB_Bar(0, 0, 320, 200, 9);
        engine.VW_UpdateScreen();
        EXPECT_EQ(told(), -1) << "too little is left of it";
        engine.RF_ForceRefresh();
        EXPECT_EQ(told(), 0);
        engine.VW_ClearVideo(BLACK);
        EXPECT_EQ(told(), -1);
    });
}

// A wide view may show the level around a window at another place.
TEST(DrmFrame, TellsAWideViewOfTheWindowAlone) {
    DrmRoom room;
    auto &engine = room.engine;
    room.vm.int8 = [&] { engine.SD_SetTimeCount(engine.SD_GetTimeCount() + 4); };
    room.play([&] {
        engine.draw_capture = true, engine.wide_tiles = 4;
        engine.RF_NewPosition(4 * TILEGLOBAL, 20 * TILEGLOBAL);
        engine.RF_Refresh();
        // Each call asks for new notes. That matters below, where two calls in a row with no
        // drawing between them get different answers.
        const auto over = [&] {
            const FrameNotes notes = engine.frame_notes();
            return std::array{notes.overlay_x, notes.overlay_y, notes.overlay_w, notes.overlay_h};
        };
        engine.VWB_DrawPic(104, 60, STARTPICS);
        engine.VW_UpdateScreen();
        EXPECT_EQ(over(), (std::array{0, 0, 0, 0})) << "this picture may have a part of it";
        EXPECT_EQ(over(), (std::array{104, 60, 16, 16}));
        engine.RF_ForceRefresh();
        EXPECT_EQ(over(), (std::array{0, 0, 0, 0}));
    });
}

// Who looks at a wide view would see the card's small picture flash up.
TEST(DrmFrame, HasAListFromTheFadeInOn) {
    for (const bool later : {false, true}) {
        DrmGameOnPc game(later);
        game.engine.play_level = 2;
        EngineSettings settings;
        settings.draw_capture = true;
        game.engine.change_settings(settings);
        int listed = 0, missing = 0;
        game.vm.on_display = [&] {
            const bool has_list = game.engine.frame_notes().list != nullptr;
            // listed is counted first, so frames before the first list are not missing; from then
            // on each one without a list is.
            listed += has_list, missing += listed && !has_list;
            if (listed == 140) game.engine.stop();
        };
        game.play();
        EXPECT_EQ(listed, 140);
        EXPECT_EQ(missing, 0) << later;
    }
}

TEST(DrmFrame, IsTheSameWhilePlayed) {
    int listed = 0, overlaid = 0;
    for (const char *const release : {"vadadir", "vadadir193"}) {
        const auto data = std::make_shared<DreamsData>();
        ASSERT_TRUE(data->load_game(ReleaseFiles(made_up_release(release).files))) << data->error;
        const DreamsPictures pictures(data);
        for (const int level : {0, 2, 15}) {
            // Made before the engine, which keeps a pointer to it, and so destroyed after it.
            DosMachine vm;
            DreamsGame engine(data);
            engine.vm = &vm;
            engine.prepare_machine();
            engine.play_level = level;
            const PlayedFrames frames = play_and_compare(engine, vm, pictures, unsigned(level) + 7);
            EXPECT_EQ(frames.wrong, 0) << release << ", level " << level;
            listed += frames.listed, overlaid += frames.overlaid;
        }
    }
    // Guards against runs in which hardly a frame had a list, as those would find nothing wrong
    // either.
    EXPECT_GT(listed, 1000);
    EXPECT_GT(overlaid, 10) << "the status window";
}

}  // namespace dreams
