// The settings file outlives several instances, full disks, read-only folders, rubbish and odd folder names.
#include "base/settings.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

#include "base/files.h"
#include "base/folders.h"
#include "base/text.h"
#include "tests/support/obstacles.h"

namespace {

// Every test gets its own folder, so none sees another's settings. Members are initialised in the
// order they are declared, so folder has to stand before path, which is built from it.
struct SettingsFile : testing::Test {
    const TemporaryFolder folder;
    const std::string path = folder.path + "/settings.cfg";

    // A missing file reads as an empty text here, so tests that care about the difference ask
    // exists as well.
    std::string on_disk() const { return read_text(path).value_or(""); }
};

}  // namespace

TEST_F(SettingsFile, FallsBackFromTheGameToAllGamesToTheDefault) {
    write_text(path, "[game.zuvu1]\nmusic_volume=150\neffects_volume=5\n[global]\nmusic_volume=60\n");
    const Settings settings(path);
    // A value out of range is skipped like a missing one: the search goes on to [global] and finds
    // 60 instead of jumping to the default.
    EXPECT_EQ(settings.get_int("music_volume", "zuvu1"), 60) << "150 is no volume";
    EXPECT_EQ(settings.get_int("music_volume", "zuvu2"), 60);
    EXPECT_EQ(settings.get_int("effects_volume", "zuvu1"), 5);
    EXPECT_EQ(settings.get_int("effects_volume"), 80);
}

TEST_F(SettingsFile, TakesOnlyValuesThatFitTheirKey) {
    // The borders of touch_size, 50 and 150, belong to the range, and 80.0 is refused although it
    // is whole. A colour may have three or six digits, with or without #, but not five. One wrong
    // element, such as the 3 among the game folders, refuses the whole list.
    const struct {
        const char *key;
        Json value;
        bool fits;
    } cases[] = {
        {"touch_size", 49, false},
        {"touch_size", 50, true},
        {"touch_size", 150, true},
        {"touch_size", 80.0, false},
        {"view", "custom", true},
        {"view", "blurred", false},
        {"keys", {{"jump", {1, 2}}}, true},
        {"keys", {{"jump", {1, 2, 3}}}, false},
        {"closet", {{"shirt", "#a0B"}, {"shoes", "aabbcc"}}, true},
        {"closet", {{"shirt", "#aabbc"}}, false},
        {"packs", Json::parse(R"([["Winter", true]])"), true},
        {"packs", Json::parse(R"([["Winter", 1]])"), false},
        {"game_folders", {"/games", 3}, false},
        {"studio_folder", "", true},
        {"no such key", 1, false},
    };
    Settings settings(path);
    for (const auto &c : cases) EXPECT_EQ(settings.set_value(c.key, c.value, "zuvu4"), c.fits) << c.key << c.value;
}

TEST_F(SettingsFile, KeepsWhatOtherInstancesSaved) {
    // Both are made before the file exists, so each one's own view is out of date as soon as the
    // other saves. A save must therefore bring only its own changes into what is on the disk.
    Settings shell(path), game(path);
    game.set_value("music_volume", 10, "zuvu1");
    ASSERT_TRUE(game.save());
    shell.set_value("game_folders", {"/games"});
    ASSERT_TRUE(shell.save());
    game.set_value("view", "classic", "zuvu1");
    // This instance was loaded before the list of folders was saved, yet the removal must count as
    // a change and reach the file.
    game.reset("game_folders");
    ASSERT_TRUE(game.save());
    // The order matters: the reset removes the whole section with the other instance's view, and
    // the volume set afterwards is all that remains in it.
    shell.reset("", "zuvu1");
    shell.set_value("music_volume", 20, "zuvu1");
    ASSERT_TRUE(shell.save());

    const Settings later(path);
    EXPECT_EQ(later.get_int("music_volume", "zuvu1"), 20);
    EXPECT_EQ(later.get_text("view", "zuvu1"), "enhanced") << "a removed section is a change too";
    EXPECT_EQ(later.get_value("game_folders"), Json::array()) << "a removed key is a change too";
}

