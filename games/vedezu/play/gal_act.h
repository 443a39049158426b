// How things move in Zuvu 4-6, and what all three episodes have in common: physics, the runner of actions, doors, items,
// platforms, turrets, creatures' shared behaviour, the score box and the world map.
//
// A think asks for a step by adding to ck_nextX and ck_nextY; the runner then moves the object once, against the tiles.
#pragma once

#include "games/engine/motion.h"
#include "games/vedezu/play/gal_ck.h"

namespace vedezu {

class GalAct : public GalCK {
public:
    using GalCK::GalCK;

    // gal_act_clip.cpp: an object's hit box against the tiles
    void CK_ResetClipRects(CK_object &obj);  // from its sprite and position
    void CK_SetOldClipRects(const CK_object &obj);
    void CK_SetDeltaClipRects(const CK_object &obj);
    bool CK_NotStuckInWall(const CK_object &obj) const;
    bool CK_PreviewClipRects(CK_object &obj, const CK_action *action);  // would it fit? It keeps the sprite
    void CK_PhysClipVert(CK_object &obj);
    void CK_PhysClipHorz(CK_object &obj);
    void CK_PhysZuvuClipDown(CK_object &zuvu);  // onto a ledge that he just misses
    void CK_PhysZuvuClipUp(CK_object &zuvu);
    bool _wall_ahead(const CK_object &zuvu, int y) const;
    bool _stand_on_slope_again(CK_object &zuvu);

    // gal_act_physics.cpp: the step is made
    void CK_PhysUpdateX(CK_object &obj, int deltaUnitX);
    void CK_PhysUpdateY(CK_object &obj, int deltaUnitY);
    void CK_PhysUpdateNormalObj(CK_object &obj, bool may_stick = true);  // to the ground, if its action does
    void CK_PhysUpdateSimpleObj(CK_object &obj);
    void CK_PhysFullClipToWalls(CK_object &obj);  // CLIP_simple

    // gal_act_motion.cpp: actions change, speeds grow, things push each other
    void CK_SetAction(CK_object &obj, const CK_action *action);   // at once, with its sprite; the timer runs on
    void CK_SetAction2(CK_object &obj, const CK_action *action);  // the same from the action's beginning
    void _wear(CK_object &obj, int chunk);                        // an action's sprite
    void _begin(CK_object &obj, const CK_action *action);
    void CK_PhysPushX(CK_object &pushee, CK_object &pusher);
    void CK_PhysPushY(CK_object &pushee, CK_object &pusher);  // carries it
    void CK_PhysPushXY(CK_object &passenger, CK_object &platform, bool squish);
    bool CK_ObjectVisible(const CK_object &obj) const;
    void CK_PhysGravityHigh(CK_object &obj);
    void CK_PhysGravityMid(CK_object &obj);
    void CK_PhysGravityLow(CK_object &obj);
    void CK_PhysDampHorz(CK_object &obj);
    void CK_PhysAccelHorz(CK_object &obj, int accX, int velLimit);  // and it faces where it moves
    void CK_PhysAccelHorz2(CK_object &obj, int accX, int velLimit);
    void CK_PhysAccelVert1(CK_object &obj, int accY, int velLimit);
    static constexpr int FASTEST_FALL = 70;
    FrameTics frame() const { return {SD_GetLastTimeCount(), SD_GetSpriteSync()}; }

    // gal_act_runner.cpp: objects go through their actions
    void CK_RunAction(CK_object &obj);
    int CK_ActionThink(CK_object &obj, int tics);  // the tics left over
    void _move_by(CK_object &obj, const CK_action &action, int times);
    void _think(CK_object &obj, const CK_action &action);

    // gal_act_items.cpp: doors and items
    void CK_DoorOpen(CK_object &obj);
    void CK_SecurityDoorOpen(CK_object &obj);
    void CK_SpawnItem(int tileX, int tileY, int itemNumber);
    void CK_SpawnCentilifeNotify(int tileX, int tileY);
    void CK_PointItem(CK_object &obj);
    void CK_FallingItem(CK_object &obj);

    // gal_act_platforms.cpp. Directions: 0 up, 1 right, 2 down, 3 left
    void CK_SpawnAxisPlatform(int tileX, int tileY, int direction, bool purple);
    void CK_AxisPlatform(CK_object &obj) { _go_to_and_fro(obj, 0); }
    void _go_to_and_fro(CK_object &obj, int marks_aside);  // marks for up and down stand so many columns to the right
    void CK_SpawnFallPlat(int tileX, int tileY);
    void CK_FallPlatSit(CK_object &obj);
    void CK_FallPlatFall(CK_object &obj);
    void CK_FallPlatRise(CK_object &obj);
    void CK_SpawnStandPlatform(int tileX, int tileY);
    void CK_SpawnGoPlat(int tileX, int tileY, int direction, bool purple);
    void CK_GoPlatThink(CK_object &obj);
    void CK_SneakPlatSpawn(int tileX, int tileY);
    void CK_SneakPlatThink(CK_object &obj);
    CK_object &_new_platform(int tileX, int tileY, int clipped);
    bool _lost_platform_told = false;  // in the log

