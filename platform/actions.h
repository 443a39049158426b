// Turns keys, pad buttons and the left stick into the actions that steer pages, and repeats those that are held.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/events.h"

class Actions {
public:
    // Appends the event and right behind it the actions it gives.
    void take(const Event &event, int64_t now_usec, std::vector<Event> &out);
    void repeat(int64_t now_usec, std::vector<Event> &out);
    bool held(Event::Action action) const;  // not by a stick

    bool typing = false;  // Space writes

private:
    enum Source { KEYBOARD, PAD, STICK, CODE };
    struct Held {
        Source source;
        int pad, number;  // key, button, or axis
        Event::Action action;
        int64_t next;  // when it comes again
        int64_t gap;
    };

    void press(Source source, int pad, int number, Event::Action action, int64_t now, std::vector<Event> &out);
    void release(Source source, int pad, int number, std::vector<Event> &out);
    void release_held(size_t at, std::vector<Event> &out);
    void stick(const Event &event, int64_t now, std::vector<Event> &out);

    std::vector<Held> all;
};
