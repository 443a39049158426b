// What every module of the Zuvu 1-3 engine shares: the main entry, the frame cycle, levels, function keys and score.
#pragma once

#include <functional>

#include "games/doruvidez/doru_lib.h"

namespace doru {

class DoruMain : public DoruLib {
public:
    explicit DoruMain(int episode_number);

    // doru_main.cpp: start and end
    void prepare_machine() override { apply_dosbox_timing(); }
    void apply_dosbox_timing();
    void main() override;
    void shut_down() override;  // the DOS program's last steps
    void _load_tileinfo();
    void _make_tile_anim();
    FrameNotes frame_notes() override;
    PlayedLevel played_level() const override;
    std::vector<MemoryUse> memory_report() const override;
    std::function<void()> after_startup;  // runs inside main() in place of the title loop: tests and tools
    struct {
        int64_t cycles = 20000, vbl_period = 17024400, timer_offset = -1442892;
    } dosbox_timing;
    bool SNDstarted = false, KBDstarted = false;
    ByteView text_screen() const override { return exit_textScreen; }
    Bytes exit_textScreen;  // after a normal quit

    // doru_main_keys.cpp: keys that work everywhere
    void AskQuit();
    [[noreturn]] void _quit_game();  // as the player wished
    void _open_window(int width, int height, std::string_view text);
    void _notice(int width, int height, std::string_view text);  // and any key
    // A window of rows to choose from; the row, or -1 for Esc. The n-th letter of `keys` chooses row n at once.
    int _shell_pick(const std::string &question, int width, const std::vector<std::string> &rows, std::string_view keys,
                    int start = 0, const std::vector<int> &grey = {});
    int _ask(const std::string &question, int width, const std::vector<std::string> &answers, std::string_view keys,
             int start);
    bool DoFkeys();  // true when it handled a key: the caller draws its screen again
    void HandleUserKeys();
    void DoCheat();
    void GivePoints(int toadd);
    int JoyButton();

    // doru_main_status.cpp
    void ShowStatusScreen();
    void _status_open(int height, std::string_view lives_row, int most_lives);
    void _status_open_with_pistol(int height, int pistol_tile);  // as Zuvu 2 and 3 begin
    void _status_text(int row, std::string_view text);
    void _status_blanks(int column, int first, int last);
    void _status_tile(int column, int row, int lower, int tile);
    void PrintAt(int x, int y, std::string_view text, bool grey = false);  // the print position stays
    void PrintEndingAt(int x, int y, int64_t number, bool grey = false);   // its last digit is at x
    int status_x = 0, status_y = 0;                                        // the window's inside

    // doru_main_refresh.cpp: levels and the frame cycle RF_Clear, RF_Place..., RF_Refresh
    void ReadLevel(int number);
    void RF_Clear();  // waits until the frame before has lasted MINTICS and sets `tics`
    void RF_Refresh();
    bool RF_PlaceSprite(int32_t x, int32_t y, int shapenum);  // global units; false: off the view
    bool RF_PlaceTile(int32_t x, int32_t y, int tilenum);     // over everything else
    void DrawPicFile(const std::string &filename);            // the map buffer is lost
    void UpdateObjHitbox(Obj &ob);
    void cover(int spot);

    std::array<uint16_t, MAXCOVERED> coverlist{};  // view cells to paint again when this page comes back
    int coverlistptr = 0;
    int tics = 0;  // of the last frame, MINTICS to MAXTICS
    uint32_t lasttimecount = 0;
    int32_t ox = 0, oy = 0;  // the view's corner in tiles
    int32_t monxmax = 0, monymax = 0, playerxmax = 0, playerymax = 0;

    // By tile number, any 16-bit number: a number that the release doesn't have is 0 everywhere.
    std::vector<int16_t> nexttile, northwall, eastwall, southwall, westwall;
    std::vector<int16_t> &intile = tables->intile;

    // The game in progress
    GameState gamestate;
    std::vector<Obj> objlist = std::vector<Obj>(MAXOBJECTS);  // slot 0 is Zuvu
    int numobj = 0;
    int lastdir = 0;
    int LevelNumber = 0;  // the info value entered on the map, 0: none
    int LevelDone = ex_nothing;
    int32_t lastextra = 0;  // the score of the last extra Zuvu
    int ankhtime = 0;
    uint16_t infoBlockMask = 0x8000;  // info values with one of these bits stop Zuvu on the map
    bool resetgame = false;           // back to the title
    bool cheatmode = false;           // God mode
    bool cheat_god = false, cheat_jump = false, cheat_infiniteAmmo = false, cheat_infiniteLives = false,
         cheat_noClip = false, cheat_slowMotion = false, cheat_freezeEnemies = false;
    bool shell_playing = false;
    int shell_warp = 0;  // a level the shell asked for

    // Class numbers, set by the episode
    int volatileobj = 0;  // this class and those above vanish when far from the view; those below sleep
    int shotobj = 0, enemyshotobj = 0, splashobj = 0, deadobj = 0;

    void play_state(DoruStream &s) override;  // doru_state.cpp
};

}  // namespace doru
