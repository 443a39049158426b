/*
 * Checks how packs are shared and brought in through AssetPacks::export_pack and import_pack, on
 * real files in a player's folder made anew for each test. An export makes a folder and a ZIP, and
 * an import takes either, finds the pack inside and puts it under the game's mods folder with a
 * name not yet in use. The later tests put obstacles in the way, such as unreadable files, links
 * that lead nowhere and a full disk, and check that older packs survive and that no work folders
 * stay behind.
 */
#include <gtest/gtest.h>

#ifndef _WIN32
#include <sys/stat.h>
#include <unistd.h>
#endif

#include "base/archive.h"
#include "base/text.h"
#include "tests/suite/pack_maker.h"
#include "tests/support/obstacles.h"

namespace {

using Files = std::map<std::string, Bytes>;

Files files_in(const std::string &folder) {
    Files files;
    for (const FileEntry &file : list_folder(folder))
        files[file.name] = read_file(join_path(folder, file.name)).value();
    return files;
}

// Entries go in under exactly the names and in the order given, so a test can build archives with
// names that no folder could hold. The path comes back for use in the same expression.
std::string zip_of(const std::string &path, const std::vector<std::pair<std::string, Bytes>> &entries) {
    ZipWriter zip;
    EXPECT_TRUE(zip.open(path));
    for (const auto &[name, bytes] : entries) EXPECT_TRUE(zip.add(name, bytes)) << name;
    EXPECT_TRUE(zip.close());
    return path;
}

Bytes info(const std::string &game, const std::string &name) {
    return bytes_of("[pack]\ngame=\"" + game + "\"\nname=\"" + name + "\"\n");
}

}  // namespace

TEST(PackExchange, APackComesBackEqualAsFolderAndAsZip) {
    PlayersFolder own;
    own.put("zuvu4", "My pack", "SPR_ZUVUSTANDR.png", plain_png(24, 32));
    own.put("zuvu4", "My pack", "spr_worm.PNG", plain_png(16, 16));
    own.put("zuvu4", "My pack", "notes.txt", bytes_of("mine"));
    const std::string pack = AssetPacks::mods_dir("zuvu4") + "/My pack", out = own.disk.path + "/out";
    // The target folder already holds an earlier export. Its picture must go, since it is no
    // longer in the pack, but a file that is not a picture stays, which is why thanks.txt is
    // expected below and EARLIER.png isn't.
    ASSERT_TRUE(write_file(out + "/zuvu4 My pack/EARLIER.png", plain_png(1, 1)));
    ASSERT_TRUE(write_file(out + "/zuvu4 My pack/thanks.txt", bytes_of("thanks")));

    const PackShared shared = AssetPacks::export_pack("zuvu4", "My pack", out);
    ASSERT_TRUE(shared.ok) << shared.message;
    EXPECT_EQ(shared.message, "\"My pack\" (2 pictures) is ready to share: the folder " + shown_path(shared.folder) +
                                  " and the ZIP " + shown_path(shared.zip) + ".");
    Files expected = files_in(pack);
    expected.erase("notes.txt");
    expected["thanks.txt"] = bytes_of("thanks");
    expected["pack.cfg"] = bytes_of(
        "[pack]\ngame=\"zuvu4\"\nmade_with=\"Tovaglider\"\nname=\"My pack\"\n"
        "pictures=[\"SPR_ZUVUSTANDR\", \"SPR_WORM\"]\n");
    EXPECT_EQ(files_in(shared.folder), expected);
    EXPECT_EQ(list_folder(out).size(), 2u) << "nothing is left beside folder and ZIP";

    expected.erase("thanks.txt");
    // "My pack" is still there in zuvu4, so the three imports become "My pack 2", "My pack 3" and
    // "My pack 4". The zuvu1 passed in is overruled by the game in pack.cfg.
    int number = 2;
    for (const std::string &source : {shared.folder, shared.zip, shared.folder + "/"}) {
        const PackBrought brought = AssetPacks::import_pack(source, "zuvu1");
        ASSERT_TRUE(brought.ok) << brought.message;
        const std::string name = "My pack " + std::to_string(number++);
        EXPECT_EQ(brought.message, "The pack \"" + name + "\" is in Zuvu 4 now: 2 pictures, switched on.");
        EXPECT_EQ(brought.game + "/" + brought.pack, "zuvu4/" + name);
        EXPECT_EQ(files_in(AssetPacks::mods_dir("zuvu4") + "/" + name), expected);
    }
    EXPECT_EQ(AssetPacks::export_pack("zuvu4", "None", out).message,
              "The pack \"None\" has no pictures yet: replace a picture first.");
}

