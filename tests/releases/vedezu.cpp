// Zuvu 4 to 6: graphics, levels, sounds, songs and the executable of one episode in their file formats, with the list that
// names their numbers beside them.
#include <algorithm>

#include "base/folders.h"
#include "base/text.h"
#include "games/vedezu/data/gal_data.h"
#include "tests/releases/build.h"
#include "tests/releases/chunk_packer.h"
#include "tests/releases/lzexe_packer.h"
#include "tests/releases/releases.h"
#include "tests/releases/songs.h"
#include "tests/releases/vedezu_chunks.h"
#include "tests/releases/vedezu_demos.h"
#include "tests/releases/vedezu_names.h"

namespace {

using vedezu::AudioInfo;
using vedezu::GfxInfo;

struct Episode {
    const char *title, *exe;
};
// Indexed by episode number less 4, so the rows must stay in the order 4, 5, 6.
const Episode EPISODES[3] = {{"Zizevidur Azer 4: The Silent Seers", "ZUVU4E.EXE"},
                             {"Zizevidur Azer 5: The Station of Doom", "ZUVU5E.EXE"},
                             {"Zizevidur Azer 6: Who Took the Sitter?", "ZUVU6C.EXE"}};

// The three fonts take chunks 3 to 5, after the three size tables in chunks 0 to 2. The masked 8 x
// 8 tiles are counted apart from the plain ones and lie from letter 128 of the same art.
constexpr int FONTS = 3, TILES8 = 108, TILES8M = 36, MOST_LEVELS = 25;

// Collects the whole release in parts while its steps fill shared tables. A chunk's number is its
// index in chunks, so whatever is added there shifts the numbers of all that follows, both in gfx
// and in the list of names. One Writer serves for one build.
class Writer {
public:
    // The number must be 4, 5 or 6, since it picks the row of EPISODES without a check.
    explicit Writer(int number)
        : number(number),
          episode(EPISODES[number - 4]),
          source("zuvu" + std::to_string(number)),
          extension(".CK" + std::to_string(number)) {}

    // The order matters. read_texts gives the first chunk numbers, graphics the rest; audio makes
    // the songs that song_of looks up; the list of numbers needs all of these. The program carries
    // tables from graphics, audio and maps, and demos loads the finished release to play it. The
    // errors of the readers are gathered last, and parts is then moved out, so a second call would
    // find it emptied.
    MadeUpParts build() {
        KnownRelease &known = parts.release.known;
        known.id = source.id, known.title = episode.title, known.version = "made up", known.exe = episode.exe;
        read_texts();
        graphics();
        audio();
        maps();
        file("GFXCHUNK") = bytes_of(list_of_numbers());
        program();
        demos();
        for (const auto *list :
             {&source.errors, &parts.art.errors, &small.errors, &watch.errors, &legend.errors, &names.errors})
            parts.errors.insert(parts.errors.end(), list->begin(), list->end());
        return std::move(parts);
    }

private:
    // Asking for a name creates the file, and asking again gives the same one, which lets
    // pack_graphics overwrite EGAGRAPH.
    Bytes &file(const std::string &name) { return parts.release.files[name + extension]; }
    void fault(const std::string &text) { parts.errors.push_back(source.id + ": " + text); }

    void read_texts() {
        ArtBook &art = parts.art;
        art.layers = true;
        art.first_free_tile = 1, art.tile_count = 3000;
        // An episode needn't have each of these drawing files; one that isn't there is passed
        // over. The art is finished before sprites, levels or tiles are taken from it.
        for (const char *name : {"font.txt", "things.txt", "zuvu.txt", "items.txt", "creatures.txt", "tiles.txt",
                                 "machines.txt", "pictures.txt", "title.txt"})
            if (const auto text = source.text(name)) art.read(source.id + "/" + name, *text);
        art.finish();
        small.read("small_tiles.txt", source.need("small_tiles.txt"));
        watch.read("watch_font.txt", source.need("watch_font.txt"));
        legend.read(source.id + "/legend.txt", source.need("legend.txt"));

        names.read("names_all.txt", source.need("names_all.txt"));
        names.read(source.id + "/names.txt", source.need("names.txt"));
        VarFile rows;
        const std::string vars = source_path("data/vedezu");
        if (!rows.load(join_path(vars, "EPISODE" + extension))) fault(rows.error);
        names.add_sprites(rows, art);
        gfx.hdrMasked = 1, gfx.hdrSprites = 2;
        // Pictures, masked pictures and sprites follow each other without a gap. Pictures start at
        // 3 + 3 = 6; with 10 of them and 2 masked ones, the masked start at 16 and the sprites at
        // 18. Sprites can be numbered only once that last value is known.
        gfx.offBitmaps = 3 + FONTS;
        gfx.numBitmaps = uint16_t(names.pictures.size()), gfx.numMasked = uint16_t(names.masked.size());
        gfx.offMasked = uint16_t(gfx.offBitmaps + gfx.numBitmaps);
        gfx.offSprites = uint16_t(gfx.offMasked + gfx.numMasked);
        names.number_sprites(gfx.offSprites);

        // Levels 0 to 24 may be there or not; a number without a text simply gets no entry in
        // parts.levels, which maps and song_of later test for.
        for (int level = 0; level < MOST_LEVELS; ++level) {
            const std::string name = text_format("level%02d.txt", level);
            if (const auto text = source.text(name))
                parts.levels[level] = legend.level(source.id + "/" + name, *text, art);
        }
    }

