/*
 * Paints the canvas from back to front: the level's tiles, markers, links, the level's outline,
 * Zuvu's trail, short-lived effects, the fill box and last the tool's preview. Positions come from
 * _cell_rect() and level_corner(), so scroll and zoom apply to all layers alike. Drawing changes
 * nothing in the level; it reads the tool, cursor and anchor set by input, and the effects which
 * frame() collects and removes when their time is over.
 */
#include <algorithm>
#include <cmath>

#include "base/clock.h"
#include "platform/ui/text_in_box.h"
#include "shell/look/tova_theme.h"
#include "shell/maker/maker_view.h"

static constexpr int GREY = 8, GREEN = 10, CYAN = 11, RED = 12, PINK = 13, YELLOW = 14;  // of the sixteen colours

// Replaces the colour's alpha rather than scaling it: 0.8 gives 204. The clamp keeps the
// conversion to a byte from wrapping round.
static Color faded(Color color, float opacity) {
    color.a = uint8_t(std::lround(std::clamp(opacity, 0.f, 1.f) * 255));
    return color;
}

static Rect grown(const Rect &rect, float by) { return rect.inset(-by); }

static Point middle_of(const Rect &rect) { return {rect.x + rect.w / 2, rect.y + rect.h / 2}; }

static Rect around(Point middle, float w, float h) { return {middle.x - w / 2, middle.y - h / 2, w, h}; }

// A whole number of pixels that grows with the interface, not with the zoom: scale 1 gives 1,
// scale 5 gives 2.
float MakerView::line() const { return float(std::max(1, style().scale / 2)); }

// The two cells may be any opposite corners, and both are included: (5,2) and (3,6) cover columns
// 3 to 5 and rows 2 to 6.
Rect MakerView::_cells_rect(LevelCell a, LevelCell b) const {
    const Rect from = _cell_rect({std::min(a.x, b.x), std::min(a.y, b.y)});
    const Rect to = _cell_rect({std::max(a.x, b.x), std::max(a.y, b.y)});
    return {from.x, from.y, to.right() - from.x, to.bottom() - from.y};
}

void MakerView::draw(Canvas &canvas) {
    // frame() stops the animation once no effect is left, so changes made outside the canvas have
    // to start it again.
    if (!model.recent.empty()) animate(true);  // undone or done again: the next frame takes it
    canvas.push_clip(box());
    canvas.fill_rect(box(), TovaTheme::SPACE);
    if (model.level && model.parts) {
        const Sight sight = in_sight();
        sheet.draw(canvas, *model.level, *model.parts, level_corner(), zoom, sight.first, sight.end);
        draw_markers(canvas, sight);
        draw_links(canvas);
        // The last cell is width - 1, height - 1, because _cells_rect() includes both its ends.
        canvas.outline_rect(_cells_rect({0, 0}, {model.level->width - 1, model.level->height - 1}),
                            TovaTheme::ega(GREY), line());
        draw_trail(canvas);
        _draw_fx(canvas);
        if (tool == MakerTool::RECT && anchor != NO_CELL)
            canvas.outline_rect(_cells_rect(anchor, cursor), TovaTheme::ega(CYAN), 2 * line());
        if (model.level->has(cursor)) draw_preview(canvas);
    }
    canvas.pop_clip();
}

// ---- Creatures, items and what else stands in the level

// Pictures reach up and to the right out of their cell, in Zuvu 1-3 down: those around the view count as well.
void MakerView::draw_markers(Canvas &canvas, const Sight &sight) {
    // How many cells a picture may reach beyond its own. If rows 10 to 19 are in sight, rows 10 to
    // 22 are searched, and from 7 on when pictures hang. Columns are added on the left only, since
    // a picture starts at its cell's left edge. A taller or wider picture would vanish while part
    // of it should still be seen.
    constexpr int REACH = 3;
    const int plane = model.parts->marker_plane();
    for (int y = std::max(sight.first.y - (hang() ? REACH : 0), 0);
         y < std::min(sight.end.y + REACH, model.level->height); ++y)
        for (int x = std::max(sight.first.x - REACH, 0); x < sight.end.x; ++x)
            if (const int word = model.level->get_word(plane, x, y); word > 0) draw_marker(canvas, {x, y}, word);
}

