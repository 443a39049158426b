// Who hunts Zuvu in Zuvu 5: the vizaduri and their masters, and the shocksund.
#include <algorithm>
#include <cstdlib>

#include "games/vedezu/zuvu5/gal_zuvu5.h"

namespace vedezu {

// ---- Vizaduri master: throws a ball, then appears elsewhere, in turn. user1: 1 when it will go away next

void GalZuvu5::CK5_SpawnMaster(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT5_Master, CK_INT("CK5_MasterSpawnYOffset", -384));
    obj.yDirection = IN_motion_None;
    CK_SetAction(obj, CK_ACTION("CK5_ACT_Master0"));
}

// One think makes one choice. user1 starts the round at 0, so it throws first and sets 1; the next
// choice finds 1, teleports and clears it.
void GalZuvu5::CK5_MasterStand(CK_object &obj) {
    // The chance is that of doing nothing: with 64, the random bytes 0 to 63, a quarter of them,
    // leave it standing until its next think.
    if (US_RndT() < CK_INT("CK5_MasterStandChance", 64)) return;
    if (obj.user1) {
        obj.currentAction = CK_ACTION("CK5_ACT_MasterTele0");
        obj.user1 = 0;
    } else {
        obj.user1 = 1;
        face_zuvu(obj);
        obj.currentAction = CK_ACTION("CK5_ACT_MasterShoot0");
    }
}

void GalZuvu5::CK5_MasterShoot(CK_object &obj) {
    CK_object *ball = _shoot(obj, CK_INT("CK5_MasterShotRightXOffset", 256), CK_INT("CK5_MasterShotLeftXOffset", 0),
                             CK_INT("CK5_MasterShotYOffset", 128), CK_INT("CK5_MasterShotXVel", 48),
                             CK_ACTION("CK5_ACT_MasterBall0"));
    // Without a ball there is nothing to steer, and no sound is played either.
    if (!ball) return;
    // Negative is up, so the ball rises a little before it comes down.
    ball->velY = int16_t(CK_INT("CK5_MasterShotYVel", -16));
    SD_PlaySound(CK_SOUNDNUM("SOUND_MASTERSHOT"));
}

// A shot only makes it throw at once: to the right, unless Zuvu stands exactly in line with it.
void GalZuvu5::CK5_MasterCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Stunner) {
        CK_ShotHit(other);
        obj.xDirection = ck_zuvuObj->posX != obj.posX ? IN_motion_Right : IN_motion_Left;
        // This throw counts as its turn, so that the next choice in CK5_MasterStand is to go away
        // and not to throw again.
        obj.user1 = 1;
        CK_SetAction2(obj, CK_ACTION("CK5_ACT_MasterShoot0"));
    } else if (other.type == CT_Player) {
        CK_KillZuvu();
    }
}

