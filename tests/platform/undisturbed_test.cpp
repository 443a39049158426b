/*
 * Checks with a real SDL window that the screen saver, the system's key shortcuts and, on Windows,
 * Sticky Keys are held back during play and given back afterwards. Each turn says whether somebody
 * plays, lets the window act on it and then reads the state from SDL. For Sticky Keys a function
 * of the test's own answers in place of the system's.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "platform/window.h"

#ifdef _WIN32
#include <windows.h>
#endif

struct Player : WindowClient {
    Player() { EXPECT_TRUE(window.open("Test", 64, 48)); }
    void event(const Event &) override {}
    void frame(double) override { window.in_play = plays; }
    bool needs_frame() override { return false; }
    void draw(Canvas &) override {}

    // What the system leaves to the game by then.
    std::string after_turn(bool playing) {
        plays = playing;
        turn_window(window, *this);
        window.poll();
        return std::string(SDL_IsScreenSaverEnabled() ? "" : "screen ") +
               (SDL_GetWindowFlags(SDL_GL_GetCurrentWindow()) & SDL_WINDOW_KEYBOARD_GRABBED ? "keys" : "");
    }
    Window window;
    bool plays = false;
};

TEST(Undisturbed, IsWhoPlaysAndOnlyThen) {
    Player player;
    EXPECT_EQ(player.after_turn(false), "");
    EXPECT_EQ(player.after_turn(true), "screen ") << "Alt+Tab leaves the game";
    // No key is pressed: SDL is only told that Ctrl is down, which during play is enough for the
    // keyboard to be grabbed.
    SDL_SetModState(KMOD_LCTRL);
    EXPECT_EQ(player.after_turn(true), "screen keys");
    EXPECT_EQ(player.after_turn(false), "");
    EXPECT_EQ(player.after_turn(true), "screen keys");
    SDL_SetModState(KMOD_LALT);
    EXPECT_EQ(player.after_turn(true), "screen ");
    // SDL hands out its own key table as const. Writing into it holds the arrow down without an
    // event, and it has to be put back by hand.
    Uint8 &right = const_cast<Uint8 &>(SDL_GetKeyboardState(nullptr)[SDL_SCANCODE_RIGHT]);
    right = 1;
    EXPECT_EQ(player.after_turn(true), "screen keys") << "Ctrl may follow";
    right = 0;
    SDL_SetModState(KMOD_NONE);
    EXPECT_EQ(player.after_turn(true), "screen ");
}

#ifdef _WIN32
// Wine has no Sticky Keys: whatever asks the system for them, or sets them, comes here.
static DWORD sticky_keys;

static BOOL WINAPI parameters(UINT what, UINT size, void *value, UINT where) {
    // Looked up by name, because a plain call would go through the pointer replaced below and end
    // up here again.
    static const auto real = reinterpret_cast<decltype(&SystemParametersInfoW)>(
        SDL_LoadFunction(SDL_LoadObject("user32.dll"), "SystemParametersInfoW"));
    if (what == SPI_GETSTICKYKEYS)
        static_cast<STICKYKEYS *>(value)->dwFlags = sticky_keys;
    else if (what == SPI_SETSTICKYKEYS)
        sticky_keys = where == 0 ? static_cast<STICKYKEYS *>(value)->dwFlags : 0;  // 0: not stored
    else
        return real(what, size, value, where);
    return TRUE;
}
extern "C" {
// Calls to an imported function go through this pointer, so defining it here redirects them.
// Without extern, a const would stay private to this file.
extern const decltype(&SystemParametersInfoW) __imp_SystemParametersInfoW = parameters;
}

TEST(Undisturbed, ShiftAsksNothingInPlayAndWhoUsesStickyKeysKeepsThem) {
    constexpr DWORD ASKS = SKF_AVAILABLE | SKF_HOTKEYACTIVE | SKF_CONFIRMHOTKEY, IN_USE = ASKS | SKF_STICKYKEYSON;
    // The first player has only the question switched on and loses it during play; the second uses
    // Sticky Keys, so nothing may change.
    for (const auto &[players, in_play] : {std::pair(ASKS, DWORD(SKF_AVAILABLE)), {IN_USE, IN_USE}}) {
        sticky_keys = players;
        Player player;
        player.after_turn(true);
        EXPECT_EQ(sticky_keys, in_play);
        player.after_turn(false);
        EXPECT_EQ(sticky_keys, players);
        player.after_turn(true);
        player.window.close();
        EXPECT_EQ(sticky_keys, players) << "the window was closed in the middle of a game";
    }
}
#endif
