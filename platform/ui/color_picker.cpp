// Choosing a colour with three sliders, and the slider itself.
#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "platform/ui/controls.h"
#include "platform/ui/ui.h"

// ---- Slider

constexpr float KNOB_W = 5;  // font pixels
constexpr int SHADES = 32;   // steps in which a coloured track is drawn

Slider::Slider(float value, float step) : step(step), value_(std::clamp(value, 0.f, 1.f)) {
    focusable = pointer = true;
}

void Slider::set_value(float value) {
    value_ = std::clamp(value, 0.f, 1.f);
    redraw();
}

void Slider::player_sets(float value) {
    const float before = value_;
    set_value(value);
    if (value_ != before && changed) changed(value_);
}

Rect Slider::track() const {
    const float unit = float(style().scale);
    return {box().x + 3 * unit, box().y + 3 * unit, box().w - 6 * unit, box().h - 6 * unit};
}

bool Slider::event(const Event &event) {
    if (!enabled()) return false;
    if (event.type == Event::ACTION_PRESS && (event.action == Event::LEFT || event.action == Event::RIGHT)) {
        player_sets(value_ + (event.action == Event::LEFT ? -step : step));
        return true;
    }
    if (event.type == Event::WHEEL && has_focus()) {
        player_sets(value_ + event.value * step);
        return true;
    }
    if (event.type == Event::MOUSE_PRESS && event.button == 1) aimed = true, grab_focus();  // also for a finger's pull
    const bool pulls = aimed && (event.type == Event::MOUSE_PRESS || event.type == Event::MOUSE_MOVE);
    if (event.type == Event::MOUSE_RELEASE) return std::exchange(aimed, false);
    if (!pulls) return false;
    const float knob = KNOB_W * float(style().scale);
    player_sets((event.at.x - track().x - knob / 2) / std::max(1.f, track().w - knob));
    return true;
}

float Slider::measure_width() { return 100 * float(style().scale); }

float Slider::measure_height(float) { return 17 * float(style().scale); }

void Slider::draw(Canvas &canvas) {
    const float unit = float(style().scale);
    const Rect all = track();
    canvas.fill_rect(all.inset(-unit), has_focus() ? style().button.lit : BLACK);
    canvas.fill_rect(all, BLACK);
    const Rect inner = all.inset(unit);
    if (shade) {
        for (int i = 0; i < SHADES; ++i) {
            const float from = std::floor(inner.w * float(i) / SHADES),
                        to = std::floor(inner.w * float(i + 1) / SHADES);
            canvas.fill_rect({inner.x + from, inner.y, to - from, inner.h}, shade((float(i) + 0.5f) / SHADES));
        }
    } else {
        canvas.fill_rect(inner, style().bar.track);
        canvas.fill_rect({inner.x, inner.y, std::floor(inner.w * value_), inner.h}, style().bar.thumb);
    }
    const float way = std::floor((all.w - KNOB_W * unit) * value_);
    const Rect knob = {all.x + way, all.y - unit, KNOB_W * unit, all.h + 2 * unit};
    canvas.fill_rect(knob, BLACK);
    canvas.fill_rect(knob.inset(unit), has_focus() ? style().button.lit : style().toggle.knob);
}

// ---- Hue, saturation and brightness, all from 0 to 1

static Color from_hsv(float hue, float saturation, float brightness) {
    const auto part = [&](float shift) {
        const float k = std::fmod(shift + hue * 6, 6.f);
        const float value = brightness - brightness * saturation * std::clamp(std::min(k, 4 - k), 0.f, 1.f);
        return uint8_t(std::lround(value * 255));
    };
    return {part(5), part(3), part(1)};
}

// Grey has no hue and black no saturation: those stay as they were.
static void to_hsv(Color color, float &hue, float &saturation, float &brightness) {
    const float r = color.r / 255.f, g = color.g / 255.f, b = color.b / 255.f;
    const float most = std::max({r, g, b}), range = most - std::min({r, g, b});
    brightness = most;
    if (most > 0) saturation = range / most;
    if (range <= 0) return;
    const float sixth = most == r ? (g - b) / range : most == g ? 2 + (b - r) / range : 4 + (r - g) / range;
    hue = (sixth < 0 ? sixth + 6 : sixth) / 6;
}

