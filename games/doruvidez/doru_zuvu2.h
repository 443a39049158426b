// Zuvu 2: its actors, the Tuvazus Ray machines, and its own screens and scenes.
#pragma once

#include "games/doruvidez/doru_acts.h"

namespace doru {

class DoruZuvu2 : public DoruActs {
public:
    DoruZuvu2();

    // Classes; those from ep2_volatileobj on vanish when far from the view
    enum { ZUVU2_CREATURES(CREATURE_CLASS, NO_ROUTINE) };
    enum { ep2_volatileobj = 9, ep2_shotobj, ep2_enemyshotobj, ep2_splashobj, ep2_deadobj };
    enum { POBJ_BORDERFLASH2 = 4, POBJ_TUVAZUSEXPLOSION = 5 };

    // doru_zuvu2.cpp: what levels hold, and Zuvu among them
    void _spawn(int code, int x, int y) override;
    void ZuvuContact(Obj &ob, Obj &hit) override;
    bool _shot_passes(const Obj &hit) override { return hit.obclass == guardobj || hit.obclass == eliteobj; }
    bool _always_active(const Obj &ob) override { return ob.obclass == platformobj; }
    void _set_prize(int level, bool won) override;
    bool _cheat_keeps_going(const Obj &ob) override { return ob.obclass == platformobj; }
    static int _city_of(int level);  // an index of citySaved, or -1

    // creatures/zuvu2_*.cpp. Spawners take the tile.
    ZUVU2_CREATURES(DECLARE_CREATURE, NO_ROUTINE)
    void EliteWalk();
    void EliteShoot();
    void EliteJump();
    void EliteContact(Obj &ob, Obj &hit);
    struct Crawl {
        int shape, xspeed, yspeed;
        int surface_x, surface_y;  // where the surface lies
        int ahead;                 // BLOCK_ bit of a wall in the way
        Fn at_wall;
        int surface;  // BLOCK_ bit of the surface
        Fn around_corner;
    };
    void _scrub_crawl(const Crawl &way);
    void ScrubWalkLeft();
    void ScrubWalkDown();
    void ScrubWalkRight();
    void ScrubWalkUp();
    void ScrubFall();
    void ScrubContact(Obj &ob, Obj &hit);
    void _guard_shape();
    void GuardMove();
    void GuardShoot();
    void GuardStand();
    void GuardContact(Obj &, Obj &) {}
    void PlatformMove();
    void PlatformTurn();
    void SparkThink();
    void SparkContact(Obj &ob, Obj &hit);
    void TuvazusExplode(PObj &pob);

    // doru_zuvu2_scenes.cpp: messages, the end of the Earth and the finale
    void ShowMessage() override;
    void TheEarthExplodes() override;
    void _ending_map(int32_t x, int32_t y);
    static constexpr int EARTH_X = 47, EARTH_Y = 22;  // tiles of the ending map
    void _earth_chunks(int n);
    void _earth_fireballs(int n);
    void DoFinale() override;
    bool _finale_flight();
    void _finale_mothership();
    void _finale_home();
    void EraseWin();
    bool _esc_skips();  // the fix is on and Esc was pressed

    // doru_zuvu2_screens.cpp
    void _status_box() override;
    void ShowOrderingScreen(bool timed) override;
    void DrawOrderingInfo() override;
};

}  // namespace doru
