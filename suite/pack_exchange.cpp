// Packs as folders and ZIPs for other players.
#include "suite/asset_packs.h"

#include <algorithm>
#include <optional>
#include <set>
#include <utility>

#include "base/archive.h"
#include "base/folders.h"
#include "base/log.h"
#include "base/text.h"
#include "suite/many_files.h"

namespace {

// Made anew, and gone at the end unless it was moved to its place.
struct AsideFolder {
    explicit AsideFolder(const std::string &path) : path(path) { remove_tree(path); }
    ~AsideFolder() { remove_tree(path); }
    AsideFolder(const AsideFolder &) = delete;
    AsideFolder &operator=(const AsideFolder &) = delete;
    const std::string path;
};

// "" when the folder can't be looked into now: any name may be taken.
std::string free_name(const std::string &folder, const std::string &wanted) {
    std::string name = wanted;
    for (int number = 2;; ++number) {
        const std::string path = join_path(folder, name);
        if (missing(path)) return name;
        if (!exists(path) && !is_link(path)) return "";
        name = text_format("%s %d", wanted, number);
    }
}

// Also those that can't be looked at now: whoever reads them tells.
std::vector<std::string> png_files(const std::string &folder) {
    std::vector<std::string> files = names_in(folder);
    std::erase_if(files, [&](const std::string &name) {
        const auto file = AssetPacks::is_png(name) ? file_entry(join_path(folder, name)) : FileEntry();
        return file && !file->regular;
    });
    return files;
}

template <typename Result>
Result refuse(const std::string &message) {
    Result result;
    result.message = message;
    return result;
}

// ---- names ----

size_t characters_end(std::string_view text, size_t most) {
    size_t at = 0;
    for (size_t count = 0; at < text.size(); ++at)
        if ((text[at] & 0xC0) != 0x80 && ++count > most) break;  // every byte that begins a character
    return at;
}

// Windows takes these for devices, with any ending.
bool names_device(std::string_view name) {
    const std::string device = upper_case(strip(name.substr(0, name.find('.'))));
    if (device == "CON" || device == "PRN" || device == "AUX" || device == "NUL") return true;
    return device.size() == 4 && (device.starts_with("COM") || device.starts_with("LPT")) && device[3] >= '0' &&
           device[3] <= '9';
}

}  // namespace

std::string AssetPacks::_safe_name(const std::string &name) {
    constexpr size_t LONGEST = 80;
    constexpr const char *ENDS = ". ";
    std::string safe = name;
    for (char &c : safe)
        if (uint8_t(c) < 32 || std::string_view("/\\:*?\"<>|").find(c) != std::string_view::npos) c = '_';
    safe.erase(0, safe.find_first_not_of(ENDS));
    if (names_device(safe)) safe.insert(0, "_");
    safe.resize(characters_end(safe, LONGEST));
    safe.erase(safe.find_last_not_of(ENDS) + 1);
    return safe.empty() ? "Shared pack" : safe;
}

// ---- out ----

std::vector<std::string> AssetPacks::pack_pictures(const std::string &game_id, const std::string &pack) {
    const std::string folder = join_path(mods_dir(game_id), pack);
    std::vector<std::string> pictures = png_files(folder);
    std::erase_if(pictures, [&](const std::string &file) { return png_size(join_path(folder, file)).first == 0; });
    return pictures;
}

static std::string info_text(const std::string &game_id, const std::string &pack, const std::vector<std::string> &of) {
    Json pictures = Json::array();
    for (const std::string &file : of) pictures.push_back(AssetPacks::sprite_of(file));
    return write_ini(
        {{"pack", {{"game", game_id}, {"name", pack}, {"pictures", pictures}, {"made_with", "Tovaglider"}}}});
}

std::string AssetPacks::no_pictures(const std::string &pack) {
    return text_format("The pack \"%s\" has no pictures yet: replace a picture first.", pack);
}

