// The Zuvu 1-3 engine's outer loop: title screens, main menu, the world map with its levels, high scores and the end.
#pragma once

#include "games/doruvidez/doru_screens.h"

namespace doru {

class DoruDemo : public DoruScreens {
public:
    explicit DoruDemo(int episode_number);

    // doru_demo.cpp: the title phase
    void DemoLoop() override;
    void _prepare_texts();
    void MenuLoop();  // returns when a game starts
    bool _at_title() const;
    void _publisher_intro();
    void _attract_cycle();
    void _draw_attract(int screen);
    bool showIntro = true;

    // doru_demo_menu.cpp: the main menu, with the shell's rows or the DOS game's own eight
    bool MainMenuLoop();  // true: a game starts
    OptionRows _menu_rows();
    Choice _classic_choice(const OptionRows &rows);
    Choice _modern_choice(const OptionRows &rows);
    void _menu_chosen(const Choice &choice);
    void _open_menu();
    bool _continue_game();  // from the menu
    void _draw_cursor(int row, int &frame);
    void DrawMainMenuScreen();
    void DrawMainMenu();                // a drawing hook
    std::string _menu_page = "main";    // or "extras"
    int menu_column = 0, menu_row = 0;  // of the cursor on the first row, in characters
    int menu_marked = 0;

    // doru_demo_map.cpp: one game, from the world map to its end
    void WorldMap();
    void _start_game();
    void _look_at_map_zuvu();
    void _visit_map();
    bool _walk_map();              // false: the player leaves the game
    bool _play_level(int number);  // false: the game is over
    void _leave_game();
    void _wait_for_answer(int retraces);
    void ScanWorldMap();
    void GetPlayerPosition(int32_t &x, int32_t &y);
    void ShowLives();
    void _mark_done_levels();
    bool _episode_finished() const;
    void shell_play_level(int n) override;
    bool _shell_skip_scores() const;
    struct Entrance {
        int x = 0, y = 0;
        int type = 0;  // 1: two tiles wide
    };
    std::array<Entrance, NUMLEVELS + 1> entrances{};  // by level number
    int map_anim0 = 0;                                // the map's first frame count
    int lastexit = ex_nothing;                        // how the last level ended

    // doru_demo_scores.cpp: high scores and a new game
    void _new_game_state();
    int cities_saved() const;
    void CheckHighScore();
    void _enter_score(int place, int x, int y);

    // doru_demo_finale.cpp: how the finales tell their story
    void TypeText(std::string_view text);
    struct Window {
        int left, top, right, bottom;  // characters, the frame included
    };
    void _tell(std::string_view key, Window window, int wait);  // a text of this program's own; retraces
    void EraseWindow();                                         // frame and all, with character 0
    void _show_end_text(int fanfare = 0);                       // the release's own last words, of Zuvu 2 and 3

    void play_state(DoruStream &s) override;  // doru_state.cpp
};

}  // namespace doru
