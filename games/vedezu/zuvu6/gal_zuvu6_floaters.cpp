// What hangs in Zuvu 6's air or under its ceilings: orbatrix, bipship, blorb and ceilick.
#include <cstdlib>

#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

// ---- Orbatrix: floats over the ground, curls up when Zuvu is near, and bounces about as a ball
//
// user1: bounces left; user2: units that it still rises; user3: drawn so much above its place; user4: 1 or -1, the way
// that this changes

void GalZuvu6::CK6_SpawnOrbatrix(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Orbatrix, CK_INT("CK6_OrbatrixSpawnYOffset", -384));
    face_either_way(obj);
    // It must not be 0: user3 would then never change, and CK6_OrbatrixCurl waits for user3 to
    // reach a certain height.
    obj.user4 = 1;
    CK_SetAction(obj, CK_ACTION("CK6_ACT_OrbatrixFloat0"));
}

// Idling is drawn first, in one think of eight, and leaves the rest undone. On another floor than
// Zuvu's it keeps its way. On the same floor it turns to him at any distance, but curls up only
// when he is nearer than 1280 units.
void GalZuvu6::CK6_OrbatrixFloat(CK_object &obj) {
    if (US_RndT() < CK_INT("CK6_OrbatrixIdleChance", 32)) {
        obj.currentAction = CK_ACTION("CK6_ACT_OrbatrixUncurl2");
        return;
    }
    if (!_on_zuvus_floor(obj)) return;
    const int dx = s16(ck_zuvuObj->posX - obj.posX);
    obj.xDirection = dx < 0 ? IN_motion_Left : IN_motion_Right;
    if (std::abs(dx) < CK_INT("CK6_OrbatrixCurlZuvuXRadius", 1280))
        obj.currentAction = CK_ACTION("CK6_ACT_OrbatrixCurl0");
}

void GalZuvu6::CK6_OrbatrixDraw(CK_object &obj) {
    const uint16_t height = obj.posY;  // a turn may seat it elsewhere while it is raised
    // Y grows downwards, so a positive user3 shows it higher than it is. The bobbing is in the
    // picture alone, and posY is put back right after the drawing.
    obj.posY = u16(obj.posY - obj.user3);
    CK_BasicDrawFunc2(obj);
    obj.posY = height;
    const int highest = CK_INT("CK6_OrbatrixMaxFloatYVel", 128);
    obj.user3 = int16_t(obj.user3 + obj.user4 * SD_GetSpriteSync() * 4);
    // The swing is held at its limit and turned there. From 124, two tics add 8 and make 132,
    // which becomes 128 with user4 at -1; the next draws bring it down to -128, where it turns
    // again.
    if (obj.user3 > highest || obj.user3 < -highest) {
        obj.user3 = int16_t(obj.user3 > 0 ? highest : -highest);
        obj.user4 = obj.user3 > 0 ? -1 : 1;
    }
}

// A shot uses itself up and makes it uncurl, but doesn't stun it. Touching Zuvu does nothing in
// this state.
void GalZuvu6::CK6_OrbatrixCol(CK_object &obj, CK_object &other) {
    if (other.type != CT_Stunner) return;
    CK_ShotHit(other);
    CK_SetAction2(obj, CK_ACTION("CK6_ACT_OrbatrixUncurl2"));
}

void GalZuvu6::CK6_OrbatrixCurl(CK_object &obj) {
    obj.visible = true;
    // It stays in this action until it is drawn at least 16 units above its place, so that the
    // ball starts clear of the ground.
    if (obj.user3 < CK_INT("CK6_OrbatrixBounceMinYVel", 16)) return;
    obj.velX = int16_t(obj.xDirection * CK_INT("CK6_OrbatrixBounceXVel", 60));
    obj.velY = int16_t(CK_INT("CK6_OrbatrixBounceYVel", -32));
    // The height that was only drawn becomes its real one, and the ball starts where it was last
    // seen: with posY 2000 and user3 40 it starts at 1960.
    obj.posY = u16(obj.posY - obj.user3);
    obj.user1 = int16_t(CK_INT("CK6_OrbatrixBounceCount", 5));
    obj.currentAction = obj.currentAction->next;
}

