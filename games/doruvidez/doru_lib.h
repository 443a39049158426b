// The Zuvu 1-3 engine's ground floor: time, keys, pictures, text windows and sound on the simulated PC.
//
// One engine object is one running game. Its class chain is DoruLib, DoruMain, DoruScreens, DoruDemo, DoruActs, then
// DoruZuvu1, DoruZuvu2 or DoruZuvu3. A lower module calls a higher one through the virtuals at the end of this class.
//
// games/engine/dos_game.h tells how time passes and how a game ends.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "games/doruvidez/doru_data.h"
#include "games/doruvidez/doru_names.h"
#include "games/doruvidez/doru_records.h"
#include "games/doruvidez/doru_state.h"
#include "games/engine/dos_game.h"
#include "games/engine/shown_lists.h"

namespace doru {

class DoruLib : public DosGame, public DoruConstants {
public:
    explicit DoruLib(int episode_number);

    // Set before run(), with the members of GameEngine.
    std::shared_ptr<const DoruData> data;

    // Of the episode
    const int episode;  // 1, 2 or 3
    const DoruPictures &P;
    const DoruSprites &S;
    const DoruSounds &SND;
    DoruCosts costs;

    // doru_lib.cpp: waiting, and the routines that data names
    void WaitVBL(int number);  // fresh retraces
    void call(Fn think);       // the routine of that name, on the working copy
    void call(Fn contact, Obj &ob, Obj &hit);
    void call(Fn think, PObj &pob);
    void call_hook(Fn hook);
    template <class Module>
    void add(Fn name, void (Module::*routine)()) {
        routines.thinks[size_t(name)] = static_cast<DoruRoutines::Think>(routine);
    }
    template <class Module>
    void add(Fn name, void (Module::*routine)(Obj &, Obj &)) {
        routines.contacts[size_t(name)] = static_cast<DoruRoutines::Contact>(routine);
    }
    template <class Module>
    void add(Fn name, void (Module::*routine)(PObj &)) {
        routines.pthinks[size_t(name)] = static_cast<DoruRoutines::PThink>(routine);
    }
    template <class Module>
    void add_hook(Fn name, void (Module::*routine)()) {
        routines.hooks[size_t(name)] = static_cast<DoruRoutines::Think>(routine);
    }
    DoruRoutines routines;

    // doru_lib_keys.cpp: keys and the game's controls
    void Int9ISR();
    void ClearKeys();
    void ignore_held_keys();  // they answer no wait until they were let go, but go on moving Zuvu
    bool new_key(int scancode) const override { return keydown[scancode] && keys.state[scancode] != Keys::HELD_OVER; }
    bool shell_key_unread() const override { return keys.NBKscan & 128 && scanascii(keys.NBKscan & 127); }
    int NoBiosKey(int parm);  // 0 takes a key, waiting for it; 1 looks only. Scancode x 256 + character, 0: none
    ControlRecord ControlPlayer(int player);  // 1 or 2
    ControlRecord _new_controls();            // what a wait asks for: player 1's, but only new keys are buttons
    ControlRecord _read_controls(int player);
    ControlRecord ControlKBD();
    void RecordDemo();  // from now on; playback begins at demoptr 1 with indemo set to demoplay
    ControlRecord ControlJoystick(int joynum);
    void ReadJoystick(int joynum, int &x, int &y);
    static int direction(int xmove, int ymove);  // of two moves of -1, 0 or 1
    static uint8_t scanascii(int scancode);
    void LoadCtrls();
    bool SaveCtrls();
    Bytes _controls_bytes() const;  // as in the file CTLPANEL
    Bytes first_controls;           // as they were at the start

    struct Keys {
        uint16_t NBKscan = 0, NBKascii = 0;               // the last one; bit 7 while it waits to be taken
        enum State : uint8_t { UP, PRESSED, HELD_OVER };  // HELD_OVER: down since before the keys were last cleared
        std::array<uint8_t, 128> state{};                 // a State by scancode, whatever the game made of `keydown`
        void stream(DoruStream &s);
    } keys;
    std::array<int16_t, 3> playermode{keyboard, keyboard, joystick1};  // by player; entry 0 is only stored
    std::array<int16_t, 3> JoyXlow{}, JoyXhigh{}, JoyYlow{}, JoyYhigh{};
    int16_t MouseSensitivity = 5;
    std::vector<uint8_t> demobuffer = std::vector<uint8_t>(5002);  // the level, then a byte for each look
    int demoptr = 0, indemo = notdemo;
    std::array<uint8_t, 8> key{};  // scancode by direction
    uint8_t keyB1 = 0, keyB2 = 0;

    // doru_lib_setup.cpp: the DOS game's own key and joystick dialogs
    void CalibrateKeys();
    void CalibrateJoy(int joynum);
    void printscan(int scancode);

