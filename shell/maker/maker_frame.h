// What is around every page of the level maker: its sign, the lines below, and questions over all of it. Its sizes follow the
// window.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "platform/ui/ui.h"
#include "shell/look/launcher_page.h"

class MakerFrame : public LauncherPage {
public:
    static constexpr size_t LONGEST_NAME = 40;

    bool hides_sky() const override { return true; }
    const std::string &status_text() const { return status->text(); }

    // maker_frame.cpp
    void say(const std::string &text, const std::string &keys = "");  // in the lines below
    void keep_lines();                                        // where they are, though they say more or less now
    void sized(Control &control, std::function<void()> fit);  // now, and whenever the pages change their scale
    int pages_scale() const { return scale; }
    float page_width() const { return content->box().w; }
    using LauncherPage::gap;

    // maker_frame_dialogs.cpp
    using Answers = std::vector<std::pair<std::string, std::function<void()>>>;
    Layer &ask(const std::string &text, const Answers &answers);  // the first gets the focus
    void ask_name(const std::string &name, std::function<void(const std::string &name)> done);
    void close_dialog();
    bool asks() const { return bool(dialog); }

protected:
    void draw(Canvas &canvas) override;
    virtual void let_go() {}  // the keys are for something else now

    // maker_frame.cpp
    void add_frame();
    Column &new_page(bool has_level);  // in place of the one before
    void apply_scale();
    void release_lines();  // they need no more room than their words

    // maker_frame_dialogs.cpp
    bool name_input(const Event &event);

    Control *whole = nullptr;

private:
    void fit_lines();

    int scale = 0;
    StylePtr look;                                                     // of the pages and what lies over them
    std::vector<std::pair<ControlRef, std::function<void()>>> fitted;  // what depends on the scale
    bool has_level = false;

    Control *content = nullptr;
    Label *sign = nullptr, *small_sign = nullptr, *status = nullptr, *hints = nullptr;
    Row *state_row = nullptr, *hints_row = nullptr;
    Ref<Layer> dialog;
    Ref<TextField> name_field;
    bool pad_types = false;  // in the field for names
};
