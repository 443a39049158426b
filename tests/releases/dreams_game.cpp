// Dere Zavazo: the made-up game out of its texts, as a release of 1.00 or of 1.93. Both hold the same, but for their
// titles.
#include <algorithm>
#include <set>

#include "base/text.h"
#include "games/dreams/core/drm_constants.h"
#include "tests/releases/build.h"
#include "tests/releases/dreams.h"
#include "tests/releases/songs.h"
#include "tests/releases/vedezu_chunks.h"
#include "tests/releases/vedezu_names.h"

namespace {

using namespace dreams;

constexpr int LETTER_HEIGHT = 10, ABOVE_LETTERS = 1;

// Turns the game's text sources into a release. read_texts has to come first, since the other
// steps take their drawings, names and levels from it. pictures, sounds and program then fill
// `release`, which pack_dreams turns into files, while `parts` gathers what the caller gets: art,
// levels, names and errors. A Writer serves for one build, as the result is moved out of it.
class Writer {
public:
    explicit Writer(bool later) : later(later) {}

    MadeUpParts build() {
        read_texts();
        pictures();
        sounds();
        for (const auto &[number, level] : parts.levels)
            release.levels[number] = {level.w, level.h, level.name, {level.back, level.tiles, level.info}};
        program();
        // Faults are collected rather than thrown, so one run can report several. With any of them
        // the parts go back without files, and pack_dreams isn't reached with incomplete data.
        for (const auto *list :
             {&source.errors, &parts.art.errors, &small.errors, &letters.errors, &legend.errors, &names.errors})
            parts.errors.insert(parts.errors.end(), list->begin(), list->end());
        if (!parts.errors.empty()) return std::move(parts);

        MadeUpDreams made = pack_dreams(release, later);
        KnownRelease &known = parts.release.known;
        known.id = source.id, known.title = "Dere Zavazo", known.exe = "VADADIR.EXE";
        known.version = later ? "made up 1.93" : "made up 1.00";
        // Taken from the packed result and not from VERSIONS, since pack_dreams worked out the
        // checksums anew.
        known.embedded = made.versions[later].embedded;
        parts.release.files = std::move(made.files);
        return std::move(parts);
    }

private:
    void fault(const std::string &text) { parts.errors.push_back(source.id + ": " + text); }

    void read_texts() {
        ArtBook &art = parts.art;
        art.layers = true;
        art.first_free_tile = 1, art.tile_count = NUMTILE16M;
        // A file that is missing from this list is skipped. finish comes after the last read, and
        // the levels are read at the end, since they need the legend and the art.
        for (const char *name : {"font.txt", "things.txt", "zuvu.txt", "items.txt", "tiles.txt", "pictures.txt",
                                 "dreamer.txt", "sweets.txt", "creatures.txt", "garden.txt", "panel.txt", "title.txt"})
            if (const auto text = source.text(name)) art.read(source.id + "/" + name, *text);
        art.finish();
        small.layers = true;
        for (const char *name : {"font.txt", "things.txt", "items.txt", "sweets.txt", "small_tiles.txt"})
            small.read(name, source.need(name));
        letters.read("letters.txt", source.need("letters.txt"));
        legend.read(source.id + "/legend.txt", source.need("legend.txt"));
        names.read(source.id + "/names.txt", source.need("names.txt"));
        for (int number = 0; number < NUMMAPS; ++number) {
            const std::string name = text_format("level%02d.txt", number);
            if (const auto text = source.text(name))
                parts.levels[number] = legend.level(source.id + "/" + name, *text, art);
        }
    }

    // ---- Pictures

    void pictures() {
        release.pictures.resize(NUMCHUNKS);
        release.pictures[STARTFONT] = Chunk(font_chunk(letters, LETTER_HEIGHT, ABOVE_LETTERS));
        // Chunk numbers below simply count up from the first of a kind, so the lists must have
        // exactly these lengths. The fault doesn't stop the loop but keeps build from packing.
        if (names.pictures.size() != NUMPICS || names.masked.size() != NUMPICM) fault("names.txt has too few pictures");
        for (const bool masked : {false, true}) {
            ByteWriter sizes;
            int chunk = masked ? STARTPICM : STARTPICS;
            for (const std::string &name : masked ? names.masked : names.pictures) {
                const Drawing &picture = names.picture(name, parts.art);
                parts.picture_names.push_back(name);
                // The table has the width in bytes and the height in pixels: 10 x 8 pixels give 2
                // and 8. Its entries go in step with the chunks.
                sizes.u16(uint16_t((picture.w + 7) / 8)), sizes.u16(uint16_t(picture.h));
                release.pictures[size_t(chunk++)] = Chunk(planes_of(picture, masked));
            }
            release.pictures[masked ? STRUCTPICM : STRUCTPIC] = Chunk(sizes.data);
        }
        ByteWriter sizes;
        int chunk = STARTSPRITES;
        for (const std::string &word : split(SPRITE_NAMES, ',')) {
            const std::string name = strip(word);
            const SpriteArt &sprite = names.sprite(name, parts.art);
            parts.sprite_names.push_back(name);
            add_sprite_size(sizes, sprite);
            release.pictures[size_t(chunk++)] = Chunk(planes_of(sprite.drawing, true));
        }
        release.pictures[STRUCTSPRITE] = Chunk(sizes.data);
        release.pictures[STARTTILE8] = Chunk(small_tiles(small, 0, NUMTILE8, false), false);
        release.pictures[STARTTILE8M] = Chunk(small_tiles(small, 128, NUMTILE8M, true), false);
        tiles(true, STARTTILE16, NUMTILE16, parts.back_tiles);
        tiles(false, STARTTILE16M, NUMTILE16M, parts.tiles);
        release.tileinfo = tile_information(parts.art, NUMTILE16, NUMTILE16M);
    }

