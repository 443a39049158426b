/*
 * Answers for masked tiles: one without an image becomes a solid 16 x 16 square of colour 0, and a
 * number out of range covers nothing.
 */
#include "games/dreams/data/dreams_pictures.h"

namespace dreams {

ImageRecord DreamsPictures::masked_tile(int number) const {
    ImageRecord image = data->tile16m(number);
    if (image.empty()) image = {16, 16, Bytes(16 * 16, 0), Bytes(16 * 16, 1), {}, {}};
    return image;
}

bool DreamsPictures::covers_sprites(int masked_tile) const {
    return masked_tile >= 0 && masked_tile < NUMTILE16M && data->map_header()[size_t(INTILE + masked_tile)] & 128;
}

}  // namespace dreams
