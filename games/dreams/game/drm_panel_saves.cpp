// The seven places for saved games.
#include "games/dreams/game/drm_panel.h"

namespace dreams {

// The box for a game's name, beside the button that loads it. What is printed next begins in it.
Rect DrmPanel::USL_DLSRect(const Rect &button) {
    const Rect box = {int16_t(button.right + 42), int16_t(button.top + 2), int16_t(us_windowX + us_windowW - 10),
                      int16_t(button.bottom - 2)};
    VWB_Bar(box.left, box.top, box.right - box.left, box.bottom - box.top, WHITE);
    for (const int y : {box.top, box.bottom}) VWB_Hlin(box.left, box.right, y, BLACK);
    for (const int x : {box.left, box.right}) VWB_Vlin(box.top, box.bottom, x, BLACK);
    us_printX = int16_t(box.left + 2), us_printY = int16_t(box.top + 2);
    return box;
}

// Load and save buttons alternate, so n / 2 is the place for both: 4 loads and 5 saves place 2.
// When drawing, this adds only the box and the name; false then lets USL_DrawItem draw the button.
bool DrmPanel::USL_CtlDLButtonCustom(UICall call, int level, int n) {
    if (call == uic_Hit) return _load_game(n / 2), false;
    const US_SaveGame &game = Games[size_t(n / 2)];
    USL_DLSRect(_item({level, n}).r);
    const Meanwhile colour(fontcolor, uint8_t(game.present ? F_BLACK : F_FIRSTCOLOR));
    US_Print(game.name);
    return false;
}

void DrmPanel::_load_game(int slot) {
    VW_HideCursor();
    US_CenterWindow(30, 3);
    US_PrintCentered("Loading `" + Games[size_t(slot)].name + "'");
    VW_UpdateScreen();
    const Bytes file = user_files.read(USL_GiveSaveName(slot)).bytes;
    // LoadGame runs only if the header is good, and gets the bytes that follow it.
    loadedgame = _us_read_game_header(file).present && LoadGame(ByteView(file).subspan(SAVE_HEADER));
    if (loadedgame)
        in_Paused = true;
    else
        USL_HandleError("File is Incomplete");
    VW_ShowCursor();
    // After a success loadedgame ends the panel's loop. Only a failure needs the picture and its
    // windows back.
    if (!loadedgame) _draw_panel();
}

bool DrmPanel::USL_CtlDSButtonCustom(UICall call, int level, int n) {
    if (call == uic_Draw) return false;
    const US_SaveGame &game = Games[size_t(n / 2)];
    _warn("Enter Game Name / Escape Aborts");
    // The box belongs to the load button, one before this one. Drawing it again wipes the old name
    // and sets the place where the input starts.
    const Rect box = USL_DLSRect(_item({level, n - 1}).r);
    std::string name = game.present ? game.name : "";
    if (US_LineInput(us_printX, us_printY, name, true, MaxGameName, box.right - box.left - 8))
        _save_game(n / 2, name.empty() ? "Untitled" : name);
    // Names come from Games again, so an aborted input leaves no trace, and a load button that was
    // just enabled loses its mask.
    _draw_items(level);
    // Returning true ends USL_DoHit before it sets this, so it is set here.
    FlushHelp = true;
    return true;
}

// The older game in this place stays until the disk has the whole new one.
void DrmPanel::_save_game(int slot, const std::string &name) {
    US_SaveGame &game = Games[size_t(slot)];
    VW_HideCursor();
    {
        // Sets the window to itself, so that the small one from US_CenterWindow lasts only for
        // this block.
        const Meanwhile panel(window(), window());
        US_CenterWindow(10, 3);
        US_PrintCentered("Saving");
        VW_UpdateScreen();
        // The entry in Games changes only after the write has succeeded, so it keeps matching the
        // older file otherwise.
        if (_us_write_game(USL_GiveSaveName(slot), name, game.present, SaveGame())) {
            game = {true, name};
            GameIsDirty = false;
            CtlDLSPanels[size_t(2 * slot)].disabled = false;
        } else {
            USL_HandleError("Disk is Full");
        }
    }
    VW_ShowCursor();
    USL_ClearBottom();
}

}  // namespace dreams
