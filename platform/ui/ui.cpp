// The root of all controls: layout, animation, layers, tooltips, and deleting what was closed.
#include "platform/ui/ui.h"

#include <algorithm>
#include <cmath>

// Keeps the control tree in step with the focus, the hover, the held press and the animation list
// while controls join, hide and leave. Closed controls are only marked at first; `frame` deletes
// them as its last step, so pointers in use during a frame stay good. Each frame animates, lays
// out, gives an open layer a focus if nobody has one, and counts towards the tooltip. Drawing lays
// out once more before it paints.
constexpr double TOOLTIP_AFTER = 0.6, TOOLTIP_AFTER_FOCUS = 1.2;  // seconds

// ---- Layers

void Layer::arrange() {
    const Rect &room = box();
    for (const auto &child : children()) {
        if (!child->shown()) continue;
        if (child->grow > 0) {
            place(*child, room);
            continue;
        }
        // Width comes first, since the least height depends on it.
        const float w = std::min(room.w, child->least_width()), h = std::min(room.h, child->least_height(w));
        place(*child, {room.x + std::floor((room.w - w) / 2), room.y + std::floor((room.h - h) / 2), w, h});
    }
}

void Layer::draw(Canvas &canvas) {
    if (dims) canvas.fill_rect(box(), style().veil);
}

bool Layer::event(const Event &event) {
    if (event.type == Event::ACTION_PRESS && event.action == Event::CANCEL && canceled) {
        canceled();
        return true;
    }
    // Pointer events end here even when nothing in the layer wanted them. The range test, also
    // used in `dispatch`, relies on the mouse and touch types being neighbours in the enum.
    return event.type >= Event::MOUSE_PRESS && event.type <= Event::TOUCH_MOVE;
}

Layer &Ui::open_layer() {
    Layer &layer = add<Layer>();
    // Noted before the next line clears it. The focus then stays empty until `frame` looks for a
    // first control in the layer.
    if (focus_) layer.focus_before = ControlRef(*focus_);
    set_focus(nullptr);
    return layer;
}

Layer *Ui::top_layer() const {
    const auto &pages = root.children();
    for (auto page = pages.rbegin(); page != pages.rend(); ++page)
        if ((*page)->shown())
            if (auto *layer = dynamic_cast<Layer *>(page->get())) return layer;
    return nullptr;
}

const Control &Ui::reachable() const {
    const Layer *layer = top_layer();
    return layer ? static_cast<const Control &>(*layer) : root;
}

// ---- What happens to the tree

Ui::Ui() { root.window = this; }

Ui::~Ui() {
    // While everything still stands: a page may look around once more when it goes.
    root.clear();
    purge(root);
}

void Ui::joined(Control &subtree) {
    any_closed = true;  // it may bring closed ones along
    if (subtree.animated) set_animated(subtree, true);
    for (const auto &child : subtree.children()) joined(*child);
}

void Ui::hidden(Control &subtree) {
    drop_focus(subtree);
    if (hover_ && hover_->inside(subtree)) hover_ = nullptr;
    if (held && held->inside(subtree)) held = nullptr;
}

void Ui::drop_focus(Control &subtree) {
    if (focus_ && focus_->inside(subtree)) set_focus(nullptr);
}

void Ui::left(Control &subtree) {
    any_closed = true;
    // The list holds bare pointers, so they must go before `purge` deletes the controls.
    std::erase_if(animated, [&](const Control *one) { return one->inside(subtree); });
    // Asked before `hidden`, which clears the focus.
    const bool had_focus = focus_ && focus_->inside(subtree);
    hidden(subtree);
    auto *layer = dynamic_cast<Layer *>(&subtree);
    if (!layer || subtree.parent() != &root) return;
    if (had_focus || !focus_) {
        if (Control *before = layer->focus_before.get()) set_focus(before);
        return;
    }
    for (const auto &page : root.children())  // a layer above it gives the focus back in its place
        if (auto *above = dynamic_cast<Layer *>(page.get()); above && above->shown() && !above->focus_before)
            above->focus_before = layer->focus_before;
}

void Ui::notice_size(Control &control) { resized.emplace_back(control); }

void Ui::set_animated(Control &control, bool yes) {
    // Removing first keeps a control from being listed twice and getting two steps per frame.
    std::erase(animated, &control);
    if (yes && !control.gone) animated.push_back(&control);
}

void Ui::purge(Control &control) {
    // The closed ones die when this list goes out of scope, after `below` is free of its null
    // entries, so destructors never meet a half-cleaned list.
    std::vector<std::unique_ptr<Control>> closed;
    for (auto &child : control.below)
        if (child->gone) closed.push_back(std::move(child));
    std::erase(control.below, nullptr);
    for (const auto &child : control.below) purge(*child);
}

