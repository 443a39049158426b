// The level being built.
#include "maker/maker_model.h"

#include "base/not_ported.h"

bool MakerModel::remix(int /*number*/) {
    not_ported("MakerModel::remix");
    return {};
}
bool MakerModel::new_level(const std::string & /*name*/) {
    not_ported("MakerModel::new_level");
    return {};
}
bool MakerModel::load_doc(const std::string & /*file*/) {
    not_ported("MakerModel::load_doc");
    return {};
}
bool MakerModel::save_doc() {
    not_ported("MakerModel::save_doc");
    return {};
}
bool MakerModel::set_slot(int /*number*/) {
    not_ported("MakerModel::set_slot");
    return {};
}
int MakerModel::remixed_from() const {
    not_ported("MakerModel::remixed_from");
    return {};
}
std::string MakerModel::fingerprint() const {
    not_ported("MakerModel::fingerprint");
    return {};
}
bool MakerModel::is_cleared() const {
    not_ported("MakerModel::is_cleared");
    return {};
}
