// Copying games into a folder or a ZIP, and checking such an export.
#include "shell/game_export.h"

#include <set>

#include "base/digest.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "base/version.h"

namespace {

// A file's facts as [size, hash]. check_export() reads them by position, so the order is part of
// the manifest's format.
Json listed_file(ByteView bytes) { return Json::array({bytes.size(), sha256(bytes)}); }

Json listed_game(const KnownRelease &release, Json files) {
    return {{"id", release.id}, {"title", release.title}, {"version", release.version}, {"files", std::move(files)}};
}

// Games by id, as the manifest lists them.
std::string manifest_text(const Json &listed) {
    // Starts as an empty array, so that no games are written as [] and not as null. The keys of
    // listed are dropped here, as each entry carries its own id.
    Json games = Json::array();
    for (const Json &game : listed) games.push_back(game);
    const Json manifest = {{"format", GameExporter::FORMAT},
                           {"program", "Tovaglider"},
                           {"program_version", program_version()},
                           {"games", games}};
    // With the replace handler, text that isn't valid UTF-8, such as an odd file name, gets a
    // substitute character instead of making dump() throw.
    return manifest.dump(1, '\t', false, Json::error_handler_t::replace);
}

// A failed result with both counts at 0. export_game() puts its real counts in afterwards.
ExportResult not_exported(const FoundGame &game, const std::string &what, const std::string &next) {
    return {game.id, game.title, false, ShellMessages::say(game.title + ": " + what, next), 0, 0};
}

}  // namespace

// The files of one found game, each checked against what the game was recognised by.
class GameExporter::Source {
public:
    // The lookup may find nothing. Call problem() first and use release only when it gave "".
    Source(const FoundGame &game, const KnownReleases &known)
        : release(known.find(game.id, game.version)), files(game) {}

    // Why the game as a whole can't be read, "" when it can.
    std::string problem() const {
        if (!release) return "it is no longer a known release";
        if (files.names().empty()) return "cannot open " + files.place;
        return "";
    }
    std::optional<Bytes> read(const ReleaseFile &file) const {
        auto bytes = files.read(file.name);
        // The size is compared before the hash, so a file of the wrong length isn't hashed. A
        // release file without a recorded hash is accepted by its size alone.
        const bool same = bytes && bytes->size() == file.size && (file.sha256.empty() || sha256(*bytes) == file.sha256);
        return same ? std::move(bytes) : std::nullopt;
    }

    const KnownRelease *const release;

private:
    const ReleaseFiles files;
};

std::vector<FoundGame> GameExporter::exportable(const std::vector<FoundGame> &games) {
    std::vector<FoundGame> chosen;
    std::set<std::string> ids;
    // The status is tested before the id is inserted, so a copy that isn't OK doesn't use up its
    // id. Of a broken copy and two good ones with the same id, the first good one is taken.
    for (const FoundGame &game : games)
        if (game.status == FoundGame::OK && ids.insert(game.id).second) chosen.push_back(game);
    return chosen;
}

uint64_t GameExporter::total_bytes(const std::vector<FoundGame> &games) const {
    uint64_t total = 0;
    // The sizes come from the release, not from the disk, and a game whose release is not found
    // adds nothing.
    for (const FoundGame &game : exportable(games))
        if (const KnownRelease *release = known->find(game.id, game.version)) total += release->total_bytes();
    return total;
}

// Files that are there already with the right size will most likely be kept.
uint64_t GameExporter::bytes_to_write(const std::vector<FoundGame> &games, const std::string &root) const {
    uint64_t total = total_bytes(games);
    for (const FoundGame &game : exportable(games))
        if (const KnownRelease *release = known->find(game.id, game.version))
            for (const ReleaseFile &file : release->files) {
                // Only the size is looked at here, the contents are compared later in
                // export_game(). Files of 10, 20 and 30 MB with the second already there leave 40
                // MB to write.
                const auto there = file_entry(join_path(join_path(root, game.id), file.name));
                if (there && there->regular && there->size == file.size) total -= file.size;
            }
    return total;
}

