// The table of known releases, and releases added to it from a file.
#include "games/releases/known_releases.h"

#include <algorithm>
#include <array>
#include <mutex>

#include "base/files.h"
#include "base/json.h"
#include "base/text.h"

namespace {

// Sizes of the Zuvu 1-3 files; 0: that game has no such file. Their extension is CK and the game's digit.
const struct {
    const char *name;
    // By episode, from 0: size[0] is Zuvu 1's.
    uint32_t size[3];
} DORUVIDEZ_FILES[] = {
    {"EGAHEAD", {15568, 17488, 19216}},
    {"EGALATCH", {57065, 129856, 116800}},
    {"EGASPRIT", {17633, 35120, 43840}},
    {"ENDTEXT", {942, 0, 0}},
    {"FINALE", {8565, 12060, 18480}},
    {"HELPTEXT", {1859, 0, 0}},
    {"LEVEL01", {1368, 1248, 1830}},
    {"LEVEL02", {724, 2334, 2366}},
    {"LEVEL03", {3474, 2316, 2572}},
    {"LEVEL04", {1720, 3430, 5978}},
    {"LEVEL05", {810, 2618, 5252}},
    {"LEVEL06", {928, 2936, 1226}},
    {"LEVEL07", {5650, 2636, 3074}},
    {"LEVEL08", {3416, 3852, 7226}},
    {"LEVEL09", {1638, 3352, 9288}},
    {"LEVEL10", {2086, 4352, 2736}},
    {"LEVEL11", {1636, 2792, 1624}},
    {"LEVEL12", {2178, 3882, 3048}},
    {"LEVEL13", {9908, 2504, 6172}},
    {"LEVEL14", {7024, 2182, 3130}},
    {"LEVEL15", {2234, 3620, 11018}},
    {"LEVEL16", {5818, 4318, 944}},
    {"LEVEL80", {5638, 5460, 6054}},
    {"LEVEL81", {758, 742, 320}},
    {"LEVEL90", {1262, 1334, 1424}},
    {"PREVIEW2", {27886, 0, 0}},
    {"PREVIEW3", {25429, 0, 0}},
    {"PREVIEWS", {2160, 0, 0}},
    {"SOUNDS", {8898, 0, 0}},
    {"STORYTXT", {3504, 0, 0}},
};

const char *DORUVIDEZ_TITLES[] = {"Zizevidur Azer 1: Castaway on the Red World",
                                  "Zizevidur Azer 2: The Last Eight Cities", "Zizevidur Azer 3: Zuvu Must Fall!"};
// In the order of the episodes, like the titles. These are the only files of Zuvu 1-3 whose digest
// is known.
const struct {
    uint32_t size;
    const char *sha256;
} DORUVIDEZ_PROGRAMS[] = {
    {51190, "8b3f829f7eeab18a7fbf9d539967e9ae9c856258aa78efc0531fa922df71c4a2"},
    {58335, "01a05a1584c4245dbf14b4de74bcc10205d4b0944b891ad9b24d01a33f93b966"},
    {61599, "ce240fee9e23e0c359492ce3d247a29cd2309b1b9822d0267e587df5838c9047"},
};

// `episode` must be 1 to 3, since it indexes the tables unchecked. For 2 the list begins with
// EGAHEAD.CK2 of 17,488 bytes and has no ENDTEXT, whose size there is 0. Data files get an empty
// digest, which means that only name and size can be compared.
KnownRelease doruvidez_release(int episode) {
    const std::string digit = std::to_string(episode);
    KnownRelease release{
        "zuvu" + digit, DORUVIDEZ_TITLES[episode - 1], "v1.31 EGA (Steam)", "ZUVU" + digit + ".EXE", {}};
    for (const auto &file : DORUVIDEZ_FILES)
        if (file.size[episode - 1] > 0)
            release.files.push_back({std::string(file.name) + ".CK" + digit, file.size[episode - 1], ""});
    const auto &program = DORUVIDEZ_PROGRAMS[episode - 1];
    release.files.push_back({release.exe, program.size, program.sha256});
    return release;
}

const KnownRelease OTHER_RELEASES[] = {
    {"zuvu4",
     "Zizevidur Azer 4: Riddle of the Seers",
     "v1.4 EGA (Steam)",
     "ZUVU4E.EXE",
     {{"AUDIO.CK4", 33325, ""},
      {"EGAGRAPH.CK4", 520581, ""},
      {"GAMEMAPS.CK4", 99040, ""},
      {"ZUVU4E.EXE", 105108, "bdbb46746e02c0dddcba9b24fa464c26cc7e3514a3b3931267c8c17b9fb9c405"}}},
    {"zuvu5",
     "Zizevidur Azer 5: The Doomsday Station",
     "v1.4 EGA (Steam)",
     "ZUVU5E.EXE",
     {{"AUDIO.CK5", 101990, ""},
      {"EGAGRAPH.CK5", 573664, ""},
      {"GAMEMAPS.CK5", 73721, ""},
      {"ZUVU5E.EXE", 106417, "77f687268be09763d139a1226a0f4eec191e62181299ff466d54fc232670cf57"}}},
    {"zuvu6",
     "Zizevidur Azer 6: The Stolen Sitter!",
     "v1.0 EGA",
     "ZUVU6C.EXE",
     {{"AUDIO.CK6", 56265, ""},
      {"EGAGRAPH.CK6", 457309, ""},
      {"GAMEMAPS.CK6", 95421, ""},
      {"ZUVU6C.EXE", 104938, "050dadf0c1902fcf9c7288e2a704057bd5ec2159388d3900a0f13ab326b134a3"}}},
    {"vadadir",
     "Dere Zavazo",
     "v1.00 EGA (registered)",
     "VADADIR.EXE",
     {{"AUDIO.KDR", 3498, ""},
      {"EGAGRAPH.KDR", 213045, ""},
      {"GAMEMAPS.KDR", 63497, ""},
      {"VADADIR.EXE", 77694, "36a22dbd3119c0b4cdff7adaf50a8abc3b11c21f7bc0d4d7c0d5dbf7b347e3ae"}}},
    {"vadadir",
     "Dere Zavazo",
     "v1.93 EGA",
     "VADADIR.EXE",
     {{"VADADIR.AUD", 3498, ""},
      {"VADADIR.CMP", 14620, ""},
      {"VADADIR.EGA", 213045, ""},
      {"VADADIR.EXE", 80715, "e4d39895561aa6854a52fdfe90ac2d9de47ca296deee7f2900918db34605780d"},
      {"VADADIR.MAP", 65674, ""}}},
};

// Each row has the game's id, the label, the file that gives the release away, its size and its
// CRC-32. That file needn't be the program: the last row goes by VADADIR.EGA, whose 213,221 bytes
// set it apart from the 213,045 of the releases that are read.
const RefusedRelease REFUSED[] = {
    {"vadadir", "Dere Zavazo CGA v1.00", "VADADIR.EXE", 75015, 0xB6FF595A},
    {"vadadir", "Dere Zavazo CGA v1.05", "VADADIR.EXE", 78253, 0x5AF7CE2B},
    {"vadadir", "Dere Zavazo EGA v1.13 (shareware)", "VADADIR.EXE", 81619, 0x9DCE0A39},
    {"vadadir", "Dere Zavazo EGA v1.20", "VADADIR.EXE", 81519, 0xF36F0EDF},
    {"vadadir", "Dere Zavazo 2015 (Steam)", "VADADIR.EGA", 213221, 0xEE1024B9},
};

// Built-in releases and those from a file both pass through here, so the order of a release's
// files doesn't depend on where it came from or how its list was written.
void sort_files(KnownRelease &release) {
    std::sort(release.files.begin(), release.files.end(), [](const auto &a, const auto &b) { return a.name < b.name; });
}

KnownReleases make_built_in() {
    KnownReleases table;
    for (int episode = 1; episode <= 3; ++episode) table.releases.push_back(doruvidez_release(episode));
    table.releases.insert(table.releases.end(), std::begin(OTHER_RELEASES), std::end(OTHER_RELEASES));
    table.refused.assign(std::begin(REFUSED), std::end(REFUSED));
    for (KnownRelease &release : table.releases) sort_files(release);
    return table;
}

// What keeps an entry of a release file from being used; "" for a good one.
std::string read_release(const Json &entry, KnownRelease &release) {
    // The row is filled before anything is checked, because add_json puts release.id before the
    // reason when the entry is refused. Names become upper case here, as KnownRelease::file
    // compares them exactly.
    release = {json_text(entry, "id"),
               json_text(entry, "title"),
               json_text(entry, "version"),
               upper_case(json_text(entry, "exe")),
               {}};
    if (!is_game_id(release.id)) return "unknown game id";
    if (release.title.empty() || release.version.empty()) return "a release needs a title and a version";
    if (!entry.contains("files") || !entry["files"].is_object()) return "a release needs its files";
    for (const auto &[name, facts] : entry["files"].items()) {
        const bool sized = facts.is_array() && !facts.empty() && facts[0].is_number_unsigned();
        if (!plain_name(name) || !sized) return "a file needs a plain name and [size, digest]";
        // The digest may be left out: [120] alone gives a file of 120 bytes with an empty digest.
        // One that is there is put in lower case, like those of the built-in table.
        const std::string digest = facts.size() > 1 && facts[1].is_string() ? facts[1].get<std::string>() : "";
        release.files.push_back({upper_case(name), facts[0].get<uint64_t>(), lower_case(digest)});
    }
    sort_files(release);
    const Json embedded = entry.value("embedded", Json::object());
    for (const auto &[name, facts] : embedded.items()) {
        std::array<uint32_t, 3> numbers{};
        for (size_t i = 0; i < numbers.size(); ++i) {
            // The shape is tested before facts[i] is touched, so a list that is too short, or no
            // list at all, ends here with a message. An entry without "embedded" has no tables to
            // check and never comes this far.
            if (!facts.is_array() || facts.size() != numbers.size() || !facts[i].is_number_unsigned())
                return "an embedded table needs [place, length, CRC-32]";
            numbers[i] = facts[i].get<uint32_t>();
        }
        release.embedded.push_back({name, numbers[0], numbers[1], numbers[2]});
    }
    // The program is told by its digest whatever it is called, so it can't do without one as the
    // data files can. This look-up works only because both the program's name and the list are in
    // upper case by now.
    const ReleaseFile *exe = release.file(release.exe);
    return exe && !exe->sha256.empty() ? "" : "the program must be among the files, with its digest";
}

std::string read_refused(const Json &entry, RefusedRelease &row) {
    // Filled first for the same reason as in read_release: the message about a bad row begins with
    // its id.
    row = {json_text(entry, "id"), json_text(entry, "label"), upper_case(json_text(entry, "file")),
           uint64_t(json_int(entry, "size")), uint32_t(json_int(entry, "crc32"))};
    if (!is_game_id(row.id)) return "unknown game id";
    return plain_name(row.file) && !row.label.empty() ? "" : "a refused release needs a label and a plain file name";
}

// Guards the pointer below, not the table behind it: a table in use is const, so those who hold it
// read it without the lock.
std::mutex in_use_mutex;
std::shared_ptr<const KnownReleases> table_in_use;  // none: the built-in one

}  // namespace

