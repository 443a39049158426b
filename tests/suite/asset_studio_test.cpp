/*
 * Checks how AssetStudio sorts a game's pictures, judges a drawing, stores it and gives the
 * original back. The first test needs no game, since it calls static functions that work on names
 * alone; the others share a fixture with a made-up game and a player's folder. A drawing goes from
 * a file through check, which only judges it, or through replace, which also puts it into My pack;
 * shown, mine and the pack listing then tell the outcome, and revert undoes it. Messages are
 * compared as text, so a change of wording there needs one here.
 */
#include "suite/asset_studio.h"

#include <gtest/gtest.h>

#include "games/engines.h"
#include "tests/suite/pack_maker.h"
#include "tests/support/made_up_games.h"
#include "tests/support/obstacles.h"

TEST(AssetStudio, SortsSpritesByWhatTheirNamesTell) {
    using Kind = SpriteCategory;
    const std::vector<std::string> names = {
        "ZUVUJUMPR1SPR",  "ZUVUJUMPR2SPR",     "EXTRAZUVU1SPR",     "BONUS100SPR",
        "CARROTRUNL1SPR", "CARROTRUNR1SPR",    "CARROTLEAPL1SPR",   "DADIVOBOOM1SPR",
        "CURSORARROWSPR", "ASPARAGUSRUNL1SPR", "ASPARAGUSRUNR1SPR", "SPRITE_12",
        "SPRITE_13",      "CARROTSTANDSPR",    "ROBO_RUN1SPR",      "ROBO_RUN2SPR"};
    // The order counts: Zuvu first, creatures as their first names occur in the input, then the
    // collected groups. CARROTSTANDSPR stands far from the other carrots and must still join them,
    // and EXTRAZUVU1SPR goes to Items although it contains ZUVU.
    const std::vector<SpriteCategory> sorted = {
        {"Zuvu", {"ZUVUJUMPR1SPR", "ZUVUJUMPR2SPR"}, Kind::ZUVU},
        {"Carrot", {"CARROTRUNL1SPR", "CARROTRUNR1SPR", "CARROTLEAPL1SPR", "CARROTSTANDSPR"}, Kind::CREATURE},
        {"Asparagus", {"ASPARAGUSRUNL1SPR", "ASPARAGUSRUNR1SPR"}, Kind::CREATURE},
        {"Sprite", {"SPRITE_12", "SPRITE_13"}, Kind::CREATURE},
        {"Robo", {"ROBO_RUN1SPR", "ROBO_RUN2SPR"}, Kind::CREATURE},
        {"Items", {"EXTRAZUVU1SPR", "BONUS100SPR"}, Kind::ITEMS},
        {"Shots and effects", {"DADIVOBOOM1SPR"}, Kind::EFFECTS},
        {"Other", {"CURSORARROWSPR"}, Kind::OTHER}};
    EXPECT_EQ(AssetStudio::sort_into("vadadir", names), sorted);

    // base drops SPR at either end, stem also drops the digits at the end, and anim_key puts # for
    // a frame number. SPR_1UP12 gives 1UP12, 1UP and SPR_1UP#, so the leading 1 stays. The 100 in
    // BONUS100SPR doesn't count as a frame number. No word is cut down to nothing: SPR stays SPR,
    // and the stem of SPR_42 is 42.
    const std::array<std::string, 4> words[] = {// name, base, stem, animation
                                                {"ZUVUJUMPR1SPR", "ZUVUJUMPR1", "ZUVUJUMPR", "ZUVUJUMPR#SPR"},
                                                {"SPR_100_POINTS", "100_POINTS", "100_POINTS", "SPR_100_POINTS"},
                                                {"BONUS100SPR", "BONUS100", "BONUS", "BONUS100SPR"},
                                                {"SPR_1UP12", "1UP12", "1UP", "SPR_1UP#"},
                                                {"SPR", "SPR", "SPR", "SPR"},
                                                {"SPR_42", "42", "42", "SPR_#"}};
    for (const auto &[name, base, stem, anim] : words) {
        EXPECT_EQ(AssetStudio::base(name), base);
        EXPECT_EQ(AssetStudio::stem(name), stem);
        EXPECT_EQ(AssetStudio::anim_key(name), anim);
    }
}

class Studio : public testing::Test {
protected:
    // A failed ASSERT leaves before the null pointer is used, and GoogleTest then skips the test
    // body. sprite is a copy, so its size stays at hand while the studio changes.
    void SetUp() override {
        ASSERT_TRUE(studio);
        studio->refresh(own.settings);
        sprite = studio->sprites.at(NAME);
    }
    std::string file(const std::string &name, ByteView bytes) {
        const std::string path = own.disk.path + "/drawn/" + name;
        EXPECT_TRUE(write_file(path, bytes));
        return path;
    }
    Bytes red(int times) { return plain_png(sprite.w * times, sprite.h * times); }

