// Title pictures: made by playing a release unseen, kept in the user folder, and drawn sharp in any size.
#include "shell/library/title_art.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/files.h"
#include "base/folders.h"
#include "shell/library/game_finder.h"
#include "shell/title_picture.h"
#include "tests/releases/dreams.h"
#include "tests/releases/releases.h"

namespace {

// Each test starts with the made-up zuvu2 release unpacked in a temporary folder and identified as
// the finder would do it. The user folder is moved beside it, so that kept pictures land there and
// go with it.
class TitleArtTest : public testing::Test {
protected:
    TitleArtTest() {
        replace_platform_user_dir(join_path(disk.path, "user"));
        auto known = std::make_shared<KnownReleases>(KnownReleases::built_in());
        // The finder has to know the made-up release as well, or identify() would return an empty
        // list and at(0) would throw before the test begins.
        known->add_json(made_up_table());
        for (const auto &[name, bytes] : made_up_release("zuvu2").files)
            write_file(join_path(disk.path, "game/" + name), bytes);
        game = GameFinder(known).identify(join_path(disk.path, "game")).at(0);
    }
    ~TitleArtTest() override { replace_platform_user_dir(home); }

    // Members are initialised before the constructor's body runs, so this holds the user folder as
    // it was before the body replaces it. The destructor puts it back for the tests that follow.
    const std::string home = platform_user_dir();
    TemporaryFolder disk;
    FoundGame game;
    TitleArt artist;
};

}  // namespace

TEST_F(TitleArtTest, IsMadeOnceForEachReleaseAndFolder) {
    const auto before = list_folder(join_path(disk.path, "game"));
    const auto picture = artist.make(game);
    ASSERT_TRUE(picture);
    EXPECT_EQ(std::pair(picture->w, picture->h), std::pair(320, 200));
    EXPECT_EQ(list_folder(join_path(disk.path, "game")).size(), before.size());
    EXPECT_FALSE(exists(join_path(disk.path, "user/saves"))) << "an unseen run leaves nothing behind";

    const std::string kept = TitleArt::cache_path(game);
    // A different picture takes the place of the kept one. If make() played the release again, it
    // would return the first picture and not this one.
    Picture other(320, 200);
    ASSERT_TRUE(save_png(kept, other, false));
    EXPECT_NE(*artist.make(game), *picture) << "the kept one is shown";
    // Text can't be read as a PNG, so make() has to fall back on playing the release, and it has
    // to write the file anew as well.
    write_text(kept, "damaged");
    EXPECT_EQ(*artist.make(game), *picture);
    EXPECT_EQ(*load_png(kept), *picture);

    // The path of a kept picture depends on the folder, whatever its capitals, and on the version.
    // Were one of them left out, two copies could show each other's title.
    FoundGame same = game, moved = game, newer = game;
    same.folder = upper_case(game.folder);
    moved.folder += "/elsewhere";
    newer.version = "v2";
    EXPECT_EQ(TitleArt::cache_path(same), kept);
    EXPECT_NE(TitleArt::cache_path(moved), kept);
    EXPECT_NE(TitleArt::cache_path(newer), kept);
}

TEST_F(TitleArtTest, AReleaseThatNoLongerLoadsOrACancelledRunGivesNone) {
    artist.cancel = true;
    EXPECT_FALSE(artist.make(game));
    // The flag has to be cleared, so that the second failure comes from the deleted program alone.
    artist.cancel = false;
    remove_file(join_path(disk.path, "game/" + game.exe));
    EXPECT_FALSE(artist.make(game));
    EXPECT_FALSE(exists(TitleArt::cache_path(game)));
}

// The later games have their title among their pictures: nobody needs to play them. A copy whose pictures have no names
// shows none, and the player learns why.
TEST_F(TitleArtTest, LaterGamesGiveTheirsAtOnceOrSayWhatIsMissing) {
    FoundGame later;
    later.id = "zuvu4", later.version = "made up", later.folder = join_path(disk.path, "later");
    for (const auto &[name, bytes] : made_up_release("zuvu4").files) write_file(join_path(later.folder, name), bytes);
    std::string why_not;
    const auto picture = artist.make(later, &why_not);
    ASSERT_TRUE(picture);
    EXPECT_EQ(std::pair(picture->w, picture->h), std::pair(320, 200));
    EXPECT_EQ(why_not, "");

    remove_file(join_path(later.folder, "GFXCHUNK.CK4"));
    // The same folder gave a picture a moment ago. That none comes now shows that a later game's
    // files are read at each call, with no kept picture to hide the loss.
    EXPECT_FALSE(artist.make(later, &why_not));
    EXPECT_NE(why_not.find("GFXCHUNK.CK4 is missing"), std::string::npos) << why_not;
    later.why_not_played = why_not;
    EXPECT_TRUE(use_of(later).readable);
    EXPECT_FALSE(use_of(later).playable);
    EXPECT_EQ(use_of(later).why_not, why_not);
}

TEST_F(TitleArtTest, AReleasesOwnTitlePictureIsTaken) {
    FoundGame dreams;
    dreams.id = "vadadir", dreams.version = "v1.93 EGA", dreams.folder = join_path(disk.path, "dreams");
    for (const auto &[name, bytes] : made_up_dreams(true).files) write_file(join_path(dreams.folder, name), bytes);
    std::string why_not;
    EXPECT_TRUE(artist.make(dreams, &why_not));
    EXPECT_EQ(why_not, "");
    remove_file(join_path(dreams.folder, "VADADIR.MAP"));
    EXPECT_FALSE(artist.make(dreams, &why_not)) << "each time";
}

TEST(TitlePicture, KeepsEveryDotInAnySize) {
    Picture picture(4, 2);
    for (int i = 0; i < 8; ++i) picture.rgba[size_t(i * 4 + 3)] = 255;
    // One white dot at (1, 0) among eight; its alpha is already set above.
    std::fill_n(picture.at(1, 0), 3, uint8_t(255));
    const Picture three = scaled(picture, 12, 6);
    for (int y = 0; y < 6; ++y)
        for (int x = 0; x < 12; ++x) EXPECT_EQ(three.at(x, y)[0], picture.at(x / 3, y / 3)[0]) << x << "," << y;
    // Each new dot covers four old ones. Here one of the four is white: a plain mean of the bytes
    // would be 64, but 128 is what 255 * sqrt(1/4) gives, a mean of light and not of bytes.
    const Picture half = scaled(picture, 2, 1);
    EXPECT_EQ(half.at(0, 0)[0], 128) << "a quarter of the light";
    EXPECT_EQ(half.at(1, 0)[0], 0);
    EXPECT_EQ(scaled(picture, 4, 2), picture);
}

TEST_F(TitleArtTest, ATitleThatLiesInTheReleaseIsColoured) {
    const auto picture = TitleArt::picture_of({8, 1, {0, 1, 2, 3, 4, 5, 6, 15}, {}, {}, {}});
    ASSERT_TRUE(picture);
    EXPECT_EQ(std::vector<uint8_t>(picture->at(7, 0), picture->at(7, 0) + 4), std::vector<uint8_t>(4, 255));
    EXPECT_FALSE(TitleArt::picture_of({}));
}
