// The table of high scores and its file.
#include "base/log.h"
#include "games/doruvidez/doru_screens.h"

namespace doru {

std::string DoruScreens::_scores_name() const { return "SCORES." + data->ext; }

// The table as it is in the file now: another running copy of the program may have written there.
bool DoruScreens::_read_scores() {
    const UserFiles::File &file = user_files.read(_scores_name());
    scores_unreadable = file.unreadable();
    if (scores_unreadable) log_line(_scores_name() + " can't be read: " + file.why);
    return file.whole() && highscores.from_bytes(file.bytes);
}

void DoruScreens::_load_scores() {
    if (_read_scores() || scores_unreadable) return;
    static constexpr const char *NAMES[] = {"Zivay", "Zeruile", "Zzapp!"};
    for (size_t i = 0; i < highscores.rows.size(); ++i) {
        highscores.rows[i] = {};
        highscores.rows[i].score = 100;
        highscores.rows[i].name = NAMES[i % 3];
    }
    const bool damaged = user_files.held(_scores_name()).whole();
    if (!damaged || user_files.put_aside(_scores_name())) user_files.write(_scores_name(), highscores.to_bytes());
}

// Into the file's own table, so that no other entry is lost. False when it couldn't be saved: then it stands in this
// run's table only.
bool DoruScreens::_add_score(const HighScores::Row &row) {
    HighScores table;
    const bool saved = user_files.change(_scores_name(), [&](const UserFiles::File &now) {
        table = highscores;
        table.from_bytes(now.bytes);
        table.add(row);
        return table.to_bytes();
    });
    if (saved)
        highscores = table;
    else
        highscores.add(row);
    return saved;
}

}  // namespace doru
