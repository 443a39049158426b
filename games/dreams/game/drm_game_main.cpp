// Start and end.
#include <algorithm>

#include "base/text.h"
#include "games/dreams/game/drm_game.h"

namespace dreams {

// Takes the program from its command line through startup into play, and shuts it down at the end.
// A play_level beyond the maps and an answered switch both end the run before InitGame has started
// anything. InitGame brings the subsystems up in order, loads and locks the resident graphics, and
// leaves text mode last. After that a hook, a single level or the title loop takes over; the title
// loops don't return by themselves. A negative play_level means the ordinary game.
void DrmGame::main() {
    if (play_level >= GAMELEVELS)
        Quit(text_format("Map %d can't be played alone, only maps 0 to %d", play_level, GAMELEVELS - 1));
    if (_obey_switches()) return;
    InitGame();
    // With this hook set, neither the single level nor the title loop runs, but the startup is
    // complete.
    if (after_startup) return after_startup();
    if (play_level >= 0) _play_one_level();
    current_gamever_int < 110 ? DemoLoop_Old() : DemoLoop_New();
}

// Only 1.93 has them. The host gives none; tests and tools may.
bool DrmGame::_obey_switches() {
    static constexpr std::string_view VERSION[] = {
        "", "Dere Zavazo version 1.93  (Rev 1)", "developed for use with 100% IBM compatibles",
        "that have 640K memory, DOS version 3.3 or later,", "and an EGA or VGA display adapter."};
    static constexpr std::string_view HELP[] = {"",
                                                "Dere Zavazo version 1.93",
                                                "",
                                                "Type VADADIR from the DOS prompt to run.",
                                                "",
                                                "VADADIR /COMP for SVGA compatibility mode",
                                                "VADADIR /NODR stops program hang with the drive still on",
                                                "VADADIR /NOAL disables AdLib and Sound Blaster detection",
                                                "VADADIR /NOSB disables Sound Blaster detection",
                                                "VADADIR /NOJOYS ignores joystick",
                                                "VADADIR /NOMOUSE ignores mouse",
                                                "VADADIR /HIDDENCARD overrides video card detection",
                                                "VADADIR /VER  for version and compatibility information",
                                                "VADADIR /? for this help information"};
    // Releases before 1.10 leave here, with their text colours untouched too. Later ones look at
    // the first argument alone, in capitals, so "/ver" works like "/VER".
    if (current_gamever_int < 110) return false;
    const std::string first = main_argv.empty() ? "" : upper_case(main_argv[0]);
    const auto tell = [this](std::span<const std::string_view> lines) {
        for (const std::string_view line : lines) BE_ST_puts(line);
        BE_ST_puts("The game and its names belong to their owners.");
        return true;
    };
    if (first == "/VER") return tell(VERSION);
    if (first == "/?") return tell(HELP);
    BE_ST_textcolor(7);
    BE_ST_textbackground(0);
    return false;
}

void DrmGame::InitGame() {
    constexpr int ENOUGH_MEMORY = 335 * 1024;
    constexpr int STARTFONTM = 4;  // a second font once, now the first picture; it is kept all the same
    const bool first_release = current_gamever_int < 110;

    MM_Startup();
    // The notice and the question about memory read their keys from the BIOS, since IN_Startup
    // comes later. A level played alone skips the notice.
    if (first_release && play_level < 0) _show_notice();
    if (mainmem < ENOUGH_MEMORY) _ask_for_memory();
    US_TextScreen();
    VW_Startup();
    RF_Startup();
    IN_Startup();
    SD_Startup();
    US_Startup();
    if (first_release) US_UpdateTextScreen();
    CA_Startup();
    US_Setup();

    // What texts and Zuvu need stays in memory for good.
    std::vector<int> resident = {STARTFONT, STARTFONTM, STARTTILE8, STARTTILE8M};
    for (int chunk = LUMPS[ZUVU_LUMP].first; chunk <= LUMPS[ZUVU_LUMP].last; ++chunk) resident.push_back(chunk);
    // Old marks go first, so that CA_CacheMarks loads just this list. The locks come after it,
    // when the chunks are there to be locked.
    CA_ClearMarks();
    for (const int chunk : resident) CA_MarkGrChunk(chunk);
    CA_CacheMarks("");
    for (const int chunk : resident) CA_LockGrChunk(chunk);

    CA_LoadAllSounds();
    fontcolor = F_BLACK;
    US_FinishTextScreen();
    VW_SetScreenMode(EgaCard::MODE_EGA);
    VW_ClearVideo(BLACK);
}

// It stands in the player's own program.
void DrmGame::_show_notice() {
    BE_ST_SetScreenMode(EgaCard::MODE_TEXT);
    // Exactly one text screen is copied. Shorter data would fill it partly, so it gets the message
    // instead.
    if (data->piracy_screen.size() >= textmem.size()) {
        std::copy_n(data->piracy_screen.begin(), textmem.size(), textmem.begin());
    } else {
        BE_ST_clrscr();
        BE_ST_puts("The notice that the game begins with wasn't found in this copy.");
        BE_ST_puts("Press Return to go on.");
    }
    while (BE_ST_BiosScanCode() != KEY_ENTER) continue;
    BE_ST_clrscr();
}

void DrmGame::_ask_for_memory() {
    BE_ST_clrscr();
    BE_ST_puts("There is not enough memory available to play the game reliably.  You can");
    BE_ST_puts("play anyway, but an out of memory condition will eventually pop up.  The");
    BE_ST_puts("correct solution is to unload some TSRs or rename your CONFIG.SYS and");
    BE_ST_puts("AUTOEXEC.BAT to free up more memory.");
    BE_ST_puts("");
    BE_ST_puts("Do you want to (Q)uit, or (C)ontinue?");
    // Any key but C quits, not just Q.
    if (BE_ST_BiosScanCode() != KEY_C) Quit("");
}

void DrmGame::_play_one_level() {
    NewGame();
    // This comes after NewGame, so that the wanted level replaces the one a new game starts with.
    gamestate.mapon = int16_t(play_level);
    GameLoop();
    Quit("");
}

// The world map has no end.
PlayedLevel DrmGame::played_level() const {
    // A skipped level doesn't count as finished, nor does the world map, which is map 0. The
    // position is in tiles with its fraction: one and a half tiles from the edge gives 1.5.
    const bool finished = mapon > 0 && !level_skipped && (playstate == levelcomplete || playstate == victorious);
    if (!player) return {finished, 0, 0};
    return {finished, player->x / double(TILEGLOBAL), player->y / double(TILEGLOBAL)};
}

void DrmGame::shut_down() {
    // The reverse of the order in InitGame. The message waits until the video is shut down, and
    // from 1.10 on the screen is cleared before it.
    US_Shutdown();
    SD_Shutdown();
    IN_Shutdown();
    VW_Shutdown();
    MM_Shutdown();
    if (quit_message.empty()) return;
    if (current_gamever_int >= 110) BE_ST_clrscr();
    BE_ST_puts(quit_message);
}

}  // namespace dreams
