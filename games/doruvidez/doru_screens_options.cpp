// Not written yet.
#include "games/doruvidez/doru_screens.h"

void DoruScreens::OptionsMenu(const std::string &) { not_ported("OptionsMenu"); }
OptionRows DoruScreens::_extras_rows(bool) { not_ported("_extras_rows"); }
OptionRows DoruScreens::_options_rows(const std::string &) { not_ported("_options_rows"); }
OptionRows DoruScreens::_cheat_rows() { not_ported("_cheat_rows"); }
OptionRows DoruScreens::_level_rows(int) { not_ported("_level_rows"); }
std::string DoruScreens::_cheat_chosen(const OptionRow &) { not_ported("_cheat_chosen"); }
void DoruScreens::_draw_options(const OptionRows &, int, int) { not_ported("_draw_options"); }
std::string DoruScreens::_options_page(const OptionRows &, const std::string &, int &) { not_ported("_options_page"); }
std::string DoruScreens::_options_capture(const std::string &, const std::string &, int) {
    not_ported("_options_capture");
}
void DoruScreens::_options_say(const std::string &) { not_ported("_options_say"); }
void DoruScreens::_options_release() { not_ported("_options_release"); }
