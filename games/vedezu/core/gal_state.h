// What the Zuvu 4-6 engine's state is made of.
//
// State stands in parts, and each part is a base of the class that works with it: so every routine uses its members by
// bare name, and whoever looks for a member finds it with its neighbours. A part's state() lists what decides how play
// goes on, for the hash that tells whether two runs are alike; parts without one don't decide it. Saved games have the
// DOS games' own format (flow/gal_game_saves.cpp).
#pragma once

#include "base/meanwhile.h"
#include "games/engine/state_stream.h"

namespace vedezu {

using GalStream = StateStream;

}  // namespace vedezu
