#include "base/settings.h"

#include "base/files.h"
#include "base/folders.h"
#include "base/log.h"
#include "base/shell_messages.h"
#include "base/text.h"

// ---- the table of keys ----

static SettingSpec flag(const char *key, bool otherwise) { return {key, SettingSpec::BOOL, 0, 0, {}, otherwise}; }
static SettingSpec number(const char *key, int lowest, int highest, int otherwise) {
    return {key, SettingSpec::INT, lowest, highest, {}, otherwise};
}
static SettingSpec choice(const char *key, std::vector<std::string> choices, const char *otherwise) {
    return {key, SettingSpec::ENUM, 0, 0, std::move(choices), otherwise};
}
static SettingSpec list(const char *key, SettingSpec::Kind kind) { return {key, kind, 0, 0, {}, Json::array()}; }
static SettingSpec record(const char *key, SettingSpec::Kind kind) { return {key, kind, 0, 0, {}, Json::object()}; }

const std::vector<SettingSpec> Settings::SPEC = {
    list("game_folders", SettingSpec::FOLDERS),
    number("music_volume", 0, 100, 80),
    number("effects_volume", 0, 100, 80),
    choice("view", {"classic", "enhanced", "custom"}, "enhanced"),
    choice("pixel_shape", {"4:3", "square"}, "4:3"),
    flag("reduce_flashes", false),
    flag("fullscreen", false),
    flag("native_resolution", true),
    flag("smooth_motion", true),
    flag("wide_view", true),
    flag("one_button_fire", true),
    flag("two_button_fire", false),
    flag("vedezu_sfx", false),
    flag("vedezu_music", false),
    flag("quicksave", true),
    flag("quicksave_confirm", true),
    flag("fix_k2_esc_skips", true),
    flag("fix_k2_tuvazus_fade", true),
    flag("fix_k3_ravora_double", true),
    flag("fix_god_lurch", true),
    flag("fix_zuvu_over_scenery", true),
    flag("fix_dreams_keys_kept", true),
    flag("fix_dreams_death_box", true),
    record("keys", SettingSpec::BINDINGS),
    record("pad", SettingSpec::BINDINGS),
    choice("touch_layout", {"standard", "swapped", "compact"}, "standard"),
    number("touch_opacity", 10, 100, 50),
    number("touch_size", 50, 150, 100),
    flag("touch_with_pad", false),
    flag("closet_on", false),
    record("closet", SettingSpec::COLORS),
    choice("closet_mode", {"simple", "advanced"}, "simple"),
    flag("maker_tour_done", false),
    list("packs", SettingSpec::PACKS),
    {"studio_folder", SettingSpec::TEXT, 0, 0, {}, ""},
};

const SettingSpec *Settings::spec(const std::string &key) {
    for (const SettingSpec &known : SPEC)
        if (key == known.key) return &known;
    return nullptr;
}

static bool all_of(const Json &values, bool (*fits)(const Json &)) {
    return std::all_of(values.begin(), values.end(), fits);
}

static bool is_binding(const Json &codes) {
    return codes.is_array() && codes.size() <= 2 &&
           all_of(codes, [](const Json &code) { return code.is_number_integer(); });
}

static bool is_color(const Json &value) {
    if (!value.is_string()) return false;
    std::string digits = value.get<std::string>();
    if (digits.starts_with("#")) digits.erase(0, 1);
    const size_t count = digits.size();
    return (count == 3 || count == 4 || count == 6 || count == 8) &&
           digits.find_first_not_of("0123456789abcdefABCDEF") == std::string::npos;
}

static bool is_pack(const Json &entry) {
    return entry.is_array() && entry.size() == 2 && entry[0].is_string() && entry[1].is_boolean();
}

static bool in_range(const Json &value, int lowest, int highest) {
    return value.is_number_integer() && value >= lowest && value <= highest;
}

bool Settings::valid(const std::string &key, const Json &value) {
    const SettingSpec *known = spec(key);
    if (!known) {
        log_error("There is no setting named " + key);
        return false;
    }
    switch (known->kind) {
        case SettingSpec::BOOL: return value.is_boolean();
        case SettingSpec::INT: return in_range(value, known->lowest, known->highest);
        case SettingSpec::ENUM:
            return value.is_string() &&
                   std::count(known->choices.begin(), known->choices.end(), value.get<std::string>()) > 0;
        case SettingSpec::BINDINGS: return value.is_object() && all_of(value, is_binding);
        case SettingSpec::COLORS: return value.is_object() && all_of(value, is_color);
        case SettingSpec::PACKS: return value.is_array() && all_of(value, is_pack);
        case SettingSpec::TEXT: return value.is_string();
        case SettingSpec::FOLDERS:
            return value.is_array() && all_of(value, [](const Json &folder) { return folder.is_string(); });
    }
    return false;
}

// ---- the file ----

std::string Settings::default_path() { return join_path(user_dir(), "settings.cfg"); }

Settings::Settings(const std::string &file) : path(file) { load_file(); }

enum class FileState { READ, BAD, OUT_OF_REACH };  // the last: there, but it can't be read at the moment

