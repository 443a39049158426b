/*
 * Answers the common questions about a game from one loaded release. Plane 0 asks for plain large
 * tiles and tile_plane for masked ones; other planes have none.
 */
#include "games/vedezu/data/gal_contents.h"

namespace vedezu {

int GalContents::tile_count(int plane) const {
    return plane == 0 ? data.gfx.numTiles16 : plane == tile_plane ? data.gfx.numTiles16m : 0;
}

ImageRecord GalContents::tile(int plane, int number) const {
    return plane == 0 ? data.tile16(number) : plane == tile_plane ? data.tile16m(number) : ImageRecord();
}

TileTraits GalContents::traits(int plane, int number) const {
    // The table has 2 bytes for each plain tile and 7 for each masked one, so both counts are
    // needed to find a tile's entries.
    return traits_of_tables(data.tileinfo, data.gfx.numTiles16, data.gfx.numTiles16m, plane, number);
}

std::vector<FontRecord> GalContents::fonts() const {
    std::vector<FontRecord> fonts;
    // A font that can't be had is left out, so later ones move up.
    for (int number = 0; number < data.num_fonts(); ++number)
        if (auto font = data.font(number)) fonts.push_back(std::move(*font));
    return fonts;
}

std::vector<LevelSlot> GalContents::levels() const {
    std::vector<LevelSlot> slots;
    for (int map = 0; map < GalData::NUM_MAPS; ++map)
        if (data.has_map(map)) slots.push_back({map, data.map_names[size_t(map)]});
    return slots;
}

std::optional<GameLevel> GalContents::load_level(int number, ErrorText error) const {
    return level_of_map(data.load_map(number, error));
}

LevelFiles GalContents::level_files() const {
    return {{}, data.map_table(), data.gamemaps(), "GAMEMAPS." + data.ext, {}};
}

GameSound GalContents::sound(const std::string &name) const {
    // The episode's number counts from the first AdLib sound: 5 with a start of 60 is chunk 65. An
    // unknown name gives an empty sound.
    const auto number = data.episode.ints.find(name);
    if (number == data.episode.ints.end()) return {};
    return {{}, data.audio_chunk(data.aud.startAdlibSounds + int(number->second))};
}

}  // namespace vedezu
