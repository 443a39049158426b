// A game found on the player's disk, and its files under the names that the engines know, whatever they are called there.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/bytes.h"
#include "games/known_releases.h"

struct FoundGame {
    enum Status { OK, UNSUPPORTED, UNRECOGNISED };

    std::string id, title, version;
    Status status = OK;
    std::string folder;   // as shown to the player; a place in an archive reads like a folder
    std::string message;  // one line that says what was found
    std::string exe;      // the program's name (or that of the file that told a refused release) as it is spelled there

    std::string archive, inner;                // a ZIP archive and the folder in it ("" = its top level)
    std::map<std::string, std::string> files;  // name in the table of releases -> name there (in an archive: the entry)

    // A play-test of the level maker is a copy of the found game with these added.
    int play_level = -1;                       // the level to start directly
    std::map<std::string, Bytes> maker_files;  // Zuvu 1-3: stand in for the release's files of these names
    Bytes maker_maphead, maker_gamemaps;       // the other games: replace the release's maps
    bool play_test() const { return play_level >= 0; }
};

// The files of one release, read by their table names in any case. Reading changes nothing here, so several threads may.
class ReleaseFiles {
public:
    ReleaseFiles() = default;
    explicit ReleaseFiles(const FoundGame &game);      // an archive's files are read at once
    explicit ReleaseFiles(const std::string &folder);  // a plain folder whose files carry the table's names
    explicit ReleaseFiles(const std::map<std::string, Bytes> &files);  // files in memory

    // None when the file is missing or can't be read: error then says why, in words without the file's name.
    std::optional<Bytes> read(const std::string &name, std::string *error = nullptr) const;
    bool has(const std::string &name) const;
    std::vector<std::string> names() const;                                                        // upper case, sorted
    void put(const std::string &name, Bytes bytes) { in_memory[upper(name)] = std::move(bytes); }  // in place of a file

    const std::string &place() const { return where; }  // the folder, for messages

private:
    static std::string upper(const std::string &name);

    std::string where;
    std::map<std::string, std::string> on_disk;  // upper-case name -> path
    std::map<std::string, Bytes> in_memory;
};

// One file of a folder or archive, as its listing tells it.
struct ListedFile {
    std::string name;   // without folders, as spelled
    std::string entry;  // what reads it: the same name, or an archive's entry
    uint64_t size = 0;
};

// Reads and digests listed files, each at most once. A file is only ever read when its size says that it may matter.
class ListedFiles {
public:
    using Reader = std::function<std::optional<Bytes>(const ListedFile &file)>;
    ListedFiles(std::vector<ListedFile> list, Reader reader);

    const std::vector<ListedFile> &list() const { return files; }
    const std::string &sha256_of(const ListedFile &file);  // "" when it can't be read
    std::optional<Bytes> read(const ListedFile &file) { return reader(file); }

private:
    std::vector<ListedFile> files;
    Reader reader;
    std::map<std::string, std::string> digests;  // by entry
};

// Which listed file stands for each file of a release. The program is the .EXE of the known size and digest, whatever
// its name; any other file is the one of the known name and size, else the only unclaimed one of that extension and
// size. A digest counts only where it is known.
struct ReleaseMatch {
    std::map<std::string, const ListedFile *> files;  // by table name
    std::vector<std::string> notes;  // "LEVEL01.CK1 missing", "ZUVU1.EXE differs", in the table's order
    bool whole() const { return notes.empty() && !files.empty(); }
};
ReleaseMatch match_release(const KnownRelease &release, ListedFiles &listed);
