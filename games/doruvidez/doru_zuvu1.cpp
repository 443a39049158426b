// Zuvu 1: what levels hold, how Zuvu meets it, the hints on message tiles, and what dying costs.
#include "games/doruvidez/doru_zuvu1.h"

#include "base/text.h"
#include "games/doruvidez/doru_texts.h"

namespace doru {

void DoruZuvu1::_spawn(int code, int x, int y) {
    switch (code) {
        ZUVU1_CREATURES(SPAWN_CREATURE, NO_ROUTINE)
        case 6:
        case 7:
        case 8:
        case 9: return SpawnCannon(x, y, code - 6);
    }
}

void DoruZuvu1::ZuvuContact(Obj &ob, Obj &hit) {
    switch (hit.obclass) {
        ZUVU1_CREATURES(TOUCH_CREATURE, NO_ROUTINE)
        case ep1_enemyshotobj:
            if (ob.think == Fn::ZuvuFrozen)
                ob.temp1 = 0;  // the heat melts him
            else
                HurtZuvu();
            break;
        case iceballobj:
            _freeze(ob, hit, 800);
            PlaySound(SND.ZUVUSICLESND);
            break;
    }
}

void DoruZuvu1::_shove(Obj &ob, const Obj &hit) {
    ob.yspeed = 0;
    ob.xspeed = hit.xspeed > 0 ? 240 : -240;
    PlaySound(SND.ZIVABUMPSND);
}

void DoruZuvu1::ShowMessage() { _message_window(21, 10, doru_text(text_format("z1.message.%d", level)), 5); }

// A stunned Ziva that slept far away has come to.
void DoruZuvu1::_reactivate() {
    if (obon.think != Fn::ZivaStunned) return;
    obon.think = Fn::ZivaStand;
    obon.temp1 = 0;
}

void DoruZuvu1::_set_prize(int level, bool won) {
    switch (level) {
        case 3: gamestate.gotBattery = won; break;
        case 4: gamestate.gotJoystick = won; break;
        case 8: gamestate.gotVacuum = won; break;
        case 16: gamestate.gotEverclear = won; break;
    }
}

}  // namespace doru
