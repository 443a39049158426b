// Who walks on Zuvu 5's floors: sparky, ampton, shelley, robo red, and Durura.
#include "games/vedezu/zuvu5/gal_zuvu5.h"

namespace vedezu {

// ---- Sparky: looks around for Zuvu, and charges at him. user1: how often it still stamps before that

void GalZuvu5::CK5_SpawnSparky(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT5_Sparky, CK_INT("CK5_SparkySpawnYOffset", -256));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK5_ACT_Sparky0"));
}

// A draw below the chance starts the search, so a larger constant makes Sparky look around more
// often. Clearing ck_nextX drops the step already planned.
void GalZuvu5::CK5_SparkyWait(CK_object &obj) {
    if (US_RndT() >= CK_INT("CK5_SparkySearchChance", 64)) return;
    obj.currentAction = CK_ACTION("CK5_ACT_SparkySearch0");
    ck_nextX = 0;
}

void GalZuvu5::_search(CK_object &sparky, int direction) {
    const CK_object &zuvu = *ck_zuvuObj;
    // Feet are compared with one tile added, then cut to 16 bits, so a single test covers both
    // ends of the range. Feet one tile and one unit above Sparky's give -1, which wraps to 65535
    // and fails; level feet give exactly TILEGLOBAL.
    const int lower = u16(zuvu.clipRects.unitY2 + TILEGLOBAL - sparky.clipRects.unitY2);
    const bool there = direction == IN_motion_Left ? zuvu.posX < sparky.posX : zuvu.posX > sparky.posX;
    if (!there || lower >= CK_INT("CK5_SparkySearchYRadius", 512)) return;
    sparky.xDirection = int16_t(direction);
    SD_PlaySound(CK_SOUNDNUM("SOUND_SPARKYPREPCHARGE"));
    sparky.currentAction = CK_ACTION("CK5_ACT_SparkyPrepCharge0");
    sparky.user1 = int16_t(CK_INT("CK5_SparkyPrepChargeDelay", 3));
}

void GalZuvu5::CK5_SparkyPrepareCharge(CK_object &obj) {
    // The count drops before the test: a start of 3 passes through 2 and 1, and the third call
    // begins the charge. user1 must be at least 1 on entry.
    if (--obj.user1 == 0) obj.currentAction = CK_ACTION("CK5_ACT_SparkyCharge0");
}

void GalZuvu5::CK5_SparkyCharge0(CK_object & /*obj*/) { SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUWALK0")); }

void GalZuvu5::CK5_SparkyCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
    if (other.type == CT_Stunner) CK_StunCreature(obj, other, CK_ACTION("CK5_ACT_SparkyStunned0"));
}

void GalZuvu5::CK5_SparkyTileCol(CK_object &obj) {
    if (_faces_wall(obj) || !obj.topTI) _turn_back(obj, CK_ACTION("CK5_ACT_SparkyTurn0"));
    draw_object(obj);
}

// ---- Ampton: looks after computers, and climbs poles. Its middle is the column beside its left one

void GalZuvu5::CK5_SpawnAmpton(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT5_Ampton, CK_INT("CK5_AmptonSpawnYOffset", -128));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK5_ACT_Ampton0"));
}

// The mask drops the top bit of the tile's misc value, so a tile with 128 added still matches its
// plain kind: 129 reads as 1.
int GalZuvu5::_kind_at(int tileX, int tileY) const { return TI_ForeMisc(CA_TileAtPos(tileX, tileY, 1)) & 127; }