TEST_F(SettingsFile, LosesNothingWhenManySaveAtOnce) {
    std::vector<std::thread> writers;
    for (int writer = 0; writer < 4; ++writer)
        writers.emplace_back([this, writer] {
            // Each thread has its own instance on the same path, so reading the file, merging and
            // writing must not be interleaved with another's save.
            Settings settings(path);
            for (int i = 0; i < 10; ++i) {
                // The names run from "0-0" to "3-9", which makes 4 x 10 = 40 different sections. A
                // single save that overwrites another would leave fewer.
                settings.set_value("music_volume", i, text_format("%d-%d", writer, i));
                EXPECT_TRUE(settings.save());
            }
        });
    for (auto &writer : writers) writer.join();
    EXPECT_EQ(parse_ini(on_disk())->size(), 40u);
}

TEST_F(SettingsFile, KeepsAnyFolderNameAndTheKeysOfLaterVersions) {
    // Written as they are, the quotes, line breaks, backslashes, comment signs and brackets in
    // these names would end a value or a line too early. The list has to come back equal, its
    // empty name included.
    const Json folders = {"/a \"b\"",     "/c\nd",   "/e\\", "C:\\new\\tab",
                          "/f\r\tg;#[x]", "/h={\n}", "",     "/Sp\xC3\xA4\xDFiele"};
    // Neither new_key nor new.section is set by this instance, yet a save must carry them over
    // with their types: 80.0 may not become 80.
    write_text(path, "[global]\nnew_key={\n\"a \\\"b\\\"\": {\"c\": [1.5, -2]}\n}\n[new.section]\nkey=80.0\n");
    Settings settings(path);
    settings.set_value("game_folders", folders);
    ASSERT_TRUE(settings.save());
    const Settings later(path);
    EXPECT_EQ(later.error, "");
    EXPECT_EQ(later.get_value("game_folders"), folders);
    const auto file = parse_ini(on_disk());
    EXPECT_EQ(file->at("global").at("new_key"), Json::parse(R"({"a \"b\"": {"c": [1.5, -2]}})"));
    EXPECT_TRUE(file->at("new.section").at("key").is_number_float());
}

TEST_F(SettingsFile, PutsAFileWithALineOfRubbishAside) {
    const std::string rubbish = "[global]\nmusic_volume=60\nplain words\n";
    write_text(path, rubbish);
    // The name .bad is taken, so the unreadable file has to go to .bad2 and the older one stays as
    // it was.
    write_text(path + ".bad", "an older one");
    Settings settings(path);
    EXPECT_TRUE(
        settings.error.starts_with("Your settings file settings.cfg could not be read (line 3 is no setting), "))
        << settings.error;
    // One bad line discards the whole file, so the 60 from the line before it is not used and the
    // default applies.
    EXPECT_EQ(settings.get_int("music_volume"), 80);
    EXPECT_NE(settings.error.find("the old file is kept as settings.cfg.bad2."), std::string::npos) << settings.error;
    EXPECT_EQ(read_text(path + ".bad"), "an older one");
    EXPECT_EQ(read_text(path + ".bad2"), rubbish);
    EXPECT_FALSE(exists(path));
    settings.set_value("effects_volume", 1);
    ASSERT_TRUE(settings.save());
    EXPECT_EQ(on_disk(), "[global]\neffects_volume=1\n");
}

#ifndef _WIN32
TEST_F(SettingsFile, NeverWritesOverABadFileThatStaysWhereItIs) {
    write_text(path, "plain words");
    // A read-only folder keeps the file from being renamed. The pointer allows the lock to be
    // lifted in the middle of the test.
    auto closed = std::make_unique<ReadOnlyFolder>(folder.path);
    Settings settings(path);
    EXPECT_EQ(settings.error.find("the old file is kept as"), std::string::npos) << settings.error;
    settings.set_value("music_volume", 1);
    EXPECT_FALSE(settings.save());
    EXPECT_EQ(on_disk(), "plain words");
    closed.reset();
    // The save now moves the bad file aside before it writes the new one, without a fresh load.
    EXPECT_TRUE(settings.save()) << "once it can be moved, saving works again";
    EXPECT_EQ(read_text(path + ".bad"), "plain words");
}

