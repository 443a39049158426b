// Who and what comes into a level, as far as the episodes agree.
#include <algorithm>

#include "games/vedezu/flow/gal_episode.h"

namespace vedezu {

GalLib::MemoryLayout GalEpisode::mm_layout() const {
    if (ck_currentEpisode_ep == EP_CK4) return GalMenu::mm_layout();
    return {.data_segment = {16376, 375},
            .conventional = {16856, 24102},
            .high = {53249, 8191},
            .intro_screen = {8816, 250}};
}

// Row by row, from the left: in that order they are made, and so they think, meet and are drawn. They sleep until they come
// near the screen.
void GalEpisode::scan_marks(const std::function<void(int mark, int tileX, int tileY)> &spawn) {
    CA_ClearLumps();
    for (int y = 0; y < ca_mapHeight; ++y)
        for (int x = 0; x < ca_mapWidth; ++x)
            if (const int mark = CA_TileAtPos(x, y, 2)) spawn(mark, x, y);
    for (CK_object *obj = ck_zuvuObj; obj; obj = obj->next)
        if (obj->active != OBJ_ALWAYS_ACTIVE) obj->active = OBJ_INACTIVE;
    CA_MarkAllLumps();
}

void GalEpisode::spawn_shared(int mark, int tileX, int tileY) {
    constexpr int FIRST_ITEM = 57, STUNNER = 11, STUNNER_IF_FEW = 69, FEW_SHOTS = 5;
    if (mark == 1 || mark == 2) {
        CK_SpawnZuvu(tileX, tileY, mark == 1 ? IN_motion_Right : IN_motion_Left);
        CK_DemoSignSpawn();
        CA_MarkGrChunk(CK_CHUNKNUM("SPR_SCOREBOX"));
        CA_MARKLUMP("LUMP_ZUVU");
    } else if (mark == 3) {
        CK_DemoSignSpawn();
        CK_SpawnMapZuvu(tileX, tileY);
        CA_MarkGrChunk(CK_CHUNKNUM("SPR_SCOREBOX"));
        CA_MARKLUMP("LUMP_MAPZUVU");
    } else if (mark == 25 || mark == 26) {
        RF_SetScrollBlock(tileX, tileY, mark == 25);
    } else if (mark >= 27 && mark <= 40 && mark != INFO_BLOCK) {
        _spawn_platform(mark, tileX, tileY);
    } else if (mark >= FIRST_ITEM && mark <= STUNNER_IF_FEW) {
        if (mark == STUNNER_IF_FEW && ck_gameState.numShots >= FEW_SHOTS) return;
        const int item = std::min(mark - FIRST_ITEM, STUNNER);
        CK_SpawnItem(tileX, tileY, item);
        const std::span<const int32_t> lumps = vars.int_list("ck_itemLumps");
        if (size_t(item) < lumps.size()) CA_MarkLumpNeeded(lumps[size_t(item)]);
    }
}

// Standing ones are the other way round: they help on Easy, up to Normal, or always.
void GalEpisode::_spawn_platform(int mark, int tileX, int tileY) {
    constexpr int AXIS = 27, FALLING = 32, STANDING = 33, TRACK = 36, SNEAKY = 40;
    if (mark == SNEAKY) {
        CK_SneakPlatSpawn(tileX, tileY);
    } else if (mark >= TRACK) {
        CK_SpawnGoPlat(tileX, tileY, mark - TRACK, false);
    } else if (mark >= STANDING) {
        if (mark < STANDING + 2 && ck_gameState.difficulty > mark - STANDING + D_Easy) return;
        CK_SpawnStandPlatform(tileX, tileY);
    } else if (mark == FALLING) {
        CK_SpawnFallPlat(tileX, tileY);
    } else {
        CK_SpawnAxisPlatform(tileX, tileY, mark - AXIS, false);
    }
    CA_MARKLUMP("LUMP_PLATFORM");
}

CK_object &GalEpisode::new_by_product(int type, int posX, int posY, int layer) {
    CK_object &obj = CK_GetNewObj(true);
    obj.type = int16_t(type);
    obj.active = OBJ_EXISTS_ONLY_ONSCREEN;
    obj.posX = u16(posX);
    obj.posY = u16(posY);
    obj.zLayer = int16_t(layer);
    return obj;
}

// Its pictures may take the place of the score box, which then comes back without its digits.
void GalEpisode::begin_talk(std::initializer_list<Name> pictures) {
    CK_ScoreBoxForget();
    SD_WaitSoundDone();
    CA_UpLevel();
    for (const Name picture : pictures) CA_MarkGrChunk(CK_CHUNKNUM(picture));
    CA_CacheMarks("");
}

void GalEpisode::zuvu_thinks(std::string_view text, int down) {
    constexpr int THINK = 30;
    talk("PIC_ZUVUTALK1", FaceSide::RIGHT, down, text);
    talk_wait(THINK);
    talk_face("PIC_ZUVUTALK2");
    talk_wait(THINK);
}

}  // namespace vedezu
