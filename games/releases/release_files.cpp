// Reading a release's files wherever they lie, and telling them by size and digest where their names differ.
#include "games/releases/release_files.h"

#include <algorithm>
#include <mutex>
#include <set>

#include "base/digest.h"
#include "base/text.h"
#include "games/releases/owners_list.h"

static constexpr uint64_t MOST_BYTES = 64u << 20;  // no file of these games comes near
static constexpr int MOST_OF_ONE_SIZE = 16;        // files in one folder that are digested to tell them apart

// An archive stays open as long as someone reads from it.
struct ReleaseFiles::Archive {
    // Copies of a ReleaseFiles share one Archive, and so one reader; read() holds this while it
    // uses the reader.
    std::mutex mutex;
    ZipReader zip;
    std::map<std::string, size_t> entries;
};

// The names are laid down in three layers, and the order matters: the listing of the folder or
// archive, then the matched names of the found game, which replace listed ones, then the maker's
// files, which read() prefers to both.
ReleaseFiles::ReleaseFiles(const FoundGame &game) : place(game.folder) {
    if (game.archive.empty())
        list_folder_files(game.folder);
    else
        list_archive_files(game.archive, game.inner);
    // A renamed file becomes readable under its table name as well: with "LEVEL01.CK1" ->
    // "first.ck1", both LEVEL01.CK1 and FIRST.CK1 lead to the same file. A match that has since
    // vanished leaves the listing's entry as it was.
    for (const auto &[name, there] : game.files) {
        const std::string path = join_path(game.folder, there);
        if (archive ? archive->entries.count(there) > 0 : exists(path)) stored[name] = archive ? there : path;
    }
    for (const auto &[name, bytes] : game.maker_files) put(name, bytes);
}

ReleaseFiles::ReleaseFiles(const std::string &folder) : place(folder) { list_folder_files(folder); }

ReleaseFiles::ReleaseFiles(const std::map<std::string, Bytes> &files) : place("memory") {
    for (const auto &[name, bytes] : files) put(name, bytes);
}

void ReleaseFiles::list_folder_files(const std::string &folder) {
    // Where names differ only in case, emplace keeps the first one listed.
    for (const ListedFile &file : listed_files(list_folder(folder)))
        stored.emplace(file.upper, join_path(folder, file.name));
}

void ReleaseFiles::list_archive_files(const std::string &path, const std::string &inner) {
    archive = std::make_shared<Archive>();
    // After a failed open the archive stays set but nothing is listed, so read() answers "no such
    // file" instead of trying the disk.
    if (!archive->zip.open(path)) return;
    const auto &entries = archive->zip.entries();
    for (size_t i = 0; i < entries.size(); ++i) archive->entries.emplace(entries[i].name, i);
    for (const auto &[folder, files] : listed_files(archive->zip))
        if (folder == inner)
            for (const ListedFile &file : files) stored.emplace(file.upper, file.entry);
}

std::optional<Bytes> ReleaseFiles::read(const std::string &name, std::string *error) const {
    const std::string upper = upper_case(name);
    if (const auto found = in_place.find(upper); found != in_place.end()) return found->second;
    const auto found = stored.find(upper);
    if (found == stored.end()) return fail(error, "no such file"), std::nullopt;
    if (!archive) return read_file(found->second, MOST_BYTES, error);

    // The lookups above touch only this object's own maps; the lock is needed from here on, where
    // the shared reader comes in.
    const std::lock_guard hold(archive->mutex);
    const auto entry = archive->entries.find(found->second);
    if (entry != archive->entries.end()) return archive->zip.read(entry->second, MOST_BYTES, error);
    return fail(error, "no longer in the archive"), std::nullopt;
}

bool ReleaseFiles::has(const std::string &name) const {
    const std::string upper = upper_case(name);
    return in_place.count(upper) || stored.count(upper);
}

std::vector<std::string> ReleaseFiles::names() const {
    std::set<std::string> all;
    for (const auto &file : stored) all.insert(file.first);
    for (const auto &file : in_place) all.insert(file.first);
    return {all.begin(), all.end()};
}

void ReleaseFiles::put(const std::string &name, Bytes bytes) { in_place[upper_case(name)] = std::move(bytes); }

// Later reads find the copies in in_place and no longer need the drive. What was put there before
// is read back from there and so survives; a file that can't be read is passed over and stays with
// its stored path.
void ReleaseFiles::keep(const KnownRelease &release) {
    for (const ReleaseFile &file : release.files)
        if (auto bytes = read(file.name)) put(file.name, std::move(*bytes));
}

std::vector<ListedFile> listed_files(const std::vector<FileEntry> &folder) {
    std::vector<ListedFile> files;
    for (const FileEntry &entry : folder)
        if (entry.regular) files.push_back({entry.name, entry.name, entry.size});
    return files;
}

std::vector<std::pair<std::string, std::vector<ListedFile>>> listed_files(const ZipReader &zip) {
    std::vector<std::pair<std::string, std::vector<ListedFile>>> folders;
    // Folder -> its index in folders. An index stays right when the vector grows, and the vector
    // keeps the order of first appearance.
    std::map<std::string, size_t> known;
    std::set<std::string> seen;  // of two entries with one name the first counts
    for (const ZipEntry &entry : zip.entries()) {
        const std::string path = entry.path(), folder = parent_folder(path);
        // Each part of the path must be a plain name. The path is noted as seen last, so an entry
        // refused for another reason doesn't shut out a later one of the same path.
        if (entry.folder || !std::ranges::all_of(split(path, '/'), plain_name) || !seen.insert(path).second) continue;
        const auto [at, is_new] = known.emplace(folder, folders.size());
        if (is_new) folders.push_back({folder, {}});
        folders[at->second].second.push_back({file_name(path), entry.name, entry.size});
    }
    return folders;
}

