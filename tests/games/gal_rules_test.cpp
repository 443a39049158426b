// What the episode files and the made-up levels of Zuvu 4-6 must keep to, so that nobody meets a fault of theirs in a game.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "base/files.h"
#include "base/text.h"
#include "games/vedezu/data/gal_data.h"
#include "tests/releases/releases.h"

namespace vedezu {

// Loads the definition files of an episode together with a made-up release and holds them against
// what the engine and its sources ask for. GalRules runs once each for 4, 5 and 6: SetUp() fills
// data, and the tests then only read it. They go through action rows, names in the source code,
// widths of texts, required numbers and the cells of the levels. Most checks go on after a failure
// and name the entry, so one run can show several faults.
static const std::string VARS = source_path("data/vedezu");

class GalRules : public testing::TestWithParam<char> {
protected:
    // A failed load ends the test before its body, so the checks can count on data being filled.
    void SetUp() override {
        const MadeUpRelease &release = made_up_release(std::string("zuvu") + number);
        ASSERT_TRUE(data.load_game(ReleaseFiles(release.files), std::string("CK") + number, VARS)) << data.error;
    }
    // Pixels that a text takes in the font of a chunk, its widest line.
    int width_of(const std::string &text, int chunk) const {
        // The width of a character is the byte at 514 plus its code. The code is taken as
        // unsigned, so letters above 127 do not reach back before the table.
        constexpr size_t WIDTHS = 514;
        const Bytes font = data.chunk(chunk);
        int widest = 0, width = 0;
        for (const char letter : text) {
            width = letter == '\n' ? 0 : width + font.at(WIDTHS + uint8_t(letter));
            widest = std::max(widest, width);
        }
        return widest;
    }