    // gal_act_turrets.cpp
    void CK_TurretSpawn(int tileX, int tileY, int direction);
    void CK_TurretShoot(CK_object &obj);
    void CK_TurretShotCol(CK_object &shot, CK_object &other);
    void CK_TurretShotDraw(CK_object &shot);

    // gal_act_behaviours.cpp: thinks and draws for any creature
    void CK_SetDraw(CK_object &obj);
    void CK_Fall(CK_object &obj);
    void CK_Fall2(CK_object &obj);
    void CK_Glide(CK_object &obj);
    void CK_BasicDrawFunc1(CK_object &obj);
    void CK_BasicDrawFunc2(CK_object &obj);  // a walker: turns at walls and ledges
    void CK_BasicDrawFunc3(CK_object &obj);  // also at special ground
    void CK_BasicDrawFunc4(CK_object &obj);  // stunned, with its stars
    void _draw_walker(CK_object &obj, bool at_edge, int back_off);
    void CK_ShrapnelTileCol(CK_object &obj);
    void CK_DieOnContactDraw(CK_object &obj);  // on the ground its next step begins; without one it is gone
    void CK_ObjBadstate(CK_object &obj);

    // gal_act_creatures.cpp: what the episodes' creatures begin and do alike
    bool spawns(int value, int normal_value, int hard_value) const;  // does this level's difficulty want it?
    CK_object &new_creature(int tileX, int tileY, int type, int offsetY = 0, int layer = 0);  // still without action
    CK_object *new_enemy_shot(int posX, int posY, const CK_action *action);  // none: it would be stuck in a wall
    void face_either_way(CK_object &obj);                                    // by one random byte
    void face_zuvu(CK_object &obj, int straight_above = IN_motion_Left);
    void draw_object(CK_object &obj, bool white = false);
    // Along the info plane's arrows: user1 is the arrow, user2 the way left to the next tile. False: no arrow is there.
    bool follow_arrows(CK_object &obj, int distance);

    // gal_act_collisions.cpp: what happens to Zuvu, and to what he shoots
    void CK_StunCreature(CK_object &creature, CK_object &stunner, const CK_action *action);
    void _stun(CK_object &creature, CK_object &stunner, const CK_action *action);  // without its hop
    // Who is stunned only by several shots. `white`: the word that counts its white pictures
    bool _takes_hit(CK_object &creature, CK_object &shot, int16_t &white);  // false: that was its last one
    static bool _is_white(int16_t &white) { return white && white--; }      // in the picture that is drawn now
    void CK_DeadlyCol(CK_object &obj, CK_object &other);
    void CK_LethalCol(CK_object &obj, CK_object &other);
    void CK_PushZuvuCol(CK_object &obj, CK_object &other);
    void CK_CarryZuvuCol(CK_object &obj, CK_object &other);

    // gal_act_score_box.cpp: the score in the corner, or the sign that a demo plays
    void CK_UpdateScoreBox(CK_object &scorebox);
    void CK_ScoreBoxForget();  // so that it is drawn anew
    void _write_score(int chunk);
    void CK_DemoSignSpawn();
    void CK_DemoSign(CK_object &obj);

    // gal_act_map.cpp: Zuvu walks on the world map
    void CK_SpawnMapZuvu(int tileX, int tileY);
    void CK_ScanForLevelEntry(CK_object &zuvu);
    void CK_MapZuvuStill(CK_object &zuvu);
    void CK_MapZuvuWalk(CK_object &zuvu);
    std::pair<int, int> _tile_under(const CK_object &zuvu) const;     // the column and row of his middle
    void _stand_on_map(CK_object &zuvu, int direction, int picture);  // he has just arrived
    void _send_back(CK_object &zuvu);                                 // where he came from: something bars his way
    void _walk_towards(CK_object &zuvu, int posX, int posY);          // by himself, whatever is in his way
    void CK_AnimateMapTeleporter(int tileX, int tileY);
    void _wake_flags_in_view();

    // gal_act_map_flags.cpp: flags on finished levels
    void CK_MapFlagSpawn(int tileX, int tileY);
    void CK_FlippingFlagSpawn(int tileX, int tileY);
    void CK_MapFlagThrown(CK_object &flag);
    void CK_MapFlagFall(CK_object &flag);
    void CK_MapFlagLand(CK_object &flag);
    CK_object &_new_map_flag();
    void _put_on_its_way(CK_object &flag, int point);

    // gal_act_routines.cpp: what action rows can name of all these files
    void add_all_routines() override;
    void CK_OBJ_SetupFunctions();
    void CK_Misc_SetupFunctions();
    void CK_Map_SetupFunctions();

    // Filled in by the modules above; each says where.
    virtual void CK_KillZuvu() = 0;                 // gal_play_zuvu
    virtual void CK_ShotHit(CK_object &) = 0;       // gal_play_zuvu_shots
    virtual void CK_CentreCamera(CK_object &) = 0;  // gal_play_camera
    virtual void _moved_by_step(CK_object &) {}     // gal_play_loop: views don't smooth it
};

}  // namespace vedezu
