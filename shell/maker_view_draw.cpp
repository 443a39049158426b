/*
 * Holds the canvas's drawing methods. draw, which overrides the control's, leaves its canvas
 * untouched and calls none of the helpers below it; each of those passes its qualified name to
 * not_ported.
 */
#include "shell/maker_view.h"

#include "base/not_ported.h"

void MakerView::draw(Canvas & /*canvas*/) {}
void MakerView::draw_level(Canvas & /*canvas*/) { not_ported("MakerView::draw_level"); }
void MakerView::draw_markers(Canvas & /*canvas*/) { not_ported("MakerView::draw_markers"); }
void MakerView::_marker(Canvas & /*canvas*/, const Rect & /*rect*/, const std::string & /*text*/, Color /*color*/) {
    not_ported("MakerView::_marker");
}
void MakerView::draw_links(Canvas & /*canvas*/) { not_ported("MakerView::draw_links"); }
void MakerView::draw_trail(Canvas & /*canvas*/) { not_ported("MakerView::draw_trail"); }
void MakerView::_draw_fx(Canvas & /*canvas*/) { not_ported("MakerView::_draw_fx"); }
