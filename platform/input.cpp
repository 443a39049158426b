/*
 * Turns SDL events into the program's own. read() sorts them by type and appends to `out` what
 * each one means, which may be nothing or several events. Keys, fingers and pads need memory
 * between calls: `held` maps a key's place to the number told for it, `fingers` and `finger_down`
 * are numbered slots, and a pad's index in `all_pads` is its number. Pad buttons and axes go
 * through `heard`, which decides what is passed on, while axis(), pads() and pad_name() ask about
 * the slots directly.
 */
#include "platform/input.h"

#ifdef _WIN32
#include <SDL_syswm.h>
#endif
#include <algorithm>
#include <cmath>
#include <utility>

#include "base/log.h"

// Keys that print nothing, and the keypad, by their place on the keyboard.
static const struct {
    SDL_Scancode place;
    int key;
} PLACES[] = {
    {SDL_SCANCODE_BACKSPACE, KEY_BACKSPACE},
    {SDL_SCANCODE_TAB, KEY_TAB},
    {SDL_SCANCODE_RETURN, KEY_ENTER},
    {SDL_SCANCODE_ESCAPE, KEY_ESCAPE},
    {SDL_SCANCODE_SPACE, KEY_SPACE},
    {SDL_SCANCODE_LEFT, KEY_LEFT},
    {SDL_SCANCODE_RIGHT, KEY_RIGHT},
    {SDL_SCANCODE_UP, KEY_UP},
    {SDL_SCANCODE_DOWN, KEY_DOWN},
    {SDL_SCANCODE_HOME, KEY_HOME},
    {SDL_SCANCODE_END, KEY_END},
    {SDL_SCANCODE_PAGEUP, KEY_PAGE_UP},
    {SDL_SCANCODE_PAGEDOWN, KEY_PAGE_DOWN},
    {SDL_SCANCODE_INSERT, KEY_INSERT},
    {SDL_SCANCODE_DELETE, KEY_DELETE},
    {SDL_SCANCODE_LSHIFT, KEY_SHIFT},
    {SDL_SCANCODE_RSHIFT, KEY_SHIFT},
    {SDL_SCANCODE_LCTRL, KEY_CTRL},
    {SDL_SCANCODE_RCTRL, KEY_CTRL},
    {SDL_SCANCODE_LALT, KEY_ALT},
    {SDL_SCANCODE_RALT, KEY_ALT},
    {SDL_SCANCODE_LGUI, KEY_META},
    {SDL_SCANCODE_RGUI, KEY_META},
    {SDL_SCANCODE_CAPSLOCK, KEY_CAPS_LOCK},
    {SDL_SCANCODE_NUMLOCKCLEAR, KEY_NUM_LOCK},
    {SDL_SCANCODE_SCROLLLOCK, KEY_SCROLL_LOCK},
    {SDL_SCANCODE_PRINTSCREEN, KEY_PRINT},
    {SDL_SCANCODE_PAUSE, KEY_PAUSE},
    {SDL_SCANCODE_APPLICATION, KEY_MENU},
    {SDL_SCANCODE_KP_PLUS, KEY_PAD_PLUS},
    {SDL_SCANCODE_KP_MINUS, KEY_PAD_MINUS},
    {SDL_SCANCODE_KP_MULTIPLY, KEY_PAD_TIMES},
    {SDL_SCANCODE_KP_DIVIDE, KEY_PAD_DIVIDE},
    {SDL_SCANCODE_KP_ENTER, KEY_PAD_ENTER},
    {SDL_SCANCODE_KP_PERIOD, KEY_PAD_POINT},
    {SDL_SCANCODE_MINUS, '-'},
    {SDL_SCANCODE_EQUALS, '='},
    {SDL_SCANCODE_LEFTBRACKET, '['},
    {SDL_SCANCODE_RIGHTBRACKET, ']'},
    {SDL_SCANCODE_BACKSLASH, '\\'},
    {SDL_SCANCODE_NONUSHASH, '\\'},
    {SDL_SCANCODE_NONUSBACKSLASH, '<'},
    {SDL_SCANCODE_INTERNATIONAL1, '?'},
    {SDL_SCANCODE_SEMICOLON, ';'},
    {SDL_SCANCODE_APOSTROPHE, '\''},
    {SDL_SCANCODE_GRAVE, '`'},
    {SDL_SCANCODE_COMMA, ','},
    {SDL_SCANCODE_PERIOD, '.'},
    {SDL_SCANCODE_SLASH, '/'},
};

