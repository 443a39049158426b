// What the tool would put down.
#include "shell/maker_view.h"

#include "base/not_ported.h"

void MakerView::draw_preview(Canvas & /*canvas*/) { not_ported("MakerView::draw_preview"); }
