// What exists only while the host runs a game, in the order in which the parts need each other: the last goes first.
#pragma once

#include "shell/audio_feed.h"
#include "shell/cheats_model.h"
#include "shell/game_host.h"
#include "shell/game_thread.h"
#include "shell/host_input.h"
#include "shell/options_model.h"
#include "shell/touch_overlay.h"

struct GameHost::Run {
    Run(const std::string &settings_path, GameDataPtr loaded, const FoundGame &found, double speed);
    ~Run();

    GameDataPtr data;
    Settings settings;
    ModelSettings store{settings};
    ControlsModel controls{store};
    OptionsModel options;
    CheatsModel cheats;

    DosMachine vm;
    std::unique_ptr<GameEngine> engine;
    EngineSettings engine_settings;  // as it was given them last
    GameThread thread;
    AudioThread audio{thread};
    HostInput input;

    std::unique_ptr<FrameView> picture, text;
    std::unique_ptr<NativeView> native;
    std::unique_ptr<Backdrop> backdrop;
    FrameView *view = nullptr;  // the one that shows the newest frame
    bool wide = false;
    bool reveals = false;        // the cheat that marks secrets is on
    int secrets_told_level = 0;  // where the player knows whether there are any
};
