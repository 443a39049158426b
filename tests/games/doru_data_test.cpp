// The reader of Zuvu 1-3 releases, on made-up releases and on damaged ones.
#include <gtest/gtest.h>

#include <random>

#include "base/files.h"
#include "games/doruvidez/doru_data.h"
#include "games/doruvidez/doru_names.h"
#include "tests/releases/packers.h"
#include "tests/releases/releases.h"

namespace doru {

using Files = std::map<std::string, Bytes>;

// Gives back an empty string for a release that loads, and the reader's message otherwise. A
// refusal without a message would look like success here, so the expected text must not be empty.
static std::string load_error(const Files &files, const std::string &ext) {
    DoruData data;
    return data.load_game(ReleaseFiles(files), ext) ? "" : data.error;
}

TEST(DoruData, ReadsEveryEpisode) {
    for (const int episode : {1, 2, 3}) {
        const std::string number = std::to_string(episode);
        const DoruNames &names = doru_names(episode);
        DoruData data;
        ASSERT_TRUE(data.load_game(ReleaseFiles(made_up_release("zuvu" + number).files), "CK" + number)) << data.error;
        EXPECT_EQ(size_t(data.num_sprites), names.SPRITE_NAMES.size());
        EXPECT_EQ(size_t(data.num_pics), names.PICTURE_NAMES.size());
        // One sound more than there are names is expected, whereas the counts of sprites and
        // pictures match their names exactly.
        EXPECT_EQ(data.sounds.size(), names.SOUND_NAMES.size() + 1);
        // The division drops a remainder: for episode 1, sizes from 611 * 12 = 7332 up to 7343
        // would pass.
        EXPECT_EQ(data.tileinfo.size() / 12, size_t(episode == 1 ? 611 : episode == 2 ? 689 : 715));
        EXPECT_FALSE(data.help_text.empty());
        // An empty list would let the loop below pass without loading a single level, so it ends
        // the test here.
        ASSERT_FALSE(data.level_numbers().empty());
        for (const int level : data.level_numbers()) EXPECT_TRUE(data.load_level(level)) << level;
        // The name is in lower case while the release keeps the file as FINALE.CK1, so the lookup
        // must ignore case.
        EXPECT_EQ(data.load_picture_file("finale.ck" + number).size(), 64000u);
    }
}

TEST(DoruData, SaysWhatIsWrongWithARelease) {
    const Files &one = made_up_release("zuvu1").files, &two = made_up_release("zuvu2").files;
    // The second half becomes zeros but the length stays, so a check of the file's size alone
    // can't find this damage.
    const auto half_lost = [](Bytes &b) { std::fill(b.begin() + ptrdiff_t(b.size() / 2), b.end(), uint8_t(0)); };
    // The expected texts are only beginnings, since what follows, such as the reason after "cannot
    // open (", is not pinned down. A lost SOUNDS.CK1 is reported against ZUVU1.EXE instead of the
    // lost file.
    const struct {
        const char *ext, *file;
        std::function<void(Bytes &)> damage;  // none: the file is missing
        const char *error;
    } cases[] = {
        {"CK1", "EGALATCH.CK1", nullptr, "EGALATCH.CK1: cannot open ("},
        {"CK1", "SOUNDS.CK1", nullptr, "ZUVU1.EXE: no known offset for sounds in this version"},
        {"CK1", "PREVIEWS.CK1", nullptr, "PREVIEWS.CK1: cannot open ("},
        {"CK1", "HELPTEXT.CK1", [](Bytes &b) { b.clear(); }, "HELPTEXT.CK1: file is empty"},
        {"CK1", "EGAHEAD.CK1", [](Bytes &b) { b.resize(43); }, "EGAHEAD.CK1: header is only 43 bytes"},
        {"CK1", "EGAHEAD.CK1", [](Bytes &b) { b[41] = 0xFF; }, "EGAHEAD.CK1: sprite table (-"},
        {"CK1", "EGAHEAD.CK1", [](Bytes &b) { b[11] = 0x7F; }, "EGAHEAD.CK1: picture table (18 entries at 21"},
        {"CK1", "EGALATCH.CK1", [](Bytes &b) { b.resize(b.size() / 2); }, "EGALATCH.CK1: LZW stream ran past the end"},
        {"CK1", "EGALATCH.CK1", [](Bytes &b) { b[4] = 11; }, "EGALATCH.CK1: LZW code length 11 is not 12, 13 or 14"},
        {"CK1", "ZUVU1.EXE", [](Bytes &b) { b[28] = 'X'; }, "ZUVU1.EXE: not an LZEXE 0.91 program"},
        {"CK1", "SOUNDS.CK1", [](Bytes &b) { b[0] = 'X'; }, "SOUNDS.CK1: no SND header"},
        {"CK2", "EGASPRIT.CK2", [](Bytes &b) { b.resize(b.size() - 1); }, "EGASPRIT.CK2: "},
        {"CK2", "EGASPRIT.CK2", half_lost, "EGASPRIT.CK2: a whole plane of its pictures is lost"},
        {"CK2", "EGALATCH.CK2", half_lost, "EGALATCH.CK2: a whole plane of its pictures is lost"},
    };
    for (const auto &c : cases) {
        // A fresh copy for each row keeps the damage of one row out of the next.
        Files files = c.ext == std::string("CK1") ? one : two;
        // A function made from nullptr is empty and tests as false, which selects the erasing. The
        // names must match the release's keys exactly, because the square brackets would quietly
        // add an empty file under an unknown name.
        if (c.damage)
            c.damage(files[c.file]);
        else
            files.erase(c.file);
        // A load that succeeds yields an empty string, which matches none of the rows, so each row
        // also proves that the release was refused.
        EXPECT_EQ(load_error(files, c.ext).substr(0, strlen(c.error)), c.error) << c.file;
    }
}

TEST(DoruData, RefusesLevelsThatDoNotFitTheirHeader) {
    DoruData data;
    ASSERT_TRUE(data.load_game(ReleaseFiles(made_up_release("zuvu1").files), "CK1")) << data.error;
    // Width, height and number of planes are the words at bytes 0, 2 and 4, and the plane size is
    // the word at byte 14. The size is that of the expanded level, so it can contradict the
    // header.
    const auto level = [](int width, int height, int planes, int planesize, size_t size) {
        ByteWriter out;
        out.u16(uint16_t(width)), out.u16(uint16_t(height)), out.u16(uint16_t(planes));
        out.fill_to(14);
        out.u16(uint16_t(planesize));
        out.fill_to(size);
        return pack_rlew(out.data);
    };
    // A plane of 30x20 words takes 30 * 20 * 2 = 1200 bytes, and two of them after the first 32
    // bytes need 2432, so 2430 is refused. The last three rows skip the packer: a file starts with
    // its expanded length, low byte first, and 0, 0, 0, 0x7F reads as 0x7F000000 = 2130706432.
    const struct {
        Bytes file;
        const char *error;
    } cases[] = {
        {level(30, 20, 2, 1200, 32 + 2400), ""},
        {level(30, 20, 5, 1200, 32 + 6000), "LEVEL01.CK1: header says 30x20 with 5 planes"},
        {level(-3, 20, 2, 1200, 32 + 2400), "LEVEL01.CK1: header says -3x20 with 2 planes"},
        {level(30, 20, 2, 1198, 32 + 2400), "LEVEL01.CK1: plane size 1198 is less than 30x20 words"},
        {level(30, 20, 2, 1200, 32 + 2398), "LEVEL01.CK1: 2 planes of 1200 bytes do not fit in 2430 expanded bytes"},
        {level(30, 20, 2, 1200, 20), "LEVEL01.CK1: expanded to only 20 bytes"},
        {{1, 2}, "LEVEL01.CK1: RLEW file is only 2 bytes"},
        {{0, 0, 0, 0x7F, 0, 0}, "LEVEL01.CK1: RLEW output of 2130706432 bytes is too large"},
        {{8, 0, 0, 0, 0xFE, 0xFE, 1}, "LEVEL01.CK1: RLEW run cut short at byte 4"},
    };
    for (const auto &c : cases) {
        data.override_file("level01.ck1", c.file);  // as the level maker does for a play-test
        std::string error;
        // The row with an empty message is the one that must load. Messages are compared whole
        // here, so a good level must also leave the error empty.
        EXPECT_EQ(data.load_level(1, &error).has_value(), *c.error == 0) << c.error;
        EXPECT_EQ(error, c.error);
    }
}

// Only so do an import and the search for games tell a damaged copy from a good one: nothing lists these files' digests.
TEST(DoruData, NoticesLevelsAndPicturesInWhichManyBytesChanged) {
    // A fixed seed makes the damage the same on each run, so a failure can be repeated.
    std::mt19937 random(3);
    const Files whole = made_up_release("zuvu1").files;
    for (const char *name : {"LEVEL03.CK1", "LEVEL13.CK1", "FINALE.CK1"}) {
        int noticed = 0;
        for (int round = 0; round < 100; ++round) {
            Bytes bytes = whole.at(name);
            // The first four bytes, which hold a level's expanded length, are spared. The value
            // combined with a byte lies between 1 and 255, so each hit changes the byte it lands
            // on.
            for (int i = 0; i < 200; ++i) bytes[4 + random() % (bytes.size() - 4)] ^= uint8_t(1 + random() % 255);
            const bool level = *name == 'L';
            // An empty result is how the expanders report failure, and it counts as one noticed
            // copy.
            noticed += (level ? DoruData::rlew_expand(bytes, name) : DoruData::rle_expand(bytes, name)).empty();
        }
        EXPECT_GE(noticed, 90) << name;
    }
}

TEST(DoruData, UnpacksWhatThePackersMade) {
    std::mt19937 random(7);
    Bytes noise(60000), runs;
    for (uint8_t &byte : noise) byte = uint8_t(random() % 23);
    // Doubling the length gives runs of 0 to 118 bytes and keeps the total even, as RLEW works in
    // 16-bit words.
    for (int i = 0; i < 500; ++i) runs.insert(runs.end(), 2 * (random() % 60), uint8_t(random() % 4));
    for (const Bytes &bytes : {noise, runs}) {
        std::string error;
        EXPECT_EQ(DoruData::lzw_expand(pack_lzw(bytes), "lzw", &error), bytes) << error;
        EXPECT_EQ(DoruData::rlew_expand(pack_rlew(bytes), "rlew", &error), bytes) << error;
        EXPECT_EQ(DoruData::rle_expand(pack_rle(bytes), "rle", &error), bytes) << error;
    }
    // A run longer than the room that is left stops there.
    EXPECT_EQ(DoruData::rlew_expand(Bytes{4, 0, 0, 0, 0xFE, 0xFE, 9, 0, 5, 6}, "run"), (Bytes{5, 6, 5, 6}));
}

TEST(DoruData, PutsFilteredSpritesIntoThePlanesOfEveryCopy) {
    DoruData data;
    // The filter has to be added before load_game, which passes the images through it. Images with
    // other names go back unchanged.
    data.stage.add_filter([](AssetStage &, int key, const std::string &name, const ImageRecord &image) {
        ImageRecord changed = image;
        if (name == "ZUVUSHOTSPR") {
            EXPECT_EQ(key, doru_names(1).S.ZUVUSHOTSPR);
            std::fill(changed.pixels.begin(), changed.pixels.end(), 9);
            std::fill(changed.cover.begin(), changed.cover.end(), 1);
        }
        return changed;
    });
    ASSERT_TRUE(data.load_game(ReleaseFiles(made_up_release("zuvu1").files), "CK1")) << data.error;
    const int number = doru_names(1).S.ZUVUSHOTSPR;
    // The table has four entries for each sprite, hence the factor 4, and this takes the first.
    // Its shape is an offset within one plane of spritesize bytes.
    const size_t shape = size_t(data.sprite_entries[size_t(number) * 4].shape);
    // Colour 9 is binary 1001, so planes 0 and 3 are filled with ones and planes 1 and 2 with
    // zeros. The fifth plane holds 0 where the cover is 1.
    for (const auto &[plane, byte] : {std::pair(0, 255), {1, 0}, {2, 0}, {3, 255}, {4, 0}})
        EXPECT_EQ(data.sprite_planes[size_t(plane) * data.spritesize + shape], byte) << plane;
    EXPECT_EQ(data.sprites[number].pixels[0], 9);
}

// Whatever a file holds, the reader answers with an error or with a release that can be used.
TEST(DoruData, SurvivesRandomDamage) {
    std::mt19937 random(1);
    const Files whole = made_up_release("zuvu1").files;
    for (int round = 0; round < 300; ++round) {
        Files files = whole;
        const char *names[] = {"EGAHEAD.CK1", "EGALATCH.CK1", "EGASPRIT.CK1",
                               "SOUNDS.CK1",  "LEVEL01.CK1",  "FINALE.CK1"};
        // A reference into this round's copy, so the damage below reaches the release that is
        // loaded. The 300 rounds give each of the six files 50 turns.
        Bytes &file = files[names[round % 6]];
        for (int i = 0; i < 4; ++i) {  // headers are hit as often as the rest
            const size_t end = random() % 2 ? file.size() : std::min<size_t>(file.size(), 64);
            file[random() % end] = random() % 4 ? uint8_t(random()) : 255;
        }
        if (random() % 8 == 0) file.resize(random() % file.size());
        DoruData data;
        if (!data.load_game(ReleaseFiles(files), "CK1")) {
            EXPECT_FALSE(data.error.empty());
            continue;
        }
        // The results are dropped on purpose: a level or picture may still be refused, but the
        // calls must return.
        data.load_level(1);
        data.load_picture_file("FINALE.CK1");
    }
}

}  // namespace doru
