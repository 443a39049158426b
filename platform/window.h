// The window: what players see, what they press, and the loop that runs the program's pages.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/canvas.h"
#include "platform/events.h"

class Window {
public:
    Window();
    ~Window();
    Window(const Window &) = delete;
    Window &operator=(const Window &) = delete;

    // Set before open(): the window takes at least two thirds of the screen each way, and the program itself never makes
    // it larger than the screen's free part.
    bool fits_screen = false;

    // Sizes are screen pixels wherever this class names one. False with a readable text when the system has no window
    // or no graphics for us.
    bool open(const std::string &title, int w, int h, bool full_screen = false, std::string *error = nullptr);
    void close();

    int w() const;
    int h() const;
    Rect area() const { return {0, 0, float(w()), float(h())}; }
    void resize(int w, int h);
    bool full_screen() const;
    void set_full_screen(bool on);
    float density() const;          // dots per inch; 96 when the system doesn't tell
    std::string renderer() const;   // who draws: "OpenGL ES 3.2 ...", for the log
    bool drawn_for_nobody() const;  // the system has no display, or a tool wants none
    bool has_touch_screen() const;
    double refresh_rate() const;
    bool visible() const;       // not minimised
    bool picture_lost() const;  // resized or uncovered since the last present(): draw again

    // Drawing: onto the canvas, then present() shows it. A screenshot is what was drawn since the last present().
    Canvas &canvas();
    Canvas &start_picture();  // the canvas, black again
    void present();
    Picture screenshot();

    // What happened since the last call, in order.
    std::vector<Event> poll();
    void put(const Event &event);           // as if the player had done it: a key or button also gives its action
    void put_action(Event::Action action);  // pressed and released
    void show_pointer(bool on);
    void set_icon(const Picture &icon);
    // Set in frame() while a game is played, and good for one turn: the system leaves the player alone (undisturbed.h).
    bool in_play = false;
    void text_input(bool on);  // on: typed text comes as TEXT, and a phone shows its keyboard

    // What is held at this moment.
    bool held(Event::Action action) const;    // by arrow keys, a direction pad or put in from code, not by a stick
    float pad_axis(int pad, int axis) const;  // 0 when the pad is gone
    std::vector<int> pads() const;            // those connected
    std::string pad_name(int pad) const;

    void quit() { leaving = true; }  // run_window ends after this turn, without asking
    bool leaving = false;

private:
    struct Inner;
    std::unique_ptr<Inner> inner;
};

// Keeps turns a given time apart, for displays whose driver doesn't wait.
class FrameLimiter {
public:
    explicit FrameLimiter(double per_second = 60) { set_rate(per_second); }
    void set_rate(double per_second) { usec = int64_t(1e6 / per_second); }
    int64_t left() const;  // microseconds until the next turn is due; 0 when it is
    void turn();           // the turn begins now: the next one is due one interval after this one was

private:
    int64_t usec = 0, due = 0;
};

// What runs in a window: the toolkit's pages, or a tool.
class WindowClient {
public:
    virtual ~WindowClient() = default;
    virtual void event(const Event &event) = 0;
    virtual void frame(double seconds) = 0;  // every turn, drawn or not; seconds since the last one, at most 0.25
    virtual bool needs_frame() = 0;          // true: draw a new picture now
    virtual void draw(Canvas &canvas) = 0;
    // The player closes the window (a CLOSE event came just before). False keeps it open: a game that still has to
    // end calls quit() later.
    virtual bool may_close() { return true; }
};

// Until the window is closed or quit() is called: events as they come, deferred calls, frame(), and a picture when the
// client needs one or the system lost the old one. While nothing changes nothing is drawn, but for a game in full screen:
// it has a picture for each refresh, unless the processor draws them.
void run_window(Window &window, WindowClient &client);

// One turn without any waiting, for tools that step through pages: `seconds` is what frame() is told. False once the
// window is to close.
bool turn_window(Window &window, WindowClient &client, double seconds = 1 / 60.0);
// The client drawn afresh, whether it needed it or not.
Picture shot_of(Window &window, WindowClient &client);
