// The moving pictures, and what the rules couldn't settle.
#include <utility>

#include "games/engines.h"
#include "shell/look/tova_theme.h"
#include "shell/suite/closet_page.h"

constexpr double FRAME_TIME = 0.15;  // seconds

// Starts from empty lists, so with no found game or unreadable files the page keeps no frames of
// an earlier one. Of the sprites that is_zuvu accepts, empty ones are dropped.
void ClosetPage::read_frames() {
    frames.clear();
    report.clear();
    const FoundGame *copy = found();
    const GameContentsPtr contents = copy ? load_contents(*copy) : nullptr;
    if (!contents) return;
    const GameFamily family = contents->game.family;
    for (int i = 0; i < contents->sprite_count(); ++i) {
        const int key = contents->first_sprite() + i;
        const std::string name = contents->sprite_name(key);
        if (!ZuvuCloset::is_zuvu(family, name)) continue;
        const ImageRecord img = contents->sprite(key);
        // emplace refuses a name that is there already: the first picture of that name stays, and
        // the later one adds no note to the report.
        if (img.empty() || !frames.emplace(name, img).second) continue;
        if (const std::string note = ZuvuCloset::regions(family, img).note; !note.empty())
            report.emplace_back(name, note);
    }
}

void ClosetPage::frame(double seconds) {
    SuitePage::frame(seconds);
    // The flag is cleared before the call, so several pulls between two frames are stored once.
    if (std::exchange(pulled, false)) store(clothes());
    // What is left of the time is carried over, so uneven frames don't slow him down: 0.4 seconds
    // make two steps and leave 0.1.
    for (since_step += seconds; since_step >= FRAME_TIME; since_step -= FRAME_TIME) ++steps;
    for (SpriteBox *preview : previews) preview->show_step(steps);
}

// ---- The stages that he moves on

// A sky that neither his darkest nor his lightest clothes vanish against.
constexpr Color SKY = {74, 100, 148}, GROUND = {44, 58, 96};

void ClosetPage::add_preview(Control &parent, size_t which) {
    Column &column = parent.add<Column>(px(1));
    column.grow = 1;
    // The unit is captured by value because the stage is drawn long after this method has
    // returned.
    Control &stage = column.add<CanvasBox>([unit = px(1)](Canvas &canvas, const Rect &box) {
        canvas.fill_rect(box, SKY);
        canvas.fill_rect({box.x, box.bottom() - 8 * unit, box.w, 8 * unit}, GROUND);
        canvas.outline_rect(box, TovaTheme::ega(8), unit);
    });
    stage.grow = 1;
    previews[which] = &stage.add<Margins>(px(3), px(3), px(3), px(5)).add<SpriteBox>(true);
    previews[which]->set_least(px(48), px(64));
    const char *caption = game.empty() ? "" : closet_previews(known_game(game)->family)[which].caption;
    column.add<Label>(caption, Label::LINE, Align::CENTER);
}

// He runs large; how he does other things stands below, or beside it in a narrow window.
void ClosetPage::build_previews(Control &parent) {
    // Without the cast the two branches would have no common type, as a Column and a Row are only
    // related through Control.
    Control &all = wide() ? static_cast<Control &>(parent.add<Column>(px(3))) : parent.add<Row>(px(3));
    all.grow = wide() ? 1 : 0;
    add_preview(all, 0);
    Row &others = all.add<Row>(px(3));
    // Two previews share this row, so it grows by 2 against the 1 of the large one beside it.
    if (!wide()) others.grow = 2;
    add_preview(others, 1);
    add_preview(others, 2);
}

// The animations and the previews go by the same index. A frame name that read_frames didn't find
// is passed over, which shortens the animation instead of leaving a gap in it.
void ClosetPage::paint_previews() {
    if (game.empty()) return;
    const auto &animations = closet_previews(known_game(game)->family);
    for (size_t i = 0; i < previews.size(); ++i) {
        std::vector<SpriteFrame> painted_frames;
        for (const char *name : animations[i].frames)
            if (const auto frame = frames.find(name); frame != frames.end())
                painted_frames.push_back(sprite_frame(painted(frame->second), frame->second.w, frame->second.h));
        previews[i]->set_frames(std::move(painted_frames));
    }
}

// As the game will show him, whether or not he wears it there already.
Picture ClosetPage::painted(const ImageRecord &frame) const {
    const ZuvuCloset closet(game, clothes());
    const Bytes codes = ZuvuCloset::regions(closet.family, frame).codes;
    Picture picture(frame.w, frame.h);
    for (size_t i = 0; i < frame.pixels.size(); ++i) {
        // Uncovered pixels are skipped and stay as the new Picture has them.
        if (!frame.cover[i]) continue;
        Rgb color = EGA_COLORS[frame.pixels[i] & 15];
        const int tone = ZuvuCloset::tone_of(codes[i]);
        // A region without a chosen colour keeps the game's own. Otherwise the tone of the pixel
        // is kept: in classic on the EGA colour nearest to the choice, else as a shade of the
        // choice itself.
        if (const auto &chosen = closet.colors[size_t(ZuvuCloset::region_of(codes[i]))])
            color =
                classic ? EGA_COLORS[size_t(ega_tone(nearest_ega(*chosen), tone))] : ZuvuCloset::shade(*chosen, tone);
        uint8_t *const pixel = &picture.rgba[i * 4];
        pixel[0] = color.r, pixel[1] = color.g, pixel[2] = color.b, pixel[3] = 255;
    }
    return picture;
}
