/*
 * Reads drawings written as text and turns them into sprites, fonts, screens, tiles and scenes.
 * read() gathers a header with its indented lines, entry() draws them frame by frame through
 * expression() and command(), and one of the keep functions stores the result under its name. A
 * drawing can use only what was read before it. When everything is read, finish() hands out the
 * tile numbers left open. Mistakes are collected in errors, and reading goes on with the next
 * entry.
 */
#include "tests/releases/art.h"

#include <algorithm>
#include <cctype>
#include <set>

#include "base/text.h"
#include "tests/releases/brushes.h"

// Splits at spaces, except inside quotes: the line text 0 0 F "A B" gives five words, the last
// being "A B without its closing quote. A quote that is never closed runs to the end of the line.
std::vector<std::string> words_of(const std::string &line) {
    std::vector<std::string> words;
    size_t at = 0;
    while (true) {
        while (at < line.size() && line[at] == ' ') ++at;
        if (at >= line.size()) return words;
        size_t end;
        if (line[at] == '"') {
            end = line.find('"', at + 1);
            if (end == std::string::npos) end = line.size();
            words.push_back(line.substr(at, end - at));  // keeps its first quote: a text, not a word
            at = end + 1;
        } else {
            end = std::min(line.find(' ', at), line.size());
            words.push_back(line.substr(at, end - at));
            at = end;
        }
    }
}

// A list of words and a place in it. Reading past the end gives "", and so 0 as a number or a
// colour, without an error; callers that need a word have to check for it.
struct ArtBook::Words {
    std::vector<std::string> all;
    size_t at = 0;

    bool more() const { return at < all.size(); }
    std::string next() { return more() ? all[at++] : ""; }
    // Moves on only if the word matches. After ++at the place is at least 1, so that last part is
    // true as well.
    bool take(const char *word) { return more() && all[at] == word && ++at; }
    int number() { return std::atoi(next().c_str()); }
    // A dot is clear; of a hex number the lowest digit counts, so 1C gives 12.
    int8_t colour() {
        const std::string word = next();
        return word == "." ? CLEAR : int8_t(std::strtol(word.c_str(), nullptr, 16) & 15);
    }
};

// The line is that of the entry's header, even if the mistake stands further down in its body.
void ArtBook::error(const std::string &text) { errors.push_back(text_format("%s:%d: %s", file, line, text)); }

const Drawing *ArtBook::find(const std::string &name) const {
    const auto found = drawings.find(name);
    return found == drawings.end() ? nullptr : &found->second;
}

// Tiles come before scenes of the same name. The result points into the book, so do not hold on to
// it while more tiles are kept.
const TileArt *ArtBook::tile(const std::string &name) const {
    for (const TileArt &tile : tiles)
        if (tile.name == name) return &tile;
    const auto scene = scenes.find(name);
    return scene == scenes.end() ? nullptr : &scene->second.tile;
}

void ArtBook::read(const std::string &name, const std::string &text) {
    file = name;
    std::string header;
    std::vector<std::string> body;
    int number = 0;
    for (const std::string &raw : split(text + "\n\n", '\n')) {
        ++number;
        const size_t end = raw.find_last_not_of(" \r");
        const std::string one = end == std::string::npos ? "" : raw.substr(0, end + 1);
        // Skipped lines are still counted, and a blank one does not end an entry. A comment has to
        // start in the first column, since a leading space makes the line part of the body.
        if (one.empty() || one.rfind("//", 0) == 0) continue;
        if (one[0] == ' ') {
            body.push_back(one);
            continue;
        }
        // The entry before is finished while line still holds its own number, so its errors point
        // to the right header.
        if (!header.empty()) entry(header, body);
        header = one, body.clear(), line = number;
    }
    if (!header.empty()) entry(header, body);
}

// Only capital hex digits and dots make a row of pixels, so commands, which are written in small
// letters, are not mistaken for one.
static bool grid_row(const std::string &line) {
    return line.find_first_not_of("0123456789ABCDEF.") == std::string::npos;
}

