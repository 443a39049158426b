// The main menu: the DOS game's eight rows, or the shell's when it offers some.
#include <utility>

#include "games/doruvidez/doru_demo.h"

namespace doru {

namespace {
// Shows the main menu and carries out what is picked there. MainMenuLoop draws the menu, then
// takes a Choice from _modern_choice if there are shell options, else from _classic_choice.
// Starting or loading a game and restarting the demo end the loop; _menu_chosen handles the rest,
// and the menu is drawn again. DrawMainMenu, hooked into a refresh, sets menu_column and menu_row,
// so the menu must be drawn before the cursor.
constexpr int CURSOR = 9, CURSOR_FRAMES = 3;  // characters 9, 10 and 11 turn
}  // namespace

bool DoruDemo::MainMenuLoop() {
    _menu_page = "main";
    while (true) {
        // Taking the wish also empties it, so a load that fails isn't tried again in the next
        // round but leads to the open menu.
        const std::string go = std::exchange(shell_menu_go, "");  // wished for in the pause menu or by a quickload
        if (go == "new") return forcemenu = false, true;
        if (go == "load" && RestoreMenu()) return true;
        _open_menu();
        // DrawMainMenu asks _menu_rows for itself, so _menu_page must not change between drawing
        // and choosing, or the cursor would point at other rows than those on the screen.
        const OptionRows rows = _menu_rows();
        const Choice choice = options ? _modern_choice(rows) : _classic_choice(rows);
        ClearKeys();
        WaitVBL(8);
        if (choice.kind == Choice::NEW_GAME) return true;
        // When no game was restored, the choice falls through to _menu_chosen, which does nothing
        // with it, and the menu opens again.
        if (choice.kind == Choice::LOAD_GAME && _continue_game()) return true;
        if (choice.kind == Choice::DEMO) return FadeOut(), false;
        _menu_chosen(choice);
    }
}

OptionRows DoruDemo::_menu_rows() {
    if (options) return _menu_page == "extras" ? shell_rows.page({"extras"}) : options->main_rows(false);
    constexpr auto &row = OptionRow::action;
    return {row(Choice::NEW_GAME, "New Game"),
            row(Choice::LOAD_GAME, "Continue Game"),
            row(Choice::STORY, "Story"),
            row(Choice::ABOUT_US, "About Us..."),
            row(Choice::HIGH_SCORES, "High Scores"),
            row(Choice::ORDERING_INFO, "Ordering Info"),
            row(Choice::PREVIEWS, "Previews!"),
            row(Choice::DEMO, "Restart Demo")};
}

void DoruDemo::_menu_chosen(const Choice &choice) {
    const auto screen = [&](auto show) {
        FadeOut();
        show();
        FadeOut();
    };
    switch (choice.kind) {
        case Choice::PAGE:
            // The extras are shown as rows of this same menu in the next round; other pages go to
            // OptionsMenu.
            if (choice.page.name == "extras")
                _menu_page = "extras";
            else
                OptionsMenu(choice.page.name);
            break;
        case Choice::BACK:
            // From the extras, back leads to the main page; only on the main page does it ask
            // about quitting.
            if (_menu_page == "main") AskQuit();
            _menu_page = "main";
            break;
        case Choice::QUIT: AskQuit(); break;
        case Choice::HELP: ShowHelpText(); break;
        case Choice::STORY: ShowStoryText(); break;
        case Choice::HIGH_SCORES: screen([&] { ShowScoreScreen(); }); break;
        case Choice::ABOUT_US: screen([&] { ShowAboutUs(); }); break;
        case Choice::ORDERING_INFO: screen([&] { ShowOrderingScreen(false); }); break;
        case Choice::PREVIEWS: screen([&] { Previews(); }); break;
        case Choice::NEW_GAME:  // MainMenuLoop does these
        case Choice::LOAD_GAME:
        case Choice::DEMO:
        case Choice::NOTHING:  // and these aren't in this menu
        case Choice::SAY:
        case Choice::CLOSE:
        case Choice::CAPTURE:
        case Choice::RESET_CONTROLS:
        case Choice::SAVE_GAME:
        case Choice::PADDLE_WAR:
        case Choice::STEP:
        case Choice::CHEAT:
        case Choice::WARP:
        case Choice::CLEAR: break;
    }
}

void DoruDemo::_open_menu() {
    // This must be asked before drawing, because DrawMainMenuScreen moves the view to the title
    // and the answer would then be lost.
    const bool was_title = _at_title();
    DrawMainMenuScreen();
    if (!was_title) FadeIn();
    ClearKeys();
}

bool DoruDemo::_continue_game() {
    // Wipes the cursor from the row that _draw_cursor marked last.
    DrawChar(menu_column, (menu_row + menu_marked) * 8, BLANKCHAR);
    return RestoreMenu();
}

void DoruDemo::_draw_cursor(int row, int &frame) {
    menu_marked = row;
    DrawChar(menu_column, (menu_row + row) * 8, CURSOR + frame);
    frame = (frame + 1) % CURSOR_FRAMES;
}

Choice DoruDemo::_classic_choice(const OptionRows &rows) {
    const int last = int(rows.size()) - 1;
    int row = 0, frame = 0;
    const auto blank = [&](int at) { DrawChar(menu_column, (menu_row + at) * 8, BLANKCHAR); };
    const auto slide = [&](int way) {
        const int from = row;
        // A row is 8 pixels high, so eight steps of one pixel end exactly on the next row, with a
        // turn of the cursor at each.
        for (int step = 1; step <= 8; ++step) {
            DrawChar(menu_column, (menu_row + from) * 8 + way * step, CURSOR + frame);
            frame = (frame + 1) % CURSOR_FRAMES;
            WaitVBL(1);
        }
        blank(from);
        row += way;
    };
    while (true) {
        ControlRecord c;
        // Six retraces here and seven below make 13 for each turn of a resting cursor, while a
        // direction ends the wait early.
        for (int i = 0; i < 6; ++i) {
            c = _new_controls();
            if (c.dir != nodir) break;
            WaitVBL(1);
        }
        _draw_cursor(row, frame);
        if (c.dir == north || c.dir == south) {
            ignore_held_keys();
            const int way = c.dir == north ? -1 : 1, end = c.dir == north ? 0 : last;
            if (row != end) {
                slide(way);
            } else {
                blank(row);
                // At either end the cursor jumps to the other without sliding: with eight rows,
                // north from row 0 gives 7 - 0 = 7, and south from row 7 gives 7 - 7 = 0.
                row = last - end;
            }
            _draw_cursor(row, frame);
            _menu_pause();
        } else {
            WaitVBL(7);
        }
        const int character = NoBiosKey(1) & 255;
        // With the keyboard as control only space and Enter choose; with another device any key
        // that gives a character does.
        const bool chosen = playermode[1] == keyboard ? character == ' ' || character == CHAR_ENTER : character != 0;
        if (chosen || c.button1 || c.button2) return rows[row].choice;
        if (DoFkeys()) DrawMainMenuScreen();
    }
}

// Nothing when shell_menu_go knows more. Fire presses both buttons at once, so the second one means back only
// while the first is up.
Choice DoruDemo::_modern_choice(const OptionRows &rows) {
    const MenuKeys menu(*this);
    const int count = int(rows.size());
    // An empty page counts as back, which also keeps the remainder below from dividing by zero.
    if (!count) return {Choice::BACK};
    int row = 0, frame = 0;
    while (true) {
        ControlRecord c;
        for (int i = 0; i < 13; ++i) {
            c = _menu_controls();
            if (c.dir == north || c.dir == south || c.button1 || c.button2) break;
            WaitVBL(1);
        }
        _draw_cursor(row, frame);
        if (c.dir == north || c.dir == south) {
            ignore_held_keys();
            DrawChar(menu_column, (menu_row + row) * 8, BLANKCHAR);
            // North adds count - 1 instead of taking 1 away, so the sum never gets negative: with
            // five rows, row 0 goes to (0 + 4) % 5 = 4.
            row = (row + (c.dir == north ? count - 1 : 1)) % count;
            _draw_cursor(row, frame);
            _menu_pause();
        }
        const int character = NoBiosKey(1) & 255;
        if (character == CHAR_ESCAPE) {
            NoBiosKey(0);
            return {Choice::BACK};
        }
        if (character == ' ' || character == CHAR_ENTER) return rows[row].choice;
        if (DoFkeys()) DrawMainMenuScreen();
        // MainMenuLoop does nothing with the empty choice and acts on the wish at the top of its
        // next round.
        if (!shell_menu_go.empty()) return {};
        if (c.button1) return rows[row].choice;
        if (c.button2) return {Choice::BACK};
    }
}

void DoruDemo::DrawMainMenuScreen() {
    _look_at(X_TITLE, Y_TITLE);
    RF_Clear();  // without the sprites of the screen before
    DrawTitleScreen();
    // The hook is set for this one refresh only, so that later refreshes don't draw the menu over
    // other screens.
    uservect = Fn::DrawMainMenu;
    RF_Refresh();
    uservect = Fn::NONE;
}

void DoruDemo::DrawMainMenu() {
    const OptionRows rows = _menu_rows();
    // The two extra lines are the blank one and the hint below the rows: eight rows make a height
    // of 10.
    _menu_window(18, int(rows.size()) + 2);
    // Both are noted before Print moves the position. The cursor sits in the middle of the three
    // spaces that begin each row.
    menu_column = sx + 1;
    menu_row = sy;
    for (const OptionRow &row : rows) Print("   " + row.label + "\n");
    Print("\nUse the ");
    Print(playermode[1] == keyboard ? "arrows" : playermode[1] == mouse ? "mouse" : "joystick");
}

}  // namespace doru
