// Zuvu 4's machines and finds: platforms with flames, mines, dart guns, Riraviz, and the wetsuit.
#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

void GalZuvu4::CK4_SpawnAxisPlatform(int tileX, int tileY, int direction) {
    CK_SpawnAxisPlatform(tileX, tileY, direction, false);
}

// Its engine pushes it. user2, user3: the sprites of its left and right flame
void GalZuvu4::CK4_PlatformDraw(CK_object &obj) {
    constexpr int ASIDE = 485, RIGHT = 487, LEFT = 489;  // sprites by number, two each
    draw_object(obj);
    const int phase = SD_GetLastTimeCount() / 4 % 2;
    const auto flame = [&](int16_t &sprite, int x, int y, int chunk, int layer = 0) {
        sprite = RF_AddSpriteDrawUsing16BitOffset(sprite, obj.posX + x, obj.posY + y, chunk + phase, false, layer);
    };
    const auto out = [&](int16_t &sprite) { sprite = RF_RemoveSpriteDrawUsing16BitOffset(sprite); };

    if (obj.xDirection == IN_motion_Right) {
        flame(obj.user2, -16, 48, ASIDE);
        out(obj.user3);
    } else if (obj.xDirection == IN_motion_Left) {
        out(obj.user2);
        flame(obj.user3, 768, 80, ASIDE, 1);
    } else if (obj.yDirection == IN_motion_Up || (obj.yDirection == IN_motion_Down && phase)) {
        flame(obj.user2, 32, 144, LEFT);
        flame(obj.user3, 736, 128, RIGHT);
    } else if (obj.yDirection == IN_motion_Down) {  // it only brakes
        out(obj.user2);
        out(obj.user3);
    }
}

void GalZuvu4::CK4_SpawnMine(int tileX, int tileY, int direction) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Mine);
    obj.active = OBJ_ALWAYS_ACTIVE;
    obj.xDirection = int16_t(ck_infoplaneArrowsX[size_t(direction)]);
    obj.yDirection = int16_t(ck_infoplaneArrowsY[size_t(direction)]);
    CK_SetAction(obj, CK_ACTION("CK4_ACT_Mine0"));
}

void GalZuvu4::CK4_MineCol(CK_object &obj, CK_object &other) {
    if (other.type != CT_Player) return;
    CK_SetAction2(obj, CK_ACTION("CK4_ACT_MineExplode0"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_CK4MINEEXPLODE"));
    CK_KillZuvu();
}

// ---- Dart gun, a part of the wall. user1: its direction

void GalZuvu4::CK4_SpawnDartGun(int tileX, int tileY, int direction) {
    static constexpr struct {
        int x, y, chunk;
    } GUNS[] = {{144, -48, 380}, {128, 80, 384}, {144, 0, 382}, {-48, 112, 386}};
    const auto &gun = GUNS[direction];
    CK_object &obj = new_creature(tileX, tileY, CT4_Turret, gun.y);
    obj.posX = u16(obj.posX + gun.x);
    obj.yDirection = IN_motion_None;
    obj.clipped = CLIP_not;
    obj.user1 = int16_t(direction);
    obj.gfxChunk = u16(gun.chunk);
    CK_SetAction2(obj, CK_ACTION("CK4_ACT_DartGun0"));
}

void GalZuvu4::CK4_DartGun(CK_object &obj) {
    static constexpr Name DARTS[] = {"CK4_ACT_DartUp0", "CK4_ACT_DartHorz0", "CK4_ACT_DartDown0", "CK4_ACT_DartHorz0"};
    const size_t direction = obj.user1 & 3;
    CK_object &dart = new_by_product(CT4_EnemyShot, obj.posX, obj.posY);
    dart.xDirection = int16_t(ck_infoplaneArrowsX[direction]);
    dart.yDirection = int16_t(ck_infoplaneArrowsY[direction]);
    CK_SetAction(dart, CK_ACTION(DARTS[direction]));
    SD_PlaySound(CK_SOUNDNUM("SOUND_DARTSHOOT"));
}

// Darts and the sprites' shots end at whatever they meet.
void GalZuvu4::CK4_ProjectileDraw(CK_object &shot) {
    if (shot.topTI || shot.bottomTI || shot.leftTI || shot.rightTI) return CK_RemoveObj(shot);
    draw_object(shot);
}

// ---- Riraviz floats until Zuvu touches her: he sees to the rest. user1: her home's height

void GalZuvu4::CK4_SpawnRiraviz(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Riraviz, CK_INT("CK4_RiravizSpawnYOffset", -256));
    obj.user1 = s16(obj.posY);
    CK_SetAction(obj, CK_ACTION("CK4_ACT_Riraviz0"));
}

void GalZuvu4::CK4_RiravizFloat(CK_object &obj) {
    _bob(obj, CK_INT("CK4_RiravizFloatYAccel", 8), CK_INT("CK4_RiravizFloatYRadius", 32));
}

// ---- The wetsuit ends its level, and from then on Zuvu swims on the world map

void GalZuvu4::CK4_SpawnWetsuit(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Wetsuit, CK_INT("CK4_WetsuitSpawnYOffset", -256));
    obj.yDirection = IN_motion_None;
    CK_SetAction(obj, CK_ACTION("CK4_ACT_Wetsuit0"));
}

void GalZuvu4::CK4_WetsuitCol(CK_object & /*obj*/, CK_object &other) {
    if (other.type != CT_Player || !other.topTI) return;
    ck_gameState.ck4_wetsuit() = 1;
    SD_PlaySound(CK_SOUNDNUM("SOUND_FOOTAPPEAR"));
    CK4_ShowWetsuitMessage();
    ck_gameState.levelState = LS_LevelComplete;
}

void GalZuvu4::add_thing_routines() {
    using Module = GalZuvu4;
    add_routines({
        ROUTINE(CK4_PlatformDraw),
        ROUTINE(CK4_MineCol),
        ROUTINE(CK4_DartGun),
        ROUTINE(CK4_ProjectileDraw),
        ROUTINE(CK4_RiravizFloat),
        ROUTINE(CK4_WetsuitCol),
    });
}

}  // namespace vedezu