// Where it finds no room it stays, and moves by a unit to and fro, so that it is seated again.
void GalZuvu5::CK5_MasterTele(CK_object &obj) {
    constexpr int SPARKS = 48;
    // Kept because _appear_near_zuvu writes each place it tries into the object, even one that it
    // then rejects for its tiles.
    const int oldX = obj.posX, oldY = obj.posY;
    for (const int speed : {SPARKS, -SPARKS}) _throw_piece(oldX, oldY, speed, 0, CK_ACTION("CK5_ACT_MasterSparks0"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_MASTERTELE"));
    // The new place is set directly in posX and posY, so no movement may be left to be added to
    // it.
    ck_nextX = ck_nextY = 0;
    // One less than the setting: 10 gives nine tries, and 1 or less gives none.
    for (int tries = CK_INT("CK5_MasterTeleNumTries", 10) - 1; tries > 0; --tries)
        if (_appear_near_zuvu(obj)) return;
    // The result is dropped, but the call moves the random sequence on, so without it later calls
    // would get other numbers.
    US_RndT();
    obj.currentAction = CK_ACTION("CK5_ACT_Master0");
    obj.posX = u16(oldX - 1);
    obj.posY = u16(oldY);
    ck_nextX = 1;
}

// Tries one random place. False means no room; by then the position and the tile box may already
// be those of the failed try, so the caller has to put the position back.
bool GalZuvu5::_appear_near_zuvu(CK_object &master) {
    constexpr int MARGIN = 2, FAR_MARGIN = 5, BEFORE_SPRITES = 128;
    const CK_objPhysData &zuvu = ck_zuvuObj->clipRects;
    // At least 1, so that a setting of 0 can't divide by zero.
    const int divisor = std::max(CK_INT("CK5_MasterTeleRadiusDiv", 8), 1);
    // With the defaults a byte by 8 is 0 to 31, and less 16 it is -16 to 15 columns from Zuvu's
    // middle. The row is drawn likewise, from his lowest one.
    const int x = US_RndT() / divisor + zuvu.tileXmid + CK_INT("CK5_MasterTeleXOffset", -16);
    const int y = US_RndT() / divisor + zuvu.tileY2 + CK_INT("CK5_MasterTeleYOffset", -16);
    // The margins keep the box below inside the map. In a map 100 tiles wide the last x allowed is
    // 95, whose box covers the columns 94 to 98.
    if (x < MARGIN || y < MARGIN || x > CA_GetMapWidth() - FAR_MARGIN || y > CA_GetMapHeight() - FAR_MARGIN)
        return false;
    master.posX = u16(RF_TileToUnit(x));
    master.posY = u16(RF_TileToUnit(y));
    CK_objPhysData &box = master.clipRects;
    box.tileX1 = u16(x + CK_INT("CK5_MasterTeleClipX1", -1)), box.tileX2 = u16(x + CK_INT("CK5_MasterTeleClipX2", 4));
    box.tileY1 = u16(y + CK_INT("CK5_MasterTeleClipY1", -1)), box.tileY2 = u16(y + CK_INT("CK5_MasterTeleClipY2", 4));
    // The second edges are left out: with the defaults five rows and five columns are looked at,
    // from one before the place to three after it. A single solid side, or a tile with the
    // BEFORE_SPRITES bit, spoils the place.
    for (int row = box.tileY1; row < box.tileY2; ++row)
        for (int column = box.tileX1; column < box.tileX2; ++column) {
            const int tile = CA_TileAtPos(column, row, 1);
            if (TI_ForeMisc(tile) & BEFORE_SPRITES || TI_ForeTop(tile) || TI_ForeRight(tile) || TI_ForeLeft(tile) ||
                TI_ForeBottom(tile))
                return false;
        }
    return true;
}

// It falls from where it has appeared.
void GalZuvu5::CK5_MasterTeleTileCol(CK_object &obj) { CK_DieOnContactDraw(obj); }

void GalZuvu5::CK5_MasterBallCol(CK_object &ball, CK_object &other) {
    if (other.type != CT_Stunner && other.type != CT_Player) return;
    other.type == CT_Stunner ? CK_ShotHit(other) : CK_KillZuvu();
    CK_RemoveObj(ball);
}

// On the ground it becomes two sparks.
void GalZuvu5::CK5_MasterBallTileCol(CK_object &ball) {
    // The fields are named for the side of the tile that is touched: leftTI and rightTI are walls,
    // bottomTI is a ceiling and topTI is the ground. Walls turn the ball back, and a ceiling only
    // ends its rise.
    if (ball.leftTI || ball.rightTI) ball.velX = int16_t(-ball.velX);
    if (ball.bottomTI) ball.velY = 0;
    if (ball.topTI) {
        const int speed = CK_INT("CK5_MasterSparksXVel", 48);
        SD_PlaySound(CK_SOUNDNUM("SOUND_MASTERSHOT"));
        // The ball itself becomes the spark that goes right, with 48; the piece thrown below goes
        // left, with -48.
        ball.velX = int16_t(speed);
        CK_SetAction2(ball, CK_ACTION("CK5_ACT_MasterSparks0"));
        _throw_piece(ball.posX, ball.posY, -speed, 0, CK_ACTION("CK5_ACT_MasterSparks0"));
    }
    draw_object(ball);
}

void GalZuvu5::CK5_MasterSparksTileCol(CK_object &spark) {
    // Only walls end a spark. It leaves at once, so that a removed object isn't drawn.
    if (spark.leftTI || spark.rightTI) return CK_RemoveObj(spark);
    draw_object(spark);
}

// ---- Vizaduri: sends lightning along poles. user1: the last pole's column; user2, user3: see _take_hit

void GalZuvu5::CK5_SpawnVizaduri(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT5_Vizaduri, CK_INT("CK5_VizaduriSpawnYOffset", -256));
    obj.user2 = int16_t(CK_INT("CK5_VizaduriHealth", 4));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK5_ACT_VizaduriStand0"));
}

// It knows where Zuvu is when he hangs somewhere, or stands about as high as itself. Otherwise it tries every pole that
// the screen shows.
void GalZuvu5::CK5_VizaduriWalk(CK_object &obj) {
    const CK_object &zuvu = *ck_zuvuObj;
    const CK_objPhysData &box = obj.clipRects;
    const bool hangs = zuvu.currentAction && zuvu.currentAction->collide &&
                       zuvu.currentAction->collide == CK_FUNCTION("CK_ZuvuSpecialColFunc");
    // Bottom edges are compared, so the two may differ in height; up to one tile apart counts as
    // level.
    if (hangs || std::abs(s16(box.unitY2 - zuvu.clipRects.unitY2)) <= TILEGLOBAL) {
        const int radius = CK_INT("CK5_VizaduriPoleXRadius", 256);
        // Within the radius it keeps its direction, and so doesn't turn to and fro beneath him.
        // With Zuvu at 1000 and a radius of 256 it turns left from 1257 on, and right from 743
        // down.
        if (obj.posX > zuvu.posX + radius) obj.xDirection = IN_motion_Left;
        if (obj.posX < zuvu.posX - radius) obj.xDirection = IN_motion_Right;
        if (zuvu.clipRects.tileXmid != _front_column(obj)) return;
    } else {
        // Bytes 0 to 15, one in 16, make it stop and stand instead of looking for a pole.
        if (US_RndT() < CK_INT("CK5_VizaduriPoleZapChance", 16)) {
            ck_nextX = 0;
            obj.currentAction = CK_ACTION("CK5_ACT_VizaduriStand0");
            return;
        }
        if (obj.posX % TILEGLOBAL || !CK_ObjectVisible(obj)) return;
    }
    // Both ways of searching end here. The flag must be exactly that of a pole, in the column
    // before it and the row of its top.
    if (TI_ForeMisc(CA_TileAtPos(_front_column(obj), box.tileY1, 1)) != MISCFLAG_POLE) return;
    obj.user1 = int16_t(_front_column(obj));
    obj.currentAction = CK_ACTION("CK5_ACT_VizaduriPole0");
    ck_nextX = 0;
    SD_PlaySound(CK_SOUNDNUM("SOUND_POLEZAP"));
}

void GalZuvu5::CK5_VizaduriPole(CK_object &obj) {
    obj.timeUntillThink = 2;
    CK_object &zap = new_by_product(CT5_EnemyShot, RF_TileToUnit(_front_column(obj)), obj.posY + 128);
    // The bolt runs along the pole without clipping; CK5_PoleZap is what ends it.
    zap.clipped = CLIP_not;
    CK_SetAction(zap, CK_ACTION("CK5_ACT_PoleZap0"));
    // Y grows downwards, so a greater posY means that Zuvu is higher. At equal height the bolt
    // goes down.
    zap.yDirection = obj.posY > ck_zuvuObj->posY ? IN_motion_Up : IN_motion_Down;
    SD_PlaySound(CK_SOUNDNUM("SOUND_POLEZAP"));
}

void GalZuvu5::CK5_PoleZap(CK_object &zap) {
    // A movement that is already set stays as it is, so further thinks before it is used don't add
    // to it.
    if (ck_nextY) return;
    ck_nextY = s16(zap.yDirection * CK_INT("CK5_VizaduriPoleZapSpeed", 48));
    const CK_objPhysData &box = zap.clipRects;
    // The box is still the one from before this step. Once its top row is no longer on a pole, the
    // bolt is left without an action.
    if (TI_ForeMisc(CA_TileAtPos(box.tileXmid, box.tileY1, 1)) != MISCFLAG_POLE) zap.currentAction = nullptr;
}

void GalZuvu5::CK5_VizaduriCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
    if (other.type == CT_Stunner) _take_hit(obj, other, CK_ACTION("CK5_ACT_VizaduriStun0"));
}

