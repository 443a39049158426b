/*
 * Keeps a game's files in a map and brings it in step with the folder. A read goes from _find,
 * which picks the names on the disk, to _read, which takes the file or else its backup. A change
 * holds a lock, repeats these two steps so that `make` gets the newest bytes, then replaces or
 * removes the file and updates the map if that worked. An entry marked as lent is changed in
 * memory and leaves the disk alone.
 */
#include "games/engine/user_files.h"

#include <ctime>

// ---- reading ----

UserFiles::Place UserFiles::_find(const std::string &name) const {
    const std::string wanted = upper_case(name), wanted_backup = wanted + ".BAK";
    // Of several that differ in their letters' case only, always the same one is ours.
    const auto better = [](const std::string &found, const std::string &best) { return best.empty() || found < best; };
    Place place;
    std::error_code wrong;
    for (std::filesystem::directory_iterator at(system_path(folder), wrong), end; !wrong && at != end;
         at.increment(wrong)) {
        const std::string found = path_text(at->path().filename()), capitals = upper_case(found);
        if (capitals == wanted && better(found, place.file)) place.file = found;
        if (capitals == wanted_backup && better(found, place.backup)) place.backup = found;
    }
    // A folder that doesn't exist yet simply holds no files; other errors make the read fail, so
    // that nothing is taken for missing by mistake.
    if (wrong && wrong != std::errc::no_such_file_or_directory) place.why = wrong.message();
    return place;
}

UserFiles::File UserFiles::_read(const Place &place) const {
    if (!place.why.empty()) return {File::UNREADABLE, {}, 0, place.why};
    // The backup is tried when the file is missing or empty. A file that can't be read ends the
    // search instead, so its state reaches the caller and blocks a change.
    for (const std::string &name : {place.file, place.backup}) {
        if (name.empty()) continue;
        File file;
        const std::string path = join_path(folder, name);
        const auto bytes = read_file(path, LARGEST, &file.why);
        file.state = bytes ? File::WHOLE : File::UNREADABLE;
        if (bytes && bytes->empty()) continue;
        if (bytes) file.bytes = *bytes;
        if (const auto entry = file_entry(path)) file.modified = entry->modified;
        return file;
    }
    return {};
}

const UserFiles::File &UserFiles::read(const std::string &name) {
    Entry &entry = entries[upper_case(name)];
    // Lent entries, and all entries without a folder, are answered from memory. A name that isn't
    // plain counts as missing and is not looked for on the disk.
    if (!folder.empty() && !entry.lent) entry.file = plain_name(name) ? _read(_find(name)) : File();
    return entry.file;
}

const UserFiles::File &UserFiles::held(const std::string &name) {
    const auto entry = entries.find(upper_case(name));
    // An unreadable file is tried again at each call, since the cause may have passed.
    return entry == entries.end() || entry->second.file.unreadable() ? read(name) : entry->second.file;
}

void UserFiles::lend(const std::string &name, Bytes bytes) {
    entries[upper_case(name)] = {{File::WHOLE, std::move(bytes), 0, ""}, true};
}

// ---- writing ----

bool UserFiles::write(const std::string &name, ByteView bytes, ErrorText error) {
    return change(
        name, [&](const File &) { return Bytes(bytes.begin(), bytes.end()); }, error);
}

bool UserFiles::change(const std::string &name, const Make &make, ErrorText error) {
    if (!plain_name(name)) return fail(error, "it is no file name");
    Entry &entry = entries[upper_case(name)];
    const auto keep = [&](Bytes bytes) {
        entry.file = bytes.empty() ? File() : File{File::WHOLE, std::move(bytes), int64_t(std::time(nullptr)), ""};
        return true;
    };
    // The first change of a play-test starts from the player's bytes; from then on the entry
    // counts as lent, so later reads see the changed bytes and not the disk.
    if (only_read && !entry.lent) {
        read(name);
        entry.lent = true;
    }
    if (folder.empty() || entry.lent) return keep(make(entry.file));

    if (!make_folders(folder, error)) return false;
    // Held until the function returns, so that reading, making and writing are one step for
    // another copy of the program that takes the same lock.
    const FileLock alone(join_path(folder, "files"));
    const Place place = _find(name);
    const File now = _read(place);
    if (now.unreadable()) {
        // The map remembers the failure, which makes held() read again next time.
        entry.file = now;
        return fail(error, "the old one can't be read: " + now.why);
    }
    Bytes bytes = make(now);
    // If the disk refuses, the map keeps what it held before.
    if (bytes.empty() ? _remove(name, error) : _replace(name, place, now, bytes, error)) return keep(std::move(bytes));
    return false;
}

// On a memory card or a share a rename over a file isn't always one step: hence the copy.
bool UserFiles::_replace(const std::string &name, const Place &place, const File &old, ByteView bytes,
                         ErrorText error) const {
    // An existing file keeps its spelling on the disk; a new one is named in capitals.
    const std::string path = join_path(folder, place.file.empty() ? upper_case(name) : place.file);
    const std::string backup = place.backup.empty() ? path + ".BAK" : join_path(folder, place.backup);
    const auto entry = place.file.empty() ? std::nullopt : file_entry(path);
    // With the file missing or empty, the old bytes can only have come from the backup. It is then
    // not written anew.
    const bool from_backup = !entry || entry->size == 0;
    // Without a backup the file isn't touched.
    if (old.whole() && !from_backup && !write_file(backup, old.bytes, error)) return false;
    const bool written = write_file(path, bytes, error);
    // After a failed write the backup stays if it was the source of the old bytes, because no
    // other file holds them.
    if (written || !from_backup) remove_file(backup);
    return written;
}

// In every letter case and with its copy: what was removed never comes back.
bool UserFiles::_remove(const std::string &name, ErrorText error) const {
    // _find gives one spelling at a time, so it is asked until nothing is left: first "SAVE.DAT",
    // then "Save.dat". The backup goes before the file, or a failure between the two would let
    // reading bring the backup's bytes back.
    for (Place place = _find(name); !place.file.empty() || !place.backup.empty(); place = _find(name))
        for (const std::string &found : {place.backup, place.file})
            if (!found.empty() && !remove_file(join_path(folder, found)))
                return fail(error, found + " can't be removed");
    return true;
}

bool UserFiles::put_aside(const std::string &name, ErrorText error) {
    if (!plain_name(name)) return fail(error, "it is no file name");
    Entry &entry = entries[upper_case(name)];
    if (!folder.empty() && !entry.lent && !only_read) {
        const FileLock alone(join_path(folder, "files"));
        const Place place = _find(name);
        const File now = _read(place);
        if (now.unreadable()) return fail(error, now.why);
        const std::string found = place.file.empty() ? place.backup : place.file;
        if (!found.empty()) {
            const std::string bad = join_path(folder, upper_case(name)) + ".bad";
            std::string free = bad;
            // The first free name is taken, so files put aside earlier aren't overwritten.
            for (int number = 2; exists(free); ++number) free = bad + std::to_string(number);
            if (!move_path(join_path(folder, found), free, error)) return false;
        }
    }
    entry.file = {};
    return true;
}
