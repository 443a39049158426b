// Starting a game, and letting go of it.
#include "shell/play/game_host.h"

#include "base/clock.h"
#include "base/files.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "games/doruvidez/doru_names.h"
#include "games/engines.h"
#include "platform/ui/ui.h"
#include "shell/look/tova_theme.h"
#include "shell/play/game_host_run.h"
#include "suite/game_looks.h"

// Cuts at the first colon, so "Zuvu 4: Some Name" becomes "Zuvu 4". Without a colon, find() gives
// npos and the whole name stays.
static std::string short_title(const FoundGame &found) {
    const std::string name = !found.title.empty() ? found.title : !found.id.empty() ? found.id : "The game";
    return name.substr(0, name.find(':'));
}

// Members are built in the order the struct declares them, not the order written here. What
// follows the move has to use `data`, as `loaded` has given its contents away.
GameHost::Run::Run(const std::string &settings_path, GameDataPtr loaded, const FoundGame &found, double speed)
    : data(std::move(loaded)),
      settings(settings_path),
      options(store, data->id, known_family(data->needs.family).name, &controls),
      engine(make_engine(data, vm)),
      thread(vm, *engine, speed),
      input(*engine, data->needs.family, options, controls),
      picture(make_picture_view()),
      text(make_text_view(TovaTheme::font())),
      native(make_native_view(data)),
      backdrop(make_backdrop(*data)) {
    engine->options = &options;
    engine->cheat_pages = &cheats;
    if (native) native->secrets = std::make_shared<RevealedSecrets>(contents_of(data), !found.has_makers_levels());
}

// The game's thread works on `vm` and `engine` by reference, so it has to end before the members
// are destroyed.
GameHost::Run::~Run() { thread.end(); }

GameHost::GameHost() { focusable = true; }

// The window outlives the host, so a pointer hidden during play has to be shown again.
GameHost::~GameHost() { wake_pointer(); }

bool GameHost::start(const FoundGame &found) {
    game_id = found.id;
    std::string why;
    const bool playable = use_of(found).playable;
    const auto looks = [&](AssetStage &stage) { add_game_looks(stage, Settings(settings_path), found.id); };
    GameDataPtr data = playable ? load_game_data(found, &why, looks) : nullptr;
    // Data that loads but can't be played takes the same way out as data that doesn't load, with
    // its own reason in `why`.
    if (data && !data->why_not_played().empty()) why = data->why_not_played(), data = nullptr;
    if (!data) {
        const std::string title = short_title(found);
        error = playable ? ShellMessages::cant_load(title, why) : ShellMessages::not_ready(title);
        return false;
    }
    // Has to come before the Run, which builds its own settings from the same path.
    keep_full_screen();
    run = std::make_unique<Run>(settings_path, std::move(data), found, speed);
    run->engine->play_level = found.play_level;
    run->options.for_maker = for_maker;
    const KnownFamily &family = known_family(run->data->needs.family);
    UserFiles &files = run->engine->user_files;
    files.only_read = found.play_test();
    files.folder = join_path(saves_dir, run->data->needs.save_folder);
    if (!files.only_read) make_folders(files.folder);
    // Keeps the low eight bits of the clock: a start from 0 to 255.
    if (family.new_random_start) run->engine->random_start = int(clock_usec() & 255);
    run->store.applier = [this](const std::string &name) { apply_setting(name); };
    run->store.messages = [this](const std::string &text) { show_message(text); };
    run->input.send = [this](int scancode, bool down, KeySource from, std::optional<char> letter) {
        run->thread.send_key(scancode, down, from, letter);
    };
    run->input.vbl_count = [this] { return run->thread.vbl_count(); };
    run->input.reset_buttons = [this] { reset_pad_buttons(); };
    overlay = &add<TouchOverlay>(game_id);
    // A press that ends the pause after a lost pad is used up by that. The overlay isn't part of
    // the Run, hence the test of `run`.
    overlay->zones.send = [this](int code, bool down) {
        if (run && !(down && end_pad_pause()) && !paused()) run->input.touch(code, down);
    };

    if (!family.has_music && !sound_givers.empty()) borrow_sounds();

    // One name stands for its whole group: "effects_volume" sets the music's volume too, and
    // "native_resolution" also applies smooth motion and the wide view. The Run and the overlay
    // must exist by now, as apply_setting() does nothing without the first and uses the second.
    for (const char *name :
         {"native_resolution", "controls", "fix_", "touch_layout", "effects_volume", "vedezu_sfx", "fullscreen"})
        apply_setting(name);
    // Comes before the thread starts, so that the engine has the number of wide tiles from the
    // beginning if the host has a size already.
    lay_out();
    run->audio.start();
    run->thread.start();
    animate(true);
    grab_focus();
    return true;
}

void GameHost::tell_way_back() {
    way_back_told = true;
    const char *const press = overlay->shown() ? "Menu" : pads().empty() ? "Esc" : "Esc or Start";
    show_message(text_format("%s: the way back to Zozu Vudov", press));
}

// A game may fill the screen by its own choice, but a "no" from earlier days doesn't take the main screen's full screen
// away: the game goes by the main screen again.
void GameHost::keep_full_screen() {
    // Without the reset, apply_setting("fullscreen") in start() would take the window out of full
    // screen.
    Settings stored(settings_path);  // a game writes its own
    if (on_android() || !ui()->window || !ui()->window->full_screen() || stored.get_bool("fullscreen", game_id)) return;
    stored.reset("fullscreen", game_id);
    stored.save();
}

void GameHost::borrow_sounds() {
    BorrowedSounds &sounds = run->audio.borrowed();
    sounds.from = std::make_unique<VedezuSounds>(sound_givers);
    sounds.game = game_id;
    sounds.names = doru::doru_names(run->data->needs.episode).SOUND_NAMES;
    // Gives 0 on the map, the level's number inside a level and -1 elsewhere. It holds a bare
    // pointer, so it mustn't be called once the engine is gone.
    sounds.level = [engine = run->engine.get()] {
        return engine->shell_on_map ? 0 : engine->shell_in_level ? int(engine->shell_level) : -1;
    };
    run->options.why_no_vedezu = [&sounds](const std::string &option) { return sounds.from->why_not(option); };
}

// Just asks the thread to stop; end_if_done() clears up in a later frame().
void GameHost::stop() {
    if (run) run->thread.stop();
}

void GameHost::end_if_done() {
    if (!run->thread.done()) return;
    run->thread.end();
    // The message and the level's result are copied out while the engine still exists, since
    // run.reset() destroys it.
    const std::string last_words = run->engine->quit_message;
    const PlayedLevel end = run->engine->played_level();
    run.reset();
    pauses = 0;
    wake_pointer();
    overlay->close();
    animate(false);
    redraw();
    // Comes last because the callback is expected to close the host, so no member may be used
    // after it.
    if (finished) finished(last_words, end);
}

GameThread *GameHost::thread() const { return run ? &run->thread : nullptr; }
GameEngine *GameHost::engine() const { return run ? run->engine.get() : nullptr; }
uint64_t GameHost::sound_missing() const { return run ? run->audio.missing() : 0; }
bool GameHost::native_view_shown() const { return run && run->native && run->view == run->native.get(); }
