// Whatever a file from outside holds, its reader answers: thousands of damaged files, the same ones in every run.
#include <gtest/gtest.h>

#include "base/archive.h"
#include "base/files.h"
#include "base/ini.h"
#include "base/json.h"
#include "base/picture.h"
#include "tests/support/damaged_files.h"
#include "tests/support/old_zip.h"

// Each callback reports whether its reader accepted the damaged copy. For the two text formats the
// result must stay above 100, while for pictures and archives it is ignored and only the return of
// the reader counts.
TEST(OutsideFiles, NeverBreakTheirReaders) {
    const std::string config =
        "[global]\nkeys={\n\"jump\": [1, 2],\n\"a\\\"b\": []\n}\nview=\"a\\n\"\nx=-1.5e3 ; why\n";
    EXPECT_GT(read_damaged(bytes_of(config), [](const Bytes &file) { return parse_ini(text_of(file)).has_value(); }),
              100);
    const std::string json = R"({"a": [1, -2.5e3, "b\u00e4\n", true, null], "c": {"d": {}}})";
    EXPECT_GT(read_damaged(bytes_of(json), [](const Bytes &file) { return parse_json(text_of(file)).has_value(); }),
              100);

    // The 45 pixels take 180 bytes. The product i * 7 wraps at 256, so byte 37 holds 259 - 256 =
    // 3.
    Picture picture(9, 5);
    for (size_t i = 0; i < picture.rgba.size(); ++i) picture.rgba[i] = uint8_t(i * 7);
    read_damaged(write_png(picture), [](const Bytes &file) { return read_png(file, 512).has_value(); });

    const TemporaryFolder folder;
    ZipWriter writer;
    // The && chain stops at the first step that fails, and ASSERT_TRUE then ends the test, so an
    // archive that wasn't closed properly is never read back below.
    ASSERT_TRUE(writer.open(folder.path + "/a.zip") && writer.add("a/b", Bytes(300, 1)) && writer.add("c", {1, 2, 3}) &&
                writer.close());
    for (const Bytes &zip : {*read_file(folder.path + "/a.zip"), old_zip()})
        read_damaged(zip, [](const Bytes &file) {
            ZipReader reader;
            if (!reader.open_bytes(file)) return false;
            // Opening alone is not enough: damage can lie in the data of an entry, so each one is
            // read as well and its result is dropped.
            for (size_t i = 0; i < reader.entries().size(); ++i) reader.read(i, 1000);
            return true;
        });
}

TEST(Json, RefusesEndlessNestingAndReadsMembersWithTheirType) {
    EXPECT_TRUE(parse_json(std::string(64, '[') + std::string(64, ']')));
    std::string error;
    EXPECT_FALSE(parse_json(std::string(1000000, '['), &error));
    EXPECT_EQ(error, "nested too deeply");
    EXPECT_TRUE(parse_json("\"" + std::string(100, '[') + "\""));
    EXPECT_FALSE(parse_json("{\"a\": }", &error));
    // The first 29 characters end with the word "column", so the exact column and the words after
    // it are free to change.
    EXPECT_EQ(error.substr(0, 29), "parse error at line 1, column") << error;

    const Json value =
        *parse_json(R"({"n": 5, "t": "x", "b": true, "huge": 18446744073709551615, "f": 1.5, "whole": -3.0})");
    EXPECT_EQ(json_int(value, "n"), 5);
    // 18446744073709551615 is 2^64 - 1 and fits no signed integer, so the given default 7 comes
    // back instead of a wrapped number.
    EXPECT_EQ(json_int(value, "huge", 7), 7);
    // A fraction is no integer and gives the default, but -3.0 in the next line is whole and is
    // taken as -3.
    EXPECT_EQ(json_int(value, "f", 7), 7);
    EXPECT_EQ(json_int(value, "whole"), -3);
    EXPECT_EQ(json_text(value, "n", "none"), "none");
    EXPECT_EQ(json_text(value, "t"), "x");
    EXPECT_TRUE(json_bool(value, "b"));
    // A value that is no object has no members, which counts like a missing name.
    EXPECT_EQ(json_int(Json(3), "n", 7), 7);
    EXPECT_EQ(write_json("\xFF", 0), "\"\xEF\xBF\xBD\"") << "a name in another code page is no reason to stop";
}

TEST(Ini, SaysWhereAFileIsWrong) {
    const struct {
        const char *text, *error;
    } cases[] = {{"a=1\nplain words", "line 2 is no setting"},
                 {"[]", "line 1 is no setting"},
                 {"\n\na=\"b", "line 3: a text without its closing quote"},
                 {"a={\n\"b\": 1\n\"c\": 2\n}", "line 3: a record without its end"},
                 {"a=", "line 1: the value is missing"},
                 {"a=yes", "line 1: the value is no number, text, list or record"},
                 {"a=1 2", "line 1: something follows the value"},
                 {"a=[1", "line 1: a list without its end"},
                 {"}", "line 1: a value without its key"}};
    for (const auto &c : cases) {
        std::string error;
        EXPECT_FALSE(parse_ini(c.text, &error)) << c.text;
        EXPECT_EQ(error, c.error) << c.text;
    }
    // Deep nesting has to end in a refusal here too, not in an exhausted stack.
    EXPECT_FALSE(parse_ini("a=" + std::string(100000, '[')));
}
