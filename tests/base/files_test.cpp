// Files: whole or not at all.
#include "base/files.h"

#include <gtest/gtest.h>
#ifdef _WIN32
#include <share.h>
#else
#include <sys/stat.h>
#endif

#include <filesystem>
#include <thread>

#include "base/clock.h"
#include "base/folders.h"
#include "base/text.h"
#include "tests/support/obstacles.h"

static std::vector<std::string> listed_names(const std::string &folder) {
    std::vector<std::string> names;
    for (const FileEntry &entry : list_folder(folder)) names.push_back(entry.name);
    return names;
}

using Names = std::vector<std::string>;

TEST(Files, ReadBackWhatWasWrittenAndFoldersAreMade) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "/a/b/c.bin";
    ASSERT_TRUE(write_file(path, Bytes{1, 2, 3}));
    EXPECT_EQ(read_file(path), (Bytes{1, 2, 3}));
    EXPECT_EQ(read_file(path, 3), (Bytes{1, 2, 3}));
    std::string error;
    EXPECT_EQ(read_file(path, 2, &error), std::nullopt);
    EXPECT_EQ(error, "it is larger than 2 bytes");
    EXPECT_TRUE(write_file(path, {}));
    EXPECT_EQ(read_file(path), Bytes{});
    EXPECT_EQ(listed_names(folder.path + "/a/b"), Names{"c.bin"}) << "nothing is left beside it";
}

#ifndef _WIN32
TEST(Files, StayAsTheyWereWhenAWriteFails) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "/saved.game";
    ASSERT_TRUE(write_text(path, "level 3"));
    const Bytes large(5000, 1);
    std::string error;
    {
        const FullDisk full(1000);
        EXPECT_FALSE(write_file(path, large, &error));
        EXPECT_EQ(error, "File too large");
        ASSERT_FALSE(copy_file(executable_path(), path, &error));
    }
    {
        const ReadOnlyFolder closed(folder.path);
        EXPECT_FALSE(write_file(path, large, &error));
        EXPECT_EQ(error, "Permission denied");
        EXPECT_FALSE(can_write(path));
    }
    EXPECT_EQ(read_text(path), "level 3");
    EXPECT_EQ(listed_names(folder.path), Names{"saved.game"});
    EXPECT_FALSE(write_file(path + "/below a file", large, &error));
    EXPECT_FALSE(write_file(folder.path, large, &error));
    EXPECT_TRUE(can_write(folder.path + "/new/file"));
    EXPECT_FALSE(exists(folder.path + "/new/file"));
}
#endif

TEST(Files, AreListedWithWhatTheyAre) {
    const TemporaryFolder folder;
    write_text(folder.path + "/B \u00E4.txt", "four");
    make_folders(folder.path + "/a");
    const std::vector<FileEntry> listed = list_folder(folder.path);
    ASSERT_EQ(listed_names(folder.path), (Names{"B \u00E4.txt", "a"}));
    for (const FileEntry &entry : listed) {
        const auto alone = file_entry(folder.path + "/" + entry.name);
        ASSERT_TRUE(alone);
        EXPECT_EQ(entry.folder, alone->folder);
        EXPECT_EQ(entry.regular, alone->regular);
        EXPECT_EQ(entry.size, alone->size);
        EXPECT_EQ(entry.modified, alone->modified);
    }
    EXPECT_EQ(listed[0].size, 4u);
    EXPECT_TRUE(listed[1].folder);
    EXPECT_TRUE(list_folder("").empty());
}

TEST(Files, AreWrittenEvenWhileSomethingReadsThem) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "/settings.cfg";
    ASSERT_TRUE(write_text(path, "old"));
    std::FILE *const reader = open_file(path, "rb");
    ASSERT_TRUE(reader);
    std::thread scanner([reader] {
        sleep_usec(300000);
        std::fclose(reader);
    });
    std::string error;
    EXPECT_TRUE(write_text(path, "new", &error)) << error;
    scanner.join();
    EXPECT_EQ(read_text(path), "new");
    EXPECT_TRUE(can_write(path));
    EXPECT_EQ(listed_names(folder.path), Names{"settings.cfg"});
}

#ifdef _WIN32
TEST(Files, ThatAreHeldForAMomentAreReadAfterIt) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "/settings.cfg";
    ASSERT_TRUE(write_text(path, "mine"));
    std::FILE *const held = _wfsopen(system_path(path).c_str(), L"rb", _SH_DENYRW);
    ASSERT_TRUE(held);
    std::thread scanner([held] {
        sleep_usec(200000);
        std::fclose(held);
    });
    std::string error;
    EXPECT_EQ(read_text(path, 100, &error), "mine") << error;
    scanner.join();
}
#endif

TEST(Files, AreNeverMixedWhenTwoWriteTheSameOne) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "/title.png";
    std::vector<std::thread> writers;
    for (int writer = 1; writer <= 4; ++writer)
        writers.emplace_back([&path, writer] {
            for (int i = 0; i < 10; ++i) {
                EXPECT_TRUE(write_file(path, Bytes(size_t(writer) * 10000, uint8_t(writer))));
                const auto now = read_file(path);
                ASSERT_TRUE(now && !now->empty());
                EXPECT_EQ(*now, Bytes(size_t(now->front()) * 10000, now->front()));
            }
        });
    for (auto &writer : writers) writer.join();
    EXPECT_EQ(listed_names(folder.path), Names{"title.png"});
}

