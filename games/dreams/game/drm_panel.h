// Dere Zavazo's control panel: a column of buttons, the card of the one chosen last, and below it what that card's button
// leads to. A pointer goes from item to item; the shell's pages have a card, too.
//
// An item's handler is asked first whenever it is drawn or hit; true means that nothing is left to do.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "games/dreams/game/drm_us.h"
#include "games/engine/shell_pages.h"

namespace dreams {

class DrmPanel;

struct Rect {  // pixels; its right and lower edges lie outside
    int16_t left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Rect &) const = default;
};

enum UIType { uii_Button, uii_RadioButton, uii_KeyCap };
enum UICall { uic_Draw, uic_Hit };

struct UserItem {
    using Custom = bool (DrmPanel::*)(UICall call, int level, int n);

    Rect r;
    UIType type = uii_Button;
    int picup = 0, picdown = 0;
    std::string help;
    int key = 0;  // a scancode that hits it
    Custom custom = nullptr;
    std::string text = {};  // of a key cap
    bool selected = false, disabled = false;
};
using UserItems = std::vector<UserItem>;

// Where an item is in TheItems.
struct ItemPlace {
    int level = -1, n = -1;  // -1: there is none
    explicit operator bool() const { return level >= 0; }
    bool operator==(const ItemPlace &) const = default;
};

// ---- The parts of its state

// What the panel and play tell each other.
struct US_Panel {
    bool ingame = false;                          // a game is under way
    bool loadedgame = false;                      // go on with it
    int restartgame = gd_Continue;                // a new game, this hard
    bool ResumeGame = false;                      // close the panel
    bool QuitToDos = false, GameIsDirty = false;  // dirty: not saved since the panel opened
};

struct US_Items {
    enum Card { START, HELP, DISK, CONTROLS, SOUND, MUSIC, CARDS };  // by the column's buttons
    UserItems CtlPanels;                                             // the column
    std::array<UserItems, CARDS> CtlPanels2;
    UserItems CtlPSPanels, CtlPRPanels, CtlDLSPanels, CtlDEPanels, CtlCKbdPanels;  // what cards lead to
    std::array<UserItems *, 3> TheItems{};  // on the screen: column, card, and below it; none: nothing
    int CtlPanelButton = -1;                // whose card that is
    bool FlushHelp = false;                 // the help line is to be written again
    US_Window HelpWindow, BottomWindow;
    bool shell_cards = false;  // the shell's pages have their places
};

class DrmPanel : public DrmUS, public US_Panel, public US_Items {
public:
    explicit DrmPanel(std::shared_ptr<const DreamsData> release);

    // drm_panel_tables.cpp: all items
    void _build_panels();

    // drm_panel_items.cpp: one item, and the lines around it
    UserItem &_item(ItemPlace place) { return (*TheItems[size_t(place.level)])[size_t(place.n)]; }
    void USL_DrawItem(int level, int n);
    void _draw_items(int level);
    void USL_DoHit(int level, int n);
    ItemPlace USL_IsInRect(int x, int y) const;
    static int USL_FindDown(const UserItems &items);  // -1: none is selected
    void USL_ShowHelp(std::string_view text);
    void _warn(std::string_view text);  // in its place, in the other colour
    void USL_ClearBottom();
    void USL_HandleError(std::string_view text);  // shows it until a key comes

    // drm_panel_loop.cpp: from its opening to its end
    void US_ControlPanel();
    void _open_panel(int key);
    void _run_panel();
    void _choose(ItemPlace place);
    std::string _help_for(ItemPlace place);
    void USL_SetUpCtlPanel();
    void USL_TearDownCtlPanel();
    bool USL_CtlButtonCustom(UICall call, int level, int n);
    void _draw_panel();  // with all that is open
    void _draw_card();

    // drm_panel_pointer.cpp: keys move the pointer, or hit something at once
    int _panel_key();  // 0: none came
    void USL_CheckScan(int key);
    void USL_HitHotKey(int level);
    void USL_FindRect(const Rect &r, int xd, int yd);
    void USL_GlideCursor(int x, int y);

    // drm_panel_cards.cpp: new game, controls, the end
    void _show_bottom(UserItems &items);
    void USL_GiveAbortWarning();
    bool USL_CtlPButtonCustom(UICall call, int level, int n);
    bool USL_CtlPSButtonCustom(UICall call, int level, int n);
    bool USL_CtlPRButtonCustom(UICall call, int level, int n);
    bool USL_CtlDButtonCustom(UICall call, int level, int n);
    bool USL_CtlDEButtonCustom(UICall call, int level, int n);
    bool USL_CtlCButtonCustom(UICall call, int level, int n);
    bool USL_CtlCKbdButtonCustom(UICall call, int level, int n);

    // drm_panel_saves.cpp: the seven places for saved games
    Rect USL_DLSRect(const Rect &button);
    bool USL_CtlDLButtonCustom(UICall call, int level, int n);
    bool USL_CtlDSButtonCustom(UICall call, int level, int n);
    void _load_game(int slot);
    void _save_game(int slot, const std::string &name);

    // drm_panel_shell.cpp: the shell's pages
    ShellRows shell_rows{*this, "dreams"};
    void _shell_panel_setup();
    bool USL_CtlShellKeyCustom(UICall call, int level, int n);
    bool USL_CtlShellScoresCustom(UICall call, int level, int n);
    void _shell_page_list(const std::string &start);
    std::string _shell_act(const Choice &choice);
    void _shell_list_draw(ShellPages &pages);
    std::string _shell_list_help(const ShellPages &pages) const;
    int _key_after(const std::string &help);
    std::string _shell_capture(const Binding &binding);
    std::string _shell_reset_controls();

    // drm_panel_help.cpp: the help texts
    bool USL_CtlHButtonCustom(UICall call, int level, int n);
    std::vector<std::string> USL_FormatHelp(std::string text);
    void USL_DrawHelp(const std::vector<std::string> &lines, int first, int end, int at, int height);
    void _scroll_help(const std::vector<std::string> &lines, int first, int step, int height);
    void USL_DoHelp(const std::string &text);

    // Filled in by the modules above; each says where.
    virtual Bytes SaveGame() = 0;              // drm_game_saves
    virtual bool LoadGame(ByteView body) = 0;  // drm_game_saves; all of it or nothing
    virtual void ResetGame() = 0;              // drm_game_level
};

}  // namespace dreams
