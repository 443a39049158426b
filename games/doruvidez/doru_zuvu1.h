// Zuvu 1: its actors and machines, its own screens, and what Zuvu finds on the world map.
#pragma once

#include "games/doruvidez/doru_acts.h"

namespace doru {

class DoruZuvu1 : public DoruActs {
public:
    DoruZuvu1();

    // Classes; those from ep1_volatileobj on vanish when far from the view
    enum { ZUVU1_CREATURES(CREATURE_CLASS, NO_ROUTINE) };
    enum { ep1_volatileobj = 9, ep1_shotobj, ep1_enemyshotobj, icechunkobj, ep1_splashobj, ep1_deadobj, iceballobj };

    // doru_zuvu1.cpp: what levels hold, and Zuvu among them
    void _spawn(int code, int x, int y) override;
    void ZuvuContact(Obj &ob, Obj &hit) override;
    void _shove(Obj &ob, const Obj &hit);  // Zuvu is pushed along
    void ShowMessage() override;
    bool _shot_passes(const Obj &hit) override { return hit.obclass == tankobj; }
    void _reactivate() override;
    void _set_prize(int level, bool won) override;

    // creatures/zuvu1_*.cpp. Spawners take the tile.
    ZUVU1_CREATURES(DECLARE_CREATURE, NO_ROUTINE)
    void ZivaWalk();
    void ZivaStand();
    void ZivaStunned();
    void ZivaContact(Obj &ob, Obj &hit);
    void ZeruWalk();
    void ZeruStand();
    void ZeruContact(Obj &ob, Obj &hit);
    void DoruvideWalk();
    void DoruvideJump();
    void DoruvideStand();
    void DoruvideContact(Obj &ob, Obj &hit);
    void ButlerWalk();
    void ButlerStand();
    void ButlerContact(Obj &ob, Obj &hit);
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
    void ChainContact(Obj &ob, Obj &hit);
    void BlockFall(PObj &pob);

    // doru_zuvu1_screens.cpp
    void _status_box() override;
    void ShowOrderingScreen(bool timed) override;
    void DrawOrderingInfo() override;

    // doru_zuvu1_map.cpp: the ship and the teleporters
    struct WarpSpot {
        int32_t x, y;  // global units
        int kind;
    };
    static constexpr std::array<WarpSpot, 3> warpspots{{{28 << G_T_SHIFT, 6 << G_T_SHIFT, 1},
                                                        {36 << G_T_SHIFT, 5 << G_T_SHIFT, 1},
                                                        {62 << G_T_SHIFT, 37 << G_T_SHIFT, 0}}};
    bool CheckMapZuvuTiles(int num, Obj &ob, int spotX, int spotY) override;
    void WarpToSecretLevel() override;
    void _ship_window();
    void _teleport(int from, int to, Obj &ob, int spotX, int spotY);  // indexes of warpspots
    void _teleport_frames(int x, int y, int kind, int &step);         // and the tile that is left there
    void _arrive(const WarpSpot &spot, Obj &zuvu);
    void _stand_until_released(const Obj &zuvu);

    // doru_zuvu1_finale.cpp
    void DoFinale() override;
    void _finale_repair();
    void _finale_home();
};

}  // namespace doru
