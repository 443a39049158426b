// The folders, and a game's packs in their order.
#include "suite/asset_packs.h"

#include <algorithm>
#include <memory>
#include <set>

#include "base/files.h"
#include "base/folders.h"

std::string AssetPacks::mods_dir(const std::string &game_id) {
    return join_path(join_path(user_dir(), "mods"), game_id);
}
std::string AssetPacks::templates_dir(const std::string &game_id) {
    return join_path(join_path(user_dir(), "templates"), game_id);
}

// A pack that isn't among those found is still there when its folder can't be looked at now, or when the drive behind a
// link is away. It keeps its place: the list may be saved before it is seen again.
static bool out_of_sight(const std::string &folder, const std::string &pack) {
    const std::string path = join_path(folder, pack);
    const auto entry = file_entry(path);
    return plain_name(pack) && (entry ? entry->folder : !missing(path));
}

// First what the player has put in order, as far as it is still there; then folders that are new, switched on.
PackList AssetPacks::listing(const Settings &settings, const std::string &game_id) {
    if (game_id.empty()) return {};  // that folder holds the games' own
    const std::string folder = mods_dir(game_id);
    std::vector<std::string> present;
    std::set<std::string> known;  // in lower case: not every system tells the cases apart
    for (const FileEntry &entry : list_folder(folder))
        if (entry.folder) present.push_back(entry.name), known.insert(lower_case(entry.name));

    PackList packs;
    const auto take = [&](const std::string &name, bool on) {
        if (std::erase(present, name) == 0 && (known.contains(lower_case(name)) || !out_of_sight(folder, name))) return;
        known.insert(lower_case(name));
        packs.push_back({name, on});
    };
    for (const Json &pack : settings.get_value("packs", game_id)) take(pack[0].get<std::string>(), pack[1].get<bool>());
    for (const std::string &name : std::vector(present)) take(name, true);
    return packs;
}

bool AssetPacks::store(Settings &settings, const std::string &game_id, const PackList &packs) {
    Json value = Json::array();
    for (const PackEntry &pack : packs) value.push_back(Json::array({pack.name, pack.on}));
    return settings.set_value("packs", value, game_id) && settings.save();
}

bool AssetPacks::switch_on(Settings &settings, const std::string &game_id, const std::string &pack) {
    PackList packs = listing(settings, game_id);
    const auto found = std::ranges::find(packs, pack, &PackEntry::name);
    if (found == packs.end())
        packs.push_back({pack, true});
    else
        found->on = true;
    return store(settings, game_id, packs);
}

bool AssetPacks::is_png(const std::string &file) { return lower_case(file).ends_with(".png"); }

std::string AssetPacks::sprite_of(const std::string &file) { return upper_case(file.substr(0, file.size() - 4)); }

std::pair<int, int> AssetPacks::png_size(const std::string &path) {
    constexpr size_t HEADER = 33;  // the signature and the first chunk
    constexpr std::pair UNREAD(-1, -1);
    const auto entry = file_entry(path);
    if (!entry) return UNREAD;
    if (!entry->regular || entry->size < HEADER) return {0, 0};
    const std::unique_ptr<std::FILE, int (*)(std::FILE *)> file(open_file(path, "rb"), std::fclose);
    Bytes header(HEADER);
    if (!file || std::fread(header.data(), 1, HEADER, file.get()) != HEADER) return UNREAD;
    return ::png_size(header);
}

int AssetPacks::times_the_size(const ImageRecord &sprite, int w, int h) {
    const int times = sprite.w > 0 ? w / sprite.w : 0;
    return times > 0 && w == int64_t(times) * sprite.w && h == int64_t(times) * sprite.h ? times : 0;
}
