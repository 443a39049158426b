/*
 * Changes settings for the options pages and keeps the view mode true to the switches behind it.
 * activate turns a row's key into the text of a page or an action, or else steps the setting. step
 * and cycle take the store's lock and collect the changed keys in one list, which finish saves and
 * applies. Bindings take another way: they go through controls, and the store is then told to
 * apply "controls".
 */
#include "shell/options_model.h"

#include <algorithm>

#include "base/text.h"
#include "shell/fixes_model.h"

static constexpr int VOLUME_STEP = 10, TOUCH_STEP = 10;  // percent

// What makes a mode: all of these on is "enhanced", all of them off is "classic", anything else "custom".
static const std::vector<std::string> PRESET = {
    "quicksave",
    "one_button_fire",
    "wide_view",
    "native_resolution",
    "smooth_motion",
    "fix_k2_esc_skips",
    "fix_k2_tuvazus_fade",
    "fix_k3_ravora_double",
    "fix_god_lurch",
    "fix_zuvu_over_scenery",
    "fix_dreams_keys_kept",
    "fix_dreams_death_box",
};

// Settings that change flips whichever direction it is given. The fix_ switches are known by their
// prefix instead and need no entry.
static const std::vector<std::string> SWITCHES = {
    "fullscreen",      "native_resolution", "smooth_motion",     "wide_view",      "one_button_fire",
    "two_button_fire", "quicksave",         "quicksave_confirm", "touch_with_pad",
};

static const std::vector<std::string> PAGES = {"options", "display", "sound", "controls", "gameplay", "cheats",
                                               "fixes",   "keys",    "pad",   "touch",    "extras"};

static const std::vector<std::string> ACTIONS = {
    "quit_game", "exit",  "reset_controls", "resume",        "new_game", "load_game", "save_game", "high_scores",
    "quit",      "story", "about_us",       "ordering_info", "previews", "demo",      "paddle_war"};

static bool among(const std::vector<std::string> &names, const std::string &name) {
    return std::find(names.begin(), names.end(), name) != names.end();
}

// 0 also says that the key has no steps, which change and cycle both test.
static int step_of(const std::string &key) {
    if (key == "effects_volume" || key == "music_volume") return VOLUME_STEP;
    if (key == "touch_opacity" || key == "touch_size") return TOUCH_STEP;
    return 0;
}

// The settings are changed first, then saved once; the host hears of them only after that.
void OptionsModel::put(const std::string &key, const Json &value, Changes &changes) {
    if (store.settings.set_value(key, value, game_id)) changes.push_back(key);
}

// find_mode comes before the test for an empty list because it may add "view" itself.
void OptionsModel::finish(Changes &changes) {
    find_mode(changes);
    if (changes.empty()) return;
    store.save();
    for (const std::string &key : changes) store.apply(key);
}

bool OptionsModel::matches(const std::string &mode) const {
    return std::all_of(PRESET.begin(), PRESET.end(),
                       [&](const std::string &key) { return get_bool(key) == (mode == "enhanced"); });
}

// Turning off wide_view alone while enhanced leaves 11 of the 12 presets on, so neither test holds
// and the mode becomes custom.
void OptionsModel::find_mode(Changes &changes) {
    const std::string mode = matches("enhanced") ? "enhanced" : matches("classic") ? "classic" : "custom";
    if (get_text("view") != mode) put("view", mode, changes);
}

// Custom goes to enhanced, as classic does; only enhanced goes to classic.
void OptionsModel::change_mode(Changes &changes) {
    const bool enhanced = get_text("view") != "enhanced";
    put("view", enhanced ? "enhanced" : "classic", changes);
    for (const std::string &key : PRESET) put(key, enhanced, changes);
}

void OptionsModel::change(const std::string &key, int direction, Changes &changes) {
    if (key == "mode") {
        change_mode(changes);
    } else if (among(SWITCHES, key) || key.starts_with("fix_")) {
        if (Settings::spec(key)) put(key, !get_bool(key), changes);
    } else if (key == "vedezu_sfx" || key == "vedezu_music") {
        if (vedezu_sounds == FOUND) put(key, !get_bool(key), changes);
    } else if (key == "pixel_shape") {
        put(key, get_text(key) == "4:3" ? "square" : "4:3", changes);
    } else if (key == "touch_layout") {
        const std::vector<std::string> &layouts = Settings::spec(key)->choices;
        const int count = int(layouts.size());
        const int at = int(std::find(layouts.begin(), layouts.end(), get_text(key)) - layouts.begin());
        // Adding count keeps the remainder from going negative: with 3 layouts, a step of -1 from
        // 0 gives (0 - 1 + 3) % 3 = 2.
        put(key, layouts[size_t((at + direction + count) % count)], changes);
    } else if (const int step = step_of(key)) {
        const SettingSpec &range = *Settings::spec(key);
        // With a highest of 100, 95 steps up to 100; a further step changes nothing and puts
        // nothing.
        const int value = std::clamp(get_int(key) + direction * step, range.lowest, range.highest);
        if (value != get_int(key)) put(key, value, changes);
    }
}

void OptionsModel::step(const std::string &key, int direction) {
    const std::lock_guard hold(store.lock);
    Changes changes;
    change(key, direction, changes);
    finish(changes);
}

// A stepped setting at its highest starts again at the lowest. step takes the lock a second time
// on this thread, so it must be a lock that allows this.
void OptionsModel::cycle(const std::string &key) {
    const std::lock_guard hold(store.lock);
    if (!step_of(key) || get_int(key) < Settings::spec(key)->highest) return step(key, 1);
    Changes changes;
    put(key, Settings::spec(key)->lowest, changes);
    finish(changes);
}

std::string OptionsModel::activate(const std::string &key) {
    if (among(PAGES, key)) return "page:" + key;
    if (key.starts_with("bind:")) return "page:bindact:" + key.substr(5);
    if (key.starts_with("capture:") || key.starts_with("clear:") || among(ACTIONS, key)) return "action:" + key;
    if (key != "pad_fixed") step(key, 1);
    return "";
}

// A negative code leaves the bindings alone. bind answers "!" for a refused input, or else names
// the action that lost it, and the message follows from that.
std::string OptionsModel::capture_done(const std::string &device, const std::string &action, int slot, int code) {
    if (code < 0 || !controls) return "Not changed";
    const std::lock_guard hold(store.lock);
    const std::string name = device == "pad" ? ControlsModel::button_name(code) : ControlsModel::key_name(code);
    const std::string lost = controls->bind(device, action, code, slot);
    store.apply("controls");
    if (lost == "!") return text_format("%s stays the game's own", name);
    if (!lost.empty()) return text_format("%s was %s's, now %s's", name, action_label(lost), action_label(action));
    return text_format("%s: %s", action_label(action), controls->shown(device, action));
}

void OptionsModel::clear_binding(const std::string &device, const std::string &action) {
    if (controls) controls->clear(device, action);
    store.apply("controls");
}

void OptionsModel::reset_controls() {
    if (controls) controls->reset();
    store.apply("controls");
}

// The result is keyed by the fix's own key, while the value is read under the setting name that
// FixesModel::setting makes from it.
FixSwitches OptionsModel::fixes() const {
    FixSwitches result;
    for (const FixesModel::Fix &fix : FixesModel::for_game(game_id))
        result[fix.key] = get_bool(FixesModel::setting(fix.key));
    return result;
}
