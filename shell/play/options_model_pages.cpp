// The option pages as the player sees them: which rows, in which order, with which words.
#include "base/text.h"
#include "shell/play/fixes_model.h"
#include "shell/play/options_model.h"

static OptionRow opens(const std::string &page, const std::string &label) { return OptionRow::opens({page}, label); }
static OptionRow value(const std::string &key, const std::string &label, const std::string &shown,
                       const std::string &desc = "") {
    return OptionRow::setting(key, label, shown, desc);
}
// A parameter or local named action hides this, which is why binding_rows calls its string
// action_name.
static constexpr auto &action = OptionRow::action;

OptionRow OptionsModel::on_off(const std::string &key, const std::string &label, const std::string &desc) const {
    return value(key, label, get_bool(key) ? "On" : "Off", desc);
}

OptionRow OptionsModel::percent(const std::string &key, const std::string &label, const std::string &desc) const {
    return value(key, label, text_format("%d%%", get_int(key)), desc);
}

// The stored mode is "view"; a value other than the two presets shows as Custom.
std::string OptionsModel::mode_text() const {
    const std::string mode = get_text("view");
    return mode == "enhanced" ? "Enhanced" : mode == "classic" ? "Classic" : "Custom";
}

// The fire label comes from the game's family and is checked before the common list. A name that
// isn't listed is returned as it is, so a message still has something to show.
std::string OptionsModel::action_label(const std::string &action) {
    if (action == "fire") return family.fire;
    for (const ControlsModel::Action &known : ControlsModel::LABELS)
        if (action == known.name) return known.label;
    return action;
}

std::string OptionsModel::capture_prompt(const Binding &binding) {
    return text_format("Press a %s for %s", binding.device == "pad" ? "button" : "key", action_label(binding.action));
}

// Each page named here gets its Back row at the end, so the helpers must not add one. An unknown
// name returns before that and stays empty, without even a Back. The main rows and the rows of a
// binding are built apart from this.
OptionRows OptionsModel::page(const std::string &name) {
    OptionRows rows;
    if (name == "options")
        rows = {value("mode", "Mode", mode_text()), opens("display", "Display..."), opens("sound", "Sound..."),
                opens("controls", "Controls..."), opens("gameplay", "Gameplay...")};
    else if (name == "display")
        rows = display_rows();
    else if (name == "sound")
        rows = sound_rows();
    else if (name == "controls")
        rows = controls_rows();
    else if (name == "touch")
        rows = touch_rows();
    else if (name == "gameplay")
        rows = gameplay_rows();
    else if (name == "fixes")
        rows = fixes_rows();
    else if (name == "extras")
        rows = extras_rows();
    else if (name == "keys" || name == "pad")
        rows = device_rows(name);
    else
        return {};
    rows.push_back(OptionRow::back());
    return rows;
}

// With for_maker the rows for new, loaded and saved games are gone and the last row reads
// differently, though its choice is still QUIT. In a running game that leaves Resume, Options,
// Cheats, High Scores, Extras and the way back. No Back row is added here.
OptionRows OptionsModel::main_rows(bool in_game) {
    OptionRows rows;
    if (in_game) rows.push_back(action(Choice::CLOSE, "Resume"));
    if (!for_maker) {
        rows.push_back(action(Choice::NEW_GAME, "New Game"));
        rows.push_back(action(Choice::LOAD_GAME, "Load Game"));
        if (in_game) rows.push_back(action(Choice::SAVE_GAME, "Save Game"));
    }
    rows.push_back(opens("options", "Options..."));
    rows.push_back(opens("cheats", "Cheats..."));
    rows.push_back(action(Choice::HIGH_SCORES, "High Scores"));
    rows.push_back(opens("extras", "Extras..."));
    rows.push_back(action(Choice::QUIT, for_maker ? "Back to Zozu Vudov" : "Quit"));
    return rows;
}

// Two of these rows don't say On or Off: "wide_view" is a bool shown as Wide or 4:3, and
// "pixel_shape" is a text for which everything but "4:3" shows as Square.
OptionRows OptionsModel::display_rows() const {
    return {value("wide_view", "View", get_bool("wide_view") ? "Wide" : "4:3"),
            on_off("native_resolution", "Native resolution"), on_off("smooth_motion", "Smooth motion"),
            on_off("fullscreen", "Fullscreen"),
            value("pixel_shape", "Pixel shape", get_text("pixel_shape") == "4:3" ? "4:3" : "Square")};
}

OptionRows OptionsModel::sound_rows() const {
    OptionRows rows = {percent("effects_volume", "Effects volume")};
    // Only a family without music of its own is offered the borrowed sounds and songs.
    if (!family.has_music) {
        rows.push_back(
            on_off("vedezu_sfx", "Zuvu 4-6 sounds",
                   "Zuvu 4 and 5's sound effects in place of the PC speaker's (from your own Zuvu 4 or 5)."));
        rows.push_back(on_off("vedezu_music", "Zuvu 4-5 music",
                              "Zuvu 4 and 5's music, a track for each level (from your own Zuvu 4 or 5)."));
        // The two borrowed rows are found by position, right after the effects volume. A row put
        // in before them would move them, and these indexes would have to follow.
        for (OptionRow *row : {&rows[1], &rows[2]}) {
            row->why = why_no_vedezu(row->key);
            row->enabled = row->why.empty();
            // The row shows Off even when the saved setting is on, since the effects or songs
            // can't be had. The saved value is left alone, and change refuses the key for as long
            // as there is a reason.
            if (!row->enabled) row->value = "Off";
        }
    }
    rows.push_back(percent("music_volume", "Music volume"));
    return rows;
}

