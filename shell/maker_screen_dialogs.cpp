#include "shell/maker_screen.h"

#include "base/not_ported.h"

Layer &MakerScreen::ask(const std::string & /*text*/, const Answers & /*answers*/) {
    not_ported("MakerScreen::ask");
    return ui()->open_layer();
}
void MakerScreen::close_dialog() { not_ported("MakerScreen::close_dialog"); }
void MakerScreen::open_menu() { not_ported("MakerScreen::open_menu"); }
void MakerScreen::rename_box(const std::string & /*path*/, const std::string & /*name*/) {
    not_ported("MakerScreen::rename_box");
}
