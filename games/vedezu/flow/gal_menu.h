// The control panel of Zuvu 4-6: cards on the wrist watch, with the shell's pages among them; saved games, cheats, and the
// paddle war.
#pragma once

#include "games/shell_rows.h"
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

class GalMenu;
struct US_Card;

struct US_CardItem {
    enum Type { US_ITEM_Normal, US_ITEM_Radio, US_ITEM_Submenu };
    enum State { US_IS_Checked = 1, US_IS_Selected = 2, US_IS_Disabled = 4, US_IS_Gap = 8, US_IS_Hidden = 16 };

    Type type = US_ITEM_Normal;
    int state = 0;
    int shortcutKey = 0;  // selects it; 0: none
    std::string caption;
    US_Panel::US_Comm command = US_Panel::US_Comm_None;
    std::shared_ptr<US_Card> subMenu;
    int x = 0, y = 0;  // where it was drawn last
};

enum class US_Message { CardEntered, Draw, PostDraw, DrawItemIcon, DrawItem, ItemEntered };

struct US_Card {
    int x = 0, y = 0;   // moves its items
    std::string title;  // a picture's name, "TEXT:" and a text, or ""
    std::vector<std::shared_ptr<US_CardItem>> items;
    bool (GalMenu::*msgCallback)(US_Message message, US_CardItem *item) = nullptr;  // true: it has done the work
    int selectedItem = 0;
};
using US_CardPtr = std::shared_ptr<US_Card>;

class GalMenu : public GalGame {
public:
    using GalGame::GalGame;
    static constexpr size_t US_MAX_CARDSTACK = 16;

    // gal_menu_cards.cpp: the cards, and the pile in which they lie open
    void US_SetupCards(US_CardPtr initial);
    bool USL_PushCard(US_CardPtr card);  // false: the pile is full
    void USL_PopCard();
    std::vector<US_CardPtr> us_cardStack;  // empty outside the panel

    // gal_menu_draw.cpp
    void US_DrawCards() override;
    void USL_DrawCard();
    void USL_DrawCardItem(US_CardItem &item);
    void USL_DrawCardItemIcon(US_CardItem &item);
    void USL_DrawMenuFooter();
    void USL_SetMenuFooter();

    // gal_menu_dialogs.cpp
    bool USL_CtlDialog(const std::string &s1, const std::string &s2, const std::string &s3, int min_w = 0);
    void USL_LoadSaveMessage(const std::string &s1, const std::string &s2);

    // gal_menu_loop.cpp: the panel's way through its cards
    void US_RunCards() override;
    void USL_BeginCards();
    void USL_UpdateCards();
    void USL_EndCards();
    bool USL_ConfirmComm(US_Comm command);
    void USL_HandleComm(US_Comm command);

    // gal_menu_saves.cpp: places for saved games, quick save and quick load
    bool US_LoadMain(int slot, bool fromMenu);
    bool US_SaveMain(int slot);
    bool US_QuickSave() override;
    bool US_QuickLoad() override;
    bool shell_quicksave_on() override;

    // gal_menu_configure.cpp: the game's own options and keys
    void CK_US_UpdateOptionsMenus();

    // gal_menu_shell.cpp: the shell's pages as cards
    void CK_US_ShellCards();
    void CK_US_ShellCaptions();
    ShellRows shell_rows{*this, "vedezu"};

    // gal_menu_cheats.cpp: what the shell's cheats ask for
    std::vector<std::string> shell_cheat_supported() override;
    bool shell_in_game() override;
    bool shell_cheat_get(const std::string &cheat) override;
    void shell_cheat_set(const std::string &cheat, bool on) override;
    std::string shell_cheat_fire(const std::string &cheat) override;
    std::vector<std::pair<int, std::string>> shell_levels() override;
    std::string shell_warp_to(int level) override;

    // gal_menu_paddle_war.cpp
    bool CK_PaddleWar(US_Message message, US_CardItem *item);
};

}  // namespace vedezu
