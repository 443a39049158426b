// Zuvu 4-6 for whoever looks at all games alike.
#pragma once

#include "games/releases/game_contents.h"
#include "games/vedezu/data/gal_data.h"

namespace vedezu {

class GalContents : public GameContents {
public:
    // The release must not be null: data is bound to what it points at.
    explicit GalContents(std::shared_ptr<const GalData> release) : GameContents(release, 1), data(*release) {}

    // A chunk number in the graphics archive: with 200 here and a count of 50, the sprites are
    // chunks 200 to 249.
    int first_sprite() const override { return data.gfx.offSprites; }
    int sprite_count() const override { return data.gfx.numSprites; }
    ImageRecord sprite(int key) const override { return data.sprite(key); }
    int tile_count(int plane) const override;
    ImageRecord tile(int plane, int number) const override;
    TileTraits traits(int plane, int number) const override;
    // ExeTables::find_tiles sets the same counts for each release, 36 masked and 108 plain.
    int small_tile_count(bool masked) const override { return masked ? data.gfx.numTiles8m : data.gfx.numTiles8; }
    ImageRecord small_tile(int number, bool masked) const override {
        return masked ? data.tile8m(number) : data.tile8(number);
    }
    std::vector<FontRecord> fonts() const override;
    std::vector<LevelSlot> levels() const override;
    std::optional<GameLevel> load_level(int number, ErrorText error) const override;
    LevelFiles level_files() const override;
    GameSound sound(const std::string &name) const override;

private:
    // Only a reference, which keeps nothing alive: the release has to outlive its use here.
    const GalData &data;
};

}  // namespace vedezu
