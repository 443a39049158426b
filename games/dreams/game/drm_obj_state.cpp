// An object's frame: it goes through its states, which ask for moves, and is then moved once.
//
// What a state's kind means stands in actors/drm_states.cpp.
#include "games/dreams/game/drm_obj.h"

namespace dreams {

void DrmObj::_wear(objtype &ob) {
    const statetype &state = S(ob.state);
    if (!state.rightshapenum) return;
    const int shape = ob.xdir > 0 ? state.rightshapenum : state.leftshapenum;
    ob.shapenum = uint16_t(shape == -1 ? 0 : shape);
}

int DrmObj::DoActor(objtype &ob, int numtics) {
    const StateName before = ob.state;
    const statetype &state = S(before);
    const auto let_think = [&] {
        if (!state.thinkptr) return;
        if (ob.nothink)
            --ob.nothink;
        else
            (this->*state.thinkptr)(ob);
    };
    const auto move = [&](int times) {
        ob.xmove = s16(ob.xmove + times * state.xmove * ob.xdir);
        ob.ymove = s16(ob.ymove + times * state.ymove * ob.ydir);
    };
    if (state.progress == think) {
        let_think();
        return 0;
    }
    const bool slides = state.progress == slide || state.progress == slidethink;

    const int newtics = s16(ob.ticcount + numtics);
    if (newtics < state.tictime || !state.tictime) {
        ob.ticcount = int16_t(newtics);
        if (slides) move(numtics);
        if (state.progress == stepthink || state.progress == slidethink) let_think();
        return 0;
    }
    if (before == no_state) return 0;

    if (slides) {
        move(state.tictime - ob.ticcount);
    } else {
        move(1);
        ob.stepped |= (state.xmove && ob.xdir) || (state.ymove && ob.ydir);
    }
    ob.ticcount = 0;
    let_think();
    if (!ob.listed) return 0;  // it removed itself
    if (ob.state == before) {
        ob.state = state.nextstate;
    } else if (ob.state == no_state) {
        return 0;
    }
    return newtics - state.tictime;
}

void DrmObj::StateMachine(objtype &ob) {
    ob.xmove = ob.ymove = 0;
    ob.stepped = false;
    const uint16_t oldshape = ob.shapenum;
    StateName state = ob.state;
    const auto run_for = [&](int numtics) {
        const int excess = DoActor(ob, numtics);
        if (ob.state != state) ob.ticcount = 0;
        state = ob.state;
        return excess;
    };
    int excess = run_for(tics);
    while (excess) {
        // A state that isn't skippable shows for a frame at least. An endless one, tictime 0, begins a tic early.
        const statetype &now = S(state);
        excess = run_for(now.skippable || excess < now.tictime ? excess : now.tictime - 1);
    }
    if (!ob.listed) return;
    if (state == no_state) return RemoveObj(ob);

    _wear(ob);
    if (!ob.xmove && !ob.ymove && ob.shapenum == oldshape) return;
    const Meanwhile ghost(ob.needtoclip, ob.needtoclip && !(&ob == player && cheat_noClip));
    ClipToWalls(ob);
}

// First it is moved and seated in its new sprite's box, then it meets the walls. Each clip makes the object's move, so one
// that clips is moved twice; levels are built with it.
void DrmObj::NewState(objtype &ob, StateName state) {
    ob.state = state;
    _wear(ob);
    {
        const Meanwhile seated(ob.needtoclip, false);
        ClipToWalls(ob);
    }
    if (ob.needtoclip) ClipToWalls(ob);
}

void DrmObj::ChangeState(objtype &ob, StateName state) {
    ob.state = state;
    ob.ticcount = 0;
    _wear(ob);
    ob.xmove = ob.ymove = 0;
    ob.needtoreact = true;
    ClipToWalls(ob);
}

}  // namespace dreams
