// The draw list beside the card's picture.
#include "games/dreams/core/drm_rf.h"

namespace dreams {

std::shared_ptr<ScrollList> DrmRF::_capture_draw_list() { return nullptr; }

}  // namespace dreams