    // doru_lib_draw.cpp: the two display pages. x in bytes (8 pixels), y in rows, from the top left of the window shown
    void DrawChar(int xcoord, int ycoord, int charnum);
    void DrawTile(int xcoord, int ycoord, int tilenum);  // bit 15: over what is there, through the next tile as mask
    void DrawPic(int xcoord, int ycoord, int picnum);
    void DrawSprite(int xcoord, int ycoord, int spritenum);  // a copy: 4 x sprite + shift
    void RF_ForceRefresh();                                  // both pages are painted whole at their next refresh
    void VidRefresh();  // flips to the other page, draws it, runs the hook and shows it
    void VidInitDraw();
    void _draw_page();
    void EGAplane(int plane);
    void EGAlatch();
    void CRTCstart(int start);         // the display shows memory from there after the next retrace
    void EGASplitScreen(int linenum);  // rows from there on show memory from address 0
    static uint16_t seg_addr(int seg, int off) { return uint16_t((seg - 0xA000) * 16 + off); }
    uint16_t map_offset(int x, int y, int plane) const {
        return uint16_t(mapplane[plane & 3] + (unsigned(y) * unsigned(mapwwide) + unsigned(x)) * 2);
    }
    uint16_t GETTILE(int x, int y, int plane) const {  // outside the map: whatever lies there in the buffer
        const uint16_t at = map_offset(x, y, plane);
        return uint16_t(bigbuffer[at] | bigbuffer[uint16_t(at + 1)] << 8);
    }
    void SETTILE(int x, int y, int plane, int value) {
        const uint16_t at = map_offset(x, y, plane);
        bigbuffer[at] = uint8_t(value), bigbuffer[uint16_t(at + 1)] = uint8_t(value >> 8);
    }

    struct Pages {
        int EGApage = 0;  // the page of the latest refresh
        int drawseg = 0xA000, screenseg = 0xA000;
        uint16_t screenstart = 0;
        int screenpan = 0;
        std::array<int32_t, PORTTILECOUNT + 36> oldtiles{}, oldtiles2{};  // drawn on page 1 and page 0; -1: draw it
        void stream(DoruStream &s);
    } pages;
    int32_t originx = 0, originy = 0;  // the view's corner, global units
    int32_t originxmin = 0, originymin = 0, originxmax = 0, originymax = 0;
    int animtable = 0, cyclespeed = 0;
    std::vector<DoruDrawList::Placed> spritelist, tilelist, piclist;  // of this frame
    Fn uservect = Fn::NONE;                                           // draws on every page that is refreshed
    std::array<uint8_t, BIGBUFFERSIZE> bigbuffer{};                   // the level file, unpacked
    std::array<uint16_t, 4> mapplane{};                               // where its planes begin
    int mapwwide = 0, mapbwide = 0, mapwidthextra = 0, mapheight = 0;
    int level = 0;  // the level file last read

    // doru_lib_capture.cpp: the draw list beside the card's picture
    std::shared_ptr<const DoruDrawList> _capture_draw_list() const;
    void _frame_drawn(std::shared_ptr<const DoruDrawList> list);
    void _tell_list(FrameNotes &notes, const ShownLists::Display &shown);
    ShownLists lists;
    const std::shared_ptr<const DoruDrawList> unmade = std::make_shared<DoruDrawList>();  // nobody wanted it yet
    bool frame_stands = false;                            // what was placed is what shows: the next frame hasn't begun
    std::vector<DoruDrawList::WorldSprite> sprite_world;  // of this frame
    int draw_owner = OWNER_NONE;                          // of the sprites placed next
    std::array<uint32_t, MAXOBJECTS> draw_gen{};          // by slot: grows with each new object
    bool fading_in = false;                               // a level that isn't played yet: its lists already show play

    // doru_lib_text.cpp: windows and text, in characters
    void DrawWindow(int xl, int yl, int xh, int yh);
    void CenterWindow(int width, int height);
    void ExpWin(int width, int height);        // the same, growing open. Keys that are down answer nothing in it
    void _menu_window(int width, int height);  // the same, but Enter and Escape count while it grows
    void _grow_window(int width, int height);
    void CharBar(int xl, int yl, int xh, int yh, int c);
    void DrawFrame(int x1, int y1, int x2, int y2, int type);  // of character set `type`; its inside stays
    void Print(std::string_view text);
    void PrintGrey(std::string_view text);
    void PrintInt(int value);
    void PrintC(std::string_view text);          // centred
    int Get();                                   // waits for a key with the turning cursor; as NoBiosKey
    bool Input(int max_len, std::string &text);  // true when Enter ended it
    bool shell_input(int max_len, std::string &text);

    int sx = 0, sy = 0, leftedge = 0;  // where text goes on
    struct TextWindow {
        int win_xl = 0, win_yl = 0, win_xh = 0, win_yh = 0;
        void stream(DoruStream &s);
    } window;
    int screencenterx = 19, screencentery = 11;
    std::string shell_asking;  // the question that an open shell-style window asks