void GalZuvu5::CK5_VizaduriTileCol(CK_object &obj) {
    // A missing topTI means no ground under it, so it turns at ledges as well as at walls.
    if (_faces_wall(obj) || !obj.topTI) _turn_back(obj, obj.currentAction);
    _draw_hit(obj);
}

// ---- Shocksund: runs to Zuvu, jumps where he isn't as high as itself, and barks. user1: how long it still stands;
// user2, user3: see _take_hit

void GalZuvu5::CK5_SpawnShocksund(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT5_Shocksund, CK_INT("CK5_ShocksundSpawnYOffset", -128));
    obj.user2 = int16_t(CK_INT("CK5_ShocksundHealth", 2));
    obj.xDirection = IN_motion_Right;
    CK_SetAction(obj, CK_ACTION("CK5_ACT_Shocksund0"));
}

// The leap goes where it faces, so callers must settle the direction first: 40 gives a velX of 40
// to the right and -40 to the left.
void GalZuvu5::_leap(CK_object &shocksund) {
    shocksund.velX = int16_t(shocksund.xDirection * CK_INT("CK5_ShocksundJumpXVel", 40));
    shocksund.velY = int16_t(CK_INT("CK5_ShocksundJumpYVel", -40));
}

void GalZuvu5::CK5_ShocksundSearch(CK_object &obj) {
    face_zuvu(obj, IN_motion_Right);
    if (US_RndT() < CK_INT("CK5_ShocksundStandChance", 16)) {
        ck_nextX = 0;
        obj.currentAction = CK_ACTION("CK5_ACT_ShocksundStand0");
        obj.user1 = int16_t(CK_INT("CK5_ShocksundStandTime", 16));
        return;
    }
    // The bottoms must match to the unit; the smallest difference in height makes it jump.
    if (obj.clipRects.unitY2 != ck_zuvuObj->clipRects.unitY2) {
        obj.currentAction = CK_ACTION("CK5_ACT_ShocksundJump0");
        _leap(obj);
    }
    // This is also reached after a jump was chosen. Bytes 0 to 127, half of them, then put barking
    // in its place, while the speeds from _leap stay set.
    if (US_RndT() < CK_INT("CK5_ShocksundShootChance", 128)) {
        ck_nextX = 0;
        obj.currentAction = CK_ACTION("CK5_ACT_ShocksundShoot0");
    }
}

