// The player's own levels, as files.
#include "maker/maker_library.h"

#include <gtest/gtest.h>

#include "base/files.h"
#include "base/json.h"
#include "tests/support/damaged_files.h"
#include "tests/support/obstacles.h"

namespace {

// Levels are written to real files through save, changed there as JSON and read back through
// load_level and list, so what counts is what ends up on the disk. Most tests get their file from
// written, which saves a 5 by 4 level, replaces members of the parsed object and writes the text
// again past the library. A call that fails leaves its reason in library.error, which is read
// before the next call can replace it.
class Library : public testing::Test {
protected:
    // Takes the parent of the shared folder, so what lies beside that folder goes too.
    // ListsTheNewestLevelFirst begins by expecting no folder for zuvu4 and would fail on files
    // left by another test.
    ~Library() override { remove_tree(parent_folder(MakerLibrary::shared_dir())); }

    // A file of a small level; its members can be replaced.
    std::string written(const std::string &name, const Json &changes = Json::object(), const char *game = "zuvu4") {
        const std::string path = join_path(MakerLibrary::dir_for(game), name);
        ZuvuLevel level = ZuvuLevel::create(GameFamily::VEDEZU, 5, 4);
        level.set_word(1, 2, 2, 77);
        EXPECT_TRUE(library.save(path, level, {.game = game, .name = "Cave"})) << library.error;
        Json object = parse_json(read_text(path).value()).value();
        object.update(changes);
        write_text(path, write_json(object));
        return path;
    }
    MakerLibrary library;
};

TEST_F(Library, GivesBackWhatWasSaved) {
    const struct {
        GameFamily family;
        const char *game;
    } cases[] = {{GameFamily::DORUVIDEZ, "zuvu2"}, {GameFamily::VEDEZU, "zuvu5"}, {GameFamily::DREAMS, "vadadir"}};
    for (const auto &c : cases) {
        ZuvuLevel level = ZuvuLevel::create(c.family, 96, 26);
        // The squares use both bytes of a word and wrap: 255 * 255 is 65025, while 257 * 257 is
        // 66049 and is kept as 513. Words that came back shifted or cut to a byte would differ.
        for (Words &words : level.plane)
            for (size_t i = 0; i < words.size(); ++i) words[i] = uint16_t(i * i);
        level.fields["screeny"] = -7;
        const std::string path = MakerLibrary::new_path(c.game);
        // The two zeros are the times, which save fills in: created and modified come back above 0
        // and alike. The name has a letter beyond ASCII and quotation marks, both of which must
        // survive the JSON.
        const LevelNotes notes{c.game, "Höhle \"2\"", 0, 0, 5, "remix 3", "abc"};
        ASSERT_TRUE(library.save(path, level, notes, {{1.23456f, 2}, {-0.5f, 7.001f}})) << library.error;
        const auto loaded = library.load_level(path);
        ASSERT_TRUE(loaded) << library.error;
        EXPECT_EQ(loaded->level.plane_difference(level), "");
        EXPECT_EQ(loaded->level.fields, level.fields);
        EXPECT_EQ(loaded->level.name, notes.name);
        EXPECT_EQ(loaded->level.number, -1);
        // A trail is kept to two decimals: 1.23456 becomes 1.23 and 7.001 becomes 7.
        EXPECT_EQ(loaded->trail, (Trail{{1.23f, 2}, {-0.5f, 7}}));
        const LevelNotes &read = loaded->notes;
        EXPECT_EQ(std::tie(read.game, read.name, read.slot, read.origin, read.cleared),
                  std::tie(notes.game, notes.name, notes.slot, notes.origin, notes.cleared));
        EXPECT_GT(read.created, 0);
        EXPECT_EQ(read.modified, read.created);
    }
}

TEST_F(Library, ListsTheNewestLevelFirst) {
    EXPECT_TRUE(MakerLibrary::list("zuvu4").empty());
    EXPECT_FALSE(exists(MakerLibrary::dir_for("zuvu4")));
    const std::string old = written("old.mkl", {{"modified", 5}, {"name", nullptr}, {"cleared", "abc"}});
    // 9 and 9.0 count as the same time, so a and b tie, and a comes first though b was written
    // first.
    const std::string b = written("b.mkl", {{"modified", 9}}), a = written("a.mkl", {{"modified", 9.0}});
    // These two and the empty file below stay out of the list: one names another game inside this
    // game's folder, the other has its ending in capitals. Of six files three are left.
    written("other.mkl", {{"game", "zuvu5"}}), written("LOUD.MKL");
    write_text(join_path(MakerLibrary::dir_for("zuvu4"), "empty.mkl"), "");
    const auto levels = MakerLibrary::list("zuvu4");
    ASSERT_EQ(levels.size(), 3u);
    EXPECT_EQ((std::vector{levels[0].path, levels[1].path, levels[2].path}), (std::vector{a, b, old}));
    EXPECT_EQ(levels[2].name, "old");
    EXPECT_EQ(levels[2].cleared, "abc");
}

// What can't be read for a moment is not gone.
TEST_F(Library, ListsALevelThatCanNotBeRead) {
    const std::string path = written("a.mkl");
    // One byte more than 16 MiB, too much for load_level, which says so. The list still shows the
    // level, under its file's name.
    write_file(path, Bytes((16u << 20) + 1));
    const auto levels = MakerLibrary::list("zuvu4");
    ASSERT_EQ(levels.size(), 1u);
    EXPECT_EQ(levels[0].name, "a");
    EXPECT_FALSE(library.load_level(path));
    EXPECT_TRUE(library.error.starts_with("cannot read a.mkl (")) << library.error;
}

TEST_F(Library, RenamesCopiesAndDeletes) {
    const std::string path = written("a.mkl", {{"created", 1000}, {"modified", 1000}});
    ASSERT_TRUE(library.rename(path, "Den")) << library.error;
    const std::string copy = library.duplicate_level(path), second = library.duplicate_level(path);
    ASSERT_NE(copy, "") << library.error;
    EXPECT_NE(copy, second);
    const auto renamed = library.load_level(path), copied = library.load_level(copy);
    EXPECT_EQ(renamed->notes.name, "Den");
    EXPECT_EQ(renamed->notes.created, 1000);
    EXPECT_GT(renamed->notes.modified, 1000);
    EXPECT_EQ(copied->notes.name, "Den copy");
    EXPECT_GT(copied->notes.created, 1000);
    EXPECT_EQ(copied->level.plane_difference(renamed->level), "");

    const TemporaryFolder elsewhere;
    const std::string folder = MakerLibrary::dir_for("zuvu4"), theirs = join_path(elsewhere.path, "a.mkl");
    write_text(theirs, "x"), write_text(join_path(folder, "notes.txt"), "x");
    // A folder elsewhere, another ending, and a path that begins in the right folder but climbs
    // out of it. The first two files exist, so it is not their absence that has them refused.
    for (const std::string &wrong : {theirs, join_path(folder, "notes.txt"), join_path(folder, "../../a.mkl")}) {
        EXPECT_FALSE(library.delete_level(wrong));
        EXPECT_EQ(library.error, "not a Zozu Vudov level");
    }
    EXPECT_TRUE(exists(theirs));
    EXPECT_TRUE(library.delete_level(path));
    EXPECT_FALSE(library.delete_level(path));
    EXPECT_EQ(library.error, "cannot remove a.mkl");
}

TEST_F(Library, SaysWhatIsWrongWithAFile) {
    const Json three = parse_json(read_text(written("good.mkl")).value()).value()["planes"];
    const auto planes = [&](const Json &second) { return Json{{"planes", {three[0], second, three[2]}}}; };
    // 4294967297 is 2^32 + 1 and would pass for a plausible 1 if it were cut to 32 bits. A height
    // of 5 asks for 25 words a plane where 20 are stored, so already plane 0 fails.
    const struct {
        Json changes;
        const char *error;
    } cases[] = {
        {Json::object(), ""},
        {{{"tovaglider_maker", 2}}, "a.mkl is not a Zozu Vudov level"},
        {{{"game", "../zuvu4"}}, "a.mkl is not a Zozu Vudov level"},
        {{{"engine", "other"}}, "a.mkl: its size or planes are wrong"},
        {{{"planes", {three[0]}}}, "a.mkl: its size or planes are wrong"},
        {{{"width", 0}}, "a.mkl: its size or planes are wrong"},
        {{{"width", 4294967297}, {"height", 4294967297}}, "a.mkl: its size or planes are wrong"},
        {{{"width", 32768}, {"height", 1}}, "a.mkl: its size or planes are wrong"},
        {{{"planes", "none"}}, "a.mkl: its size or planes are wrong"},
        {{{"height", 5}}, "a.mkl: plane 0 is damaged"},
        {planes("%"), "a.mkl: plane 1 is damaged"},
        {planes("AAAA"), "a.mkl: plane 1 is damaged"},
        {planes(7), "a.mkl: plane 1 is damaged"},
    };
    for (const auto &c : cases) {
        EXPECT_EQ(library.load_level(written("a.mkl", c.changes)).has_value(), *c.error == 0) << c.changes;
        EXPECT_EQ(library.error, c.error) << c.changes;
    }
    EXPECT_FALSE(library.load_level("nowhere.mkl"));
    EXPECT_TRUE(library.error.starts_with("cannot read nowhere.mkl (")) << library.error;
    // Bad points are dropped one by one and the level still loads: a text for a number, a bare 3
    // and 1e300, which no float holds, leave two of five.
    const std::string path = written("a.mkl", {{"trail", {{1, 2}, {1, "2"}, 3, {1e300, 0}, {0.25, 4}}}});
    EXPECT_EQ(library.load_level(path)->trail, (Trail{{1, 2}, {0.25f, 4}}));
}

TEST_F(Library, AnswersWhateverAFileHolds) {
    const std::string path = written("a.mkl");
    read_damaged(read_file(path).value(), [&](const Bytes &file) {
        remove_file(path);  // neither write_file nor writing over a file, which would wait for the disk each time
        std::FILE *out = open_file(path, "wb");
        std::fwrite(file.data(), 1, file.size(), out);
        std::fclose(out);
        MakerLibrary::list("zuvu4");
        const bool loaded = library.load_level(path).has_value();
        EXPECT_EQ(loaded, library.error.empty());
        return loaded;
    });
}

#ifndef _WIN32
TEST_F(Library, KeepsTheOlderFileWhenTheDiskIsFull) {
    const std::string path = written("a.mkl");
    const auto before = read_file(path);
    // Squares times 7 repeat little, so a plane of 10000 words, or 20000 bytes, does not shrink to
    // almost nothing in the file and the save runs into the 4096 given to FullDisk.
    ZuvuLevel large = ZuvuLevel::create(GameFamily::VEDEZU, 100, 100);
    for (size_t i = 0; i < large.plane[0].size(); ++i) large.plane[0][i] = uint16_t(i * i * 7);
    {
        const FullDisk full(4096);
        EXPECT_FALSE(library.save(path, large, {.game = "zuvu4"}));
        EXPECT_TRUE(library.error.starts_with("cannot write " + path + " (")) << library.error;
    }
    EXPECT_EQ(read_file(path), before);
    EXPECT_FALSE(library.save(path, ZuvuLevel(), {.game = "zuvu4"}));
    EXPECT_EQ(library.error, "no level to save");
}
#endif

}  // namespace
