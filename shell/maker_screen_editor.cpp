// The editor's page.
#include "shell/maker_screen.h"

#include "base/not_ported.h"

void MakerScreen::show_editor() { not_ported("MakerScreen::show_editor"); }
void MakerScreen::set_tool(MakerTool /*tool*/) { not_ported("MakerScreen::set_tool"); }
void MakerScreen::next_tool(int /*by*/) { not_ported("MakerScreen::next_tool"); }
std::vector<MakerTool> MakerScreen::tools() const {
    not_ported("MakerScreen::tools");
    return {};
}
void MakerScreen::show_kind(int /*by*/) { not_ported("MakerScreen::show_kind"); }
void MakerScreen::choose_recent(int /*number*/) { not_ported("MakerScreen::choose_recent"); }
void MakerScreen::toggle_whole() { not_ported("MakerScreen::toggle_whole"); }
bool MakerScreen::save() {
    not_ported("MakerScreen::save");
    return {};
}
void MakerScreen::leave_editor() { not_ported("MakerScreen::leave_editor"); }
void MakerScreen::show_slots() { not_ported("MakerScreen::show_slots"); }
void MakerScreen::refresh() { not_ported("MakerScreen::refresh"); }
