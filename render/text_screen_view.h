// Text screens of 80 x 25 characters, as a PC shows them.
#pragma once

#include <optional>

#include "platform/ui/font.h"
#include "render/frame_view.h"

class TextScreenView : public FrameView {
public:
    static constexpr int COLS = 80, ROWS = 25;
    static constexpr double BLINK_HZ = 1.875;

    explicit TextScreenView(FontPtr font);

    bool show_frame(const FramePtr &frame) override;
    void draw(Canvas &canvas, const StagePlace &place) override;
    bool changes_by_itself(double) override { return drawn != blink_phase(); }

private:
    static bool blink_phase();
    void draw_cell(Canvas &canvas, const Rect &cell, uint8_t code, uint8_t attribute) const;

    const FontPtr font;
    Bytes memory;               // a character and its attribute for each cell
    std::optional<bool> drawn;  // with blinking characters shown or hidden; none: `screen` is out of date
    TexturePtr screen;
    Shader to_stage;
};
