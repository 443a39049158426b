// Trying a level out: the real game takes the pages' place and tells how it went.
#include "base/folders.h"
#include "base/text.h"
#include "shell/maker/maker_screen.h"
#include "shell/play/game_host.h"

static constexpr double ENDED_FOR = 8;  // seconds that the outcome stands before the status
static constexpr char CLEARED[] = "Cleared! You finished it from Zuvu's start.";

GameHost *MakerScreen::host() const { return playing.get(); }

void MakerScreen::play_start() { _play(NO_CELL, false); }

// Without the editor there is no cursor, and NO_CELL then means Zuvu's own start.
void MakerScreen::play_here() { _play(editor() ? editor()->view().cursor : NO_CELL, false); }

void MakerScreen::play_saved(const std::string &path) {
    if (!model().load_doc(path)) return say("Can't open it: " + model().error);
    // Remembered so that play_ended() can put the library's focus back on this level.
    played_path = path;
    play_start();
}

// Starts the game in steps that can fail before anything of the pages is changed: until the game
// runs, they stay visible and host() stays null.
void MakerScreen::_play(LevelCell at, bool in_spite_of_problems) {
    if (host()) return;
    let_go();
    const std::vector<std::string> problems = model().problems();
    // The question is only asked of a level that has a start. "Play anyway" calls this again with
    // true, which passes over it.
    if (!in_spite_of_problems && !problems.empty() && model().start_at() != NO_CELL) {
        ask(join(problems, "\n"), {{"Keep building", nullptr}, {"Play anyway", [this, at] { _play(at, true); }}});
        return;
    }
    const auto request = model().play_request(title(), at);
    if (!request) return say("Can't play: " + model().error);
    // Noted before the game starts, as play_ended() brings the window back to this state.
    was_full_screen = ui()->window && ui()->window->full_screen();
    GameHost &started = add<GameHost>();
    started.settings_path = settings.path;
    started.sound_givers = library.sound_givers();
    started.for_maker = true;
    started.speed = play_speed;
    if (!started.start(*request)) {
        say("Can't play: " + started.error);
        return started.close();
    }
    // Set only after a successful start; from here on host() sends input, back and frame to the
    // game.
    playing = started;
    started.finished = [this](const std::string &message, const PlayedLevel &end) { play_ended(message, end); };
    whole->hide();
    started.grab_focus();
    model().trail.clear();
    // True if `at` is not a cell of the level. Only such a run can count as a clear.
    from_start = !model().level->has(at);
    animate(true);  // for the trail
}

void MakerScreen::play_ended(const std::string &message, const PlayedLevel &end) {
    playing->close();
    // Cleared after closing, which still needs it. With host() null again, keys and back() belong
    // to the pages.
    playing = {};
    if (ui()->window && !on_android()) ui()->window->set_full_screen(was_full_screen);
    const bool won = model().note_play(end, from_start);
    // Saves only after a win from the start, for a level that has a file and no unsaved changes.
    // In the other cases the chain ends early and `kept` is true, so no failure is reported.
    const bool kept = !won || !from_start || model().path.empty() || model().dirty || model().save_doc();
    const std::string not_saved = kept ? "" : " Not saved: " + model().error;
    whole->show();
    if (!editor()) {
        // Takes the path for the focus and empties it for the next run.
        show_library(std::exchange(played_path, ""));
        return say((won ? CLEARED : "Back from playing" + (message.empty() ? "." : ": " + message)) + not_saved);
    }
    std::string outcome = won && from_start ? CLEARED
                          : won             ? "Finished from the cursor (a clear counts from Zuvu's start)."
                                : "Back from playing: " + (message.empty() ? "Zuvu's run is the trail." : message);
    // After a run that wasn't won, a hint about the way out is added if the model has one.
    if (const std::string missing = won ? "" : model().way_out(); !missing.empty()) outcome += " " + missing;
    editor()->notice(outcome + not_saved, ENDED_FOR);
    editor()->take_over();
}
