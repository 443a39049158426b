// A new game's state, and the end of every game: the score, and the player's name for it.
#include <utility>

#include "games/doruvidez/doru_demo.h"

namespace doru {

// Sets up the state a new game starts from, and closes a finished one with a picture, a name
// window for a good score, and the score table. CheckHighScore reads the stored scores first,
// because the place found there decides between the name window and a plain wait. gamestate must
// still hold the finished game until _enter_score has copied it into a row.
void DoruDemo::_new_game_state() {
    restoredGame = false;
    gamestate.lives = 4;
    gamestate.ammo = episode == 1 ? 0 : episode == 2 ? 3 : 5;
    gamestate.gotPogo = episode != 1;
    gamestate.gotJoystick = gamestate.gotVacuum = gamestate.gotEverclear = gamestate.gotBattery = false;
    gamestate.citySaved.fill(0);
    gamestate.keys.fill(false);
    gamestate.leveldone.fill(false);
}

int DoruDemo::cities_saved() const {
    int saved = 0;
    for (int16_t city : gamestate.citySaved) saved += city;
    return saved;
}

void DoruDemo::CheckHighScore() {
    _read_scores();
    // A place equal to the number of rows, or beyond it, is off the table and earns no name
    // window.
    const size_t place = highscores.place_of(gamestate.score);
    const bool earned = place < highscores.rows.size();

    _look_at(TILE_ALIGN(originx), TILE_ALIGN(originy));
    RF_Clear();
    RF_Refresh();
    int x = 7, y = 10;
    if (earned) {
        ExpWin(32, 13);
        x = sx;
        y = sy;
    }
    DrawPic(x + 9, y * 8, P.GAMEOVERPIC);
    PlaySound(SND.GAMEOVERSND);
    if (earned) _enter_score(int(place), x, y);

    ClearKeys();
    if (!earned) _wait_for_answer(360);
    FadeOut();
    ClearKeys();
    ReadLevel(TITLEMAP);
    DrawScoreScreen();
    FadeIn();
    canSave = false;
    shell_playing = false;  // Esc asks as on the title: there is no game to pause any more
    // The pending choice is taken out because the loop below stops as soon as shell_menu_go is
    // filled. A choice made at the table wins; otherwise this one is put back.
    const std::string next = std::exchange(shell_menu_go, "");  // who left for a new game sees the table all the same
    for (int countdown = SCREENTIME; countdown > 0; countdown -= tics) {
        RF_Clear();
        RF_Refresh();
        const ControlRecord c = _new_controls();
        if (DoFkeys()) DrawScoreScreen();
        if (c.button1 || c.button2 || NoBiosKey(1) || !shell_menu_go.empty()) break;
    }
    if (shell_menu_go.empty()) shell_menu_go = next;
    FadeOut();
}

void DoruDemo::_enter_score(int place, int x, int y) {
    leftedge = x + 1;
    const auto at = [&](int column, int row) { sx = column, sy = row; };
    at(leftedge, y + 4);
    Print("         SCORE:");
    PrintInt(gamestate.score);
    if (episode == 1) {
        const bool parts[] = {gamestate.gotJoystick, gamestate.gotBattery, gamestate.gotVacuum, gamestate.gotEverclear};
        // The order of parts fixes both tile and column: the battery is part 1, so tile 449 at x +
        // 14. A missing part leaves its gap.
        for (int part = 0; part < 4; ++part)
            if (parts[part]) DrawTile(x + 12 + 2 * part, (y + 6) * 8 - 4, 448 + part);
    }
    const int cities = cities_saved();
    if (episode == 2) {
        at(x + 7, y + 6);
        Print("You saved ");
        // Zero prints no number, only "no cities!"; one gives "1 city!".
        if (cities) PrintInt(cities);
        Print(!cities ? "no cities!" : cities == 1 ? " city!" : " cities!");
    }
    // There are seven words, so place must be 0 to 6. The caller passes only places below
    // highscores.rows.size().
    static constexpr const char *PLACES[] = {"first", "second", "third", "fourth", "fifth", "sixth", "last"};
    at(leftedge, y + 8);
    Print("       CONGRATULATIONS!\n     You got ");
    Print(PLACES[place]);
    Print(" place!\n\n\nEnter your name:");

    ClearKeys();
    HighScores::Row row;
    Input(HIGHSCORE_NAMELENGTH, row.name);  // Esc keeps what was typed, as it always did
    row.score = gamestate.score;
    row.gotJoystick = gamestate.gotJoystick;
    row.gotBattery = gamestate.gotBattery;
    row.gotEverclear = gamestate.gotEverclear;
    row.gotVacuum = gamestate.gotVacuum;
    row.citiesSaved = int16_t(cities);
    row.spare = gamestate.spare;
    if (_add_score(row)) return;
    _open_window(20, 2, "The scores could not\nbe saved!");
    Ack();
}

}  // namespace doru
