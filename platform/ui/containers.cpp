// How rows, columns, grids and their like share their room.
#include "platform/ui/containers.h"

#include <algorithm>
#include <cmath>

#include "platform/ui/ui.h"

static std::vector<Control *> shown_in(const Control &parent) {
    std::vector<Control *> shown;
    for (const auto &child : parent.children())
        if (child->shown()) shown.push_back(child.get());
    return shown;
}

// Shares `room` out: every size is at least what it was, and those that grow take the rest by their shares, so that
// two of one share end up alike where there is room for it.
static void share_out(std::vector<float> &sizes, const std::vector<float> &shares, float room) {
    float left = room, total = 0;
    std::vector<bool> open(sizes.size());
    for (size_t i = 0; i < sizes.size(); ++i) {
        open[i] = shares[i] > 0;
        if (open[i])
            total += shares[i];
        else
            left -= sizes[i];
    }
    // Whoever needs more than its share leaves the game with what it needs.
    for (bool again = true; again;) {
        again = false;
        for (size_t i = 0; i < sizes.size(); ++i) {
            if (!open[i] || sizes[i] <= left * shares[i] / total) continue;
            open[i] = false;
            left -= sizes[i];
            total -= shares[i];
            again = true;
        }
    }
    for (size_t i = 0; i < sizes.size(); ++i) {
        if (!open[i]) continue;
        sizes[i] = std::floor(left * shares[i] / total);
        left -= sizes[i];
        total -= shares[i];
    }
}

static float packed(Align pack, float room, float used) {
    const float left = std::max(0.f, room - used);
    return pack == Align::CENTER ? std::floor(left / 2) : pack == Align::END ? left : 0;
}

static float sum_of(const std::vector<float> &sizes, float gap) {
    float sum = gap * float(std::max<size_t>(sizes.size(), 1) - 1);
    for (const float size : sizes) sum += size;
    return sum;
}

// ---- Row

void Row::set_gap(float pixels) {
    gap = pixels;
    relayout();
}

float Row::measure_width() {
    std::vector<float> sizes;
    for (Control *child : shown_in(*this)) sizes.push_back(child->least_width());
    return sum_of(sizes, gap);
}

std::vector<float> Row::widths(float width) {
    std::vector<float> sizes, shares;
    for (Control *child : shown_in(*this)) {
        sizes.push_back(child->least_width());
        shares.push_back(child->grow);
    }
    share_out(sizes, shares, width - gap * float(std::max<size_t>(sizes.size(), 1) - 1));
    return sizes;
}

float Row::measure_height(float width) {
    const auto shown = shown_in(*this);
    const auto sizes = widths(width);
    float highest = 0;
    for (size_t i = 0; i < shown.size(); ++i) highest = std::max(highest, shown[i]->least_height(sizes[i]));
    return highest;
}

void Row::arrange() {
    const auto shown = shown_in(*this);
    const auto sizes = widths(box().w);
    float x = box().x + packed(pack, box().w, sum_of(sizes, gap));
    for (size_t i = 0; i < shown.size(); ++i) {
        place(*shown[i], {x, box().y, sizes[i], box().h});
        x += sizes[i] + gap;
    }
}

// ---- Column

void Column::set_gap(float pixels) {
    gap = pixels;
    relayout();
}

float Column::measure_height(float width) {
    std::vector<float> sizes;
    for (Control *child : shown_in(*this)) sizes.push_back(child->least_height(child->width_in(width)));
    return sum_of(sizes, gap);
}

void Column::arrange() {
    const auto shown = shown_in(*this);
    std::vector<float> sizes, shares;
    for (Control *child : shown) {
        sizes.push_back(child->least_height(child->width_in(box().w)));
        shares.push_back(child->grow);
    }
    share_out(sizes, shares, box().h - gap * float(std::max<size_t>(sizes.size(), 1) - 1));
    float y = box().y + packed(pack, box().h, sum_of(sizes, gap));
    for (size_t i = 0; i < shown.size(); ++i) {
        place(*shown[i], {box().x, y, box().w, sizes[i]});
        y += sizes[i] + gap;
    }
}

// ---- Margins

void Margins::set_margins(float l, float t, float r, float b) {
    left = l, top = t, right = r, bottom = b;
    relayout();
}

float Margins::measure_width() { return Control::measure_width() + left + right; }

