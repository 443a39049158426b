// The list of objects: Zuvu, the score box, and then all others by age.
#include "games/vedezu/play/gal_ck.h"

namespace vedezu {

static constexpr int DOS_OBJECT_SIZE = 76;  // bytes, which the numbers in `user` words and saved games count

void GalCK::CK_SetupObjArray() {
    for (CK_object &obj : ck_objArray) {
        obj = {};
        obj.prev = &obj == &ck_objArray.back() ? nullptr : &obj + 1;
    }
    ck_freeObject = &ck_objArray.front();
    ck_lastObject = nullptr;
    ck_numObjects = 0;
    ck_zuvuObj = &CK_GetNewObj(false);
    ck_scoreBoxObj = &CK_GetNewObj(false);
}

CK_object &GalCK::CK_GetNewObj(bool nonCritical) {
    if (!ck_freeObject) {
        if (!nonCritical) Quit("GetNewObj: No free spots in objarray!");
        return ck_tempObj;
    }
    CK_object &obj = *ck_freeObject;
    ck_freeObject = obj.prev;
    obj = {};
    obj.active = OBJ_ACTIVE;
    obj.clipped = CLIP_normal;
    obj.listed = true;
    obj.prev = ck_lastObject;
    if (ck_lastObject) ck_lastObject->next = &obj;
    ck_lastObject = &obj;
    ++ck_numObjects;
    return obj;
}

// It keeps `next`: whoever walks the list goes on from it. One that isn't in the list (any more) stays as it is.
void GalCK::CK_RemoveObj(CK_object &obj) {
    if (&obj == ck_zuvuObj) Quit("RemoveObj: Tried to remove the player!");
    if (!obj.listed) return;
    obj.listed = false;
    if (ck_zuvuState.platform == &obj) ck_zuvuState.platform = nullptr;
    obj.sde = RF_RemoveSpriteDraw(obj.sde);
    if (obj.type == CT_CLASS(Kind::StunnedCreature)) obj.user3 = RF_RemoveSpriteDrawUsing16BitOffset(obj.user3);

    (&obj == ck_lastObject ? ck_lastObject : obj.next->prev) = obj.prev;
    obj.prev->next = obj.next;
    obj.prev = ck_freeObject;
    ck_freeObject = &obj;
    --ck_numObjects;
}

int GalCK::CK_ConvertObjPointerTo16BitOffset(const CK_object *obj) const {
    if (!obj) return 0;
    if (obj == &ck_tempObj) return u16(CK_INT("ck_exe_tempObjOffset", 0xFEFE));
    return u16((obj - ck_objArray.data()) * DOS_OBJECT_SIZE + CK_INT("ck_exe_objArrayOffset", 0));
}

CK_object *GalCK::CK_ConvertObj16BitOffsetToPointer(int offset) {
    const int from_start = u16(offset) - u16(CK_INT("ck_exe_objArrayOffset", 0));
    if (from_start >= 0 && from_start < DOS_OBJECT_SIZE * CK_MAX_OBJECTS)
        return &ck_objArray[size_t(from_start / DOS_OBJECT_SIZE)];
    return u16(offset) == u16(CK_INT("ck_exe_tempObjOffset", 0xFEFE)) ? &ck_tempObj : nullptr;
}

}  // namespace vedezu
