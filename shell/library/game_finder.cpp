// Judging folders and archives, and walking through them.
#include "shell/library/game_finder.h"

#include <algorithm>
#include <set>

#include "base/digest.h"
#include "base/text.h"
#include "games/releases/owners_list.h"

namespace {

// Turns the listing of a folder or ZIP into FoundGame entries by comparing it with the known
// releases. scan walks down from a start folder, hands each listing to look_in and, on chosen
// ground, each ZIP to identify_zip. Both pair the listing with a function that reads one file on
// demand and pass it to judge, which appends its verdicts. Results gather in the order they are
// met, while archives that could not be searched go to unread. The cancel flag is looked at
// between folders and archives, so a stopped scan still returns what it has.
constexpr uint64_t WORTH_FETCHING = 8 << 20;  // from a cloud: all seven games together are smaller

// A game that an import or export is writing or putting away is no copy of its own.
bool half_written(const std::string &folder) {
    // Both halves must fit: the part before the last dot has to be a game id, so a player's own
    // folder that merely ends in ".old" is still searched.
    const size_t point = folder.rfind('.');
    if (point == std::string::npos || !is_game_id(folder.substr(0, point))) return false;
    const std::string ending = folder.substr(point);
    return ending == ".new" || ending == ".old" || ending == ".part";
}

bool named_like_program(const std::string &upper_name, const std::string &id) {
    return upper_name.starts_with(upper_case(id)) && upper_name.ends_with(".EXE");
}

// One file of a known size is chance, and so are many where there are hundreds of files.
bool sized_like(const KnownRelease &release, const std::vector<ListedFile> &files) {
    constexpr size_t CROWD = 200;
    // Sets count a size once however many files share it, so a crowd of equally long files can't
    // pass for a release.
    std::set<uint64_t> known, there;
    for (const ReleaseFile &file : release.files) known.insert(file.size);
    for (const ListedFile &file : files)
        if (known.contains(file.size)) there.insert(file.size);
    // More than half of the distinct sizes must be there: of 10, six are enough (12 > 10) and five
    // are not (10 > 10 fails).
    return files.size() < CROWD && there.size() * 2 > known.size();
}

// What names and sizes alone say of a folder that holds no whole release.
struct Look {
    bool like_the_game = false;
    bool cga = false;
};

// Any single sign makes the folder look like the game, as the answer only chooses between an
// "unrecognised" entry and silence. The cga flag merely changes the wording of that entry.
Look look_of(const std::vector<ListedFile> &files, const KnownGame &game, const KnownReleases &known) {
    const std::string extension = std::string(".") + game.extension, program = upper_case(game.id);
    Look look;
    for (const KnownRelease &release : known.releases)
        look.like_the_game |= release.id == game.id && sized_like(release, files);
    for (const ListedFile &file : files) {
        const std::string &name = file.upper;
        if (is_owners_list(name)) continue;    // the examples lie in a folder of their own
        if (name.ends_with(".ZIP")) continue;  // what is in it is judged by itself
        look.like_the_game |= name.ends_with(extension) || name == game.other_file;
        look.like_the_game |= named_like_program(name, game.id) || (game.any_type && name.starts_with(program));
        look.cga |= name == "CGAGRAPH" + extension || name == game.cga_file;
    }
    return look;
}

// Sizes are compared first, so a file is read and summed only when its length already fits. One
// that can't be read counts as no match. The pointer leads into listed.list and lives no longer
// than that.
const ListedFile *find_refused(const RefusedRelease &row, const ListedFiles &listed) {
    for (const ListedFile &file : listed.list) {
        if (file.size != row.size) continue;
        const auto bytes = listed.read(file);
        if (bytes && crc32_of(*bytes) == row.crc32) return &file;
    }
    return nullptr;
}

// The first four: "LEVEL01.CK1 missing, LEVEL02.CK1 differs".
std::string list_lacks(const ReleaseMatch &match, const char *missing, const char *other) {
    std::vector<std::string> notes;
    for (const ReleaseMatch::Lack &lack : match.lacks)
        if (notes.size() < 4) notes.push_back(lack.name + (lack.there ? other : missing));
    return join(notes, ", ");
}

}  // namespace

std::string UnreadArchive::message() const { return text_format("%s can't be searched: %s", file_name(path), why); }