// A marker shows as its picture, else as the first two letters of its name; one without a name is
// at most a number.
void MakerView::draw_marker(Canvas &canvas, LevelCell cell, int word) {
    const bool start = is_start_marker(*model.game, word), labels = zoom >= 1;
    const int plane = model.parts->marker_plane();
    const std::string label = start ? "K" : model.parts->marker_name(word);
    const bool creature = !start && model.parts->use_of(plane, word) == categories::ENEMIES;
    const Color color = TovaTheme::ega(start ? YELLOW : creature ? RED : GREEN);
    const Rect rect = _cell_rect(cell);
    if (label.empty()) {
        // Nameless words appear only while the chosen part is itself of the marker plane. Those
        // that lead somewhere are left out, as draw_links() shows them.
        if (part.plane == plane && model.parts->link_target(*model.level, cell) == NO_CELL)
            _marker(canvas, rect, std::to_string(word), TovaTheme::ega(CYAN));
    } else if (const TexturePtr picture = tiles.marker_texture(word, zoom < 1)) {
        draw_marker_picture(canvas, cell, *picture);
        canvas.outline_rect(rect, color, line());
    } else {
        _marker(canvas, rect, label.substr(0, 2), color);
    }

    const std::string variant = model.parts->variant(word);
    if (variant.empty() || !labels) return;
    // The variant's badge takes about a third of the cell but at least 8 pixels: a cell 32 high
    // gives 11. The font is enlarged by whole steps only.
    const float side = std::max(8.f, std::floor(0.35f * rect.h));
    const Rect corner = {rect.x, rect.y, side, side};
    const int size = std::max(1, int(side / style().font->line));
    canvas.fill_rect(corner, faded(BLACK, 0.8f));
    style().font->draw(canvas, {corner.x + 1, line_top(corner, style(), size)}, variant, size, WHITE);
}

void MakerView::draw_marker_picture(Canvas &canvas, LevelCell cell, const Texture &picture, Color tint) {
    const Rect rect = _cell_rect(cell);
    const float w = float(picture.w) * zoom, h = float(picture.h) * zoom;
    // A standing picture shares its lower edge with the cell: 32 pixels high at zoom 2, it begins
    // 64 above the cell's bottom.
    canvas.picture(picture, {rect.x, hang() ? rect.y : rect.bottom() - h, w, h}, tint);
}

void MakerView::_marker(Canvas &canvas, const Rect &rect, const std::string &text, Color color) {
    const Rect inner = rect.inset(std::round(0.12f * rect.w));
    canvas.fill_rect(inner, faded(BLACK, 0.7f));
    canvas.outline_rect(inner, color, line());
    // Below zoom 1 the coloured box has to do, as text would not fit.
    if (zoom < 1) return;
    const int size = std::max(1, int(0.4f * rect.h / style().font->line));
    const float left = std::round(inner.x + (inner.w - ink_width(style(), text, size)) / 2);
    style().font->draw(canvas, {left, line_top(inner, style(), size)}, text, size, color);
}

// ---- What leads where, and where Zuvu was

void MakerView::draw_links(Canvas &canvas) {
    const float thickness = std::max(1.f, zoom);
    const Color color = TovaTheme::ega(PINK);
    const ZuvuLevel &level = *model.level;
    // Goes through the whole level, not just what is in sight, because a line can cross the view
    // with both its ends outside.
    for (int y = 0; y < level.height && model.family().links; ++y)
        for (int x = 0; x < level.width; ++x) {
            if (level.get_word(model.parts->marker_plane(), x, y) == 0) continue;
            const LevelCell target = model.parts->link_target(level, x, y);
            if (target == NO_CELL) continue;
            const Point from = middle_of(_cell_rect({x, y}));
            canvas.line(from, middle_of(_cell_rect(target)), color, thickness);
            canvas.outline_rect(_cell_rect(target).inset(2), color, line());
            canvas.fill_circle(from, std::max(2.f, 3 * zoom), color);
        }
    // The first end of a link has been picked; the line follows the cursor until the second is.
    if (tool == MakerTool::LINK && anchor != NO_CELL)
        canvas.line(middle_of(_cell_rect(anchor)), middle_of(_cell_rect(cursor)), WHITE, thickness);
}

