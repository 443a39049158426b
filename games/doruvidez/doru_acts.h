// Everything that moves inside a level of Zuvu 1-3: objects and their physics, Zuvu, the level loop, and what the shell
// asks of play.
//
// The level loop copies an object into `obon`, lets it think there, and copies it back. Contacts work on the slots.
#pragma once

#include "games/doruvidez/doru_demo.h"

namespace doru {

class DoruActs : public DoruDemo {
public:
    explicit DoruActs(int episode_number);

    // doru_acts.cpp: pools, movement and clipping
    Obj &FindFreeObj();  // cleared, awake, with think BadThink and contact BadContact
    PObj &FindFreePObj();
    void BadThink();
    void BadPThink(PObj &pob);  // the same name for fixed objects
    void BadContact(Obj &ob, Obj &hit);
    void NullThink() {}
    void NullContact(Obj &, Obj &) {}
    void NullPThink(PObj &) {}
    void RemoveThink();
    void AccelerateX(int amount);
    void AccelerateY(int limit, int amount);
    void slow_down(int amount);  // xspeed towards 0 by `amount` a tic, never across it
    void DoGravity();
    int MoveObon();  // BLOCK_ bits
    int ClipMoveObon();
    void UpdateObonHitbox() { UpdateObjHitbox(obon); }
    static bool ObjectsCollide(const Obj &a, const Obj &b);
    void RideObj(Obj &ob, Obj &plat);
    void PushObj(Obj &ob, Obj &solid);
    void _finish_push(Obj &ob);
    bool Wakes(int tx, int ty) const;
    bool RemoveInactive();
    void ScrollScreen();

    std::vector<PObj> pobjlist = std::vector<PObj>(MAXPOBJECTS);
    int pobjcount = 0;
    Obj obon;  // the working copy

    // doru_acts_shots.cpp: shots and deaths
    void SpawnPlayerShot(int32_t x, int32_t y);
    void SpawnEnemyShot(int32_t x, int32_t y, int xspeed);
    void _launch(Obj &shot, int xspeed, int32_t x, int32_t y);
    void _hit_something(Obj &shot);
    void _splash(Obj &ob);  // turns a shot into a splash
    int _splash_shape();    // one of two, by RndT
    void ShotThink();
    void ShotSplash();
    void ShotContact(Obj &ob, Obj &hit);
    void EnemyShotContact(Obj &ob, Obj &hit);
    void _die(Obj &ob, int first_shape, int shapes, int sound);  // sound 0: none
    void DyingThink();
    void DeadThink();
    void BorderFlash(PObj &pob);
    void _start_border_flash(int type);

    // doru_acts_zuvu.cpp: Zuvu's states
    void ZuvuWalk();
    void ZuvuStartJump();
    void ZuvuJump();
    void ZuvuShoot();
    void ZuvuPogoAir();
    void ZuvuPogoGround();
    void ZuvuExit();
    void ZuvuDead();
    void _start_jump();
    void _start_shoot();
    int _floor_kind() const;
    int _steer(int acceleration);  // the direction that is left of the controls'
    void _bump_sound(int blocked);
    bool _pressed1() const { return ctrl.button1 && !ctrl2.button1; }
    bool _pressed2() const { return ctrl.button2 && !ctrl2.button2; }
    void _strike_down(Obj &zuvu);
    void HurtZuvu();
    void KillZuvu();
    void PlayerCheckMapBorders();
    ControlRecord ctrl, ctrl2;  // of this frame and the one before

    // doru_acts_tiles.cpp: what Zuvu touches
    void PlayerCheckTiles();
    void _touch_tile(int x, int y, int tile);
    enum ItemRule { ITEM, AMMUNITION, CARD };
    int _blank_for(int tile, ItemRule rule) const;  // the tile left behind
    void OpenDoor(int x, int y);
    void DoorThink(PObj &pob);
    void ToggleSwitch();
    void _tuvazus_switch();
    void TurnLightsOn();
    void TurnLightsOff();
    void BridgeCreate(PObj &pob);
    void BridgeRemove(PObj &pob);
    bool buttontouched = false;
    int switchxtile = 0, switchytile = 0;
    bool lightson = true;

    // doru_acts_level.cpp
    int LevelLoop(int currentlevel) override;
    void _start_level(int currentlevel);
    void _think_pass();
    void _contact_pass();
    void _draw_pass();
    bool _cheat_frozen(const Obj &ob);
    virtual void ZuvuContact(Obj &, Obj &) {}  // Zuvu touches another object
    int sparksgone = 0;                        // of the Crushing Machine in Zuvu 3

    // doru_acts_creatures.cpp: levels are filled, and what creatures of several episodes have in common
    void LoadLevel(int number) override;
    int spawn_scan_per_tile = 16;          // instructions for each cell of the map
    virtual void _spawn(int, int, int) {}  // info value, column, row
    Obj &_new_object(int obclass, int x, int y, int shape, Fn think, Fn contact);  // at a tile's corner
    PObj &_new_machine(int type, Fn think, int32_t x, int32_t y);  // a fixed object; x and y as its think takes them
    int _toward_zuvu(const Obj &ob, int speed) const;              // `speed` with the sign that leads to him
    void _turn_at_walls(int blocked, int speed);
    void _change_pace();
    void _look_around(int shape, int time, int speed, Fn walk);  // stands, then walks towards Zuvu
    bool _fly(int speed);                                        // true when it lands
    bool _shot_by_anyone(const Obj &hit) const { return hit.obclass == shotobj || hit.obclass == enemyshotobj; }
    void _freeze(Obj &zuvu, const Obj &hit, int time);
    void ZuvuFrozen();
    void ExplodeTile(int x, int y, int newtile);
    void _message_window(int width, int height, std::string_view message, int prompt_row);  // until Enter

    // creatures/grunt.cpp, creatures/youth.cpp: of Zuvu 2 and 3
    enum { ZUVU2_AND_3_CREATURES(CREATURE_CLASS, NO_ROUTINE) };
    ZUVU2_AND_3_CREATURES(DECLARE_CREATURE, NO_ROUTINE)
    void GruntWalk();
    void GruntJump();
    void GruntStand();
    void GruntContact(Obj &ob, Obj &hit);
    void YouthWalk();
    void YouthJump();
    void YouthContact(Obj &ob, Obj &hit);

    // doru_acts_quick.cpp: the quick save
    bool shell_quicksave_on() override;
    bool shell_quick_key(int code) override;
    void _quicksave();
    void _quickload();
    bool _quick_confirm(const std::string &question);
    void _quick_say(const std::string &text);
    int _quick_wait_key(const std::vector<int> &codes = {});
    void _quick_apply();
    bool _quick_write();
    std::string _quick_read();
    struct QuickSave {
        int level = 0;  // 0: there is none
        Bytes state;
    } _quick;
    bool _quick_restore = false;  // to be applied in its level
    bool _quickloaded = false;    // this level began with it

    // doru_acts_shell.cpp: cheats and level select
    bool shell_in_game() override { return shell_playing; }
    bool *_cheat_switch(std::string_view cheat) override;
    void shell_cheat_set(const std::string &cheat, bool on) override;
    std::string shell_cheat_fire(const std::string &cheat) override;
    std::vector<std::pair<int, std::string>> shell_levels() override;
    std::string shell_warp_to(int n) override;

    void play_state(DoruStream &s) override;  // doru_state.cpp
};

}  // namespace doru
