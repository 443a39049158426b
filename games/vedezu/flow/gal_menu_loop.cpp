// The control panel: the way through its cards, and what a choice leads to.
#include <utility>

#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

// Runs the control panel from its opening to its close. US_RunCards opens the first card, then
// each turn obeys a key or blinks the selected item's icon, until USL_ConfirmComm sets
// command_confirmed and USL_EndCards carries the command out. The cards lie on us_cardStack, and
// the first one stays there while the loop runs, so back() is valid. USL_DownLevel only adds a
// card: _show_card must follow, since it fills in the items and draws them.
void GalMenu::US_RunCards() {
    constexpr uint32_t BLINK = 35;    // tics
    const MenuKeys menu_keys(*this);  // pads and touch controls send arrows, Enter and Escape
    USL_BeginCards();
    vm->mark("menu");
    for (uint32_t last_key = SD_GetTimeCount(); !command_confirmed; VL_Present()) {
        if (const int key = _menu_key()) {
            _obey_menu_key(key);
            // Taken after the key was obeyed, since that may have waited in a dialog. The blink
            // then starts anew with the item lit.
            last_key = SD_GetTimeCount();
        } else if (const US_Card &card = us_cardStack.back(); !card.items.empty()) {
            // Lit for tics 0 to 34 after a key, unlit from 35 to 69, lit again from 70.
            const bool lit = (SD_GetTimeCount() - last_key) / BLINK % 2 == 0;
            USL_DrawCardItemIcon(card.items[size_t(card.selectedItem)], lit);
        }
    }
    USL_EndCards();
}

void GalMenu::USL_BeginCards() {
    constexpr int CYAN = 3;
    us_currentCommand = US_Comm_None;
    command_confirmed = load_game_error = false;
    // Opening the panel counts a running game as unsaved again. US_SaveMain clears this, so
    // loading or starting another game right after a save asks nothing.
    if (game_in_progress) game_unsaved = true;

    CA_UpLevel();
    for (const int lump : {CK_INT("LUMP_CONTROLS", -1), CK_INT("LUMP_PADDLE", -1)}) _mark_chunks_of(lump);
    CA_MarkGrChunk(CK_CHUNKNUM("FON_WATCHFONT"));
    CA_MarkGrChunk(ca_gfxInfoE.offMasked);
    CA_CacheMarks("Control Panel");
    CA_LoadAllSounds();
    VL_SetScrollCoords(0, 0);
    VL_ClearScreen(CYAN);
    us_cardStack.clear();
    USL_DownLevel(_main_card());
    _show_card();
    // Drops a key pressed before the card was up, or the loop would take it for a choice.
    in_lastKeyScanned = 0;
}

void GalMenu::USL_EndCards() {
    us_cardStack.clear();
    if (_config() != us_oldConfig) US_SaveConfig();
    // Must come before the checks below, which read the ck_startingDifficulty and quit_to_dos it
    // may set.
    USL_HandleComm(us_currentCommand);
    if (ck_startingDifficulty != D_NotPlaying) CK_ExitMenu();
    if (quit_to_dos) {
        constexpr int CYAN = 3;
        const Meanwhile colour(us_printColour, CYAN);
        if (play_level < 0) {
            US_CenterWindow(20, 3);
            US_PrintCentered("Quitting...");
            VH_UpdateScreen();
        }
        Quit("");
    }
    IN_ClearKeysDown();
    SD_WaitSoundDone();
    VL_ClearVideo();
    VL_ClearScreen(0);
    CA_DownLevel();
    CA_LoadAllSounds();
}

// ---- Cards

void GalMenu::USL_DownLevel(US_Card card) {
    // A negative index asks for the item last selected under this title. The list may be shorter
    // by now, but _show_card brings the index back into range.
    if (card.selectedItem < 0) card.selectedItem = us_lastSelected[card.title];
    us_cardStack.push_back(std::move(card));
}

void GalMenu::_show_card() {
    US_Card &card = us_cardStack.back();
    // The items are asked for anew, so a changed setting or a new save shows up on the card.
    card.items = card.contents();
    // With no items the upper bound would be -1, below the lower one, which std::clamp doesn't
    // allow. The index is then 0 without an item behind it, so check for an empty list before
    // using it.
    card.selectedItem = std::clamp(card.selectedItem, 0, std::max(int(card.items.size()) - 1, 0));
    US_DrawCards();
}

void GalMenu::USL_UpLevel() {
    if (us_cardStack.size() == 1) {
        const bool resumes = game_in_progress && (for_maker() || (options && shell_pad_escape()));
        // Returning to the game asks nothing. If the player refuses to quit, the first card simply
        // stays open.
        USL_ConfirmComm(resumes ? US_Comm_ReturnToGame : US_Comm_Quit);
        return;
    }
    us_cardStack.pop_back();
    _show_card();
}

