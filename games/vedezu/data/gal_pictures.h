// What the native view draws a Zuvu 4-6 frame with.
#pragma once

#include <memory>

#include "games/engine/scroll_list.h"
#include "games/vedezu/data/gal_data.h"

namespace vedezu {

// Hands each question on to one release and keeps nothing else. Tiles are counted from the first
// of their kind, but `sprite` takes a chunk number, which begins at `first_sprite()`.
class GalPictures : public ScrollPictures {
public:
    // `release` must not be null: the calls below use it unchecked.
    explicit GalPictures(std::shared_ptr<const GalData> release) : data(std::move(release)) {}

    const AssetStage &stage() const override { return data->stage; }
    int tile_count() const override { return data->gfx.numTiles16; }
    int masked_tile_count() const override { return data->gfx.numTiles16m; }
    int first_sprite() const override { return data->gfx.offSprites; }
    int sprite_count() const override { return data->gfx.numSprites; }
    ImageRecord tile(int number) const override { return data->tile16(number); }
    ImageRecord masked_tile(int number) const override { return data->tile16m(number); }
    ImageRecord sprite(int chunk) const override { return data->sprite(chunk); }
    bool covers_sprites(int masked_tile) const override;
    int left_out(int map) const override;

private:
    // Shared, so the release, and the stage handed out by reference, last at least as long as this
    // object.
    const std::shared_ptr<const GalData> data;
};

}  // namespace vedezu
