// An export is whole or says what is not, and never harms the copies it reads or an earlier export.
#include "shell/library/game_export.h"

#include <gmock/gmock.h>
#ifndef _WIN32
#include <sys/stat.h>
#endif

#include "base/text.h"
#include "tests/support/obstacles.h"
#include "tests/support/tiny_releases.h"

using testing::HasSubstr;
using testing::StartsWith;

namespace {

class Exporter : public testing::Test {
protected:
    Exporter() {
        TINY_ONE.write_to(disk.path + "/games/one");
        TINY_FOUR.write_to(disk.path + "/games/four");
        move_path(disk.path + "/games/one/ZUVU1.EXE", disk.path + "/games/one/start.exe");
        games = GameFinder(tiny_table()).scan_folder(disk.path + "/games");
        exporter.load = no_trial;
    }
    bool holds(const std::string &folder, const TinyRelease &release) const {
        for (const auto &[name, bytes] : release.files)
            if (read_file(folder + "/" + name) != bytes) return false;
        return true;
    }

    const TemporaryFolder disk;
    const std::string target = disk.path + "/phone", root = target + "/" + GameExporter::FOLDER;
    std::vector<FoundGame> games;
    GameExporter exporter{tiny_table()};
};

}  // namespace

TEST_F(Exporter, CopiesGamesUnderTheirTableNames) {
    ASSERT_EQ(games.size(), 2u);
    games.push_back(games[0]);  // a second copy of one game
    std::vector<std::string> steps;
    const auto results = exporter.export_folder(games, target, [&](const std::string &id, int done, int all) {
        steps.push_back(text_format("%s %d/%d", id, done, all));
    });
    ASSERT_EQ(results.size(), 2u);
    EXPECT_EQ(exporter.error, "");
    EXPECT_EQ(results[0].message, "Tiny Four v4: 4 files (4 copied, 0 already there).");
    EXPECT_EQ(steps.back(), "zuvu1 5/5");
    EXPECT_TRUE(holds(root + "/zuvu1", TINY_ONE) && holds(root + "/zuvu4", TINY_FOUR));
    for (const std::string &folder : {target, root}) {
        const CheckedExport checked = GameExporter::check_export(folder);
        EXPECT_TRUE(checked.ok) << checked.message;
        ASSERT_EQ(checked.games.size(), 2u);
        EXPECT_EQ(checked.games[0].folder, root + "/zuvu1");
    }
    remove_file(root + "/zuvu1/LEVEL01.CK1");
    EXPECT_FALSE(GameExporter::check_export(target).ok);
}

TEST_F(Exporter, KeepsWhatIsThereAlready) {
    exporter.export_folder({games[0]}, target);
    exporter.room = [](const std::string &) { return 250; };  // enough for the other game alone
    const auto results = exporter.export_folder(games, target);
    ASSERT_EQ(results.size(), 2u) << exporter.error;
    EXPECT_EQ(results[0].kept, 4);
    EXPECT_EQ(results[1].written, 5);

    exporter.export_folder({games[1]}, target);
    EXPECT_EQ(GameExporter::check_export(target).games.size(), 2u) << "the manifest covers earlier exports";

    remove_tree(root);
    EXPECT_TRUE(exporter.export_folder(games, target).empty());
    EXPECT_THAT(exporter.error, HasSubstr("Not enough free space"));
}

TEST_F(Exporter, SaysWhichGameChanged) {
    write_text(disk.path + "/games/one/LEVEL01.CK1", "cut");
    for (const bool zip : {false, true}) {
        const auto results =
            zip ? exporter.export_zip(games, target + "/a.zip") : exporter.export_folder(games, target);
        ASSERT_EQ(results.size(), 2u);
        EXPECT_TRUE(results[0].ok);
        EXPECT_FALSE(results[1].ok);
        EXPECT_THAT(results[1].message, StartsWith("Tiny One: LEVEL01.CK1 changed since it was found"));
    }
    ASSERT_EQ(GameFinder(tiny_table()).identify_zip(target + "/a.zip").size(), 1u);
}

