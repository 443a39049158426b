// Reads and checks a release whole: graphics, the executable's linked blocks, sounds and texts.
#include "games/doruvidez/doru_data.h"

#include <algorithm>
#include <cstdio>

#include "base/files.h"
#include "base/text.h"
#include "games/doruvidez/doru_names.h"
#include "games/formats/packed_data.h"
#include "sim/lzexe.h"

namespace doru {

// Offsets count from the start of the unpacked program, not of the packed EXE file, and sizes are
// in bytes. CK1 has no rows for sounds or texts, since these come from files of their own there.
const std::vector<DoruData::Linked> DoruData::LINKED = {
    {"CK1", "tileinfo", 0x130F8, 7332}, {"CK1", "endscrn", 0x12080, 4008},  {"CK2", "tileinfo", 0x17828, 8268},
    {"CK2", "endscrn", 0x11780, 4008},  {"CK2", "sounds", 0x12730, 12554},  {"CK2", "helptext", 0x15BC0, 2014},
    {"CK2", "storytxt", 0x16AC0, 3224}, {"CK2", "endtext", 0x15840, 892},   {"CK2", "previews", 0x163A0, 1813},
    {"CK3", "tileinfo", 0x198C8, 8580}, {"CK3", "endscrn", 0x12AC0, 4008},  {"CK3", "sounds", 0x13A70, 16224},
    {"CK3", "helptext", 0x179D0, 1996}, {"CK3", "storytxt", 0x18BD0, 3107}, {"CK3", "endtext", 0x181A0, 828},
    {"CK3", "previews", 0x184E0, 1764},
};

static constexpr int LATCH_ROOM = 65536 - DoruConstants::LATCH_BASE;  // in each of the card's planes
static constexpr int64_t MOST_SHIFTED = 4 << 20;                      // bytes of all pre-shifted sprites

// What the genuine releases hold. Names that were added to our tables since are not asked of a player's copy: it shows
// such a creature as its first sprite.
static constexpr struct Drawn { int sprites, pictures; } DRAWN[3] = {{119, 18}, {134, 18}, {148, 14}};

// A real-mode pointer: first the offset, then the segment in units of 16 bytes. Offset 16 with
// segment 2 gives 16 + 32 = 48.
static int32_t far_pointer(ByteView bytes, size_t at) { return word_at(bytes, at) + 16 * word_at(bytes, at + 2); }

// The name ends at its first zero byte; one that fills the field has none and is kept whole.
static std::string name_at(ByteView bytes, size_t at, size_t size) {
    std::string name = text_of(bytes.subspan(at, size));
    return name.substr(0, name.find('\0'));
}

// Drops the "CK" of the extension: CK2 gives ZUVU2.EXE.
static std::string exe_name(const std::string &extension) { return "ZUVU" + extension.substr(2) + ".EXE"; }

// Returns false so that a loader can record the reason and give up in one statement.
bool DoruData::fail(const std::string &message) {
    error = message;
    return false;
}

// The same for functions that return bytes: an empty result is their sign of failure.
static Bytes nothing(ErrorText error, const std::string &why) {
    ::fail(error, why);
    return {};
}

// An empty file counts as a failure too, because callers tell success from failure by whether
// bytes came back.
Bytes DoruData::_read(const std::string &name, ErrorText why) const {
    std::string reason;
    std::optional<Bytes> bytes = files.read(name, &reason);
    if (!bytes) return nothing(why, text_format("%s: cannot open (%s)", name, reason));
    if (bytes->empty()) return nothing(why, text_format("%s: file is empty", name));
    return std::move(*bytes);
}

// Loads each level and full-screen picture only to see whether it can be read, drops the result
// and stops at the first failure. Files with other names are passed over here. The reason goes to
// the caller, as the object itself is const.
bool DoruData::check_files(const KnownRelease &known, ErrorText why) const {
    for (const ReleaseFile &file : known.files) {
        int number = 0;
        if (std::sscanf(file.name.c_str(), "LEVEL%2d", &number) == 1) {
            if (!load_level(number, why)) return false;
        } else if (file.name.starts_with("FINALE.") || file.name.starts_with("PREVIEW2.") ||
                   file.name.starts_with("PREVIEW3.")) {
            if (load_picture_file(file.name, why).empty()) return false;
        }
    }
    return true;
}

// Tiles lie one after another at 256 bytes each, so tile 75 starts at 19200. With too few tiles
// the view is empty.
ByteView DoruData::backdrop_tile() const {
    constexpr size_t TILE = 256;
    const size_t at = (ext == "CK3" ? 38 : 75) * TILE;
    return at + TILE <= tiles.size() ? ByteView(tiles).subspan(at, TILE) : ByteView();
}

// The order matters: file names are built from ext, and linked() cuts its blocks out of exe_image,
// so the program must be unpacked before sounds, texts and tile tables are fetched. After a
// failure the reason is in error and the object may be partly filled.
bool DoruData::load_game(const ReleaseFiles &release, const std::string &extension) {
    files = release;
    ext = upper_case(extension);
    // load_latch and load_sprites take any text in error as a failed expansion, so one left from
    // an earlier load would make them give up.
    error.clear();
    if (ext != "CK1" && ext != "CK2" && ext != "CK3") return fail(ext + ": not a game that this reader knows");
    if (!load_graphics()) return false;
    const Bytes exe = _read(exe_name(ext), &error);
    if (exe.empty()) return false;
    std::string why;
    exe_image = LzExe::unpack(exe, &why);
    if (exe_image.empty()) return fail(exe_name(ext) + ": " + why);
    if (!load_sounds() || !load_texts()) return false;
    tileinfo = linked("tileinfo", false);
    if (tileinfo.empty()) return false;
    endscrn = linked("endscrn", false);
    return !endscrn.empty();
}

// Cuts a block out of the unpacked program by its row in LINKED. An empty result means failure,
// with the reason in error.
Bytes DoruData::linked(const std::string &block, bool is_text) {
    const std::string exe = exe_name(ext);
    const auto found = std::find_if(LINKED.begin(), LINKED.end(),
                                    [&](const Linked &entry) { return ext == entry.ext && block == entry.name; });
    if (found == LINKED.end())
        return nothing(&error, text_format("%s: no known offset for %s in this version", exe, block));
    // Added in 64 bits, so that the sum can't wrap around and pass the test.
    if (uint64_t(found->offset) + found->size > exe_image.size())
        return nothing(&error, text_format("%s: %s at %d (%d bytes) lies past the end of the %d-byte program", exe,
                                           block, found->offset, found->size, exe_image.size()));
    const auto start = exe_image.begin() + found->offset;
    Bytes bytes(start, start + found->size);
    // Text has a known last byte, which makes it a cheap test that the offsets fit this program.
    // Other blocks have no such mark and are taken as they are.
    if (is_text && bytes.back() != 0x1A)
        return nothing(&error, text_format("%s: %s at %d does not end in the text terminator; not the expected version",
                                           exe, block, found->offset));
    return bytes;
}

bool DoruData::load_texts() {
    const struct {
        Bytes &text;
        const char *block, *file;
    } texts[] = {{help_text, "helptext", "HELPTEXT."},
                 {story_text, "storytxt", "STORYTXT."},
                 {end_text, "endtext", "ENDTEXT."},
                 {previews_text, "previews", "PREVIEWS."}};
    for (const auto &entry : texts) {
        // Only the linked texts are tested for their terminator; a file such as HELPTEXT.CK1 just
        // has to hold something.
        entry.text = ext == "CK1" ? _read(entry.file + ext, &error) : linked(entry.block, true);
        if (entry.text.empty()) return false;
    }
    return true;
}

// A SOUNDS file takes precedence over the block in the program. Either way a header of 16 bytes
// comes first, then an entry of 16 bytes for each sound: the offset of its data, priority, rate
// and name. CK1 has no linked block, so it fails without the file.
bool DoruData::load_sounds() {
    std::string label = "SOUNDS." + ext;
    Bytes block;
    if (has_file(label)) {
        block = _read(label, &error);
    } else {
        label = exe_name(ext) + " (linked sounds)";
        block = linked("sounds", false);
    }
    if (block.empty()) return false;
    if (block.size() < 16) return fail(text_format("%s: only %d bytes", label, block.size()));
    // The explicit length keeps the zero byte, which a plain string literal would lose in the
    // conversion.
    if (text_of(ByteView(block).first(4)) != std::string("SND\0", 4)) return fail(label + ": no SND header");
    const int count = word_at(block, 6);
    // The header takes up one entry's room as well: 3 sounds need at least (3 + 1) * 16 = 64
    // bytes.
    if (count < 1 || (size_t(count) + 1) * 16 > block.size())
        return fail(text_format("%s: header says %d sounds, which do not fit in %d bytes", label, count, block.size()));

    // An empty sound at 0 makes the number of a sound its index.
    sounds.assign(1, {});
    for (int number = 1; number <= count; ++number) {
        const size_t entry = size_t(number) * 16;
        Sound &sound = sounds.emplace_back();
        sound.priority = block[entry + 2], sound.rate = block[entry + 3];
        sound.name = name_at(block, entry + 4, 12);
        ByteReader in(block, word_at(block, entry));
        while (true) {
            const uint16_t divisor = in.u16();
            // Tested before the end mark, so that a value from a failed read can't pass for the
            // end of the sound. The cap bounds its length.
            if (!in.ok() || sound.divisors.size() > 0xFFF0)
                return fail(text_format("%s: sound %d runs past the end of the file", label, number));
            if (divisor == 0xFFFF) break;
            sound.divisors.push_back(divisor);
        }
    }
    return true;
}

// Reads the counts and checks the tables in EGAHEAD before load_latch and load_sprites walk them;
// both index the header without further tests of its length.
bool DoruData::load_graphics() {
    const Bytes head = _read("EGAHEAD." + ext, &error);
    if (head.empty()) return false;
    if (head.size() < 44) return fail(text_format("EGAHEAD.%s: header is only %d bytes", ext, head.size()));
    num_chars = word_at(head, 16);
    num_tiles = word_at(head, 28);
    num_pics = word_at(head, 34);
    num_sprites = int16_t(word_at(head, 40));
    // The header may stop before this byte; then the files count as not compressed.
    compression = head.size() > 46 && head[46] != 0;
    const int64_t pics_at = long_at(head, 8), sprites_at = long_at(head, 12), size = int64_t(head.size());
    if (pics_at + int64_t(num_pics) * 16 > size)
        return fail(text_format("EGAHEAD.%s: picture table (%d entries at %d) runs past the end (%d)", ext, num_pics,
                                pics_at, size));
    // Each sprite has four entries of 32 bytes, one for each shifted copy, so 119 sprites take
    // 15232 bytes. The count is read as signed and may come out negative.
    if (num_sprites < 0 || sprites_at + int64_t(num_sprites) * 4 * 32 > size)
        return fail(text_format("EGAHEAD.%s: sprite table (%d entries at %d) runs past the end (%d)", ext, num_sprites,
                                sprites_at, size));
    // The last character of ext picks the row: CK2 gives index 1, which asks for 134 sprites and
    // 18 pictures.
    const Drawn &drawn = DRAWN[ext[2] - '1'];
    if (num_sprites < drawn.sprites || num_pics < drawn.pictures)
        return fail(text_format("EGAHEAD.%s: %d pictures and %d sprites are fewer than the game draws", ext, num_pics,
                                num_sprites));
    return load_latch(head) && load_sprites(head);
}

// A damaged file: whatever a game draws has all four colours' bits somewhere.
static bool has_empty_plane(ByteView planes, size_t size, int count) {
    const auto empty = [](ByteView plane) { return std::ranges::count(plane, 0) == std::ssize(plane); };
    for (int plane = 0; plane < count; ++plane)
        if (size > 0 && empty(planes.subspan(size_t(plane) * size, size))) return true;
    return false;
}

// The file holds four planes one after another, each of the same size. The offsets of letters,
// tiles and pictures count from the start of a plane and hold for all four.
bool DoruData::load_latch(ByteView head) {
    const std::string name = "EGALATCH." + ext;
    const uint32_t plane = long_at(head, 0);
    latch_planes = _read(name, &error);
    if (latch_planes.empty()) return false;
    if (compression) latch_planes = lzw_expand(latch_planes, name, &error);
    if (!error.empty()) return false;
    // Must come before has_empty_plane, which cuts four pieces of this size out of the bytes.
    if (uint64_t(plane) * 4 > latch_planes.size())
        return fail(text_format("%s: %d bytes, but EGAHEAD says four planes of %d", name, latch_planes.size(), plane));
    if (has_empty_plane(latch_planes, plane, 4)) return fail(name + ": a whole plane of its pictures is lost");
    if (plane > LATCH_ROOM) return fail(text_format("%s: a plane of %d bytes is too large for the card", name, plane));
    const int64_t chars_at = long_at(head, 18), tiles_at = long_at(head, 30), pics_at = long_at(head, 36);
    // In each plane a letter takes 8 bytes and a tile 32, two bytes for each of 16 rows.
    if (chars_at + num_chars * 8 > plane || tiles_at + num_tiles * 32 > plane || pics_at > plane)
        return fail(text_format("%s: tiles (%d at %d) or chars (%d at %d) run past a plane of %d", name, num_tiles,
                                tiles_at, num_chars, chars_at, plane));
    latchsize = int(plane);
    off_chars = int(chars_at), off_tiles = int(tiles_at), off_pics = int(pics_at);
    // All tiles are unpacked as one strip, 16 pixels wide and 16 rows high for each tile. Each
    // tile's 256 pixels therefore lie together.
    tiles = unplane(ByteView(latch_planes).subspan(tiles_at), plane, 2, num_tiles * 16);

    pics.clear(), pic_entries.clear();
    for (int number = 0; number < num_pics; ++number) {
        const size_t at = long_at(head, 8) + size_t(number) * 16;
        const SpriteEntry entry{int16_t(word_at(head, at)), int16_t(word_at(head, at + 2)), far_pointer(head, at + 4)};
        const std::string pic = name_at(head, at + 8, 8);
        // Widths in the table are in bytes of a plane, eight pixels each: a width of 5 makes a
        // picture 40 pixels wide.
        if (entry.w <= 0 || entry.h <= 0 || off_pics + entry.shape + int64_t(entry.w) * entry.h > latchsize)
            return fail(text_format("EGAHEAD.%s: picture %d (%s) %dx%d at %d does not fit a plane of %d", ext, number,
                                    pic, entry.w, entry.h, entry.shape, latchsize));
        pics.push_back(
            {pic, entry.w * 8, entry.h,
             unplane(ByteView(latch_planes).subspan(size_t(off_pics) + entry.shape), plane, entry.w, entry.h)});
        pic_entries.push_back(entry);
    }
    return true;
}

// Like load_latch, but with a fifth plane, the mask. All four table entries of a sprite are kept
// in sprite_entries, while only the first becomes a picture in sprites; so sprite n belongs to
// entry 4 * n.
bool DoruData::load_sprites(ByteView head) {
    const std::string name = "EGASPRIT." + ext;
    const uint32_t plane = long_at(head, 4);
    sprite_planes = _read(name, &error);
    if (sprite_planes.empty()) return false;
    if (compression) sprite_planes = lzw_expand(sprite_planes, name, &error);
    if (!error.empty()) return false;
    if (uint64_t(plane) * 5 > sprite_planes.size())
        return fail(text_format("%s: %d bytes, but EGAHEAD says five planes of %d", name, sprite_planes.size(), plane));
    if (has_empty_plane(sprite_planes, plane, 5)) return fail(name + ": a whole plane of its pictures is lost");
    spritesize = int(plane);

    sprites.clear(), sprite_entries.clear();
    int64_t shifted = 0;
    for (int copy = 0; copy < num_sprites * 4; ++copy) {
        const size_t at = long_at(head, 12) + size_t(copy) * 32;
        const auto field = [&](int n) { return int32_t(int16_t(word_at(head, at + n))); };
        const SpriteEntry entry{field(0),  field(2), far_pointer(head, at + 4), field(8), field(10),
                                field(12), field(14)};
        sprite_entries.push_back(entry);
        if (copy & 3) continue;
        const std::string sprite = name_at(head, at + 16, 12);
        if (entry.w <= 0 || entry.h <= 0 || entry.shape + int64_t(entry.w) * entry.h > spritesize)
            return fail(text_format("EGAHEAD.%s: sprite %d (%s) %dx%d at %d does not fit a plane of %d", ext, copy / 4,
                                    sprite, entry.w, entry.h, entry.shape, spritesize));
        // One copy with w bytes a row and three with w + 1 make 4 * w + 3. A sprite 2 bytes wide
        // and 16 rows high adds 11 * 16 = 176.
        shifted += (4 * int64_t(entry.w) + 3) * entry.h;
        if (shifted > MOST_SHIFTED) return fail(text_format("EGAHEAD.%s: its sprites are too large", ext));

        Sprite &made = sprites.emplace_back();
        made.name = sprite;
        made.w = entry.w * 8, made.h = entry.h;
        made.xl = entry.xl, made.yl = entry.yl, made.xh = entry.xh, made.yh = entry.yh;
        const ByteView shape = ByteView(sprite_planes).subspan(entry.shape);
        made.pixels = unplane(shape, plane, entry.w, entry.h);
        made.cover = plane_bits(shape.subspan(size_t(4) * plane), entry.w, entry.h);
        // The mask has 1 where the background stays, cover has 1 where the sprite is drawn.
        for (uint8_t &drawn : made.cover) drawn ^= 1;
    }
    filter_sprites();
    return true;
}

// Asset packs and Zuvu's colours. What they change goes back into the planes that the shifted copies are made from.
void DoruData::filter_sprites() {
    const std::vector<std::string> &names = doru_names(ext[2] - '0').SPRITE_NAMES;
    // Bound even if nothing is to change, since DoruContents::sprite asks the stage for extras as
    // well.
    stage.bind("zuvu" + ext.substr(2),
               AssetStage::doruvidez_names(std::vector<std::string_view>(names.begin(), names.end())));
    if (stage.is_identity()) return;
    for (int number = 0; number < num_sprites; ++number) {
        Sprite &sprite = sprites[number];
        const ImageRecord &changed = stage.run(number, sprite);
        // The stage hands back the same object when it has left the sprite alone. Pixels of
        // another size are refused, because the planes have room only for the old shape and more
        // would run into the next sprite.
        if (&changed == &sprite || changed.pixels.size() != sprite.pixels.size() ||
            changed.cover.size() != sprite.cover.size())
            continue;
        sprite.pixels = changed.pixels;
        sprite.cover = changed.cover;
        // The first of the sprite's four entries: sprite 5 uses entry 20.
        const size_t shape = size_t(sprite_entries[size_t(number) * 4].shape);
        const auto put = [&](int plane, const Bytes &bytes) {
            std::ranges::copy(bytes, sprite_planes.begin() + plane * spritesize + shape);
        };
        for (int plane = 0; plane < 4; ++plane) put(plane, plane_of(sprite.pixels, plane));
        // Turned back into the file's sense, 1 for background, before it goes into the fifth
        // plane.
        Bytes mask = sprite.cover;
        for (uint8_t &clear : mask) clear ^= 1;
        put(4, plane_of(mask, 0));
    }
}

}  // namespace doru
