// Doors that open, and items to be taken.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// A door's posX and posY are a tile: the upper left one of the door. Each run shows the next picture of all its tiles.

// user1: its height, without the two tiles of its ends
void GalAct::CK_DoorOpen(CK_object &obj) {
    static constexpr int CK_MAX_DOOR_HEIGHT = 50;
    const int height = obj.user1 + 2;
    if (height > CK_MAX_DOOR_HEIGHT) Quit("Door too tall!");
    for (int y = obj.posY; y < obj.posY + height; ++y) RF_ReplaceTile(CA_TileAtPos(obj.posX, y, 1) + 1, 1, obj.posX, y);
}

// Zuvu 5's door for the key card. user1: pictures shown
void GalAct::CK_SecurityDoorOpen(CK_object &obj) {
    static constexpr int SIZE = 4, PICTURES = 3;
    for (int y = obj.posY; y < obj.posY + SIZE; ++y)
        for (int x = obj.posX; x < obj.posX + SIZE; ++x) RF_ReplaceTile(CA_TileAtPos(x, y, 1) - 4, 1, x, y);
    if (++obj.user1 >= PICTURES) obj.currentAction = nullptr;
}

// Items. user1: which; user2, user3: its first sprite, and the one after its last
void GalAct::CK_SpawnItem(int tileX, int tileY, int itemNumber) {
    if (itemNumber < 0 || itemNumber >= ITEMS) return;
    CK_object &item = new_creature(tileX, tileY, CT_CLASS(Kind::Item), 0, 2);
    const int chunk = CK_LookupChunk(CK_ItemSpriteChunks[itemNumber]);
    item.clipped = CLIP_not;
    item.yDirection = IN_motion_Up;
    item.user1 = int16_t(itemNumber);
    item.gfxChunk = u16(chunk);
    item.user2 = s16(chunk);
    item.user3 = s16(chunk + 2);
    CK_SetAction(item, CK_ACTION("CK_ACT_item"));
}

void GalAct::CK_SpawnCentilifeNotify(int tileX, int tileY) {
    CK_object &notice = CK_GetNewObj(true);
    notice.type = CT_Friendly;
    notice.clipped = CLIP_not;
    notice.zLayer = 3;
    notice.posX = u16(RF_TileToUnit(tileX));
    notice.posY = u16(RF_TileToUnit(tileY));
    CK_SetAction(notice, CK_ACTION("CK_ACT_CentilifeNotify1"));
}

void GalAct::CK_PointItem(CK_object &obj) {
    obj.visible = true;
    if (++obj.gfxChunk >= u16(obj.user3)) obj.gfxChunk = u16(obj.user2);
}

void GalAct::CK_FallingItem(CK_object &obj) {
    if (obj.topTI) CK_SetAction(obj, CK_ACTION("CK_ACT_item"));
    CK_PointItem(obj);
    CK_PhysGravityHigh(obj);
}

}  // namespace vedezu
