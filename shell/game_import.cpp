// Importing: copy aside, recognise, check, and swap the new copy in without ever being without the old one.
#include "shell/game_import.h"

#include <algorithm>
#include <set>

#include "base/digest.h"
#include "base/json.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "shell/game_export.h"

namespace {

const std::string FREE_SPACE_STEP = "Check that the phone has free space, then import again.";

const std::string SOURCE_STEP = "Check the files are still in the folder you picked, then import again.";

// For lines about the import as a whole: no id, no title, not ok and no files.
ImportResult general(const std::string &what, const std::string &next) {
    return {"", "", false, 0, ShellMessages::say(what, next)};
}

bool is_manifest(const SourceEntry &entry) {
    return !entry.folder && upper_case(entry.name) == upper_case(GameExporter::MANIFEST);
}

// Paths come from another program: one that could lead out of the staging folder is no path.
bool safe_path(const std::string &path) {
    // One part that is no plain name is enough to refuse the whole path.
    const std::vector<std::string> parts = split(path, '/');
    return std::all_of(parts.begin(), parts.end(), [](const std::string &part) { return plain_name(part); });
}

}  // namespace

// ---- a folder of this machine ----

std::vector<SourceEntry> FolderSource::list(int depth) {
    std::vector<SourceEntry> entries;
    list_into("", depth, entries);
    return entries;
}

// A folder's files come before its subfolders. Folders at the last level are listed but not
// entered: with depth 2 the files of a/b are in the list, while a/b/c appears only as a folder.
// The path of an entry is relative to the picked folder, and doc is the full one that copy opens.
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

// Copies in parts of 1 MiB, so that a large file need not fit in memory and a cancel takes hold
// between two parts. On failure a partial file may stay behind, which copy_one removes.
bool FolderSource::copy(const SourceEntry &entry, const std::string &destination) {
    const auto close = [](std::FILE *file) { return file && std::fclose(file) == 0; };
    std::FILE *from = open_file(entry.doc, "rb");
    std::FILE *to = from ? open_file(destination, "wb") : nullptr;
    Bytes part(1u << 20);
    bool whole = to != nullptr;
    while (whole && !(cancel && *cancel)) {
        const size_t got = std::fread(part.data(), 1, part.size(), from);
        if (got == 0) break;
        whole = std::fwrite(part.data(), 1, got, to) == got;
    }
    // The loop also ends on a read error or a cancel. Only the end-of-file mark shows that
    // everything was read.
    whole = whole && std::feof(from);
    close(from);
    // Closing comes first in the condition, so that the file is closed even after a failure. It
    // also writes out what is still buffered, so a failing close means the copy is not whole.
    return close(to) && whole;
}

// ---- the import ----

GameImporter::GameImporter(std::shared_ptr<const KnownReleases> known, const std::string &storage)
    : games_root(join_path(storage, "games")),
      staging_root(join_path(storage, "import_staging")),
      known(std::move(known)) {}

std::string GameImporter::default_games_root() { return join_path(platform_user_dir(), "games"); }

// put_in_place renames the old copy to ".old" before it moves the new one in. If the program ended
// between the two, the game exists only as ".old", and this gives it its name back. Where the
// game's folder exists, nothing is touched.
void GameImporter::bring_back_games(const std::string &games_root) {
    for (const std::string &id : GAME_IDS) {
        const std::string target = join_path(games_root, id), old = target + ".old";
        if (!exists(target) && is_folder(old)) move_path(old, target);
    }
}

// The order matters: cut-off swaps are mended before anything is installed, staging is emptied so
// that leftovers are not taken for new files, and the manifest is compared only once it is known
// which games went in. Staging is removed again at the end.
std::vector<ImportResult> GameImporter::import_from(ImportSource &source) {
    source.cancel = &cancel;
    bring_back_games(games_root);
    remove_tree(staging_root);
    step_for_missing.clear();
    std::string why;
    if (!make_folders(staging_root, &why) || !make_folders(games_root, &why))
        return {general(text_format("The app's storage could not be written (%s)", why), FREE_SPACE_STEP)};

    const std::vector<SourceEntry> entries = source.list();
    // Copy problems are kept apart, so that the lines about games come first and the general ones
    // last.
    std::vector<ImportResult> results, problems;
    copy_wanted(entries, source, problems);
    install_games(results);
    report_absent_games(entries, source, results);
    results.insert(results.end(), problems.begin(), problems.end());
    if (results.empty())
        results.push_back(
            general("No Zuvu game was found in that folder",
                    "Pick the folder that holds a game's files (or a Tovaglider export), then import again."));
    remove_tree(staging_root);
    return results;
}