// `name` must be in upper case, as the table has it. The result points into `files` and is good
// only until that list changes; null means that the release has no such file.
const ReleaseFile *KnownRelease::file(std::string_view name) const {
    for (const ReleaseFile &file : files)
        if (file.name == name) return &file;
    return nullptr;
}

// Counts the program too: for the built-in Zuvu 4 it is 33,325 + 520,581 + 99,040 + 105,108 =
// 758,054.
uint64_t KnownRelease::total_bytes() const {
    uint64_t total = 0;
    for (const ReleaseFile &file : files) total += file.size;
    return total;
}

// The first release of that id decides, so where a game has several, the earliest row names it. An
// id without a release comes back unchanged, which leaves a message something to show.
std::string KnownReleases::title(const std::string &id) const {
    for (const KnownRelease &release : releases)
        if (release.id == id) return release.title;
    return id;
}

// The id alone isn't enough: "vadadir" has two built-in rows, which differ in version. The result
// points into `releases`, so adding a release may leave it dangling.
const KnownRelease *KnownReleases::find(const std::string &id, const std::string &version) const {
    for (const KnownRelease &release : releases)
        if (release.id == id && release.version == version) return &release;
    return nullptr;
}

std::string KnownReleases::looks_for(const std::string &id) const {
    std::vector<std::string> parts;
    for (const KnownRelease &release : releases)
        if (release.id == id) parts.push_back(release.exe + " " + release.version);
    return join(parts, " or ");
}