TEST(PackExchange, FindsThePackInWhateverOthersSend) {
    PlayersFolder own;
    const Bytes png = plain_png(8, 8);
    const std::string in = own.disk.path + "/in", zip = in + "/Friend.zip";
    make_folders(in);
    struct Case {
        std::vector<std::pair<std::string, Bytes>> entries;
        std::string message;
        std::vector<std::string> files;
    };
    // Without a usable pack.cfg, the pack is named after the ZIP or folder and goes to the game
    // passed to import_pack.
    const std::string is_in = "The pack \"Friend\" is in Zuvu 1 now: 1 pictures, switched on.";
    const std::string nothing = "Friend.zip has no PNG pictures in it, so there is nothing to bring in.";
    const std::string several = "Friend.zip has its pictures in several folders: bring in one of them.";
    // The folder nearest the top wins: x/pack.cfg beats x/y/pack.cfg although it comes later, and
    // B.png below it is not taken. Backslashes separate folders too. The unknown game is shown
    // with its slashes as underscores and its leading dots gone, so ../../zuvu1 reads _.._zuvu1. A
    // pack.cfg without settings does no harm, but one too large to read stops the import. In the
    // long case, A.png and "G .png" pass and the other eight are counted as left out; a picture of
    // 65 << 20 bytes is counted as unread instead.
    const Case cases[] = {
        {{{"A.png", png}, {"sub/B.png", png}}, is_in, {"A.png"}},
        {{{"x/y/pack.cfg", info("zuvu2", "Inner")},
          {"x/pack.cfg", info("zuvu3", "Outer")},
          {"x/A.png", png},
          {"x/y/B.png", png}},
         "The pack \"Outer\" is in Zuvu 3 now: 1 pictures, switched on.",
         {"A.png", "pack.cfg"}},
        {{{"x\\pack.cfg", info("vadadir", " ...")}, {"x\\A.png", png}},
         "The pack \"Shared pack\" is in Dere Zavazo now: 1 pictures, switched on.",
         {"A.png", "pack.cfg"}},
        {{{"pack.cfg", info("../../zuvu1", "x")}, {"A.png", png}},
         "Friend.zip is a pack for a game Tovaglider does not know (_.._zuvu1).",
         {}},
        {{{"pack.cfg", bytes_of("no settings")}, {"A.png", png}}, is_in, {"A.png", "pack.cfg"}},
        {{{"a.txt", png}}, nothing, {}},
        {{{"My art/", {}}, {"My art/A.png", png}, {"My art/notes.txt", png}}, is_in, {"A.png"}},
        {{{"My art/A.png", png}, {"__MACOSX/My art/._A.png", bytes_of("a Mac's notes")}}, is_in, {"A.png"}},
        {{{"x/A.png", png}, {"y/B.png", png}}, several, {}},
        // Names that climb out, that Windows can't have or that mean something else there, and pictures that are none
        {{{"A.png", png},
          {"../B.png", png},
          {"..\\..\\C.png", png},
          {"/D.png", png},
          {"c:E.png", png},
          {"con.png", png},
          {"F\n.png", png},
          {"G .png", png},
          {"H.png", png_header(8193, 8)},
          {"I.png", bytes_of("text")}},
         "The pack \"Friend\" is in Zuvu 1 now: 2 pictures, switched on. 8 files that were not PNG pictures were left "
         "out.",
         {"A.png", "G .png"}},
        {{{"../A.png", png}}, nothing, {}},
        {{{"A.png", png}, {"B.png", Bytes(65 << 20)}}, is_in + " 1 files could not be read.", {"A.png"}},
        {{{"B.png", Bytes(65 << 20)}}, "The pictures in Friend.zip could not be read.", {}},
        {{{"A.png", png}, {"pack.cfg", Bytes(2 << 20, ';')}}, "The file pack.cfg in Friend.zip could not be read.", {}},
    };
    for (const Case &it : cases) {
        const PackBrought brought = AssetPacks::import_pack(zip_of(zip, it.entries), "zuvu1");
        EXPECT_EQ(brought.message, it.message);
        std::vector<std::string> names;
        const std::string folder = AssetPacks::mods_dir(brought.game) + "/" + brought.pack;
        if (brought.ok)
            for (const FileEntry &file : list_folder(folder)) names.push_back(file.name);
        EXPECT_EQ(names, it.files) << it.message;
        // Each case must start without packs, or the second "Friend" would be named "Friend 2".
        // After that, only the folder with the ZIP may be left, so a file unpacked one level too
        // high or a forgotten work folder fails here.
        remove_tree(AssetPacks::mods_dir(""));
        for (const FileEntry &left : list_folder(own.disk.path)) EXPECT_EQ(left.name, "in");
    }
    ASSERT_TRUE(write_file(zip, bytes_of("no ZIP")));
    EXPECT_EQ(AssetPacks::import_pack(zip, "zuvu1").message, "Friend.zip could not be opened as a ZIP.");
    EXPECT_EQ(AssetPacks::import_pack(in + "/gone", "zuvu1").message,
              shown_path(in + "/gone") + " could not be opened.");

    // Unpacked, the pack is often one folder further in.
    ASSERT_TRUE(write_file(in + "/Friend/a/B.png", png) && write_file(in + "/Friend/b/pack.cfg", info("zuvu2", "X")) &&
                write_file(in + "/Friend/b/A.png", png));
    // Both a and b hold pictures, but only b has a pack.cfg, and that settles the choice that
    // would otherwise end in the message about several folders.
    EXPECT_EQ(AssetPacks::import_pack(in + "/Friend", "zuvu1").message,
              "The pack \"X\" is in Zuvu 2 now: 1 pictures, switched on.");
    remove_tree(in + "/Friend");
    ASSERT_TRUE(write_file(in + "/Friend/My art/A.png", png) &&
                write_file(in + "/Friend/__MACOSX/My art/._A.png", png));
    EXPECT_EQ(AssetPacks::import_pack(in + "/Friend", "zuvu1").message, is_in);
    ASSERT_TRUE(write_file(in + "/Friend/b/c/B.png", png));
    EXPECT_EQ(AssetPacks::import_pack(in + "/Friend", "zuvu1").message, replace_all(several, ".zip", ""));
    ASSERT_TRUE(write_file(in + "/Friend/C.png", png));
    // C.png lies directly in the chosen folder, so the pictures further down no longer make the
    // choice unclear. The name is "Friend 2" because the import from "My art" above left a
    // "Friend" in zuvu1.
    EXPECT_EQ(AssetPacks::import_pack(in + "/Friend", "zuvu1").message, replace_all(is_in, "Friend", "Friend 2"));
    ASSERT_TRUE(write_file(in + "/Friend/b/c/pack.cfg", info("zuvu2", "Y")));
    EXPECT_EQ(AssetPacks::import_pack(in + "/Friend", "zuvu1").message, replace_all(is_in, "Friend", "Friend 3"))
        << "another pack below doesn't count in place of the chosen pictures";
    remove_file(in + "/Friend/C.png");
    // With C.png gone, the chosen folder has no pictures of its own, and the pack.cfg in b/c
    // decides against "My art".
    EXPECT_EQ(AssetPacks::import_pack(in + "/Friend", "zuvu1").message,
              "The pack \"Y\" is in Zuvu 2 now: 1 pictures, switched on.");
}

