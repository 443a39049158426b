// Importing: copy aside, recognise, check, and swap the new copy in without ever being without the old one.
#include "shell/library/game_import.h"

#include <algorithm>
#include <set>

#include "base/digest.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "games/releases/owners_list.h"
#include "shell/library/game_export.h"

namespace {

// Takes a picked source through staging into the games folder, one folder per game id. import_from
// lists the source, copies what is worth reading plus manifests and unreadable-in-place ZIPs, and
// lets a GameFinder judge the staged copies. install_games then picks among copies of one game,
// and install checks, writes and swaps in the chosen one. What went wrong while copying is kept in
// step_for_missing, lists_missed and manifests, which install reads later to explain a failure, so
// copying must be over before installing starts.
const std::string FREE_SPACE_STEP = "Check that the phone has free space, then import again.";

const std::string SOURCE_STEP = "Check the files are still in the folder you picked, then import again.";

// The empty id marks a line that belongs to no game, so it can't be mistaken for an earlier result
// when install_games searches by id.
ImportResult general(const std::string &what, const std::string &next) {
    return {"", "", false, 0, ShellMessages::say(what, next)};
}

bool is_manifest(const SourceEntry &entry) {
    return !entry.folder && upper_case(entry.name) == upper_case(GameExporter::MANIFEST);
}

// Paths come from another program: one that could lead out of the staging folder is no path.
bool safe_path(const std::string &path) {
    const std::vector<std::string> parts = split(path, '/');
    return std::all_of(parts.begin(), parts.end(), [](const std::string &part) { return plain_name(part); });
}

// Keys are in upper case so that spelling doesn't matter. Entries of another game, version or
// shape are skipped, and a manifest that is no object gives an empty map, which leaves nothing to
// compare.
std::map<std::string, std::string> digests_in(const Json &manifest, const FoundGame &game) {
    std::map<std::string, std::string> digests;
    if (!manifest.is_object()) return digests;
    for (const Json &listed : manifest.value("games", Json::array())) {
        if (json_text(listed, "id") != game.id || json_text(listed, "version") != game.version) continue;
        if (!listed.contains("files") || !listed["files"].is_object()) continue;
        for (const auto &[file, facts] : listed["files"].items())
            if (facts.is_array() && facts.size() > 1 && facts[1].is_string()) digests[upper_case(file)] = facts[1];
    }
    return digests;
}

}  // namespace

// ---- a folder of this machine ----

std::vector<SourceEntry> FolderSource::list(int depth) {
    std::vector<SourceEntry> entries;
    list_into("", depth, entries);
    return entries;
}

// Files come before subfolders, and paths are relative to the picked folder while doc is the full
// path. A folder met at depth 0 is still listed but not entered: from depth 2, the files of "a/b"
// appear, and of "a/b/c" only the folder itself.
void FolderSource::list_into(const std::string &path, int depth, std::vector<SourceEntry> &entries) const {
    const std::vector<FileEntry> here = list_folder(join_path(folder, path));
    const auto add = [&](const FileEntry &entry) {
        const std::string below = join_path(path, entry.name);
        entries.push_back({below, entry.name, entry.size, entry.folder, join_path(folder, below)});
    };
    for (const FileEntry &entry : here)
        if (entry.regular) add(entry);
    for (const FileEntry &entry : here) {
        if (!entry.folder) continue;
        add(entry);
        if (depth > 0) list_into(join_path(path, entry.name), depth - 1, entries);
    }
}

bool FolderSource::copy(const SourceEntry &entry, const std::string &destination) {
    const auto close = [](std::FILE *file) { return file && std::fclose(file) == 0; };
    std::FILE *from = open_file(entry.doc, "rb");
    std::FILE *to = from ? open_file(destination, "wb") : nullptr;
    Bytes part(1u << 20);
    bool whole = to != nullptr;
    while (whole && !(cancel && *cancel)) {
        const size_t got = std::fread(part.data(), 1, part.size(), from);
        // Zero bytes can mean the end or a read error, and feof below tells them apart. A file of
        // exactly 1 MiB needs this second, empty read before the end is known.
        if (got == 0) break;
        whole = std::fwrite(part.data(), 1, got, to) == got;
    }
    whole = whole && std::feof(from);
    close(from);
    // The destination is closed first, whatever happened before, so the handle is not leaked. Its
    // result counts too, since buffered bytes may fail to reach the drive only at this point.
    return close(to) && whole;
}

// ---- the import ----

GameImporter::GameImporter(std::shared_ptr<const KnownReleases> known, const std::string &storage)
    : games_root(join_path(storage, "games")),
      staging_root(join_path(storage, "import_staging")),
      known(std::move(known)) {}

std::string GameImporter::default_games_root() { return join_path(platform_user_dir(), "games"); }

