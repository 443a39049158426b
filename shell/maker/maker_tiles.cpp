/*
 * Turns the open game's image records into textures on demand and keeps them in three caches, for
 * tiles, markers and kit objects. A part is sent to the cache that suits it; objects are composed
 * pixel by pixel from tile textures, which fill the tile cache on the way. A failed attempt is
 * cached as null too, so it isn't repeated until use() empties everything.
 */
#include "shell/maker/maker_tiles.h"

#include <algorithm>

#include "suite/asset_packs.h"

// Needed at each change of game: the same tile number means another picture there, and objects are
// keyed by the address of their kit entry, which a new kit may reuse.
void MakerTiles::use(const MakerParts *other) {
    parts = other;
    tiles.clear();
    markers.clear();
    objects.clear();
}

TexturePtr MakerTiles::_texture(const ImageRecord &image, bool smooth) {
    return image.empty() ? nullptr : std::make_shared<Texture>(AssetPacks::to_image(image), smooth);
}

TexturePtr MakerTiles::texture(int plane, int tile) {
    // Tile 0 of plane 0 is a real background tile and is drawn.
    const bool nothing = plane > 0 && tile == 0;  // no tile in front of the background
    if (!parts || nothing || tile < 0 || tile >= parts->contents->tile_count(plane)) return nullptr;
    const auto [known, is_new] = tiles.try_emplace({plane, tile});
    if (is_new) known->second = _texture(parts->contents->tile(plane, tile));
    return known->second;
}

// The background comes first, so drawing in order is right. With tile plane 0 the key is itself
// the tile number; otherwise it holds a background and a foreground.
std::vector<TexturePtr> MakerTiles::piece_textures(PieceKey piece) {
    if (!parts || piece < 0) return {};
    std::vector<TexturePtr> layers = {texture(0, parts->tile_plane() == 0 ? int(piece) : background_of(piece))};
    if (parts->tile_plane() != 0) layers.push_back(texture(parts->tile_plane(), foreground_of(piece)));
    std::erase(layers, nullptr);
    return layers;
}

TexturePtr MakerTiles::marker_texture(int value, bool smooth) {
    if (!parts) return nullptr;
    const auto [known, is_new] = markers.try_emplace({value, smooth});
    if (is_new) known->second = _texture(parts->marker_sprite(value), smooth);
    return known->second;
}

void MakerTiles::lay(const TexturePtr &tile, Picture &on, int x, int y) {
    if (!tile || x < 0 || y < 0) return;
    // Clips at the right and bottom: a tile 16 wide laid at x 24 in a picture 32 wide gives 8
    // columns. Past the edge the count is negative and nothing is drawn.
    const int columns = std::min(tile->w, on.w - x), rows = std::min(tile->h, on.h - y);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            const uint8_t *const pixel = &tile->pixels[(size_t(row) * size_t(tile->w) + size_t(column)) * 4];
            // There is no blending: a pixel with any alpha replaces what is there, an empty one
            // lets the earlier layer show.
            if (pixel[3]) std::copy_n(pixel, 4, on.at(x + column, y + row));
        }
}

TexturePtr MakerTiles::object_texture(const KitEntry &entry) {
    constexpr int SIDE = GameContents::TILE;
    const auto [known, is_new] = objects.try_emplace(&entry);
    if (!is_new || !parts || entry.size.x <= 0 || entry.size.y <= 0) return known->second;
    Picture picture(entry.size.x * SIDE, entry.size.y * SIDE);
    for (const auto &[at, tile] : entry.cells) lay(texture(entry.plane, tile), picture, at.x * SIDE, at.y * SIDE);
    for (const auto &[at, value] : entry.picture) {
        // Negative values are single tiles of the tile plane, counted from -1: -1 is tile 0 and -5
        // is tile 4. Others are piece keys with up to two layers.
        const std::vector<TexturePtr> layers =
            value < 0 ? std::vector{texture(parts->tile_plane(), int(-1 - value))} : piece_textures(value);
        for (const TexturePtr &layer : layers) lay(layer, picture, at.x * SIDE, at.y * SIDE);
    }
    known->second = std::make_shared<Texture>(picture);
    return known->second;
}

TexturePtr MakerTiles::part_texture(const Part &part, const KitEntry *entry) {
    // A kit part can't be drawn from its own numbers; without its entry there is no picture.
    if (part.in_kit()) return entry ? object_texture(*entry) : nullptr;
    if (parts && part.plane == parts->marker_plane()) return marker_texture(part.value);
    return texture(part.plane, part.value);
}
