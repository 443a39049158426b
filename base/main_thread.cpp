#include "base/main_thread.h"

#include <mutex>
#include <vector>

static std::mutex calls_mutex;
static std::vector<std::function<void()>> waiting_calls;

void call_deferred(std::function<void()> call) {
    const std::lock_guard lock(calls_mutex);
    waiting_calls.push_back(std::move(call));
}

void run_deferred_calls() {
    std::vector<std::function<void()>> calls;
    {
        const std::lock_guard lock(calls_mutex);
        calls.swap(waiting_calls);
    }
    for (const auto &call : calls) call();
}
