// Zuvu 5: its levels' objects, its world map, its story, and who lives in it.
//
// Each source of creatures ends with a table of the routines that their action rows (data/vedezu/ACTION.CK5) can name.
#pragma once

#include "games/vedezu/flow/gal_episode.h"

namespace vedezu {

class GalZuvu5 : public GalEpisode {
public:
    GalZuvu5() : GalEpisode(EP_CK5) {}
    static constexpr int QED_LEVEL = 12;

    // gal_zuvu5.cpp: the episode, and who comes into a level
    void add_all_routines() override;
    void scanInfoLayer() override { CK5_ScanInfoLayer(); }
    void CK5_ScanInfoLayer();
    bool _spawn_machine(int mark, int tileX, int tileY);
    void _spawn_fuse(int tileX, int tileY);

    // gal_zuvu5_story.cpp: what Zuvu says to a broken fuse, and the end when his lives have run out
    void CK5_FuseMessage() override;
    void CK5_ExplodeVedezu() override;
    bool _flash_vedezu();
    void _throw_stars(ByteView chunk);

    // gal_zuvu5_map.cpp: the world map: doors, lifts, and the way to Durura. A lift's doors: frame 0 closed, 5 open
    void mapMiscFlagsCheck(CK_object &zuvu) override { CK5_MapMiscFlagsCheck(zuvu); }
    void CK5_MapMiscFlagsCheck(CK_object &zuvu);
    void CK5_OpenMapTeleporter(int tileX, int tileY) { _show_doors(5, tileX, tileY); }
    void CK5_CloseMapTeleporter(int tileX, int tileY) { _show_doors(0, tileX, tileY); }
    void CK5_AnimateMapElevator(int tileX, int tileY, int doors_aside);
    void CK5_MapZuvuElevator(CK_object &zuvu);
    void CK5_MapZuvuTeleSpawn(int tileX, int tileY);
    void _set_map_doors();
    void _show_doors(int frame, int tileX, int tileY);
    void _move_doors(std::initializer_list<int> frames, int tileX, int tileY);
    void _show_map();
    void _show_step(CK_object &zuvu, int first_chunk, int step);
    void _leave_elevator(CK_object &zuvu);
    void add_map_routines();

    // gal_zuvu5_machines.cpp: purple platforms, lightning, fuses
    void CK5_PurpleAxisPlatform(CK_object &obj);
    void CK5_PurpleGoPlatThink(CK_object &obj);
    void CK5_SpawnLightning() override;
    void CK5_SpawnFuseExplosion(int tileX, int tileY) override;
    void CK5_SpawnLevelEnd() override;
    void CK5_LevelEnd(CK_object &obj);
    void _spawn_flash(int posX, int posY, const CK_action *action);
    void add_machine_routines();

    // gal_zuvu5_mines.cpp: the vizaduri's mines, and the QED, which only they can destroy
    void CK5_SpawnMine(int tileX, int tileY);
    void CK5_MineMove(CK_object &mine);
    void CK5_MineMoveDotsToCenter(CK_object &mine);
    void CK5_MineMoveDotsToSides(CK_object &mine);
    void CK5_MineExplode(CK_object &mine);
    void CK5_MineCol(CK_object &mine, CK_object &other);
    void CK5_MineTileCol(CK_object &mine);
    void CK5_MineShrapCol(CK_object &piece, CK_object &other);
    bool CK5_MinePathClear(int tileX, int tileY) const;
    bool CK5_Walk(CK_object &mine, int direction);  // whether there is a way; then it goes there
    void CK5_SeekZuvu(CK_object &mine);
    struct Window {  // how far its place may lie from Zuvu's
        int minX, maxX, minY, maxY;
    };
    bool _bursts(CK_object &mine, const Window &window);
    bool _bursts_looking(CK_object &mine);
    void _move_eye(CK_object &mine, int x, int y);
    void CK5_QEDSpawn(int tileX, int tileY);
    void _destroy_qed(CK_object &qed);
    void add_mine_routines();

