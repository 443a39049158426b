// Archives come from outside: damaged, too large, too many entries.
#include "base/archive.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "base/files.h"
#include "base/text.h"
#include "tests/support/obstacles.h"
#include "tests/support/old_zip.h"

namespace {

struct Zip : testing::Test {
    const TemporaryFolder folder;
    const std::string path = folder.path + "/games.zip";

    Bytes archive(const std::vector<std::pair<std::string, Bytes>> &files) {
        ZipWriter writer;
        std::string error;
        EXPECT_TRUE(writer.open(path, &error)) << error;
        for (const auto &[name, content] : files) EXPECT_TRUE(writer.add(name, content, &error)) << error;
        EXPECT_FALSE(exists(path)) << "nothing is there before close()";
        EXPECT_TRUE(writer.close(&error)) << error;
        return read_file(path).value_or(Bytes());
    }
};

// Changes the unpacked size that both headers of the only entry tell.
Bytes claiming(Bytes zip, uint32_t size) {
    const Bytes local = bytes_of("PK\x03\x04"), central = bytes_of("PK\x01\x02");
    for (const auto &[mark, offset] : {std::pair(local, 22), std::pair(central, 24)}) {
        const auto header = std::search(zip.begin(), zip.end(), mark.begin(), mark.end());
        for (int i = 0; i < 4; ++i) header[offset + i] = uint8_t(size >> 8 * i);
    }
    return zip;
}

}  // namespace

TEST_F(Zip, ReadsBackWhatItWrote) {
    archive({{"Zuvu/", {}}, {"Zuvu/W\xC3\xA4nde.txt", bytes_of("walls")}});
    ZipReader reader;
    std::string error;
    ASSERT_TRUE(reader.open(path, &error)) << error;
    ASSERT_EQ(reader.entries().size(), 2u);
    EXPECT_TRUE(reader.entries()[0].folder);
    EXPECT_EQ(reader.entries()[1].name, "Zuvu/W\xC3\xA4nde.txt");
    EXPECT_EQ(reader.entries()[1].size, 5u);
    EXPECT_EQ(reader.read(1, 5), bytes_of("walls"));
    EXPECT_EQ(reader.read(1, 4, &error), std::nullopt);
    EXPECT_EQ(error, "it unpacks to more than 4 bytes");
    EXPECT_EQ(reader.read(2, 5), std::nullopt);
}

TEST_F(Zip, RefusesWhatIsDamagedOrTooMuch) {
    const Bytes plain(100000, 'a');
    const Bytes good = archive({{"a", plain}});
    Bytes flipped = good;
    flipped[40] ^= 0x10;
    const struct {
        const char *what;
        Bytes bytes;
    } cases[] = {{"a flipped bit", flipped},
                 {"more inside than it tells", claiming(good, 10)},
                 {"less inside than it tells", claiming(good, 100001)},
                 {"cut short", Bytes(good.begin(), good.end() - 30)},
                 {"no archive", bytes_of("plain words")},
                 {"empty", {}}};
    for (const auto &c : cases) {
        ZipReader reader;
        std::string error;
        const bool read = reader.open_bytes(c.bytes, &error) && reader.read(0, 200000, &error);
        EXPECT_FALSE(read) << c.what;
        EXPECT_NE(error, "") << c.what;
    }
    ZipReader reader;
    ASSERT_TRUE(reader.open_bytes(good));
    EXPECT_EQ(reader.read(0, plain.size()), plain);
    ASSERT_TRUE(reader.open_bytes(claiming(good, 10)));
    std::string error;
    EXPECT_FALSE(reader.read(0, 99999, &error)) << "the size that it tells is not believed";
    EXPECT_EQ(error, "its size is not what the archive tells") << "nothing beyond it is unpacked";
}

TEST_F(Zip, RefusesTooManyEntries) {
    std::vector<std::pair<std::string, Bytes>> files;
    for (int i = 0; i < 11; ++i) files.emplace_back(text_format("%d", i), Bytes());
    archive(files);
    ZipReader reader;
    std::string error;
    EXPECT_FALSE(reader.open(path, &error, 10));
    EXPECT_EQ(error, "it has 11 entries, more than 10");
    EXPECT_TRUE(reader.entries().empty());
    EXPECT_TRUE(reader.open(path, &error, 11));
}

