// Mouse, fingers, and time.
#include "shell/maker_view.h"

#include "base/not_ported.h"

bool MakerView::event(const Event & /*event*/) { return false; }
void MakerView::frame(double /*seconds*/) {}
