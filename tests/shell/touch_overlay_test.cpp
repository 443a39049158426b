/*
 * Checks that the overlay takes the fingers that land on its controls, leaves the others to the
 * page below, draws a held control more strongly and gives way to a pad. Phone puts the overlay
 * into a Ui of 1600 by 800 and sends touches through it, as a window would. The codes that come
 * out gather in a list, and take() empties it, so that each check sees what came since the last
 * one.
 */
#include "shell/play/touch_overlay.h"

#include <gmock/gmock.h>

#include "platform/recording_canvas.h"
#include "platform/ui/ui.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct Phone {
    Phone() : overlay(ui.add<TouchOverlay>("zuvu1")) {
        ui.resize(1600, 800);
        overlay.set_scale(TouchOverlay::scale_for(320));
        overlay.zones.send = [this](int code, bool pressed) { sent.push_back(pressed ? code : -code); };
    }
    bool touch(Event::Type what, Point at, int finger = 0) {
        Event event;
        event.type = what;
        event.at = at;
        event.finger = finger;
        return ui.handle(event);
    }
    std::vector<int> take() { return std::exchange(sent, {}); }

    Ui ui;
    TouchOverlay &overlay;
    std::vector<int> sent;  // negative: released
};
}  // namespace

TEST(TouchOverlay, TakesFingersWhereItsControlsAreSeen) {
    Phone phone;
    // The middle of Fire: at scale 2 it lies 16 + 36 units from the right and lower edges, a
    // margin and half a button, which gives (1496, 696).
    const Point fire = {1600 - 2 * (16 + 36), 800 - 2 * (16 + 36)};
    EXPECT_TRUE(phone.touch(Event::TOUCH_PRESS, fire));
    EXPECT_FALSE(phone.touch(Event::TOUCH_PRESS, {800, 400}, 1)) << "left to the page below";
    EXPECT_FALSE(phone.touch(Event::TOUCH_RELEASE, {800, 400}, 1));
    EXPECT_TRUE(phone.touch(Event::TOUCH_RELEASE, fire));
    EXPECT_THAT(phone.take(), ElementsAre(115, -115));

    phone.touch(Event::TOUCH_PRESS, fire);
    phone.overlay.show_controls(false);
    EXPECT_THAT(phone.take(), ElementsAre(115, -115)) << "hidden controls hold nothing";
    EXPECT_FALSE(phone.touch(Event::TOUCH_PRESS, fire));
    EXPECT_THAT(phone.take(), IsEmpty());
}

TEST(TouchOverlay, ShowsWhatIsHeldAndHowClearlyThePlayerWants) {
    Phone phone;
    const auto drawn_at = [&](const Rect &rect) {
        phone.ui.layout();
        RecordingCanvas canvas(1600, 800);
        phone.ui.draw(canvas);
        for (const auto &call : canvas.calls)
            if (call.kind == RecordingCanvas::FILL && call.to == rect) return int(call.color.a);
        return -1;
    };
    const Rect fire = {2 * 712, 2 * 312, 144, 144};
    EXPECT_EQ(drawn_at(fire), 46);
    phone.touch(Event::TOUCH_PRESS, {fire.x + 9, fire.y + 9});
    EXPECT_EQ(drawn_at(fire), 89);
    phone.overlay.configure(TouchZones::STANDARD, 100, 100, false);
    // The finger is still down. 89 is about 0.35 of 255 and 179 about 0.7, so this setting doubles
    // the shade; 0.8 doubled would pass 1, where shade() stops.
    EXPECT_EQ(drawn_at(fire), 179);
    EXPECT_FLOAT_EQ(phone.overlay.shade(0.8f), 1);
}

TEST(TouchOverlay, MakesRoomForAPad) {
    EXPECT_TRUE(TouchOverlay::wanted(true, false));
    EXPECT_FALSE(TouchOverlay::wanted(true, true));
    EXPECT_TRUE(TouchOverlay::wanted(true, true, true));
    EXPECT_FALSE(TouchOverlay::wanted(false, false, true));
}
