// The game's start, the round of title, story, demos and high scores, and the end.
#include <algorithm>
#include <utility>

#include "base/log.h"
#include "base/text.h"
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

// Brings the game up, obeys the switches and then goes round title, demos, story and high scores
// until something quits. CK_InitGame needs the memory manager and the costs set before it, and
// everything later needs what it starts. Menus reached from the round choose a game by setting
// levelState, which CK_DemoLoop checks after each step before handing over to CK_GameLoop. A set
// play_level goes to its one level instead of the round.
void GalGame::main() {
    if (const std::string why = data->why_not_played(); !why.empty()) Quit(why);
    const int episode = ck_currentEpisode_ep + 3;
    // The expected number is also the default, so a missing entry passes and only a different one
    // quits.
    if (CK_INT("ck_episodeNumber", episode) != episode)
        Quit(text_format("No base episode specified in EPISODE.%s\n", data->ext));
    costs = timing_defaults();
    ck_storeDemo = US_ParmPresent("DEMO");
    MM_Startup();
    set_up_actions();
    if (const auto undrawn = data->sprites_without_number(); !undrawn.empty())
        log_line("Vedezu: the list of numbers lacks these sprites, which stay undrawn: " + join(undrawn, ", "));
    CK_InitGame();
    // The hook replaces all that follows: neither the switches nor the round of demos are reached.
    if (after_startup) return after_startup();
    _obey_switches();
    ck_debugActive = us_noWait || play_level >= 0;
    if (play_level >= 0) _play_one_level();
    CK_DemoLoop();
}

void GalGame::CK_InitGame() {
    CK_SetDefaultHighScores();
    CA_Startup();
    CA_InitLumps(std::min(CK_INT("NUMLUMPS", 0), int(vars.int_list("lumpStarts").size())));
    US_GetSavefiles();

    // What every text window needs stays in memory for good.
    const int resident[] = {CK_CHUNKNUM("FON_MAINFONT"), ca_gfxInfoE.offTiles8, ca_gfxInfoE.offTiles8m,
                            CK_CHUNKNUM("MPIC_STATUSLEFT"), CK_CHUNKNUM("MPIC_STATUSRIGHT")};
    // The order matters: old marks go, so that only these chunks are fetched, and they are locked
    // once they have been cached.
    CA_ClearMarks();
    for (const int chunk : resident) CA_MarkGrChunk(chunk);
    CA_CacheMarks("");
    for (const int chunk : resident) CA_LockGrChunk(chunk);
    mm.add_region(mm_layout().intro_screen);  // the DOS program's first screen has been seen

    VL_Startup();
    IN_Startup();
    SD_Startup();
    US_Startup();
    RF_Startup();
    constexpr int CYAN = 3;
    VL_ColorBorder(CYAN);
    VL_ClearScreen(0);
    VL_Present();
}

// The DOS program's switches. The host gives none; tests and tools may. Those that start something come last, wherever
// they stand: a demo is played with its checksums.
void GalGame::_obey_switches() {
    // Hands over each argument with the one after it, or an empty value after the last. Names are
    // put in capitals, so case does not matter; values arrive as typed.
    const auto each_switch = [this](const auto &obey) {
        for (size_t i = 0; i < us_argv.size(); ++i)
            obey(upper_case(us_argv[i]), i + 1 < us_argv.size() ? us_argv[i + 1] : "");
    };
    each_switch([this](const std::string &name, const std::string &value) {
        if (name == "/EPISODE") {
            static constexpr std::string_view KNOWN[] = {"4", "5", "6", "6V14", "6V15"};
            const std::string wanted = upper_case(value);
            // This only checks the name against the known ones; it does not switch to another
            // episode.
            if (wanted != "EPISODE." + data->ext && !std::ranges::count(KNOWN, wanted))
                Quit(text_format("Unsupported episode \"%s\"!", value));
        } else if (name == "/CHECKSUM") {
            CK_VERIFY_Startup(value);
        }
    });
    each_switch([this](const std::string &name, const std::string &value) {
        if (name == "/ASLEV") {
            Quit(text_format("Couldn't load map file %s\n", value));  // there are no loose files
        } else if (name == "/DEMOFILE") {
            Quit(text_format("CK_PlayDemoFile: couldn't load %s", value));
        } else if (name == "/PLAYDEMO") {
            // Text that is no number becomes 0, so the switch without a value asks for demo 0.
            const int demo = std::atoi(value.c_str());
            if (!_demo_chunk(demo)) Quit(text_format("There is no demo %d", demo));
            CK_PlayDemo(demo);
            Quit("");
        }
    });
}

