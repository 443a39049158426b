// Reading a found copy as the host does.
#include "games/engines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "games/doruvidez/doru_data.h"
#include "sim/dos_machine.h"
#include "tests/releases/dreams.h"
#include "tests/releases/releases.h"

TEST(Engines, ReadEveryFileOfTheTableAndNoOther) {
    auto known = std::make_shared<KnownReleases>(KnownReleases::built_in());
    ASSERT_TRUE(known->add_json(made_up_table()));
    // The table is shared by the whole program, so the made-up one is put in here and taken out
    // again at the end of the test.
    KnownReleases::use(known);
    TemporaryFolder folder;
    for (const auto &[name, bytes] : made_up_release("zuvu1").files)
        ASSERT_TRUE(write_file(join_path(folder.path, name), bytes));
    const struct {
        const char *file;
        Bytes bytes;
        const char *error;
    } cases[] = {
        {"LEVEL50.CK1", {}, ""},  // no level of this game: whatever it is, nobody reads it
        {"LEVEL50.CK1", {1, 2}, ""},
        {"LEVEL03.CK1", {1, 2}, "LEVEL03.CK1: RLEW file is only 2 bytes"},
        {"FINALE.CK1", {1, 2}, "FINALE.CK1: RLE file is only 2 bytes"},
        {"PREVIEW2.CK1", {9, 0, 0, 0}, "PREVIEW2.CK1: RLE data ends at byte 4"},
    };
    for (const auto &c : cases) {
        FoundGame copy;
        copy.id = "zuvu1", copy.version = "made up", copy.folder = folder.path;
        // The bytes given here stand in for the file of that name in the folder. So every case
        // damages one file while the others on the disk stay whole.
        copy.maker_files[c.file] = c.bytes;
        std::string error;
        const GameDataPtr data = load_game_data(copy, &error);
        // An empty expected error means that the copy loads. This has to be asked separately, as
        // any text starts with an empty one.
        EXPECT_EQ(data != nullptr, *c.error == 0) << c.file << error;
        EXPECT_EQ(error.empty(), *c.error == 0) << c.file;
        EXPECT_THAT(error, testing::StartsWith(c.error));
    }

    // The drive is unplugged while somebody plays.
    FoundGame copy;
    copy.id = "zuvu1", copy.version = "made up", copy.folder = folder.path;
    const GameDataPtr data = load_game_data(copy);
    // The folder goes after the loading has succeeded, so the levels below must come from what was
    // already read.
    ASSERT_TRUE(data && remove_tree(folder.path));
    const auto &release = static_cast<const doru::DoruData &>(*data);
    for (const int level : {1, 16, 80}) EXPECT_TRUE(release.load_level(level)) << level;
    KnownReleases::use(nullptr);
}

TEST(Engines, SayWhatCanBeDoneWithACopy) {
    FoundGame copy;
    copy.id = "vadadir";
    std::string error;
    EXPECT_EQ(load_game_data(copy, &error), nullptr);
    // What follows the bracket is the system's own reason, so just the beginning is compared.
    EXPECT_THAT(error, testing::StartsWith("VADADIR.EXE: cannot open ("));
    // There is still no folder: files held in memory are enough to load a copy.
    copy.maker_files = made_up_dreams(true).files;
    const GameDataPtr data = load_game_data(copy, &error);
    ASSERT_TRUE(data) << error;
    EXPECT_EQ(data->title_picture().w, 320);
    EXPECT_TRUE(use_of(copy).readable);
    EXPECT_TRUE(use_of(copy).playable);
    // A reason against playing leaves the copy readable. The status below takes reading away too,
    // and its message goes before this reason, which is still set.
    copy.why_not_played = "its list is missing";
    EXPECT_FALSE(use_of(copy).playable);
    EXPECT_EQ(use_of(copy).why_not, "its list is missing");
    copy.status = FoundGame::UNSUPPORTED, copy.message = "not this one";
    EXPECT_FALSE(use_of(copy).readable);
    EXPECT_EQ(use_of(copy).why_not, "not this one");
}