void GalZuvu5::CK5_AmptonWalk(CK_object &obj) {
    if (obj.currentAction == CK_ACTION("CK5_ACT_Ampton0")) SD_PlaySound(CK_SOUNDNUM("SOUND_AMPTONWALK0"));
    if (obj.currentAction == CK_ACTION("CK5_ACT_Ampton2")) SD_PlaySound(CK_SOUNDNUM("SOUND_AMPTONWALK1"));
    if (obj.posX % TILEGLOBAL == 0) return;

    const int x = obj.clipRects.tileX1 + 1, y = obj.clipRects.tileY1, kind = _kind_at(x, y);
    if (kind == MISCFLAG_COMPUTER) {
        obj.currentAction = CK_ACTION("CK5_ACT_AmptonComp0");
        return;
    }
    // The kind is tested before US_RndT is called, so a random number is used up only at a pole.
    // Swapping the two would change how many numbers are drawn.
    if (kind != MISCFLAG_POLE || US_RndT() >= CK_INT("CK5_AmptonClimbPoleChance", 196)) return;
    const bool below = _kind_at(x, y + 2) == MISCFLAG_POLE, above = _kind_at(x, y - 2) == MISCFLAG_POLE;
    if (!below && !above) return;
    const bool down = below && (!above || US_RndT() < 128);
    obj.yDirection = down ? IN_motion_Down : IN_motion_Up;
    obj.currentAction = CK_ACTION("CK5_ACT_AmptonPole0");
    // The pole runs through floors, which would stop a clipped Ampton. _leave_pole and a hit in
    // CK5_AmptonCol set CLIP_normal again; a new way off the pole has to do so too.
    obj.clipped = CLIP_not;
    obj.timeUntillThink = 6;  // until it has left this floor
    ck_nextX = 0;
}

// At each floor that it passes it may step off; where the pole ends it turns back.
void GalZuvu5::CK5_AmptonPoleClimb(CK_object &obj) {
    const CK_objPhysData &box = obj.clipRects;
    // This is the row the feet would reach with the move planned in ck_nextY. While it equals the
    // present row nothing is decided, so a floor is judged just as the feet cross into another
    // row.
    const int x = box.tileX1 + 1, row = RF_UnitToTile(u16(box.unitY2 + ck_nextY));
    if (row == box.tileY2) return;
    const bool up = obj.yDirection == IN_motion_Up;
    // The floor is the tile whose top edge the feet are crossing. From row 10 up into row 9 it is
    // 9 + 1 = 10; from row 10 down into row 11 it is 11 itself.
    const int floor = up ? row + 1 : row;
    const auto has_top = [&](int y) { return TI_ForeTop(CA_TileAtPos(x, y, 1)) != 0; };
    const auto is_pole = [&](int y) { return _kind_at(x, y) == MISCFLAG_POLE; };
    if (has_top(floor) && !has_top(floor - 1)) {
        // Going up, there must still be pole 4 rows above the new row, or Ampton surely steps off;
        // going down, the new row itself must be pole. Even then a draw of 128 or more steps off,
        // so raising that constant keeps Ampton on the pole longer.
        const bool goes_on = is_pole(up ? row - CK_INT("CK5_AmptonPoleMinHeight", 4) : row);
        if (!goes_on || US_RndT() >= CK_INT("CK5_AmptonPoleDismountChance", 128)) _leave_pole(obj);
    } else if (!is_pole(up ? row - 1 : row)) {
        ck_nextY = 0;
        obj.yDirection = up ? IN_motion_Down : IN_motion_Up;
    }
}

// Shifts posY so that the feet end on the last unit of the row above the floor, whichever way
// Ampton came. With rows of 256 units, feet 16 units into the floor's tile on the way up move 16 +
// 1 = 17 up; feet at 240 on the way down move 255 - 240 = 15 down.
void GalZuvu5::_leave_pole(CK_object &ampton) {
    CK_objPhysData &box = ampton.clipRects;
    const int below_edge = box.unitY2 % TILEGLOBAL;
    if (ampton.yDirection == IN_motion_Up) {
        ampton.posY = u16(ampton.posY - (below_edge + 1));
        box.unitY2 = u16(box.unitY2 - (below_edge + 1));
    } else {
        ampton.posY = u16(ampton.posY + 255 - below_edge);
        box.unitX2 = u16(box.unitX2 + 255 - below_edge);  // a slip of the pen, which recorded demos may rely on
    }
    ampton.clipped = CLIP_normal;
    ampton.yDirection = IN_motion_Down;
    ampton.currentAction = CK_ACTION("CK5_ACT_AmptonDismount0");
    // A small push down is planned and carried out at once, so that Ampton meets the floor.
    // Clipping has to be normal again before this update.
    ck_nextY = 16;
    CK_PhysUpdateNormalObj(ampton);
    ampton.timeUntillThink = 4;  // until it has left this pole
}

