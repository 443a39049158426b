// Copying games into a folder or a ZIP, and checking such an export.
#include "shell/library/game_export.h"

#include <algorithm>
#include <set>

#include "base/digest.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "base/version.h"
#include "games/releases/owners_list.h"

namespace {

// Copies games into a folder or a ZIP with a manifest and a read-me, and checks such a folder
// later. Both exports choose games with exportable, read each with read_game_copy, compare it with
// the copy it replaces, and make the notes last. The folder export finishes one game at a time, so
// some may fail while others succeed. The ZIP export gathers the older archive and the new games
// in an ArchiveContent in memory and packs it at the end, so a failure there spoils every result.
// In both, whole_game decides whether what lies at the destination is a complete game.
constexpr uint64_t MOST_BYTES = 256u << 20;  // of an older archive and of any file in it

using Files = std::map<std::string, Bytes>;

// The order is part of the manifest's format: read_listed takes the size from index 0 and the
// digest from index 1.
Json facts_of(const Bytes &bytes) { return Json::array({bytes.size(), sha256(bytes)}); }

Json listed_game(const KnownRelease &release, const Files &files) {
    Json facts = Json::object();
    for (const auto &[name, bytes] : files) facts[name] = facts_of(bytes);
    return {{"id", release.id}, {"title", release.title}, {"version", release.version}, {"files", facts}};
}

// The folder is captured by value because the reader inside ListedFiles is called after this
// function has returned.
ListedFiles listed_in(const std::string &folder) {
    return ListedFiles(listed_files(list_folder(folder)), [folder](const ListedFile &file) {
        return read_file(join_path(folder, file.entry), file.size);
    });
}

// The map is captured by reference, so it must outlive the result and keep its entries meanwhile.
// The callers pass elements of ArchiveContent::folders, which a std::map never moves.
ListedFiles listed_in(const Files &files) {
    std::vector<ListedFile> list;
    for (const auto &[name, bytes] : files) list.push_back({name, name, bytes.size()});
    return ListedFiles(std::move(list), [&files](const ListedFile &file) { return files.at(file.entry); });
}

// Whether they bring a list under another name than the one that is there: the old one could count in place of the new.
bool replaces_list(const Files &files, const std::string &there) {
    // A file whose upper-case name is among the new ones counts as the same file, not as a rival.
    // Only a list of the same type under a different name gives true.
    return is_owners_list(there) && !files.contains(upper_case(there)) &&
           std::ranges::any_of(files, [type = owners_list_type(there)](const auto &file) {
               return owners_list_type(file.first) == type;
           });
}

// The files of a game as a manifest lists it; none when one of them isn't there or isn't as listed. An owner's list isn't
// among them: he may change it. A manifest comes from outside: its ids and names become paths only when they are plain.
std::optional<Files> read_listed(
    const Json &game, const std::function<std::optional<Bytes>(const std::string &name, uint64_t size)> &read) {
    // The id is checked before anything is read, because check_export builds the folder's path
    // from it.
    if (!is_game_id(json_text(game, "id")) || !game.contains("files") || !game["files"].is_object()) return {};
    Files files;
    for (const auto &[name, facts] : game["files"].items()) {
        if (is_owners_list(name)) continue;
        if (!plain_name(name) || !facts.is_array() || facts.size() < 2 || !facts[0].is_number_unsigned()) return {};
        const uint64_t size = facts[0];
        // The listed size is checked against the limit before the read, so a huge number in a
        // manifest can't ask for that much memory.
        auto bytes = size <= MOST_BYTES ? read(name, size) : std::nullopt;
        // The size is compared again after the read, since the file may be shorter than listed.
        if (!bytes || bytes->size() != size || facts[1] != sha256(*bytes)) return {};
        files[name] = std::move(*bytes);
    }
    // An entry that lists only owner's lists has no files left here and counts as not whole.
    return files.empty() ? std::nullopt : std::optional(std::move(files));
}

// Text that can't be parsed gives an empty object, and entries without a proper id are dropped. Of
// two entries with the same id the later one wins.
Json listed_games(std::string_view manifest) {  // by id
    Json games = Json::object();
    const auto parsed = parse_json(manifest);
    if (parsed && parsed->is_object())
        for (const Json &game : parsed->value("games", Json::array()))
            if (const std::string id = json_text(game, "id"); is_game_id(id)) games[id] = game;
    return games;
}

// Whether a file that a manifest lists of a game is there no longer. One that can't be read now, or was damaged, is there.
bool surely_gone(const Json &game, const std::string &folder) {
    // A null entry, which write_notes passes for a game that the older manifest doesn't list, ends
    // here too and counts as gone.
    if (!game.contains("files") || !game["files"].is_object() || game["files"].empty()) return true;
    for (const auto &[name, facts] : game["files"].items())
        if (!is_owners_list(name) && (!plain_name(name) || missing(join_path(folder, name)))) return true;
    return false;
}

// Games by id, as the manifest lists them.
std::string manifest_text(const Json &listed) {
    Json games = Json::array();
    for (const Json &game : listed) games.push_back(game);
    const Json manifest = {{"format", GameExporter::FORMAT},
                           {"program", "Tovaglider"},
                           {"program_version", program_version()},
                           {"games", games}};
    // With `replace`, a name that isn't valid UTF-8 gets replacement characters; the default
    // handler would throw.
    return manifest.dump(1, '\t', false, Json::error_handler_t::replace);
}

// A game as a manifest lists it; null unless it is whole. What an older list tells of a file still counts: the file may have
// been damaged since.
Json whole_game(const KnownReleases &known, const std::string &id, ListedFiles there, const Json &older = {}) {
    // Several releases may share an id, so each is tried until one fits completely.
    for (const KnownRelease &release : known.releases) {
        if (release.id != id) continue;
        const ReleaseMatch match = match_release(release, there);
        Files files;
        for (const auto &[name, file] : match.files)
            if (auto bytes = match.whole() ? there.read(*file) : std::nullopt) files[file->name] = std::move(*bytes);
        // A match alone isn't enough: a file that couldn't be read leaves `files` short, and the
        // release is passed over.
        if (!match.whole() || files.size() != release.files.size()) continue;
        Json game = listed_game(release, files);
        // Older facts count only for the same version. If the older list gives digest A for a file
        // that now has digest B, A stays in the manifest, so a later check_export still reports
        // the game as not whole.
        if (json_text(older, "version") == release.version && older.contains("files"))
            for (const auto &[name, facts] : older["files"].items())
                if (game["files"].contains(name)) game["files"][name] = facts;
        // Owner's lists are added after the older facts, so their entries describe them as they
        // are now, changes included.
        for (const ListedFile &file : there.list)
            if (auto bytes = is_owners_list(file.name) ? there.read(file) : std::nullopt)
                game["files"][file.name] = facts_of(*bytes);
        return game;
    }
    return nullptr;
}

struct Failure {
    std::string what, next;
};

// Meant for a copy whose fault is set: the default branch takes everything but CHANGED and
// DAMAGED, and passes `why` on as it is.
Failure failure_of(const GameCopy &copy) {
    const std::string again = "Check the installation and export again.";
    switch (copy.fault) {
        case GameCopy::CHANGED:
            return {text_format("%s changed since it was found (it no longer matches %s %s); the game was not exported",
                                copy.file, copy.release->title, copy.release->version),
                    again};
        case GameCopy::DAMAGED: return {copy.why + "; the game was not exported", again};
        default: return {copy.why, "Check the game's folder is still there and readable, then export again."};
    }
}

ExportResult not_exported(const FoundGame &game, const Failure &failure, bool older_stays) {
    const std::string stays = older_stays ? "; its copy from an earlier export stays" : "";
    return {game.id, game.title, false, ShellMessages::say(game.title + ": " + failure.what + stays, failure.next),
            0,       0};
}

std::string folder_in_archive(const std::string &id) { return join_path(GameExporter::FOLDER, id); }

// What an archive holds, also what its owner laid into it.
struct ArchiveContent {
    const KnownReleases &known;
    // Files by name within each folder's path. Indexing with a new path adds an empty folder,
    // which is harmless, as pack writes entries only for files.
    std::map<std::string, Files> folders = {};
    std::map<std::string, std::string> unread = {};  // why, by path
    Json listed = Json::object();                    // the games exported now, by id