TEST(PackExchange, WhatWasSharedEarlierStaysWhenItsPlaceCantBeTaken) {
    PlayersFolder own;
    for (const char *file : {"A.png", "B.png"}) own.put("zuvu1", "P", file, plain_png(8, 8));
    const std::string out = own.disk.path + "/out", folder = out + "/zuvu1 P";
    // A folder named A.png sits where the export has to put its first picture. The old B.png must
    // outlive the failure, so old pictures may not be deleted before the new ones are sure to have
    // their place.
    ASSERT_TRUE(write_file(folder + "/B.png", plain_png(1, 1)) && make_folders(folder + "/A.png"));
    EXPECT_EQ(AssetPacks::export_pack("zuvu1", "P", out).message,
              "Tovaglider could not write into " + shown_path(folder) + ".");
    EXPECT_TRUE(exists(folder + "/B.png"));
}

TEST(PackExchange, WhatAnEndedExportLeftGoesWithTheNext) {
    PlayersFolder own;
    own.put("zuvu1", "P", "A.png", plain_png(8, 8));
    const std::string out = own.disk.path + "/out";
    ASSERT_TRUE(write_file(out + "/Tovaglider pack.new/B.png", plain_png(1, 1)));
    ASSERT_TRUE(AssetPacks::export_pack("zuvu1", "P", out).ok);
    EXPECT_EQ(list_folder(out).size(), 2u);
}