// The ground turns both velocities, a wall the horizontal one alone, and a ceiling by itself
// changes nothing here. So it also goes back the other way after each landing.
void GalZuvu6::CK6_OrbatrixBounceDraw(CK_object &obj) {
    draw_object(obj);
    if (obj.topTI) obj.velY = int16_t(-obj.velY);
    if (!obj.topTI && !obj.leftTI && !obj.rightTI) return;
    obj.velX = int16_t(-obj.velX);
    SD_PlaySound(CK_SOUNDNUM("SOUND_ORBATRIXBOUNCE"));
    // The order matters: at a wall without ground the count isn't touched. Of 5 bounces, the fifth
    // landing brings user1 to 0 and ends the ball.
    if (!obj.topTI || --obj.user1 > 0) return;
    CK_SetAction2(obj, CK_ACTION("CK6_ACT_OrbatrixUncurl0"));
    // CK6_OrbatrixUncurlThink counts this down, so it has to be set before that routine runs.
    obj.user2 = int16_t(CK_INT("CK6_OrbatrixRiseHeight", 384));
}

void GalZuvu6::CK6_OrbatrixCol2(CK_object &obj, CK_object &other) {
    // A shot ball bounces on the spot, since turning a velX of 0 about in CK6_OrbatrixBounceDraw
    // leaves it 0.
    if (other.type == CT_Stunner) obj.velX = 0;
    CK_DeadlyCol(obj, other);
}

// Rises by a fixed speed for each tic until the height in user2 is used up. ck_nextY is negative,
// so adding it to user2 makes that smaller: three tics give -24, and 384 becomes 360.
void GalZuvu6::CK6_OrbatrixUncurlThink(CK_object &obj) {
    ck_nextY = s16(SD_GetSpriteSync() * CK_INT("CK6_OrbatrixRiseYVel", -8));
    obj.user2 = s16(obj.user2 + ck_nextY);
    if (obj.user2 > 0) return;
    // Takes back what the last step went too far. With 10 units left and a step of -16, user2 ends
    // at -6 and the step becomes -10, so the whole rise is exact whatever the length of the
    // frames.
    ck_nextY = s16(ck_nextY - obj.user2);
    obj.velX = obj.velY = 0;  // it may still have to sink a little
    obj.currentAction = obj.currentAction->next;
}

// ---- Bipship: flies over the ground, and shoots at Zuvu when he is before it. A shot brings it down, but not its pilot

void GalZuvu6::CK6_SpawnBipship(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Bipship, CK_INT("CK6_BipshipSpawnYOffset", -384));
    obj.yDirection = IN_motion_None;
    face_either_way(obj);
    obj.velX = int16_t(obj.xDirection * CK_INT("CK6_BipshipInitXVel", 20));
    CK_SetAction(obj, CK_ACTION("CK6_ACT_BipshipFly0"));
    // The crash will set a bip down in this level, so its pictures are marked now, together with
    // the ship.
    CA_MARKLUMP("LUMP_BIP");
    CA_MARKLUMP("LUMP_BIPSQUISHED");
}

// The direction, 1 or -1, is the acceleration and 20 the highest speed. After a turn the ship
// therefore slows down first and then gathers speed the other way.
void GalZuvu6::CK6_BipshipTurn(CK_object &obj) {
    CK_PhysAccelHorz(obj, obj.xDirection, CK_INT("CK6_BipshipXAccel", 20));
}

// First chooses the way it would like to go, then lets the ground and walls overrule that, and
// turns if the result isn't its present way. A shot is fired before the way is checked.
void GalZuvu6::CK6_BipshipFly(CK_object &obj) {
    CK6_BipshipTurn(obj);
    int direction = obj.xDirection;
    const int feet = ck_zuvuObj->clipRects.unitY2 - obj.clipRects.unitY2;
    // One unsigned comparison tests both ends of a range, here feet from -256 to 256. With -300
    // the sum is -44, which wraps to 65492 and fails.
    if (u16(feet + CK_INT("CK6_BipshipSearchYOffset", 256)) <= CK_INT("CK6_BipshipSearchYDiameter", 512)) {
        direction = ck_zuvuObj->posX < obj.posX ? IN_motion_Left : IN_motion_Right;
        // The chance grows with the tics of the frame, so the rate of fire hardly depends on the
        // frame's length: two tics give 8 in 256.
        if (direction == obj.xDirection && US_RndT() < 4 * SD_GetSpriteSync()) _fire(obj);
    }
    // Looks at the single column four tiles ahead. If Zuvu is behind the ship but the way to him
    // ends there, this turns the wish back, and it flies on as before.
    if (_way_ends(obj.clipRects.tileXmid + 4 * direction, obj)) direction = -direction;
    if (direction == obj.xDirection) return;
    obj.xDirection = int16_t(direction);
    CK_SetAction2(obj, CK_ACTION("CK6_ACT_BipshipTurn0"));
}

