// What the tools do.
#include "shell/maker_view.h"

#include "base/not_ported.h"

// In each initialiser the name outside the brackets is the member and the one inside the
// parameter. Both members are references, so the model and the tiles must outlive the view.
MakerView::MakerView(MakerModel &model, MakerTiles &tiles) : model(model), tiles(tiles) {}
void MakerView::act_at(LevelCell /*cell*/, bool /*drag*/) { not_ported("MakerView::act_at"); }
void MakerView::act_end() { not_ported("MakerView::act_end"); }
void MakerView::pick_at(LevelCell /*cell*/) { not_ported("MakerView::pick_at"); }
// The empty braces make a null pointer here, so a caller must test the result before using it.
const KitEntry *MakerView::chosen(KitEntry::Kind /*kind*/) const {
    not_ported("MakerView::chosen");
    return {};
}
bool MakerView::dragged() const {
    not_ported("MakerView::dragged");
    return {};
}
std::string MakerView::_box_refusal(LevelCell /*a*/, LevelCell /*b*/) const {
    not_ported("MakerView::_box_refusal");
    return {};
}
bool MakerView::_erase_object(LevelCell /*cell*/) {
    not_ported("MakerView::_erase_object");
    return {};
}
// Empty braces give 0 for an int.
int MakerView::erase_value_of(int /*plane*/) const {
    not_ported("MakerView::erase_value_of");
    return {};
}
void MakerView::_take_fx() { not_ported("MakerView::_take_fx"); }
std::string MakerView::_kind_of(const Stroke & /*changes*/, bool /*undone*/) const {
    not_ported("MakerView::_kind_of");
    return {};
}