TEST(PackExchange, NamesAreSafeOnEverySystem) {
    // Dots and spaces go at both ends, and a name with nothing left becomes "Shared pack". Windows
    // reserves device names in either case and with an ending too, so Com1.png gets an underscore
    // while Common doesn't. The limit is 80 characters, not bytes: 79 x and a two-byte letter make
    // 81 bytes and are kept whole. A result put in again must come out unchanged.
    const std::pair<std::string, std::string> cases[] = {
        {"My pack", "My pack"},
        {"a/b\\c:d*e?f\"g<h>i|j\x01", "a_b_c_d_e_f_g_h_i_j_"},
        {"  ", "Shared pack"},
        {"...", "Shared pack"},
        {" ..hidden. .", "hidden"},
        {"nul", "_nul"},
        {"Com1.png", "_Com1.png"},
        {"Common", "Common"},
        {std::string(200, 'x'), std::string(80, 'x')},
        {std::string(79, 'x') + "\xC3\xA4\xC3\xB6", std::string(79, 'x') + "\xC3\xA4"},
    };
    for (const auto &[name, safe] : cases) {
        EXPECT_EQ(AssetPacks::_safe_name(name), safe);
        EXPECT_EQ(AssetPacks::_safe_name(safe), safe) << "safe as it is";
    }
}

#ifndef _WIN32
TEST(PackExchange, AClosedFolderInIsPassedBy) {
    PlayersFolder own;
    const std::string in = own.disk.path + "/Friend", closed = in + "/My art/closed";
    ASSERT_TRUE(write_file(in + "/My art/A.png", plain_png(8, 8)) && make_folders(closed));
    chmod(own.disk.path.c_str(), 0777);
    {
        const UnreadableFile folder(closed);
        // The message has no count of unread files: a closed folder is skipped silently, unlike a
        // picture that can't be read.
        EXPECT_EQ(AssetPacks::import_pack(in, "zuvu1").message,
                  "The pack \"Friend\" is in Zuvu 1 now: 1 pictures, switched on.");
    }
    chmod(closed.c_str(), 0755);
}

TEST(PackExchange, AFileThatCantBeReadNowIsTold) {
    PlayersFolder own;
    const std::string picture = own.put("zuvu1", "P", "A.png", plain_png(8, 8));
    own.put("zuvu1", "P", "B.png", plain_png(8, 8));
    const std::string games = AssetPacks::mods_dir(""), packs = AssetPacks::mods_dir("zuvu1"), pack = packs + "/P";
    for (const std::string &open_to_all : {own.disk.path, games, packs}) chmod(open_to_all.c_str(), 0777);
    {
        const UnreadableFile closed(picture);
        // An export with a picture missing would pass for the whole pack, so one unreadable file
        // stops it. The import below brings in what it can and tells how many it couldn't read;
        // "P" is taken in zuvu1, hence "P 2".
        EXPECT_EQ(AssetPacks::export_pack("zuvu1", "P", own.disk.path).message,
                  "Tovaglider could not read " + picture + ".");
        EXPECT_EQ(AssetPacks::import_pack(pack, "zuvu1").message,
                  "The pack \"P 2\" is in Zuvu 1 now: 1 pictures, switched on. 1 files could not be read.");
    }
    const UnreadableFile closed(own.put("zuvu1", "P", "pack.cfg", info("zuvu2", "P")));
    EXPECT_EQ(AssetPacks::import_pack(pack, "zuvu1").message, "The file pack.cfg in P could not be read.")
        << "it may be for another game";
}

