// What the native view draws a frame of Dere Zavazo with.
#pragma once

#include <memory>

#include "games/dreams/data/dreams_data.h"
#include "games/engine/scroll_list.h"

namespace dreams {

class DreamsPictures : public ScrollPictures {
public:
    explicit DreamsPictures(std::shared_ptr<const DreamsData> release) : data(std::move(release)) {}

    const AssetStage &stage() const override { return data->stage; }
    int tile_count() const override { return NUMTILE16; }
    int masked_tile_count() const override { return NUMTILE16M; }
    int first_sprite() const override { return STARTSPRITES; }
    int sprite_count() const override { return NUMSPRITES; }
    ImageRecord tile(int number) const override { return data->tile16(number); }
    ImageRecord masked_tile(int number) const override;  // black where the release has none, as in the game
    ImageRecord sprite(int chunk) const override { return data->sprite(chunk - STARTSPRITES); }
    bool covers_sprites(int masked_tile) const override;

private:
    const std::shared_ptr<const DreamsData> data;
};

}  // namespace dreams