// What the keypad's 0 to 9 and point mean while Num Lock is off; 5 stays itself.
static const int KEYPAD_MOVES[] = {KEY_INSERT,    KEY_END,   KEY_DOWN, KEY_PAGE_DOWN, KEY_LEFT,
                                   KEY_PAD_0 + 5, KEY_RIGHT, KEY_HOME, KEY_UP,        KEY_PAGE_UP};

// Letters go by what is printed on the player's keyboard, everything else by where it is on a US one: so the digits
// stay reachable on layouts that print them only with Shift.
int key_number(const SDL_Keysym &key) {
    if (key.sym >= 'a' && key.sym <= 'z') return key.sym - 'a' + 'A';
    const SDL_Scancode place = key.scancode;
    // The key at a letter's place prints no plain Latin letter here. If it prints one of these
    // signs, the sign counts: the US Q key gives an apostrophe on Dvorak. Otherwise, as on a
    // Cyrillic layout, where `sym` is above 127, the US letter does.
    if (place >= SDL_SCANCODE_A && place <= SDL_SCANCODE_Z) {
        const bool sign = key.sym > 0 && key.sym < 128 &&
                          std::string_view("-=[]\\;'`,./").find(char(key.sym)) != std::string_view::npos;
        return sign ? key.sym : place - SDL_SCANCODE_A + 'A';
    }
    if (place >= SDL_SCANCODE_1 && place <= SDL_SCANCODE_0) return "1234567890"[place - SDL_SCANCODE_1];
    if (place >= SDL_SCANCODE_F1 && place <= SDL_SCANCODE_F12) return KEY_F1 + int(place - SDL_SCANCODE_F1);
#ifdef __APPLE__
    const bool moves = false;  // their keypads have no Num Lock
#else
    const bool moves = !(key.mod & KMOD_NUM);
#endif
    if (place >= SDL_SCANCODE_KP_1 && place <= SDL_SCANCODE_KP_0) {
        // SDL puts the keypad's 0 after its 9: the distance from 1 is then 9, and (9 + 1) % 10 is
        // 0. With Num Lock off, 7 picks entry 7, which is Home.
        const int digit = (place - SDL_SCANCODE_KP_1 + 1) % 10;
        return moves ? KEYPAD_MOVES[digit] : KEY_PAD_0 + digit;
    }
    // Has to come before the search of the table, which knows this key as the point.
    if (place == SDL_SCANCODE_KP_PERIOD && moves) return KEY_DELETE;
    for (const auto &one : PLACES)
        if (one.place == place) return one.key;
    return KEY_NONE;
}

// SDL says that number keys print numbers, also where that takes Shift. Of such keyboards the French ones can be told.
static int sign_of(const SDL_Keysym &key) {
    // Places outside the row of digits fall below 0 or above 9. A French keyboard is told by the A
    // at the US Q place, and the string then gives the sign printed without Shift: & at the place
    // of 1, à at that of 0, which has number 9.
    const int number = int(key.scancode) - SDL_SCANCODE_1;
    if (number >= 0 && number < 10 && SDL_GetKeyFromScancode(SDL_SCANCODE_Q) == SDLK_a)
        return int(U"&é\"'(-è_çà"[number]);
    return key.sym & SDLK_SCANCODE_MASK ? 0 : key.sym;
}

static Event event_of(Event::Type type) {
    Event event;
    event.type = type;
    return event;
}

