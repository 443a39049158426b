// Which engine routine each name in the data stands for, and what the modules and episodes set at the start.
#include "games/doruvidez/doru_zuvu1.h"
#include "games/doruvidez/doru_zuvu2.h"
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

DoruLib::DoruLib(int episode_number)
    : DosGame("Doruvidez"),
      episode(episode_number),
      P(doru_names(episode_number).P),
      S(doru_names(episode_number).S),
      SND(doru_names(episode_number).SND) {
    spritelist.reserve(MAXOBJECTS * 2);
    tilelist.reserve(PORTTILECOUNT * 4);
    sprite_world.reserve(MAXOBJECTS * 2);
}

DoruMain::DoruMain(int episode_number) : DoruLib(episode_number) {}

// Loading differs by episode; frames cost the same in all three.
static DoruCosts costs_of(int64_t loadgraphics, int64_t demoloop_load, int64_t worldmap_load) {
    return {.loadgraphics = loadgraphics,
            .demoloop_load = demoloop_load,
            .worldmap_load = worldmap_load,
            .mapframe = 190909,
            .levelframe = 50000,
            .levelthink = 71600,
            .levelobject = 103400,
            .levelskip = 13200};
}

#define HOOK(name) add_hook(Fn::name, &Module::name)
#define ROUTINE(name) add(Fn::name, &Module::name)

DoruScreens::DoruScreens(int episode_number) : DoruMain(episode_number) {
    using Module = DoruScreens;
    // clang-format off
    HOOK(DrawTitlePics); HOOK(DrawMakerPics); HOOK(DrawScoreTable); HOOK(DrawOrderingInfo); HOOK(DrawZodeviPic);
    HOOK(DrawFullIntro); HOOK(DrawTextWindow);
    // clang-format on
    shell_rows.edit = [this](const ShellPage &page, OptionRows &rows) { _edit_page(page, rows); };
}

DoruDemo::DoruDemo(int episode_number) : DoruScreens(episode_number) {
    using Module = DoruDemo;
    // clang-format off
    HOOK(DrawMainMenu);
    // clang-format on
}

DoruActs::DoruActs(int episode_number) : DoruDemo(episode_number) {
    using Module = DoruActs;
    // clang-format off
    ROUTINE(BadThink); ROUTINE(BadContact); ROUTINE(NullThink); ROUTINE(NullContact); ROUTINE(NullPThink);
    ROUTINE(RemoveThink); ROUTINE(ShotThink); ROUTINE(ShotSplash); ROUTINE(ShotContact); ROUTINE(EnemyShotContact);
    ROUTINE(DyingThink); ROUTINE(DeadThink); ROUTINE(BorderFlash); ROUTINE(DoorThink); ROUTINE(BridgeCreate);
    ROUTINE(BridgeRemove); ROUTINE(ZuvuWalk); ROUTINE(ZuvuStartJump); ROUTINE(ZuvuJump); ROUTINE(ZuvuShoot);
    ROUTINE(ZuvuPogoAir); ROUTINE(ZuvuPogoGround); ROUTINE(ZuvuExit); ROUTINE(ZuvuDead); ROUTINE(ZuvuFrozen);
    ROUTINE(ZuvuContact);
    // clang-format on
    add(Fn::BadThink, &DoruActs::BadPThink);
    if (episode == 1) return;  // it has neither grunts nor youths
    // clang-format off
    ROUTINE(GruntWalk); ROUTINE(GruntJump); ROUTINE(GruntStand); ROUTINE(GruntContact); ROUTINE(YouthWalk);
    ROUTINE(YouthJump); ROUTINE(YouthContact);
    // clang-format on
}

