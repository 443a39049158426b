// A release's files.
#include "games/dreams/data/dreams_data.h"

#include "base/log.h"
#include "base/text.h"
#include "sim/lzexe.h"
#include "sim/pklite.h"

namespace dreams {

static const char *const PROGRAM = "VADADIR.EXE", *const LIBRARY = "VADADIR.CMP";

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
    if (later) {
        Bytes library;
        if (!read_file(files, LIBRARY, library)) return false;
        const auto shape = load_lib_shape(library, "TITLESCR.LBM", &why);
        if (!shape) return fail(text_format("%s: %s", LIBRARY, why));
        title_shape = *shape;
    }
    for (int map = 0; map < NUM_MAPS; ++map)
        if (is_there(maphead, map) && !inside(maphead, map, maps))
            return fail(text_format("%s: map %d's header at %d lies past the end of the %d-byte file", version.maps,
                                    map, long_at(maphead, 2 + size_t(map) * 4), maps.size()));
    if (!read_sizes()) return false;
    filter_sprites();
    return true;
}

ImageRecord DreamsData::title_picture() const {
    return title_shape.data.empty() ? ImageRecord() : title_shape.on_screen();
}

}  // namespace dreams
