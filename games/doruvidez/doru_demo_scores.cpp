// A new game's state, the table of high scores with its file, and the end of every game.
#include <algorithm>

#include "base/files.h"
#include "games/doruvidez/doru_demo.h"

namespace doru {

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

std::string DoruDemo::_scores_path() const {
    return save_dir.empty() ? "" : join_path(save_dir, "SCORES." + data->ext);
}

void DoruDemo::_load_scores() {
    if (const auto entry = save_dir.empty() ? std::nullopt : file_entry(_scores_path()); entry && entry->size) {
        // A file that is too short or can't be read stays as it is until there is a new entry.
        if (const auto file = read_file(_scores_path(), 1 << 16)) highscores.from_bytes(*file);
        return;
    }
    static constexpr const char *NAMES[] = {"Zivay", "Zeruile", "Zzapp!"};
    for (size_t i = 0; i < highscores.rows.size(); ++i) {
        highscores.rows[i] = {};
        highscores.rows[i].score = 100;
        highscores.rows[i].name = NAMES[i % 3];
    }
    _save_scores();
}

bool DoruDemo::_save_scores() { return save_dir.empty() || write_file(_scores_path(), highscores.to_bytes()); }

void DoruDemo::CheckHighScore() {
    size_t place = 0;
    while (place < highscores.rows.size() && gamestate.score <= highscores.rows[place].score) ++place;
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

    for (ControlRecord c = ControlPlayer(1); c.button1 || c.button2; c = ControlPlayer(1)) WaitVBL(1);
    ClearKeys();
    if (!earned) _wait_for_answer(360);
    FadeOut();
    ClearKeys();
    ReadLevel(TITLEMAP);
    DrawScoreScreen();
    FadeIn();
    canSave = false;
    shell_playing = false;  // Esc asks as on the title: there is no game to pause any more
    for (int countdown = SCREENTIME; countdown > 0; countdown -= tics) {
        RF_Clear();
        RF_Refresh();
        const ControlRecord c = ControlPlayer(1);
        if (DoFkeys()) DrawScoreScreen();
        if (c.button1 || c.button2 || NoBiosKey(1) || !shell_menu_go.empty()) break;
    }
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
        for (int part = 0; part < 4; ++part)
            if (parts[part]) DrawTile(x + 12 + 2 * part, (y + 6) * 8 - 4, 448 + part);
    }
    const int cities = cities_saved();
    if (episode == 2) {
        at(x + 7, y + 6);
        Print("You saved ");
        if (cities) PrintInt(cities);
        Print(!cities ? "no cities!" : cities == 1 ? " city!" : " cities!");
    }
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
    auto &rows = highscores.rows;
    std::move_backward(rows.begin() + place, rows.end() - 1, rows.end());
    rows[place] = row;
    if (_save_scores()) return;
    ExpWin(20, 2);
    Print("The scores could not\nbe saved!");
    Ack();
}

}  // namespace doru
