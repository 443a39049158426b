// Ground that fits itself.
#include "maker/maker_model.h"

#include "base/not_ported.h"

bool MakerModel::terrain_at(int /*entry*/, LevelCell /*cell*/, bool /*on*/) {
    not_ported("MakerModel::terrain_at");
    return {};
}
int MakerModel::fill_terrain(int /*entry*/, LevelCell /*a*/, LevelCell /*b*/) {
    not_ported("MakerModel::fill_terrain");
    return {};
}
bool MakerModel::brush_at(LevelCell /*cell*/, bool /*on*/) {
    not_ported("MakerModel::brush_at");
    return {};
}