// Whatever write fails: what is told as exported is whole, and the rest isn't told as exported.
TEST_F(Exporter, TellsTheTruthWhenTheDiskIsFull) {
    for (int last_good = 0; last_good <= 11; ++last_good) {
        remove_tree(target);
        int writes = 0;
        exporter.write = [&](const std::string &path, ByteView bytes, ErrorText error) {
            if (writes++ < last_good) return write_file(path, bytes, error);
            *error = "No space left on device";
            return false;
        };
        const auto results = exporter.export_folder(games, target);
        ASSERT_EQ(results.size(), 2u);
        EXPECT_EQ(results[0].ok, holds(root + "/zuvu4", TINY_FOUR)) << last_good;
        EXPECT_EQ(results[1].ok, holds(root + "/zuvu1", TINY_ONE)) << last_good;
        EXPECT_EQ(exporter.error.empty(), last_good == 11) << "the manifest and the note count too";
    }
}

// A copy that can't be loaded, or can't be written whole, doesn't touch the one that an earlier export left.
TEST_F(Exporter, NeverSpoilsAnEarlierExport) {
    exporter.export_folder(games, target);
    for (const auto &file : TINY_ONE.files)
        if (file.first != "ZUVU1.EXE")
            write_file(disk.path + "/games/one/" + file.first, Bytes(file.second.size(), 77));
    for (int good_writes = 0; good_writes < 4; ++good_writes) {
        int writes = 0;
        exporter.write = [&](const std::string &path, ByteView bytes, ErrorText error) {
            return writes++ != good_writes && write_file(path, bytes, error);
        };
        EXPECT_THAT(exporter.export_folder(games, target)[1].message,
                    HasSubstr("its copy from an earlier export stays"));
        EXPECT_TRUE(holds(root + "/zuvu1", TINY_ONE)) << good_writes;
    }
    exporter.write = write_file;
    exporter.load = [](const FoundGame &) { return "LEVEL01.CK1: header says 0x0"; };
    EXPECT_THAT(exporter.export_folder(games, target)[1].message,
                StartsWith("Tiny One: LEVEL01.CK1 is damaged (header says 0x0); the game was not exported; its copy"));
    EXPECT_TRUE(holds(root + "/zuvu1", TINY_ONE));
    EXPECT_EQ(list_folder(root).size(), 4u) << "nothing half written stays";
    EXPECT_TRUE(GameExporter::check_export(target).ok);
}

// The list tells what was written and what was exported earlier, not what a failing stick has made of it since.
TEST_F(Exporter, ListsNoDamageAsGood) {
    const auto damage = [](const std::string &path) {
        Bytes bytes = *read_file(path);
        bytes[0] ^= 1;
        write_file(path, bytes);
    };
    const std::string level = root + "/zuvu1/LEVEL01.CK1", program = root + "/zuvu1/ZUVU1.EXE";
    const auto good = [&] { return GameExporter::check_export(target).games.at(0).ok; };
    exporter.export_folder(games, target);
    damage(level);
    exporter.export_folder({games[0]}, target);
    EXPECT_FALSE(good());
    damage(program);
    exporter.export_folder({games[0]}, target);
    write_file(program, TINY_ONE.files.at("ZUVU1.EXE"));
    exporter.export_folder({games[0]}, target);
    EXPECT_FALSE(good()) << "the level is still damaged";
    exporter.export_folder(games, target);
    EXPECT_TRUE(good());

    remove_tree(root);
    exporter.move = [&](auto &from, auto &to, auto error) {
        const bool moved = move_path(from, to, error);
        if (to == level) damage(to);
        return moved;
    };
    exporter.export_folder(games, target);
    EXPECT_FALSE(good());
}

