// The flow of Dere Zavazo: its start, the title's round, games from the first map to their end, a level's frames, saved
// games, and what the shell's cheats do.
#pragma once

#include <bitset>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "games/dreams/game/drm_obj.h"

namespace dreams {

// ---- The parts of its state

struct LevelSetup {
    std::bitset<NUMLUMPS> lumpneeded;  // pictures of actors that the level has
    bool bombspresent = false;
    int fadecount = 0;  // refreshes since the level began
};

struct SleepBox {  // objects fall asleep outside of it; tiles
    int inactivateleft = 0, inactivateright = 0, inactivatetop = 0, inactivatebottom = 0;
    int originxtilemax = 0, originytilemax = 0;  // the view's last column and row
    bool plummet = false;                        // Zuvu has fallen off the map: he dies of it once

    void state(StateStream &s) { s.numbers(originxtilemax, originytilemax, plummet); }
};

class DrmGame : public DrmObj, public LevelSetup, public SleepBox {
public:
    using DrmObj::DrmObj;

    // drm_game_main.cpp: start and end
    void main() override;
    void shut_down() override;
    bool _obey_switches();  // true: that was all
    void InitGame();
    void _show_notice();  // 1.00's first page
    void _ask_for_memory();
    void _play_one_level();               // the host's play_level
    std::function<void()> after_startup;  // of a test, in place of the title's round
    PlayedLevel played_level() const override;

    // drm_game_level.cpp: a new game, and maps that come into play
    void NewGame();
    void ResetGame() override;
    void SetupGameLevel(bool loadnow);
    void ScanInfoPlane();
    void PatchWorldMap();
    void _show_player();  // the view comes to him, and the screen lights up
    void FadeAndUnhook();
    std::string levelnames(int map) const;

    // drm_game_loop.cpp: what follows a level
    void GameLoop();
    void _leave_level();
    void _show_window(int w, int h, std::string_view text);
    void HandleDeath();
    void GameOver();
    void GameFinale();

    // drm_game_play.cpp: a level's frames
    void PlayLoop();
    void _play_frame();
    void _run_objects();
    void _touch_objects();
    void CalcInactivate();
    void ScrollScreen();
    void GivePoints(int points);
    void _complete_draw_list(ScrollList &list) const override;
    FrameNotes frame_notes() override;  // with Zuvu's place
    uint32_t _kl_state_hash();          // of what recorded games of the DOS program can be compared by
    std::function<void()> _kl_frame;    // of a test: after each frame's look at the controls

    // drm_game_keys.cpp: keys of play beside the controls
    void CheckKeys();
    void StatusWindow();
    bool DebugKeys();  // something was drawn over play
    bool _warp_to(int level);
    void _give_items();

    // drm_game_saves.cpp: saved games, and F8 and F9
    Bytes SaveGame() override;
    bool LoadGame(ByteView body) override;
    struct SavedGame;
    std::optional<SavedGame> _read_game(ByteView body) const;
    void shell_quick_key(int scancode);
    bool _quick_confirm(std::string_view question);

    // drm_game_title.cpp: the title's round, 1.00's and 1.93's
    void DemoLoop_Old();
    void DemoLoop_New();
    bool _title_pages();  // true: the player pressed something, here and below
    bool _title_pictures();
    bool _show_best_players(int time);
    bool MoveTitleTo(int offset);
    bool Wait(int time);
    bool ShowText(int offset, const US_Window &where, std::string_view text);

    // drm_game_picture.cpp: 1.93's title picture
    void LoadLIBShape();
    void FreeShape();
    void UnpackEGAShapeToScreen(int x, int y);
    void MoveGfxDst(int x, int y);

    // drm_game_shell.cpp: cheats and levels for the shell
    bool shell_in_game() override { return ingame; }
    bool *_cheat_switch(std::string_view cheat) override;
    std::string shell_cheat_fire(const std::string &key) override;
    void _skip_level();
    std::vector<std::pair<int, std::string>> shell_levels() override;
    std::string shell_warp_to(int level) override;

    void play_state(StateStream &s) override { DrmObj::play_state(s), SleepBox::state(s); }

    // Filled in by the actors; each says where.
    virtual void HandleInfo(int /*maptile*/, int /*mapx*/, int /*mapy*/) = 0;  // dreams_info
    virtual void SpawnScore() = 0;                                             // dreams_score
    virtual void FixScoreBox() = 0;                                            // dreams_score
};

}  // namespace dreams
