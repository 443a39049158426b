// The level maker's pictures: which tile, marker and learned thing looks like what.
#include "shell/maker/maker_tiles.h"

#include <gtest/gtest.h>

#include "maker/maker_model.h"
#include "shell/look/tova_theme.h"
#include "tests/support/made_up_games.h"

static Color pixel(const Texture &texture, int x, int y) {
    // Four bytes a pixel, row after row without padding: in a texture 16 wide, (3, 2) starts at
    // byte 140. The caller keeps x and y inside the texture.
    const uint8_t *const at = &texture.pixels[size_t(y * texture.w + x) * 4];
    return {at[0], at[1], at[2], at[3]};
}

// Whether a texture shows what the game has: its colours where it is drawn, nothing elsewhere.
static bool shows(const TexturePtr &texture, const ImageRecord &image) {
    // No texture is right for an empty image and for no other, so one missing without the other
    // fails.
    if (!texture || image.empty()) return !texture && image.empty();
    for (int y = 0; y < image.h; ++y)
        for (int x = 0; x < image.w; ++x) {
            const size_t at = size_t(y * image.w + x);
            const Color seen = pixel(*texture, x, y);
            // Where nothing covers the image just the alpha counts; the colour stored under it
            // doesn't matter.
            if (image.cover[at] ? seen != TovaTheme::ega(image.pixels[at]) : seen.a != 0) return false;
        }
    return true;
}

TEST(MakerTiles, LookLikeTheGamesOwnInEveryFamily) {
    for (const char *id : {"zuvu1", "zuvu4", "vadadir"}) {
        SCOPED_TRACE(id);
        MakerModel model;
        ASSERT_TRUE(model.open(made_up_game(id))) << model.error;
        const GameContents &game = *model.contents;
        MakerTiles tiles;
        EXPECT_FALSE(tiles.texture(0, 1)) << "no game yet";
        // Tiles borrow the model's parts through a plain pointer, so the model is declared first
        // and outlives them.
        tiles.use(model.parts.get());

        const int plane = game.tile_plane;
        for (const int tile : {0, 1, 20, game.tile_count(0) - 1})
            EXPECT_TRUE(shows(tiles.texture(0, tile), game.tile(0, tile))) << tile;
        // The last tile is count - 1, so these two numbers lie just outside either end of the
        // range.
        EXPECT_FALSE(tiles.texture(0, game.tile_count(0)) || tiles.texture(0, -1));
        EXPECT_FALSE(tiles.texture(1, 0) || tiles.texture(2, 1)) << "no tile, and no plane of tiles";
        const int solid = model.tile_defaults.fill;
        EXPECT_TRUE(shows(tiles.texture(plane, solid), game.tile(plane, solid)));
        // Compares the pointers and not the pixels: the second call has to return the very same
        // texture.
        EXPECT_EQ(tiles.texture(plane, solid), tiles.texture(plane, solid)) << "it is made once";

        // With a tile plane apart from plane 0, a piece with a solid tile takes two textures and
        // one with tile 0 takes one. Where tiles are in plane 0 it is one either way.
        const size_t layers = plane == 0 ? 1 : 2;
        EXPECT_EQ(tiles.piece_textures(plane == 0 ? solid : piece_of(1, solid)).size(), layers);
        EXPECT_EQ(tiles.piece_textures(plane == 0 ? solid : piece_of(1, 0)).size(), 1u);
        EXPECT_TRUE(tiles.piece_textures(NO_PIECE).empty());

        const int start = model.family().start_markers.front();
        EXPECT_TRUE(shows(tiles.marker_texture(start), model.parts->marker_sprite(start)));
        EXPECT_TRUE(tiles.marker_texture(start));
        EXPECT_FALSE(tiles.marker_texture(12345));

        for (const KitEntry &entry : model.kit->objects) {
            const TexturePtr whole = tiles.object_texture(entry);
            ASSERT_TRUE(whole);
            // Sizes are in cells of 16 pixels: an entry of 3 by 2 cells gives 48 by 32.
            EXPECT_EQ(whole->w, entry.size.x * 16);
            EXPECT_EQ(whole->h, entry.size.y * 16);
            if (entry.cells.empty()) continue;
            const auto &[at, tile] = entry.cells.back();
            const TexturePtr part = tiles.texture(entry.plane, tile);
            // One pixel shows whether the cell landed at its offset: for a cell at {2, 1} it is
            // (39, 23) of the whole. A see-through pixel is no evidence and is passed over.
            if (part && pixel(*part, 7, 7).a) {
                EXPECT_EQ(pixel(*whole, at.x * 16 + 7, at.y * 16 + 7), pixel(*part, 7, 7));
            }
        }
    }
}

TEST(MakerTiles, ForgetAGameWhenAnotherIsOpened) {
    MakerModel first, second;
    ASSERT_TRUE(first.open(made_up_game("zuvu1")) && second.open(made_up_game("zuvu2")));
    MakerTiles tiles;
    tiles.use(first.parts.get());
    const int tile = first.tile_defaults.fill;
    ASSERT_TRUE(tiles.texture(0, tile));
    // The same tile number is asked for in both games, so a picture kept from the first would come
    // back here and fail against the second game's image.
    tiles.use(second.parts.get());
    EXPECT_TRUE(shows(tiles.texture(0, tile), second.contents->tile(0, tile)));
}
