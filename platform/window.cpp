#include "platform/window.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <optional>
#include <string_view>
#include <utility>

#include "base/clock.h"
#include "base/folders.h"
#include "base/log.h"
#include "platform/actions.h"
#include "platform/gl_canvas.h"
#include "platform/input.h"
#include "platform/undisturbed.h"

// Grows by the time that the computer sleeps: the time of day goes on then, the clock doesn't.
static int64_t seconds_asleep() { return std::time(nullptr) - clock_usec() / 1000000; }

struct Window::Inner {
    SDL_Window *window = nullptr;
    SDL_GLContext context = nullptr;
    std::optional<GlCanvas> canvas;
    std::optional<Input> input;
    Actions actions;
    std::vector<Event> put;
    int w = 0, h = 0;
    int told_w = 0, told_h = 0;  // the size that the last RESIZED event, or open(), was about
    bool video = false, pads = false, lost = true;
    bool fits_screen = false;  // as it was when the window was opened
    int title_bar = 0;         // its height; 0: not told yet
    int64_t asleep = seconds_asleep();

    GlCanvas &drawing();  // another window may have drawn last
    void measure();
    void fit();
    bool create(const std::string &title, int width, int height, bool full_screen, bool embedded);
};

Window::Window() : inner(std::make_unique<Inner>()) {}
Window::~Window() { close(); }

// With OpenGL ES 3.0 (`embedded`) or desktop OpenGL 3.3: whichever the system has.
bool Window::Inner::create(const std::string &title, int width, int height, bool full_screen, bool embedded) {
    SDL_GL_ResetAttributes();
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK,
                        embedded ? SDL_GL_CONTEXT_PROFILE_ES : SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, embedded ? 0 : 3);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    const uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                           (full_screen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    if (window) context = SDL_GL_CreateContext(window);
    // Without a graphics driver Windows gives a context, too: one of OpenGL 1.1.
    if (context && epoxy_gl_version() >= (embedded ? 30 : 33)) return true;
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    context = nullptr;
    window = nullptr;
    return false;
}

bool Window::open(const std::string &title, int w, int h, bool full_screen, std::string *error) {
    close();
    SDL_SetMainReady();
    SDL_SetHint(SDL_HINT_APP_NAME, "Tovaglider");   // in the desktop's volume mixer
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // we make those ourselves, behind their touches
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint("SDL_PEN_TOUCH_EVENTS", "0");  // early SDL 3 counts this as a touch screen that everybody has
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
    SDL_SetHint(SDL_HINT_WINDOWS_DPI_SCALING, "1");  // else Windows enlarges the finished picture
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");  // else KDE's desktop has no effects meanwhile
    SDL_SetHint(SDL_HINT_JOYSTICK_RAWINPUT, "0");  // newer Windows tells it only of an Xbox pad's triggers
    // Else SDL locks a hidden pointer when the window changes, and 2.26 crashes where it lets go of it.
    SDL_SetHint(SDL_HINT_VIDEO_WAYLAND_EMULATE_MOUSE_WARP, "0");
    const auto failed = [&](std::string what) {
        const std::string why = SDL_GetError();
        if (!why.empty() && !why.ends_with("Success")) what += ": " + why;  // some drivers say that of a failure
        if (error) *error = what;
        close();
        return false;
    };
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return failed("There is no display to open a window on");
    inner->video = true;
    inner->fits_screen = fits_screen;
    // What suits a screen of 1920 x 1080 is a small corner of a finer one, and the game mode of a Steam Deck leaves the
    // rest black.
    if (SDL_Rect room; fits_screen && SDL_GetDisplayUsableBounds(0, &room) == 0 && !SDL_RectEmpty(&room)) {
        const int thirds = environment("XDG_CURRENT_DESKTOP") == "gamescope" ? 3 : 2;
        w = std::clamp(w, room.w * thirds / 3, room.w);
        h = std::clamp(h, room.h * thirds / 3, room.h);
    }
#if defined(__APPLE__) || defined(_WIN32)
    // Windows' drivers offer OpenGL ES too, but not the library that its functions are looked for in.
    const bool made = inner->create(title, w, h, full_screen, false);
    const char *const lacking = "The graphics driver doesn't offer OpenGL 3.3";
#else
    const bool made = inner->create(title, w, h, full_screen, true) || inner->create(title, w, h, full_screen, false);
    const char *const lacking = "The graphics driver offers neither OpenGL ES 3.0 nor OpenGL 3.3";
#endif
    if (!made) return failed(lacking);
    SDL_SetWindowMinimumSize(inner->window, std::min(w, 320), std::min(h, 200));
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput();
#ifdef _WIN32
    SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);  // tells of the session's end