// Manifests are left out here because report_absent_games fetches the one it needs itself. ZIP
// archives are taken whatever their size, since what they hold is known only after copying.
bool GameImporter::wanted(const SourceEntry &entry) const {
    if (entry.folder || is_manifest(entry) || !safe_path(entry.path)) return false;
    return extension_of(entry.name) == "ZIP" || known->may_belong(entry.name, entry.size);
}

void GameImporter::copy_wanted(const std::vector<SourceEntry> &entries, ImportSource &source,
                               std::vector<ImportResult> &problems) {
    // Counted beforehand with the same test as the loop below, so that progress ends at done equal
    // to all. Files that fail are counted as done too.
    const int all =
        int(std::count_if(entries.begin(), entries.end(), [&](const auto &entry) { return wanted(entry); }));
    std::vector<std::string> failed, too_large;
    int done = 0;
    for (const SourceEntry &entry : entries) {
        if (cancel) return;
        if (!wanted(entry)) continue;
        // A free space of 0, or one that can't be told, means unknown: the copy is then simply
        // tried. Only a known amount smaller than the file rules it out beforehand.
        const uint64_t free = room(staging_root).value_or(0);  // some drives tell 0
        if (free > 0 && free < entry.size)
            too_large.push_back(entry.path);
        else if (!copy_one(entry, source, join_path(staging_root, entry.path)))
            (storage_takes(entry.size) ? failed : too_large).push_back(entry.path);
        if (progress) progress(entry.path, ++done, all);
    }
    const auto first_three = [](std::vector<std::string> paths) {
        paths.resize(std::min<size_t>(paths.size(), 3));
        return join(paths, ", ");
    };
    if (!failed.empty()) step_for_missing = SOURCE_STEP;
    // Comes second on purpose: when both kinds of failure happened, the advice about free space
    // wins. install gives this step for games that lack files.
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
    // Writes at most 1 MiB: for a file of 300 bytes the trial has 300, for one of 5 MiB it has 1
    // MiB. It goes through write, so a drive put in its place by a test answers here as well.
    const bool takes = write(trial, Bytes(size_t(std::min<uint64_t>(size, 1u << 20))), nullptr);
    remove_file(trial);
    return takes;
}

// A copy counts only if the source reports success and the file on the drive has the listed size.
// The first attempt is no retry, so three failures add 2 to copies_retried. What is left of a
// failed copy is removed, so that the finder doesn't come across it in staging.
bool GameImporter::copy_one(const SourceEntry &entry, ImportSource &source, const std::string &destination) {
    make_folders(parent_folder(destination));
    for (int attempt = 0; attempt < TRIES && !cancel; ++attempt) {
        if (attempt > 0) ++copies_retried;
        if (!source.copy(entry, destination)) continue;
        const auto copied = file_entry(destination);
        if (copied && copied->regular && copied->size == entry.size) return true;
    }
    remove_file(destination);
    return false;
}

// One result a game: the first copy that could be installed, else what the last one lacked.
void GameImporter::install_games(std::vector<ImportResult> &results) {
    GameFinder finder(known);
    for (const FoundGame &game : finder.scan_folder(staging_root)) {
        if (cancel) return;
        const auto earlier =
            std::find_if(results.begin(), results.end(), [&](auto &result) { return result.id == game.id; });
        // A game that is already installed is not installed again from a second copy. If the first
        // copy was damaged and the second is whole, the second's result takes the place of the
        // first's.
        if (earlier != results.end() && earlier->ok) continue;
        const ImportResult result = install(game);
        if (earlier == results.end())
            results.push_back(result);
        else
            *earlier = result;
    }
}

