// A page longer than its place: it follows the focus and can be turned by keys, pad, wheel, bar and finger.
#include <algorithm>
#include <cmath>

#include "platform/ui/bars.h"
#include "platform/ui/containers.h"
#include "platform/ui/ui.h"

constexpr float LINES_A_NOTCH = 3;
constexpr float FLICK_STOPS_AT = 30;  // pixels a second

float ScrollArea::line() const { return style().font->height(style().scale); }

float ScrollArea::bar_width() const { return (style().bar.width + 2) * float(style().scale); }

void ScrollArea::set_way(Way other) {
    if (way == other) return;
    way = other;
    // The offset was a distance along the other axis and means nothing on the new one.
    at = 0;
    relayout();
}

float ScrollArea::measure_width() { return way == DOWN ? Control::measure_width() + bar_width() : 0; }

// Along its way the area asks for no room of its own: it takes what it is given and scrolls the
// rest.
float ScrollArea::measure_height(float width) { return way == DOWN ? 0 : Control::measure_height(width) + bar_width(); }

bool ScrollArea::overflows(float room_w, float room_h) {
    // Also stores `length`, which view(), farthest() and the thumb read, so arrange() must call
    // this before it uses them.
    length = way == DOWN ? Control::measure_height(room_w) : Control::measure_width();
    return length > (way == DOWN ? room_h : room_w);
}

Rect ScrollArea::view() const {
    const Rect &all = box();
    if (length <= (way == DOWN ? all.h : all.w)) return all;
    return way == DOWN ? Rect{all.x, all.y, all.w - bar_width(), all.h}
                       : Rect{all.x, all.y, all.w, all.h - bar_width()};
}

Rect ScrollArea::child_clip() const { return view(); }

void ScrollArea::arrange() {
    if (overflows(box().w, box().h)) {
        // The bar takes width from the content, whose lines may then wrap into more, so the length
        // is measured again. The result is ignored: the bar stays once it was needed.
        overflows(box().w - (way == DOWN ? bar_width() : 0), box().h);
        length = std::max(length, (way == DOWN ? box().h : box().w) + 1);  // narrower lines never take the bar away
    }
    // The content may have become shorter since the last layout, which would leave the offset
    // behind its end.
    at = std::clamp(at, 0.f, farthest());
    Rect room = view();
    // The child is moved back by the offset and is at least as long as the view: scrolled by 70,
    // content 500 long starts 70 above the view's top.
    if (way == DOWN)
        room.y -= at, room.h = std::max(room.h, length);
    else
        room.x -= at, room.w = std::max(room.w, length);
    for (const auto &child : children())
        if (child->shown()) place(*child, room);
}

float ScrollArea::farthest() const { return std::max(0.f, length - (way == DOWN ? box().h : box().w)); }

void ScrollArea::scroll_to(float offset) {
    // Whole offsets keep the content on whole screen pixels. An unchanged one returns early, so
    // `scrolled` is told of real moves only.
    offset = std::floor(std::clamp(offset, 0.f, farthest()));
    if (offset == at) return;
    at = offset;
    arrange();
    redraw();
    if (scrolled) scrolled(at);
}

void ScrollArea::reveal(const Rect &part) {
    const Rect seen = view();
    // `part` is in the same coordinates as box(), with the present offset already in it; `from` is
    // therefore the distance from the edge of the view.
    const float from = way == DOWN ? part.y - seen.y : part.x - seen.x, size = way == DOWN ? part.h : part.w;
    const float room = way == DOWN ? seen.h : seen.w;
    // A bit of what comes next stays in sight, so that players see that there is more.
    const float more = std::clamp((room - size) / 2, 0.f, 1.5f * line());
    if (from - more < 0)
        scroll_to(at + from - more);
    else if (from + size + more > room)
        scroll_to(at + from + size + more - room);
}

// ---- The bar

Rect ScrollArea::bar() const {
    if (farthest() <= 0) return {};
    const float wide = style().bar.width * float(style().scale);
    const Rect &all = box();
    return way == DOWN ? Rect{all.right() - wide, all.y, wide, all.h} : Rect{all.x, all.bottom() - wide, all.w, wide};
}

Rect ScrollArea::thumb() const { return thumb_of(bar(), way == DOWN, at, length); }

void ScrollArea::draw_over(Canvas &canvas) {
    if (farthest() > 0) draw_bar(canvas, style(), bar(), thumb(), dragging == BAR);
}

// ---- What the player does

bool ScrollArea::event(const Event &event) {
    if (event.type == Event::WHEEL) {
        const float before = at;
        scroll_to(at - event.value * LINES_A_NOTCH * line());
        return at != before;
    }
    if (event.type == Event::ACTION_PRESS) {
        if (event.action == Event::PAGE_UP || event.action == Event::PAGE_DOWN)
            return page(event.action == Event::PAGE_UP ? -1 : 1);
        return edge_on(event.action);
    }
    return pointer_event(event);
}

