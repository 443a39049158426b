/*
 * Gathers from lines of text which pictures, sounds and sprites there are, numbers the sprites
 * that have none, and supplies a labelled box for what has no drawing. Reading and adding sprites
 * only collect; numbering has to follow them, since it sees nothing that is added later. The size
 * of a name's box and its lump are both found by the longest beginning that fits. Errors are
 * gathered as text and stop nothing.
 */
#include "tests/releases/vedezu_names.h"

#include <algorithm>
#include <set>

#include "base/text.h"

// The longest of the beginnings that fit; none: the end.
template <class List, class Text>
static auto best_prefix(const List &list, const std::string &name, Text text) {
    auto best = list.end();
    // Of two beginnings of equal length the earlier stays, as only a longer one replaces it. An
    // empty one fits every name.
    for (auto it = list.begin(); it != list.end(); ++it)
        if (name.starts_with(text(*it)) && (best == list.end() || text(*it).size() > text(*best).size())) best = it;
    return best;
}

void VedezuNames::read(const std::string &file, const std::string &text) {
    for (const std::string &line : split(text, '\n')) {
        const std::vector<std::string> words = words_of(strip(line));
        if (words.empty() || words[0].starts_with("//")) continue;
        const std::string &what = words[0];
        const auto rest = [&](std::vector<std::string> &into, size_t from = 1) {
            into.insert(into.end(), words.begin() + ptrdiff_t(from), words.end());
        };
        const auto number = [&](size_t word) { return word < words.size() ? std::atoi(words[word].c_str()) : 0; };
        if (what == "pictures") {
            rest(pictures);
        } else if (what == "masked") {
            rest(masked);
        } else if (what == "sprites") {
            rest(wanted);
        } else if (what == "sounds") {
            rest(sounds);
        } else if (what == "items") {
            rest(item_lumps);
        } else if (what == "item_sounds") {
            rest(item_sounds);
        } else if (what == "at") {
            // The names count up from the number: "at 40 A B C" gives A 40, B 41 and C 42.
            for (size_t word = 2; word < words.size(); ++word) sprites[words[word]] = number(1) + int(word) - 2;
        } else if (what == "chunk" && words.size() == 3) {
            binaries.emplace_back(words[1], words[2]);
        } else if (what == "lump" && words.size() > 1) {
            Lump &lump = lumps.emplace_back();
            lump.name = words[1];
            rest(lump.prefixes, 2);
            if (lump.prefixes.empty()) lump.prefixes = {"SPR_" + lump.name.substr(5)};  // LUMP_SLUG: SPR_SLUG...
        } else if (what == "plain" && words.size() > 3) {
            // Without a box the whole picture counts, up to width - 1 and height - 1. In "plain 16
            // 24 box 2 0 13 23 origin 0 8 SPR_X" the box takes words 4 to 7, so origin is looked
            // for at word 8 and the names begin at word 11. The box has to come first.
            Shape shape{number(1), number(2), 0, 0, number(1) - 1, number(2) - 1};
            size_t word = 3;
            if (words[word] == "box") {
                shape.left = number(4), shape.top = number(5), shape.right = number(6), shape.bottom = number(7);
                word = 8;
            }
            if (word < words.size() && words[word] == "origin") {
                shape.x = number(word + 1), shape.y = number(word + 2);
                word += 3;
            }
            for (; word < words.size(); ++word) shapes[words[word]] = shape;
        } else {
            errors.push_back(file + ": what is \"" + line + "\"?");
        }
    }
}

VedezuNames::Shape VedezuNames::shape_of(const std::string &name) const {
    const auto found = best_prefix(shapes, name, [](const auto &shape) { return shape.first; });
    return found == shapes.end() ? Shape{} : found->second;
}

// Puts the beginnings of all lumps into one list, so that the longest wins across lumps: with
// SPR_A in one and SPR_AB in another, SPR_ABC goes to the second.
int VedezuNames::lump_of(const std::string &sprite) const {
    std::vector<std::pair<std::string, int>> all;
    for (size_t i = 0; i < lumps.size(); ++i)
        for (const std::string &prefix : lumps[i].prefixes) all.emplace_back(prefix, int(i));
    const auto found = best_prefix(all, sprite, [](const auto &one) { return one.first; });
    return found == all.end() ? -1 : found->second;
}

void VedezuNames::add_sprites(const VarFile &episode, const ArtBook &art) {
    // Only fields 1 and 2 of a row are looked at, and the @ is dropped. A name may get in twice;
    // number_sprites removes the doubles.
    for (const auto &[name, row] : episode.actions)
        for (size_t field = 1; field <= 2 && field < row.fields.size(); ++field)
            if (row.fields[field].starts_with("@SPR_")) wanted.push_back(row.fields[field].substr(1));
    for (const auto &[name, sprite] : art.sprites)
        if (name.starts_with("SPR_")) wanted.push_back(name);
}