void GalZuvu5::CK5_AmptonSwitch(CK_object &obj) { obj.timeUntillThink = 4; }  // until it has left this computer

void GalZuvu5::CK5_AmptonCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) {
        if (obj.currentAction == CK_ACTION("CK5_ACT_AmptonPole2"))
            CK_KillZuvu();
        else
            CK_PhysPushX(other, obj);
    } else if (other.type == CT_Stunner) {
        // The shot may hit Ampton on a pole, where it is unclipped and perhaps heading up. Normal
        // clipping, a downward direction and no leftover speed let it drop and land.
        obj.clipped = CLIP_normal;
        obj.yDirection = IN_motion_Down;
        obj.velY = 0;
        SD_PlaySound(CK_SOUNDNUM("SOUND_AMPTONSTUN"));
        CK_StunCreature(obj, other, CK_ACTION("CK5_ACT_AmptonStunned0"));
    }
}

// After each turn it is seated anew, so the next test may turn it again.
void GalZuvu5::CK5_AmptonTileCol(CK_object &obj) {
    const auto turn_to = [&](int direction) {
        obj.posX = u16(obj.posX - obj.deltaPosX);
        obj.xDirection = int16_t(direction);
        CK_SetAction2(obj, CK_ACTION("CK5_ACT_AmptonTurn0"));
    };
    if (obj.xDirection == IN_motion_Right && obj.leftTI) turn_to(IN_motion_Left);
    if (obj.xDirection == IN_motion_Left && obj.rightTI) turn_to(IN_motion_Right);
    if (!obj.topTI) turn_to(-obj.xDirection);
    draw_object(obj);
}

// ---- Shelley: waits on ledges for Zuvu to come by below, dives at him, and explodes

void GalZuvu5::CK5_SpawnShelly(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT5_Sparky);
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK5_ACT_Shelly0"));
}

void GalZuvu5::CK5_ShellyWait(CK_object &obj) {
    const CK_objPhysData &box = obj.clipRects, &zuvu = ck_zuvuObj->clipRects;
    // Multiplying by the direction makes the distance positive when Zuvu is in front, whichever
    // way Shelley faces. With direction -1 and Zuvu 300 units to the left it is -300 * -1 = 300,
    // inside the open range from 256 to 768. His top must also be no higher than Shelley's feet.
    const int ahead = (zuvu.unitXmid - box.unitXmid) * obj.xDirection;
    if (zuvu.unitY1 < box.unitY2 || ahead <= CK_INT("CK5_ShelleyDiveMinX", 256) ||
        ahead >= CK_INT("CK5_ShelleyDiveMaxX", 768))
        return;
    obj.velX = int16_t(obj.xDirection * CK_INT("CK5_ShelleyDiveXVel", 16));
    obj.velY = int16_t(CK_INT("CK5_ShelleyDiveYVel", -24));
    obj.currentAction = CK_ACTION("CK5_ACT_ShellyDive0");
    ck_nextX = ck_nextY = 0;
}

void GalZuvu5::CK5_ShellyStartJump(CK_object &obj) { obj.xDirection = int16_t(-obj.xDirection); }

void GalZuvu5::CK5_SpawnShellyBits(CK_object &obj) {
    _throw_piece(obj.posX, obj.posY, CK_INT("CK5_ShelleyBits0XVel", 32), CK_INT("CK5_ShelleyBits0YVel", -24),
                 CK_ACTION("CK5_ACT_ShellyBits0"));
    _throw_piece(obj.posX, obj.posY, CK_INT("CK5_ShelleyBits1XVel", -32), CK_INT("CK5_ShelleyBits1YVel", -24),
                 CK_ACTION("CK5_ACT_ShellyBits1"));
}

