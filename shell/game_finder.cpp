// Judging folders and archives, and walking through them.
#include "shell/game_finder.h"

#include <algorithm>
#include <set>

#include "base/digest.h"
#include "base/text.h"

namespace {

// A game that an import is writing or putting away is no copy of its own.
bool half_written(const std::string &folder) {
    // Splits at the last point: "zuvu4.new" gives the game id "zuvu4" and the ending ".new", so
    // the scan passes it over, while "backup.new" is searched like other folders. The endings must
    // stay those that GameImporter::install and put_in_place give their folders.
    const size_t point = folder.rfind('.');
    if (point == std::string::npos || !is_game_id(folder.substr(0, point))) return false;
    return folder.substr(point) == ".new" || folder.substr(point) == ".old";
}

// What names alone say of a folder that holds no whole release.
struct Look {
    bool like_the_game = false;
    bool cga = false;
};

// Goes by upper-case names alone and reads no contents. For zuvu4, ZUVU4E.EXE counts as like the
// game, and ZUVU4C.EXE counts as that and as CGA. For vadadir a name that begins with VADADIR is
// enough, whatever its extension. Whatever sets cga here sets like_the_game too.
Look look_of(const std::vector<ListedFile> &files, const std::string &id) {
    const std::string extension = "." + release_needs(id, "").extension, program = upper_case(id);
    const bool dreams = id == "vadadir", has_cga_program = id == "zuvu4" || id == "zuvu5";
    Look look;
    for (const ListedFile &file : files) {
        const std::string &name = file.upper;
        look.like_the_game |= name.ends_with(extension);
        look.like_the_game |= name.starts_with(program) && (dreams || name.ends_with(".EXE"));
        look.like_the_game |= dreams && name == "LAST.SHL";
        look.cga |= name == "CGAGRAPH" + extension || (dreams && name == "VADADIR.CGA");
        look.cga |= has_cga_program && name == program + "C.EXE";
    }
    return look;
}

// Size and extension are compared first, so that only files that pass both are read for their
// checksum. The result points into listed.list and is of use only as long as that list stands;
// null means that no file matched or could be read.
const ListedFile *find_refused(const RefusedRelease &row, const ListedFiles &listed) {
    for (const ListedFile &file : listed.list) {
        if (file.size != row.size || extension_of(file.upper) != extension_of(row.file)) continue;
        const auto bytes = listed.read(file);
        if (bytes && crc32_of(*bytes) == row.crc32) return &file;
    }
    return nullptr;
}

// Takes the notes by value, because it cuts them down to the first four to keep the message short.
std::string what_is_wrong(const std::string &title, const std::string &id, bool cga, std::vector<std::string> notes) {
    notes.resize(std::min<size_t>(notes.size(), 4));
    return text_format("%s: %s (%s). %s", title, cga ? "the CGA release" : "a release this program does not know",
                       join(notes, ", "), remedy(id));
}

}  // namespace

// Goes from the surest verdict to the vaguest: whole known releases, then refused ones, then mere
// likeness. A game claimed by an earlier pass is left out of the later ones, so the order of the
// three loops matters.
void GameFinder::judge(const FoundGame &place, ListedFiles &listed, std::vector<FoundGame> &found) const {
    std::set<std::string> claimed;
    // Starts from a copy of place, so that the folder or archive is already filled in, and claims
    // the id. The reference points into found and holds only until the next game is added.
    const auto add = [&](FoundGame::Status status, const std::string &id) -> FoundGame & {
        claimed.insert(id);
        FoundGame &game = found.emplace_back(place);
        game.status = status;
        game.id = id;
        game.title = known->title(id);
        return game;
    };

    std::map<std::string, ReleaseMatch> closest;  // by game: the release whose program is there, else the first
    for (const KnownRelease &release : known->releases) {
        const ReleaseMatch match = match_release(release, listed);
        const auto [kept, is_new] = closest.emplace(release.id, match);
        // A release whose program is there replaces one without it, but never one that has it too.
        // With matches in the order no program, program, program, the second is kept and its notes
        // go into the message.
        if (!is_new && match.has_program && !kept->second.has_program) kept->second = match;
        // Claimed ids are not skipped in this pass, so two whole releases of one game in the same
        // folder are both reported.
        if (!match.whole()) continue;
        FoundGame &game = add(FoundGame::OK, release.id);
        game.title = release.title;
        game.version = release.version;
        game.message = text_format("%s %s", release.title, release.version);
        game.exe = match.files.at(release.exe)->name;
        // Maps the release's own file names to the entries as they are called in this folder or
        // archive.
        for (const auto &[name, file] : match.files) game.files[name] = file->entry;
    }

    for (const RefusedRelease &row : known->refused) {
        // The claim is tested first, which spares reading files for a game that is already
        // settled.
        const ListedFile *file = claimed.count(row.id) ? nullptr : find_refused(row, listed);
        if (!file) continue;
        FoundGame &game = add(FoundGame::UNSUPPORTED, row.id);
        game.version = row.label;
        game.message = text_format("%s: not supported. %s", row.label, remedy(row.id));
        game.exe = file->name;
    }

    for (const KnownRelease &release : known->releases) {
        if (claimed.count(release.id)) continue;
        // The first loop put an entry in for every known release's id, so at() finds one here.
        // Adding a game claims its id, so several releases of one game still give a single
        // unrecognised result.
        const ReleaseMatch &match = closest.at(release.id);
        const Look look = look_of(listed.list, release.id);
        if (!look.like_the_game && !match.has_program) continue;
        FoundGame &game = add(FoundGame::UNRECOGNISED, release.id);
        // CGA files count against the copy only where the known program is absent; next to that
        // program they are no sign of a CGA release.
        game.message = what_is_wrong(game.title, release.id, look.cga && !match.has_program, match.notes);
    }
}

