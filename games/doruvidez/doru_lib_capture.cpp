// Not written yet.
#include "games/doruvidez/doru_lib.h"

void DoruLib::_capture_draw_list() { not_ported("_capture_draw_list"); }
void DoruLib::_user_left() { not_ported("_user_left"); }
void DoruLib::finish_draw_list() { not_ported("finish_draw_list"); }
void DoruLib::shown_list(FrameNotes &) { not_ported("shown_list"); }
void DoruLib::note_overlay(int, int) { not_ported("note_overlay"); }