    // False means that the archive as a whole can't be read. Single entries that fail are noted in
    // `unread` and the result is still true; export_zip decides about them once it knows which are
    // replaced anyway.
    bool open(const std::string &archive, ErrorText error) {
        auto packed = read_file(archive, MOST_BYTES, error);
        ZipReader zip;
        if (!packed || !zip.open_bytes(std::move(*packed), error)) return false;
        // The limit is shared by all entries: after 200 MiB have been unpacked, the next entry may
        // expand to 56 MiB at most.
        uint64_t room = MOST_BYTES;
        for (size_t i = 0; i < zip.entries().size(); ++i) {
            if (zip.entries()[i].folder) continue;
            const std::string path = zip.entries()[i].path();
            std::string why;
            auto bytes = zip.read(i, room, &why);
            if (!bytes) {
                unread[path] = why;
                continue;
            }
            room -= bytes->size();
            // try_emplace leaves its argument unmoved when the name is taken, so the next line may
            // still compare *bytes. Two entries with equal content pass as one; differing ones are
            // noted as unread.
            const auto [file, is_new] = folders[parent_folder(path)].try_emplace(file_name(path), std::move(*bytes));
            if (!is_new && file->second != *bytes) unread[path] = "there are two of that name";
        }
        return true;
    }

    // What lies beside the new files stays, as in a folder.
    void put(const std::string &folder, const Files &fresh) {
        // Names are compared without regard to case, so "readme.txt" gives way to "README.txt" and
        // doesn't end up beside it.
        const auto replaced = [&](const std::string &name) {
            const auto same = [&](const auto &file) { return upper_case(file.first) == upper_case(name); };
            return std::ranges::any_of(fresh, same) || replaces_list(fresh, name);
        };
        Files &files = folders[folder];
        std::erase_if(files, [&](const auto &file) { return replaced(file.first); });
        // An entry that couldn't be read no longer matters once a new file takes its place, so it
        // must not stop the export.
        std::erase_if(unread, [&](const auto &file) {
            return parent_folder(file.first) == folder && replaced(file_name(file.first));
        });
        // insert doesn't overwrite, so the old files have to be erased first.
        files.insert(fresh.begin(), fresh.end());
    }

