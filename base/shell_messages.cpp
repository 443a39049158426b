/*
 * Builds the texts the player reads when something is missing or fails. Each builder words what
 * happened, picks a next step, sometimes by platform or by how a detail begins, and hands both to
 * say(), which joins them, logs the result and returns it. has_next_step() tests the finished text
 * against NEXT_VERBS. The functions keep no state between calls, so they can be called in any
 * order.
 */
#include "base/shell_messages.h"

#include "base/files.h"
#include "base/folders.h"
#include "base/log.h"
#include "base/text.h"

// has_next_step() compares against these words with upper and lower case as written. A next step
// that begins with another verb fails that test until its verb is added here.
const std::vector<std::string> ShellMessages::NEXT_VERBS = {"Add", "Put",  "Check", "Start",  "Press", "Choose", "Play",
                                                            "Set", "Send", "Copy",  "Export", "Pick",  "Import"};

// Only `what` gets its full stop here; `next` is appended as it is, so the caller ends it. "Your
// settings could not be saved to X" and "Check that ..." become "Your settings could not be saved
// to X. Check that ...".
std::string ShellMessages::say(const std::string &what, const std::string &next) {
    std::string text = strip(what);
    // Looks at the last character alone, so a text that ends with a bracket, such as "... could
    // not be read (reason)", gets its full stop after the bracket.
    if (!text.ends_with(".") && !text.ends_with("?") && !text.ends_with("!")) text += ".";
    text += " " + strip(next);
    // The note is made while the text is built: a message that is built twice is logged twice,
    // shown or not.
    note(text);
    return text;
}

void ShellMessages::note(const std::string &text) { log_line(text); }
// The leading :: picks the global function. Without it the name would mean this method, which
// would call itself without end.
std::string ShellMessages::log_path() { return shown_path(::log_path()); }
bool ShellMessages::android() { return on_android(); }

// Gives no full stop, so that callers can go on with the sentence: add_step("its folder") is "Add
// its folder with Add a folder", and missing() puts ", or see How to add games." after it.
std::string ShellMessages::add_step(const std::string &what) {
    return text_format(android() ? "Import %s with Import games" : "Add %s with Add a folder", what);
}

bool ShellMessages::has_next_step(const std::string &text) {
    const std::string whole = strip(text);
    // Moves to the last blank that follows a sentence's end. In "Not found. Add it." that is index
    // 10, which leaves "Add it."; with no such blank it stays 0 and the whole text is tested.
    // Empty text skips the loop and matches no verb.
    size_t last = 0;
    for (size_t i = 1; i < whole.size(); ++i)
        if (whole[i] == ' ' && (whole[i - 1] == '.' || whole[i - 1] == '!' || whole[i - 1] == '?')) last = i;
    const std::string sentence = strip(whole.substr(last));
    // The blank after the verb keeps "Settings are lost" from passing as "Set".
    for (const std::string &verb : NEXT_VERBS)
        if (sentence.starts_with(verb + " ")) return true;
    return false;
}

std::string ShellMessages::missing(const std::string &looks_for) {
    return say("Not found. " + looks_for, add_step("its folder") + ", or see How to add games.");
}

// The next step speaks of "the release named above", so `why` has to name that release.
std::string ShellMessages::not_run(const std::string &found, const std::string &folder, const std::string &why) {
    return say(text_format("Found %s in %s, which Tovaglider does not run. %s", found, shown_path(folder), why),
               android() ? "Copy the release named above to the phone and import it with Import games."
                         : "Put the release named above where Tovaglider looks, or add its folder with Add a folder.");
}

std::string ShellMessages::incomplete(const std::string &folder, const std::string &why) {
    return say(text_format("Found in %s. %s", shown_path(folder), why),
               android() ? "Copy the whole game to the phone and import it with Import games."
                         : "Put the whole game there, or add the folder of another copy with Add a folder.");
}

std::string ShellMessages::cant_load(const std::string &title, const std::string &detail) {
    // The first words of `detail` decide the advice: with this beginning the program's own files
    // are at fault, not the game's folder. Whoever words such a detail must keep the beginning
    // exactly.
    if (detail.starts_with("Tovaglider's own "))
        return say(text_format("%s can't start: %s", title, detail),
                   "Put all files that came with Tovaglider together again; the program alone is not enough.");
    return say(text_format("%s's files could not be read (%s)", title, detail),
               text_format("Check the folder holds the whole release named on the tile, unchanged; the log at %s has "
                           "the details.",
                           log_path()));
}