// Three passes go from the surest verdict to the weakest: whole releases, refused ones, then
// incomplete or unknown copies. A game claimed by one pass is left alone by the later ones, so a
// folder with a whole release gets no second, worse entry for the same game.
void GameFinder::judge(const FoundGame &place, ListedFiles &listed, std::vector<FoundGame> &found) const {
    std::set<std::string> claimed;
    // The reference points into found and is good only until the next add, which may move the
    // elements. Finish filling in one entry before adding another.
    const auto add = [&](FoundGame::Status status, const std::string &id) -> FoundGame & {
        claimed.insert(id);
        FoundGame &game = found.emplace_back(place);
        game.status = status;
        game.id = id;
        game.title = known->title(id);
        return game;
    };

    struct Closest {
        const KnownRelease *release;
        ReleaseMatch match;
    };
    std::map<std::string, Closest> closest;  // by game: the release whose program is there, else the first
    for (const KnownRelease &release : known->releases) {
        // Each release is matched even after its game was claimed, so a folder that holds two
        // whole releases yields two entries.
        const ReleaseMatch match = match_release(release, listed);
        const auto [kept, is_new] = closest.emplace(release.id, Closest{&release, match});
        // A later release takes over only if its program is there and the kept one's is not. With
        // programs of both present, the one that comes first in the known releases stays.
        if (!is_new && match.has_program && !kept->second.match.has_program) kept->second = {&release, match};
        if (!match.whole()) continue;
        FoundGame &game = add(FoundGame::OK, release.id);
        game.title = release.title;
        game.version = release.version;
        game.message = text_format("%s %s", release.title, release.version);
        game.exe = match.files.at(release.exe)->name;
        // Maps the release's own file names to the entries as listed, which may be spelt
        // differently; identify_zip uses these entries to look up its archive numbers.
        for (const auto &[name, file] : match.files) game.files[name] = file->entry;
    }

    for (const RefusedRelease &row : known->refused) {
        // The claim is checked for each row, so the first refused row that fits a game also
        // silences the later rows for that game.
        const ListedFile *file = claimed.count(row.id) ? nullptr : find_refused(row, listed);
        if (!file) continue;
        FoundGame &game = add(FoundGame::UNSUPPORTED, row.id);
        game.version = row.label;
        game.message = text_format("%s: not supported. %s", row.label, remedy(row.id));
        game.exe = file->name;
    }

    for (const KnownRelease &first : known->releases) {
        if (claimed.count(first.id)) continue;
        // at can't fail here: the first pass put an entry into closest for each release's game.
        const auto &[release, match] = closest.at(first.id);
        if (match.has_program) {
            FoundGame &game = add(FoundGame::INCOMPLETE, release->id);
            game.title = release->title;
            game.version = release->version;
            game.exe = match.files.at(release->exe)->name;
            game.message = "This copy is incomplete: " + list_lacks(match, " is missing", " is damaged") + ".";
        } else if (const Look look = look_of(listed.list, *known_game(first.id), *known); look.like_the_game) {
            FoundGame &game = add(FoundGame::UNRECOGNISED, first.id);
            game.message = text_format("%s: %s (%s). %s", game.title,
                                       look.cga ? "the CGA release" : "a release this program does not know",
                                       list_lacks(match, " missing", " differs"), remedy(first.id));
        }
    }
}

std::vector<FoundGame> GameFinder::identify(const std::string &folder) const {
    std::vector<FoundGame> found;
    look_in(folder, list_folder(folder), CHOSEN, found);
    return found;
}

void GameFinder::look_in(const std::string &folder, const std::vector<FileEntry> &entries, Ground ground,
                         std::vector<FoundGame> &found) const {
    // The reader keeps references to folder and is called only while judge runs, so both stay
    // within this call.
    ListedFiles listed(listed_files(entries),
                       [&](const ListedFile &file) { return read_file(join_path(folder, file.entry), file.size); });
    const auto like_a_game = [](const ListedFile &file) {
        return std::ranges::any_of(KNOWN_GAMES,
                                   [&](const KnownGame &game) { return named_like_program(file.upper, game.id); });
    };
    // A shop folder is dropped only when both signs are absent: no file worth reading and no
    // program with a game's name. Chosen folders always go on to judge.
    if (ground == SHOP && worth_reading(*known, listed.list).empty() && std::ranges::none_of(listed.list, like_a_game))
        return;
    FoundGame place;
    place.folder = folder;
    judge(place, listed, found);
}

