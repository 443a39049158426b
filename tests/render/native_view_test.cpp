// What the GPU makes of a frame.
#include "render/doru_native_view.h"
#include "tests/render/gpu_picture.h"
#include "tests/render/played_game.h"

namespace doru {

namespace {

// Plays games on a simulated machine, hands their frames to DoruNativeView and compares what it
// draws at 320 by 200 with the card's picture. card_of makes that picture from the frame's
// indices, three palette bytes each, so index 5 takes bytes 15 to 17.
Picture card_of(const GameFrame &frame) {
    Bytes rgb;
    for (const uint8_t color : frame.indices)
        rgb.insert(rgb.end(), &frame.palette[color * 3], &frame.palette[color * 3] + 3);
    return Picture(GameFrame::W, GameFrame::H, rgb);
}

TEST(NativeView, EqualsTheCardsPictureAtItsOwnSizeWithWindowsAndFades) {
    for (const PlayedGame &game : {PlayedGame{1, 1}, {1, -1, 40}, {2, 1, 30}, {3, 1, 30}}) {
        DoruNativeView view(doru_data(game.episode));
        view.snap = true;
        int frames = 0, wrong = 0, overlaid = 0;
        play_frames(game, [&](const FramePtr &frame) {
            view.show_frame(frame);
            // The view is told of every frame, as in real play, but drawing and reading back is
            // done for one in 25 only.
            if (++frames % 25) return;
            overlaid += frame->notes.overlay_w > 0;
            wrong += shown(view, stage(320, 200)) != card_of(*frame);
        });
        EXPECT_EQ(wrong, 0) << "zuvu" << game.episode << " level " << game.level;
        EXPECT_GT(overlaid, 0);
    }
}

// Who chooses another view in a menu sees it behind that menu.
TEST(NativeView, ShowsAFrameThatWasDrawnBeforeAnybodyWantedIt) {
    DoruGame<DoruZuvu1> game;
    DoruZuvu1 &engine = game.engine;
    DoruNativeView view(doru_data(1));
    view.snap = true;
    engine.play_level = 1;
    game.vm.add_key(4, DoruConstants::KEY_F2);  // "Sound (Y/N)?"
    game.vm.time_limit = DosMachine::seconds_to_units(6);
    game.vm.on_limit = [&] { engine.stop(); };
    int frames = 0;
    game.vm.on_display = [&] {
        // Capture stays off until the window has long been open, so the list must come from a
        // frame drawn before.
        if (game.vm.seconds() < 5) return;
        engine.draw_capture = true;
        engine.wide_tiles = game.vm.seconds() < 5.5 ? 0 : 4;
        GameFrame frame;
        frame.notes = engine.frame_notes();
        ASSERT_TRUE(frame.notes.list);
        EXPECT_EQ(frame.notes.list->wide, engine.wide_tiles);
        EXPECT_GT(frame.notes.overlay_w, 0);
        // Later frames check the notes alone; the picture is compared once, for the first frame.
        if (frames++) return;
        frame.indices = game.vm.card.frame_pixels;
        frame.palette = game.vm.card.frame_palette;
        view.show_frame(std::make_shared<GameFrame>(frame));
        EXPECT_EQ(shown(view, stage(320, 200)), card_of(frame));
    };
    engine.run();
    // The last second before the limit must have brought this many frames, or the checks above
    // hardly ran.
    EXPECT_GT(frames, 60);
}

}  // namespace

}  // namespace doru