// Everything is written aside first: whatever fails, what was shared earlier stays as it was.
PackShared AssetPacks::export_pack(const std::string &game_id, const std::string &pack, const std::string &dest) {
    const auto fail = refuse<PackShared>;
    const std::vector<std::string> pictures = pack_pictures(game_id, pack);
    if (pictures.empty()) return fail(no_pictures(pack));
    const std::string label = game_id + " " + pack, folder = join_path(dest, label), zip_path = folder + ".zip";
    const std::string no_folder = text_format("Tovaglider could not make the folder %s.", shown_path(folder));
    const std::string no_zip = text_format("Tovaglider could not write %s.", shown_path(zip_path));
    const std::string no_room = text_format("Tovaglider could not write into %s.", shown_path(folder));

    // What a killed export leaves goes with the next one. No pack has this name: theirs begin with a game's.
    const AsideFolder aside(join_path(dest, "Tovaglider pack.new"));
    if (!make_folders(aside.path) || (exists(folder) && !is_folder(folder))) return fail(no_folder);
    ZipWriter zip;
    if (!zip.open(zip_path)) return fail(no_zip);
    const auto put = [&](const std::string &name, Bytes bytes) {
        if (!write_one_of_many(join_path(aside.path, name), bytes)) return no_room;
        return zip.add(label + "/" + name, std::move(bytes)) ? "" : no_zip;
    };
    for (const std::string &name : pictures) {
        const std::string path = join_path(join_path(mods_dir(game_id), pack), name);
        std::optional<Bytes> bytes = read_file(path);
        if (!bytes) return fail(text_format("Tovaglider could not read %s.", shown_path(path)));
        if (const std::string why = put(name, std::move(*bytes)); !why.empty()) return fail(why);
    }
    if (const std::string why = put(PACK_INFO, bytes_of(info_text(game_id, pack, pictures))); !why.empty())
        return fail(why);
    if (!zip.close()) return fail(no_zip);
    if (!make_folders(folder)) return fail(no_folder);

    for (const FileEntry &file : list_folder(folder))
        if (!file.folder && is_png(file.name) && !std::ranges::binary_search(pictures, file.name) &&
            !remove_file(join_path(folder, file.name)))
            return fail(no_room);
    const auto put_in_place = [&](const std::string &name) {
        return move_path(join_path(aside.path, name), join_path(folder, name));
    };
    if (!std::ranges::all_of(pictures, put_in_place) || !put_in_place(PACK_INFO)) return fail(no_room);

    const int count = int(pictures.size());
    PackShared shared;
    shared.ok = true;
    shared.message = text_format("\"%s\" (%d pictures) is ready to share: the folder %s and the ZIP %s.", pack, count,
                                 shown_path(folder), shown_path(zip_path));
    shared.folder = folder, shared.zip = zip_path, shared.count = count;
    return shared;
}

// ---- in ----

namespace {

// What somebody else made: a folder or a ZIP, looked through before anything of it is written.
class OfferedPack {
public:
    struct File {
        std::string name;  // safe on every system
        std::string path;  // in a folder ...
        size_t entry = 0;  // ... or in the ZIP
    };

    std::string open(const std::string &source) {  // what is wrong with it, or ""
        const std::string name = file_name(source);
        from_zip = lower_case(name).ends_with(".zip");
        default_name = from_zip ? name.substr(0, name.size() - 4) : name;
        return from_zip ? open_zip(source) : open_folder(source);
    }

    std::optional<Bytes> read(const File &file) {
        const uint64_t most = std::min(MOST_IN_FILE, room);
        std::optional<Bytes> bytes = from_zip ? zip.read(file.entry, most) : read_file(file.path, most);
        // A damaged entry takes as long to unpack as a good one.
        const uint64_t size = bytes ? bytes->size() : from_zip ? zip.entries()[file.entry].size : 0;
        if (size <= most) room -= size;
        return bytes;
    }

    std::string default_name;
    std::optional<Bytes> info;  // pack.cfg
    std::vector<File> pictures;
    int left_out = 0;  // pictures by their names, but such names can't be files everywhere

private:
    static constexpr uint64_t MOST_IN_INFO = 1 << 20, MOST_IN_FILE = 64 << 20;
    static constexpr size_t MOST_FILES = 10000;
    static constexpr int DEPTH = 2;  // of folders in the one that was chosen: it may be a whole drive

