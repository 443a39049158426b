#include "games/vedezu/data/gal_pictures.h"

namespace vedezu {

bool GalPictures::covers_sprites(int masked_tile) const {
    constexpr size_t KINDS = 5;  // the sixth of the tables of masked tiles; bit 7 says it
    if (masked_tile < 0 || masked_tile >= data->gfx.numTiles16m) return false;
    const size_t at = 2 * size_t(data->gfx.numTiles16) + KINDS * data->gfx.numTiles16m + size_t(masked_tile);
    return at < data->tileinfo.size() && data->tileinfo[at] & 128;
}

int GalPictures::left_out(int map) const {
    constexpr int SPACE_AROUND_THE_STATION = 850;
    return data->ext == "CK5" && map == 0 ? SPACE_AROUND_THE_STATION : -1;
}

}  // namespace vedezu
