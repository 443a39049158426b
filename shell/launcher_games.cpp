// Starting the game of a tile, and taking the screen back when it ends.
#include "base/files.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "shell/launcher.h"
#include "shell/look/starfield.h"
#include "shell/play/game_host.h"

GameHost *Launcher::host() const { return playing.get(); }

// A copy that turns out to be damaged makes room for the next one.
bool Launcher::launch(const std::string &id) {
    if (host() || !library.game(id).playable()) return false;
    std::string error;
    // A copy of the list, because prefer() is called while the loop still refers to its entries.
    const std::vector<FoundGame> copies = library.game(id).copies;
    for (const FoundGame &copy : copies) {
        // The first copy that isn't OK ends the attempts; those behind it are not tried.
        if (copy.status != FoundGame::OK) break;
        GameHost &started = add<GameHost>();
        started.settings_path = settings.path;
        started.sound_givers = library.sound_givers();
        if (started.start(copy)) {
            take_host(started, copy);
            // No error so far means that the first copy started. Otherwise an earlier one failed:
            // the working copy is preferred from now on, and the player is told where both are. If
            // two fail and the third starts, the message names the first and the third.
            if (error.empty()) return true;
            library.prefer(id, copy);
            started.show_message(text_format("The copy in %s is damaged. This one is from %s.",
                                             shown_path(copies.front().folder), shown_path(copy.folder)));
            return true;
        }
        // The first error is kept, so if every attempt fails, the tile tells what was wrong with
        // the copy that was tried first.
        if (error.empty()) error = started.error;
        started.close();
    }
    library.say(id, error);
    return false;
}

void Launcher::take_host(GameHost &started, const FoundGame &copy) {
    playing = started;
    started.finished = [this, id = copy.id](const std::string &message, const PlayedLevel &) {
        game_finished(id, message);
    };
    show_tiles(false);
    started.grab_focus();
    ShellMessages::note(text_format("Started %s (%s)", GameLibrary::title_of(copy.id), copy.version));
}

void Launcher::show_tiles(bool yes) {
    tiles_page->set_shown(yes);
    stars->set_shown(yes);
    stars->animate(yes);
}

void Launcher::game_finished(const std::string &id, const std::string &message) {
    if (playing) playing->close();
    playing = {};
    // may_close() sets this flag when the window should close during a game. The quitting happens
    // here, once the game has ended, and the tiles aren't shown again.
    if (leave_after_game) return ui()->window->quit();
    if (!phone) ui()->window->set_full_screen(settings.get_bool("fullscreen"));  // each game has a choice of its own
    show_tiles(true);
    if (!message.empty()) library.say(id, ShellMessages::game_stopped(GameLibrary::title_of(id), message));
    tiles().tile(id).grab_focus();
}
