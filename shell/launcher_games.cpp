// Starting the game of a tile, and taking the screen back when it ends.
#include "base/shell_messages.h"
#include "base/text.h"
#include "shell/game_host.h"
#include "shell/launcher.h"
#include "shell/starfield.h"

GameHost *Launcher::host() const { return playing.get(); }

bool Launcher::launch(const std::string &id) {
    const LibraryGame &game = library.game(id);
    if (host() || !game.good()) return false;
    const FoundGame copy = game.copies.front();
    GameHost &started = add<GameHost>();
    started.settings_path = settings.path;
    if (!started.start(copy)) {
        library.say(id, started.error);
        started.close();
        return false;
    }
    playing = started;
    started.finished = [this, id](const std::string &message) { game_finished(id, message); };
    show_tiles(false);
    started.grab_focus();
    ShellMessages::note(text_format("Started %s (%s)", GameLibrary::title_of(id), copy.version));
    return true;
}

void Launcher::show_tiles(bool yes) {
    tiles_page->set_shown(yes);
    stars->set_shown(yes);
}

void Launcher::game_finished(const std::string &id, const std::string &message) {
    if (playing) playing->close();
    playing = {};
    if (leave_after_game) return ui()->window->quit();
    if (!phone) ui()->window->set_full_screen(settings.get_bool("fullscreen"));  // each game has a choice of its own
    show_tiles(true);
    if (!message.empty()) library.say(id, ShellMessages::game_stopped(GameLibrary::title_of(id), message));
    tiles().tile(id).grab_focus();
}
