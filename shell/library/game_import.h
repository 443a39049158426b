// Brings games from a picked folder into the program's own storage: copied aside, recognised, checked file by file, and
// only then put in place of an older copy.
#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "base/files.h"
#include "base/folders.h"
#include "base/json.h"
#include "shell/library/android_bridge.h"
#include "shell/library/game_copy.h"
#include "shell/library/game_finder.h"

class ImportSource {
public:
    virtual ~ImportSource() = default;
    virtual std::vector<SourceEntry> list(int depth = 2) = 0;  // files that many folders below the picked one
    virtual bool copy(const SourceEntry &entry, const std::string &destination) = 0;
    virtual std::string path_of(const SourceEntry &) const { return ""; }  // "" when only a copy can be read

    const std::atomic<bool> *cancel = nullptr;  // the importer's: a long copy ends when it is set
};

class FolderSource : public ImportSource {  // a folder of this machine
public:
    explicit FolderSource(std::string folder) : folder(std::move(folder)) {}
    std::vector<SourceEntry> list(int depth = 2) override;
    bool copy(const SourceEntry &entry, const std::string &destination) override;
    std::string path_of(const SourceEntry &entry) const override { return entry.doc; }

private:
    void list_into(const std::string &path, int depth, std::vector<SourceEntry> &entries) const;
    const std::string folder;
};

class SafSource : public ImportSource {  // a document tree on Android
public:
    explicit SafSource(std::string tree) : tree(std::move(tree)), bridge(AndroidSaf::bridge()) {}
    std::vector<SourceEntry> list(int depth = 2) override { return bridge->list_tree(tree, depth); }
    bool copy(const SourceEntry &entry, const std::string &destination) override {
        return bridge->copy(tree, entry.doc, destination);
    }

private:
    const std::string tree;
    const std::shared_ptr<AndroidSaf> bridge;
};

struct ImportResult {
    std::string id, title;  // "" for a general line
    bool ok = false;
    int files = 0;
    std::string message;
    bool playable = false;  // of two copies that are good one may lack what its owner has to add
};

class GameImporter {
public:
    static constexpr int TRIES = 3;                      // to copy one file
    static constexpr uint64_t MOST_ARCHIVE = 256 << 20;  // bytes of a ZIP that must be copied before it can be read

    explicit GameImporter(std::shared_ptr<const KnownReleases> known = KnownReleases::in_use(),
                          const std::string &storage = platform_user_dir());

    std::vector<ImportResult> import_from(ImportSource &source);  // blocks: for a worker

    static std::string default_games_root();  // the search root where imported games lie, a folder per game id
    // A copy that was put aside when the program or the phone went off comes back. For the start of the program.
    static void bring_back_games(const std::string &games_root = default_games_root());

    const std::string games_root;
    const std::string staging_root;                                               // exists only while an import runs
    std::function<void(const std::string &path, int done, int wanted)> progress;  // on the worker's thread
    std::atomic<bool> cancel = false;                                             // set from any thread
    int copies_retried = 0;

    // Tests put a failing drive in place of these.
    std::function<bool(const std::string &, ByteView, ErrorText)> write = write_file;
    std::function<bool(const std::string &, const std::string &, ErrorText)> move = move_path;
    std::function<std::optional<uint64_t>(const std::string &)> room = free_space;
    LoadTrial load = try_to_load;

private:
    std::vector<SourceEntry> game_files(const std::vector<SourceEntry> &entries) const;
    void copy_wanted(const std::vector<SourceEntry> &wanted, ImportSource &source, std::vector<ImportResult> &problems);
    bool copy_one(const SourceEntry &entry, ImportSource &source, const std::string &destination);
    bool storage_takes(uint64_t size) const;
    void install_games(const std::vector<FoundGame> &games, std::vector<ImportResult> &results);
    ImportResult install(const FoundGame &game, bool only_playable);
    bool put_in_place(const std::string &fresh, const std::string &target);
    Json manifest_beside(const FoundGame &game) const;
    void report_absent_games(const Json &manifest, std::vector<ImportResult> &results);

    const std::shared_ptr<const KnownReleases> known;
    std::set<std::string> lists_missed;     // "staged folder/CK4": an owner's list is there, but could not be copied
    std::map<std::string, Json> manifests;  // of exports, by staged folder; null: it is there, but can't be read
    std::string step_for_missing;           // what to do about files that could not be copied; "" when all were
};
