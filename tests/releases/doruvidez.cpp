// Zuvu 1 to 3: the graphics, sounds, texts, levels and executable of one episode in their file formats.
#include <algorithm>
#include <array>

#include "base/text.h"
#include "tests/releases/build.h"
#include "tests/releases/lzexe_packer.h"
#include "tests/releases/packers.h"
#include "tests/releases/sounds.h"

namespace {

// The name is also the key in Writer::linked, so both must be spelt alike.
struct Block {
    const char *name;
    int at, size;
};

// The size of "tileinfo" follows from the number of tiles: six tables of two bytes each, so 611
// tiles need 7332 bytes. Episode 1 has few blocks because its texts and sounds are files of their
// own.
struct Episode {
    const char *title;
    int tiles;
    std::vector<Block> blocks;  // what the executable carries, by its place in the unpacked program
};

const Episode EPISODES[3] = {
    {"Zizevidur Azer 1: Lost on Mars", 611, {{"tileinfo", 78072, 7332}, {"endscrn", 73856, 4008}}},
    {"Zizevidur Azer 2: The Earth Has a Problem",
     689,
     {{"tileinfo", 96296, 8268},
      {"endscrn", 71552, 4008},
      {"sounds", 75568, 12554},
      {"helptext", 89024, 2014},
      {"storytxt", 92864, 3224},
      {"endtext", 88128, 892},
      {"previews", 91040, 1813}}},
    {"Zizevidur Azer 3: Zuvu Must Fly",
     715,
     {{"tileinfo", 104648, 8580},
      {"endscrn", 76480, 4008},
      {"sounds", 80496, 16224},
      {"helptext", 96720, 1996},
      {"storytxt", 101328, 3107},
      {"endtext", 98720, 828},
      {"previews", 99552, 1764}}},
};

constexpr int PARAGRAPH = 16;
constexpr uint8_t END_OF_TEXT = 26;

// Rounds up to a multiple: 900 to 16 gives 912, while 912 stays as it is. Meant for values from 0
// up.
int round_up(int value, int to) { return (value + to - 1) / to * to; }

// Makes one release and is then used up, since build() moves the parts out. The steps share
// `parts`, where finished files gather, and `linked`, where blocks wait until program() puts them
// into the executable.
class Writer {
public:
    explicit Writer(int episode)
        : number(episode),
          episode(EPISODES[episode - 1]),
          source("zuvu" + std::to_string(episode)),
          extension(".CK" + std::to_string(episode)) {}

    // The order matters: read_art() supplies the drawings, names and legend for all that follows,
    // and program() comes after texts() and sounds(), which fill `linked`.
    MadeUpParts build() {
        KnownRelease &known = parts.release.known;
        known.id = source.id, known.title = episode.title, known.version = "made up";
        known.exe = "ZUVU" + std::to_string(number) + ".EXE";
        read_art();
        graphics();
        levels();
        screens();
        texts();
        sounds();
        program();
        // Gathered at the end because later steps can still add faults, for instance through
        // source.need(). A fault doesn't stop the build.
        for (const auto *list : {&source.errors, &parts.art.errors, &legend.errors})
            parts.errors.insert(parts.errors.end(), list->begin(), list->end());
        return std::move(parts);
    }

private:
    Bytes &file(const std::string &name) { return parts.release.files[name + extension]; }

    // Drawing files may be missing, but the legend and names.txt are needed. Tiles get their
    // numbers after the last drawing file and before levels() uses them.
    void read_art() {
        parts.art.tile_count = episode.tiles;
        for (const char *name : {"font.txt", "zuvu.txt", "things.txt", "people.txt", "creatures.txt", "tiles.txt",
                                 "pictures.txt", "title.txt"})
            if (const auto text = source.text(name)) parts.art.read(source.id + "/" + name, *text);
        parts.art.finish();
        legend.read(source.id + "/legend.txt", source.need("legend.txt"));

        // A heading chooses the list for the lines after it; words before the first heading are
        // dropped. The order of the names becomes the order in the header's tables.
        std::vector<std::string> *into = nullptr;
        for (const std::string &line : split(source.need("names.txt"), '\n')) {
            const std::string one = strip(line);
            if (one.empty() || one.rfind("//", 0) == 0) continue;
            if (one == "pictures")
                into = &parts.picture_names;
            else if (one == "sprites")
                into = &parts.sprite_names;
            else if (one == "sounds")
                into = &sound_names;
            else if (into)
                for (const std::string &word : words_of(one)) into->push_back(word);
        }
    }

