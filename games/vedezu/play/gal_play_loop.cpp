// The play loop: one attempt at one map, frame by frame.
#include <algorithm>

#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// Plays one attempt at a map: it sets the state up, repeats one frame for as long as levelState is
// LS_Playing, then clears the flags of play and stops the music. Within a frame the input is read
// first, then the objects think, meet and are drawn, and the camera, the frame hash and the
// refresh follow. levelState is the way out of the loop. Whatever sets it in the middle of a frame
// doesn't cut that frame short, so a later step may still replace the outcome.
void GalPlay::CK_PlayLoop() {
    _start_play();
    while (ck_gameState.levelState == LS_Playing) _play_frame();
    game_in_progress = false;
    shell_on_map = shell_in_level = false;
    StopMusic();
}

void GalPlay::_start_play() {
    StartMusic(ck_gameState.currentLevel);
    ck_zuvuState = {};
    ck_pogoTimer = ck_invincibilityTimer = 0;
    ck_scrollDisabled = false;
    game_in_progress = true;
    // Demo playback and the high scores leave both shell flags false, and frame_notes then adds no
    // place of Zuvu's.
    const bool played = in_demoState != IN_Demo_Playback && !ck_inHighScores;
    shell_level = ca_mapOn;
    shell_on_map = played && on_world_map();
    shell_in_level = played && !on_world_map();
    ck_gameState.levelState = LS_Playing;
    CK_CentreCamera(*ck_zuvuObj);
    US_InitRndT(in_demoState == IN_Demo_Off);
    // The first frame multiplies its speeds by a sync of 3, not by whatever was left there before,
    // and both clock counts start out equal.
    SD_SetSpriteSync(3);
    SD_SetLastTimeCount(3);
    SD_SetTimeCount(3);
}

void GalPlay::_play_frame() {
    IN_PumpEvents();
    CK_HandleInput();
    _play_objects();
    if (on_world_map() || under_water())
        CK_MapCamera(*ck_zuvuObj);
    else
        CK_NormalCamera(*ck_zuvuObj);
    CK_UpdateScoreBox(*ck_scoreBoxObj);
    // Cleared only after the objects have run, since _is_awake reads it to put far objects to
    // sleep at once in the first frame of a saved game.
    ck_startingSavedGame = false;
    CK_VERIFY_Frame();
    RF_Refresh();
    draw_stepped.clear();

    // Counted in tics and held at 0: at 4 tics a frame, 30 goes to 26, 22 and so on to 2, then 0.
    // CK_KillZuvu takes any other value for protection, even a negative one.
    ck_invincibilityTimer = std::max(ck_invincibilityTimer - SD_GetSpriteSync(), 0);
    ck6_smashScreenDistance = std::max(ck6_smashScreenDistance - SD_GetSpriteSync(), 0);
    if (ck_slowMotionEnabled) {
        controls_read_vbl = vm->vbl_count + 14;  // it is play all the while, no menu
        VL_DelayTics(14);
        // The clock is set to now, or the 14 tics of waiting would count as time of play.
        SD_SetLastTimeCount(SD_GetTimeCount());
    }
    if (ck_extraVBLs) VL_DelayTics(ck_extraVBLs);

    if (in_demoState == IN_Demo_Playback) {
        if (!vl_screenFaded && IN_CheckAck()) {
            ck_gameState.levelState = LS_LevelComplete;
            if (IN_GetLastScan() != KEY_F1) IN_SetLastScan(KEY_SPACE);
        }
    } else if (in_demoState == IN_Demo_PlayDone) {
        ck_gameState.levelState = LS_LevelComplete;
    } else {
        CK_CheckKeys();
    }
    _end_chord();
}

void GalPlay::_play_objects() {
    _run_objects();
    // The walk over the objects starts with Zuvu, so his platform may move after him; he can be
    // carried along only when all have run.
    if (ck_zuvuState.platform) CK_ZuvuRidePlatform(*ck_zuvuObj);
    _collide_objects();
    if (on_world_map())
        mapMiscFlagsCheck(*ck_zuvuObj);
    else
        CK_ZuvuCheckSpecialTileInfo(*ck_zuvuObj);
    _draw_objects();
}

