// The backdrop of the main screen: fixed pixel stars, a few of which twinkle.
#pragma once

#include "platform/ui/control.h"

class Starfield : public Control {
public:
    explicit Starfield(int pixel = 2);
    void set_pixel(int size);  // screen pixels in a star
    void frame(double seconds) override;

protected:
    void draw(Canvas &canvas) override;

private:
    int pixel_;
};