    std::string open_zip(const std::string &source) {
        std::string why;
        if (!zip.open(source, &why, MOST_FILES)) {
            log_line(text_format("%s: %s", source, why));
            return text_format("%s could not be opened as a ZIP.", file_name(source));
        }
        std::vector<std::string> paths;
        for (const ZipEntry &entry : zip.entries()) paths.push_back(entry.name);

        // The uppermost information file shows which folder is the pack.
        std::string inner;
        size_t info_entry = 0;
        ptrdiff_t depth = -1;
        for (size_t i = 0; i < paths.size(); ++i) {
            const std::string folder = folder_of(paths[i]);
            const ptrdiff_t deep = std::ranges::count(folder, '/');
            if (paths[i].substr(folder.size()) != AssetPacks::PACK_INFO || (depth >= 0 && deep >= depth)) continue;
            inner = folder, depth = deep, info_entry = i;
        }
        if (depth >= 0 && !(info = zip.read(info_entry, MOST_IN_INFO))) return unread_info(source);
        if (depth < 0)
            if (const std::string wrong = find_pictures(source, paths, inner); !wrong.empty()) return wrong;
        for (size_t i = 0; i < paths.size(); ++i) {
            if (!AssetPacks::is_png(paths[i])) continue;
            const std::string folder = folder_of(paths[i]);
            if (folder == inner)
                offer({paths[i].substr(folder.size()), "", i});
            else if (lies_outside(folder))
                ++left_out;
        }
        return "";
    }

    static std::string folder_of(const std::string &path) { return path.substr(0, path.rfind('/') + 1); }
    static bool lies_outside(const std::string &folder) {
        return folder.starts_with('/') || ("/" + folder).find("/../") != std::string::npos;
    }

    // Windows and macOS zip a folder, not what is in it, and Windows unpacks it into another one; macOS puts notes on each
    // file beside it. So the pictures may be further in, as long as one folder has them all.
    static std::string find_pictures(const std::string &source, const std::vector<std::string> &paths,
                                     std::string &inner) {
        std::set<std::string> folders;
        for (const std::string &path : paths)
            if (AssetPacks::is_png(path) && !path.starts_with("__MACOSX/") && !lies_outside(folder_of(path)))
                folders.insert(folder_of(path));
        if (folders.empty() || folders.contains("")) return "";
        if (folders.size() > 1)
            return text_format("%s has its pictures in several folders: bring in one of them.", file_name(source));
        inner = *folders.begin();
        return "";
    }

    static void list_pictures(const std::string &folder, const std::string &inner, int depth,
                              std::vector<std::string> &paths) {
        const std::string place = join_path(folder, inner);
        for (const std::string &file : png_files(place)) paths.push_back(inner + file);
        if (depth == 0) return;
        for (const FileEntry &entry : list_folder(place))
            if (entry.folder) list_pictures(folder, inner + entry.name + "/", depth - 1, paths);
    }

    // In a folder that is closed to the player nothing is surely missing.
    static bool has_info(const std::string &folder) {
        return can_list(folder) && !missing(join_path(folder, AssetPacks::PACK_INFO));
    }

    // The uppermost folder that says what it is; "" when none does.
    static std::string folder_with_info(const std::string &source) {
        std::vector<std::string> level = {source}, below;
        for (int depth = 0; depth <= DEPTH; ++depth, level = std::exchange(below, {}))
            for (const std::string &folder : level) {
                if (has_info(folder)) return folder;
                if (depth < DEPTH)
                    for (const FileEntry &entry : list_folder(folder))
                        if (entry.folder) below.push_back(join_path(folder, entry.name));
            }
        return "";
    }

    // Pictures in the folder itself are the pack: only without any are the folders in it looked into.
    std::string open_folder(const std::string &source) {
        if (!can_list(source)) return text_format("%s could not be opened.", shown_path(source));
        std::string folder = png_files(source).empty() ? folder_with_info(source) : source;
        if (folder.empty()) {
            std::vector<std::string> paths;
            std::string inner;
            list_pictures(source, "", DEPTH, paths);
            if (const std::string wrong = find_pictures(source, paths, inner); !wrong.empty()) return wrong;
            folder = join_path(source, inner);
        }
        if (has_info(folder) && !(info = read_file(join_path(folder, AssetPacks::PACK_INFO), MOST_IN_INFO)))
            return unread_info(source);
        for (const std::string &file : png_files(folder)) offer({file, join_path(folder, file), 0});
        return "";
    }

