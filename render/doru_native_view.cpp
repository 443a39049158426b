/*
 * Uploads a release's tiles, sprites and pictures to the sheet once, when the view is made, and
 * afterwards answers the base class's questions about each frame from its draw list. The pieces
 * that DoruDrawLayout makes carry only a kind and a number, which `image` looks up in the lists
 * built here. Those lists must therefore keep the order of the release's data.
 */
#include "render/doru_native_view.h"

#include "games/doruvidez/doru_data.h"
#include "render/doru_draw_layout.h"

namespace doru {

// The base is initialised before `data`, so `release->stage` is read while `release` still holds
// the pointer.
DoruNativeView::DoruNativeView(std::shared_ptr<const DoruData> release)
    : SceneView(release->stage), data(std::move(release)) {
    constexpr size_t TILE = 256;
    const ByteView all = data->tiles;
    for (size_t at = 0; at + TILE <= all.size(); at += TILE) {
        const ByteView tile = all.subspan(at, TILE);
        tiles.push_back(sheet.add(16, 16, tile));
        // The last tile has no successor to take its cover from, so `masked_tiles` ends one short:
        // 1,024 bytes give four tiles and three masked ones.
        if (at + 2 * TILE > all.size()) break;
        // A masked tile shows through the next one, which has ones where it is see-through.
        Bytes cover;
        for (const uint8_t through : all.subspan(at + TILE, TILE)) cover.push_back(!through);
        masked_tiles.push_back(sheet.add(16, 16, tile, cover));
    }
    for (size_t i = 0; i < data->sprites.size(); ++i)
        sprites.push_back(sheet.add(data->sprites[i], data->stage.extras(int(i))));
    for (const auto &pic : data->pics) pics.push_back(sheet.add(pic.w, pic.h, pic.pixels));
    sheet.finish();
}

DrawOps DoruNativeView::ops(const DrawList *before, const DrawList &list, double alpha, const ViewShape &shape) const {
    const auto &now = static_cast<const DoruDrawList &>(list);
    return before ? DoruDrawLayout::between(static_cast<const DoruDrawList &>(*before), now, alpha, shape)
                  : DoruDrawLayout::ops(now, shape);
}

int DoruNativeView::level(const DrawList &list) const { return static_cast<const DoruDrawList &>(list).level; }

Point DoruNativeView::camera(const DrawList &list) const {
    const auto &now = static_cast<const DoruDrawList &>(list);
    return {float(now.originx / DoruConstants::PIXGLOBAL), float(now.originy / DoruConstants::PIXGLOBAL)};
}

const ImageSheet::Image *DoruNativeView::image(const DrawOp &op) const {
    const auto &images = op.kind == DrawOp::TILE     ? tiles
                         : op.kind == DrawOp::MTILE  ? masked_tiles
                         : op.kind == DrawOp::SPRITE ? sprites
                                                     : pics;
    // A number outside its list gives null, and the scene then leaves that piece out.
    return op.id >= 0 && size_t(op.id) < images.size() ? &images[size_t(op.id)] : nullptr;
}

}  // namespace doru