// SPR_BIRD2 before SPR_BIRD10: frames that the games count through follow one another.
static bool in_order(const std::string &a, const std::string &b) {
    size_t i = 0, j = 0;
    while (i < a.size() && j < b.size()) {
        // Runs of digits compare as whole numbers. Equal ones are skipped, so SPR_A2_B and
        // SPR_A2_C are told apart by what follows.
        if (isdigit(uint8_t(a[i])) && isdigit(uint8_t(b[j]))) {
            const int x = std::atoi(a.c_str() + i), y = std::atoi(b.c_str() + j);
            if (x != y) return x < y;
            while (i < a.size() && isdigit(uint8_t(a[i]))) ++i;
            while (j < b.size() && isdigit(uint8_t(b[j]))) ++j;
        } else if (a[i] != b[j]) {
            return a[i] < b[j];
        } else {
            ++i, ++j;
        }
    }
    // One name has run out; the one with less left comes first, so SPR_A goes before SPR_A1.
    return a.size() - i < b.size() - j;
}

// A lump's sprites stand together, behind those of them whose numbers the program knows.
void VedezuNames::number_sprites(int first_free) {
    std::set<int> taken;
    for (const auto &[name, number] : sprites) {
        if (number < first_free) errors.push_back(name + " stands before the first sprite");
        if (!taken.insert(number).second) errors.push_back(name + " has a number that is taken");
    }
    std::ranges::sort(wanted, in_order);
    wanted.erase(std::unique(wanted.begin(), wanted.end()), wanted.end());
    // Sprites that fit no lump are dealt with at -1, from first_free on; each lump then starts
    // behind its highest known number. They go in turn, as each takes its numbers from what the
    // ones before have left.
    for (int lump = -1; lump < int(lumps.size()); ++lump) {
        std::vector<std::string> names;
        for (const std::string &name : wanted)
            if (!sprites.count(name) && lump_of(name) == lump) names.push_back(name);
        int from = first_free;
        for (const auto &[name, number] : sprites)
            if (lump >= 0 && lump_of(name) == lump) from = std::max(from, number + 1);
        const int count = int(names.size());
        // Looks for a run of free numbers long enough for all the names. A taken one moves the
        // start behind it and the count begins again: from 10 with three names and 12 taken, i is
        // 2, so from becomes 13.
        for (int i = 0; i < count;)
            if (taken.count(from + i))
                from += i + 1, i = 0;
            else
                ++i;
        for (int i = 0; i < count; ++i) taken.insert(sprites[names[size_t(i)]] = from + i);
    }
    for (const auto &[name, number] : sprites)
        if (const int at = lump_of(name); at >= 0) {
            Lump &lump = lumps[size_t(at)];
            // While last is -1 no sprite was seen yet; without this the 0 that first begins with
            // would win every min. A lump without sprites stays at 0 and -1, an empty range.
            if (lump.last < 0) lump.first = number;
            lump.first = std::min(lump.first, number), lump.last = std::max(lump.last, number);
        }
}

// A box with as much of its name as there is room for.
static Drawing named_box(const std::string &name, int w, int h, const ArtBook &art) {
    uint32_t lot = 7;
    for (const char letter : name) lot = lot * 31 + uint8_t(letter);
    const int8_t colour = int8_t(9 + lot % 6);
    Drawing box(w, h, colour);
    const auto frame = [&](int x, int y) { return x == 0 || y == 0 || x == w - 1 || y == h - 1; };
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x)
            if (frame(x, y)) box.set(x, y, 0);
    const std::string label = name.substr(name.find('_') + 1);
    // Letters are 8 by 8 inside a border of one pixel: a box 40 wide has 38 / 8 = 4 to a line. One
    // 16 high has a single line, since a second would begin at 9 and reach 17.
    const int columns = std::max(1, (w - 2) / 8);
    for (size_t i = 0; i < label.size(); ++i) {
        const int x = 1 + int(i) % columns * 8, y = 1 + int(i) / columns * 8;
        if (y + 8 >= h) break;
        const Drawing &letter = art.font[uint8_t(label[i])];
        for (int row = 0; row < 8; ++row)
            for (int column = 0; column < 8; ++column)
                if (letter.get(column, row) == 1) box.set(x + column, y + row, 0);
    }
    return box;
}

const SpriteArt &VedezuNames::sprite(const std::string &name, ArtBook &art) const {
    const auto [found, is_new] = art.sprites.try_emplace(name);
    if (is_new) {
        const Shape shape = shape_of(name);
        found->second = {.drawing = named_box(name, shape.w, shape.h, art),
                         .left = shape.left,
                         .top = shape.top,
                         .right = shape.right,
                         .bottom = shape.bottom,
                         .x = shape.x,
                         .y = shape.y};
    }
    art.drawings[name] = found->second.drawing;
    return found->second;
}

const Drawing &VedezuNames::picture(const std::string &name, ArtBook &art) const {
    const auto [found, is_new] = art.pictures.try_emplace(name);
    if (is_new) {
        const Shape shape = shape_of(name);
        const auto screen = art.screens.find(name);
        // A picture of its own comes before a screen of that name, and the screen before a box.
        found->second = screen == art.screens.end() ? named_box(name, shape.w, shape.h, art) : screen->second;
    }
    return art.drawings[name] = found->second;
}
