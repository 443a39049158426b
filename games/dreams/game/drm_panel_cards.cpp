// New game, controls, the end.
#include <algorithm>
#include <utility>

#include "games/dreams/game/drm_panel.h"

namespace dreams {

// TheItems[2] keeps a pointer to `items`, not a copy, so the list must outlive its time on the
// screen; callers pass the panel's own members.
void DrmPanel::_show_bottom(UserItems &items) {
    USL_ClearBottom();
    TheItems[2] = &items;
    _draw_items(2);
}

void DrmPanel::USL_GiveAbortWarning() {
    if (!GameIsDirty) return;
    const Meanwhile lower(window(), BottomWindow);
    const Meanwhile colour(fontcolor, uint8_t(F_SECONDCOLOR));
    us_printX = us_windowX, us_printY = int16_t(us_windowY + 5);
    US_CPrint("Warning! If you do this, you'll\nabort the current game.");
}

bool DrmPanel::USL_CtlPButtonCustom(UICall call, int /*level*/, int n) {
    if (call == uic_Draw) return false;
    _show_bottom(n ? CtlPRPanels : CtlPSPanels);
    // This comes after _show_bottom, whose clearing of the bottom would wipe the warning away.
    if (!n) USL_GiveAbortWarning();
    return false;
}

bool DrmPanel::USL_CtlPSButtonCustom(UICall call, int /*level*/, int n) {
    if (call == uic_Draw) return false;
    // By the button's place: 0 is normal, 1 easy, 2 hard. `n` isn't checked, so a fourth button
    // would need an entry here.
    constexpr Difficulty DIFFICULTIES[] = {gd_Normal, gd_Easy, gd_Hard};
    restartgame = DIFFICULTIES[n];
    if (ingame) ResetGame();
    return false;
}

bool DrmPanel::USL_CtlPRButtonCustom(UICall call, int /*level*/, int /*n*/) {
    if (call == uic_Hit) ResumeGame = true;
    return false;
}

bool DrmPanel::USL_CtlDButtonCustom(UICall call, int /*level*/, int n) {
    if (call == uic_Draw) return false;
    // Either button quits at once here, with no card and no warning; the assignment's value, true,
    // also ends the hit.
    if (for_maker()) return QuitToDos = true;
    _show_bottom(n ? CtlDEPanels : CtlDLSPanels);
    if (n) USL_GiveAbortWarning();
    return false;
}

bool DrmPanel::USL_CtlDEButtonCustom(UICall call, int /*level*/, int /*n*/) {
    if (call == uic_Hit) QuitToDos = true;
    return false;
}

// Only the keyboard's button is ever enabled.
bool DrmPanel::USL_CtlCButtonCustom(UICall call, int /*level*/, int /*n*/) {
    if (call == uic_Draw) return false;
    _show_bottom(CtlCKbdPanels);
    VWB_DrawPic(184, 88, CTL_DIRSPIC);  // arrows, between the keys that move him
    return false;
}

// The cap blinks until a key comes.
bool DrmPanel::USL_CtlCKbdButtonCustom(UICall call, int level, int n) {
    if (call == uic_Draw) return false;
    constexpr int BLINK = 36;  // tics
    UserItem &cap = _item({level, n});
    _warn(cap.help);
    VW_HideCursor();
    in_lastKeyScanned = 0;
    int key = 0;
    // `shown` starts at 1 and `dark` at 0, so the first pass draws picdown at once; picup follows
    // after 36 tics, picdown again after 72. Keys are polled in the loop's last clause, which
    // `continue` still reaches. Left shift doesn't end the wait.
    for (uint32_t start = SD_GetTimeCount(), shown = 1; !key || key == KEY_LSHIFT; key = _panel_key()) {
        const uint32_t dark = (SD_GetTimeCount() - start) / BLINK % 2;
        if (dark == std::exchange(shown, dark)) continue;
        VWB_DrawPic(cap.r.left, cap.r.top, dark ? cap.picup : cap.picdown);
        VW_UpdateScreen();
    }

    uint8_t &mine = KbdDefs[size_t(n)];
    // The key that this action already has doesn't count as used, so pressing it again is
    // accepted.
    const bool used = key != mine && std::ranges::count(KbdDefs, key);
    if (key != KEY_ESC && !used) {
        mine = uint8_t(key);
        cap.text = IN_GetScanName(key);
    }
    // After a refused key this stays false, so that the help line isn't written over the warning
    // below.
    FlushHelp = key == KEY_ESC || !used;
    if (!FlushHelp) _warn("That Key is Already Used!");
    // The blinking may have stopped on either picture.
    USL_DrawItem(level, n);
    VW_ShowCursor();
    return true;
}

}  // namespace dreams
