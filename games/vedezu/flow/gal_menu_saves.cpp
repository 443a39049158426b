// Places for saved games, quick save and quick load. A game that can't be written leaves the older one as it was.
#include "base/log.h"
#include "base/text.h"
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

// Saves and loads games in numbered slots, from the panel's cards and by quick save and quick
// load. Both ways end in US_SaveMain and US_LoadMain, which return false on failure and leave it
// to the caller to tell the player. They share the list us_savefiles: making a card calls
// US_GetSavefiles, US_SaveMain renews the one entry it wrote, and the questions and messages take
// their names from it.
static constexpr int QUICK_SLOT = 5;  // the last one
static constexpr const char *DAMAGED = "This saved game is damaged";

// ---- Reading and writing

bool GalMenu::US_LoadMain(int slot, bool fromMenu) {
    std::optional<FS_File> file = FS_OpenUserFile(US_GetSavefileName(slot));
    // Skips the header that US_SaveMain puts in front of the game.
    if (file) file->pos = SAVE_HEADER;
    if (!file || !CK_LoadGame(*file, fromMenu)) {
        log_line(text_format("US_LoadMain: Failed to load savegame %d", slot));
        return false;
    }
    // Set only once the load has succeeded, so a failed one doesn't count as a game to start.
    ck_startingSavedGame = true;
    in_Paused = true;
    log_line(text_format("US_LoadMain: Loaded savegame %d", slot));
    return true;
}

bool GalMenu::US_SaveMain(int slot, const std::string &name, ErrorText error) {
    const std::string file_name = US_GetSavefileName(slot);
    FS_File file{_savefile_header(name), SAVE_HEADER};
    // The game is built in file first, and the slot's file name is used only after CK_SaveGame has
    // succeeded. A level that is too large is given up before the older save is touched.
    const bool saved = CK_SaveGame(file) ? FS_CloseFile(file_name, file, error) : fail(error, "The level is too large");
    if (!saved) {
        log_line(text_format("US_SaveMain: Failed to save game %d", slot));
        return false;
    }
    us_savefiles[size_t(slot)] = _savefile(user_files.held(file_name));
    // From here on USL_ConfirmComm no longer asks before this game is replaced.
    game_unsaved = false;
    log_line(text_format("US_SaveMain: Saved game %d", slot));
    return true;
}

// ---- The cards. Each looks at the files as they are now

US_CardItems GalMenu::_saved_games(void (GalMenu::*enter)(int slot), bool empty_too) {
    US_CardItems items;
    for (int slot = 0; slot < US_MAX_NUM_OF_SAVED_GAMES; ++slot) {
        const US_Savefile &place = us_savefiles[size_t(slot)];
        // Slot 0 gets the key 1. The closure takes enter and slot by value because it runs after
        // this function has returned. An unreadable place is disabled on both cards, an unused one
        // only where empty_too is false.
        items.push_back({.shortcutKey = char('1' + slot),
                         .enter = [this, enter, slot] { (this->*enter)(slot); },
                         .disabled = place.unreadable || !(place.used || empty_too),
                         .slot = slot});
    }
    return items;
}

US_Card GalMenu::_load_card() {
    US_GetSavefiles();
    // With these offsets USL_DrawCard puts the first frame at column 80, row 63.
    return {.title = "PIC_LOADCARD",
            .contents = [this] { return _saved_games(&GalMenu::load_savegame_item, false); },
            .x = 4,
            .y = 3};
}

US_Card GalMenu::_save_card() {
    US_GetSavefiles();
    return {.title = "PIC_SAVECARD",
            .contents = [this] { return _saved_games(&GalMenu::save_savegame_item, true); },
            .x = 4,
            .y = 3};
}