    // Turns one layer's tiles into chunks from `first` on and leaves their pictures in `into`, one
    // of the lists in `parts`. Too many tiles would run into the chunks behind, so they are
    // refused before a chunk is stored.
    void tiles(bool back, int first, size_t count, std::vector<Drawing> &into) {
        into = tile_pictures(parts.art, back);
        if (into.size() > count) return fault(text_format("%d tiles are more than there is room for", into.size()));
        for (size_t i = 0; i < into.size(); ++i) {
            // Packing comes before the filling in below: a tile of width 0 must get no chunk, yet
            // it gets a blank 16 x 16 picture in `into`.
            if (into[i].w) release.pictures[size_t(first) + i] = Chunk(planes_of(into[i], !back), false);
            if (!into[i].w) into[i] = Drawing(16, 16, back ? 0 : CLEAR);
        }
    }

    // ---- Sounds: for the speaker, for the AdLib, and as many empty ones

    void sounds() {
        std::map<std::string, SpeakerSound> drawn = read_sounds(source.need("sounds.txt"), parts.errors);
        std::vector<SpeakerSound> all;
        for (const std::string &word : split(SOUND_NAMES, ',')) {
            // An unknown name adds an empty sound here, which keeps the numbers of the following
            // ones in place and shows up in the check for steps.
            all.push_back(drawn[strip(word)]);
            if (all.back().steps.empty()) fault("no sound " + strip(word));
        }
        for (const SpeakerSound &sound : all) release.sounds.emplace_back(speaker_chunk(sound));
        for (const SpeakerSound &sound : all) release.sounds.emplace_back(adlib_chunk(sound));
        for (size_t i = 0; i < all.size(); ++i) release.sounds.emplace_back(Bytes());
    }

    // ---- Texts: those of the help pages end with "~", others lie about in the program

    void program() {
        for (const auto &[name, file] :
             {std::pair{"GAMETEXT", "help.txt"}, {"CONTEXT", "keys.txt"}, {"STORY", "story.txt"}})
            release.texts[name] = bytes_of(strip(source.need(file)) + "\n~");
        // pack_dreams would cut a longer text without notice, so it is caught here. The lookup
        // also adds empty entries for names without a text; pack_dreams puts the tables that it
        // makes itself over them.
        for (const EmbeddedTable &table : VERSIONS[later].embedded)
            if (release.texts[table.name].size() > table.length) fault("too long a text: " + table.name);
        release.texts["PIRACY"] = notice_screen(source.need("notice.txt"));
        for (const std::string &page : split(source.need(later ? "pages193.txt" : "pages100.txt"), '^'))
            for (const char letter : strip(page) + '\0') release.further.push_back(uint8_t(letter));
        // With this first zero, each page has one before it as well as behind it.
        release.further.insert(release.further.begin(), 0);
        const Drawing *title = parts.art.find("TITLESCR");
        if (!title) return fault("no picture TITLESCR");
        // CLEAR is -1 and would become 255, so it is turned into colour 0. For 1.93 write_ilbm
        // reads 320 x 200 of these numbers, so the picture must have as many.
        for (const int8_t colour : title->pixels) release.title.push_back(uint8_t(std::max<int8_t>(colour, 0)));
    }

    // 80 x 25 letters with their colours. A line that begins with "*" is yellow.
    static Bytes notice_screen(const std::string &text) {
        constexpr size_t COLUMNS = 80, ROWS = 25;
        Bytes screen;
        for (size_t cell = 0; cell < COLUMNS * ROWS; ++cell) screen.push_back(' '), screen.push_back(0x1F);
        size_t row = 0;
        for (std::string line : split(text, '\n')) {
            const bool bright = line.starts_with("*");
            line = strip(line.substr(bright));
            // A line of 20 letters starts at column 30. One longer than 80 starts at 0 and is cut,
            // and lines after the 25th are dropped.
            const size_t left = (COLUMNS - std::min(COLUMNS, line.size())) / 2;
            for (size_t i = 0; i < line.size() && left + i < COLUMNS && row < ROWS; ++i) {
                const size_t at = (row * COLUMNS + left + i) * 2;
                screen[at] = uint8_t(line[i]), screen[at + 1] = bright ? 0x1E : 0x1F;
            }
            ++row;
        }
        return screen;
    }

    const bool later;
    Source source{"vadadir"};
    Legend legend;
    ArtBook small, letters;  // tiles of 8 x 8 (masked ones 128 further), and the letters of all windows
    VedezuNames names;
    MadeUpParts parts;
    DreamsParts release;
};

}  // namespace

MadeUpParts build_dreams(bool later) { return Writer(later).build(); }
