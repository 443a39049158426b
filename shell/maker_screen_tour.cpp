// Help for who is new.
#include "shell/maker_screen.h"

#include "base/not_ported.h"

void MakerScreen::start_tour() { not_ported("MakerScreen::start_tour"); }
std::string MakerScreen::tip() const {
    not_ported("MakerScreen::tip");
    return {};
}
