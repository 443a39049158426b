// Zuvu on the ground: he stands, waits, sleeps, ducks, walks and throws.
//
// temp1: tics that he has waited, or the object over his head while he sleeps, as an address of DOS; temp2: how far his
// patience is; in the air 1 once he falls; temp4: the column of the pole that he holds.
#include <algorithm>

#include "games/dreams/actors/dreams_game.h"

namespace dreams {

// A jump from the ground thrusts for at most JUMPTIME tics at SPDJUMP units a tic, so with the
// button held he gains 16 * 40 = 640 units before DoGravity takes over. SPDRUNJUMP is the sideways
// speed of a jump out of a walk; a jump from standing has none.
static constexpr int JUMPTIME = 16, SPDJUMP = 40, SPDRUNJUMP = 16;

// Fills in the object that player already points to and stands him up. NewState comes last, once
// his class, place and directions are set.
void DreamsGame::SpawnZuvu(int tilex, int tiley, int dir) {
    objtype &ob = *player;
    ob.obclass = zuvuobj;
    ob.active = yes;
    ob.needtoclip = true;
    // He is placed one tile above tiley. The casts to 16 bits wrap, so a tiley of 0 would put him
    // near the bottom of the range and not at -1.
    ob.x = u16(tilex * TILEGLOBAL), ob.y = u16((tiley - 1) * TILEGLOBAL);
    // ydir 1 is down, as on a slide, and -1 is up, as on a climb. The standing row has a ymove of
    // 16, so a state on the ground needs ydir to be 1; the pole code puts it back when he jumps or
    // lets go.
    ob.xdir = int16_t(dir), ob.ydir = 1;
    NewState(ob, s_zuvustand);
}

// A press counts once, until the button is let go.
bool DreamsGame::_jump_pressed() { return c.button0 && !button0held && (button0held = true); }
// Asking takes the press: a call that returns true sets the latch, and the next call returns false
// while the button stays down. So ask only where the answer is acted on at once.
bool DreamsGame::_throw_pressed() { return c.button1 && !button1held && (button1held = true); }

// Starts a thrust that ZuvuAirThink then carries out. yspeed is given as a positive number and
// negated here, since y grows downwards: 40 becomes -40. The new state is one of the jump rows,
// whose think reads jumptime.
void DreamsGame::_jump(objtype &ob, int xspeed, int yspeed, int time, StateName state) {
    SD_PlaySound(JUMPSND);
    ob.xspeed = int16_t(xspeed), ob.yspeed = int16_t(-yspeed);
    jumptime = int16_t(time);
    ob.state = state;
}

// Control from a stand, in order of rank: walking beats jumping, jumping beats throwing, and up or
// down counts last. The pause, duck and walk thinks hand over to this one, so it must work from
// their states as well as from s_zuvustand.
void DreamsGame::ZuvuStandThink(objtype &ob) {
    if (c.xaxis) {
        ob.xdir = c.xaxis;
        ob.state = s_zuvuwalk1;
        // The first step is worked out by hand, because he changes to the walk in the middle of a
        // frame. With xdir -1 and 3 tics it is -1 * 24 * 3 = -72, and ZuvuWalkThink then adds the
        // slope to it.
        ob.xmove = s16(ob.xdir * S(s_zuvuwalk1).xmove * tics);
        return ZuvuWalkThink(ob);
    }
    if (_jump_pressed()) {
        // What was left of a move on the ground is dropped, so that the thrust alone moves him.
        ob.xmove = ob.ymove = 0;
        return _jump(ob, 0, SPDJUMP, JUMPTIME, s_zuvujumpup1);
    }
    if (_throw_pressed()) {
        // From the ground he throws up or level; holding down gives the level throw.
        ob.state = c.yaxis == motion_Up ? s_zuvuthrowup1 : s_zuvuthrow1;
        return;
    }
    // CheckGrabPole needs a yaxis that isn't 0, so the neutral case is dealt with first. When it
    // returns true it has already chosen the state, and nothing here may replace it.
    if (!c.yaxis)
        ob.state = s_zuvustand;
    else if (!CheckGrabPole(ob))
        ob.state = c.yaxis == motion_Up ? s_zuvulookup : s_zuvuduck;
}

// Tests whether the buttons are down, not whether they were newly pressed, so a button that is
// merely held also keeps him awake.
bool DreamsGame::_controls_touched() const { return c.dir != dir_None || c.button0 || c.button1; }

// Runs in every frame while he stands idle, looks about, waits or yawns. temp2 is the stage in
// PATIENCE and temp1 the tics since the last one, which go on counting while the little scenes
// play. After more than 200 tics he looks up, after more than 300 further ones he waits, and so
// on, until the sixth stage puts him to sleep after at least 2700 tics in all.
void DreamsGame::ZuvuPauseThink(objtype &ob) {
    static constexpr struct {
        int after;  // tics
        StateName state;
    } PATIENCE[] = {{200, s_zuvupauselook}, {300, s_zuvuwait1}, {700, s_zuvuyawn1},
                    {400, s_zuvupauselook}, {700, s_zuvuyawn1}, {400, s_zuvugosleep1}};
    constexpr int STAGES = std::size(PATIENCE);
    // Any touch starts his patience over and is handed to ZuvuStandThink in the same frame, so the
    // press that ends the pause also takes effect.
    if (_controls_touched()) {
        ob.temp1 = ob.temp2 = 0;
        ob.state = s_zuvustand;
        return ZuvuStandThink(ob);
    }
    // The low three bits of hitnorth are the slope, so they are masked off before the kind of
    // floor is compared. On a restless floor the count stands still and he gets no further towards
    // sleep.
    if ((ob.hitnorth & ~7) != RESTLESS_FLOOR) ob.temp1 = s16(ob.temp1 + tics);
    // The range test comes before the table is read. Once he goes to sleep temp2 is 6, one past
    // the last stage, and this line ends the matter.
    if (ob.temp2 < 0 || ob.temp2 >= STAGES || ob.temp1 <= PATIENCE[ob.temp2].after) return;
    ob.state = PATIENCE[ob.temp2].state;
    // After the last stage temp1 isn't cleared; ZuvuGoSleepThink soon puts the address of the
    // sleep sign there.
    if (++ob.temp2 < STAGES) ob.temp1 = 0;
}

// Runs once, at the end of s_zuvugosleep2, and sets up the sign over his head. Its three states
// follow each other in a ring without end, so it stays until ZuvuSleepThink removes it.
void DreamsGame::ZuvuGoSleepThink(objtype &ob) {
    objtype &zees = _beside(ob, 0, -4 * PIXGLOBAL);
    // As an inertobj it falls to the default case of ZuvuContact, so touching it does nothing.
    zees.obclass = inertobj;
    zees.xdir = 1, zees.ydir = -1;
    NewState(zees, s_zuvuzee1);
    // From here until he wakes temp1 is an address and no longer a count of tics.
    ob.temp1 = s16(_obj_to_dosptr(&zees));
}

void DreamsGame::ZuvuSleepThink(objtype &ob) {
    if (!_controls_touched()) return;
    // The address may be one that no longer leads to the sign. So the object must exist and be in
    // one of the three sign states before it is removed, or something else could vanish. The range
    // test relies on those states being neighbours in the list of names.
    objtype *const zees = _dosptr_to_obj(ob.temp1);
    if (zees && zees->state >= s_zuvuzee1 && zees->state <= s_zuvuzee3) RemoveObj(*zees);
    // This must follow the lookup above, and without it the address would be counted on as tics by
    // ZuvuPauseThink.
    ob.temp1 = ob.temp2 = 0;
    // Getting up lasts 15 tics and has no think, so the touch that woke him does nothing more;
    // controls that are still held count once he stands.
    ob.state = s_zuvugetup;
}

// Lasts as long as down is held. He can turn around while ducking but doesn't walk, and the jump
// button means dropping through the floor instead of jumping.
void DreamsGame::ZuvuDuckThink(objtype &ob) {
    if (c.yaxis != motion_Down) {
        ob.state = s_zuvustand;
        return ZuvuStandThink(ob);
    }
    if (c.xaxis) ob.xdir = c.xaxis;
    if (!_jump_pressed()) return;

    // He drops through a floor that has nothing but its top.
    const int column = (ob.tileleft + ob.tileright) / 2;
    // Both the row at his feet and the one below must be free of side walls and undersides in his
    // middle column. With tiles 5 and 6 under him the column is 11 / 2 = 5. A single such wall
    // keeps him where he is, though the press is used up.
    for (const int row : {int(ob.tilebottom), ob.tilebottom + 1})
        for (const TileTable wall : {EASTWALL, WESTWALL, SOUTHWALL})
            if (fore_tinf(wall, column, row)) return;
    // At least four pixels, however short the frame: 1 tic gives 4 pixels, 6 tics give 6.
    const int move = std::max<int>(tics, 4) * PIXGLOBAL;
    // The lower edge moves together with y, so the two still agree before his bounds are next
    // worked out. The ordinary moves are cleared, as this shift takes their place.
    ob.bottom = u16(ob.bottom + move), ob.y = u16(ob.y + move);
    ob.xmove = ob.ymove = ob.xspeed = ob.yspeed = 0;
    ob.state = s_zuvujumpup3;
    // Marks him as falling already. With 0 here ZuvuAirThink would go on to the state after
    // s_zuvujumpup3 as soon as yspeed is positive, and that is standing.
    ob.temp2 = 1;
    SD_PlaySound(PLUMMETSND);
}

void DreamsGame::ZuvuDropDownThink(objtype &ob) { ob.needtoclip = true; }

// Runs in every frame of the walk. The row's own 24 units a tic are the base, and this routine
// turns him, looks for a pole, a jump or a throw, and corrects the move for the slope.
void DreamsGame::ZuvuWalkThink(objtype &ob) {
    // Positive values push right. With entry 2 he covers 24 + 4 = 28 units a tic to the right, but
    // only 20 to the left. Eight entries match the three bits of the index, so it needs no range
    // test.
    static constexpr int slopespeed[] = {0, 0, 4, 4, 8, -4, -4, -8};  // units a tic, whichever way he goes
    // ZuvuStandThink and this routine call each other, but on opposite answers to the same test of
    // xaxis, so the calls can't go round in a circle.
    if (!c.xaxis) return ZuvuStandThink(ob);
    ob.xdir = c.xaxis;
    // A grip on a pole ends the think at once, because CheckGrabPole has set his state and the
    // move that brings him to the pole.
    if (c.yaxis && CheckGrabPole(ob)) return;
    if (_jump_pressed()) {
        ob.xmove = ob.ymove = 0;
        _jump(ob, ob.xdir * SPDRUNJUMP, SPDJUMP, JUMPTIME, s_zuvujump1);
    }
    if (_throw_pressed()) {
        ob.state = s_zuvuthrow1;
        return;
    }
    ob.xmove = s16(ob.xmove + tics * slopespeed[ob.hitnorth & 7]);
}

// The think of the 1-tic rows in the middle of each throw. It finds the starting point and
// direction from his state, calls ThrowPower, and in the air adds part of his own speed.
void DreamsGame::ZuvuThrow(objtype &ob) {
    struct Throw {
        int right, lower, dir;  // where it begins, from his corner
    };
    const bool right = ob.xdir > 0;
    // Measured from his left side, this puts the start 64 units left of his middle. If x is 1000
    // and midx 1200, it is 136, and the throw begins at 1136.
    const int middle = ob.midx - 64 - ob.x;
    const auto from = [&]() -> Throw {
        // The state must still be the throwing row when this runs. A new throwing row that uses
        // ZuvuThrow needs a case here, or the game ends in Quit.
        switch (ob.state) {
            case s_zuvuthrow3:
            case s_zuvuairthrow2: return {middle, 128, right ? dir_East : dir_West};
            case s_zuvupolethrow2: return right ? Throw{384, 0, dir_East} : Throw{-128, 0, dir_West};
            case s_zuvuthrowup2: return {64, -128, dir_North};
            case s_zuvupolethrowup2: return {128, -128, dir_North};
            case s_zuvupolethrowdown2: return {128, 128, dir_South};
            case s_zuvuairthrowup2: return {right ? 256 : 64, 0, dir_North};
            case s_zuvuairthrowdown2: return {right ? 48 : 192, 256, dir_South};
            default: Quit("ZuvuThrow: Bad state!");
        }
    }();
    objtype *const power = ThrowPower(ob.x + from.right, ob.y + from.lower, from.dir);
    const bool in_air = ob.state == s_zuvuairthrow2 || ob.state == s_zuvuairthrowup2 || ob.state == s_zuvuairthrowdown2;
    // ThrowPower can return null, and then there is nothing to speed up. Throws from the ground or
    // a pole keep the speed they were given.
    if (!power || !in_air) return;
    // Half of his speed is passed on, rounded towards 0: at 24 to the right the throw gains 12,
    // and at -5 it gains -2.
    power->xspeed = s16(power->xspeed + ob.xspeed / 2);
    power->yspeed = s16(power->yspeed + ob.yspeed / 2);
}

}  // namespace dreams
