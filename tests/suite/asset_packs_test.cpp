/*
 * Puts small asset packs into a player's folder and checks which are listed, in which order, and
 * what their pictures do to a game's sprites. The packs are loaded into an AssetStage and sprites
 * then go through it one at a time; a picture that can't be used leaves the sprite as it was and a
 * line in stage.notes. The last two tests start from a made-up game instead: its exported
 * templates have to work as a pack that changes nothing, and its sheet has to match its listing.
 */
#include "suite/asset_packs.h"

#include <gtest/gtest.h>

#include "games/engines.h"
#include "games/formats/ega_colors.h"
#include "suite/game_looks.h"
#include "tests/suite/pack_maker.h"
#include "tests/support/made_up_games.h"

TEST(AssetPacks, AreListedInThePlayersOrderAndNewOnesLast) {
    PlayersFolder own;
    for (const char *pack : {"Old", "New", "Also new", "Off"}) own.put("zuvu1", pack, "readme.txt", {});
    EXPECT_EQ(AssetPacks::listing(own.settings, "zuvu1"),
              (PackList{{"Also new", true}, {"New", true}, {"Off", true}, {"Old", true}}));
    // Gone has no folder and drops out. Off is stored twice and the first entry counts, so it
    // stays off. Packs that the stored list doesn't name follow in alphabetical order, switched
    // on.
    const PackList stored = {{"Off", false}, {"Gone", true}, {"Old", true}, {"Off", true}};
    ASSERT_TRUE(AssetPacks::store(own.settings, "zuvu1", stored));
    const PackList now = {{"Off", false}, {"Old", true}, {"Also new", true}, {"New", true}};
    EXPECT_EQ(AssetPacks::listing(own.settings, "zuvu1"), now);
    EXPECT_TRUE(AssetPacks::listing(own.settings, "zuvu2").empty());
    EXPECT_TRUE(AssetPacks::listing(own.settings, "").empty()) << "the games' folders are no packs";

    EXPECT_TRUE(AssetPacks::switch_on(own.settings, "zuvu1", "Off"));
    EXPECT_TRUE(AssetPacks::listing(Settings(own.settings.path), "zuvu1")[0].on) << "it is saved";
    // A plain file stands where the settings' folder would have to be, so saving can't work and
    // switch_on has to report it.
    EXPECT_TRUE(write_file(own.disk.path + "/a file", {}));
    Settings lost(own.disk.path + "/a file/settings.cfg");
    EXPECT_FALSE(AssetPacks::switch_on(lost, "zuvu1", "Off"));
}

#ifndef _WIN32
TEST(AssetPacks, OneThatIsOutOfSightKeepsItsPlace) {
    PlayersFolder own;
    own.put("zuvu1", "Here", "readme.txt", {});
    const std::string drive = own.disk.path + "/drive";
    // The link is made before its target, so it leads nowhere until the folder is created below.
    // Such a pack must keep its place and its switch, even when the list is saved again for
    // another pack.
    std::filesystem::create_directory_symlink(drive, AssetPacks::mods_dir("zuvu1") + "/Away");
    const PackList order = {{"Away", false}, {"Here", true}};
    // The entry with two dots is dropped, and of the two for Away the first counts.
    ASSERT_TRUE(
        AssetPacks::store(own.settings, "zuvu1", {{"..", true}, {"Away", false}, {"Away", true}, {"Here", true}}));
    ASSERT_TRUE(AssetPacks::switch_on(own.settings, "zuvu1", "Here"));
    EXPECT_EQ(AssetPacks::listing(own.settings, "zuvu1"), order);
    ASSERT_TRUE(make_folders(drive));
    EXPECT_EQ(AssetPacks::listing(own.settings, "zuvu1"), order);
}
#endif

