// The Zuvu 4-6 engine's user services: text windows, typed lines, random numbers, and the player's files.
#pragma once

#include "games/engine/high_scores.h"
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

// What is known of a place for a saved game before it is loaded.
struct US_Savefile {
    std::string id;  // of the episode: "CK4"
    uint16_t printXOffset = 0;
    bool used = false;
    bool unreadable = false;  // it is there, but the disk doesn't give it: it can't be chosen, nor written over
    std::string name;
};

// ---- The parts of its state

struct US_Letters {
    int us_printFont = 0;  // chunk 3 + font
    uint8_t us_printColour = 15;
};

// What a configuration file keeps beside controls and sound.
using HighScores = std::array<HighScore, 8>;  // their deeds: Zuvu 4's council members, Zuvu 6's levels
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

class GalUS : public GalIO, public US_Letters, public CK_Options, public US_Panel {
public:
    using GalIO::GalIO;
    static constexpr int US_MAX_SAVEDGAMENAME_LEN = 32, US_MAX_NUM_OF_SAVED_GAMES = 6, FS_MAX_FILENAME_LEN = 24;

    // gal_us_text.cpp: what texts are drawn with. Windows and printing are in games/engine/later_game.h
    void US_CPrint(std::string_view text);
    TextSize CK_MeasureMultiline(std::string_view text);
    TextSize text_size(std::string_view line) override;
    void draw_text(std::string_view line, int x, int y) override;
    // How texts are drawn: over the play view, or (VH_DrawPropString) plainly. Change it with a Meanwhile.
    void (GalLib::*USL_DrawString)(std::string_view, int, int, int, int) = &GalLib::VHB_DrawPropString;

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

    void play_state(GalStream &s) override { GalIO::play_state(s), s.number(us_randomIndex); }

    // Filled in by the modules above; each says where.
    virtual void US_RunCards() {
        us_currentCommand = game_in_progress ? US_Comm_ReturnToGame : US_Comm_None;
    }  // gal_menu
};

}  // namespace vedezu
