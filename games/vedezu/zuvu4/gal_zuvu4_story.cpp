// Zuvu 4's story: what the people of its levels say, and what Zuvu thinks of it.
#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

static constexpr int LISTEN = 60, THINK = 30;  // retraces after which a key goes on

void GalZuvu4::CK4_ShowPrincessMessage() {
    // The level chooses both her message and Zuvu's answer, so the two fit together; levels other
    // than this one get the second pair.
    const bool first = ca_mapOn == CK_INT("CK4_RiravizMessage1Level", 7);
    StopMusic();
    // The list names each picture that the talk shows. In this file every begin_talk is matched by
    // one CA_DownLevel at the end, so a new way out in between would need its own.
    begin_talk({"PIC_RIRAVIZ", "PIC_ZUVUTALK1", "PIC_ZUVUTALK2"});
    talk("PIC_RIRAVIZ", FaceSide::LEFT, 6, CK_STRING("ck4_str_riravizSays"));
    US_CPrint(first ? CK_STRING("ck4_str_riravizMessage1") : CK_STRING("ck4_str_riravizMessage2"));
    talk_wait(LISTEN, CK_SOUNDNUM("SOUND_FOOTAPPEAR"));
    zuvu_thinks(first ? CK_STRING("ck4_str_riravizThanks1") : CK_STRING("ck4_str_riravizThanks2"));
    CA_DownLevel();
    StartMusic(ck_gameState.currentLevel);
}

void GalZuvu4::CK4_ShowJanitorMessage() {
    begin_talk({"PIC_ORACLE", "PIC_ZUVUTALK1", "PIC_ZUVUMAD"});
    StartMusic(-1);
    for (const std::string_view text : {CK_STRING("ck4_str_janitor1"), CK_STRING("ck4_str_janitor2")}) {
        talk("PIC_ORACLE", FaceSide::LEFT, 6, text);
        talk_wait(LISTEN);
    }
    talk("PIC_ZUVUTALK1", FaceSide::RIGHT, 12, CK_STRING("ck4_str_janitor3"));
    talk_wait(LISTEN);
    talk("PIC_ORACLE", FaceSide::LEFT, 6, CK_STRING("ck4_str_janitor4"));
    talk_wait(LISTEN);
    talk("PIC_ZUVUTALK1", FaceSide::RIGHT, 0, "");
    // The place is reckoned from the window's right edge, so this must come after the talk call
    // that sets up the window. At us_windowX 16 and us_windowW 200 the picture starts at 224.
    VHB_DrawBitmap(us_windowX + us_windowW + 8, us_windowY + 24, CK_CHUNKNUM("PIC_ZUVUMAD"));
    talk_wait(THINK);
    StopMusic();
    CA_DownLevel();
    StartMusic(ck_gameState.currentLevel);
}

void GalZuvu4::CK4_ShowCantSwimMessage() {
    begin_talk({"PIC_ZUVUTALK1"});
    talk("PIC_ZUVUTALK1", FaceSide::RIGHT, 6, CK_STRING("ck4_str_cantSwim"));
    talk_wait(THINK);
    CA_DownLevel();
}

void GalZuvu4::CK4_ShowWetsuitMessage() {
    begin_talk({"PIC_ZUVUTALK1", "PIC_ZUVUTALK2"});
    zuvu_thinks(CK_STRING("ck4_str_gotWetsuit"));
    CA_DownLevel();
}

void GalZuvu4::CK4_ShowCouncilMessage() {
    // This is a reference, so the increment below changes the game state itself.
    int16_t &rescued = ck_gameState.ck4_membersRescued();
    const bool under_water = ca_mapOn == CK_INT("CK4_CouncilMessageUnderwaterLevel", 17);
    begin_talk({"PIC_ORACLE", "PIC_ZUVUTALK1", "PIC_ZUVUTALK2"});
    StartMusic(-1);
    talk("PIC_ORACLE", FaceSide::LEFT, 6,
         under_water ? CK_STRING("ck4_str_councilThanks2") : CK_STRING("ck4_str_councilThanks"));
    talk_wait(LISTEN);
    // The thought is chosen by the number rescued before this member, so the first one gets
    // element 0. Counting him earlier would skip that text.
    zuvu_thinks(CK_STRINGELEMENT("ck4_str_councilMessage", rescued));
    ++rescued;
    CA_DownLevel();
    StopMusic();
}

}  // namespace vedezu
