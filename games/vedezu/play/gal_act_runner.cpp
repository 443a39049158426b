// The runner: each frame takes an object through its actions, and then moves it.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// An object without an action goes by the words that the DOS program found at address 0. It comes to no end by time, and
// does nothing; the runner then removes it.
static const CK_action ck_partialNullAction{.name = "",
                                            .type = 28482,
                                            .protectAnimation = true,
                                            .stickToGround = true,
                                            .timer = 8292,
                                            .velX = 11075,
                                            .velY = 8235};

static const CK_action &action_of(const CK_object &obj) {
    return obj.currentAction ? *obj.currentAction : ck_partialNullAction;
}

void GalAct::_move_by(CK_object &obj, const CK_action &action, int times) {
    ck_nextX = s16(ck_nextX + action.velX * times * obj.xDirection);
    ck_nextY = s16(ck_nextY + action.velY * times * obj.yDirection);
}

void GalAct::_think(CK_object &obj, const CK_action &action) {
    if (!action.think) return;
    if (obj.timeUntillThink) {
        --obj.timeUntillThink;
    } else {
        call(action.think, obj);
    }
}

int GalAct::CK_ActionThink(CK_object &obj, int tics) {
    const CK_action *const before = obj.currentAction;
    const CK_action &action = action_of(obj);
    const uint32_t life = obj.listed;
    if (action.type == AT_Frame) {
        _think(obj, action);
        return 0;
    }
    const bool scaled = action.type == AT_ScaledOnce || action.type == AT_ScaledFrame;
    const bool thinks_always = action.type == AT_UnscaledFrame || action.type == AT_ScaledFrame;

    const int time = s16(tics + obj.actionTimer);
    if (action.timer == 0 || action.timer > time) {
        obj.actionTimer = int16_t(time);
        if (scaled) _move_by(obj, action, tics);
        if (thinks_always) _think(obj, action);
        return 0;
    }

    const int left_over = time - action.timer;
    if (scaled) {
        _move_by(obj, action, s16(action.timer - obj.actionTimer));
    } else {
        _move_by(obj, action, 1);
        if ((action.velX && obj.xDirection) || (action.velY && obj.yDirection)) _moved_by_step(obj);
    }
    obj.actionTimer = 0;
    _think(obj, action);
    if (obj.listed != life) return 0;
    if (obj.currentAction == before) {
        obj.currentAction = action.next;
        return left_over;
    }
    return obj.currentAction ? left_over : 0;
}

void GalAct::CK_RunAction(CK_object &obj) {
    const uint32_t life = obj.listed;  // a think may remove the object, and a new one may take its record
    const uint16_t old_chunk = obj.gfxChunk;
    obj.deltaPosX = obj.deltaPosY = ck_nextX = ck_nextY = 0;

    const CK_action *current = obj.currentAction;
    const auto run_for = [&](int tics) {
        const int left_over = CK_ActionThink(obj, tics);
        if (obj.listed == life && obj.currentAction != current) {
            obj.actionTimer = 0;
            current = obj.currentAction;
        }
        return left_over;
    };
    int tics = run_for(SD_GetSpriteSync());
    while (tics != 0) {
        // An action that isn't protected shows for a frame at least. An endless one, timer 0, begins a tic early.
        const CK_action &action = action_of(obj);
        tics = run_for(action.protectAnimation || action.timer > tics ? tics : action.timer - 1);
    }
    if (obj.listed != life) return;
    if (!current) return CK_RemoveObj(obj);

    if (current->chunkRight) _wear(obj, obj.xDirection > 0 ? current->chunkRight : current->chunkLeft);
    if (obj.gfxChunk == old_chunk && !ck_nextX && !ck_nextY && obj.topTI != ON_AN_OBJECT) return;
    obj.clipped == CLIP_simple ? CK_PhysFullClipToWalls(obj) : CK_PhysUpdateNormalObj(obj);
}

}  // namespace vedezu