    const std::string NAME = "ZUVUWALKR1SPR";
    PlayersFolder own;
    std::unique_ptr<AssetStudio> studio = AssetStudio::open(made_up_game("zuvu1"));
    ImageRecord sprite;
};

TEST_F(Studio, TellsWhatItKnowsOfASprite) {
    EXPECT_EQ(studio->title(), "Zuvu 1");
    const auto [at, frames] = studio->frames_of("ZUVUWALKR2SPR");
    EXPECT_EQ(at, 1);
    EXPECT_EQ(frames, (std::vector<std::string>{NAME, "ZUVUWALKR2SPR", "ZUVUWALKR3SPR", "ZUVUWALKR4SPR"}));
    // Counts may not rise from one colour to the next. before starts as the whole area, the limit
    // for the first count, and then holds the previous count. For 100 pixels, counts of 50, 30 and
    // 5 pass with 15 clear ones; 30 ahead of 50 would fail.
    int drawn = 0, before = sprite.w * sprite.h;
    for (const auto &[color, count] : studio->colours_used(NAME)) {
        EXPECT_LE(count, before);
        drawn += before = count;
    }
    EXPECT_EQ(drawn + studio->clear_pixels(NAME), sprite.w * sprite.h);
    EXPECT_TRUE(studio->colours_used("NOBODY").empty());
    EXPECT_TRUE(studio->original("NOBODY").empty());
    EXPECT_EQ(studio->shown(NAME), studio->original(NAME));
    EXPECT_FALSE(AssetStudio::open(FoundGame()));
}

TEST_F(Studio, SaysWhyAPictureDoesntFit) {
    const std::string size = std::to_string(sprite.w) + "x" + std::to_string(sprite.h);
    const auto times = [&](int by) { return std::to_string(sprite.w * by) + "x" + std::to_string(sprite.h * by); };
    // Cutting 20 bytes takes the 12-byte IEND chunk and the end of the chunk before it. The start
    // is still that of a PNG, so the damage shows only on decoding, which has its own message.
    Bytes cut = red(1);
    cut.resize(cut.size() - 20);
    const std::string solid =
        " Nothing in it is see-through, so it draws as a solid box; to see through a part, make it transparent (alpha "
        "under half) in your paint program.";
    // scale is 0 for a refused picture and otherwise the multiple found, so it also gives the
    // expected ok. The ending matters as well as the content: a.JPG holds a valid PNG and is
    // refused, while a.PNG passes. Doubling the width alone is refused, since both sides must grow
    // by the same factor.
    const struct {
        std::string name;
        Bytes bytes;
        int scale;
        std::string message;
    } cases[] = {
        {"a.JPG", red(1), 0,
         "a.JPG is not a PNG picture (a .jpg file). Save it as PNG (.png) in your paint program and try again."},
        {"a", red(1), 0,
         "a is not a PNG picture (it has no .png ending). Save it as PNG (.png) in your paint program and try again."},
        {"a.png", bytes_of("text"), 0,
         "a.png ends in .png but is not a PNG picture inside. Save it as PNG again and try again."},
        {"a.png", png_header(8193, 1), 0,
         "a.png ends in .png but is not a PNG picture inside. Save it as PNG again and try again."},
        {"a.png", plain_png(sprite.w * 2, sprite.h), 0,
         "a.png is " + std::to_string(sprite.w * 2) + "x" + std::to_string(sprite.h) + ". " + NAME + " needs " + size +
             ", or a whole multiple of that: " + times(2) + " (2x), " + times(3) + " (3x), " + times(4) + " (4x)."},
        {"a.png", cut, 0, "a.png could not be read as a picture. Save it as PNG again and try again."},
        {"a.PNG", red(1), 1,
         "a.PNG (" + size + ") replaces " + NAME +
             ", its own size: drawn in every view, each colour as the nearest of the 16 EGA colours." + solid},
        {"a.png", red(3), 3,
         "a.png (" + times(3) + ") replaces " + NAME +
             ", 3x: drawn at 3 times the detail in Enhanced; Classic and the 320x200 picture keep the original." +
             solid},
        {"a.png", write_png(studio->original(NAME)), 1,
         "a.png (" + size + ") replaces " + NAME +
             ", its own size: drawn in every view, each colour as the nearest of the 16 EGA colours."},
    };
    for (const auto &it : cases) {
        const PictureCheck result = studio->check(file(it.name, it.bytes), NAME);
        EXPECT_EQ(result.message, it.message);
        EXPECT_EQ(result.ok, it.scale > 0);
        EXPECT_EQ(result.scale, it.scale);
    }
    // The path doesn't exist either, yet the unknown sprite name is what gets reported.
    EXPECT_EQ(studio->check("/x/a.png", "NOBODY").message, "a.png: Zuvu 1 has no picture named NOBODY.");
    EXPECT_FALSE(exists(studio->my_dir()));
}

