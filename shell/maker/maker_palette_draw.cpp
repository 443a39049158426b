/*
 * Paints the shown kind into the cells that rect_of gives, the same ones that presses are tested
 * against. draw goes through the parts and passes over those out of sight; kinds with names go to
 * draw_row, the others straight to draw_fitted, which draw_row uses too. The chosen part's outline
 * is drawn after its picture, so that it lies on top.
 */
#include <algorithm>
#include <cmath>

#include "platform/ui/text_in_box.h"
#include "shell/look/tova_theme.h"
#include "shell/maker/maker_palette.h"

static constexpr int GREEN = 10, RED = 12;  // of the sixteen colours

// As large as it fits, in whole pixels where it can be enlarged.
static void draw_fitted(Canvas &canvas, const Texture &picture, const Rect &in) {
    // A 24x16 picture in 60x60 could grow 2.5 times across, the smaller of the two limits, so it
    // is doubled to 48x32, with 6 left at each side and 14 above and below.
    float times = std::min(in.w / float(picture.w), in.h / float(picture.h));
    if (times >= 1) times = std::floor(times);
    const float w = float(picture.w) * times, h = float(picture.h) * times;
    canvas.picture(picture, {std::round(in.x + (in.w - w) / 2), std::round(in.y + (in.h - h) / 2), w, h});
}

Rect MakerPalette::in_sight() const {
    Rect seen = box();
    // Each control around cuts the rectangle down further, so what a scroll area has moved away
    // ends up outside it.
    for (const Control *around = parent(); around; around = around->parent()) seen = seen.meet(around->box());
    return seen;
}

void MakerPalette::draw(Canvas &canvas) {
    const Rect seen = in_sight();
    canvas.fill_rect(box(), BLACK);
    const PartCategory *const kind = current();
    for (int at = 0; kind && at < int(kind->values.size()); ++at) {
        const Rect place = rect_of(at), part_seen = place.meet(seen);
        // Before the texture is asked for, so that a long kind costs only what is seen of it.
        if (part_seen.w <= 0 || part_seen.h <= 0) continue;
        const Part shown = kind->part(size_t(at));
        const TexturePtr picture = tiles.part_texture(shown, shown.in_kit() ? model.entry(shown.value) : nullptr);
        if (layout() == NAMED)
            draw_row(canvas, place, *kind, shown.value, picture.get());
        else if (picture)
            draw_fitted(canvas, *picture, place.inset(shown.in_kit() ? 4 : 2));
        // The line is at least 2 wide and grows by whole steps: scale 5 halves to 2.5, is rounded
        // down to 2 and gives 4.
        if (at == index) canvas.outline_rect(place.inset(1), WHITE, 2 * std::max(1.f, std::floor(style().scale / 2.f)));
    }
}

void MakerPalette::draw_row(Canvas &canvas, const Rect &row, const PartCategory &kind, int value,
                            const Texture *picture) {
    // At scale 5 and zoom 3 the words are drawn at size 3.
    const int size = std::min(style().scale, zoom);  // the column is as wide as its pictures need
    const Color color = TovaTheme::ega(kind.name == categories::ENEMIES ? RED : GREEN);
    const auto named = kind.names.find(value);
    const std::string label = named == kind.names.end() ? std::to_string(value) : named->second;
    // A square as high as the row, less 2 on each side; the words begin to the right of it.
    const Rect frame = {row.x + 2, row.y + 2, row.h - 4, row.h - 4};
    canvas.outline_rect(frame, color);
    if (picture) {
        draw_fitted(canvas, *picture, frame.inset(2));
    } else {
        // Without a picture the label's first two characters stand in the frame, centred by the
        // width of their ink. A shorter label is taken whole.
        const std::string letters = label.substr(0, 2);
        const float left = std::round(frame.x + (frame.w - ink_width(style(), letters, size)) / 2);
        style().font->draw(canvas, {left, line_top(frame, style(), size)}, letters, size, color);
    }
    const float left = frame.right() + 6, high = style().font->height(size);
    const std::vector<std::string> lines = style().font->wrap(label, size, row.right() - left, 2);
    // The lines are centred as one block: two of height 10 in a row of 36 begin 8 below its top.
    Rect line = {left, row.y + (row.h - high * float(lines.size())) / 2, row.right() - left, high};
    for (const std::string &words : lines) {
        style().font->draw(canvas, {left, line_top(line, style(), size)}, words, size, WHITE);
        line.y += high;
    }
}
