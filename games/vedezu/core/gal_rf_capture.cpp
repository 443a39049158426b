// The draw list: a frame in terms of tiles and sprites, for views that draw it in another size, wider, or between two
// frames.
#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

std::shared_ptr<ScrollList> GalRF::_capture_draw_list() { not_ported("_capture_draw_list"); }

}  // namespace vedezu
