// The frame around all pages, and which game.
#include "shell/maker_screen.h"

#include "base/not_ported.h"

MakerScreen::~MakerScreen() = default;
void MakerScreen::open() {
    add_button_below(add_panel(SMALL), "Back").grab_focus();  // still to be written
}
void MakerScreen::show_games() { not_ported("MakerScreen::show_games"); }
void MakerScreen::open_game(const std::string & /*id*/) { not_ported("MakerScreen::open_game"); }