    // ---- Pictures

    void graphics() {
        // Sprite numbers may have gaps, so the count comes from the highest number and not from
        // how many there are. With the first at 18 and the highest at 40 it is 23, and chunks gets
        // 41 places. The places in a gap keep a default Chunk.
        int last_sprite = gfx.offSprites;
        for (const auto &[name, chunk] : names.sprites) last_sprite = std::max(last_sprite, chunk);
        gfx.numSprites = uint16_t(last_sprite + 1 - gfx.offSprites);
        chunks.resize(size_t(last_sprite) + 1);
        chunks[3] = Chunk(font_chunk(parts.art, 8)), chunks[4] = Chunk(font_chunk(watch, 8));
        chunks[5] = Chunk(story_font(parts.art));
        ByteWriter sizes[3];
        add_pictures(names.pictures, gfx.offBitmaps, false, sizes[0]);
        add_pictures(names.masked, gfx.offMasked, true, sizes[1]);
        add_sprites(sizes[2]);
        // The size tables come first in the archive but are written last, because adding the
        // pictures and sprites is what fills them.
        for (size_t table = 0; table < 3; ++table) chunks[table] = Chunk(sizes[table].data);

        // All the plain 8 x 8 tiles share one chunk and all the masked ones another, unlike the 16
        // x 16 tiles, which have a chunk each.
        gfx.offTiles8 = uint16_t(chunks.size()), gfx.numTiles8 = TILES8, gfx.numTiles8m = TILES8M;
        chunks.push_back(Chunk(small_tiles(small, 0, TILES8, false), false));
        gfx.offTiles8m = uint16_t(chunks.size());
        chunks.push_back(Chunk(small_tiles(small, 128, TILES8M, true), false));
        // The offset has to be read before add_tiles runs, as that call appends the tiles and
        // changes chunks.size().
        gfx.offTiles16 = uint16_t(chunks.size()), gfx.numTiles16 = add_tiles(true, parts.back_tiles);
        gfx.offTiles16m = uint16_t(chunks.size()), gfx.numTiles16m = add_tiles(false, parts.tiles);
        // No 32 x 32 tiles are written, so their two offsets fall together with that of the first
        // binary.
        gfx.offTiles32 = gfx.offTiles32m = gfx.offBinaries = uint16_t(chunks.size());
        for (const auto &[name, where] : names.binaries) add_binary(name, where);
        std::vector<std::string> faults;
        demo_start = chunks.size();
        demo_scripts = read_demos(source.need("demos.txt"), faults);
        for (const std::string &text : faults) fault(text);
        // Holding the places now fixes DEMOSTART and numBinaries, so demos can fill them later
        // without changing the list of numbers already written.
        chunks.resize(chunks.size() + demo_scripts.size());  // they are played when all else is there
        gfx.numBinaries = uint16_t(chunks.size() - gfx.offBinaries);
        pack_graphics();
    }

    // Runs twice, first with empty demos and then with the played ones. The archive and dictionary
    // are replaced by assignment, but egahead is appended to and must be cleared, or the second
    // run would leave both lists of starts in it.
    void pack_graphics() {
        PackedArchive archive(chunks);
        file("EGAGRAPH") = archive.file.data;
        egahead.data.clear();
        // A start takes three bytes here, the low 16 bits and then the next 8: 0x012345 is written
        // as 0x2345 and 0x01. The archive must therefore stay below 16 MB.
        for (const uint32_t start : archive.starts) egahead.u16(uint16_t(start)), egahead.u8(uint8_t(start >> 16));
        egadict = words_to_bytes(archive.dict);
    }