const ListedFile *ListedFiles::find(const std::string &upper_name) const {
    for (const ListedFile &file : list)
        if (file.upper == upper_name) return &file;
    return nullptr;
}

// Digests are kept by the file's address, so the file must be an element of list, which is const
// and never moves. A failed read is remembered as "" and not tried again.
const std::string &ListedFiles::sha256_of(const ListedFile &file) {
    const auto [at, is_new] = digests.emplace(&file, "");
    if (is_new)
        if (const auto bytes = read(file)) at->second = sha256(*bytes);
    return at->second;
}

namespace {

const ListedFile *find_program(const ReleaseFile &program, ListedFiles &listed) {
    std::vector<const ListedFile *> candidates;
    for (const ListedFile &file : listed.list)
        if (file.size == program.size) candidates.push_back(&file);
    // Files with the program's own name come first, so the usual case costs one digest, and the
    // cut to MOST_OF_ONE_SIZE drops others before them.
    std::stable_partition(candidates.begin(), candidates.end(),
                          [&](auto *file) { return file->upper == program.name; });
    if (candidates.size() > MOST_OF_ONE_SIZE) candidates.resize(MOST_OF_ONE_SIZE);
    for (const ListedFile *file : candidates)
        if (listed.sha256_of(*file) == program.sha256) return file;
    return nullptr;
}

const ListedFile *find_by_name(const ReleaseFile &wanted, ListedFiles &listed) {
    // The digest comes last in the condition, so a file is read only when size and name already
    // fit.
    for (const ListedFile &file : listed.list)
        if (file.size == wanted.size && file.upper == wanted.name &&
            (wanted.sha256.empty() || listed.sha256_of(file) == wanted.sha256))
            return &file;
    return nullptr;
}

// A name without a point is returned whole, as rfind then gives npos.
std::string stem_of(const std::string &name) { return name.substr(0, name.rfind('.')); }

// The unclaimed file of that size. Of several, the one whose name or extension is the known one; several of those will do
// when they are copies of each other.
const ListedFile *find_by_size(const ReleaseFile &wanted, ListedFiles &listed,
                               const std::set<const ListedFile *> &claimed, bool any_extension) {
    std::vector<const ListedFile *> best;
    // Without the program beside it, a file of the right size must also share the stem or the
    // extension; 0 lets any name through.
    int best_likeness = any_extension ? 0 : 1;
    for (const ListedFile &file : listed.list) {
        if (file.size != wanted.size || claimed.count(&file)) continue;
        // A known digest decides alone, whatever the file is called.
        if (!wanted.sha256.empty()) {
            if (listed.sha256_of(file) == wanted.sha256) return &file;
            continue;
        }
        // The stem outweighs the extension. For LEVEL01.CK1, LEVEL01.BAK scores 2, OTHER.CK1
        // scores 1 and OTHER.BAK 0, so the first wins and clears the rest from best.
        const int likeness =
            2 * (stem_of(file.upper) == stem_of(wanted.name)) + (extension_of(file.upper) == extension_of(wanted.name));
        if (likeness < best_likeness) continue;
        if (likeness > best_likeness) best.clear();
        best_likeness = likeness;
        best.push_back(&file);
    }
    if (best.empty() || best.size() > MOST_OF_ONE_SIZE) return nullptr;
    const auto same = [&](const ListedFile *file) { return listed.sha256_of(*file) == listed.sha256_of(*best[0]); };
    // A single candidate is taken without being read. Several that differ give none, so the file
    // is reported as lacking rather than guessed.
    return best.size() == 1 || std::ranges::all_of(best, same) ? best[0] : nullptr;
}

}  // namespace

std::vector<ListedFile> worth_reading(const KnownReleases &known, const std::vector<ListedFile> &folder) {
    std::set<uint64_t> sizes;
    for (const KnownRelease &release : known.releases) {
        // Relies on each release listing its exe among its files, since the result is used
        // unchecked.
        const uint64_t program = release.file(release.exe)->size;
        if (std::ranges::any_of(folder, [&](const ListedFile &file) { return file.size == program; }))
            for (const ReleaseFile &file : release.files) sizes.insert(file.size);
    }
    std::vector<ListedFile> worth;
    // An owner's list has no known size, so it counts only where some release's program seems to
    // be present.
    for (const ListedFile &file : folder)
        if (sizes.count(file.size) || known.may_belong(file.name, file.size) ||
            (!sizes.empty() && is_owners_list(file.name)))
            worth.push_back(file);
    return worth;
}

ReleaseMatch match_release(const KnownRelease &release, ListedFiles &listed) {
    ReleaseMatch match;
    std::set<const ListedFile *> claimed;
    // One listed file stands for at most one table name; a null or a file already claimed changes
    // nothing.
    const auto claim = [&](const ReleaseFile &wanted, const ListedFile *file) {
        if (file && claimed.insert(file).second) match.files[wanted.name] = file;
    };
    // Exact names are claimed for the whole release before any guess by size, or a guess could
    // take a file that belongs to a later name.
    for (const ReleaseFile &wanted : release.files)
        claim(wanted, wanted.name == release.exe ? find_program(wanted, listed) : find_by_name(wanted, listed));
    match.has_program = match.files.count(release.exe) > 0;
    // The program is never guessed by size: without its digest it stays lacking.
    for (const ReleaseFile &wanted : release.files)
        if (!match.files.count(wanted.name) && wanted.name != release.exe)
            claim(wanted, find_by_size(wanted, listed, claimed, match.has_program));
    for (const ReleaseFile &wanted : release.files)
        if (!match.files.count(wanted.name)) match.lacks.push_back({wanted.name, listed.find(wanted.name) != nullptr});
    return match;
}