// Some packers write the large form of the end record into every archive.
TEST_F(Zip, TakesTheSizeOfItsDirectoryFromWhereItStands) {
    const Bytes good = archive({{"a", bytes_of("walls")}});
    const size_t end = good.size() - 22, size = long_at(good, end + 12), from = long_at(good, end + 16);
    const uint64_t huge = 33u << 20;
    const struct {
        const char *what;
        uint64_t size, record, filling;
        std::string error;
    } cases[] = {{"as written", size, end, 0, ""},
                 {"a huge one", huge, end, huge, "it holds too many files"},
                 {"one larger than the archive", huge, end, 0, "it is damaged or incomplete"},
                 {"a record far away", size, end + (uint64_t(1) << 40), 0, "it is damaged or incomplete"}};
    Bytes inner;
    for (const auto &c : cases) {
        ByteWriter zip;
        zip.bytes(ByteView(good).first(end));
        zip.text("PK\x06\x06");
        zip.u64(44);
        for (const uint32_t value : {45 | 45 << 16, 0, 0}) zip.u32(value);
        for (const uint64_t value : {uint64_t(1), uint64_t(1), c.size, uint64_t(from)}) zip.u64(value);
        zip.bytes(Bytes(c.filling));
        zip.text("PK\x06\x07");
        zip.u32(0);
        zip.u64(c.record);
        zip.u32(1);
        zip.bytes(ByteView(good).subspan(end, 8));
        for (int i = 0; i < 3; ++i) zip.u32(UINT32_MAX);
        zip.u16(0);
        write_file(path, zip.data);
        ZipReader reader;
        std::string error;
        EXPECT_EQ(reader.open(path, &error), c.error.empty()) << c.what;
        EXPECT_EQ(error, c.error) << c.what;
        if (!c.error.empty()) continue;
        EXPECT_EQ(reader.read(0, 5), bytes_of("walls"));
        inner = zip.data;
    }
    remove_file(path);
    archive({{"not packed again.png", inner}});
    ZipReader reader;
    ASSERT_TRUE(reader.open(path)) << "an archive in an archive";
    EXPECT_EQ(reader.read(0, inner.size()), inner);
}

TEST(OldZip, ReadsWhatPackersWroteUntil1993) {
    ZipReader zip;
    ASSERT_TRUE(zip.open_bytes(old_zip()));
    ASSERT_EQ(zip.entries().size(), 5u);
    for (size_t i = 0; i < 5; ++i) EXPECT_EQ(zip.read(i, 100), bytes_of(OLD_ZIP_TEXT)) << zip.entries()[i].name;
    Bytes damaged = old_zip();
    damaged[60] ^= 1;
    std::string error;
    ASSERT_TRUE(zip.open_bytes(damaged));
    EXPECT_EQ(zip.read(0, 100, &error), std::nullopt);
    EXPECT_EQ(error, "it is damaged");
}

#ifndef _WIN32
TEST_F(Zip, LeavesNothingBehindWhenItIsDroppedOrFails) {
    Bytes noise(5000);
    for (size_t i = 0; i < noise.size(); ++i) noise[i] = uint8_t(i * i * 31 >> 7);
    {
        ZipWriter writer;
        ASSERT_TRUE(writer.open(path));
        ASSERT_TRUE(writer.add("a", noise));
        EXPECT_FALSE(writer.add("a", noise)) << "the same name again";
    }
    {
        ZipWriter writer;
        ASSERT_TRUE(writer.open(path));
        ASSERT_TRUE(writer.add("a", noise));
        const FullDisk full(1000);
        std::string error;
        EXPECT_FALSE(writer.close(&error));
        EXPECT_EQ(error, "File too large");
    }
    EXPECT_TRUE(list_folder(folder.path).empty());
    ZipWriter writer;
    EXPECT_FALSE(writer.open(folder.path));
    EXPECT_FALSE(writer.add("a", {}));
    EXPECT_FALSE(writer.close());
}
#endif

TEST(Zlib, ReadsBackWhatItWroteUpToALimit) {
    const Bytes plain(100000, 7);
    const Bytes packed = deflate_bytes(plain);
    EXPECT_EQ(inflate_bytes(packed, plain.size()), plain);
    EXPECT_EQ(inflate_bytes(packed, SIZE_MAX), plain);
    EXPECT_EQ(inflate_bytes(packed, plain.size() - 1), std::nullopt);
    EXPECT_EQ(inflate_bytes(deflate_bytes({}), 0), Bytes{});
    EXPECT_EQ(inflate_bytes(ByteView(packed).first(packed.size() - 1), SIZE_MAX), std::nullopt);
    EXPECT_EQ(inflate_bytes(plain, SIZE_MAX), std::nullopt);
    EXPECT_EQ(inflate_bytes({}, SIZE_MAX), std::nullopt);
}