// ---- Frames

void Ui::resize(int width, int height) {
    root.set_least(float(width), float(height));
    root.relayout();
    reveal_later = true;
    layout();
}

void Ui::layout() {
    // A `resized` handler may call back into here; the loop already running picks up what it
    // changed.
    if (in_layout) return;
    in_layout = true;
    // Who is told of a new size may change the page again; a page that never comes to rest is drawn as it stands.
    for (int round = 0; root.dirty && round < 10; ++round) {
        root.place({0, 0, root.least_w, root.least_h});
        // The list is emptied before anyone is told, so sizes noted by the handlers wait for the
        // next round.
        for (const ControlRef &changed : std::exchange(resized, {}))
            if (Control *control = changed.get(); control && control->resized) control->resized();
    }
    in_layout = false;
    if (reveal_later) reveal_focus();
}

void Ui::frame(double seconds) {
    since_press += seconds;
    // A copy, because a control's step may add or remove others. The search in the live list skips
    // those that left meanwhile.
    const std::vector<Control *> moving = animated;
    for (Control *control : moving)
        if (std::find(animated.begin(), animated.end(), control) != animated.end() && control->visible())
            control->frame(seconds);
    layout();
    if (const Layer *layer = top_layer(); layer && !focus_) focus_first(*layer);

    const Control *owner = tooltip_owner();
    const std::string &text = owner ? owner->tooltip : std::string();
    if (text != tooltip) {
        if (resting < 0) redraw();
        tooltip = text;
        resting = 0;
    } else if (!text.empty() && resting >= 0) {
        resting += seconds;
        // With steps of 0.25 s under the pointer, the count goes 0, 0.25, 0.5, 0.75 and the
        // tooltip shows on the fourth frame. A negative count means it is showing.
        if (resting > (by_pointer ? TOOLTIP_AFTER : TOOLTIP_AFTER_FOCUS)) {
            resting = -1;  // it shows
            redraw();
        }
    }
    if (any_closed) {
        any_closed = false;
        purge(root);
    }
}

void Ui::draw(Canvas &canvas) {
    layout();
    // Cleared before painting, so a redraw asked for while painting still brings another frame.
    dirty = false;
    root.paint(canvas, root.box());
    if (resting < 0) draw_tooltip(canvas);
}

// ---- Tooltips

const Control *Ui::tooltip_owner() const {
    const Control *at = by_pointer ? hover_ : focus_;
    while (at && at->tooltip.empty()) at = at->parent();
    // No tooltip while a press is held.
    return held ? nullptr : at;
}

void Ui::draw_tooltip(Canvas &canvas) {
    const Control *owner = tooltip_owner();
    if (!owner || owner->tooltip.empty()) return;
    const Style &style = owner->style();
    const float unit = float(style.scale), inset = style.tooltip.frame.content;
    const Rect &window = root.box();
    const float room = std::min(window.w - 8 * unit, 300 * unit) - 2 * inset;
    const auto lines = style.font->wrap(owner->tooltip, style.scale, room);
    float widest = 0;
    for (const auto &line : lines) widest = std::max(widest, style.font->width(line, style.scale));
    const float line = style.font->height(style.scale);
    // One unit less, for a line's width includes the gap behind its last character.
    const float w = widest + 2 * inset - unit, h = line * float(lines.size()) + 2 * inset - unit;
    const Rect by = owner->tooltip_place();
    float x = by_pointer ? pointer_at.x + 8 * unit : by.w > 0 ? by.x + 4 * unit : by.x - w;
    float y = by_pointer ? pointer_at.y + 14 * unit : by.bottom() + 2 * unit;
    // Flips above when it would pass the bottom: in a window 200 high, at unit 1, with the pointer
    // at 180 and a height of 20, 194 + 20 is too much, so it starts at 156.
    if (y + h > window.h) y = (by_pointer ? pointer_at.y - 4 * unit : by.y - 2 * unit) - h;
    // The inner maximum keeps the upper bound from falling below 0, which `clamp` does not allow;
    // a tooltip wider than the window starts at the left edge.
    x = std::clamp(x, 0.f, std::max(0.f, window.w - w));
    const Rect box = {std::floor(x), std::floor(std::max(0.f, y)), w, h};
    if (style.tooltip.frame.texture)
        canvas.nine_patch(style.tooltip.frame, box);
    else
        canvas.fill_rect(box, BLACK);
    for (size_t i = 0; i < lines.size(); ++i)
        style.font->draw(canvas, {box.x + inset, box.y + inset + line * float(i)}, lines[i], style.scale,
                         style.tooltip.text);
}
