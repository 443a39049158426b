// The graphics archive.
#include "base/text.h"
#include "games/vedezu/data/gal_data.h"

namespace vedezu {

static constexpr int TILE_BYTES = 2, TILE_ROWS = 16;  // of a large tile's plane
static constexpr int BACKDROP_TILE = 87;

int GalData::chunk_start(int chunk) const { return graphics.start(chunk); }

int GalData::chunk_comp_length(int chunk) const { return graphics.stored_length(chunk); }

int GalData::chunk_exp_length(int chunk) const {
    const struct {
        int end, length;
    } kinds[] = {{gfx.offTiles8, 0},
                 {gfx.offTiles8m, 32 * gfx.numTiles8},
                 {gfx.offTiles16, 40 * gfx.numTiles8m},
                 {gfx.offTiles16m, 128},
                 {gfx.offTiles32, 160},
                 {gfx.offTiles32m, 512},
                 {gfx.offBinaries, 640}};
    for (const auto &kind : kinds)
        if (chunk < kind.end) return kind.length;
    return 0;
}

Bytes GalData::chunk(int chunk, ErrorText why) const {
    std::string reason;
    Bytes bytes;
    if (const int length = chunk_exp_length(chunk)) {
        bytes = graphics.expand(chunk, 0, size_t(length), &reason);
    } else if (is_sprite(chunk) && !sprite_table.empty()) {  // as large as the table says, whatever it says itself
        const SpriteInfo &info = sprite_table[size_t(chunk - gfx.offSprites)];
        bytes = graphics.expand(chunk, ChunkArchive::FIELD, size_t(info.bytes()), &reason);
        bytes = stage.planar_masked(chunk, std::move(bytes), info.width, info.height);
    } else {
        bytes = graphics.expand(chunk, &reason);
    }
    if (!reason.empty()) ::fail(why, text_format("EGAGRAPH: chunk %d: %s", chunk, reason));
    return bytes;
}

bool GalData::read_sizes() {
    const Bytes tables[] = {chunk(gfx.hdrBitmaps, &error), chunk(gfx.hdrMasked, &error), chunk(gfx.hdrSprites, &error)};
    if (!error.empty()) return false;
    bitmap_table = read_picture_sizes(tables[0], gfx.numBitmaps);
    masked_table = read_picture_sizes(tables[1], gfx.numMasked);
    std::vector<SpriteInfo> sprites = read_sprite_infos(tables[2], gfx.numSprites);
    for (int i = 0; i < gfx.numSprites; ++i) {
        const SpriteInfo &sprite = sprites[size_t(i)];
        if (graphics.start(gfx.offSprites + i) < 0) continue;  // nobody draws it
        if (sprite.shifts != 1 && sprite.shifts != 2 && sprite.shifts != 4)
            return fail(text_format("EGAGRAPH.%s: sprite %d has %d shifts", ext, i, sprite.shifts));
        if (sprite.bytes() > int64_t(ChunkArchive::LARGEST))
            return fail(text_format("EGAGRAPH.%s: sprite %d is too large", ext, i));
    }
    // A copy that was interrupted often ends in zeros. Texts and demos lie there, and one of no length takes no room.
    int lost = 0;
    for (int number = 0; number < num_chunks(); ++number)
        lost += !chunk_exp_length(number) && !graphics.own_length(number) && graphics.stored_length(number) > 16;
    if (lost > 1) return fail(text_format("EGAGRAPH.%s: %d of its pictures and texts are lost", ext, lost));
    sprite_table = std::move(sprites);
    if (const ImageRecord tile = tile16(BACKDROP_TILE); !tile.empty()) backdrop = tile.pixels;
    return true;
}

// Asset packs and Zuvu's colours change sprites while they are loaded; whoever expands one later gets the changed one.
void GalData::filter_sprites() {
    stage.bind("zuvu" + ext.substr(2), stage.names);  // of the list alone: other numbers of the episode are no pictures
    if (stage.is_identity()) return;
    for (int i = 0; i < gfx.numSprites; ++i)
        stage.run_masked(gfx.offSprites + i, chunk(gfx.offSprites + i), sprite_table[size_t(i)].width,
                         sprite_table[size_t(i)].height);
}

// ---- Pictures as the views, the tiles on the main screen and the level maker draw them

ImageRecord GalData::bitmap(int number) const {
    if (number < 0 || number >= int(bitmap_table.size())) return {};
    const PictureSize &size = bitmap_table[size_t(number)];
    return picture_of_planes(chunk(gfx.offBitmaps + number), size.width, size.height, false);
}

ImageRecord GalData::tile16(int number) const {
    if (number < 0 || number >= gfx.numTiles16) return {};
    return picture_of_planes(chunk(gfx.offTiles16 + number), TILE_BYTES, TILE_ROWS, false);
}

ImageRecord GalData::tile16m(int number) const {
    if (number <= 0 || number >= gfx.numTiles16m) return {};  // 0 stands for no tile
    return picture_of_planes(chunk(gfx.offTiles16m + number), TILE_BYTES, TILE_ROWS, true);
}

ImageRecord GalData::tile8(int number) const { return small_tile_of(chunk(gfx.offTiles8), number, false); }
ImageRecord GalData::tile8m(int number) const { return small_tile_of(chunk(gfx.offTiles8m), number, true); }

std::optional<FontRecord> GalData::font(int number) const {
    return number < 0 || number >= num_fonts() ? std::nullopt : read_font(chunk(FIRST_FONT + number));
}

ImageRecord GalData::sprite(int chunk) const {
    if (!is_sprite(chunk)) return {};
    const SpriteInfo &size = sprite_table[size_t(chunk - gfx.offSprites)];
    ImageRecord image = picture_of_planes(this->chunk(chunk), size.width, size.height, true);
    const ImageRecord &extras = stage.extras(chunk);
    image.slots = extras.slots, image.image = extras.image;
    return image;
}

ImageRecord GalData::title_picture() const {
    const int64_t chunk = episode.get_int("PIC_TITLESCREEN");
    return chunk ? bitmap(int(chunk - gfx.offBitmaps)) : ImageRecord();
}

}  // namespace vedezu
