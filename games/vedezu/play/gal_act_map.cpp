// Zuvu on the world map: walking, entering a level, teleporters.
//
// His user1: where he faces, one of IN_dir_; user2: the step of his walk, 0 to 3; user3: not 0 while he goes on by himself,
// whatever is pressed.
#include <algorithm>

#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// Places Zuvu on the world map, walks him by the player's input, looks for a level under him when
// a button is down, and plays the teleporter ride. CK_MapZuvuStill and CK_MapZuvuWalk hand over to
// each other by setting currentAction, and both use CK_ScanForLevelEntry. That stores his position
// in ck_gameState, from where CK_SpawnMapZuvu takes it when the map begins again. The teleporter
// moves posX and posY directly, so it has to bring the hit box up to date afterwards.
static constexpr int STANDING = 2;  // of a direction's pictures

void GalAct::CK_SpawnMapZuvu(int tileX, int tileY) {
    CK_object &zuvu = *ck_zuvuObj;
    const CK_GameState &game = ck_gameState;
    zuvu.type = CT_Player;
    zuvu.active = OBJ_ALWAYS_ACTIVE;
    zuvu.xDirection = zuvu.yDirection = IN_motion_None;
    zuvu.posX = game.mapPosX;
    zuvu.posY = game.mapPosY;
    if (ck_currentEpisode_ep == EP_CK4 && game.levelState == LS_Foot) {  // which carries him to its other place
        const bool from_west = game.mapPosX < RF_TileToUnit(20);
        const int tics = from_west ? 280 : 140;
        zuvu.clipped = CLIP_not;
        zuvu.zLayer = 3;
        // During this ride user1 holds its length in tics, not a direction.
        zuvu.user1 = int16_t(tics);
        // The division drops the remainder, and the 1 makes up for it. From 2560 to tile 30, at
        // 7680, it is 5120 / 280 = 18, so the speed becomes 19.
        zuvu.velX = int16_t(((from_west ? RF_TileToUnit(30) : RF_TileToUnit(16)) - zuvu.posX) / tics + 1);
        zuvu.velY = int16_t(((from_west ? RF_TileToUnit(55) : RF_TileToUnit(47)) - zuvu.posY) / tics + 1);
        return CK_SetAction(zuvu, CK_ACTION("CK4_ACT_MapZuvuFoot0"));
    }
    // A saved mapPosX of 0 stands for no saved place; only then does the spawn tile count.
    if (game.mapPosX == 0) {
        zuvu.posX = u16(RF_TileToUnit(tileX));
        zuvu.posY = u16(RF_TileToUnit(tileY));
    }
    _stand_on_map(zuvu, IN_dir_West, CK_CHUNKNUM("SPR_MAPZUVU_STAND_W"));
    CK_SetAction(zuvu, CK_ACTION("CK_ACT_MapZuvuStart"));
}

void GalAct::_stand_on_map(CK_object &zuvu, int direction, int picture) {
    zuvu.zLayer = 1;
    zuvu.user1 = int16_t(direction);
    zuvu.user2 = 3;
    zuvu.user3 = 0;
    zuvu.xDirection = zuvu.yDirection = IN_motion_None;
    zuvu.gfxChunk = u16(picture);
}

std::pair<int, int> GalAct::_tile_under(const CK_object &zuvu) const {
    const CK_objPhysData &box = zuvu.clipRects;
    return {box.tileXmid, RF_UnitToTile(box.unitY1 + (box.unitY2 - box.unitY1) / 2)};
}

// Takes back what he has moved in this frame. The step goes through the normal update, so that the
// hit box follows and the deltas shrink again by the way he goes back.
void GalAct::_send_back(CK_object &zuvu) {
    ck_nextX = s16(-zuvu.deltaPosX);
    ck_nextY = s16(-zuvu.deltaPosY);
    zuvu.xDirection = zuvu.yDirection = IN_motion_None;
    CK_PhysUpdateNormalObj(zuvu);
}

