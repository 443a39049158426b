// Where the player looks.
#include "shell/maker_view.h"

#include "base/not_ported.h"

void MakerView::move_cursor(LevelCell /*step*/) { not_ported("MakerView::move_cursor"); }
void MakerView::set_cursor(LevelCell /*cell*/) { not_ported("MakerView::set_cursor"); }
void MakerView::centre_on_start() { not_ported("MakerView::centre_on_start"); }
// Both overloads hand not_ported the same name, so that text does not tell whether a point was
// given.
void MakerView::zoom_step(int /*direction*/) { not_ported("MakerView::zoom_step"); }
void MakerView::zoom_step(int /*direction*/, Point /*around*/) { not_ported("MakerView::zoom_step"); }
// As with zoom_step, the two overloads share one name in what they pass on.
void MakerView::set_zoom(float /*zoom*/) { not_ported("MakerView::set_zoom"); }
void MakerView::set_zoom(float /*zoom*/, Point /*around*/) { not_ported("MakerView::set_zoom"); }
void MakerView::zoom_whole() { not_ported("MakerView::zoom_whole"); }
// An empty initialiser is false for a bool, so a caller that gets an answer reads it as the level
// not being wholly shown.
bool MakerView::whole_shown() const {
    not_ported("MakerView::whole_shown");
    return {};
}
LevelCell MakerView::cell_at(Point /*point*/) const {
    not_ported("MakerView::cell_at");
    return {};
}
Rect MakerView::_cell_rect(LevelCell /*cell*/) const {
    not_ported("MakerView::_cell_rect");
    return {};
}
void MakerView::_follow() { not_ported("MakerView::_follow"); }
void MakerView::_clamp() { not_ported("MakerView::_clamp"); }
