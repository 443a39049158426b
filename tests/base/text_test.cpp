// Texts with printf-style places.
#include "base/text.h"

#include <gtest/gtest.h>

TEST(Text, FillsItsPlacesLikePrintf) {
    EXPECT_EQ(text_format("%7.1f|%+d|%-4s|%04X|%5d%%|%c|%.2s", 12.34, 5, "ab", 0xBEEu, -7, 'x', "yz!"),
              "   12.3|+5|ab  |0BEE|   -7%|x|yz");
    // Percent signs inside an argument are plain text and fill no place. The 2^40 under %d is
    // printed whole, not cut to 32 bits.
    EXPECT_EQ(text_format("%s holds %d", std::string("100%s"), uint64_t(1) << 40), "100%s holds 1099511627776");
    EXPECT_EQ(text_format("%d %u %d", uint8_t(200), int16_t(5), int64_t(-3)), "200 5 -3");
}

TEST(Text, StaysReadableWhenAnArgumentIsWrong) {
    // An argument that doesn't fit, is missing or has an unknown place leaves the format as it is,
    // with a note in brackets behind it.
    EXPECT_TRUE(text_format("%d lives", "three").starts_with("%d lives ("));
    EXPECT_TRUE(text_format("%s and %s", "one").starts_with("%s and %s ("));
    EXPECT_TRUE(text_format("%y", 1).starts_with("%y ("));
}

TEST(Text, CutsAndJoins) {
    EXPECT_EQ(strip(" \r\n a b \t\n"), "a b");
    EXPECT_EQ(strip(" \n"), "");
    EXPECT_EQ(split("a,,b,", ','), (std::vector<std::string>{"a", "", "b", ""}));
    EXPECT_EQ(join({"a", "", "b"}, ", "), "a, , b");
    // Replaced text is not searched again, otherwise this would never end.
    EXPECT_EQ(replace_all("aaa", "a", "aa"), "aaaaaa");
}
