// Zuvu 1-3 for whoever looks at all games alike.
#pragma once

#include "games/doruvidez/doru_data.h"
#include "games/releases/game_contents.h"

namespace doru {

// Adapts one DoruData to GameContents. Tiles exist in tile_plane alone and letters only unmasked:
// the counts are 0 for anything else, and tile() and small_tile() rely on these counts to refuse a
// number.
class DoruContents : public GameContents {
public:
    explicit DoruContents(std::shared_ptr<const DoruData> release);

    int first_sprite() const override { return 0; }
    int sprite_count() const override { return data.num_sprites; }
    ImageRecord sprite(int key) const override;
    int tile_count(int plane) const override { return plane == tile_plane ? data.num_tiles : 0; }
    ImageRecord tile(int plane, int number) const override;
    TileTraits traits(int plane, int number) const override;
    int small_tile_count(bool masked) const override { return masked ? 0 : data.num_chars; }  // its letters
    ImageRecord small_tile(int number, bool masked) const override;
    std::vector<LevelSlot> levels() const override;
    std::optional<GameLevel> load_level(int number, ErrorText error) const override;
    LevelFiles level_files() const override;
    GameSound sound(const std::string &name) const override;

private:
    // Refers into the release passed to the constructor, which must outlive this object.
    const DoruData &data;
    // Indexed by tile number; filled once by the constructor.
    std::vector<TileTraits> all_traits;
};

}  // namespace doru
