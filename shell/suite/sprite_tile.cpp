/*
 * Shows a sprite above two centred lines of text, and tells its states apart by background and
 * outline. show_sprite and set_picked only store what is to be seen and ask for a redraw; draw
 * puts it together and leaves the scaling to SpriteBox.
 */
#include "shell/suite/sprite_tile.h"

#include "platform/ui/text_in_box.h"
#include "shell/look/tova_theme.h"

constexpr Color REST = {32, 36, 66}, HOVER = {44, 50, 88}, PICKED = {20, 20, 70};
constexpr float INSET = 3;  // shell pixels beside what it holds

void SpriteTile::show_sprite(SpriteFrame sprite, std::string title, std::string measures, bool by_a_pack) {
    picture.clear();
    // No texture means an empty list, and draw then leaves the place of the picture blank.
    if (sprite.texture) picture.push_back(std::move(sprite));
    name = std::move(title), size = std::move(measures), replaced = by_a_pack;
    redraw();
}

void SpriteTile::set_picked(bool yes) {
    picked = yes;
    // The bevel is made once here, at the scale of this moment, and not at each draw.
    frame = yes ? TovaTheme::bevel(TovaTheme::ega(11), style().scale, PICKED) : NinePatch();
    redraw();
}

void SpriteTile::focus_changed(bool has) {
    Button::focus_changed(has);
    redraw();
}

void SpriteTile::draw(Canvas &canvas) {
    const int scale = style().scale;
    const float unit = float(scale);
    if (picked)
        canvas.nine_patch(frame, box());
    else
        canvas.fill_rect(box(), hovered() ? HOVER : REST);
    if (has_focus()) canvas.outline_rect(box(), TovaTheme::ega(14), unit);

    // A sprite of 32 lines just fits between frame and texts.
    const Rect room = {box().x + INSET * unit, box().y + 3 * unit, box().w - 2 * INSET * unit, box().h - 28 * unit};
    // At its least height a tile of one time is 60 units high; less 28 for frame and texts, 32 are
    // left for the sprite.
    if (!picture.empty()) SpriteBox::draw_frame(canvas, picture, 0, room);
    const float wide = box().w - 2 * INSET * unit;
    const auto write = [&](const std::string &text, float y, Color color) {
        const float ink = ink_width(style(), text, scale);
        const Point at = {box().x + std::floor((box().w - ink) / 2), box().bottom() - y * unit};
        // The patch reaches one unit beyond the text on both sides and hides the bevel where a
        // long text would run into it.
        if (picked) canvas.fill_rect({at.x - unit, at.y, ink + 2 * unit, 9 * unit}, PICKED);  // clear of the frame
        style().font->draw(canvas, at, text, scale, color);
    };
    // The end of a name tells frames apart.
    write(style().font->elide_middle(name, scale, wide + unit), 24, TovaTheme::ega(replaced ? 10 : 15));
    write(style().font->cut(size, scale, wide + unit), 14, TovaTheme::ega(7));
}
