// The touch controls over a running game. They fill the host's area and take only touches.
#pragma once

#include <algorithm>

#include "platform/ui/control.h"
#include "shell/play/touch_zones.h"

class TouchOverlay : public Control {
public:
    explicit TouchOverlay(const std::string &game_id) : zones(game_id) {}

    // Whether they should show: there is a touch screen, and no pad is in use unless the player wants both.
    static bool wanted(bool touch_screen, bool pad_in_use, bool show_with_pad = false) {
        return touch_screen && (!pad_in_use || show_with_pad);
    }
    void show_controls(bool yes);  // hiding them lets go of everything that fingers hold

    void configure(TouchZones::Layout layout, int opacity_percent, int size_percent, bool show_with_pad);
    // Screen pixels in one of their own: on many screens those are too fine for thumbs.
    static float scale_for(float dots_per_inch) { return std::max(1.0f, dots_per_inch / 160); }
    void set_scale(float scale);
    float shade(float base) const { return std::min(1.0f, base * float(opacity) / 50); }

    bool input(const Event &event) override;

    TouchZones zones;  // its `send` is the host's
    bool with_pad = false;

protected:
    void arrange() override;
    void draw(Canvas &canvas) override;

private:
    Rect on_screen(const Rect &rect) const;
    Color white(float base) const;
    void draw_dpad(Canvas &canvas) const;
    void draw_buttons(Canvas &canvas, size_t first, size_t end) const;

    int opacity = 50;  // percent
    float scale = 1;
};
