// Brings games from a picked folder into the program's own storage: copied aside, recognised, checked file by file, and
// only then put in place of an older copy.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/files.h"
#include "shell/android_bridge.h"
#include "shell/game_finder.h"

class ImportSource {
public:
    virtual ~ImportSource() = default;
    virtual std::vector<SourceEntry> list(int depth = 2) = 0;
    virtual bool copy(const SourceEntry &entry, const std::string &destination) = 0;
};

class FolderSource : public ImportSource {  // a folder of this machine
public:
    explicit FolderSource(std::string folder) : folder(std::move(folder)) {}
    std::vector<SourceEntry> list(int depth = 2) override;
    bool copy(const SourceEntry &entry, const std::string &destination) override;

private:
    std::string folder;
};

class SafSource : public ImportSource {  // a document tree on Android
public:
    explicit SafSource(std::string tree) : tree(std::move(tree)) {}
    std::vector<SourceEntry> list(int depth = 2) override { return AndroidSaf::bridge()->list_tree(tree, depth); }
    bool copy(const SourceEntry &entry, const std::string &destination) override {
        return AndroidSaf::bridge()->copy(tree, entry.doc, destination);
    }

private:
    std::string tree;
};

struct ImportResult {
    std::string id, title;  // "" for a general line
    bool ok = false;
    int files = 0;
    std::string message;
};

class GameImporter {
public:
    static constexpr int TRIES = 3;  // to copy one file

    explicit GameImporter(std::shared_ptr<const KnownReleases> known = KnownReleases::in_use());

    std::vector<ImportResult> import_from(ImportSource &source);  // blocks: for a worker

    // Where imported games live: a folder per game id. An import that was cut off between two renames is put right.
    static std::string default_games_root();
    static void mend(const std::string &games_root = default_games_root());

    std::string games_root = default_games_root();
    std::string staging_root;                                                     // exists only while an import runs
    std::function<void(const std::string &path, int done, int wanted)> progress;  // on the worker's thread
    std::atomic<bool> cancel = false;                                             // set from any thread
    int copies_retried = 0;

    // Tests put a failing drive in place of these.
    std::function<bool(const std::string &, ByteView, ErrorText)> write = write_file;
    std::function<bool(const std::string &, const std::string &, ErrorText)> move = move_path;

private:
    struct Copied;
    Copied copy_wanted(const std::vector<SourceEntry> &entries, ImportSource &source);
    bool copy_one(const SourceEntry &entry, ImportSource &source, const std::string &destination);
    ImportResult install_result(const FoundGame &game);
    int install(const FoundGame &game);
    void report_listed_games(const std::string &manifest, std::vector<ImportResult> &results) const;

    std::shared_ptr<const KnownReleases> known;
};
