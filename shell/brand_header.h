// The sign at the top left of the main screen: a rocket with a flickering flame and the program's name.
#pragma once

#include "platform/ui/control.h"

class BrandHeader : public Control {
public:
    explicit BrandHeader(int pixel = 2);
    void set_pixel(int size);  // screen pixels in one of its squares
    int pixel() const { return pixel_; }
    static Picture icon();  // the rocket alone, 64 x 64, for the window
    void frame(double seconds) override;

protected:
    void draw(Canvas &canvas) override;

private:
    void draw_rocket(Canvas &canvas) const;
    void draw_word(Canvas &canvas) const;
    int pixel_;
    bool flame = false;
    double since_flame = 0;
};
