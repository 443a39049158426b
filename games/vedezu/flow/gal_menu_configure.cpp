// Sound, the game's own switches, and, without the shell's controls, the keys of the DOS game.
#include <algorithm>
#include <string_view>

#include "base/text.h"
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

// Builds the cards for sound, music, switches and keys, which change the game's settings directly.
// Each card has a contents function that reads those settings whenever the items are listed, so
// marks and captions follow a choice. With the shell's options its pages are mixed in; without
// them the keyboard cards lead to CK_US_SetKeyBinding, which waits for a key and stores it.
US_Card GalMenu::_configure_card() {
    const auto contents = [this] {
        US_CardItems items = {_opens("SOUND", 'S', &GalMenu::_sound_card), _opens("MUSIC", 'M', &GalMenu::_music_card)};
        if (options) items.push_back(_opens_page("display", "DISPLAY", 'D'));
        items.push_back(_opens("OPTIONS", 'O', &GalMenu::_options_card));
        if (options) {
            if (!_shell_items({"fixes"}).empty()) items.push_back(_opens_page("fixes", "FIXES", 'F'));
            items.push_back(_opens_page("controls", "CONTROLS", 'C'));
            // This and the lines like it change the item added last, so they must stay directly
            // behind its push_back.
            items.back().gap = true;
            items.push_back(_opens_page("touch", "TOUCH", 'T'));
            return items;
        }
        items.push_back(_opens("USE KEYBOARD", 'K', &GalMenu::_keyboard_card));
        items.back().gap = true;
        items.push_back({.caption = "USE JOYSTICK #1", .shortcutKey = '1', .disabled = true});  // this PC has none
        items.push_back({.caption = "USE JOYSTICK #2", .shortcutKey = '2', .disabled = true});
        items.push_back(
            _switches(ck_gamePadEnabled, "USE GRAVIS GAMEPAD", 'G', "Gravis gamepad now on", "Gravis gamepad now off"));
        // The gamepad can be switched only while one of the joysticks is the chosen control.
        items.back().disabled = in_controlType != IN_ctrl_Joystick1 && in_controlType != IN_ctrl_Joystick2;
        return items;
    };
    return {.title = "PIC_CONFIGURECARD",
            .contents = contents,
            .x = 0,
            .note = options ? nullptr : &GalMenu::_controls_note};
}

std::string GalMenu::_controls_note() const {
    static constexpr const char *CK_US_CTL_NAMES[] = {"KEYBOARD", "KEYBOARD", "JOYSTICK #1", "JOYSTICK #2", "MOUSE"};
    // A negative type becomes a huge number here, so the one comparison below catches both ends
    // and leaves the name empty.
    const size_t type = size_t(in_controlType);
    return std::string("CONTROL: ") + (type < std::size(CK_US_CTL_NAMES) ? CK_US_CTL_NAMES[type] : "");
}

// ---- Sound

US_Card GalMenu::_sound_card() {
    // Turns two settings into one item number: the quiet variant is no sound mode of its own but
    // AdLib with a flag, and counts as item 3.
    const auto now = [this] { return sd_soundMode == sdm_AdLib && sd_quietAdlibSfx ? 3 : sd_soundMode; };
    const auto contents = [this, now] {
        US_CardItems items = {{.caption = "NO SOUND EFFECTS", .shortcutKey = 'N'},
                              {.caption = "PC SPEAKER", .shortcutKey = 'P'},
                              {.caption = "ADLIB/SOUNDBLASTER", .shortcutKey = 'A'},
                              {.caption = "QUIET ADLIB/SOUNDBLASTER", .shortcutKey = 'Q'}};
        for (int mode = 0; mode < int(items.size()); ++mode) {
            items[size_t(mode)].unchecked = mode != now();
            items[size_t(mode)].enter = [this, mode] {
                // Item 3 is cut down to the AdLib mode and sets the quiet flag; the items before
                // it clear the flag. The sounds are loaded after both settings are in place.
                SD_SetSoundMode(std::min(mode, int(sdm_AdLib)));
                sd_quietAdlibSfx = mode > sdm_AdLib;
                CA_LoadAllSounds();
            };
        }
        // Added after the loop, which would otherwise treat the shell's rows as sound modes. The
        // music volume is left to the music card, so the two cards share the page without
        // repeating a row.
        _add_rows(items, "sound", [](const OptionRow &row) { return row.key != "music_volume"; });
        return items;
    };
    return {.title = "PIC_SOUNDCARD", .contents = contents, .selectedItem = now()};
}

US_Card GalMenu::_music_card() {
    const auto contents = [this] {
        US_CardItems items = {{.caption = "NO MUSIC", .shortcutKey = 'N'},
                              {.caption = "ADLIB/SOUNDBLASTER", .shortcutKey = 'A'}};
        // An item's position is its music mode, so the order of the list matters, and the shell's
        // rows may only follow after the loop.
        for (int mode = 0; mode < int(items.size()); ++mode) {
            items[size_t(mode)].unchecked = mode != sd_musicMode;
            items[size_t(mode)].enter = [this, mode] { SD_SetMusicMode(mode); };
        }
        _add_rows(items, "sound", [](const OptionRow &row) { return row.key == "music_volume"; });
        return items;
    };
    return {.title = "PIC_MUSICCARD", .contents = contents, .selectedItem = sd_musicMode};
}

// ---- Switches

US_CardItem GalMenu::_switches(bool &flag, const std::string &caption, char key, const char *on, const char *off) {
    // Keeps a reference to the flag, which must therefore outlive the card; the callers here pass
    // the game's own switches. The message is picked after the flip and names the new state.
    const auto flip = [this, &flag, on, off] {
        flag = !flag;
        USL_CtlDialog(flag ? on : off);
    };
    return {.caption = caption + (flag ? " (ON)" : " (OFF)"), .shortcutKey = key, .enter = flip};
}