std::vector<FoundGame> GameFinder::identify_zip(const std::string &archive) {
    std::vector<FoundGame> found;
    ZipReader zip;
    // An archive that won't open is noted in unread and gives no games, so callers must look there
    // to tell "nothing in it" from "not searched".
    if (std::string why; !zip.open(archive, &why)) {
        unread.push_back({archive, why});
        return found;
    }
    std::map<std::string, size_t> numbers;  // the first of several entries with one name
    for (size_t i = 0; i < zip.entries().size(); ++i) numbers.emplace(zip.entries()[i].name, i);
    for (auto &[folder, files] : listed_files(zip)) {
        if (cancel) break;
        const auto closed = [&](const std::string &entry) { return zip.entries()[numbers.at(entry)].closed; };
        // Set by the reader below when judge asks for a closed entry, and fresh for each folder,
        // so one folder's closed files don't colour the verdict on another.
        bool met_closed = false;
        ListedFiles listed(std::move(files), [&](const ListedFile &file) {
            met_closed |= closed(file.entry);
            return zip.read(numbers.at(file.entry), file.size);
        });
        FoundGame place;
        place.archive = archive;
        place.inner = folder;
        // The archive's path serves as a folder here, which gives each inner folder a place of its
        // own for drop_repeats to compare.
        place.folder = join_path(archive, folder);
        std::vector<FoundGame> here;
        judge(place, listed, here);
        for (FoundGame &game : here) {
            // Of a whole game only the program was read.
            const bool whole = game.status == FoundGame::OK;
            // A whole game is checked file by file. For the rest, a closed entry met while judging
            // may be why the copy was not recognised, so the unpacking advice replaces that
            // verdict; other statuses keep their message.
            if (whole ? std::ranges::any_of(game.files, [&](const auto &file) { return closed(file.second); })
                      : met_closed && game.status == FoundGame::UNRECOGNISED) {
                game.status = FoundGame::INCOMPLETE;
                game.message = "Tovaglider can't unpack this ZIP: unpack it into a folder.";
            }
            found.push_back(std::move(game));
        }
    }
    return found;
}

std::vector<FoundGame> GameFinder::scan_folder(const std::string &folder, int depth) {
    std::vector<FoundGame> found;
    scan(folder, depth, CHOSEN, found);
    return found;
}

// Depth counts the levels still to enter: with 2, folders two levels below the start are judged,
// and with 0 only this folder and its archives. Archives come before subfolders in the results.
void GameFinder::scan(const std::string &folder, int depth, Ground ground, std::vector<FoundGame> &found) {
    if (cancel) return;
    const std::vector<FileEntry> entries = list_folder(folder);
    look_in(folder, entries, ground, found);
    for (const FileEntry &entry : entries) {
        if (cancel) return;
        if (ground == SHOP || !entry.regular || extension_of(entry.name) != "ZIP") continue;
        const std::string archive = join_path(folder, entry.name);
        // The limit of 8,388,608 bytes holds only for files in a cloud; a local ZIP of any size is
        // opened.
        if (entry.in_cloud && entry.size > WORTH_FETCHING)
            unread.push_back({archive, "it is in a cloud, open it first"});
        else
            for (FoundGame &game : identify_zip(archive)) found.push_back(std::move(game));
    }
    for (const FileEntry &entry : entries)
        if (depth > 0 && entry.folder && !half_written(entry.name))
            scan(join_path(folder, entry.name), depth - 1, ground, found);
}

std::vector<FoundGame> GameFinder::scan_steam() {
    std::vector<std::string> libraries;
    // Several Steam folders can list the same library; keeping the first mention spares a second
    // walk through it.
    for (const std::string &steam : steam_folders())
        for (const std::string &library : steam_libraries(steam))
            if (std::find(libraries.begin(), libraries.end(), library) == libraries.end()) libraries.push_back(library);

    std::vector<FoundGame> found;
    for (const std::string &library : libraries) {
        // The folder's real spelling is needed on drives that tell upper from lower case. When it
        // is absent the name is empty and the library is passed over.
        const std::string apps = find_any_case(library, "steamapps");
        const std::string common = join_path(join_path(library, apps), "common");
        for (const FileEntry &entry : apps.empty() ? std::vector<FileEntry>() : list_folder(common))
            if (entry.folder) scan(join_path(common, entry.name), 2, SHOP, found);
    }
    return found;
}

std::vector<FoundGame> GameFinder::scan_gog() {
    std::vector<FoundGame> found;
    for (const GogGame &game : gog_games()) scan(game.path, 2, SHOP, found);
    return found;
}

void GameFinder::drop_repeats(std::vector<FoundGame> &games) {
    std::set<std::string> seen;
    // The first entry of a game in a folder stays, so earlier scans win. Version is not part of
    // the key, and folders that differ only in case count as one.
    std::erase_if(games,
                  [&](const FoundGame &game) { return !seen.insert(game.id + "|" + lower_case(game.folder)).second; });
}