// Builds the new copy beside the old one and swaps it in only when all files are checked, so a
// failure while writing leaves the installed game as it was.
ImportResult GameImporter::install(const FoundGame &game) {
    ImportResult result{game.id, game.title, false, 0, ""};
    const auto fail = [&](const std::string &what, const std::string &next) {
        result.message = ShellMessages::say(what, next);
        return result;
    };
    const std::string copy_step = "Copy that release's files to the phone, then import again.";
    const KnownRelease *release = known->find(game.id, game.version);
    const bool lacks_files = game.status == FoundGame::UNRECOGNISED || game.status == FoundGame::INCOMPLETE;
    // Comes before the other refusals: when files were lost on the way in, the copy step is the
    // likelier cause, and the player is told to mend that rather than to look for another release.
    if (lacks_files && !step_for_missing.empty())
        return fail(game.title + " did not come in whole", step_for_missing);
    if (game.status == FoundGame::INCOMPLETE) return fail(game.title + ": " + game.message, copy_step);
    if (game.status != FoundGame::OK || !release) return fail(game.message, copy_step);

    const std::string target = join_path(games_root, game.id), fresh = target + ".new";
    const std::string not_written = text_format("%s could not be written to the app's storage", game.title);
    // An import that was cut off may have left its half-written folder here.
    remove_tree(fresh);
    const ReleaseFiles files(game);
    // Goes by the release's list, so other files that lay beside the game are not taken along.
    for (const ReleaseFile &file : release->files) {
        const auto bytes = files.read(file.name);
        const std::string path = join_path(fresh, file.name);
        // The checksum is compared only where the release has one; otherwise the size alone
        // decides.
        const bool right =
            bytes && bytes->size() == file.size && (file.sha256.empty() || sha256(*bytes) == file.sha256);
        // Reads the file back and compares it, so that a drive that reports success but stores
        // something else is noticed. Keeping right and written apart tells a damaged source from a
        // failing storage, which need different advice.
        const bool written = right && write(path, *bytes, nullptr) && read_file(path, file.size) == bytes;
        if (written) continue;
        remove_tree(fresh);
        if (!right) return fail(text_format("%s: %s is damaged", game.title, file.name), copy_step);
        return fail(not_written, FREE_SPACE_STEP);
    }
    if (!put_in_place(fresh, target)) return fail(not_written, FREE_SPACE_STEP);
    result.ok = true;
    result.files = int(release->files.size());
    result.message = text_format("%s %s: %d files imported.", game.title, game.version, result.files);
    return result;
}

// The old copy stays under another name until the new one is in its place.
bool GameImporter::put_in_place(const std::string &fresh, const std::string &target) {
    const std::string old = target + ".old";
    const bool replaces = exists(target);
    // A leftover ".old" would stand in the way of the rename. It is removed only while the target
    // exists, for otherwise it could be the only copy.
    if (replaces) remove_tree(old);
    const bool aside = !replaces || move(target, old, nullptr);
    const bool placed = aside && move(fresh, target, nullptr);
    if (!placed && aside && replaces) move(old, target, nullptr);
    remove_tree(fresh);
    // Only now, with the new copy in its place, is the old one given up. Had moving it back
    // failed, it would still be there as ".old" for bring_back_games.
    if (placed) remove_tree(old);
    return placed;
}

// The manifest of an export tells which games should have come in.
void GameImporter::report_absent_games(const std::vector<SourceEntry> &entries, ImportSource &source,
                                       std::vector<ImportResult> &results) {
    // Takes the last manifest in the list and passes over one larger than 1 MiB. It is copied
    // under a fixed name, so its own path plays no part in where it is written.
    const auto last = std::find_if(entries.rbegin(), entries.rend(), is_manifest);
    const std::string copy = join_path(staging_root, "_manifest.json");
    if (cancel || last == entries.rend() || last->size > (1u << 20) || !copy_one(*last, source, copy)) return;
    const auto manifest = parse_json(read_text(copy).value_or(""));
    if (!manifest || !manifest->is_object()) return;

    // Starts with the games that were installed and gains each id as it is reported, so a game
    // listed twice in the manifest gets one line.
    std::set<std::string> told;
    for (const ImportResult &result : results)
        if (result.ok) told.insert(result.id);
    for (const Json &game : manifest->value("games", Json::array())) {
        const std::string id = json_text(game, "id");
        if (!is_game_id(id) || !told.insert(id).second) continue;
        const std::string title = known->title(id);
        results.push_back({id, title, false, 0,
                           ShellMessages::say(title + " is listed in the export but did not come in whole",
                                              "Export it again from the computer, copy the whole export to the phone, "
                                              "then import again.")});
    }
}
