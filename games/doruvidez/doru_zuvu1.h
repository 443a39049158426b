// Zuvu 1: its actors and machines, its messages, and what Zuvu loses when he dies.
#pragma once

#include "games/doruvidez/doru_acts.h"

class DoruZuvu1 final : public DoruActs {
public:
    DoruZuvu1();

    // Classes; those from ep1_volatileobj on vanish when far from the view
    enum {
        zivaobj = 2,
        zeruobj,
        doruvideobj,
        butlerobj,
        tankobj,
        chainobj = 8,
        ep1_volatileobj,
        ep1_shotobj,
        ep1_enemyshotobj,
        icechunkobj,
        ep1_splashobj,
        ep1_deadobj,
        iceballobj
    };

    // doru_zuvu1.cpp: what levels hold, and Zuvu among them
    void _spawn(int code, int x, int y) override;
    void ZuvuContact(Obj &ob, Obj &hit) override;
    void _shove(Obj &ob, const Obj &hit);  // Zuvu is pushed along
    void ShowMessage() override;
    bool _shot_passes(const Obj &hit) override { return hit.obclass == tankobj; }
    void _reactivate() override;
    void _lose_items(int level) override;

    // doru_zuvu1_actors.cpp. Spawners take the tile.
    void SpawnZiva(int x, int y);
    void ZivaWalk();
    void ZivaStand();
    void ZivaStunned();
    void ZivaContact(Obj &ob, Obj &hit);
    void SpawnZeru(int x, int y);
    void ZeruWalk();
    void ZeruStand();
    void ZeruContact(Obj &ob, Obj &hit);
    void SpawnDoruvide(int x, int y);
    void DoruvideWalk();
    void DoruvideJump();
    void DoruvideStand();
    void DoruvideContact(Obj &ob, Obj &hit);
    void SpawnButler(int x, int y);
    void ButlerWalk();
    void ButlerStand();
    void ButlerContact(Obj &ob, Obj &hit);
    void SpawnTank(int x, int y);
    void TankFall();
    void TankMove();
    void TankStand();
    void TankFire();
    void TankContact(Obj &, Obj &) {}

    // doru_zuvu1_machines.cpp: ice cannons, the chain and its block
    void SpawnCannon(int x, int y, int direction);
    void CannonThink(PObj &pob);
    void SpawnIceball(int32_t x, int32_t y, int direction);  // global units
    void IceballThink();
    void IceballContact(Obj &ob, Obj &hit);
    void _spawn_chunk(int32_t x, int32_t y, int xspeed, int yspeed);
    void IcechunkThink();
    void SpawnChain(int x, int y);
    void ChainContact(Obj &ob, Obj &hit);
    void BlockFall(PObj &pob);
};
