// The play loop: one attempt at one map, frame by frame.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_PlayLoop() { not_ported("CK_PlayLoop"); }

void GalPlay::_start_play() { not_ported("_start_play"); }

void GalPlay::_play_frame() { not_ported("_play_frame"); }

void GalPlay::_run_objects() { not_ported("_run_objects"); }

void GalPlay::_collide_objects() { not_ported("_collide_objects"); }

void GalPlay::_draw_objects() { not_ported("_draw_objects"); }

void GalPlay::_end_chord() { not_ported("_end_chord"); }

bool GalPlay::CK_CheatFrozen(const CK_object & /*obj*/) const {
    const_cast<GalPlay *>(this)->not_ported("CK_CheatFrozen");
}

void GalPlay::_moved_by_step(CK_object & /*obj*/) {}  // still to be written

void GalPlay::_complete_draw_list(ScrollList & /*list*/) const {}  // still to be written

FrameNotes GalPlay::frame_notes() {
    FrameNotes notes = GalAct::frame_notes();
    if (shell_in_level && ck_zuvuObj) {
        notes.level = shell_level;
        notes.zuvu_x = ck_zuvuObj->posX / 256.0;
        notes.zuvu_y = ck_zuvuObj->posY / 256.0;
    }
    return notes;
}

}  // namespace vedezu