// put_in_place moves the old copy aside before the new one goes in, and a stop between the two
// leaves only the ".old" folder. If the target exists it wins, and ".old" is left alone.
void GameImporter::bring_back_games(const std::string &games_root) {
    for (const KnownGame &game : KNOWN_GAMES) {
        const std::string target = join_path(games_root, game.id), old = target + ".old";
        if (!exists(target) && is_folder(old)) move_path(old, target);
    }
}

std::vector<ImportResult> GameImporter::import_from(ImportSource &source) {
    // The source holds a pointer to this importer's flag, so it must not go on copying after the
    // importer is gone.
    source.cancel = &cancel;
    bring_back_games(games_root);
    // Leftovers of an import that was cut short would otherwise be found and installed as part of
    // this one.
    remove_tree(staging_root);
    step_for_missing.clear();
    lists_missed.clear();
    manifests.clear();
    std::string why;
    if (!make_folders(staging_root, &why) || !make_folders(games_root, &why))
        return {general(text_format("The app's storage could not be written (%s)", why), FREE_SPACE_STEP)};

    const std::vector<SourceEntry> entries = source.list();
    std::vector<SourceEntry> wanted = game_files(entries);
    std::vector<std::string> archives;  // read where they are
    std::vector<ImportResult> results, problems;
    Json manifest;  // the last of several
    for (const SourceEntry &entry : entries) {
        if (entry.folder || !safe_path(entry.path)) continue;
        const std::string staged = join_path(staging_root, entry.path);
        // A manifest above 1,048,576 bytes is not read and leaves no mark in manifests, so its
        // games are treated as having no list beside them.
        if (is_manifest(entry) && entry.size <= (1u << 20)) {
            const auto text = copy_one(entry, source, staged) ? read_text(staged) : std::nullopt;
            manifest = parse_json(text.value_or("")).value_or(Json());
            // A failed copy or parse is stored as null on purpose: install tells "there but
            // unreadable" from "not there" by it. The key is the staged folder, because
            // manifest_beside looks it up from there.
            manifests[parent_folder(staged)] = manifest;
            // After a cancel the copy fails too, and that is no fault of the manifest.
            if (manifest.is_null() && !cancel)
                problems.push_back(
                    general(entry.path + " could not be read, so no game was compared with it", SOURCE_STEP));
        }
        if (extension_of(entry.name) != "ZIP") continue;
        // An archive with a path is opened where it lies and needs no room in staging. Without one
        // it is copied along with the game files, up to 268,435,456 bytes, and the finder meets it
        // in the staging folder.
        if (const std::string path = source.path_of(entry); !path.empty())
            archives.push_back(path);
        else if (entry.size <= MOST_ARCHIVE)
            wanted.push_back(entry);
        else
            problems.push_back(general(text_format("%s is too large to be searched", entry.path),
                                       "Copy the games' own folders to the phone, then import again."));
    }
    copy_wanted(wanted, source, problems);

    GameFinder finder(known);
    // The finder's default depth of 2 equals that of list, so each staged file lies within its
    // reach.
    std::vector<FoundGame> games = finder.scan_folder(staging_root);
    for (const std::string &archive : archives)
        if (!cancel) std::ranges::move(finder.identify_zip(archive), std::back_inserter(games));
    install_games(games, results);
    // After a cancel, games not yet reached would be reported as absent.
    if (!cancel) report_absent_games(manifest, results);
    for (const UnreadArchive &archive : finder.unread)
        problems.push_back(general(archive.message(), "Copy it to the phone again, then import again."));
    results.insert(results.end(), problems.begin(), problems.end());
    if (cancel)
        results.push_back(general("The import was stopped", "Import the folder again for the rest of its games."));
    else if (results.empty())
        results.push_back(
            general("No Zuvu game was found in that folder",
                    "Pick the folder that holds a game's files (or a Tovaglider export), then import again."));
    remove_tree(staging_root);
    return results;
}

// Files are grouped by folder because worth_reading weighs one folder's listing at a time.
// Manifests and ZIPs are left out, as import_from deals with them itself. The result keeps the
// order of the source.
std::vector<SourceEntry> GameImporter::game_files(const std::vector<SourceEntry> &entries) const {
    std::map<std::string, std::vector<ListedFile>> folders;
    for (const SourceEntry &entry : entries)
        if (!entry.folder && !is_manifest(entry) && safe_path(entry.path) && extension_of(entry.name) != "ZIP")
            folders[parent_folder(entry.path)].push_back({entry.name, entry.path, entry.size});
    std::set<std::string> worth;
    for (const auto &[folder, files] : folders)
        for (const ListedFile &file : worth_reading(*known, files)) worth.insert(file.entry);
    std::vector<SourceEntry> chosen;
    std::ranges::copy_if(entries, std::back_inserter(chosen), [&](auto &entry) { return worth.contains(entry.path); });
    return chosen;
}