std::vector<FoundGame> GameFinder::identify(const std::string &folder) const {
    std::vector<FoundGame> found;
    look_in(folder, list_folder(folder), CHOSEN, found);
    return found;
}

void GameFinder::look_in(const std::string &folder, const std::vector<FileEntry> &entries, Ground ground,
                         std::vector<FoundGame> &found) const {
    ListedFiles listed(listed_files(entries),
                       [&](const ListedFile &file) { return read_file(join_path(folder, file.entry), file.size); });
    const auto may_belong = [&](const ListedFile &file) { return known->may_belong(file.name, file.size); };
    // In a shop's folder, most of which may be other games, nothing is judged unless at least one
    // file fits a known one by name and size. A folder the player chose is judged regardless, so
    // that it can also yield an unrecognised copy.
    if (ground == SHOP && std::none_of(listed.list.begin(), listed.list.end(), may_belong)) return;
    FoundGame place;
    place.folder = folder;
    judge(place, listed, found);
}

// Judges each folder inside the archive as a place of its own. An archive that can't be opened
// gives an empty list, the same as one without games.
std::vector<FoundGame> GameFinder::identify_zip(const std::string &archive) const {
    std::vector<FoundGame> found;
    ZipReader zip;
    if (!zip.open(archive)) return found;
    std::map<std::string, size_t> numbers;  // the first of several entries with one name
    for (size_t i = 0; i < zip.entries().size(); ++i) numbers.emplace(zip.entries()[i].name, i);
    for (auto &[folder, files] : listed_files(zip)) {
        if (cancel) break;
        ListedFiles listed(std::move(files),
                           [&](const ListedFile &file) { return zip.read(numbers.at(file.entry), file.size); });
        FoundGame place;
        place.archive = archive;
        place.inner = folder;
        // The inner folder is part of this path, so scan_all, which compares games by id and
        // folder, keeps copies from two folders of one archive apart.
        place.folder = join_path(archive, folder);
        judge(place, listed, found);
    }
    return found;
}

std::vector<FoundGame> GameFinder::scan_folder(const std::string &folder, int depth) const {
    std::vector<FoundGame> found;
    scan(folder, depth, CHOSEN, found);
    return found;
}

// Looks at the folder itself, then its ZIP archives, then its subfolders. Depth counts the levels
// below: with 2, folder/a/b is still looked at and folder/a/b/c is not. At 0 the folder and its
// archives are still judged. Cancelling leaves what was found so far in the list.
void GameFinder::scan(const std::string &folder, int depth, Ground ground, std::vector<FoundGame> &found) const {
    if (cancel) return;
    const std::vector<FileEntry> entries = list_folder(folder);
    look_in(folder, entries, ground, found);
    for (const FileEntry &entry : entries) {
        if (cancel) return;
        // Archives are opened only on chosen ground; in a shop's folders they are passed over.
        if (ground == SHOP || !entry.regular || extension_of(entry.name) != "ZIP") continue;
        for (FoundGame &game : identify_zip(join_path(folder, entry.name))) found.push_back(std::move(game));
    }
    for (const FileEntry &entry : entries)
        if (depth > 0 && entry.folder && !half_written(entry.name))
            scan(join_path(folder, entry.name), depth - 1, ground, found);
}

// Several Steam folders may name the same library, so libraries are gathered without repeats
// before any is scanned. A library without a steamapps folder, in whatever case it is written,
// adds nothing.
std::vector<FoundGame> GameFinder::scan_steam() const {
    std::vector<std::string> libraries;
    for (const std::string &steam : steam_folders())
        for (const std::string &library : steam_libraries(steam))
            if (std::find(libraries.begin(), libraries.end(), library) == libraries.end()) libraries.push_back(library);

    std::vector<FoundGame> found;
    for (const std::string &library : libraries) {
        const std::string apps = find_any_case(library, "steamapps");
        const std::string common = join_path(join_path(library, apps), "common");
        for (const FileEntry &entry : apps.empty() ? std::vector<FileEntry>() : list_folder(common))
            if (entry.folder) scan(join_path(common, entry.name), 2, SHOP, found);
    }
    return found;
}

std::vector<FoundGame> GameFinder::scan_gog() const {
    std::vector<FoundGame> found;
    for (const GogGame &game : gog_games()) scan(game.path, 2, SHOP, found);
    return found;
}

std::vector<FoundGame> GameFinder::scan_all(const std::vector<std::string> &folders) const {
    std::vector<FoundGame> all = scan_steam();
    const auto add = [&](std::vector<FoundGame> more) { std::move(more.begin(), more.end(), std::back_inserter(all)); };
    add(scan_gog());
    for (const std::string &folder : folders) add(scan_folder(folder));

    std::set<std::string> seen;
    // Keeps the first game for each pair of id and folder, so Steam's results win over GOG's and
    // those over the given folders. Case is ignored: zuvu4 in "C:/Games" and again in "c:/games"
    // stays once.
    std::erase_if(all,
                  [&](const FoundGame &game) { return !seen.insert(game.id + "|" + lower_case(game.folder)).second; });
    return all;
}