#endif
    inner->canvas.emplace(drawn_for_nobody());
    if (!inner->canvas->works()) {
        SDL_ClearError();  // it is about something else
        return failed("The graphics driver refuses the program's shaders");
    }
    inner->input.emplace();
    inner->lost = true;
    inner->measure();
    inner->fit();
    inner->told_w = inner->w;
    inner->told_h = inner->h;
    leaving = false;
    return true;
}

void Window::close() {
    if (inner->context) SDL_GL_MakeCurrent(inner->window, inner->context);
    inner->canvas.reset();
    inner->input.reset();
    if (inner->context) SDL_GL_DeleteContext(inner->context);
    if (inner->window) keep_undisturbed(inner->window, false), SDL_DestroyWindow(inner->window);
    if (inner->pads) SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
    if (inner->video) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    *inner = Inner();
}

GlCanvas &Window::Inner::drawing() {
    SDL_GL_MakeCurrent(window, context);
    return *canvas;
}

void Window::Inner::measure() {
    int points = 0;
    SDL_GL_GetDrawableSize(window, &w, &h);
    SDL_GetWindowSize(window, &points, nullptr);
    input->pixels_a_point = points > 0 ? float(w) / float(points) : 1;
    input->w = w;
    input->h = h;
    drawing().begin_frame(w, h);
}

int Window::w() const { return inner->w; }
int Window::h() const { return inner->h; }

void Window::resize(int w, int h) {
    const float scale = inner->input->pixels_a_point;
    SDL_SetWindowSize(inner->window, int(float(w) / scale), int(float(h) / scale));
    inner->measure();
    inner->lost = true;
}

// Once the frame is known, what the player makes of the window stays.
void Window::Inner::fit() {
    SDL_Rect room;
    const bool fills = SDL_GetWindowFlags(window) & (SDL_WINDOW_FULLSCREEN | SDL_WINDOW_MAXIMIZED);
    if (fills || !fits_screen || title_bar > 0 ||
        SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room) != 0)
        return;
    int left = 0, bottom = 0, right = 0, x = 0, y = 0, width = 0, height = 0;  // of the frame, then of the window
    SDL_GetWindowBordersSize(window, &title_bar, &left, &bottom, &right);
    SDL_GetWindowPosition(window, &x, &y);
    SDL_GetWindowSize(window, &width, &height);
    const int fits_w = std::min(width, room.w - left - right), fits_h = std::min(height, room.h - title_bar - bottom);
    const int fits_x = std::clamp(x, room.x + left, room.x + room.w - right - fits_w);
    const int fits_y = std::clamp(y, room.y + title_bar, room.y + room.h - bottom - fits_h);
    const bool is_placed = title_bar == 0 || (fits_x == x && fits_y == y);  // x and y are sure once there is a frame
    if (fits_w == width && fits_h == height && is_placed) return;
    SDL_SetWindowSize(window, fits_w, fits_h);
    SDL_SetWindowPosition(window, fits_x, fits_y);
    measure();
    lost = true;
}

bool Window::full_screen() const { return SDL_GetWindowFlags(inner->window) & SDL_WINDOW_FULLSCREEN; }

void Window::set_full_screen(bool on) {
    if (on == full_screen()) return;
    SDL_SetWindowFullscreen(inner->window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    inner->measure();
    inner->lost = true;
}

float Window::density() const {
    float dots = 0;
    const int display = std::max(0, SDL_GetWindowDisplayIndex(inner->window));
    const bool told = SDL_GetDisplayDPI(display, &dots, nullptr, nullptr) == 0 && dots >= 40 && dots <= 1200;
    return told ? dots : 96 * inner->input->pixels_a_point;
}

double Window::refresh_rate() const {
    SDL_DisplayMode mode;
    const int display = std::max(0, SDL_GetWindowDisplayIndex(inner->window));
    const bool told = SDL_GetCurrentDisplayMode(display, &mode) == 0 && mode.refresh_rate >= 20;
    return told ? std::min(mode.refresh_rate, 240) : 60;
}

std::string Window::renderer() const {
    const auto text = [](GLenum what) {
        const GLubyte *words = glGetString(what);
        return words ? std::string(reinterpret_cast<const char *>(words)) : std::string();
    };
    const std::string version = text(GL_VERSION);
    return (version.find("OpenGL") == std::string::npos ? "OpenGL " : "") + version + ", " + text(GL_RENDERER);
}

bool Window::drawn_for_nobody() const {
    const char *const driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) == "offscreen";
}

