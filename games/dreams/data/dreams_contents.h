// Dere Zavazo for whoever looks at all games alike.
#pragma once

#include "games/dreams/data/dreams_data.h"
#include "games/releases/game_contents.h"

namespace dreams {

// Holds only a reference to the release, so the release has to live as long as this object does.
class DreamsContents : public GameContents {
public:
    explicit DreamsContents(std::shared_ptr<const DreamsData> release) : GameContents(release, 1), data(*release) {}

    int first_sprite() const override { return STARTSPRITES; }
    int sprite_count() const override { return NUMSPRITES; }
    // Callers count sprites by chunk number, the release from 0: key 71 is sprite 0 and key 367
    // the last. Other keys fall outside the range that the release checks and give an empty
    // picture.
    ImageRecord sprite(int key) const override { return data.sprite(key - STARTSPRITES); }
    // That is 1440 tiles on plane 0 and 1206 masked ones on tile_plane; other planes have none.
    int tile_count(int plane) const override { return plane == 0 ? NUMTILE16 : plane == tile_plane ? NUMTILE16M : 0; }
    ImageRecord tile(int plane, int number) const override;
    TileTraits traits(int plane, int number) const override;
    int small_tile_count(bool masked) const override { return masked ? NUMTILE8M : NUMTILE8; }
    ImageRecord small_tile(int number, bool masked) const override {
        return masked ? data.tile8m(number) : data.tile8(number);
    }
    std::vector<FontRecord> fonts() const override;
    std::vector<LevelSlot> levels() const override;
    std::optional<GameLevel> load_level(int number, ErrorText error) const override;
    LevelFiles level_files() const override;
    GameSound sound(const std::string &name) const override;

private:
    const DreamsData &data;
};

}  // namespace dreams