// Goes by extension and size alone, so that a renamed file still counts: "end.ck1" of 942 bytes
// passes because of ENDTEXT.CK1. It needs no look at the contents, but a yes proves nothing yet.
// Files of refused releases count as well, or they could never be recognised and named.
bool KnownReleases::may_belong(std::string_view name, uint64_t size) const {
    const std::string extension = extension_of(name);
    const auto fits = [&](const std::string &file, uint64_t bytes) {
        return bytes == size && extension_of(file) == extension;
    };
    for (const KnownRelease &release : releases)
        for (const ReleaseFile &file : release.files)
            if (fits(file.name, file.size)) return true;
    return std::any_of(refused.begin(), refused.end(), [&](const auto &row) { return fits(row.file, row.size); });
}

bool KnownReleases::add_json(std::string_view text, std::string *error) {
    const auto json = parse_json(text, error);
    if (!json) return false;
    if (!json->is_object()) return fail(error, "not a table of releases");

    // Everything is gathered in a table of its own and moved over this one at the very end, so an
    // error halfway through leaves this one as it was. With "replace" it starts empty and the
    // present rows are dropped; otherwise it starts as a copy of them.
    KnownReleases table;
    if (!json_bool(*json, "replace")) table = *this;
    for (const Json &entry : json->value("releases", Json::array())) {
        KnownRelease release;
        if (const std::string wrong = read_release(entry, release); !wrong.empty())
            return fail(error, release.id + ": " + wrong);
        // An entry with the id and version of an existing row takes its place, so a file can
        // correct a release; any other is added behind. The cast is allowed because `table` is a
        // local object that isn't const; only find() hands it out as such. The pointer isn't kept,
        // as a later push_back could move the rows.
        if (auto *same = const_cast<KnownRelease *>(table.find(release.id, release.version)))
            *same = release;
        else
            table.releases.push_back(release);
    }
    for (const Json &entry : json->value("refused", Json::array())) {
        RefusedRelease row;
        if (const std::string wrong = read_refused(entry, row); !wrong.empty())
            return fail(error, row.id + ": " + wrong);
        // Refused rows are only added: unlike releases, they aren't compared with those already
        // there.
        table.refused.push_back(row);
    }
    *this = std::move(table);
    return true;
}

