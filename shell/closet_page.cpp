// The page and its modes.
#include "shell/closet_page.h"

#include "base/not_ported.h"

// Builds a small panel with one button and gives that button the focus, so keyboard and pad have a
// target as soon as the page is up.
void ClosetPage::open() {
    add_button_below(add_panel(SMALL), "Back").grab_focus();  // still to be written
}
void ClosetPage::frame(double /*seconds*/) {}
// Static, so the colours can be asked for without a page. The empty list is what a caller gets
// once not_ported() returns.
std::vector<Rgb> ClosetPage::choices() {
    not_ported("ClosetPage::choices");
    return {};
}
void ClosetPage::game_shown() { not_ported("ClosetPage::game_shown"); }
void ClosetPage::build() { not_ported("ClosetPage::build"); }
void ClosetPage::refresh() { not_ported("ClosetPage::refresh"); }
void ClosetPage::switch_mode() { not_ported("ClosetPage::switch_mode"); }
Clothes ClosetPage::clothes() const {
    not_ported("ClosetPage::clothes");
    return {};
}
// The parameter names here and below are commented out because the bodies don't read them, which
// keeps unused-parameter warnings away.
void ClosetPage::store(const Clothes & /*clothes*/) { not_ported("ClosetPage::store"); }
void ClosetPage::step_colour(const std::string & /*region*/, int /*by*/) { not_ported("ClosetPage::step_colour"); }
void ClosetPage::step_look(const std::string & /*item*/, int /*by*/) { not_ported("ClosetPage::step_look"); }
void ClosetPage::step_outfit(int /*by*/) { not_ported("ClosetPage::step_outfit"); }
void ClosetPage::random_outfit() { not_ported("ClosetPage::random_outfit"); }
