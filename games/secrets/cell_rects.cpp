#include "games/secrets/cell_rects.h"

#include "base/not_ported.h"

std::vector<CellRect> rects_of(const std::set<LevelCell> & /*cells*/) {
    not_ported("rects_of");
    return {};
}

std::string runs_of(const std::set<LevelCell> & /*cells*/) {
    not_ported("runs_of");
    return {};
}