bool ScrollArea::pointer_event(const Event &event) {
    const float here = along(event.at);
    if (event.type == Event::MOUSE_PRESS && event.button == 1) {
        speed = 0;
        const Rect grip = thumb();
        if (bar().has(event.at)) {
            dragging = BAR;
            // A press beside the thumb turns most of a page towards the pointer. The drag starts
            // from the new offset, as drag_at is stored further down.
            if (!grip.has(event.at))
                scroll_to(at + (here < along({grip.x, grip.y}) ? -1 : 1) * 0.9f * along({box().w, box().h}));
        } else if (event.from_touch && farthest() > 0) {
            dragging = CONTENT;
        } else {
            return false;
        }
    } else if (event.type == Event::MOUSE_MOVE && dragging != NOTHING) {
        // On the bar a pixel stands for length / bar pixels of content, 5 for 1000 in 200; a
        // finger pulls the content itself, hence -1. Each position is reckoned from the start of
        // the drag, so rounding never adds up.
        const float ratio = dragging == BAR ? length / std::max(1.f, along({box().w, box().h})) : -1;
        scroll_to(drag_at + (here - drag_from) * ratio);
        if (dragging == CONTENT) {
            // Pixels a second, positive towards the end. frame() counts since_move; a second move
            // within one frame finds 0 there and keeps the speed it had.
            speed = since_move > 0 ? (last - here) / float(since_move) : speed;
            since_move = 0;
            last = here;
        }
        return true;
    } else if (event.type == Event::MOUSE_RELEASE && dragging != NOTHING) {
        // A finger that rested before it was lifted doesn't flick, however fast it moved earlier.
        const bool flicked = dragging == CONTENT && since_move < 0.05 && std::abs(speed) > FLICK_STOPS_AT;
        dragging = NOTHING;
        animate(flicked);
        redraw();
        return true;
    } else {
        return false;
    }
    drag_at = at, drag_from = last = here, since_move = 0;
    // Dragging the content needs frames to time the moves; dragging the bar doesn't.
    animate(dragging == CONTENT);
    redraw();
    return true;
}

bool ScrollArea::takes_drag(Point from, Point to) {
    const float x = std::abs(to.x - from.x), y = std::abs(to.y - from.y);
    // Only a drag mostly along the area's way is taken, and only if there is something to scroll.
    // It then counts from `to`, so the content doesn't jump by the distance already gone.
    if (farthest() <= 0 || (way == DOWN ? x > y : y > x)) return false;
    dragging = CONTENT;
    drag_at = at, drag_from = last = along(to), since_move = 0;
    speed = 0;
    animate(true);
    return true;
}

void ScrollArea::frame(double seconds) {
    if (dragging != NOTHING) {
        since_move += seconds;
        return;
    }
    const float before = at;
    scroll_to(at + std::round(speed * float(seconds)));
    // The exponential slows the flick alike at any frame rate: after a quarter of a second 1000
    // has become about 368.
    speed *= float(std::exp(-4 * seconds));
    // Also ends at the edge, where the offset no longer moves. Steps below a pixel are left out of
    // that test, as they may round to no move in mid-content.
    if (std::abs(speed) < FLICK_STOPS_AT || (at == before && std::abs(speed * float(seconds)) >= 1)) animate(false);
}

// The focus goes a page on, to what stands there; without one the page turns alone.
bool ScrollArea::page(int by) {
    const Control *focus = ui() ? ui()->focus() : nullptr;
    if (!focus || farthest() <= 0) return false;
    const float step = 0.9f * along({view().w, view().h}) * float(by);
    const Rect from = focus->box();
    const float wanted = along({from.x, from.y}) + step, aside = way == DOWN ? from.x : from.y;
    Control *best = nullptr;
    float least = 0;
    for (Control *one : ui()->focusables(*this)) {
        const float there = along({one->box().x, one->box().y});
        if (one == this || (there - along({from.x, from.y})) * float(by) <= 0) continue;
        // A miss along the way weighs four times as much as one to the side: 10 pixels off the
        // wanted place cost 40, as much as 40 aside.
        const float off = std::abs(there - wanted) * 4 + std::abs((way == DOWN ? one->box().x : one->box().y) - aside);
        if (!best || off < least) best = one, least = off;
    }
    if (best) return ui()->set_focus(best);
    const float before = at;
    scroll_to(at + step);
    return at != before;
}

// A direction that leads out of the area first shows what is left of it that way.
bool ScrollArea::edge_on(Event::Action direction) {
    const Event::Action back = way == DOWN ? Event::UP : Event::LEFT, on = way == DOWN ? Event::DOWN : Event::RIGHT;
    if ((direction != back && direction != on) || !ui() || !ui()->focus()) return false;
    const Control *next = ui()->neighbor(direction);
    // While the next control is still inside, the direction is left to the focus. At the edge the
    // offset stays the same and false lets the focus leave.
    if (next && next->inside(*this)) return false;
    const float before = at;
    scroll_to(at + (direction == on ? 2 : -2) * line());
    return at != before;
}
