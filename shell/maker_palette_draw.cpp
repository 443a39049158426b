/*
 * Holds the palette's layout methods, which pass their names to not_ported and return empty values
 * where a result is due, and a draw that paints nothing.
 */
#include "shell/maker_palette.h"

#include "base/not_ported.h"

void MakerPalette::draw(Canvas & /*canvas*/) {}
MakerPalette::Layout MakerPalette::layout() const {
    not_ported("MakerPalette::layout");
    return {};
}
float MakerPalette::cell() const {
    not_ported("MakerPalette::cell");
    return {};
}
float MakerPalette::row_height() const {
    not_ported("MakerPalette::row_height");
    return {};
}
void MakerPalette::report() { not_ported("MakerPalette::report"); }
