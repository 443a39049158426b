// Plain stand-ins for the shell's option pages and cheats, so that an engine's menus can be tested without the shell.
#pragma once

#include <set>

#include "games/engine/engine_links.h"
#include "games/engine/game_engine.h"

// Answers menus with fixed rows and keeps what a test can check afterwards: which settings are on,
// and a log of the calls that act on settings and bindings.
class PlainOptions : public OptionPages {
public:
    // A key in the set is on, one that is missing is off, so both volumes start as "Off".
    std::set<std::string> on = {"quicksave", "quicksave_confirm"};
    std::vector<std::string> calls;  // "step quicksave 1", "clear keys jump", ...

    // The rows are made anew at each call, so a setting changed by step() shows its new value only
    // when the page is asked for again. A name without a branch here, such as "more" or "cheats",
    // gives an empty page without even a way back.
    OptionRows page(const std::string &name) override {
        if (name == "options") return {opens("controls", "Controls..."), opens("gameplay", "Gameplay..."), back()};
        if (name == "sound")
            return {value("effects_volume", "Effects volume"), row(Choice::NOTHING, "A row that acts"),
                    value("music_volume", "Music volume"), back()};
        if (name == "controls")
            return {opens("keys", "Keyboard..."), opens("pad", "Controller..."),
                    row(Choice::RESET_CONTROLS, "Reset to defaults"), back()};
        if (name == "gameplay")
            return {value("quicksave", "Quicksave F7/F9"), value("quicksave_confirm", "Quicksave asks"),
                    opens("more", "A new page..."), back()};
        // The page's name becomes the binding's device: clearing the row opened from "pad" logs
        // "clear pad jump".
        if (name == "keys" || name == "pad") {
            OptionRow jump = OptionRow::opens({.name = "binding", .binding = {name, "jump"}}, "Jump");
            // The row still leads to the binding's page, but as a VALUE it also has a text to show
            // beside its label.
            jump.kind = OptionRow::VALUE;
            jump.value = "Ctrl";
            return {jump, back()};
        }
        if (name == "extras")
            return {row(Choice::STORY, "Story"),
                    row(Choice::ABOUT_US, "About Us..."),
                    row(Choice::ORDERING_INFO, "Ordering Info"),
                    row(Choice::PREVIEWS, "Previews!"),
                    row(Choice::DEMO, "Restart Demo"),
                    back()};
        return {};
    }
    OptionRows binding_rows(const Binding &binding) override {
        OptionRows rows = {row(Choice::CAPTURE, "Change"), row(Choice::CLEAR, "Clear"), back()};
        // The binding goes into each row, the way back included, so whichever is chosen still
        // tells which binding it belongs to.
        for (OptionRow &made : rows) made.choice.binding = binding;
        return rows;
    }
    // Seven rows outside a game, nine in one. "Resume" comes first there and "Save Game" after
    // "Load Game", so "New Game" moves from index 0 to 1 and "Quit" from 6 to 8.
    OptionRows main_rows(bool in_game) override {
        OptionRows rows;
        if (in_game) rows.push_back(row(Choice::CLOSE, "Resume"));
        rows.push_back(row(Choice::NEW_GAME, "New Game"));
        rows.push_back(row(Choice::LOAD_GAME, "Load Game"));
        if (in_game) rows.push_back(row(Choice::SAVE_GAME, "Save Game"));
        rows.push_back(opens("options", "Options..."));
        rows.push_back(opens("cheats", "Cheats..."));
        rows.push_back(row(Choice::HIGH_SCORES, "High Scores"));
        rows.push_back(opens("extras", "Extras..."));
        rows.push_back(row(Choice::QUIT, "Quit"));
        return rows;
    }
    void step(const std::string &key, int direction) override {
        calls.push_back("step " + key + " " + std::to_string(direction));
        // erase() returns 0 when the key was off, and only then is it put in. The direction is
        // logged but doesn't matter: "quicksave" starts on, one step either way turns it off, and
        // a second turns it on again.
        if (!on.erase(key)) on.insert(key);
    }
    // Only logged: unlike step(), it leaves the set as it is.
    void cycle(const std::string &key) override { calls.push_back("cycle " + key); }
    bool is_on(const std::string &key) override { return on.count(key) > 0; }
    std::string action_label(const std::string &action) override { return action; }
    std::string capture_prompt(const Binding &binding) override { return "Press a key for " + binding.action; }
    std::string capture_done(const Binding &binding, int code) override {
        // Logged before the code is looked at, so a capture that ends with a negative code leaves
        // an entry too. Code 0 counts as a change.
        calls.push_back("capture " + binding.device + " " + binding.action + " " + std::to_string(binding.slot) + " " +
                        std::to_string(code));
        return code < 0 ? "Not changed" : binding.action + ": changed";
    }
    void clear_binding(const Binding &binding) override {
        calls.push_back("clear " + binding.device + " " + binding.action);
    }
    void reset_controls() override { calls.push_back("reset"); }

private:
    static OptionRow row(Choice::Kind kind, const std::string &label) { return OptionRow::action(kind, label); }
    static OptionRow opens(const std::string &page, const std::string &label) {
        return OptionRow::opens({page}, label);
    }
    static OptionRow back() { return OptionRow::back(); }
    // Not static like its neighbours, since it reads the current state through is_on().
    OptionRow value(const std::string &key, const std::string &label) {
        return OptionRow::setting(key, label, is_on(key) ? "On" : "Off");
    }
};

// Holds no state of its own: the engine keeps the cheats, and each call asks it afresh.
class PlainCheats : public CheatPages {
public:
    std::vector<CheatRow> rows(GameEngine &engine) override {
        std::vector<CheatRow> made;
        for (const std::string &key : engine.shell_cheat_supported()) {
            const bool once = key == "free_items" || key == "extra_lives" || key == "skip_level";
            // A key that is neither in the list above nor "level_select" becomes a TOGGLE, so a
            // cheat new to an engine gets a row without a change here.
            const CheatRow::Kind kind = once                    ? CheatRow::ONCE
                                        : key == "level_select" ? CheatRow::PICK
                                                                : CheatRow::TOGGLE;
            made.push_back({key, key, kind, engine.shell_cheat_get(key), engine.shell_in_game()});
        }
        return made;
    }
    bool toggle(GameEngine &engine, const std::string &key) override {
        engine.shell_cheat_set(key, !engine.shell_cheat_get(key));
        // Read back from the engine, so the result is what it really holds after the call, even if
        // it didn't take the new value.
        return engine.shell_cheat_get(key);
    }
    std::vector<std::pair<std::string, std::string>> codes(const std::string &) override {
        return {{"G+O+D", "Hold G, O and D in play: God mode on or off."}};
    }
};
