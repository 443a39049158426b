// Plain stand-ins for the shell's option pages and cheats, so that an engine's menus can be tested without the shell.
#pragma once

#include <set>

#include "games/engine_links.h"
#include "games/game_engine.h"

class PlainOptions : public OptionPages {
public:
    std::set<std::string> on = {"quicksave", "quicksave_confirm"};
    std::vector<std::string> calls;  // "step quicksave 1", "clear keys jump", ...

    OptionRows page(const std::string &name) override {
        if (name == "options")
            return {row("controls", "Controls...", OptionRow::PAGE), row("gameplay", "Gameplay...", OptionRow::PAGE),
                    back()};
        if (name == "controls")
            return {row("keys", "Keyboard...", OptionRow::PAGE), row("pad", "Controller...", OptionRow::PAGE),
                    row("reset_controls", "Reset to defaults"), back()};
        if (name == "gameplay")
            return {value("quicksave", "Quicksave F7/F9"), value("quicksave_confirm", "Quicksave asks"), back()};
        if (name == "keys" || name == "pad") {
            OptionRow jump = row("bind:" + name + ":jump", "Jump", OptionRow::VALUE);
            jump.value = "Ctrl";
            return {jump, back()};
        }
        if (name.starts_with("bindact:")) {
            const std::string what = name.substr(8);
            return {row("capture:" + what + ":0", "Change"), row("clear:" + what, "Clear"), back()};
        }
        if (name == "extras")
            return {row("story", "Story"),        row("about_us", "About Us..."), row("ordering_info", "Ordering Info"),
                    row("previews", "Previews!"), row("demo", "Restart Demo"),    back()};
        return {};
    }
    OptionRows main_rows(bool in_game) override {
        OptionRows rows;
        if (in_game) rows.push_back(row("resume", "Resume"));
        rows.push_back(row("new_game", "New Game"));
        rows.push_back(row("load_game", "Load Game"));
        if (in_game) rows.push_back(row("save_game", "Save Game"));
        rows.push_back(row("options", "Options...", OptionRow::PAGE));
        rows.push_back(row("cheats", "Cheats...", OptionRow::PAGE));
        rows.push_back(row("high_scores", "High Scores"));
        rows.push_back(row("extras", "Extras...", OptionRow::PAGE));
        rows.push_back(row("quit", "Quit"));
        return rows;
    }
    void step(const std::string &key, int direction) override {
        calls.push_back("step " + key + " " + std::to_string(direction));
        if (!on.erase(key)) on.insert(key);
    }
    std::string activate(const std::string &key) override {
        for (const char *page : {"options", "controls", "gameplay", "cheats", "keys", "pad", "extras"})
            if (key == page) return "page:" + key;
        if (key.starts_with("bind:")) return "page:bindact:" + key.substr(5);
        if (key.starts_with("quicksave")) return step(key, 1), "";
        return "action:" + key;
    }
    bool is_on(const std::string &key) override { return on.count(key) > 0; }
    std::string action_label(const std::string &action) override { return action; }
    std::string capture_prompt(const std::string &, const std::string &action) override {
        return "Press a key for " + action;
    }
    std::string capture_done(const std::string &device, const std::string &action, int slot, int code) override {
        calls.push_back("capture " + device + " " + action + " " + std::to_string(slot) + " " + std::to_string(code));
        return code < 0 ? "Not changed" : action + ": changed";
    }
    void clear_binding(const std::string &device, const std::string &action) override {
        calls.push_back("clear " + device + " " + action);
    }
    void reset_controls() override { calls.push_back("reset"); }

private:
    static OptionRow row(const std::string &key, const std::string &label, OptionRow::Kind kind = OptionRow::ACTION) {
        return {key, label, kind, "", true, "", ""};
    }
    static OptionRow back() { return row("exit", "Back"); }
    OptionRow value(const std::string &key, const std::string &label) {
        OptionRow made = row(key, label, OptionRow::VALUE);
        made.value = is_on(key) ? "On" : "Off";
        return made;
    }
};

class PlainCheats : public CheatPages {
public:
    std::vector<CheatRow> rows(GameEngine &engine) override {
        std::vector<CheatRow> made;
        for (const std::string &key : engine.shell_cheat_supported()) {
            const bool once = key == "free_items" || key == "extra_lives" || key == "skip_level";
            const CheatRow::Kind kind = once                    ? CheatRow::ONCE
                                        : key == "level_select" ? CheatRow::PICK
                                                                : CheatRow::TOGGLE;
            made.push_back({key, key, kind, engine.shell_cheat_get(key), engine.shell_in_game()});
        }
        return made;
    }
    bool toggle(GameEngine &engine, const std::string &key) override {
        engine.shell_cheat_set(key, !engine.shell_cheat_get(key));
        return engine.shell_cheat_get(key);
    }
    std::vector<std::pair<std::string, std::string>> codes(const std::string &) override {
        return {{"G+O+D", "Hold G, O and D in play: God mode on or off."}};
    }
};
