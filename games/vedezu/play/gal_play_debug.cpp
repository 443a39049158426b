// The debug keys: F10 and a letter.
#include <cstdlib>

#include "base/text.h"
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// Runs the debug commands: while F10 is held, CK_CheckKeys calls CK_DebugKeys, which tests the
// letters in a fixed order and stops at the first whose branch returns. True means that a window
// or picture was shown, so the caller redraws the view and resets the clock. Questions go through
// _ask_number to _ask, and each command checks the range of its answer itself. Level changes are
// only noted in ck_gameState, and recording a demo takes two presses of D, with in_demoState
// telling them apart.
bool GalPlay::CK_DebugKeys() {
    const auto pressed = [this](int key) { return IN_GetKeyState(key); };
    // Shows the new state and returns true, so a toggle can end with this one call.
    const auto switched = [this](bool on, std::string_view on_text, std::string_view off_text) {
        _show_notice(on ? on_text : off_text, 18, 3);
        return true;
    };
    if (pressed(KEY_B)) {
        const std::optional<int> colour = _ask_number(" Border color (0-15):", 24, 6);
        if (colour && *colour >= 0 && *colour <= 15) VL_ColorBorder(*colour);
        return true;
    }
    if (pressed(KEY_C)) return CK_CountActiveObjects(), true;
    if (pressed(KEY_D)) {
        if (in_demoState == IN_Demo_Off) {
            CK_BeginDemoRecord();
        } else if (in_demoState == IN_Demo_Record) {
            CK_EndDemoRecord();
            ck_gameState.levelState = LS_LevelComplete;
            level_skipped = true;
        }
        return true;
    }
    if (pressed(KEY_E)) CK_SkipLevel();  // and the next key may do its work, too
    if (pressed(KEY_G)) {
        // The text is picked before the flag flips, so it names the state to come: with god mode
        // on, it says off.
        _show_notice(ck_godMode ? CK_STRING("ck_str_godModeOff") : CK_STRING("ck_str_godModeOn"), 12, 2);
        ck_godMode = !ck_godMode;
        return true;
    }
    if (pressed(KEY_I)) {
        for (int16_t &gem : ck_gameState.keyGems) gem = s16(gem + 1);
        ck_gameState.numShots = 99;
        // Zuvu 6 gets its first three words set, the other episodes only the first.
        for (size_t word = 0; word < (ck_currentEpisode_ep == EP_CK6 ? 3 : 1); ++word) ck_gameState.ep[word] = 1;
        _show_notice(CK_STRING("ck_str_freeItems"), 12, 3);
        CK_IncreaseScore(3000);
        return true;
    }
    if (pressed(KEY_J)) {
        ck_gameState.jumpCheat = !ck_gameState.jumpCheat;
        return switched(ck_gameState.jumpCheat, CK_STRING("ck_str_jumpCheatOn"), CK_STRING("ck_str_jumpCheatOff"));
    }
    if (pressed(KEY_M)) return CK_DebugMemory(), true;
    if (pressed(KEY_N)) {
        // The state to come: true if he collides now and is about to stop doing so.
        const bool free = ck_zuvuObj->clipped != CLIP_not;
        // Clipping comes back through zuvu_clipping(), since the underwater level needs
        // CLIP_simple where others have CLIP_normal.
        ck_zuvuObj->clipped = int16_t(free ? int(CLIP_not) : zuvu_clipping());
        return switched(free, CK_STRING("ck_str_noClippingOn"), CK_STRING("ck_str_noClippingOff"));
    }
    if (pressed(KEY_S)) {
        ck_slowMotionEnabled = !ck_slowMotionEnabled;
        return switched(ck_slowMotionEnabled, CK_STRING("ck_str_slowMotionOn"), CK_STRING("ck_str_slowMotionOff"));
    }
    if (pressed(KEY_T)) return CK_SpriteTest(), true;
    if (pressed(KEY_V)) {
        const std::optional<int> retraces = _ask_number(CK_STRING("ck_str_extraVBLs"), 30, 3);
        // The lower bound is excluded and the upper one allowed: with the defaults 1 to 8 are
        // taken, and an answer without digits, read as 0, changes nothing.
        if (retraces && *retraces > CK_INT("ck_minExtraVBLs", 0) && *retraces <= CK_INT("ck_maxExtraVBLs", 8))
            ck_extraVBLs = *retraces;
        return true;
    }
    if (pressed(KEY_W)) {
        const std::optional<int> level = _ask_number(CK_STRING("ck_str_levelWarp"), 26, 6);
        if (level && *level >= CK_INT("ck_minWarpLevel", 1) && *level <= CK_INT("ck_maxWarpLevel", 18) &&
            data->has_map(*level)) {
            ck_gameState.currentLevel = int16_t(*level);
            ck_gameState.levelState = LS_AboutToRecordDemo;  // the map is loaded anew
        }
        return true;
    }
    if (pressed(KEY_Y)) return CK_WallDebug(), true;
    if (pressed(KEY_Z)) {
        ck_gameState.numLives = 0;
        CK_KillZuvu();
    }
    // E and Z end up here too if no later letter is held: they opened no window, so there is
    // nothing to redraw.
    return false;
}