void GalMenu::load_savegame_item(int slot) {
    // Agreeing already confirms the command, which would end the panel. A failed load has to take
    // that back below, so that the cards stay open.
    if (!USL_ConfirmComm(US_Comm_LoadGame)) return;
    USL_LoadSaveMessage("Loading", us_savefiles[size_t(slot)].name);
    if (US_LoadMain(slot, true)) return;
    us_currentCommand = US_Comm_None;
    command_confirmed = false;
    USL_CtlDialog("NOT LOADED", DAMAGED, "Press any key");
}

void GalMenu::save_savegame_item(int slot) {
    constexpr int WIDEST = 138;
    // Set before US_DrawCards, so that the card is redrawn with the typing hints in its footer.
    const Meanwhile footer(footer_str, {"Type name", "Enter accepts"});
    const Meanwhile font(us_printFont, WATCH_FONT);
    const Meanwhile colour(us_printColour, uint8_t(us_menu_selectedColour));
    US_DrawCards();
    // There is one item for each slot, in order, so the slot serves as the index. US_DrawCards has
    // just set the item's x and y.
    const US_CardItem item = us_cardStack.back().items[size_t(slot)];
    VH_Bar(item.x + 1, item.y + 2, 146, 7, us_menu_backgroundColour);
    const US_Savefile &place = us_savefiles[size_t(slot)];
    std::string name = place.used ? place.name : "";
    // Giving up leaves the older save alone, and US_SelectCurrentItem redraws the card afterwards.
    if (!US_LineInput(item.x + 2, item.y + 2, name, true, US_MAX_SAVEDGAMENAME_LEN, WIDEST)) return;
    if (name.empty()) name = "Untitled";
    USL_LoadSaveMessage("Saving", name);
    std::string error;
    if (!US_SaveMain(slot, name, &error)) USL_CtlDialog("NOT SAVED", error, "Press any key");
}

// ---- Quick save and quick load, over play

bool GalMenu::USL_ConfirmQuick(bool saving) {
    // The question can be turned off only where there are options; without them it is asked every
    // time.
    if (options && !options->is_on("quicksave_confirm")) return true;
    const auto go_to = [this](int down) { us_printY = int16_t(us_windowY + down); };
    // The wide view takes all between two windows for one, so there they share a frame.
    wide_tiles ? US_DrawWindow(5, 16, 30, 4) : US_DrawWindow(10, 19, 20, 4);
    go_to(1);
    US_CPrint("Hint: This confirmation\ndialog can be disabled\nin the options menu.");
    US_CenterWindow(30, 6);
    go_to(3);
    US_CPrint(text_format(saving ? "QuickSave will save to slot number %d" : "QuickLoad will load slot number %d",
                          QUICK_SLOT + 1));
    go_to(20);
    US_CPrint(us_savefiles[QUICK_SLOT].name);
    go_to(36);
    US_CPrint(!saving                         ? "Really load this game (Y/N)?"
              : us_savefiles[QUICK_SLOT].used ? "Really overwrite this game (Y/N)?"
                                              : "Really save this game (Y/N)?");
    VH_UpdateScreen();
    if (!IN_YesNo()) return false;
    US_ClearWindow();
    return true;
}

bool GalMenu::US_QuickSave() {
    if (!USL_ConfirmQuick(true)) return false;
    const US_Savefile &place = us_savefiles[QUICK_SLOT];
    std::string error;
    // A used place keeps its name; an unused or nameless one is called QuickSave.
    if (US_SaveMain(QUICK_SLOT, place.used && !place.name.empty() ? place.name : "QuickSave", &error)) return true;
    _show_notice("NOT SAVED\n" + error, 34, 4);
    return false;
}

bool GalMenu::US_QuickLoad() {
    // An unused place ends this without a question or a message.
    if (!us_savefiles[QUICK_SLOT].used || !USL_ConfirmQuick(false)) return false;
    if (US_LoadMain(QUICK_SLOT, false)) return true;
    _show_notice(std::string("NOT LOADED\n") + DAMAGED, 34, 4);
    return false;
}

}  // namespace vedezu
