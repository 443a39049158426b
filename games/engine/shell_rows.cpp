/*
 * Pages are built from the engine's options, cheats and levels as rows that carry their own
 * choice. choose() either carries that out on the engine and returns nothing or a text, or hands
 * it to the menu. Rows hold copies and keys, so after a change the page must be read again to show
 * it. ShellCapture and MenuKeys set flags of the engine for as long as they live.
 */
#include "games/engine/shell_rows.h"

#include <algorithm>
#include <cmath>

#include "games/engine/game_engine.h"
#include "sim/dos_machine.h"

// ---- Rows

OptionRow OptionRow::setting(const std::string &key, const std::string &label, const std::string &value,
                             const std::string &desc) {
    return {.key = key, .label = label, .kind = VALUE, .choice = {Choice::STEP}, .value = value, .desc = desc};
}

OptionRow OptionRow::opens(const ShellPage &page, const std::string &label) {
    return {.key = page.name, .label = label, .kind = PAGE, .choice = {.kind = Choice::PAGE, .page = page}};
}

OptionRow OptionRow::action(Choice::Kind kind, const std::string &label) {
    return {.key = "", .label = label, .choice = {kind}};
}

OptionRows ShellRows::page(const ShellPage &page) const {
    OptionRows rows = page.name == "cheats"    ? cheats()
                      : page.name == "codes"   ? codes()
                      : page.name == "levels"  ? levels()
                      : page.name == "pause"   ? engine.options->main_rows(true)
                      : page.name == "binding" ? engine.options->binding_rows(page.binding)
                                               : engine.options->page(page.name);
    // The hook runs last, so it can change or remove any row, Back included.
    if (edit) edit(page, rows);
    return rows;
}

OptionRows ShellRows::cheats() const {
    OptionRows rows;
    if (engine.cheat_pages) {
        for (const CheatRow &cheat : engine.cheat_pages->rows(engine)) {
            // A PICK has no effect of its own: it leads to the list of levels.
            OptionRow row = cheat.kind == CheatRow::PICK ? OptionRow::opens({"levels"}, cheat.label + "...")
                                                         : OptionRow::action(Choice::CHEAT, cheat.label);
            // The cheat's key replaces the page's name or the empty key, since choose() hands it
            // back to the engine.
            row.key = cheat.key;
            if (cheat.kind == CheatRow::TOGGLE) {
                // This kind is also what makes choose() toggle the cheat instead of firing it.
                row.kind = OptionRow::VALUE;
                row.value = cheat.value ? "On" : "Off";
            }
            row.enabled = cheat.enabled;
            row.why = only_in_game;
            rows.push_back(row);
        }
        if (!engine.cheat_pages->codes(family).empty())
            rows.push_back(OptionRow::opens({"codes"}, "Original codes..."));
    }
    rows.push_back(OptionRow::back());
    return rows;
}

// The games' own key combinations: there is nothing to choose, only to read.
OptionRows ShellRows::codes() const {
    OptionRows rows;
    for (const auto &[code, explanation] : engine.cheat_pages->codes(family)) {
        rows.push_back(OptionRow::action(Choice::NOTHING, code));
        rows.back().desc = explanation;
    }
    rows.push_back(OptionRow::back());
    return rows;
}

OptionRows ShellRows::levels() const {
    OptionRows rows;
    for (const auto &[number, label] : engine.shell_levels()) {
        rows.push_back({.key = "", .label = label, .choice = {.kind = Choice::WARP, .level = number}});
        // Outside a game the levels can still be read, but choosing one only tells why not.
        rows.back().enabled = engine.shell_in_game();
        rows.back().why = only_in_game;
    }
    rows.push_back(OptionRow::back());
    return rows;
}

// ---- Choosing

Choice ShellRows::choose(const OptionRow &row) {
    // A refusal always has a text, and nothing in the engine is touched.
    if (!row.enabled) return Choice::say(row.why.empty() ? not_now : row.why);
    const Choice &choice = row.choice;
    switch (choice.kind) {
        case Choice::STEP: engine.options->step(row.key, 1); return {};
        case Choice::CLEAR:
            engine.options->clear_binding(choice.binding);
            return Choice::say(engine.options->action_label(choice.binding.action) + ": none");
        case Choice::CHEAT:
            if (row.kind != OptionRow::VALUE) return Choice::say(engine.shell_cheat_fire(row.key));
            engine.cheat_pages->toggle(engine, row.key);
            return {};
        case Choice::WARP: {
            // An empty reason means that the warp worked, so the menu closes. Otherwise it stays
            // open and shows the reason.
            const std::string reason = engine.shell_warp_to(choice.level);
            return reason.empty() ? Choice{Choice::CLOSE} : Choice::say(reason);
        }
        // Pages, Back, captures and the game's own screens are left to the menu.
        default: return choice;
    }
}

bool ShellRows::step(const OptionRow &row, int direction) {
    if (!row.enabled || row.kind != OptionRow::VALUE) return false;
    // On and off are the only values, so left and right do the same. The returned choice is empty
    // for a toggle and can be dropped.
    if (row.choice.kind == Choice::CHEAT) return choose(row), true;
    if (row.choice.kind != Choice::STEP) return false;
    engine.options->step(row.key, direction);
    return true;
}

Choice ShellRows::cycle(const OptionRow &row) {
    // Cheats and disabled rows take the usual way, so they toggle or refuse just as in other
    // menus.
    if (!row.enabled || row.choice.kind != Choice::STEP) return choose(row);
    engine.options->cycle(row.key);
    return {};
}

// ---- Catching a key or button

ShellCapture::ShellCapture(GameEngine &engine, const Binding &binding)
    : engine(engine), binding(binding), end(engine.vm->seconds() + PATIENCE) {
    // A result left from before would make seconds_left() return 0 at once.
    engine.controls_captured = GameEngine::NOT_CAPTURED;
    engine.controls_capture = binding.device == "pad" ? Capture::PAD : Capture::KEYS;
}

// Catching ends even if the menu leaves without calling finish().
ShellCapture::~ShellCapture() { engine.controls_capture = Capture::NONE; }

std::string ShellCapture::prompt() const { return engine.options->capture_prompt(binding); }

int ShellCapture::seconds_left() const {
    if (engine.controls_captured != GameEngine::NOT_CAPTURED) return 0;
    // With 0.2 seconds left this is still 1, so a loop that runs until 0 uses the whole time.
    return std::max(0, int(std::ceil(end - engine.vm->seconds())));
}

std::string ShellCapture::finish() {
    engine.controls_capture = Capture::NONE;
    // capture_done() gets no code below -1, whatever marks that nothing came.
    const int code = std::max(engine.controls_captured, -1);
    engine.controls_captured = GameEngine::NOT_CAPTURED;
    return engine.options->capture_done(binding, code);
}

// The earlier value is kept, so when one of these lives inside another, the inner one's end leaves
// the menu keys on.
MenuKeys::MenuKeys(GameEngine &engine) : engine(engine), before(engine.shell_menu_keys.exchange(true)) {}
MenuKeys::~MenuKeys() { engine.shell_menu_keys = before; }