void GalPlay::_run_objects() {
    each_object(ck_zuvuObj, [this](CK_object &obj) {
        // _is_awake has to be asked first, of frozen objects too, because it also wakes them, puts
        // them to sleep or removes them.
        if (_is_awake(obj) && !(cheat_freezeEnemies && CK_CheatFrozen(obj))) CK_RunAction(obj);
    });
}

// Objects wake when they come near the screen, and far from it they fall asleep or are gone.
bool GalPlay::_is_awake(CK_object &obj) {
    const CK_objPhysData &box = obj.clipRects;
    if (obj.active == OBJ_INACTIVE) {
        const int column = RF_UnitToTile(rf_scrollXUnit), row = RF_UnitToTile(rf_scrollYUnit), wide = _wide_columns();
        // A sleeper is measured against the screen and one tile around it. With the screen at
        // column 10 and no wide columns, an object whose right edge is in column 8 sleeps on, and
        // one in column 9 wakes.
        if (box.tileX2 < column - 1 - wide || box.tileX1 > column + RF_SCREEN_WIDTH_TILES + 1 + wide ||
            box.tileY2 < row - 1 || box.tileY1 > row + RF_SCREEN_HEIGHT_TILES + 1)
            return false;
        obj.active = OBJ_ACTIVE;
        // Without this _draw_objects would pass it over, and it would wake without a sprite.
        obj.visible = true;
        return true;
    }
    if (box.tileX2 >= ck_activeX0Tile && box.tileX1 <= ck_activeX1Tile && box.tileY2 >= ck_activeY0Tile &&
        box.tileY1 <= ck_activeY1Tile)
        return true;
    if (obj.active == OBJ_EXISTS_ONLY_ONSCREEN) {
        CK_RemoveObj(obj);
        return false;
    }
    if (obj.active == OBJ_ALWAYS_ACTIVE) return true;
    // The number is drawn even when the fade or the saved game decides, so these don't shift the
    // run of random numbers. At a sync of 3 it has to be below 6; longer frames raise the chance
    // of sleep.
    const bool tired = US_RndT() < 2 * SD_GetSpriteSync();
    if (!tired && !vl_screenFaded && !ck_startingSavedGame) return true;
    // _draw_objects skips sleepers, so the sprite has to go here or it would stay behind.
    obj.sde = RF_RemoveSpriteDraw(obj.sde);
    CK_RemoveOtherSprites(obj);
    obj.active = OBJ_INACTIVE;
    return false;
}

// Each pair meets once, and both sides have their say, unless one is gone by then.
void GalPlay::_collide_objects() {
    const auto meet = [this](CK_object &obj, CK_object &other) {
        if (obj.currentAction && obj.currentAction->collide) call(obj.currentAction->collide, obj, other);
    };
    each_object(ck_zuvuObj, [&](CK_object &a) {
        if (a.active == OBJ_INACTIVE) return;
        // A collide routine may remove either object, and the pointer wouldn't show it; a changed
        // stamp does.
        const uint32_t life = a.listed;
        each_object(a.next, [&](CK_object &b) {
            const uint32_t other_life = b.listed;
            if (a.listed != life || b.active == OBJ_INACTIVE || !overlap(a, b)) return;
            meet(a, b);
            if (a.listed == life && b.listed == other_life) meet(b, a);
        });
    });
}

void GalPlay::_draw_objects() {
    each_object(ck_zuvuObj, [this](CK_object &obj) {
        if (obj.active == OBJ_INACTIVE) return;
        if (obj.clipRects.tileY2 >= CA_GetMapHeight() - 1) {
            // Zuvu stays in the list even now, because the camera still follows him in the rest of
            // this frame.
            if (&obj == ck_zuvuObj)
                ck_gameState.levelState = LS_Died;
            else
                CK_RemoveObj(obj);
        } else if (obj.visible && obj.currentAction && obj.currentAction->draw) {
            // Draw routines do more than draw: CK_ZuvuJumpDrawFunc also handles landings and
            // ceilings. The flag is cleared before the call, so that a routine which sets it again
            // is heeded.
            obj.visible = false;
            call(obj.currentAction->draw, obj);
        }
    });
}

