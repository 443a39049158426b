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
    if (!ck_freeObject && nonCritical) {
        ck_tempObj = {};
        return ck_tempObj;
    }
    if (!ck_freeObject) _drop_by_product();
    CK_object &obj = *ck_freeObject;
    ck_freeObject = obj.prev;
    obj = {};
    obj.active = OBJ_ACTIVE;
    obj.clipped = CLIP_normal;
    obj.listed = ++ck_objectsMade;
    obj.prev = ck_lastObject;
    if (ck_lastObject) ck_lastObject->next = &obj;
    ck_lastObject = &obj;
    ++ck_numObjects;
    return obj;
}

// Room for something that a level can't do without: the oldest shot or splinter goes.
void GalCK::_drop_by_product() {
    for (CK_object *obj = ck_scoreBoxObj; obj; obj = obj->next) {
        const bool by_product = obj->type == CT_Friendly || obj->type == CT_CLASS(Kind::EnemyShot);
        if (by_product && obj->active == OBJ_EXISTS_ONLY_ONSCREEN) return CK_RemoveObj(*obj);
    }
    Quit("GetNewObj: No free spots in objarray!");
}

// It keeps `next`: whoever walks the list goes on from it. One that isn't in the list (any more) stays as it is.
void GalCK::CK_RemoveObj(CK_object &obj) {
    if (&obj == ck_zuvuObj) Quit("RemoveObj: Tried to remove the player!");
    if (!obj.listed) return;
    obj.listed = 0;
    if (ck_zuvuState.platform == &obj) ck_zuvuState.platform = nullptr;
    obj.sde = RF_RemoveSpriteDraw(obj.sde);
    CK_RemoveOtherSprites(obj);

    (&obj == ck_lastObject ? ck_lastObject : obj.next->prev) = obj.prev;
    obj.prev->next = obj.next;
    obj.prev = ck_freeObject;
    ck_freeObject = &obj;
    --ck_numObjects;
}

std::span<int16_t CK_object::*const> GalCK::words_with_sprites(int type) const {
    using Word = int16_t CK_object::*;
    static constexpr Word ALL[] = {&CK_object::user1, &CK_object::user2, &CK_object::user3, &CK_object::user4};
    const std::span<const Word> user(ALL);
    if (type == CT_CLASS(Kind::StunnedCreature)) return user.subspan(2, 1);
    switch (ck_currentEpisode_ep) {
        case EP_CK4: return type == CT4_Platform ? user.subspan(1, 2) : user.first(0);  // its flames
        case EP_CK5:
            if (type == CT5_Mine) return user.subspan(3, 1);  // the eye
            return type == CT5_Sphereful ? user : user.first(0);
        default: return type == CT6_Platform || type == CT6_Nospike ? user.subspan(2, 1) : user.first(0);
    }
}

void GalCK::CK_RemoveOtherSprites(CK_object &obj) {
    for (const auto word : words_with_sprites(obj.type)) obj.*word = RF_RemoveSpriteDrawUsing16BitOffset(obj.*word);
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