OptionRows OptionsModel::controls_rows() const {
    OptionRows rows = {opens("keys", "Keyboard..."), opens("pad", "Controller..."), opens("touch", "Touch...")};
    if (family.has_pogo) {
        // The family says which value of its bool means a separate fire button. If fire_is_own is
        // false, a setting that is off shows "Own button" and one that is on shows the family's
        // two-button text. Stepping the row just flips the bool.
        const bool own = get_bool(family.fire_setting) == family.fire_is_own;
        rows.push_back(value(family.fire_setting, "Fire button", own ? "Own button" : family.two_buttons));
    }
    rows.push_back(action(Choice::RESET_CONTROLS, "Reset to defaults"));
    return rows;
}

OptionRows OptionsModel::touch_rows() const {
    const std::string layout = get_text("touch_layout");
    // An unknown text shows as the left-hand layout, in line with TouchZones::layout_of, which
    // falls back to STANDARD.
    const char *shown = layout == "swapped" ? "D-pad right" : layout == "compact" ? "Compact" : "D-pad left";
    return {value("touch_layout", "Layout", shown, "Which side the d-pad is on"),
            percent("touch_opacity", "Opacity", "How clearly the controls show"),
            percent("touch_size", "Size", "How big the controls are"),
            on_off("touch_with_pad", "Show with a pad", "Shown while a controller is used")};
}

OptionRows OptionsModel::gameplay_rows() const {
    OptionRows rows;
    if (family.mode_in_gameplay) rows.push_back(value("mode", "Mode", mode_text()));
    // The quicksave rows are left out with for_maker, where is_on answers false for "quicksave"
    // whatever is saved.
    if (!for_maker) {
        rows.push_back(on_off("quicksave", text_format("Quicksave %s", family.quicksave)));
        rows.push_back(on_off("quicksave_confirm", "Quicksave asks"));
    }
    // The row appears only for a game that has fixes; otherwise it would lead to a page with
    // nothing but Back.
    if (!FixesModel::for_game(game_id).empty()) rows.push_back(opens("fixes", "Fixes..."));
    return rows;
}

// The row's key is the setting name, not the fix's own key, so that stepping the row finds its
// spec and fixes() reads the same value.
OptionRows OptionsModel::fixes_rows() const {
    OptionRows rows;
    for (const FixesModel::Fix &fix : FixesModel::for_game(game_id))
        rows.push_back(on_off(FixesModel::setting(fix.key), fix.label, fix.description));
    return rows;
}

OptionRows OptionsModel::extras_rows() const {
    OptionRows rows;
    if (family.has_story_pages)
        rows = {action(Choice::STORY, "Story"), action(Choice::ABOUT_US, "About Us..."),
                action(Choice::ORDERING_INFO, "Ordering Info"), action(Choice::PREVIEWS, "Previews!")};
    if (family.has_paddle_war) rows.push_back(action(Choice::PADDLE_WAR, "Paddle War"));
    // The demo row only joins others. A family with neither story pages nor Paddle War gets no
    // rows here, and its page holds Back alone.
    if (!rows.empty()) rows.push_back(action(Choice::DEMO, "Restart Demo"));
    return rows;
}

// Without a controls model there are no bindings to list: the keyboard page is then just Back, and
// the pad page still has its fixed line.
OptionRows OptionsModel::device_rows(const std::string &device) const {
    OptionRows rows;
    if (controls)
        for (const ControlsModel::Row &bound : controls->rows(device, engine)) {
            // The row is made as one that opens the "binding" page for this action, then turned
            // into a value row so that the present keys show beside the label. Its key is unique
            // by device and action, such as "bind:pad:fire".
            OptionRow row = OptionRow::opens({.name = "binding", .binding = {device, bound.action}}, bound.label);
            row.key = "bind:" + device + ":" + bound.action;
            row.kind = OptionRow::VALUE;
            row.value = bound.value;
            rows.push_back(row);
        }
    if (device == "pad") {
        // Movement on a pad is told, not offered: the row does nothing, is disabled and has a key
        // of its own.
        rows.push_back(action(Choice::NOTHING, "Move: d-pad, stick"));
        rows.back().key = "pad_fixed";
        rows.back().enabled = false;
    }
    return rows;
}

// What can be done with one action's keys or buttons; each row's help says which it has.
OptionRows OptionsModel::binding_rows(const Binding &binding) {
    const std::string &device = binding.device, &action_name = binding.action;
    const size_t count = controls ? controls->bound(device, action_name).size() : 0;
    // The slot travels in the choice's binding and comes back to capture_done, which hands it to
    // bind: 0 for Change, 1 for Add second.
    const auto row = [&](Choice::Kind kind, const std::string &label, int to_slot = 0) {
        OptionRow made = action(kind, label);
        made.choice.binding = {device, action_name, to_slot};
        return made;
    };
    OptionRows rows = {row(Choice::CAPTURE, "Change")};
    if (count == 1) rows.push_back(row(Choice::CAPTURE, "Add second", 1));
    if (count >= 1) rows.push_back(row(Choice::CLEAR, "Clear"));
    rows.push_back(OptionRow::back());
    const std::string now = controls ? controls->shown(device, action_name) : "none";
    // This runs after Back is added, so that the help stays the same whichever row is selected.
    for (OptionRow &made : rows) made.desc = text_format("%s: %s", action_label(action_name), now);
    return rows;
}
