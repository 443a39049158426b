// Where a body gets to, and what that makes of the level.
#include "games/secrets/secret_finder.h"

#include "base/not_ported.h"

LevelAnalysis SecretFinder::_analyse(int /*w*/, int /*h*/, CellModel /*model*/, const SecretOptions & /*options*/) {
    not_ported("SecretFinder::_analyse");
    return {};
}
LevelCell SecretFinder::_start_spot(int /*w*/, int /*h*/, const Bytes & /*sides*/, LevelCell /*marker*/,
                                    int /*body_h*/) {
    not_ported("SecretFinder::_start_spot");
    return {};
}
Bytes SecretFinder::_reach(const Movement & /*movement*/, const Bytes & /*sides*/, const Bytes & /*climb*/,
                           LevelCell /*start*/) {
    not_ported("SecretFinder::_reach");
    return {};
}
std::vector<SecretRegion> SecretFinder::_regions(int /*w*/, int /*h*/, const Bytes & /*secret*/, const Bytes & /*seen*/,
                                                 const Bytes & /*looks_solid*/, const Bytes & /*invisible*/,
                                                 int /*min_area*/) {
    not_ported("SecretFinder::_regions");
    return {};
}
int SecretFinder::_stretches(int /*w*/, const std::vector<int> & /*cells*/) {
    not_ported("SecretFinder::_stretches");
    return {};
}
void SecretFinder::_fill_contents(LevelAnalysis & /*analysis*/, std::vector<LevelItem> /*items*/) {
    not_ported("SecretFinder::_fill_contents");
}
