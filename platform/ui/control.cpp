// The tree of controls: owning, measuring, placing and painting.
#include "platform/ui/control.h"

#include <algorithm>
#include <cmath>

#include "platform/ui/tint_canvas.h"
#include "platform/ui/ui.h"

// Controls form a tree in which a parent owns its children and only the root knows the window, so
// whatever concerns the window climbs to the root first. Least sizes are asked for from the
// children upwards and remembered; relayout() forgets them up to the root, and place() then goes
// down and arranges what is dirty or has a new size. Painting takes the same way down. References
// to a control share one pointer, emptied when it is closed or deleted.
ControlRef::ControlRef(Control &control) {
    if (control.gone) return;
    if (!control.link) control.link = std::make_shared<Control *>(&control);
    link = control.link;
}

Control *ControlRef::get() const { return link ? *link : nullptr; }

Control::~Control() {
    if (link) *link = nullptr;
}

// ---- The tree

void Control::adopt(std::unique_ptr<Control> child, size_t at) {
    child->up = this;
    below.insert(below.begin() + std::min(at, below.size()), std::move(child));
    relayout();
    // The vector has grown by one, so size() - 1 is where an appended child stands: with 3
    // children before and the default `at` it went to index 3, and min(at, 3) finds it.
    if (Ui *window = ui()) window->joined(*below[std::min(at, below.size() - 1)]);
}

// The whole subtree goes at once: shown() is false for each control in it while the objects still
// stand in `below`. Old references now give null, and ControlRef makes no new link for a gone
// control.
void Control::mark_gone() {
    gone = true;
    if (link) *link = nullptr;
    link.reset();
    for (const auto &child : below) child->mark_gone();
}

// A second call does nothing. The control is marked before the window hears of it, and the parent
// measures without it because shown() is now false.
void Control::close() {
    if (gone) return;
    Ui *const window = ui();
    mark_gone();
    if (window) window->left(*this);
    if (up) up->relayout();
}

void Control::clear() {
    // By index: closing one may add another.
    for (size_t i = 0; i < below.size(); ++i) below[i]->close();
}

// Depth first, itself before its children; of several with the same name the first on that way
// wins. A closed control hides all below it.
Control *Control::find(const std::string &wanted) {
    if (gone) return nullptr;
    if (name == wanted) return this;
    for (const auto &child : below)
        if (Control *found = child->find(wanted)) return found;
    return nullptr;
}

Ui *Control::ui() const {
    const Control *top = this;
    while (top->up) top = top->up;
    return top->window;
}

bool Control::inside(const Control &other) const {
    for (const Control *at = this; at; at = at->up)
        if (at == &other) return true;
    return false;
}

// ---- Size and place

void Control::set_grow(float share) {
    if (grow == share) return;
    grow = share;
    relayout();
}

void Control::set_align(Align x, Align y) {
    if (align_x == x && align_y == y) return;
    align_x = x, align_y = y;
    relayout();
}

void Control::set_least(float width, float height) {
    if (least_w == width && least_h == height) return;
    least_w = width, least_h = height;
    relayout();
}

void Control::set_shown(bool yes) {
    if (is_shown == yes) return;
    is_shown = yes;
    if (Ui *window = ui(); window && !yes) window->hidden(*this);
    relayout();
}

bool Control::visible() const {
    const Control *at = this;
    for (; at->shown(); at = at->up)
        if (!at->up) return at->window;
    return false;
}

float Control::least_width() {
    if (known_width < 0) known_width = std::ceil(std::max(least_w, measure_width()));
    return known_width;
}

// One height is remembered, for the width in known_for; another width measures again and replaces
// it.
float Control::least_height(float width) {
    if (known_height < 0 || known_for != width) {
        known_height = std::ceil(std::max(least_h, measure_height(width)));
        known_for = width;
    }
    return known_height;
}

// Every ancestor is marked as well: place() stops at a clean control whose size stays the same, so
// a change below it would not be arranged. Siblings keep what they have measured.
void Control::relayout() {
    Control *at = this;
    for (;; at = at->up) {
        at->dirty = true;
        at->known_width = at->known_height = -1;
        if (!at->up) break;
    }
    if (at->window) at->window->redraw();
}

float Control::width_in(float room) { return align_x == Align::FILL ? room : std::min(room, least_width()); }

float Control::measure_width() {
    float widest = 0;
    for (const auto &child : below)
        if (child->shown()) widest = std::max(widest, child->least_width());
    return widest;
}

float Control::measure_height(float width) {
    float highest = 0;
    for (const auto &child : below)
        if (child->shown()) highest = std::max(highest, child->least_height(child->width_in(width)));
    return highest;
}

