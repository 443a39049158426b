// Who hangs in Zuvu 5's air: volteface, slicestar, spirogrip, spindred and sphereful.
#include <algorithm>

#include "games/vedezu/zuvu5/gal_zuvu5.h"

namespace vedezu {

// ---- Volteface: runs for ever along a track of arrows in the info plane, see follow_arrows

void GalZuvu5::CK5_SpawnVolte(int tileX, int tileY) {
    // Arrows count 0 up, 1 right, 2 down, 3 left. The left neighbour leads here when it points
    // right, the one above when it points down.
    static constexpr struct {
        int x, y, arrow;  // a neighbour, and the arrow there that leads here
    } NEIGHBOURS[] = {{-1, 0, 1}, {1, 0, 3}, {0, -1, 2}, {0, 1, 0}};
    CK_object &obj = new_creature(tileX, tileY, CT5_Volte, 0, 2);
    obj.yDirection = IN_motion_None;
    obj.active = OBJ_ALWAYS_ACTIVE;
    obj.clipped = CLIP_not;
    CK_SetAction(obj, CK_ACTION("CK5_ACT_Volte0"));
    for (const auto &from : NEIGHBOURS) {
        // The first neighbour that fits wins, in the order left, right, above, below.
        if (CA_TileAtPos(tileX + from.x, tileY + from.y, 2) != INFO_ARROWS + from.arrow) continue;
        // The spawn mark took the place of an arrow in the plane. Writing one there closes the gap
        // in the track, so that volteface can pass here again on its next round.
        CA_SetTileAtPos(tileX, tileY, 2, INFO_ARROWS + from.arrow);
        obj.user1 = int16_t(from.arrow);
        obj.user2 = TILEGLOBAL;
        return;
    }
    // Without an arrow that leads here it has no way to go, and the game ends with this message.
    Quit("Volte spawned at bad spot!");
}

void GalZuvu5::CK5_VolteMove(CK_object &obj) {
    // Nothing is added when this frame already has a movement waiting. At the default speed a
    // frame of 5 tics asks for 160 units.
    if (!ck_nextX && !ck_nextY) follow_arrows(obj, SD_GetSpriteSync() * CK_INT("CK5_VolteSpeed", 32));
}

void GalZuvu5::CK5_VolteCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
    if (other.type != CT_Stunner) return;
    CK_ShotHit(other);
    // Only the action changes: its type stays CT5_Volte, and neither its track nor user1 and user2
    // are touched, so it can go on where it stopped.
    CK_SetAction2(obj, CK_ACTION("CK5_ACT_VolteStunned"));
}

// ---- Slicestar: up and down, across, or slanting. user4: how many shots it still takes

void GalZuvu5::CK5_SpawnSlice(int tileX, int tileY, int direction) {
    CK_object &obj = new_creature(tileX, tileY, CT5_SliceStar, 0, 2);
    obj.user4 = int16_t(CK_INT("CK5_SliceHealth", 20));
    obj.xDirection = int16_t(ck_infoplaneArrowsX[size_t(direction)]);
    obj.yDirection = int16_t(ck_infoplaneArrowsY[size_t(direction)]);
    CK_SetAction(obj, CK_ACTION("CK5_ACT_Slice0"));
}

void GalZuvu5::CK5_SpawnSliceDiag(int tileX, int tileY) {
    static constexpr struct { int16_t x, y; } WAYS[] = {{-1, -1}, {1, 1}, {-1, 1}, {-1, -1}};  // never up to the right
    CK_object &obj = new_creature(tileX, tileY, CT5_SliceStar, 0, 2);
    obj.clipped = CLIP_simple;
    obj.user4 = int16_t(CK_INT("CK5_SliceDiagHealth", 50));
    // The rolls 0 to 63 and 192 to 255 both give up to the left, so half of them start that way,
    // and a quarter each goes down to the right and down to the left.
    const auto &way = WAYS[US_RndT() / 64];
    obj.xDirection = way.x;
    obj.yDirection = way.y;
    CK_SetAction(obj, CK_ACTION("CK5_ACT_SliceDiag0"));
}

void GalZuvu5::CK5_SliceCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) return CK_KillZuvu();
    if (other.type != CT_Stunner) return;
    CK_ShotHit(other);
    // The test is for exactly 0: with 20 the twentieth shot kills it, and later ones count below
    // zero without starting the death again.
    if (--obj.user4 == 0) CK_SetAction(obj, CK_ACTION("CK5_ACT_SliceDie0"));
}

