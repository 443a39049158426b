// The games' own level files, as the maker reads them and hands them back for a play-test.
#include <gtest/gtest.h>

#include "base/text.h"
#include "games/doruvidez/doru_data.h"
#include "games/engines.h"
#include "maker/doru_levels.h"
#include "maker/ted_maps.h"
#include "tests/support/damaged_files.h"
#include "tests/support/made_up_games.h"

namespace {

// The files written anew, after each level was compared with what the game itself sees.
LevelFiles rewritten(const GameContents &contents) {
    LevelFiles files = contents.level_files();
    // Compares the maker's level with the one the game loads under the same number. An absent
    // level asks for number -1, which should find nothing and so count as different.
    const auto same = [&](const std::optional<ZuvuLevel> &level) {
        const auto own = contents.load_level(level ? level->number : -1);
        if (!own) return false;
        return level->width == own->width && level->height == own->height && level->plane == own->plane &&
               strip(level->name) == own->name;
    };
    std::string error;
    if (contents.game.family == GameFamily::DORUVIDEZ) {
        for (auto &[name, file] : files.levels) {
            // Characters 5 and 6 of the name are the level's number, so "01" there gives 1. The
            // file_name check below goes the other way, from the number back to the name.
            const int number = std::stoi(name.substr(5, 2));
            const auto level = DoruLevels::read(file, name, number, &error);
            EXPECT_TRUE(same(level)) << name << error;
            const Bytes written = level ? DoruLevels::write(*level, &error) : Bytes();
            // Compared after expanding, because the same words can be packed into different runs.
            // Only the expanded bytes have to agree.
            EXPECT_EQ(doru::DoruData::rlew_expand(written, name), doru::DoruData::rlew_expand(file, name)) << error;
            EXPECT_EQ(DoruLevels::file_name(number, contents.game.extension), name);
            // file is a reference into files.levels, so this replaces the entry that is returned.
            file = written;
        }
        return files;
    }
    // maps reads the game's files, and again reads what maps wrote, so the two can be compared
    // slot by slot.
    TedMaps maps(contents.game.family), again(contents.game.family);
    EXPECT_TRUE(maps.read(files)) << maps.error;
    EXPECT_EQ(maps.map_count(), int(contents.levels().size()));
    for (const auto &level : maps.maps) EXPECT_TRUE(!level || same(level)) << level->number;
    const auto written = maps.write();
    // ASSERT can't be used in a function that returns a value. The comma notes the failure and
    // then returns the files as they were, so the caller can go on.
    if (!written || !again.read(*written)) return ADD_FAILURE() << maps.error << again.error, files;
    EXPECT_EQ(written->maphead.size(), files.maphead.size());
    for (size_t slot = 0; slot < again.maps.size(); ++slot) {
        if (!maps.maps[slot]) continue;
        // value() throws if the slot was lost on the way. The two checks after it cover bytes that
        // the planes don't show: the raw name field and what the map keeps in after.
        EXPECT_EQ(maps.maps[slot]->plane_difference(again.maps[slot].value()), "");
        EXPECT_EQ(maps.maps[slot]->keep.name_field, again.maps[slot]->keep.name_field);
        EXPECT_EQ(maps.maps[slot]->keep.after, again.maps[slot]->keep.after);
    }
    return *written;
}

class LevelFormats : public testing::TestWithParam<std::string> {};
INSTANTIATE_TEST_SUITE_P(Maker, LevelFormats, testing::ValuesIn(ALL_GAMES));

TEST_P(LevelFormats, GiveTheGameBackItsLevels) {
    std::string error;
    FoundGame found = made_up_game(GetParam());
    const GameContentsPtr before = load_contents(found, &error);
    ASSERT_TRUE(before) << error;
    const LevelFiles files = rewritten(*before);
    // The same found game is loaded a second time with the rewritten files put in, so a difference
    // between before and after comes from them.
    found.maker_files = files.levels, found.maker_maphead = files.maphead, found.maker_gamemaps = files.gamemaps;
    const GameContentsPtr after = load_contents(found, &error);
    ASSERT_TRUE(after) << error;
    for (const LevelSlot &slot : before->levels()) {
        const auto level = after->load_level(slot.number, &error);
        ASSERT_TRUE(level) << error;
        EXPECT_EQ(level->fingerprint(0), before->load_level(slot.number)->fingerprint(0)) << slot.number;
        EXPECT_EQ(level->name, slot.name);
    }
    EXPECT_EQ(after->traits(1, 5), before->traits(1, 5)) << "what else the table holds is there";
}

// ---- Zuvu 4-6 and Dere Zavazo

ZuvuLevel map_named(const std::string &name, int width = 4, int height = 3) {
    // Twelve cells, zero but for the word 1 in plane 2 at 1,1. The offsets and lengths in the
    // tests below depend on this size and content.
    ZuvuLevel level = ZuvuLevel::create(GameFamily::VEDEZU, width, height, name);
    level.set_word(2, 1, 1, 1);
    return level;
}

TEST(TedMaps, BeginsASetOfItsOwn) {
    TedMaps maps, again;
    // The slot in maps is the map's number: what is put at 5 must be read back at 5.
    maps.maps[5] = map_named("Cave");
    const auto files = maps.write();
    ASSERT_TRUE(files) << maps.error;
    const std::string archive = text_of(files->gamemaps);
    EXPECT_TRUE(archive.starts_with("TED5v1.0") && archive.ends_with("!ID!")) << archive;
    EXPECT_EQ(files->maphead.size(), 402u);
    ASSERT_TRUE(again.read(*files)) << again.error;
    EXPECT_EQ(again.map_count(), 1);
    EXPECT_EQ(again.maps[5]->name, "Cave");
    EXPECT_EQ(again.maps[5]->plane_difference(*maps.maps[5]), "");

    // A table without maps is no error, and an archive from which nothing was taken goes back as
    // it came, without a new beginning or end around it.
    TedMaps empty;
    ASSERT_TRUE(empty.read({{}, Bytes(402), bytes_of("nothing"), "", {}}));
    EXPECT_EQ(text_of(empty.write()->gamemaps), "nothing");
}

TEST(TedMaps, WritesNamesThatTheGamesCanShow) {
    // The length is given because the text holds a zero, at which a plain literal would end: 4
    // letters, the zero and 11 more make 16.
    const Bytes old = bytes_of(std::string("Cave\0behind it!!", 16));
    const struct {
        const char *name;
        std::string written;
    } cases[] = {{"Cave", text_of(old)},
                 {"Cove", "Cove" + std::string(12, '\0')},
                 {"Sixteen letters!", "Sixteen letters!"},
                 {"Seventeen letters", "Seventeen letter"},
                 {"Höhle €", "H?hle ?" + std::string(9, '\0')}};
    // An unchanged name keeps the old field, even the bytes behind its zero, while a changed one
    // is filled up with zeros. Sixteen letters leave no room for a zero, and a seventeenth is cut
    // off. Each letter outside ASCII becomes one question mark, however many bytes it takes in
    // UTF-8.
    for (const auto &c : cases) {
        ZuvuLevel level = map_named(c.name);
        level.keep.name_field = old;
        EXPECT_EQ(text_of(TedMaps::_name_field(level)), c.written);
    }
    // A full field has no zero, so reading must stop at its end. In the next line the zero stops
    // it before the B.
    EXPECT_EQ(TedMaps::ascii_z(bytes_of("Sixteen letters!")), "Sixteen letters!");
    EXPECT_EQ(TedMaps::ascii_z(Bytes{'A', 0x84, 0, 'B'}), "A?");
}

TEST(TedMaps, SaysWhatItCantRead) {
    TedMaps good;
    good.maps[7] = map_named("Seven");
    const LevelFiles files = good.write().value();
    // The header is the last 38 bytes before the 4 of "!ID!". Here it starts at 46, so the archive
    // has 46 + 38 + 4 = 88 bytes.
    const size_t header = files.gamemaps.size() - 4 - 38;
    // Overwrites one 16-bit word of the header, low byte first. The errors show what lies where:
    // 18 is the width, 20 the height, 14 the length of plane 1, and 2 the upper half of plane 0's
    // offset, where a 1 turns 8 into 65536 + 8 = 65544.
    const auto with = [&](size_t at, uint16_t word) {
        LevelFiles changed = files;
        changed.gamemaps[header + at] = uint8_t(word), changed.gamemaps[header + at + 1] = uint8_t(word >> 8);
        return changed;
    };
    // resize can also lengthen: an archive size of 100 adds 12 bytes to the 88, so those cases
    // don't fail for a short archive.
    const auto cut = [&](size_t table, size_t archive) {
        LevelFiles changed = files;
        changed.maphead.resize(table), changed.gamemaps.resize(archive);
        return changed;
    };
    // Width 5 makes the last case want 5 x 3 words, 30 bytes, while the plane still holds the 24
    // of 4 x 3. A height of 8192 gives 32768 cells, one more than a plane may have.
    const struct {
        LevelFiles files;
        const char *error;
    } cases[] = {{cut(401, 100), "GAMEMAPS: MAPHEAD is 401 bytes, want at least 402"},
                 {cut(402, 50), "GAMEMAPS: map 7's header at 46 lies past the end of the 50-byte file"},
                 {with(18, 0), "GAMEMAPS: map 7 is 0x3"},
                 {with(20, 8192), "GAMEMAPS: map 7 is 4x8192"},
                 {with(14, 1), "GAMEMAPS map 7 plane 1: 1 bytes at 18 lie past the end"},
                 {with(2, 1), "GAMEMAPS map 7 plane 0: 10 bytes at 65544 lie past the end"},
                 {with(18, 5), "GAMEMAPS map 7 plane 0: RLEW data ends early (24 of 30 bytes)"}};
    for (const auto &c : cases) {
        TedMaps maps;
        EXPECT_FALSE(maps.read(c.files)) << c.error;
        EXPECT_EQ(maps.error, c.error);
    }
    // The table is lengthened to 502 bytes, the size used for Dreams further down, so that reading
    // gets as far as the missing dictionary.
    TedMaps dreams(GameFamily::DREAMS);
    EXPECT_FALSE(dreams.read(cut(502, 100)));
    EXPECT_EQ(dreams.error, "GAMEMAPS: no map dictionary to expand Dreams maps with");
}

TEST(TedMaps, SaysWhatItCantWrite) {
    // torn is copied while flat is still whole; each is spoiled on its own in the next line.
    ZuvuLevel flat = map_named("Flat"), torn = flat, wild = map_named("Wild", 181, 181);
    flat.plane.pop_back(), torn.plane[1].pop_back();
    // No word equals its neighbour, and each tag must be packed as three words. Of 32761 cells,
    // 16381 take one word and 16380 take three: 65521 words, or 131042 bytes, and 2 more for the
    // length in front. So a level of allowed size can still be too long when packed.
    for (size_t i = 0; i < wild.plane[0].size(); ++i) wild.plane[0][i] = i % 2 ? MAP_TAG : uint16_t(i);
    const struct {
        ZuvuLevel level;
        const char *error;
    } cases[] = {
        {map_named("Large", 200, 164), "map 3: 200x164 is larger than a map plane can be (at most 32767 cells)"},
        {ZuvuLevel::create(GameFamily::VEDEZU, 0, 5), "map 3: 0x5 has no cells"},
        {flat, "map 3: 2 planes, not 3"},
        {torn, "map 3 plane 1: 11 words, not 12"},
        {wild, "map 3 plane 0: packs to 131044 bytes, more than its 16-bit length can say"},
        {map_named("Most", 181, 181), ""}};
    for (const auto &c : cases) {
        TedMaps maps;
        maps.maps[3] = c.level;
        // An empty error text stands for success. "Most" has the same size as "Wild" but packs
        // well, so it must be written.
        EXPECT_EQ(maps.write().has_value(), *c.error == 0) << c.error;
        EXPECT_EQ(maps.error, c.error);
    }
}

TEST(TedMaps, AnswersWhateverAFileHolds) {
    const HuffDict dict = load_contents(made_up_game("vadadir"))->level_files().dict;
    for (const GameFamily family : {GameFamily::VEDEZU, GameFamily::DREAMS}) {
        const size_t table = family == GameFamily::DREAMS ? 502 : 402;
        TedMaps good(family);
        // Reading an empty set first hands over the dictionary and a table of the family's size
        // before the maps are put in.
        ASSERT_TRUE(good.read({{}, Bytes(table), {}, "", dict})) << good.error;
        good.maps[0] = good.maps[1] = map_named("Cave", 9, 7);
        const LevelFiles files = good.write().value();
        // Table and archive are joined so that damage can fall on either, and are parted again at
        // the table's length.
        Bytes both = files.maphead;
        both.insert(both.end(), files.gamemaps.begin(), files.gamemaps.end());
        read_damaged(both, [&](const Bytes &file) {
            // A damaged file can be shorter than the table. Without std::min the iterator would
            // pass its end; with it the archive is just empty.
            const auto end = file.begin() + ptrdiff_t(std::min(file.size(), table));
            TedMaps maps(family);
            return maps.read({{}, {file.begin(), end}, {end, file.end()}, "", dict}) && maps.write();
        });
    }
}

// ---- Zuvu 1-3

Bytes expanded(const ZuvuLevel &level) {
    std::string error;
    const Bytes file = DoruLevels::write(level, &error);
    EXPECT_EQ(error, "");
    return doru::DoruData::rlew_expand(file, "level");
}

TEST(DoruLevels, KeepWhatTheirFileHeldBesides) {
    ZuvuLevel level = ZuvuLevel::create(GameFamily::DORUVIDEZ, 10, 10);
    // The tag as an ordinary word has to survive packing. The -2 must come out as its 16-bit form,
    // 0xFFFE, at byte 8.
    level.set_word(0, 3, 3, DORUVIDEZ_TAG), level.fields["screeny"] = -2;
    Bytes plain = expanded(level);
    // A plane of 10 x 10 words takes 200 bytes and is rounded up to a multiple of 16, which is
    // 208; the header takes 32.
    EXPECT_EQ(plain.size(), 32u + 2 * 208);
    EXPECT_EQ(word_at(plain, 8), 0xFFFE);

    // A larger plane size, bytes of the header, behind a plane and behind the last one.
    ByteWriter file;
    // The stated length counts the expanded bytes: header, two planes of 203 bytes instead of 208,
    // and 5 bytes behind them. The loop below gives each further byte its own position as its
    // value and goes one byte beyond that length.
    file.u32(32 + 2 * 203 + 5);
    for (const int word : {10, 10, 2, 1, 2, 3, 4, 203}) file.u16(uint16_t(word));
    while (file.data.size() < 4 + 32 + 2 * 203 + 6) file.u8(uint8_t(file.data.size()));
    const auto odd = DoruLevels::read(file.data, "odd", 4);
    ASSERT_TRUE(odd);
    EXPECT_EQ(odd->fields,
              (std::map<std::string, int>{{"screenx", 1}, {"screeny", 2}, {"screenw", 3}, {"screenh", 4}}));
    EXPECT_EQ(odd->number, 4);
    // Everything within the stated length comes back; the 4 bytes of the length itself and the one
    // byte too many are left out.
    EXPECT_EQ(expanded(*odd), Bytes(file.data.begin() + 4, file.data.end() - 1));
    ZuvuLevel wider = *odd;
    wider.resize(11, 10);
    // A new size gives up the odd 203: 11 x 10 words are 220 bytes, rounded up to 224. The 5 bytes
    // at the end stay, and so does the header's byte 20.
    EXPECT_EQ(expanded(wider).size(), 32u + 2 * 224 + 5);
    EXPECT_EQ(expanded(wider)[20], expanded(*odd)[20]);
}

TEST(DoruLevels, SayWhatCantBeWritten) {
    // Levels made here have no number yet, which is why the errors speak of level -1.
    ZuvuLevel torn = ZuvuLevel::create(GameFamily::DORUVIDEZ, 4, 4), bare = torn;
    torn.plane[1].pop_back(), bare.plane.clear();
    const struct {
        ZuvuLevel level;
        const char *error;
    } cases[] = {
        {ZuvuLevel::create(GameFamily::VEDEZU, 4, 4), "not a Zuvu 1-3 level"},
        {bare, "level -1: 4x4 with 0 planes cannot be written"},
        {torn, "level -1: a plane holds 15 words, not 16"},
        {ZuvuLevel::create(GameFamily::DORUVIDEZ, 128, 128),
         "level -1: 128x128 is larger than a Zuvu 1-3 level can be (65568 bytes, at most 65536)"},
        {ZuvuLevel::create(GameFamily::DORUVIDEZ, 128, 127), ""},
    };
    // 128 x 128 needs 32 + 2 x 32768 = 65568 bytes, while 128 x 127 needs 65056 and fits. What
    // write gives back after an error must not be readable as a level either.
    for (const auto &c : cases) {
        std::string error;
        const Bytes file = DoruLevels::write(c.level, &error);
        EXPECT_EQ(error, c.error);
        EXPECT_EQ(DoruLevels::read(file, "again").has_value(), *c.error == 0) << "what is written can be played";
    }
}

TEST(DoruLevels, AnswerWhateverAFileHolds) {
    ZuvuLevel level = ZuvuLevel::create(GameFamily::DORUVIDEZ, 10, 10);
    // Runs of seven equal words, so the file holds packed runs whose counts and values can be
    // damaged too.
    for (int i = 0; i < 100; ++i) level.plane[0][size_t(i)] = uint16_t(i / 7);
    // The level must still be read and written again often enough for the result to pass 100, so a
    // reader that turned everything down would fail here.
    EXPECT_GT(read_damaged(DoruLevels::write(level),
                           [](const Bytes &file) {
                               const auto read = DoruLevels::read(file, "level");
                               return read && !DoruLevels::write(*read).empty();
                           }),
              100);
}

}  // namespace