void GalZuvu5::CK5_ShocksundStand(CK_object &obj) {
    // It counts thinks, not tics: from 16, the sixteenth one sets it running. The start must be at
    // least 1, since the count is lowered before it is tested.
    if (--obj.user1 == 0) obj.currentAction = CK_ACTION("CK5_ACT_Shocksund0");
}

void GalZuvu5::CK5_ShocksundShoot(CK_object &obj) {
    CK_object *bark = _shoot(obj, CK_INT("CK5_ShocksundShotRightXOffset", 112),
                             CK_INT("CK5_ShocksundShotLeftXOffset", 0), CK_INT("CK5_ShocksundShotYOffset", 64),
                             CK_INT("CK5_ShocksundShotXVel", 60), CK_ACTION("CK5_ACT_BarkShot0"));
    if (!bark) return;
    bark->xDirection = obj.xDirection;
    SD_PlaySound(CK_SOUNDNUM("SOUND_SHOCKSUNDBARK"));
}

void GalZuvu5::CK5_ShocksundCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
    if (other.type == CT_Stunner) _take_hit(obj, other, CK_ACTION("CK5_ACT_ShocksundStun0"));
}

// From a ledge it leaps towards Zuvu, but not away from him.
void GalZuvu5::CK5_ShocksundGroundTileCol(CK_object &obj) {
    const bool right = obj.xDirection == IN_motion_Right;
    // Exactly above or below doesn't count as ahead. Facing right at 1000, it leaps from a ledge
    // if Zuvu is at 1500, but turns back if he is at 1000 or 900.
    const bool zuvu_ahead = right ? ck_zuvuObj->posX > obj.posX : ck_zuvuObj->posX < obj.posX;
    if (_faces_wall(obj) || (!obj.topTI && !zuvu_ahead)) {
        _turn_back(obj, obj.currentAction);
    } else if (!obj.topTI) {
        CK_SetAction2(obj, CK_ACTION("CK5_ACT_ShocksundJump0"));
        _leap(obj);
    }
    _draw_hit(obj);
}

