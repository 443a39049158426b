// What the GPU makes of a frame.
#include "render/doru_native_view.h"
#include "tests/render/gpu_picture.h"
#include "tests/render/played_game.h"

namespace doru {

namespace {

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
            if (++frames % 25) return;
            overlaid += frame->notes.overlay_w > 0;
            wrong += shown(view, stage(320, 200)) != card_of(*frame);
        });
        EXPECT_EQ(wrong, 0) << "zuvu" << game.episode << " level " << game.level;
        EXPECT_GT(overlaid, 0);
    }
}

}  // namespace

}  // namespace doru
