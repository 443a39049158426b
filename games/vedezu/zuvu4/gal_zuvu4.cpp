// Zuvu 4: which objects a level's info plane asks for.
#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

void GalZuvu4::add_all_routines() { GalMenu::add_all_routines(); }

// Still without the creatures.
void GalZuvu4::CK4_ScanInfoLayer() {
    constexpr int ITEM = 57, LAST_ITEM = 68, PLATFORM = 27;
    CA_ClearLumps();
    for (int y = 0; y < ca_mapHeight; ++y) {
        for (int x = 0; x < ca_mapWidth; ++x) {
            const int info = CA_TileAtPos(x, y, 2);
            switch (info) {
                case 1:
                case 2:
                    CK_SpawnZuvu(x, y, info == 1 ? IN_motion_Right : IN_motion_Left);
                    CK_DemoSignSpawn();
                    CA_MarkGrChunk(CK_CHUNKNUM("SPR_SCOREBOX"));
                    CA_MARKLUMP("LUMP_ZUVU");
                    break;
                case 3:
                    CK_DemoSignSpawn();
                    CK_SpawnMapZuvu(x, y);
                    CA_MarkGrChunk(CK_CHUNKNUM("SPR_SCOREBOX"));
                    CA_MARKLUMP("LUMP_MAPZUVU");
                    break;
                case 25:
                case 26: RF_SetScrollBlock(x, y, info == 25); break;
                case 27:
                case 28:
                case 29:
                case 30:
                    CK_SpawnAxisPlatform(x, y, info - PLATFORM, false);
                    CA_MARKLUMP("LUMP_PLATFORM");
                    break;
                case 32:
                    CK_SpawnFallPlat(x, y);
                    CA_MARKLUMP("LUMP_PLATFORM");
                    break;
                default:
                    if (info < ITEM || info > LAST_ITEM) break;
                    CK_SpawnItem(x, y, info - ITEM);
                    CA_MarkLumpNeeded(CK_INTELEMENT("ck_itemLumps", info - ITEM));
            }
        }
    }
    for (CK_object *obj = ck_zuvuObj; obj; obj = obj->next)
        if (obj->active != OBJ_ALWAYS_ACTIVE) obj->active = OBJ_INACTIVE;
    CA_MarkAllLumps();
}

}  // namespace vedezu
