// Where Steam and GOG put their games: their registry entries on Windows, Steam's library list everywhere.
#include <algorithm>
#include <filesystem>

#include "base/folders.h"
#include "base/text.h"
#include "platform/system.h"
#include "shell/library/game_finder.h"

namespace {

std::string with_slashes(const std::string &path) { return replace_all(path, "\\", "/"); }

// One spelling for a folder that is reached through links, as Steam's own folder is on Linux.
std::string true_path(const std::string &folder) {
    std::error_code wrong;
    const auto path = std::filesystem::canonical(system_path(folder), wrong);
    return wrong ? folder : path_text(path);
}

}  // namespace

std::vector<std::string> GameFinder::find_steam_folders() {
    if (system_name() == "Windows") {
        const std::string folder = registry_text("HKEY_CURRENT_USER\\Software\\Valve\\Steam", "SteamPath");
        return folder.empty() ? std::vector<std::string>() : std::vector{folder};
    }
    std::vector<std::string> folders;
    for (const char *usual :
         {".steam/steam", ".local/share/Steam", ".var/app/com.valvesoftware.Steam/.local/share/Steam",  // Flatpak
          "snap/steam/common/.local/share/Steam", "Library/Application Support/Steam"}) {
        const std::string folder = true_path(join_path(home_dir(), usual));
        if (is_folder(folder) && std::find(folders.begin(), folders.end(), folder) == folders.end())
            folders.push_back(folder);
    }
    return folders;
}

std::vector<std::string> GameFinder::steam_libraries(const std::string &steam_folder) {
    if (steam_folder.empty()) return {};
    std::vector<std::string> libraries = {true_path(steam_folder)};
    const std::string apps = join_path(steam_folder, find_any_case(steam_folder, "steamapps"));
    for (const std::string &listed : parse_vdf_paths(read_text(join_path(apps, "libraryfolders.vdf")).value_or(""))) {
        const std::string library = true_path(listed);
        if (std::find(libraries.begin(), libraries.end(), library) == libraries.end()) libraries.push_back(library);
    }
    return libraries;
}

// The list is made of quoted keys, each followed by a quoted value or a group in braces.
std::vector<std::string> GameFinder::parse_vdf_paths(const std::string &text) {
    std::vector<std::string> paths;
    std::string key;
    bool value_follows = false;
    for (size_t at = 0; at < text.size(); ++at) {
        if (text[at] == '{' || text[at] == '}') value_follows = false;
        if (text[at] != '"') continue;
        const size_t end = text.find('"', at + 1);
        if (end == std::string::npos) break;
        const std::string word = text.substr(at + 1, end - at - 1);
        if (value_follows && key == "path") paths.push_back(with_slashes(replace_all(word, "\\\\", "\\")));
        if (!value_follows) key = word;
        value_follows = !value_follows;
        at = end;
    }
    return paths;
}

// GOG's key carries a name that has changed over the years: each that begins like it is asked for its games.
std::vector<GogGame> GameFinder::find_gog_games() {
    std::vector<GogGame> games;
    const std::string makers = "HKEY_LOCAL_MACHINE\\SOFTWARE\\WOW6432Node";
    for (const std::string &maker : registry_keys(makers)) {
        if (!upper_case(maker).starts_with("GOG")) continue;
        const std::string list = makers + "\\" + maker + "\\Games";
        for (const std::string &game : registry_keys(list)) {
            const std::string key = list + "\\" + game, path = registry_text(key, "path");
            if (!path.empty()) games.push_back({registry_text(key, "gameName"), path});
        }
    }
    return games;
}