TEST_F(SettingsFile, StaysAsItIsWhileItCantBeRead) {
    Settings before(path);
    before.set_value("game_folders", {"/games"});
    ASSERT_TRUE(before.save());
    const std::string elsewhere = folder.path + "/drive", away = folder.path + "/away";
    make_folders(elsewhere);
    ASSERT_TRUE(move_path(path, elsewhere + "/my.cfg"));
    // The settings path becomes a link into a folder that is then moved away, which leaves it
    // leading nowhere, as when a drive is unplugged.
    std::filesystem::create_symlink(elsewhere + "/my.cfg", path);
    ASSERT_TRUE(move_path(elsewhere, away));

    Settings settings(path);
    EXPECT_TRUE(settings.error.starts_with("Your settings file settings.cfg can't be read at the moment"));
    EXPECT_EQ(settings.get_value("game_folders"), Json::array());
    settings.set_value("game_folders", {"/others"});
    EXPECT_FALSE(settings.save());
    // This instance knew the saved list, so its change can wait and be saved once the file is
    // back.
    before.set_value("music_volume", 1);
    EXPECT_FALSE(before.save());

    ASSERT_TRUE(move_path(away, elsewhere));
    EXPECT_FALSE(settings.save()) << "its list began without the player's folders";
    EXPECT_TRUE(before.save());
    // Loading again drops the unsaved "/others", takes the list and the volume from the file and
    // ends the refusal to save.
    settings.load_file();
    EXPECT_EQ(settings.error, "");
    EXPECT_EQ(settings.get_value("game_folders"), Json({"/games"}));
    EXPECT_EQ(settings.get_int("music_volume"), 1);
    EXPECT_TRUE(is_link(path));
    EXPECT_FALSE(exists(path + ".bad"));

    ASSERT_TRUE(write_text(path, "plain words"));
    // The rubbish was written through the link. Its text goes to .bad while the file behind the
    // link is emptied, so the link itself stays.
    settings.load_file();
    EXPECT_EQ(read_text(path + ".bad"), "plain words");
    EXPECT_EQ(read_text(elsewhere + "/my.cfg"), "") << "the link still leads to the player's settings";
}

TEST_F(SettingsFile, SurvivesAFullDiskAndAReadOnlyFolder) {
    Settings settings(path);
    settings.set_value("music_volume", 1);
    ASSERT_TRUE(settings.save());
    const std::string before = on_disk();
    // These 5000 letters are more than the 1000 given to FullDisk below, so the save cannot be
    // completed. The file must then still hold its old content, not a part of the new one.
    settings.set_value("studio_folder", std::string(5000, 'x'));
    {
        const FullDisk full(1000);
        EXPECT_FALSE(settings.save());
        EXPECT_EQ(on_disk(), before);
    }
    {
        const ReadOnlyFolder closed(folder.path);
        EXPECT_FALSE(settings.save());
        EXPECT_EQ(Settings(path).get_int("music_volume"), 1);
    }
    EXPECT_TRUE(settings.save()) << "the change is still there to be saved";
    EXPECT_EQ(Settings(path).get_text("studio_folder").size(), 5000u);
}
#endif

TEST_F(SettingsFile, ReadsEmptyFilesCommentsAndMarks) {
    // The byte order mark before [global] must not become part of the line, or the section would
    // not be recognised. Carriage returns and the comment after the value have to fall away too.
    for (const char *text :
         {"", "\n\r\n", "; a comment\n  # another\r\n", "\xEF\xBB\xBF[global]\r\nview=\"enhanced\" ; why\r\n"}) {
        write_text(path, text);
        const Settings settings(path);
        EXPECT_EQ(settings.error, "");
        EXPECT_EQ(settings.get_text("view"), "enhanced");
    }
}

TEST_F(SettingsFile, LiesInTheChosenFolderWhichIsMadeAtTheFirstSave) {
    const std::string chosen = folder.path + "/not there/yet";
    // The variable is read when the object is made, so it can be cleared right after, and other
    // tests don't inherit it. The object keeps the path it found.
    set_environment("TG_USER_DIR", chosen);
    Settings settings;
    set_environment("TG_USER_DIR", "");
    EXPECT_EQ(settings.path, chosen + "/settings.cfg");
    // Making the object only looks for the file; the missing folders come with the first save.
    EXPECT_FALSE(exists(chosen));
    settings.set_value("fullscreen", true);
    EXPECT_TRUE(settings.save());
    EXPECT_TRUE(exists(settings.path));
    EXPECT_EQ(Settings::default_path(), platform_user_dir() + "/settings.cfg");
}
