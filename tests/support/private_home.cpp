// Every test program gets folders of its own in place of the player's, and neither a window nor sound.
#include <gtest/gtest.h>

#include "base/files.h"
#include "base/folders.h"

namespace {

struct PrivateHome : testing::Environment {
    const TemporaryFolder folder;

    void SetUp() override {
        if (environment("SDL_VIDEODRIVER").empty()) set_environment("SDL_VIDEODRIVER", "offscreen");
        if (environment("SDL_AUDIODRIVER").empty()) set_environment("SDL_AUDIODRIVER", "dummy");
        set_environment("TG_USER_DIR", "");
        replace_platform_user_dir(folder.path);
    }
};

const auto *const home = testing::AddGlobalTestEnvironment(new PrivateHome);

}  // namespace

// Drivers stay loaded to the end, so that the sanitizers can name them and know what is theirs.
#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)
extern "C" int dlclose(void *) { return 0; }
#endif