    ExportResult put_game(const FoundGame &game, GameCopy copy) {
        const std::string folder = folder_in_archive(game.id);
        // This comes before put, while the folder still holds the older files. On a fault put
        // isn't reached, and the older game goes into the new archive unchanged.
        copy.prepare_to_replace(ReleaseFiles(folders[folder]));
        if (copy.fault) {
            const bool older_stays = !whole_game(known, game.id, listed_in(folders[folder])).is_null();
            return not_exported(game, failure_of(copy), older_stays);
        }
        put(folder, copy.files);
        listed[game.id] = listed_game(*copy.release, copy.files);
        const int count = int(copy.files.size());
        const std::string message =
            text_format("%s %s: %d files.%s", copy.release->title, copy.release->version, count, copy.note);
        return {game.id, game.title, true, message, count, 0};
    }

    // The manifest lists the games exported now, and every other one that lies there whole.
    void put_notes() {
        // Without an older manifest the indexing makes an empty one, which yields no games; put
        // replaces it below.
        const Json older = listed_games(text_of(folders[GameExporter::FOLDER][GameExporter::MANIFEST]));
        for (const KnownGame &game : KNOWN_GAMES) {
            // Games exported now are skipped. One that failed now is not in `listed`, so its older
            // copy is listed here if it is whole.
            if (listed.contains(game.id)) continue;
            const Files &there = folders[folder_in_archive(game.id)];
            if (Json whole = whole_game(known, game.id, listed_in(there), older.value(game.id, Json()));
                !whole.is_null())
                listed[game.id] = std::move(whole);
        }
        put(GameExporter::FOLDER, {{GameExporter::MANIFEST, bytes_of(manifest_text(listed))},
                                   {GameExporter::README, bytes_of(GameExporter::readme())}});
    }