    // Widths go into the size table in bytes, rounded up: 20 pixels make 3. The chunks from first
    // onwards must already exist, as they are assigned and not appended.
    void add_pictures(const std::vector<std::string> &list, int first, bool masked, ByteWriter &sizes) {
        for (size_t i = 0; i < list.size(); ++i) {
            const Drawing &picture = names.picture(list[i], parts.art);
            parts.picture_names.push_back(list[i]);
            sizes.u16(uint16_t((picture.w + 7) / 8)), sizes.u16(uint16_t(picture.h));
            chunks[size_t(first) + i] = Chunk(planes_of(picture, masked));
        }
    }

    void add_sprites(ByteWriter &sizes) {
        // Sorted by number, because the size table can only grow forwards. If two names share a
        // number, the one met last is kept.
        std::map<int, std::string> by_chunk;
        for (const auto &[name, chunk] : names.sprites) by_chunk[chunk] = name;
        for (const auto &[chunk, name] : by_chunk) {
            const SpriteArt &sprite = names.sprite(name, parts.art);
            parts.sprite_names.push_back(name);
            // A sprite's record is 18 bytes, so the sprite two after the first starts at byte 36.
            // Padding up to there leaves room for numbers that no sprite has.
            sizes.fill_to(size_t(chunk - gfx.offSprites) * 18);
            add_sprite_size(sizes, sprite);
            chunks[size_t(chunk)] = Chunk(planes_of(sprite.drawing, true));
        }
    }

    // Numbers that no tile has are left out of the archive.
    uint16_t add_tiles(bool back, std::vector<Drawing> &into) {
        // The result includes number 0 and the gaps, so a tile's chunk is the offset plus its
        // number even where the chunk is empty.
        into = tile_pictures(parts.art, back);
        for (Drawing &tile : into) {
            chunks.push_back(tile.w ? Chunk(planes_of(tile, !back), false) : Chunk());
            // Only after the chunk is made does an undrawn tile become a blank one of 16 x 16.
            // Done earlier, it would be archived like a drawn tile; not done, whoever uses the
            // pictures in parts would meet one without a size.
            if (!tile.w) tile = Drawing(16, 16, back ? 0 : CLEAR);
        }
        return uint16_t(into.size());
    }

    // ---- Texts, words that slide through the title

    void add_binary(const std::string &name, const std::string &where) {
        // The size before the append is the number the new chunk will get.
        binary_numbers.emplace_back(name, int(chunks.size()));
        if (where.ends_with(".txt"))
            chunks.push_back(Chunk(help_text(where)));
        else if (name == "EXTERN_VEDEZU")
            chunks.push_back(Chunk(flying_stars()));
        else
            chunks.push_back(Chunk(sliding_word(parts.art, name, where)));
    }

    // "@PIC_ORACLE" becomes the picture's number.
    Bytes help_text(const std::string &name) {
        std::string text = strip(source.need(name));
        // The space after the name belongs to the match, so a short name can't hit the start of a
        // longer one. With the first picture at 6, the third one's name becomes "8 ". A name right
        // at the end of a line isn't replaced and is reported below, as is that of a masked
        // picture.
        for (size_t i = names.pictures.size(); i-- > 0;)
            text = replace_all(text, "@" + names.pictures[i] + " ", std::to_string(gfx.offBitmaps + int(i)) + " ");
        if (text.find('@') != std::string::npos) fault(name + " has a picture that doesn't exist");
        return bytes_of(replace_all(text + "\n", "\n", "\r\n"));
    }

    // ---- Sounds: for the speaker, for the AdLib, as many empty ones, then the songs

