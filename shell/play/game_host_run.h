// What exists only while the host runs a game, in the order in which the parts need each other: the last goes first.
#pragma once

#include "shell/play/audio_feed.h"
#include "shell/play/cheats_model.h"
#include "shell/play/game_host.h"
#include "shell/play/game_thread.h"
#include "shell/play/host_input.h"
#include "shell/play/options_model.h"
#include "shell/play/touch_overlay.h"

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
