// The keyboard interrupt, key reads, and the player's controls with their file.
#include <algorithm>

#include "base/log.h"
#include "base/pad_text_entry.h"
#include "games/doruvidez/doru_lib.h"

namespace doru {

// A key that was down before the keys were cleared goes on being held, but isn't pressed again by its repeats.
void DoruLib::Int9ISR() {
    const uint8_t code = vm->port60, key_number = code & 127;
    keydown[key_number] = code < 128;
    uint8_t &state = keys.state[key_number];
    if (code >= 128) {
        state = Keys::UP;
        return;
    }
    if (state == Keys::UP) state = Keys::PRESSED;
    if (PadTextEntry::is_pad(code)) {  // an arrow that is held gets this code once the game looks at its controls
        static constexpr int ARROWS[] = {KEY_UP, KEY_DOWN, KEY_LEFT, KEY_RIGHT};
        state = std::max(state, keys.state[ARROWS[code - PadTextEntry::UP]]);
    }
    if (state == Keys::PRESSED) keys.NBKscan = uint16_t((keys.NBKscan & 0xFF00) | code | 128);
}

void DoruLib::ignore_held_keys() {
    keys.NBKscan = 0;
    for (uint8_t &state : keys.state)
        if (state == Keys::PRESSED) state = Keys::HELD_OVER;
}

void DoruLib::ClearKeys() {
    ignore_held_keys();
    keydown.fill(0);
}

// The character of a key, 0 for none. Cursor keys give 1, so that they end a wait; the scancode tells them apart. So do
// the program's own codes, which pads and touch controls send, and keys that a PC's keyboard lacks.
uint8_t DoruLib::scanascii(int scancode) {
    constexpr int FIRST_OWN_CODE = 98;
    if (scancode >= FIRST_OWN_CODE) return 1;
    static constexpr char TABLE[] =
        "\0\33"
        "1234567890-=\b\tqwertyuiop[]\r\0asdfghjkl;'`\0\\zxcvbnm,./\0*\0 "
        "\0\0\0\0\0\0\0\0\0\0\0\0\0\1\1\1-\1\1\1+\1\1\1\1\1\0\0\1\0\0\1";
    return scancode >= 0 && scancode < int(sizeof TABLE) ? uint8_t(TABLE[scancode]) : 0;
}

int DoruLib::NoBiosKey(int parm) {
    while (true) {
        while (parm == 0 && !(keys.NBKscan & 128)) poll();
        if (!(keys.NBKscan & 128)) return 0;
        if (parm == 0) keys.NBKscan &= ~128;
        const int scancode = keys.NBKscan & 127;
        const uint8_t character = scanascii(scancode);
        keys.NBKascii = uint16_t((keys.NBKascii & 0xFF00) | character);
        if (character) return scancode << 8 | character;
        if (parm != 0) return 0;
    }
}

ControlRecord DoruLib::ControlPlayer(int player) {
    controls_read_vbl = vm->vbl_count;
    if (indemo == demoplay) {
        const int byte = demoptr < int(demobuffer.size()) ? demobuffer[demoptr++] : 0;
        return {byte >> 2 & 15, (byte & 1) != 0, (byte & 2) != 0};
    }
    const ControlRecord action = _read_controls(player);
    if (indemo == recording && demoptr < int(demobuffer.size()))
        demobuffer[demoptr++] = uint8_t(action.dir << 2 | action.button2 << 1 | int(action.button1));
    return action;
}

ControlRecord DoruLib::_new_controls() {
    const int dir = ControlPlayer(1).dir;
    const ControlRecord fresh = of_new_keys([this] { return _read_controls(1); });
    return {dir, fresh.button1, fresh.button2};
}

void DoruLib::RecordDemo() {
    demobuffer[0] = uint8_t(level);
    demoptr = 1;
    indemo = recording;
}

ControlRecord DoruLib::_read_controls(int player) {
    if (!shell_controls.empty()) {
        const bool fire = shell_one_fire && shell_held("fire");
        return {direction(shell_held("right") - shell_held("left"), shell_held("down") - shell_held("up")),
                shell_held("jump") || fire, shell_held("pogo") || fire};
    }
    switch (playermode[player]) {
        case keyboard: return ControlKBD();
        case joystick1: return ControlJoystick(1);
        case joystick2: return ControlJoystick(2);
        default: return {};  // the simulated PC has no mouse
    }
}

int DoruLib::direction(int xmove, int ymove) {
    static constexpr int DIRECTIONS[9] = {northwest, north, northeast, west, nodir, east, southwest, south, southeast};
    return DIRECTIONS[(ymove + 1) * 3 + xmove + 1];
}

// Each held key overwrites the moves it names: south beats north, and a diagonal key beats the straight ones.
ControlRecord DoruLib::ControlKBD() {
    int xmove = 0, ymove = 0;
    if (keydown[key[north]]) ymove = -1;
    if (keydown[key[east]]) xmove = 1;
    if (keydown[key[south]]) ymove = 1;
    if (keydown[key[west]]) xmove = -1;
    if (keydown[key[northeast]]) xmove = 1, ymove = -1;
    if (keydown[key[northwest]]) xmove = -1, ymove = -1;
    if (keydown[key[southeast]]) xmove = 1, ymove = 1;
    if (keydown[key[southwest]]) xmove = -1, ymove = 1;
    return {direction(xmove, ymove), keydown[keyB1] != 0, keydown[keyB2] != 0};
}

// Counts until both axes of the stick have timed out. The simulated PC has none, so this always gives 500 and 500.
void DoruLib::ReadJoystick(int joynum, int &x, int &y) {
    const int xbit = joynum == 1 ? 1 : 4, ybit = joynum == 1 ? 2 : 8;
    x = y = 0;
    vm->out8(0x201, vm->in8(0x201));
    while (x < 500 && y < 500) {
        const int port = vm->in8(0x201);
        if (!(port & (xbit | ybit))) break;
        x += (port & xbit) != 0;
        y += (port & ybit) != 0;
    }
}

ControlRecord DoruLib::ControlJoystick(int joynum) {
    int x, y;
    ReadJoystick(joynum, x, y);
    if (x > 500 || y > 500) x = JoyXlow[joynum] + 1, y = JoyYlow[joynum] + 1;
    const int xmove = x > JoyXhigh[joynum] ? 1 : x < JoyXlow[joynum] ? -1 : 0;
    const int ymove = y > JoyYhigh[joynum] ? 1 : y < JoyYlow[joynum] ? -1 : 0;
    const int buttons = vm->in8(0x201) >> (joynum == 1 ? 4 : 6);
    return {direction(xmove, ymove), !(buttons & 1), !(buttons & 2)};
}

static constexpr size_t CTLPANEL_SIZE = 44, CTLPANEL_KEYS = 34;  // words, then a byte for each key

void DoruLib::LoadCtrls() {
    const std::string name = "CTLPANEL." + data->ext;
    const UserFiles::File &file = user_files.read(name);
    if (file.unreadable()) log_line(name + " can't be read, so the game starts with its usual controls: " + file.why);
    if (file.whole() && file.bytes.size() < CTLPANEL_SIZE) user_files.put_aside(name);
    if (!file.whole()) {
        soundmode = 1;
        playermode[1] = keyboard, playermode[2] = joystick1;
        for (const int player : {1, 2}) {
            JoyXlow[player] = JoyYlow[player] = 20;
            JoyXhigh[player] = JoyYhigh[player] = 60;
        }
        MouseSensitivity = 5;
        key = {KEY_UP, KEY_PGUP, KEY_RIGHT, KEY_PGDN, KEY_DOWN, KEY_END, KEY_LEFT, KEY_HOME};
        keyB1 = KEY_CTRL, keyB2 = KEY_ALT;
        first_controls = _controls_bytes();
        return;
    }
    ByteReader in(file.bytes);
    soundmode = in.i16();
    for (int16_t &mode : playermode) mode = in.i16() & 3;
    for (auto *limits : {&JoyXlow, &JoyYlow, &JoyXhigh, &JoyYhigh})
        for (int16_t &limit : *limits) limit = in.i16();
    MouseSensitivity = in.i16();
    for (uint8_t &code : key) code = in.u8() & 127;
    keyB1 = in.u8() & 127, keyB2 = in.u8() & 127;
    first_controls = _controls_bytes();
}

// Puts in only what this run changed: the file may hold another run's choices, or have been unreadable at the start.
bool DoruLib::SaveCtrls() {
    const Bytes mine = _controls_bytes();
    return user_files.change("CTLPANEL." + data->ext, [&](const UserFiles::File &now) {
        if (now.bytes.size() < CTLPANEL_SIZE || first_controls.empty()) return mine;
        Bytes merged = now.bytes;
        for (size_t at = 0, size; at < CTLPANEL_SIZE; at += size) {
            size = at < CTLPANEL_KEYS ? 2 : 1;
            if (!std::equal(&mine[at], &mine[at] + size, &first_controls[at]))
                std::copy_n(&mine[at], size, &merged[at]);
        }
        return merged;
    });
}

Bytes DoruLib::_controls_bytes() const {
    ByteWriter out;
    out.i16(soundmode);
    for (const int16_t mode : playermode) out.i16(mode);
    for (const auto *limits : {&JoyXlow, &JoyYlow, &JoyXhigh, &JoyYhigh})
        for (const int16_t limit : *limits) out.i16(limit);
    out.i16(MouseSensitivity);
    out.bytes(key);
    out.u8(keyB1), out.u8(keyB2);
    return out.data;
}

}  // namespace doru
