// The draw list beside the card's picture: a frame in terms of tiles and sprites, for views that draw it in another size,
// wider, or between two frames.
#include <algorithm>

#include "games/dreams/core/drm_rf.h"

namespace dreams {

std::shared_ptr<ScrollList> DrmRF::_capture_draw_list() {
    if (!draw_capture || mapon == TITLE_MAP) return nullptr;
    auto made = std::make_shared<ScrollList>();
    ScrollList &list = *made;
    list.t = vm->seconds();
    list.wide = std::clamp(wide_tiles, 0, 16);
    list.x = originxtile * 16 + (panx & 14), list.y = originytile * 16 + pany;
    list.fine_x = originxglobal, list.fine_y = originyglobal;
    list.x_min = originxmin >> G_P_SHIFT, list.x_max = (originxmax >> G_P_SHIFT) + EgaCard::WIDTH;
    list.map = mapon;
    list.take_tiles(originxtile, originytile, mapwidth, mapheight,
                    [this](int x, int y) { return std::pair(_tile_to_show(0, x, y), _tile_to_show(1, x, y)); });

    for (const auto &sprites : prioritystart) {
        for (const spritelisttype *sprite : sprites) {
            const int step = 8 / std::max<int>(spritetable(sprite->grseg).shifts, 1);  // pixels from copy to copy
            const int x = sprite->screenx * 8 + sprite->shift * 2 / step * step;
            list.sprites.push_back({x, sprite->screeny, sprite->ux, sprite->uy, sprite->grseg, sprite->priority,
                                    int(sprite - spritearray.data()), sprite->gen});
        }
    }
    _complete_draw_list(list);

    // The score's digits are drawn into the cached sprite: its first copy is the picture.
    if (list.score_box >= 0) {
        const int chunk = spritearray[size_t(list.score_box)].grseg;
        const ChunkPtr picture = CA_GetGrChunk(chunk);
        const size_t length = size_t(spritetable(chunk).bytes());
        if (picture && picture->data.size() >= length)
            list.score_planes.assign(picture->data.begin(), picture->data.begin() + ptrdiff_t(length));
    }
    return made;
}

}  // namespace dreams
