// The settings of one running game as its models share them. The game's own menus use the models on the game thread
// while the host uses them on the main thread, and they call each other: one lock serves them all.
#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>

#include "base/settings.h"

class ModelSettings {
public:
    explicit ModelSettings(Settings &settings) : settings(settings) {}
    ModelSettings(const ModelSettings &) = delete;
    ModelSettings &operator=(const ModelSettings &) = delete;

    void save();                          // a failure is told once, until a save works again
    void apply(const std::string &name);  // has the main thread call the applier, once this object's owner goes on

    Settings &settings;
    std::recursive_mutex lock;  // held while a model changes something, never while it calls back

    // Set by the host before the game starts; called on the main thread, and not after this object is gone.
    std::function<void(const std::string &name)> applier;   // a setting has changed
    std::function<void(const std::string &text)> messages;  // something to show the player

private:
    void defer(std::function<void(ModelSettings &)> call);

    bool failure_told = false;
    std::shared_ptr<ModelSettings *> self = std::make_shared<ModelSettings *>(this);
};