US_Card GalMenu::_options_card() {
    const auto contents = [this] {
        const US_CardItem score_box =
            _switches(ck_scoreBoxEnabled, "SCORE BOX", 'S', "Score box now on", "Score box now off");
        const US_CardItem motion = _switches(ck_fixJerkyMotion, "FIX JERKY MOTION", 'M', "Jerky motion fix enabled",
                                             "Jerky motion fix disabled");
        US_CardItems items;
        if (options) {
            // Drops the rows that stand for whole pages, since those are reached by other items.
            const auto has_no_item = [](const OptionRow &row) {  // on the card that led here
                constexpr std::string_view PAGES[] = {"display", "sound", "controls", "gameplay", "fixes"};
                return std::ranges::find(PAGES, row.key) == std::end(PAGES);
            };
            _add_rows(items, "options", has_no_item);
            _add_rows(items, "gameplay", has_no_item);
            items.insert(items.end(), {score_box, motion});
            return items;
        }
        return US_CardItems{score_box,
                            _switches(ck_twoButtonFiring, "TWO-BUTTON FIRING", 'T', "Two-button firing now on",
                                      "Two-button firing now off"),
                            motion,
                            _switches(ck_svgaCompatibility, "SVGA COMPATIBILITY", 'C', "SVGA compatibility now on",
                                      "SVGA compatibility now off")};
    };
    return {.title = "PIC_OPTIONSCARD", .contents = contents};
}

// ---- The DOS game's keys

US_Card GalMenu::_keyboard_card() {
    // Stands outside the contents function, so it runs when the card is opened and not each time
    // its items are listed. Opening the card is enough to choose the keyboard, even if no key is
    // changed.
    IN_Default(IN_ctrl_Keyboard1);
    const auto contents = [this] {
        return US_CardItems{_opens("MOVEMENT", 'M', &GalMenu::_movement_card),
                            _opens("BUTTONS", 'B', &GalMenu::_buttons_card)};
    };
    return {.title = "PIC_KEYBOARDCARD", .contents = contents};
}

// The control is given twice: the function needs it to store the key, the item to show the present
// one.
US_CardItem GalMenu::_binds(const char *caption, char key, Control control) {
    return {.caption = caption,
            .shortcutKey = key,
            .enter = [this, control] { CK_US_SetKeyBinding(control); },
            .control = control};
}

US_Card GalMenu::_movement_card() {
    const auto contents = [this] {
        // Clockwise from the upper left, and without shortcut keys.
        return US_CardItems{_binds("UP & LEFT", 0, CTL_UPLEFT),       _binds("UP", 0, CTL_UP),
                            _binds("UP & RIGHT", 0, CTL_UPRIGHT),     _binds("RIGHT", 0, CTL_RIGHT),
                            _binds("DOWN & RIGHT", 0, CTL_DOWNRIGHT), _binds("DOWN", 0, CTL_DOWN),
                            _binds("DOWN & LEFT", 0, CTL_DOWNLEFT),   _binds("LEFT", 0, CTL_LEFT)};
    };
    return {.title = "PIC_MOVEMENTCARD", .contents = contents, .x = 0};
}

US_Card GalMenu::_buttons_card() {
    const auto contents = [this] {
        US_CardItems items = {_binds("JUMP", 'J', CTL_JUMP), _binds("POGO", 'P', CTL_POGO),
                              _binds("FIRE", 'F', CTL_FIRE)};
        // This is the item for firing, which must stay last in the list; with two-button firing it
        // has no key of its own to set.
        items.back().disabled = ck_twoButtonFiring;
        return items;
    };
    return {.title = "PIC_BUTTONSCARD", .contents = contents, .x = 0};
}

// Waits for the key. Escape, and the keys for jump and pogo, leave everything as it was.
void GalMenu::CK_US_SetKeyBinding(Control control) {
    constexpr uint32_t BLINK = 35;  // tics
    constexpr int CURSOR_TILE = 100;
    // A reference into the open card, so its items mustn't be rebuilt while this waits. An item
    // must be selected, as -1 would be no valid index.
    const US_CardItem &item = us_cardStack.back().items[size_t(us_cardStack.back().selectedItem)];
    const uint32_t start = SD_GetTimeCount();
    int key = 0;
    // The left shift key doesn't end the wait, so it can't be assigned here.
    while (!key || key == KEY_LSHIFT) {
        _draw_key_box(item, us_menu_selectedColour, "");
        // On for 35 tics and off for 35: after 20 tics 20 / 35 is 0 and the cursor shows, after 40
        // it is 1 and only the empty box is drawn, after 70 it shows again.
        if ((SD_GetTimeCount() - start) / BLINK % 2 == 0) VH_DrawTile8(item.x + 106, item.y, CURSOR_TILE);
        VL_Present();
        key = _menu_key();
    }
    // Comes before the search for duplicates, so the keys for jump and pogo end the wait without
    // the message below.
    if (key == KEY_ESC || key == in_kbdControls[CTL_JUMP] || key == in_kbdControls[CTL_POGO]) return;
    for (size_t other = 0; other < in_kbdControls.size(); ++other) {
        // The control's own entry is passed over, so pressing the key it already has is no clash.
        if (other == size_t(control) || in_kbdControls[other] != key) continue;
        USL_CtlDialog("Key already used");
        return;
    }
    in_kbdControls[control] = uint8_t(key);
}

}  // namespace vedezu