    bool pack(ZipWriter &zip, const GameExporter::Progress &progress, ErrorText error) {
        // The bytes are moved out to keep memory down, so a content can be packed only once.
        for (auto &[folder, files] : folders) {
            const std::string id = file_name(folder);
            int done = 0;
            for (auto &[name, bytes] : files) {
                if (!zip.add(join_path(folder, name), std::move(bytes), error)) return false;
                // The count covers all files in the folder, also those that the owner added, so it
                // can exceed the number of the game's own files.
                if (progress && is_game_id(id)) progress(id, ++done, int(files.size()));
            }
        }
        return zip.close(error);
    }
};

}  // namespace

std::vector<FoundGame> GameExporter::exportable(const std::vector<FoundGame> &games) {
    std::vector<FoundGame> chosen;
    std::set<std::string> ids;
    // The status is tested first, so a copy that can't be used doesn't claim the id and a later
    // good one is still chosen.
    for (const FoundGame &game : games)
        if (game.status == FoundGame::OK && ids.insert(game.id).second) chosen.push_back(game);
    return chosen;
}

// Games whose release isn't known add nothing to the sum.
uint64_t GameExporter::total_bytes(const std::vector<FoundGame> &games) const {
    uint64_t total = 0;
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
                // Only the size is looked at here, which makes this an estimate; export_game
                // compares the content. With files of 300 and 200 bytes and one of 200 already
                // there under its name, 300 remain.
                const auto there = file_entry(join_path(join_path(root, game.id), file.name));
                if (there && there->regular && there->size == file.size) total -= file.size;
            }
    return total;
}

std::vector<ExportResult> GameExporter::export_folder(const std::vector<FoundGame> &games,
                                                      const std::string &destination, const Progress &progress) {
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
    // An unknown amount and 0 are treated alike: the check is skipped, and a full drive shows up
    // when writing fails.
    const uint64_t needed = bytes_to_write(games, root), free = room(root).value_or(0);  // some drives tell 0
    if (free > 0 && free < needed) {
        error = ShellMessages::no_space(destination, double(needed) / 1048576);
        return {};
    }

    std::vector<ExportResult> results;
    Json listed = Json::object();
    for (const FoundGame &game : exportable(games)) {
        // Stopping keeps the results so far, and the notes below are still written, so the
        // finished games are listed.
        if (cancel) break;
        results.push_back(export_game(game, root, listed, progress));
    }
    write_notes(root, std::move(listed));
    return results;
}

