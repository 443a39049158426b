// What Zuvu touches, and how he dies. dreams_zuvu.cpp explains his temp words.
#include <algorithm>

#include "games/dreams/actors/dreams_game.h"

namespace dreams {

static constexpr int WALKAIRSPEED = 8;  // over a ledge

// Starts his death, unless godmode is on; then callers go on as if nothing happened. The dying
// rows have no contact routine, so nothing he touches can kill him a second time.
void DreamsGame::KillZuvu() {
    if (godmode) return;
    SD_PlaySound(WAKEUPSND);
    // Without clipping, walls and floors no longer act on him while he dies.
    player->needtoclip = false;
    ChangeState(*player, s_zuvudie1);
}

// Reached when the time of s_zuvudie3 is up, 20 + 20 + 120 = 160 tics after the blow. Only now
// does the level learn of it.
void DreamsGame::ZuvuDieThink(objtype & /*ob*/) { playstate = died; }

// ---- Touching things

void DreamsGame::ZuvuContact(objtype &ob, objtype &hit) {
    // Some enemies are deadly only during part of their attack. Both ends of the range count, and
    // the states between them must be neighbours in the list of names.
    const auto kill_in = [&](StateName first, StateName last) {
        if (hit.state >= first && hit.state <= last) KillZuvu();
    };
    // Chosen by the class of the other object. Classes that aren't listed, inertobj among them, do
    // nothing, so changing an object's class is enough to make it harmless.
    switch (hit.obclass) {
        case bonusobj: return _take_bonus(hit);
        case doorobj:
            // Without a key the door holds him off like a wall.
            if (!gamestate.keys) {
                SD_PlaySound(NOWAYSND);
                ClipToSpriteSide(ob, hit);
            } else if (hit.state != s_doorraise) {
                // The key is spent in the same step that starts the door rising, and the test of
                // the state keeps a rising door from taking another one he still holds.
                SD_PlaySound(OPENDOORSND);
                --gamestate.keys;
                ChangeState(hit, s_doorraise);
            }
            return;
        // Touching the trooper outside this one state does nothing, and the same goes for the two
        // cases below.
        case taterobj: return kill_in(s_taterattack2, s_taterattack2);
        case broccoobj: return kill_in(s_broccosmash3, s_broccosmash4);
        case grapeobj: return kill_in(s_grapefall, s_grapefall);
        case cartobj: return ClipToSprite(ob, hit, true);
        case squashobj:
            // It kills only in its second jumping state; at other times it pushes him aside as the
            // carrot does.
            if (hit.state == s_squasherjump2) return KillZuvu();
            return _be_pushed(ob, hit);
        case carrotobj: return _be_pushed(ob, hit);
        // These kill in whatever state they are.
        case tomatobj:
        case celeryobj:
        case asparobj:
        case turnipobj:
        case cauliobj:
        case brusselobj:
        case mushroomobj:
        case apelobj:
        case peabrainobj:
        case dadivoobj:
        case shotobj: return KillZuvu();
        default: return;
    }
}

// Aside, and off a pole.
void DreamsGame::_be_pushed(objtype &ob, objtype &by) {
    ClipToSpriteSide(ob, by);
    // Clipping is on everywhere but on a pole, so on the ground or in the air the push aside is
    // all.
    if (ob.needtoclip) return;
    SD_PlaySound(PLUMMETSND);
    // It must be on again before he falls, or he would go through the floors below the pole.
    ob.needtoclip = true;
    ob.xspeed = ob.yspeed = 0;
    _fall(ob);
}

// Puts him in the falling state from outside ZuvuAirThink. The mark in temp2 keeps that think from
// going on to s_zuvustand, and the cleared jumptime keeps it from thrusting. His speed is left to
// the caller.
void DreamsGame::_fall(objtype &ob) {
    ChangeState(ob, s_zuvujump3);
    ob.temp2 = 1;
    jumptime = 0;
}

// What it was rises as a sign. Thrown flower power and bombs can be taken back like items.
void DreamsGame::_take_bonus(objtype &bonus) {
    // Kinds 0 to 5 are plain points and index bonuspoints, so the named ones start at 6 and KINDS
    // is 12. The order matters: the sounds are chosen by ranges of it and the shapes by adding it
    // to BONUS100SPR.
    enum { EXTRA_ZUVU = 6, SUPER_BONUS, FLOWER_POWER, FLOWER_POWER_UP, BOMB, KEY, KINDS };
    static constexpr int bonuspoints[] = {100, 200, 500, 1000, 2000, 5000};
    const int kind = bonus.temp1;
    // Done before anything else, so that the item can't be taken again in a later frame, even if
    // its kind is unknown and the next line gives up.
    bonus.obclass = inertobj;
    if (kind < 0 || kind >= KINDS) return;
    // Each test relies on the ones before it: 0 to 5 are points, 6 and 7 lives, 8 and 9 flower
    // power, 10 a bomb and 11 a key.
    SD_PlaySound(kind < EXTRA_ZUVU     ? GETPOINTSSND
                 : kind < FLOWER_POWER ? EXTRAZUVUSND
                 : kind < BOMB         ? GETPOWERSND
                 : kind < KEY          ? GETBOMBSND
                                       : GETKEYSND);
    // Kind 3, for example, shows the fourth shape from BONUS100SPR on. It is set here because the
    // row of s_bonusrise names no shape of its own.
    bonus.shapenum = uint16_t(BONUS100SPR + kind);
    switch (kind) {
        case EXTRA_ZUVU: ++gamestate.lives; break;
        case SUPER_BONUS:
            gamestate.lives += 3;
            gamestate.flowerpowers += 8;
            GivePoints(10000);
            break;
        case FLOWER_POWER: ++gamestate.flowerpowers; break;
        case FLOWER_POWER_UP: gamestate.flowerpowers += 5; break;
        // Bombs are counted twice, once for what he carries and once for this level.
        case BOMB: ++gamestate.dadivobombs, ++gamestate.bombsthislevel; break;
        case KEY: ++gamestate.keys; break;
        // Only 0 to 5 can get here, as the larger kinds have cases and the rest was turned away
        // above; kind 3 gives 1000.
        default: GivePoints(bonuspoints[kind]);
    }
    // The sign rises for 40 tics, and no state follows.
    ChangeState(bonus, s_bonusrise);
}

// ---- Touching walls and floors

void DreamsGame::ZuvuSimpleReact(objtype &ob) { _draw(ob, ZUVUPRIORITY); }

// The low three bits are the slope, so a deadly floor has a value from 8 to 15, whatever way it
// leans: 10 is deadly, 16 isn't.
static bool deadly(const objtype &ob) { return (ob.hitnorth & ~7) == 8; }

// He keeps the speed that he came down with last.
void DreamsGame::ZuvuStandReact(objtype &ob) {
    // Nothing under his feet means that the floor ended or moved away. He leaves it at 8 units a
    // tic in the direction he faces.
    if (!ob.hitnorth) {
        SD_PlaySound(PLUMMETSND);
        ob.xspeed = int16_t(ob.xdir * WALKAIRSPEED);
        _fall(ob);
    } else if (deadly(ob)) {
        KillZuvu();
    }
    _draw(ob, ZUVUPRIORITY);
}

void DreamsGame::ZuvuWalkReact(objtype &ob) {
    constexpr int WALKED_AGAINST = 2;  // such a wall doesn't end his walk
    if (!ob.hitnorth) {
        // Unlike a fall from a stand, one from a walk begins with no downward speed.
        ob.xspeed = int16_t(ob.xdir * WALKAIRSPEED), ob.yspeed = 0;
        _fall(ob);
    } else if (deadly(ob)) {
        KillZuvu();
        // Returning here skips the wall test below, which would put him back to standing and undo
        // his death.
        return _draw(ob, ZUVUPRIORITY);
    }
    // With hiteast 1 and hitwest 0 he stops and stands; if either side is 2 he keeps walking
    // against it.
    if ((ob.hiteast || ob.hitwest) && ob.hiteast != WALKED_AGAINST && ob.hitwest != WALKED_AGAINST) {
        ob.ticcount = 0;
        ob.state = s_zuvustand;
        _wear(ob);
    }
    _draw(ob, ZUVUPRIORITY);
}

void DreamsGame::ZuvuAirReact(objtype &ob) {
    // Puts him two pixels left of the left edge of his middle tile with no sideways speed, so that
    // he goes straight up or down through the floor and its neighbours don't catch him.
    const auto line_up = [&] {
        ob.xspeed = 0;
        ob.x = u16(ob.tilemidx * TILEGLOBAL - 2 * PIXGLOBAL);
    };
    if (ob.hiteast || ob.hitwest) ob.xspeed = 0;
    // This comes before the tests of hitsouth, so once part of him is within such a floor its
    // underside no longer counts as a ceiling.
    if (_inside_passable(ob)) {
        line_up();
    } else if (ob.hitsouth == PASSABLE) {
        // He is lifted two pixels into the floor from below instead of being stopped. y and the
        // top edge move together so that they still agree.
        ob.y = u16(ob.y - 2 * PIXGLOBAL), ob.top = u16(ob.top - 2 * PIXGLOBAL);
        line_up();
    } else if (ob.hitsouth) {
        SD_PlaySound(HITHEADSND);
        // Under a flat ceiling he stops dead. Under any other he gains 16 downwards but never
        // keeps an upward speed: -40 gives 0, and 10 gives 26.
        ob.yspeed = ob.hitsouth > 1 ? std::max<int16_t>(0, s16(ob.yspeed + 16)) : int16_t(0);
        // Otherwise the rest of the thrust would press him against the ceiling.
        jumptime = 0;
    }
    // As he jumps off an object, it can still touch his feet for a while. Without this exception
    // he would land on it again at once; a real floor ends the jump even then.
    const bool jumps_off_an_object = ob.hitnorth == ON_AN_OBJECT && jumptime;
    if (ob.hitnorth && !jumps_off_an_object) {
        // In the air temp2 was the mark of falling. Both words must be 0 before ZuvuPauseThink
        // reads them as tics and stage, or he would start part of the way to sleep. A deadly floor
        // is left to ZuvuStandReact, which tests it once he stands.
        ob.temp1 = ob.temp2 = 0;
        ChangeState(ob, s_zuvustand);
        SD_PlaySound(LANDSND);
    }
    _draw(ob, ZUVUPRIORITY);
}

// Looks at every tile that his box covers, edges included, and one that can be passed from below
// is enough.
bool DreamsGame::_inside_passable(const objtype &ob) const {
    for (int y = ob.tiletop; y <= ob.tilebottom; ++y)
        for (int x = ob.tileleft; x <= ob.tileright; ++x)
            if (fore_tinf(SOUTHWALL, x, y) == PASSABLE) return true;
    return false;
}

}  // namespace dreams
