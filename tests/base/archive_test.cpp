// Archives come from outside: damaged, too large, too many entries.
#include "base/archive.h"

#include <gtest/gtest.h>

#include "base/files.h"

TEST(Zip, ReadsBackWhatItWrote) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "/games.zip";
    ZipWriter writer;
    std::string error;
    ASSERT_TRUE(writer.open(path, &error)) << error;
    ASSERT_TRUE(writer.add("Zuvu/", {}, &error)) << error;
    ASSERT_TRUE(writer.add("Zuvu/level.txt", bytes_of("walls"), &error)) << error;
    EXPECT_FALSE(exists(path)) << "nothing is there before close()";
    ASSERT_TRUE(writer.close(&error)) << error;
    ZipReader reader;
    ASSERT_TRUE(reader.open(path, &error)) << error;
    ASSERT_EQ(reader.entries().size(), 2u);
    EXPECT_TRUE(reader.entries()[0].folder);
    EXPECT_EQ(reader.entries()[1].name, "Zuvu/level.txt");
    EXPECT_EQ(reader.read(1, 5), bytes_of("walls"));
    EXPECT_EQ(reader.read(1, 4), std::nullopt);
}

TEST(Zlib, ReadsBackWhatItWroteUpToALimit) {
    const Bytes plain(100000, 7);
    const Bytes packed = deflate_bytes(plain);
    EXPECT_EQ(inflate_bytes(packed, plain.size()), plain);
    EXPECT_EQ(inflate_bytes(packed, plain.size() - 1), std::nullopt);
    EXPECT_EQ(inflate_bytes(deflate_bytes({}), 0), Bytes{});
}
