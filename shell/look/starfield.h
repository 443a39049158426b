// The backdrop of the main screen: fixed pixel stars, a few of which twinkle.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/ui/control.h"

class Starfield : public Control {
public:
    explicit Starfield(int pixel = 2);
    void set_pixel(int size);  // screen pixels in a star
    void frame(double seconds) override;

protected:
    void draw(Canvas &canvas) override;

private:
    std::vector<bool> twinkling() const;  // each white star, at this moment
    void place_stars();

    struct Star {
        float x, y;
        uint32_t number;
        int color;
    };
    int pixel_;
    Rect sky;  // the stars are placed for it
    std::vector<Star> stars;
    std::vector<bool> shown;
    double since_drawn = 0;
};
