/*
 * Gives the page's building methods bodies that only pass their own names to not_ported() and
 * touch none of the page's members.
 */
#include "shell/studio_page.h"

#include "base/not_ported.h"

void StudioPage::build() { not_ported("StudioPage::build"); }
void StudioPage::fill_tile(const std::string & /*name*/) { not_ported("StudioPage::fill_tile"); }
void StudioPage::fill_inspector() { not_ported("StudioPage::fill_inspector"); }
void StudioPage::fit_columns() { not_ported("StudioPage::fit_columns"); }
void StudioPage::after_change() { not_ported("StudioPage::after_change"); }
