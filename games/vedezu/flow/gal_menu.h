// The control panel of Zuvu 4-6: cards on the wrist watch, with the shell's pages among them; saved games, cheats, and the
// paddle war.
//
// A card is a function that lists its items. It is asked whenever the card opens and whenever something was chosen, so what
// the items say is always true. With the shell's options the panel has the shell's cards, without them the DOS game's.
#pragma once

#include <functional>
#include <map>

#include "games/engine/shell_rows.h"
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

class GalMenu;

struct US_CardItem {
    std::string caption = {};
    char shortcutKey = 0;              // the letter or digit whose key selects it, if any
    std::function<void()> enter = {};  // what choosing it does
    bool disabled = false;             // it can't be chosen ...
    std::string why = {};              // ... and what is said to who tries
    bool unchecked = false;            // another one of its group is on
    bool gap = false;                  // some room above it
    int slot = -1;                     // of the saved game that it stands for, if any
    int control = -1;                  // whose key it shows, if any
    int x = 0, y = 0;                  // where it was drawn last
};
using US_CardItems = std::vector<US_CardItem>;

struct US_Card {
    std::string title = {};  // a picture's name, or a text
    std::function<US_CardItems()> contents = {};
    int x = 8, y = 0;                                // moves its items
    int selectedItem = -1;                           // -1: the one that was selected last time
    std::string (GalMenu::*note)() const = nullptr;  // a line under the items
    US_CardItems items = {};
};

// A paddle war as it stands. Paddles are in pixels, the ball in quarters of one.
struct US_PaddleWar {
    static constexpr int SERVE_DELAY = 70, WINNING_SCORE = 21, HITS_TO_SPEED_UP = 10;

    int zuvu = 148, computer = 148;
    int x = 0, y = 0, speed_x = 0, speed_y = 0;
    int serve_in = SERVE_DELAY;  // tics; 0: the ball is in play
    int hits_left = HITS_TO_SPEED_UP;
    int zuvu_score = 0, computer_score = 0;
    bool zuvu_scored = false;       // the last point
    int tics = 0;                   // that the ball was in play
    int drawn_x = -1, drawn_y = 0;  // the ball; -1: it isn't
    int drawn_zuvu = 148, drawn_computer = 148;

    int ball_x() const { return x / 4; }
    int ball_y() const { return y / 4; }
    bool over() const { return zuvu_score == WINNING_SCORE || computer_score == WINNING_SCORE; }
    void bounce(int paddle);
};

class GalMenu : public GalGame {
public:
    using GalGame::GalGame;

    // gal_menu_loop.cpp: the panel's way through its cards, and what a choice leads to
    void US_RunCards() override;
    void USL_BeginCards();
    void USL_EndCards();
    void USL_DownLevel(US_Card card);  // opens it over the others
    void USL_UpLevel();
    void US_SelectItem(int index);  // nothing happens beyond the ends
    void US_SelectCurrentItem();
    bool USL_ConfirmComm(US_Comm command);  // asks first if something would be lost
    void USL_HandleComm(US_Comm command);
    void _show_card();  // the open one, with its items as they are now
    int _menu_key();    // the key pressed now, 0: none. Time passes
    void _obey_menu_key(int key);
    bool _is_key_of(Control control, std::string_view action, int key) const;
    std::vector<US_Card> us_cardStack;  // the last one is open. Empty outside the panel
    std::map<std::string, int> us_lastSelected = {{"PIC_NEWGAMECARD", 1}};  // by the card's title

    // gal_menu_cards.cpp: the main card and those that lead into a game
    US_CardItem _opens(const char *caption, char key, US_Card (GalMenu::*card)());
    US_CardItem _opens_list(const char *caption, char key, const std::string &title, const US_CardItems &items,
                            int selected = -1);
    US_CardItem _commands(const char *caption, char key, US_Comm command);
    US_Card _main_card();
    US_CardItems _main_items();
    void _show_high_scores();