TEST_F(Exporter, TakesGamesOverFromAnOlderArchive) {
    const std::string archive = target + "/games.zip";
    exporter.export_zip(games, archive);
    remove_tree(disk.path + "/games/one");  // its drive is gone
    const auto results = exporter.export_zip(games, archive);
    ASSERT_EQ(results.size(), 2u);
    EXPECT_TRUE(results[0].ok);
    EXPECT_THAT(results[1].message, HasSubstr("; its copy from an earlier export stays"));
    exporter.export_zip({games[0]}, archive);  // a search that didn't find it at all
    const auto there = GameFinder(tiny_table()).identify_zip(archive);
    ASSERT_EQ(there.size(), 2u);
    const ReleaseFiles one(*std::ranges::find(there, "zuvu1", &FoundGame::id));
    for (const auto &[name, bytes] : TINY_ONE.files) EXPECT_EQ(one.read(name), bytes);
}

TEST_F(Exporter, KeepsTheListOfACopyThatOneWithoutReplaces) {
    const std::string list = disk.path + "/games/four/GFXCHUNK.CK4", archive = target + "/games.zip";
    write_text(list, "# by its owner");
    exporter.export_folder(games, target);
    exporter.export_zip(games, archive);
    remove_file(list);
    for (const size_t count : {2, 1, 2}) {  // the second time it isn't found at all
        const std::vector<FoundGame> found(games.end() - ptrdiff_t(count), games.end());
        exporter.export_folder(found, target);
        exporter.export_zip(found, archive);
        EXPECT_THAT(*read_text(root + "/" + GameExporter::MANIFEST), HasSubstr("GFXCHUNK.CK4"));
        const auto packed = GameFinder(tiny_table()).identify_zip(archive);
        const FoundGame four = *std::ranges::find(packed, "zuvu4", &FoundGame::id);
        for (const ReleaseFiles &files : {ReleaseFiles(root + "/zuvu4"), ReleaseFiles(four)})
            EXPECT_EQ(files.read("GFXCHUNK.CK4"), bytes_of("# by its owner")) << count;
    }
}

// The list in an archive is its owner's: he may change it there, or take it out.
TEST_F(Exporter, TakesListsOverAsTheyLieInAnOlderArchive) {
    const std::string archive = target + "/games.zip", folder = std::string(GameExporter::FOLDER) + "/zuvu4/";
    write_text(disk.path + "/games/four/GFXCHUNK.CK4", "# first");
    const struct {
        const char *list;     // "": taken out
        const char *changed;  // another file of the game
    } cases[] = {{"# by its owner", ""}, {"", ""}, {"# by its owner", "AUDIO.CK4"}};
    for (const auto &c : cases) {
        exporter.export_zip(games, archive);
        ZipReader before;
        ASSERT_TRUE(before.open_bytes(*read_file(archive)));
        ZipWriter changed;
        ASSERT_TRUE(changed.open(archive));
        for (size_t i = 0; i < before.entries().size(); ++i) {
            const std::string &name = before.entries()[i].name;
            Bytes bytes = *before.read(i, 10000);
            if (name == folder + "GFXCHUNK.CK4") bytes = bytes_of(c.list);
            if (name == folder + c.changed) bytes[0] ^= 1;
            if (!bytes.empty()) changed.add(name, bytes);
        }
        ASSERT_TRUE(changed.close());

        exporter.export_zip({games[1]}, archive);
        const auto there = GameFinder(tiny_table()).identify_zip(archive);
        EXPECT_EQ(std::ranges::count(there, FoundGame::OK, &FoundGame::status), 2) << c.list;
        ZipReader after;
        ASSERT_TRUE(after.open(archive));
        std::string list;
        for (size_t i = 0; i < after.entries().size(); ++i)
            if (after.entries()[i].name == folder + "GFXCHUNK.CK4") list = text_of(*after.read(i, 10000));
        EXPECT_EQ(list, c.list) << c.changed;
    }
}

