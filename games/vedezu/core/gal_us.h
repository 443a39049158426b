// The Zuvu 4-6 engine's user services: text windows, typed lines, random numbers, and the player's files.
//
// Members like us_printX are what the DOS program had behind US_GetPrintX and US_SetPrintX.
#pragma once

#include "games/random_table.h"
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

struct CK_HighScore {
    std::string name;  // of up to 58 characters
    uint32_t score = 0;
    uint16_t arg4 = 0;  // shown beside it: Zuvu 4's council members, Zuvu 6's levels
    bool operator==(const CK_HighScore &) const = default;
};

// What is known of a place for a saved game before it is loaded.
struct US_Savefile {
    std::string id;  // of the episode: "CK4"
    uint16_t printXOffset = 0;
    bool used = false;
    bool unreadable = false;  // it is there, but the disk doesn't give it: it can't be chosen, nor written over
    std::string name;
};

// ---- The parts of its state

struct US_Window {
    int16_t us_windowX = 0, us_windowY = 0, us_windowW = 0, us_windowH = 0;  // its inside, in pixels
    int16_t us_printX = 0, us_printY = 0;
    int us_printFont = 0;  // chunk 3 + font
    uint8_t us_printColour = 15;
    std::set<std::string> us_brokenLines;  // too wide for their windows, each told once
};

struct US_Random : DosClockSeed {
    uint8_t us_randomIndex = 0;  // of the number drawn last

    void state(GalStream &s) { s.numbers(us_randomIndex); }
};

// What a configuration file keeps beside controls and sound.
using HighScores = std::array<CK_HighScore, 8>;  // best first
struct CK_Options {
    HighScores ck_highScores;
    bool ck_scoreBoxEnabled = false;
    bool ck_svgaCompatibility = false, ck_fixJerkyMotion = false;  // only kept
    bool ck_gamePadEnabled = false;                                // only kept: controls are alike for every device
};

// What the control panel and play tell each other.
struct US_Panel {
    enum US_Comm {
        US_Comm_None,
        US_Comm_ReturnToGame,
        US_Comm_EndGame,
        US_Comm_Quit,
        US_Comm_LoadGame,
        US_Comm_NewEasyGame,
        US_Comm_NewNormalGame,
        US_Comm_NewHardGame
    };
    US_Comm us_currentCommand = US_Comm_None;
    bool command_confirmed = false;
    bool game_in_progress = false, game_unsaved = false, quit_to_dos = false;
    bool load_game_error = false;  // the running game is to be left
};

class GalUS : public GalIO, public US_Window, public US_Random, public CK_Options, public US_Panel {
public:
    using GalIO::GalIO;
    static constexpr int US_MAX_SAVEDGAMENAME_LEN = 32, US_MAX_NUM_OF_SAVED_GAMES = 6, FS_MAX_FILENAME_LEN = 24;

    // gal_us_text.cpp: windows and printing
    void US_Print(std::string_view text);
    void US_PrintCentered(std::string_view text);  // in the window, both ways
    void USL_PrintInCenter(std::string_view text, int x1, int y1, int x2, int y2);
    void US_CPrintLine(std::string_view text);
    void US_CPrint(std::string_view text);  // each line centred
    void US_ClearWindow();
    void US_DrawWindow(int x, int y, int w, int h);  // in characters
    void US_CenterWindow(int w, int h);
    void USL_XORICursor(int x, int y, std::string_view text, int cursor);
    Size CK_MeasureMultiline(std::string_view text);
    // How texts are drawn: over the play view, or (VH_DrawPropString) plainly. Change it with a Meanwhile.
    void (GalLib::*USL_DrawString)(std::string_view, int, int, int, int) = &GalLib::VHB_DrawPropString;

    // gal_us_line.cpp: a typed line. False when it was given up; the text is then as it was
    bool US_LineInput(int x, int y, std::string &text, bool escok, int maxchars, int maxwidth);

    // gal_us_random.cpp: their order and number are part of the game
    void US_InitRndT(bool randomize);
    int US_RndT();  // 0 to 255

    // gal_us_config.cpp: the configuration file, high scores in it
    void US_LoadConfig();
    bool US_SaveConfig();  // whether the disk took it. Whoever changed something that should last calls it
    Bytes _config() const;
    void US_Startup();
    void US_Shutdown();
    int US_CheckParm(std::string_view argument, std::span<const std::string_view> words) const;  // -1: none of them
    bool US_ParmPresent(std::string_view word) const;
    std::vector<std::string> us_argv;  // the DOS program's switches, set before run()
    bool us_noWait = false, us_started = false;
    Bytes us_oldConfig;  // as read or written last: what differs from it is this run's

    // gal_us_saves.cpp: files of saved games, and what is known of them
    void US_GetSavefiles();  // reads the list anew
    US_Savefile _savefile(const UserFiles::File &file) const;
    Bytes _savefile_header(const std::string &name) const;
    static constexpr size_t SAVE_HEADER = 42;  // the game itself follows
    std::string US_GetSavefileName(int index);
    std::string FS_AdjustExtension(const std::string &filename) const;
    std::optional<FS_File> FS_OpenUserFile(const std::string &fileName);
    bool FS_CloseFile(const std::string &fileName, const FS_File &file, ErrorText error);  // a written one, whole
    bool remove(const std::string &fileName, ErrorText error);
    std::array<US_Savefile, US_MAX_NUM_OF_SAVED_GAMES> us_savefiles;

    void play_state(GalStream &s) override { GalIO::play_state(s), US_Random::state(s); }

    // Filled in by the modules above; each says where.
    virtual void US_RunCards() {
        us_currentCommand = game_in_progress ? US_Comm_ReturnToGame : US_Comm_None;
    }  // gal_menu
};

}  // namespace vedezu
