// Everybody and everything in Dere Zavazo: Zuvu, what he throws, the score box, enemies, doors, flowers and items.
//
// drm_states.cpp tells which routines run in which state: a think moves and decides, a contact comes when two objects touch, a
// react follows the frame's moves and draws. Random numbers are drawn in the order in which the code stands, also those that
// nobody uses.
#pragma once

#include "games/dreams/game/drm_game.h"
#include "games/engine/motion.h"

namespace dreams {

constexpr int ZUVUPRIORITY = 1;       // of his sprite and of what he throws
constexpr int DADIVOS_LEVEL = 15;     // where Zuvu throws bombs
constexpr int SLOWEST_BOUNCE = 4096;  // what comes down with less stays down

class DreamsGame : public DrmGame {
public:
    explicit DreamsGame(std::shared_ptr<const DreamsData> release);

    // dreams_info.cpp: who stands on the map
    void HandleInfo(int maptile, int mapx, int mapy) override;

    // dreams_score.cpp: the score box
    void SpawnScore() override;
    void FixScoreBox() override;
    void ScoreThink(objtype &ob);
    void ScoreReact(objtype &ob);
    template <class Write>
    void _write_on_score_box(Write write);

    // dreams_power.cpp: flower power and Dadivo bombs
    objtype *ThrowPower(int x, int y, int dir);  // none: there is nothing to throw
    void PowerCount(objtype &ob);
    void PowerContact(objtype &ob, objtype &hit);
    void PowerReact(objtype &ob);
    void _rest(objtype &ob);

    // dreams_world.cpp: Zuvu on the world map
    void SpawnWorldZuvu(int tilex, int tiley);
    void ZuvuWorldThink(objtype &ob);
    void ZuvuWorldWalk(objtype &ob);
    void CheckEnterLevel(objtype &ob);

    // dreams_zuvu.cpp: Zuvu stands, waits, sleeps, ducks, walks and throws
    void SpawnZuvu(int tilex, int tiley, int dir);
    void ZuvuStandThink(objtype &ob);
    void ZuvuPauseThink(objtype &ob);
    void ZuvuGoSleepThink(objtype &ob);
    void ZuvuSleepThink(objtype &ob);
    void ZuvuDuckThink(objtype &ob);
    void ZuvuDropDownThink(objtype &ob);
    void ZuvuWalkThink(objtype &ob);
    void ZuvuThrow(objtype &ob);
    bool _controls_touched() const;
    bool _jump_pressed();
    bool _throw_pressed();
    void _jump(objtype &ob, int xspeed, int yspeed, int time, StateName state);  // `yspeed` up

    // dreams_zuvu_air.cpp: he jumps, falls, and climbs poles
    void ZuvuAirThink(objtype &ob);
    bool CheckGrabPole(objtype &ob);
    void PoleActions(objtype &ob);
    void ZuvuPoleThink(objtype &ob);
    void ZuvuClimbThink(objtype &ob);
    void ZuvuDropThink(objtype &ob);

    // dreams_zuvu_touch.cpp: what he touches, and how he dies
    void KillZuvu() override;
    void ZuvuDieThink(objtype &ob);
    void ZuvuContact(objtype &ob, objtype &hit);
    void _take_bonus(objtype &bonus);
    void _be_pushed(objtype &ob, objtype &by);
    void _fall(objtype &ob);
    bool _inside_passable(const objtype &ob) const;
    void ZuvuSimpleReact(objtype &ob);
    void ZuvuStandReact(objtype &ob);
    void ZuvuWalkReact(objtype &ob);
    void ZuvuAirReact(objtype &ob);

