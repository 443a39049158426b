// Levels as texts for other players.
#include "maker/maker_model.h"

#include "base/not_ported.h"

std::string MakerModel::share_text() {
    not_ported("MakerModel::share_text");
    return {};
}
bool MakerModel::open_shared(const std::string & /*text*/) {
    not_ported("MakerModel::open_shared");
    return {};
}