TEST(AssetPacks, ReplaceSpritesOfTheSameSizeOrAWholeMultiple) {
    PlayersFolder own;
    const Rgb red{250, 80, 80};
    Picture half = plain(8, 8, red, 127);
    // Row 0 gets alpha 128 and the rest keeps 127, so pixel 7, the last of row 0, and pixel 8, the
    // first of row 1, lie on either side of the limit.
    for (int x = 0; x < 8; ++x) half.at(x, 0)[3] = 128;
    Bytes cut = plain_png(8, 8);
    // The first half still holds the header with a size that fits, so the fault shows only when
    // the pixels are read.
    cut.resize(cut.size() / 2);
    own.put("zuvu1", "A", "SAME.png", write_png(half));
    own.put("zuvu1", "A", "twice.PNG", plain_png(16, 16, red));
    own.put("zuvu1", "A", "HUGE.png", plain_png(8 * 20, 8 * 20, red));
    own.put("zuvu1", "A", "ODD.png", plain_png(12, 12));
    own.put("zuvu1", "A", "WIDE.png", png_header(8193, 8));
    own.put("zuvu1", "A", "TEXT.png", bytes_of("no picture at all, though it is long enough"));
    own.put("zuvu1", "A", "CUT.png", cut);
    own.put("zuvu1", "A", "SAME.png.txt", plain_png(8, 8));
    own.put("zuvu1", "A", "LATER.png", plain_png(8, 8, {0, 0, 170}));
    own.put("zuvu1", "B", "LATER.png", plain_png(8, 8, {0, 170, 0}));
    own.put("zuvu1", "C", "LATER.png", plain_png(8, 8, {0, 170, 170}));
    ASSERT_TRUE(AssetPacks::store(own.settings, "zuvu1", {{"A", true}, {"B", true}, {"C", false}}));

    const std::vector<std::string> names = {"SAME", "TWICE", "HUGE", "ODD", "WIDE", "TEXT", "CUT", "LATER", "OTHER"};
    const std::vector<std::string_view> views(names.begin(), names.end());
    AssetStage stage;
    // The views point into names, which has to outlive them. A sprite's key is its place in that
    // list.
    stage.bind("zuvu1", AssetStage::doruvidez_names(views));
    add_game_looks(stage, own.settings, "zuvu1");
    const ImageRecord sprite{8, 8, Bytes(64, 7), Bytes(64, 1), {}, {}};
    std::map<std::string, ImageRecord> seen;
    for (size_t i = 0; i < names.size(); ++i) seen[names[i]] = stage.run(int(i), sprite);

    // EGA colour 12 is 255, 85, 85, the nearest to the pack's 250, 80, 80.
    EXPECT_EQ(seen["SAME"].pixels[7], 12);
    EXPECT_EQ(seen["SAME"].cover[7], 1) << "half see-through is drawn";
    EXPECT_EQ(seen["SAME"].cover[8], 0) << "a little more isn't";
    EXPECT_EQ(seen["TWICE"].image, plain(16, 16, red));
    EXPECT_EQ(seen["TWICE"].pixels, sprite.pixels) << "the game's own picture stays";
    EXPECT_EQ(seen["HUGE"].image, plain(8 * 16, 8 * 16, red)) << "more detail than anybody sees is reduced";
    // A offers blue and B green, which is colour 2. C comes last and would give cyan, but it is
    // switched off.
    EXPECT_EQ(seen["LATER"].pixels[0], 2) << "the later pack wins";
    for (const char *name : {"ODD", "WIDE", "TEXT", "CUT", "OTHER"}) EXPECT_EQ(seen[name], sprite) << name;
    // TEXT and WIDE are noted before ODD although ODD's sprite runs first, because they already
    // fail when the packs are loaded. ODD and CUT fail only when their sprites are run.
    EXPECT_EQ(stage.notes,
              (std::vector<std::string>{
                  "asset pack: A/TEXT.png: not a PNG picture; the original is kept",
                  "asset pack: A/WIDE.png: not a PNG picture; the original is kept",
                  "asset pack: A/ODD.png: 12x12 is not 8x8 or a whole multiple of it; the original is kept",
                  "asset pack: A/CUT.png: could not be read; the original is kept"}));
}

TEST(AssetPacks, AFileThatChangedSinceTheGameStartedIsLeftOut) {
    PlayersFolder own;
    const std::string path = own.put("zuvu1", "A", "X.png", plain_png(16, 16));
    AssetStage stage;
    AssetPacks packs;
    packs.load_packs("zuvu1", {"A"}, stage);
    // This size would fit the sprite, but the pack was loaded while the picture was 16x16.
    own.put("zuvu1", "A", "X.png", plain_png(8, 8));
    const ImageRecord sprite{8, 8, Bytes(64, 7), Bytes(64, 1), {}, {}};
    EXPECT_EQ(packs.filter(stage, "X", sprite), sprite);
    EXPECT_EQ(stage.notes.size(), 1u);
}

TEST(AssetPacks, HugePicturesHoldNoGameUpForMinutes) {
    PlayersFolder own;
    for (int i = 1; i <= 9; ++i) own.put("zuvu1", "A", "X" + std::to_string(i) + ".png", png_header(8192, 8192));
    AssetStage stage;
    AssetPacks packs;
    packs.load_packs("zuvu1", {"A"}, stage);
    const ImageRecord sprite{8, 8, Bytes(64, 7), Bytes(64, 1), {}, {}};
    for (int i = 1; i <= 9; ++i) EXPECT_EQ(packs.filter(stage, "X" + std::to_string(i), sprite), sprite);
    // Each of the first eight counts with its 8192 * 8192 pixels towards the common limit although
    // it can't be read, so the ninth finds no room.
    EXPECT_EQ(stage.notes[7], "asset pack: A/X8.png: could not be read; the original is kept");
    EXPECT_EQ(stage.notes[8],
              "asset pack: A/X9.png: no room, the packs' pictures are too large together; the original is kept");
}

