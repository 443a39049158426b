// What Zuvu 6 is about: a sandwich, a rope and a passcard, each at the end of a level, and Vadez at the end of all.
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

void GalZuvu6::CK6_SpawnSandwich(int tileX, int tileY) {
    CK_SetAction(_new_thing(tileX, tileY, CT6_Sandwich), CK_ACTION("CK6_ACT_Sandwich0"));
}

void GalZuvu6::CK6_SpawnRope(int tileX, int tileY) {
    CK_SetAction(_new_thing(tileX, tileY, CT6_Rope), CK_ACTION("CK6_ACT_Rope0"));
}

void GalZuvu6::CK6_SpawnPasscard(int tileX, int tileY) {
    CK_SetAction(_new_thing(tileX, tileY, CT6_Passcard), CK_ACTION("CK6_ACT_Passcard0"));
}

void GalZuvu6::CK6_SpawnVadez(int tileX, int tileY) {
    CK_object &vadez = new_creature(tileX, tileY, CT6_Vadez, CK_INT("CK6_VadezSpawnYOffset", -128));
    face_either_way(vadez);
    CK_SetAction(vadez, CK_ACTION("CK6_ACT_Vadez0"));
}

// The level ends with this frame, and what follows it shows the find.
void GalZuvu6::CK6_StoryItemCol(CK_object &obj, CK_object &other) {
    if (other.type != CT_Player) return;
    switch (obj.type) {
        case CT6_Sandwich: ck_gameState.levelState = LS_Sandwich; break;
        case CT6_Rope: ck_gameState.levelState = LS_Rope; break;
        case CT6_Passcard: ck_gameState.levelState = LS_Passcard; break;
        case CT6_Vadez: ck_gameState.levelState = LS_Vadez; break;
        default: break;
    }
}

void GalZuvu6::CK6_ShowGetSandwich() { _show_find(CK_STRING("ck6_str_getSandwich"), 12, ck_gameState.ck6_sandwich()); }
void GalZuvu6::CK6_ShowGetRope() { _show_find(CK_STRING("ck6_str_getRope"), 12, ck_gameState.ck6_rope()); }
void GalZuvu6::CK6_ShowGetPasscard() { _show_find(CK_STRING("ck6_str_getPasscard"), 4, ck_gameState.ck6_passcard()); }

void GalZuvu6::_show_find(std::string_view text, int down, int16_t &find) {
    begin_talk({"PIC_ZUVUTALK1"});
    SD_PlaySound(CK_SOUNDNUM("SOUND_STORYITEM"));
    talk("PIC_ZUVUTALK1", FaceSide::RIGHT, down, text);
    talk_wait(30);
    CA_DownLevel();
    find = 1;
}

void GalZuvu6::add_story_routines() {
    using Module = GalZuvu6;
    add_routines({ROUTINE(CK6_StoryItemCol)});
}

}  // namespace vedezu
