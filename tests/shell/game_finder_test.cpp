// Games are found wherever players keep them, and nothing large or strange is read on the way.
#include "shell/library/game_finder.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "base/folders.h"
#include "base/text.h"
#include "tests/support/system_command.h"
#include "tests/support/tiny_releases.h"

#ifndef _WIN32
#include <sys/stat.h>
#endif

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class Finder : public testing::Test {
protected:
    Finder() {
        finder.steam_folders = [] { return std::vector<std::string>(); };
        finder.gog_games = [] { return std::vector<GogGame>(); };
    }
    std::string at(const std::string &path) const { return disk.path + "/" + path; }

    // "id status place" of every game, the place without the test's own folder.
    std::vector<std::string> told(const std::vector<FoundGame> &games) const {
        std::vector<std::string> lines;
        for (const FoundGame &game : games) {
            const char *status[] = {"ok", "unsupported", "unrecognised", "incomplete"};
            lines.push_back(game.id + " " + status[game.status] + " " + replace_all(game.folder, disk.path + "/", ""));
        }
        return lines;
    }

    const TemporaryFolder disk;
    GameFinder finder{tiny_table()};
};

void pack(const std::string &path, const std::vector<std::pair<std::string, Bytes>> &entries) {
    ZipWriter zip;
    ASSERT_TRUE(zip.open(path));
    for (const auto &[name, bytes] : entries) ASSERT_TRUE(zip.add(name, bytes));
    ASSERT_TRUE(zip.close());
}

std::vector<std::pair<std::string, Bytes>> entries_of(const TinyRelease &release, const std::string &folder) {
    std::vector<std::pair<std::string, Bytes>> entries;
    for (const auto &[name, bytes] : release.files) entries.push_back({folder + name, bytes});
    return entries;
}

}  // namespace

TEST_F(Finder, SaysWhatAFolderHolds) {
    FileSet damaged = TINY_ONE.files, later = TINY_DREAMS_LATER.files;
    damaged["LEVEL02.CK1"].resize(5);
    later.erase("VADADIR.AUD");
    const struct {
        const char *what;
        FileSet files;
        FoundGame::Status status;
        std::string version, exe, message;
    } cases[] = {
        {"a whole release", TINY_ONE.files, FoundGame::OK, "v1", "ZUVU1.EXE", "Tiny One v1"},
        {"a refused one",
         {{"vadadir.exe", Bytes(73, 9)}},
         FoundGame::UNSUPPORTED,
         "Tiny Dreams CGA",
         "vadadir.exe",
         "Tiny Dreams CGA: not supported. " + remedy("vadadir")},
        {"the CGA release",
         {{"ZUVU4C.EXE", Bytes(9)}, {"CGAGRAPH.CK4", Bytes(9)}},
         FoundGame::UNRECOGNISED,
         "",
         "",
         "Tiny Four: the CGA release (AUDIO.CK4 missing, EGAGRAPH.CK4 missing, GAMEMAPS.CK4 missing, ZUVU4E.EXE "
         "missing). " +
             remedy("zuvu4")},
        {"a damaged level", damaged, FoundGame::INCOMPLETE, "v1", "ZUVU1.EXE",
         "This copy is incomplete: LEVEL02.CK1 is damaged."},
        {"more missing than a tile can tell",
         {{"SOUNDS.CK1", Bytes(9)}},
         FoundGame::UNRECOGNISED,
         "",
         "",
         "Tiny One: a release this program does not know (EGAHEAD.CK1 missing, LEVEL01.CK1 missing, LEVEL02.CK1 "
         "missing, "
         "SOUNDS.CK1 differs). " +
             remedy("zuvu1")},
        {"another edition under other names",
         {{"a", Bytes(30)}, {"b", Bytes(31)}, {"c", Bytes(32)}, {"d", Bytes(40)}},
         FoundGame::UNRECOGNISED,
         "",
         "",
         "Tiny One: a release this program does not know (EGAHEAD.CK1 missing, LEVEL01.CK1 missing, LEVEL02.CK1 "
         "missing, SOUNDS.CK1 missing). " +
             remedy("zuvu1")},
        {"the later of two releases, without a file", later, FoundGame::INCOMPLETE, "v193", "VADADIR.EXE",
         "This copy is incomplete: VADADIR.AUD is missing."},
    };
    for (const auto &c : cases) {
        const TemporaryFolder folder;
        for (const auto &[name, bytes] : c.files) write_file(folder.path + "/" + name, bytes);
        const auto games = finder.identify(folder.path);
        ASSERT_EQ(games.size(), 1u) << c.what;
        EXPECT_EQ(games[0].status, c.status) << c.what;
        EXPECT_EQ(games[0].version, c.version) << c.what;
        EXPECT_EQ(games[0].exe, c.exe) << c.what;
        EXPECT_EQ(games[0].message, c.message) << c.what;
    }
    write_text(at("letter.txt"), "Dear player");
    write_text(at("GFXCHUNK.CK4"), "%int SPR_ZUVUSTANDL 49");  // an example, as the program for Windows brings it
    write_text(at("VADADIR.ZIP"), "looked into by itself");
    EXPECT_THAT(finder.identify(disk.path), IsEmpty());
}

