// What flies over Zuvu 4's forests: the bluebird, which may come out of an egg, and the skypest.
#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

// ---- Egg: breaks when Zuvu touches it or shoots at it

void GalZuvu4::CK4_SpawnEgg(int tileX, int tileY) {
    CK_object &egg = new_creature(tileX, tileY, CT4_Egg, -CK_INT("CK4_EggSpawnYOffset", 113), 2);
    egg.xDirection = IN_motion_Right;
    CK_SetAction(egg, CK_ACTION("CK4_ACT_Egg0"));
}

// Anything but Zuvu or a shot leaves the egg whole. The new type and action turn this same object
// into the shell, so it can't hatch twice by way of a shell that still counts as an egg.
void GalZuvu4::CK4_EggCol(CK_object &egg, CK_object &other) {
    if (other.type != CT_Player && other.type != CT_Stunner) return;
    if (other.type == CT_Stunner) CK_ShotHit(other);
    egg.type = CT_Friendly;
    egg.active = OBJ_EXISTS_ONLY_ONSCREEN;
    CK_SetAction(egg, CK_ACTION("CK4_ACT_Eggshell0"));

    // Less posY is higher up: the bird starts 128 units above the shell's position and comes down
    // from there.
    CK_object &bird = new_by_product(CT4_Bird, egg.posX, egg.posY - CK_INT("CK4_BirdHatchYOffset", 128));
    bird.active = OBJ_ACTIVE;
    bird.yDirection = IN_motion_Down;
    face_zuvu(bird);
    CK_SetAction(bird, CK_ACTION("CK4_EggHatchAction"));

    // The bits start at the same point and differ only in action and speed: A flies up to the
    // left, B mirrors it to the right, and C goes straight up, faster than both.
    const auto splinter = [&](const CK_action *action, int velX, int velY) {
        CK_object &bit = new_by_product(CT_Friendly, egg.posX, egg.posY);
        bit.yDirection = IN_motion_Down;
        bit.velX = int16_t(velX);
        bit.velY = int16_t(velY);
        CK_SetAction(bit, action);
    };
    splinter(CK_ACTION("CK4_ACT_EggshellBitA0"), CK_INT("CK4_BirdEggShellBitAXVel", -28),
             CK_INT("CK4_BirdEggShellBitAYVel", -40));
    splinter(CK_ACTION("CK4_ACT_EggshellBitB0"), CK_INT("CK4_BirdEggShellBitBXVel", 28),
             CK_INT("CK4_BirdEggShellBitBYVel", -40));
    splinter(CK_ACTION("CK4_ACT_EggshellBitC0"), CK_INT("CK4_BirdEggShellBitCXVel", 0),
             CK_INT("CK4_BirdEggShellBitCYVel", -56));
}

void GalZuvu4::CK4_EggshellDraw(CK_object &shell) {
    // topTI is set while there is ground below; without this stop, the sideways speed would carry
    // the piece on along the floor.
    if (shell.topTI) shell.velX = shell.velY = 0;
    draw_object(shell);
}

// ---- Bluebird: walks after Zuvu, and flies up to him. user1 in flight: see _chase_zuvu

void GalZuvu4::CK4_SpawnBird(int tileX, int tileY) {
    CK_object &obj =
        new_by_product(CT4_Bird, RF_TileToUnit(tileX), RF_TileToUnit(tileY) - CK_INT("CK4_BirdSpawnYOffset", 241), 2);
    obj.active = OBJ_ACTIVE;
    obj.yDirection = IN_motion_Down;
    face_zuvu(obj);
    CK_SetAction(obj, CK_ACTION("CK4_ACT_BirdHatched0"));
}

void GalZuvu4::CK4_BirdWalk(CK_object &obj) {
    face_zuvu(obj);
    const CK_object &zuvu = *ck_zuvuObj;
    const CK_action *const fly = CK_ACTION("CK4_ACT_BirdFly0");
    // Positive when Zuvu's feet are above the bird's. With the bird's at 5000 and his at 4200 it
    // is 800, enough to fly; at 4300 it is 700, and the bird goes on walking.
    const int higher = obj.clipRects.unitY2 - zuvu.clipRects.unitY2;
    // Zuvu must stand on something, so a mere jump doesn't lure the bird up, and the flight's box
    // has to fit where the bird is now.
    if (higher < CK_INT("CK4_BirdWalkZuvuYHeight", 768) || !zuvu.topTI || !CK_PreviewClipRects(obj, fly)) return;
    obj.currentAction = fly;
    // CLIP_simple belongs to flight and CLIP_normal to the ground; whatever changes between the
    // two has to change the clipping as well.
    obj.clipped = CLIP_simple;
    obj.velY = int16_t(CK_INT("CK4_BirdInitialFlyVel", -8));
    // A leftover 1 would keep _chase_zuvu from turning the bird to Zuvu.
    obj.user1 = 0;
}