    // Without it the pictures might go to another game.
    static std::string unread_info(const std::string &source) {
        return text_format("The file %s in %s could not be read.", AssetPacks::PACK_INFO, file_name(source));
    }

    void offer(File file) {
        if (file.name == AssetPacks::_safe_name(file.name) && pictures.size() < MOST_FILES)
            pictures.push_back(std::move(file));
        else
            ++left_out;
    }

    bool from_zip = false;
    ZipReader zip;
    uint64_t room = 512 << 20;  // for all files together
};

// What the pack says of itself, where it does.
void read_info(const Bytes &info, std::string &game, std::string &name) {
    const std::optional<IniFile> file = parse_ini(text_of(info));
    if (!file || !file->count("pack")) return;
    const IniSection &pack = file->at("pack");
    const auto take = [&](const char *key, std::string &to) {
        const auto value = pack.find(key);
        if (value == pack.end()) return;
        to = value->second.is_string() ? value->second.get<std::string>()
                                       : value->second.dump(-1, ' ', false, Json::error_handler_t::replace);
    };
    take("game", game), take("name", name);
}

// The packs' folder may be a link to another drive. A folder that came to be there meanwhile is somebody else's.
bool move_folder(const std::string &from, const std::string &to) {
    if (move_path(from, to)) return true;
    std::error_code wrong;
    if (!std::filesystem::create_directory(system_path(to), wrong)) return false;
    for (const FileEntry &file : list_folder(from))
        if (!copy_file(join_path(from, file.name), join_path(to, file.name))) {
            remove_tree(to);
            return false;
        }
    return true;
}

}  // namespace

PackBrought AssetPacks::import_pack(const std::string &source, const std::string &fallback_game) {
    const auto fail = refuse<PackBrought>;
    OfferedPack offered;
    if (const std::string why = offered.open(source); !why.empty()) return fail(why);
    std::string game_id = fallback_game, name = offered.default_name;
    if (offered.info) read_info(*offered.info, game_id, name);
    const KnownGame *known = known_game(game_id);
    if (!known)
        return fail(text_format("%s is a pack for a game Tovaglider does not know (%s).", file_name(source),
                                game_id.empty() ? "" : _safe_name(game_id)));

    const std::string folder = mods_dir(game_id);
    const AsideFolder aside(join_path(user_dir(), "mods.new"));  // every folder in mods/GAME is a pack already
    int count = 0, failed = 0, unread = 0, left_out = offered.left_out;
    for (const OfferedPack::File &file : offered.pictures) {
        const std::optional<Bytes> bytes = offered.read(file);
        if (!bytes)
            ++unread;
        else if (::png_size(*bytes).first == 0)
            ++left_out;
        else
            ++(write_one_of_many(join_path(aside.path, file.name), *bytes) ? count : failed);
    }
    if (count + failed == 0 && unread > 0)
        return fail(text_format("The pictures in %s could not be read.", file_name(source)));
    if (count + failed == 0)
        return fail(text_format("%s has no PNG pictures in it, so there is nothing to bring in.", file_name(source)));
    if (offered.info && !write_one_of_many(join_path(aside.path, PACK_INFO), *offered.info)) ++failed;
    if (count == 0) return fail(text_format("Tovaglider could not write into %s.", shown_path(folder)));

    PackBrought brought;
    brought.pack = free_name(folder, _safe_name(name));
    if (brought.pack.empty()) return fail(text_format("Tovaglider could not look into %s.", shown_path(folder)));
    const std::string place = join_path(folder, brought.pack);
    if (!make_folders(folder) || !move_folder(aside.path, place))
        return fail(text_format("Tovaglider could not make the folder %s.", shown_path(place)));
    brought.ok = true;
    brought.game = game_id, brought.count = count;
    brought.message =
        text_format("The pack \"%s\" is in %s now: %d pictures, switched on.", brought.pack, known->short_name, count);
    if (left_out > 0) brought.message += text_format(" %d files that were not PNG pictures were left out.", left_out);
    if (unread > 0) brought.message += text_format(" %d files could not be read.", unread);
    if (failed > 0) brought.message += text_format(" %d files could not be written.", failed);
    return brought;
}
