#include "games/secrets/dreams_secrets.h"

#include "base/not_ported.h"

std::vector<TileTwins> DreamsSecrets::twins(const GameLevel & /*level*/) const {
    not_ported("DreamsSecrets::twins");
    return {};
}
std::string DreamsSecrets::behaviour(int /*tile*/) const {
    not_ported("DreamsSecrets::behaviour");
    return {};
}
int DreamsSecrets::cover(int /*tile*/) const {
    not_ported("DreamsSecrets::cover");
    return {};
}
bool DreamsSecrets::over_zuvu(int /*tile*/, int /*least_cover*/) const {
    not_ported("DreamsSecrets::over_zuvu");
    return {};
}
const char *DreamsSecrets::item_name(int /*info*/) {
    not_ported("DreamsSecrets::item_name");
    return "";
}
std::map<int, bool> DreamsSecrets::cells(const GameLevel & /*level*/) const {
    not_ported("DreamsSecrets::cells");
    return {};
}