// The new files are all written aside before the first of them takes the place of an older one. The program comes last:
// until then the folder still holds the release that it held before.
ExportResult GameExporter::export_game(const FoundGame &game, const std::string &root, Json &listed,
                                       const Progress &progress) {
    // The folder for unfinished files lies beside the game's folder and not inside it, so listing
    // the game never finds them.
    const std::string folder = join_path(root, game.id), aside = folder + ".part";
    // Each failure clears the files written aside, then looks at the folder afresh to tell whether
    // a whole older copy is still there.
    const auto fail = [&](const Failure &failure) {
        remove_tree(aside);
        return not_exported(game, failure, !whole_game(*known, game.id, listed_in(folder)).is_null());
    };
    const ReleaseFiles earlier(folder);
    GameCopy copy = read_game_copy(game, *known, load);
    // The fault is read only after this step, which can add lists to the copy or find that the
    // older one must stay.
    copy.prepare_to_replace_in(folder);
    if (copy.fault) return fail(failure_of(copy));

    const auto not_finished = [&](const std::string &name) {
        return fail({text_format("cannot finish writing %s", shown_path(join_path(folder, name))),
                     "Check that the drive has free space, then export again."});
    };
    // Remains of an earlier run that was cut off are cleared before new files are written there.
    remove_tree(aside);
    std::vector<std::string> fresh;
    int done = 0;
    for (const auto &[name, bytes] : copy.files) {
        if (cancel) return fail({"the export was stopped", "Export it again."});
        std::string why;
        // A file that is missing or can't be read compares unequal, so it is written anew. Equal
        // files are left alone and counted as already there.
        if (earlier.read(name) != bytes) {
            if (!write(join_path(aside, name), bytes, &why))
                return fail({text_format("cannot write %s (%s)", shown_path(join_path(folder, name)), why),
                             "Choose a folder you can write to."});
            // The file is read back and compared, so a short or altered write is noticed while the
            // older files are still in place.
            if (read_file(join_path(aside, name), bytes.size()) != bytes) return not_finished(name);
            fresh.push_back(name);
        }
        if (progress) progress(game.id, ++done, int(copy.files.size()));
    }
    // Only the position of the program changes: {A, exe, B} becomes {A, B, exe}. If the program is
    // unchanged it isn't in `fresh`, and the order stays as it was.
    std::ranges::stable_partition(fresh, [&](const std::string &name) { return name != copy.release->exe; });
    // The result isn't looked at because a folder that couldn't be made lets the first move fail.
    make_folders(folder);
    for (const std::string &name : fresh)
        if (!move(join_path(aside, name), join_path(folder, name), nullptr)) return not_finished(name);
    remove_tree(aside);
    // Older lists under other names go only after the new ones are in place, so a failed move
    // doesn't cost the owner his list.
    for (const FileEntry &file : list_folder(folder))
        if (replaces_list(copy.files, file.name) && !remove_file(join_path(folder, file.name)))
            return not_finished(file.name);

    // Reached only by a complete game. For one that failed, write_notes judges what lies in the
    // folder.
    listed[game.id] = listed_game(*copy.release, copy.files);
    const int all = int(copy.files.size()), written = int(fresh.size());
    return {game.id,
            game.title,
            true,
            text_format("%s %s: %d files (%d copied, %d already there).%s", copy.release->title, copy.release->version,
                        all, written, all - written, copy.note),
            written,
            all - written};
}

// The manifest lists the games exported now, every other one that lies there whole, and those of the older manifest that
// are damaged or can't be read now.
void GameExporter::write_notes(const std::string &root, Json listed) {
    const std::string manifest = join_path(root, MANIFEST);
    std::string unread;
    // A missing manifest is an empty text and a new list begins. One that exists but can't be read
    // ends the method, since writing over it would lose the facts it holds.
    const auto text = missing(manifest) ? std::string() : read_text(manifest, 16u << 20, &unread);
    if (!text) {
        error = ShellMessages::say(text_format("The list of what is in the export, %s, can't be read now (%s), so it "
                                               "stays as it is",
                                               shown_path(manifest), unread),
                                   "Export again once it can be read.");
        return;
    }
    const Json older = listed_games(*text);
    for (const KnownGame &game : KNOWN_GAMES) {
        if (listed.contains(game.id)) continue;
        const std::string folder = join_path(root, game.id);
        const Json before = older.value(game.id, Json());
        // whole_game is tried first; otherwise the older entry is carried over unchanged unless
        // surely_gone finds that a listed file is missing. A game that is neither whole nor in the
        // older list is left out.
        if (Json whole = whole_game(*known, game.id, listed_in(folder), before); !whole.is_null())
            listed[game.id] = std::move(whole);
        else if (!surely_gone(before, folder))
            listed[game.id] = before;
    }

    // The manifest is written first, and the first failure ends the loop, so a read-me is not
    // written after a failed manifest.
    const std::pair<const char *, std::string> notes[] = {{MANIFEST, manifest_text(listed)}, {README, readme()}};
    for (const auto &[name, text] : notes) {
        std::string why;
        const std::string path = join_path(root, name);
        if (write(path, view_of(text), &why)) continue;
        error = ShellMessages::say(
            text_format("The list of what is in the export could not be written to %s (%s)", shown_path(path), why),
            "Check that the drive has free space, then export again.");
        return;
    }
}