// "NAME [mirror] [flip] [turn] [swap 9C 1C] [zoom 2] [at X Y]", up to the next "+".
bool ArtBook::term(Words &words, Drawing &on) {
    const std::string name = words.next();
    const Drawing *found = find(name);
    if (!found) return error("no drawing \"" + name + "\""), false;
    // A copy, so the kept drawing stays as it is. The changes work in the order written: "mirror
    // cut 0 0 8 8" cuts from the mirrored piece.
    Drawing piece = *found;
    int x = 0, y = 0;
    // "outline" is left for expression(), because it goes round all that has been drawn so far and
    // not round this piece alone.
    while (words.more() && words.all[words.at] != "+" && words.all[words.at] != "outline") {
        if (words.take("mirror")) {
            piece = piece.mirrored();
        } else if (words.take("flip")) {
            piece = piece.flipped();
        } else if (words.take("turn")) {
            piece = piece.turned();
        } else if (words.take("zoom")) {
            piece = piece.zoomed(std::clamp(words.number(), 1, 12));
        } else if (words.take("smooth")) {
            piece = enlarged(piece, std::clamp(words.number(), 2, 4));
        } else if (words.take("at")) {
            x = words.number(), y = words.number();
        } else if (words.take("swap")) {
            // Compares with the old pixels and writes to a copy, so "swap 9C C9" exchanges the two
            // colours. Done in place, the second pair would turn the first one's pixels back.
            Drawing changed = piece;
            while (words.more() && words.all[words.at].size() == 2 && grid_row(words.all[words.at])) {
                const std::string pair = words.next();
                const int8_t from = int8_t(std::strtol(pair.substr(0, 1).c_str(), nullptr, 16));
                const int8_t to = pair[1] == '.' ? CLEAR : int8_t(std::strtol(pair.substr(1).c_str(), nullptr, 16));
                for (size_t i = 0; i < piece.pixels.size(); ++i)
                    if (piece.pixels[i] == from) changed.pixels[i] = to;
            }
            piece = changed;
        } else if (words.take("cut")) {  // X Y W H of it only
            const int cx = words.number(), cy = words.number(), cw = words.number(), ch = words.number();
            Drawing part(cw, ch);
            // Moving the piece by minus X and Y brings the wanted corner to 0, 0: "cut 16 0 8 8"
            // keeps columns 16 to 23.
            part.draw(piece, -cx, -cy);
            piece = part;
        } else {
            return error("what is \"" + words.next() + "\"?"), false;
        }
    }
    // While growing is on, a piece 16 wide at x 10 asks for a width of 26. Otherwise the size is
    // fixed, and only a drawing that has none yet takes it from its first piece.
    if (growing || on.w == 0) on.grow(x + piece.w, y + piece.h);
    on.draw(piece, x, y);
    return true;
}

// Pieces are drawn in order, later ones over earlier ones. An outline comes before the next "+",
// so what is added after it gets none.
bool ArtBook::expression(Words &words, Drawing &on) {
    do {
        if (!term(words, on)) return false;
        if (words.take("outline")) on.outline(words.colour());
    } while (words.take("+"));
    return true;
}

void ArtBook::write(Drawing &on, int x, int y, const std::string &text, int8_t ink, int zoom, int8_t shadow) {
    for (const char letter : text) {
        const Drawing &shape = font[uint8_t(letter)];
        // The first pass draws the shadow, one zoomed pixel to the right and down, and the second
        // puts the ink over it. Without a shadow only the second runs.
        for (int pass = shadow == CLEAR ? 1 : 0; pass < 2; ++pass)
            for (int row = 0; row < 8 * zoom; ++row)
                for (int column = 0; column < 8 * zoom; ++column)
                    if (shape.get(column / zoom, row / zoom) == 1)
                        on.set(x + column + (pass ? 0 : zoom), y + row + (pass ? 0 : zoom), pass ? ink : shadow);
        x += 8 * zoom;
    }
}

