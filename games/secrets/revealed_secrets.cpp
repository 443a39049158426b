/*
 * Gives a level's secret cells from the table or, failing that, from a search on another thread.
 * cells() is meant to be called again and again: it collects a finished search, then tries known,
 * then the table, and only then starts a search. find_once() shares its results among all objects
 * under kept_mutex, while an object's own state is under its mutex.
 */
#include "games/secrets/revealed_secrets.h"

#include <algorithm>
#include <chrono>
#include <deque>

#include "base/text.h"

// By release, whose tiles decide what is hidden, and the level's fingerprint; the oldest first.
static std::mutex kept_mutex;
static std::deque<std::pair<std::string, RevealedSecrets::Cells>> kept;

static RevealedSecrets::Cells kept_cells(const std::string &key) {
    const auto found = std::ranges::find(kept, key, &decltype(kept)::value_type::first);
    return found == kept.end() ? nullptr : found->second;
}

RevealedSecrets::Cells RevealedSecrets::find_once(const GameContents &contents, const GameLevel &level, int number) {
    const std::string key =
        text_format("%s %s %s", contents.game.id, contents.release->needs.save_folder, level.fingerprint(number));
    {
        const std::lock_guard hold(kept_mutex);
        if (Cells known = kept_cells(key)) return known;
    }
    // Searching without the lock keeps other levels' callers from waiting. Two threads may then
    // search for the same level, and the later one drops its result.
    const auto found = std::make_shared<const SecretsList::Cells>(find(contents, level, number));
    const std::lock_guard hold(kept_mutex);
    if (Cells known = kept_cells(key)) return known;  // another thread was faster
    kept.emplace_back(key, found);
    if (kept.size() > MOST_KEPT) kept.pop_front();
    return found;
}

RevealedSecrets::Cells RevealedSecrets::cells(int level) {
    const std::lock_guard hold(mutex);
    // A wait of zero only asks whether it is done. get() leaves the future invalid, which makes
    // room for the next search.
    if (search.valid() && search.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
        known[searched] = search.get();
    if (const auto found = known.find(level); found != known.end()) return found->second;
    const SecretsList::Cells *const listed = own_levels ? SecretsList::cells(contents->game.extension, level) : nullptr;
    if (listed) return known[level] = std::make_shared<const SecretsList::Cells>(*listed);
    if (search.valid()) return nullptr;  // for another level
    searched = level;
    search = std::async(std::launch::async, [contents = contents, level] {
        // An unreadable level gives an empty set, not null, so it becomes known and isn't searched
        // for again.
        const std::optional<GameLevel> played = contents->load_level(level);
        return played ? find_once(*contents, *played, level) : std::make_shared<const SecretsList::Cells>();
    });
    return nullptr;
}