TEST_F(Finder, LooksInShopsFoldersAndArchives) {
    TINY_ONE.write_to(at("steam/steamapps/common/Any name/base1"));
    write_text(at("steam/steamapps/common/Other game/save.ck1"), "not a game file by its size");
    write_text(at("steam/steamapps/libraryfolders.vdf"), "\"path\" \"" + at("more steam") + "\"");
    write_text(at("steam/steamapps/common/Other edition/ZUVU4C.EXE"), "named like a game");
    TINY_FOUR.write_to(at("more steam/steamapps/common/Pack/DOS/EGA"));
    TINY_DREAMS.write_to(at("gog/Dreams"));
    TINY_ONE.write_to(at("mine/old"));
    pack(at("mine/all.zip"), entries_of(TINY_ONE, ""));
    pack(at("mine/deep.ZIP"), entries_of(TINY_DREAMS_LATER, "games/dreams/"));
    TINY_FOUR.write_to(at("mine/a/b/c"));  // too deep
    finder.steam_folders = [&] { return std::vector{at("steam"), at("steam")}; };
    finder.gog_games = [&] { return std::vector<GogGame>{{"Any", at("gog")}}; };

    std::vector<FoundGame> all;
    for (const auto &games :
         {finder.scan_steam(), finder.scan_gog(), finder.scan_folder(at("mine")), finder.scan_folder(at("MINE")),
          finder.scan_folder(at("mine")), finder.scan_folder(at("gone"))})
        all.insert(all.end(), games.begin(), games.end());
    GameFinder::drop_repeats(all);
    EXPECT_THAT(told(all),
                ElementsAre("zuvu1 ok steam/steamapps/common/Any name/base1",
                            "zuvu4 unrecognised steam/steamapps/common/Other edition",
                            "zuvu4 ok more steam/steamapps/common/Pack/DOS/EGA", "vadadir ok gog/Dreams",
                            "zuvu1 ok mine/all.zip", "vadadir ok mine/deep.ZIP/games/dreams", "zuvu1 ok mine/old"));
}

// The names in the table are the least certain thing about a release.
TEST_F(Finder, KnowsACopyWhoseNamesAndExtensionsAreAllOthers) {
    int number = 0;
    for (const auto &[name, bytes] : TINY_ONE.files)
        write_file(at(text_format("games/%d.x%d", number, number++)), bytes);
    finder.gog_games = [&] { return std::vector<GogGame>{{"Any", at("games")}}; };
    const auto games = finder.scan_gog();
    EXPECT_THAT(told(games), ElementsAre("zuvu1 ok games"));
    for (const auto &[name, bytes] : TINY_ONE.files) EXPECT_EQ(ReleaseFiles(games.at(0)).read(name), bytes) << name;
}

