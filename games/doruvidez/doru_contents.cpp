/*
 * Presents a loaded release through the interface shared by all games, mostly by converting on
 * demand. The constructor does the one piece of work done ahead: it turns the tile tables into
 * traits and links animated tiles into rings. Pictures, levels and sounds are copied out of the
 * DoruData at each request, so callers can change what they get. A number out of range yields an
 * empty picture or default traits instead of an error.
 */
#include "games/doruvidez/doru_contents.h"

#include <algorithm>

#include "games/doruvidez/doru_names.h"

namespace doru {

DoruContents::DoruContents(std::shared_ptr<const DoruData> release) : GameContents(release, 0), data(*release) {
    // CK1's table of 7332 bytes gives 611 tiles, so table 1 starts at byte 611 * 2 = 1222.
    const size_t count = data.tileinfo.size() / 12;  // six tables of words
    const auto value = [&](size_t table, size_t tile) {
        return int(int16_t(word_at(data.tileinfo, (table * count + tile) * 2)));
    };
    for (size_t tile = 0; tile < count; ++tile) {
        const int use = value(1, tile);
        all_traits.push_back({value(2, tile), value(3, tile), value(4, tile), value(5, tile), use, use < 0, int(tile)});
    }
    // Tiles move in groups, whose first tile tells how many there are.
    for (size_t first = 0; first < count;) {
        // A negative count becomes a huge size_t and fails the test below, as does a group that
        // would run past the table.
        const size_t group = size_t(value(0, first));
        const bool moves = (group == 2 || group == 4) && first + group <= count;
        for (size_t member = 0; moves && member < group; ++member) {
            TileTraits &traits = all_traits[first + member];
            // The last member leads back to the first: a group of 4 at tile 100 runs 100, 101,
            // 102, 103, 100.
            traits.next = int(first + (member + 1) % group), traits.time = 1;
        }
        // Skips the whole group, so the counts stored with its other members are not read as new
        // groups. Without a group it steps by 1, so a count of 0 can't stall the loop.
        first += moves ? group : 1;
    }
}

ImageRecord DoruContents::sprite(int key) const {
    if (key < 0 || key >= int(data.sprites.size())) return {};
    ImageRecord image = data.sprites[size_t(key)];
    const ImageRecord &extras = data.stage.extras(key);
    image.slots = extras.slots, image.image = extras.image;
    return image;
}

static ImageRecord solid_picture(int side, Bytes pixels) {
    ImageRecord image;
    image.w = image.h = side;
    image.cover.assign(pixels.size(), 1);
    image.pixels = std::move(pixels);
    return image;
}

ImageRecord DoruContents::tile(int plane, int number) const {
    if (number < 0 || number >= tile_count(plane)) return {};
    const auto from = data.tiles.begin() + ptrdiff_t(number) * TILE * TILE;
    return solid_picture(TILE, Bytes(from, from + TILE * TILE));
}

TileTraits DoruContents::traits(int plane, int number) const {
    const bool known = plane == tile_plane && number >= 0 && number < int(all_traits.size());
    // An unknown tile is its own successor and so stays still.
    return known ? all_traits[size_t(number)] : TileTraits{.next = number};
}

ImageRecord DoruContents::small_tile(int number, bool masked) const {
    if (number < 0 || number >= small_tile_count(masked)) return {};
    // A letter is one byte wide, so its side of 8 is also its bytes in each plane; latchsize is
    // the step from plane to plane.
    const ByteView planes = ByteView(data.latch_planes).subspan(size_t(data.off_chars) + size_t(number) * SMALL_TILE);
    return solid_picture(SMALL_TILE, unplane(planes, size_t(data.latchsize), 1, SMALL_TILE));
}

std::vector<LevelSlot> DoruContents::levels() const {
    std::vector<LevelSlot> slots;
    for (const int number : data.level_numbers()) slots.push_back({number, ""});
    return slots;
}

std::optional<GameLevel> DoruContents::load_level(int number, ErrorText error) const {
    std::optional<DoruData::Level> level = data.load_level(number, error);
    if (!level) return std::nullopt;
    return GameLevel{level->width, level->height, "", std::move(level->plane)};
}

LevelFiles DoruContents::level_files() const {
    LevelFiles files;
    for (const int number : data.level_numbers()) {
        const std::string name = DoruData::level_name(number, data.ext);
        // A file that can't be read still gets its entry, with no bytes.
        files.levels[name] = data._read(name);
    }
    return files;
}

// By number: what a release calls its sounds is a hint.
GameSound DoruContents::sound(const std::string &name) const {
    const std::vector<std::string> &names = doru_names(game.episode).SOUND_NAMES;
    // data.sounds keeps an empty entry at 0, hence the + 1: the name at index 4 fetches sound 5.
    const size_t number = size_t(std::ranges::find(names, name) - names.begin()) + 1;
    return {number < data.sounds.size() ? data.sounds[number].divisors : std::vector<uint16_t>(), {}};
}

}  // namespace doru
