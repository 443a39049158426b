// Keys, pads, Back.
#include "shell/maker_screen.h"

#include "base/not_ported.h"

bool MakerScreen::input(const Event & /*event*/) { return false; }
void MakerScreen::frame(double /*seconds*/) {}
bool MakerScreen::back() { return LauncherPage::back(); }
bool MakerScreen::may_close() { return true; }
MakerView *MakerScreen::view() const { return canvas.get(); }
MakerPalette *MakerScreen::palette() const { return parts_list.get(); }
void MakerScreen::build() { not_ported("MakerScreen::build"); }
void MakerScreen::_clear_page(Page /*next*/) { not_ported("MakerScreen::_clear_page"); }
Column &MakerScreen::_scroll_list() {
    not_ported("MakerScreen::_scroll_list");
    return content->add<Column>();
}
void MakerScreen::say(const std::string & /*status*/, const std::string & /*hints*/) { not_ported("MakerScreen::say"); }
void MakerScreen::notice(const std::string & /*text*/, double /*seconds*/) { not_ported("MakerScreen::notice"); }
void MakerScreen::note_recent(Part /*part*/) { not_ported("MakerScreen::note_recent"); }
void MakerScreen::follow_up() { not_ported("MakerScreen::follow_up"); }
void MakerScreen::_play(LevelCell /*at*/, bool /*in_spite_of_problems*/) { not_ported("MakerScreen::_play"); }
void MakerScreen::play_ended(const std::string & /*message*/, const PlayedLevel & /*end*/) {
    not_ported("MakerScreen::play_ended");
}
void MakerScreen::_erase_at_cursor(bool /*drag*/) { not_ported("MakerScreen::_erase_at_cursor"); }
bool MakerScreen::key(const Event & /*event*/) {
    not_ported("MakerScreen::key");
    return {};
}
bool MakerScreen::pad(const Event & /*event*/) {
    not_ported("MakerScreen::pad");
    return {};
}
void MakerScreen::_apply_scale() { not_ported("MakerScreen::_apply_scale"); }
int MakerScreen::ui_scale(float /*w*/, float /*h*/) {
    not_ported("MakerScreen::ui_scale");
    return {};
}
std::string MakerScreen::title() const {
    not_ported("MakerScreen::title");
    return {};
}
