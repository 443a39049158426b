// A game of a few tiles, for tests of what the level maker reads and learns: its levels are drawn with letters, each a tile.
#pragma once

#include "maker/maker_parts.h"

// Tiles are numbered by their letters: 'A' is 65, '.' is 0. Planes that are given are as large as the first one.
inline int tile_of(char letter) { return letter == '.' ? 0 : letter; }

class ToyGame : public GameContents {
public:
    static constexpr int TILES = 128;
    static constexpr TileTraits SOLID{1, 1, 1, 1}, TOP{1, 0, 0, 0};

    explicit ToyGame(const std::string &id, std::map<char, TileTraits> tiles = {})
        : GameContents(release_of(id), id < "zuvu4" && id != "vadadir" ? 0 : 1), tiles(std::move(tiles)) {}

    const std::map<char, TileTraits> tiles;
    std::map<int, ImageRecord> pictures;  // of the tile plane

    // Two letters that were painted like the same one look alike. 0 is bare ground.
    void paint(char tile, char like, int drawn_rows = TILE) {
        ImageRecord &image = pictures[tile_of(tile)];
        image.w = image.h = TILE;
        image.pixels.assign(TILE * TILE, 0);
        image.cover.assign(TILE * TILE, 0);
        std::fill_n(image.cover.begin(), drawn_rows * TILE, uint8_t(1));
        for (int i = 0; like != '.' && i < TILE * TILE; ++i) image.pixels[size_t(i)] = uint8_t(i * like / 7 % 15 + 1);
    }

    int first_sprite() const override { return 0; }
    int sprite_count() const override { return 0; }
    ImageRecord sprite(int) const override { return {}; }
    int tile_count(int plane) const override { return plane <= tile_plane ? TILES : 0; }
    ImageRecord tile(int, int number) const override {
        const auto found = pictures.find(number);
        return found == pictures.end() ? ImageRecord() : found->second;
    }
    TileTraits traits(int plane, int number) const override {
        for (const auto &[letter, traits] : tiles)
            if (plane == tile_plane && tile_of(letter) == number) return traits;
        return {};
    }
    int small_tile_count(bool) const override { return 0; }
    ImageRecord small_tile(int, bool) const override { return {}; }
    std::vector<LevelSlot> levels() const override { return {}; }
    std::optional<GameLevel> load_level(int, ErrorText) const override { return std::nullopt; }
    LevelFiles level_files() const override { return {}; }
    GameSound sound(const std::string &) const override { return {}; }

    // The rows of the tile plane.
    ZuvuLevel level(const std::vector<std::string> &rows, const std::vector<std::string> &background = {}) const {
        ZuvuLevel drawn = ZuvuLevel::create(game.family, int(rows[0].size()), int(rows.size()));
        for (int y = 0; y < drawn.height; ++y)
            for (int x = 0; x < drawn.width; ++x) {
                if (!background.empty()) drawn.set_word(0, x, y, tile_of(background[size_t(y)][size_t(x)]));
                drawn.set_word(tile_plane, x, y, tile_of(rows[size_t(y)][size_t(x)]));
            }
        return drawn;
    }

private:
    static GameDataPtr release_of(const std::string &id) {
        const auto release = std::make_shared<GameData>();
        release->stage.bind(id, {});
        return release;
    }
};
