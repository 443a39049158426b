// The flow of Zuvu 4-6: start-up, the round of title, story, demos and high scores, games from the first level to their end,
// saved games, and pages of text.
#pragma once

#include <functional>

#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// ---- The parts of its state

struct CK_Flow {
    int ck_lastLevelFinished = -1;  // its flag is thrown when the world map comes back
    int shell_next_demo = -1;       // the step of the title round that the control panel asked for

    void state(GalStream &s) { s.numbers(ck_lastLevelFinished, shell_next_demo); }
};

struct CK_LoadingBox {
    int ck_cacheCountdownNum = 0;  // pictures shown; 5: no more
    int ck_cacheBoxChunksPerPic = 0, ck_cacheBoxChunkCounter = 0;
    int ck_fadeDrawCounter = 0;
};

struct CK_Help {  // a text that is laid out page by page
    static constexpr int HELP_LINES = 18;
    Bytes help_text;
    int help_ptr = 0, help_line = 0;
    std::array<int, HELP_LINES> help_line_startx{}, help_line_endx{};  // narrower beside pictures
    bool help_full_page = false;
    int help_cur_page = 0, help_num_pages = 0, help_topic = 0;
    int help_x = 0, help_y = 0, help_pic = 0, help_delay = 0;  // of the last picture command
};

// What a screen's own tables took of the DOS program's memory while it was shown. Pictures that had to go for them are read
// anew afterwards.
class TableMemory {
public:
    explicit TableMemory(DosMemory &mm) : mm(mm) {}
    ~TableMemory() {
        while (tables > 0) mm.free({MemoryKey::SCREEN, --tables});
    }
    TableMemory(const TableMemory &) = delete;
    TableMemory &operator=(const TableMemory &) = delete;
    void take(int64_t bytes) {
        const Meanwhile goes_on_without(mm.fatal, false);
        if (mm.get({MemoryKey::SCREEN, tables}, bytes)) ++tables;
        mm.failed = false;
    }

private:
    DosMemory &mm;
    int tables = 0;
};

class GalGame : public GalPlay, public CK_Flow, public CK_LoadingBox, public CK_Help {
public:
    using GalPlay::GalPlay;

    // gal_game_main.cpp: start, the title round, and the end
    void main() override;
    void shut_down() override;
    void CK_InitGame();
    void CK_DemoLoop();
    std::function<void()> after_startup;  // of a test, in place of the title round
    void _obey_switches();
    void _play_one_level();                     // the host's play_level
    Bytes _take_chunk(int chunk);               // texts, demos, large words: the cache doesn't keep them
    static constexpr int HIGH_SCORES_STEP = 4;  // of the title round, for shell_next_demo

    // gal_game_level.cpp: a new game, and maps that come into play
    void CK_NewGame();
    void CK_ExitMenu();
    void CK_LoadLevel(bool doCache, bool silent);
    void CK_MapLevelMarkAsDone();
    void CK_BeginFadeDrawing();
    void CK_UpdateFadeDrawing() override;
    std::string _entry_text() const;

    // gal_game_loading.cpp: the loading box and its countdown
    void CK_BeginCacheBox(const std::string &title, int numChunks) override;
    void CK_UpdateCacheBox() override;
    void _show_countdown(int picture);

    // gal_game_loop.cpp: what follows a level
    void CK_GameLoop();
    enum class Next { LEVEL, GAME_OVER, ENDING, LEAVE };
    Next _after_level(int ended);
    void _take_difficulty();
    void _mark_done(int how);
    void _submit_score();
    void CK_TryAgainMenu();
    void _frame_choice(int y, int colour);
    void CK_GameOver();
    PlayedLevel played_level() const override;

    // gal_game_saves.cpp: a saved game behind its header
    bool CK_SaveGame(FS_File &file);                 // false: the map doesn't fit
    bool CK_LoadGame(FS_File &file, bool fromMenu);  // false: it is damaged, and nothing has changed
    struct SavedGame;
    std::optional<SavedGame> _read_saved_game(const FS_File &file) const;
    int16_t _reference_after_loading(int reference);