// The blast is a piece of its own, thrown without speed, so Shelley's object can go on with the
// dying row at the same time.
void GalZuvu5::_explode(CK_object &shelly, const CK_action *dying) {
    SD_PlaySound(CK_SOUNDNUM("SOUND_SHELLYEXPLODE"));
    CK_SetAction2(shelly, dying);
    _throw_piece(shelly.posX, shelly.posY, 0, 0, CK_ACTION("CK5_ACT_ShellyExplode0"));
}

void GalZuvu5::CK5_ShellyCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) {
        CK_PhysPushX(other, obj);
        const int middle = other.clipRects.unitXmid;
        // Zuvu has been pushed already; the explosion follows only if his middle lies within
        // Shelley's width, edges included.
        if (middle < obj.clipRects.unitX1 || middle > obj.clipRects.unitX2) return;
    } else if (other.type == CT_Stunner) {
        CK_ShotHit(other);
    } else if (other.type == CT5_EnemyShot) {
        CK_RemoveObj(other);
    } else {
        return;
    }
    _explode(obj, obj.topTI ? CK_ACTION("CK5_ACT_ShellyDieGround") : CK_ACTION("CK5_ACT_ShellyDieAir"));
}

void GalZuvu5::CK5_ShellyGroundTileCol(CK_object &obj) {
    if (_faces_wall(obj)) {
        obj.posX = u16(obj.posX - obj.deltaPosX);
        obj.xDirection = int16_t(-obj.xDirection);
    } else if (!obj.topTI) {
        obj.posX = u16(obj.posX - obj.deltaPosX);
        CK_SetAction2(obj, CK_ACTION("CK5_ACT_ShellyWait0"));
    }
    draw_object(obj);
}

void GalZuvu5::CK5_ShellyAirTileCol(CK_object &obj) {
    if (obj.leftTI || obj.rightTI) obj.velX = 0;
    if (obj.topTI) _explode(obj, CK_ACTION("CK5_ACT_ShellyDieAir"));
    draw_object(obj);
}

// ---- Robo red: nothing stuns it, and ten shots at a time push it back. user1: shots left

void GalZuvu5::CK5_SpawnRobo(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT5_Robo, CK_INT("CK5_RoboSpawnYOffset", -1024));
    face_either_way(obj);
    obj.yDirection = IN_motion_None;
    CK_SetAction(obj, CK_ACTION("CK5_ACT_Robo0"));
}

void GalZuvu5::CK5_RoboMove(CK_object &obj) {
    const CK_objPhysData &box = obj.clipRects, &zuvu = ck_zuvuObj->clipRects;
    // The 64 bit of posX splits the walk into stretches: positions 0 to 63 may shoot, 64 to 127
    // may not, and so on. The other tests demand that Zuvu's height overlap Robo's; edges that
    // merely meet don't count.
    if (obj.posX & 64 || zuvu.unitY2 <= box.unitY1 || zuvu.unitY1 >= box.unitY2) return;
    if (US_RndT() >= CK_INT("CK5_RoboShootChance", 16)) return;
    face_zuvu(obj, IN_motion_Right);
    obj.user1 = int16_t(CK_INT("CK5_RoboNumShots", 10));
    obj.currentAction = CK_ACTION("CK5_ACT_RoboShoot0");
}

void GalZuvu5::CK5_RoboCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Stunner) {
        CK_ShotHit(other);
        face_zuvu(obj, IN_motion_Right);
        // A hit starts the count over, even in the middle of a volley, so steady fire at Robo
        // keeps it shooting.
        obj.user1 = int16_t(CK_INT("CK5_RoboNumShots", 10));
        CK_SetAction2(obj, CK_ACTION("CK5_ACT_RoboShoot0"));
    } else if (other.type == CT_Player) {
        CK_KillZuvu();
    }
}