// It fades in from the start of his run to its end.
void MakerView::draw_trail(Canvas &canvas) {
    const float tile = GameContents::TILE * zoom, side = 4 * line(), count = float(model.trail.size());
    const Point corner = level_corner();
    // Every other point is enough. Of 100 points the first has opacity 0.15 and the last one
    // drawn, 98, about 0.89. An empty trail never reaches the division by count.
    for (size_t i = 0; i < model.trail.size(); i += 2) {
        const TrailPoint &point = model.trail[i];
        canvas.fill_rect(around({corner.x + point.x * tile, corner.y + point.y * tile}, side, side),
                         faded(TovaTheme::ega(YELLOW), 0.15f + 0.75f * float(i) / count));
    }
}

// ---- What has just changed: tiles pop in and go up in a puff

void MakerView::_draw_fx(Canvas &canvas) {
    const int64_t now = clock_usec();
    const auto progress = [now](int64_t since, int64_t lasts) {
        // An effect can be drawn after its time, before frame() removes it; the clamp then holds
        // it at its final state.
        return std::clamp(float(now - since) / float(lasts), 0.f, 1.f);
    };
    const float thin = std::max(1.f, zoom);
    for (const Effect &effect : _fx) {
        const CellChange &change = effect.change;
        const float t = progress(effect.since, effect.pop ? POP_USEC : PUFF_USEC);
        const Rect cell = _cell_rect(change.at);
        const Point middle = middle_of(cell);
        // Starts and ends at nothing: halfway the tile is about 26 % too large, at the end it has
        // its true size. A tile taken out shrinks to 40 % instead.
        const float bounce = 0.35f * std::sin(t * 3.14159f) * (1 - t / 2);
        const float size = cell.w * (effect.pop ? 1 + bounce : 1 - 0.6f * t);
        const bool marker = change.plane == model.parts->marker_plane();
        // What was taken out is no longer in the level, so its picture comes from the change's
        // `before`. Markers have no tile texture and show just the ring or the dots.
        const TexturePtr tile =
            marker ? nullptr : tiles.texture(change.plane, effect.pop ? change.after : change.before);
        const Rect rect = around(middle, size, size);
        if (tile) canvas.picture(*tile, rect, faded(WHITE, effect.pop ? 1 : 1 - t));
        if (effect.pop) {
            canvas.outline_rect(rect, faded(WHITE, 0.7f * (1 - t)), thin);
            continue;
        }
        // Four dots fly out diagonally, from 0.2 to 0.8 of a cell's width off the middle on each
        // axis, while they shrink and fade.
        const float spread = cell.w * (0.2f + 0.6f * t), dot = std::max(1.f, zoom * 1.5f * (1 - t));
        for (const Point side : {Point{-1, -1}, {1, -1}, {1, 1}, {-1, 1}})
            canvas.fill_rect(around({middle.x + side.x * spread, middle.y + side.y * spread}, dot, dot),
                             faded({217, 217, 217}, 1 - t));
    }
    for (const Flash &flash : _flash) {
        const float t = progress(flash.since, PUFF_USEC);
        // The outline moves from 2 to 8 pixels outside the cells as it fades.
        canvas.outline_rect(grown(_cells_rect(flash.from, flash.to), 2 + 6 * t), faded(WHITE, 0.8f * (1 - t)),
                            std::max(1.f, zoom * 1.5f));
    }
}
