/*
 * Builds a page of headings and plain paragraphs that tells how to add games. open() takes the
 * whole text from lines() as a flat list and then turns it into labels, so the wording is settled
 * before anything is drawn. With a game id the list begins with about_the_game(), which picks its
 * sentences from what the library holds at that moment. The general parts follow and depend on the
 * phone flag and the operating system.
 */
#include "shell/howto_page.h"

#include "base/files.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "games/engines.h"
#include "platform/system.h"
#include "shell/library/game_library.h"
#include "shell/look/tova_theme.h"

// A good copy of that game, if there is one.
static CopyUse use_of_game(const std::string &id) {
    // With just the id filled in, the answer is about the game as such and not about a copy on the
    // disk.
    FoundGame copy;
    copy.id = id;
    return use_of(copy);
}

// Nobody but the copy's owner can write it.
static std::string where_lists_are_told() {
    // Both callers begin a sentence with this and go on with "tells how", so the text ends in the
    // comma that closes the aside.
    return system_name() == "Windows" ? "\"Lists for Zuvu 4 to 6.txt\", beside Tovaglider.exe,"
                                      : "docs/lists.md, in Tovaglider's folder,";
}

static std::string about_the_list(const FoundGame &copy) {
    return text_format(
        "You write this list yourself: a text file in that %s, beside the game's own files. %s tells how, step by "
        "step. When you have changed the list, start Tovaglider again.",
        copy.archive.empty() ? "folder" : "ZIP", where_lists_are_told());
}

// The title comes first, as a heading. If good() holds, the first copy is described. If not, a
// game that can't be played gives its reason and no remedy, and a playable one without copies gets
// the remedy and the next step. When good() is false for a playable game that does have copies,
// these branches add nothing.
std::vector<HowtoPage::Line> HowtoPage::about_the_game() const {
    const LibraryGame &game = library.game(id);
    std::vector<Line> lines = {{true, GameLibrary::title_of(id)}};
    const auto say = [&](const std::string &text) { lines.push_back({false, text}); };
    if (game.state == GameState::UNSUPPORTED) say(game.text);
    if (game.good()) {
        const CopyUse use = use_of(game.copies.front());
        const std::string folder = shown_path(game.copies.front().folder);
        say(use.playable ? "Your copy in " + folder + " is fine." : "Your copy is in " + folder + ".");
        if (!use.playable) say(use.why_not + (use.why_not.ends_with(".") ? "" : "."));
        // This goes by the text of the reason, not by `playable`, so a change to that wording must
        // keep the word that is looked for here.
        if (use.why_not.find("GFXCHUNK") != std::string::npos) say(about_the_list(game.copies.front()));
    } else if (const CopyUse use = use_of_game(id); !use.playable) {
        say(use.why_not);
    } else if (game.copies.empty()) {
        say("Not found yet. " + remedy(id));
        say(ShellMessages::add_step("the folder that holds these files") + ".");
    }
    return lines;
}

static std::vector<std::string> where_it_looks(bool phone) {
    if (phone)
        return {
            "Copy a game's folder to the phone, or the folder or ZIP that Export for Android makes on a computer. "
            "Press Import games and pick it; Android asks once whether Tovaglider may read it.",
            "Tovaglider copies the game's files into its own storage, checks each one and says what came in. The "
            "copies on the phone are only read."};
    std::vector<std::string> places = {
        "· Any folder that you choose with Add a folder, and the ZIP archives in it. It is searched two levels deep "
        "and "
        "remembered.",
        "· Your Steam libraries, on every drive."};
    if (system_name() == "Windows") {
        places.push_back("· The games that GOG has installed.");
        places.push_back("· The folder " + shown_path(GameLibrary::WINDOWS_FOLDER) + ".");
    }
    places.push_back(
        "The names of folders and files don't matter. Tovaglider only reads your games: it never changes or "
        "adds anything in a game's folder.");
    return places;
}

// What can be played comes first, so that nobody goes looking for a game that can't.
std::vector<HowtoPage::Line> HowtoPage::lines() const {
    std::vector<Line> lines;
    const auto list_games = [&](const char *heading, bool playable) {
        lines.push_back({true, heading});
        for (const KnownGame &game : KNOWN_GAMES)
            if (use_of_game(game.id).playable == playable)
                lines.push_back({false, text_format("· %s: %s", game.title, remedy(game.id))});
        // A heading that is still the last line got no games under it, so it is taken out again.
        // If every known game were playable, "Not playable yet" would not appear.
        if (lines.back().heading) lines.pop_back();
    };
    if (!id.empty()) lines = about_the_game();
    list_games("What each game needs", true);
    if (!phone)  // before anybody buys one
        lines.push_back(
            {false, "Zuvu 4, 5 and 6 also need a list of their pictures and sounds, which you write yourself. " +
                        where_lists_are_told() + " tells how."});
    lines.push_back({true, phone ? "Bringing games to the phone" : "Where Tovaglider looks"});
    for (const std::string &text : where_it_looks(phone)) lines.push_back({false, text});
    list_games("Not playable yet", false);
    return lines;
}

void HowtoPage::open() {
    Column &column = add_panel(FULL);
    TextBox &text = add_reading(column);
    bool first = true;
    const std::vector<Line> all = lines();
    // The loop has to go by reference: the last paragraph is recognized by its address in `all`,
    // which a copied Line would not share.
    for (const Line &line : all) {
        if (line.heading && !first) text.add_paragraph(" ");
        first = false;
        Label &paragraph = text.add_paragraph(line.text);
        if (line.heading) paragraph.set_color(TovaTheme::ega(14));
        paragraph.name = &line == &all.back() ? "last" : "";
    }
    add_button_below(column, "Back").grab_focus();
}
