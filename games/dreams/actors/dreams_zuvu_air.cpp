// Zuvu off the ground: he jumps, falls, and climbs poles. dreams_zuvu.cpp explains his temp words.
#include <algorithm>

#include "games/dreams/actors/dreams_game.h"

namespace dreams {

// A jump off a pole is much weaker than one from the ground: at most 10 * 20 = 200 units of thrust
// against 640. MAXXSPEED caps steering in the air at 24 units a tic, the pace of the walk on level
// ground.
static constexpr int POLEJUMPTIME = 10, SPDPOLEJUMP = 20, SPDPOLESIDEJUMP = 8, MAXXSPEED = 24;
static constexpr uint32_t MINPOLEJUMPTICS = 19;  // from a jump off a pole to his next grip

// A thrust that ends after he began to throw or to drop takes him to the state after the fall: he stands in mid-air, and
// the next frame lets him fall.
void DreamsGame::ZuvuAirThink(objtype &ob) {
    // The jump rows are of the think kind, so time never moves them on and this must. The end of
    // the thrust leads from s_zuvujump1 to s_zuvujump2, the start of the fall to s_zuvujump3, and
    // one step more would be s_zuvustand.
    const auto next_state = [&] { ob.state = S(ob.state).nextstate; };
    if (jumptime) {
        // Only the tics of thrust that are left count. With 3 left, 5 tics in the frame and a
        // speed of -40, he rises 120 units and not 200.
        ob.ymove = s16(ob.yspeed * std::min<int>(jumptime, tics));
        if (jumptime < tics)
            jumptime = 0;
        else if (!jumpcheat)
            jumptime = int16_t(jumptime - tics);
        // Letting go ends the thrust, but after the move of this frame has been set, so even the
        // shortest tap lifts him a little. Under jumpcheat the time isn't used up, and this is how
        // such a rise normally ends.
        if (!c.button0) jumptime = 0;
        if (!jumptime) {
            // Clears the mark of falling, so that the branch below can set it when gravity has
            // turned his speed around. yspeed itself is left alone, and he goes on rising until
            // then.
            ob.temp2 = 0;
            next_state();
        }
    } else {
        DoGravity(ob);
        // temp2 lets this happen once per fall. Without it the next frame would step from the
        // falling state to standing in mid-air.
        if (ob.yspeed > 0 && !ob.temp2) {
            next_state();
            ob.temp2 = 1;
        }
    }

    if (c.xaxis) {
        ob.xdir = c.xaxis;
        // He steers by 2 units at a time up to MAXXSPEED either way; with no direction held
        // FrictionX acts instead.
        AccelerateX(ob, 2 * c.xaxis, MAXXSPEED);
    } else {
        FrictionX(ob);
    }
    if (_throw_pressed()) {
        static constexpr StateName THROWS[] = {s_zuvuairthrowup1, s_zuvuairthrow1, s_zuvuairthrowdown1};
        // yaxis is -1, 0 or 1, so adding 1 picks the upward, level or downward throw.
        ob.state = THROWS[c.yaxis + 1];
        return;
    }
    // While he passes up through such a floor he must not drift sideways. It has to come after the
    // steering above, which would otherwise give the speed back; ZuvuAirReact lines him up with
    // the tile for the same reason.
    if (ob.hitsouth == PASSABLE) ob.xmove = ob.xspeed = 0;
    // In the air only up takes hold of a pole, so he can fall past one while holding down.
    if (c.yaxis == motion_Up) CheckGrabPole(ob);
}

// Tries to take hold of a pole in the direction of yaxis, which callers make sure isn't 0. On
// success it sets the state, the move and the column and returns true, and the caller must leave
// the state alone; on failure nothing about him has changed.
bool DreamsGame::CheckGrabPole(objtype &ob) {
    // If he left a pole at 1000, a try at 1018 fails and one at 1019 goes on to look for the pole.
    // Without this gap, holding up during a jump off a pole would put him straight back on it.
    const uint32_t now = SD_GetTimeCount();
    if (now < leavepoletime)  // the clock was set back
        leavepoletime = 0;
    else if (now - leavepoletime < MINPOLEJUMPTICS)
        return false;

    // Upwards the tile six pixels below the top of his box counts, downwards the one at his feet.
    // So he can reach a pole above him as well as one that goes down through the floor he stands
    // on.
    const int row = c.yaxis == motion_Up ? u16(ob.top + 6 * PIXGLOBAL) >> G_T_SHIFT : ob.tilebottom;
    const int column = u16(ob.left + u16(ob.right - ob.left) / 2) >> G_T_SHIFT;
    if (!_pole_at(column, row)) return false;
    // The move brings his x to eight pixels left of the pole's column, wherever he stood before,
    // and the next line adds two pixels up or down.
    ob.xmove = s16(column * TILEGLOBAL - 8 * PIXGLOBAL - ob.x);
    ob.ymove = int16_t(c.yaxis * 2 * PIXGLOBAL);
    // The climbing and sliding thinks look for the pole in this column, so they don't have to work
    // it out from his box again.
    ob.temp4 = int16_t(column);
    // Walls and floors don't stop him on a pole. Every way off it back into the air must turn this
    // on again, and _be_pushed takes the cleared flag as the sign that he hangs on one.
    ob.needtoclip = false;
    ob.state = s_zuvupole;
    return true;
}

// What he can do anywhere on a pole: turn, jump off or throw. It comes last in the pole thinks, so
// a jump or throw replaces the state that they chose.
void DreamsGame::PoleActions(objtype &ob) {
    if (c.xaxis) ob.xdir = c.xaxis;
    if (_jump_pressed()) {
        // The sideways speed comes from the direction held now, not from the way he faces: with
        // none he jumps straight up, otherwise at 8 units a tic.
        _jump(ob, c.xaxis * SPDPOLESIDEJUMP, SPDPOLEJUMP, POLEJUMPTIME, s_zuvujump1);
        ob.needtoclip = true;
        ob.ydir = 1;
        // Starts the waiting time that CheckGrabPole tests.
        leavepoletime = SD_GetTimeCount();
        return;
    }
    if (_throw_pressed()) {
        static constexpr StateName THROWS[] = {s_zuvupolethrowup1, s_zuvupolethrow1, s_zuvupolethrowdown1};
        ob.state = THROWS[c.yaxis + 1];
    }
}

// Runs in every frame while he hangs still. Up and down start a climb or a slide, a direction to
// the side over a floor steps off, and anything else is left to PoleActions.
void DreamsGame::ZuvuPoleThink(objtype &ob) {
    if (c.yaxis == motion_Up) {
        ob.state = s_zuvuclimb1;
        ob.ydir = -1;
        return;
    }
    if (c.yaxis == motion_Down) {
        ob.state = s_zuvuslide1;
        ob.ydir = 1;
        // The slide is checked at once, so that he doesn't begin one where the pole has already
        // ended.
        return ZuvuDropThink(ob);
    }
    if (!c.xaxis || !fore_tinf(NORTHWALL, ob.tilemidx, ob.tilebottom + 1)) return PoleActions(ob);
    ob.xspeed = ob.yspeed = 0;  // over a floor he lets go
    ob.needtoclip = true;
    // He may have caught the pole during a thrust, and what was left of it would lift him again as
    // soon as ZuvuAirThink runs.
    jumptime = 0;
    ob.state = s_zuvujump3;
    ob.ydir = 1;
    SD_PlaySound(PLUMMETSND);
}

// Runs in every frame of the climb and looks at the tile at his top. Where the pole ends he stops
// and hangs there.
void DreamsGame::ZuvuClimbThink(objtype &ob) {
    if (!_pole_at(ob.temp4, ob.tiletop)) {
        // The climbing rows slide in every tic, so the move already made for this frame must be
        // dropped, or he would rise past the end.
        ob.ymove = 0;
        ob.state = s_zuvupole;
        return;
    }
    if (!c.yaxis) {
        ob.state = s_zuvupole;
        ob.ydir = 0;
    } else if (c.yaxis == motion_Down) {
        ob.state = s_zuvuslide1;
        ob.ydir = 1;
        ZuvuDropThink(ob);
    }
    // If he has just turned to slide and is still on the pole, ZuvuDropThink has been through
    // PoleActions already. A press can't count twice, since the first call took it.
    PoleActions(ob);
}

// The slide rows run this once at the end of their 8 tics, not in every frame as the climb does,
// so a change of direction waits for that. The hanging and climbing thinks also call it directly
// when he starts down.
void DreamsGame::ZuvuDropThink(objtype &ob) {
    if (!_pole_at(ob.temp4, ob.tilebottom)) {  // he falls off its end
        SD_PlaySound(PLUMMETSND);
        ob.state = s_zuvujump3;
        // A leftover thrust would lift him, and without the mark of falling in temp2 ZuvuAirThink
        // would go from s_zuvujump3 to standing.
        jumptime = 0;
        ob.temp2 = 1;
        // He drops from rest, but a direction held as he leaves the pole carries him 8 units a tic
        // that way.
        ob.xspeed = int16_t(c.xaxis * SPDPOLESIDEJUMP), ob.yspeed = 0;
        ob.needtoclip = true;
        --ob.tilebottom;
        return;
    }
    if (c.yaxis == motion_Up) {
        ob.state = s_zuvuclimb1;
        ob.ydir = -1;
    } else if (!c.yaxis) {
        ob.state = s_zuvupole;
        ob.ydir = 0;
    }
    PoleActions(ob);
}

}  // namespace dreams