bool ArtBook::command(const std::string &text, Drawing &on, int &pen_x, int &pen_y) {
    const std::string one = strip(text);
    if (grid_row(one)) {
        // Makes room before the row is drawn, so a picture can be typed row by row without giving
        // its size.
        if (int(one.size()) + pen_x > on.w || pen_y >= on.h) on.grow(pen_x + int(one.size()), pen_y + 1);
        for (size_t i = 0; i < one.size(); ++i)
            if (one[i] != '.')
                on.set(pen_x + int(i), pen_y, int8_t(std::strtol(std::string(1, one[i]).c_str(), nullptr, 16)));
        // The pen goes down a row and keeps its column, so after "at 8 0" a block of rows stands
        // at column 8.
        ++pen_y;
        return true;
    }
    Words words{words_of(one)};
    const std::string what = words.next();
    if (what == "+") return expression(words, on);
    if (what == "size") {
        const int w = words.number(), h = words.number();
        on.grow(w, h);
    } else if (what == "at") {
        pen_x = words.number(), pen_y = words.number();
    } else if (what == "fill") {
        std::fill(on.pixels.begin(), on.pixels.end(), words.colour());
    } else if (what == "box") {
        const int x = words.number(), y = words.number(), w = words.number(), h = words.number();
        const int8_t colour = words.colour();
        for (int row = 0; row < h; ++row)
            for (int column = 0; column < w; ++column) on.set(x + column, y + row, colour);
    } else if (what == "disc") {  // centre and radius
        const int x = words.number(), y = words.number(), r = words.number();
        const int8_t colour = words.colour();
        // The r / 2 rounds the disc off: with radius 2 the limit is 5 instead of 4, so the point
        // 1, 2 belongs to it and only the corners of the square stay empty.
        for (int row = -r; row <= r; ++row)
            for (int column = -r; column <= r; ++column)
                if (row * row + column * column <= r * r + r / 2) on.set(x + column, y + row, colour);
    } else if (what == "text") {
        const int x = words.number(), y = words.number();
        const int8_t ink = words.colour();
        // Each option is looked for once, so zoom has to stand before shadow; the other way round,
        // "zoom" would be read as the text and give the error about quotes.
        const int zoom = words.take("zoom") ? std::clamp(words.number(), 1, 8) : 1;
        const int8_t shadow = words.take("shadow") ? words.colour() : CLEAR;
        const std::string letters = words.next();
        if (letters.empty() || letters[0] != '"') return error("a text needs quotes"), false;
        write(on, x, y, letters.substr(1), ink, zoom, shadow);
    } else if (what == "dots") {  // COLOUR COUNT SEED [X Y W H]: a speckle that is the same at every build
        const int8_t colour = words.colour();
        const int count = words.number();
        // Its own arithmetic in 32 bits, which wraps by rule, makes the dots depend on nothing but
        // the numbers in the line. Two dots may fall on the same pixel, so COUNT is the most there
        // can be.
        uint32_t seed = uint32_t(words.number()) * 2654435761u + 12345;
        int x = 0, y = 0, w = on.w, h = on.h;
        if (words.more()) x = words.number(), y = words.number(), w = words.number(), h = words.number();
        for (int i = 0; i < count; ++i) {
            seed = seed * 1664525u + 1013904223u;
            const int at =
                int((seed ^ seed >> 15) * 2246822519u % uint32_t(std::max(1, w * h) * 2 - 1)) % std::max(1, w * h);
            // The place is counted through the rectangle row by row: 37 in a width of 16 is column
            // 5 of row 2.
            on.set(x + at % w, y + at / w, colour);
        }
    } else if (what == "outline") {
        on.outline(words.colour());
    } else if (!brush(on, words.all)) {
        // brush() was given the whole line, its first word included, and did not take it either.
        return error("what is \"" + one + "\"?"), false;
    }
    return true;
}

