/*
 * Answers a shared set of questions about a game's tiles, fonts, levels and sounds from one
 * release that was read. Each method turns the caller's plane, number or name into a lookup in the
 * release, and a tile, font or sound that isn't there comes back as an empty result. Only the
 * split list of sound names is kept between calls.
 */
#include "games/dreams/data/dreams_contents.h"

#include <algorithm>

#include "base/text.h"
#include "games/dreams/data/sound_names.h"

namespace dreams {

ImageRecord DreamsContents::tile(int plane, int number) const {
    if (plane == 0) return data.tile16(number);
    return plane == tile_plane && number > 0 ? data.tile16m(number) : ImageRecord();  // 0 stands for no tile
}

TileTraits DreamsContents::traits(int plane, int number) const {
    return traits_of_tables(data.tileinfo(), NUMTILE16, NUMTILE16M, plane, number);
}

std::vector<FontRecord> DreamsContents::fonts() const {
    auto font = data.font();
    return font ? std::vector{std::move(*font)} : std::vector<FontRecord>();
}

std::vector<LevelSlot> DreamsContents::levels() const {
    std::vector<LevelSlot> slots;
    // Slots keep the map's own number, so gaps stay: with maps 0 and 2 present, the second slot
    // says 2.
    for (int map = 0; map < DreamsData::NUM_MAPS; ++map)
        if (data.has_map(map)) slots.push_back({map, data.map_name(map)});
    return slots;
}

std::optional<GameLevel> DreamsContents::load_level(int number, ErrorText error) const {
    return level_of_map(data.load_map(number, error));
}

LevelFiles DreamsContents::level_files() const {
    const ByteView head = data.map_header();
    return {{}, Bytes(head.begin(), head.end()), data.gamemaps(), data.version.maps, data.map_dictionary()};
}

GameSound DreamsContents::sound(const std::string &name) const {
    constexpr int FIRST_ADLIB_SOUND = NUMSOUNDS;  // chunk
    static const std::vector<std::string> names = split(SOUND_NAMES, ',');
    // A name's place in the list is its sound number, so the entry at index 5 is chunk NUMSOUNDS +
    // 5. Reordering the list changes which sound is played.
    const auto found = std::ranges::find(names, name, strip);
    if (found == names.end()) return {};
    return {{}, data.audio_chunk(FIRST_ADLIB_SOUND + int(found - names.begin()))};
}

}  // namespace dreams
