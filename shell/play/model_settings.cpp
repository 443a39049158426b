/*
 * Hands changed names and failed saves to the callbacks through call_deferred, each looked up only
 * when the call runs.
 */
#include "shell/play/model_settings.h"

#include "base/files.h"
#include "base/main_thread.h"
#include "base/shell_messages.h"

void ModelSettings::defer(std::function<void(ModelSettings &)> call) {
    // The weak pointer lets a call that outlives the object do nothing.
    call_deferred([alive = std::weak_ptr(self), call = std::move(call)] {
        if (const auto here = alive.lock()) call(**here);
    });
}

void ModelSettings::apply(const std::string &name) {
    defer([name](ModelSettings &here) {
        if (here.applier) here.applier(name);
    });
}

void ModelSettings::save() {
    const std::lock_guard hold(lock);
    if (settings.save()) {
        failure_told = false;
        return;
    }
    if (failure_told) return;
    // Failure, failure, success, failure gives two messages, not three.
    failure_told = true;
    defer([text = ShellMessages::settings_not_saved(file_name(settings.path))](ModelSettings &here) {
        if (here.messages) here.messages(text);
    });
}