std::string ShellMessages::not_ready(const std::string &title) {
    return say(text_format("%s cannot be played in Tovaglider yet; its port is still being built", title),
               "Play one of the other games for now.");
}

std::string ShellMessages::game_stopped(const std::string &title, const std::string &detail) {
    const std::string not_ported = "not ported yet: ";
    // The marker is cut off before the rest goes into the brackets: "not ported yet: the map" is
    // shown as "(the map)". Any other detail counts as the game's own error message.
    if (detail.starts_with(not_ported))
        return say(text_format("%s stopped: it reached a part of the game Tovaglider does not have yet (%s)", title,
                               detail.substr(not_ported.size())),
                   text_format("Start it again from its tile; the log at %s records where it stopped.", log_path()));
    return say(text_format("%s stopped with the game's own error message: %s", title, detail),
               text_format("Start it again from its tile; if it happens again, send the log at %s with a report.",
                           log_path()));
}

std::string ShellMessages::already_running() {
    return say("Tovaglider is already running in another window", "Press Enter (or A) to start this one anyway.");
}

// For a bad file that was put aside; `kept` is its new name. settings_unreadable() is for one that
// could not be put aside, and settings_out_of_reach() for one that may be readable again later.
// `file` is shown just as it is given, without shown_path().
std::string ShellMessages::settings_reset(const std::string &file, const std::string &reason, const std::string &kept) {
    return say(text_format("Your settings file %s could not be read (%s), so the settings are back to their defaults; "
                           "the old file is kept as %s",
                           file, reason, kept),
               "Set your options again.");
}

std::string ShellMessages::settings_unreadable(const std::string &file, const std::string &reason) {
    return say(text_format("Your settings file %s could not be read (%s), so the settings are at their defaults; it "
                           "could not be put aside, so nothing is saved over it",
                           file, reason),
               "Check that its folder can be written to.");
}

std::string ShellMessages::settings_out_of_reach(const std::string &file, const std::string &reason) {
    return say(text_format("Your settings file %s can't be read at the moment (%s), so the settings are at their "
                           "defaults; it stays as it is, and nothing is saved over it",
                           file, reason),
               "Check that its drive is connected, then start Tovaglider again.");
}

std::string ShellMessages::no_window(const std::string &reason) {
    const std::string what = "Tovaglider can't open its window. " + reason;
    // Without a display, advice about graphics drivers would not help, so this case leaves early.
    if (reason.starts_with("There is no display")) return say(what, "Start it from a desktop.");
    std::string next;
#ifdef _WIN32  // on a Snapdragon it has no OpenGL of its own
    // The blank at the end is needed, as the next sentence is appended directly.
    next =
        "Add the free \"OpenCL, OpenGL, and Vulkan Compatibility Pack\" from the Microsoft Store if this computer has "
        "a Snapdragon processor. ";
#endif
    // Appended, not assigned, to keep the Windows sentence. The last sentence begins with "Check"
    // either way, which is what has_next_step() looks at.
    next +=
        "Check that this computer's own graphics driver is installed; a remote desktop or a virtual machine may have "
        "none that will do.";
    return say(what, next);
}

std::string ShellMessages::settings_not_saved(const std::string &file) {
    return say(text_format("Your settings could not be saved to %s", file),
               "Check that the drive has free space and is not read-only.");
}

std::string ShellMessages::nothing_to_export() {
    return say("No supported game has been found yet, so there is nothing to export",
               add_step("a game's folder") + " first.");
}

std::string ShellMessages::cannot_create(const std::string &path) {
    return say(text_format("Tovaglider cannot create %s", shown_path(path)), "Choose a folder you can write to.");
}

// The size is rounded to one decimal: 12.34 is shown as "12.3 MB".
std::string ShellMessages::no_space(const std::string &destination, double megabytes) {
    return say(text_format("Not enough free space in %s: the export needs %.1f MB", shown_path(destination), megabytes),
               "Choose another drive, or free some space and try again.");
}