DoruZuvu1::DoruZuvu1() : DoruActs(1) {
    using Module = DoruZuvu1;
    // clang-format off
    ROUTINE(ZivaWalk); ROUTINE(ZivaStand); ROUTINE(ZivaStunned); ROUTINE(ZivaContact); ROUTINE(ZeruWalk);
    ROUTINE(ZeruStand); ROUTINE(ZeruContact); ROUTINE(DoruvideWalk); ROUTINE(DoruvideJump); ROUTINE(DoruvideStand);
    ROUTINE(DoruvideContact); ROUTINE(ButlerWalk); ROUTINE(ButlerStand); ROUTINE(ButlerContact); ROUTINE(TankFall);
    ROUTINE(TankMove); ROUTINE(TankStand); ROUTINE(TankFire); ROUTINE(TankContact); ROUTINE(IceballThink);
    ROUTINE(IcechunkThink); ROUTINE(IceballContact); ROUTINE(ChainContact); ROUTINE(CannonThink); ROUTINE(BlockFall);
    // clang-format on

    volatileobj = ep1_volatileobj;
    shotobj = ep1_shotobj;
    enemyshotobj = ep1_enemyshotobj;
    splashobj = ep1_splashobj;
    deadobj = ep1_deadobj;
    costs = costs_of(21 * DosMachine::VBL_PERIOD, 5 * 8192 * DosMachine::UNIT, 4355114);
    random_start = 22;
}

DoruZuvu2::DoruZuvu2() : DoruActs(2) {
    using Module = DoruZuvu2;
    // clang-format off
    ROUTINE(EliteWalk); ROUTINE(EliteShoot); ROUTINE(EliteJump); ROUTINE(EliteContact); ROUTINE(ScrubWalkLeft);
    ROUTINE(ScrubWalkDown); ROUTINE(ScrubWalkRight); ROUTINE(ScrubWalkUp); ROUTINE(ScrubFall); ROUTINE(ScrubContact);
    ROUTINE(GuardMove); ROUTINE(GuardShoot); ROUTINE(GuardStand); ROUTINE(GuardContact); ROUTINE(PlatformMove);
    ROUTINE(PlatformTurn); ROUTINE(SparkThink); ROUTINE(SparkContact); ROUTINE(TuvazusExplode);
    // clang-format on

    volatileobj = ep2_volatileobj;
    shotobj = ep2_shotobj;
    enemyshotobj = ep2_enemyshotobj;
    splashobj = ep2_splashobj;
    deadobj = ep2_deadobj;
    costs = costs_of(367727040, 5 * 8192 * DosMachine::UNIT, 4355114);
    dosbox_timing.timer_offset = -2539712;
    random_start = 3;
}

DoruZuvu3::DoruZuvu3() : DoruActs(3) {
    using Module = DoruZuvu3;
    // clang-format off
    ROUTINE(WomanWalk); ROUTINE(WomanShoot); ROUTINE(WomanContact); ROUTINE(WomanShotThink); ROUTINE(WomanShotContact);
    ROUTINE(MeepWalk); ROUTINE(MeepSing); ROUTINE(MeepContact); ROUTINE(MeepWaveThink); ROUTINE(NinjaStand);
    ROUTINE(NinjaJump); ROUTINE(NinjaContact); ROUTINE(FoobWalk); ROUTINE(FoobYell); ROUTINE(FoobRun);
    ROUTINE(FoobContact); ROUTINE(BallThink); ROUTINE(JackThink); ROUTINE(PlatformThink); ROUTINE(PlatformTurn);
    ROUTINE(TankShotThink); ROUTINE(SparkThink); ROUTINE(SparkContact); ROUTINE(HeartThink); ROUTINE(HeartContact);
    ROUTINE(TurretEThink); ROUTINE(TurretSThink); ROUTINE(ArmThink); ROUTINE(FootThink); ROUTINE(FootIdle);
    ROUTINE(DestroyArms); ROUTINE(DestroyCrushingMachine);
    // clang-format on

    volatileobj = ep3_volatileobj;
    shotobj = ep3_shotobj;
    enemyshotobj = ep3_enemyshotobj;
    splashobj = ep3_splashobj;
    deadobj = ep3_deadobj;
    costs = costs_of(366559357, 33792000, 13750000);
    spawn_scan_per_tile = 130;
    map_anim0 = 1;
    dosbox_timing.timer_offset = -4662762;
    random_start = 4;
}

}  // namespace doru
