// Files: whole or not at all.
#include "base/files.h"

#include <gtest/gtest.h>

#include "base/text.h"

TEST(Files, ReadsBackWhatItWroteAndMakesTheFolders) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "/a/b/c.bin";
    ASSERT_TRUE(write_file(path, Bytes{1, 2, 3}));
    EXPECT_EQ(read_file(path), (Bytes{1, 2, 3}));
    EXPECT_TRUE(write_file(path, {}));
    EXPECT_EQ(read_file(path), Bytes{});
    EXPECT_EQ(list_folder(folder.path + "/a/b").size(), 1u) << "nothing is left beside it";
}
