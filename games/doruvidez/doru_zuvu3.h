// Zuvu 3: its actors, the Crushing Machine, Ravora and the warps of the world map, and its own screens.
#pragma once

#include "games/doruvidez/doru_acts.h"

namespace doru {

class DoruZuvu3 final : public DoruActs {
public:
    DoruZuvu3();

    // Classes; those from ep3_volatileobj on vanish when far from the view
    enum { ZUVU3_CREATURES(CREATURE_CLASS, NO_ROUTINE) };
    enum { ep3_volatileobj = 14, ep3_shotobj, ep3_enemyshotobj, meepwaveobj, ep3_splashobj, ep3_deadobj };
    enum { POBJ_BORDERFLASH3 = 4, POBJ_TURRET, POBJ_ARM, POBJ_FOOT, POBJ_DESTROYARMS, POBJ_DESTROYMACHINE };

    // doru_zuvu3.cpp: what levels hold, and Zuvu among them
    void _spawn(int code, int x, int y) override;
    void ZuvuContact(Obj &ob, Obj &hit) override;
    void _halo() override;
    bool _always_active(const Obj &ob) override { return ob.obclass == platformobj; }
    void _reactivate() override;
    bool _cheat_keeps_going(const Obj &ob) override { return ob.obclass == ballobj || ob.obclass == platformobj; }

    // creatures/zuvu3_*.cpp. Spawners take the tile.
    ZUVU3_CREATURES(DECLARE_CREATURE, NO_ROUTINE)
    void WomanWalk();
    void WomanShoot();
    void WomanContact(Obj &ob, Obj &hit);
    void SpawnWomanShot(int32_t x, int32_t y, int speed);
    void WomanShotThink();
    void WomanShotContact(Obj &ob, Obj &hit);
    void MeepWalk();
    void MeepSing();
    void MeepContact(Obj &ob, Obj &hit);
    void MeepWaveThink();
    void NinjaStand();
    void NinjaJump();
    void NinjaContact(Obj &ob, Obj &hit);
    void FoobWalk();
    void FoobYell();
    void FoobRun();
    void FoobContact(Obj &ob, Obj &hit);
    void _spawn_bouncer(int obclass, int x, int y, int shape, Fn think);
    void BallThink();
    void JackThink();
    void _bounce();
    void SpawnLift(int x, int y);
    void PlatformThink();
    void PlatformTurn();
    void SpawnTurret(int x, int y, Fn think);
    Obj *_turret_shot(PObj &pob, int shape);  // none: not yet
    void TurretEThink(PObj &pob);
    void TurretSThink(PObj &pob);
    void TankShotThink();

    // doru_zuvu3_machine.cpp: the Crushing Machine of level 16
    void _boss_intro() override;
    void ZuvuWindow(int width, int height);
    void MortWindow(int width, int height);
    void _boss_window(int width, int height, int middle);
    bool BossTypeText(std::string_view text);  // true: the player skips the scene
    bool BossDelay(int vbls);
    bool _boss_skipped();
    void SpawnArm(int x, int y);
    void ArmThink(PObj &pob);
    void SpawnFoot(int x, int y, int side);  // -1 reaches left, 1 right
    void FootThink(PObj &pob);
    void FootIdle(PObj &pob);
    void SparkThink();
    void SparkContact(Obj &ob, Obj &hit);
    void HeartThink();
    void HeartContact(Obj &ob, Obj &hit);
    void _wreck(int parts, int wrecker_type, Fn wrecker_think, int y);
    void _explode_row(int y, int first, int last);
    void DestroyArms(PObj &pob);
    void DestroyCrushingMachine(PObj &pob);

    // doru_zuvu3_map.cpp: the world map
    void _spawn_ravora() override;
    void _update_ravora(Obj &zuvu) override;
    void _place_ravora(int anim) override;
    void _ravora_touch(Obj &ob) override;
    void _ravora_shape();
    void _ravora_choose_way();
    void _ravora_land(Obj &zuvu);
    void _ravora_scroll();
    void _clear_warps() override;
    void _note_warp(int info, int x, int y) override;
    bool CheckMapZuvuTiles(int num, Obj &ob, int spotX, int spotY) override;
    void _ship_message();
    void _warp(int from, int to, Obj &ob);
    void _warp_tiles(int x, int y, int &anim);
    static constexpr int RAVORASPEED = 2 * PIXGLOBAL, RAVORAMOVES = 8;
    struct Warp {
        int x = 0, y = 0, to = 0;
    };
    std::array<Warp, NUMWARPS> warps{};
    int teleport_anim0 = 3;
    int32_t ravorax = 0, ravoray = 0, ravoraxmove = 0, ravoraymove = 0;
    int ravoracount = 0;     // map frames to the next decision
    int ravorashape = 0;     // the first of two sprites
    int ravoracooldown = 0;  // map frames before Zuvu can get on again
    int ravoraoldtilex = 0, ravoraoldtiley = 0;

    // doru_zuvu3_screens.cpp
    void DoFinale() override;
    void PhotoFlash();
    void _take_photo(int x, int y, int flash_tile, int after_tile, int wait);
    void _status_box() override;
    void ShowOrderingScreen(bool timed) override;
    void DrawOrderingInfo() override;

    void play_state(DoruStream &s) override;  // doru_state.cpp
};

}  // namespace doru