    const char number = GetParam();
    GalData data;
};

TEST_P(GalRules, RowsNameSpritesAndHaveNumbersOfTheirOwn) {
    const VarFile &files = data.episode;
    std::map<int64_t, std::string> taken;
    for (const auto &[name, row] : files.actions) {
        // An alias has no fields to check; it is enough that its target exists.
        if (!row.alias.empty()) {
            EXPECT_TRUE(files.actions.count(row.alias)) << name;
            continue;
        }
        ASSERT_GE(row.fields.size(), 13u) << name;
        // The number has to fit into 16 bits and may not be 0. A field that cannot be read becomes
        // 0 and fails here too.
        const int64_t dos_pointer = files.number(row.fields[0]).value_or(0);
        EXPECT_TRUE(dos_pointer > 0 && dos_pointer < 65536) << name;
        // emplace() refuses a number that is taken, and the map then still names the row that had
        // it first.
        EXPECT_TRUE(taken.emplace(dos_pointer, name).second) << name << " has the number of " << taken[dos_pointer];
        for (const size_t sprite : {1, 2}) {
            const std::string &field = row.fields[sprite];
            // Apart from 0 and -1 a sprite is a name after @ that must resolve to a number, which
            // catches misspelt ones.
            const bool good = field == "0" || field == "-1" || (field.starts_with("@") && files.number(field));
            EXPECT_TRUE(good) << name << ": " << field;
        }
        // A time that cannot be read becomes -1 and fails, while 0 is allowed.
        EXPECT_GE(files.number(row.fields[6]).value_or(-1), 0) << name << " lasts";
        EXPECT_TRUE(row.fields[12] == "NULL" || files.actions.count(row.fields[12]))
            << name << ", then " << row.fields[12];
    }
    EXPECT_LE(files.actions.size(), 512u);
}

// Every name that the code looks up means something in the episodes that can come there.
TEST_P(GalRules, NamesInTheCodeAreDefined) {
    static const char *const LOOK_UPS[] = {"CK_ACTION", "CK_SOUNDNUM",      "CK_CHUNKNUM",  "CK_LookupChunk",
                                           "CK_STRING", "CK_STRINGELEMENT", "CK_INTELEMENT"};
    // What a list may leave out: levels have their own names; only Zuvu 5 has a second ending.
    const std::set<std::string> optional = {"ck_str_levelNames", "ck_str_levelEntryText", "TEXT_SECRETEND"};
    const VarFile &files = data.episode;
    const auto check = [&](const std::string &where, const std::string &what, const std::string &name) {
        // A name that begins with ck and a digit, as CK5 does, is asked for in that episode alone.
        // The length is tested first because name[2] is read.
        const bool of_one = name.size() > 3 && lower_case(name).starts_with("ck") && isdigit(uint8_t(name[2]));
        if ((of_one && name[2] != number) || optional.count(name)) return;
        // What is neither an action, a text nor an array is looked up among the single numbers,
        // and so are the pictures below.
        const bool defined = what == "CK_ACTION"          ? files.actions.count(name)
                             : what == "CK_STRING"        ? files.strings.count(name)
                             : what == "CK_STRINGELEMENT" ? files.string_arrays.count(name)
                             : what == "CK_INTELEMENT"    ? files.int_arrays.count(name)
                                                          : files.ints.count(name);
        EXPECT_TRUE(defined) << where << ": " << what << " " << name;
    };
    for (const auto &entry : std::filesystem::recursive_directory_iterator(source_path("games/vedezu"))) {
        const std::string path = path_text(entry.path());
        // The search text has 12 characters, so the digit of the folder stands right behind it.
        // Sources outside such folders are checked for each episode.
        const size_t folder = path.find("/vedezu/zuvu");
        if (entry.path().extension() != ".cpp" || (folder != std::string::npos && path[folder + 12] != number))
            continue;
        const std::string code = read_text(path).value_or("");
        // Bracket and quote belong to the search, so CK_STRING does not match CK_STRINGELEMENT.
        // Names put together at run time are not seen.
        for (const std::string what : LOOK_UPS)
            for (size_t at = 0; (at = code.find(what + "(\"", at)) != std::string::npos; ++at) {
                const size_t start = at + what.size() + 2;
                check(file_name(path), what, code.substr(start, code.find('"', start) - start));
            }
        for (size_t at = 0; (at = code.find("\"LUMP_", at)) != std::string::npos; ++at)  // many stand in tables
            check(file_name(path), "the pictures", code.substr(at + 1, code.find('"', at + 1) - at - 1));
    }
}

TEST_P(GalRules, TextsFitTheirWindows) {
    constexpr size_t LONGEST = 255;
    constexpr int DIALOG = 160, STORY = 336;
    const int main_font = 3;
    const auto check = [&](const std::string &name, const std::string &text) {
        // The story has a wider column and no limit on its length. It is measured line by line, so
        // that a failure shows the line.
        if (name == "ck_str_storyText") {
            EXPECT_EQ(text.find_first_of("0123456789"), std::string::npos) << "the story has no digits";
            for (const std::string &line : split(text, '\n')) EXPECT_LT(width_of(line, main_font), STORY) << line;
            return;
        }
        EXPECT_LE(text.size(), LONGEST) << name;
        EXPECT_LT(width_of(text, main_font), DIALOG) << name << ": " << text;
    };
    for (const auto &[name, text] : data.episode.strings) check(name, text);
    for (const auto &[name, texts] : data.episode.string_arrays)
        for (const std::string &text : texts) check(name, text);
}

TEST_P(GalRules, NumbersThatMayNotBeMissing) {
    const VarFile &files = data.episode;
    for (const char *name : {"ck_exe_objArrayOffset", "ck_exe_spriteArrayOffset", "ck_exe_animTilesOffset",
                             "CK_highScoreLevel", "NUMLUMPS", "DEMOSTART"})
        EXPECT_GT(files.get_int(name), 0) << name;
    EXPECT_TRUE(data.has_map(int(files.get_int("CK_highScoreLevel"))));
    const std::vector<int32_t> &starts = files.int_arrays.at("lumpStarts"), &ends = files.int_arrays.at("lumpEnds");
    EXPECT_EQ(int64_t(starts.size()), files.get_int("NUMLUMPS"));
    // Starts and ends run side by side. A negative end marks a lump without pictures; otherwise
    // the range lies at or after the first sprite and may be a single chunk.
    for (size_t lump = 0; lump < starts.size(); ++lump)
        EXPECT_TRUE(ends.at(lump) < 0 || (starts[lump] >= data.gfx.offSprites && ends[lump] >= starts[lump])) << lump;
    const size_t items = number == '5' ? 13 : 12;
    EXPECT_EQ(files.int_arrays.at("ck_itemLumps").size(), items);
    EXPECT_EQ(files.int_arrays.at("ck_itemSounds").size(), items);
    EXPECT_EQ(files.int_arrays.at("CK_LevelMusic").size(), 20u);
    const std::vector<int32_t> &story = files.int_arrays.at("ck_storyScrollPalette");
    // Lower bits may differ where bit 8 is set, so colours 8 to 15 have to look alike.
    for (size_t colour = 8; colour < 16; ++colour) EXPECT_EQ(story.at(colour), story[8]) << "only bit 8 is drawn";
    for (int sound = 0; sound < data.aud.numSounds; ++sound)
        for (const int start : {data.aud.startPCSounds, data.aud.startAdlibSounds}) {
            // Each sound is there twice, for the PC speaker and for AdLib. The size is tested
            // before the first four bytes are read as a number.
            const Bytes chunk = data.audio_chunk(start + sound);
            EXPECT_TRUE(chunk.size() > 6 && long_at(chunk, 0) > 0) << "sound " << sound;
        }
}

// An animated tile keeps its timer in the cell's info word, so no other word may stand there.
TEST_P(GalRules, LevelsKeepToTheEnginesLimits) {
    const size_t plain = data.gfx.numTiles16, masked = data.gfx.numTiles16m;
    // A cell moves if either of its tiles has a time. Background times come first in tileinfo;
    // those of the foreground follow two tables of plain tiles and six of masked ones.
    const auto moves = [&](const MapRecord &map, size_t cell) {
        return data.tileinfo.at(map.plane[0][cell]) || data.tileinfo.at(2 * plain + 6 * masked + map.plane[1][cell]);
    };
    for (int number_of_map = 0; number_of_map < GalData::NUM_MAPS; ++number_of_map) {
        if (!data.has_map(number_of_map)) continue;
        const MapRecord map = data.load_map(number_of_map).value();
        // 24 columns are the 20 of the view and two hidden ones at each side.
        EXPECT_TRUE(map.width >= 24 && map.height >= 17) << map.name;
        EXPECT_FALSE(map.name.empty()) << number_of_map;
        int starts = 0;
        for (size_t cell = 0; cell < map.plane[2].size(); ++cell) {
            const int mark = map.plane[2][cell], x = int(cell) % map.width, y = int(cell) / map.width;
            // Map 0 marks the start with 3, levels with 1 or 2, and in Zuvu 4 a 42 counts too. The
            // sum must be 1, so a second start fails as surely as none.
            starts += mark == (number_of_map ? 1 : 3) || (number_of_map && mark == 2) || (number == '4' && mark == 42);
            // These marks are still needed during play, when a timer of 57344 or more would have
            // taken their place.
            const bool read_in_play = mark == 31 || (mark >= 91 && mark <= 98) || mark > 255;
            EXPECT_FALSE(read_in_play && moves(map, cell)) << map.name << " " << x << " " << y;
            // On map 0 a mark with the high byte 0xC0 names a level in its low byte: 0xC003 needs
            // map 3.
            EXPECT_TRUE(number_of_map != 0 || mark >> 8 != 0xC0 || data.has_map(mark & 255)) << mark;
        }
        EXPECT_EQ(starts, 1) << map.name << ": Zuvu starts there";
    }
}

// Gives each run a readable name that ends in the episode, such as zuvu4.
INSTANTIATE_TEST_SUITE_P(, GalRules, testing::Values('4', '5', '6'),
                         [](const auto &info) { return std::string("zuvu") + info.param; });

}  // namespace vedezu
