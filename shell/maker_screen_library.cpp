// The player's levels.
#include "shell/maker_screen.h"

#include "base/not_ported.h"

// leave_editor() comes here once the level is saved or had no changes, _rename() with the path it
// was given, and back() from the remix page without one.
void MakerScreen::show_library(const std::string & /*focus_path*/) { not_ported("MakerScreen::show_library"); }
void MakerScreen::show_remix() { not_ported("MakerScreen::show_remix"); }
void MakerScreen::new_level() { not_ported("MakerScreen::new_level"); }
void MakerScreen::remix(int /*number*/) { not_ported("MakerScreen::remix"); }
void MakerScreen::edit_saved(const std::string & /*path*/) { not_ported("MakerScreen::edit_saved"); }
void MakerScreen::share(const std::string & /*path*/) { not_ported("MakerScreen::share"); }
void MakerScreen::bring_in() { not_ported("MakerScreen::bring_in"); }
int MakerScreen::bring_in_from(const std::string & /*folder*/) {
    not_ported("MakerScreen::bring_in_from");
    // An empty initialiser for an int is 0, which is what the caller gets.
    return {};
}
