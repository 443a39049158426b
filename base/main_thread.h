// Deferred calls: any thread hands work to the main thread, which runs it between two frames.
#pragma once

#include <functional>

void call_deferred(std::function<void()> call);  // from any thread; runs in order, never inside this call
void run_deferred_calls();                       // main thread only: runs those queued before it began