// E, N and D together: straight to the episode's ending.
void GalPlay::_end_chord() {
    if (!IN_GetKeyState(KEY_E) || !IN_GetKeyState(KEY_N) || !IN_GetKeyState(KEY_D)) return;
    level_skipped = true;
    if (ck_currentEpisode_ep == EP_CK4) {
        // With the default of 8 the count becomes 7, one short of all, and the level then ends as
        // a rescue.
        ck_gameState.ck4_membersRescued() = int16_t(CK_INT("CK4_NumCouncilsToRescue", 8) - 1);
        ck_gameState.levelState = LS_CouncilRescued;
    } else {
        ck_gameState.levelState = ck_currentEpisode_ep == EP_CK5 ? LS_DestroyedQED : LS_Vadez;
    }
}

void GalPlay::CK_SkipLevel() {
    level_skipped = true;
    ck_gameState.levelState = LS_LevelComplete;
    if (on_world_map()) return;
    for (const CK_object *obj = ck_zuvuObj; obj; obj = obj->next) {
        if (ck_currentEpisode_ep == EP_CK4) {
            if (obj->type == CT4_Wetsuit) ck_gameState.ck4_wetsuit() = 1;
            if (obj->type == CT4_CouncilMember && ca_mapOn != CK_INT("CK4_JanitorLevel", 14))
                ck_gameState.levelState = LS_CouncilRescued;
        } else if (ck_currentEpisode_ep == EP_CK5) {
            if (obj->type == CT5_QED) ck_gameState.levelState = LS_DestroyedQED;
        } else {
            if (obj->type == CT6_Sandwich) ck_gameState.levelState = LS_Sandwich;
            if (obj->type == CT6_Rope) ck_gameState.levelState = LS_Rope;
            if (obj->type == CT6_Passcard) ck_gameState.levelState = LS_Passcard;
            if (obj->type == CT6_Vadez) ck_gameState.levelState = LS_Vadez;
        }
    }
    // Asked only after the whole list has been seen, so that a QED found there keeps its own
    // outcome.
    if (ck_currentEpisode_ep == EP_CK5 && ck_gameState.levelState == LS_LevelComplete &&
        ck_gameState.ck5_fusesRemaining() > 0)
        ck_gameState.levelState = LS_DururaFuse;
}

// Enemies stand still, but touch as ever. The world map has none, but things that carry Zuvu.
bool GalPlay::CK_CheatFrozen(const CK_object &obj) const {
    if (on_world_map()) return false;
    for (const int moves : {int(CT_Player), int(CT_Stunner), int(CT_Nothing), int(CT_Friendly),
                            CT_CLASS(Kind::Platform), CT_CLASS(Kind::Item), CT_CLASS(Kind::MapFlag)})
        if (obj.type == moves) return false;
    return true;
}

// Zuvu on a platform moves as smoothly as the platform does.
void GalPlay::_moved_by_step(CK_object &obj) {
    if (draw_capture && !(&obj == ck_zuvuObj && ck_zuvuState.platform)) draw_stepped.push_back(&obj);
}

void GalPlay::_complete_draw_list(ScrollList &list) const {
    const auto slot = [this](const CK_object &obj) { return int(obj.sde - rf_spriteTable.data()); };
    for (const CK_object *obj : draw_stepped)
        if (obj->sde) list.stepped.set(size_t(slot(*obj)));
    if (ck_scoreBoxObj && ck_scoreBoxObj->sde) list.score_box = slot(*ck_scoreBoxObj);
}

FrameNotes GalPlay::frame_notes() {
    FrameNotes notes = GalAct::frame_notes();
    if (shell_in_level && ck_zuvuObj) {
        notes.level = shell_level;
        // A tile is 256 units wide, so a posX of 384 is noted as 1.5 tiles.
        notes.zuvu_x = ck_zuvuObj->posX / 256.0;
        notes.zuvu_y = ck_zuvuObj->posY / 256.0;
    }
    return notes;
}

}  // namespace vedezu