// Somebody may keep more than our games in it, and a part of it may be damaged.
TEST_F(Exporter, LosesNothingThatLiesInAnOlderArchive) {
    const std::string archive = target + "/games.zip", folder = std::string(GameExporter::FOLDER) + "/";
    ZipWriter by_hand;
    ASSERT_TRUE(by_hand.open(archive));
    for (const auto &[name, bytes] : TINY_ONE.files) by_hand.add("Tovaglider Games\\zuvu1\\" + name, bytes);
    by_hand.add("Tovaglider Games\\zuvu1\\", {});
    by_hand.add("/" + folder + "zuvu4/SAVED1.CK4", bytes_of("a saved game"));
    for (const char *name : {"1: sea.txt", "2: sea.txt", "./2: sea.txt"}) by_hand.add(name, bytes_of("sun"));
    ASSERT_TRUE(by_hand.close());
    exporter.export_zip({games[0]}, archive);
    EXPECT_EQ(exporter.error, "");
    EXPECT_EQ(GameFinder(tiny_table()).identify_zip(archive).size(), 2u);
    ZipReader zip;
    ASSERT_TRUE(zip.open_bytes(*read_file(archive)));  // Windows replaces no open file
    std::vector<std::string> names;
    for (const ZipEntry &entry : zip.entries()) names.push_back(entry.name);
    EXPECT_THAT(names, testing::IsSupersetOf({folder + "zuvu1/LEVEL01.CK1", folder + "zuvu4/SAVED1.CK4",
                                              folder + GameExporter::MANIFEST, std::string("1: sea.txt"),
                                              std::string("2: sea.txt")}));
    EXPECT_THAT(names, testing::Not(testing::Contains(folder + "zuvu1"))) << "a file in the folder's place";

    Bytes damaged = *read_file(archive);
    damaged[text_of(damaged).find("LEVEL02.CK1") + 12] ^= 0xFF;
    write_file(archive, damaged);
    EXPECT_FALSE(exporter.export_zip({games[0]}, archive)[0].ok);
    EXPECT_THAT(exporter.error, HasSubstr("zuvu1/LEVEL02.CK1 in the older"));
    EXPECT_EQ(read_file(archive), damaged);
    EXPECT_TRUE(exporter.export_zip(games, archive)[1].ok) << "what is exported anew need not be read";
    EXPECT_EQ(exporter.error, "");

    ASSERT_TRUE(by_hand.open(archive));
    for (const char *name : {"sea.txt", "./sea.txt"}) by_hand.add(name, bytes_of(name));
    ASSERT_TRUE(by_hand.close());
    EXPECT_FALSE(exporter.export_zip(games, archive)[0].ok);
    EXPECT_THAT(exporter.error, HasSubstr("(there are two of that name), so the archive stays as it is"));

    write_text(archive, "no ZIP any more");
    EXPECT_TRUE(exporter.export_zip(games, archive).empty());
    EXPECT_THAT(exporter.error, HasSubstr("so it stays as it is"));
}

TEST_F(Exporter, ANewListReplacesTheOldOneUnderAnyName) {
    const std::string list = disk.path + "/games/four/GFXCHUNK.CK4", there = root + "/zuvu4/GFXCHUNK.CK4";
    write_text(list, "# old");
    exporter.export_folder(games, target);
    remove_file(list);
    write_text(list + ".txt", "# new");
    write_text(root + "/zuvu4/GFXCHUNK.CK5", "# of another game");
    EXPECT_TRUE(exporter.export_folder(games, target)[0].ok);
    EXPECT_EQ(read_text(there + ".TXT"), "# new");
    EXPECT_FALSE(exists(there)) << "it could count in place of the new one";
    EXPECT_TRUE(exists(root + "/zuvu4/GFXCHUNK.CK5"));
    EXPECT_TRUE(GameExporter::check_export(target).ok);
}