// It turns only along its own ways, so one that goes up and down may brush against walls.
void GalZuvu5::CK5_SliceDiagTileCol(CK_object &obj) {
    // A wall after it lies below or to the right and sends it back with -1; one before it gives 1.
    // With both at once -1 wins. A direction of 0 stays 0, so a touch across its way changes
    // nothing.
    const auto bounce = [this](int16_t &direction, int wall_after_it, int wall_before_it) {
        if (!direction || (!wall_after_it && !wall_before_it)) return;
        direction = wall_after_it ? -1 : 1;
        SD_PlaySound(CK_SOUNDNUM("SOUND_SLICEBUMP"));
    };
    bounce(obj.yDirection, obj.topTI, obj.bottomTI);
    bounce(obj.xDirection, obj.leftTI, obj.rightTI);
    draw_object(obj);
}

// ---- Spirogrip: spins, and flies off the way that its arm points, to the next wall

void GalZuvu5::CK5_SpawnSpirogrip(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT5_Spirogrip, CK_INT("CK5_SpirogripSpawnYOffset", -256));
    obj.xDirection = IN_motion_Right;
    CK_SetAction(obj, CK_ACTION("CK5_ACT_SpirogripAttachDown"));
}

void GalZuvu5::CK5_SpirogripSpin(CK_object &obj) {
    static constexpr struct {
        Name spinning, flying;
    } WAYS[] = {{"CK5_ACT_SpirogripSpin1", "CK5_ACT_SpirogripFlyUp"},
                {"CK5_ACT_SpirogripSpin3", "CK5_ACT_SpirogripFlyRight"},
                {"CK5_ACT_SpirogripSpin5", "CK5_ACT_SpirogripFlyDown"},
                {"CK5_ACT_SpirogripSpin7", "CK5_ACT_SpirogripFlyLeft"}};
    // By default the rolls 0 to 20 launch it, 21 of 256 at each call.
    if (US_RndT() > CK_INT("CK5_SpirogripLaunchChance", 20)) return;
    SD_PlaySound(CK_SOUNDNUM("SOUND_SPIROFLY"));
    for (const auto &way : WAYS) {
        // The spinning picture at this moment tells where the arm points, so the action alone
        // chooses the way and no field has to keep it.
        if (obj.currentAction != CK_ACTION(way.spinning)) continue;
        obj.currentAction = CK_ACTION(way.flying);
        return;
    }
}

void GalZuvu5::CK5_SpirogripFlyDraw(CK_object &obj) {
    draw_object(obj);
    if (!_touches_anything(obj)) return;
    // Each flying action names as its next the one that follows the impact, so one routine serves
    // the four ways.
    CK_SetAction2(obj, obj.currentAction->next);
    SD_PlaySound(CK_SOUNDNUM("SOUND_SPIROSLAM"));
}

// ---- Spindred: bounces twice, and at the third time falls to the other side. yDirection: where it falls; user1: how
// often it has landed there

void GalZuvu5::CK5_SpawnSpindred(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT5_Spindred, CK_INT("CK5_SpindredSpawnYOffset", -128));
    CK_SetAction(obj, CK_ACTION("CK5_ACT_Spindred0"));
}

void GalZuvu5::CK5_SpindredBounce(CK_object &obj) {
    // yDirection gives the pull its sign, so the same call lets it fall to the floor or to the
    // ceiling.
    frame().fall(obj.velY, ck_nextY, CK_INT("CK5_SpindredAccel", 3), CK_INT("CK5_SpindredTerminalVelocity", 70),
                 obj.yDirection);
}

void GalZuvu5::CK5_SpindredTileCol(CK_object &obj) {
    const auto land = [&](int side, int sound) {
        // Any contact stops it. On the side away from its fall that is all: it has no bounce
        // there, and the landings are not counted.
        obj.velY = 0;
        if (obj.yDirection != side) return;
        // Falling down with the defaults, the first two landings throw it up at -40. The third
        // throws it at -68 and turns yDirection, so it falls on to the ceiling and counts from 0
        // again.
        if (++obj.user1 >= CK_INT("CK5_SpindredNumBounces", 3)) {
            obj.user1 = 0;
            obj.velY = int16_t(-side * CK_INT("CK5_SpindredFlyVel", 68));
            obj.yDirection = int16_t(-side);
            SD_PlaySound(sound);
        } else {
            obj.velY = int16_t(-side * CK_INT("CK5_SpindredSlamVel", 40));
            SD_PlaySound(CK_SOUNDNUM("SOUND_SPINDREDSLAM"));
        }
    };
    // bottomTI is a ceiling, so the flight that can start from it goes down; hence the sound.
    if (obj.bottomTI) land(IN_motion_Up, CK_SOUNDNUM("SOUND_SPINDREDFLYDOWN"));
    if (obj.topTI) land(IN_motion_Down, CK_SOUNDNUM("SOUND_SPINDREDFLYUP"));
    draw_object(obj);
}

// ---- Sphereful: drifts to Zuvu, and four diamonds circle it. user1 to user4: their sprites

void GalZuvu5::CK5_SpawnSphereful(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT5_Sphereful, CK_INT("CK5_SpherefulSpawnYOffset", -256), 1);
    obj.clipped = CLIP_simple;
    obj.yDirection = IN_motion_None;
    CK_SetAction(obj, CK_ACTION("CK5_ACT_Sphereful0"));
}

