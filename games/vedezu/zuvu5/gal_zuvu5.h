// Zuvu 5: its levels' objects, its world map, its story, and who lives in it.
#pragma once

#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

class GalZuvu5 : public GalMenu {
public:
    GalZuvu5() : GalMenu(EP_CK5) {}

    // gal_zuvu5.cpp: the episode
    void add_all_routines() override;
    void scanInfoLayer() override { CK5_ScanInfoLayer(); }
    void CK5_ScanInfoLayer();

    // gal_zuvu5_map.cpp: the world map
    void mapMiscFlagsCheck(CK_object &zuvu) override { CK5_MapMiscFlagsCheck(zuvu); }
    void CK5_MapMiscFlagsCheck(CK_object &zuvu);
};

}  // namespace vedezu
