/*
 * Runs a game in a window that a program controls, for tools that press keys, wait and take
 * pictures. A tool opens the window, may give the host files of its own, and only then starts the
 * game that game_of found. From there on the window advances in turns, which hold repeats for a
 * span of real time. Trouble on the way is noted in broken and failed, and end makes the exit code
 * of them.
 */
#include "harness/game_window.h"

#include <cstdio>

#include "base/clock.h"
#include "base/files.h"
#include "shell/library/game_finder.h"

// --game is a game's id, or the folder of one of its releases: "vadadir193".
FoundGame game_of(const ToolOptions &options, const std::string &otherwise) {
    FoundGame found;
    const std::string game = options.text("game", otherwise);
    found.id = found.title = game;
    for (const KnownRelease &release : KnownReleases::in_use()->releases)
        if (const ReleaseNeeds needs = release_needs(release.id, release.version);
            needs.family == GameFamily::DREAMS && needs.save_folder == game)  // each version has its own
            found.id = release.id, found.version = release.version;
    const std::string data = options.text("game_data", options.text("sample")), own = join_path(data, game);
    // Both layouts work: --game_data may name the folder that holds one folder per game, or the
    // game's folder itself.
    found.folder = is_folder(own) ? own : data;
    // Its files may have other names than ours.
    for (const FoundGame &copy : GameFinder().identify(found.folder))
        if (copy.status == FoundGame::OK && copy.id == found.id &&
            (found.version.empty() || copy.version == found.version)) {
            found = copy;
            break;
        }
    // Set last, because a copy that was identified replaces the whole of found, and a level set
    // earlier would be lost with it.
    found.play_level = options.whole("level", -1);
    return found;
}

std::string without_extension(const std::string &path) {
    // A point before the last slash belongs to a folder: "a/b.png" becomes "a/b", but "out.d/shot"
    // stays as it is.
    const size_t point = path.rfind('.');
    return point == std::string::npos || path.find('/', point) != std::string::npos ? path : path.substr(0, point);
}

bool above_zero(const ToolOptions &options, const std::vector<std::string> &names) {
    for (const std::string &name : names) {
        // An option that wasn't given counts as 1 and passes, so the tools' own defaults are not
        // checked here.
        if (options.number(name, 1) > 0) continue;
        std::fprintf(stderr, "--%s wants a number above 0.\n", name.c_str());
        return false;
    }
    return true;
}

bool GameWindow::open(const ToolOptions &options, const std::string &size) {
    if (!open_window(window, options, size)) return false;
    ui.resize(window.w(), window.h());
    // The callback keeps a pointer to this object, which therefore has to stay where it is while
    // the host may call it. An empty message is an ordinary end.
    host.finished = [this](const std::string &message, const PlayedLevel &) {
        if (!message.empty()) std::fprintf(stderr, "The game ended: %s\n", message.c_str());
        broken = !message.empty();
        window.quit();
    };
    return true;
}

void GameWindow::use_own_files(const std::string &game, const std::vector<std::pair<std::string, bool>> &switches) {
    host.settings_path = join_path(folder.path, "settings.cfg");
    host.saves_dir = join_path(folder.path, "saves");
    Settings settings(host.settings_path);
    for (const auto &[name, on] : switches) settings.set_value(name, on, game);
    settings.save();
}

bool GameWindow::start(const FoundGame &found) {
    if (host.start(found)) return true;
    std::fprintf(stderr, "could not start: %s\n", host.error.c_str());
    return false;
}

void GameWindow::turn() {
    turn_window(window, ui);
    // Lifted again on every turn, so the game goes on while its window is in the background.
    host.set_paused(GameHost::FOCUS, false);
}

void GameWindow::hold(double seconds) {
    const int64_t end = clock_usec() + int64_t(seconds * 1e6);
    FrameLimiter limiter;
    // Runs at least one turn, even for 0 seconds, and stops early when the window closes. Each
    // sleep is cut to the time that remains, so the last one doesn't overrun the end.
    do {
        limiter.turn();
        turn();
        sleep_usec(std::min(limiter.left(), std::max<int64_t>(0, end - clock_usec())));
    } while (clock_usec() < end && !closed());
}

void GameWindow::press(int scancode, double down, double after) {
    host.send_key(scancode, true);
    hold(down);
    host.send_key(scancode, false);
    hold(after);
}

void GameWindow::shoot(const std::string &path) {
    turn();  // on a busy machine the last one may be long ago
    if (broken || closed()) return;
    if (save_picture(path, shot_of(window, ui)))
        std::printf("shot: %s\n", path.c_str());
    else
        failed = true;
}

int GameWindow::end() {
    // The host is still running after this call, so turns must go on until it has finished.
    host.stop();
    while (host.running()) {
        window.leaving = false;  // a closed window gives the host no more frames, and it ends in one
        turn();
        sleep_usec(1000);
    }
    return failed || broken ? 1 : 0;
}
