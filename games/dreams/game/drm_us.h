// Dere Zavazo's user services: the text screen of its start, the player's files, and the best players.
//
// Text windows, typed lines and random numbers are LaterGame's. `const Meanwhile lower(window(), BottomWindow);` prints in
// another window for a while.
#pragma once

#include <array>
#include <string>

#include "games/dreams/core/drm_rf.h"
#include "games/engine/high_scores.h"

namespace dreams {

// What is known of a place for a saved game before it is loaded.
struct US_SaveGame {
    bool present = false;
    std::string name = "Empty";
};

// ---- The parts of its state

struct BE_Console {
    std::array<uint8_t, 80 * 25 * 2> textmem{};  // the text screen: characters and their colours
    int textcursor_x = 0, textcursor_y = 0;
    uint8_t be_textattr = 7;
};

struct US_Files {
    static constexpr int MaxScores = 10, MaxHighName = 57, MaxGameName = 32, MaxSaveGames = 7;
    US_Files() { Scores.fill({"", 10000, 0}); }
    std::array<HighScore, MaxScores> Scores;      // best first; their deeds are levels
    std::array<US_SaveGame, MaxSaveGames> Games;  // by slot
    bool US_Started = false;
    Bytes us_oldConfig;  // as read or written last: what differs from it is this run's
};

class DrmUS : public DrmRF, public BE_Console, public US_Files {
public:
    using DrmRF::DrmRF;
    US_Window &window() { return *this; }

    // drm_us_console.cpp: the text screen, and a key before the game has its own keyboard
    void BE_ST_clrscr();
    void BE_ST_puts(std::string_view text);  // and a new line
    void BE_ST_printf(std::string_view text);
    void BE_ST_textcolor(int colour);
    void BE_ST_textbackground(int colour);
    void BE_ST_MoveTextCursorTo(int x, int y);
    int BE_ST_BiosScanCode();
    ByteView text_screen() const override { return textmem; }

    // drm_us_start.cpp: the page that shows while the game starts
    void US_TextScreen();
    void US_UpdateTextScreen();  // 1.00: what was found
    void US_FinishTextScreen();
    void USL_ClearTextScreen();
    void USL_ScreenDraw(int x, int y, std::string_view text, int attr);
    void USL_ScreenCentre(int y, std::string_view text, int attr);
    void USL_ScreenFill(int x, int y, int w, int h, char letter, int attr);
    void USL_ScreenBox(int x, int y, int w, int h, std::string_view lines, int attr);
    void USL_Show(int x, int y, int cells, bool highlight);  // a check mark, for what is there
    void _show_first_page();                                 // 1.00's
    void _show_later_page();                                 // 1.93's

    // drm_us_config.cpp: start and end, and the configuration file with the best players in it
    void US_Startup();
    void US_Setup();
    void US_Shutdown();
    std::string _config_name() const { return current_gamever_int < 110 ? "CONFIG.KDR" : "VADADIR.CFG"; }
    Bytes _config() const;
    void USL_ReadConfig();
    bool USL_WriteConfig();  // whether the disk took it. Whoever changed something that should last calls it

    // drm_us_saves.cpp: files of saved games. Their first bytes say what they are
    static constexpr size_t SAVE_HEADER = 40;
    std::string USL_GiveSaveName(int game) const;
    void USL_CheckSavedGames();
    US_SaveGame _us_read_game_header(ByteView file) const;
    // The header and SaveGame()'s bytes. False: the disk didn't take it, and the older one stays.
    bool _us_write_game(const std::string &file, std::string_view name, bool present, ByteView body,
                        ErrorText error = nullptr);
    Words CA_RLEWCompress(const Words &plane);  // takes its time

    // drm_us_scores.cpp: the best players
    void US_CheckHighScore(int32_t score, int completed);
    void US_DisplayHighScores(int which);  // and takes that one's name; -1: nobody's
    void _draw_rule(int y);                // a line across the window, into its frame

    // drm_us_line.cpp: the pointer is away meanwhile
    bool US_LineInput(int x, int y, std::string &text, bool escok, int maxchars, int maxwidth);
};

}  // namespace dreams
