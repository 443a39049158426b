// Draws a scrolling game's draw list in software, at the DOS game's size: it must equal the card's picture.
#pragma once

#include <algorithm>

#include "render/scroll_layout.h"

inline Bytes compose_list(const ScrollList &list, const ScrollPictures &pictures) {  // 64,000 colour numbers
    Bytes screen(320 * 200);
    const auto box = std::ranges::find(list.sprites, list.score_box, &ScrollList::Sprite::slot);
    for (const DrawOp &op : ScrollLayout::ops(list, pictures)) {
        ImageRecord image;
        if (op.kind == DrawOp::TILE) image = pictures.tile(op.id);
        if (op.kind == DrawOp::MTILE) image = pictures.masked_tile(op.id);
        if (op.kind == DrawOp::SPRITE || op.kind == DrawOp::FLASH) image = pictures.sprite(op.id);
        if (!list.score_planes.empty() && op.kind == DrawOp::SPRITE && op.id == box->chunk)
            image = AssetStage::decode_masked(list.score_planes, image.w / 8, image.h);
        for (int i = 0; i < image.w * image.h; ++i) {
            const int x = int(op.x) + i % image.w, y = int(op.y) + i / image.w;
            if (x < 0 || y < 0 || x >= 320 || y >= 200 || !image.cover[size_t(i)]) continue;
            screen[size_t(y * 320 + x)] = op.kind == DrawOp::FLASH ? 15 : image.pixels[size_t(i)];
        }
    }
    return screen;
}

// The same for what an engine tells of a frame, with what lies over the list taken from the card's picture.
inline Bytes compose_told(const FrameNotes &notes, const ScrollPictures &pictures, const Bytes &card) {
    Bytes made = compose_list(static_cast<const ScrollList &>(*notes.list), pictures);
    for (int y = notes.overlay_y; y < notes.overlay_y + notes.overlay_h; ++y)
        std::copy_n(&card[size_t(y * 320 + notes.overlay_x)], notes.overlay_w,
                    &made[size_t(y * 320 + notes.overlay_x)]);
    return made;
}
