// The reader of Dere Zavazo's releases, on small made-up ones and on damaged ones.
#include "games/dreams/data/dreams_data.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <random>

#include "base/digest.h"
#include "tests/releases/dreams.h"

namespace dreams {

using Files = std::map<std::string, Bytes>;

// A program whose image was changed.
static Files with_image(bool later, const std::function<void(Bytes &)> &change) {
    // The change is made to the unpacked image, which is then packed again, so the loader meets it
    // behind a valid packing.
    Files files = made_up_dreams(later).files;
    Bytes image = made_up_dreams(later).image;
    change(image);
    files["VADADIR.EXE"] = pack_dreams_program(image, later);
    return files;
}

// An empty string means that the release was loaded.
static std::string load_error(bool later, const Files &files) {
    DreamsData data;
    return data.load_game(ReleaseFiles(files), made_up_dreams(later).versions) ? "" : data.error;
}

// The place is an offset in the unpacked image. The name must be in the version's list, as the
// result of the search is used without a check.
static size_t place_of(bool later, const char *table) {
    return std::ranges::find(VERSIONS[later].embedded, table, &EmbeddedTable::name)->at;
}

// What a loaded made-up release must give, however its tables were found. The tests by checksum
// and by shape both call it, so both ways have to lead to the same data.
static void expect_whole(const DreamsData &data, bool later) {
    EXPECT_EQ(data.version.id, later ? "e193" : "e100");
    EXPECT_EQ(data.image.size(), made_up_dreams(later).image.size());
    EXPECT_THAT(text_of(data.game_text), testing::StartsWith("GAMETEXT of"));
    EXPECT_THAT(text_of(data.context_text), testing::StartsWith("CONTEXT of"));
    EXPECT_THAT(text_of(data.story_text), testing::StartsWith("STORY of"));
    // The earlier release alone has this screen, as the later one alone has a title picture.
    EXPECT_EQ(data.piracy_screen.size(), later ? 0u : 4001u);
    EXPECT_EQ(data.tileinfo().size(), 2u * NUMTILE16 + 7u * NUMTILE16M);
    EXPECT_EQ(data.backdrop_tile().size(), 256u);

    EXPECT_EQ(data.chunk(STARTTILE8).size(), 2304u);
    EXPECT_EQ(data.chunk(STARTTILE8M).size(), 1440u);
    EXPECT_EQ(data.pic(5).w, 24);
    EXPECT_EQ(data.masked_pic(1).h, 4);
    EXPECT_EQ(data.stage.name_of(72), "ZUVUSTANDRSPR");
    EXPECT_EQ(data.stage.keys.at("DADIVOJUMPSPR"), 367);
    // cover tells which pixels show. The first is clear, the second is set and has colour 1.
    const ImageRecord zuvu = data.sprite(1);
    EXPECT_EQ(std::pair(zuvu.w, zuvu.h), std::pair(16, 11));
    EXPECT_EQ(std::pair(zuvu.cover[0], zuvu.cover[1]), (std::pair<uint8_t, uint8_t>(0, 1)));
    EXPECT_EQ(zuvu.pixels[1], 1);
    std::string error;
    // An entry that is absent gives an empty picture and no error, so callers must look at both to
    // tell it from damage.
    EXPECT_TRUE(data.sprite(250, &error).empty());
    EXPECT_EQ(error, "") << "not there, as many";
    EXPECT_TRUE(data.tile16(2).empty());
    EXPECT_EQ(data.tile16m(90).pixels.size(), 256u);
    const auto font = data.font();
    ASSERT_TRUE(font);
    EXPECT_EQ(font->glyphs[0x48], (Bytes{0, 1, 0, 0, 1, 0, 1, 0, 0, 1, 0, 1, 0, 0, 1, 0, 1, 0, 0, 1,
                                         0, 1, 0, 0, 1, 0, 1, 0, 0, 1, 0, 1, 0, 0, 1, 0, 1, 0, 0, 1}));

    EXPECT_FALSE(data.has_map(2));
    const auto map = data.load_map(15, &error);
    ASSERT_TRUE(map) << error;
    EXPECT_EQ(map->name, "Level 15");
    // A plane has one word for each tile, 45 by 20 or 900, so index 899 is the last.
    EXPECT_EQ(map->plane[2].size(), 45u * 20);
    EXPECT_EQ(map->plane[2][5], 0xABCD);
    EXPECT_EQ(map->plane[1][899], 15);
    EXPECT_EQ(data.map_plane_sizes(15)[1].second, 8) << "a length and one run";

    EXPECT_EQ(data.num_audio_chunks(), 84);
    // The first four bytes are the length, low byte first: 2, for the 10 and 20 at the end.
    EXPECT_EQ(data.audio_chunk(3), (Bytes{2, 0, 0, 0, 3, 0, 10, 20}));
    EXPECT_TRUE(data.audio_chunk(60, &error).empty());
    EXPECT_EQ(error, "");
    EXPECT_EQ(data.title_picture().empty(), !later);
    if (later) {
        EXPECT_EQ(data.title_picture().pixels[199 * 320 + 300], (15 + 9) % 16);
    }
}

TEST(DreamsData, ReadsBothReleases) {
    for (const bool later : {false, true}) {
        DreamsData data;
        const MadeUpDreams &made = made_up_dreams(later);
        ASSERT_TRUE(data.load_game(ReleaseFiles(made.files), made.versions)) << data.error;
        expect_whole(data, later);
    }
}

// As if every checksum of ours were wrong.
TEST(DreamsData, FindsTablesByTheirShape) {
    for (const bool later : {false, true}) {
        DreamsData data;
        // No versions are passed, so the made-up tables don't match by checksum and must be
        // recognised by their form.
        ASSERT_TRUE(data.load_game(ReleaseFiles(made_up_dreams(later).files))) << data.error;
        expect_whole(data, later);
    }
    Versions elsewhere = made_up_dreams(true).versions;  // and every place, too
    // Seven bytes off is enough for the checksum at the listed place to fail, which leads to the
    // search again.
    for (EmbeddedTable &table : elsewhere[1].embedded) table.at += 7;
    DreamsData data;
    ASSERT_TRUE(data.load_game(ReleaseFiles(made_up_dreams(true).files), elsewhere)) << data.error;
    EXPECT_TRUE(data.load_map(15));
}

TEST(DreamsData, TheProgramTellsWhichReleaseItIsWhereBothLie) {
    for (const bool later : {false, true}) {
        Files files = made_up_dreams(!later).files;
        // Files of the wanted release replace those of the same name, the program among them.
        // Whatever else the other release has stays beside them and must not confuse the loader.
        for (const auto &[name, bytes] : made_up_dreams(later).files) files[name] = bytes;
        EXPECT_EQ(load_error(later, files), "");
    }
}

TEST(DreamsData, SaysWhatIsWrongWithARelease) {
    const auto spoil = [](const char *table) {  // so that nothing like it is found elsewhere
        // 600 bytes of one value break the checksum and the form alike, so the search can't find
        // the table either.
        return with_image(true,
                          [&](Bytes &image) { std::fill_n(image.begin() + ptrdiff_t(place_of(true, table)), 600, 7); });
    };
    // Changes one file of a whole release. The change can't take a file out of the map, so it
    // leaves the single byte 0 as a sign for that.
    const auto with = [](const char *name, const std::function<void(Bytes &)> &change) {
        Files files = made_up_dreams(true).files;
        change(files[name]);
        if (files[name] == Bytes{0}) files.erase(name);
        return files;
    };
    const auto remove = [](Bytes &bytes) { bytes = {0}; };
    // An empty file is there but has no bytes, and is reported in other words than a missing one.
    const auto clear = [](Bytes &bytes) { bytes.clear(); };
    // The length stays as it was, so the damage has to be noticed from the content and not from
    // the size.
    const auto half_lost = [](Bytes &b) { std::fill(b.begin() + ptrdiff_t(b.size() / 2), b.end(), uint8_t(0)); };
    // Makes graphics reachable from here. One case needs the place of the sprite table in the
    // file, to damage just that.
    struct : DreamsData {
        using DreamsData::graphics;
    } good;
    ASSERT_TRUE(good.load_game(ReleaseFiles(made_up_dreams(true).files), made_up_dreams(true).versions));
    // error is the beginning of the message expected, and an empty one means that the release must
    // load.
    const struct {
        Files files;
        const char *error;
    } cases[] = {
        {{}, "VADADIR.EXE: cannot open ("},
        {with("VADADIR.EXE", clear), "VADADIR.EXE: the file is empty"},
        {with("VADADIR.EXE", [](Bytes &b) { b[28] = 'X'; }),
         "VADADIR.EXE: not an LZEXE 0.91 program (not the EGA v1.93 program?)"},
        {with("VADADIR.AUD", remove), "VADADIR.AUD: cannot open ("},
        {spoil("EGADICT"), "VADADIR.EXE: its EGADICT is not Dere Zavazo EGA v1.93's (another version of the program?)"},
        {spoil("MAPDICT"), "VADADIR.EXE: its MAPDICT is not"},
        {spoil("AUDIODCT"), "VADADIR.EXE: its AUDIODCT is not"},
        {spoil("EGAHEAD"), "VADADIR.EXE: its EGAHEAD is not"},
        {spoil("MAPHEAD"), "VADADIR.EXE: its MAPHEAD is not"},
        {spoil("AUDIOHHD"), "VADADIR.EXE: its AUDIOHHD is not"},
        {spoil("GAMETEXT"), ""},  // no copy is refused for a text
        {with("VADADIR.EGA", [](Bytes &b) { b.push_back(0); }), "VADADIR.EGA: "},
        {with("VADADIR.MAP", [](Bytes &b) { b.pop_back(); }), "VADADIR.MAP: map 15's header at "},
        {with("VADADIR.CMP", remove), "VADADIR.CMP: cannot open ("},
        {with("VADADIR.CMP", [](Bytes &b) { b[0] = 'X'; }), "VADADIR.CMP: not a SoftLib archive"},
        {with("VADADIR.CMP", [](Bytes &b) { b[38] = 'X'; }), "VADADIR.CMP: TITLESCR.LBM: bad chunk header"},
        {with("VADADIR.EGA", half_lost), "VADADIR.EGA: many of its pictures can't be read"},
        {with("VADADIR.AUD", half_lost), "VADADIR.AUD: many of its sounds can't be read"},
        {with("VADADIR.MAP", half_lost), "VADADIR.MAP"},
        {with("VADADIR.EGA", [](Bytes &b) { std::fill_n(&b[4], 60, uint8_t(255)); }), "VADADIR.EGA: a picture of "},
        {with("VADADIR.EGA", [&](Bytes &b) { std::fill_n(&b[size_t(good.graphics.start(STRUCTSPRITE)) + 40], 60, 1); }),
         "VADADIR.EGA: its table of sprites is damaged"},
    };
    for (const auto &c : cases) {
        const std::string error = load_error(true, c.files);
        EXPECT_THAT(error, testing::StartsWith(c.error));
        // Every string starts with the empty one, so the check above can't tell success from
        // failure. This one can.
        EXPECT_EQ(error.empty(), *c.error == 0) << c.error;
    }
}

TEST(DreamsData, ATextThatIsNoneIsLeftOut) {
    const Files files = with_image(false, [](Bytes &image) {
        // 7 is no character of a text, so the story is dropped and the game still loads. The
        // second change breaks the checksum too but leaves readable text, which is kept as it is.
        image[place_of(false, "STORY") + 50] = 7;
        image[place_of(false, "GAMETEXT")] = 'g';  // changed, but a text
    });
    DreamsData data;
    ASSERT_TRUE(data.load_game(ReleaseFiles(files), made_up_dreams(false).versions)) << data.error;
    EXPECT_TRUE(data.story_text.empty());
    EXPECT_THAT(text_of(data.game_text), testing::StartsWith("gAMETEXT of"));
}

TEST(DreamsData, TakesATitleOfAnotherNameOrNone) {
    // The archive has no file of the usual name. One that is a picture is taken instead, and one
    // that isn't leaves the title empty without failing the load.
    for (const bool is_picture : {true, false}) {
        MadeUpDreams made = made_up_dreams(true);
        const Bytes title = is_picture ? write_ilbm(Bytes(320 * 200, 5), 320, 200, true) : bytes_of("no picture");
        made.files["VADADIR.CMP"] = pack_softlib("START.LBM", title, true);
        DreamsData data;
        ASSERT_TRUE(data.load_game(ReleaseFiles(made.files), made.versions)) << data.error;
        EXPECT_EQ(data.title_picture().empty(), !is_picture);
    }
}

TEST(DreamsData, TakesTheLevelMakersMaps) {
    const MadeUpDreams &made = made_up_dreams(false);
    DreamsData data;
    ASSERT_TRUE(data.load_game(ReleaseFiles(made.files), made.versions)) << data.error;
    // Packs a single map, number 4, with the program's own dictionary, as the reader unpacks new
    // maps with the one it already has.
    const auto maps = [&](int width, int height) {
        MapRecord map;
        map.width = width, map.height = height, map.name = "Mine";
        for (Words &plane : map.plane) plane.assign(size_t(width * height), 3);
        return pack_dreams_maps({{4, map}}, made.map_dict);
    };
    // 255 by 128 is the largest map taken. The other two are each too large by one, in width and
    // in height.
    const PackedMaps mine = maps(255, 128), wide = maps(256, 20), high = maps(100, 129);
    ASSERT_TRUE(data.use_maps(mine.maphead, mine.gamemaps)) << data.error;
    EXPECT_EQ(data.load_map(4)->name, "Mine");
    // The new maps replace the whole set and are not laid over the old one.
    EXPECT_FALSE(data.has_map(1));

    Bytes other_tag = mine.maphead;
    // The head has the right length but another tag at its start, which must be the program's.
    ++other_tag[0];
    const struct {
        Bytes head, maps;
        const char *error;
    } cases[] = {{Bytes(9), mine.gamemaps, "the maker's MAPHEAD is 9 bytes, the program's 11824"},
                 {other_tag, mine.gamemaps, "the maker's MAPHEAD is"},
                 {mine.maphead, Bytes(20), "the maker's GAMEMAPS: map 4 lies past its end"},
                 {wide.maphead, wide.gamemaps, "the maker's GAMEMAPS: map 4 is 256x20"},
                 {high.maphead, high.gamemaps, "the maker's GAMEMAPS: map 4 is 100x129"}};
    for (const auto &c : cases) {
        // A refused set changes nothing but the error. Map 4 from the good set can still be loaded
        // after each of these.
        EXPECT_FALSE(data.use_maps(c.head, c.maps));
        EXPECT_THAT(data.error, testing::StartsWith(c.error));
        EXPECT_TRUE(data.load_map(4)) << "those before stay";
    }
}

TEST(SoftLib, FindsFilesAndSaysWhatIsWrong) {
    const Bytes text = bytes_of("Zuvu dreams of broccoli"), good = pack_softlib("DREAM.TXT", text, false);
    // Names are found whatever their case.
    EXPECT_EQ(load_lib_file(good, "dream.txt"), text);
    EXPECT_EQ(load_lib_file(pack_softlib("DREAM.TXT", text, true), "DREAM.TXT"), text);
    // Spoils one byte of the archive that is stored unpacked, so each message comes from that byte
    // alone. Some values break a field outright, and others make it point past the end.
    const auto with = [&](size_t at, uint8_t value) {
        Bytes bytes = good;
        bytes[at] = value;
        return bytes;
    };
    const struct {
        Bytes archive;
        const char *error;
    } cases[] = {{Bytes(7), "not a SoftLib archive"},
                 {with(0, 'X'), "not a SoftLib archive"},
                 {with(4, 3), "unsupported SoftLib version 3"},
                 {with(6, 9), "the directory runs past the end of the archive"},
                 {with(8, 'X'), "DREAM.TXT is not in the archive"},
                 {with(24, 1), "DREAM.TXT: bad chunk header"},
                 {with(28, 9), "DREAM.TXT: its data runs past the end of the archive"},
                 {with(28, 34), "DREAM.TXT: its data runs past the end of the archive"},
                 {with(46, 1), "DREAM.TXT: compression type 1 is not one Dere Zavazo' archive uses"}};
    for (const auto &c : cases) {
        std::string error;
        EXPECT_FALSE(load_lib_file(c.archive, "DREAM.TXT", &error));
        EXPECT_EQ(error, c.error);
    }
    Bytes bomb = pack_softlib("DREAM.TXT", text, true);
    // A packed file whose data no longer makes sense is refused and gives no part of its content.
    // No place for the error is passed here, as it may be left out.
    bomb[35] = 255;
    EXPECT_FALSE(load_lib_file(bomb, "DREAM.TXT"));
    std::string error;
    // The file is found and read, and is refused only because it is not a picture.
    EXPECT_FALSE(load_lib_shape(good, "DREAM.TXT", &error));
    EXPECT_EQ(error, "DREAM.TXT is not an ILBM picture");
}

TEST(SoftLib, ShowsWhatAScreenHoldsOfAPicture) {
    for (const bool packed : {false, true})
        for (const int width : {8, 24, 320, 336}) {  // an odd number of bytes a row has one more that says nothing
            Bytes pixels;
            // The colour changes every 8 pixels and with each row, so a row read from the wrong
            // place shows: at column 9 of row 3 it is 1 + 3 = 4.
            for (int i = 0; i < width * 201; ++i) pixels.push_back(uint8_t((i % width / 8 + i / width) % 16));
            const auto shape = load_lib_shape(pack_softlib("A", write_ilbm(pixels, width, 201, packed), false), "A");
            ASSERT_TRUE(shape);
            // The byte of filling is not counted: 24 pixels give 3, though 4 are stored.
            EXPECT_EQ(shape->bpr, width / 8);
            const ImageRecord image = shape->on_screen();
            int wrong = 0;
            // Columns beyond a narrow picture must be 0, and those of a wide one beyond 320 are
            // cut off. Differences are counted, so that a failure gives one message and not
            // thousands.
            for (int y = 0; y < 200; ++y)
                for (int x = 0; x < 320; ++x)
                    wrong += image.pixels[size_t(y * 320 + x)] != (x < width ? pixels[size_t(y * width + x)] : 0);
            EXPECT_EQ(wrong, 0) << width << packed;
        }
    Bytes no_body = write_ilbm(Bytes(64), 8, 8, false);
    // Keeps the 12 bytes of the FORM header, the 28 of the BMHD chunk with its own header, and 10
    // more, which is too little for the pixels.
    no_body.resize(12 + 28 + 10);
    std::string error;
    EXPECT_FALSE(load_lib_shape(pack_softlib("A", no_body, false), "A", &error));
    EXPECT_EQ(error, "A has no BODY");
}

// Whatever a file holds, the reader answers with an error or with a release that can be used.
TEST(DreamsData, SurvivesRandomDamage) {
    std::mt19937 random(testing::UnitTest::GetInstance()->random_seed());  // another one with --gtest_shuffle
    const char *const names[] = {"VADADIR.EGA", "VADADIR.MAP", "VADADIR.AUD", "VADADIR.CMP", "VADADIR.EXE", ""};
    // Six targets in 60 rounds, so each is damaged ten times.
    for (int round = 0; round < 60; ++round) {
        const auto damage = [&](Bytes &bytes, size_t from, size_t size) {
            // Six bytes are hit, and about a third of them become 255, as large counts and offsets
            // are likelier to lead out of bounds than random ones. size must not be 0, since it is
            // a divisor.
            for (int i = 0; i < 6; ++i) bytes[from + random() % size] = random() % 3 ? uint8_t(random()) : 255;
        };
        Versions versions = made_up_dreams(true).versions;
        Files files = made_up_dreams(true).files;
        if (const std::string name = names[round % 6]; !name.empty()) {
            // Half of the rounds keep to the first 60 bytes, where damage to headers would be rare
            // in a large file.
            damage(files[name], 0, random() % 2 ? files[name].size() : 60);
        } else {  // behind the packing, with the right checksum
            // Damages a table inside the program. The checksum is then computed anew in this
            // round's copy of the versions, so the table is accepted as known and its bad content
            // gets to the code that reads it.
            EmbeddedTable &table = versions[1].embedded[random() % versions[1].embedded.size()];
            files = with_image(true, [&](Bytes &image) {
                damage(image, table.at, random() % 2 ? table.length : 300);
                table.crc32 = crc32_of(ByteView(image).subspan(table.at, table.length));
            });
        }
        DreamsData data;
        // Failing is allowed, but not without a message.
        if (!data.load_game(ReleaseFiles(files), versions)) {
            EXPECT_FALSE(data.error.empty());
            continue;
        }
        // The results don't matter. After a successful load any of these may give an empty value,
        // and the test is that each call returns.
        for (int map = 0; map < DreamsData::NUM_MAPS; ++map) data.load_map(map), data.map_plane_sizes(map);
        for (int chunk = 0; chunk < NUMCHUNKS; ++chunk) data.chunk(chunk);
        for (int i = 0; i < NUMSPRITES; ++i) data.sprite(i), data.pic(i), data.masked_pic(i);
        for (int chunk = 0; chunk < data.num_audio_chunks(); ++chunk) data.audio_chunk(chunk);
        data.title_picture(), data.font();
    }
}

}  // namespace dreams
