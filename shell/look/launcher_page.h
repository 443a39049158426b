// What the pages over the main screen's tiles have alike: a framed panel, and the way back to the tiles.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "base/worker.h"
#include "platform/ui/controls.h"

class LauncherPage : public Control {
public:
    virtual void open() = 0;                          // once it is on the screen
    virtual bool hides_sky() const { return false; }  // the stars behind it rest

    // Esc, B or the phone's back, when nothing in the page took it. False: it must stay.
    virtual bool back() { return leave(), true; }
    virtual bool may_close() { return true; }  // the window wants to close: false keeps it open for now
    virtual void games_changed() {}            // a search for games brought something new

    bool event(const Event &event) override;

    void leave() { left(); }
    std::function<void()> left;  // the main screen takes it away

protected:
    enum Height { SMALL, FULL };
    Column &add_panel(Height height);
    TextBox &add_reading(Column &column);                               // the keys scroll it, wherever the focus is
    Button &add_button_below(Column &column, const std::string &text);  // it leaves
    float gap(float units) const;

private:
    TextBox *reading = nullptr;
};

// A page that waits for its worker and then says, line by line, what became of it.
class WorkPage : public LauncherPage {
public:
    bool back() override { return !worker.busy() && LauncherPage::back(); }
    // The window closes by itself once the work is done. The second time it does at once: a drive may answer no more.
    bool may_close() override;

protected:
    struct Line {
        enum Kind { PLAIN, GOOD, BAD } kind;
        std::string text;
    };
    virtual void stop() = 0;                            // the work: it ends as soon as it can
    std::function<void(const std::string &)> teller();  // for the worker: shows a text on this page
    void show_outcome(const std::vector<Line> &lines);

    Label *text = nullptr;  // until the outcome takes its place
    Worker worker;

private:
    int64_t closing = 0;  // since when the window wants to; 0: it doesn't
};