// Made at the first call and kept until the program ends, so the reference may be held. The
// language sees to it that several threads calling at once get one finished table.
const KnownReleases &KnownReleases::built_in() {
    static const KnownReleases table = make_built_in();
    return table;
}

// Whoever asks gets a share of the table, so it stays alive for them even if use() sets another
// meanwhile. They go on with the old one until they ask again. The copy of the built-in table is
// made under the lock, so that two threads don't each make one.
std::shared_ptr<const KnownReleases> KnownReleases::in_use() {
    const std::lock_guard hold(in_use_mutex);
    if (!table_in_use) table_in_use = std::make_shared<const KnownReleases>(built_in());
    return table_in_use;
}

// An empty pointer brings back the built-in table at the next in_use().
void KnownReleases::use(std::shared_ptr<const KnownReleases> table) {
    const std::lock_guard hold(in_use_mutex);
    table_in_use = std::move(table);
}

bool KnownReleases::use_file(const std::string &path, std::string *error) {
    const auto text = read_text(path, 16u << 20, error);
    // Starts from the built-in table and not from the one in use, so a second file replaces what
    // the first one added instead of joining it. The table in use changes only after the whole
    // text was accepted.
    auto table = std::make_shared<KnownReleases>(built_in());
    if (!text || !table->add_json(*text, error)) return false;
    use(std::move(table));
    return true;
}

// Without the point, and in upper case so that two results can be compared directly: "level01.ck1"
// gives "CK1". Only the last point counts, and a name without one gives "".
std::string extension_of(std::string_view name) {
    const size_t point = name.rfind('.');
    return point == std::string_view::npos ? "" : upper_case(name.substr(point + 1));
}

// An unknown id gives needs with nothing but their defaults. For a known one, family, episode and
// extension come from the game's row, the program data from its family's, and saved games go by
// the id unless the version calls for a folder of its own: "v1.93 EGA" does, as the number is
// looked for anywhere in the text.
ReleaseNeeds release_needs(const std::string &id, const std::string &version) {
    const KnownGame *game = known_game(id);
    if (!game) return {};
    ReleaseNeeds needs{game->family, game->episode, game->extension, known_family(game->family).program_data, id};
    // Neither of Dere Zavazo's two versions reads the other's saved games.
    if (game->family == GameFamily::DREAMS && version.find("1.93") != std::string::npos)
        needs.save_folder = "vadadir193";
    return needs;
}