    // gal_menu_configure.cpp: sound, the game's own switches, and the keys of the DOS game
    US_Card _configure_card();
    US_Card _sound_card();
    US_Card _music_card();
    US_Card _options_card();
    US_Card _keyboard_card();
    US_Card _movement_card();
    US_Card _buttons_card();
    US_CardItem _switches(bool &flag, const std::string &caption, char key, const char *on, const char *off);
    US_CardItem _binds(const char *caption, char key, Control control);
    void CK_US_SetKeyBinding(Control control);
    std::string _controls_note() const;

    // gal_menu_saves.cpp: places for saved games, quick save and quick load
    US_Card _load_card();
    US_Card _save_card();
    US_CardItems _saved_games(void (GalMenu::*enter)(int slot), bool empty_too);
    void load_savegame_item(int slot);
    void save_savegame_item(int slot);
    bool US_LoadMain(int slot, bool fromMenu);  // false: nothing has changed
    bool US_SaveMain(int slot, const std::string &name, ErrorText error);
    bool USL_ConfirmQuick(bool saving);
    bool US_QuickSave() override;
    bool US_QuickLoad() override;
    bool shell_quicksave_on() override { return options && options->is_on("quicksave"); }

    // gal_menu_shell.cpp: the shell's pages as cards
    US_Card _shell_card(const ShellPage &page, const std::string &title);
    US_CardItems _shell_items(const ShellPage &page);
    US_CardItem _shell_item(const ShellPage &page, const OptionRow &row);
    US_CardItem _opens_page(const char *page, const char *caption, char key);
    void _add_rows(US_CardItems &items, const char *page, bool (*wanted)(const OptionRow &row));
    void _choose_row(const ShellPage &page, const OptionRow &row);
    void _capture(const Binding &binding);
    void _reset_controls();
    ShellRows shell_rows{*this, "vedezu"};

    // gal_menu_cheats.cpp: what the shell's cheats ask for
    bool shell_in_game() override { return game_in_progress; }
    bool *_cheat_switch(std::string_view cheat) override;
    void shell_cheat_set(const std::string &cheat, bool on) override;
    std::string shell_cheat_fire(const std::string &cheat) override;
    std::vector<std::pair<int, std::string>> shell_levels() override;
    std::string shell_warp_to(int level) override;

    // gal_menu_draw.cpp: the open card on the watch. Letters change the colours under them: one number for a line is
    // another for a text that looks alike
    static constexpr int us_menu_backgroundColour = 8, us_menu_foregroundColour = 10, us_menu_selectedColour = 2;
    static constexpr int WATCH_FONT = 1;
    void US_DrawCards() override;
    void USL_DrawCard();
    void USL_DrawCardItem(const US_CardItem &item, bool selected);
    void USL_DrawCardItemIcon(const US_CardItem &item, bool selected);
    void USL_DrawMenuFooter();
    void CK_US_DrawSavegameItemBorder(const US_CardItem &item, bool selected);
    void _draw_saved_game(const US_CardItem &item, bool selected);
    void _draw_key_box(const US_CardItem &item, int colour, std::string_view key);
    Size _watch_size(std::string_view text) { return VH_MeasurePropString(text, WATCH_FONT); }
    void _watch_text(std::string_view text, int x, int y, int colour) {
        VH_DrawPropString(text, x, y, WATCH_FONT, colour);
    }
    std::string _cut_to(std::string text, int width);
    std::array<std::string, 2> footer_str = {"Arrows move", "Enter selects"};  // left and right

    // gal_menu_dialogs.cpp: questions and messages in a box on the watch
    struct Corner {
        int x = 0, y = 0;
    };
    Corner USL_DialogSetup(int w, int h);
    static int _dialog_height(int lines, int line_h);
    bool USL_CtlDialog(const std::string &s1, const std::string &s2 = "Press any key", const std::string &s3 = "",
                       int min_w = 0);  // whether the answer was yes
    void USL_LoadSaveMessage(const std::string &s1, const std::string &s2);

    // gal_menu_paddle_war.cpp: a game of bat and ball
    void CK_PaddleWar();
    void _paddle_war_tic(US_PaddleWar &war);
    void _score_point(US_PaddleWar &war, bool zuvu);
    void _move_computer(US_PaddleWar &war);
    void _draw_watch();
    void _draw_paddle_war(US_PaddleWar &war);
    void USL_DrawPaddleWarScore(int zuvu, int computer);
};

}  // namespace vedezu
