// The object pools, and how objects move: speeds, gravity, walls, platforms, sleep far away, the view that follows.
#include "games/doruvidez/doru_acts.h"

#include <algorithm>

namespace doru {

namespace {
constexpr int MAXMOVE = 15 * DoruConstants::PIXGLOBAL;  // an edge crosses at most one tile border a frame

// The first free record, else one more at the end; a full pool gives up its last.
template <class Pool, class IsFree>
size_t free_slot(const Pool &pool, int &count, int first, IsFree is_free) {
    for (int slot = first; slot < count; ++slot)
        if (is_free(pool[slot])) return slot;
    if (count < int(pool.size())) ++count;
    return count - 1;
}
}  // namespace

Obj &DoruActs::FindFreeObj() {
    const size_t slot = free_slot(objlist, numobj, 1, [](const Obj &ob) { return ob.obclass == nothing; });
    Obj &ob = objlist[slot];
    ob.clear();
    ob.think = Fn::BadThink;
    ob.contact = Fn::BadContact;
    ob.active = true;
    ++draw_gen[slot];  // smooth motion never blends it with the slot's last owner
    return ob;
}

PObj &DoruActs::FindFreePObj() {
    const size_t slot = free_slot(pobjlist, pobjcount, 0, [](const PObj &pob) { return pob.type == POBJ_NOTHING; });
    PObj &pob = pobjlist[slot];
    pob.clear();
    pob.think = Fn::BadThink;
    return pob;
}

void DoruActs::BadThink() { Quit("Bad think pointer!"); }
void DoruActs::BadPThink(PObj &) { Quit("Bad think pointer!"); }
void DoruActs::BadContact(Obj &, Obj &) { Quit("Bad contact pointer!"); }
void DoruActs::RemoveThink() { obon.obclass = nothing; }

// Speed grows once a tic. The last tic's speed isn't added here: MoveObon moves by it for the whole frame.
void DoruActs::AccelerateX(int amount) {
    for (int tic = 1; tic <= tics; ++tic) {
        obon.xspeed = std::clamp(obon.xspeed + amount, -120, 120);
        if (tic < tics) obon.xmove += obon.xspeed;
    }
}

void DoruActs::AccelerateY(int limit, int amount) {
    for (int tic = 1; tic <= tics; ++tic) {
        obon.yspeed = std::clamp(obon.yspeed + amount, -limit, limit);
        if (tic < tics) obon.ymove += obon.yspeed;
    }
}

void DoruActs::slow_down(int amount) {
    if (obon.xspeed > 0) {
        AccelerateX(-amount);
        obon.xspeed = std::max(obon.xspeed, 0);
    } else if (obon.xspeed < 0) {
        AccelerateX(amount);
        obon.xspeed = std::min(obon.xspeed, 0);
    }
}

void DoruActs::DoGravity() {
    for (int tic = 1; tic <= tics; ++tic) {
        obon.yspeed = std::clamp(obon.yspeed + 3, -400, 200);
        if (tic < tics) obon.ymove += obon.yspeed;
    }
}

int DoruActs::MoveObon() {
    obon.xmove = s16(obon.xmove + int64_t(obon.xspeed) * tics);
    obon.ymove = s16(obon.ymove + int64_t(obon.yspeed) * tics);
    return ClipMoveObon();
}

int DoruActs::ClipMoveObon() {
    obon.xmove = std::clamp(obon.xmove, -MAXMOVE, MAXMOVE);
    obon.ymove = std::clamp(obon.ymove, -MAXMOVE, MAXMOVE);
    if (!cheat_noClip || obon.obclass != zuvuobj) return clip_to_map(obon, 0);
    obon.top += obon.ymove;
    obon.bottom += obon.ymove;
    return BLOCK_NONE;
}

// A `left` of 0 is an object that hasn't moved yet and so has no hit box.
bool DoruActs::ObjectsCollide(const Obj &a, const Obj &b) {
    if (!a.left || !b.left) return false;
    return a.right >= b.left && a.bottom >= b.top && a.left <= b.right && a.top <= b.bottom;
}

// Zuvu meets a platform: he lands on it, bumps his head on it, or is held at its side, whichever this frame's motion
// explains.
void DoruActs::RideObj(Obj &ob, Obj &plat) {
    obon = ob;
    const int32_t into = plat.x < obon.x ? plat.right - obon.left + 1 : obon.right - plat.left + 1;
    const bool platform_above = plat.y < obon.y;
    const int32_t dy = (platform_above ? plat.ymove - obon.ymove : obon.ymove - plat.ymove) + 2;
    const int32_t yinto = platform_above ? plat.bottom - obon.top + 1 : obon.bottom - plat.top + 1;
    obon.xmove = obon.ymove = 0;

    if (dy >= yinto && plat.y > obon.y) {
        obon.xmove = plat.xmove;
        obon.ymove = -yinto - PIXGLOBAL / 2;
        if (obon.think == Fn::ZuvuJump) obon.think = Fn::ZuvuWalk;
        if (obon.think == Fn::ZuvuPogoAir) {
            obon.think = Fn::ZuvuPogoGround;
            obon.temp1 = 0;
            obon.temp2 = obon.xspeed;
            obon.xspeed = 0;
        }
        obon.temp4 = 1;  // he stands on a platform
        obon.yspeed = plat.yspeed < 0 ? plat.yspeed / 2 : plat.yspeed;
    } else if (dy >= yinto) {
        // At equal height as well: players know that a platform beside them can push them down.
        obon.ymove = yinto;
        obon.yspeed = std::max(obon.yspeed, plat.yspeed);
    } else if (plat.x > obon.x) {
        obon.xmove = -into;
        obon.xspeed = std::min(obon.xspeed, plat.xspeed);
    } else {
        obon.xmove = into;
        obon.xspeed = std::max(obon.xspeed, plat.xspeed);
    }
    _finish_push(ob);
}

void DoruActs::PushObj(Obj &ob, Obj &solid) {
    obon = ob;
    const bool left_of_it = (obon.right + obon.left) / 2 < (solid.right + solid.left) / 2;
    obon.xmove = left_of_it ? -(obon.right - solid.left + 1) : solid.right - obon.left + 1;
    _finish_push(ob);
}

void DoruActs::_finish_push(Obj &ob) {
    ClipMoveObon();
    obon.x += obon.xmove;
    obon.y += obon.ymove;
    UpdateObonHitbox();
    ob = obon;
    ScrollScreen();
}

// The zone that wakes objects lies well inside the one that keeps them awake, so nobody flickers between the two.
bool DoruActs::Wakes(int tx, int ty) const {
    return tx > ox - 2 - wide_tiles && tx < ox + 23 + wide_tiles && ty > oy - 2 && ty < oy + 12;
}

// Whether the working copy left play: out of the map, or so far from the view that it sleeps or vanishes.
bool DoruActs::RemoveInactive() {
    const int32_t tx = GLOBAL_TO_TILE(obon.x), ty = GLOBAL_TO_TILE(obon.y);
    obon.y = std::max(obon.y, 0);
    if (obon.x > monxmax || obon.x < 0 || obon.y > monymax) {
        obon.obclass = nothing;
        return true;
    }
    if (tx >= ox - 8 - wide_tiles && ty >= oy - 8 && tx <= ox + 28 + wide_tiles && ty <= oy + 18) return false;
    if (obon.obclass < volatileobj || obon.obclass >= NEW_CLASSES)
        obon.active = false;
    else
        obon.obclass = nothing;
    return true;
}

void DoruActs::ScrollScreen() {
    const Obj &zuvu = objlist[0];
    if (zuvu.think != Fn::ZuvuExit && zuvu.think != Fn::ZuvuDead) follow(zuvu);
}

}  // namespace doru
