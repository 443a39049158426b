// The control panel's main card, and those that lead into a game and out of it.
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

// Builds the main card's items and the cards for starting, leaving and ending a game. An item
// carries a function that runs when it is chosen: _opens and _opens_list put another card on top,
// and _commands passes a game command to USL_ConfirmComm. The card function given to _opens is
// called at that moment, so the new card starts from the state of the game as it is then.
// _main_items offers different lists for the maker, for the DOS panel and for the shell.
US_CardItem GalMenu::_opens(const char *caption, char key, US_Card (GalMenu::*card)()) {
    return {.caption = caption, .shortcutKey = key, .enter = [this, card] { USL_DownLevel((this->*card)()); }};
}

US_CardItem GalMenu::_opens_list(const char *caption, char key, const std::string &title, const US_CardItems &items,
                                 int selected) {
    // The list is copied into the card and stays as it was when the item was built, unlike cards
    // whose contents function works out its items anew.
    const US_Card card = {.title = title, .contents = [items] { return items; }, .selectedItem = selected};
    return {.caption = caption, .shortcutKey = key, .enter = [this, card] { USL_DownLevel(card); }};
}

US_CardItem GalMenu::_commands(const char *caption, char key, US_Comm command) {
    return {.caption = caption, .shortcutKey = key, .enter = [this, command] { USL_ConfirmComm(command); }};
}

// It opens at the way back into the game, or else at a new one.
US_Card GalMenu::_main_card() {
    // These are positions in the lists that _main_items returns: with options the way back is
    // first and a new game second, without them a new game is first and the way back fifth.
    // Reordering those lists means changing these numbers.
    const int new_game = options ? 1 : 0, back = options ? 0 : 4;
    return {.title = "PIC_MENUCARD",
            .contents = [this] { return _main_items(); },
            .x = 32,
            .y = options ? 0 : 4,
            .selectedItem = game_in_progress ? back : new_game};
}

US_CardItems GalMenu::_main_items() {
    const US_CardItem new_game = _opens_list("NEW GAME", 'N', "PIC_NEWGAMECARD",
                                             {_commands("BEGIN EASY GAME", 'E', US_Comm_NewEasyGame),
                                              _commands("BEGIN NORMAL GAME", 'N', US_Comm_NewNormalGame),
                                              _commands("BEGIN HARD GAME", 'H', US_Comm_NewHardGame)});
    const US_CardItem load = _opens("LOAD GAME", 'L', &GalMenu::_load_card);
    US_CardItem save = _opens("SAVE GAME", 'S', &GalMenu::_save_card);
    const char *const way_back = !game_in_progress ? "RETURN TO DEMO" : options ? "RESUME" : "RETURN TO GAME";
    const US_CardItem back = _commands(way_back, 'R', US_Comm_ReturnToGame);
    US_CardItem end = _commands("END GAME", 'E', US_Comm_EndGame);
    // Without a game there is nothing to save or end.
    save.disabled = end.disabled = !game_in_progress;
    const US_CardItem paddle_war = {.caption = "PADDLE WAR", .shortcutKey = 'P', .enter = [this] { CK_PaddleWar(); }};
    const US_CardItem quit = _commands("QUIT", 'Q', US_Comm_Quit);
    if (for_maker()) {
        US_CardItems items = {back, _opens("OPTIONS", 'O', &GalMenu::_configure_card)};
        // The page gets an item only while it has something to show.
        if (!_shell_items({"cheats"}).empty()) items.push_back(_opens_page("cheats", "CHEATS", 0));
        items.push_back(_commands("BACK TO ZOZU VUDOV", 'B', US_Comm_Quit));
        return items;
    }
    if (!options) {
        const US_CardItem configure = _opens("CONFIGURE", 'C', &GalMenu::_configure_card);
        return {new_game, load, save, configure, back, end, paddle_war, quit};
    }

    US_CardItems extras = {paddle_war};
    // Put in front of the paddle war; episode 6 goes without it.
    if (ck_currentEpisode_ep != EP_CK6)
        extras.insert(extras.begin(), {.caption = "HELP", .shortcutKey = 'H', .enter = [this] { HelpScreens(); }});
    US_CardItems items = {back, new_game, load, save, _opens("OPTIONS", 'O', &GalMenu::_configure_card)};
    if (!_shell_items({"cheats"}).empty()) items.push_back(_opens_page("cheats", "CHEATS", 0));
    items.push_back({.caption = "HIGH SCORES", .shortcutKey = 'H', .enter = [this] { _show_high_scores(); }});
    items.push_back(_opens_list("EXTRAS", 'X', "EXTRAS", extras));
    // Without a game there is none to end: the mark begins on the way out.
    items.push_back(_opens_list("QUIT", 'Q', "QUIT", {end, quit}, game_in_progress ? -1 : 1));
    return items;
}

// They are a part of the title round.
void GalMenu::_show_high_scores() {
    if (game_in_progress) {
        USL_CtlDialog("FROM THE TITLE SCREEN");
        return;
    }
    // Set before the command, which leaves the panel for the title round, so that the round can go
    // on with the scores.
    shell_next_demo = HIGH_SCORES_STEP;
    USL_ConfirmComm(US_Comm_ReturnToGame);
}

}  // namespace vedezu