// A mistake in the header's drawing or in a line ends the entry before anything is kept, so no
// half-finished picture gets a name.
void ArtBook::entry(const std::string &header, const std::vector<std::string> &lines) {
    Words words{words_of(header)};
    const std::string what = words.next(), name = words.next();
    std::vector<Drawing> frames(1);

    // Attributes stand before "=", the first drawing after it, the rest in the lines below.
    Words attributes;
    while (words.more() && !words.take("=")) attributes.all.push_back(words.next());
    const bool is_tile = what == "tile" || (layers && what == "back");
    if (is_tile) {
        // The name of a tile is its list of numbers: "12,13/14,15" has two rows and, counted in
        // the first of them, two columns, so the drawing is 32 by 32.
        const auto rows = std::count(name.begin(), name.end(), '/') + 1;
        const auto columns = std::count(name.begin(), std::find(name.begin(), name.end(), '/'), ',') + 1;
        frames[0] = Drawing(int(columns) * 16, int(rows) * 16);
    }
    if (what == "screen") frames[0] = Drawing(320, 200, 0);
    // 208 is 13 whole rows of 16, so that a scene can be cut into tiles; a screen is not cut and
    // has 200.
    if (what == "scene") frames[0] = Drawing(320, 208, 0);
    growing = !is_tile && what != "screen" && what != "scene";
    const bool wrong = words.more() && !expression(words, frames[0]);
    // Switched off before the body is read, where "+" lines must not go by the rule for the
    // header.
    growing = false;
    if (wrong) return;
    int pen_x = 0, pen_y = 0;
    for (const std::string &one : lines) {
        if (strip(one) == "frame") {  // a new frame starts as a copy of the first
            frames.push_back(frames[0]);
            pen_x = pen_y = 0;
        } else if (!command(one, frames.back(), pen_x, pen_y)) {
            return;
        }
    }

    if (what == "part") {
        drawings[name] = frames[0];
    } else if (what == "sprite") {
        keep_sprite(words, attributes, name, frames[0]);
    } else if (what == "picture") {
        // Goes into drawings too, so that later entries can use it by name. A screen does not, and
        // cannot be used that way.
        pictures[name] = drawings[name] = frames[0];
    } else if (what == "screen") {
        screens[name] = frames[0];
    } else if (what == "scene") {
        keep_scene(name, frames);
    } else if (what == "font") {
        keep_font(std::atoi(name.c_str()), frames[0]);
    } else if (is_tile) {
        keep_tile(attributes, name, frames, what == "back");
    } else {
        error("what is a \"" + what + "\"?");
    }
}

// What touches things is the box of its "box", else that of the sprite it is made from, else all of it.
void ArtBook::keep_sprite(const Words &words, Words &attributes, const std::string &name, const Drawing &drawing) {
    SpriteArt sprite;
    sprite.drawing = drawing;
    // The box includes its right and bottom pixels, hence the minus 1.
    sprite.right = drawing.w - 1, sprite.bottom = drawing.h - 1;
    const auto end = words.all.end(), equals = std::find(words.all.begin(), end, "=");
    const auto first = equals == end ? end : equals + 1;
    // Each attribute is looked for only at the place reached so far, so they have to come in the
    // order box, shifts, origin.
    if (attributes.take("box")) {
        sprite.left = attributes.number(), sprite.top = attributes.number();
        sprite.right = attributes.number(), sprite.bottom = attributes.number();
    } else if (first != end && sprites.count(*first)) {
        const SpriteArt &from = sprites[*first];
        const bool turned = first + 1 != end && *(first + 1) == "mirror";
        sprite.top = from.top, sprite.bottom = from.bottom;
        // Mirroring swaps the sides: a box from 2 to 10 in a sprite 16 wide becomes 5 to 13. This
        // is seen only if "mirror" directly follows the name.
        sprite.left = turned ? from.drawing.w - 1 - from.right : from.left;
        sprite.right = turned ? from.drawing.w - 1 - from.left : from.right;
        sprite.x = from.x, sprite.y = from.y;
    }
    if (layers && attributes.take("shifts")) sprite.shifts = attributes.number();
    if (layers && attributes.take("origin")) sprite.x = attributes.number(), sprite.y = attributes.number();
    drawings[name] = drawing;
    sprites[name] = sprite;
}

// A strip of characters, 8 pixels each, row after row of the strip.
void ArtBook::keep_font(int first, const Drawing &strip) {
    // The number in the header is the code of the first character. A strip 128 wide has 16 in a
    // row, so one that starts at 32 goes on with 48 in its second row. Anything beyond 255 or
    // narrower than a whole character is left out.
    for (int y = 0; y + 8 <= strip.h; y += 8)
        for (int x = 0; x + 8 <= strip.w && first < 256; x += 8, ++first) {
            font[first] = Drawing(8, 8);
            font[first].draw(strip, -x, -y);
        }
}

