// The rows of the shell's pages as every game shows them in its own menus, and what choosing one means.
//
//     ShellRows shell{*this, "vedezu"};
//     for (const OptionRow &row : shell.page({"sound"})) draw(row.label, row.value);
//     const Choice choice = shell.choose(row);  // changes values and tries cheats by itself ...
//     switch (choice.kind) { ... }              // ... and says what is left for the menu to do
//
// A menu that shows one list at a time keeps its place with ShellPages (shell_pages.h); one with cards of its own puts
// the rows there and calls cycle() for them.
#pragma once

#include <functional>
#include <string>
#include <vector>

class GameEngine;

// Whose key or button it is.
struct Binding {
    std::string device = {};  // "keys" or "pad"
    std::string action = {};  // "jump", ...
    int slot = 0;             // 0: its first one, 1: its second
};

struct ShellPage {
    std::string name;      // "options", "display", ... of the host; "pause", "cheats", "codes", "levels", "binding"
    Binding binding = {};  // of "binding"
    int first = 0;         // of "levels", when they take several pages
};

struct Choice {
    enum Kind {
        NOTHING,         // all is done: the rows may have changed
        SAY,             // show `text`
        PAGE,            // open `page`
        BACK,            // to the page before this one
        CLOSE,           // close the menu: the game goes on
        CAPTURE,         // wait for the key or button of `binding`, with ShellCapture
        RESET_CONTROLS,  // ask, then OptionPages::reset_controls

        // The game's own screens and dialogs
        NEW_GAME,
        LOAD_GAME,
        SAVE_GAME,
        HIGH_SCORES,
        HELP,
        STORY,
        ABOUT_US,
        ORDERING_INFO,
        PREVIEWS,
        DEMO,
        PADDLE_WAR,
        QUIT,

        // What ShellRows does by itself: only rows have these
        STEP,   // the setting of the row's key
        CHEAT,  // of the row's key
        WARP,   // to `level`
        CLEAR,  // every key or button of `binding`
    };
    Kind kind = NOTHING;
    std::string text = {};
    ShellPage page = {};
    Binding binding = {};
    int level = 0;

    static Choice say(const std::string &text) { return {.kind = SAY, .text = text}; }
};

struct OptionRow {
    enum Kind { VALUE, PAGE, ACTION };
    std::string key, label;  // the key stays the same whenever the page is read
    Kind kind = ACTION;
    Choice choice = {};      // what choosing it means
    std::string value = {};  // shown with a VALUE row
    bool enabled = true;
    std::string why = {};   // said when a disabled row is chosen
    std::string desc = {};  // one line of help

    static OptionRow setting(const std::string &key, const std::string &label, const std::string &value,
                             const std::string &desc = "");
    static OptionRow opens(const ShellPage &page, const std::string &label);  // the page's name is its key
    static OptionRow action(Choice::Kind kind, const std::string &label);     // without a key
    static OptionRow back() { return action(Choice::BACK, "Back"); }
};
using OptionRows = std::vector<OptionRow>;

class ShellRows {
public:
    // family: "doruvidez", "vedezu" or "dreams". The engine has its `options` before anything is asked for.
    ShellRows(GameEngine &engine, std::string family) : engine(engine), family(std::move(family)) {}

    OptionRows page(const ShellPage &page) const;  // "levels": all of them

    Choice choose(const OptionRow &row);
    bool step(const OptionRow &row, int direction);  // left or right on a value; false: it means nothing there
    Choice cycle(const OptionRow &row);  // choose() for menus without left and right: the highest value is followed by
                                         // the lowest

    // In the game's own words and letters
    std::function<void(const ShellPage &page, OptionRows &rows)> edit;  // what this game changes on a page
    std::string only_in_game = "Only during a game", not_now = "Not now";

private:
    OptionRows cheats() const;
    OptionRows codes() const;
    OptionRows levels() const;

    GameEngine &engine;
    const std::string family;
};

// Waits for the key or button of a binding, which the host catches before it reaches the game:
//
//     ShellCapture capture(*this, binding);
//     while (const int left = capture.seconds_left()) show(left), WaitVBL(1);
//     ClearKeys();
//     say(capture.finish());
class ShellCapture {
public:
    static constexpr int PATIENCE = 5;  // seconds of machine time

    ShellCapture(GameEngine &engine, const Binding &binding);
    ~ShellCapture();
    ShellCapture(const ShellCapture &) = delete;
    ShellCapture &operator=(const ShellCapture &) = delete;

    std::string prompt() const;                                                           // "Press a key for Jump"
    const char *cancel_key() const { return binding.device == "pad" ? "Start" : "Esc"; }  // gives up
    int seconds_left() const;  // rounded up; 0: something came, or nobody waits any longer
    std::string finish();      // binds what came; what to tell the player

private:
    GameEngine &engine;
    const Binding binding;
    const double end;
};

// As long as it lives, pads and touch controls send menu keys (arrows, Enter, Escape), though the game may look at its
// controls as well.
class MenuKeys {
public:
    explicit MenuKeys(GameEngine &engine);
    ~MenuKeys();
    MenuKeys(const MenuKeys &) = delete;
    MenuKeys &operator=(const MenuKeys &) = delete;

private:
    GameEngine &engine;
    const bool before;
};
