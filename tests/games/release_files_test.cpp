// The executable decides, names are a hint: copies on people's disks and in archives carry all kinds of names.
#include "games/releases/release_files.h"

#include <gmock/gmock.h>

#include "tests/support/tiny_releases.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// How a set of files is matched with the tiny Zuvu 1: the notes, and which file stands for what under another name.
struct Outcome {
    // What is lacking, then the files found under another name, by the name they stand for, and
    // last the files whose contents were asked for.
    std::vector<std::string> notes;
    std::map<std::string, std::string> renamed;
    std::vector<std::string> read;
};

// Lists the files by name and size only and hands out contents through a callback, so that the
// outcome also shows which files the matching had to open.
Outcome match(const FileSet &files) {
    std::vector<ListedFile> list;
    for (const auto &[name, bytes] : files) list.push_back({name, name, bytes.size()});
    Outcome outcome;
    ListedFiles listed(list, [&](const ListedFile &file) {
        outcome.read.push_back(file.name);
        return std::optional(files.at(file.name));
    });
    const ReleaseMatch found = match_release(TINY_ONE.known(), listed);
    // A file that is there with the wrong contents "differs", one that nothing stands for is
    // "missing".
    for (const auto &lack : found.lacks) outcome.notes.push_back(lack.name + (lack.there ? " differs" : " missing"));
    for (const auto &[name, file] : found.files)
        if (file->upper != name) outcome.renamed[name] = file->name;
    return outcome;
}

// Works on its own copy, adding the file or replacing the one of that name, so the calls can be
// nested and the shared release stays whole.
FileSet with(FileSet files, const std::string &name, Bytes bytes) {
    files[name] = std::move(bytes);
    return files;
}

// The name to change has to be there, since at() throws otherwise. The new name is filled before
// the old one is erased.
FileSet renamed(FileSet files, const std::string &from, const std::string &to) {
    files[to] = files.at(from);
    files.erase(from);
    return files;
}

}  // namespace

TEST(MatchRelease, TellsFilesWhateverTheirNames) {
    const FileSet whole = TINY_ONE.files;
    using Names = std::map<std::string, std::string>;
    // The program is found by its contents, even when a false one bears its name. With it, files
    // are found under foreign extensions too. Without it, only the right extension helps: a.ck1 is
    // taken for the sounds, but 1.dat isn't taken for the level. When two .ck1 files have the
    // level's size, neither is chosen and the level is missing, whereas of two equal copies the
    // first is taken.
    const struct {
        const char *what;
        FileSet files;
        std::vector<std::string> notes;
        Names renamed;
    } cases[] = {
        {"as sold", whole, {}, {}},
        {"lower case", renamed(whole, "LEVEL01.CK1", "level01.ck1"), {}, {}},
        {"another program name", renamed(whole, "ZUVU1.EXE", "start.exe"), {}, {{"ZUVU1.EXE", "start.exe"}}},
        {"a renamed level", renamed(whole, "LEVEL01.CK1", "first.ck1"), {}, {{"LEVEL01.CK1", "first.ck1"}}},
        {"a patched program beside the true one",
         with(renamed(whole, "ZUVU1.EXE", "ORIGINAL.EXE"), "ZUVU1.EXE", Bytes(40, 99)),
         {},
         {{"ZUVU1.EXE", "ORIGINAL.EXE"}}},
        {"other names and extensions",
         renamed(renamed(renamed(whole, "ZUVU1.EXE", "game"), "LEVEL01.CK1", "1.dat"), "SOUNDS.CK1", "2.dat"),
         {},
         {{"ZUVU1.EXE", "game"}, {"LEVEL01.CK1", "1.dat"}, {"SOUNDS.CK1", "2.dat"}}},
        {"another extension beside a stranger of that size",
         with(renamed(whole, "LEVEL01.CK1", "level01.dat"), "notes.txt", Bytes(31, 7)),
         {},
         {{"LEVEL01.CK1", "level01.dat"}}},
        {"two copies of one level",
         with(renamed(whole, "LEVEL01.CK1", "a.dat"), "b.dat", whole.at("LEVEL01.CK1")),
         {},
         {{"LEVEL01.CK1", "a.dat"}}},
        {"other extensions without the program",
         renamed(renamed(with(whole, "ZUVU1.EXE", Bytes(9)), "LEVEL01.CK1", "1.dat"), "SOUNDS.CK1", "a.ck1"),
         {"LEVEL01.CK1 missing", "ZUVU1.EXE differs"},
         {{"SOUNDS.CK1", "a.ck1"}}},
        {"two files that could be the level",
         with(renamed(whole, "LEVEL01.CK1", "a.ck1"), "b.ck1", Bytes(31, 7)),
         {"LEVEL01.CK1 missing"},
         {}},
        {"a cut level", with(whole, "LEVEL01.CK1", Bytes(12)), {"LEVEL01.CK1 differs"}, {}},
        {"another program of that size", with(whole, "ZUVU1.EXE", Bytes(40, 99)), {"ZUVU1.EXE differs"}, {}},
    };
    for (const auto &c : cases) {
        const Outcome outcome = match(c.files);
        EXPECT_EQ(outcome.notes, c.notes) << c.what;
        EXPECT_EQ(outcome.renamed, c.renamed) << c.what;
    }
}

