#include "games/secrets/revealed_secrets.h"

#include <chrono>

RevealedSecrets::Cells RevealedSecrets::cells(int level) {
    const std::lock_guard hold(mutex);
    if (search.valid() && search.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
        known[searched] = search.get();
    if (const auto found = known.find(level); found != known.end()) return found->second;
    const SecretsList::Cells *const listed = own_levels ? SecretsList::cells(contents->game.extension, level) : nullptr;
    if (listed) return known[level] = std::make_shared<const SecretsList::Cells>(*listed);
    if (search.valid()) return nullptr;  // for another level
    searched = level;
    search = std::async(std::launch::async, [contents = contents, level] {
        const std::optional<GameLevel> played = contents->load_level(level);
        return std::make_shared<const SecretsList::Cells>(played ? find(*contents, *played, level)
                                                                 : SecretsList::Cells());
    });
    return nullptr;
}
