// A game found on the player's disk, and its files under the names that the engines know, whatever they are called
// there.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/archive.h"
#include "base/bytes.h"
#include "base/files.h"
#include "games/releases/known_releases.h"

struct FoundGame {
    enum Status { OK, UNSUPPORTED, UNRECOGNISED, INCOMPLETE };  // the last: a known release with files amiss

    std::string id, title, version;
    Status status = OK;
    std::string folder;          // as shown to the player; a place in an archive reads like a folder
    std::string message;         // one line that says what was found
    std::string why_not_played;  // read, but not playable: its title picture's maker finds that out
    std::string exe;  // the program's name (or that of the file that told a refused release) as it is spelled there

    std::string archive, inner;                // a ZIP archive and the folder in it ("" = its top level)
    std::map<std::string, std::string> files;  // name in the table of releases -> name there (in an archive: the entry)

    // A play-test of the level maker is a copy of the found game with these added.
    int play_level = -1;                       // the level to start directly
    std::map<std::string, Bytes> maker_files;  // Zuvu 1-3: stand in for the release's files of these names
    Bytes maker_maphead, maker_gamemaps;       // the other games: replace the release's maps
    bool play_test() const { return play_level >= 0; }
    bool has_makers_levels() const { return !maker_files.empty() || !maker_maphead.empty(); }
};

// The files of one release, read by their table names in any case. Copies are cheap, and reading is safe from several
// threads at once.
class ReleaseFiles {
public:
    ReleaseFiles() = default;
    explicit ReleaseFiles(const FoundGame &game);
    explicit ReleaseFiles(const std::string &folder);  // a plain folder whose files carry the table's names
    explicit ReleaseFiles(const std::map<std::string, Bytes> &files);  // files in memory

    // None when the file is missing or can't be read: error then says why, in words without the file's name.
    std::optional<Bytes> read(const std::string &name, std::string *error = nullptr) const;
    bool has(const std::string &name) const;
    std::vector<std::string> names() const;          // upper case, sorted; files outside the release's table as well
    void put(const std::string &name, Bytes bytes);  // in place of the release's file
    void keep(const KnownRelease &release);          // in memory: a drive may be gone when a level is wanted

    std::string place;  // the folder, for messages

private:
    struct Archive;
    void list_folder_files(const std::string &folder);
    void list_archive_files(const std::string &path, const std::string &inner);

    std::shared_ptr<Archive> archive;           // none: the files lie in a folder
    std::map<std::string, std::string> stored;  // upper-case name -> path, or the archive's entry
    std::map<std::string, Bytes> in_place;
};

// One regular file of a folder or archive, as its listing tells it.
struct ListedFile {
    std::string name;   // without folders, as spelled
    std::string entry;  // what reads it: the same name, or the archive's entry
    uint64_t size = 0;
    std::string upper = upper_case(name);
};

std::vector<ListedFile> listed_files(const std::vector<FileEntry> &folder);  // the regular ones

// The files of an archive by folder ("" = the top level), in the order in which the folders first appear. Entries whose
// names climb out are left out.
std::vector<std::pair<std::string, std::vector<ListedFile>>> listed_files(const ZipReader &zip);

// Reads and digests listed files, each digest at most once.
class ListedFiles {
public:
    using Reader = std::function<std::optional<Bytes>(const ListedFile &file)>;
    ListedFiles(std::vector<ListedFile> files, Reader read) : list(std::move(files)), read(std::move(read)) {}

    ListedFiles(const ListedFiles &) = delete;

    const ListedFile *find(const std::string &upper_name) const;
    const std::string &sha256_of(const ListedFile &file);  // "" when it can't be read

    const std::vector<ListedFile> list;
    const Reader read;

private:
    std::map<const ListedFile *, std::string> digests;
};

// The files of a folder that are worth reading, or copying to where they can be read: those with the extension and size
// of a game's file, and beside what may be a release's program, by its size, all that have a size of that release.
std::vector<ListedFile> worth_reading(const KnownReleases &known, const std::vector<ListedFile> &folder);

// Which listed file stands for each file of a release. The program is known by its size and digest, whatever its name.
// Any other file is the one of the known name and size; beside the program, the size alone will do, and names only decide
// between several. A digest counts only where it is known. Nothing is read whose size isn't the known one.
struct ReleaseMatch {
    struct Lack {
        std::string name;
        bool there = false;  // but with other contents
    };
    std::map<std::string, const ListedFile *> files;  // by table name
    std::vector<Lack> lacks;                          // in the table's order
    bool has_program = false;
    bool whole() const { return lacks.empty() && !files.empty(); }
};
ReleaseMatch match_release(const KnownRelease &release, ListedFiles &listed);
