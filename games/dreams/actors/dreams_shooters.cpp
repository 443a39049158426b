// Frenchy, melon, pea pod and pea brain: they throw and spit.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

static constexpr int FRYXSPEED = 40, FRYYSPEED = -20, SPITXSPEED = 48, SPITYSPEED = -20;
static constexpr int PEAXSPEED = 48, PEAYSPEED = -20, MAXPEASPIT = 4;

// ---- Frenchy: keeps its distance, and throws fries

void DreamsGame::SpawnFrenchy(int tilex, int tiley) {
    _spawn(frenchyobj, s_frenchywalk1, tilex, tiley, -TILEGLOBAL, 1, 1);
}

// To the left it throws at any distance, to the right no further than eight tiles.
void DreamsGame::FrenchyThink(objtype &ob) {
    constexpr int NEAR = 4 * TILEGLOBAL, FAR = 8 * TILEGLOBAL;
    if (_far_from_zuvus_height(ob)) {
        if (US_RndT() < 8) ob.xdir = int16_t(-ob.xdir);
        return;
    }
    const int to_zuvu = s16(player->x - ob.x);
    if (to_zuvu >= -NEAR && to_zuvu < NEAR) {
        ob.xdir = to_zuvu < 0 ? 1 : -1;
        ob.state = s_frenchyrun1;
        ob.nothink = 8;  // as many steps of its run
        return;
    }
    ob.xdir = to_zuvu < 0 ? -1 : 1;
    if (to_zuvu < FAR) ob.state = s_frenchythrow1;
}

void DreamsGame::FrenchyRunThink(objtype &ob) { ob.state = s_frenchywalk1; }

void DreamsGame::FrenchyThrow(objtype &ob) {
    const int xspeed = ob.xdir * FRYXSPEED - (US_RndT() >> 4);
    _spit(ob, ob.xdir > 0 ? 384 : 0, 128, xspeed, FRYYSPEED, shotobj, s_fry1);
    ob.nothink = 2;
}

// ---- Melon: spits seeds from its place. temp1: to the left, to the right or down

void DreamsGame::SpawnMelon(int tilex, int tiley, int dir) {
    constexpr int DOWN = 2;
    objtype &ob = _spawn(melonobj, dir == DOWN ? s_melondown : s_melonside, tilex, tiley, 0, dir == 0 ? -1 : 1, 0);
    ob.temp1 = int16_t(dir);
    ob.ticcount = int16_t(US_RndT() >> 1);  // so that they don't spit all at once
}

void DreamsGame::MelonSpitThink(objtype &ob) {
    switch (ob.temp1) {
        case 0: return _spit(ob, 384, 128, -SPITXSPEED - (US_RndT() >> 4), SPITYSPEED, shotobj, s_melonseed1);
        case 1: return _spit(ob, 0, 128, SPITXSPEED + (US_RndT() >> 4), SPITYSPEED, shotobj, s_melonseed1);
        default: return _spit(ob, 128, 384, 0, -SPITYSPEED, shotobj, s_melonseedd1);
    }
}

// ---- Pea pod: spits pea brains. temp1: how many so far

void DreamsGame::SpawnPeaPod(int tilex, int tiley) {
    _spawn(peapodobj, s_peapodwalk1, tilex, tiley, -TILEGLOBAL, 1, 1);
}

void DreamsGame::PeaPodThink(objtype &ob) {
    const int to_zuvu = player->x - ob.x;
    if (_far_from_zuvus_height(ob) || to_zuvu * ob.xdir < 0) return;
    if (US_RndT() >= 8 || ob.temp1 >= MAXPEASPIT) return;
    ++ob.temp1;
    ob.state = s_peapodspit1;
    ob.xmove = 0;
}

void DreamsGame::SpitPeaBrain(objtype &ob) {
    const int xspeed = ob.xdir * PEAXSPEED - (US_RndT() >> 4);
    _spit(ob, ob.xdir > 0 ? 128 : 0, 128, xspeed, PEAYSPEED, peabrainobj, s_peabrainfly);
}

// ---- Pea brain: walks. One that stands on the map has no direction, and walks on the spot

void DreamsGame::SpawnPeaBrain(int tilex, int tiley) { _spawn(peabrainobj, s_peabrainwalk1, tilex, tiley, 0, 0, 0); }

void DreamsGame::PeaBrainThink(objtype & /*ob*/) {}
void DreamsGame::PeaFlyReact(objtype &ob) { _land_react(ob, s_peabrainwalk1); }

}  // namespace dreams