    // gal_zuvu5_walkers.cpp: sparky, ampton, shelley, robo red, Durura
    void CK5_SpawnSparky(int tileX, int tileY);
    void CK5_SparkyWait(CK_object &obj);
    void CK5_SparkySearchLeft(CK_object &obj) { _search(obj, IN_motion_Left); }
    void CK5_SparkySearchRight(CK_object &obj) { _search(obj, IN_motion_Right); }
    void CK5_SparkyPrepareCharge(CK_object &obj);
    void CK5_SparkyCharge0(CK_object &obj);
    void CK5_SparkyCharge1(CK_object &obj) { CK5_SparkyCharge0(obj); }
    void CK5_SparkyCol(CK_object &obj, CK_object &other);
    void CK5_SparkyTileCol(CK_object &obj);
    void _search(CK_object &sparky, int direction);
    void CK5_SpawnAmpton(int tileX, int tileY);
    void CK5_AmptonWalk(CK_object &obj);
    void CK5_AmptonPoleClimb(CK_object &obj);
    void CK5_AmptonSwitch(CK_object &obj);
    void CK5_AmptonCol(CK_object &obj, CK_object &other);
    void CK5_AmptonTileCol(CK_object &obj);
    void _leave_pole(CK_object &ampton);
    int _kind_at(int tileX, int tileY) const;  // of a foreground tile: MISCFLAG_
    void CK5_SpawnShelly(int tileX, int tileY);
    void CK5_ShellyWait(CK_object &obj);
    void CK5_ShellyStartJump(CK_object &obj);
    void CK5_SpawnShellyBits(CK_object &obj);
    void CK5_ShellyCol(CK_object &obj, CK_object &other);
    void CK5_ShellyGroundTileCol(CK_object &obj);
    void CK5_ShellyAirTileCol(CK_object &obj);
    void _explode(CK_object &shelly, const CK_action *dying);
    void CK5_SpawnRobo(int tileX, int tileY);
    void CK5_RoboMove(CK_object &obj);
    void CK5_RoboShoot(CK_object &obj);
    void CK5_RoboCol(CK_object &obj, CK_object &other);
    void CK5_RoboShotCol(CK_object &shot, CK_object &other);
    void CK5_RoboShotTileCol(CK_object &shot);
    void CK5_SpawnDurura(int tileX, int tileY);
    void CK5_DururaWalk(CK_object &obj);
    void CK5_DururaColFunc(CK_object &obj, CK_object &other);
    void add_walker_routines();

    // gal_zuvu5_fliers.cpp: volteface, slicestar, spirogrip, spindred, sphereful
    void CK5_SpawnVolte(int tileX, int tileY);
    void CK5_VolteMove(CK_object &obj);
    void CK5_VolteCol(CK_object &obj, CK_object &other);
    void CK5_SpawnSlice(int tileX, int tileY, int direction);
    void CK5_SpawnSliceDiag(int tileX, int tileY);
    void CK5_SliceCol(CK_object &obj, CK_object &other);
    void CK5_SliceDiagTileCol(CK_object &obj);
    void _spawn_slice_up(int tileX, int tileY) { CK5_SpawnSlice(tileX, tileY, CD_north); }
    void _spawn_slice_across(int tileX, int tileY) { CK5_SpawnSlice(tileX, tileY, CD_east); }
    void CK5_SpawnSpirogrip(int tileX, int tileY);
    void CK5_SpirogripSpin(CK_object &obj);
    void CK5_SpirogripFlyDraw(CK_object &obj);
    void CK5_SpawnSpindred(int tileX, int tileY);
    void CK5_SpindredBounce(CK_object &obj);
    void CK5_SpindredTileCol(CK_object &obj);
    void CK5_SpawnSphereful(int tileX, int tileY);
    void CK5_SpherefulBounce(CK_object &obj);
    void CK5_SpherefulTileCol(CK_object &obj);
    void add_flier_routines();

    // gal_zuvu5_hunters.cpp: vizaduri master, vizaduri, shocksund
    void CK5_SpawnMaster(int tileX, int tileY);
    void CK5_MasterStand(CK_object &obj);
    void CK5_MasterShoot(CK_object &obj);
    void CK5_MasterTele(CK_object &obj);
    void CK5_MasterTeleTileCol(CK_object &obj);
    void CK5_MasterCol(CK_object &obj, CK_object &other);
    void CK5_MasterBallCol(CK_object &ball, CK_object &other);
    void CK5_MasterBallTileCol(CK_object &ball);
    void CK5_MasterSparksTileCol(CK_object &spark);
    bool _appear_near_zuvu(CK_object &master);
    void CK5_SpawnVizaduri(int tileX, int tileY);
    void CK5_VizaduriWalk(CK_object &obj);
    void CK5_VizaduriPole(CK_object &obj);
    void CK5_PoleZap(CK_object &zap);
    void CK5_VizaduriCol(CK_object &obj, CK_object &other);
    void CK5_VizaduriTileCol(CK_object &obj);
    void CK5_SpawnShocksund(int tileX, int tileY);
    void CK5_ShocksundSearch(CK_object &obj);
    void CK5_ShocksundStand(CK_object &obj);
    void CK5_ShocksundShoot(CK_object &obj);
    void CK5_ShocksundCol(CK_object &obj, CK_object &other);
    void CK5_ShocksundGroundTileCol(CK_object &obj);
    void CK5_ShocksundJumpTileCol(CK_object &obj);
    void CK5_BarkShotCol(CK_object &shot, CK_object &other);
    void CK5_BarkShotTileCol(CK_object &shot);
    void _leap(CK_object &shocksund);
    void add_hunter_routines();

    // gal_zuvu5_common.cpp: what several of them do
    void _throw_piece(int posX, int posY, int velX, int velY, const CK_action *action);
    // Its xDirection times velX is the shot's speed. None: it would be stuck in a wall
    CK_object *_shoot(const CK_object &obj, int rightX, int leftX, int y, int velX, const CK_action *shot);
    void _turn_back(CK_object &obj, const CK_action *action);
    void _take_hit(CK_object &obj, CK_object &shot, const CK_action *stunned);
    void _draw_hit(CK_object &obj);
    static int _front_column(const CK_object &obj);
    static bool _touches_anything(const CK_object &obj);
};

}  // namespace vedezu
