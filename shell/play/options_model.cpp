/*
 * Turns what the player does on an option row into changed settings or key bindings. Stepping and
 * cycling run under the shared lock and gather the keys that changed in one list. Finishing works
 * out the mode from the result, saves once and then reports each key to the host through the
 * store. Bindings go to the controls model instead, and the host hears of them under the single
 * name "controls".
 */
#include "shell/play/options_model.h"

#include <algorithm>

#include "base/text.h"
#include "shell/play/fixes_model.h"

static constexpr int PERCENT_STEP = 10;  // every number among the settings is a percentage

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

// The settings are changed first, then saved once; the host hears of them only after that.
void OptionsModel::put(const std::string &key, const Json &value, Changes &changes) {
    // Only a key for which set_value answers true is listed, so the list decides both whether
    // finish saves and what the host hears.
    if (store.settings.set_value(key, value, game_id)) changes.push_back(key);
}

// The mode comes first because it may add "view" to the list, which must be in the same save. An
// empty list ends here without a save.
void OptionsModel::finish(Changes &changes) {
    find_mode(changes);
    if (changes.empty()) return;
    store.save();
    for (const std::string &key : changes) store.apply(key);
}

// Any name but "enhanced" asks whether the whole preset is off, so this can't test for "custom";
// find_mode gets that by elimination.
bool OptionsModel::matches(const std::string &mode) const {
    return std::all_of(PRESET.begin(), PRESET.end(),
                       [&](const std::string &key) { return get_bool(key) == (mode == "enhanced"); });
}

// With everything on, turning "smooth_motion" off leaves neither preset matching, so "view"
// becomes "custom"; turning it on again brings back "enhanced".
void OptionsModel::find_mode(Changes &changes) {
    const std::string mode = matches("enhanced") ? "enhanced" : matches("classic") ? "classic" : "custom";
    if (get_text("view") != mode) put("view", mode, changes);
}

// The direction plays no part: "classic" and "custom" both go to "enhanced", and only "enhanced"
// goes to "classic".
void OptionsModel::change_mode(Changes &changes) {
    const bool enhanced = get_text("view") != "enhanced";
    put("view", enhanced ? "enhanced" : "classic", changes);
    for (const std::string &key : PRESET) put(key, enhanced, changes);
}

// What a setting is decides how it is stepped.
void OptionsModel::change(const std::string &key, int direction, Changes &changes) {
    // The row is called "mode", but its value is kept under "view", so it must be caught before
    // the lookup of a setting's spec.
    if (key == "mode") return change_mode(changes);
    const bool borrowed = key == "vedezu_sfx" || key == "vedezu_music";
    if (borrowed && !why_no_vedezu(key).empty()) return;
    const SettingSpec *const spec = Settings::spec(key);
    if (!spec) return;
    if (spec->kind == SettingSpec::BOOL) {
        put(key, !get_bool(key), changes);
    } else if (spec->kind == SettingSpec::ENUM) {
        const int count = int(spec->choices.size());
        // Adding the count keeps the index from going negative: with 3 choices, stepping -1 from 0
        // gives (0 - 1 + 3) % 3 = 2. A stored text that is no choice counts as 3, and a step of 1
        // then lands on 1.
        const int at = int(std::ranges::find(spec->choices, get_text(key)) - spec->choices.begin());
        put(key, spec->choices[size_t((at + direction + count) % count)], changes);
    } else if (spec->kind == SettingSpec::INT) {
        // In a range of 0 to 100, a step up from 95 stops at 100. At the end of the range the
        // value stays equal and nothing is put.
        const int value = std::clamp(get_int(key) + direction * PERCENT_STEP, spec->lowest, spec->highest);
        if (value != get_int(key)) put(key, value, changes);
    }
}

void OptionsModel::step(const std::string &key, int direction) {
    const std::lock_guard hold(store.lock);
    Changes changes;
    change(key, direction, changes);
    finish(changes);
}

// Unlike step, which stops at the ends, this takes a number from its highest value back to its
// lowest. Other kinds go through step, which takes the lock a second time; that works because the
// mutex is recursive.
void OptionsModel::cycle(const std::string &key) {
    const std::lock_guard hold(store.lock);
    const SettingSpec *const spec = Settings::spec(key);
    if (!spec || spec->kind != SettingSpec::INT || get_int(key) < spec->highest) return step(key, 1);
    Changes changes;
    put(key, spec->lowest, changes);
    finish(changes);
}

std::string OptionsModel::capture_done(const Binding &binding, int code) {
    if (code < 0 || !controls) return "Not changed";
    const auto &[device, action, slot] = binding;
    const std::lock_guard hold(store.lock);
    const std::string name = device == "pad" ? ControlsModel::button_name(code) : key_name(code);
    // The answer has three forms: "!" when the key can't be taken, the name of the action that
    // lost it, or empty when no action did. The last two give different messages.
    const std::string lost = controls->bind(device, action, code, slot);
    store.apply("controls");
    if (lost == "!") return text_format("%s stays the game's own", name);
    if (!lost.empty()) return text_format("%s was %s's, now %s's", name, action_label(lost), action_label(action));
    return text_format("%s: %s", action_label(action), controls->shown(device, action));
}

void OptionsModel::clear_binding(const Binding &binding) {
    if (controls) controls->clear(binding.device, binding.action);
    store.apply("controls");
}

void OptionsModel::reset_controls() {
    if (controls) controls->reset();
    store.apply("controls");
}

FixSwitches OptionsModel::fixes() const {
    FixSwitches result;
    // The result is keyed by the fix's own key, while the value is read under the setting name
    // that FixesModel makes from it.
    for (const FixesModel::Fix &fix : FixesModel::for_game(game_id))
        result[fix.key] = get_bool(FixesModel::setting(fix.key));
    return result;
}
