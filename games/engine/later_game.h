// What the DOS programs of Zuvu 4-6 and Dere Zavazo do alike: the keyboard's interrupt, sound effects, random numbers, text
// windows, typed lines, and which pictures stay in memory. The roots of both engines' chains (GalLib, DrmDecl) build on it.
//
// Members like us_printX are what the DOS programs had behind US_GetPrintX and US_SetPrintX, or as PrintX.
#pragma once

#include <array>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "base/meanwhile.h"
#include "games/engine/dos_game.h"
#include "games/engine/dos_keyboard.h"
#include "games/engine/effect_player.h"
#include "games/engine/random_table.h"
#include "games/formats/packed_data.h"

struct TextSize {
    int w = 0, h = 0;  // pixels
};

// Directions that are held: -1 left or up, 1 right or down
struct HeldAxes {
    int x = 0, y = 0;
};

// As configuration files number them.
struct SoundModes {
    enum { sdm_Off, sdm_PC, sdm_AdLib };  // effects
    enum { smm_Off, smm_AdLib };          // music
};

// A graphics chunk in the cache. `data` may be changed, and the change lasts as long as the cache keeps the chunk. Of a
// sprite it holds the shifted copies; other chunks have only `data`. Hold what you draw: any request for memory may
// throw a chunk out of the cache.
using ChunkPtr = std::shared_ptr<ShiftedSprite>;

// ---- The parts of its state. Keys and sounds aren't part of play: what a frame reads of them is.

struct IN_Keys {                    // `keydown` of DosGame tells which are held
    uint8_t in_lastKeyScanned = 0;  // 0 once somebody has taken it
    bool in_keyRepeats = false;     // it came from a key that was held already
    char in_lastASCII = 0;          // the last character typed
    bool in_Paused = false;         // play says so at its next look at the keys, and waits
    DosKeyboard in_keyboard;
};

struct SD_Effects {
    uint32_t sd_timeCount = 0;   // 70 a second, counted by the timer's interrupt
    int64_t sd_startupNow = -1;  // machine time of SD_Startup
    int sd_biosTicks = 0;        // that DOS's own clock has counted since
    int sd_soundMode = SoundModes::sdm_Off;
    bool sd_quietAdlibSfx = false;

    std::vector<std::shared_ptr<const Bytes>> CA_audio;  // by audio chunk; none: not cached
    EffectPlayer sd_effect;
    std::set<int> sd_silent;  // chunks that can't be heard, each told once
};

struct US_Window {
    int16_t us_windowX = 0, us_windowY = 0, us_windowW = 0, us_windowH = 0;  // its inside, in pixels
    int16_t us_printX = 0, us_printY = 0;
};

struct US_Random : DosClockSeed {
    uint8_t us_randomIndex = 0;  // of the number drawn last
};

struct CA_Chunks {
    std::vector<ChunkPtr> ca_graphChunks;      // by chunk; none: not cached
    std::vector<uint8_t> ca_graphChunkNeeded;  // bit n: marked at cache level n
    uint8_t ca_levelnum = 0, ca_levelbit = 1;  // menus and dialogs mark on a level above the game's
};

// While this lives, a menu's marks are the game's.
class GameCacheLevel {
public:
    explicit GameCacheLevel(CA_Chunks &cache)
        : number(cache.ca_levelnum, uint8_t(cache.ca_levelnum - 1)),
          bit(cache.ca_levelbit, uint8_t(cache.ca_levelbit >> 1)) {}

private:
    const Meanwhile<uint8_t> number, bit;
};

