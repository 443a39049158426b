/*
 * Sends small sprites through an AssetStage and checks what its filters may change. A filter gets
 * an unpacked ImageRecord and returns one. After run_masked has taken a chunk through the filters,
 * planar_masked packs the result back into the chunk's planes, and without a changed result it
 * returns the chunk as it came. The last test covers the tables that give sprites their names.
 */
#include "games/formats/asset_stage.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>

namespace {

// A chunk of one byte by two rows and four bytes that belong to the chunk.
const Bytes CHUNK = {0xF0, 0x0F, 0x0F, 0, 0, 0, 0x05, 0xA0, 0, 0, 1, 2, 3, 4};

ImageRecord recolour(AssetStage &, int, const std::string &, const ImageRecord &img) {
    ImageRecord changed = img;
    std::replace(changed.pixels.begin(), changed.pixels.end(), uint8_t(1), uint8_t(2));
    return changed;
}

}  // namespace

TEST(AssetStage, LeavesUntouchedSpritesAlone) {
    AssetStage stage;
    const ImageRecord img{8, 2, Bytes(16, 1), Bytes(16, 1), {}, {}};
    EXPECT_TRUE(stage.is_identity());
    // The addresses are compared: an unchanged sprite comes back as the same object, even when a
    // filter returned an equal copy, as checked below.
    EXPECT_EQ(&stage.run(3, img), &img);
    EXPECT_EQ(stage.planar_masked(3, CHUNK, 1, 2), CHUNK);

    int calls = 0;
    stage.add_filter([&](AssetStage &, int, const std::string &name, const ImageRecord &same) {
        EXPECT_EQ(name, "SPRITE_3");
        ++calls;
        return same;
    });
    EXPECT_EQ(&stage.run(3, img), &img);
    stage.run_masked(3, CHUNK, 1, 2);
    EXPECT_EQ(stage.planar_masked(3, CHUNK, 1, 2), CHUNK);
    // One call comes from run and one from run_masked; planar_masked calls no filter itself.
    EXPECT_EQ(calls, 2);
    EXPECT_TRUE(stage.extras(3).empty());

    stage.notes.push_back("a pack's message");
    stage.clear_filters();
    EXPECT_TRUE(stage.is_identity());
    EXPECT_TRUE(stage.notes.empty());
}

TEST(AssetStage, PutsFilteredSpritesBackIntoTheirChunk) {
    AssetStage stage;
    int calls = 0;
    stage.add_filter([&](AssetStage &s, int key, const std::string &name, const ImageRecord &img) {
        ++calls;
        // A clear mask bit means covered: 0xF0 gives four open and four covered pixels, 0x0F the
        // reverse. Each plane then adds one bit to a pixel, so in the first row 0x0F in plane 0
        // and 0x05 in plane 2 make 1, 5, 1, 5.
        EXPECT_EQ(img.cover, (Bytes{0, 0, 0, 0, 1, 1, 1, 1, 1, 1, 1, 1, 0, 0, 0, 0}));
        EXPECT_EQ(img.pixels, (Bytes{0, 0, 0, 0, 1, 5, 1, 5, 4, 0, 4, 0, 0, 0, 0, 0}));
        return recolour(s, key, name, img);
    });
    stage.run_masked(3, CHUNK, 1, 2);
    // A sprite of one byte by two rows needs 2 bytes of mask and 4 x 2 of planes, ten in all, so
    // these nine never reach the filter.
    stage.run_masked(4, Bytes(9), 1, 2);
    // The first row 1, 5, 1, 5 became 2, 5, 2, 5: plane 0 keeps 0x05 and plane 1 gets 0x0A. Mask,
    // second row and the four last bytes stay.
    const Bytes changed = {0xF0, 0x0F, 0x05, 0, 0x0A, 0, 0x05, 0xA0, 0, 0, 1, 2, 3, 4};
    EXPECT_EQ(stage.planar_masked(3, CHUNK, 1, 2), changed);
    Bytes other = CHUNK;
    // The bytes behind the planes come from the chunk passed in now, not from the one that was
    // filtered.
    other[13] = 9;
    EXPECT_EQ(stage.planar_masked(3, other, 1, 2)[13], 9);
    EXPECT_EQ(calls, 1) << "each sprite goes through once";
    EXPECT_EQ(stage.planar_masked(4, Bytes(9), 1, 2), Bytes(9)) << "too short for a sprite";
    stage.bind("zuvu1", {});
    EXPECT_EQ(stage.planar_masked(3, CHUNK, 1, 2), CHUNK) << "another game's sprite";
}

TEST(AssetStage, DropsPicturesOfAnotherSize) {
    const ImageRecord img{8, 2, Bytes(16, 1), Bytes(16, 1), {}, {}};
    // Besides matching sizes, a larger image needs the same whole factor on both sides of the 8 x
    // 2 sprite: 12 x 3 and 16 x 2 are dropped, while 16 x 4 is kept further down.
    const std::function<void(ImageRecord &)> faults[] = {
        [](ImageRecord &r) { r.w = 16; },          [](ImageRecord &r) { r.pixels.resize(8); },
        [](ImageRecord &r) { r.cover.clear(); },   [](ImageRecord &r) { r.slots.resize(3); },
        [](ImageRecord &r) { r.image = {12, 3}; }, [](ImageRecord &r) { r.image = {16, 2}; },
    };
    for (const auto &fault : faults) {
        AssetStage stage;
        stage.add_filter([&](AssetStage &, int, const std::string &, ImageRecord changed) {
            fault(changed);
            return changed;
        });
        EXPECT_EQ(&stage.run(1, img), &img);
        stage.add_filter(recolour);  // the next filter still gets the sprite
        EXPECT_EQ(stage.run(1, img).pixels, Bytes(16, 2));
    }
    AssetStage stage;
    stage.add_filter([](AssetStage &, int, const std::string &, ImageRecord changed) {
        changed.image = {16, 4};
        return changed;
    });
    stage.run(1, img);
    EXPECT_EQ(stage.extras(1).image.w, 16);
    EXPECT_TRUE(stage.extras(1).slots.empty());
}

TEST(AssetStage, NamesSprites) {
    VarFile chunks;
    ASSERT_TRUE(
        chunks.parse("%int SPR_ZUVU 130 %int SPR_AGAIN 130 %int SPR_LAST 139 %int TILE 140 %int PIC 129 "
                     "%int ../SPR_OUT 131"));
    using Names = AssetStage::Names;
    // The range is 130 to 139, so 129 and 140 fall outside. Of two names for 130 the first stays,
    // and the one with a path in it is left out.
    EXPECT_EQ(AssetStage::vedezu_names(chunks, 130, 10), (Names{{130, "SPR_ZUVU"}, {139, "SPR_LAST"}}));
    const std::pair<std::string_view, int> constants[] = {
        {"WALKSPR", 71}, {"WALKPIC", 72}, {"RUNSPR", 71}, {"BATSPR", 368}};
    // The range starts at 71 and holds 297 numbers, so 368 is the first beyond it. WALKPIC lies
    // inside but is not taken, and RUNSPR repeats a number that already has a name.
    EXPECT_EQ(AssetStage::dreams_names(constants, 71, 297), (Names{{71, "WALKSPR"}}));
    const std::string_view list[] = {"STAND", "WALK", "STAND"};
    AssetStage stage;
    stage.bind("zuvu2", AssetStage::doruvidez_names(list));
    EXPECT_EQ(stage.name_of(1), "WALK");
    // The position in the list is the key. STAND stands at 0 and 2, and the way back from the name
    // leads to the first.
    EXPECT_EQ(stage.keys.at("STAND"), 0);
}
