// The best players of Zuvu 4-6 and Dere Zavazo: a table, best first, inside the game's configuration file.
#pragma once

#include <span>
#include <string>
#include <utility>

#include "games/engine/user_files.h"

struct HighScore {
    static constexpr size_t BYTES = 64, NAME_BYTES = 58;  // in the file

    std::string name;
    uint32_t score = 0;
    uint16_t deeds = 0;  // levels done, or people saved. More of them decide between equal scores
    bool operator==(const HighScore &) const = default;
    bool beats(const HighScore &other) const { return std::pair(score, deeds) > std::pair(other.score, other.deeds); }
};

void read_high_scores(ByteReader &in, std::span<HighScore> scores);
void write_high_scores(ByteWriter &out, std::span<const HighScore> scores);
HighScore *add_high_score(std::span<HighScore> scores, const HighScore &mine);  // where it stands; none: too low

// Writes the configuration `mine`, whose table of so many scores begins at that byte. `before` is what this run began with:
// whatever another running copy of the program has changed since then stays in the file, and comes into `mine`.
struct ScoresPlace {
    size_t at = 0, count = 0;
};
bool write_config(UserFiles &files, const std::string &name, Bytes &mine, ByteView before, ScoresPlace scores);