void Control::arrange() {
    for (const auto &child : below)
        if (child->shown()) place(*child, place_);
}

// FILL counts as START here. In a room of 100 from 10, a size of 40 starts at 40 with CENTER and
// at 70 with END.
static float start_of(Align align, float from, float room, float size) {
    return align == Align::CENTER ? from + (room - size) / 2 : align == Align::END ? from + room - size : from;
}

void Control::place(Control &child, const Rect &room) {
    // The width comes first because the height depends on it; measure_height() asks with the same
    // width_in(), so both agree on how a text wraps.
    const float w = child.width_in(room.w);
    const float h = child.align_y == Align::FILL ? room.h : std::min(room.h, child.least_height(w));
    child.place({start_of(child.align_x, room.x, room.w, w), start_of(child.align_y, room.y, room.h, h), w, h});
}

void Control::place(const Rect &rect) {
    const Rect to = {std::floor(rect.x), std::floor(rect.y), std::max(0.f, std::floor(rect.w)),
                     std::max(0.f, std::floor(rect.h))};
    const bool new_size = to.w != place_.w || to.h != place_.h;
    if (!new_size && !dirty) {
        // Same size and nothing dirty: the children keep their places relative to this one, so
        // moving the subtree is enough.
        if (to != place_) shift(to.x - place_.x, to.y - place_.y);
        return;
    }
    place_ = to;
    // Cleared before arrange(), so that a relayout() called from in there leaves its mark
    // standing.
    dirty = false;
    arrange();
    if (new_size && resized)
        if (Ui *window = ui()) window->notice_size(*this);
}

void Control::shift(float dx, float dy) {
    place_.x += dx, place_.y += dy;
    for (const auto &child : below) child->shift(dx, dy);
}

// ---- Look

void Control::set_style(StylePtr style) {
    own_style = std::move(style);
    restyle();
    relayout();
}

// Goes down the tree, since those below may inherit the style; the relayout() that follows in
// set_style() marks the ancestors.
void Control::restyle() {
    dirty = true;
    known_width = known_height = -1;
    style_changed();
    for (const auto &child : below) child->restyle();
}

const Style &Control::style() const {
    static const Style plain;
    for (const Control *at = this; at; at = at->up)
        if (at->own_style) return *at->own_style;
    return plain;
}

void Control::set_tint(Color color) {
    if (tint == color) return;
    tint = color;
    redraw();
}

void Control::redraw() {
    if (Ui *window = ui()) window->redraw();
}

Rect Control::child_clip() const { return place_; }

void Control::paint(Canvas &canvas, const Rect &seen) {
    if (!shown()) return;
    if (tint != WHITE) {
        TintCanvas tinted(canvas, tint);
        // The tint is white while the control paints itself through the tinted canvas, or this
        // branch would be entered again without end.
        const Color own = std::exchange(tint, WHITE);
        paint(tinted, seen);
        tint = own;
        return;
    }
    const Rect part = place_.meet(seen);
    // Its children are skipped with it, even one that reaches beyond this control's box.
    if (part.w <= 0 || part.h <= 0) return;
    draw(canvas);
    if (clips()) {
        const Rect inner = child_clip();
        canvas.push_clip(inner);
        for (const auto &child : below) child->paint(canvas, inner.meet(seen));
        canvas.pop_clip();
    } else {
        for (const auto &child : below) child->paint(canvas, seen);
    }
    draw_over(canvas);
}

// ---- Focus

void Control::set_enabled(bool yes) {
    if (is_enabled == yes) return;
    is_enabled = yes;
    if (Ui *window = ui(); window && !yes) window->drop_focus(*this);
    redraw();
}

void Control::set_focus_blocked(bool yes) {
    if (blocked == yes) return;
    blocked = yes;
    if (Ui *window = ui(); window && yes) window->drop_focus(*this);
}

bool Control::grab_focus() {
    Ui *const window = ui();
    return window && window->set_focus(this);
}

bool Control::has_focus() const {
    const Ui *const window = ui();
    return window && window->focus() == this;
}

bool Control::hovered() const {
    const Ui *const window = ui();
    return window && window->hover() == this;
}

void Control::clear_neighbor(Event::Action direction) {
    std::erase_if(neighbors, [&](const auto &one) { return one.first == direction; });
}

void Control::set_neighbor(Event::Action direction, Control &to) {
    clear_neighbor(direction);
    neighbors.emplace_back(direction, ControlRef(to));
}

void Control::animate(bool yes) {
    animated = yes;
    if (Ui *window = ui()) window->set_animated(*this, yes);
}