class LaterGame : public DosGame,
                  public SoundModes,
                  public IN_Keys,
                  public SD_Effects,
                  public US_Window,
                  public US_Random,
                  public CA_Chunks {
public:
    using DosGame::DosGame;

    // later_game.cpp: keys
    void INL_KeyService();  // the keyboard's interrupt
    bool IN_GetKeyState(int scancode) const { return scancode < 128 && keydown[size_t(scancode)]; }
    int IN_GetLastScan() const { return in_lastKeyScanned; }
    void IN_SetLastScan(int scancode) { in_lastKeyScanned = uint8_t(scancode); }
    // What answers the player's waits: the key pressed last, or 0 when it has been held since before.
    int IN_CheckAck() const { return in_keyRepeats ? 0 : in_lastKeyScanned; }
    void IN_ClearKeysDown();
    static std::string IN_GetScanName(int scancode) { return DosKeyboard::key_name(scancode); }
    void _take_key();  // the one pressed last counts as let go
    bool shell_key_unread() const override { return in_lastKeyScanned != 0; }
    bool new_key(int scancode) const override { return keydown[size_t(scancode)] && !in_keyboard.held_over(scancode); }
    // What a wait reads of the controls: new keys alone, among them a tap that is over already.
    template <class Read>
    void read_new_keys(Read read) {
        of_new_keys([&] {
            if (const int key = IN_CheckAck()) keydown[size_t(key & 127)] = 1;
            read();
        });
    }
    HeldAxes _shell_axes() const;  // by the keys and buttons that the shell gives
    // By `held(x, y)`, whether the key of that direction is. The first diagonal key that is held gives both directions;
    // straight keys then have the last word.
    template <class Held>
    static HeldAxes _key_axes(Held held) {
        HeldAxes axes = held(-1, -1)  ? HeldAxes{-1, -1}
                        : held(1, -1) ? HeldAxes{1, -1}
                        : held(-1, 1) ? HeldAxes{-1, 1}
                        : held(1, 1)  ? HeldAxes{1, 1}
                                      : HeldAxes{};
        if (held(0, -1) || held(0, 1)) axes.y = held(0, -1) ? -1 : 1;
        if (held(-1, 0) || held(1, 0)) axes.x = held(-1, 0) ? -1 : 1;
        return axes;
    }

    // later_game.cpp: sound effects, on the speaker or the AdLib
    void SD_PlaySound(int sound);
    int SD_SoundPlaying() const { return sd_effect.playing(); }  // 0: none
    void SD_StopSound() { sd_effect.stop(*vm); }
    void SD_WaitSoundDone();
    uint32_t SD_GetTimeCount() const { return sd_timeCount; }
    void SD_SetTimeCount(uint32_t count) { sd_timeCount = count; }

    // later_game.cpp: random numbers. Their order and number are part of the games
    void US_InitRndT(bool randomize);
    int US_RndT() { return RANDOM_TABLE[++us_randomIndex]; }  // 0 to 255

    // later_game_cache.cpp: which graphics chunks stay in memory
    bool _has_gr_chunk(int chunk) const { return chunk >= 0 && size_t(chunk) < ca_graphChunks.size(); }
    void CA_MarkGrChunk(int chunk);
    void CA_ClearMarks();
    void CA_UpLevel();
    void CA_DownLevel();  // and what is marked there comes back

    // later_game_text.cpp: windows, and printing into them. Colour 15 is black on their white
    void US_Print(std::string_view text);
    void US_PrintCentered(std::string_view text);  // in the window, both ways
    void USL_PrintInCenter(std::string_view text, int x1, int y1, int x2, int y2);
    void US_CPrintLine(std::string_view text);  // broken where it is too wide
    void US_CPrint(std::string_view text);      // each line centred
    void US_ClearWindow();
    void US_DrawWindow(int x, int y, int w, int h);  // in characters
    void US_CenterWindow(int w, int h);
    void USL_XORICursor(int x, int y, std::string_view text, int cursor);
    // False when it was given up; the text is then as it was. Pads type as well.
    bool US_LineInput(int x, int y, std::string &text, bool escok, int maxchars, int maxwidth);

protected:
    std::vector<MemoryUse> _cache_report(const std::array<Words, 3> &map) const;

    // What the engines do each in their own way.
    virtual void cache_marks_again() = 0;           // of the level of the cache that is in use again
    virtual int _sound_chunk(int sound) const = 0;  // for the sound mode
    virtual TextSize text_size(std::string_view line) = 0;
    virtual void draw_text(std::string_view line, int x, int y) = 0;  // drawn a second time it vanishes
    virtual void draw_bar(int x, int y, int w, int h, int colour) = 0;
    virtual void draw_masked_tile8(int x, int y, int tile) = 0;
    virtual void show_drawn() = 0;

private:
    std::set<std::string, std::less<>> broken_lines;  // too wide for their windows, each told once
};
