// What the GPU makes of a frame.
#include "render/doru_native_view.h"
#include "tests/platform/test_window.h"
#include "tests/render/played_game.h"

namespace {

StagePlace stage(float w, float h, int view_w = 320) {
    StagePlace place;
    place.area = place.picture = {0, 0, w, h};
    place.unit = {w / float(view_w), h / 200};
    place.view_w = view_w;
    place.framed = false;
    return place;
}

Picture shown(FrameView &view, const StagePlace &place) {
    Canvas &canvas = test_window().canvas();
    canvas.begin_offscreen(int(place.area.w), int(place.area.h));
    view.draw(canvas, place);
    return canvas.read_back(*canvas.end_offscreen());
}

Picture card_of(const GameFrame &frame) {
    Picture picture(320, 200);
    for (size_t i = 0; i < frame.indices.size(); ++i) {
        std::copy_n(&frame.palette[frame.indices[i] * 3], 3, &picture.rgba[i * 4]);
        picture.rgba[i * 4 + 3] = 255;
    }
    return picture;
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
