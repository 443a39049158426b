// Zuvu 4: its levels' objects, its world map, its story, and who lives in it.
#pragma once

#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

class GalZuvu4 : public GalMenu {
public:
    GalZuvu4() : GalMenu(EP_CK4) {}

    // gal_zuvu4.cpp: the episode
    void add_all_routines() override;
    void scanInfoLayer() override { CK4_ScanInfoLayer(); }
    void CK4_ScanInfoLayer();

    // gal_zuvu4_map.cpp: the world map
    void mapMiscFlagsCheck(CK_object &zuvu) override { CK4_MapMiscFlagsCheck(zuvu); }
    void CK4_MapMiscFlagsCheck(CK_object &zuvu);
};

}  // namespace vedezu