    // One plane after another in each file; the header tells where everything lies in a plane.
    void graphics() {
        // Numbers that no drawing claims stay tiles of colour 0, so each tile keeps its place in
        // the file.
        parts.tiles.assign(episode.tiles, Drawing(16, 16, 0));
        for (const TileArt &tile : parts.art.tiles)
            for (size_t i = 0; i < tile.numbers.size(); ++i)
                if (tile.numbers[i] >= 0 && tile.numbers[i] < episode.tiles)
                    parts.tiles[tile.numbers[i]] = tile.images[i];
        colour_font();
        std::vector<ByteWriter> latch(4), masked(5);
        for (int plane = 0; plane < 4; ++plane) {
            for (const Drawing &letter : parts.art.font) latch[plane].bytes(letter.plane(plane));
            for (const Drawing &tile : parts.tiles) latch[plane].bytes(tile.plane(plane));
        }
        const Bytes picture_table = add_pictures(latch), sprite_table = add_sprites(masked);
        const int latch_size = int(latch[0].data.size());
        // With 1000 bytes of sprites a plane becomes 1064, rounded up to 1072.
        const int sprite_size = round_up(int(masked[0].data.size()) + 64, PARAGRAPH);
        if (latch_size > 36864)
            parts.errors.push_back(text_format("%s: %d bytes of pictures a plane are too many", source.id, latch_size));
        // The planes are joined without marks between them, so all five must have the length that
        // the header gives.
        for (ByteWriter &plane : masked) plane.fill_to(sprite_size);

        const int count = int(parts.picture_names.size());
        ByteWriter head;
        head.u32(uint32_t(latch_size)), head.u32(uint32_t(sprite_size));
        // The fields up to the picture table take 48 bytes and each picture's entry 16. With 10
        // pictures the sprite table begins at 208.
        head.u32(48), head.u32(uint32_t(48 + count * 16));
        head.u16(256), head.u32(0);
        head.u16(0), head.u32(0);
        head.u16(uint16_t(episode.tiles)), head.u32(TILES_AT);
        head.u16(uint16_t(count)), head.u32(uint32_t(pictures_at()));
        head.u16(uint16_t(parts.sprite_names.size())), head.u32(0);
        // Tells whether the two graphics files are packed, so it must agree with the choice of
        // pack_lzw() below. The plane sizes above are those before packing.
        head.u16(number == 1);
        head.bytes(picture_table), head.bytes(sprite_table);
        file("EGAHEAD") = head.data;
        file("EGALATCH") = number == 1 ? pack_lzw(joined(latch)) : joined(latch);
        file("EGASPRIT") = number == 1 ? pack_lzw(joined(masked)) : joined(masked);
    }

    static constexpr int TILES_AT = 256 * 8;  // behind the letters
    // A tile takes 32 bytes in a plane, 16 rows of 2. With 611 tiles the pictures begin at 2048 +
    // 19552 = 21600.
    int pictures_at() const { return TILES_AT + episode.tiles * 32; }

    static Bytes joined(const std::vector<ByteWriter> &planes) {
        Bytes all;
        for (const ByteWriter &plane : planes) all.insert(all.end(), plane.data.begin(), plane.data.end());
        return all;
    }

    // Both give the header's table of what they added.
    Bytes add_pictures(std::vector<ByteWriter> &planes) {
        ByteWriter table;
        for (const std::string &name : parts.picture_names) {
            const auto found = parts.art.pictures.find(name);
            if (found == parts.art.pictures.end()) {
                parts.errors.push_back(source.id + ": no picture " + name);
                continue;
            }
            // Widths are stored in bytes, so a picture 12 pixels wide becomes 16, and the added
            // columns on the right have colour 0.
            Drawing picture(round_up(found->second.w, 8), found->second.h, 0);
            picture.draw(found->second, 0, 0);
            table.u16(uint16_t(picture.w / 8)), table.u16(uint16_t(picture.h));
            // Counted from the first picture, not from the start of the plane, and taken before
            // the picture's own bytes are added.
            far_pointer(table, int(planes[0].data.size()) - pictures_at());
            name_field(table, name, 8);
            for (int plane = 0; plane < 4; ++plane) {
                planes[plane].bytes(picture.plane(plane));
                // Brings the next picture to a multiple of 16 bytes, so the offset half of its
                // pointer is 0.
                planes[plane].fill_to(round_up(int(planes[plane].data.size()), PARAGRAPH));
            }
        }
        return table.data;
    }
    Bytes add_sprites(std::vector<ByteWriter> &planes) {
        ByteWriter table;
        for (const std::string &name : parts.sprite_names) {
            const auto found = parts.art.sprites.find(name);
            if (found == parts.art.sprites.end()) {
                parts.errors.push_back(source.id + ": no sprite " + name);
                continue;
            }
            const SpriteArt &sprite = found->second;
            const int wide = round_up(sprite.drawing.w, 8) / 8;
            // All four entries point to the same bytes, since the pixels are added once, after
            // this loop. A sprite 20 pixels wide has 3 bytes a row, and 4 in the three shifted
            // entries.
            for (int shift = 0; shift < 4; ++shift) {  // the game makes the shifted copies itself: a byte wider
                table.u16(uint16_t(wide + (shift > 0))), table.u16(uint16_t(sprite.drawing.h));
                far_pointer(table, int(planes[0].data.size()));
                table.i16(int16_t(sprite.left * 256)), table.i16(int16_t(sprite.top * 256));
                // The box is in 256ths of a pixel and includes the whole last pixel: right = 15
                // gives 16 * 256 - 1 = 4095.
                table.i16(int16_t((sprite.right + 1) * 256 - 1)), table.i16(int16_t((sprite.bottom + 1) * 256 - 1));
                name_field(table, name, 12);
                table.u32(0);
            }
            for (int plane = 0; plane < 5; ++plane) planes[plane].bytes(sprite.drawing.plane(plane));
        }
        return table.data;
    }

