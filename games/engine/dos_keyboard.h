// The keyboard of Zuvu 4-6 and Dere Zavazo: their interrupt, the characters that keys type, and the keys' names.
#pragma once

#include <array>
#include <cstdint>

#include "sim/dos_machine.h"

class DosKeyboard {
public:
    struct Press {
        uint8_t scancode = 0;   // 0: no key was pressed
        char character = 0;     // 0: the key types none
        bool pause = false;     // the Pause key, which has no scancode
        bool repeated = false;  // it has been held all the time
    };
    // The machine's keyboard interrupt, for every byte that the keyboard sends. Keys of the cursor block and their twins
    // on the number pad are one key each.
    Press interrupt(const DosMachine &vm, std::array<uint8_t, 128> &keydown);

    // Held since before the program cleared `keydown`: its repeats have set it there again.
    bool held_over(int scancode) const { return held[size_t(scancode)] == HELD_OVER; }

    static const char *key_name(int scancode);  // "?" for keys without one

private:
    char typed(int scancode, bool shift) const;

    bool after_prefix = false;  // the byte before was E0h
    bool caps_lock = false;
    enum State : uint8_t { UP, PRESSED, HELD_OVER };
    std::array<uint8_t, 128> held{};  // a State by scancode, whatever the program has made of `keydown`
};