// Goes 2 units a tic on each axis. The clamp makes him land exactly on the target, which the
// teleporter's test for equality needs: with 5 units left and a step of 8 he moves 5. The hit box
// is not moved along.
void GalAct::_walk_towards(CK_object &zuvu, int posX, int posY) {
    const int step = 2 * SD_GetSpriteSync();
    zuvu.posX = u16(zuvu.posX + std::clamp(posX - zuvu.posX, -step, step));
    zuvu.posY = u16(zuvu.posY + std::clamp(posY - zuvu.posY, -step, step));
}

// The info plane marks a level's tiles with 0xC000 and its number.
void GalAct::CK_ScanForLevelEntry(CK_object &zuvu) {
    const CK_objPhysData &box = zuvu.clipRects;
    for (int y = box.tileY1; y <= box.tileY2; ++y)
        for (int x = box.tileX1; x <= box.tileX2; ++x) {
            // A mark of 0xC003 gives level 3. A tile of 0 gives -49152, which fails the lower
            // limit.
            const int level = CA_TileAtPos(x, y, 2) - 0xC000;
            if (level < CK_INT("ck_minEnterLevel", 1) || level > CK_INT("ck_maxEnterLevel", 18)) continue;
            ck_gameState.mapPosX = zuvu.posX;
            ck_gameState.mapPosY = zuvu.posY;
            ck_gameState.currentLevel = int16_t(level);
            ck_gameState.levelState = LS_LevelComplete;
            SD_PlaySound(CK_SOUNDNUM("SOUND_UNKNOWN12"));
            return;
        }
}

static bool any_button(const CK_zuvuState &buttons) {
    return buttons.jumpIsPressed || buttons.pogoIsPressed || buttons.shootIsPressed;
}

// On the first input it runs the walk at once, so that no frame is lost. With user2 at 0, that
// walk begins with step 1, which has a sound.
void GalAct::CK_MapZuvuStill(CK_object &zuvu) {
    if (ck_inputFrame.dir != IN_dir_None) {
        zuvu.currentAction = CK_ACTION("CK_ACT_MapZuvuWalk0");
        zuvu.user2 = 0;
        CK_MapZuvuWalk(zuvu);
    }
    if (any_button(ck_zuvuState)) CK_ScanForLevelEntry(zuvu);
}

void GalAct::CK_MapZuvuWalk(CK_object &zuvu) {
    const auto picture = [&] { return CK_CHUNKNUM(GalData::MAP_ZUVU[zuvu.user1 & 7]); };
    // While user3 lasts, the input is not read and the old directions stay. From 10 it goes to 6,
    // 2 and 0, and the run after that listens to the player again.
    if (zuvu.user3 != 0) {
        zuvu.user3 = int16_t(std::max(zuvu.user3 - 4, 0));
    } else {
        zuvu.xDirection = ck_inputFrame.xDirection;
        zuvu.yDirection = ck_inputFrame.yDirection;
        if (any_button(ck_zuvuState)) CK_ScanForLevelEntry(zuvu);
        if (ck_inputFrame.dir == IN_dir_None) {
            zuvu.currentAction = CK_ACTION("CK_ACT_MapZuvuStart");
            zuvu.gfxChunk = u16(picture() + STANDING);
            return;
        }
        // Set only after the test for no direction, so that a Zuvu who stops keeps facing the way
        // he last went.
        zuvu.user1 = ck_inputFrame.dir;
    }

    // The steps 0 to 3 show pictures 1, 2, 0, 2: between two strides he passes through the
    // standing one, and those two steps make the sounds.
    static constexpr int ck_mapZuvuAnimFrame[] = {1, STANDING, 0, STANDING};
    zuvu.user2 = int16_t((zuvu.user2 + 1) & 3);
    zuvu.gfxChunk = u16(picture() + ck_mapZuvuAnimFrame[zuvu.user2]);
    if (zuvu.user2 == 1) SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUWALK0"));
    if (zuvu.user2 == 3) SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUWALK1"));
}

// ---- Teleporters of Zuvu 5 and 6. The whole ride runs inside one frame of play, and nothing else moves

