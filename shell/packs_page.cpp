/*
 * Opens the asset pack page as a small panel with a Back button below it, which takes the focus at
 * once; the other methods pass their qualified names to not_ported.
 */
#include "shell/packs_page.h"

#include "base/not_ported.h"

void PacksPage::open() {
    add_button_below(add_panel(SMALL), "Back").grab_focus();  // still to be written
}
void PacksPage::bring_in(const std::string & /*path*/) { not_ported("PacksPage::bring_in"); }
void PacksPage::game_shown() { not_ported("PacksPage::game_shown"); }
void PacksPage::fill_rows() { not_ported("PacksPage::fill_rows"); }
void PacksPage::add_pack_row(size_t /*at*/) { not_ported("PacksPage::add_pack_row"); }
void PacksPage::move(size_t /*at*/, int /*by*/) { not_ported("PacksPage::move"); }
void PacksPage::share(const std::string & /*pack*/) { not_ported("PacksPage::share"); }
void PacksPage::export_templates() { not_ported("PacksPage::export_templates"); }
