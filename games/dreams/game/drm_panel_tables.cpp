// All items.
#include "games/dreams/game/drm_panel.h"

namespace dreams {

namespace {

struct Size {
    int w, h;
};
// The positions in the tables below are spaced by these sizes: the column's buttons stand 32
// apart, the slots 16, the key caps 56 across and 32 down. A larger size here without new
// positions makes neighbours overlap.
constexpr Size COLUMN = {40, 32}, BUTTON = {32, 24}, EXIT = {40, 24}, SLOT = {32, 16}, KEYCAP = {56, 32};

// x and y are the upper left corner; items() works out the other one. A row that names no key
// keeps 0.
struct Row {
    int x, y;
    int picup, picdown;
    const char *help;
    int key = 0;
};

// Keeps the order of the rows, so a row's place in a table is its index in the result. {8, 36}
// with COLUMN gives the corners 8, 36 and 48, 68, and the next button starts at 68. The casts are
// needed because braces don't let an int narrow to int16_t.
UserItems items(UIType type, Size size, UserItem::Custom custom, std::initializer_list<Row> rows) {
    UserItems made;
    for (const Row &row : rows) {
        const Rect r = {int16_t(row.x), int16_t(row.y), int16_t(row.x + size.w), int16_t(row.y + size.h)};
        made.push_back({r, type, row.picup, row.picdown, row.help, row.key, custom});
    }
    return made;
}

}  // namespace

// The tables are built before TheItems[0] is set. That entry points at the member CtlPanels
// itself, so what is changed there later shows through it too.
DrmPanel::DrmPanel(std::shared_ptr<const DreamsData> release) : DrmUS(std::move(release)) {
    _build_panels();
    TheItems[0] = &CtlPanels;
}

// Has to run just once for a panel: the other tables are assigned, but CtlDLSPanels grows by
// push_back, so a second run would add the buttons of each slot again.
void DrmPanel::_build_panels() {
    CtlPanels = items(uii_RadioButton, COLUMN, &DrmPanel::USL_CtlButtonCustom,
                      {{8, 4, CTL_STARTUPPIC, CTL_STARTDNPIC, "Start or Resume a Game"},
                       {8, 36, CTL_HELPUPPIC, CTL_HELPDNPIC, "Get Help With Zizevidur Azer"},
                       {8, 68, CTL_DISKUPPIC, CTL_DISKDNPIC, "Load / Save / Quit"},
                       {8, 100, CTL_CONTROLSUPPIC, CTL_CONTROLSDNPIC, "Choose Controls", KEY_C},
                       {8, 132, CTL_SOUNDUPPIC, CTL_SOUNDDNPIC, "Select Sound Device", KEY_F2},
                       {8, 164, CTL_MUSICUPPIC, CTL_MUSICDNPIC, "Turn Music On / Off", KEY_F7}});

    CtlPanels2[START] =
        items(uii_RadioButton, BUTTON, &DrmPanel::USL_CtlPButtonCustom,
              {{144, 16, CTL_P_NEWGAMEUPPIC, CTL_P_NEWGAMEDNPIC, "Choose Difficulty for the New Game", KEY_F5},
               {184, 16, CTL_P_RESUMEUPPIC, CTL_P_RESUMEDNPIC, "Go Back to Current Game"}});
    // Normal comes first although it stands in the middle at x = 168, so index 0 is normal, 1 easy
    // and 2 hard.
    CtlPSPanels = items(uii_Button, BUTTON, &DrmPanel::USL_CtlPSButtonCustom,
                        {{168, 96, CTL_P_MEDUPPIC, CTL_P_MEDDNPIC, "Start New Game in Normal Mode"},
                         {128, 96, CTL_P_EASYUPPIC, CTL_P_EASYDNPIC, "Start New Game in Easy Mode"},
                         {208, 96, CTL_P_HARDUPPIC, CTL_P_HARDDNPIC, "Start New Game in Hard Mode"}});
    // Stands where the normal mode button of CtlPSPanels stands, so the two tables can't share the
    // screen.
    CtlPRPanels = items(uii_Button, BUTTON, &DrmPanel::USL_CtlPRButtonCustom,
                        {{168, 96, CTL_P_GORESUMEUPPIC, CTL_P_GORESUMEDNPIC, "Resume Current Game"}});

    CtlPanels2[HELP] = items(uii_Button, BUTTON, &DrmPanel::USL_CtlHButtonCustom,  // it has a text for each
                             {{128, 16, CTL_H_LOSTUPPIC, CTL_H_LOSTDNPIC, "Help Me, I'm Lost!", KEY_F1},
                              {168, 16, CTL_H_CTRLUPPIC, CTL_H_CTRLDNPIC, "Get Help with Controls"},
                              {208, 16, CTL_H_STORYUPPIC, CTL_H_STORYDNPIC, "Read Story & Game Tips"}});

    CtlPanels2[DISK] = items(uii_RadioButton, BUTTON, &DrmPanel::USL_CtlDButtonCustom,
                             {{136, 16, CTL_D_LSGAMEUPPIC, CTL_D_LSGAMEDNPIC, "Load or Save a Game", KEY_F6},
                              {184, 16, CTL_D_DOSUPPIC, CTL_D_DOSDNPIC, "Exit to DOS", KEY_Q}});
    for (int slot = 0; slot < MaxSaveGames; ++slot) {
        const int y = 56 + 16 * slot;
        // Load and save have different callbacks, so each is made by a call of its own and its
        // single item is taken out. Slot n has its load button at index 2n and its save button at
        // 2n + 1: for slot 3 these are 6 and 7, at y = 104.
        for (const UserItems &button : {items(uii_Button, SLOT, &DrmPanel::USL_CtlDLButtonCustom,
                                              {{72, y, CTL_D_LOADUPPIC, CTL_D_LOADDNPIC, "Load This Game"}}),
                                        items(uii_Button, SLOT, &DrmPanel::USL_CtlDSButtonCustom,
                                              {{112, y, CTL_D_SAVEUPPIC, CTL_D_SAVEDNPIC, "Save Current Game Here"}})})
            CtlDLSPanels.push_back(button[0]);
    }
    CtlDEPanels = items(uii_Button, EXIT, &DrmPanel::USL_CtlDEButtonCustom,
                        {{160, 96, CTL_D_EXITUPPIC, CTL_D_EXITDNPIC, "Really Exit to DOS"}});

    CtlPanels2[CONTROLS] = items(uii_RadioButton, BUTTON, &DrmPanel::USL_CtlCButtonCustom,
                                 {{128, 16, CTL_C_KBDUPPIC, CTL_C_KBDDNPIC, "Use / Configure Keyboard", KEY_F3},
                                  {168, 16, CTL_C_JOY1UPPIC, CTL_C_JOY1DNPIC, "Use / Configure Joystick 1"},
                                  {208, 16, CTL_C_JOY2UPPIC, CTL_C_JOY2DNPIC, "Use / Configure Joystick 2"}});
    // A grid of three by three with its middle at {184, 88} left out, so left is index 5 and right
    // is 6, after jumping at 0 and throwing at 1. The pictures are the same in each row; only
    // place and help text tell them apart, so a changed order is easily overlooked.
    CtlCKbdPanels = items(uii_KeyCap, KEYCAP, &DrmPanel::USL_CtlCKbdButtonCustom,  // as KeyMap has them
                          {{72, 72, CTL_KEYCAPPIC, CTL_KEYCAPCURPIC, "Define Key for Jumping"},
                           {72, 104, CTL_KEYCAPPIC, CTL_KEYCAPCURPIC, "Define Key for Throwing"},
                           {128, 56, CTL_KEYCAPPIC, CTL_KEYCAPCURPIC, "Define Key to move Up & Left"},
                           {184, 56, CTL_KEYCAPPIC, CTL_KEYCAPCURPIC, "Define Key to move Up"},
                           {240, 56, CTL_KEYCAPPIC, CTL_KEYCAPCURPIC, "Define Key to move Up & Right"},
                           {128, 88, CTL_KEYCAPPIC, CTL_KEYCAPCURPIC, "Define Key to move Left"},
                           {240, 88, CTL_KEYCAPPIC, CTL_KEYCAPCURPIC, "Define Key to move Right"},
                           {128, 120, CTL_KEYCAPPIC, CTL_KEYCAPCURPIC, "Define Key to move Down & Left"},
                           {184, 120, CTL_KEYCAPPIC, CTL_KEYCAPCURPIC, "Define Key to move Down"},
                           {240, 120, CTL_KEYCAPPIC, CTL_KEYCAPCURPIC, "Define Key to move Down & Right"}});

    CtlPanels2[SOUND] = items(uii_RadioButton, BUTTON, nullptr,  // as the sound modes are numbered
                              {{88, 16, CTL_S_NOSNDUPPIC, CTL_S_NOSNDDNPIC, "Turn Sound Off"},
                               {128, 16, CTL_S_PCSNDUPPIC, CTL_S_PCSNDDNPIC, "Use PC Speaker"},
                               {168, 16, CTL_S_ADLIBUPPIC, CTL_S_ADLIBDNPIC, "Use AdLib Sound Effects"},
                               {208, 16, CTL_S_SNDBLUPPIC, CTL_S_SNDBLDNPIC, "Use SoundBlaster Sound Effects"},
                               {248, 16, CTL_S_SNDSRCUPPIC, CTL_S_SNDSRCDNPIC, "Use Sound Source Sound Effects"}});
    CtlPanels2[MUSIC] = items(uii_RadioButton, BUTTON, nullptr,
                              {{136, 16, CTL_M_NOMUSUPPIC, CTL_M_NOMUSDNPIC, "Background Music Off"},
                               {184, 16, CTL_M_ADLIBUPPIC, CTL_M_ADLIBDNPIC, "Use AdLib/SoundBlaster Music"}});
}

}  // namespace dreams