    // doru_lib_graphics.cpp: palette and the release's pictures
    void FadeIn();
    void FadeOut();
    void _set_palette(int row);  // 0 black, 1 dimmed, 2 bright colours only, 3 normal
    void LoadGraphics();
    void _lay_out_sprites();  // sizes and places of the four copies of each
    void _shift_sprites();
    const SpriteEntry &sprite_copy(int spritenum) const;  // any number gives an entry

    const std::shared_ptr<DoruTables> tables = std::make_shared<DoruTables>();  // filled before the first refresh
    std::vector<uint16_t> &tile_anim = tables->tile_anim;
    std::vector<SpriteEntry> &spritetable = tables->spritetable;
    std::vector<SpriteEntry> pictable;
    int numtiles = 0, numsprites = 0;
    uint16_t charptr = 0, tileptr = 0, picptr = 0;  // in the card's memory

    // doru_lib_sound.cpp: the speaker, and the game's clock with it
    void StartupSound();
    void ShutdownSound();
    void PlaySound(int number);
    void StopSound();
    void PauseSound();
    void ContinueSound();
    void WaitEndSound();
    void UpdateSPKR();
    void speaker_off(int bits);

    uint32_t timecount = 0;                                   // timer ticks, 145.652 a second
    uint16_t ticks16() const { return uint16_t(timecount); }  // what animation frames are chosen by
    int16_t soundmode = 1;
    struct Speaker {
        bool SPKactive = false;
        int intcount = 0;
        uint32_t SndPtr = 0;  // sound x 65536 + step
        int SndPriority = 0;
        uint32_t pausesndptr = 0;
        int pausepriority = 0, pauseintcount = 0;
        void stream(DoruStream &s);
    } speaker;

    // doru_lib_random.cpp: the order and number of the draws are part of the game
    void InitRndT(bool randomize);
    int RndT();  // 0 to 255
    void InitRnd(bool randomize);
    int Rnd(int maxval);  // 0 to maxval
    int rndindex = 0;
    std::array<uint16_t, 17> RndArray{};
    uint16_t indexi = 0, indexj = 0, LastRnd = 0;

    // doru_state.cpp: the play state as bytes
    Bytes play_state_bytes();
    bool fits_play_state(ByteView bytes);     // it is one of this episode and version
    bool restore_play_state(ByteView bytes);  // false, and nothing changed, when it doesn't fit
    uint64_t state_hash() override;
    virtual void play_state(DoruStream &s);  // each class adds its members to those below it
    void driver_state(DoruStream &s);        // keys, speaker and display: what a quick save leaves as it is
    struct Snapshot {
        Bytes play, drivers;
        DosMachine::Snapshot machine;
    };
    Snapshot state_snapshot();
    bool state_restore(const Snapshot &snapshot);

    // What DoruLib itself asks of play
    bool cheat_revealSecrets = false;

    // Filled in by the modules above; each says where.
    virtual void DemoLoop() = 0;                                    // doru_demo
    virtual void shell_play_level(int) = 0;                         // doru_demo
    virtual void ShowHelpText() = 0;                                // doru_screens
    virtual void SaveMenu() = 0;                                    // doru_screens
    virtual void OptionsMenu(const std::string & = "options") = 0;  // doru_screens
    virtual int LevelLoop(int) = 0;                                 // doru_acts
    virtual bool shell_quicksave_on() { return false; }             // doru_acts
    virtual bool shell_quick_key(int) { return false; }             // doru_acts

    // Filled in by the episodes: screens
    virtual void _status_box() = 0;
    virtual void ShowOrderingScreen(bool) = 0;  // timed
    virtual void DrawOrderingInfo() = 0;        // a drawing hook
    virtual void DoFinale() = 0;
    virtual void TheEarthExplodes() {}  // in Zuvu 2 alone

    // the world map
    virtual bool CheckMapZuvuTiles(int, Obj &, int, int) { return false; }  // true: an event, no level is entered
    virtual void WarpToSecretLevel() {}
    virtual void _ravora_touch(Obj &) {}
    virtual void _spawn_ravora() {}
    virtual void _update_ravora(Obj &) {}
    virtual void _place_ravora(int) {}
    virtual void _clear_warps() {}
    virtual void _note_warp(int, int, int) {}  // info value, column, row

    // and levels
    virtual void LoadLevel(int) {}
    virtual void ShowMessage() {}
    virtual bool _shot_passes(const Obj &) { return false; }    // enemy shots fly through it
    virtual bool _always_active(const Obj &) { return false; }  // moves however far from the view
    virtual void _reactivate() {}                               // the working copy wakes up
    virtual void _set_prize(int, bool) {}                       // what that level is about: won, or lost again
    virtual void _halo() {}
    virtual void _boss_intro() {}
    virtual bool _cheat_keeps_going(const Obj &) { return false; }  // under the freeze cheat
};

}  // namespace doru
