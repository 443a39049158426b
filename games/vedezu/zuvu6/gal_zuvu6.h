// Zuvu 6: its levels' objects, its world map, its story, and who lives in it.
#pragma once

#include "games/vedezu/flow/gal_episode.h"

namespace vedezu {

class GalZuvu6 : public GalEpisode {
public:
    GalZuvu6() : GalEpisode(EP_CK6) {}

    // gal_zuvu6.cpp: the episode
    void add_all_routines() override;
    void scanInfoLayer() override { CK6_ScanInfoLayer(); }
    void CK6_ScanInfoLayer();

    // gal_zuvu6_map.cpp: the world map
    void mapMiscFlagsCheck(CK_object &zuvu) override { CK6_MapMiscFlagsCheck(zuvu); }
    void CK6_MapMiscFlagsCheck(CK_object &zuvu);
};

}  // namespace vedezu
