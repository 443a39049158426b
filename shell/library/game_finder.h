// Finds the games on the player's machine and says what each copy is: chosen folders, archives, Steam and GOG
// libraries. Folders are judged by their listings; only regular files of a known size are ever opened.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "games/releases/release_files.h"

struct GogGame {
    std::string name, path;
};

// An archive in which no game could be looked for.
struct UnreadArchive {
    std::string path, why;
    std::string message() const;  // "games.zip can't be searched: it is damaged or incomplete"
};

class GameFinder {
public:
    explicit GameFinder(std::shared_ptr<const KnownReleases> known = KnownReleases::in_use())
        : known(std::move(known)) {}

    std::vector<FoundGame> scan_folder(const std::string &folder, int depth = 2);  // with the archives in them
    std::vector<FoundGame> identify(const std::string &folder) const;              // that folder alone
    std::vector<FoundGame> identify_zip(const std::string &archive);               // every folder in it

    std::vector<FoundGame> scan_steam();
    std::vector<FoundGame> scan_gog();
    // Places may lie in one another, or be named twice.
    static void drop_repeats(std::vector<FoundGame> &games);

    std::vector<UnreadArchive> unread;  // of all scans of this finder: for when they are over

    // game_shops.cpp: where Steam and GOG put their games
    static std::vector<std::string> find_steam_folders();  // from the registry, or where Steam lies on this system
    static std::vector<std::string> steam_libraries(const std::string &steam_folder);  // itself and those it lists
    static std::vector<GogGame> find_gog_games();
    static std::vector<std::string> parse_vdf_paths(const std::string &text);

    // Tests replace these.
    std::function<std::vector<std::string>()> steam_folders = find_steam_folders;
    std::function<std::vector<GogGame>()> gog_games = find_gog_games;

    // Set from any thread: the scan ends at the next folder with what it has so far.
    std::atomic<bool> cancel = false;

    const std::shared_ptr<const KnownReleases> known;

private:
    // In a shop's library most folders hold other games: one counts only when a file there may belong to a known release
    // or is a program named like one of the games. Archives stay closed.
    enum Ground { CHOSEN, SHOP };
    void look_in(const std::string &folder, const std::vector<FileEntry> &entries, Ground ground,
                 std::vector<FoundGame> &found) const;
    void scan(const std::string &folder, int depth, Ground ground, std::vector<FoundGame> &found);
    void judge(const FoundGame &place, ListedFiles &listed, std::vector<FoundGame> &found) const;
};
