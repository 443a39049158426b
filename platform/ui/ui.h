// Everything that one window shows: the tree of controls, the focus, the layers, and the way of events through them.
#pragma once

#include <string>
#include <vector>

#include "platform/ui/control.h"
#include "platform/window.h"

// Lies over the whole window, dims what is behind it and keeps pointer and focus to itself; when it closes, the
// control that had the focus gets it back. A child is centred in its least size; one with `grow` fills the window.
class Layer : public Control {
public:
    Layer() { pointer = true; }
    bool event(const Event &event) override;

    // Cancel was pressed and nobody in the layer took it. Unset: it goes on to the pages.
    std::function<void()> canceled;
    bool dims = true;

protected:
    void arrange() override;
    void draw(Canvas &canvas) override;

private:
    friend class Ui;
    ControlRef focus_before;
};

class Ui : public WindowClient {
public:
    Ui();
    explicit Ui(Window &window) : Ui() {
        this->window = &window;
        text_input = [&window](bool on) { window.text_input(on); };
        resize(window.w(), window.h());
    }
    ~Ui() override;

    Control root;  // pages are its children
    template <class T, class... Arguments>
    T &add(Arguments &&...arguments) {
        return root.add<T>(std::forward<Arguments>(arguments)...);
    }
    Layer &open_layer();       // above everything there is now
    Layer *top_layer() const;  // null: none is open
    Window *window = nullptr;

    // ---- What the main loop calls
    void event(const Event &event) override { handle(event); }
    bool handle(const Event &event);      // true when a control took it
    void frame(double seconds) override;  // animation and layout; deletes what was closed
    bool needs_frame() override { return dirty; }
    void draw(Canvas &canvas) override;
    bool may_close() override { return !closing || closing(); }
    std::function<bool()> closing;  // the window is to close: false keeps it open for now
    void resize(int width, int height);

    // ---- For controls
    void layout();  // now, where something changed; else it happens before the next deferred call and before drawing
    Control *focus() const { return focus_; }
    bool set_focus(Control *control, bool reveal = true);  // null: nobody
    bool can_focus(const Control &control) const;
    bool focus_first(const Control &within);
    bool move_focus(Event::Action direction);
    Control *neighbor(Event::Action direction) const;  // where it would go
    Control *hover() const { return hover_; }
    int clicks() const { return clicks_; }             // 2 while the second press of a double click is handled
    bool touch_rests() const { return touch_rests_; }  // a key, pad or mouse was pressed, and no finger came since
    void redraw() { dirty = true; }
    std::function<void(bool on)> text_input;  // a text field has the focus

private:
    friend class Control;
    friend class Layer;
    friend class ScrollArea;
    using Handler = bool (Control::*)(const Event &);

    // ui.cpp: the tree tells what happens to it
    void joined(Control &subtree);
    void left(Control &subtree);
    void hidden(Control &subtree);
    void drop_focus(Control &subtree);
    void notice_size(Control &control);
    void set_animated(Control &control, bool yes);
    void purge(Control &control);
    const Control &reachable() const;  // the top layer, or everything
    void draw_tooltip(Canvas &canvas);
    const Control *tooltip_owner() const;

    // ui_events.cpp
    bool dispatch(const Event &event);
    bool offer(const Event &event, Handler handler);
    Control *bubble(Control *from, const Event &event);  // who took it
    bool pointer_event(const Event &event);
    void focus_around(Control *pointed);
    bool press(const Event &event);
    bool moved(const Event &event);
    bool touch(const Event &event);
    Control *at(const Control &from, Point point) const;
    void set_hover(Control *control);
    bool belongs_to_taken(const Event &event) const;
    void note_taken(const Event &event, bool took);
    void note_hand(const Event &event);
    void pass_press(Control *to);

    // ui_focus.cpp
    std::vector<Control *> focusables(const Control &within) const;
    Control *nearest(Event::Action direction) const;
    void reveal_focus();

    Control *focus_ = nullptr, *hover_ = nullptr;
    Control *held = nullptr;  // took the pointer's press and gets what follows until it is let go
    std::vector<Control *> animated;
    std::vector<ControlRef> resized;
    std::vector<ControlRef> touched;  // by finger: who took its press
    std::vector<Event> taken;         // keys and buttons whose press someone took: their actions are taken with them
    Point press_at, pointer_at;
    double since_press = 1e9, resting = 0;  // seconds since the last press; since hover or focus moved
    std::string tooltip;                    // shown or about to be
    int clicks_ = 0;
    bool dirty = true, any_closed = false, by_pointer = false, dragged = false, in_layout = false;
    bool reveal_later = false, typing = false, touch_rests_ = false;
};
