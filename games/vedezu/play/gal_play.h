// Play in Zuvu 4-6: the loop that plays a level or the world map, its keys, cameras and status window, and Zuvu himself.
#pragma once

#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// ---- The parts of its state

struct CK_View {
    int screenYpx = 140;  // the row on the screen at which the camera holds Zuvu's feet

    void state(GalStream &s) { s.numbers(screenYpx); }
};

struct CK_StatusWindow {
    VL_Surface ck_statusSurface, ck_backupSurface;  // with the window, and what lies under it
    int ck_statusWindowYPx = 0;                     // how far it has come down
    bool ck_statusDown = false;
};

struct CK_Verify {  // a line for each frame of play, to compare two runs
    bool ck_verifyActive = false;
    std::vector<std::string> ck_verifyLines;
    uint32_t ck_verifyTotalHash = 2166136261;
    int ck_verifyFrame = 0;
};

class GalPlay : public GalAct, public CK_View, public CK_StatusWindow, public CK_Verify {
public:
    using GalAct::GalAct;

    // gal_play_loop.cpp: one attempt at one map
    void CK_PlayLoop();
    void _start_play();
    void _play_frame();
    void _run_objects();  // wakes them, puts them to sleep, and runs those that are awake
    void _collide_objects();
    void _draw_objects();
    void _end_chord();
    bool CK_CheatFrozen(const CK_object &obj) const;
    void _moved_by_step(CK_object &obj) override;
    void _complete_draw_list(ScrollList &list) const override;
    std::vector<const CK_object *> draw_stepped;  // in this frame
    FrameNotes frame_notes() override;

    // gal_play_camera.cpp
    void CK_CentreCamera(CK_object &obj) override;
    void CK_MapCamera(CK_object &zuvu);
    void CK_NormalCamera(CK_object &zuvu);
    void _update_active_area();

    // gal_play_keys.cpp: Zuvu's buttons, and the keys that stop play for a while
    void CK_HandleInput();
    void CK_CheckKeys();
    void CK_ItemCheat();

    // gal_play_music.cpp
    void StartMusic(int level);  // -1: Zuvu 4's special song
    void StopMusic();

    // gal_play_debug.cpp: F10 and a letter
    bool CK_DebugKeys();  // true: something was shown
    void CK_CountActiveObjects();
    void CK_DebugMemory();
    void CK_BeginDemoRecord();
    void CK_EndDemoRecord();
    std::optional<int> _ask_number(std::string_view prompt, int width);

    // gal_play_debug_graphics.cpp: the sprite viewer, and walls made visible
    void CK_SpriteTest();
    void CK_WallDebug();
    void CK_OverlayForegroundTile(int fgTile, int overlayTile);

    // gal_play_status.cpp: the window that slides down
    void CK_ShowStatusWindow();
    void CK_DrawStatusWindow();
    void CK_ScrollStatusWindow() override;
    void CK_DrawLongRight(int x, int y, int places, int blankTile, int value);

    // gal_play_verify.cpp
    void CK_VERIFY_Startup(const std::string &filename);
    void CK_VERIFY_Frame();
    void CK_VERIFY_Shutdown();
    static uint32_t CKV_FNV1a(uint32_t hash, int32_t value);

    // gal_play_zuvu.cpp: Zuvu's start, what he touches, and his death
    void CK_SpawnZuvu(int tileX, int tileY, int direction);
    void CK_ZuvuColFunc(CK_object &zuvu, CK_object &other);
    void CK_KillZuvu() override;
    void CK_ZuvuDeathThink(CK_object &zuvu);

    // gal_play_zuvu_items.cpp: score and items
    void CK_IncreaseScore(int score);
    void CK_ZuvuGetTileItem(int tileX, int tileY, int itemNumber);
    void CK_ZuvuGetTileCentilife(int tileX, int tileY);

    // gal_play_zuvu_tiles.cpp: special tiles, switches, doors, gem holders, and riding platforms
    void CK_ZuvuCheckSpecialTileInfo(CK_object &zuvu);
    bool CK_ZuvuPressUp(CK_object &zuvu);  // whether a switch or door took it
    void CK_ZuvuSlide(CK_object &zuvu);
    void CK_ZuvuPressSwitchThink(CK_object &zuvu);
    void CK_ZuvuEnterDoor0(CK_object &zuvu);
    void CK_ZuvuEnterDoor1(CK_object &zuvu);
    void CK_ZuvuEnterDoor(CK_object &zuvu);
    void CK_ZuvuPlaceGem(CK_object &zuvu);
    void CK_ZuvuRidePlatform(CK_object &zuvu);
    bool CK_ZuvuTryClimbPole(CK_object &zuvu);