std::vector<ExportResult> GameExporter::export_folder(const std::vector<FoundGame> &games,
                                                      const std::string &destination, const Progress &progress) {
    // The exporter can be used again, so an error from an earlier run must not be taken for one of
    // this run.
    error.clear();
    if (!can_export(games)) {
        error = ShellMessages::nothing_to_export();
        return {};
    }
    const std::string root = join_path(destination, FOLDER);
    if (!make_folders(root)) {
        error = ShellMessages::cannot_create(root);
        return {};
    }
    // Room that can't be told counts as 0 like a drive that tells 0, and both skip the check
    // below. A full drive then shows up as a failed write.
    const uint64_t needed = bytes_to_write(games, root), free = room(root).value_or(0);  // some drives tell 0
    if (free > 0 && free < needed) {
        // Bytes to mebibytes: 5242880 gives 5.
        error = ShellMessages::no_space(destination, double(needed) / 1048576);
        return {};
    }

    std::vector<ExportResult> results;
    Json listed = Json::object();
    for (const FoundGame &game : exportable(games)) {
        // A stop seen here returns what has been done so far and leaves the manifest and the
        // readme unwritten.
        if (cancel) return results;
        results.push_back(export_game(game, root, progress, listed));
    }
    // Comes after the loop because it passes over the ids already listed, so what this run
    // exported goes before what an earlier one left.
    list_earlier_games(root, listed);
    write_notes(root, listed);
    return results;
}

// Copies file by file: each is read and checked at the source, then kept or written at the target.
// The game is added to listed only after the last file, so a return on the way leaves it out of
// this run's list, though files copied by then stay in the folder.
ExportResult GameExporter::export_game(const FoundGame &game, const std::string &root, const Progress &progress,
                                       Json &listed) {
    const Source source(game, *known);
    if (const std::string problem = source.problem(); !problem.empty())
        return not_exported(game, problem, "Check the game's folder is still there and readable, then export again.");

    ExportResult result{game.id, game.title, true, "", 0, 0};
    // Keeps the counts reached so far, so the result tells how many files were dealt with before
    // the failure.
    const auto fail = [&](const std::string &what, const std::string &next) {
        ExportResult failed = not_exported(game, what, next);
        failed.written = result.written;
        failed.kept = result.kept;
        return failed;
    };
    const KnownRelease &release = *source.release;
    Json files = Json::object();
    for (const ReleaseFile &file : release.files) {
        if (cancel) return fail("the export was stopped", "Export it again.");
        const std::string target = join_path(join_path(root, game.id), file.name);
        const auto bytes = source.read(file);
        if (!bytes)
            return fail(
                text_format("%s changed since it was found (it no longer matches %s %s); the game was not exported",
                            file.name, release.title, release.version),
                "Check the installation and export again.");
        // Used twice: before writing, to keep a file that is already right, and after it, to see
        // that what landed on the drive reads back the same. A target that can't be read has no
        // value and so differs from bytes, which has one by now.
        const auto same_there = [&] { return read_file(target, file.size) == bytes; };
        std::string why;
        if (same_there()) {
            ++result.kept;
        } else if (!write(target, *bytes, &why)) {
            return fail(text_format("cannot write %s (%s)", target, why), "Choose a folder you can write to.");
        } else if (!same_there()) {
            return fail(text_format("cannot finish writing %s", target),
                        "Check that the drive has free space, then export again.");
        } else {
            ++result.written;
        }
        files[file.name] = listed_file(*bytes);
        // Kept files count as done too: 3 written and 2 kept of 8 report 5 of 8. An empty progress
        // function is allowed.
        if (progress) progress(game.id, result.written + result.kept, int(release.files.size()));
    }
    listed[game.id] = listed_game(release, files);
    result.message = text_format("%s %s: %d files (%d copied, %d already there).", release.title, release.version,
                                 release.files.size(), result.written, result.kept);
    return result;
}

// Games that an earlier export left whole stay in the manifest.
void GameExporter::list_earlier_games(const std::string &root, Json &listed) const {
    for (const KnownRelease &release : known->releases) {
        // Skips the games of this run. It also means that, of several releases with the same id,
        // the first one found whole is listed.
        if (listed.contains(release.id)) continue;
        const std::string folder = join_path(root, release.id);
        ListedFiles there(listed_files(list_folder(folder)),
                          [&](const ListedFile &file) { return read_file(join_path(folder, file.entry), file.size); });
        // A folder with only part of a release does not match as whole, so a game broken off
        // halfway stays out of the manifest.
        const ReleaseMatch match = match_release(release, there);
        if (!match.whole()) continue;
        // The same [size, hash] form that listed_file() gives, here with the hash taken from the
        // matched files.
        Json files = Json::object();
        for (const auto &[name, file] : match.files)
            files[file->name] = Json::array({file->size, there.sha256_of(*file)});
        listed[release.id] = listed_game(release, files);
    }
}