#ifndef _WIN32
TEST_F(Exporter, KeepsInItsListWhatCantBeReadNow) {
    exporter.export_folder(games, target);
    for (const std::string &folder : {disk.path, root}) chmod(folder.c_str(), 0777);  // for whom a super-user becomes
    {
        const UnreadableFile level(root + "/zuvu1/LEVEL01.CK1");
        exporter.export_folder({games[0]}, target);
        EXPECT_EQ(exporter.error, "");
    }
    EXPECT_EQ(GameExporter::check_export(target).games.size(), 2u);

    const std::string manifest = root + "/" + GameExporter::MANIFEST, old = *read_text(manifest) + "\n";
    write_text(manifest, old);
    {
        const UnreadableFile closed(manifest);
        EXPECT_TRUE(exporter.export_folder({games[0]}, target).at(0).ok);
        EXPECT_THAT(exporter.error, HasSubstr("tovaglider-export.json, can't be read now (Permission denied)"));
    }
    EXPECT_EQ(read_text(manifest), old);

    remove_file(root + "/zuvu1/LEVEL01.CK1");
    exporter.export_folder({games[0]}, target);
    EXPECT_EQ(GameExporter::check_export(target).games.size(), 1u);
}

TEST_F(Exporter, KeepsTheOldArchiveUntilTheNewOneIsWhole) {
    const std::string archive = target + "/games.zip";
    ASSERT_TRUE(exporter.export_zip({games[0]}, archive)[0].ok);
    const auto old = read_file(archive);
    for (uint64_t room = 0; room < 1500; room += 100) {
        const FullDisk full(room);
        const auto results = exporter.export_zip(games, archive);
        ASSERT_EQ(results.size(), 2u);
        EXPECT_FALSE(results[0].ok || results[1].ok);
        EXPECT_THAT(exporter.error, HasSubstr("could not be written"));
        EXPECT_EQ(read_file(archive), old);
    }
    EXPECT_EQ(list_folder(target).size(), 1u) << "nothing half written stays";

    remove_tree(disk.path + "/games");
    EXPECT_THAT(exporter.export_zip(games, archive)[0].message,
                StartsWith("Tiny Four: cannot open " + games[0].folder));
    EXPECT_EQ(read_file(archive), old) << "an archive without games doesn't replace one with games";
    EXPECT_THAT(exporter.error, HasSubstr("stays as it is"));
}
#endif

TEST_F(Exporter, HasNothingToExportWithoutPlayableGames) {
    for (FoundGame &game : games) game.status = FoundGame::UNSUPPORTED;
    EXPECT_FALSE(GameExporter::can_export(games));
    EXPECT_TRUE(exporter.export_zip(games, target + "/a.zip").empty());
    EXPECT_THAT(exporter.error, StartsWith("No supported game has been found yet"));
}

TEST(ExportCheck, TrustsNoManifest) {
    const TemporaryFolder folder;
    write_text(folder.path + "/secret", "x");
    const std::string digest = sha256(view_of("x"));
    const struct {
        std::string manifest;
        bool readable;
    } cases[] = {
        {"", false},
        {"[1]", false},
        {R"({"format": 2, "games": []})", false},
        {R"({"format": 1, "games": [{"id": "..", "files": {"secret": [1, ")" + digest + R"("]}}]})", true},
        {R"({"format": 1, "games": [{"id": "zuvu1", "files": {"../secret": [1, ")" + digest + R"("]}}]})", true},
        {R"({"format": 1, "games": [{"id": "zuvu1", "files": {"a": 5}}, 7]})", true},
    };
    make_folders(folder.path + "/zuvu1");
    for (const auto &c : cases) {
        write_text(folder.path + "/" + GameExporter::MANIFEST, c.manifest);
        const CheckedExport checked = GameExporter::check_export(folder.path);
        EXPECT_FALSE(checked.ok) << c.manifest;
        EXPECT_EQ(checked.message.empty(), c.readable) << c.manifest;
    }
}

TEST(ExportReadme, FitsAnyTextViewer) {
    const auto lines = split(GameExporter::readme(), '\n');
    ASSERT_EQ(lines.size(), 15u);
    EXPECT_EQ(lines.back(), "");
    for (size_t i = 0; i + 1 < lines.size(); ++i) {
        EXPECT_EQ(lines[i].back(), '\r');
        EXPECT_LE(lines[i].size(), 76u) << lines[i];
    }
}