    // Letters are drawn in one ink on white. Each has a plain form and, 128 further, a grey one.
    void colour_font() {
        // A new list, because each of the first 128 shapes is read twice, the second time for its
        // grey form. Only colour 1 is replaced by the ink; clear pixels stay white and other
        // colours remain.
        std::vector<Drawing> result(256);
        for (int i = 0; i < 256; ++i) {
            const Drawing &shape = parts.art.font[i % 128];
            const int8_t ink = i < 128 ? 1 : 8;
            result[i] = Drawing(8, 8, 15);
            for (int y = 0; y < 8; ++y)
                for (int x = 0; x < 8; ++x)
                    if (const int8_t colour = shape.get(x, y); colour == 1)
                        result[i].set(x, y, ink);
                    else if (colour != CLEAR)
                        result[i].set(x, y, colour);
        }
        result[0] = Drawing(8, 8, 0);  // erases a window on a dark picture
        parts.art.font = result;
    }

    // An offset below 16 and then a count of 16-byte paragraphs: 1000 becomes 8 and 62.
    static void far_pointer(ByteWriter &into, int at) { into.u16(uint16_t(at % 16)), into.u16(uint16_t(at / 16)); }
    // Longer names are cut at the size and shorter ones filled up, which keeps the table entries
    // equally long.
    static void name_field(ByteWriter &into, const std::string &name, size_t size) {
        const size_t end = into.data.size() + size;
        into.text(name.substr(0, size));
        into.fill_to(end);
    }

    void levels() {
        for (int level = 1; level <= 90; ++level) {
            const std::string name = text_format("level%02d.txt", level);
            const auto text = source.text(name);
            // Level numbers may have gaps; one without a text gets no file.
            if (!text) continue;
            const Level made = parts.levels[level] = legend.level(source.id + "/" + name, *text, parts.art);
            ByteWriter out;
            // Two bytes a cell, so a level of 30 x 15 needs 900 bytes and gets 912. The header
            // carries this rounded size.
            const int plane = round_up(made.w * made.h * 2, PARAGRAPH);
            for (const int word : {made.w, made.h, 3, 0, 0, 0, 0, plane}) out.u16(uint16_t(word));
            out.fill_to(32);
            for (const auto *words : {&made.tiles, &made.info}) {
                const size_t end = out.data.size() + plane;
                for (const uint16_t word : *words) out.u16(word);
                out.fill_to(end);
            }
            // The header announces three planes, but only tiles and info have contents. The third
            // is filler of the same size.
            out.fill_to(out.data.size() + plane);
            if (out.data.size() > 65535) parts.errors.push_back(source.id + "/" + name + ": too large");
            file(text_format("LEVEL%02d", level)) = pack_rlew(out.data);
        }
    }

    void screens() {
        for (const auto &[name, screen] : parts.art.screens) {
            ByteWriter out;
            for (int plane = 0; plane < 4; ++plane) {
                out.bytes(screen.plane(plane));
                // The target counts from the start of the file, so the planes begin at 0, 8192,
                // 16384 and 24576.
                out.fill_to((plane + 1) * 8192);
            }
            file(name) = pack_rle(out.data);
        }
    }

    // DOS lines and the end mark. A text that the program carries fills its whole place with end marks.
    Bytes dos_text(const std::string &name) {
        ByteWriter out;
        // "A\nB" becomes A, CR LF, B, CR LF and the end mark. A missing text still gives the last
        // line end and the mark, besides the fault that need() records.
        out.text(replace_all(strip(source.need(name)), "\n", "\r\n"));
        out.text("\r\n");
        out.u8(END_OF_TEXT);
        return out.data;
    }