    void audio() {
        std::map<std::string, SpeakerSound> drawn = read_sounds(source.need("sounds.txt"), parts.errors);
        // Number 0 is kept for unknown names, which is why list_of_numbers gives the first named
        // sound number 1.
        std::vector<SpeakerSound> sounds(1);
        sounds[0].steps = {0};  // what an unknown name plays
        for (const std::string &name : names.sounds) {
            // Looking up an unwritten sound adds an empty one, which then gets eight rising tones.
            // The start depends on its number, so that neighbours sound different: the first runs
            // from 360 to 500 in steps of 20.
            SpeakerSound &sound = drawn[name];
            if (sound.steps.empty()) {  // nobody has written it yet
                sound.priority = 10;
                for (int i = 0; i < 8; ++i) sound.tone(300 + 60 * double(sounds.size() % 12) + 20 * i);
            }
            sounds.push_back(sound);
        }
        // Each of the three blocks must have as many chunks as there are sounds. With 10 names
        // there are 11: speaker sounds at 0 to 10, AdLib at 11 to 21, empty ones at 22 to 32, and
        // songs from 33.
        std::vector<Chunk> all;
        for (const SpeakerSound &sound : sounds) all.push_back(Chunk(speaker_chunk(sound)));
        for (const SpeakerSound &sound : sounds) all.push_back(Chunk(adlib_chunk(sound)));
        for (size_t i = 0; i < sounds.size(); ++i) all.push_back(Chunk(Bytes()));
        // The line break between the texts keeps the last line of one from running into the first
        // of the other; more_songs.txt may be absent.
        songs = make_songs(source.need("songs.txt") + "\n" + source.text("more_songs.txt").value_or(""), parts.errors);
        for (const Song &song : songs) all.push_back(Chunk(song.chunk));
        PackedArchive archive(all);
        file("AUDIO") = archive.file.data;
        for (const uint32_t start : archive.starts) audiohed.u32(start);
        audiodct = words_to_bytes(archive.dict);
    }

    // ---- Levels

    void maps() {
        ByteWriter out, headers;
        out.text("Levels for Tovaglider");
        // The tag stands before the starts of the levels, and it is the same one that
        // rlew_compress is given for the planes.
        headers.u16(MAP_TAG);
        for (int number = 0; number < vedezu::GalData::NUM_MAPS; ++number) {
            const auto found = parts.levels.find(number);
            if (found == parts.levels.end()) {
                // A start of 0 marks a number without a level; it can't be a real start, as the
                // file opens with text.
                headers.u32(0);
                continue;
            }
            const Level &level = found->second;
            ByteWriter places, lengths;
            for (const auto *plane : {&level.back, &level.tiles, &level.info}) {
                // A plane is packed twice. Its full size in bytes goes before the run-length
                // words, and the size of those words in bytes before the final packing. That last
                // size is two bytes outside packed, hence the + 2 in the length.
                Words words = rlew_compress(*plane, MAP_TAG);
                words.insert(words.begin(), uint16_t(plane->size() * 2));
                const Bytes packed = backref_compress(words);
                places.u32(uint32_t(out.data.size())), lengths.u16(uint16_t(packed.size() + 2));
                out.u16(uint16_t(words.size() * 2)), out.bytes(packed);
                // Both sizes are stored in 16 bits: 32767 words are 65534 bytes, and 65533 packed
                // bytes with their 2 in front make 65535. Beyond that a fault is noted, though the
                // level is still written.
                if (words.size() > 32767 || packed.size() > 65533) fault(text_format("level %d is too large", number));
            }
            headers.u32(uint32_t(out.data.size()));
            // The level's header is 38 bytes: three starts of 4, three lengths of 2, width and
            // height of 2 each, and 16 for the name. Cutting the name at 15 leaves at least one
            // byte of padding.
            const size_t end = out.data.size() + 38;
            out.bytes(places.data), out.bytes(lengths.data);
            out.u16(uint16_t(level.w)), out.u16(uint16_t(level.h));
            out.text(level.name.substr(0, 15));
            out.fill_to(end);
        }
        file("GAMEMAPS") = out.data;
        maphead = headers.data;
    }

    // ---- Which name has which number

    int song_of(int level) {
        // A level with a text uses its own song even at this number; GAME_OVER is only asked for
        // when there is no such level. A song that a level names but nobody wrote is a fault,
        // while a level without a song, or no GAME_OVER, just gives -1.
        constexpr int GAME_OVER = 18;  // Zuvu 5 plays this level's song when a game is over
        const auto found = parts.levels.find(level);
        const std::string name = found != parts.levels.end() ? found->second.song
                                 : level == GAME_OVER        ? "GAME_OVER"
                                                             : "";
        const auto song = std::ranges::find(songs, name, &Song::name);
        if (song != songs.end()) return int(song - songs.begin());
        if (found != parts.levels.end() && !name.empty()) fault(text_format("level %d: no song %s", level, name));
        return -1;
    }