// ---- ColorPicker

// The colour itself, large enough to judge.
class Swatch : public Control {
public:
    explicit Swatch(const Color &shown) : shown(shown) {}

protected:
    float measure_height(float) override { return 20 * float(style().scale); }
    void draw(Canvas &canvas) override {
        const float unit = float(style().scale);
        canvas.fill_rect(box().inset(2 * unit), BLACK);
        canvas.fill_rect(box().inset(3 * unit), shown);
    }

private:
    const Color &shown;
};

ColorPicker::ColorPicker(Color color) : color_(color) {
    auto &top = add<Row>();
    top.add<Swatch>(color_).grow = 1;
    code = &top.add<Label>("#000000");
    code->align_y = Align::CENTER;
    static const char *const names[] = {"Hue ", "Colour ", "Light "};
    auto &grid = add<Grid>(2);
    for (int i = 0; i < 3; ++i) {
        grid.add<Label>(names[i]).align_y = Align::CENTER;
        sliders[i] = &grid.add<Slider>(0.f, i == 0 ? 1 / 48.f : 1 / 32.f);
        sliders[i]->grow = 1;
        sliders[i]->changed = [this](float) { pulled(); };
    }
    sliders[0]->shade = [](float at) { return from_hsv(at, 1, 1); };
    sliders[1]->shade = [this](float at) { return from_hsv(hue, at, std::max(brightness, 0.3f)); };
    sliders[2]->shade = [this](float at) { return from_hsv(hue, saturation, at); };
    set_color(color);
}

void ColorPicker::set_color(Color color) {
    color_ = {color.r, color.g, color.b};
    to_hsv(color_, hue, saturation, brightness);
    show_sliders();
}

void ColorPicker::show_sliders() {
    const float values[] = {hue, saturation, brightness};
    for (int i = 0; i < 3; ++i) sliders[i]->set_value(values[i]);
    code->set_text(text_format("#%02x%02x%02x", color_.r, color_.g, color_.b));
    redraw();
}

void ColorPicker::pulled() {
    // White, greys and black look the same in every hue: whoever chooses one wants to see it.
    if (sliders[0]->value() != hue) {
        if (saturation == 0) sliders[1]->set_value(1);
        if (brightness == 0) sliders[2]->set_value(1);
    }
    hue = sliders[0]->value(), saturation = sliders[1]->value(), brightness = sliders[2]->value();
    const Color before = std::exchange(color_, from_hsv(hue, saturation, brightness));
    show_sliders();
    if (color_ != before && changed) changed(color_);
}

// ---- ColorButton

static TexturePtr swatch_of(Color color) {
    Picture picture(13, 9);
    for (int y = 0; y < picture.h; ++y)
        for (int x = 0; x < picture.w; ++x) {
            const bool edge = x == 0 || y == 0 || x == picture.w - 1 || y == picture.h - 1;
            const uint8_t pixel[] = {edge ? uint8_t(0) : color.r, edge ? uint8_t(0) : color.g,
                                     edge ? uint8_t(0) : color.b, 255};
            std::copy_n(pixel, 4, picture.at(x, y));
        }
    return std::make_shared<Texture>(picture);
}

ColorButton::ColorButton(std::string text, Color color, std::function<void(Color)> changed)
    : Button(std::move(text)), changed(std::move(changed)) {
    set_picked(color);
    pressed = [this] { open(); };
}

void ColorButton::set_picked(Color color) {
    picked_ = color;
    set_icon(swatch_of(color));
}

void ColorButton::open() {
    if (!ui()) return;
    const float unit = float(style().scale);
    Layer &layer = ui()->open_layer();
    layer.set_style(std::make_shared<Style>(style()));
    auto &column = layer.add<Panel>().add<Margins>(3 * unit).add<Column>(4 * unit);
    auto &picker = column.add<ColorPicker>(picked_);
    picker.set_least(190 * unit, 0);
    picker.changed = [me = Ref<ColorButton>(*this)](Color color) {
        if (!me) return;
        me->set_picked(color);
        if (me->changed) me->changed(color);
    };
    auto &done = column.add<Button>("Done", [&layer] { layer.close(); });
    done.align_x = Align::CENTER;
    layer.canceled = [&layer] { layer.close(); };
    ui()->focus_first(picker);
}
