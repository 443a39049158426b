/*
 * Checks how a game's files are read, replaced, removed and put aside, mostly in a real temporary
 * folder. read finds a file whatever the case of its letters, write and change replace it, and
 * held tells what the object has of it afterwards. The tests compare that with the names and
 * contents in the folder, so leftovers of a write show up too. Without a folder, or with
 * only_read, changes stay in the object.
 */
#include "games/engine/user_files.h"

#include <gtest/gtest.h>

#include <thread>

#include "tests/support/obstacles.h"

namespace {

Bytes bytes(const char *text) { return Bytes(text, text + std::char_traits<char>::length(text)); }

struct Folder : TemporaryFolder {
    std::string at(const std::string &name) const { return join_path(path, name); }
    void put(const std::string &name, const char *text) const { ASSERT_TRUE(write_text(at(name), text)); }
    std::string names() const {  // and what they hold
        std::string all;
        // Lock files may stay behind after a write and are not counted as leftovers.
        for (const FileEntry &entry : list_folder(path))
            if (!entry.name.ends_with(".lock")) all += entry.name + "=" + read_text(at(entry.name)).value_or("?") + " ";
        return all;
    }
    UserFiles files() const {
        UserFiles files;
        files.folder = path;
        return files;
    }
};

}  // namespace

TEST(UserFiles, FindsWhatAnyProgramOrCrashLeft) {
    // An existing spelling is kept, and of two spellings the one in capitals is used. A backup is
    // read only if the file itself is missing or empty, and a .part file is not read at all, as it
    // may be cut short. A write clears both away.
    const struct {
        const char *what;
        std::vector<std::pair<const char *, const char *>> there;
        const char *read, *after_writing;
    } cases[] = {
        {"nothing", {}, "", "SAVE.CK4=new "},
        {"small letters", {{"save.ck4", "old"}}, "old", "save.ck4=new "},
#ifndef _WIN32
        {"both", {{"save.ck4", "other"}, {"SAVE.CK4", "old"}}, "old", "SAVE.CK4=new save.ck4=other "},
#endif
        {"ended between two renames", {{"SAVE.CK4.BAK", "old"}, {"SAVE.CK4.part", "ne"}}, "old", "SAVE.CK4=new "},
        {"ended before the copy went", {{"SAVE.CK4", "old"}, {"SAVE.CK4.BAK", "older"}}, "old", "SAVE.CK4=new "},
        {"a file that never got its bytes", {{"SAVE.CK4", ""}, {"Save.ck4.bak", "old"}}, "old", "SAVE.CK4=new "},
    };
    for (const auto &c : cases) {
        Folder folder;
        for (const auto &[name, text] : c.there) folder.put(name, text);
        UserFiles files = folder.files();
        EXPECT_EQ(text_of(files.read("Save.CK4").bytes), c.read) << c.what;
        EXPECT_TRUE(files.write("SAVE.CK4", bytes("new"))) << c.what;
        EXPECT_EQ(folder.names(), c.after_writing) << c.what;
        EXPECT_EQ(text_of(files.held("SAVE.CK4").bytes), "new") << c.what;
        // Has to take backups and other spellings along, or the next read would bring an old file
        // back.
        EXPECT_TRUE(files.remove("SAVE.CK4")) << c.what;
        EXPECT_EQ(folder.names(), "") << "what was removed never comes back: " << c.what;
    }
}

#ifndef _WIN32
TEST(UserFiles, WhatCannotBeReadIsNeverTouched) {
    Folder folder;
    folder.put("SCORES.CK1", "9000");
    UserFiles files = folder.files();
    std::string why;
    {
        // While this object lives the file can't be read. Writing is refused then, because it
        // would replace scores that nobody has seen.
        const UnreadableFile unreadable(folder.at("SCORES.CK1"));
        EXPECT_TRUE(files.read("SCORES.CK1").unreadable());
        EXPECT_FALSE(files.write("SCORES.CK1", bytes("200"), &why));
        EXPECT_EQ(why, "the old one can't be read: Permission denied");
        EXPECT_FALSE(files.remove("SCORES.CK1"));
        EXPECT_FALSE(files.put_aside("SCORES.CK1"));
    }
    EXPECT_EQ(folder.names(), "SCORES.CK1=9000 ");
    // The failed read must not be remembered: the same object finds the file once it can be read.
    EXPECT_EQ(text_of(files.held("SCORES.CK1").bytes), "9000") << "it is read again";

    // A link to a drive that isn't there, and a file that is none of ours.
    std::filesystem::create_symlink("/nowhere/SAVED1", folder.at("SAVED1.CK1"));
    // Writing in place of the link would cut it off from its drive, so it fails and the link
    // stays.
    EXPECT_FALSE(files.write("SAVED1.CK1", bytes("new")));
    EXPECT_TRUE(std::filesystem::is_symlink(folder.at("SAVED1.CK1")));
    folder.put("BIG.CK1", std::string(UserFiles::LARGEST + 1, 'x').c_str());
    EXPECT_FALSE(files.write("BIG.CK1", bytes("new")));
    EXPECT_FALSE(files.write("../SAVED1.CK1", bytes("new")));
}

