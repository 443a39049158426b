// One sprite in the asset studio's grid: its picture, its name and its size.
#pragma once

#include "platform/ui/controls.h"
#include "shell/sprite_box.h"

class SpriteTile : public Button {
public:
    static constexpr float W = 66, H = 60;  // shell pixels, at least

    using Button::Button;
    void show_sprite(SpriteFrame picture, std::string name, std::string size, bool replaced);
    void set_picked(bool yes);

protected:
    float measure_width() override { return W * float(style().scale); }
    float measure_height(float) override { return H * float(style().scale); }
    void draw(Canvas &canvas) override;
    void focus_changed(bool has) override;

private:
    std::vector<SpriteFrame> picture;
    std::string name, size;
    bool replaced = false, picked = false;
    NinePatch frame;  // while it is picked
};