Input::~Input() {
    for (const Pad &pad : all_pads)
        if (pad.controller) SDL_GameControllerClose(pad.controller);
}

void Input::read(const SDL_Event &event, std::vector<Event> &out) {
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP: return read_key(event.key, out);
        case SDL_TEXTINPUT:
            out.push_back(event_of(Event::TEXT));
            out.back().text = event.text.text;
            return;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            out.push_back(mouse(event.type == SDL_MOUSEBUTTONDOWN ? Event::MOUSE_PRESS : Event::MOUSE_RELEASE,
                                event.button.x, event.button.y));
            out.back().button = event.button.button;
            return;
        case SDL_MOUSEMOTION: return out.push_back(mouse(Event::MOUSE_MOVE, event.motion.x, event.motion.y));
        case SDL_MOUSEWHEEL:
            out.push_back(mouse(Event::WHEEL, event.wheel.mouseX, event.wheel.mouseY));
            out.back().value = event.wheel.preciseY;
            return;
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
        case SDL_FINGERMOTION: return read_finger(event.tfinger, out);
        case SDL_CONTROLLERDEVICEADDED: return connect_pad(event.cdevice.which, out);
        case SDL_CONTROLLERDEVICEREMOVED: return disconnect_pad(event.cdevice.which, out);
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            // In HeardPad the axes follow right after the last of these buttons, so a higher
            // number would pass for an axis.
            if (event.cbutton.button > SDL_CONTROLLER_BUTTON_DPAD_RIGHT) return;  // their numbers are ours
            return heard.take(pad_number(event.cbutton.which), event.cbutton.button, event.cbutton.state,
                              event.cbutton.timestamp, out);
        // SDL's values go from -32768 to 32767, so the lowest would fall just under -1 without the
        // max().
        case SDL_CONTROLLERAXISMOTION:
            return heard.take(pad_number(event.caxis.which), HeardPad::AXES + event.caxis.axis,
                              std::max(-1.0f, event.caxis.value / 32767.0f), event.caxis.timestamp, out);
        case SDL_JOYDEVICEADDED:
            if (!SDL_IsGameController(event.jdevice.which)) note_unknown_pad(event.jdevice.which);
            return;
        case SDL_DROPFILE:  // of several, one after the other
            // Paths are joined with a zero character, which no path can contain. It is made with a
            // given length, as a plain literal of it would count as empty.
            if (event.drop.file) dropped += (dropped.empty() ? "" : std::string(1, '\0')) + event.drop.file;
            SDL_free(event.drop.file);
            return;
        case SDL_DROPCOMPLETE:
            // Nothing was gathered if the drop held no files. exchange() empties the string for
            // the next drop.
            if (dropped.empty()) return;
            out.push_back(event_of(Event::FILE_DROPPED));
            out.back().text = std::exchange(dropped, "");
            return;
        case SDL_APP_WILLENTERBACKGROUND: return focus(false, out);
        case SDL_APP_DIDENTERFOREGROUND: return focus(true, out);
        case SDL_QUIT: return out.push_back(event_of(Event::CLOSE));
#ifdef _WIN32
        case SDL_SYSWMEVENT:  // the session ends: the player looks away, for whoever saves something then
            // SDL sends these messages only after SDL_EventState() has asked for them. If the
            // focus is already lost, that has been told, and the FOCUS_IN below would be untrue.
            if (event.syswm.msg->msg.win.msg != WM_QUERYENDSESSION || !focused) return;
            focus(false, out);
            return focus(true, out);  // another program may still keep it from ending
#endif
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) focus(true, out);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) focus(false, out);
            if (event.window.event == SDL_WINDOWEVENT_LEAVE) {
                out.push_back(event_of(Event::MOUSE_MOVE));
                out.back().at = {-1, -1};
            }
            return;
    }
}

void Input::focus(bool on, std::vector<Event> &out) {
    if (focused != on) out.push_back(event_of(on ? Event::FOCUS_IN : Event::FOCUS_OUT));
    focused = on;
}

