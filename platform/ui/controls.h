// The controls of every page. Callbacks are plain members: button.pressed = [&] { ... };
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/ui/containers.h"

class Label : public Control {
public:
    enum Fit { LINE, WRAP, ELLIPSIS };  // one line as wide as it is; lines as the width allows; cut when too long
    explicit Label(std::string text = "", Fit fit = LINE, Align across = Align::START)
        : text_(std::move(text)), fit(fit), across(across) {}

    void set_text(std::string text);
    const std::string &text() const { return text_; }
    void set_fit(Fit fit);
    void set_color(Color color);  // instead of the style's
    void set_line_gap(float pixels);

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void draw(Canvas &canvas) override;
    void style_changed() override { wrapped_for = -1; }

private:
    const std::vector<std::string> &lines(float width);
    int size() const;
    float gap() const;
    std::string text_;
    Fit fit;
    Align across;
    Color color = CLEAR;  // clear: the style's
    float line_gap = -1;
    std::vector<std::string> wrapped;
    float wrapped_for = -1;
};

class Button : public Control {
public:
    explicit Button(std::string text = "", std::function<void()> pressed = nullptr);

    void set_text(std::string text);
    const std::string &text() const { return text_; }
    void set_icon(TexturePtr icon, float times = 0);  // times 0: the style's scale
    void set_color(Color color);                      // of the text at rest; CLEAR: the style's
    void set_on(bool yes);                            // of a toggle, without a callback
    bool on() const { return on_; }
    void press();  // as if the player had pressed it

    bool toggles = false;  // stays down until pressed again
    bool left_aligned = false;
    bool ellipsis = false;  // may be narrower than its text
    std::function<void()> pressed;
    std::function<void(bool on)> toggled;

    bool event(const Event &event) override;

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void draw(Canvas &canvas) override;
    void focus_changed(bool has) override;

private:
    std::string text_;
    TexturePtr icon;
    float icon_times = 0;
    Color color = CLEAR;
    void set_down(bool yes);
    float icon_size(float side) const;
    bool on_ = false, down = false;
    bool aimed = false;  // the pointer pressed it and is still held
};

// A text with a switch in front of it.
class Switch : public Control {
public:
    explicit Switch(std::string text = "", bool on = false, std::function<void(bool)> changed = nullptr);
    void set_text(std::string text);
    void set_on(bool yes);  // without a callback
    bool on() const { return on_; }
    std::function<void(bool on)> changed;
    bool event(const Event &event) override;
    void frame(double seconds) override;

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void draw(Canvas &canvas) override;

private:
    void flip();
    std::string text_;
    bool on_;
    float knob;  // 0 off to 1 on, on its way
    bool aimed = false;
};

// One line of text. With a pad: accept begins typing, up and down change the letter, right adds one, left takes one
// away, accept or cancel ends.
class TextField : public Control {
public:
    explicit TextField(const std::string &text = "", size_t longest = 1000);
    void set_text(const std::string &text);  // the caret goes to its end, without a callback
    const std::string &text() const { return text_; }
    size_t caret() const { return caret_; }  // in characters
    void select_all();

    size_t longest;    // in characters
    std::string hint;  // shown while it is empty
    std::function<void(const std::string &text)> changed, submitted;

    bool event(const Event &event) override;
    void frame(double seconds) override;

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void draw(Canvas &canvas) override;
    void focus_changed(bool has) override;

private:
    bool key(const Event &event);
    bool action(const Event &event);
    bool pointer_event(const Event &event);
    void pad_letter(int by);
    void replace(size_t from, size_t to, const std::string &typed);  // characters; calls `changed`
    void type(const std::string &typed);                             // over the selection
    void move_caret(size_t to, bool selecting);
    size_t word_from(size_t at, int by) const;
    std::string part(size_t from, size_t to) const;
    size_t character_at(float x) const;
    float x_of(size_t character) const;
    Rect inner() const;

    std::string text_;
    size_t length = 0;              // in characters
    size_t caret_ = 0, anchor = 0;  // the selection lies between them
    float scroll = 0;               // pixels of the text left of what shows
    double blink = 0;
    bool pad_typing = false, aimed = false;
};