void ArtBook::keep_tile(Words &words, const std::string &numbers, std::vector<Drawing> frames, bool back) {
    TileArt tile;
    tile.back = back;
    tile.name = words.next();
    tile.columns = frames[0].w / 16, tile.rows = frames[0].h / 16;
    // A "*" becomes -1, which stands for a number still to be given by number_tiles().
    for (const std::string &row : split(numbers, '/'))
        for (const std::string &one : split(row, ',')) tile.numbers.push_back(one == "*" ? -1 : std::atoi(one.c_str()));
    bool glass = false;
    std::string behind;
    tile.walkway = -1;
    int &walkway = tile.walkway;
    while (words.more()) {
        if (words.take("in")) {
            tile.kind = words.number();
        } else if (words.take("solid")) {
            // Sets all four sides, and later words can change single ones: "solid ice" has 2 on
            // top and 1 elsewhere, while "ice solid" has 1 all round.
            tile.north = tile.east = tile.south = tile.west = 1;
        } else if (words.take("floor")) {
            tile.north = 1;
        } else if (words.take("sham")) {
            tile.sham = true;
        } else if (words.take("walkway")) {  // one row of a large thing is a floor
            walkway = words.number();
        } else if (words.take("ice")) {
            tile.north = 2;
        } else if (words.take("slide")) {
            tile.north = 3;
        } else if (words.take("front")) {
            layers ? void(tile.hides = true) : void(tile.kind = -1);
        } else if (layers && words.take("top")) {
            tile.north = words.number();
        } else if (layers && words.take("right")) {
            tile.east = words.number();
        } else if (layers && words.take("bottom")) {
            tile.south = words.number();
        } else if (layers && words.take("left")) {
            tile.west = words.number();
        } else if (layers && words.take("time")) {
            tile.time = words.number();
        } else if (layers && words.take("link")) {
            tile.link = words.number();
        } else if (words.take("glass")) {  // in front of everything, its clear pixels show what is behind: that tile
            tile.kind = -2, glass = true, behind = words.next();
        } else {
            return error("what is \"" + words.next() + "\"?");
        }
    }
    // Counted before glass adds its mask below, which is one more picture but no step of a
    // movement.
    tile.frames = int(frames.size());
    const bool can_move = layers ? tile.frames <= 20 : tile.frames == 2 || tile.frames == 4;
    if (tile.frames > 1 && (tile.numbers.size() != 1 || !can_move))
        return error(layers ? "a moving tile has one place and up to 20 frames"
                            : "a moving tile has one place and 2 or 4 frames");
    if (tile.frames > 1 && tile.time == 0) tile.time = 10;
    if (glass) {
        if (!drawings.count(behind)) return error("no tile \"" + behind + "\" to be seen through the glass");
        Drawing ground = frames[0], mask(16, 16);
        for (size_t i = 0; i < mask.pixels.size(); ++i) mask.pixels[i] = ground.pixels[i] == CLEAR ? 15 : 0;
        frames.push_back(mask);
        // The tile's own picture was copied to ground first, because this puts the tile behind in
        // its place and then draws the copy over it. The mask marks with 15 the pixels through
        // which that one shows.
        frames[0] = drawings[behind];
        frames[0].draw(ground, 0, 0);
    }
    // Further pictures follow the number given by hand: 40 with four frames takes 40 to 43. An
    // open number stays alone here, and number_tiles() finds a free run for it.
    for (size_t i = 1; i < frames.size(); ++i)
        if (tile.numbers[0] >= 0) tile.numbers.push_back(tile.numbers[0] + int(i));
    // Cuts row by row, the order in which the numbers were listed, so picture and number match.
    for (const Drawing &frame : frames)
        for (int y = 0; y + 16 <= frame.h && y < tile.rows * 16; y += 16)
            for (int x = 0; x + 16 <= frame.w && x < tile.columns * 16; x += 16) {
                Drawing one(16, 16, layers && !back ? CLEAR : 0);
                one.draw(frame, -x, -y);
                tile.images.push_back(one);
            }
    drawings[tile.name] = frames[0];
    // A later tile replaces an earlier one of the same name and goes to the end, which also moves
    // its turn for a free number.
    std::erase_if(tiles, [&](const TileArt &old) { return old.name == tile.name; });
    tiles.push_back(tile);
}

