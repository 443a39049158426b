// The loop that runs a window: events, deferred calls, a frame, and a picture when one is due.
#include <algorithm>

#include "base/clock.h"
#include "base/main_thread.h"
#include "platform/window.h"

static constexpr int64_t SLICE = 4000;  // microseconds between two looks at the input while a turn waits
static constexpr double UNSEEN = 20;    // turns a second of a minimised window

int64_t FrameLimiter::left() const { return std::max<int64_t>(0, due - clock_usec()); }

void FrameLimiter::turn() {
    // A turn that came late, or a display that makes us wait a little longer, moves the beat instead of being made up for.
    due = std::max(due + usec, clock_usec());
}

static void deliver_events(Window &window, WindowClient &client) {
    for (const Event &event : window.poll()) {
        client.event(event);
        if (event.type == Event::CLOSE && client.may_close()) window.quit();
    }
}

// True when a picture was drawn.
static bool one_turn(Window &window, WindowClient &client, double seconds) {
    deliver_events(window, client);
    run_deferred_calls();
    if (window.leaving) return false;
    window.in_play = false;
    client.frame(seconds);
    if (window.leaving || !window.visible()) return false;
    // A display whose rate follows ours flickers in brightness when pictures come now and then.
    const bool steady = window.in_play && window.full_screen() && !window.canvas().software;
    if (!steady && !client.needs_frame() && !window.picture_lost()) return false;
    client.draw(window.start_picture());
    window.present();
    return true;
}

bool turn_window(Window &window, WindowClient &client, double seconds) {
    one_turn(window, client, seconds);
    return !window.leaving;
}

void run_window(Window &window, WindowClient &client) {
    FrameLimiter limiter;
    int64_t last = clock_usec();
    window.leaving = false;
    while (!window.leaving) {
        // A little faster than the display, so that one that does make us wait sets the beat. Asked at each turn: a window
        // moves to another display.
        limiter.set_rate(window.visible() ? window.refresh_rate() * 1.02 : UNSEEN);
        limiter.turn();
        const int64_t now = clock_usec();
        const bool moving = one_turn(window, client, std::min(double(now - last) / 1e6, 0.25));
        last = now;
        // While something moves, keys reach it as they come, not once a picture.
        for (int64_t left; !window.leaving && (left = limiter.left()) > 0;) {
            sleep_usec(moving ? std::min(left, SLICE) : left);
            if (moving) deliver_events(window, client);
        }
    }
}

Picture shot_of(Window &window, WindowClient &client) {
    client.draw(window.start_picture());
    Picture picture = window.screenshot();
    window.start_picture();
    return picture;
}