TEST_F(Finder, HandsOnWhatReadsAGameFromAnArchive) {
    auto entries = entries_of(TINY_ONE, "old\\games\\");
    for (auto &[name, bytes] : entries) name = replace_all(name, "ZUVU1.EXE", "start.exe");
    pack(at("a.zip.d/b.zip"), entries);
    const auto games = finder.scan_folder(disk.path);
    ASSERT_EQ(games.size(), 1u);
    EXPECT_EQ(games[0].exe, "start.exe");
    EXPECT_EQ(games[0].folder, at("a.zip.d/b.zip/old/games"));
    const ReleaseFiles files(games[0]);
    for (const auto &[name, bytes] : TINY_ONE.files) EXPECT_EQ(files.read(name), bytes) << name;
}

TEST_F(Finder, PassesOverGamesThatAnImportIsWriting) {
    TINY_ONE.write_to(at("zuvu1"));
    TINY_ONE.write_to(at("zuvu1.new"));
    TINY_ONE.write_to(at("zuvu1.old"));
    TINY_ONE.write_to(at("zuvu1.part"));
    TINY_ONE.write_to(at("my games.old"));
    EXPECT_THAT(told(finder.scan_folder(disk.path)), ElementsAre("zuvu1 ok my games.old", "zuvu1 ok zuvu1"));
}

#ifndef _WIN32
TEST_F(Finder, ReadsNothingLargeOrStrange) {
    TINY_FOUR.write_to(disk.path);
    remove_file(at("GAMEMAPS.CK4"));
    mkfifo(at("GAMEMAPS.CK4").c_str(), 0600);  // reading it would wait for ever
    mkfifo(at("pipe.zip").c_str(), 0600);
    write_text(at("ZUVU1.EXE"), "x");
    std::filesystem::resize_file(at("ZUVU1.EXE"), uint64_t(50) << 30);  // takes no room on the disk
    write_text(at("huge.zip"), "x");
    std::filesystem::resize_file(at("huge.zip"), uint64_t(50) << 30);
    const auto games = finder.scan_folder(disk.path);
    ASSERT_EQ(games.size(), 2u);
    EXPECT_THAT(games[1].message, HasSubstr("GAMEMAPS.CK4 is missing"));
}
#endif

TEST_F(Finder, TellsToUnpackAZipOnlyWhereThatHelps) {
    pack(at("games.zip"), entries_of(TINY_DREAMS, ""));
    const Bytes good = *read_file(at("games.zip"));
    const auto changed = [&](const std::string &name, size_t field, uint8_t value) {  // in both headers of that file
        Bytes zip = good;
        for (size_t i = 0; i + 46 + name.size() < zip.size(); ++i) {
            const bool entry = long_at(zip, i) == 0x04034B50, listed = long_at(zip, i) == 0x02014B50;
            if ((entry || listed) && text_of(ByteView(zip).subspan(i + (entry ? 30 : 46), name.size())) == name)
                zip[i + field + (entry ? 0 : 2)] = value;
        }
        return zip;
    };
    constexpr size_t FLAGS = 6, METHOD = 8, CRC = 14;
    const std::string unpack = "Tovaglider can't unpack this ZIP: unpack it into a folder.";
    const struct {
        const char *what;
        Bytes zip;
        std::string message;
    } cases[] = {{"as it was packed", good, "Tiny Dreams v100"},
                 {"a password", changed("VADADIR.EXE", FLAGS, 1), unpack},
                 {"a rare packer", changed("VADADIR.EXE", METHOD, 2), unpack},
                 {"a rare packer, but for the program", changed("AUDIO.KDR", METHOD, 2), unpack},
                 {"damaged", changed("VADADIR.EXE", CRC, 0),
                  "Tiny Dreams: a release this program does not know (VADADIR.EXE differs). " + remedy("vadadir")}};
    for (const auto &c : cases) {
        write_file(at("games.zip"), c.zip);
        const auto games = finder.identify_zip(at("games.zip"));
        ASSERT_EQ(games.size(), 1u) << c.what;
        EXPECT_EQ(games[0].message, c.message) << c.what;
    }
}

