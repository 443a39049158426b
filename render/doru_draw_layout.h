// The pieces of a Zuvu 1-3 frame, from its draw list.
#pragma once

#include "games/doruvidez/doru_records.h"
#include "render/draw_layout.h"

namespace doru {

struct DoruDrawLayout {
    static DrawOps ops(const DoruDrawList &list, const ViewShape &shape = {});
    // The moment `alpha` (0 to 1) of the way from one frame to the next. Nothing snaps to whole pixels then.
    static DrawOps between(const DoruDrawList &a, const DoruDrawList &b, double alpha, const ViewShape &shape);
};

}  // namespace doru
