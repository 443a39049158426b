// Everything that one window shows: the tree of controls, the focus, the layers, and the way of events through them.
#pragma once

#include <string>
#include <vector>

#include "platform/ui/control.h"

// Lies over the whole window, dims what is behind it and keeps pointer and focus to itself; when it closes, the
// control that had the focus gets it back. Its child is centred unless aligned otherwise.
class Layer : public Control {
public:
    Layer();
    bool event(const Event &event) override;

    std::function<void()> canceled;  // cancel pressed and taken by nobody in the layer; unset: it goes on to the pages
    bool dims = true;

protected:
    void arrange() override;
    void draw(Canvas &canvas) override;

private:
    friend class Ui;
    ControlRef focus_before;
};

class Ui {
public:
    Ui();
    ~Ui();

    Control root;  // pages are its children
    template <class T, class... Arguments>
    T &add(Arguments &&...arguments) {
        return root.add<T>(std::forward<Arguments>(arguments)...);
    }
    Layer &open_layer();  // above everything there is now

    // ---- What the main loop calls
    void resize(int width, int height);
    bool handle(const Event &event);  // true when a control took it
    void frame(double seconds);       // repeats of held directions, animation, layout; deletes what was closed
    bool needs_draw() const { return dirty; }
    bool sleeping() const;  // nothing moves: the next frame may wait for an event
    void draw(Canvas &canvas);

    // ---- For controls
    void layout();  // now, where something changed; otherwise it happens before the next deferred call and drawing
    Control *focus() const { return focus_; }
    bool set_focus(Control *control);
    void move_focus(Event::Action direction);
    bool focus_first(Control &within);
    bool can_focus(const Control &control) const;
    Control *hover() const { return hover_; }
    int clicks() const { return clicks_; }  // 2 while a double click's second press is handled
    bool pad_in_use() const { return by_pad; }
    void redraw() { dirty = true; }

    // The system's clipboard, when the window gives one.
    std::function<std::string()> paste;
    std::function<void(const std::string &)> copy;

private:
    friend class Control;
    friend class Layer;
    bool dispatch(const Event &event);
    bool pointer_event(const Event &event);
    bool action_event(const Event &event);
    bool bubble(Control *from, const Event &event);
    bool offer(const Event &event, bool (Control::*handler)(const Event &));
    Control *at(Control &from, Point point, const Rect &seen) const;
    Control *top_layer() const;
    Control *nearest(Event::Action direction) const;
    void forget(Control &subtree);
    void give_back(Layer &layer);
    void purge(Control &control);
    void set_hover(Control *control);
    void draw_tooltip(Canvas &canvas);

    Control *focus_ = nullptr, *hover_ = nullptr, *held = nullptr;  // held: took the press of the pointer
    std::vector<Control *> animated;
    Event held_action;  // a direction or page action that repeats while it is held
    double held_for = 0, next_repeat = 0;
    Event taken;  // the last key or button press that was taken: its action is taken with it
    Point press_at, pointer_at;
    double since_press = 1e9, tooltip_wait = 0;
    int clicks_ = 0;
    bool dirty = true, closing = false, by_pad = false, by_pointer = false, dragged = false;
};
