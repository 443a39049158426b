// A control: one thing on a page, with a place, children, a look and a share of what the player does.
//
//     auto &row = page.add<Row>(8);
//     auto &back = row.add<Button>("Back", [&] { page.close(); });
//     back.grab_focus();
//
// A parent owns its children. Sizes and places are whole screen pixels of the window. A plain Control lays its
// children over each other, each filling it (or placed by its align_x and align_y).
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/canvas.h"
#include "platform/events.h"
#include "platform/ui/style.h"

class Control;
class Ui;

// Remembers a control and knows when it is gone.
class ControlRef {
public:
    ControlRef() = default;
    ControlRef(Control &control);
    Control *get() const;  // null once it was closed or deleted
    explicit operator bool() const { return get(); }

private:
    std::shared_ptr<Control *> link;
};

template <class T>
class Ref {
public:
    Ref() = default;
    Ref(T &control) : ref(control) {}
    T *get() const { return static_cast<T *>(ref.get()); }
    T *operator->() const { return get(); }
    T &operator*() const { return *get(); }
    explicit operator bool() const { return get(); }

private:
    ControlRef ref;
};

enum class Align { FILL, START, CENTER, END };

class Control {
public:
    Control() = default;
    virtual ~Control();
    Control(const Control &) = delete;
    Control &operator=(const Control &) = delete;

    // ---- The tree. A closed control is out of sight and out of play at once; it is deleted at the end of the frame,
    // so a page may be closed by its own button.
    template <class T, class... Arguments>
    T &add(Arguments &&...arguments) {
        auto child = std::make_unique<T>(std::forward<Arguments>(arguments)...);
        T &added = *child;
        adopt(std::move(child));
        return added;
    }
    void adopt(std::unique_ptr<Control> child, size_t at = size_t(-1));
    void close();
    void clear();                            // closes every child
    Control *find(const std::string &name);  // below this one, itself included
    Control *parent() const { return up; }
    const std::vector<std::unique_ptr<Control>> &children() const { return below; }  // closed ones too, until deleted
    Ui *ui() const;                           // null while it stands in no window
    bool inside(const Control &other) const;  // in `other`'s subtree, or it

    std::string name;

    // ---- Size and place. Change these through the functions once the control is on a page.
    Align align_x = Align::FILL, align_y = Align::FILL;  // in the room that the parent gives
    float grow = 0;                                      // share of the room that a row, column or grid has left
    void set_grow(float share);
    void set_align(Align x, Align y);
    void set_least(float width, float height);  // never smaller than this
    void set_shown(bool yes);
    void show() { set_shown(true); }
    void hide() { set_shown(false); }
    bool shown() const { return is_shown && !gone; }  // itself; its parents may be hidden
    bool visible() const;                             // shown, in a window, and every parent as well

    float least_width();
    float least_height(float width);            // when it is that wide: texts wrap
    float width_in(float room);                 // by its alignment
    const Rect &box() const { return place_; }  // in window pixels
    void relayout();                            // what it needs has changed
    std::function<void()> resized;              // after its size has changed

    // ---- Look
    void set_style(StylePtr style);  // for it and all below it
    const Style &style() const;
    void set_tint(Color tint);  // multiplies the colours of it and all below it
    void redraw();
    std::string tooltip;

    // ---- Focus, and what the player does
    bool focusable = false;  // may have the focus
    bool types = false;      // takes typed text: a phone shows its keyboard
    bool pointer = false;    // mouse and touches reach it; else they go to what lies under it
    void set_enabled(bool yes);
    bool enabled() const { return is_enabled; }
    void set_focus_blocked(bool yes);  // nothing in it may take the focus, until it is allowed again
    bool grab_focus();                 // false when it can't have it now
    bool has_focus() const;
    bool hovered() const;
    // Where a direction, NEXT or PREVIOUS leads from here; a control may point to itself. Unset: the nearest one.
    void set_neighbor(Event::Action direction, Control &to);
    void clear_neighbor(Event::Action direction);
    std::function<void()> focused, unfocused;

    // An event is offered in this order until someone returns true: it is taken.
    virtual bool input(const Event &) { return false; }      // every visible control, the topmost first
    virtual bool event(const Event &) { return false; }      // the focused or pointed-at one, then its parents
    virtual bool unhandled(const Event &) { return false; }  // every visible control, the topmost first

    // Called once a frame while animate(true) holds; such a page never sleeps.
    virtual void frame(double /*seconds*/) {}
    void animate(bool yes);

protected:
    // What kinds of controls fill in. Their own least size, without set_least; the place of their children; drawing.
    virtual float measure_width();
    virtual float measure_height(float width);
    virtual void arrange();
    virtual void draw(Canvas &) {}
    virtual void draw_over(Canvas &) {}  // after the children
    virtual void focus_changed(bool /*has*/) {}
    virtual void style_changed() {}                        // what was made from the style is stale
    virtual void reveal(const Rect &) {}                   // a scroll area brings this part into sight
    virtual Rect tooltip_place() const { return place_; }  // the tooltip stands below it; without a width: ends there
    virtual Rect child_clip() const;                       // children are seen and touched only in here
    virtual bool clips() const { return false; }
    // A touch that began on a child moved: true takes it over from the child (a scroll area does, to scroll).
    virtual bool takes_drag(Point /*from*/, Point /*to*/) { return false; }

    void place(const Rect &rect);                         // parents call it for their children
    static void place(Control &child, const Rect &room);  // by the child's alignment
    void shift(float dx, float dy);                       // moves it and all below it

    friend class Ui;
    friend class ScrollArea;

private:
    void paint(Canvas &canvas, const Rect &seen);
    void restyle();
    void mark_gone();

    Control *up = nullptr;
    Ui *window = nullptr;  // of the root only
    std::vector<std::unique_ptr<Control>> below;
    std::shared_ptr<Control *> link;  // for ControlRef
    std::vector<std::pair<Event::Action, ControlRef>> neighbors;
    StylePtr own_style;
    Color tint = WHITE;
    Rect place_;
    float least_w = 0, least_h = 0;
    float known_width = -1, known_height = -1, known_for = -1;  // measured before; -1: measure again
    bool is_shown = true, is_enabled = true, gone = false, blocked = false, dirty = true, animated = false;

    friend class ControlRef;
};