    // dreams_motion.cpp: what many have alike
    objtype &_place(ObjectClass obclass, int tilex, int tiley, int lower);  // on the map, still without a state
    objtype &_spawn(ObjectClass obclass, StateName state, int tilex, int tiley, int lower, int xdir, int ydir);
    objtype &_beside(const objtype &ob, int right, int lower);  // somebody new, or `dummyobj`
    void _spit(const objtype &ob, int right, int lower, int xspeed, int yspeed, ObjectClass obclass, StateName state);
    FrameTics frame() const { return {lasttimecount, tics}; }
    void DoGravity(objtype &ob);
    void AccelerateX(objtype &ob, int dir, int maxspeed);
    void FrictionX(objtype &ob);
    void ProjectileThink(objtype &ob);
    bool _level_with_zuvu(const objtype &ob) const;
    bool _far_from_zuvus_height(const objtype &ob) const;
    bool _pole_at(int tilex, int tiley) const;
    void _draw(objtype &ob, int priority = 0);
    void DrawReact(objtype &ob);
    void DrawReact2(objtype &ob);
    void DrawReact3(objtype &ob);
    bool _walks_into_wall(const objtype &ob) const;
    void _step_back(objtype &ob, int xtimes, int ytimes);  // so many of this frame's moves
    void _turn(objtype &ob);
    void WalkReact(objtype &ob);
    void BackupReact(objtype &ob);
    void _land_react(objtype &ob, StateName landed);
    void _jump_react(objtype &ob, StateName landed);
    int _floor_bounce(objtype &ob);  // how hard it came down
    void ProjectileReact(objtype &ob);

    // dreams_things.cpp: doors, items, and flowers that were enemies
    void SpawnBonus(int tilex, int tiley, int type);
    void SpawnDoor(int tilex, int tiley);
    void BonusThink(objtype &ob);
    void DoorContact(objtype &ob, objtype &hit);
    void ChangeToFlower(objtype &ob);
    void FlowerThink(objtype &ob);
    void ChangeFromFlower(objtype &ob);

    // dreams_walkers.cpp: Broccolash, asparagus, tater trooper, squasher, carrot
    void SpawnBrocco(int tilex, int tiley);
    void BroccoThink(objtype &ob);
    void BroccoGetUp(objtype &ob);
    void SpawnAspar(int tilex, int tiley);
    void SpawnTater(int tilex, int tiley);
    void TaterThink(objtype &ob);
    void SpawnSquasher(int tilex, int tiley);
    void SquasherThink(objtype &ob);
    void SquasherJumpReact(objtype &ob);
    void SpawnCarrot(int tilex, int tiley);
    void CarrotReact(objtype &ob);
    void CarrotAirReact(objtype &ob);

    // dreams_hangers.cpp: Tomatooth, grape, cart, Apel
    void SpawnTomat(int tilex, int tiley);
    void TomatBounceThink(objtype &ob);
    void TomatReact(objtype &ob);
    void SpawnGrape(int tilex, int tiley);
    void GrapeThink(objtype &ob);
    void GrapeFallReact(objtype &ob);
    void GrapeRiseReact(objtype &ob);
    void SpawnCart(int tilex, int tiley);
    void CartReact(objtype &ob);
    void SpawnApel(int tilex, int tiley);
    void ApelThink(objtype &ob);
    void _leave_pole(objtype &ob, int row);  // where that ends
    void ApelClimbThink(objtype &ob);
    void ApelSlideThink(objtype &ob);
    void ApelClimbReact(objtype &ob);
    void ApelFallReact(objtype &ob);

    // dreams_shooters.cpp: Frenchy, melon, pea pod and pea brain
    void SpawnFrenchy(int tilex, int tiley);
    void FrenchyThink(objtype &ob);
    void FrenchyRunThink(objtype &ob);
    void FrenchyThrow(objtype &ob);
    void SpawnMelon(int tilex, int tiley, int dir);
    void MelonSpitThink(objtype &ob);
    void SpawnPeaPod(int tilex, int tiley);
    void PeaPodThink(objtype &ob);
    void SpitPeaBrain(objtype &ob);
    void SpawnPeaBrain(int tilex, int tiley);
    void PeaBrainThink(objtype &ob);
    void PeaFlyReact(objtype &ob);

    // dreams_dadivo.cpp: King Duravi Zirid
    void SpawnDadivo(int tilex, int tiley);
    void DadivoThink(objtype &ob);
    void DadivoGroundReact(objtype &ob);
    void DadivoAirReact(objtype &ob);
    void FragThink(objtype &ob);
    void FinishThink(objtype &ob);
};

extern const std::array<int, 12> bonusshape;  // by kind of item (the map's 21 to 32): its first sprite

}  // namespace dreams
