/*
 * Connects the scene view to games with two layers of tiles: it puts their pictures on the sheet,
 * has `ScrollLayout` make the pieces and finds the picture for each piece. The sheet is filled
 * once in the constructor; afterwards only the score box's picture changes, in `before_drawing`.
 * The lists come in as plain `DrawList` and are cast unchecked, so this view must be given only
 * `ScrollList` objects.
 */
#include "render/scroll_view.h"

#include <algorithm>

#include "render/scroll_layout.h"

ScrollView::ScrollView(std::shared_ptr<const ScrollPictures> release)
    : SceneView(release->stage()), pictures(std::move(release)) {
    // Pictures are added in the order of their numbers, since `image` uses a tile's number
    // directly as its index.
    for (int i = 0; i < pictures->tile_count(); ++i) tiles.push_back(sheet.add(pictures->tile(i)));
    for (int i = 0; i < pictures->masked_tile_count(); ++i) masked_tiles.push_back(sheet.add(pictures->masked_tile(i)));
    for (int i = 0; i < pictures->sprite_count(); ++i) {
        const int chunk = pictures->first_sprite() + i;
        sprites.push_back(sheet.add(pictures->sprite(chunk), pictures->stage().extras(chunk)));
    }
    sheet.finish();
}

// The game draws the score into its box.
bool ScrollView::before_drawing(const DrawList &any) {
    const auto &list = static_cast<const ScrollList &>(any);
    const auto box = std::ranges::find(list.sprites, list.score_box, &ScrollList::Sprite::slot);
    // Nothing is stored when the list has no box, so a later list that has one still brings the
    // score up to date.
    if (list.score_planes.empty() || list.score_planes == score_planes || box == list.sprites.end()) return false;
    const ImageSheet::Image *const shown = image({DrawOp::SPRITE, false, box->chunk});
    if (!shown) return false;
    score_planes = list.score_planes;
    // The planes hold eight pixels in a byte, so a picture 40 pixels wide has rows of 5 bytes.
    sheet.change(*shown, AssetStage::decode_masked(score_planes, shown->w / 8, shown->h));
    return true;
}

DrawOps ScrollView::ops(const DrawList *before, const DrawList &list, double alpha, const ViewShape &shape) const {
    const auto &now = static_cast<const ScrollList &>(list);
    return before ? ScrollLayout::between(static_cast<const ScrollList &>(*before), now, alpha, *pictures, shape)
                  : ScrollLayout::ops(now, *pictures, shape);
}

Point ScrollView::camera(const DrawList &list) const {
    const auto &now = static_cast<const ScrollList &>(list);
    return {float(now.x), float(now.y)};
}

const ImageSheet::Image *ScrollView::image(const DrawOp &op) const {
    const bool masked = op.kind == DrawOp::MTILE || op.kind == DrawOp::GHOST;
    const auto &images = op.kind == DrawOp::TILE ? tiles : masked ? masked_tiles : sprites;
    // Sprites go by chunk number, which doesn't start at 0: if the first is 100, chunk 103 is at
    // index 3.
    const int at = &images == &sprites ? op.id - pictures->first_sprite() : op.id;
    return at >= 0 && size_t(at) < images.size() ? &images[size_t(at)] : nullptr;
}
