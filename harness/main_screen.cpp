// The program without a tool: the main screen in its window. --known_releases=FILE adds to the releases it knows, and
// --sample=FOLDER plays the made-up ones there, with a user folder of their own.
#include <cstdio>
#include <cstdlib>

#include "base/files.h"
#include "base/folders.h"
#include "base/log.h"
#include "base/worker.h"
#include "games/releases/known_releases.h"
#include "harness/tools.h"
#include "platform/system.h"
#include "shell/brand_header.h"
#include "shell/launcher.h"

bool prepare_folders(const ToolOptions &options) {
    std::string table = options.text("known_releases"), error;
    if (options.has("sample")) {
        const std::string folder = absolute_path(options.text("sample")), user = join_path(folder, "user");
        table = join_path(folder, "releases.json");
        set_environment("TG_USER_DIR", user);
        replace_platform_user_dir(user);
    }
    if (table.empty() || KnownReleases::use_file(table, &error)) return true;
    std::fprintf(stderr, "%s: %s\n", table.c_str(), error.c_str());
    return false;
}

Launcher &add_main_screen(Ui &ui, const ToolOptions &options, const std::string &settings_error) {
    auto &launcher = ui.add<Launcher>();
    launcher.settings_error = settings_error;
    if (options.has("sample")) {
        const std::string folder = absolute_path(options.text("sample"));
        launcher.library.folders = {join_path(folder, "vadadir193"),
                                    folder};  // of two releases the first found is played
    }
    ui.closing = [&launcher] { return launcher.may_close(); };
    ui.layout();
    launcher.start();
    return launcher;
}

static int show_main_screen(const ToolOptions &options) {
    Window window;
    const Settings settings;
    window.fits_screen = !options.has("size");
    if (!open_window(window, options, "1280x720", settings.get_bool("fullscreen"))) return 1;
    window.set_icon(BrandHeader::icon());
    Ui ui(window);
    add_main_screen(ui, options, settings.error);
    run_window(window, ui);
    return 0;
}

int run_main_screen(const ToolOptions &options) {
    start_log();
    heed_hang_up();
    const int status = show_main_screen(options);
    if (Worker::any_at_work()) std::_Exit(status);  // it hangs at a drive
    return status;
}