TEST_F(Finder, SurvivesHostileArchives) {
    const auto whole = entries_of(TINY_ONE, "");
    pack(at("whole.zip"), whole);
    const Bytes archive = *read_file(at("whole.zip"));
    remove_file(at("whole.zip"));
    for (size_t length = 0; length < archive.size(); length += 17)
        write_file(at(text_format("cut%d.zip", length)), ByteView(archive).first(length));
    EXPECT_THAT(finder.scan_folder(disk.path), IsEmpty());
    ASSERT_FALSE(finder.unread.empty());
    EXPECT_EQ(finder.unread.back().message(),
              file_name(finder.unread.back().path) + " can't be searched: it is damaged or incomplete");

    std::vector<std::pair<std::string, Bytes>> many(100000);
    for (size_t i = 0; i < many.size(); ++i) many[i].first = std::to_string(i);
    pack(at("many.zip"), many);
    EXPECT_THAT(finder.identify_zip(at("many.zip")), IsEmpty());
    EXPECT_EQ(finder.unread.back().message(), "many.zip can't be searched: it has 100000 entries, more than 20000");

    for (const char *prefix : {"../", "/../", "a/../../", "C:\\..\\", "./../"}) {
        pack(at("out.zip"), entries_of(TINY_ONE, prefix));
        EXPECT_THAT(finder.identify_zip(at("out.zip")), IsEmpty()) << prefix;
    }
}

TEST_F(Finder, EndsAtTheNextFolderWhenCancelled) {
    TINY_ONE.write_to(at("a"));
    TINY_FOUR.write_to(at("b"));
    finder.cancel = true;
    EXPECT_THAT(finder.scan_folder(disk.path), IsEmpty());
}

TEST(GameShops, ReadsSteamsLibraryList) {
    EXPECT_THAT(GameFinder::parse_vdf_paths(R"("libraryfolders"
{
    "0"
    {
        "path"		"C:\\Program Files (x86)\\Steam"
        "label"		"path"
        "apps" { "9180"		"1234567" }
    }
    "1" { "path" "D:\\Games" }
    "2" { "path"	)"),
                ElementsAre("C:/Program Files (x86)/Steam", "D:/Games"));
}

#ifndef _WIN32
TEST(GameShops, FindsSteamHoweverItWasInstalled) {
    const TemporaryFolder home;
    const std::string before = environment("USERPROFILE");
    set_environment("USERPROFILE", home.path);
    std::vector<std::string> places;
    for (const char *place : {".local/share/Steam", ".var/app/com.valvesoftware.Steam/.local/share/Steam",
                              "snap/steam/common/.local/share/Steam"})
        make_folders(places.emplace_back(join_path(home.path, place)));
    EXPECT_EQ(GameFinder::find_steam_folders(), places);
    set_environment("USERPROFILE", before);
}
#endif

#ifdef _WIN32
TEST(GameShops, ReadsTheRegistry) {
    const auto add = [](const std::string &key, const std::string &name, const std::string &value) {
        EXPECT_EQ(system_command("reg add " + key + " /v " + name + " /d \"" + value + "\" /f"), 0);
    };
    const std::string makers = "HKLM\\SOFTWARE\\WOW6432Node\\";
    add("HKCU\\Software\\Valve\\Steam", "SteamPath", "c:\\program files (x86)\\steam");
    add(makers + "GOG.com\\Games\\1", "gameName", "Spiele \u00E4\u00F6\u00FC");
    add(makers + "GOG.com\\Games\\1", "PATH", "D:\\GOG Games\\\u65E5");
    add(makers + "GOG.com\\Games\\2", "gameName", "No path");
    add(makers + "Gimp\\Games\\3", "path", "E:\\B");
    EXPECT_THAT(GameFinder::find_steam_folders(), ElementsAre("c:/program files (x86)/steam"));
    const auto games = GameFinder::find_gog_games();
    ASSERT_EQ(games.size(), 1u);
    EXPECT_EQ(games[0].name + " " + games[0].path, "Spiele \u00E4\u00F6\u00FC D:/GOG Games/\u65E5");
}
#endif