void GalZuvu5::CK5_SpherefulBounce(CK_object &obj) {
    obj.visible = true;
    // A movement that is still waiting is left as it is, and the speed does not change either.
    if (ck_nextX || ck_nextY) return;
    const int fastest = CK_INT("CK5_SpherefulMaxXVel", 8);
    frame().each([&](int32_t tic) {
        // Speeds change by at most 1 every 16 tics, whatever the frame rate. To turn from 8 to -8
        // takes 16 such steps, 256 tics, so it swings far past Zuvu before it comes back.
        if (tic % 16 == 0) {
            if (obj.velY < CK_INT("CK5_SpherefulMaxYVel", 8)) ++obj.velY;
            if (ck_zuvuObj->posX > obj.posX && obj.velX < fastest) ++obj.velX;
            if (ck_zuvuObj->posX < obj.posX && obj.velX > -fastest) --obj.velX;
        }
        ck_nextY = s16(ck_nextY + obj.velY);
        ck_nextX = s16(ck_nextX + obj.velX);
        return true;
    });
}

void GalZuvu5::CK5_SpherefulTileCol(CK_object &obj) {
    if (obj.leftTI || obj.rightTI) {
        obj.velX = int16_t(-obj.velX);
        SD_PlaySound(CK_SOUNDNUM("SOUND_SPHEREFULCEILING"));
    }
    if (obj.bottomTI) {
        obj.velY = int16_t(-obj.velY);
        SD_PlaySound(CK_SOUNDNUM("SOUND_SPHEREFULCEILING"));
    }
    if (obj.topTI) {  // higher when Zuvu is higher
        // Landing at 8, it leaves at -9 when Zuvu is higher and at -7 otherwise. After a soft
        // landing at 1, -2 or 0 becomes -4, so it always leaves the floor.
        const int speed = -obj.velY + (ck_zuvuObj->posY < obj.posY ? -1 : 1);
        obj.velY = int16_t(
            std::clamp(speed, CK_INT("CK5_SpherefulBounceMinYVel", -12), CK_INT("CK5_SpherefulBounceMaxYVel", -4)));
        SD_PlaySound(CK_SOUNDNUM("SOUND_SPINDREDFLYUP"));
    }
    draw_object(obj);

    // Two of them on each diagonal: they come before it and go back behind it.
    constexpr int DIAMONDS = 362, WIDEST = 384;  // the first sprite; units
    // One round of 16 steps: from 384 down to 0 at step 8 and back, with short steps at the ends
    // and long ones in the middle. The same value serves for x and y, which makes the path a
    // diagonal.
    static constexpr int diamondpos[] = {384, 369, 328, 265, 192, 119, 58, 15, 0, 15, 58, 119, 192, 265, 328, 369};
    // A step lasts 8 tics and a round 128.
    const int phase = SD_GetLastTimeCount() >> 3 & 15;
    const struct {
        // A reference into the object: the sprite that is drawn must be written back to its user
        // field, so that the next frame moves it and does not add another.
        int16_t &sprite;
        int phase;
        bool mirrored;
    } diamonds[] = {{obj.user1, phase, false},
                    {obj.user2, phase, true},
                    {obj.user3, (phase + 8) & 15, false},
                    {obj.user4, (phase + 8) & 15, true}};
    // At phase 2 the first pair stands at 328, 328 and, mirrored, at 56, 328. The second pair is
    // half a round on, at phase 10: 58, 58 and 326, 58. Its own phase sets a diamond's place and
    // layer, but the picture comes from the common phase, so the four look alike.
    for (const auto &diamond : diamonds) {
        const int way = diamondpos[diamond.phase];
        diamond.sprite =
            RF_AddSpriteDrawUsing16BitOffset(diamond.sprite, obj.posX + (diamond.mirrored ? WIDEST - way : way),
                                             obj.posY + way, DIAMONDS + phase / 4, false, diamond.phase >= 8 ? 2 : 0);
    }
}

void GalZuvu5::add_flier_routines() {
    using Module = GalZuvu5;
    // Spawning methods are missing here because the scan of the info plane calls them through its
    // own table.
    add_routines({
        ROUTINE(CK5_VolteMove),
        ROUTINE(CK5_VolteCol),
        ROUTINE(CK5_SliceCol),
        ROUTINE(CK5_SliceDiagTileCol),
        ROUTINE(CK5_SpirogripSpin),
        ROUTINE(CK5_SpirogripFlyDraw),
        ROUTINE(CK5_SpindredBounce),
        ROUTINE(CK5_SpindredTileCol),
        ROUTINE(CK5_SpherefulBounce),
        ROUTINE(CK5_SpherefulTileCol),
    });
}

}  // namespace vedezu
