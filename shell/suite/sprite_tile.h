// One sprite in the asset studio's grid: its picture, its name and its size.
#pragma once

#include "platform/ui/controls.h"
#include "shell/suite/sprite_box.h"

class SpriteTile : public Button {
public:
    // Its least size in shell pixels, with a picture so many times as large as the smallest.
    static constexpr float width(int times) { return times == 1 ? 66 : 90; }
    static constexpr float height(int times) { return 28 + 32 * float(times); }

    SpriteTile(int times, std::function<void()> pressed) : Button("", std::move(pressed)), times(times) {}
    void show_sprite(SpriteFrame picture, std::string name, std::string size, bool replaced);
    void set_picked(bool yes);

protected:
    float measure_width() override { return width(times) * float(style().scale); }
    float measure_height(float) override { return height(times) * float(style().scale); }
    void draw(Canvas &canvas) override;
    void focus_changed(bool has) override;

private:
    const int times;
    std::vector<SpriteFrame> picture;
    std::string name, size;
    bool replaced = false, picked = false;
    NinePatch frame;  // while it is picked
};