void GalZuvu4::CK4_BirdFly(CK_object &obj) {
    _chase_zuvu(obj, CK_INT("CK4_BirdFlyXAccel", 16), CK_INT("CK4_BirdFlyYAccel", 16));
}

// It was stunned. Its stars are gone with its sleep.
void GalZuvu4::CK4_BirdRecover(CK_object &obj) {
    CK_RemoveOtherSprites(obj);
    obj.type = CT4_Bird;
}

void GalZuvu4::CK4_BirdCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
    if (other.type != CT_Stunner) return;
    // The shot may hit it in flight, so the clipping for the ground has to be back before it is
    // stunned.
    obj.clipped = CLIP_normal;
    CK4_BirdHatchedCol(obj, other);
}

void GalZuvu4::CK4_BirdHatchedCol(CK_object &obj, CK_object &other) {
    if (other.type != CT_Stunner) return;
    obj.velX = 0;
    CK_StunCreature(obj, other, CK_ACTION("CK4_ACT_BirdStunned0"));
}

// It turns at walls, but at a ledge it flies.
void GalZuvu4::CK4_BirdDraw(CK_object &obj) {
    // The sides are those of the tile: who moves right runs into a tile's left side, and the other
    // way round.
    if ((obj.xDirection == IN_motion_Right && obj.leftTI) || (obj.xDirection == IN_motion_Left && obj.rightTI)) {
        // Takes back this frame's step, so that the bird doesn't stay against the wall it turns
        // from.
        obj.posX = u16(obj.posX - obj.deltaPosX);
        obj.xDirection = int16_t(-obj.xDirection);
        // US_RndT gives 0 to 255, so the pause is 0 to 7 tics; a 100 makes 3.
        obj.timeUntillThink = uint16_t(US_RndT() / CK_INT("CK4_BirdWallCooldownDivisor", 32));
        CK_SetAction2(obj, obj.currentAction);
    }
    // No ground any more: it starts with a push upwards instead of falling.
    if (!obj.topTI) {
        obj.velY = int16_t(-CK_INT("CK4_BirdFlyYAccel", 16));
        obj.clipped = CLIP_simple;
        CK_SetAction2(obj, CK_ACTION("CK4_ACT_BirdFly0"));
    }
    draw_object(obj);
}

void GalZuvu4::CK4_BirdLandingDraw(CK_object &obj) {
    if (obj.topTI) CK_SetAction2(obj, CK_ACTION("CK4_ACT_BirdWalk0"));
    draw_object(obj);
}

void GalZuvu4::CK4_BirdFlyingDraw(CK_object &obj) {
    // While floor or ceiling is in the way, _chase_zuvu must not turn the bird. The flag is
    // cleared below, once both are free.
    if (obj.topTI || obj.bottomTI) obj.user1 = 1;
    // Tests the speed, not xDirection, since a bird that has just turned may still drift the old
    // way.
    if ((obj.rightTI && obj.velX < 0) || (obj.leftTI && obj.velX > 0)) {
        obj.velX = 0;
        obj.xDirection = int16_t(-obj.xDirection);
    }
    // It lands only on ground whose topTI is exactly 1, and only if Zuvu's feet are less than 128
    // units below its own; if he is further down, it stays in the air.
    if (obj.topTI == 1 && _to_zuvus_feet(obj) < CK_INT("CK4_BirdLandYOffset", 128)) return _try_to_land(obj);
    if (!obj.topTI && !obj.bottomTI) obj.user1 = 0;
    draw_object(obj);
}

// Its legs are longer than the box in which it flies: does it find the ground below? Its picture stays for this frame.
void GalZuvu4::_try_to_land(CK_object &bird) {
    const CK_action *const flight = bird.currentAction;
    bird.clipped = CLIP_normal;
    CK_SetAction2(bird, CK_ACTION("CK4_ACT_BirdWalk0"));
    ck_nextX = 0;
    // The test is a drop of 128 units with the walker's box: if that meets ground, the bird stays
    // a walker.
    ck_nextY = int16_t(CK_INT("CK4_BirdLandYOffset", 128));
    CK_PhysUpdateSimpleObj(bird);
    if (bird.topTI) return;
    bird.clipped = CLIP_simple;
    CK_SetAction2(bird, flight);
}

// ---- Skypest: can't be stunned, but shots push it away, and Zuvu's pogo stick squashes it while it sits

