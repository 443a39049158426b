#include "platform/undisturbed.h"

#include <SDL.h>

#include <string_view>

#if defined(_WIN32)
#include <windows.h>
#elif defined(SDL_VIDEO_DRIVER_X11) && __has_include(<X11/Xlib.h>)
#include <SDL_syswm.h>
#define TG_X11
#endif

#ifdef _WIN32
// Five taps bring up the question. Who uses Sticky Keys keeps them. Windows doesn't store the change: even if the
// program is killed in the middle of a game, the question is back at the next log-on.
static void silence_shift(bool on) {
    static STICKYKEYS players{sizeof players, SKF_STICKYKEYSON};
    if (on) SystemParametersInfoW(SPI_GETSTICKYKEYS, sizeof players, &players, 0);
    if (players.dwFlags & SKF_STICKYKEYSON) return;
    STICKYKEYS keys = players;
    if (on) keys.dwFlags &= ~DWORD(SKF_HOTKEYACTIVE | SKF_CONFIRMHOTKEY);
    SystemParametersInfoW(SPI_SETSTICKYKEYS, sizeof keys, &keys, 0);
}
#else
static void silence_shift(bool) {}
#endif

#ifdef TG_X11
// Under Wayland, GNOME lets a window of X11 keep keys to itself only once it has said that it may want to.
static void announce_key_grab(SDL_Window *window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return;
    void *const library = SDL_LoadObject("libX11.so.6");  // as SDL does: the program itself needs no X11
    const auto atom = reinterpret_cast<decltype(&XInternAtom)>(SDL_LoadFunction(library, "XInternAtom"));
    const auto send = reinterpret_cast<decltype(&XSendEvent)>(SDL_LoadFunction(library, "XSendEvent"));
    if (atom && send) {
        Display *const display = info.info.x11.display;
        XEvent event = {};
        event.xclient.type = ClientMessage;
        event.xclient.window = info.info.x11.window;
        event.xclient.message_type = atom(display, "_XWAYLAND_MAY_GRAB_KEYBOARD", False);
        event.xclient.format = 32;
        event.xclient.data.l[0] = 1;
        send(display, DefaultRootWindow(display), False, SubstructureNotifyMask | SubstructureRedirectMask, &event);
    }
    SDL_UnloadObject(library);
}
#else
static void announce_key_grab(SDL_Window *) {}
#endif

// Ctrl, Alt and an arrow lead to another desktop. With the last of them it is too late to keep the keys, as an arrow that
// is held repeats: so Alt and an arrow are enough. Alt alone isn't, for Alt+Tab leaves the game.
static bool may_lead_away() {
    const Uint8 *const down = SDL_GetKeyboardState(nullptr);
    const bool arrow =
        down[SDL_SCANCODE_LEFT] || down[SDL_SCANCODE_RIGHT] || down[SDL_SCANCODE_UP] || down[SDL_SCANCODE_DOWN];
    return SDL_GetModState() & (arrow ? KMOD_CTRL | KMOD_ALT : KMOD_CTRL);
}

void keep_undisturbed(SDL_Window *window, bool played) {
    if (played == bool(SDL_IsScreenSaverEnabled())) {
        played ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        silence_shift(played);
        if (played) announce_key_grab(window);
    }
    // A window that speaks Wayland itself does without: GNOME would ask its player for leave, in the middle of a jump.
    const char *const driver = SDL_GetCurrentVideoDriver();
    const bool keeps_keys = played && may_lead_away() && driver && std::string_view(driver) != "wayland";
    SDL_SetWindowKeyboardGrab(window, SDL_bool(keeps_keys));
}
