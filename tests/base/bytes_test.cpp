// Numbers, digests and texts of bytes.
#include "base/bytes.h"

#include <gtest/gtest.h>

#include <set>

#include "base/digest.h"

TEST(Bytes, AreReadAsTheyWereWritten) {
    ByteWriter writer;
    writer.u8(0xFE);
    writer.u16(0x1234);
    writer.i32(-2);
    writer.u64(0x0102030405060708);
    writer.u16_big(0x1234);
    writer.u32_big(0x12345678);
    writer.text("abc");
    writer.put_u16(1, 0xBEEF);
    writer.put_u16(writer.data.size() - 1, 0);  // doesn't fit
    EXPECT_EQ(writer.data[3], 0xFE) << "the low byte comes first";
    EXPECT_EQ(writer.data[15], 0x12) << "the high byte comes first";

    ByteReader reader(writer.data);
    EXPECT_EQ(reader.i8(), -2);
    EXPECT_EQ(reader.u16(), 0xBEEF);
    EXPECT_EQ(reader.i32(), -2);
    EXPECT_EQ(reader.u64(), 0x0102030405060708u);
    EXPECT_EQ(reader.u16_big(), 0x1234);
    EXPECT_EQ(reader.u32_big(), 0x12345678u);
    EXPECT_EQ(reader.text(3), "abc");
    EXPECT_TRUE(reader.ok());
    EXPECT_EQ(reader.left(), 0u);
}

TEST(Bytes, AreNeverReadPastTheirEnd) {
    const Bytes bytes = {1, 2, 3};
    ByteReader reader(bytes);
    reader.skip(2);
    EXPECT_EQ(reader.u16(), 0);
    EXPECT_FALSE(reader.ok());
    EXPECT_EQ(reader.u8(), 0) << "it stays failed, though one byte is left";
    for (const uint64_t to : {uint64_t(4), UINT64_MAX}) {
        ByteReader jumper(bytes);
        jumper.seek(to);
        EXPECT_FALSE(jumper.ok());
        ByteReader taker(bytes, size_t(to));
        EXPECT_EQ(taker.left(), 0u);
        EXPECT_TRUE(taker.take(UINT64_MAX).empty());
        EXPECT_FALSE(taker.ok());
    }
}

TEST(Digest, GivesTheKnownValues) {
    const Bytes abc = bytes_of("abc");
    EXPECT_EQ(sha1(abc), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(sha256({}), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
    EXPECT_EQ(crc32_of(bytes_of("123456789")), 0xCBF43926u);
    EXPECT_EQ(crc32_of(bytes_of("56789"), crc32_of(bytes_of("1234"))), 0xCBF43926u);
    EXPECT_EQ(crc32_of({}, 5), 5u);
}

TEST(Digest, TheQuickHashNoticesEveryBitAndTheLength) {
    std::set<uint64_t> hashes;
    for (size_t length = 0; length < 20; ++length) {
        Bytes bytes(length);
        hashes.insert(hash64(bytes));
        for (size_t bit = 0; bit < length * 8; ++bit) {
            bytes[bit / 8] ^= uint8_t(1 << bit % 8);
            hashes.insert(hash64(bytes));
            bytes[bit / 8] = 0;
        }
    }
    EXPECT_EQ(hashes.size(), 20u + 190 * 8);
}

TEST(Base64, ReadsBackAnyBytesAndRefusesTheRest) {
    const struct {
        const char *plain, *coded;
    } cases[] = {{"", ""},        {"f", "Zg=="},        {"fo", "Zm8="},
                 {"foo", "Zm9v"}, {"foob", "Zm9vYg=="}, {"\xFF\xFE\xFD", "//79"}};
    for (const auto &c : cases) {
        EXPECT_EQ(base64(bytes_of(c.plain)), c.coded);
        EXPECT_EQ(from_base64(c.coded), bytes_of(c.plain));
    }
    EXPECT_EQ(from_base64("Zm9v\r\n Zg=="), bytes_of("foof"));
    for (const char *bad : {"Z", "Zg", "Zg=", "Zg===", "Z===", "====", "Zg==Zm9v", "Zm9_", "=Zm9"})
        EXPECT_EQ(from_base64(bad), std::nullopt) << bad;
}
