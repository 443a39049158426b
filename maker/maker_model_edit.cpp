// Single cells, boxes, links.
#include "maker/maker_model.h"

#include "base/not_ported.h"

bool MakerModel::paint(int /*plane*/, LevelCell /*cell*/, int /*value*/) {
    not_ported("MakerModel::paint");
    return {};
}
void MakerModel::_put_piece(LevelCell /*cell*/, PieceKey /*piece*/) { not_ported("MakerModel::_put_piece"); }
int MakerModel::fill_rect(int /*plane*/, LevelCell /*a*/, LevelCell /*b*/, int /*value*/) {
    not_ported("MakerModel::fill_rect");
    return {};
}
bool MakerModel::link(LevelCell /*from*/, LevelCell /*to*/) {
    not_ported("MakerModel::link");
    return {};
}
bool MakerModel::place_start(LevelCell /*cell*/) {
    not_ported("MakerModel::place_start");
    return {};
}
bool MakerModel::place_start(const KnownGame & /*game*/, ZuvuLevel & /*level*/, LevelCell /*cell*/) {
    not_ported("MakerModel::place_start");
    return {};
}
LevelCell MakerModel::start_at() const {
    not_ported("MakerModel::start_at");
    return {};
}
int MakerModel::objects() const {
    not_ported("MakerModel::objects");
    return {};
}
std::string MakerModel::refusal(int /*plane*/, LevelCell /*cell*/, int /*value*/) const {
    not_ported("MakerModel::refusal");
    return {};
}
std::string MakerModel::link_refusal(LevelCell /*from*/, LevelCell /*to*/) const {
    not_ported("MakerModel::link_refusal");
    return {};
}