    std::string list_of_numbers() {
        std::string text = "# The numbers of this release's pictures, sounds and songs, by name.\n";
        // An empty list is left out altogether instead of being written as a name without values.
        const auto list = [&](const std::string &name, const auto &values) {
            std::vector<std::string> words;
            for (const int value : values) words.push_back(std::to_string(value));
            if (!words.empty()) text += "%intarray " + name + " " + join(words, ", ") + "\n";
        };
        const auto one = [&](const std::string &name, int value) {
            text += "%int " + name + " " + std::to_string(value) + "\n";
        };
        list("gfxInfo", gfx.numbers());
        // These must agree with the places graphics gives the two fonts. The story's letters in
        // chunk 5 get no name.
        one("FON_MAINFONT", 3), one("FON_WATCHFONT", 4);
        for (size_t i = 0; i < names.pictures.size(); ++i) one(names.pictures[i], gfx.offBitmaps + int(i));
        for (size_t i = 0; i < names.masked.size(); ++i) one(names.masked[i], gfx.offMasked + int(i));
        for (const auto &[name, chunk] : names.sprites) one(name, chunk);
        for (const auto &[name, chunk] : binary_numbers) one(name, chunk);
        one("DEMOSTART", int(demo_start));
        for (size_t i = 0; i < names.sounds.size(); ++i) one(names.sounds[i], int(i) + 1);

        std::vector<int> starts, ends, item_lumps, item_sounds, music;
        // Lumps are numbered by their place in names.lumps, and the item lists below refer to
        // these places. Item sounds add 1, as the sounds' own numbers do.
        for (size_t i = 0; i < names.lumps.size(); ++i) {
            one(names.lumps[i].name, int(i));
            starts.push_back(names.lumps[i].first), ends.push_back(names.lumps[i].last);
        }
        one("NUMLUMPS", int(names.lumps.size()));
        for (const std::string &name : names.item_lumps)
            item_lumps.push_back(
                int(std::ranges::find(names.lumps, name, &VedezuNames::Lump::name) - names.lumps.begin()));
        for (const std::string &name : names.item_sounds)
            item_sounds.push_back(int(std::ranges::find(names.sounds, name) - names.sounds.begin()) + 1);
        // Writes 20 entries whatever levels there are, with -1 for silence, so that the list can
        // be indexed by level.
        for (int level = 0; level < 20; ++level) music.push_back(song_of(level));
        list("lumpStarts", starts), list("lumpEnds", ends);
        list("ck_itemLumps", item_lumps), list("ck_itemSounds", item_sounds);
        list("CK_LevelMusic", music);
        return text;
    }

    // ---- The program, which carries the tables

    void program() {
        ByteWriter image;
        image.text("\xCD\x20 A made-up release for Tovaglider, not a program for DOS.");
        // The tables go in one after another, each from the next multiple of 16: after 58 bytes
        // the next starts at 64. The tile counts come from gfx, so graphics must have run.
        for (const Bytes &table : {egahead.data, maphead, tile_information(parts.art, gfx.numTiles16, gfx.numTiles16m),
                                   audiohed.data, egadict, audiodct}) {
            image.fill_to((image.data.size() + 15) / 16 * 16);
            image.bytes(table);
        }
        parts.release.files[episode.exe] = pack_lzexe(image.data);
    }

    // ---- Demos, once the game can be played

    void demos() {
        const auto data = std::make_shared<vedezu::GalData>();
        // Loads the release from memory just as it has been built, with the extension without its
        // dot. If that fails, the demos' places stay empty and the first packing stands.
        if (!data->load_game(ReleaseFiles(parts.release.files), extension.substr(1), source_path("data/vedezu")))
            return fault(data->error);
        std::vector<Bytes> played = play_demos(number, data, demo_scripts, parts.stuck_demos);
        for (size_t i = 0; i < played.size(); ++i) chunks[demo_start + i] = Chunk(std::move(played[i]));
        // Filled demos change the archive, its starts and its dictionary, and the last two are
        // carried by the program, so both must be made again.
        pack_graphics();
        program();
    }

    const int number;
    const Episode &episode;
    Source source;
    std::string extension;
    Legend legend;
    ArtBook small, watch;  // tiles of 8 x 8 (masked ones 128 further), and the narrow letters
    VedezuNames names;
    MadeUpParts parts;

    GfxInfo gfx;
    std::vector<Chunk> chunks;
    std::vector<std::pair<std::string, int>> binary_numbers;
    size_t demo_start = 0;
    std::vector<DemoScript> demo_scripts;
    std::vector<Song> songs;
    ByteWriter egahead, audiohed;
    Bytes egadict, audiodct, maphead;
};

}  // namespace

// For episodes 4 to 6 only.
MadeUpParts build_vedezu(int episode) { return Writer(episode).build(); }
