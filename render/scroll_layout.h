// The pieces of a frame of a scrolling level with two layers of tiles, from its draw list.
#pragma once

#include "games/engine/scroll_list.h"
#include "render/draw_layout.h"

struct ScrollLayout {
    static DrawOps ops(const ScrollList &list, const ScrollPictures &pictures, const ViewShape &shape = {});
    // The moment `alpha` (0 to 1) of the way from one frame to the next. Nothing snaps to whole pixels then.
    static DrawOps between(const ScrollList &a, const ScrollList &b, double alpha, const ScrollPictures &pictures,
                           const ViewShape &shape);
};
