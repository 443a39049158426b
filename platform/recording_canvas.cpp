/*
 * Counts the noted calls of one kind since the last clear().
 */
#include "platform/recording_canvas.h"

#include <algorithm>

int RecordingCanvas::count(Kind kind) const {
    return int(std::count_if(calls.begin(), calls.end(), [&](const Call &call) { return call.kind == kind; }));
}