class ItemList : public Control {
public:
    struct Item {
        std::string text;  // where it is cut, the tooltip has it whole
        TexturePtr icon;
        bool can_choose = true;
        Color color = CLEAR;  // clear: the style's
    };
    ItemList();

    void set_items(std::vector<Item> items);  // chooses none, scrolls to the top
    const std::vector<Item> &items() const { return items_; }
    void choose(int index);  // -1: none; without a callback
    int chosen() const { return chosen_; }
    void scroll_to(int index);

    std::function<void(int index)> changed;    // the player chose another one
    std::function<void(int index)> activated;  // accept or a double click

    bool event(const Event &event) override;

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void arrange() override;
    void draw(Canvas &canvas) override;
    void focus_changed(bool has) override;
    Rect tooltip_place() const override;

private:
    class Rows;
    friend class Rows;
    bool step(int by, bool repeat);
    bool jump_to_letter(int letter);
    void player_chooses(int index, bool scroll = true);
    void tell_cut_name(int index);
    std::vector<Item> items_;
    int chosen_ = -1;
    ScrollArea *area;
    Rows *rows;
};

// A long text that scrolls; it takes the focus so that keys and pad can read it.
class TextBox : public Control {
public:
    explicit TextBox(std::string text = "");
    void set_text(std::string text);
    const std::string &text() const;
    Label &add_paragraph(std::string text);  // below what is there, with a look of its own
    bool event(const Event &event) override;

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void arrange() override;
    void draw(Canvas &canvas) override;

private:
    ScrollArea *area;
    Column *paragraphs;
    Label *label;
};

class PictureBox : public Control {
public:
    enum Fit { FIT, CENTERED, WHOLE };  // as large as fits; in its own size; the largest whole multiple that fits
    explicit PictureBox(TexturePtr texture = nullptr, Fit fit = FIT) : texture_(std::move(texture)), fit(fit) {}
    void set_texture(TexturePtr texture);
    const TexturePtr &texture() const { return texture_; }
    void set_fit(Fit fit);

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void draw(Canvas &canvas) override;

private:
    TexturePtr texture_;
    Fit fit;
};

// A value from 0 to 1, set with left and right, the wheel or by pulling.
class Slider : public Control {
public:
    explicit Slider(float value = 0, float step = 0.05f);
    void set_value(float value);  // without a callback
    float value() const { return value_; }
    float step;
    std::function<void(float value)> changed;
    std::function<Color(float value)> shade;  // the colour of the track at that value
    bool event(const Event &event) override;

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void draw(Canvas &canvas) override;

private:
    void player_sets(float value);
    Rect track() const;
    float value_;
    bool aimed = false;
};

// Any colour without transparency, by hue, saturation and brightness.
class ColorPicker : public Column {
public:
    explicit ColorPicker(Color color = WHITE);
    void set_color(Color color);  // without a callback
    Color color() const { return color_; }
    std::function<void(Color color)> changed;  // at every change

private:
    void show_sliders();
    void pulled();
    Color color_;
    float hue = 0, saturation = 0, brightness = 1;
    Slider *sliders[3];
    Label *code;
};

// A button with a colour on it that opens a picker over the page.
class ColorButton : public Button {
public:
    explicit ColorButton(std::string text, Color color = WHITE, std::function<void(Color)> changed = nullptr);
    void set_picked(Color color);
    Color picked() const { return picked_; }
    std::function<void(Color color)> changed;

private:
    void open();
    Color picked_;
};

class Separator : public Control {
public:
    explicit Separator(bool upright = false) : upright(upright) {}

protected:
    float measure_width() override;
    float measure_height(float width) override;
    void draw(Canvas &canvas) override;

private:
    bool upright;
};

// Nothing but room; Space(0, 0) with grow pushes its neighbours apart.
class Space : public Control {
public:
    explicit Space(float width = 0, float height = 0, float share = 0) {
        set_least(width, height);
        grow = share;
    }
};

// A free canvas: `painted` draws it.
class CanvasBox : public Control {
public:
    explicit CanvasBox(std::function<void(Canvas &canvas, const Rect &box)> painted = nullptr)
        : painted(std::move(painted)) {}
    std::function<void(Canvas &canvas, const Rect &box)> painted;

protected:
    void draw(Canvas &canvas) override {
        if (painted) painted(canvas, box());
    }
};
