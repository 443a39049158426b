// The draw list: a frame in terms of tiles and sprites, for views that draw it in another size, wider, or between two
// frames.
#include <algorithm>

#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

std::shared_ptr<ScrollList> GalRF::_capture_draw_list() {
    if (!draw_capture) return nullptr;
    auto made = std::make_shared<ScrollList>();
    ScrollList &list = *made;
    list.t = vm->seconds();
    list.wide = std::clamp(wide_tiles, 0, 16);
    const int column = RF_UnitToTile(rf_scrollXUnit), row = RF_UnitToTile(rf_scrollYUnit);
    list.x = column * 16 + vl_scrollXpixels, list.y = row * 16 + vl_scrollYpixels;
    list.fine_x = rf_scrollXUnit, list.fine_y = rf_scrollYUnit;
    list.x_min = RF_UnitToPixel(rf_scrollXMinUnit);
    list.x_max = RF_UnitToPixel(rf_scrollXMaxUnit) + VL_EGAVGA_GFX_WIDTH;
    list.walls = rf_horzScrollBlocks;
    list.map = ca_mapOn;
    list.take_tiles(column, row, ca_mapWidth, ca_mapHeight,
                    [&](int x, int y) { return std::pair(_tile_to_show(x, y, 0), _tile_to_show(x, y, 1)); });

    for (const auto &layer : rf_layers)
        for (const RF_SpriteDrawEntry *sprite : layer)
            list.sprites.push_back({sprite->px, sprite->y, sprite->ux, sprite->uy, sprite->chunk, sprite->zLayer,
                                    int(sprite - rf_spriteTable.data()), sprite->gen, sprite->maskOnly});
    _complete_draw_list(list);

    // The score's digits are drawn into the cached sprite: its first copy is the picture.
    const auto box = std::ranges::find(list.sprites, list.score_box, &ScrollList::Sprite::slot);
    if (list.score_box >= 0 && box != list.sprites.end()) {
        const SpriteInfo &info = VH_GetSpriteTableEntry(box->chunk - ca_gfxInfoE.offSprites);
        const ChunkPtr picture = ca_graphChunks[size_t(box->chunk)];  // as it is: reading it anew would take time
        const size_t length = size_t(info.width) * info.height * 5;
        if (picture && picture->data.size() >= length)
            list.score_planes.assign(picture->data.begin(), picture->data.begin() + ptrdiff_t(length));
    }
    list.score_in_middle = in_demoState != IN_Demo_Off;
    return made;
}

}  // namespace vedezu
