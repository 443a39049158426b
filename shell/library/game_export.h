// Hands the found games to the phone: copies their files into one folder or ZIP, with a manifest and a read-me note.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/files.h"
#include "base/json.h"
#include "shell/library/game_copy.h"
#include "shell/library/game_finder.h"

struct ExportResult {
    std::string id, title;
    bool ok = false;  // the whole game is in the export
    std::string message;
    int written = 0, kept = 0;  // files copied now, files that were there already
};

struct CheckedGame {
    std::string id, title;
    bool ok = false;
    std::string folder;
};
struct CheckedExport {
    bool ok = false;  // every game is whole
    std::string message;
    std::vector<CheckedGame> games;
};

class GameExporter {
public:
    static constexpr const char *FOLDER = "Tovaglider Games";
    static constexpr const char *MANIFEST = "tovaglider-export.json";
    static constexpr const char *README = "README.txt";
    static constexpr int FORMAT = 1;

    explicit GameExporter(std::shared_ptr<const KnownReleases> known = KnownReleases::in_use())
        : known(std::move(known)) {}

    static std::vector<FoundGame> exportable(
        const std::vector<FoundGame> &games);  // the first playable copy of each game
    static bool can_export(const std::vector<FoundGame> &games) { return !exportable(games).empty(); }
    uint64_t total_bytes(const std::vector<FoundGame> &games) const;

    using Progress = std::function<void(const std::string &id, int done, int files)>;  // on the worker's thread
    std::vector<ExportResult> export_folder(const std::vector<FoundGame> &games, const std::string &destination,
                                            const Progress &progress = {});
    std::vector<ExportResult> export_zip(const std::vector<FoundGame> &games, const std::string &archive,
                                         const Progress &progress = {});
    static std::string readme();
    static CheckedExport check_export(const std::string &folder);

    std::string error;  // the message that stopped the whole export or spoilt its end, "" when all went well
    std::atomic<bool> cancel = false;  // set from any thread: ends after the file at hand, and leaves no half archive

    // Tests put a failing drive in place of these.
    std::function<bool(const std::string &, ByteView, ErrorText)> write = write_file;
    std::function<bool(const std::string &, const std::string &, ErrorText)> move = move_path;
    std::function<std::optional<uint64_t>(const std::string &)> room = free_space;
    LoadTrial load = try_to_load;

private:
    ExportResult export_game(const FoundGame &game, const std::string &root, Json &listed, const Progress &progress);
    uint64_t bytes_to_write(const std::vector<FoundGame> &games, const std::string &root) const;
    void write_notes(const std::string &root, Json listed);

    std::shared_ptr<const KnownReleases> known;
};
