// The shell's pages without a player: the gallery of controls, and pictures of pages steered by named actions.
#include <cstdio>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "harness/tools.h"
#include "platform/ui/ui.h"
#include "shell/gallery_page.h"
#include "shell/launcher.h"

// --still hands false to the page. The gallery then runs until run_window returns, and only a
// window that can't be opened gives 1.
int run_gallery(const ToolOptions &options) {
    Window window;
    if (!open_window(window, options, "1280x720")) return 1;
    Ui ui(window);
    ui.add<GalleryPage>(!options.has("still"));
    run_window(window, ui);
    return 0;
}

// The name must match exactly, capitals included. NO_ACTION stands for an unknown name, and the
// caller has to test for it.
static Event::Action action_named(const std::string &name) {
    static const struct {
        const char *name;
        Event::Action action;
    } names[] = {{"up", Event::UP},           {"down", Event::DOWN},
                 {"left", Event::LEFT},       {"right", Event::RIGHT},
                 {"accept", Event::ACCEPT},   {"cancel", Event::CANCEL},
                 {"next", Event::NEXT},       {"previous", Event::PREVIOUS},
                 {"page_up", Event::PAGE_UP}, {"page_down", Event::PAGE_DOWN}};
    for (const auto &known : names)
        if (name == known.name) return known.action;
    return Event::NO_ACTION;
}

// Turns the window at least once, even for zero or negative seconds, since the time is checked
// after the turn. With 16 ms of sleep in each round, 0.3 seconds are at most 19 turns.
static void run_for(Window &window, Ui &ui, double seconds) {
    const int64_t end = clock_usec() + int64_t(seconds * 1e6);
    do {
        turn_window(window, ui);
        sleep_usec(16000);
    } while (clock_usec() < end);
}

int run_shell_shot(const ToolOptions &options) {
    pretend_android(options.has("phone"));
    Window window;
    if (!open_window(window, options, "1280x720")) return 1;
    Ui ui(window);
    if (options.has("gallery"))
        ui.add<GalleryPage>();
    else
        add_main_screen(ui, options);
    run_for(window, ui, options.number("wait", 6));
    // Names are looked up only when their turn comes: an unknown one ends the run with 1 after the
    // keys before it have been played, and no picture is saved.
    for (const std::string &key : options.list("keys")) {
        const Event::Action action = action_named(key);
        if (action == Event::NO_ACTION) {
            std::fprintf(stderr, "There is no action named \"%s\".\n", key.c_str());
            return 1;
        }
        Event event;
        event.type = Event::ACTION_PRESS;
        event.action = action;
        window.put(event);
        // The press gets a turn of its own before the release is put in; otherwise both would wait
        // for the same turn. The 0.3 seconds after the release give the page time to react before
        // the next key.
        turn_window(window, ui);
        event.type = Event::ACTION_RELEASE;
        window.put(event);
        run_for(window, ui, 0.3);
    }
    // At most two more turns before the picture is made, also when there were no keys.
    run_for(window, ui, 0.03);
    const std::string out = options.text("out", join_path(user_dir(), "shot.png"));
    const Picture picture = shot_of(window, ui);
    if (!save_picture(out, picture)) return 1;
    std::printf("shot: %s %dx%d\n", out.c_str(), picture.w, picture.h);
    return 0;
}
