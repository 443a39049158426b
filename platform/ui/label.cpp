// Texts, pictures and lines: what is only looked at.
#include <algorithm>
#include <cmath>

#include "platform/ui/controls.h"
#include "platform/ui/text_in_box.h"

// ---- Label

void Label::set_text(std::string text) {
    if (text == text_) return;
    text_ = std::move(text);
    // No width is negative, so -1 makes the next call of lines() break the text anew.
    wrapped_for = -1;
    relayout();
}

void Label::set_fit(Fit other) {
    if (fit == other) return;
    fit = other;
    wrapped_for = -1;
    relayout();
}

void Label::set_color(Color other) {
    if (color == other) return;
    color = other;
    redraw();
}

void Label::set_line_gap(float pixels) {
    line_gap = pixels;
    relayout();
}

int Label::size() const { return style().scale; }

// A negative line_gap stands for the style's own. The gap doesn't change where lines break, which
// is why set_line_gap keeps the wrapped lines.
float Label::gap() const { return line_gap >= 0 ? line_gap : style().line_gap; }

const std::vector<std::string> &Label::lines(float width) {
    // The lines are kept for one width only. Whatever else changes them must reset wrapped_for,
    // and the returned reference holds the new lines after a call with another width.
    if (wrapped_for == width) return wrapped;
    const BitmapFont &font = *style().font;
    // ELLIPSIS shows nothing behind the first line break. The last case wraps at a width that no
    // text reaches, which leaves only the text's own line breaks.
    if (fit == ELLIPSIS)
        wrapped = {font.cut(text_.substr(0, text_.find('\n')), size(), width + float(size()))};
    else if (fit == WRAP)
        wrapped = font.wrap(text_, size(), width + float(size()));
    else
        wrapped = font.wrap(text_, size(), 1e9f);
    wrapped_for = width;
    return wrapped;
}

// A text that may wrap needs room for its longest word, one that may be cut for a few letters.
float Label::measure_width() {
    const BitmapFont &font = *style().font;
    const float whole = ink_width(style(), text_, size());
    if (fit == LINE) return whole;
    if (fit == ELLIPSIS) return std::min(whole, font.width("MM\u2026", size()));
    float longest = 0;
    for (size_t at = 0; at < text_.size();) {
        // Without a further space or break the search gives npos, which the minimum turns into the
        // end of the text.
        const size_t end = std::min(text_.find_first_of(" \n", at), text_.size());
        longest = std::max(longest, ink_width(style(), std::string_view(text_).substr(at, end - at), size()));
        at = end + 1;
    }
    return std::min(longest, font.width("MMMMMMMMMMMM", size()));
}

float Label::measure_height(float width) {
    const float count = float(lines(width).size());
    // Gaps stand only between lines: 3 lines of 22 with a gap of 4 need 66 + 8 = 74.
    return count * style().font->height(size()) + (count - 1) * gap();
}

void Label::draw(Canvas &canvas) {
    const auto &shown = lines(box().w);
    const float step = style().font->height(size()) + gap();
    const float high = step * float(shown.size()) - gap();
    // In a higher row it stands level with the texts of buttons.
    const float spare = box().h - high, unit = float(size());
    // With 10 pixels to spare at scale 2 the text starts floor(5) + 2 = 7 down; with less than two
    // font pixels to spare it starts at the top.
    float y = box().y + (spare >= 2 * unit ? std::floor(spare / 2) + unit : 0);
    for (const std::string &line : shown) {
        // A line wider than the box gets 0 here and starts at the left edge, whatever the
        // alignment.
        const float left = std::max(0.f, box().w - ink_width(style(), line, size()));
        const float x = across == Align::CENTER ? std::floor(left / 2) : across == Align::END ? left : 0;
        style().font->draw(canvas, {box().x + x, y}, line, size(), color == CLEAR ? style().text : color);
        y += step;
    }
}

// ---- PictureBox

void PictureBox::set_texture(TexturePtr texture) {
    // Compared before the move, which replaces the old texture. A new layout is needed only if the
    // size that the box asks for could differ.
    const bool same_size = texture && texture_ && texture->w == texture_->w && texture->h == texture_->h;
    texture_ = std::move(texture);
    same_size || fit == FIT ? redraw() : relayout();
}

void PictureBox::set_fit(Fit other) {
    fit = other;
    relayout();
}

float PictureBox::measure_width() { return texture_ && fit == CENTERED ? float(texture_->w) : 0; }

float PictureBox::measure_height(float) { return texture_ && fit == CENTERED ? float(texture_->h) : 0; }

void PictureBox::draw(Canvas &canvas) {
    if (!texture_) return;
    const float w = float(texture_->w), h = float(texture_->h);
    float times = 1;
    if (fit != CENTERED) times = std::min(box().w / w, box().h / h);
    // A picture of 100 x 50 in a box of 350 x 120 could grow 2.4 times and is drawn at 2, as 200 x
    // 100. Below 1 the factor stays as it is, since rounding down would give 0.
    if (fit == WHOLE && times > 1) times = std::floor(times);
    const float wide = std::round(w * times), high = std::round(h * times);
    const Rect to = {box().x + std::floor((box().w - wide) / 2), box().y + std::floor((box().h - high) / 2), wide,
                     high};
    const bool too_large = to.w > box().w || to.h > box().h;
    if (too_large) canvas.push_clip(box());
    canvas.picture(*texture_, to);
    if (too_large) canvas.pop_clip();
}

// ---- Separator

float Separator::measure_width() { return upright ? 5 * float(style().scale) : 0; }

float Separator::measure_height(float) { return upright ? 0 : 5 * float(style().scale); }

void Separator::draw(Canvas &canvas) {
    const float unit = float(style().scale);
    const Rect &all = box();
    // The line is one font pixel thick with two on either side, which makes up the 5 that are
    // measured.
    canvas.fill_rect(upright ? Rect{all.x + 2 * unit, all.y, unit, all.h} : Rect{all.x, all.y + 2 * unit, all.w, unit},
                     style().separator);
}
