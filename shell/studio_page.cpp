// Categories, tiles, and what is done with a picture.
#include "shell/studio_page.h"

#include "base/not_ported.h"

void StudioPage::open() {
    add_button_below(add_panel(SMALL), "Back").grab_focus();  // still to be written
}
void StudioPage::frame(double /*seconds*/) {}
bool StudioPage::input(const Event & /*event*/) { return false; }
void StudioPage::show_category(int /*index*/) { not_ported("StudioPage::show_category"); }
void StudioPage::pick(const std::string & /*name*/) { not_ported("StudioPage::pick"); }
void StudioPage::drop_files(const std::vector<std::string> & /*paths*/) { not_ported("StudioPage::drop_files"); }
void StudioPage::replace_with(const std::vector<std::string> & /*paths*/) { not_ported("StudioPage::replace_with"); }
void StudioPage::bring_in(const std::string & /*path*/) { not_ported("StudioPage::bring_in"); }
void StudioPage::game_shown() { not_ported("StudioPage::game_shown"); }