// Writes the manifest first and stops at the first failure. Only error is set then: the results of
// the games stay as they are, since their files are in place.
void GameExporter::write_notes(const std::string &root, const Json &listed) {
    const std::pair<const char *, std::string> notes[] = {{MANIFEST, manifest_text(listed)}, {README, readme()}};
    for (const auto &[name, text] : notes) {
        std::string why;
        const std::string path = join_path(root, name);
        if (write(path, view_of(text), &why)) continue;
        error = ShellMessages::say(
            text_format("The list of what is in the export could not be written to %s (%s)", path, why),
            "Check that the drive has free space, then export again.");
        return;
    }
}

std::vector<ExportResult> GameExporter::export_zip(const std::vector<FoundGame> &games, const std::string &archive,
                                                   const Progress &progress) {
    error.clear();
    if (!can_export(games)) {
        error = ShellMessages::nothing_to_export();
        return {};
    }
    // Unlike a folder, the archive counts only once close() has succeeded, so the returns before
    // that point give up what was packed.
    ZipWriter zip;
    if (!zip.open(archive)) {
        error = ShellMessages::cannot_create(archive);
        return {};
    }
    std::vector<ExportResult> results;
    Json listed = Json::object();
    for (const FoundGame &game : exportable(games)) {
        // Looked at only before each game, so one that is being packed is finished first. Nothing
        // is reported after a stop, since games in an archive that isn't closed are of no use.
        if (cancel) return {};
        results.push_back(pack_game(game, zip, progress, listed));
    }

    // listed is empty when every game failed to be packed. This returns before close(), with the
    // results still telling why each one failed.
    if (listed.empty() && exists(archive)) {
        error = ShellMessages::say(text_format("No game could be read, so the older %s stays as it is", archive),
                                   "Check the games' folders, then export again.");
        return results;
    }
    std::string why;
    const std::string root = std::string(FOLDER) + "/";
    // The chain ends at the first step that fails, with its reason in why. close() has to be last,
    // as the manifest and the readme must be in the archive by then.
    if (zip.add(root + MANIFEST, bytes_of(manifest_text(listed)), &why) &&
        zip.add(root + README, bytes_of(readme()), &why) && zip.close(&why))
        return results;
    const std::string next = "Check that the drive has free space, then export again.";
    error = ShellMessages::say(text_format("%s could not be written (%s)", archive, why), next);
    // The games exist only inside the archive, so when it fails the ones already packed are lost
    // as well. Results that were bad before keep their own message.
    for (ExportResult &result : results)
        if (result.ok)
            result = {result.id, result.title, false, result.title + ": the archive could not be written. " + next, 0,
                      0};
    return results;
}

// A game enters the archive whole or not at all.
ExportResult GameExporter::pack_game(const FoundGame &game, ZipWriter &zip, const Progress &progress, Json &listed) {
    const Source source(game, *known);
    if (const std::string problem = source.problem(); !problem.empty())
        return not_exported(game, problem, "Check the game's folder is still there and readable, then export again.");

    const KnownRelease &release = *source.release;
    // All files are read and checked before the first one is added, so a changed file is noticed
    // while the archive has nothing of this game. The price is that the whole game is in memory at
    // once.
    std::vector<Bytes> contents;
    for (const ReleaseFile &file : release.files) {
        auto bytes = source.read(file);
        if (!bytes)
            return not_exported(game,
                                text_format("%s changed since it was found; the game was not exported", file.name),
                                "Check the installation and export again.");
        contents.push_back(std::move(*bytes));
    }
    ExportResult result{game.id, game.title, true, "", 0, 0};
    Json files = Json::object();
    // contents was filled in the order of release.files, so the same index gives a file's name and
    // its bytes.
    for (size_t i = 0; i < contents.size(); ++i) {
        const std::string &name = release.files[i].name;
        // Must come before the bytes are moved into the archive below, since it needs them for the
        // size and the hash.
        files[name] = listed_file(contents[i]);
        std::string why;
        if (!zip.add(text_format("%s/%s/%s", FOLDER, game.id, name), std::move(contents[i]), &why))
            return not_exported(game, text_format("%s could not be packed (%s)", name, why), "Export it again.");
        ++result.written;
        if (progress) progress(game.id, result.written, int(contents.size()));
    }
    listed[game.id] = listed_game(release, files);
    // There is no count of kept files as in a folder export, because an archive is written anew.
    result.message = text_format("%s %s: %d files.", release.title, release.version, contents.size());
    return result;
}

