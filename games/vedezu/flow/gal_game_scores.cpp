// The high scores, drawn into a level.
#include <algorithm>

#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

// Keeps the table of high scores and shows it over a level of its own. CK_SubmitHighScore enters a
// score with a blank name, loads that level, has CK_OverlayHighScores write the table into the
// tile buffer, and lets the player type into the entry itself before the configuration is saved.
// CK_DoHighScores shows the table through a demo. Both set ck_inHighScores for just as long as the
// table is up.
static constexpr int ROW = 16;  // pixels from name to name

// Each list falls back on its own, entry by entry: with three names given, the fourth entry takes
// the built-in name but may still have a given score.
void GalGame::CK_SetDefaultHighScores() {
    static constexpr const char *NAMES[] = {"Zizevidur", "", "Doru", "Ravora", "Zerivuz", "Vedezu", "Azer", ""};
    const std::span<const std::string> names = vars.text_list("ck_defaultHighScoreNames");
    const std::span<const int32_t> scores = vars.int_list("ck_defaultHighScores");
    const std::span<const int32_t> args = vars.int_list("ck_defaultHighScoreArgs");
    for (size_t i = 0; i < ck_highScores.size(); ++i)
        ck_highScores[i] = {.name = i < names.size() ? names[i].substr(0, HighScore::NAME_BYTES) : NAMES[i],
                            .score = i < scores.size() ? uint32_t(scores[i]) : 10000,
                            .deeds = i < args.size() ? uint16_t(args[i]) : uint16_t(0)};
}

// Into the tile buffer: sprites move before the table.
void GalGame::CK_OverlayHighScores() {
    // Moves digits to the font's second set: '0' becomes 129 and '7' becomes 136.
    constexpr int SCORE_DIGITS = 129 - '0', SEER = 71, SEERS_X = 152, SEERS = 8;
    RF_Reposition(0, 0);
    const Meanwhile drawing(vl_screen, &rf_tileBuffer);
    const Meanwhile plainly(USL_DrawString, &GalLib::VH_DrawPropString);
    const Meanwhile colour(us_printColour, uint8_t(CK_INT("CK_highScoreFontColour", 15)));
    int y = CK_INT("CK_highScoreTopMargin", 0);
    const auto print_at = [&](int x, std::string_view text) {
        us_printX = int16_t(x), us_printY = int16_t(y);
        US_Print(text);
    };
    for (const HighScore &entry : ck_highScores) {
        print_at(CK_INT("CK_highScoreLeftMargin", 0), entry.name);
        // At most 8 are drawn, 8 pixels apart from x 152 to 208, however many were rescued.
        if (ck_currentEpisode_ep == EP_CK4)
            for (int seer = 0; seer < std::min<int>(entry.deeds, SEERS); ++seer)
                VH_DrawTile8(SEERS_X + 8 * seer, y + 1, SEER);
        std::string digits = std::to_string(int32_t(entry.score));
        for (char &digit : digits) digit = char(digit + SCORE_DIGITS);
        // Measured after the digits have moved, as the width must be that of the glyphs drawn; the
        // scores then end at the right margin.
        print_at(CK_INT("CK_highScoreRightMargin", 0) - VH_MeasurePropString(digits, us_printFont).w, digits);
        y += ROW;
    }
    lists.spoil(0);
}

void GalGame::CK_SubmitHighScore(uint32_t score, int arg4) {
    HighScore *const place = add_high_score(ck_highScores, {"", score, uint16_t(arg4)});
    // No place in the table: nothing is shown or saved.
    if (!place) return;

    // Must be set before the level loads, since CK_LoadLevel then leaves the loading box without a
    // title.
    const Meanwhile table_shows(ck_inHighScores, true);
    ck_gameState.currentLevel = int16_t(CK_INT("CK_highScoreLevel", 1));
    CK_LoadLevel(true, false);
    CK_OverlayHighScores();
    // The load left the screen black until the map is drawn twice; without both, the name would be
    // typed unseen.
    RF_Refresh(), RF_Refresh();
    constexpr int WIDEST = 112;  // pixels: then the scores begin
    const Meanwhile colour(us_printColour, uint8_t(CK_INT("CK_highScoreFontColour", 15)));
    const int y = CK_INT("CK_highScoreTopMargin", 0) + ROW * int(place - ck_highScores.data());
    US_LineInput(CK_INT("CK_highScoreLeftMargin", 0), y, place->name, true, HighScore::NAME_BYTES - 1, WIDEST);
    US_SaveConfig();
}

void GalGame::CK_DoHighScores() {
    IN_ClearKeysDown();
    {
        // The block ends the flag before the keys are handled, so a level loaded from there gets
        // its normal title.
        const Meanwhile table_shows(ck_inHighScores, true);
        _run_demo(HIGH_SCORES_DEMO);
    }
    CK_HandleDemoKeys();
}

}  // namespace vedezu
