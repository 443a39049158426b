// Not written yet.
#include "games/doruvidez/doru_acts.h"
#include "games/doruvidez/doru_demo.h"
#include "games/doruvidez/doru_main.h"
#include "games/doruvidez/doru_screens.h"
#include "games/doruvidez/doru_zuvu3.h"

// Gives five classes a play_state() that leaves its stream untouched and does nothing but call
// not_ported() with its own name, so no state passes through here.
void DoruMain::play_state(StateStream &) { not_ported("play_state"); }
void DoruScreens::play_state(StateStream &) { not_ported("play_state"); }
void DoruDemo::play_state(StateStream &) { not_ported("play_state"); }
void DoruActs::play_state(StateStream &) { not_ported("play_state"); }
void DoruZuvu3::play_state(StateStream &) { not_ported("play_state"); }
