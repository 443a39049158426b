// A release's files, and what the episode's variable files say of them.
#include "games/vedezu/data/gal_data.h"

#include <algorithm>
#include <cstdlib>

#include "base/text.h"
#include "games/vedezu/data/exe_tables.h"

namespace vedezu {

// The result is false in each case, so that a caller can note the message and give up in one
// statement.
bool GalData::fail(const std::string &message) {
    error = message;
    return false;
}

// The order matters: file names are built from ext, the tables are checked against the archives,
// and the episode's numbers are looked for only once both are there.
bool GalData::read_release(const ReleaseFiles &files, const std::string &extension, const std::string &vars_folder,
                           ExeTables &tables) {
    ext = upper_case(extension);
    error.clear();
    if (!read_archives(files) || !read_tables(files, tables)) return false;
    find_numbers(files, vars_folder);
    return true;
}

// The rest is read with them, since the archives tell the tables apart, but not kept.
bool GalData::load_sounds(const ReleaseFiles &files, const std::string &extension, const std::string &vars_folder) {
    ExeTables tables;
    if (!read_release(files, extension, vars_folder, tables)) return false;
    // Only the bulky data goes; gfx, map_headers and map_names stay filled, though what they
    // describe is gone.
    graphics = {}, maps = {}, tileinfo = {};
    return true;
}

// One that can't be read would end the game when it is entered. The list of best players is the last that anybody gets to
// see: what a release has behind it may be anything.
static bool levels_are_whole(const GalData &data, ErrorText error) {
    // When the episode doesn't name that level, all NUM_MAPS are tried. The last one is included,
    // and numbers without a map are skipped.
    const int last = int(data.episode.get_int("CK_highScoreLevel", GalData::NUM_MAPS - 1));
    for (int map = 0; map <= last; ++map)
        if (data.has_map(map) && !data.load_map(map, error)) return false;
    return true;
}

bool GalData::load_game(const ReleaseFiles &files, const std::string &extension, const std::string &vars_folder) {
    ExeTables tables;
    // The episode has to be loaded before the levels are checked and the texts replaced, as both
    // look things up in it.
    if (!read_release(files, extension, vars_folder, tables) || !read_episode(vars_folder)) return false;
    if (!levels_are_whole(*this, &error)) return false;
    check_numbers(files.place);
    for (const auto &[name, text] : tables.strings) {  // a known program's own words, where we have some of that name
        const size_t colon = name.find(':');
        if (const auto found = episode.strings.find(name); found != episode.strings.end()) found->second = text;
        const auto list = episode.string_arrays.find(name.substr(0, colon));
        // Without a colon, substr gave the whole name, which may be that of a list; there is no
        // place in it to fill then.
        if (colon == std::string::npos || list == episode.string_arrays.end()) continue;
        // "ck_str_levelEntryText:8" replaces the ninth text of ck_str_levelEntryText. A list with
        // fewer keeps what it has and doesn't grow.
        const size_t at = size_t(std::atoi(name.c_str() + colon + 1));
        if (at < list->second.size()) list->second[at] = text;
    }
    if (!read_sizes()) return false;
    guess_title();
    filter_sprites();
    return true;
}

bool GalData::read_archives(const ReleaseFiles &files) {
    // The references lead into this object, so the loop fills its members directly. When a later
    // file fails, the earlier ones stay filled.
    const struct {
        const char *name;
        Bytes &bytes;
    } archives[] = {{"EGAGRAPH.", graphics.file}, {"GAMEMAPS.", maps}, {"AUDIO.", sounds.file}};
    for (const auto &archive : archives) {
        std::string why;
        std::optional<Bytes> bytes = files.read(archive.name + ext, &why);
        if (!bytes) return fail(text_format("%s%s: cannot open (%s)", archive.name, ext, why));
        if (bytes->empty()) return fail(text_format("%s%s: is empty", archive.name, ext));
        archive.bytes = std::move(*bytes);
    }
    return true;
}

bool GalData::read_tables(const ReleaseFiles &files, ExeTables &tables) {
    const std::vector<std::vector<int32_t>> lists = listed_infos(files);
    // The first two characters of the extension are dropped: one that ends in 6 as its third gives
    // "ZUVU6", which fits ZUVU6C.EXE.
    const std::string start = "ZUVU" + ext.substr(std::min<size_t>(ext.size(), 2));
    for (const std::string &name : files.names()) {
        if (!name.starts_with(start) || !name.ends_with(".EXE")) continue;
        std::string why;
        const std::optional<Bytes> exe = files.read(name, &why);
        // What a rejected program left behind must go: find() takes graphics.starts that aren't
        // empty for a table already found.
        graphics.starts.clear(), sounds.starts.clear();
        tables = {}, tables.lists = lists;
        if (!exe) why = "cannot open (" + why + ")";
        if (!exe || !tables.find(*exe, graphics, sounds, maps, &why)) {
            // Only the first program's trouble is kept, and it is wiped when a later one fits.
            if (error.empty()) fail(name + ": " + why);
            continue;
        }
        error.clear();
        gfx = tables.gfx, aud = tables.aud;
        tileinfo = std::move(tables.tileinfo);
        // A tag of 2 bytes comes first, then 4 bytes for each map: map 3 stands at 14. The 402
        // bytes have room for 100.
        for (size_t map = 0; map < NUM_MAPS; ++map) map_headers[map] = long_at(tables.maphead, 2 + map * 4);
        return read_map_names("GAMEMAPS." + ext);
    }
    // No error by now means that no program's name matched.
    return error.empty() ? fail("no " + start + "*.EXE beside the data") : false;
}

bool GalData::read_episode(const std::string &vars_folder) {
    return episode.load(join_path(vars_folder, "EPISODE." + ext)) || fail(episode.error);
}

}  // namespace vedezu
