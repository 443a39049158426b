// Who lives in the levels of Zuvu 1 to 3, and the engine routines that data names: quicksaves hold them as text.
//
// A creature has a source of its own in creatures/ and a row here:
//
//     CREATURE(the info value that puts it into a level, its name, its class, the class's number)
//         ROUTINE(each routine that can be its `think` or `contact`) ...
//
// By the row SpawnNAME is called when a level with it is loaded, and TouchNAME when Zuvu touches it; quicksaves know
// its routines. What is missing then doesn't compile or link. Quicksaves hold the numbers of classes too, so a new
// creature takes a free one: any from NEW_CLASSES on.
#pragma once

// clang-format off
#define ZUVU1_CREATURES(CREATURE, ROUTINE) \
    CREATURE(1, Ziva, zivaobj, 2)         ROUTINE(ZivaWalk) ROUTINE(ZivaStand) ROUTINE(ZivaStunned) \
                                          ROUTINE(ZivaContact) \
    CREATURE(2, Zeru, zeruobj, 3)         ROUTINE(ZeruWalk) ROUTINE(ZeruStand) ROUTINE(ZeruContact) \
    CREATURE(3, Doruvide, doruvideobj, 4) ROUTINE(DoruvideWalk) ROUTINE(DoruvideJump) ROUTINE(DoruvideStand) \
                                          ROUTINE(DoruvideContact) \
    CREATURE(4, Butler, butlerobj, 5)     ROUTINE(ButlerWalk) ROUTINE(ButlerStand) ROUTINE(ButlerContact) \
    CREATURE(5, Tank, tankobj, 6)         ROUTINE(TankFall) ROUTINE(TankMove) ROUTINE(TankStand) ROUTINE(TankFire) \
                                          ROUTINE(TankContact) \
    CREATURE(10, Chain, chainobj, 8)      ROUTINE(ChainContact) ROUTINE(BlockFall) \
    /* ice cannons */                     ROUTINE(CannonThink) ROUTINE(IceballThink) ROUTINE(IceballContact) \
                                          ROUTINE(IcechunkThink)

#define ZUVU2_AND_3_CREATURES(CREATURE, ROUTINE) \
    CREATURE(1, Grunt, gruntobj, 2)       ROUTINE(GruntWalk) ROUTINE(GruntJump) ROUTINE(GruntStand) \
                                          ROUTINE(GruntContact) \
    CREATURE(2, Youth, youthobj, 3)       ROUTINE(YouthWalk) ROUTINE(YouthJump) ROUTINE(YouthContact)

// Two creatures of Zuvu 2 and 3 share names, not code.
#define ZUVU2_AND_3_NAMES(ROUTINE) ROUTINE(SparkThink) ROUTINE(SparkContact) ROUTINE(PlatformTurn)

#define ZUVU2_CREATURES(CREATURE, ROUTINE) \
    CREATURE(3, Elite, eliteobj, 4)       ROUTINE(EliteWalk) ROUTINE(EliteShoot) ROUTINE(EliteJump) \
                                          ROUTINE(EliteContact) \
    CREATURE(4, Scrub, scrubobj, 5)       ROUTINE(ScrubWalkLeft) ROUTINE(ScrubWalkDown) ROUTINE(ScrubWalkRight) \
                                          ROUTINE(ScrubWalkUp) ROUTINE(ScrubFall) ROUTINE(ScrubContact) \
    CREATURE(5, Guard, guardobj, 6)       ROUTINE(GuardMove) ROUTINE(GuardShoot) ROUTINE(GuardStand) \
                                          ROUTINE(GuardContact) \
    CREATURE(6, Platform, platformobj, 7) ROUTINE(PlatformMove) \
    CREATURE(7, Spark, sparkobj, 8)       ROUTINE(TuvazusExplode)

#define ZUVU3_CREATURES(CREATURE, ROUTINE) \
    CREATURE(3, Woman, womanobj, 4)       ROUTINE(WomanWalk) ROUTINE(WomanShoot) ROUTINE(WomanContact) \
                                          ROUTINE(WomanShotThink) ROUTINE(WomanShotContact) \
    CREATURE(4, Meep, meepobj, 5)         ROUTINE(MeepWalk) ROUTINE(MeepSing) ROUTINE(MeepContact) \
                                          ROUTINE(MeepWaveThink) \
    CREATURE(5, Ninja, ninjaobj, 6)       ROUTINE(NinjaStand) ROUTINE(NinjaJump) ROUTINE(NinjaContact) \
    CREATURE(6, Foob, foobobj, 7)         ROUTINE(FoobWalk) ROUTINE(FoobYell) ROUTINE(FoobRun) ROUTINE(FoobContact) \
    CREATURE(7, Ball, ballobj, 8)         ROUTINE(BallThink) \
    CREATURE(8, Jack, jackobj, 9)         ROUTINE(JackThink) \
    CREATURE(9, Platform, platformobj, 10) ROUTINE(PlatformThink) \
    CREATURE(13, Heart, heartobj, 12)     ROUTINE(HeartThink) ROUTINE(HeartContact) \
    CREATURE(12, Spark, sparkobj, 13) \
    /* turrets, the Crushing Machine */   ROUTINE(TurretEThink) ROUTINE(TurretSThink) ROUTINE(TankShotThink) \
                                          ROUTINE(ArmThink) ROUTINE(FootThink) ROUTINE(FootIdle) \
                                          ROUTINE(DestroyArms) ROUTINE(DestroyCrushingMachine)

// Of any object, and Zuvu's states
#define ACTS_ROUTINES(ROUTINE) \
    ROUTINE(BadThink) ROUTINE(BadContact) ROUTINE(NullThink) ROUTINE(NullContact) ROUTINE(NullPThink) \
    ROUTINE(RemoveThink) ROUTINE(ShotThink) ROUTINE(ShotSplash) ROUTINE(ShotContact) ROUTINE(EnemyShotContact) \
    ROUTINE(DyingThink) ROUTINE(DeadThink) ROUTINE(BorderFlash) ROUTINE(DoorThink) ROUTINE(BridgeCreate) \
    ROUTINE(BridgeRemove) \
    ROUTINE(ZuvuWalk) ROUTINE(ZuvuStartJump) ROUTINE(ZuvuJump) ROUTINE(ZuvuShoot) ROUTINE(ZuvuPogoAir) \
    ROUTINE(ZuvuPogoGround) ROUTINE(ZuvuExit) ROUTINE(ZuvuDead) ROUTINE(ZuvuFrozen) ROUTINE(ZuvuContact)

// What the refresh calls to draw over a screen
#define SCREENS_HOOKS(HOOK) \
    HOOK(DrawTitlePics) HOOK(DrawMakerPics) HOOK(DrawScoreTable) HOOK(DrawOrderingInfo) HOOK(DrawZodeviPic) \
    HOOK(DrawFullIntro) HOOK(DrawTextWindow)
#define DEMO_HOOKS(HOOK) HOOK(DrawMainMenu)

// What to make of a row
#define NO_CREATURE(code, name, obclass, number)
#define NO_ROUTINE(name)
#define CREATURE_CLASS(code, name, obclass, number) obclass = number,
#define DECLARE_CREATURE(code, name, obclass, number) \
    void Spawn##name(int x, int y); \
    void Touch##name(Obj &zuvu, Obj &hit);
#define SPAWN_CREATURE(code, name, obclass, number) \
    case code: return Spawn##name(x, y);
#define TOUCH_CREATURE(code, name, obclass, number) \
    case obclass: return Touch##name(ob, hit);
// clang-format on