// A scene is cut into tiles, each picture kept once. Only what differs between the frames moves.
void ArtBook::keep_scene(const std::string &name, const std::vector<Drawing> &frames) {
    if (frames.size() != 1 && frames.size() != 2 && frames.size() != 4) return error("a scene has 1, 2 or 4 frames");
    Scene &scene = scenes[name];
    // Starts empty for each scene, so equal pictures are shared within a scene but not between
    // two.
    std::map<std::vector<int8_t>, std::string> known;
    for (int y = 0; y < frames[0].h; y += 16)
        for (int x = 0; x < frames[0].w; x += 16) {
            std::vector<Drawing> cell;
            std::vector<int8_t> key;
            for (const Drawing &frame : frames) {
                cell.emplace_back(16, 16, 0);
                cell.back().draw(frame, -x, -y);
            }
            const auto same = [&](size_t a, size_t b) { return cell[a].pixels == cell[b].pixels; };
            // Four frames that only repeat two become two, and two equal ones become one. In this
            // order a cell that stands still in all four ends up as a single picture.
            if (cell.size() == 4 && same(0, 2) && same(1, 3)) cell.resize(2);
            if (cell.size() == 2 && same(0, 1)) cell.resize(1);
            // The pixels of all frames in a row, 256 each. Keys of a still and a moving cell
            // differ in length, so they cannot be mixed up.
            for (const Drawing &one : cell) key.insert(key.end(), one.pixels.begin(), one.pixels.end());
            std::string &tile = known[key];
            if (tile.empty()) {
                tile = text_format("%s %d %d", name, x / 16, y / 16);
                // The name, with its spaces, is passed as one word, so keep_tile() takes it whole
                // and finds no attributes after it.
                Words plain{{tile}};
                keep_tile(plain, "*", cell, layers);
                // keep_tile() puts the new tile last. The mark holds back its number until the
                // ordinary tiles have theirs.
                tiles.back().of_scene = true;
            }
            scene.cells.push_back(tile);
        }
    scene.tile.back = layers;
    scene.tile.columns = frames[0].w / 16, scene.tile.rows = frames[0].h / 16;
    drawings[name] = frames[0];
}

// To be called once, after the last read(): a scene copies the numbers of its tiles, which have to
// be final by then, and a second call would add them again.
void ArtBook::finish() {
    number_tiles(false);
    if (layers) number_tiles(true);
    for (auto &[name, scene] : scenes)
        for (const std::string &cell : scene.cells) scene.tile.numbers.push_back(tile(cell)->numbers[0]);
}

// Tiles written with "*" take the free numbers in order; the frames of a moving one stay together.
void ArtBook::number_tiles(bool back) {
    // Begins with the numbers written by hand, and only those of this layer, so the same number in
    // front and at the back is no clash.
    std::set<int> used;
    for (const TileArt &tile : tiles)
        for (const int number : tile.numbers)
            if (tile.back == back && number >= 0 && !used.insert(number).second)
                errors.push_back(text_format("tile %d (%s) has two pictures", number, tile.name));
    int next = first_free_tile;
    // Finds count free numbers in a row. With 3 used, a search for two from 2 on meets the 3,
    // starts again behind it and returns 4; next is then 6.
    const auto take = [&](int count) {
        for (bool free = false; !free;) {
            free = true;
            for (int i = 0; i < count; ++i)
                if (used.count(next + i)) next += i + 1, free = false, i = count;
        }
        for (int i = 0; i < count; ++i) used.insert(next + i);
        next += count;
        return next - count;
    };
    const auto give_numbers = [&](bool to_scenes) {
        for (TileArt &tile : tiles) {
            if (tile.numbers[0] >= 0 || tile.of_scene != to_scenes || tile.back != back) continue;
            if (tile.numbers.size() == 1 && tile.images.size() > 1) {
                const int first = take(int(tile.images.size()));
                tile.numbers.clear();
                for (size_t i = 0; i < tile.images.size(); ++i) tile.numbers.push_back(first + int(i));
            } else {
                // The parts of a large thing each have their own number, so these may lie apart,
                // unlike the frames above.
                for (int &number : tile.numbers) number = take(1);
            }
        }
        // next is one past the last number given, so being equal to the limit is still allowed.
        if (next > (layers ? tile_count : std::min(tile_count, 700)))
            errors.push_back(text_format("%d tiles are more than this episode has", next));
    };
    give_numbers(false);
    next = 1;  // nobody walks on a scene, so it may have the gaps between the numbers that the game knows
    // used holds the ordinary tiles by now, so starting again at 1 gives no number twice.
    give_numbers(true);
}
