// Starting the game of a tile, taking the screen back when it ends, and the title pictures.
#include "base/shell_messages.h"
#include "base/text.h"
#include "shell/game_host.h"
#include "shell/launcher.h"
#include "shell/starfield.h"

GameHost *Launcher::host() const { return playing.get(); }

bool Launcher::launch(const std::string &id) {
    if (host() || tiles.at(id)->state() != GameTile::FOUND) return false;
    const FoundGame &game = found.at(id);
    GameHost &started = add<GameHost>();
    started.settings_path = settings.path;
    if (!started.start(game)) {
        set_tile_status(id, started.error);
        started.close();
        return false;
    }
    playing = started;
    started.finished = [this, id](const std::string &message) { game_finished(id, message); };
    show_main(false);
    started.grab_focus();
    ShellMessages::note(text_format("Started %s (%s)", title_of(id), game.version));
    return true;
}

void Launcher::show_main(bool yes) {
    main_page->set_shown(yes);
    stars->set_shown(yes);
}

void Launcher::game_finished(const std::string &id, const std::string &message) {
    if (playing) playing->close();
    playing = {};
    if (leave_after_game) return ui()->window->quit();
    if (!phone) ui()->window->set_full_screen(settings.get_bool("fullscreen"));  // each game has a choice of its own
    show_main(true);
    if (!message.empty()) set_tile_status(id, ShellMessages::game_stopped(title_of(id), message));
    tiles.at(id)->grab_focus();
}

bool Launcher::may_close() {
    if (!playing || !playing->running()) return true;
    leave_after_game = true;
    playing->stop();
    return false;
}

// One picture after the other, in the tiles' order, for the playable games that show none yet.
void Launcher::queue_art() {
    art_queue.clear();
    for (const LauncherGame &game : GAMES) {
        const auto record = found.find(game.id);
        if (record == found.end() || record->second.status != FoundGame::OK || tiles.at(game.id)->has_art()) continue;
        if (release_needs(game.id, record->second.version).engine_built) art_queue.push_back(record->second);
    }
    next_art();
}

void Launcher::next_art() {
    if (art_queue.empty() || art_worker.busy()) return;
    const FoundGame game = art_queue.front();
    art_queue.erase(art_queue.begin());
    auto made = std::make_shared<std::optional<Picture>>();
    art_worker.start([artist = artist, game, made] { *made = artist->make(game); },
                     [this, id = game.id, made] {
                         if (*made) tiles.at(id)->set_art(std::move(**made));
                         next_art();
                     });
}
