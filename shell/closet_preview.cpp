// The moving pictures, and what the rules couldn't settle.
#include "shell/closet_page.h"

#include "base/not_ported.h"

void ClosetPage::read_frames() { not_ported("ClosetPage::read_frames"); }
void ClosetPage::paint_previews() { not_ported("ClosetPage::paint_previews"); }
Picture ClosetPage::painted(const ImageRecord & /*frame*/) const {
    not_ported("ClosetPage::painted");
    return {};
}