bool Window::has_touch_screen() const {
    for (int i = 0; i < SDL_GetNumTouchDevices(); ++i)
        if (SDL_GetTouchDeviceType(SDL_GetTouchDevice(i)) == SDL_TOUCH_DEVICE_DIRECT) return true;
    return false;
}

bool Window::visible() const {
    return !(SDL_GetWindowFlags(inner->window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
}

bool Window::picture_lost() const { return inner->lost; }
Canvas &Window::canvas() { return inner->drawing(); }

Canvas &Window::start_picture() {
    inner->drawing().begin_frame(inner->w, inner->h);
    return *inner->canvas;
}

void Window::present() {
    inner->drawing().submit();
    SDL_GL_SwapWindow(inner->window);
    inner->lost = false;
    start_picture();
}

Picture Window::screenshot() { return inner->drawing().screenshot(); }

std::vector<Event> Window::poll() {
    // Looking for pads takes the system a while, so it waits until the first picture is on the screen.
    if (!inner->pads && !inner->lost) inner->pads = SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) == 0;

    std::vector<Event> raw, events;
    raw.swap(inner->put);
    for (SDL_Event event; SDL_PollEvent(&event);) {
        if (event.type == SDL_WINDOWEVENT) {
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) inner->measure();
            inner->lost |= event.window.event == SDL_WINDOWEVENT_EXPOSED;
        }
        inner->input->read(event, raw);
    }
    keep_undisturbed(inner->window, in_play);
    // Window managers tell the size of the frame only when the window stands there.
    int title_bar = 0;
    SDL_GetWindowBordersSize(inner->window, &title_bar, nullptr, nullptr, nullptr);
    if (title_bar > 0) inner->fit();
    // Whoever changed the size: the player, the system, or the program itself by full screen and resize().
    if (inner->told_w != inner->w || inner->told_h != inner->h) {
        inner->told_w = inner->w;
        inner->told_h = inner->h;
        inner->lost = true;
        raw.emplace_back().type = Event::RESIZED;
    }
    // NVIDIA's driver for Linux may lose all pictures while the computer sleeps.
    if (const int64_t before = std::exchange(inner->asleep, seconds_asleep()); std::abs(inner->asleep - before) > 1) {
        inner->canvas->lose_pictures();
        inner->lost = true;
    }
    const int64_t now = clock_usec();
    for (const Event &event : raw) inner->actions.take(event, now, events);
    inner->actions.repeat(now, events);
    return events;
}

void Window::put(const Event &event) { inner->put.push_back(event); }

void Window::put_action(Event::Action action) {
    Event event;
    event.action = action;
    event.type = Event::ACTION_PRESS;
    put(event);
    event.type = Event::ACTION_RELEASE;
    put(event);
}

void Window::show_pointer(bool on) { SDL_ShowCursor(on ? SDL_ENABLE : SDL_DISABLE); }

void Window::set_icon([[maybe_unused]] const Picture &icon) {
#ifndef _WIN32  // there the program's file has icons, one for each size
    SDL_Surface *const surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t *>(icon.rgba.data()), icon.w,
                                                                    icon.h, 32, icon.w * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(inner->window, surface);
    SDL_FreeSurface(surface);
#endif
}

void Window::text_input(bool on) {
    inner->actions.typing = on;
    if (on)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}

bool Window::held(Event::Action action) const { return inner->actions.held(action); }
float Window::pad_axis(int pad, int axis) const { return inner->input->axis(pad, axis); }
std::vector<int> Window::pads() const { return inner->input->pads(); }
std::string Window::pad_name(int pad) const { return inner->input->pad_name(pad); }
