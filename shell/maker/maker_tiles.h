// The level maker's pictures, made of the game's own when they are first wanted: tiles, markers, ground, and things of several
// tiles.
#pragma once

#include <map>
#include <vector>

#include "maker/maker_parts.h"
#include "platform/canvas.h"

class MakerTiles {
public:
    void use(const MakerParts *parts);  // another game's: all pictures go

    // None where there is nothing to see. What was made stays until the next use().
    TexturePtr texture(int plane, int tile);
    std::vector<TexturePtr> piece_textures(PieceKey piece);     // drawn one over the other
    TexturePtr marker_texture(int value, bool smooth = false);  // smooth: to be made smaller
    TexturePtr object_texture(const KitEntry &entry);           // of the open game's kit, which stays where it is
    TexturePtr part_texture(const Part &part, const KitEntry *entry);  // of whatever can be chosen

    // Draws a tile into a picture, in which `x` and `y` are its upper left pixel.
    static void lay(const TexturePtr &tile, Picture &on, int x, int y);

private:
    static TexturePtr _texture(const ImageRecord &image, bool smooth = false);

    const MakerParts *parts = nullptr;
    std::map<std::pair<int, int>, TexturePtr> tiles;
    std::map<std::pair<int, bool>, TexturePtr> markers;
    std::map<const KitEntry *, TexturePtr> objects;
};