void GalZuvu4::CK4_SpawnSkypest(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Skypest);
    face_either_way(obj);
    obj.yDirection = US_RndT() < 128 ? IN_motion_Down : IN_motion_Up;
    CK_SetAction(obj, CK_ACTION("CK4_ACT_SkypestFly0"));
}

void GalZuvu4::CK4_SkypestFly(CK_object &obj) {
    const int tics = SD_GetSpriteSync();
    // The chance grows with the tics that have passed, so the frame rate hardly matters: with 4
    // tics it is 4 in 256.
    if (US_RndT() < tics) obj.xDirection = int16_t(-obj.xDirection);
    if (obj.yDirection == IN_motion_Up && US_RndT() < tics) obj.yDirection = IN_motion_Down;
    // Twice as likely as the turn downwards, so it spends more time rising than sinking. A turn
    // made in the line above can be undone here at once.
    if (obj.yDirection == IN_motion_Down && US_RndT() < 2 * tics) obj.yDirection = IN_motion_Up;
    CK_PhysAccelHorz(obj, obj.xDirection, CK_INT("CK4_SkypestAccelX", 20));
    CK_PhysAccelVert1(obj, obj.yDirection, CK_INT("CK4_SkypestAccelY", 20));
}

void GalZuvu4::CK4_SkypestTakeoff(CK_object &obj) {
    obj.yDirection = IN_motion_Up;
    obj.velY = int16_t(CK_INT("CK4_SkypestTakeoffYVel", -16));
    // Lifts it by more than the 128 units that CK4_SkypestDraw lowered it by when it sat down.
    ck_nextY = int16_t(CK_INT("CK4_SkypestTakeoffYOffset", -144));
}

void GalZuvu4::CK4_SkypestAirCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
    if (other.type != CT_Stunner) return;
    // The push replaces the speed and doesn't add to it. A shot's sideways direction comes first;
    // the vertical one counts only without it.
    if (other.xDirection)
        obj.velX = int16_t(other.xDirection * CK_INT("CK4_SkypestAccelX", 20));
    else if (other.yDirection)
        obj.velY = int16_t(other.yDirection * CK_INT("CK4_SkypestAccelY", 20));
    CK_ShotHit(other);
}

void GalZuvu4::CK4_SkypestGroundCol(CK_object &obj, CK_object &other) {
    if (other.currentAction != CK_ACTION("CK_ACT_zuvuPogo1") && other.currentAction != CK_ACTION("CK_ACT_zuvuPogo2") &&
        other.currentAction != CK_ACTION("CK_ACT_zuvuPogo3"))
        return;
    CK_SetAction2(obj, CK_ACTION("CK4_ACT_SkypestSquish0"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_SKYPESTSQUISH"));
    // No longer a skypest to whoever checks the type.
    obj.type = CT_Friendly;
}

void GalZuvu4::CK4_SkypestDraw(CK_object &obj) {
    if (obj.bottomTI) {
        obj.velY = int16_t(CK_INT("CK4_SkypestHitCeilingYVel", 8));
        obj.yDirection = IN_motion_Down;
    }
    // In a corner it doesn't sit down: the checks below turn it away from the wall first.
    if (obj.topTI && !obj.rightTI && !obj.leftTI) {
        obj.posY = u16(obj.posY + CK_INT("CK4_SkypestPreenYOffset", 128));
        CK_SetAction2(obj, CK_ACTION("CK4_ACT_SkypestPreen0"));
    }
    // Sets the direction away from the wall instead of reversing it, so touching the wall for
    // several frames can't turn it back.
    if (obj.leftTI) {
        obj.velX = 0;
        obj.xDirection = IN_motion_Left;
    }
    if (obj.rightTI) {
        obj.velX = 0;
        obj.xDirection = IN_motion_Right;
    }
    draw_object(obj);
}

void GalZuvu4::add_bird_routines() {
    using Module = GalZuvu4;
    // Spawn methods and _try_to_land are called from code, not from action rows, so they have no
    // entry.
    add_routines({
        ROUTINE(CK4_EggCol),
        ROUTINE(CK4_EggshellDraw),
        ROUTINE(CK4_BirdWalk),
        ROUTINE(CK4_BirdFly),
        ROUTINE(CK4_BirdRecover),
        ROUTINE(CK4_BirdCol),
        ROUTINE(CK4_BirdHatchedCol),
        ROUTINE(CK4_BirdDraw),
        ROUTINE(CK4_BirdLandingDraw),
        ROUTINE(CK4_BirdFlyingDraw),
        ROUTINE(CK4_SkypestFly),
        ROUTINE(CK4_SkypestTakeoff),
        ROUTINE(CK4_SkypestAirCol),
        ROUTINE(CK4_SkypestGroundCol),
        ROUTINE(CK4_SkypestDraw),
    });
}

}  // namespace vedezu