void GameImporter::copy_wanted(const std::vector<SourceEntry> &wanted, ImportSource &source,
                               std::vector<ImportResult> &problems) {
    std::vector<std::string> failed, too_large;
    int done = 0;
    for (const SourceEntry &entry : wanted) {
        if (cancel) return;
        const uint64_t free = room(staging_root).value_or(0);  // some drives tell 0
        // A drive that tells 0 is tried anyway. With 3,000 bytes free, a file of 5,000 is not even
        // attempted.
        if (free > 0 && free < entry.size)
            too_large.push_back(entry.path);
        else if (!copy_one(entry, source, join_path(staging_root, entry.path)))
            (storage_takes(entry.size) ? failed : too_large).push_back(entry.path);
        // Failed files count as done too, so the count reaches the total unless the import is
        // stopped.
        if (progress) progress(entry.path, ++done, int(wanted.size()));
    }
    const auto first_three = [](std::vector<std::string> paths) {
        paths.resize(std::min<size_t>(paths.size(), 3));
        return join(paths, ", ");
    };
    for (const std::vector<std::string> &paths : {failed, too_large})
        for (const std::string &path : paths)
            if (const std::string type = owners_list_type(file_name(path)); !type.empty())
                lists_missed.insert(join_path(parent_folder(join_path(staging_root, path)), type));
    if (!failed.empty()) step_for_missing = SOURCE_STEP;
    // Set second so that it wins when both kinds of failure happened: importing again can't
    // succeed while there is no room.
    if (!too_large.empty()) step_for_missing = FREE_SPACE_STEP;
    if (!too_large.empty())
        problems.push_back(general(
            text_format("%d file(s) do not fit in the app's storage (%s)", too_large.size(), first_three(too_large)),
            FREE_SPACE_STEP));
    if (!failed.empty())
        problems.push_back(general(text_format("%d file(s) could not be copied after %d tries (%s)", failed.size(),
                                               TRIES, first_three(failed)),
                                   SOURCE_STEP));
}

// Whether a copy failed for want of room is found out by trying: some drives don't tell what is free.
bool GameImporter::storage_takes(uint64_t size) const {
    const std::string trial = join_path(staging_root, "_trial");
    // Writes as much as the file needs but at most 1 MiB: 300 KB for a file of 300 KB, 1 MiB for
    // one of 40 MB.
    const bool takes = write(trial, Bytes(size_t(std::min<uint64_t>(size, 1u << 20))), nullptr);
    remove_file(trial);
    return takes;
}

// A copy counts only when its size equals the listed one, so a source that reports success on a
// short file is tried again. After the last try, or a cancel, the remains are removed so that the
// finder doesn't judge half a file.
bool GameImporter::copy_one(const SourceEntry &entry, ImportSource &source, const std::string &destination) {
    make_folders(parent_folder(destination));
    for (int attempt = 0; attempt < TRIES && !cancel; ++attempt) {
        // Counts tries after the first: a file that fails all three adds 2.
        if (attempt > 0) ++copies_retried;
        if (!source.copy(entry, destination)) continue;
        const auto copied = file_entry(destination);
        if (copied && copied->regular && copied->size == entry.size) return true;
    }
    remove_file(destination);
    return false;
}

// One result a game: the first copy that can be played, else the first that could be installed, else what the last one
// lacked.
void GameImporter::install_games(const std::vector<FoundGame> &games, std::vector<ImportResult> &results) {
    for (const FoundGame &game : games) {
        if (cancel) return;
        const auto earlier =
            std::find_if(results.begin(), results.end(), [&](auto &result) { return result.id == game.id; });
        const bool is_in = earlier != results.end() && earlier->ok;
        if (is_in && earlier->playable) continue;
        // With a copy in that can't be played yet, the next one is installed only if it can be.
        // Say A is in but not playable and B is playable: B replaces A, and a later C is skipped.
        // If B fails, A's result stays.
        const ImportResult result = install(game, is_in);
        if (earlier == results.end())
            results.push_back(result);
        else if (result.ok || !is_in)
            *earlier = result;
    }
}

