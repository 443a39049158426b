/*
 * Gives every cell of a level its slot in each array, and numbers distinct pictures so that looks
 * compare as integers.
 */
#include "games/secrets/cell_model.h"

#include <algorithm>

CellModel::CellModel(int width, int height) : w(width), h(height) {
    const size_t cells = size_t(w) * size_t(h);
    for (Bytes *marks : {&sides, &climb, &shown, &extra, &movers, &faint, &drawn}) marks->resize(cells);
    unseen.resize(cells);
    pic.resize(cells);
}

int CellModel::_key(const Bytes &pixels) {
    // A new picture's key is its index in pictures and plain, which must grow together.
    const auto [known, is_new] = keys.try_emplace(pixels, int(pictures.size()));
    if (is_new) {
        pictures.push_back(pixels);
        plain.push_back(std::ranges::count(pixels, pixels[0]) == ptrdiff_t(pixels.size()));
    }
    return known->second;
}
