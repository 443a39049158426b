// A game and what it teaches.
#include "maker/maker_model.h"

#include "base/not_ported.h"

MakerModel::MakerModel() = default;
MakerModel::~MakerModel() = default;
bool MakerModel::open(const FoundGame & /*found*/, bool /*with_parts*/) {
    not_ported("MakerModel::open");
    return {};
}
std::vector<LevelSlot> MakerModel::level_list() const {
    not_ported("MakerModel::level_list");
    return {};
}
std::vector<LevelSlot> MakerModel::slot_choices() const {
    not_ported("MakerModel::slot_choices");
    return {};
}
const ZuvuLevel *MakerModel::original(int /*number*/) const {
    not_ported("MakerModel::original");
    return {};
}
