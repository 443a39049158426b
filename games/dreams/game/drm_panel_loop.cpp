// From its opening to its end.
#include <optional>
#include <utility>

#include "games/dreams/game/drm_panel.h"

namespace dreams {

namespace {
// What the player chose holds however the panel ends, also when the whole game is ended meanwhile.
struct KeptChoices {
    DrmPanel &panel;
    ~KeptChoices() { panel.USL_TearDownCtlPanel(); }
};
}  // namespace

void DrmPanel::US_ControlPanel() {
    // Escape leads to the exit. A pad's Start button sends it as well, but whoever presses that wants a pause.
    const bool leaves = IN_GetLastScan() == KEY_ESC && !shell_pad_escape() && !for_maker();
    const int key = leaves ? int(KEY_Q) : IN_GetLastScan();
    const MenuKeys menu_keys(*this);

    CA_UpLevel();
    for (int chunk = LUMPS[CONTROLS_LUMP].first; chunk <= CTL_LSMASKPICM; ++chunk) CA_MarkGrChunk(chunk);
    CA_CacheMarks("Options Screen");
    USL_SetUpCtlPanel();
    {
        const KeptChoices choices{*this};
        _open_panel(key);
        _run_panel();
    }
    VW_HideCursor();
    IN_ClearKeysDown();
    if (_config() != us_oldConfig) USL_WriteConfig();

    if (QuitToDos && for_maker()) Quit("");
    if (QuitToDos) {
        US_CenterWindow(20, 3);
        const Meanwhile colour(fontcolor, uint8_t(F_SECONDCOLOR));
        US_PrintCentered("Now Exiting to DOS...");
        VW_UpdateScreen();
        Quit("");
    }
    if (current_gamever_int < 110) {
        US_CenterWindow(20, 8);
        US_CPrint("Loading");
        VW_UpdateScreen();
    }
    CA_LoadAllSounds();
    CA_DownLevel();
}

// With the card that the key asks for, else with the first one.
void DrmPanel::_open_panel(int key) {
    fontcolor = F_BLACK;
    VW_InitDoubleBuffer();
    TheItems = {&CtlPanels};
    CtlPanelButton = -1;
    ResumeGame = QuitToDos = false;
    _draw_panel();

    VW_SetCursor(CURSORARROWSPR);
    VW_MoveCursor(192, 100);
    VW_ShowCursor();
    vm->mark("menu");
    in_lastKeyScanned = 0;
    if (for_maker() && key == KEY_ESC) {  // the way back lies below the pointer
        USL_DoHit(0, DISK);
        const Rect &exit = CtlPanels2[DISK][1].r;
        VW_MoveCursor((exit.left + exit.right) / 2, (exit.top + exit.bottom) / 2);
    } else {
        USL_CheckScan(key);
    }
    if (CtlPanelButton < 0) USL_DoHit(0, START);
    FlushHelp = true;
}

void DrmPanel::_run_panel() {
    constexpr int PATIENCE = 10;      // seconds, then a hint blinks
    std::optional<ItemPlace> helped;  // whose help shows
    uint32_t last_move = 0;
    int blink = 0;  // 0: no hint
    while (!restartgame && !loadedgame && !ResumeGame && !QuitToDos) {
        VW_UpdateScreen();
        const int key = _panel_key();
        const ItemPlace place = USL_IsInRect(cursorx, cursory);
        if (std::exchange(FlushHelp, false)) helped.reset();
        if (helped != place) {
            USL_ShowHelp(_help_for(place));
            helped = place;
            last_move = SD_GetTimeCount();
            blink = 0;
        }
        const int idle = int(SD_GetTimeCount() - last_move) / TickBase;
        if (idle >= PATIENCE && blink != 1 + (idle & 2)) {
            blink = 1 + (idle & 2);
            const Meanwhile colour(fontcolor, uint8_t(idle & 2 ? F_SECONDCOLOR : F_BLACK));
            USL_ShowHelp("Press F1 for Help");
        }

        const auto x = int16_t(cursorx), y = int16_t(cursory);
        const Rect from = place ? _item(place).r : Rect{x, y, x, y};
        if (key == KEY_ESC) return;
        if (key == KEY_UP)
            USL_FindRect(from, motion_None, motion_Up);
        else if (key == KEY_DOWN)
            USL_FindRect(from, motion_None, motion_Down);
        else if (key == KEY_LEFT)
            USL_FindRect(from, motion_Left, motion_None);
        else if (key == KEY_RIGHT)
            USL_FindRect(from, motion_Right, motion_None);
        else if (key == KEY_ENTER || key == KEY_SPACE || (key && key == KbdDefs[MAP_JUMP]) ||
                 (key && key == KbdDefs[MAP_THROW]))
            _choose(place);
        else if (key)
            USL_CheckScan(key);
    }
}

// A button is seen to go down and up again.
void DrmPanel::_choose(ItemPlace place) {
    if (!place) return;
    UserItem &item = _item(place);
    if (item.type == uii_Button && !item.disabled) {
        uint32_t start = SD_GetTimeCount();
        for (const bool down : {true, false}) {
            item.selected = down;
            USL_DrawItem(place.level, place.n);
            VW_UpdateScreen();
            SD_TimeCountWaitFromSrc(start, TickBase / 4);
            start = SD_GetTimeCount();
        }
    }
    USL_DoHit(place.level, place.n);
}

std::string DrmPanel::_help_for(ItemPlace place) {
    if (!place) return "Select a Button";
    const UserItem &item = _item(place);
    if (item.custom == &DrmPanel::USL_CtlDLButtonCustom && !item.disabled)
        return "Load `" + Games[size_t(place.n / 2)].name + "'";
    return item.help;
}

// ---- The game's settings in its items, and back

void DrmPanel::USL_SetUpCtlPanel() {
    if (options && !shell_cards) _shell_panel_setup();
    GameIsDirty = ingame;
    for (UserItem &button : CtlPanels) button.selected = false;
    for (UserItems &card : CtlPanels2)
        for (UserItem &item : card) item.selected = item.disabled = false;

    CtlPanels2[START][ingame].selected = true;
    CtlPanels2[START][1].disabled = !ingame;
    CtlPanels2[START][0].disabled = CtlPanels2[DISK][0].disabled = for_maker();
    CtlPanels2[DISK][0].selected = !for_maker();
    if (for_maker()) CtlPanels2[DISK][1].help = "Back to Zozu Vudov";
    for (size_t slot = 0; slot < Games.size(); ++slot) {
        CtlDLSPanels[2 * slot].disabled = !Games[slot].present;
        CtlDLSPanels[2 * slot + 1].disabled = !ingame;
    }
    if (!shell_cards) {
        CtlPanels2[CONTROLS][0].selected = true;
        for (const size_t joystick : {1, 2}) CtlPanels2[CONTROLS][joystick].disabled = true;  // the PC has none
    }
    for (size_t cap = 0; cap < CtlCKbdPanels.size(); ++cap) CtlCKbdPanels[cap].text = IN_GetScanName(KbdDefs[cap]);
    CtlPanels2[SOUND][size_t(sd_soundMode)].selected = true;
    for (const size_t other_card : {3, 4}) CtlPanels2[SOUND][other_card].disabled = true;
    CtlPanels2[MUSIC][size_t(MusicMode)].selected = true;
}

// No time may pass here: the game may be ending.
void DrmPanel::USL_TearDownCtlPanel() {
    Controls = ctrl_Keyboard;
    SD_SetSoundMode(USL_FindDown(CtlPanels2[SOUND]));
    SD_SetMusicMode(USL_FindDown(CtlPanels2[MUSIC]));
}

// ---- The column, and the whole picture

bool DrmPanel::USL_CtlButtonCustom(UICall call, int /*level*/, int n) {
    if (call == uic_Draw) return false;
    if (n == CtlPanelButton) return true;
    US_ClearWindow();
    TheItems = {&CtlPanels, &CtlPanels2[size_t(n)]};
    CtlPanelButton = n;
    _draw_card();
    if (const int selected = USL_FindDown(*TheItems[1]); selected >= 0) USL_DoHit(1, selected);
    return false;
}

void DrmPanel::_draw_panel() {
    VWB_Bar(0, 0, EgaCard::WIDTH, EgaCard::HEIGHT, FIRSTCOLOR);
    US_DrawWindow(8, 22, 30, 2);
    HelpWindow = window();
    US_DrawWindow(8, 7, 30, 14);
    BottomWindow = window();
    US_DrawWindow(8, 1, 30, 20);  // over the frame of the one before, and in use from here on
    _draw_items(0);
    if (TheItems[1]) _draw_card();
    _draw_items(2);
}

// With lines above and below what it leads to.
void DrmPanel::_draw_card() {
    for (const int y : {48, 168}) _draw_rule(y);
    _draw_items(1);
    if (!shell_cards || CtlPanelButton != CONTROLS) return;
    constexpr int RIGHT_EDGE = 5;  // a tile of the window's frame, which lies over the end of the last key cap
    const Rect &last = TheItems[1]->back().r;
    VWB_Bar(last.right, last.top, 8, last.bottom - last.top, FIRSTCOLOR);
    for (int y = last.top; y < last.bottom; y += 8) VWB_DrawTile8M(last.right, y, RIGHT_EDGE);
}

}  // namespace dreams
