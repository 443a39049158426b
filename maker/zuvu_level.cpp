/*
 * Makes, reads, changes and compares levels whose planes lie row by row, each with width times
 * height words. The accessors check plane and cell before they compute an index, so callers may
 * ask about neighbours beyond the edge. Whoever changes the size must go through resize, which
 * keeps the planes and the two dimensions in step.
 */
#include "maker/zuvu_level.h"

#include <algorithm>

#include "base/text.h"
#include "maker/maker_games.h"

ZuvuLevel ZuvuLevel::create(GameFamily family, int width, int height, const std::string &name) {
    ZuvuLevel level;
    level.family = family, level.name = name;
    level.width = width, level.height = height;
    // NONE gets no planes, and its family isn't looked up. Planes of other families start with all
    // words 0.
    const size_t planes = family == GameFamily::NONE ? 0 : maker_family(family).planes.size();
    level.plane.assign(planes, Words(size_t(width) * size_t(height)));
    return level;
}

int ZuvuLevel::get_word(int number, int x, int y) const {
    if (number < 0 || number >= plane_count() || !has({x, y})) return -1;
    return plane[size_t(number)][size_t(y) * size_t(width) + size_t(x)];
}

bool ZuvuLevel::set_word(int number, int x, int y, int value) {
    if (number < 0 || number >= plane_count() || !has({x, y})) return false;
    // The cast keeps the low 16 bits: -1 is stored as 65535 and read back as that, so it can't be
    // mistaken for get_word's "outside".
    plane[size_t(number)][size_t(y) * size_t(width) + size_t(x)] = uint16_t(value);
    return true;
}

void ZuvuLevel::resize(int w, int h) {
    for (Words &words : plane) {
        Words resized(size_t(w) * size_t(h));
        // The upper left part that both sizes share is copied; new cells are 0. Rows are found by
        // the old width, so `width` may change only after the last plane.
        for (int y = 0; y < std::min(h, height); ++y)
            std::copy_n(words.begin() + ptrdiff_t(y) * width, std::min(w, width), resized.begin() + ptrdiff_t(y) * w);
        words = std::move(resized);
    }
    width = w, height = h;
    // The tails belonged behind planes of the old size.
    keep.plane_tails.clear();
}

std::string ZuvuLevel::plane_difference(const ZuvuLevel &other) const {
    // Sizes and plane counts are compared first, so that below every cell exists in both levels.
    if (other.width != width || other.height != height)
        return text_format("size %dx%d, not %dx%d", other.width, other.height, width, height);
    if (other.plane.size() != plane.size()) return text_format("%d planes, not %d", other.plane_count(), plane_count());
    for (int number = 0; number < plane_count(); ++number)
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                if (const int theirs = other.get_word(number, x, y), ours = get_word(number, x, y); theirs != ours)
                    return text_format("plane %d cell (%d, %d) is %04x, not %04x", number, x, y, theirs, ours);
    return "";
}