void GalAct::CK_AnimateMapTeleporter(int tileX, int tileY) {
    struct Tiles {
        int bolt, left, reached;  // lightning, and what stays in both places
    };
    const Tiles tiles = ck_currentEpisode_ep == EP_CK5 ? Tiles{2687, 1063, 0} : Tiles{2613, 2629, 2629};
    CK_object &zuvu = *ck_zuvuObj;
    const auto show = [&](int first_chunk, int x, int y) {  // he walks, and the bolt flickers
        // The picture changes every 8 tics, the bolt every 4.
        zuvu.gfxChunk = u16(first_chunk + int((SD_GetTimeCount() >> 3) % 3));
        draw_object(zuvu);
        RF_ReplaceTile(tiles.bolt + int(SD_GetTimeCount() >> 2 & 1), 1, x, y);
    };

    SD_PlaySound(CK_SOUNDNUM("SOUND_UNKNOWN41"));
    const uint16_t targetX = u16(RF_TileToUnit(tileX)), targetY = u16(RF_TileToUnit(tileY));
    // At 2 units a tic, 130 tics are enough for 260 units, a little more than a tile. The limit
    // ends the loop even if he begins farther away.
    for (int time = 0; time < 130;) {
        RF_Refresh();
        VL_Present();
        time += SD_GetSpriteSync();
        if (zuvu.posX == targetX && zuvu.posY == targetY) break;
        _walk_towards(zuvu, targetX, targetY);
        show(CK_CHUNKNUM("SPR_MAPZUVU_WALK1_N"), tileX, tileY);
    }
    RF_ReplaceTile(tiles.left, 1, tileX, tileY);

    // The info plane holds the target's column in the high byte and its row in the low one: 0x1A2B
    // leads to column 26, row 43.
    const int destination = CA_TileAtPos(tileX, tileY, 2), toX = destination >> 8, toY = destination & 255;
    zuvu.posX = u16(RF_TileToUnit(toX));
    zuvu.posY = u16(RF_TileToUnit(toY));
    zuvu.xDirection = IN_motion_None;
    zuvu.yDirection = IN_motion_Down;
    zuvu.user1 = IN_dir_South;
    // Setting the action he already has clears ck_nextX and ck_nextY and seats his hit box at the
    // new place.
    CK_SetAction(zuvu, zuvu.currentAction);
    CK_CentreCamera(zuvu);
    // The mask 239 drops the bit worth 16 units, so the fine scroll across is an even number,
    // while down it may be odd: an offset of 0x35 gives 2 across and 3 down.
    VL_SetScrollCoords((rf_scrollXUnit & 239) >> 4, (rf_scrollYUnit & 255) >> 4);
    _wake_flags_in_view();
    CK_UpdateScoreBox(*ck_scoreBoxObj);
    RF_Refresh();
    RF_Refresh();

    SD_PlaySound(CK_SOUNDNUM("SOUND_UNKNOWN41"));
    for (int time = 0; time < 90;) {
        RF_Refresh();
        time += SD_GetSpriteSync();
        // He comes out southwards without meeting tiles, about 270 units in 90 tics.
        zuvu.posY = u16(zuvu.posY + 3 * SD_GetSpriteSync());
        show(CK_CHUNKNUM("SPR_MAPZUVU_WALK1_S"), toX, toY);
    }
    RF_ReplaceTile(tiles.reached, 1, toX, toY);
    // A step of zero makes the hit box catch up with the positions set in the loop.
    ck_nextX = ck_nextY = 0;
    CK_PhysUpdateNormalObj(zuvu);
}

// Flags are woken and drawn here because the ride's loops run no other object's actions. The
// window reaches one tile beyond the scroll position at the left and top; flags already active are
// left alone.
void GalAct::_wake_flags_in_view() {
    const int left = RF_UnitToTile(rf_scrollXUnit) - 1, top = RF_UnitToTile(rf_scrollYUnit) - 1;
    for (CK_object *obj = ck_zuvuObj->next; obj; obj = obj->next) {
        const CK_objPhysData &box = obj->clipRects;
        const bool flag = obj->type == CT5_MapFlag;  // in Zuvu 6, too, where that is no flag
        if (!flag || obj->active != OBJ_INACTIVE || box.tileX2 < left || box.tileX1 > left + 22 || box.tileY2 < top ||
            box.tileY1 > top + 15)
            continue;
        obj->visible = true;
        obj->active = OBJ_ACTIVE;
        draw_object(*obj);
    }
}

}  // namespace vedezu
