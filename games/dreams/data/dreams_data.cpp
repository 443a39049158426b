// A release's files.
#include "games/dreams/data/dreams_data.h"

#include <algorithm>

#include "base/log.h"
#include "base/text.h"
#include "games/formats/table_search.h"
#include "sim/lzexe.h"
#include "sim/pklite.h"

namespace dreams {

static const char *const PROGRAM = "VADADIR.EXE", *const LIBRARY = "VADADIR.CMP", *const TITLE = "TITLESCR.LBM";

bool DreamsData::fail(const std::string &message) {
    if (error.empty()) error = message;
    return false;
}

bool DreamsData::read_file(const ReleaseFiles &files, const std::string &name, Bytes &into) {
    std::string why;
    std::optional<Bytes> bytes = files.read(name, &why);
    if (!bytes) return fail(text_format("%s: cannot open (%s)", name, why));
    if (bytes->empty()) return fail(name + ": the file is empty");
    into = std::move(*bytes);
    return true;
}

bool DreamsData::load_game(const ReleaseFiles &files, const Versions &versions) {
    error.clear();
    Bytes exe;
    if (!read_file(files, PROGRAM, exe)) return false;
    // Where the files of both lie in one folder, the program tells which it is.
    const bool later = files.has(versions[1].graphics) && (LzExe::is_lzexe(exe) || !files.has(versions[0].graphics));
    version = versions[later];
    std::string why;
    image = later ? LzExe::unpack(exe, &why) : PkLite::unpack(exe, PkLite::ANY_SIZE, &why);
    if (image.empty()) return fail(text_format("%s: %s (not the %s program?)", PROGRAM, why, version.name));
    if (version.image_size && image.size() != version.image_size)
        log_line(text_format("%s unpacked to %d bytes, not %d", PROGRAM, image.size(), version.image_size));

    if (!read_file(files, version.graphics, graphics.file) || !read_file(files, version.maps, maps) ||
        !read_file(files, version.audio, sounds.file) || !read_tables())
        return false;
    if (later && !read_title(files)) return false;
    for (int map = 0; map < NUM_MAPS; ++map)
        if (is_there(maphead, map) && !inside(maphead, map, maps))
            return fail(text_format("%s: map %d's header at %d lies past the end of the %d-byte file", version.maps,
                                    map, long_at(maphead, 2 + size_t(map) * 4), maps.size()));
    if (!read_sizes() || !check_contents()) return false;
    filter_sprites();
    return true;
}

// Should its name be another one, it is the first picture that the library has; without any the game shows none.
bool DreamsData::read_title(const ReleaseFiles &files) {
    Bytes library;
    if (!read_file(files, LIBRARY, library)) return false;
    std::string why;
    auto shape = load_lib_shape(library, TITLE, &why);
    const std::vector<std::string> names = names_in_lib(library);
    if (!shape && (names.empty() || std::ranges::count(names, TITLE))) return fail(text_format("%s: %s", LIBRARY, why));
    for (const std::string &name : names)
        if (!shape) shape = load_lib_shape(library, name);
    if (shape) title_shape = *shape;
    return true;
}

// Packed bytes always expand to something, so a damaged copy shows only when chunks use more or fewer of them than they
// have. A few may be stranger than we know, and a packer may have filled each up to the next 16 bytes.
bool DreamsData::check_contents() {
    constexpr int FILLING = 15;
    const auto whole = [&](const ChunkArchive &archive, int first_tile) {
        const HuffCodes codes = huff_codes(archive.dict);
        int there = 0, damaged = 0;
        for (int chunk = 0; chunk < archive.count(); ++chunk) {
            const bool tile = chunk >= first_tile;
            const int skip = tile ? 0 : ChunkArchive::FIELD;
            if (archive.stored_length(chunk) <= skip) continue;
            ++there;
            const int64_t length = tile ? expanded_length(chunk) : archive.own_length(chunk);
            damaged += !holds(archive, codes, chunk, skip, length, FILLING);
        }
        return damaged * 10 <= there;
    };
    int bad_shifts = 0;  // with one the game ends as soon as it wants that sprite
    for (int i = 0; i < NUMSPRITES; ++i)
        if (const int shifts = sprite_table[size_t(i)].shifts; graphics.stored_length(STARTSPRITES + i) > 0)
            bad_shifts += shifts != 1 && shifts != 2 && shifts != 4;
    if (bad_shifts * 10 > NUMSPRITES) return fail(version.graphics + ": its table of sprites is damaged");
    if (!whole(graphics, STARTTILE8)) return fail(version.graphics + ": many of its pictures can't be read");
    if (!whole(sounds, sounds.count())) return fail(version.audio + ": many of its sounds can't be read");
    for (int map = 0; map < NUM_MAPS; ++map)
        if (std::string why; has_map(map) && !load_map(map, &why)) return fail(why);
    return true;
}

ImageRecord DreamsData::title_picture() const {
    return title_shape.data.empty() ? ImageRecord() : title_shape.on_screen();
}

}  // namespace dreams