std::string GameExporter::readme() {
    const char *lines[] = {
        "Tovaglider - your games, ready for the Android app",
        "",
        "This folder holds the files of the Zizevidur Azer games that Tovaglider",
        "found on this computer: one folder per game, exactly as your copies are.",
        "",
        "To play them on your phone:",
        "  1. Copy the whole \"Tovaglider Games\" folder to the phone: by USB cable,",
        "     memory card, or any cloud folder that the phone can open. If you made",
        "     a ZIP instead, copy the ZIP as it is.",
        "  2. In Tovaglider on the phone, choose Import games and pick this folder",
        "     (or the folder the ZIP is in). Every game in it comes in at once.",
        "",
        "These are your own copies, for your own devices.",
        "Please don't share them.",
    };
    std::string text;
    // Lines end in CR LF on every platform, so that Windows editors show them as separate lines
    // too.
    for (const char *line : lines) text += std::string(line) + "\r\n";
    return text;
}

// A manifest comes from outside: its ids and names become paths only when they are plain.
CheckedExport GameExporter::check_export(const std::string &folder) {
    const std::string inside = join_path(folder, FOLDER);
    // Either the export itself or the folder around it may be given. A manifest directly in the
    // given folder wins; the inner folder is tried only when there is none.
    const std::string root =
        !exists(join_path(folder, MANIFEST)) && exists(join_path(inside, MANIFEST)) ? inside : folder;
    // A manifest that can't be read is parsed as empty text, which isn't JSON, so it ends in the
    // same answer as a damaged one.
    const auto manifest = parse_json(read_text(join_path(root, MANIFEST)).value_or(""));
    if (!manifest || json_int(*manifest, "format") != FORMAT)
        return {false, text_format("This is not a Tovaglider export (no readable %s).", MANIFEST), {}};

    CheckedExport checked{true, "", {}};
    const auto whole = [](const std::string &game_folder, const std::string &name, const Json &facts) {
        // The name is tested before it becomes part of a path, and the shape of the facts before
        // they are read by index: at least two entries, the first an unsigned number.
        if (!plain_name(name) || !facts.is_array() || facts.size() < 2 || !facts[0].is_number_unsigned()) return false;
        const std::string path = join_path(game_folder, name);
        const uint64_t size = facts[0];
        const auto there = file_entry(path);
        // Compares the size from the folder entry first, so a file of the wrong length isn't
        // loaded and hashed.
        if (!there || !there->regular || there->size != size) return false;
        const auto bytes = read_file(path);
        // A second fact that isn't a string is unequal to the hash, so it needs no test of its
        // own.
        return bytes && facts[1] == sha256(*bytes);
    };
    for (const Json &entry : manifest->value("games", Json::array())) {
        CheckedGame game{json_text(entry, "id"), json_text(entry, "title"), false, ""};
        // The order matters: contains() has to come before entry["files"], because entry is const
        // and a missing key must not be looked up that way.
        const bool listed = is_game_id(game.id) && entry.contains("files") && entry["files"].is_object();
        // The folder is set only for a valid id. For others it stays empty, and the game is
        // reported as not ok.
        if (is_game_id(game.id)) game.folder = join_path(root, game.id);
        // A game that lists no files is not ok, as there would be nothing to check it by.
        game.ok = listed && !entry["files"].empty();
        // Once a file fails, game.ok stops the calls to whole(), so the remaining files of that
        // game are not read.
        if (listed)
            for (const auto &[name, facts] : entry["files"].items())
                game.ok = game.ok && whole(game.folder, name, facts);
        // One bad game makes the whole export not ok, yet the loop goes on, so the caller learns
        // about each game.
        checked.ok = checked.ok && game.ok;
        checked.games.push_back(game);
    }
    return checked;
}
