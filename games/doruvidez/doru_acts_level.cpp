// One level from its loading to its end, frame by frame.
#include <algorithm>

#include "games/doruvidez/doru_acts.h"

namespace doru {

int DoruActs::LevelLoop(int currentlevel) {
    _start_level(currentlevel);
    bool boss_scene = episode == 3 && currentlevel == NUMLEVELS && !_quickloaded;
    do {
        RF_Clear();
        ctrl = ControlPlayer(1);
        cost(costs.levelframe);
        _think_pass();
        ScrollScreen();
        _contact_pass();
        ox = GLOBAL_TO_TILE(originx);
        oy = GLOBAL_TO_TILE(originy);
        _draw_pass();
        _halo();
        PlayerCheckTiles();
        for (int slot = 0; slot < pobjcount; ++slot)
            if (pobjlist[slot].type != POBJ_NOTHING) call(pobjlist[slot].think, pobjlist[slot]);
        RF_Refresh();
        ctrl2 = ctrl;
        if (boss_scene) _boss_intro();
        boss_scene = false;

        HandleUserKeys();
        if (DoFkeys()) lasttimecount = timecount;  // time spent in a menu isn't play time
        if (_quick_restore && _quick.level == currentlevel) {
            _quick_apply();
            RF_ForceRefresh();
        }
        if (cheat_slowMotion) {
            controls_read_vbl = vm->vbl_count + 7;  // it is play all the while, no menu
            for (const uint32_t from = timecount; timecount - from < 14;) poll();
            lasttimecount = timecount;
        }
        if (resetgame) return ex_nothing;
    } while (LevelDone == ex_nothing && objlist[0].obclass != nothing);

    WaitEndSound();
    FadeOut();
    gamestate.keys.fill(false);
    // The shell's level select enters finished levels too: what was won there stays won.
    const bool won_before = currentlevel >= 1 && currentlevel <= NUMLEVELS && gamestate.leveldone[currentlevel - 1];
    if (LevelDone == ex_nothing && !won_before) _set_prize(currentlevel, false);
    return LevelDone;
}

void DoruActs::_start_level(int currentlevel) {
    Obj &zuvu = objlist[0];
    zuvu.obclass = zuvuobj;
    zuvu.think = Fn::ZuvuWalk;
    zuvu.contact = Fn::ZuvuContact;
    zuvu.xspeed = zuvu.yspeed = 0;
    zuvu.shapenum = S.ZUVUWALKL1SPR;
    zuvu.active = true;
    numobj = 1;
    pobjcount = 0;
    lastdir = 1;
    timecount = lasttimecount = 0;
    tics = 0;
    LevelDone = ex_nothing;
    cheatmode = cheat_god;
    ankhtime = 0;
    lightson = true;

    LoadLevel(currentlevel);
    _quickloaded = _quick_restore && _quick.level == currentlevel;
    if (_quickloaded) {
        _quick_apply();
    } else {
        originx = zuvu.x - TILE_TO_GLOBAL(10);
        originy = zuvu.y - TILE_TO_GLOBAL(5);
    }
    // The upper limit comes last: it wins on a map smaller than the view.
    originx = std::min(std::max(originx, originxmin), originxmax);
    originy = std::min(std::max(originy, originymin), originymax);

    RF_Clear();
    FadeOut();
    fading_in = true;
    RF_ForceRefresh();
    RF_Refresh();  // both pages hold the level
    RF_Refresh();
    FadeIn();
    if (!lightson) _set_palette(1);
    ox = GLOBAL_TO_TILE(originx);
    oy = GLOBAL_TO_TILE(originy);
    shell_in_level = true;
    shell_level = currentlevel;
    fading_in = false;
    if (_quickloaded) lasttimecount = timecount;  // a quickload goes on where it was: the fade isn't play time
}

// Objects spawned at the end of the list meanwhile think in the same frame, so numobj is read anew each time.
void DoruActs::_think_pass() {
    int64_t thought = 0;
    for (int slot = 0; slot < numobj; ++slot) {
        if (objlist[slot].obclass == nothing) continue;
        obon = objlist[slot];
        bool thinks;
        if (obon.active) {
            thinks = slot == 0 || _always_active(obon) || !RemoveInactive();
        } else {
            thinks = Wakes(GLOBAL_TO_TILE(obon.x), GLOBAL_TO_TILE(obon.y));
            if (thinks) {
                obon.active = true;
                _reactivate();
            }
        }
        if (thinks) {
            UpdateObonHitbox();
            obon.xmove = obon.ymove = 0;
            if (!cheat_freezeEnemies || !_cheat_frozen(obon)) call(obon.think);
            cost(costs.levelthink);
            obon.x += obon.xmove;
            obon.y += obon.ymove;
            UpdateObonHitbox();
            ++thought;
        } else {
            cost(costs.levelskip);
        }
        objlist[slot] = obon;
    }
    cost(costs.levelobject * thought);
}

// Every pair that overlaps, the lower slot's rule first. A contact may free an object or end the list: later pairs see
// it.
void DoruActs::_contact_pass() {
    const auto takes_part = [](const Obj &ob) { return ob.obclass != nothing && ob.active; };
    for (int i = 0; i < numobj; ++i) {
        for (int j = i + 1; j < numobj && takes_part(objlist[i]); ++j) {
            if (!takes_part(objlist[j]) || !ObjectsCollide(objlist[i], objlist[j])) continue;
            call(objlist[i].contact, objlist[i], objlist[j]);
            call(objlist[j].contact, objlist[j], objlist[i]);
        }
    }
}

void DoruActs::_draw_pass() {
    for (int slot = numobj - 1; slot >= 0; --slot) {  // Zuvu last, over all others
        const Obj &ob = objlist[slot];
        if (ob.obclass == nothing || !ob.active) continue;
        draw_owner = slot;
        RF_PlaceSprite(ob.x, ob.y, ob.shapenum);
    }
    draw_owner = OWNER_NONE;
}

bool DoruActs::_cheat_frozen(const Obj &ob) {
    return ob.obclass != zuvuobj && ob.obclass != shotobj && !_cheat_keeps_going(ob);
}

}  // namespace doru
