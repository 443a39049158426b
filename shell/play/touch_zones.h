// The on-screen controls of a touch screen as places and fingers: where the d-pad and the buttons lie, and which
// scancodes the fingers on them hold. Units are the overlay's own pixels, from its top-left corner.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/canvas.h"
#include "sim/scancodes.h"

class TouchZones {
public:
    static constexpr float BUTTON = 72, MARGIN = 16;  // BUTTON: a button's side at 100 %
    enum Arrow : int {                                // scancodes
        UP = Scancodes::KEY_UP,
        DOWN = Scancodes::KEY_DOWN,
        LEFT = Scancodes::KEY_LEFT,
        RIGHT = Scancodes::KEY_RIGHT
    };
    enum Layout { STANDARD, SWAPPED, COMPACT };
    static Layout layout_of(const std::string &setting);  // "standard", "swapped" or "compact"

    struct Button {
        std::string label;
        int code;
        Rect rect;
    };

    explicit TouchZones(const std::string &game_id);

    void configure(Layout layout, int size_percent);
    void resize(float width, float height);

    const std::vector<Button> &buttons() const { return all; }  // the game's own first, then the top row
    size_t actions() const { return action_count; }             // how many are the game's own
    Rect button_rect(const std::string &label) const;           // empty when there is no such button
    const Rect &dpad_rect() const { return dpad; }
    int size() const { return size_percent; }

    std::vector<int> codes_at(Point p) const;
    bool held(int code) const { return holders.count(code) != 0; }

    // Fingers: true when the controls took it. One that begins on a control, the d-pad's middle included, is theirs until
    // it is lifted, wherever it slides. One that begins beside them is nobody's, also when it slides onto one later.
    bool press(int finger, Point p);
    bool move(int finger, Point p);
    bool lift(int finger);
    void release_all();

    std::function<void(int code, bool pressed)> send;

private:
    void lay_out();
    bool on_a_control(Point p) const;
    void hold(int finger, const std::vector<int> &codes);

    std::vector<Button> all;
    size_t action_count;
    Rect dpad;
    float width = 0, height = 0;
    Layout layout = STANDARD;
    int size_percent = 100;
    std::map<int, std::vector<int>> fingers;  // what each of theirs holds; maybe nothing
    std::map<int, int> holders;               // how many fingers hold a code
};
