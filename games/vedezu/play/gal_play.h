// Play in Zuvu 4-6: the loop that plays a level or the world map, its keys, cameras and status window, and Zuvu himself.
#pragma once

#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// ---- The parts of its state

struct CK_View {
    int screenYpx = 140;  // the row on the screen at which the camera holds Zuvu's feet
    int ck6_shaken = 0;   // how far a blow has moved the view from its place (units)

    void state(GalStream &s) { s.numbers(screenYpx, ck6_shaken); }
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
    std::string ck_verifyFile;  // gets them in the end; "": none
};

class GalPlay : public GalAct, public CK_View, public CK_StatusWindow, public CK_Verify {
public:
    using GalAct::GalAct;

    // gal_play_loop.cpp: one attempt at one map
    void CK_PlayLoop();
    void _start_play();
    void _play_frame();
    void _play_objects();
    void _run_objects();
    bool _is_awake(CK_object &obj);
    void _collide_objects();
    void _draw_objects();
    void _end_chord();
    void CK_SkipLevel();  // the level ends, won with all that the episode's ending needs from it
    // Calls for `first` and all that follow it, by age. The call may remove any of them, and even put a new one into that
    // place; new ones join at the end.
    template <class Call>
    static void each_object(CK_object *first, Call call) {
        for (CK_object *obj = first; obj;) {
            const uint32_t life = obj->listed;
            CK_object *next = obj->next;
            const uint32_t next_life = next ? next->listed : 0;
            call(*obj);
            if (obj->listed == life || !next || next->listed != next_life) next = obj->next;
            while (next && !next->listed) next = next->next;
            obj = next;
        }
    }
    static bool overlap(const CK_object &a, const CK_object &b) {
        const CK_objPhysData &one = a.clipRects, &two = b.clipRects;
        return one.unitX2 > two.unitX1 && one.unitX1 < two.unitX2 && one.unitY1 < two.unitY2 && one.unitY2 > two.unitY1;
    }
    bool on_world_map() const { return ca_mapOn == CK_INT("ck_worldMapNumber", 0); }
    bool under_water() const {
        return ck_currentEpisode_ep == EP_CK4 && ca_mapOn == CK_INT("CK4_UnderwaterCameraLevel", 17);
    }
    int zuvu_clipping() const { return under_water() ? CLIP_simple : CLIP_normal; }  // in levels, when walls stop him
    // Demos go alike whatever the window's width, so they wake nobody beside the DOS screen.
    int _wide_columns() const { return in_demoState == IN_Demo_Off ? wide_tiles : 0; }
    ChunkPtr _loaded_chunk(int chunk) const {  // none: it isn't in the cache
        return chunk >= 0 && size_t(chunk) < ca_graphChunks.size() ? ca_graphChunks[size_t(chunk)] : nullptr;
    }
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
    void _scroll_view(int dx, int dy);
    int _look(const CK_object &zuvu);
    int _follow_feet(const CK_object &zuvu, int dy);

    // gal_play_keys.cpp: Zuvu's buttons, and the keys that stop play for a while
    void CK_HandleInput();
    void _feel_buttons();  // which are held, and which were let go
    void CK_CheckKeys();
    void _check_panel_keys();
    void CK_ItemCheat();
    void _give_items();
    void _show_notice(std::string_view text, int w, int h);

    // gal_play_music.cpp
    void StartMusic(int level);  // -1: Zuvu 4's special song
    void StopMusic();

    // gal_play_debug.cpp: F10 and a letter
    bool CK_DebugKeys();  // true: something was shown
    void CK_CountActiveObjects();
    void CK_DebugMemory();
    void CK_BeginDemoRecord();
    void CK_EndDemoRecord();
    std::optional<int> _ask_number(std::string_view prompt, int w, int down);
    std::optional<std::string> _ask(std::string_view prompt, int w, int down);

    // gal_play_debug_graphics.cpp: the sprite viewer, and walls made visible
    void CK_SpriteTest();
    void CK_WallDebug();
    void CK_OverlayForegroundTile(int fgTile, int overlayTile);

    // gal_play_status.cpp: the window that slides down
    void CK_ShowStatusWindow();
    void CK_DrawStatusWindow();
    void CK_ScrollStatusWindow() override;
    std::string CK_LevelName(int map) const;
    int _status_window_bottom() const override { return ck_statusWindowYPx; }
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
    void _take_item(CK_object &item);
    void _item_taken(int item);
    void _spawn_notice(int tileX, int tileY, int chunk);