// In that column, by a wall or because no ground is there.
bool GalZuvu6::_way_ends(int tileX, const CK_object &ship) const {
    // Either side of a wall counts, since the ship may come from left or right, and so does a wall
    // at any height that the ship takes up.
    for (int y = ship.clipRects.tileY1; y <= ship.clipRects.tileY2; ++y)
        if (const int tile = _fore_tile(tileX, y); TI_ForeLeft(tile) || TI_ForeRight(tile)) return true;
    // The ground must be in the row directly below the ship's lowest one.
    return !TI_ForeTop(_fore_tile(tileX, ship.clipRects.tileY2 + 1));
}

// The offset in X depends on the way it faces, as posX doesn't move when the ship turns. With 64
// across and 16 down, the shot sinks one unit for every four it flies.
void GalZuvu6::_fire(const CK_object &ship) {
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUSHOOT"));
    const bool right = ship.xDirection == IN_motion_Right;
    const int x = right ? CK_INT("CK6_BipshipShotXOffsetRight", 256) : CK_INT("CK6_BipshipShotXOffsetLeft", 0);
    CK_object &shot =
        new_by_product(CT6_EnemyShot, ship.posX + x, ship.posY + CK_INT("CK6_BipshipShotYOffset", 160), 1);
    shot.velX = int16_t(ship.xDirection * CK_INT("CK6_BipshipShotXVel", 64));
    shot.velY = int16_t(CK_INT("CK6_BipshipShotYVel", 16));
    CK_SetAction(shot, CK_ACTION("CK6_ACT_BipShot0"));
}

void GalZuvu6::CK6_BipShotDraw(CK_object &shot) {
    // Returns at once, because a removed object must not be drawn.
    if (shot.topTI || shot.bottomTI || shot.leftTI || shot.rightTI) return CK_RemoveObj(shot);
    draw_object(shot);
}

void GalZuvu6::CK6_BipshipCol(CK_object &obj, CK_object &other) {
    if (other.type != CT_Stunner) return;
    CK_ShotHit(other);
    CK_SetAction2(obj, CK_ACTION("CK6_ACT_BipshipHit0"));
}

// The wreck, the smoke and the pilot are three objects from here on. The bip appears 128 units
// above the ship's place and follows its own actions, whatever becomes of the wreck.
void GalZuvu6::CK6_BipshipCrash(CK_object &obj) {
    SD_PlaySound(CK_SOUNDNUM("SOUND_BIPSHIPCRASH"));
    CK_object &smoke =
        new_by_product(CT_Friendly, obj.posX, obj.posY + CK_INT("CK6_BipshipCrashSmokeYOffset", -384), 2);
    smoke.active = OBJ_ACTIVE;
    CK_SetAction(smoke, CK_ACTION("CK6_ACT_BipshipSmoke0"));
    face_either_way(smoke);
    CK_object &bip = new_by_product(CT6_Bip, obj.posX, obj.posY + CK_INT("CK6_BipCrashYOffset", -128));
    bip.active = OBJ_ACTIVE;
    face_either_way(bip);
    CK_SetAction(bip, CK_ACTION("CK6_ACT_BipStand0"));
}

// ---- Blorb: drifts askew, and bounces off whatever is solid

void GalZuvu6::CK6_SpawnBlorb(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Blorb, CK_INT("CK6_BlorbSpawnYOffset", -128));
    obj.clipped = CLIP_simple;
    face_either_way(obj);
    // Half of the 256 values send it down and half up; together with the random side that gives
    // four slanting ways.
    obj.yDirection = US_RndT() < 128 ? IN_motion_Down : IN_motion_Up;
    CK_SetAction(obj, CK_ACTION("CK6_ACT_Blorb0"));
}