// A question in a window `w` characters wide, `down` pixels under its top. None: given up; without digits it is 0.
std::optional<int> GalPlay::_ask_number(std::string_view prompt, int w, int down) {
    const std::optional<std::string> answer = _ask(prompt, w, down);
    if (!answer) return std::nullopt;
    // atoi stops at the first character that isn't part of the number: "7x" gives 7, and "-3"
    // gives -3, so callers must test both ends of their range.
    return std::atoi(answer->c_str());
}

// An empty answer comes back as an empty string, not as none, and callers must be ready for it.
std::optional<std::string> GalPlay::_ask(std::string_view prompt, int w, int down) {
    US_CenterWindow(w, 3);
    us_printY = int16_t(us_printY + down);
    US_Print(prompt);
    VL_Present();
    std::string answer;
    if (!US_LineInput(us_printX, us_printY, answer, true, 2, 0)) return std::nullopt;
    return answer;
}

void GalPlay::CK_CountActiveObjects() {
    int active = 0, inactive = 0;
    // The conditional yields the counter itself, so ++ raises the right one; Zuvu, first in this
    // walk, is counted too.
    for (const CK_object *obj = ck_zuvuObj; obj; obj = obj->next) ++(obj->active ? active : inactive);
    _show_notice(text_format("Active Objects : %d\nInactive Object : %d", active, inactive), 18, 4);
}

void GalPlay::CK_DebugMemory() {
    // Widening the first term makes the whole sum 64 bits wide.
    const int64_t total = int64_t(mm_mainmem) + mm_emsmem + mm_xmsmem;
    US_CenterWindow(16, 7);
    US_CPrint("Memory Usage\n------------\n");
    US_Print(text_format("Total     :%dk\nFree      :%dk\nWith purge:%dk", total / 1024, mm.free_bytes(false) / 1024,
                         mm.free_bytes(true) / 1024));
    VL_Present();
    IN_WaitButton();
    MM_ShowMemory();
    IN_WaitButton();
}

void GalPlay::CK_BeginDemoRecord() {
    const std::optional<int> level = _ask_number("  Record a demo from level (0-21):", 30, 3);
    // Giving up or naming a level without a map leaves the game as it was, with no recording
    // begun.
    if (!level || !data->has_map(*level)) return;
    ck_gameState.currentLevel = int16_t(*level);
    ck_gameState.levelState = LS_AboutToRecordDemo;
    IN_DemoStartRecording(4096);
}

void GalPlay::CK_EndDemoRecord() {
    IN_DemoStopPlaying();
    const std::optional<std::string> number = _ask("  Save as demo #(0-9):", 22, 6);
    if (!number) return;
    // front() may not be called on an empty string; the blank put in its place fails the digit
    // test, so nothing is saved.
    const char digit = number->empty() ? ' ' : number->front();
    if (digit >= '0' && digit <= '9') {
        const std::string usual = FS_AdjustExtension("DEMO?.EXT"), name(vars.text("ck_demoFileName", usual));
        // Checking the length before the digit goes in is enough, as one character replaces
        // another: "DEMO?" and 3 give "DEMO3".
        if (name.size() >= size_t(FS_MAX_FILENAME_LEN))
            Quit(text_format("Savegame filename \"%s\" too long! (Maximum length %d)", name, FS_MAX_FILENAME_LEN));
        IN_DemoSaveToFile(replace_all(name, "?", std::string(1, digit)), ck_gameState.currentLevel);
    }
    IN_DemoFreeBuffer();
}

}  // namespace vedezu
