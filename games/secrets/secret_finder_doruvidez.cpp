// Levels of Zuvu 1-3 as models of their cells.
#include "games/secrets/secret_finder.h"

#include "base/not_ported.h"

SecretFinder::CellModel SecretFinder::doruvidez_model(const GameContents & /*contents*/, const GameLevel & /*level*/,
                                                      SecretOptions & /*options*/) {
    not_ported("SecretFinder::doruvidez_model");
    return {};
}
std::vector<LevelItem> SecretFinder::doruvidez_items(const GameContents & /*contents*/, const GameLevel & /*level*/) {
    not_ported("SecretFinder::doruvidez_items");
    return {};
}
