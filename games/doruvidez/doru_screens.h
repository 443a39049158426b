// The Zuvu 1-3 engine's screens: title screens, saved games, the shell's options menu, the text viewer and Zuvu on the
// world map.
#pragma once

#include <functional>

#include "games/doruvidez/doru_main.h"
#include "games/engine/shell_rows.h"

class ShellPages;

namespace doru {

class DoruScreens : public DoruMain {
public:
    explicit DoruScreens(int episode_number);

    // doru_screens_title.cpp: regions of the title map with pictures and text over them
    void DrawTitleScreen();
    void DrawMakerScreen();
    void DrawScoreScreen();
    void DrawOrderingScreen();
    void ShowAboutUs();
    void ShowScoreScreen();
    void Previews();
    void ShowZodeviIntro();
    void Ack();  // a button or key, with a blinking cursor
    void _wait_buttons_up();
    void _look_at(int32_t x, int32_t y);  // moves the view; both pages are painted whole next
    void _draw_both(Fn hook);
    void _show_region(int32_t x, int32_t y, Fn hook);
    void _run_screen(bool timed, const std::function<void()> &redraw, const std::function<void()> &frame = {});
    void _grey_page(int x, int y, std::string_view text);
    // their drawing hooks
    void DrawTitlePics();
    void DrawMakerPics();
    void DrawScoreTable();
    void DrawZodeviPic();
    void DrawFullIntro();

    bool forcemenu = false;  // the title phase goes straight to its menu
    int zodeviY = 0;

    // doru_screens_scores.cpp: the table of high scores and its file
    std::string _scores_name() const;
    void _load_scores();
    bool _read_scores();
    bool _add_score(const HighScores::Row &row);
    HighScores highscores;
    bool scores_unreadable = false;  // the file is there, but can't be read now

    // doru_screens_save.cpp: SAVED1 to SAVED9
    void SaveMenu() override;
    bool RestoreMenu();  // true when a game was loaded into gamestate
    int _slot_to_save();
    int _ask_slot(const std::string &question, int width, bool loading);  // 1 to 9; 0: none
    int _overwrite_by_key();
    int _shell_slot_pick(const std::string &question, int width, bool loading);  // '1' to '9', or CHAR_ESCAPE
    std::string _slot_name(int slot) const;
    bool canSave = false;  // only on the world map
    bool restoredGame = false;

    // doru_screens_options.cpp: the shell's pages in the game's own window
    void OptionsMenu(const std::string &start = "options") override;
    ShellRows shell_rows{*this, "doruvidez"};
    void _edit_page(const ShellPage &page, OptionRows &rows);
    ControlRecord _menu_controls();
    void _options_window() { _menu_window(OPTIONS_W, OPTIONS_H); }
    void _draw_options(const OptionRows &rows, int first, int visible);  // less than OPTIONS_H: a description follows
    void _draw_description(const OptionRow &row);
    Choice _options_page(ShellPages &pages);
    bool _options_act(const Choice &choice);
    bool _leave_for(const std::string &what);
    void _help_from_options();
    void _reset_controls();
    void _options_capture(const Binding &binding);
    void _options_say(const std::string &text, int least_width = 0, int least_height = 0);  // any key goes on
    void _menu_pause();                                                                     // after a move
    static constexpr int OPTIONS_W = 30, OPTIONS_H = 13;
    std::string shell_menu_go;  // "new" or "load": what the title menu does at once

    // doru_screens_text.cpp: the text viewer
    Bytes PrepareText(const Bytes &text);  // paragraphs joined again
    int GetLineOffsets(const Bytes &text, int width, int maxlines);
    void DrawTextLines(int x, int y, const Bytes &text, int first, int numlines);
    void DrawTextWindow();  // a drawing hook
    void DrawTextScreen(const Bytes &text, int minY, int maxY);
    void ShowText(const Bytes &text, int minY, int maxY);
    void ScrollTextWindow(int minY, int maxY, int dir);
    void ShowStoryText();
    void ShowHelpText() override;
    void DrawTextEx(bool grey, int x, int y, std::string_view text) { PrintAt(x, y, text, grey); }

    struct TextLine {
        uint16_t start = 0, length = 0;  // 65535, 65535 ends the table
    };
    std::array<TextLine, MAXTEXTLINES + 1> line_offsets{};
    Bytes helptextPtr, storytxtPtr, endtextPtr, previewsPtr;  // prepared by the title loop
    const Bytes *textdataPtr = nullptr;                       // the text shown
    int text_lines = 0;                                       // before its last one
    int textWindowX = 5, textWindowMinY = 0, textWindowMaxY = 0, textVisibleLines = 0;

    // doru_screens_map.cpp: Zuvu on the world map, and what maps and levels share
    void follow(const Obj &zuvu);            // moves the view
    int clip_to_map(Obj &ob, int blocking);  // BLOCK_ bits
    void ControlMapZuvu(const ControlRecord &ctrl, Obj &ob);
    void _enter_what_he_touches(const Obj &ob, int &spotX, int &spotY);  // sets LevelNumber
    bool ClipMapZuvu(Obj &ob);                                           // true: something stopped him

    int32_t worldzuvux = 0, worldzuvuy = 0, worldCamX = 0, worldCamY = 0;
    int32_t oldx = 0, oldy = 0;  // where a teleporter last put Zuvu: quick saves hold it
    int ravorastate = 0;         // not 0: he rides Ravora

    void play_state(DoruStream &s) override;  // doru_state.cpp
};

}  // namespace doru
