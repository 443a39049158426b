// The graphics archive.
#include "base/text.h"
#include "games/dreams/data/dreams_data.h"
#include "games/dreams/data/picture_names.h"

namespace dreams {

static_assert(int(CTL_LSMASKPICM) == BEFORE_SPRITES && int(AFTER_SPRITES) == STARTTILE8,
              "the game's archive has no room for more pictures or sprites");

// Two bytes of 8 pixels make a row of 16, so a plane takes 32 bytes.
static constexpr int TILE_BYTES = 2, TILE_ROWS = 16;  // of a large tile's plane
static constexpr int BACKDROP_TILE = 1080;

// Tiles have no length of their own, and a sprite is as large as the table says, whatever it says itself.
int64_t DreamsData::expanded_length(int chunk) const {
    // The tests run from the highest chunk down, so each needs only a lower bound. A masked tile
    // has five planes, 5 * 2 * 16 = 160 bytes, and a plain one four, 128 bytes.
    if (chunk >= STARTTILE16M) return 5 * TILE_BYTES * TILE_ROWS;
    if (chunk >= STARTTILE16) return 4 * TILE_BYTES * TILE_ROWS;
    // One chunk holds all small tiles of a kind, each 8 bytes a plane: 5 * 8 * 36 = 1440 bytes
    // here, 2304 for the plain ones.
    if (chunk == STARTTILE8M) return 5 * 8 * NUMTILE8M;
    if (chunk == STARTTILE8) return 4 * 8 * NUMTILE8;
    // Sprites need sprite_table, so read_sizes must have filled it before anybody asks for a
    // sprite's length.
    return chunk >= STARTSPRITES ? sprite_table[size_t(chunk - STARTSPRITES)].bytes() : graphics.own_length(chunk);
}

// Finds the stored bytes, settles the expanded length, expands them, and passes sprites through
// the stage. An empty result with a reason in why is a failure; without one, the archive has
// nothing under that number.
Bytes DreamsData::chunk(int chunk, ErrorText why) const {
    const auto refuse = [&](const std::string &reason) {
        ::fail(why, version.graphics + reason);
        return Bytes();
    };
    if (chunk < 0 || chunk >= NUMCHUNKS) return refuse(text_format(": no chunk %d", chunk));
    const int from = graphics.start(chunk), stored = graphics.stored_length(chunk);
    // Comes before the sum below, which must not be formed from a negative start.
    if (from < 0 || stored == 0) return {};
    if (stored < 0 || size_t(from + stored) > graphics.file.size())
        return refuse(text_format(": chunk %d (%d..%d) lies past the end of the %d-byte file", chunk, from,
                                  from + stored, graphics.file.size()));
    const int64_t length = expanded_length(chunk);
    // Checked before expanding, since a damaged length field or sprite size could otherwise ask
    // for a huge buffer.
    if (length <= 0 || length > int64_t(ChunkArchive::LARGEST))
        return refuse(text_format(": chunk %d claims %d bytes", chunk, length));
    std::string reason;
    // Chunks before the tiles begin with a length field that isn't packed data and has to be
    // skipped. Tiles start with their data at once.
    Bytes bytes = graphics.expand(chunk, chunk < STARTTILE8 ? ChunkArchive::FIELD : 0, size_t(length), &reason);
    if (!reason.empty()) return refuse(text_format(" chunk %d: %s", chunk, reason));
    if (chunk < STARTSPRITES || chunk >= STARTTILE8) return bytes;
    const SpriteInfo &info = sprite_table[size_t(chunk - STARTSPRITES)];
    return stage.planar_masked(chunk, std::move(bytes), info.width, info.height);
}

// Fills the three tables that later lookups index without asking for their size, so it must
// succeed before pictures or sprites are read.
bool DreamsData::read_sizes() {
    const auto table = [&](int chunk, size_t length) {
        std::string reason;
        // Expands directly and not through chunk(), so that the length is what the table needs,
        // whatever the chunk claims: 65 * 4 = 260 bytes for the pictures, 297 * 18 = 5346 for the
        // sprites.
        const Bytes bytes = graphics.expand(chunk, ChunkArchive::FIELD, length, &reason);
        if (bytes.empty())
            fail(text_format("%s chunk %d: %s", version.graphics, chunk, reason.empty() ? "is missing" : reason));
        return bytes;
    };
    pic_table = read_picture_sizes(table(STRUCTPIC, NUMPICS * 4), NUMPICS);
    picm_table = read_picture_sizes(table(STRUCTPICM, NUMPICM * 4), NUMPICM);
    sprite_table = read_sprite_infos(table(STRUCTSPRITE, NUMSPRITES * 18), NUMSPRITES);
    for (const auto &pictures : {pic_table, picm_table})  // the game makes room for whatever is said here
        for (const PictureSize &size : pictures)
            if (size_t(size.width) * size.height * 5 > ChunkArchive::LARGEST)
                return fail(
                    text_format("%s: a picture of %dx%d is too large", version.graphics, size.width * 8, size.height));
    backdrop = tile16(BACKDROP_TILE).pixels;
    // A failed table above only leaves its message in error, so this is where it becomes the
    // result.
    return error.empty();
}

// Asset packs and Zuvu's colours change sprites while they are loaded; whoever expands one later gets the changed one.
void DreamsData::filter_sprites() {
    AssetStage::Names names;
    // The key is taken from the size before the insertion, so the first name gets chunk 71, the
    // next 72. The list must therefore follow the order of the archive.
    for (const std::string &name : split(SPRITE_NAMES, ','))
        names.emplace(STARTSPRITES + int(names.size()), strip(name));
    stage.bind("vadadir", std::move(names));
    // With nothing to change, this spares expanding all 297 sprites while loading.
    if (stage.is_identity()) return;
    for (int i = 0; i < NUMSPRITES; ++i)
        stage.run_masked(STARTSPRITES + i, chunk(STARTSPRITES + i), sprite_table[size_t(i)].width,
                         sprite_table[size_t(i)].height);
}

// ---- Pictures as the views and the level maker draw them

ImageRecord DreamsData::picture(int number, const char *kind, int index, int width, int height, bool masked,
                                ErrorText why) const {
    // Here number is the chunk, while index is the number within its kind and serves only the
    // message.
    std::string reason;
    const Bytes planes = chunk(number, &reason);
    ImageRecord image = picture_of_planes(planes, width, height, masked);
    // A reason from chunk() wins, and an absent chunk gives an empty picture without complaint.
    // What is left are bytes that don't fit the size: 2 bytes by 16 rows with a mask need 160.
    if (reason.empty() && image.empty() && !planes.empty())
        reason = text_format("%s: %s %d is %d bytes, needs %d", version.graphics, kind, index, planes.size(),
                             int64_t(width) * height * (masked ? 5 : 4));
    if (!reason.empty()) ::fail(why, reason);
    return image;
}

ImageRecord DreamsData::pic(int number, ErrorText why) const {
    if (number < 0 || number >= NUMPICS) return {};
    const PictureSize &size = pic_table[size_t(number)];
    return picture(STARTPICS + number, "picture", number, size.width, size.height, false, why);
}

ImageRecord DreamsData::masked_pic(int number, ErrorText why) const {
    if (number < 0 || number >= NUMPICM) return {};
    const PictureSize &size = picm_table[size_t(number)];
    return picture(STARTPICM + number, "masked picture", number, size.width, size.height, true, why);
}

ImageRecord DreamsData::sprite(int number, ErrorText why) const {
    if (number < 0 || number >= NUMSPRITES) return {};
    const SpriteInfo &size = sprite_table[size_t(number)];
    ImageRecord image = picture(STARTSPRITES + number, "sprite", number, size.width, size.height, true, why);
    // The planes carry only pixels and mask, so what the stage keeps besides them is added here.
    const ImageRecord &extras = stage.extras(STARTSPRITES + number);
    image.slots = extras.slots, image.image = extras.image;
    return image;
}

ImageRecord DreamsData::tile16(int number) const {
    if (number < 0 || number >= NUMTILE16) return {};
    // No reason is asked for, so a tile that can't be read looks the same as one that isn't there.
    return picture_of_planes(chunk(STARTTILE16 + number), TILE_BYTES, TILE_ROWS, false);
}

ImageRecord DreamsData::tile16m(int number) const {
    if (number < 0 || number >= NUMTILE16M) return {};
    return picture_of_planes(chunk(STARTTILE16M + number), TILE_BYTES, TILE_ROWS, true);
}

// Each call expands the whole chunk for a single tile, so whoever draws many should keep the
// results.
ImageRecord DreamsData::tile8(int number) const { return small_tile_of(chunk(STARTTILE8), number, false); }
ImageRecord DreamsData::tile8m(int number) const { return small_tile_of(chunk(STARTTILE8M), number, true); }

std::optional<FontRecord> DreamsData::font(ErrorText why) const {
    const Bytes bytes = chunk(STARTFONT, why);
    auto font = read_font(bytes);
    // When chunk() failed, bytes is empty and why already has its reason; this message is for
    // bytes that were read but make no font.
    if (!font && !bytes.empty())
        ::fail(why, text_format("%s: chunk %d is not a font", version.graphics, int(STARTFONT)));
    return font;
}

}  // namespace dreams