void GalGame::_play_one_level() {
    static constexpr std::string_view DIFFICULTIES[] = {"easy", "normal", "hard"};
    CK_NewGame();
    CA_LoadAllSounds();
    // Set after CK_NewGame, which blanks the whole state but for levelState.
    ck_gameState.currentLevel = int16_t(play_level);
    ck_startingDifficulty = D_Normal;
    for (const std::string &argument : us_argv) {
        const int difficulty = US_CheckParm(argument, DIFFICULTIES);
        if (difficulty < 0) continue;
        // The index in the list counts up from D_Easy: "hard" is 2, which gives D_Easy + 2. The
        // first argument that matches wins, and D_Normal stays if none does.
        ck_startingDifficulty = D_Easy + difficulty;
        break;
    }
    CK_GameLoop();
    Quit("");
}

void GalGame::CK_DemoLoop() {
    const auto game_chosen = [this] {
        return ck_gameState.levelState == LS_ResetGame || ck_gameState.levelState == LS_LoadedGame;
    };
    if (const int first = CK_CHUNKNUM("DEMOSTART"); first && !_demo_chunk(HIGH_SCORES_DEMO))
        log_line(text_format("Vedezu: DEMOSTART %d in the list of numbers is too high: demos are missing", first));
    // Keeps game_chosen false until a menu sets another state.
    ck_gameState.levelState = LS_Playing;
    for (int step = 0;; step = (step + 1) % 7) {
        // An ordered step is taken once and the round goes on from there: 3 plays demo 1 now, and
        // the next pass is step 4.
        if (shell_next_demo >= 0) step = std::exchange(shell_next_demo, -1);
        switch (step) {
            case 0: CK_DrawTitleWords(); break;
            case 1: CK_PlayDemo(0); break;
            case 2: CK_DrawStoryScroll(); break;
            case 3: CK_PlayDemo(1); break;
            case HIGH_SCORES_STEP: CK_DoHighScores(); break;
            case 5: CK_PlayDemo(2); break;
            default: CK_PlayDemo(3); break;
        }
        // A loop, since the player may choose another game while the high scores show; that one
        // starts at once, without the title screen.
        while (game_chosen()) {
            CK_GameLoop();
            CK_DoHighScores();
            if (!game_chosen()) CK_ShowTitleScreen();
        }
    }
}

// Fetches a chunk for use outside the cache: its mark at the present cache level goes and it
// becomes purgeable, so its memory can be used again.
Bytes GalGame::_take_chunk(int chunk) {
    if (!chunk) return {};  // the list of numbers leaves it out
    Bytes bytes = CA_GetGrChunk(chunk)->data;
    ca_graphChunkNeeded[size_t(chunk)] &= uint8_t(~ca_levelbit);
    mm.set_purge({MemoryKey::GRAPHICS, chunk}, 1);
    return bytes;
}

void GalGame::shut_down() {
    CK_VERIFY_Shutdown();
    US_Shutdown();
    SD_Shutdown();
    // The keyboard interrupt loses its handler before the display and the memory are shut down;
    // the memory goes last because it was started first.
    vm->int9 = nullptr;
    RF_Shutdown();
    VL_Shutdown();
    MM_Shutdown();
}

}  // namespace vedezu
