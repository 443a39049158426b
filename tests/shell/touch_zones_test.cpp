/*
 * Checks how fingers turn into key codes and where the controls lie. A code is sent when the first
 * finger reaches it and again, as a release, when the last one leaves, however the fingers slide
 * in between. Zones gathers what is sent, with a release as the negative code, and take() empties
 * that list between checks. The remaining tests compare the rectangles of the layouts with exact
 * numbers and try them in windows of many shapes.
 */
#include "shell/play/touch_zones.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

static Point middle(const Rect &rect) { return {rect.x + rect.w / 2, rect.y + rect.h / 2}; }

namespace {
struct Zones : TouchZones {
    explicit Zones(const char *game = "zuvu1", float w = 800, float h = 400) : TouchZones(game) {
        resize(w, h);
        send = [this](int code, bool pressed) { sent.push_back(pressed ? code : -code); };
    }
    std::vector<int> take() { return std::exchange(sent, {}); }
    std::vector<int> sent;  // negative: released
};
}  // namespace

TEST(TouchZones, HoldsACodeUntilTheLastFingerLeaves) {
    Zones zones;
    const Point jump = middle(zones.button_rect("Jump"));
    EXPECT_TRUE(zones.press(0, jump));
    EXPECT_TRUE(zones.press(1, jump));
    EXPECT_THAT(zones.take(), ElementsAre(113));
    zones.lift(0);
    EXPECT_THAT(zones.take(), IsEmpty());
    zones.lift(1);
    EXPECT_THAT(zones.take(), ElementsAre(-113));
}

TEST(TouchZones, LetsFingersSlide) {
    Zones zones;
    const Rect pad = zones.dpad_rect();
    // Takes fractions of the d-pad's size, so (0.5, 0.5) is its middle and (0.1, 0.1) its upper
    // left corner, where two directions are held at once.
    const auto on_pad = [&](float x, float y) { return Point{pad.x + x * pad.w, pad.y + y * pad.h}; };
    EXPECT_TRUE(zones.press(3, on_pad(0.1f, 0.5f)));
    EXPECT_TRUE(zones.move(3, on_pad(0.1f, 0.1f)));
    EXPECT_THAT(zones.take(), ElementsAre(75, 72)) << "left stays held";
    // In the middle no direction is held, but the finger still belongs to the d-pad: move()
    // returns true, and the finger can go on to the other side.
    EXPECT_TRUE(zones.move(3, on_pad(0.5f, 0.5f)));
    EXPECT_THAT(zones.take(), ElementsAre(-75, -72));
    EXPECT_TRUE(zones.move(3, on_pad(0.9f, 0.5f)));
    EXPECT_THAT(zones.take(), ElementsAre(77)) << "over the middle to the other side";
    zones.lift(3);
    EXPECT_THAT(zones.take(), ElementsAre(-77));

    const Rect jump = zones.button_rect("Jump"), pogo = zones.button_rect("Pogo");
    zones.press(5, middle(jump));
    EXPECT_TRUE(zones.move(5, {(jump.right() + pogo.x) / 2, pogo.y + 2})) << "between two buttons";
    zones.move(5, middle(pogo));
    zones.lift(5);
    EXPECT_THAT(zones.take(), ElementsAre(113, -113, 114, -114));

    EXPECT_TRUE(zones.press(6, on_pad(0.5f, 0.5f))) << "the middle is part of the d-pad";
    EXPECT_FALSE(zones.press(4, {400, 200})) << "beside the controls";
    // Finger 4 was refused when it came down, so sliding onto Jump mustn't press it; the finger
    // belongs to whatever took it first.
    EXPECT_FALSE(zones.move(4, middle(jump)));
    EXPECT_THAT(zones.take(), IsEmpty());

    zones.press(1, middle(zones.button_rect("Fire")));
    zones.press(2, on_pad(0.9f, 0.9f));
    EXPECT_THAT(zones.take(), ElementsAre(115, 77, 80));
    // Fingers 1, 2 and 6 are still down, and their codes are released without a lift, in the order
    // in which they were pressed.
    zones.release_all();
    EXPECT_THAT(zones.take(), ElementsAre(-115, -77, -80));
}

TEST(TouchZones, LiesUnderTheThumbs) {
    Zones zones;
    // 16 units from the left and lower edges: 168 + 216 = 400 - 16.
    EXPECT_EQ(zones.dpad_rect(), (Rect{16, 168, 216, 216}));
    EXPECT_EQ(zones.button_rect("Fire"), (Rect{712, 312, 72, 72}));
    EXPECT_EQ(zones.button_rect("Pogo").x, 624);
    EXPECT_EQ(zones.button_rect("Menu").right(), 784);
    EXPECT_EQ(zones.button_rect("Nothing"), Rect());
    zones.configure(TouchZones::SWAPPED, 100);
    EXPECT_EQ(zones.dpad_rect().right(), 784);
    EXPECT_EQ(zones.button_rect("Menu").x, 16);
    zones.configure(TouchZones::COMPACT, 50);
    // At 50 the buttons shrink from 72 to 36 while the margin stays 16: 748 + 36 = 800 - 16. Jump
    // ends at 340, 8 above Fire.
    EXPECT_EQ(zones.button_rect("Fire"), (Rect{748, 348, 36, 36}));
    EXPECT_EQ(zones.button_rect("Jump"), (Rect{748, 304, 36, 36}));

    Zones dreams("vadadir");
    EXPECT_THAT(dreams.codes_at(middle(dreams.button_rect("Throw"))), ElementsAre(115));
    EXPECT_EQ(dreams.actions(), 2u);
}

// Whatever the window's shape, no control covers another.
TEST(TouchZones, NeverOverlap) {
    const Point sizes[] = {{800, 400}, {360, 780}, {480, 800}, {320, 640}, {1280, 720}, {640, 360}, {844, 390}};
    for (const Point size : sizes)
        for (const auto layout : {TouchZones::STANDARD, TouchZones::SWAPPED, TouchZones::COMPACT}) {
            Zones zones("zuvu4", size.x, size.y);
            zones.configure(layout, 100);
            std::vector<Rect> rects = {zones.dpad_rect()};
            for (const auto &button : zones.buttons()) rects.push_back(button.rect);
            for (size_t a = 0; a < rects.size(); ++a)
                for (size_t b = 0; b < a; ++b) {
                    // Two rectangles are apart if one ends, across or down, no later than the
                    // other begins; edges may touch. With b below a, each pair is tried once.
                    const bool apart = rects[a].x >= rects[b].right() || rects[b].x >= rects[a].right() ||
                                       rects[a].y >= rects[b].bottom() || rects[b].y >= rects[a].bottom();
                    EXPECT_TRUE(apart) << size.x << "x" << size.y << " layout " << layout << ": " << a << " on " << b;
                }
        }
}
