/*
 * Turns a game's JSON table of rectangles into single cells by level, and answers lookups from a
 * cache. A lookup finds the game by its extension, reads its file the first time and keeps the
 * result for the rest of the run. Malformed parts are skipped one by one, so the sound entries
 * around them still count.
 */
#include "games/secrets/secrets_list.h"

#include <algorithm>
#include <charconv>
#include <mutex>

#include "base/files.h"
#include "base/folders.h"
#include "base/json.h"
#include "games/releases/known_games.h"

// No level is larger than 512 tiles a side; a rectangle beyond that would only fill memory.
static constexpr int LAST_CELL = 511;

// Limits are applied while the value is still a double, since converting a huge one to int is
// undefined. They reach one past the level, so a rectangle from 600 to 700 becomes 512 to 512 and
// marks nothing.
static bool read_rectangle(const Json &value, int (&corners)[4]) {
    if (!value.is_array() || value.size() < 4) return false;
    for (int i = 0; i < 4; ++i) {
        if (!value[i].is_number()) return false;
        corners[i] = int(std::clamp(value[i].get<double>(), -1.0, LAST_CELL + 1.0));
    }
    return true;
}

// Where rectangles overlap, the later one decides the kind.
static void add_entry(const Json &entry, SecretsList::Cells &cells) {
    if (!entry.is_object()) return;
    const auto kind = json_text(entry, "kind") == "trap" ? SecretsList::TRAP : SecretsList::SECRET;
    const auto rectangles = entry.find("cells");
    if (rectangles == entry.end() || !rectangles->is_array()) return;
    for (const Json &rectangle : *rectangles) {
        int corners[4];
        if (!read_rectangle(rectangle, corners)) continue;
        const auto [x0, y0, x1, y1] = corners;
        for (int y = std::max(y0, 0); y <= std::min(y1, LAST_CELL); ++y)
            for (int x = std::max(x0, 0); x <= std::min(x1, LAST_CELL); ++x) cells[{x, y}] = kind;
    }
}

SecretsList::Levels SecretsList::read(const std::string &json) {
    Levels result;
    const auto document = parse_json(json);
    if (!document || !document->is_object()) return result;
    const auto levels = document->find("levels");
    if (levels == document->end() || !levels->is_object()) return result;
    for (const auto &[name, entries] : levels->items()) {
        int level = 0;
        const auto end = name.data() + name.size();
        // The whole name must be a number: "12" is taken, "12a" is skipped.
        const auto [stop, wrong] = std::from_chars(name.data(), end, level);
        if (wrong != std::errc() || stop != end || !entries.is_array()) continue;
        for (const Json &entry : entries) add_entry(entry, result[level]);
    }
    return result;
}

static const SecretsList::Levels &levels_of(const std::string &ext) {
    static std::mutex mutex;
    static std::map<std::string, SecretsList::Levels> games;
    const auto row = std::ranges::find(KNOWN_GAMES, ext, &KnownGame::extension);
    const std::string game = row == KNOWN_GAMES.end() ? "" : row->id;
    // Held while reading too, so two threads can't load the same game twice.
    std::lock_guard hold(mutex);
    const auto known = games.find(game);
    if (known != games.end()) return known->second;
    std::string text;
    if (plain_name(game)) text = read_text(join_path(program_data(), "secrets/" + game + ".json")).value_or("");
    return games[game] = SecretsList::read(text);
}

const SecretsList::Cells *SecretsList::cells(const std::string &ext, int level) {
    const Levels &levels = levels_of(ext);
    const auto found = levels.find(level);
    return found == levels.end() ? nullptr : &found->second;
}