ImportResult GameImporter::install(const FoundGame &game, bool only_playable) {
    ImportResult result{game.id, game.title, false, 0, ""};
    const auto fail = [&](const std::string &what, const std::string &next) {
        result.message = ShellMessages::say(what, next);
        return result;
    };
    const std::string copy_step = "Copy that release's files to the phone, then import again.";
    // The third case is a game judged whole whose owner's list could not be copied; without it the
    // game would be installed as if there had been no list.
    const bool lacks_files = game.status == FoundGame::UNRECOGNISED || game.status == FoundGame::INCOMPLETE ||
                             lists_missed.contains(join_path(game.folder, known_game(game.id)->extension));
    // Comes before the status checks, because files lost in copying explain the gap better than
    // calling the player's copy incomplete.
    if (lacks_files && !step_for_missing.empty()) return fail(game.title + " did not come in whole", step_for_missing);
    // The finder's text for this status lacks the title, so it is added here; the messages of the
    // other statuses are passed on as they are.
    if (game.status == FoundGame::INCOMPLETE) return fail(game.title + ": " + game.message, copy_step);
    if (game.status != FoundGame::OK) return fail(game.message, copy_step);

    const std::string target = join_path(games_root, game.id), fresh = target + ".new";
    const Json manifest = manifest_beside(game);
    // With a copy already in place, an unreadable manifest stops the import rather than let
    // unchecked files replace it. With none in place there is nothing to lose, and the game goes
    // in uncompared.
    if (manifest.is_null() && !missing(target))
        return fail(game.title + " could not be compared with the export's list; the copy imported before stays",
                    SOURCE_STEP);
    GameCopy copy = read_game_copy(game, *known, load, digests_in(manifest, game));
    // Counted before the next call, so the message tells the files of the imported copy, whatever
    // preparing does to the list.
    const int imported = int(copy.files.size());
    // If the target is missing, the former copy may still lie under ".old", for example when
    // bring_back_games could not move it.
    copy.prepare_to_replace_in(missing(target) ? target + ".old" : target);
    if (copy.fault) {
        const std::string stays = exists(target) ? "; the copy imported before stays" : "";
        return fail(game.title + ": " + copy.why + stays, copy_step);
    }
    result.playable = copy.why_not_played().empty();
    // Nothing has been written yet, and ok is still false, so install_games keeps the earlier
    // result.
    if (only_playable && !result.playable) return result;
    const std::string not_written = text_format("%s could not be written to the app's storage", game.title);
    remove_tree(fresh);
    for (const auto &[name, bytes] : copy.files) {
        const std::string path = join_path(fresh, name);
        // Each file is read back and compared, as a write can report success and still leave other
        // bytes. The first mismatch discards the new folder while the target is untouched.
        if (write(path, bytes, nullptr) && read_file(path, bytes.size()) == bytes) continue;
        remove_tree(fresh);
        return fail(not_written, FREE_SPACE_STEP);
    }
    if (!put_in_place(fresh, target)) return fail(not_written, FREE_SPACE_STEP);
    result.ok = true;
    result.files = imported;
    result.message = text_format("%s %s: %d files imported.%s", game.title, game.version, result.files, copy.note);
    return result;
}

// The old copy stays under another name until the new one is in its place.
bool GameImporter::put_in_place(const std::string &fresh, const std::string &target) {
    const std::string old = target + ".old";
    const bool replaces = exists(target);
    // An ".old" folder is cleared only when a target exists. Without a target it may be the last
    // good copy, so it stays until the new one is placed.
    if (replaces) remove_tree(old);
    const bool aside = !replaces || move(target, old, nullptr);
    const bool placed = aside && move(fresh, target, nullptr);
    // If the new copy can't go in, the old one returns to its name. Should that fail as well, it
    // remains under ".old", where bring_back_games finds it.
    if (!placed && aside && replaces) move(old, target, nullptr);
    remove_tree(fresh);
    if (placed) remove_tree(old);
    return placed;
}

// The manifest beside the folders of an export tells what their files were when they left the computer. (The files of an
// archive have checks of its own.)
Json GameImporter::manifest_beside(const FoundGame &game) const {
    const auto found = manifests.find(parent_folder(game.folder));
    // A game in "staging/Out/X" is matched with a manifest in "staging/Out". The empty object
    // means there is nothing to compare with, unlike null, which makes install refuse to replace a
    // copy.
    return game.archive.empty() && found != manifests.end() ? found->second : Json::object();
}

// It also tells which games should have come in.
void GameImporter::report_absent_games(const Json &manifest, std::vector<ImportResult> &results) {
    if (!manifest.is_object()) return;

    std::set<std::string> told;
    // Only games that came in count as told, so one that failed gets this line besides its own
    // message.
    for (const ImportResult &result : results)
        if (result.ok) told.insert(result.id);
    for (const Json &game : manifest.value("games", Json::array())) {
        const std::string id = json_text(game, "id");
        // The id is checked before a title is looked up, as the manifest may hold anything. The
        // insert fails for games already in and for an id listed twice, so each is reported at
        // most once.
        if (!is_game_id(id) || !told.insert(id).second) continue;
        const std::string title = known->title(id);
        results.push_back({id, title, false, 0,
                           ShellMessages::say(title + " is listed in the export but did not come in whole",
                                              "Export it again from the computer, copy the whole export to the phone, "
                                              "then import again.")});
    }
}
