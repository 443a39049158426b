// The player's files of one game: saves, high scores, controls, configuration.
//
// They are held in memory and found in any letter case. A file changes only as a whole: the new one is written beside
// the old one, which stays as NAME.BAK until the new one lies in its place; reading falls back to that copy. A file
// that is there but can't be read is never written over, renamed or removed.
//
// Read them before the game starts; from then on only the game thread uses them. No call spends machine time.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "base/files.h"

class UserFiles {
public:
    struct File {
        enum State { MISSING, WHOLE, UNREADABLE } state = MISSING;  // an empty file counts as missing
        Bytes bytes;
        int64_t modified = 0;  // seconds since 1970
        std::string why;       // it can't be read
        bool whole() const { return state == WHOLE; }
        bool unreadable() const { return state == UNREADABLE; }
    };

    std::string folder;      // "": they live in memory only
    bool only_read = false;  // the folder stays as it is: a play-test begins with the player's files and keeps none

    const File &read(const std::string &name);  // from the folder, as it is now
    const File &held(const std::string &name);  // as last read or written; read now if it couldn't be so far

    // Each returns whether the disk took it; if not, the file stays as it was. No bytes remove it.
    bool write(const std::string &name, ByteView bytes, ErrorText error = nullptr);
    bool remove(const std::string &name, ErrorText error = nullptr) { return write(name, {}, error); }

    // Makes the new bytes of what the file holds at this moment, so that two running copies of the program keep each
    // other's entries. `make` must be short: the other copy waits meanwhile.
    using Make = std::function<Bytes(const File &now)>;
    bool change(const std::string &name, const Make &make, ErrorText error = nullptr);

    // A file of ours that makes no sense (another game's, damaged) is renamed to NAME.bad, NAME.bad2 ... before a new
    // one takes its place.
    bool put_aside(const std::string &name, ErrorText error = nullptr);

    // A file of the game itself that its program opens like these. It never reaches the folder.
    void lend(const std::string &name, Bytes bytes);

    static constexpr uint64_t LARGEST = 1 << 20;

private:
    struct Place {
        std::string file, backup;  // their names on the disk, "" for none
        std::string why;           // the folder can't be read
    };
    struct Entry {
        File file;
        bool lent = false;
    };
    Place _find(const std::string &name) const;
    File _read(const Place &place) const;
    bool _replace(const std::string &name, const Place &place, const File &old, ByteView bytes, ErrorText error) const;
    bool _remove(const std::string &name, ErrorText error) const;
    std::map<std::string, Entry> entries;  // by name in capitals
};
