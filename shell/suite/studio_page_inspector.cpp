// All about the picked sprite: as the game has it, as the next game will show it, and moving.
#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "shell/look/tova_theme.h"
#include "shell/suite/studio_page.h"

constexpr float INSPECTOR_W = 160, PICTURE_W = 48, PICTURE_H = 56;  // shell pixels, at least
constexpr Color BEHIND = {52, 58, 92};  // of pictures, so that black in them differs from see-through

static SpriteBox &add_picture(Row &row, const char *caption, float w, float h) {
    Column &column = row.add<Column>();
    CanvasBox &back = column.add<CanvasBox>([](Canvas &canvas, const Rect &box) { canvas.fill_rect(box, BEHIND); });
    back.set_least(w, h);
    // The margin of one shell pixel keeps the sprite off the edge of its backing.
    SpriteBox &picture = back.add<Margins>(float(row.style().scale)).add<SpriteBox>();
    column.add<Label>(caption, Label::LINE, Align::CENTER).set_color(TovaTheme::ega(7));
    return picture;
}

void StudioPage::build_inspector(Control &parent) {
    ScrollArea &area = parent.add<ScrollArea>();
    // Wide, it takes 31 percent of the page but at least 160 shell pixels: at a scale of 1, a page
    // of 1000 gives 310. Narrow, it has the full width and a height of 190 instead.
    const float width = wide() ? std::max(px(INSPECTOR_W), std::floor(width_in_page() * 0.31f)) : width_in_page();
    area.set_least(width, wide() ? 0 : px(190));
    Column &column = area.add<Column>(px(2));
    picked_name = &column.add<Label>("", Label::ELLIPSIS);
    picked_name->set_color(TovaTheme::ega(14));

    Row &pictures = column.add<Row>(px(2), Align::CENTER);
    // A third of the room less a gap, kept within limits: at a scale of 1, 246 free pixels give 82
    // - 2 = 80. A narrow window would stop that at 60, to save height.
    const float w = std::clamp(std::floor((width - area.bar_width()) / 3 - px(2)), px(PICTURE_W), px(wide() ? 90 : 60));
    const float h = std::max(px(PICTURE_H), w);
    original = &add_picture(pictures, "Original", w, h);
    now = &add_picture(pictures, "Now", w, h);
    moving = &add_picture(pictures, "Moving", w, h);
    details = &column.add<Column>(px(2));

    Flow &buttons = column.add<Flow>(px(2));
    buttons.set_style(tight_style());
    replace_button = &buttons.add<Button>("Replace...", [this] { choose_picture(); });
    template_button = &buttons.add<Button>("Export template", [this] { export_template(); });
    revert_button = &buttons.add<Button>("Revert", [this] { revert(); });
}

// Everything is emptied and disabled as needed before the early return, so that without a pick
// nothing of an earlier picture remains.
void StudioPage::fill_inspector() {
    const bool any = studio && !picked.empty();
    picked_name->set_text(any ? picked : "Pick a picture");
    picked_name->tooltip = picked;
    replace_button->set_enabled(any);
    template_button->set_enabled(any);
    // Only a picture in the player's own pack can be reverted; one replaced by another pack alone
    // can't.
    revert_button->set_enabled(any && studio->mine.count(picked));
    details->clear();
    for (SpriteBox *picture : {original, now, moving}) picture->set_frames({});
    if (!any) return;

    const auto frame_of = [this](const std::string &name, const Picture &picture) {
        // The size comes from the game's sprite, not from the picture, so a pack's 4x picture
        // appears as large as the original beside it.
        const ImageRecord &sprite = studio->sprites.at(name);
        return sprite_frame(picture, sprite.w, sprite.h);
    };
    original->set_frames({frame_of(picked, studio->original(picked))});
    now->set_frames({frame_of(picked, studio->shown(picked))});
    std::vector<SpriteFrame> frames;
    for (const std::string &name : studio->frames_of(picked).second)
        frames.push_back(frame_of(name, studio->shown(name)));
    moving->set_frames(std::move(frames));
    // The new frames join the page's running count at once, instead of waiting for its next frame.
    moving->show_step(steps);
    // The picked picture may belong to a category that isn't shown; then it has no tile to lead
    // back to.
    if (const auto tile = tiles.find(picked); tile != tiles.end())
        replace_button->set_neighbor(Event::LEFT, *tile->second);
    fill_details();
}

void StudioPage::fill_details() {
    // Called with a studio and a picked name that it knows; at would throw for any other.
    const ImageRecord &sprite = studio->sprites.at(picked);
    const auto [at, animation] = studio->frames_of(picked);
    const auto colors = studio->colours_used(picked);
    details->add<Label>(text_format("%dx%d pixels; frame %d of %d. %d colours; %d see-through pixels.", sprite.w,
                                    sprite.h, at + 1, animation.size(), colors.size(), studio->clear_pixels(picked)),
                        Label::WRAP);
    Row &swatches = details->add<Row>(px(1));
    for (const auto &[color, count] : colors) {
        Control &swatch = swatches.add<CanvasBox>([color, unit = px(1)](Canvas &canvas, const Rect &box) {
            // The grey below shows as a rim of one unit, without which a dark swatch would be hard
            // to make out.
            canvas.fill_rect(box, TovaTheme::ega(8));
            canvas.fill_rect(box.inset(unit), TovaTheme::ega(color));
        });
        swatch.set_least(px(8), px(10));
        swatch.grow = 1;
        swatch.tooltip = text_format("EGA colour %d: %d pixels", color, count);
    }

    std::string text = "The game's own picture.";
    const auto by = studio->replaced.find(picked);
    const bool replaced = by != studio->replaced.end();
    if (replaced) {
        const PackPicture &picture = by->second;
        // A picture 32 wide for a sprite of 16 reads "2x". Equal widths are put in words.
        const std::string times = picture.w == sprite.w ? "its own size" : text_format("%dx", picture.w / sprite.w);
        text = text_format("Replaced by the pack \"%s\": %dx%d (%s).", picture.pack, picture.w, picture.h, times);
    } else if (studio->mine.count(picked)) {
        text += " (My pack has one, but My pack is switched off.)";
    }
    details->add<Label>(text, Label::WRAP).set_color(TovaTheme::ega(replaced ? 10 : 7));
}