// SDL counts in points, `at` in pixels: at 2 pixels a point, (100, 50) becomes (200, 100).
Event Input::mouse(Event::Type type, int x, int y) const {
    Event event = event_of(type);
    event.at = {float(x) * pixels_a_point, float(y) * pixels_a_point};
    return event;
}

// A release tells the key that its press told, whatever layout or Num Lock say by then. Of two keys that are one for
// us (both Ctrl keys) the first press and the last release count.
void Input::read_key(const SDL_KeyboardEvent &key, std::vector<Event> &out) {
    const int place = key.keysym.scancode;
    // The Back key of Android. It counts once, on its press, and doesn't enter `held`.
    if (place == SDL_SCANCODE_AC_BACK) {
        if (key.state == SDL_PRESSED && !key.repeat) out.push_back(event_of(Event::BACK));
        return;
    }
    Event event = event_of(key.state == SDL_PRESSED ? Event::KEY_PRESS : Event::KEY_RELEASE);
    event.shift = key.keysym.mod & KMOD_SHIFT;
    // The right Alt key types signs on many layouts, and Windows tells a Ctrl key beside it.
    event.ctrl = (key.keysym.mod & KMOD_CTRL) && !(key.keysym.mod & KMOD_RALT);
    event.alt = key.keysym.mod & KMOD_LALT;
    event.repeat = key.repeat;
    event.caps = key.keysym.mod & KMOD_CAPS;
    event.sign = sign_of(key.keysym);
    const auto known = held.find(place);
    event.key = known == held.end() ? key_number(key.keysym) : known->second;
    if (event.key == KEY_NONE) return;
    // Left Ctrl down: no others, so the press is told. Right Ctrl down: one other, so it is only
    // noted. Left up: the right one is still held, so nothing is told. Right up: none is left, and
    // the release is told. Repeats of a single key pass, as its own place isn't counted.
    const auto others = std::count_if(held.begin(), held.end(),
                                      [&](const auto &one) { return one.first != place && one.second == event.key; });
    // A release without a noted press, such as that of a key already down when the window got the
    // focus, is dropped.
    if (event.type == Event::KEY_PRESS)
        held[place] = event.key;
    else if (known == held.end())
        return;
    else
        held.erase(known);
    if (others == 0) out.push_back(event);
}

void Input::read_finger(const SDL_TouchFingerEvent &finger, std::vector<Event> &out) {
    // A lifted finger leaves its id behind in its slot, so an id counts only while `finger_down`
    // is set.
    size_t index = 0;
    while (index < fingers.size() && !(finger_down[index] && fingers[index] == finger.fingerId)) ++index;
    if (finger.type == SDL_FINGERDOWN && index == fingers.size()) {
        // Takes the lowest free slot, or a new one at the end. With fingers 0 and 1 down, lifting
        // 0 frees its slot; the next finger becomes 0, and so the left button, while the other
        // stays 1.
        index = size_t(std::find(finger_down.begin(), finger_down.end(), false) - finger_down.begin());
        fingers.resize(std::max(fingers.size(), index + 1));
        finger_down.resize(fingers.size());
        fingers[index] = finger.fingerId;
    }
    if (index == fingers.size()) return;
    finger_down[index] = finger.type != SDL_FINGERUP;

    const int which = finger.type == SDL_FINGERDOWN ? 0 : finger.type == SDL_FINGERUP ? 1 : 2;
    Event event = event_of(std::array{Event::TOUCH_PRESS, Event::TOUCH_RELEASE, Event::TOUCH_MOVE}[which]);
    event.finger = int(index);
    // SDL gives fingers as fractions of the window: 0.5 at a width of 800 is 400.
    event.at = {finger.x * float(w), finger.y * float(h)};
    event.from_touch = true;
    out.push_back(event);
    if (index != 0) return;  // the first finger is the left button as well
    event.type = std::array{Event::MOUSE_PRESS, Event::MOUSE_RELEASE, Event::MOUSE_MOVE}[which];
    event.button = which == 2 ? 0 : 1;
    out.push_back(event);
}

