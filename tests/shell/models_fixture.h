// Models over a settings file of their own.
#pragma once

#include <gtest/gtest.h>

#include "base/files.h"
#include "base/main_thread.h"
#include "shell/play/options_model.h"

struct Models {
    explicit Models(const std::string &game = "zuvu1", const std::string &engine = "doruvidez",
                    const std::string &file = "settings.cfg")
        : settings(join_path(folder.path, file)),
          store(settings),
          controls(store),
          options(store, game, engine, &controls) {
        run_deferred_calls();  // what earlier tests left
        store.applier = [this](const std::string &name) { applied.push_back(name); };
        store.messages = [this](const std::string &text) { messages.push_back(text); };
    }

    // What the host was told since the last call.
    std::vector<std::string> take_applied() {
        run_deferred_calls();
        return std::exchange(applied, {});
    }

    TemporaryFolder folder;
    Settings settings;
    ModelSettings store;
    ControlsModel controls;
    OptionsModel options;
    std::vector<std::string> applied, messages;
};
