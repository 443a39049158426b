/*
 * Gives the level editor's texture lookups their bodies: each method hands its own qualified name
 * to not_ported, and those with a result then return an empty one, a default-made TexturePtr or a
 * list without entries.
 */
#include "shell/maker_tiles.h"

#include "base/not_ported.h"

void MakerTiles::use(const MakerParts * /*parts*/) { not_ported("MakerTiles::use"); }
TexturePtr MakerTiles::texture(int /*plane*/, int /*tile*/) {
    not_ported("MakerTiles::texture");
    return {};
}
std::vector<TexturePtr> MakerTiles::piece_textures(PieceKey /*piece*/) {
    not_ported("MakerTiles::piece_textures");
    return {};
}
TexturePtr MakerTiles::marker_texture(int /*value*/) {
    not_ported("MakerTiles::marker_texture");
    return {};
}
TexturePtr MakerTiles::object_texture(const KitEntry & /*entry*/) {
    not_ported("MakerTiles::object_texture");
    return {};
}
TexturePtr MakerTiles::_texture(const ImageRecord & /*image*/) {
    not_ported("MakerTiles::_texture");
    return {};
}