#ifndef _WIN32
TEST(Files, ReplaceWhatALinkPointsTo) {
    const TemporaryFolder folder;
    write_text(folder.path + "/real", "old");
    std::filesystem::create_symlink("real", folder.path + "/link");
    EXPECT_TRUE(write_text(folder.path + "/link", "new"));
    EXPECT_EQ(read_text(folder.path + "/real"), "new");
}

TEST(Files, AreOnlyReadWhenTheyArePlainFiles) {
    const TemporaryFolder folder;
    const std::string pipe = folder.path + "/pipe";
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    for (const std::string &path : {pipe, folder.path, folder.path + "/missing", std::string()}) {
        std::string error;
        EXPECT_EQ(read_file(path, 10, &error), std::nullopt) << path;
        EXPECT_NE(error, "") << path;
    }
}

TEST(Files, AreListedByNameAndFoundInAnyCase) {
    const TemporaryFolder folder;
    for (const char *name : {"b.EGA", "a", "Zuvu.exe", "ZUVU.EXE", "B.ega2"}) write_text(folder.path + "/" + name, "x");
    EXPECT_EQ(listed_names(folder.path), (Names{"B.ega2", "ZUVU.EXE", "Zuvu.exe", "a", "b.EGA"}));
    EXPECT_EQ(find_any_case(folder.path, "B.EGA"), "b.EGA");
    EXPECT_EQ(find_any_case(folder.path, "Zuvu.exe"), "Zuvu.exe") << "the very name comes first";
    EXPECT_EQ(find_any_case(folder.path, "zuvu.exe"), "ZUVU.EXE");
    EXPECT_EQ(find_any_case(folder.path, "c"), "");
}

TEST(Files, AreNotRemovedThroughALink) {
    const TemporaryFolder folder;
    write_text(folder.path + "/games/zuvu", "x");
    make_folders(folder.path + "/staging");
    std::filesystem::create_symlink(folder.path + "/games", folder.path + "/staging/link");
    EXPECT_FALSE(remove_file(folder.path + "/staging"));
    EXPECT_TRUE(remove_tree(folder.path + "/staging"));
    EXPECT_TRUE(exists(folder.path + "/games/zuvu"));
    EXPECT_FALSE(exists(folder.path + "/staging"));
    EXPECT_FALSE(remove_tree(""));
}
#endif

TEST(Paths, AreJoinedAndCutAsTexts) {
    const struct {
        const char *path, *folder, *name;
    } cases[] = {{"/a/b", "/a", "b"}, {"/a/b/", "/a", "b"}, {"/a", "/", "a"},
                 {"a", "", "a"},      {"/", "/", ""},       {"", "", ""}};
    for (const auto &c : cases) {
        EXPECT_EQ(parent_folder(c.path), c.folder) << c.path;
        EXPECT_EQ(file_name(c.path), c.name) << c.path;
    }
    EXPECT_EQ(join_path("/a/", "b"), "/a/b");
    EXPECT_EQ(join_path("", "b"), "b");
    EXPECT_EQ(join_path("/a", "/b"), "/a//b") << "a name never leaves its folder by being absolute";
    EXPECT_TRUE(absolute_path("/a/./b/../c/").ends_with("/a/c"));
    for (const char *name : {"", ".", "..", "a/b", "a\\b", "C:"}) EXPECT_FALSE(plain_name(name)) << name;
    EXPECT_FALSE(plain_name(std::string_view("a\0b", 3)));
    EXPECT_TRUE(plain_name("..a b.txt"));
}

#ifdef _WIN32
TEST(Paths, KnowTheTopFolderOfADrive) {
    EXPECT_EQ(absolute_path("C:\\"), "C:/");
    EXPECT_EQ(parent_folder("C:/GAMES/"), "C:/");
    EXPECT_EQ(parent_folder("C:/"), "C:/");
    EXPECT_EQ(join_path("C:/", "GAMES"), "C:/GAMES");
    for (const char *path : {"C:/", "C:\\", "C:/windows/"}) {
        EXPECT_TRUE(is_folder(path)) << path;
        EXPECT_FALSE(list_folder(path).empty()) << path;
    }
    EXPECT_EQ(shown_path("C:/GAMES/a"), "C:\\GAMES\\a");
}

TEST(Paths, ThatAreDamagedLeadNowhere) {
    EXPECT_EQ(path_text(system_path("C:\\b\xFF\u00E4\u65E5")), "C:/b\uFFFD\u00E4\u65E5");
    EXPECT_EQ(path_text(std::wstring{L'a', wchar_t(0xD800), L'b'}), "a\uFFFDb");
    EXPECT_FALSE(exists("C:/\xFF\xFE"));
    EXPECT_EQ(path_text(system_path("")), "");
}
#endif

TEST(Folders, TellTheFreeSpaceOfAPlaceThatIsNotThereYet) {
    const TemporaryFolder folder;
    EXPECT_EQ(free_space(folder.path + "/a/b").has_value(), true);
    EXPECT_GT(free_space(folder.path + "/a/b").value_or(0), 0u);
}

TEST(Environment, KeepsEveryLetter) {
    set_environment("TG_TEST", "Spiele \u00E4\u00F6\u00FC \u65E5");
    EXPECT_EQ(environment("TG_TEST"), "Spiele \u00E4\u00F6\u00FC \u65E5");
    set_environment("TG_TEST", "");
}
