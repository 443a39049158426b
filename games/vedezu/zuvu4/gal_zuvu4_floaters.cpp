// Who hangs in Zuvu 4's air and throws things: thundercloud, berkeloid and sprite.
#include <cstdlib>

#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

// ---- Thundercloud: sleeps until Zuvu touches it; then it follows him, and strikes when he is below

void GalZuvu4::CK4_SpawnCloud(int tileX, int tileY) {
    // The cloud's path through its actions: it spawns dormant, CK4_CloudCol wakes it,
    // CK4_CloudMove follows Zuvu until he is below, CK4_CloudCheckStrike lines it up, and
    // CK4_CloudStrike makes the bolt.
    CK_object &obj = new_creature(tileX, tileY, CT4_Cloud, 0, 2);
    obj.xDirection = IN_motion_Right;
    CK_SetAction(obj, CK_ACTION("CK4_ACT_CloudDormant0"));
}

void GalZuvu4::CK4_CloudCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_SetAction2(obj, CK_ACTION("CK4_ACT_CloudAwaken0"));
}

void GalZuvu4::CK4_CloudMove(CK_object &obj) {
    // The longer the last frame took, the likelier it turns to Zuvu now, so it turns about as
    // often per second at any frame rate.
    if (US_RndT() < SD_GetSpriteSync()) face_zuvu(obj, IN_motion_Right);
    CK_PhysAccelHorz(obj, obj.xDirection, CK_INT("CK4_CloudXAccel", 10));
    constexpr int REACH = 4 * TILEGLOBAL;
    const CK_objPhysData &cloud = obj.clipRects, &zuvu = ck_zuvuObj->clipRects;
    // Zuvu must overlap the cloud's width, his feet must be no higher than its underside, and his
    // head at most REACH below that. The gap may be negative, when he still overlaps the cloud
    // itself. Edges that merely touch don't count as overlap.
    if (zuvu.unitY2 >= cloud.unitY2 && zuvu.unitY1 - cloud.unitY2 <= REACH && cloud.unitX1 < zuvu.unitX2 &&
        cloud.unitX2 > zuvu.unitX1)
        obj.currentAction = CK_ACTION("CK4_ACT_CloudCheckStrike0");
}

// It goes on to the next half tile, so that the bolt stands in line with the tiles.
void GalZuvu4::CK4_CloudCheckStrike(CK_object &obj) {
    constexpr int HALF = TILEGLOBAL / 2;
    CK_PhysAccelHorz(obj, obj.xDirection, CK_INT("CK4_CloudXAccel", 10));
    // The pending step in ck_nextX is cut short where it would reach the next half tile. With a
    // HALF of 128 and posX 300, past_half is 44: a step of 90 becomes 84 and ends at 384, a step
    // of -50 becomes -44 and ends at 256. A smaller step is kept whole and the action stays, so
    // the check comes again. A step of 0 never leads to a strike.
    const int past_half = obj.posX % HALF;
    if (ck_nextX < 0 && past_half + ck_nextX <= 0)
        ck_nextX = int16_t(-past_half);
    else if (ck_nextX > 0 && past_half + ck_nextX >= HALF)
        ck_nextX = int16_t(HALF - past_half);
    else
        return;
    obj.currentAction = CK_ACTION("CK4_ACT_CloudStrike0");
}