// An id without a slot counts as pad 0.
int Input::pad_number(SDL_JoystickID id) const {
    for (size_t i = 0; i < all_pads.size(); ++i)
        if (all_pads[i].controller && all_pads[i].id == id) return int(i);
    return 0;
}

void Input::note_unknown_pad(int device) {
    char guid[33];
    SDL_JoystickGetGUIDString(SDL_JoystickGetDeviceGUID(device), guid, sizeof(guid));
    // insert() tells whether the GUID is new, so controllers of one kind are logged once.
    if (!unknown_pads.insert(guid).second) return;
    const char *const name = SDL_JoystickNameForIndex(device);
    log_line("No mapping is known for the controller \"" + std::string(name ? name : "") + "\" (GUID " + guid +
             "), so it does nothing. SDL_GAMECONTROLLERCONFIG can name one.");
}

// `device` is SDL's index among the devices at hand, while later events of the pad, its removal
// included, carry the instance id. Hence the id is kept in the slot.
void Input::connect_pad(int device, std::vector<Event> &out) {
    SDL_GameController *controller = SDL_GameControllerOpen(device);
    if (!controller) return;
    const SDL_JoystickID id = SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(controller));
    size_t place = all_pads.size();
    // Going down to 0 leaves the lowest free slot in `place`: with 0 and 2 taken it is 1, with
    // none free it is a new one at the end. The search goes on after a free slot, as the pad may
    // already be in a lower one.
    for (size_t i = all_pads.size(); i-- > 0;) {
        if (!all_pads[i].controller)
            place = i;
        else if (all_pads[i].id == id)
            return SDL_GameControllerClose(controller);  // told twice: SDL counts its owners
    }
    all_pads.resize(std::max(all_pads.size(), place + 1));
    all_pads[place] = {controller, id};
    // SDL tells only changes, so a stick resting to one side would count as newly pushed at its
    // first tremble if its position weren't recorded. axis() reads from the slot, which has to be
    // filled by now.
    for (const int stick : {AXIS_LEFT_X, AXIS_LEFT_Y, AXIS_RIGHT_X, AXIS_RIGHT_Y})
        heard.rests(int(place), HeardPad::AXES + stick, axis(int(place), stick));
    out.push_back(event_of(Event::PAD_CONNECTED));
    out.back().pad = int(place);
}

void Input::disconnect_pad(SDL_JoystickID id, std::vector<Event> &out) {
    for (size_t i = 0; i < all_pads.size(); ++i) {
        if (!all_pads[i].controller || all_pads[i].id != id) continue;
        SDL_GameControllerClose(all_pads[i].controller);
        // Emptied, not erased, so that the other pads keep their numbers. gone() comes before
        // PAD_GONE, so what the pad held is let go first.
        all_pads[i] = {};
        heard.gone(int(i), out);
        out.push_back(event_of(Event::PAD_GONE));
        out.back().pad = int(i);
    }
}

// Asks SDL for the present position, whether or not this pad is the heard one. A pad that isn't
// there gives 0.
float Input::axis(int pad, int axis) const {
    if (pad < 0 || size_t(pad) >= all_pads.size() || !all_pads[pad].controller) return 0;
    return std::max(-1.0f,
                    SDL_GameControllerGetAxis(all_pads[pad].controller, SDL_GameControllerAxis(axis)) / 32767.0f);
}

// The numbers may have gaps: after pad 0 of two is gone, the list holds just 1.
std::vector<int> Input::pads() const {
    std::vector<int> numbers;
    for (size_t i = 0; i < all_pads.size(); ++i)
        if (all_pads[i].controller) numbers.push_back(int(i));
    return numbers;
}

std::string Input::pad_name(int pad) const {
    if (pad < 0 || size_t(pad) >= all_pads.size() || !all_pads[pad].controller) return "";
    const char *name = SDL_GameControllerName(all_pads[pad].controller);
    return name ? name : "";
}