std::vector<ExportResult> GameExporter::export_zip(const std::vector<FoundGame> &games, const std::string &archive,
                                                   const Progress &progress) {
    error.clear();
    std::string why;
    ArchiveContent content{*known};
    ZipWriter zip;
    // The order matters: the older archive is read into memory before the writer opens the same
    // path, and both happen before any game is read, so a hopeless destination is reported early.
    if (!can_export(games))
        error = ShellMessages::nothing_to_export();
    else if (!missing(archive) && !content.open(archive, &why))
        error = ShellMessages::say(
            text_format("The older %s can't be read now (%s), so it stays as it is", shown_path(archive), why),
            "Choose another folder.");
    else if (!zip.open(archive))
        error = ShellMessages::cannot_create(archive);
    if (!error.empty()) return {};

    std::vector<ExportResult> results;
    for (const FoundGame &game : exportable(games)) {
        // Unlike in export_folder, stopping drops all results, because nothing has been packed
        // yet.
        if (cancel) return {};
        results.push_back(content.put_game(game, read_game_copy(game, *known, load)));
    }
    // Games that were fine in memory are turned into failures, since none of them reached an
    // archive. Results that had already failed keep their own message.
    const auto not_written = [&](const std::string &what, const std::string &next) {
        error = ShellMessages::say(what, next);
        for (ExportResult &result : results)
            if (result.ok)
                result = {
                    result.id, result.title, false, result.title + ": the archive could not be written. " + next, 0, 0};
        return results;
    };
    if (content.listed.empty() && exists(archive))
        return not_written(text_format("No game could be read, so the older %s stays as it is", shown_path(archive)),
                           "Check the games' folders, then export again.");
    // This has to come before the check of `unread`: it replaces the manifest and the read-me, so
    // damaged older ones no longer count.
    content.put_notes();
    // Whatever is still unread would be lost from the new archive, so the older one stays. The
    // message names the first by path.
    if (!content.unread.empty()) {
        const auto &[path, reason] = *content.unread.begin();
        return not_written(text_format("%s in the older %s can't be read (%s), so the archive stays as it is", path,
                                       shown_path(archive), reason),
                           "Choose another folder.");
    }
    if (content.pack(zip, progress, &why)) return results;
    return not_written(text_format("%s could not be written (%s)", shown_path(archive), why),
                       "Check that the drive has free space, then export again.");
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
    // Every line, the last one included, ends in CR LF.
    std::string text;
    for (const char *line : lines) text += std::string(line) + "\r\n";
    return text;
}

CheckedExport GameExporter::check_export(const std::string &folder) {
    const std::string inside = join_path(folder, FOLDER);
    // Either the export's own folder or the one that contains it may be given. A manifest directly
    // in the given folder takes precedence.
    const std::string root =
        !exists(join_path(folder, MANIFEST)) && exists(join_path(inside, MANIFEST)) ? inside : folder;
    // A manifest that is missing or can't be read becomes an empty text, fails to parse, and is
    // reported as no export.
    const auto manifest = parse_json(read_text(join_path(root, MANIFEST)).value_or(""));
    if (!manifest || json_int(*manifest, "format") != FORMAT)
        return {false, text_format("This is not a Tovaglider export (no readable %s).", MANIFEST), {}};

    CheckedExport checked{true, "", {}};
    for (const Json &entry : manifest->value("games", Json::array())) {
        CheckedGame game{json_text(entry, "id"), json_text(entry, "title"), false, ""};
        // With a bad id the folder stays empty, and read_listed refuses the entry before it would
        // use that path.
        if (is_game_id(game.id)) game.folder = join_path(root, game.id);
        // Owner's lists are passed over, so a changed or deleted one doesn't make the game count
        // as damaged.
        game.ok = read_listed(entry, [&](const std::string &name, uint64_t size) {
                      return read_file(join_path(game.folder, name), size);
                  }).has_value();
        checked.ok = checked.ok && game.ok;
        checked.games.push_back(game);
    }
    return checked;
}
