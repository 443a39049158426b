// What the writer of the made-up releases promises to everybody who reads or plays them.
#include <gtest/gtest.h>

#include "base/files.h"
#include "base/text.h"
#include "games/releases/release_files.h"
#include "sim/lzexe.h"
#include "tests/releases/build.h"
#include "tests/support/doru_game.h"
#include "tests/support/gal_game.h"

namespace {

// The parameter is the id of a release. The tests share the release behind it, which is held by
// reference and not copied, and reach its files by their names without extension.
class MadeUpReleases : public testing::TestWithParam<std::string> {
protected:
    const MadeUpRelease &release = made_up_release(GetParam());
    // What follows the first four letters is the episode: "zuvu1" gives "1" and so ".CK1".
    std::string extension = ".CK" + GetParam().substr(4);
    const Bytes &file(const std::string &name) const { return release.files.at(name + extension); }
};

TEST_P(MadeUpReleases, HeaderTellsWhereTheGraphicsLieAndTheyFitTheCard) {
    const Bytes &head = file("EGAHEAD");
    const uint32_t plane = long_at(head, 0);
    EXPECT_LE(plane, 36864u);
    // These three longs have to be multiples of 16.
    for (const size_t at : {18, 30, 36}) EXPECT_EQ(long_at(head, at) % 16, 0u) << at;
    EXPECT_EQ(word_at(head, 16), 256);
    const size_t pictures = word_at(head, 34), sprites = word_at(head, 40);
    // The header takes 48 bytes, then come 16 bytes for each picture and four records of 32 for
    // each sprite. With 10 pictures and 2 sprites, the sprites would begin at 208 and the file
    // would end at 464.
    EXPECT_EQ(long_at(head, 12), 48 + pictures * 16);
    EXPECT_EQ(head.size(), 48 + pictures * 16 + sprites * 4 * 32);
    // Only with a zero in byte 46 do the sizes of the two files follow from the header: four
    // planes for the latch file, five for the sprites.
    if (!head[46]) {
        EXPECT_EQ(file("EGALATCH").size(), plane * 4);
        EXPECT_EQ(file("EGASPRIT").size(), long_at(head, 4) * 5);
    }
}

TEST_P(MadeUpReleases, ProgramCarriesItsTablesAndTextsInTheirPlaces) {
    struct Block {
        size_t at, size;
        bool text;
    };
    // The places count from the start of the unpacked program, not of the file. Zuvu 1 has no text
    // among them, as its texts are files of their own.
    const std::map<std::string, std::vector<Block>> blocks = {
        {"zuvu1", {{78072, 7332, false}}},
        {"zuvu2",
         {{96296, 8268, false}, {89024, 2014, true}, {92864, 3224, true}, {88128, 892, true}, {91040, 1813, true}}},
        {"zuvu3",
         {{104648, 8580, false}, {96720, 1996, true}, {101328, 3107, true}, {98720, 828, true}, {99552, 1764, true}}}};
    std::string error;
    const Bytes image = LzExe::unpack(release.files.at(release.known.exe), &error);
    ASSERT_FALSE(image.empty()) << error;
    for (const Block &block : blocks.at(GetParam())) {
        // This has to hold before the block is cut out below, or the view would reach past the
        // image.
        ASSERT_GE(image.size(), block.at + block.size);
        if (!block.text) continue;
        const std::string text = text_of(ByteView(image).subspan(block.at, block.size));
        // The very last byte of the block must be 26, the end mark of DOS texts, so a text shorter
        // than its place can't leave other bytes behind it.
        EXPECT_EQ(text.back(), 26);
        EXPECT_NE(text.find("\r\n"), std::string::npos);
        // The first line feed must be the one right after the first carriage return. A bare line
        // feed before it would be found earlier and fail here.
        EXPECT_EQ(text.find_first_of('\n'), text.find("\r\n") + 1);
    }
}

// What looks for patterns in the levels tells the frame from the ground by this.
TEST_P(MadeUpReleases, LevelsEndInATileThatStandsNowhereElse) {
    const MadeUpParts &parts = made_up_parts(GetParam());
    // A tile can have several numbers, and the rim is recognised by its first.
    const int rim = parts.art.tile("rim")->numbers[0];
    for (const auto &[number, level] : parts.levels)
        for (int y = 0; y < level.h; ++y)
            for (int x = 0; x < level.w; ++x) {
                const bool last = x == 0 || y == 0 || x == level.w - 1 || y == level.h - 1;
                // Comparing the two truths checks both directions: a rim tile inside the level
                // fails, and so does any other tile on its edge.
                ASSERT_EQ(level.tile(x, y) == rim, last) << "level " << number << " at " << x << " " << y;
            }
}

// Every level can be reached and finished, everything in it taken, and whoever only looks around stays alive.
TEST_P(MadeUpReleases, WalksFindNoFaultInLevelsAndMap) { EXPECT_EQ(walk_report(GetParam()), ""); }

TEST_P(MadeUpReleases, FolderIsKnownByItsTable) {
    TemporaryFolder folder;
    std::string error;
    ASSERT_TRUE(write_releases(folder.path, &error)) << error;
    // It starts out empty, so the release can be found below only if the written table brought it.
    KnownReleases table;
    ASSERT_TRUE(table.add_json(*read_text(join_path(folder.path, "releases.json")), &error)) << error;
    const KnownRelease *known = table.find(GetParam(), "made up");
    ASSERT_TRUE(known);
    // Each release lies in a folder named after its id, beside the table they share.
    const ReleaseFiles files(join_path(folder.path, GetParam()));
    for (const ReleaseFile &one : known->files) {
        const auto bytes = files.read(one.name);
        ASSERT_TRUE(bytes) << one.name;
        EXPECT_EQ(bytes->size(), one.size) << one.name;
    }
}

// The last argument names each test after its id instead of a running number.
INSTANTIATE_TEST_SUITE_P(Games, MadeUpReleases, testing::Values("zuvu1", "zuvu2", "zuvu3"),
                         [](const auto &info) { return info.param; });

// Who begins partly in a wall sticks there for ever.
template <class Engine>
void expect_room_for_everybody() {
    doru::DoruGame<Engine> game;
    Engine &engine = game.engine;
    // Positions have 4096 units to a tile, so a shift by 12 gives the tile. An object from 8191 to
    // 8192 is only two units wide but touches tiles 1 and 2, and both are asked about.
    const auto tiles_of = [](const doru::Obj &ob, int top, int bottom, auto is) {
        for (int y = top; y <= bottom; ++y)
            for (int x = ob.left >> 12; x <= ob.right >> 12; ++x)
                if (is(x, y)) return true;
        return false;
    };
    const auto floor = [&](int x, int y) { return engine.northwall[engine.GETTILE(x, y, 0)] != 0; };
    // A tile that stops only from above is a floor one can stand in front of, so a wall needs the
    // south side too.
    const auto wall = [&](int x, int y) { return floor(x, y) && engine.southwall[engine.GETTILE(x, y, 0)]; };
    game.play([&] {
        // The texts and the state of a new game are set up once, before the first level is
        // started.
        engine._prepare_texts();
        engine._new_game_state();
        for (int level = 1; level <= engine.NUMLEVELS; ++level) {
            SCOPED_TRACE(text_format("Zuvu %d, level %d", engine.episode, level));
            engine._start_level(level);
            for (int slot = 0; slot < engine.numobj; ++slot) {
                // A copy, so that working out the hitbox changes nothing in the level itself.
                doru::Obj ob = engine.objlist[slot];
                engine.UpdateObjHitbox(ob);
                EXPECT_FALSE(tiles_of(ob, ob.top >> 12, ob.bottom >> 12, wall)) << (ob.x >> 12) << " " << (ob.y >> 12);
                // One unit below the feet: with the bottom at 12287 the feet are in tile 2 and the
                // floor is looked for in tile 3.
                const int below = (ob.bottom + 1) >> 12;
                // Slot 0 is Zuvu. The others pass whatever is below them, since they may begin in
                // the air.
                EXPECT_TRUE(slot || tiles_of(ob, below, below, floor)) << "Zuvu begins in the air";
            }
        }
    });
}

TEST(MadeUpZuvu1To3, NobodyBeginsInAWallAndZuvuStands) {
    expect_room_for_everybody<doru::DoruZuvu1>();
    expect_room_for_everybody<doru::DoruZuvu2>();
    expect_room_for_everybody<doru::DoruZuvu3>();
}

TEST(MadeUpZuvu4To6, WalksFindNoFaultInLevelsAndMap) {
    for (const char *id : {"zuvu4", "zuvu5", "zuvu6"}) EXPECT_EQ(walk_report(id), "");
}

// The only way out of Worm Hill comes when all worms have met, and they sleep when Zuvu is far away.
TEST(MadeUpZuvu4To6, WormsFindWhoeverWaitsAtTheEndOfTheirLevel) {
    using K = Scancodes;
    vedezu::GalGameOnPc<vedezu::GalZuvu4> game;
    // Has to be chosen before play() starts the game.
    game.engine.play_level = 14;
    for (const double second : {3, 10, 20, 30}) game.vm.add_key(second, K::KEY_RIGHT, 7);
    // One press each second from 4.5 to 39.5, so that a talk can't hold him up for long, whenever
    // it begins.
    for (int second = 4; second < 40; ++second) game.vm.add_key(second + 0.5, K::KEY_CTRL);  // people talk to him
    game.play();
    EXPECT_TRUE(game.engine.played_level().completed);
    // Reaching the end isn't enough, it has to come within two minutes on the clock of the
    // machine.
    EXPECT_LT(game.vm.seconds(), 120);
}

// And twelve bombs are found on the way to the King.
TEST(MadeUpDreams, WalksFindNoFaultInLevelsAndMap) {
    for (const char *id : {"vadadir", "vadadir193"}) EXPECT_EQ(walk_report(id), "");
}

// Zuvu 1 has its texts and pictures in files.
TEST(MadeUpZuvu1, TextsEndAsInDosAndPicturesFillFourPlanes) {
    const auto &files = made_up_release("zuvu1").files;
    for (const char *name : {"HELPTEXT.CK1", "STORYTXT.CK1", "ENDTEXT.CK1", "PREVIEWS.CK1"}) {
        // A file with hardly more than the end mark would pass the next line, so the length is
        // checked too.
        EXPECT_GT(files.at(name).size(), 10u);
        EXPECT_EQ(files.at(name).back(), 26) << name;
    }
    for (const char *name : {"PREVIEW2.CK1", "PREVIEW3.CK1", "FINALE.CK1"})
        EXPECT_EQ(long_at(files.at(name), 0), 4u * 8192) << name;
}

}  // namespace