// The fields name the side of the tile that was met: topTI is ground under it, so it turns up, and
// leftTI is the left side of a wall to its right, so it turns left. In a corner both turns happen
// in one draw.
void GalZuvu6::CK6_BlorbDraw(CK_object &obj) {
    const auto turn = [&](int16_t &direction, int to) {
        direction = int16_t(to);
        SD_PlaySound(CK_SOUNDNUM("SOUND_BLORBBOUNCE"));
    };
    if (obj.topTI || obj.bottomTI) turn(obj.yDirection, obj.topTI ? IN_motion_Up : IN_motion_Down);
    if (obj.leftTI || obj.rightTI) turn(obj.xDirection, obj.leftTI ? IN_motion_Left : IN_motion_Right);
    draw_object(obj);
}

// ---- Ceilick: lives in the ceiling, strikes who passes under it, and then laughs. user1: its home's height

void GalZuvu6::CK6_SpawnCeilick(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Ceilick);
    obj.clipped = CLIP_not;
    // The height is kept as a signed number and turned back in CK6_CeilickCol without loss: 40000
    // is stored as -25536 and becomes 40000 again.
    obj.user1 = s16(obj.posY);
    CK_SetAction(obj, CK_ACTION("CK6_ACT_CeilickWait0"));
}

void GalZuvu6::CK6_Ceilick(CK_object &obj) {
    const CK_objPhysData &box = obj.clipRects, &zuvu = ck_zuvuObj->clipRects;
    const int aside = CK_INT("CK6_CeilickSearchXRadius", 16);
    // If Zuvu is above it, the difference is negative and wraps to a large number, so the one test
    // covers 0 to 640 units below. Sideways the boxes may be up to 16 units apart: with its right
    // edge at 1000 it strikes at a Zuvu whose left edge is at 1016, but not at 1017.
    if (u16(ck_zuvuObj->posY - obj.posY) > CK_INT("CK6_CeilickSearchHeight", 640) || box.unitX2 + aside < zuvu.unitX1 ||
        box.unitX1 - aside > zuvu.unitX2)
        return;
    SD_PlaySound(CK_SOUNDNUM("SOUND_CEILICKATTACK"));
    obj.currentAction = CK_ACTION("CK6_ACT_CeilickStrike00");
}

void GalZuvu6::CK6_CeilickDescend(CK_object & /*obj*/) { SD_PlaySound(CK_SOUNDNUM("SOUND_CEILICKLAUGH")); }

void GalZuvu6::CK6_CeilickStunned(CK_object &obj) { obj.visible = true; }

// It stays where it lives, so it doesn't hop as others do.
void GalZuvu6::CK6_CeilickCol(CK_object &obj, CK_object &other) {
    if (other.type != CT_Stunner) return;
    // The height is put back before the stun, so that it is stunned at home wherever the strike
    // had brought it.
    obj.posY = u16(obj.user1);
    _stun(obj, other, CK_ACTION("CK6_ACT_CeilickStunned0"));
}

void GalZuvu6::add_floater_routines() {
    using Module = GalZuvu6;
    // _way_ends and _fire are missing because CK6_BipshipFly calls them itself.
    add_routines({
        ROUTINE(CK6_OrbatrixFloat),
        ROUTINE(CK6_OrbatrixDraw),
        ROUTINE(CK6_OrbatrixCol),
        ROUTINE(CK6_OrbatrixCurl),
        ROUTINE(CK6_OrbatrixBounceDraw),
        ROUTINE(CK6_OrbatrixCol2),
        ROUTINE(CK6_OrbatrixUncurlThink),
        ROUTINE(CK6_BipshipTurn),
        ROUTINE(CK6_BipshipFly),
        ROUTINE(CK6_BipshipCol),
        ROUTINE(CK6_BipshipCrash),
        ROUTINE(CK6_BipShotDraw),
        ROUTINE(CK6_BlorbDraw),
        ROUTINE(CK6_Ceilick),
        ROUTINE(CK6_CeilickDescend),
        ROUTINE(CK6_CeilickStunned),
        ROUTINE(CK6_CeilickCol),
    });
}

}  // namespace vedezu
