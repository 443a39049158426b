// The best players.
#include "games/dreams/game/drm_us.h"

namespace dreams {

void DrmUS::US_CheckHighScore(int32_t score, int completed) {
    // The new entry goes in without a name; mine points at it inside Scores, or is null if the
    // score didn't make the list.
    const HighScore *const mine = add_high_score(Scores, {"", uint32_t(score), uint16_t(completed)});
    VW_InitDoubleBuffer();
    VWB_Bar(0, 0, 320, 200, FIRSTCOLOR);
    US_DisplayHighScores(mine ? int(mine - Scores.data()) : -1);
    // Has to follow US_DisplayHighScores, which puts the typed name into Scores.
    if (mine && !USL_WriteConfig()) {  // at once: a phone ends programs without asking
        US_DrawWindow(5, 22, 30, 1);
        US_PrintCentered("The disk didn't take your score.");
        VW_UpdateScreen();
    }
    IN_UserInput(5 * TickBase, false);
}

void DrmUS::_draw_rule(int y) {
    constexpr int LEFT_END = 9, LINE = 10, RIGHT_END = 11;  // tiles
    const int right = us_windowX + us_windowW;
    for (int x = us_windowX; x < right; x += 8) VWB_DrawTile8M(x, y, LINE);
    VWB_DrawTile8M(us_windowX - 8, y, LEFT_END);
    VWB_DrawTile8M(right, y, RIGHT_END);
}

void DrmUS::US_DisplayHighScores(int which) {
    US_CenterWindow(30, MaxScores + MaxScores / 2);
    const int middle = us_windowX + us_windowW / 2;
    const auto print_at = [this](int x, std::string_view text) {
        us_printX = int16_t(x);
        US_Print(text);
    };
    US_Print(" Name");
    print_at(middle + 20, "Score");
    print_at(middle + 60, "Done\n\n");
    us_printY = int16_t(us_printY - 3);
    _draw_rule(us_windowY + 8);

    int named_y = 0;
    for (int i = 0; i < MaxScores; ++i) {
        const HighScore &entry = Scores[size_t(i)];
        const Meanwhile colour(fontcolor, uint8_t(i == which ? F_SECONDCOLOR : F_BLACK));
        // The player's row gets its score and level now but no name; its height is kept for the
        // input after the loop, when the table is complete.
        if (i == which)
            named_y = us_printY;
        else
            US_Print(" " + (entry.name.empty() ? "-" : entry.name));
        std::string digits = std::to_string(entry.score);
        // '7' becomes 136. This comes before text_size, so the width that sets the digits flush to
        // the right at middle + 56 is that of the narrow ones.
        for (char &digit : digits) digit = char(digit - '0' + 129);  // the font's narrow ones
        print_at(middle + 56 - text_size(digits).w, digits);
        print_at(middle + 60, (entry.deeds ? std::to_string(entry.deeds) : "-") + "\n");
    }
    if (which >= 0) {
        const Meanwhile colour(fontcolor, uint8_t(F_SECONDCOLOR));
        us_printY = int16_t(named_y);
        // The blank moves us_printX to where the other names begin, as they are printed with a
        // blank before them.
        print_at(us_windowX, " ");
        std::string &name = Scores[size_t(which)].name;
        name.clear();
        US_LineInput(us_printX, us_printY, name, true, MaxHighName, us_windowW / 2 - 8);
    }
    VW_UpdateScreen();
}

}  // namespace dreams