    // gal_play_zuvu_tiles.cpp: special tiles, switches, doors, gem holders, and riding platforms
    void CK_ZuvuCheckSpecialTileInfo(CK_object &zuvu);
    bool CK_ZuvuPressUp(CK_object &zuvu);  // whether a switch or door took it
    void CK_ZuvuSlide(CK_object &zuvu);
    void CK_ZuvuPressSwitchThink(CK_object &zuvu);
    void _switch_bridge(int tileX, int tileY);
    void _switch_track(int tileX, int tileY);
    void CK_ZuvuEnterDoor0(CK_object &zuvu);
    void CK_ZuvuEnterDoor1(CK_object &zuvu);
    void CK_ZuvuEnterDoor(CK_object &zuvu);
    void CK_ZuvuPlaceGem(CK_object &zuvu);
    void CK_ZuvuRidePlatform(CK_object &zuvu);
    bool CK_ZuvuTryClimbPole(CK_object &zuvu);
    bool _is_pole(int tileX, int tileY) const;
    void _meet_gem_holder(CK_object &zuvu, int tileX, int gem);
    void _slide_to(CK_object &zuvu, int spot);

    // gal_play_zuvu_ground.cpp: standing, running, looking, reading
    void CK_HandleInputOnGround(CK_object &zuvu);
    void CK_ZuvuRunningThink(CK_object &zuvu);
    void CK_ZuvuStandingThink(CK_object &zuvu);
    void CK_ZuvuLookUpThink(CK_object &zuvu);
    void CK_ZuvuLookDownThink(CK_object &zuvu);
    void CK_ZuvuReadThink(CK_object &zuvu);
    void CK_ZuvuDrawFunc(CK_object &zuvu);
    void CK_ZuvuRunDrawFunc(CK_object &zuvu);
    static bool _press(bool is_pressed, bool &was_pressed);  // a new press, which is used now
    bool _jump_or_pogo() const;
    bool _shoots_on_ground(CK_object &zuvu);
    bool _jumps(CK_object &zuvu, int velX);
    bool _takes_pogo(CK_object &zuvu, int velX);
    void _drop_through_floor(CK_object &zuvu);
    void _feel_ground(CK_object &zuvu);
    static bool _faces_wall(const CK_object &zuvu);
    int ck_zuvuMoon = 0;  // 1: he touches a moon tile; 2: he has shown what he thinks of it

    // gal_play_zuvu_air.cpp: jumping and falling
    void CK_ZuvuJumpThink(CK_object &zuvu);
    void CK_ZuvuJumpDrawFunc(CK_object &zuvu);
    void _fall_faster(CK_object &zuvu);
    static void _next_action(CK_object &zuvu);  // if there is one
    bool _shoots_in_air(CK_object &zuvu);
    void _hit_ceiling(CK_object &zuvu);
    void _bump_head(CK_object &zuvu, bool softly);
    bool _pass_near_hole(CK_object &zuvu);
    void _land(CK_object &zuvu);
    void _grab_ledge(CK_object &zuvu);

    // gal_play_zuvu_pogo.cpp
    void CK_ZuvuPogoBounceThink(CK_object &zuvu);
    void CK_ZuvuPogoThink(CK_object &zuvu);
    void CK_ZuvuPogoDrawFunc(CK_object &zuvu);
    void _pogo_lands(CK_object &zuvu);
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
    void _climbs(CK_object &zuvu, int yDirection);
    void _falls_off_pole(CK_object &zuvu, int velX);

    // gal_play_zuvu_shots.cpp: the stunner
    void CK_ZuvuSpawnShot(CK_object &zuvu);
    void CK_SpawnShot(int x, int y, int direction);  // 0 up, 2 right, 4 down, 6 left
    void CK_ShotHit(CK_object &shot) override;
    void CK_ShotThink(CK_object &shot);
    void CK_ShotDrawFunc(CK_object &shot);
    bool _strike(CK_object &obj, CK_object &shot);

    // gal_play_routines.cpp: what action rows can name of Zuvu's files
    void add_all_routines() override;
    void CK_ZuvuSetupFunctions();

    void play_state(GalStream &s) override {
        GalAct::play_state(s), CK_View::state(s);
        s.numbers(ck_zuvuMoon);
    }

    // Filled in by the modules above; each says where.
    virtual void HelpScreens() = 0;         // gal_game_help
    virtual bool US_QuickSave() = 0;        // gal_menu_saves; whether it is saved
    virtual bool US_QuickLoad() = 0;        // gal_menu_saves; whether it was loaded
    virtual bool shell_quicksave_on() = 0;  // gal_menu_saves

    // Filled in by the episodes: the first by all, the others by the one that has such a thing
    virtual void mapMiscFlagsCheck(CK_object &) = 0;  // the tile under Zuvu on the world map, in every frame
    virtual void CK4_ShowPrincessMessage() {}
    virtual void CK4_ShowJanitorMessage() {}
    virtual void CK5_SpawnLightning() {}
    virtual void CK5_SpawnFuseExplosion(int /*tileX*/, int /*tileY*/) {}
    virtual void CK5_SpawnLevelEnd() {}
    virtual void CK6_ToggleBigSwitch(CK_object &, bool /*from_above*/) {}
};

}  // namespace vedezu
