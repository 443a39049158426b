/*
 * Holds the one bridge to Android's document trees behind a mutex. With none set, bridge() hands
 * out a plain AndroidSaf, which lists nothing and copies nothing.
 */
#include "shell/library/android_bridge.h"

#include <mutex>

namespace {

std::mutex bridge_mutex;
std::shared_ptr<AndroidSaf> replaced_bridge;

}  // namespace

std::vector<SourceEntry> AndroidSaf::list_tree(const std::string &, int) { return {}; }
bool AndroidSaf::copy(const std::string &, const std::string &, const std::string &) { return false; }

bool AndroidSaf::available() {
    const std::lock_guard hold(bridge_mutex);
    return replaced_bridge != nullptr;
}

// The shared pointer keeps a bridge alive for its caller even if replace() swaps it meanwhile.
std::shared_ptr<AndroidSaf> AndroidSaf::bridge() {
    const std::lock_guard hold(bridge_mutex);
    return replaced_bridge ? replaced_bridge : std::make_shared<AndroidSaf>();
}

void AndroidSaf::replace(std::shared_ptr<AndroidSaf> bridge) {
    const std::lock_guard hold(bridge_mutex);
    replaced_bridge = std::move(bridge);
}
