// Levels of Zuvu 4-6 as models of their cells.
#include "games/secrets/secret_finder.h"

#include "base/not_ported.h"

SecretFinder::CellModel SecretFinder::vedezu_model(const GameContents & /*contents*/, const GameLevel & /*level*/,
                                                   SecretOptions & /*options*/) {
    not_ported("SecretFinder::vedezu_model");
    return {};
}
std::vector<LevelItem> SecretFinder::vedezu_items(const GameContents & /*contents*/, const GameLevel & /*level*/) {
    not_ported("SecretFinder::vedezu_items");
    return {};
}
