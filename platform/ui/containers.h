// What arranges controls on a page. Gaps and margins are screen pixels: a page multiplies them by its pixel scale.
#pragma once

#include "platform/ui/control.h"

// One beside the other; children with `grow` share the room that is left.
class Row : public Control {
public:
    explicit Row(float gap = 0, Align pack = Align::START) : gap(gap), pack(pack) {}
    void set_gap(float pixels);

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void arrange() override;

private:
    std::vector<float> widths(float width);
    float gap;
    Align pack;  // where the children stand when none grows
};

// One under the other.
class Column : public Control {
public:
    explicit Column(float gap = 0, Align pack = Align::START) : gap(gap), pack(pack) {}
    void set_gap(float pixels);

protected:
    float measure_height(float width) override;
    void arrange() override;

private:
    float gap;
    Align pack;
};

// Room around its children.
class Margins : public Control {
public:
    explicit Margins(float all = 0) : Margins(all, all, all, all) {}
    Margins(float left, float top, float right, float bottom) : left(left), top(top), right(right), bottom(bottom) {}
    void set_margins(float left, float top, float right, float bottom);

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void arrange() override;

private:
    float left, top, right, bottom;
};

// A row that goes on below when it is full. A child with `grow` takes the room left in its line.
class Flow : public Control {
public:
    explicit Flow(float gap = 0, float line_gap = -1) : gap(gap), line_gap(line_gap < 0 ? gap : line_gap) {}
    void set_gap(float pixels, float line_pixels = -1);

protected:
    float measure_height(float width) override;
    void arrange() override;

private:
    float lay(float width, bool placing);
    float gap, line_gap;
};

// Columns as wide as their widest child; columns with a child that grows share the room left.
class Grid : public Control {
public:
    explicit Grid(int columns = 2, float gap_x = 0, float gap_y = -1)
        : columns(columns), gap_x(gap_x), gap_y(gap_y < 0 ? gap_x : gap_y) {}
    void set_columns(int count);
    void set_gap(float x, float y);

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void arrange() override;

private:
    std::vector<float> widths(float width);
    std::vector<float> heights(const std::vector<float> &sizes);
    int columns;
    float gap_x, gap_y;
};

// A frame with its children inside. With `focusable` it can be a tile.
class Panel : public Control {
public:
    Panel() { pointer = true; }
    explicit Panel(NinePatch frame) : Panel() { set_frame(std::move(frame)); }
    void set_frame(NinePatch frame);  // instead of the style's
    const NinePatch &frame_used() const;

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void arrange() override;
    void draw(Canvas &canvas) override;

private:
    NinePatch frame;
    bool own_frame = false;
};

// Shows a part of its one child and follows the focus. Wheel, a finger and the bar scroll it as well.
class ScrollArea : public Control {
public:
    enum Way { DOWN, ACROSS };
    explicit ScrollArea(Way way = DOWN) : way(way) { pointer = true; }

    void set_way(Way way);
    float offset() const { return at; }
    void scroll_to(float offset);
    void reveal(const Rect &part) override;  // in window pixels
    float farthest() const;                  // the largest offset
    float bar_width() const;                 // the room that the bar takes while it shows
    bool event(const Event &event) override;
    void frame(double seconds) override;
    std::function<void(float offset)> scrolled;

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void arrange() override;
    void draw_over(Canvas &canvas) override;
    Rect child_clip() const override;
    bool clips() const override { return true; }
    bool takes_drag(Point from, Point to) override;

private:
    bool overflows(float room_w, float room_h);
    Rect view() const;  // what the children show in
    Rect bar() const;
    Rect thumb() const;
    float along(Point point) const { return way == DOWN ? point.y : point.x; }
    bool pointer_event(const Event &event);
    bool page(int by);
    bool edge_on(Event::Action direction);
    float line() const;

    Way way;
    float at = 0, length = 0;  // of the content
    enum { NOTHING, BAR, CONTENT } dragging = NOTHING;
    float drag_at = 0, drag_from = 0;  // the offset and the pointer's place when it began
    float speed = 0, last = 0;         // of a flick, in pixels a second
    double since_move = 0;
};