TEST(PackExchange, APictureThatCantEvenBeLookedAtIsTold) {
    PlayersFolder own;
    own.put("zuvu1", "P", "B.png", plain_png(8, 8));
    const std::string pack = AssetPacks::mods_dir("zuvu1") + "/P", picture = pack + "/A.png";
    // A link to itself can't be resolved, so even asking for the file's type or size fails, not
    // just opening it. It is still listed by name and must be reported, not dropped.
    ASSERT_EQ(symlink(picture.c_str(), picture.c_str()), 0);
    EXPECT_EQ(AssetPacks::import_pack(pack, "zuvu1").message,
              "The pack \"P 2\" is in Zuvu 1 now: 1 pictures, switched on. 1 files could not be read.");
    EXPECT_EQ(AssetPacks::export_pack("zuvu1", "P", own.disk.path).message,
              "Tovaglider could not read " + picture + ".");
}

TEST(PackExchange, NoNameIsTakenForFreeWhereNobodyCanLook) {
    PlayersFolder own;
    own.put("zuvu2", "P", "A.png", plain_png(8, 8));
    const std::string closed = AssetPacks::mods_dir("zuvu1");
    // The game's own mods folder is the looping link here, so a test for whether "P" exists fails
    // with an error. That must not be read as "no such pack", or the import would go on with a
    // name nobody has checked.
    ASSERT_EQ(symlink(closed.c_str(), closed.c_str()), 0);
    EXPECT_EQ(AssetPacks::import_pack(AssetPacks::mods_dir("zuvu2") + "/P", "zuvu1").message,
              "Tovaglider could not look into " + closed + ".");
}

TEST(PackExchange, AFullDiskLeavesTheOlderPackWholeAtEveryStep) {
    PlayersFolder own;
    Picture noise(32, 32);
    // The uneven bytes make a PNG that compresses far worse than a single colour. The cast keeps
    // the low eight bits: for i = 50, 2500 >> 3 is 312, stored as 56.
    for (size_t i = 0; i < noise.rgba.size(); ++i) noise.rgba[i] = uint8_t(i * i >> 3);
    own.put("zuvu1", "P", "A.png", plain_png(8, 8));
    const std::string out = own.disk.path + "/out";
    const PackShared older = AssetPacks::export_pack("zuvu1", "P", out);
    ASSERT_TRUE(older.ok);
    const Files folder = files_in(older.folder);
    const Bytes zip = *read_file(older.zip), large = write_png(noise);
    own.put("zuvu1", "P", "A.png", large);
    own.put("zuvu1", "P", "B.png", large);
    const std::string no_folder = "Tovaglider could not write into " + older.folder + ".";
    const std::string no_zip = "Tovaglider could not write " + older.zip + ".";
    // One byte less than a picture needs stops the export at the folder. With room for twice that
    // size, the folder gets through and the ZIP holding both pictures fails. By then the new
    // folder is ready, yet the old one must still be in place, so neither may be swapped in before
    // both are written.
    for (const auto &[most, message] : {std::pair(large.size() - 1, no_folder), {large.size() * 2, no_zip}}) {
        const FullDisk full(most);
        EXPECT_EQ(AssetPacks::export_pack("zuvu1", "P", out).message, message);
        EXPECT_EQ(files_in(older.folder), folder);
        EXPECT_EQ(read_file(older.zip), zip);
        EXPECT_EQ(list_folder(out).size(), 2u);
    }
    // The limit ended with the loop, and the same export now succeeds, so the failures above came
    // from the lack of room alone.
    ASSERT_TRUE(AssetPacks::export_pack("zuvu1", "P", out).ok);
    const FullDisk full(100);
    EXPECT_EQ(AssetPacks::import_pack(older.zip, "zuvu1").message,
              "Tovaglider could not write into " + AssetPacks::mods_dir("zuvu1") + ".");
    // Only "P" itself may be there: a failed import leaves neither a half-filled "P 2" nor its
    // work folder.
    EXPECT_EQ(list_folder(AssetPacks::mods_dir("zuvu1")).size(), 1u);
    EXPECT_FALSE(exists(own.disk.path + "/mods.new"));
}
#endif