void GalMenu::US_SelectItem(int index) {
    US_Card &card = us_cardStack.back();
    // The list doesn't wrap around: a step past either end is ignored.
    if (index < 0 || size_t(index) >= card.items.size()) return;
    const int before = std::exchange(card.selectedItem, index);
    us_lastSelected[card.title] = index;
    // The old row is painted first, so selecting the same item again still leaves it shown as
    // selected.
    USL_DrawCardItem(card.items[size_t(before)], false);
    USL_DrawCardItem(card.items[size_t(index)], true);
}

void GalMenu::US_SelectCurrentItem() {
    const US_Card &card = us_cardStack.back();
    if (card.items.empty()) return;
    const US_CardItem item = card.items[size_t(card.selectedItem)];  // a copy: it may open another card
    if (item.disabled) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_NEEDKEYCARD"));
        if (!item.why.empty()) USL_CtlDialog(item.why);
        return;
    }
    item.enter();
    // Shows the card that enter has opened, or this one with fresh contents. After a confirmed
    // command nothing is redrawn, so the loading message stays up.
    if (!command_confirmed) _show_card();
}

// ---- Keys

// Arrows repeat while they are held. Any other key counts once: the Enter that asks a question doesn't answer it.
int GalMenu::_menu_key() {
    IN_PumpEvents();
    // The key is cleared even when the next line drops it, so it can't turn up again later.
    const int key = std::exchange(in_lastKeyScanned, uint8_t(0));
    return in_keyRepeats && key != KEY_UP && key != KEY_DOWN ? 0 : key;
}

bool GalMenu::_is_key_of(Control control, std::string_view action, int key) const {
    // With an empty shell_controls each control has one key, from in_kbdControls. Otherwise an
    // action may have several, and an action that isn't listed matches none.
    if (shell_controls.empty()) return key == in_kbdControls[control];
    const auto keys = shell_controls.find(action);
    return keys != shell_controls.end() && std::ranges::count(keys->second, key);
}

void GalMenu::_obey_menu_key(int key) {
    const int selected = us_cardStack.back().selectedItem;
    if (key == KEY_UP) return US_SelectItem(selected - 1);
    if (key == KEY_DOWN) return US_SelectItem(selected + 1);
    if (key == KEY_ESC) return USL_UpLevel();
    if (key == KEY_F1 && ck_currentEpisode_ep != EP_CK6) {
        HelpScreens();
        return US_DrawCards();
    }
    // By the key's name: arrows type digits, but don't mean them.
    const std::string name = IN_GetScanName(key);
    const US_CardItems &items = us_cardStack.back().items;
    const auto wanted = std::ranges::find_if(
        items, [&](const US_CardItem &item) { return name == std::string_view(&item.shortcutKey, 1); });
    // A shortcut only moves the selection. It is tried before jump and pogo, so a letter that is
    // both a shortcut and the jump key selects and doesn't enter.
    if (wanted != items.end()) return US_SelectItem(int(wanted - items.begin()));
    if (key == KEY_ENTER || key == KEY_SPACE || _is_key_of(CTL_JUMP, "jump", key) || _is_key_of(CTL_POGO, "pogo", key))
        US_SelectCurrentItem();
}

// ---- Commands

bool GalMenu::USL_ConfirmComm(US_Comm command) {
    static constexpr const char *BACK_OUT = "ESC TO BACK OUT", *IN_A_GAME = "YOU'RE IN A GAME";
    const bool loses = game_in_progress && game_unsaved;
    bool agreed = true;
    switch (command) {
        case US_Comm_None: Quit("USL_ConfirmComm() - empty comm");
        case US_Comm_ReturnToGame: break;
        case US_Comm_Quit: agreed = for_maker() || USL_CtlDialog("REALLY QUIT?", "PRESS Y TO QUIT", BACK_OUT); break;
        case US_Comm_EndGame:
            agreed = !loses || USL_CtlDialog("REALLY END CURRENT GAME?", "PRESS Y TO END IT", BACK_OUT);
            break;
        case US_Comm_LoadGame: agreed = !loses || USL_CtlDialog(IN_A_GAME, "PRESS Y TO LOAD GAME", BACK_OUT); break;
        default: agreed = !loses || USL_CtlDialog(IN_A_GAME, "PRESS Y FOR NEW GAME", BACK_OUT); break;
    }
    // After a refusal both stay as they were, and the panel goes on.
    if (agreed) us_currentCommand = command, command_confirmed = true;
    return agreed;
}

// Turns the command into flags that are read after the cards are gone. A loaded game needs none
// from here, since US_LoadMain has already set ck_startingSavedGame.
void GalMenu::USL_HandleComm(US_Comm command) {
    switch (command) {
        case US_Comm_EndGame: load_game_error = true; break;
        case US_Comm_Quit: quit_to_dos = true; break;
        case US_Comm_NewEasyGame: ck_startingDifficulty = D_Easy; break;
        case US_Comm_NewNormalGame: ck_startingDifficulty = D_Normal; break;
        case US_Comm_NewHardGame: ck_startingDifficulty = D_Hard; break;
        default: break;  // back to what was, or into a game that is loaded
    }
}

}  // namespace vedezu