void GalZuvu5::CK5_RoboShoot(CK_object &obj) {
    // The shot below is still tried when the count reaches 0, so a start of 10 makes ten attempts,
    // with user1 running from 9 to 0. An attempt that yields no shot is counted too, but brings no
    // recoil.
    if (--obj.user1 == 0) obj.currentAction = CK_ACTION("CK5_ACT_Robo0");
    CK_object *shot =
        _shoot(obj, CK_INT("CK5_RoboShotRightXOffset", 896), CK_INT("CK5_RoboShotLeftXOffset", 0),
               CK_INT("CK5_RoboShotYOffset", 512), CK_INT("CK5_RoboShotXVelocity", 60), CK_ACTION("CK5_ACT_RoboShot0"));
    if (!shot) return;
    const int aside = CK_INT("CK5_RoboShotYVelocity", 8);
    // Odd counts go up and even ones down: the first shot, at 9, gets -8 and the next, at 8, gets
    // 8.
    shot->velY = int16_t(obj.user1 & 1 ? -aside : aside);
    SD_PlaySound(CK_SOUNDNUM("SOUND_ENEMYSHOOT"));
    ck_nextX = s16(-obj.xDirection * CK_INT("CK5_RoboShotRecoil", 64));
}

void GalZuvu5::CK5_RoboShotCol(CK_object &shot, CK_object &other) {
    if (other.type != CT_Player) return;
    CK_KillZuvu();
    CK_SetAction2(shot, CK_ACTION("CK5_ACT_RoboShotHit0"));
}

void GalZuvu5::CK5_RoboShotTileCol(CK_object &shot) {
    if (_touches_anything(shot)) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_ENEMYSHOTHIT"));
        CK_SetAction2(shot, CK_ACTION("CK5_ACT_RoboShotHit0"));
    }
    draw_object(shot);
}

// ---- Durura, deep in thought

void GalZuvu5::CK5_SpawnDurura(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT5_Durura, CK_INT("CK5_DururaSpawnYOffset", -128));
    face_either_way(obj);
    obj.yDirection = IN_motion_None;
    CK_SetAction(obj, CK_ACTION("CK5_ACT_DururaWalk1"));
}

void GalZuvu5::CK5_DururaWalk(CK_object &obj) {
    if (US_RndT() >= CK_INT("CK5_DururaTurnChance", 10)) return;
    ck_nextX = 0;
    face_either_way(obj);
    obj.currentAction = CK_ACTION("CK5_ACT_DururaWait");
}

void GalZuvu5::CK5_DururaColFunc(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player && other.currentAction && other.currentAction->collide) CK_PhysPushX(other, obj);
    if (other.type == CT_Stunner) CK_StunCreature(obj, other, CK_ACTION("CK5_ACT_DururaStun0"));
}

// A routine has to stand in this table before an action row can name it. Helpers such as _search
// and _explode are called directly and stay out; CK5_SpawnShellyBits is listed because it works on
// an object, not a tile.
void GalZuvu5::add_walker_routines() {
    using Module = GalZuvu5;
    add_routines({
        ROUTINE(CK5_SparkyWait),        ROUTINE(CK5_SparkySearchLeft),
        ROUTINE(CK5_SparkySearchRight), ROUTINE(CK5_SparkyPrepareCharge),
        ROUTINE(CK5_SparkyCharge0),     ROUTINE(CK5_SparkyCharge1),
        ROUTINE(CK5_SparkyCol),         ROUTINE(CK5_SparkyTileCol),
        ROUTINE(CK5_AmptonWalk),        ROUTINE(CK5_AmptonPoleClimb),
        ROUTINE(CK5_AmptonSwitch),      ROUTINE(CK5_AmptonCol),
        ROUTINE(CK5_AmptonTileCol),     ROUTINE(CK5_ShellyWait),
        ROUTINE(CK5_ShellyStartJump),   ROUTINE(CK5_SpawnShellyBits),
        ROUTINE(CK5_ShellyCol),         ROUTINE(CK5_ShellyGroundTileCol),
        ROUTINE(CK5_ShellyAirTileCol),  ROUTINE(CK5_RoboMove),
        ROUTINE(CK5_RoboShoot),         ROUTINE(CK5_RoboCol),
        ROUTINE(CK5_RoboShotCol),       ROUTINE(CK5_RoboShotTileCol),
        ROUTINE(CK5_DururaWalk),        ROUTINE(CK5_DururaColFunc),
    });
}

}  // namespace vedezu
