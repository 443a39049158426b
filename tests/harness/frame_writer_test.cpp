/*
 * Checks the two files of a recorded run: frames.bin with the packed pictures one after another,
 * and frames.json, which tells where each lies, how often it was repeated and its SHA-1. A run is
 * open, then any number of add or add_indexed, then close, which writes the index. A picture like
 * the one before it only raises a count, unless start_level came between.
 */
#include "harness/frame_writer.h"

#include <gtest/gtest.h>

#include "base/archive.h"
#include "base/digest.h"
#include "base/files.h"
#include "tests/support/obstacles.h"

namespace {

Json index_of(const std::string &folder) {
    return parse_json(read_text(join_path(folder, "frames.json")).value_or("")).value_or(Json());
}

TEST(FrameWriter, StoresEachPictureOnceAndCountsIt) {
    const TemporaryFolder folder;
    const Bytes black(FrameWriter::FRAME_BYTES), white(FrameWriter::FRAME_BYTES, 255);
    FrameWriter writer;
    ASSERT_TRUE(writer.open(folder.path + "/new/one")) << writer.error;
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(writer.add(black));
    EXPECT_TRUE(writer.add(white, "I"));
    EXPECT_TRUE(writer.add(white, "I"));  // a repeat of another kind counts for the whole run only
    EXPECT_TRUE(writer.add(white));
    // The white picture after this is stored again although it is a repeat, so that the level
    // starts with a picture of its own, number 2 in level_starts.
    writer.start_level();
    EXPECT_TRUE(writer.add(white));
    EXPECT_FALSE(writer.add(ByteView(black).first(100)));
    EXPECT_EQ(writer.error, "a picture must be 192000 bytes, got 100");
    // The writer's own list of kinds replaces the one given here.
    ASSERT_TRUE(writer.close({{"game", "zuvu1"}, {"kinds", "not this"}})) << writer.error;

    const Json index = index_of(folder.path + "/new/one");
    const Bytes packed = read_file(folder.path + "/new/one/frames.bin").value();
    EXPECT_EQ(index["raw_frames"], 7);
    EXPECT_EQ(index["format"], "rgb");
    EXPECT_EQ(index["meta"], (Json{{"game", "zuvu1"}, {"kinds", {"P", "P", "P"}}, {"level_starts", {2}}}));
    const std::vector<std::pair<const Bytes *, int>> stored = {{&black, 3}, {&white, 2}, {&white, 1}};
    ASSERT_EQ(index["frames"].size(), stored.size());
    size_t end = 0;
    for (size_t i = 0; i < stored.size(); ++i) {
        const Json &frame = index["frames"][i];
        const size_t at = frame[0], length = frame[1];
        // Each picture begins where the last one ended, and the last ends with the file, so there
        // are no gaps.
        EXPECT_EQ(at, end);
        end = at + length;
        ASSERT_LE(end, packed.size());
        EXPECT_EQ(inflate_bytes(ByteView(packed).subspan(at, length), 1 << 20), *stored[i].first);
        EXPECT_EQ(frame[2], stored[i].second);
        EXPECT_EQ(frame[3], sha1(*stored[i].first));
    }
    EXPECT_EQ(end, packed.size());
}

TEST(FrameWriter, ANewPaletteMakesANewPicture) {
    const TemporaryFolder folder;
    FrameWriter writer;
    ASSERT_TRUE(writer.open(folder.path));
    const Bytes picture(FrameWriter::PIXELS, 3);
    // The pixels are the same in both calls, and only the palette differs, which is enough for a
    // second picture.
    EXPECT_TRUE(writer.add_indexed(picture, Bytes(48, 0)));
    EXPECT_TRUE(writer.add_indexed(picture, Bytes(48, 1)));
    EXPECT_FALSE(writer.add_indexed(Bytes(5), Bytes(48)));
    EXPECT_EQ(writer.error, "a picture must be 64000 pixels, got 5");
    ASSERT_TRUE(writer.close());
    EXPECT_EQ(index_of(folder.path)["format"], "indexed");
    EXPECT_EQ(index_of(folder.path)["frames"].size(), 2u);
}

#ifndef _WIN32
TEST(FrameWriter, TellsWhatCouldNotBeWritten) {
    const TemporaryFolder folder;
    write_text(join_path(folder.path, "frames.json"), "{}");
    FrameWriter writer;
    ASSERT_TRUE(writer.open(folder.path));
    // open removes an index left in the folder, so a run that never reaches close leaves none.
    EXPECT_FALSE(exists(join_path(folder.path, "frames.json"))) << "it would tell of another run";
    const Bytes black(FrameWriter::FRAME_BYTES), white(FrameWriter::FRAME_BYTES, 255);
    {
        const FullDisk disk(100);
        EXPECT_FALSE(writer.add(black));
        EXPECT_TRUE(writer.error.starts_with("could not write frames.bin (")) << writer.error;
    }
    EXPECT_TRUE(writer.add(white)) << "there is room again";
    ASSERT_TRUE(writer.close());
    // The failed picture has no entry: white is the first, and its offset leads to sound data even
    // after the broken write.
    const Json frame = index_of(folder.path)["frames"][0];
    const Bytes packed = read_file(join_path(folder.path, "frames.bin")).value();
    EXPECT_EQ(inflate_bytes(ByteView(packed).subspan(frame[0], frame[1]), 1 << 20), white);

    write_text(join_path(folder.path, "file"), "");
    EXPECT_FALSE(writer.open(join_path(folder.path, "file/below")));
    EXPECT_TRUE(writer.error.starts_with("could not create ")) << writer.error;
    EXPECT_FALSE(writer.add(white));
}
#endif

}  // namespace
