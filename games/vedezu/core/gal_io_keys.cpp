// The keyboard comes into play, with the game's own keys.
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

// Readies the keyboard: no key is down, and the default keys are set before the interrupt is
// hooked up. The handler keeps a bare pointer to this object, which must outlive its use.
void GalIO::IN_Startup() {
    keydown.fill(0);
    IN_SetupKbdControls();
    vm->int9 = [this] { INL_KeyService(); };
}

void GalIO::IN_SetupKbdControls() {
    in_kbdControls[CTL_JUMP] = KEY_CTRL;
    in_kbdControls[CTL_POGO] = KEY_ALT;
    in_kbdControls[CTL_FIRE] = KEY_SPACE;
    in_kbdControls[CTL_UPLEFT] = KEY_HOME;
    in_kbdControls[CTL_UP] = KEY_UP;
    in_kbdControls[CTL_UPRIGHT] = KEY_PGUP;
    in_kbdControls[CTL_RIGHT] = KEY_RIGHT;
    in_kbdControls[CTL_DOWNRIGHT] = KEY_PGDN;
    in_kbdControls[CTL_DOWN] = KEY_DOWN;
    in_kbdControls[CTL_DOWNLEFT] = KEY_END;
    in_kbdControls[CTL_LEFT] = KEY_LEFT;
}

}  // namespace vedezu