void GalZuvu4::CK4_CloudStrike(CK_object &obj) {
    CK_object &bolt = new_by_product(CT4_Bolt, obj.posX + CK_INT("CK4_CloudBoltXOffset", 256),
                                     obj.posY + CK_INT("CK4_CloudBoltYOffset", 256));
    // Tiles must not stop the bolt, wherever the offsets put it.
    bolt.clipped = CLIP_not;
    CK_SetAction(bolt, CK_ACTION("CK4_ACT_Lightning0"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_LIGHTNINGBOLT"));
}

void GalZuvu4::CK4_CloudDraw(CK_object &obj) {
    // leftTI tells of a tile's left face, which it meets going right, so it has to turn left;
    // rightTI is the reverse. With the speed gone it gathers pace anew in the other direction.
    if (obj.leftTI || obj.rightTI) {
        obj.velX = 0;
        obj.xDirection = obj.leftTI ? IN_motion_Left : IN_motion_Right;
    }
    draw_object(obj);
}

// ---- Berkeloid: burns, so nothing stuns it, and throws fire. It is drawn user1 units below its place (they are
// never above 0), and that changes by user2 a tic

void GalZuvu4::CK4_SpawnBerkeloid(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Berkeloid, CK_INT("CK4_BerkeloidSpawnYOffset", -512), 2);
    face_either_way(obj);
    // It starts with the downward speed. From a user1 of 0 the first CK4_BerkeloidHover goes past
    // the lower limit, puts it back to 0 and turns the speed upwards.
    obj.user2 = int16_t(CK_INT("CK4_BerkeloidHoverYVelocity", 8));
    CK_SetAction(obj, CK_ACTION("CK4_ACT_BerkeloidMove0"));
}

void GalZuvu4::CK4_BerkeloidMove(CK_object &obj) {
    if (US_RndT() < CK_INT("CK4_BerkeloidTurnChance", 32)) face_zuvu(obj, IN_motion_Right);
    // Two rolls can lead to a throw. This one asks nothing about Zuvu; the later one counts only
    // if he is at most 256 units higher or lower and on the side it faces.
    if (US_RndT() < CK_INT("CK4_BerkeloidThrowChance", 8)) {
        obj.currentAction = CK_ACTION("CK4_ACT_BerkeloidThrow0");
        return;
    }
    if (US_RndT() >= CK_INT("CK4_BerkeloidTargetZuvuChance", 64)) return;
    if (std::abs(_to_zuvu_y(obj)) > CK_INT("CK4_BerkeloidTargetZuvuYRadius", 256) || !_ahead(obj, _to_zuvu_x(obj)))
        return;
    obj.currentAction = CK_ACTION("CK4_ACT_BerkeloidThrow0");
    SD_PlaySound(CK_SOUNDNUM("SOUND_BERKELOIDTHROW"));
}

void GalZuvu4::CK4_BerkeloidThrow(CK_object &obj) {
    const bool right = obj.xDirection == IN_motion_Right;
    const int x =
        right ? CK_INT("CK4_BerkeloidFireballXOffsetRight", 512) : CK_INT("CK4_BerkeloidFireballXOffsetLeft", -256);
    // The fire gets the berkeloid's own type, so code that goes by type can't tell the two apart;
    // only their actions differ.
    CK_object &fire =
        new_by_product(CT4_Berkeloid, obj.posX + x, obj.posY + CK_INT("CK4_BerkeloidFireballYOffset", 128));
    fire.xDirection = right ? IN_motion_Right : IN_motion_Left;
    // The direction serves as the sign: 48 to the right, -48 to the left. The small negative velY
    // sends it slightly upwards first.
    fire.velX = int16_t(fire.xDirection * CK_INT("CK4_BerkeloidFireballXVelocity", 48));
    fire.velY = int16_t(CK_INT("CK4_BerkeloidFireballYVelocity", -8));
    CK_SetAction(fire, CK_ACTION("CK4_ACT_FireballAir0"));
    obj.visible = true;
}

void GalZuvu4::CK4_BerkeloidThrowDone(CK_object &obj) {
    obj.timeUntillThink = uint16_t(CK_INT("CK4_BerkeloidThrowCooldown", 4));
    obj.visible = true;
}

void GalZuvu4::CK4_BerkeloidCol(CK_object &obj, CK_object &other) { CK_DeadlyCol(obj, other); }

// It turns at walls, and twice as far from ledges.
void GalZuvu4::CK4_BerkeloidDraw(CK_object &obj) {
    // Only a wall in the direction it goes counts. After the turn the same wall is behind it and
    // can't turn it back again.
    const bool at_wall =
        (obj.xDirection == IN_motion_Right && obj.leftTI) || (obj.xDirection == IN_motion_Left && obj.rightTI);
    if (at_wall || !obj.topTI) {
        // The frame's own movement is taken back, so it doesn't stay in the wall or over the edge.
        // Having gone 20 units right to 1020, it returns to 1000 at a wall and to 980 at a ledge.
        obj.posX = u16(obj.posX - obj.deltaPosX * (at_wall ? 1 : 2));
        obj.xDirection = int16_t(-obj.xDirection);
        obj.timeUntillThink = uint16_t(US_RndT() / CK_INT("CK4_BerkeloidThinkTimeDivisor", 32));
        CK_SetAction2(obj, obj.currentAction);
    }
    CK4_BerkeloidHover(obj);
}

void GalZuvu4::CK4_BerkeloidHover(CK_object &obj) {
    const int lowest = CK_INT("CK4_BerkeloidHoverMaxYOffset", 0),
              highest = CK_INT("CK4_BerkeloidHoverMinYOffset", -256);
    const int speed = CK_INT("CK4_BerkeloidHoverYVelocity", 8);
    // Only the height at which it is drawn swings; posY stays as it is. Whatever goes past a limit
    // is cut off before the speed turns: from -250 at -8 a tic, two tics give -266, which becomes
    // -256 with a speed of 8.
    obj.user1 = s16(obj.user1 + obj.user2 * SD_GetSpriteSync());
    if (obj.user1 > lowest) {
        obj.user1 = int16_t(lowest);
        obj.user2 = int16_t(-speed);
    } else if (obj.user1 < highest) {
        obj.user1 = int16_t(highest);
        obj.user2 = int16_t(speed);
    }
    obj.sde = RF_AddSpriteDraw(obj.sde, obj.posX, obj.posY + obj.user1, obj.gfxChunk, false, obj.zLayer);
}

void GalZuvu4::CK4_FireballDraw(CK_object &obj) {
    // A wall takes only its sideways speed, so it still drops to the floor, where topTI turns it
    // into the ground fire.
    if (obj.leftTI || obj.rightTI) obj.velX = 0;
    if (obj.topTI) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_FIREBALLLAND"));
        CK_SetAction2(obj, CK_ACTION("CK4_ACT_FireballGround0"));
    }
    draw_object(obj);
}

