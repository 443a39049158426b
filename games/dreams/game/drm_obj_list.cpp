// The list of objects: from the player along `next`. Free ones are chained by `prev`.
#include "games/dreams/game/drm_obj.h"

namespace dreams {

void DrmObj::InitObjArray() {
    objfreelist = lastobj = nullptr;
    for (size_t i = objarray.size(); i-- > 0;) {
        objarray[i] = {};
        objarray[i].prev = objfreelist;
        objfreelist = &objarray[i];
    }
    player = &GetNewObj(false);
    scoreobj = &GetNewObj(false);
}

objtype &DrmObj::GetNewObj(bool usedummy) {
    if (!objfreelist) {
        if (!usedummy) Quit("GetNewObj: No free spots in objarray!");
        newobj = &dummyobj;
        return dummyobj;
    }
    newobj = objfreelist;
    objfreelist = newobj->prev;
    *newobj = {};
    newobj->prev = lastobj;
    if (lastobj) lastobj->next = newobj;
    lastobj = newobj;
    newobj->active = yes;
    newobj->needtoclip = newobj->listed = true;
    return *newobj;
}

// It keeps its own `next`, so that whoever walks along the list goes on from it.
void DrmObj::RemoveObj(objtype &gone) {
    if (&gone == player) Quit("RemoveObj: Tried to remove the player!");
    if (!gone.listed) return;
    RF_RemoveSprite(gone.sprite);
    if (&gone == lastobj)
        lastobj = gone.prev;
    else
        gone.next->prev = gone.prev;
    gone.prev->next = gone.next;
    gone.prev = objfreelist;
    objfreelist = &gone;
    gone.listed = false;
    gone.obclass = nothing;
}

}  // namespace dreams
