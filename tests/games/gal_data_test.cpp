// The reader of Zuvu 4-6 releases, on made-up releases and on damaged ones.
#include "games/vedezu/data/gal_data.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <random>

#include "base/digest.h"
#include "base/text.h"
#include "games/vedezu/data/exe_tables.h"
#include "sim/lzexe.h"
#include "tests/releases/chunk_packer.h"
#include "tests/releases/lzexe_packer.h"
#include "tests/releases/releases.h"

namespace vedezu {

using Files = std::map<std::string, Bytes>;

static const std::string VARS = source_path("data/vedezu");
// The release is shared by the tests. Whoever wants to damage it works on a copy.
static const Files &four() { return made_up_release("zuvu4").files; }

// Gives an empty string when the release loads, otherwise the reader's message. The reader is a
// new one for each call, so nothing is left over from an earlier release.
static std::string load_error(const Files &files) {
    GalData data;
    return data.load_game(ReleaseFiles(files), "CK4", VARS) ? "" : data.error;
}

TEST(GalData, FindsEveryTableInTheProgram) {
    GalData data;
    ASSERT_TRUE(data.load_game(ReleaseFiles(four()), "CK4", VARS)) << data.error;
    ASSERT_TRUE(data.has_numbers) << "the numbers found are those that the release was written with";
    EXPECT_EQ(data.why_not_played(), "");
    // One byte for each tile in every table: two tables for plain tiles, seven for masked ones.
    EXPECT_EQ(data.tileinfo.size(), 2u * data.gfx.numTiles16 + 7u * data.gfx.numTiles16m);
    // The archive holds three runs of equal length, one entry per sound in each, and then the
    // songs. So the songs start at three times the number of sounds.
    EXPECT_EQ(data.aud.startAdlibSounds, data.aud.numSounds);
    EXPECT_EQ(data.aud.startMusic, 3 * data.aud.numSounds);
    EXPECT_GE(data.aud.numSongs, 6);

    const int zuvu = int(data.episode.get_int("SPR_ZUVUSTANDR"));
    // The table of sprites begins with the first sprite, while chunk numbers count everything in
    // the archive.
    const SpriteInfo &info = data.sprite_table.at(size_t(zuvu - data.gfx.offSprites));
    // Widths are in bytes of 8 pixels, and a sprite has five planes, one of them its mask.
    EXPECT_EQ(data.chunk(zuvu).size(), size_t(info.width) * info.height * 5);
    EXPECT_EQ((std::array{info.xl, info.yl, info.xh, info.yh}), (std::array<int16_t, 4>{64, 64, 320, 496}));
    EXPECT_EQ(data.sprite(zuvu).w, info.width * 8);
    EXPECT_EQ(data.title_picture().pixels.size(), 64000u);
    EXPECT_EQ(data.backdrop_tile().size(), 256u);
    EXPECT_TRUE(data.tile16m(0).empty()) << "0 stands for no tile";
    // 16 rows of 2 bytes in five planes. The small tiles below share one chunk: 108 of them, 8
    // rows in four planes each, make 3456 bytes.
    EXPECT_EQ(data.chunk_exp_length(data.gfx.offTiles16m), 160);
    EXPECT_EQ(data.chunk(data.gfx.offTiles8).size(), 3456u);

    ASSERT_TRUE(data.has_map(1));
    EXPECT_FALSE(data.has_map(18));
    EXPECT_EQ(data.map_names[1], "Fog Wood");
    const auto map = data.load_map(1);
    ASSERT_TRUE(map);
    // Planes hold one word per tile. The third one is searched for the 1 that marks where Zuvu
    // starts.
    EXPECT_EQ(map->plane[2].size(), size_t(map->width * map->height));
    EXPECT_NE(std::ranges::find(map->plane[2], 1), map->plane[2].end()) << "Zuvu starts somewhere";
    std::string error;
    EXPECT_FALSE(data.load_map(18, &error));
    EXPECT_EQ(error, "GAMEMAPS.CK4: map 18 does not exist");

    const Bytes speaker = data.audio_chunk(int(data.episode.get_int("SOUND_ZUVUJUMP")));
    ASSERT_GE(speaker.size(), 7u);
    // A sound begins with its length in four bytes, which leaves out the first six bytes of the
    // chunk.
    EXPECT_EQ(speaker.size(), long_at(speaker, 0) + 6);
    // The third run has places but no sounds in them. The next number lies one behind the last
    // chunk, and its message must replace whatever stood in the string before.
    EXPECT_TRUE(data.audio_chunk(data.aud.startDigiSounds, &error).empty());
    EXPECT_TRUE(data.audio_chunk(data.num_audio_chunks(), &error).empty());
    EXPECT_EQ(error, text_format("AUDIO: no chunk %d", data.num_audio_chunks()));
}

// Zuvu 5 and 6 have large gaps between the numbers of their tiles.
TEST(GalData, ReadsEveryEpisode) {
    for (const char number : {'4', '5', '6'}) {
        GalData data;
        const Files &files = made_up_release(std::string("zuvu") + number).files;
        ASSERT_TRUE(data.load_game(ReleaseFiles(files), std::string("CK") + number, VARS)) << data.error;
        EXPECT_TRUE(data.has_numbers) << number;
        EXPECT_EQ(data.episode.get_int("ck_episodeNumber"), number - '0');
        // A negative start stands for a chunk that isn't there. Such a chunk must read as empty,
        // and one that has a start must not.
        for (int chunk = 0; chunk < data.num_chunks(); ++chunk)
            EXPECT_EQ(data.chunk(chunk).empty(), data.chunk_start(chunk) < 0) << chunk;
        for (int map = 0; map < GalData::NUM_MAPS; ++map) EXPECT_EQ(data.load_map(map).has_value(), data.has_map(map));
    }
}

// The player's copies needn't be as tidy as ours.
TEST(GalData, ReadsFilesThatHoldMoreOrLessThanTheGameNeeds) {
    // The undamaged release gives the chunks, the numbers and the tile table from which each case
    // is built and with which it is compared.
    GalData ours;
    ASSERT_TRUE(ours.load_game(ReleaseFiles(made_up_release("zuvu5").files), "CK5", VARS)) << ours.error;
    const GfxInfo &gfx = ours.gfx;
    const AudioInfo &aud = ours.aud;
    using Chunks = std::vector<Chunk>;
    // Both are multiples of 18: 48 rows of plain tiles and 150 of masked ones.
    static constexpr std::pair<int, int> ROWS = {864, 2700};
    // A case changes the unpacked chunks and the unpacked program; archives and tables are made
    // from them afterwards. An empty error means that the release must load, and tile counts other
    // than 0 that it must load with these.
    const struct {
        const char *what;
        std::function<void(Chunks &pictures, Chunks &sounds, Bytes &program)> change;
        const char *error = "";
        std::pair<int, int> tiles = {};
    } cases[] = {
        {"a picture is longer than it needs, a tile ends early",
         [&](Chunks &pictures, Chunks &, Bytes &) {
             pictures[gfx.offBitmaps + 2u].bytes.push_back(0);
             pictures[gfx.offTiles16 + 5u].bytes.resize(60);
         }},
        {"something stands behind sounds and songs",
         [&](Chunks &, Chunks &sounds, Bytes &) {
             // The third run stays empty, since its gap helps to tell sounds from songs. Sounds of
             // the first run grow by one byte, those of the second and the songs by 30.
             for (size_t i = 0; i < sounds.size(); ++i)
                 if (i < aud.startDigiSounds || i >= aud.startMusic)
                     sounds[i].bytes.resize(sounds[i].bytes.size() + (i < aud.startAdlibSounds ? 1 : 30));
         }},
        {"no picture of the last plain tile and the first masked one",
         [&](Chunks &pictures, Chunks &, Bytes &) {
             // The border between plain and masked tiles lies between these two, so the pictures
             // that are left don't show where it is.
             pictures[gfx.offTiles16m - 1u] = pictures[gfx.offTiles16m] = Chunk();
         }},
        {"no pictures of the last tiles of both kinds, and what tiles do stands elsewhere",
         [&](Chunks &pictures, Chunks &, Bytes &program) {
             for (size_t i = 1; i <= 60; ++i) pictures[gfx.offTiles16m - i] = pictures[gfx.offTiles32 - i] = Chunk();
             const auto tiles = std::ranges::search(program, ours.tileinfo).begin();
             // The old place is wiped, so the table can be found only at its new one. That starts
             // on a multiple of 16 at least 4096 bytes behind the old end: 100 bytes would grow to
             // 4208.
             std::fill_n(tiles, ours.tileinfo.size(), uint8_t(0));
             program.resize((program.size() + 4111) / 16 * 16);
             program.insert(program.end(), ours.tileinfo.begin(), ours.tileinfo.end());
         }},
        {"the same without a list: tiles fill whole rows of 18",
         [&](Chunks &pictures, Chunks &, Bytes &program) {
             // The masked tiles are filled up first because they lie further back. The other way
             // round, the new plain chunks would move the place at which the masked ones are to go
             // in.
             const size_t plain = ROWS.first - gfx.numTiles16, masked = ROWS.second - gfx.numTiles16m;
             pictures.insert(pictures.begin() + gfx.offTiles32, masked, Chunk());
             pictures.insert(pictures.begin() + gfx.offTiles16m, plain, Chunk());
             auto end = std::ranges::search(program, ours.tileinfo).begin();
             // Each of the nine tables grows at its own end, two by the plain count and seven by
             // the masked one. insert() can move the whole program, so the walk goes on from the
             // iterator it returns.
             for (int table = 0; table < 9; ++table) {
                 end += table < 2 ? gfx.numTiles16 : gfx.numTiles16m;
                 const size_t more = table < 2 ? plain : masked;
                 end = program.insert(end, more, uint8_t(0)) + ptrdiff_t(more);
             }
         },
         "", ROWS},
        {"what the tiles do follows the table of levels at once",
         [&](Chunks &, Chunks &, Bytes &program) {
             // The table of levels has 402 bytes, and 14 more fill it up to 416, a multiple of 16.
             // Without them the tile table no longer starts on such a border.
             const auto tiles = std::ranges::search(program, ours.tileinfo).begin();
             program.erase(tiles - 14, tiles);
         }},
        {"a sound where the game has none",
         [&](Chunks &, Chunks &sounds, Bytes &) { sounds[aud.startDigiSounds + 3u] = sounds[5]; }},
        {"sounds wherever the game has none",
         [&](Chunks &, Chunks &sounds, Bytes &) {
             // With this the third run has no gap left by which it could be recognized.
             for (size_t i = 0; i < aud.numSounds; ++i)
                 sounds[aud.startDigiSounds + i] = sounds[aud.startAdlibSounds + i];
         }},
        {"no first sound", [&](Chunks &, Chunks &sounds, Bytes &) { sounds[0].bytes.clear(); }},
        {"a damaged song",
         [&](Chunks &, Chunks &sounds, Bytes &) {
             sounds[aud.startMusic + 2u].bytes = {255, 255, 1};
         }},
        {"a damaged sound", [&](Chunks &, Chunks &sounds, Bytes &) { sounds[aud.startAdlibSounds + 4u].bytes = {9}; },
         "ZUVU5E.EXE: sounds and songs in AUDIO can't be told apart"},
    };
    for (const auto &c : cases) {
        Chunks pictures, sounds;
        for (int i = 0; i < ours.num_chunks(); ++i)
            pictures.push_back(ours.chunk_start(i) < 0 ? Chunk() : Chunk(ours.chunk(i), !ours.chunk_exp_length(i)));
        for (int i = 0; i < ours.num_audio_chunks(); ++i) sounds.push_back(Chunk(ours.audio_chunk(i)));
        Files files = made_up_release("zuvu5").files;
        // The change needs the program unpacked, as tables can't be found or moved inside the
        // packed file.
        Bytes program = LzExe::unpack(files["ZUVU5E.EXE"]);
        c.change(pictures, sounds, program);

        // New tables come behind the old ones, which fit no more.
        const PackedArchive graphics(pictures), audio(sounds);
        files["EGAGRAPH.CK5"] = graphics.file.data, files["AUDIO.CK5"] = audio.file.data;
        ByteWriter tables;
        // Starts of pictures are written in three bytes, the low word first, starts of sounds in
        // four. The reader looks for them in just this form.
        for (const uint32_t start : graphics.starts) tables.u16(uint16_t(start)), tables.u8(uint8_t(start >> 16));
        for (const uint32_t start : audio.starts) tables.u32(start);
        tables.bytes(words_to_bytes(graphics.dict)), tables.bytes(words_to_bytes(audio.dict));
        program.insert(program.end(), tables.data.begin(), tables.data.end());
        files["ZUVU5E.EXE"] = pack_lzexe(program);

        GalData data;
        EXPECT_EQ(data.load_game(ReleaseFiles(files), "CK5", VARS) ? "" : data.error, c.error) << c.what;
        // A release that was refused has no numbers to compare.
        if (*c.error) continue;
        if (c.tiles.first) {  // the list is for other numbers
            EXPECT_EQ(std::pair(int(data.gfx.numTiles16), int(data.gfx.numTiles16m)), c.tiles) << c.what;
            continue;
        }
        // The list that comes with the release must still fit, so the counts of tiles have to come
        // out as before the change.
        EXPECT_TRUE(data.has_numbers) << c.what;
        EXPECT_TRUE(data.tileinfo == ours.tileinfo) << c.what;
        EXPECT_EQ(data.aud.startMusic, aud.startMusic) << c.what;
    }
}

TEST(GalData, SaysWhatIsWrongWithARelease) {
    const struct {
        const char *file;
        std::function<void(Bytes &)> damage;  // none: the file is missing
        const char *error;
    } cases[] = {
        {"EGAGRAPH.CK4", nullptr, "EGAGRAPH.CK4: cannot open ("},
        {"AUDIO.CK4", [](Bytes &b) { b.clear(); }, "AUDIO.CK4: is empty"},
        {"ZUVU4E.EXE", nullptr, "no ZUVU4*.EXE beside the data"},
        {"ZUVU4E.EXE", [](Bytes &b) { b[28] = 'X'; }, "ZUVU4E.EXE: not an LZEXE 0.91 program"},
        {"EGAGRAPH.CK4", [](Bytes &b) { b.resize(b.size() - 9); }, "ZUVU4E.EXE: holds no table of graphics that fits"},
        {"EGAGRAPH.CK4", [](Bytes &b) { std::fill(b.end() - b.size() / 20, b.end(), 0); }, "EGAGRAPH.CK4: "},
        {"GAMEMAPS.CK4", [](Bytes &b) { b.resize(b.size() / 2); }, "ZUVU4E.EXE: holds no table of maps that fits"},
        {"AUDIO.CK4", [](Bytes &b) { b.push_back(0); }, "ZUVU4E.EXE: holds no table of sounds that fits"},
        {"AUDIO.CK4", [](Bytes &b) { std::fill(b.begin() + b.size() / 2, b.end(), 0); },
         "ZUVU4E.EXE: sounds and songs in AUDIO can't be told apart"},
    };
    // Where the damage shows decides which file is named. A cut archive no longer fits the table
    // in the program, so the program is named. One with its length kept and its end wiped fits the
    // table and fails when its chunks are read.
    for (const auto &c : cases) {
        Files files = four();
        if (c.damage)
            c.damage(files[c.file]);
        else
            files.erase(c.file);
        // Only the beginning is compared, since some messages go on with details, such as the
        // reason why a file can't be opened.
        EXPECT_THAT(load_error(files), testing::StartsWith(c.error)) << c.file;
    }
}

TEST(GalData, RefusesACopyThatLostManyOfItsTiles) {
    Files files = made_up_release("zuvu5").files;
    Bytes &pictures = files["EGAGRAPH.CK5"];
    // The length stays the same, so the table of graphics still fits. What is missing are the
    // pictures against which the tile table is checked.
    std::fill(pictures.end() - ptrdiff_t(pictures.size() / 4), pictures.end(), uint8_t(0));
    GalData data;
    EXPECT_FALSE(data.load_game(ReleaseFiles(files), "CK5", VARS));
    EXPECT_EQ(data.error, "ZUVU5E.EXE: holds no table of what the tiles do");
}

// The files of a release whose program has another table of levels: after a word, 4 bytes for each.
static Files with_levels(const std::string &id, const std::string &program,
                         const std::function<void(Files &files, Bytes &table)> &change) {
    Files files = made_up_release(id).files;
    GalData ours;
    // EXPECT, because ASSERT can't be used in a function that returns a value.
    EXPECT_TRUE(ours.load_game(ReleaseFiles(files), "CK" + id.substr(4), VARS)) << ours.error;
    Bytes image = LzExe::unpack(files[program]), table = ours.map_table();
    // The old table is looked up before the change, for afterwards its bytes would no longer
    // match. The new one is written over it and has to keep its length.
    const auto place = std::ranges::search(image, table).begin();
    change(files, table);
    std::ranges::copy(table, place);
    files[program] = pack_lzexe(image);
    return files;
}

// The game would end where it is entered. Behind the list of best players nobody enters any.
TEST(GalData, RefusesACopyThatLostALevel) {
    constexpr size_t SECTOR = 512;  // of a disk
    // Each part of the file is wiped in turn, in a fresh copy, and every one must be noticed. The
    // last piece may be shorter than a sector.
    for (size_t at = 0; at < four().at("GAMEMAPS.CK4").size(); at += SECTOR) {
        Files files = four();
        Bytes &maps = files["GAMEMAPS.CK4"];
        std::fill_n(maps.begin() + ptrdiff_t(at), std::min(SECTOR, maps.size() - at), uint8_t(0));
        EXPECT_NE(load_error(files), "") << at;
    }
    for (const size_t level : {19u, 20u}) {
        const Files files = with_levels("zuvu4", "ZUVU4E.EXE", [&](Files &all, Bytes &table) {
            Bytes &maps = all["GAMEMAPS.CK4"];
            // The entry gets the present end of the file, lowest byte first, so it has to be
            // written before the file grows by the 38 bytes of the new map's head.
            for (size_t i = 0; i < 4; ++i) table[2 + level * 4 + i] = uint8_t(maps.size() >> i * 8);
            maps.resize(maps.size() + 38);
            // In the head, width and height stand at bytes 18 and 20, behind three starts of four
            // bytes and three lengths of two. Starts and lengths stay 0, which is what the message
            // below reports.
            maps[maps.size() - 20] = maps[maps.size() - 18] = 1;  // tiles wide and high, but without any
        });
        EXPECT_EQ(load_error(files),
                  level == 19 ? "GAMEMAPS.CK4: map 19 plane 0 (0 bytes at 0) lies past the end" : "");
    }
}

TEST(GalData, FindsWhatTilesDoInAReleaseWithFewLevels) {
    constexpr size_t LEVELS = 5;
    GalData ours, few;
    ASSERT_TRUE(ours.load_game(ReleaseFiles(made_up_release("zuvu6").files), "CK6", VARS)) << ours.error;
    const Files files = with_levels("zuvu6", "ZUVU6C.EXE", [](Files &, Bytes &table) {
        // Levels 0 to 4 stay. Their entries end at byte 2 + 5 x 4 = 22, and from there on the
        // table is zeros, which must not be taken for part of what follows it.
        std::fill(table.begin() + 2 + LEVELS * 4, table.end(), uint8_t(0));
    });
    ASSERT_TRUE(few.load_game(ReleaseFiles(files), "CK6", VARS)) << few.error;
    EXPECT_FALSE(few.has_map(LEVELS));
    EXPECT_TRUE(few.tileinfo == ours.tileinfo);
}

// The owner writes it himself, so he is told what is wrong with it.
TEST(GalData, SaysWhatAListOfNumbersLacks) {
    const std::string list = text_of(four().at("GFXCHUNK.CK4"));
    const auto with = [&](const std::string &name, const std::string &value) {
        // The blank behind the name keeps a longer name with the same beginning from being found.
        // The line break stays, so an empty value leaves an empty line and the numbers of the
        // other lines hold.
        const size_t at = list.find("%int " + name + " "), end = list.find('\n', at);
        return list.substr(0, at) + value + list.substr(end);
    };
    std::vector<std::string> lines = split(list, '\n');
    const std::string first = lines[1];
    const auto credit = std::ranges::find_if(lines, [](auto &line) { return line.starts_with("%int PIC_CREDIT1 "); });
    // Messages count lines from 1, the vector from 0. The place is computed so that the list can
    // grow without changing the test.
    const std::string at_credit = text_format("GFXCHUNK.CK4 line %d: ", credit - lines.begin() + 1);
    lines[39] = "SPR_ZUVU";
    const struct {
        std::string list;
        std::string why;
    } cases[] = {
        {replace_all(list, first + "\n", ""), ""},  // it counts for the copy beside which it lies
        {with("SPR_1UP1", "%int SPR_1UP1 0"), ""},
        {"\xEF\xBB\xBF" + list, ""},
        {std::string("%\0i\0n\0t\0", 8), "GFXCHUNK.CK4 is no plain text: save it as UTF-8"},
        {join(lines, "\n"), "GFXCHUNK.CK4 line 40: "},
        {with("PIC_CREDIT1", "%int PIC_CREDIT1"), at_credit},
        {replace_all(list, "gfxInfo 108", "gfxInfo 107"),
         "GFXCHUNK.CK4 is for another version of the game. The list for "
         "this copy begins: %intarray gfxInfo 108, 36, "},
        {with("SPR_1UP1", "%int SPR_1UP1 7"), "GFXCHUNK.CK4: SPR_1UP1 can't be 7. The sprites of this copy"},
        {with("PIC_CREDIT1", "%int PIC_CREDIT1 3"), "GFXCHUNK.CK4: PIC_CREDIT1 can't be 3"},
        {with("MPIC_STATUSLEFT", "%int MPIC_STATUSLEFT 7"), "GFXCHUNK.CK4: MPIC_STATUSLEFT can't be 7"},
        {with("TEXT_END", "%int TEXT_END 60"), "GFXCHUNK.CK4: TEXT_END can't be 60"},
        {with("TEXT_END", "%int TEXT_END 872"),  // a demo
         "GFXCHUNK.CK4: TEXT_END can't be 872. The texts of this copy have the numbers 864, 865, 866, 867, 868, 869"},
        {with("DEMOSTART", "%int DEMOSTART 9999"), "GFXCHUNK.CK4: DEMOSTART can't be 9999"},
        {with("SPR_ZUVUSTANDR", ""), "GFXCHUNK.CK4 lacks 1 of Zuvu's own sprites: SPR_ZUVUSTANDR"},
        {with("SPR_MAPZUVU_WALK1_N", ""), "GFXCHUNK.CK4 lacks 1 of Zuvu's own sprites: SPR_MAPZUVU_WALK1_N"},
        {"", "GFXCHUNK.CK4 lacks "},
    };
    for (const auto &c : cases) {
        Files files = four();
        files["GFXCHUNK.CK4"] = bytes_of(c.list);
        GalData data;
        // A bad list is no reason to refuse the release: it loads, and the reason why it isn't
        // played is asked for separately.
        ASSERT_TRUE(data.load_game(ReleaseFiles(files), "CK4", VARS)) << data.error;
        EXPECT_THAT(data.why_not_played(), testing::StartsWith(c.why));
        // Every text starts with an empty string, so the check above can't tell whether a good
        // list brought a complaint.
        EXPECT_EQ(data.why_not_played().empty(), c.why.empty()) << data.why_not_played();
    }
}

TEST(GalData, ACopyWithoutItsListOfNumbersIsReadButNotPlayed) {
    Files files = four();
    const std::string list = text_of(files["GFXCHUNK.CK4"]);
    // Three lists that can't be used: one that is no list, one for other numbers, and one that
    // wants to include another file.
    for (const std::string &other :
         {std::string("?"), replace_all(list, "%intarray gfxInfo 108", "%intarray gfxInfo 107"),
          "%include EPISODE.CK4\n" + list}) {
        files["GFXCHUNK.CK4"] = bytes_of(other);
        GalData data;
        ASSERT_TRUE(data.load_game(ReleaseFiles(files), "CK4", VARS)) << data.error;
        EXPECT_FALSE(data.has_numbers);
        EXPECT_NE(data.why_not_played(), "");
        EXPECT_TRUE(data.title_picture().empty());
        // What doesn't depend on the list can still be read, such as maps. The title picture needs
        // its number and stays empty.
        EXPECT_TRUE(data.load_map(1));
        // Whoever writes the list himself looks up the numbers in the names of templates.
        for (int chunk = data.gfx.offSprites; chunk < data.gfx.offSprites + data.gfx.numSprites; ++chunk)
            EXPECT_EQ(data.stage.name_of(chunk), text_format("SPRITE_%d", chunk));
    }
    // Beside one that is meant for another version; and what isn't a list's business, it can't change.
    files["GFXCHUNK-MINE.CK4.TXT"] = bytes_of(list + "%int CK4_LickThinkTimeDivisor 0\n%int us_menu_horzLineY1 9\n");
    GalData data;
    ASSERT_TRUE(data.load_game(ReleaseFiles(files), "CK4", VARS)) << data.error;
    EXPECT_TRUE(data.has_numbers);
    EXPECT_EQ(data.episode.get_int("CK4_LickThinkTimeDivisor", 64), 64);
    EXPECT_EQ(data.episode.get_int("us_menu_horzLineY1", 55), 55);
}

TEST(GalData, TakesTheTextsOfAKnownProgram) {
    Files files = four();
    Bytes image = LzExe::unpack(files["ZUVU4E.EXE"]);
    KnownExe build;
    build.name = "ours";
    // Both names point to the end of the program as it is now, which is where the next line puts
    // the text. Taken after that, the size would point behind it.
    build.strings = {{"ck_str_demo", image.size()}, {"ck4_str_councilMessage:7", image.size()}, {"ck_str_new", 0}};
    // The length is given because the text includes the zero byte that ends it in the program.
    for (const char c : std::string("A KNOWN TEXT\0", 13)) image.push_back(uint8_t(c));
    files["ZUVU4E.EXE"] = pack_lzexe(image);
    // The sum is that of the packed file as it is loaded, so it can be taken only after packing.
    // The image's size comes from unpacking that same file.
    build.sha256 = sha256(files["ZUVU4E.EXE"]);
    build.image_size = LzExe::unpack(files["ZUVU4E.EXE"]).size();
    // Where the tables lie: the graphics' ends with the archive's size, the maps' begins on the next 16 bytes.
    const size_t size = files["EGAGRAPH.CK4"].size();
    size_t end = 0;
    // Looks for the archive's size in three bytes, lowest first, which is how the table of
    // graphics ends.
    while (image[end] != uint8_t(size) || image[end + 1] != uint8_t(size >> 8) || image[end + 2] != uint8_t(size >> 16))
        ++end;
    build.graph_head = 64, build.graph_head_len = end + 3 - 64;
    // Rounded up to a multiple of 16: a table that ends at 100 is followed by one at 112.
    build.map_head = (end + 3 + 15) / 16 * 16;
    build.graph_dict = 0;  // nothing of the kind: the right one is found all the same
    KNOWN_EXES.push_back(build);
    GalData data;
    // EXPECT lets the test go on after a failure, so the entry is taken off the shared list again
    // and the tests that follow don't see it.
    EXPECT_TRUE(data.load_game(ReleaseFiles(files), "CK4", VARS)) << data.error;
    KNOWN_EXES.pop_back();
    EXPECT_EQ(data.episode.get_string("ck_str_demo"), "A KNOWN TEXT");
    EXPECT_EQ(data.episode.string_arrays["ck4_str_councilMessage"].at(7), "A KNOWN TEXT");
    EXPECT_EQ(data.episode.strings.count("ck_str_new"), 0u) << "nothing is added";
    EXPECT_TRUE(data.load_map(1));
    EXPECT_TRUE(data.has_numbers);
}

TEST(GalData, PlaysTheLevelMakersMaps) {
    GalData data;
    ASSERT_TRUE(data.load_game(ReleaseFiles(four()), "CK4", VARS)) << data.error;
    ByteWriter head, maps;
    maps.text("maker");
    // The first word is the length in bytes of the four that follow. With the word before it, a
    // plane takes 2 + 10 = 12 bytes.
    const Words words = {8, 1, 2, 3, 4};  // their length, then a map of 2 x 2
    for (int plane = 0; plane < 3; ++plane) maps.u16(10), maps.bytes(words_to_bytes(words));
    // The map's head comes behind the three planes, at 5 + 3 x 12 = 41. The position is the size
    // of the file so far and must be noted before the head is written.
    head.u16(MAP_TAG), head.u32(uint32_t(maps.data.size()));
    head.fill_to(402);
    // The planes start at 5, 17 and 29. The head goes on with their packed lengths, the map's
    // width and height and its name, 38 bytes in all.
    for (int plane = 0; plane < 3; ++plane) maps.u32(uint32_t(5 + plane * 12));
    for (int plane = 0; plane < 3; ++plane) maps.u16(12);
    maps.u16(2), maps.u16(2), maps.text("  My level \0x"), maps.fill_to(5 + 36 + 38);
    ASSERT_TRUE(data.use_maps(head.data, maps.data)) << data.error;
    // Blanks around the name are cut off.
    EXPECT_EQ(data.map_names[0], "My level");
    EXPECT_EQ(data.load_map(0)->plane[1], (Words{1, 2, 3, 4}));
    // The packed length comes first, then the length after the first step of unpacking, which
    // still has the word in front of the tiles.
    EXPECT_EQ(data.map_plane_sizes(0)[2], (std::pair{12, 10}));
    EXPECT_FALSE(data.has_map(1));
    // One byte less than the 402 of a table is refused, and the message gives the size found.
    EXPECT_FALSE(data.use_maps(Bytes(401), maps.data));
    EXPECT_EQ(data.error, "the maker's MAPHEAD is not a map table (401 bytes)");
}

// Whatever a file holds, the reader answers with an error or with a release that can be used.
TEST(GalData, SurvivesRandomDamage) {
    // A fixed seed, so a round that fails can be repeated.
    std::mt19937 random(4);
    const Bytes image = LzExe::unpack(four().at("ZUVU4E.EXE"));
    for (int round = 0; round < 40; ++round) {
        Files files = four();
        const char *names[] = {"EGAGRAPH.CK4", "GAMEMAPS.CK4", "AUDIO.CK4", "ZUVU4E.EXE", "GFXCHUNK.CK4"};
        Bytes unpacked = image;
        // True in rounds 3, 13, 23 and 33. In the other rounds that pick the program, such as 8,
        // the packed file itself is hit.
        const bool tables = round % 5 == 3 && round % 2;  // hit behind the packing
        Bytes &file = tables ? unpacked : files[names[round % 5]];
        for (int i = 0; i < 6; ++i) {
            // About half of the hits go into the first 400 bytes, where a file's head lies and a
            // single byte changes much. A quarter of the values are 255.
            const size_t end = random() % 2 ? file.size() : std::min<size_t>(file.size(), 400);
            file[random() % end] = random() % 4 ? uint8_t(random()) : 255;
        }
        if (tables) files["ZUVU4E.EXE"] = pack_lzexe(unpacked);
        GalData data;
        // Both outcomes are allowed, but a refusal must say why.
        if (!data.load_game(ReleaseFiles(files), "CK4", VARS)) {
            EXPECT_FALSE(data.error.empty());
            continue;
        }
        // The results don't matter here. Whatever was accepted has to bear being read, including
        // numbers for which it has no map or chunk.
        for (int map = 0; map < 20; ++map) data.load_map(map);
        for (int chunk = 0; chunk < data.num_chunks(); chunk += 7) data.chunk(chunk);
        for (int chunk = 0; chunk < data.num_audio_chunks(); ++chunk) data.audio_chunk(chunk);
        data.title_picture();
    }
}

}  // namespace vedezu