// ---- Sprite: bobs around its home, the height in user1, and shoots when Zuvu comes level with it

void GalZuvu4::CK4_SpawnSprite(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Sprite);
    obj.clipped = CLIP_not;
    // This must follow new_creature, which sets the posY that becomes its home.
    obj.user1 = s16(obj.posY);
    obj.xDirection = IN_motion_Right;
    CK_SetAction(obj, CK_ACTION("CK4_ACT_Sprite0"));
}

bool GalZuvu4::_level_with_zuvu(const CK_object &obj) const {
    const CK_objPhysData &box = obj.clipRects, &zuvu = ck_zuvuObj->clipRects;
    // Only heights are compared, so Zuvu may be at any distance and on either side. A box from 100
    // to 200 isn't level with one from 200 to 300, as they only touch.
    return zuvu.unitY1 < box.unitY2 && zuvu.unitY2 > box.unitY1;
}

void GalZuvu4::CK4_SpritePatrol(CK_object &obj) {
    _bob(obj, CK_INT("CK4_SpritePatrolYAccel", 8), CK_INT("CK4_SpritePatrolYRadius", 32));
    if (!_level_with_zuvu(obj)) return;
    // It turns to Zuvu only here. CK4_SpriteAim and CK4_SpriteShoot keep this direction, so the
    // shot goes to where he was when it saw him, even if he has since gone past.
    face_zuvu(obj, IN_motion_Right);
    obj.currentAction = CK_ACTION("CK4_ACT_SpriteAiming0");
}

void GalZuvu4::CK4_SpriteAim(CK_object &obj) {
    // He is looked for a second time: if he has left its height meanwhile, the action isn't
    // changed to shooting.
    if (_level_with_zuvu(obj)) obj.currentAction = CK_ACTION("CK4_ACT_SpriteShooting0");
}

void GalZuvu4::CK4_SpriteShoot(CK_object &obj) {
    CK_object &shot = new_by_product(CT4_Sprite, obj.posX, obj.posY + CK_INT("CK4_SpriteShotYOffset", 128));
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUSHOOT"));
    shot.xDirection = obj.xDirection;
    CK_SetAction(shot, CK_ACTION("CK4_ACT_SpriteBullet0"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_SPRITESHOOT"));
}

void GalZuvu4::add_floater_routines() {
    using Module = GalZuvu4;
    // A routine that an action is to call needs its entry here. The spawn methods have none;
    // CK4_BerkeloidHover has one, though CK4_BerkeloidDraw also calls it directly.
    add_routines({
        ROUTINE(CK4_CloudCol),
        ROUTINE(CK4_CloudMove),
        ROUTINE(CK4_CloudCheckStrike),
        ROUTINE(CK4_CloudStrike),
        ROUTINE(CK4_CloudDraw),
        ROUTINE(CK4_BerkeloidMove),
        ROUTINE(CK4_BerkeloidThrow),
        ROUTINE(CK4_BerkeloidThrowDone),
        ROUTINE(CK4_BerkeloidCol),
        ROUTINE(CK4_BerkeloidDraw),
        ROUTINE(CK4_BerkeloidHover),
        ROUTINE(CK4_FireballDraw),
        ROUTINE(CK4_SpritePatrol),
        ROUTINE(CK4_SpriteAim),
        ROUTINE(CK4_SpriteShoot),
    });
}

}  // namespace vedezu
