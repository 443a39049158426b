// Where states and objects lay in the DOS program: its saved games and some `temp` words hold such addresses.
#include <algorithm>

#include "games/dreams/game/drm_obj.h"
#include "games/engine/motion.h"

namespace dreams {

static constexpr int STATE_BYTES = 30, OBJECT_BYTES = 76;

// Other data lies between some families of states.
int DrmObj::compatdospointer(StateName state) const {
    if (state == no_state) return 0;
    const int first = current_gamever_int == 100 ? 3268 : 3528;
    const int between = state < s_zuvuzee1 ? 0 : state < s_door ? 24 : state < s_broccowalk1 ? 182 : 206;
    return first + state * STATE_BYTES + between;
}

StateName DrmObj::VodIzir_GetObjStatePtrFromDOSPointer(int address) const {
    for (int state = 0; state < NUMSTATES; ++state)
        if (compatdospointer(StateName(state)) == address) return StateName(state);
    return no_state;
}

static int first_object(int version) { return version == 100 ? 28996 : 28794; }

int DrmObj::_obj_to_dosptr(const objtype *ob) const {
    if (!ob) return 0;
    const int index = ob == &dummyobj ? -1 : int(ob - &objarray[0]);
    return u16(first_object(current_gamever_int) + index * OBJECT_BYTES);
}

objtype *DrmObj::_dosptr_to_obj(int address) {
    if (!u16(address)) return nullptr;
    const size_t index = u16(address - first_object(current_gamever_int)) / OBJECT_BYTES;
    return index < objarray.size() ? &objarray[index] : &dummyobj;
}

// By floor and incoming angle, in sixteenths of a circle. Floors of other kinds read on into the states behind the table, as
// ever: 15 words each, of which only numbers below 16 are an angle.
int DrmObj::_bounceangle(int wall, int angle) const {
    constexpr int WORDS = 15, STATES_READ = 23, NO_ANGLE = 65535;
    wall = u16(wall);  // a changed saved game may have any
    if (wall < 8) return BOUNCES[wall][angle];
    const int word = (wall - 8) * 8 + angle;
    if (word / WORDS >= STATES_READ) return NO_ANGLE;
    const statetype &state = states[size_t(word / WORDS)];
    const int think = state.thinkptr ? NO_ANGLE : 0, contact = state.contactptr ? NO_ANGLE : 0;
    const int react = state.reactptr ? NO_ANGLE : 0;
    const int words[WORDS] = {state.leftshapenum,
                              state.rightshapenum,
                              state.progress,
                              state.skippable,
                              state.pushtofloor,
                              state.tictime,
                              state.xmove,
                              state.ymove,
                              think,
                              think,
                              contact,
                              contact,
                              react,
                              react,
                              compatdospointer(state.nextstate)};
    return u16(words[word % WORDS]);
}

}  // namespace dreams