// No file is an empty table.
static FileState read_settings(const std::string &path, IniFile &table, std::string &reason) {
    table.clear();
    if (missing(path)) return FileState::READ;
    const auto text = read_text(path, 16u << 20, &reason);
    if (!text) return FileState::OUT_OF_REACH;
    auto parsed = parse_ini(*text, &reason);
    if (!parsed) return FileState::BAD;
    table = std::move(*parsed);
    return FileState::READ;
}

// The name that it has now; "" when it could not be moved. One that was put aside before stays.
static std::string put_aside(const std::string &path) {
    std::string bad = path + ".bad";
    for (int number = 2; !missing(bad); ++number) bad = text_format("%s.bad%d", path, number);
    // A link stays in its place: the file behind it is emptied.
    const bool moved = is_link(path) ? copy_file(path, bad) && write_text(path, "") : move_path(path, bad);
    return moved ? bad : "";
}

void Settings::load_file() {
    const std::lock_guard guard(mutex);
    changes.clear();
    error.clear();
    std::string reason;
    FileState state = read_settings(path, values, reason);
    if (state == FileState::BAD) {
        // Another copy of the program may have mended the file meanwhile: only what is bad under the lock is moved.
        const FileLock lock(path);
        state = read_settings(path, values, reason);
        if (state == FileState::BAD) {
            const std::string kept = put_aside(path);
            error = kept.empty() ? ShellMessages::settings_unreadable(file_name(path), reason)
                                 : ShellMessages::settings_reset(file_name(path), reason, file_name(kept));
        }
    }
    out_of_reach = state == FileState::OUT_OF_REACH;
    if (out_of_reach) error = ShellMessages::settings_out_of_reach(file_name(path), reason);
}

void Settings::merge_changes(IniFile &file) const {
    for (const auto &[section, key] : changes) {
        if (section.empty()) {
            file.clear();
        } else if (key.empty()) {
            file.erase(section);
        } else {
            const auto keys = values.find(section);
            const bool kept = keys != values.end() && keys->second.count(key) > 0;
            if (kept)
                file[section][key] = keys->second.at(key);
            else if (file.count(section) > 0)
                file[section].erase(key);
        }
    }
}

bool Settings::save() {
    const std::lock_guard guard(mutex);
    // Changes of lists that began as defaults would replace the player's own.
    if (out_of_reach || !make_folders(parent_folder(path))) return false;
    const FileLock lock(path);
    std::string reason;
    IniFile file;
    const FileState state = read_settings(path, file, reason);
    if (state != FileState::READ) log_line(text_format("%s could not be read: %s", path, reason));
    if (state == FileState::OUT_OF_REACH || (state == FileState::BAD && put_aside(path).empty())) return false;
    // Without a readable file, what this instance knows is the best there is.
    if (state == FileState::BAD || missing(path)) file = values;
    merge_changes(file);
    if (!write_text(path, write_ini(file), &reason)) {
        log_line(text_format("%s could not be written: %s", path, reason));
        return false;
    }
    values = std::move(file);
    changes.clear();
    return true;
}

// ---- the values ----

static std::string section_of(const std::string &game) { return game.empty() ? "global" : "game." + game; }

Json Settings::get_value(const std::string &key, const std::string &game) const {
    const SettingSpec *known = spec(key);
    if (!known) {
        log_error("There is no setting named " + key);
        return nullptr;
    }
    const std::lock_guard guard(mutex);
    for (const std::string &section : {section_of(game), section_of("")}) {
        const auto keys = values.find(section);
        if (keys == values.end()) continue;
        const auto value = keys->second.find(key);
        if (value != keys->second.end() && valid(key, value->second)) return value->second;
    }
    return known->otherwise;
}

bool Settings::get_bool(const std::string &key, const std::string &game) const {
    const Json value = get_value(key, game);
    return value.is_boolean() && value.get<bool>();
}

int Settings::get_int(const std::string &key, const std::string &game) const {
    const Json value = get_value(key, game);
    return value.is_number_integer() ? value.get<int>() : 0;
}

std::string Settings::get_text(const std::string &key, const std::string &game) const {
    const Json value = get_value(key, game);
    return value.is_string() ? value.get<std::string>() : "";
}

void Settings::note_change(const Place &place) {
    std::erase(changes, place);  // only its last change counts, and a slider makes hundreds
    changes.push_back(place);
}

bool Settings::set_value(const std::string &key, const Json &value, const std::string &game) {
    if (!spec(key) || !valid(key, value)) return false;
    if (game.find_first_of("]\r\n") != std::string::npos) return false;  // it would break the file
    const std::lock_guard guard(mutex);
    values[section_of(game)][key] = value;
    note_change({section_of(game), key});
    return true;
}

void Settings::reset(const std::string &key, const std::string &game) {
    const std::lock_guard guard(mutex);
    if (key.empty() && game.empty()) {
        values.clear();
        changes.assign(1, Place());
        return;
    }
    const std::string section = section_of(game);
    if (key.empty())
        values.erase(section);
    else if (values.count(section) > 0)
        values[section].erase(key);
    note_change({section, key});
}
