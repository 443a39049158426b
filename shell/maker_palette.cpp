/*
 * Gives MakerPalette its constructor and the methods for choosing parts, for the scale and for
 * measures. Apart from the constructor and event, each method passes its own name to not_ported
 * and, where it has a result, returns an empty one: a null category, no part, an empty string,
 * false or zero. event answers false to whatever it gets. Callers have to test current and part
 * before they use what these return.
 */
#include "shell/maker_palette.h"

#include "base/not_ported.h"

MakerPalette::MakerPalette(MakerModel &model, MakerTiles &tiles) : model(model), tiles(tiles) {}
const PartCategory *MakerPalette::current() const {
    not_ported("MakerPalette::current");
    return {};
}
std::optional<Part> MakerPalette::part() const {
    not_ported("MakerPalette::part");
    return {};
}
std::string MakerPalette::part_name() const {
    not_ported("MakerPalette::part_name");
    return {};
}
void MakerPalette::show_category(int /*index*/) { not_ported("MakerPalette::show_category"); }
void MakerPalette::step(int /*by*/) { not_ported("MakerPalette::step"); }
bool MakerPalette::select_value(Part /*part*/) {
    not_ported("MakerPalette::select_value");
    return {};
}
void MakerPalette::show_chosen() { not_ported("MakerPalette::show_chosen"); }
Rect MakerPalette::rect_of(int /*index*/) const {
    not_ported("MakerPalette::rect_of");
    return {};
}
void MakerPalette::set_zoom(int /*pixels*/) { not_ported("MakerPalette::set_zoom"); }
float MakerPalette::width_for(int /*scale*/) {
    not_ported("MakerPalette::width_for");
    return {};
}
bool MakerPalette::event(const Event & /*event*/) { return false; }
float MakerPalette::measure_width() {
    not_ported("MakerPalette::measure_width");
    return {};
}
float MakerPalette::measure_height(float /*width*/) {
    not_ported("MakerPalette::measure_height");
    return {};
}