void GalZuvu5::CK5_ShocksundJumpTileCol(CK_object &obj) {
    if (obj.topTI) {
        // A byte by 32 gives 0 to 7, so the wait after landing varies.
        obj.timeUntillThink = uint16_t(US_RndT() / 32);
        CK_SetAction2(obj, CK_ACTION("CK5_ACT_Shocksund0"));
    }
    _draw_hit(obj);
}

void GalZuvu5::CK5_BarkShotCol(CK_object &shot, CK_object &other) {
    if (other.type != CT_Stunner && other.type != CT_Player) return;
    other.type == CT_Stunner ? CK_ShotHit(other) : CK_KillZuvu();
    // Unlike the master's ball, the bark isn't removed at once but goes into its dying action,
    // whatever it hit.
    CK_SetAction2(shot, CK_ACTION("CK5_ACT_BarkShotDie0"));
}

void GalZuvu5::CK5_BarkShotTileCol(CK_object &shot) {
    if (_touches_anything(shot)) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_BARKSHOTDIE"));
        CK_SetAction2(shot, CK_ACTION("CK5_ACT_BarkShotDie0"));
    }
    draw_object(shot);
}

void GalZuvu5::add_hunter_routines() {
    using Module = GalZuvu5;
    // Every think and contact routine above is entered here under its name, and a new one has to
    // be added too. The spawn functions and the helpers aren't in the list.
    add_routines({
        ROUTINE(CK5_MasterStand),
        ROUTINE(CK5_MasterShoot),
        ROUTINE(CK5_MasterTele),
        ROUTINE(CK5_MasterTeleTileCol),
        ROUTINE(CK5_MasterCol),
        ROUTINE(CK5_MasterBallTileCol),
        ROUTINE(CK5_MasterSparksTileCol),
        ROUTINE(CK5_MasterBallCol),
        ROUTINE(CK5_VizaduriWalk),
        ROUTINE(CK5_VizaduriPole),
        ROUTINE(CK5_PoleZap),
        ROUTINE(CK5_VizaduriTileCol),
        ROUTINE(CK5_VizaduriCol),
        ROUTINE(CK5_ShocksundSearch),
        ROUTINE(CK5_ShocksundStand),
        ROUTINE(CK5_ShocksundShoot),
        ROUTINE(CK5_ShocksundGroundTileCol),
        ROUTINE(CK5_ShocksundJumpTileCol),
        ROUTINE(CK5_BarkShotTileCol),
        ROUTINE(CK5_ShocksundCol),
        ROUTINE(CK5_BarkShotCol),
    });
}

}  // namespace vedezu
