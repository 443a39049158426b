// The player's settings: settings.cfg, a table of keys with their ranges, and instances that never undo each other.
#pragma once

#include <mutex>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "base/ini.h"

struct SettingSpec {
    const char *key;
    enum Kind { BOOL, INT, ENUM, BINDINGS, COLORS, PACKS, TEXT, FOLDERS } kind;
    int lowest, highest;               // INT
    std::vector<std::string> choices;  // ENUM
    Json otherwise;                    // the default
};

// Each holder has its own instance; one instance may be used from several threads. It remembers which keys it changed:
// saving reads the file again under a lock and puts only those in. A bad file is never written over: it is put aside as
// settings.cfg.bad (.bad2, ...), or else nothing is saved. One that can't be read at the moment stays as it is: until
// load_file() has read it, save() refuses.
class Settings {
public:
    static const std::vector<SettingSpec> SPEC;
    static const SettingSpec *spec(const std::string &key);
    static bool valid(const std::string &key, const Json &value);
    static std::string default_path();

    explicit Settings(const std::string &path = default_path());
    void load_file();

    Json get_value(const std::string &key, const std::string &game = "") const;
    bool get_bool(const std::string &key, const std::string &game = "") const;
    int get_int(const std::string &key, const std::string &game = "") const;
    std::string get_text(const std::string &key, const std::string &game = "") const;

    bool set_value(const std::string &key, const Json &value, const std::string &game = "");
    void reset(const std::string &key = "", const std::string &game = "");
    bool save();

    std::string path;
    std::string error;  // the message of a file that could not be read, for the player

private:
    using Place = std::pair<std::string, std::string>;  // section, key ("" = the whole section)
    void note_change(const Place &place);
    void merge_changes(IniFile &file) const;

    mutable std::recursive_mutex mutex;
    IniFile values;
    bool out_of_reach = false;
    std::vector<Place> changes;  // in the order they were made; what each place holds now is in values
};