TEST_F(Studio, PutsPicturesIntoMyPackAndTakesThemOut) {
    const Rgb blue{0, 0, 170};
    own.put("zuvu1", "Z", NAME + ".png", plain_png(sprite.w, sprite.h, blue));
    own.put("zuvu1", "My pack", "zuvuwalkr1spr.PNG", plain_png(sprite.w, sprite.h, blue));  // copied there by hand
    // My pack starts switched off and ahead of Z. replace must switch it on and move it to the
    // end, because with both on, the later pack's picture is the one shown.
    ASSERT_TRUE(AssetPacks::store(own.settings, "zuvu1", {{"My pack", false}, {"Z", true}}));
    const std::string drawn = file("a.png", red(2));
    const PictureCheck put = studio->replace(drawn, NAME, own.settings);
    ASSERT_TRUE(put.ok && put.settings_saved) << put.message;
    EXPECT_TRUE(put.message.ends_with(" Saved in My pack; it shows the next time you play."));
    EXPECT_EQ(AssetPacks::listing(Settings(own.settings.path), "zuvu1"), (PackList{{"Z", true}, {"My pack", true}}));
    EXPECT_EQ(studio->shown(NAME), plain(sprite.w * 2, sprite.h * 2, {255, 85, 85}));
    EXPECT_EQ(studio->mine, std::set<std::string>{NAME});
    // The hand-copied file differs from NAME.png only in case and means the same sprite, so it
    // must go, or two files would claim one sprite.
    EXPECT_EQ(list_folder(studio->my_dir()).size(), 1u);
    EXPECT_EQ(read_file(studio->my_dir() + "/" + NAME + ".png"), read_file(drawn)) << "the player's own file";

#ifndef _WIN32
    {
        // The limit ends with this block, so revert below runs without it. b.png is empty, so the
        // helper can still write it here.
        const FullDisk full(10);
        const PictureCheck failed = studio->replace(file("b.png", {}), NAME, own.settings);
        EXPECT_FALSE(failed.ok);
        const PictureCheck no_room = studio->replace(drawn, NAME, own.settings);
        EXPECT_EQ(no_room.message, "Tovaglider could not write into " + studio->my_dir() + ".");
        EXPECT_EQ(read_file(studio->my_dir() + "/" + NAME + ".png"), read_file(drawn)) << "the older one stays";
    }
#endif
    EXPECT_EQ(
        studio->revert(NAME, own.settings).message,
        "My pack's " + NAME + " is gone; the pack \"Z\" still replaces it (switch it off on the Asset packs page).");
    EXPECT_EQ(studio->shown(NAME), plain(sprite.w, sprite.h, blue));
    EXPECT_EQ(studio->revert(NAME, own.settings).message, NAME + " is not replaced in My pack.");
}

TEST_F(Studio, TakesSeveralFilesByTheirNames) {
    const std::string one = file("zuvuwalkr1spr.png", red(1)), other = file("hello.png", red(1));
    // With several files, each is matched by its own name in either case, and the sprite passed in
    // serves as the example in the refusal. lines follows the order of the files, so lines[1] is
    // about hello.png.
    const AssetStudio::Replaced several = studio->replace_files({one, other}, "ZUVUWALKR2SPR", own.settings);
    EXPECT_EQ(several.names, std::vector<std::string>{NAME});
    ASSERT_EQ(several.lines.size(), 2u);
    EXPECT_EQ(several.lines[1],
              "hello.png: Zuvu 1 has no picture named HELLO (name the file as the picture it replaces, as "
              "ZUVUWALKR2SPR.png).");
    // A single file with an unknown name goes to the chosen sprite instead, so the same hello.png
    // is accepted now.
    EXPECT_EQ(studio->replace_files({other}, "ZUVUWALKR2SPR", own.settings).names[0], "ZUVUWALKR2SPR");
    EXPECT_EQ(studio->mine.size(), 2u);
    EXPECT_EQ(studio->revert(NAME, own.settings).message,
              NAME + " is the game's own again (from the next time you play).");

    const std::string written = studio->export_template(NAME);
    EXPECT_EQ(written, AssetPacks::templates_dir("zuvu1") + "/sprites/" + NAME + ".png");
    EXPECT_TRUE(studio->check(written, NAME).ok);
    EXPECT_EQ(studio->export_template("NOBODY"), "");
}
