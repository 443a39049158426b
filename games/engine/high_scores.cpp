#include "games/engine/high_scores.h"

#include <algorithm>

#include "base/log.h"

void read_high_scores(ByteReader &in, std::span<HighScore> scores) {
    for (HighScore &score : scores) {
        score.name = in.text(std::min(in.left(), HighScore::NAME_BYTES)).c_str();  // up to its first 0
        score.score = in.u32();
        score.deeds = in.u16();
    }
}

void write_high_scores(ByteWriter &out, std::span<const HighScore> scores) {
    for (const HighScore &score : scores) {
        const size_t end = out.data.size() + HighScore::NAME_BYTES;
        out.text(score.name.substr(0, HighScore::NAME_BYTES));
        out.fill_to(end);
        out.u32(score.score);
        out.u16(score.deeds);
    }
}

HighScore *add_high_score(std::span<HighScore> scores, const HighScore &mine) {
    const auto place = std::ranges::find_if(scores, [&](const HighScore &other) { return mine.beats(other); });
    if (place == scores.end()) return nullptr;
    std::move_backward(place, scores.end() - 1, scores.end());
    *place = mine;
    return &*place;
}

// Puts in only what this run changed.
static Bytes merged(ByteView now, ByteView mine, ByteView before, ScoresPlace place) {
    const auto scores_of = [&](ByteView file) {
        std::vector<HighScore> scores(place.count);
        ByteReader in(file, place.at);
        read_high_scores(in, scores);
        return scores;
    };
    std::vector<HighScore> scores = scores_of(now), older = scores_of(before);
    for (const HighScore &score : scores_of(mine)) {  // the same player may have the same score again
        const auto known = std::ranges::find(older, score);
        if (known == older.end())
            add_high_score(scores, score);
        else
            older.erase(known);
    }
    ByteWriter out;
    out.bytes(now.first(place.at));
    write_high_scores(out, scores);
    for (size_t at = out.data.size(); at < mine.size(); ++at) out.u8(mine[at] == before[at] ? now[at] : mine[at]);
    return out.data;
}

bool write_config(UserFiles &files, const std::string &name, Bytes &mine, ByteView before, ScoresPlace scores) {
    std::string error;
    const bool written = files.change(
        name,
        [&](const UserFiles::File &now) {
            const bool like_mine =
                now.bytes.size() >= mine.size() && before.size() == mine.size() &&
                std::ranges::equal(ByteView(now.bytes).first(scores.at), ByteView(mine).first(scores.at));
            if (like_mine) mine = merged(now.bytes, mine, before, scores);
            return mine;
        },
        &error);
    if (!written) log_line(name + " couldn't be written: " + error);
    return written;
}