TEST(UserFiles, ARefusedWriteLeavesFileAndMemory) {
    Folder folder;
    UserFiles files = folder.files();
    ASSERT_TRUE(files.write("CONFIG.CK4", bytes("old")));
    // Larger than the 1000 given to FullDisk below, so that the write begins and then fails.
    const Bytes large(5000, 'n');
    const auto refused = [&] {
        std::string why;
        EXPECT_FALSE(files.write("CONFIG.CK4", large, &why));
        EXPECT_NE(why, "");
        EXPECT_EQ(text_of(files.held("CONFIG.CK4").bytes), "old");
    };
    {
        const FullDisk full(1000);
        refused();
    }
    {
        const ReadOnlyFolder closed(folder.path);
        refused();
    }
    // The old file is there alone, without a half-written one beside it.
    EXPECT_EQ(folder.names(), "CONFIG.CK4=old ");
}
#endif

TEST(UserFiles, TwoProgramsKeepEachOthersEntries) {
    Folder folder;
    // Each thread has its own UserFiles, so the two share nothing but the folder. change hands
    // over the bytes as they are at that moment and must keep the other out until the result is
    // written; otherwise entries would be lost and fewer than 20 + 20 = 40 bytes remain.
    const auto add = [&](char entry) {
        UserFiles files = folder.files();
        for (int n = 0; n < 20; ++n)
            EXPECT_TRUE(files.change("SCORES.CK1", [&](const UserFiles::File &now) {
                Bytes longer = now.bytes;
                longer.push_back(uint8_t(entry));
                return longer;
            }));
    };
    std::thread other(add, 'b');
    add('a');
    other.join();
    EXPECT_EQ(read_file(folder.at("SCORES.CK1"))->size(), 40u);
}

TEST(UserFiles, AStrangeFileIsPutAside) {
    Folder folder;
    UserFiles files = folder.files();
    for (const char *text : {"first", "second"}) {
        folder.put("config.ck4", text);
        EXPECT_TRUE(files.put_aside("CONFIG.CK4"));
        EXPECT_EQ(files.held("CONFIG.CK4").state, UserFiles::File::MISSING);
    }
    // The second file gets a number instead of replacing the first, so both can still be looked
    // at.
    EXPECT_EQ(folder.names(), "CONFIG.CK4.bad=first CONFIG.CK4.bad2=second ");
}

TEST(UserFiles, APlayTestLeavesNothingBehind) {
    UserFiles files;  // no folder
    EXPECT_TRUE(files.write("SAVED1.CK1", bytes("mine")));
    EXPECT_EQ(text_of(files.read("saved1.ck1").bytes), "mine");
    EXPECT_TRUE(files.remove("SAVED1.CK1"));
    EXPECT_FALSE(files.read("SAVED1.CK1").whole());

    Folder folder;
    files = folder.files();
    // A lent file is read like one in the folder, but even a write to it doesn't reach the folder.
    files.lend("VADADIR.CMP", bytes("library"));
    EXPECT_EQ(text_of(files.read("vadadir.cmp").bytes), "library");
    EXPECT_TRUE(files.write("VADADIR.CMP", bytes("other")));
    EXPECT_EQ(folder.names(), "");

    folder.put("CTLPANEL.CK1", "keys");
    files = folder.files();
    // Reads still come from the folder, while writes and put_aside report success and change only
    // what this object sees.
    files.only_read = true;  // the player's own controls, which it may change for itself
    EXPECT_EQ(text_of(files.read("CTLPANEL.CK1").bytes), "keys");
    for (const char *name : {"CTLPANEL.CK1", "SAVED1.CK1"}) {
        EXPECT_TRUE(files.write(name, bytes("tried")));
        EXPECT_EQ(text_of(files.read(name).bytes), "tried");
    }
    EXPECT_TRUE(files.put_aside("CTLPANEL.CK1"));
    EXPECT_EQ(folder.names(), "CTLPANEL.CK1=keys ");
}