    void texts() {
        const std::pair<const char *, const char *> names[] = {
            {"helptext", "help.txt"}, {"storytxt", "story.txt"}, {"endtext", "end.txt"}, {"previews", "previews.txt"}};
        for (const auto &[block, name] : names) {
            const Bytes text = dos_text(name);
            // Episode 1 has the texts as files such as HELPTEXT.CK1. In the others they wait in
            // `linked` for program().
            if (number == 1)
                file(upper(block)) = text;
            else
                linked[block] = text;
        }
    }
    static std::string upper(std::string text) {
        for (char &letter : text) letter = char(toupper(letter));
        return text;
    }

    void sounds() {
        const Bytes made = make_sounds(source.need("sounds.txt"), sound_names, parts.errors);
        if (number == 1)
            file("SOUNDS") = made;
        else
            linked["sounds"] = made;
    }

    // Six tables of a word a tile.
    Bytes tile_information() {
        std::array<std::vector<int>, 6> tables;
        // Tiles that no drawing describes count as one frame and have 0 in the other tables.
        for (size_t i = 0; i < tables.size(); ++i) tables[i].assign(episode.tiles, i == 0 ? 1 : 0);
        for (const TileArt &tile : parts.art.tiles)
            for (size_t i = 0; i < tile.numbers.size(); ++i) {
                const int at = tile.numbers[i];
                if (at < 0 || at >= episode.tiles) continue;
                // floor_of() lets only the walkway row of a large thing carry a floor, so this
                // value can differ between pieces of one TileArt.
                const int values[6] = {tile.frames, tile.kind, tile.floor_of(i), tile.east, tile.south, tile.west};
                for (int table = 0; table < 6; ++table) tables[table][at] = values[table];
            }
        ByteWriter out;
        for (const auto &table : tables)
            for (const int value : table) out.i16(int16_t(value));
        return out.data;
    }

    // The text screen that DOS shows after the game: a letter and its colours 2000 times, after 7 bytes.
    Bytes exit_screen() {
        ByteWriter out;
        // The 7 bytes and 80 x 25 pairs make 4007, one less than the block, which is filled up at
        // the end.
        out.fill_to(7);
        const std::vector<std::string> lines = split(source.need("exit.txt"), '\n');
        for (int y = 0; y < 25; ++y) {
            const std::string line = y < int(lines.size()) ? lines[y] : "";
            // A line begins with its colours as two hexadecimal digits and a separator, so "1F
            // Hello" writes Hello in colours 0x1F. Lines of up to two letters, and those missing
            // at the end, become blanks in colour 7.
            const int colour = line.size() > 2 ? int(std::strtol(line.substr(0, 2).c_str(), nullptr, 16)) : 7;
            for (int x = 0; x < 80; ++x)
                out.u8(x + 3 < int(line.size()) ? uint8_t(line[x + 3]) : ' '), out.u8(uint8_t(colour));
        }
        out.fill_to(4008);
        return out.data;
    }

    void program() {
        linked["tileinfo"] = tile_information();
        linked["endscrn"] = exit_screen();
        int end = 0;
        // The blocks needn't be sorted by place. The image reaches to the end of the furthest one,
        // and gaps between them stay 0.
        for (const Block &block : episode.blocks) end = std::max(end, block.at + block.size);
        Bytes image(end);
        const std::string note = "\xCD\x20 A made-up release for Tovaglider, not a program for DOS.";
        std::copy(note.begin(), note.end(), image.begin());
        for (const Block &block : episode.blocks) {
            // A block that no step has filled is created empty here and becomes zeros.
            Bytes &bytes = linked[block.name];
            if (int(bytes.size()) > block.size)
                parts.errors.push_back(text_format("%s: %s has %d bytes, %d too many", source.id, block.name,
                                                   int(bytes.size()), int(bytes.size()) - block.size));
            // Must look at the last byte before resize() changes it. The same resize() cuts a
            // block that is too long, so it can't run over its neighbour.
            const bool text = bytes.size() > 0 && bytes.back() == END_OF_TEXT;
            bytes.resize(block.size, text ? END_OF_TEXT : 0);
            std::copy(bytes.begin(), bytes.end(), image.begin() + block.at);
        }
        parts.release.files[parts.release.known.exe] = pack_lzexe(image);
    }

    int number;
    // Refers to an entry of EPISODES, which lasts as long as the program.
    const Episode &episode;
    Source source;
    std::string extension;
    Legend legend;
    MadeUpParts parts;
    std::vector<std::string> sound_names;
    std::map<std::string, Bytes> linked;
};

}  // namespace

// Only 1, 2 and 3 are allowed, because the number picks an entry of EPISODES without a check.
MadeUpParts build_doruvidez(int episode) { return Writer(episode).build(); }
