// A sprite, or its animation, as large as the place allows: every pixel of the game is a square of one size where that
// fits, and all frames stand on the same ground.
#pragma once

#include <vector>

#include "platform/ui/control.h"

struct SpriteFrame {
    TexturePtr texture;
    int w = 0, h = 0;  // in the game; a pack's picture may show more detail
};
SpriteFrame sprite_frame(const Picture &picture, int w, int h);  // none of an empty picture

class SpriteBox : public Control {
public:
    explicit SpriteBox(bool on_ground = false) : on_ground(on_ground) {}
    void set_frames(std::vector<SpriteFrame> frames);
    void show_step(int step);  // the frame of that step of the animation, which begins again when it is over

    static void draw_frame(Canvas &canvas, const std::vector<SpriteFrame> &frames, size_t at, const Rect &room,
                           bool on_ground = false);

protected:
    void draw(Canvas &canvas) override;

private:
    const bool on_ground;  // at the lower edge, not in the middle
    std::vector<SpriteFrame> frames;
    int step = 0;
};
