// Where the player looks.
#include <algorithm>
#include <cmath>

#include "shell/maker/maker_view.h"

static constexpr float TILE = GameContents::TILE;

// ---- Places of the window and of the level

Point MakerView::level_corner() const { return {box().x - scroll.x * zoom, box().y - scroll.y * zoom}; }

Point MakerView::view_size() const { return {box().w / zoom, box().h / zoom}; }

// Undoes _cell_rect: takes off the corner, then the zoom, then the tile size. floor, unlike a
// plain cast, makes a point just left of the level cell -1 and not 0. The result may lie outside
// the level, and act_at tests for that.
LevelCell MakerView::cell_at(Point point) const {
    const Point corner = level_corner();
    return {int(std::floor((point.x - corner.x) / zoom / TILE)), int(std::floor((point.y - corner.y) / zoom / TILE))};
}

Rect MakerView::_cell_rect(LevelCell cell) const {
    const Point corner = level_corner();
    const float size = TILE * zoom;
    return {std::round(corner.x + float(cell.x) * size), std::round(corner.y + float(cell.y) * size), size, size};
}

MakerView::Sight MakerView::in_sight() const {
    const Point view = view_size();
    const auto first = [](float from) { return std::max(0, int(std::floor(from / TILE))); };
    // The second corner is exclusive, as it may equal the level's width or height. A scroll of 2.5
    // tiles and a view of 10 give columns from 2 up to ceil(12.5) + 1 = 14.
    const auto end = [](float to, int most) { return std::min(most, int(std::ceil(to / TILE)) + 1); };
    return {{first(scroll.x), first(scroll.y)},
            {end(scroll.x + view.x, model.level->width), end(scroll.y + view.y, model.level->height)}};
}

// ---- The cursor

void MakerView::move_cursor(LevelCell step) {
    if (!model.level) return;
    cursor = {std::clamp(cursor.x + step.x, 0, model.level->width - 1),
              std::clamp(cursor.y + step.y, 0, model.level->height - 1)};
    kept = cursor;
    _follow();
    if (hovered) hovered(cursor);
    redraw();
}

void MakerView::set_cursor(LevelCell cell) {
    cursor = cell;
    // A step of nothing still clamps the cell, scrolls to it and tells hovered.
    move_cursor({0, 0});
}

void MakerView::centre_on_start() {
    if (!model.level) return;
    const LevelCell start = model.start_at();
    cursor = kept = start == NO_CELL ? LevelCell{model.level->width / 2, model.level->height / 2} : start;
    const Point view = view_size();
    scroll = {float(cursor.x) * TILE - view.x / 2, float(cursor.y) * TILE - view.y / 2};
    _clamp();
    redraw();
}

// So that the player sees where he goes, some room stays between the cursor and the edge.
static float followed(float scroll, float view, float cursor) {
    // In a view of 320 the margin is 48: with scroll 100 a cursor at 120 lies below 148, so the
    // scroll becomes 72. A narrow view takes a quarter of itself, so that both margins fit.
    const float margin = std::min(48.f, view / 4);
    if (cursor < scroll + margin) return cursor - margin;
    return std::max(scroll, cursor + TILE - view + margin);
}

void MakerView::_follow() {
    const Point view = view_size();
    scroll = {followed(scroll.x, view.x, float(cursor.x) * TILE), followed(scroll.y, view.y, float(cursor.y) * TILE)};
    _clamp();
}

// ---- Scrolling and zoom

// A small level stands in the middle; of what lies around a large one two cells can be seen.
static float clamped(float scroll, float view, float level) {
    constexpr float BEYOND = 2 * TILE;
    // A view of 320 over a level of 200 gives -60, which leaves 60 on both sides. Otherwise the
    // level is larger than the view, so the clamp's lower bound stays below its upper one.
    return view >= level ? (level - view) / 2 : std::clamp(scroll, -BEYOND, level - view + BEYOND);
}

void MakerView::_clamp() {
    if (!model.level) return;
    const Point view = view_size();
    scroll = {clamped(scroll.x, view.x, float(model.level->width) * TILE),
              clamped(scroll.y, view.y, float(model.level->height) * TILE)};
}

void MakerView::arrange() { _clamp(); }

void MakerView::pan(Point by) {
    scroll = {scroll.x - by.x / zoom, scroll.y - by.y / zoom};
    _clamp();
    redraw();
}

static Point middle_of(const Rect &rect) { return {rect.x + rect.w / 2, rect.y + rect.h / 2}; }

void MakerView::zoom_step(int direction) { zoom_step(direction, middle_of(box())); }

void MakerView::zoom_step(int direction, Point around) {
    const auto distance = [this](float step) { return std::abs(step - zoom); };
    // zoom_whole may have left a zoom that is not in ZOOMS, so the step counts from the nearest
    // entry; at either end of the table it stays there.
    const auto now = std::ranges::min_element(ZOOMS, {}, distance) - std::begin(ZOOMS);
    set_zoom(ZOOMS[std::clamp<ptrdiff_t>(now + direction, 0, std::ssize(ZOOMS) - 1)], around);
}

void MakerView::set_zoom(float to) { set_zoom(to, middle_of(box())); }

void MakerView::set_zoom(float to, Point around) {
    const Point at = {around.x - box().x, around.y - box().y};
    // Keeps the level's point under around in its place: with scroll 0 and at.x 100, going from
    // zoom 1 to 2 gives 0 + 100 - 50 = 50, and (100 - 50) * 2 is 100 again. This needs the old
    // zoom, so it comes before the assignment; _clamp may still shift the point.
    scroll = {scroll.x + at.x / zoom - at.x / to, scroll.y + at.y / zoom - at.y / to};
    zoom = to;
    _clamp();
    redraw();
}

void MakerView::zoom_whole() {
    // An empty box would make the zoom 0, and view_size divides by it.
    if (!model.level || box().w <= 0 || box().h <= 0) return;
    const float w = float(model.level->width) * TILE, h = float(model.level->height) * TILE;
    zoom = std::min(box().w / w, box().h / h);
    scroll = {(w - view_size().x) / 2, (h - view_size().y) / 2};
    _clamp();
    redraw();
}

bool MakerView::whole_shown() const {
    // One pixel is let pass, since the zoom from zoom_whole, multiplied back, may come out
    // slightly above the box.
    return model.level && float(model.level->width) * TILE * zoom <= box().w + 1 &&
           float(model.level->height) * TILE * zoom <= box().h + 1;
}