    // gal_play_zuvu_ground.cpp: standing, running, looking, reading
    void CK_HandleInputOnGround(CK_object &zuvu);
    void CK_ZuvuRunningThink(CK_object &zuvu);
    void CK_ZuvuStandingThink(CK_object &zuvu);
    void CK_ZuvuLookUpThink(CK_object &zuvu);
    void CK_ZuvuLookDownThink(CK_object &zuvu);
    void CK_ZuvuReadThink(CK_object &zuvu);
    void CK_ZuvuDrawFunc(CK_object &zuvu);
    void CK_ZuvuRunDrawFunc(CK_object &zuvu);
    int ck_zuvuMoon = 0;  // 1: he touches a moon tile; 2: he has shown what he thinks of it

    // gal_play_zuvu_air.cpp: jumping and falling
    void CK_ZuvuJumpThink(CK_object &zuvu);
    void CK_ZuvuJumpDrawFunc(CK_object &zuvu);
    void _hit_ceiling(CK_object &zuvu);
    bool _grab_ledge(CK_object &zuvu);

    // gal_play_zuvu_pogo.cpp
    void CK_ZuvuPogoBounceThink(CK_object &zuvu);
    void CK_ZuvuPogoThink(CK_object &zuvu);
    void CK_ZuvuPogoDrawFunc(CK_object &zuvu);
    void CK_ZuvuBreakFuse(int tileX, int tileY);

    // gal_play_zuvu_ledge.cpp: hanging and pulling up
    void CK_ZuvuHangThink(CK_object &zuvu);
    void CK_ZuvuPullThink1(CK_object &zuvu);
    void CK_ZuvuPullThink2(CK_object &zuvu);
    void CK_ZuvuPullThink3(CK_object &zuvu);
    void CK_ZuvuPullThink4(CK_object &zuvu);
    void CK_ZuvuSpecialColFunc(CK_object &zuvu, CK_object &other);
    void CK_ZuvuSpecialDrawFunc(CK_object &zuvu);
    void CK_ZuvuJumpDownThink(CK_object &zuvu);
    void CK_ZuvuSetClipped(CK_object &zuvu);

    // gal_play_zuvu_pole.cpp
    void CK_ZuvuPoleHandleInput(CK_object &zuvu);
    void CK_ZuvuPoleSitThink(CK_object &zuvu);
    void CK_ZuvuPoleUpThink(CK_object &zuvu);
    void CK_ZuvuPoleDownThink(CK_object &zuvu);
    void CK_ZuvuPoleDownDrawFunc(CK_object &zuvu);

    // gal_play_zuvu_shots.cpp: the stunner
    void CK_ZuvuSpawnShot(CK_object &zuvu);
    void CK_SpawnShot(int x, int y, int direction);  // 0 up, 2 right, 4 down, 6 left
    void CK_ShotHit(CK_object &shot) override;
    void CK_ShotThink(CK_object &shot);
    void CK_ShotDrawFunc(CK_object &shot);

    // gal_play_routines.cpp: what action rows can name of Zuvu's files
    void add_all_routines() override;
    void CK_ZuvuSetupFunctions();

    void play_state(GalStream &s) override {
        GalAct::play_state(s), CK_View::state(s);
        s.numbers(ck_zuvuMoon);
    }

    // Filled in by the modules above; each says where.
    virtual void HelpScreens() { not_ported("HelpScreens"); }    // gal_game_help
    virtual bool US_QuickSave() { not_ported("US_QuickSave"); }  // gal_menu_saves; whether it is saved
    virtual bool US_QuickLoad() { not_ported("US_QuickLoad"); }  // gal_menu_saves; whether it was loaded
    virtual bool shell_quicksave_on() { return false; }          // gal_menu_saves

    // Filled in by the episodes
    virtual void mapMiscFlagsCheck(CK_object &) {}  // the tile under Zuvu on the world map, in every frame
    virtual void CK4_ShowPrincessMessage() { not_ported("CK4_ShowPrincessMessage"); }
    virtual void CK4_ShowJanitorMessage() { not_ported("CK4_ShowJanitorMessage"); }
    virtual void CK5_SpawnLightning() { not_ported("CK5_SpawnLightning"); }
    virtual void CK5_SpawnFuseExplosion(int, int) { not_ported("CK5_SpawnFuseExplosion"); }  // tile
    virtual void CK5_SpawnLevelEnd() { not_ported("CK5_SpawnLevelEnd"); }
    virtual void CK6_ToggleBigSwitch(CK_object &, bool) { not_ported("CK6_ToggleBigSwitch"); }  // true: from above
};

}  // namespace vedezu