TEST(AssetPacks, WriteEverySpriteAsATemplateThatFitsAgain) {
    for (const std::string &id : ALL_GAMES) {
        PlayersFolder own;
        const GameContentsPtr contents = load_contents(made_up_game(id));
        ASSERT_TRUE(contents);
        const TemplatesWritten written = AssetPacks::export_templates(*contents);
        EXPECT_EQ(written.folder, AssetPacks::templates_dir(id));
        EXPECT_EQ(written.failed, 0);
        const std::vector<FileEntry> pictures = list_folder(written.folder + "/sprites");
        EXPECT_GT(pictures.size(), 50u) << id;

        // As a pack they change nothing.
        ASSERT_TRUE(make_folders(AssetPacks::mods_dir(id)));
        // No list is stored for this game, so the new pack counts as switched on.
        ASSERT_TRUE(move_path(written.folder + "/sprites", AssetPacks::mods_dir(id) + "/Templates"));
        const auto looks = [&](AssetStage &stage) { add_game_looks(stage, own.settings, id); };
        const GameContentsPtr again = load_contents(made_up_game(id), nullptr, looks);
        ASSERT_TRUE(again);
        // Shows that the pack really is in the stage; without it, equal sprites would prove
        // nothing.
        EXPECT_FALSE(again->release->stage.is_identity());
        EXPECT_EQ(again->release->stage.notes, std::vector<std::string>());
        for (int i = 0; i < contents->sprite_count(); ++i) {
            const int key = contents->first_sprite() + i;
            const ImageRecord before = contents->sprite(key), now = again->sprite(key);
            EXPECT_EQ(before.cover, now.cover) << contents->sprite_name(key);
            EXPECT_EQ(AssetPacks::to_image(before), AssetPacks::to_image(now)) << contents->sprite_name(key);
        }
    }
}

TEST(AssetPacks, DrawASheetForEachWhoHasSeveralFrames) {
    PlayersFolder own;
    const GameContentsPtr contents = load_contents(made_up_game("zuvu1"));
    const std::string sheets = AssetPacks::export_templates(*contents).folder + "/sheets/";
    const std::optional<std::string> listing = read_text(sheets + "ZUVU.txt");
    const std::optional<Picture> sheet = load_png(sheets + "ZUVU.png");
    ASSERT_TRUE(listing && sheet);
    int cell_w = 0, cell_h = 0, at = 0;
    std::string expected;
    // The greatest width and the greatest height among the ZUVU frames make the cell, so this pass
    // has to be over before any position can be worked out.
    for (int key = 0; key < contents->sprite_count(); ++key)
        if (const ImageRecord img = contents->sprite(key); contents->sprite_name(key).starts_with("ZUVU"))
            cell_w = std::max(cell_w, img.w), cell_h = std::max(cell_h, img.h);
    expected = "cell (column, row): name, size; cells " + std::to_string(cell_w) + "x" + std::to_string(cell_h) +
               ", a one-pixel grid\n";
    for (int key = 0; key < contents->sprite_count(); ++key) {
        const std::string name = contents->sprite_name(key);
        if (!name.starts_with("ZUVU")) continue;
        const Picture frame = AssetPacks::to_image(contents->sprite(key));
        const int column = at % 8, row = at / 8;
        expected += "(" + std::to_string(column) + ", " + std::to_string(row) + "): " + name + ", " +
                    std::to_string(frame.w) + "x" + std::to_string(frame.h) + "\n";
        // One grid line runs along the edge and one between cells: with cells 16 wide, column 2
        // starts at 1 + 2 * 17 = 35. A smaller frame sits in the top left corner of its cell.
        const int left = 1 + column * (cell_w + 1), top = 1 + row * (cell_h + 1);
        for (int y = 0; y < frame.h; ++y)
            ASSERT_TRUE(std::equal(frame.at(0, y), frame.at(0, y) + frame.w * 4, sheet->at(left, top + y))) << name;
        ++at;
    }
    EXPECT_EQ(*listing, expected);
    // The sheet has the width of eight cells and nine grid lines, however many frames there are.
    EXPECT_EQ(sheet->w, 8 * (cell_w + 1) + 1);
    const Rgb grey = EGA_COLORS[8];
    EXPECT_EQ(Bytes(sheet->at(sheet->w - 1, sheet->h - 1), sheet->at(sheet->w - 1, sheet->h - 1) + 4),
              (Bytes{grey.r, grey.g, grey.b, 255}));
}