    // gal_game_text.cpp: pages with pictures
    void _open_text(int chunk);
    void CacheLayoutGraphics();
    void PageLayout(bool show_status);  // the page that begins at the pointer
    void BackPage();                    // to the beginning of the page before the pointer
    void RipToEOL();
    int ParseNumber();
    void ParsePicCommand();
    void ParseTimedCommand();
    void TimedPicCommand();
    void HandleCommand();
    void NewLine();
    void HandleChar();
    void HandleWord();
    int _help_char(int ahead) const;
    void _help_step(const char *where);
    bool _help_command(std::string_view letters) const;
    void _draw_help_picture();
    void _picture_beside_lines();
    void _draw_page_frame(bool with_status);

    // gal_game_help.cpp: help, and the ending's pages
    int ShowHelp();  // the topic, -1: none
    void HelpScreens() override;
    void _read_help(int topic);
    void help_endgame();
    void CK_HandleDemoKeys();
    void _open_panel();  // with what was chosen there

    // gal_game_intro.cpp: the two words, the credits, and the title
    void CK_DrawTitleWords();
    struct SlidingWord;
    class Plaques;
    bool AnimateTitleWords(const SlidingWord &zuvu, const SlidingWord &duvurodud);  // false: a key ended it
    bool ZoomOutTitleWords(const SlidingWord &zuvu, const SlidingWord &duvurodud);  // the same
    void CK_FizzleFade();
    void CK_ShowTitleScreen();
    void _move_plaque(const Plaques &plaques, int window_x, PictureArea &old);
    bool _title_ends();
    void _draw_title();

    // gal_game_story.cpp: the text that goes away into the distance
    void CK_DrawStoryScroll();
    int CK_DrawSWText(VL_Surface &surface);
    static std::string CK_TranslateString(std::string_view text);
    struct StoryRow {
        int width = 0;   // of the text on this row of the screen, in pixels
        int behind = 0;  // which row of the text it shows, counted from the lowest one back
        int step = 0;    // from pixel to pixel, in 2048ths of a pixel of the text
    };
    using StoryRows = std::array<StoryRow, VL_EGAVGA_GFX_HEIGHT>;
    static StoryRows story_rows();
    void CK_ScrollSWText(const VL_Surface &text, int height, const StoryRows &rows);
    void _draw_story_rows(const VL_Surface &text, int height, const StoryRows &rows, int distance);

    // gal_game_talk.cpp: somebody's face and words. talk_face shows another face at the right, over the first
    enum class FaceSide { LEFT, RIGHT };
    void talk(Name face, FaceSide side, int down, std::string_view text);  // `down`: pixels from the window's top
    void talk_face(Name face);
    void talk_wait(int retraces, int sound = -1);  // shows it; after that time a key goes on

    // gal_game_demos.cpp
    static constexpr int HIGH_SCORES_DEMO = 4;  // the last
    int _demo_chunk(int demoNumber) const;
    void CK_PlayDemo(int demoNumber);
    void _run_demo(int demoNumber);

    // gal_game_scores.cpp: high scores
    void CK_SetDefaultHighScores();
    void CK_OverlayHighScores();
    void CK_SubmitHighScore(uint32_t score, int arg4);
    void CK_DoHighScores();

    void play_state(GalStream &s) override { GalPlay::play_state(s), CK_Flow::state(s); }

    // Filled in by the episodes: the first by all, the others by the one whose story tells it
    virtual void scanInfoLayer() = 0;  // puts a level's objects into it
    virtual void CK4_ShowCouncilMessage() {}
    virtual void CK5_FuseMessage() {}
    virtual void CK5_ExplodeVedezu() {}
    virtual void CK6_ShowGetSandwich() {}
    virtual void CK6_ShowGetRope() {}
    virtual void CK6_ShowGetPasscard() {}
};

}  // namespace vedezu