TEST(MatchRelease, ReadsOnlyWhatHasTheProgramsSize) {
    // The large program is passed over by its size alone, and the true one is opened just once.
    EXPECT_THAT(match(with(TINY_ONE.files, "HUGE.EXE", Bytes(4000))).read, ElementsAre("ZUVU1.EXE"));
    // Without a file of the program's size, nothing is opened at all.
    EXPECT_THAT(match({{"HUGE.EXE", Bytes(4000)}, {"LEVEL01.CK1", Bytes(50)}}).read, IsEmpty());
}

TEST(ReleaseFiles, ReadsAFolderWhateverItsSpelling) {
    const TemporaryFolder folder;
    // The spelling on disk, in the table and in the questions below is different each time on
    // purpose.
    write_text(folder.path + "/level01.ck1", "one");
    write_text(folder.path + "/Second.ck1", "two");
    make_folders(folder.path + "/LEVEL03.CK1");
    FoundGame game;
    game.folder = folder.path;
    // The level asked for on the left, the file on disk that stands for it on the right.
    game.files = {{"LEVEL02.CK1", "Second.ck1"}};
    // These carry their bytes with them and have no file in the folder.
    game.maker_files = {{"Level04.ck1", bytes_of("four")}};
    const ReleaseFiles files(game);
    EXPECT_EQ(files.read("Level01.CK1"), bytes_of("one"));
    EXPECT_EQ(files.read("LEVEL02.CK1"), bytes_of("two"));
    EXPECT_EQ(files.read("LEVEL04.CK1"), bytes_of("four")) << "a level of the maker";
    EXPECT_FALSE(files.has("LEVEL03.CK1")) << "a folder is no file";
    // Names come in upper case and in order. The file that stands for LEVEL02.CK1 is listed under
    // its own name as well.
    EXPECT_THAT(files.names(), ElementsAre("LEVEL01.CK1", "LEVEL02.CK1", "LEVEL04.CK1", "SECOND.CK1"));
    std::string error;
    // A missing file gives no value, which an empty file would, and the reason goes into the
    // string.
    EXPECT_EQ(files.read("LEVEL09.CK1", &error), std::nullopt);
    EXPECT_EQ(error, "no such file");
}

TEST(ReleaseFiles, ReadsAPlaceInAnArchive) {
    const TemporaryFolder folder;
    FoundGame game;
    // The folder above has ".zip" in its name too, and it mustn't be taken for the archive.
    game.archive = folder.path + "/old.zip.d/games.zip";
    game.inner = "ZUVU1";
    // The folder of a game in an archive is the path of the archive with the inner folder behind
    // it, though no such folder is on the disk.
    game.folder = game.archive + "/ZUVU1";
    make_folders(parent_folder(game.archive));
    ZipWriter zip;
    ASSERT_TRUE(zip.open(game.archive));
    // Each entry holds its own full name, so what is read tells which entry it came from.
    for (const char *name :
         {"LEVEL01.CK1", "ZUVU1/level01.ck1", "../LEVEL02.CK1", "ZUVU1\\LEVEL03.CK1", "./ZUVU1/LEVEL04.CK1",
          "/ZUVU1/LEVEL05.CK1", "C:\\ZUVU1\\LEVEL06.CK1", "C:\\..\\ZUVU1\\LEVEL07.CK1"})
        ASSERT_TRUE(zip.add(name, bytes_of(name)));
    // A zip has its list of entries at the end, so the archive can be read only once it is closed.
    ASSERT_TRUE(zip.close());

    const ReleaseFiles files(game);
    // Two entries end in LEVEL01.CK1. The one in the inner folder is meant, whatever its spelling,
    // and not the one at the top.
    EXPECT_EQ(files.read("LEVEL01.CK1"), bytes_of("ZUVU1/level01.ck1"));
    // LEVEL02 and LEVEL07 are left out because their paths contain "..", even though the second
    // seems to end up in ZUVU1.
    EXPECT_THAT(files.names(), ElementsAre("LEVEL01.CK1", "LEVEL03.CK1", "LEVEL04.CK1", "LEVEL05.CK1", "LEVEL06.CK1"))
        << "old packers write backslashes, others begin with a point, the root or a drive";
}
