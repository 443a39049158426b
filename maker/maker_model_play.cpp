// Trying it out.
#include "maker/maker_model.h"

#include "base/not_ported.h"

std::vector<std::string> MakerModel::problems() const {
    not_ported("MakerModel::problems");
    return {};
}
std::string MakerModel::way_out() const {
    not_ported("MakerModel::way_out");
    return {};
}
NextStep MakerModel::next_step() {
    not_ported("MakerModel::next_step");
    return {};
}
std::optional<LevelFiles> MakerModel::files(const ZuvuLevel & /*level*/) {
    not_ported("MakerModel::files");
    return {};
}
std::optional<FoundGame> MakerModel::play_request(const std::string & /*title*/, LevelCell /*at*/) {
    not_ported("MakerModel::play_request");
    return {};
}
void MakerModel::note_place(double /*x*/, double /*y*/) { not_ported("MakerModel::note_place"); }
bool MakerModel::note_play(const PlayedLevel & /*end*/, bool /*from_start*/) {
    not_ported("MakerModel::note_play");
    return {};
}
void MakerModel::learn() { not_ported("MakerModel::learn"); }
void MakerModel::fold_kit() { not_ported("MakerModel::fold_kit"); }
void MakerModel::_reset() { not_ported("MakerModel::_reset"); }
bool MakerModel::fail(const std::string &why) {
    error = why;
    return false;
}