float Margins::measure_height(float width) { return Control::measure_height(width - left - right) + top + bottom; }

void Margins::arrange() {
    const Rect &all = box();
    const Rect inner = {all.x + left, all.y + top, all.w - left - right, all.h - top - bottom};
    for (Control *child : shown_in(*this)) place(*child, inner);
}

// ---- Flow

void Flow::set_gap(float pixels, float line_pixels) {
    gap = pixels;
    line_gap = line_pixels < 0 ? pixels : line_pixels;
    relayout();
}

float Flow::measure_height(float width) { return lay(width, false); }

void Flow::arrange() { lay(box().w, true); }

// The height of all lines at that width; places the children on the way when asked to.
float Flow::lay(float width, bool placing) {
    const auto shown = shown_in(*this);
    float y = 0;
    for (size_t first = 0; first < shown.size();) {
        std::vector<float> sizes, shares;
        float used = -gap;
        size_t end = first;
        for (; end < shown.size(); ++end) {
            const float wide = shown[end]->least_width();
            if (end > first && used + gap + wide > width) break;
            used += gap + wide;
            sizes.push_back(std::min(wide, width));
            shares.push_back(shown[end]->grow);
        }
        share_out(sizes, shares, width - gap * float(sizes.size() - 1));
        float high = 0;
        for (size_t i = first; i < end; ++i) high = std::max(high, shown[i]->least_height(sizes[i - first]));
        float x = box().x;
        for (size_t i = first; placing && i < end; ++i) {
            place(*shown[i], {x, box().y + y, sizes[i - first], high});
            x += sizes[i - first] + gap;
        }
        y += high + line_gap;
        first = end;
    }
    return std::max(0.f, y - line_gap);
}

// ---- Grid

void Grid::set_columns(int count) {
    count = std::max(count, 1);
    if (columns == count) return;
    columns = count;
    relayout();
}

void Grid::set_gap(float x, float y) {
    gap_x = x, gap_y = y;
    relayout();
}

std::vector<float> Grid::widths(float width) {
    std::vector<float> sizes(size_t(std::max(columns, 1))), shares(sizes.size());
    size_t at = 0;
    for (Control *cell : shown_in(*this)) {
        const size_t column = at++ % sizes.size();
        sizes[column] = std::max(sizes[column], cell->least_width());
        shares[column] = std::max(shares[column], cell->grow);
    }
    if (width >= 0) share_out(sizes, shares, width - gap_x * float(sizes.size() - 1));
    return sizes;
}

float Grid::measure_width() { return sum_of(widths(-1), gap_x); }

std::vector<float> Grid::heights(const std::vector<float> &sizes) {
    std::vector<float> high;
    size_t at = 0;
    for (Control *cell : shown_in(*this)) {
        const size_t column = at++ % sizes.size();
        if (column == 0) high.push_back(0);
        high.back() = std::max(high.back(), cell->least_height(cell->width_in(sizes[column])));
    }
    return high;
}

float Grid::measure_height(float width) { return sum_of(heights(widths(width)), gap_y); }

void Grid::arrange() {
    const auto sizes = widths(box().w), high = heights(sizes);
    size_t at = 0;
    float x = box().x, y = box().y;
    for (Control *cell : shown_in(*this)) {
        const size_t column = at % sizes.size(), row = at / sizes.size();
        place(*cell, {x, y, sizes[column], high[row]});
        x += sizes[column] + gap_x;
        if (column + 1 == sizes.size()) x = box().x, y += high[row] + gap_y;
        ++at;
    }
}

// ---- Panel

void Panel::set_frame(NinePatch other) {
    const bool same_room = own_frame && frame.content == other.content;
    frame = std::move(other);
    own_frame = true;
    if (same_room)
        redraw();
    else
        relayout();
}

const NinePatch &Panel::frame_used() const { return own_frame ? frame : style().panel; }

float Panel::measure_width() { return Control::measure_width() + 2 * frame_used().content; }

float Panel::measure_height(float width) {
    const float inset = frame_used().content;
    return Control::measure_height(width - 2 * inset) + 2 * inset;
}

void Panel::arrange() {
    const Rect inner = box().inset(frame_used().content);
    for (Control *child : shown_in(*this)) place(*child, inner);
}

void Panel::draw(Canvas &canvas) {
    if (frame_used().texture) canvas.nine_patch(frame_used(), box());
}
