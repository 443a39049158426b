// A game in a window, steered by a tool.
//
//     GameWindow game;
//     if (!game.open(options, "1280x800")) return 1;
//     game.use_own_files();
//     if (!game.start(found)) return 1;
//     game.press(Scancodes::KEY_ENTER);
//     game.shoot("/tmp/title.png");
//     return game.end();
#pragma once

#include <string>
#include <vector>

#include "base/files.h"
#include "harness/tools.h"
#include "platform/ui/ui.h"
#include "shell/play/game_host.h"
#include "shell/play/game_thread.h"

// The game that --game, --game_data (else --sample) and --level name: its files lie in GAME_DATA/GAME or in GAME_DATA
// itself.
FoundGame game_of(const ToolOptions &options, const std::string &otherwise);

std::string without_extension(const std::string &path);
bool above_zero(const ToolOptions &options, const std::vector<std::string> &names);  // false: told on the error output

class GameWindow {
public:
    // Both tell on the error output what went wrong.
    bool open(const ToolOptions &options, const std::string &size);
    bool start(const FoundGame &found);  // after the host's members have been set

    // Settings and saved games of the tool's own, gone with the window.
    void use_own_files(const std::string &game = "", const std::vector<std::pair<std::string, bool>> &switches = {});

    bool closed() const { return window.leaving && host.running(); }  // by the player: what is left to do is left out

    void turn();                // one refresh
    void hold(double seconds);  // real time goes by; losing the focus doesn't pause the game
    void press(int scancode, double down = 0.15, double after = 1.2);
    void shoot(const std::string &path);  // the whole window, unless it was closed or the game ended with an error
    int end();  // asks the game to stop and waits for it; 1 after an error or a picture that can't be written, else 0

    Window window;
    Ui ui{window};
    GameHost &host = ui.add<GameHost>();

private:
    TemporaryFolder folder;
    bool failed = false;  // to write a picture
    bool broken = false;  // the game, by an error
};
