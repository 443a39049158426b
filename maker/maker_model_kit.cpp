// Entries of the kit.
#include "maker/maker_model.h"

#include "base/not_ported.h"

int MakerModel::place_object(int /*entry*/, LevelCell /*cell*/) {
    not_ported("MakerModel::place_object");
    return {};
}
int MakerModel::place_stretch(int /*entry*/, LevelCell /*from*/, LevelCell /*to*/) {
    not_ported("MakerModel::place_stretch");
    return {};
}
int MakerModel::place_slope(int /*entry*/, LevelCell /*from*/, LevelCell /*to*/) {
    not_ported("MakerModel::place_slope");
    return {};
}
PlacedTiles MakerModel::slope_cells(int /*entry*/, LevelCell /*from*/, LevelCell /*to*/) const {
    not_ported("MakerModel::slope_cells");
    return {};
}
bool MakerModel::paint_backdrop(int /*entry*/, LevelCell /*cell*/) {
    not_ported("MakerModel::paint_backdrop");
    return {};
}
int MakerModel::fill_backdrop(int /*entry*/, LevelCell /*a*/, LevelCell /*b*/) {
    not_ported("MakerModel::fill_backdrop");
    return {};
}
int MakerModel::erase_object_at(int /*plane*/, LevelCell /*cell*/) {
    not_ported("MakerModel::erase_object_at");
    return {};
}
const KitEntry *MakerModel::entry(int /*number*/) const {
    not_ported("MakerModel::entry");
    return {};
}
const KitEntry *MakerModel::entry(int /*number*/, KitEntry::Kind /*kind*/) const {
    not_ported("MakerModel::entry");
    return {};
}
