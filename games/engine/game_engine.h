// What the host sees of any running game. It never asks for an engine's type: what a family can't do has a harmless
// default here.
//
// Threads: run() lives on the game thread. The machine calls the host's pacing and display functions on that same
// thread, so what they read of the engine needs no lock. The other threads stop(), post to the mailbox and read
// the atomics.
#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/bytes.h"
#include "games/engine/engine_links.h"
#include "games/engine/user_files.h"

class DosMachine;

// A quit: thrown by the engine's own calls that charge time or wait, only while run() is on the stack, and caught
// only there. Callbacks of the machine never throw it: they set `exited`.
struct EngineStop {};

// What an engine drew in one frame, in its family's own record. It never changes once handed over.
struct DrawList {
    virtual ~DrawList() = default;
    double t = 0;  // machine time in seconds when the frame was drawn
    int wide = 0;  // tile columns that it knows beyond the screen, on each side
};

// What the host keeps of a frame beside the card's picture.
struct FrameNotes {
    std::shared_ptr<const DrawList> list;  // none: only the card's picture shows this frame
    int overlay_x = 0, overlay_y = 0;      // the part of the 320x200 picture that lies over the list
    int overlay_w = 0, overlay_h = 0;      // (text windows); no width: none
    int level = 0;                         // the level being played, 0 outside one
    double zuvu_x = 0, zuvu_y = 0;         // his place in that level, in tiles
};

// How a level ended that was played alone (play_level).
struct PlayedLevel {
    bool completed = false;
    double zuvu_x = 0, zuvu_y = 0;  // in tiles
};

struct MemoryUse {
    std::string what;
    size_t bytes = 0;
};

enum class KeySource { KEYBOARD, PAD, TOUCH };

enum class Capture { NONE, KEYS, PAD };  // what the engine's binding page waits for

// What the host may change while the game runs; handed over whole.
struct EngineSettings {
    ControlTable shell_controls;  // empty: the game reads its own keys
    bool shell_one_fire = false;  // "fire" is an action of its own
    FixSwitches fixes;
    bool draw_capture = false;  // record a draw list for every frame
    int wide_tiles = 0;         // tile columns more on each side, for the wide view
};

class GameEngine : protected EngineSettings {
public:
    GameEngine() = default;
    GameEngine(const GameEngine &) = delete;
    GameEngine &operator=(const GameEngine &) = delete;
    virtual ~GameEngine() = default;

    // Set before run(). The host owns what is pointed to and releases it after the engine.
    DosMachine *vm = nullptr;
    UserFiles user_files;               // the player's, in user_files.folder
    OptionPages *options = nullptr;     // none: the game's own dialogs
    CheatPages *cheat_pages = nullptr;  // none: no cheats page
    int play_level = -1;                // 0 and more: play this level alone, then end
    int random_start = 0;               // where the random numbers begin, in the family's own terms

    virtual void prepare_machine() = 0;  // speed and timing of this game's PC; once, before run()
    virtual void run() = 0;              // the whole game, on the game thread
    std::string quit_message;            // after run(): why it ended, "" for a normal end
    virtual PlayedLevel played_level() const { return {}; }

    // Any thread.
    void stop() { exited = true; }
    void change_settings(EngineSettings settings);         // holds from the next pacing call on
    void give_captured(int code);                          // the key or button that was waited for, -1 a cancel
    void give_cheat(const std::string &key, bool on);      // switches a toggle cheat
    std::atomic<int64_t> controls_read_vbl{-1000000};      // retrace count at the last look at the controls
    std::atomic<Capture> controls_capture{Capture::NONE};  // the next key or button is wanted
    std::atomic<bool> shell_menu_keys{false};              // a menu takes keys though controls are read
    std::atomic<bool> shell_text_entry{false};             // a later game reads a line: pads send codes of their own
    std::atomic<bool> shell_reads_text{false};             // any game reads a line: keys bring what they print
    std::atomic<bool> shell_on_map{false};                 // on the world map
    std::atomic<bool> shell_in_level{false};               // in a level ...
    std::atomic<int> shell_level{0};                       // ... of this number

    struct KeyPress {
        int scancode = 0;
        KeySource from = KeySource::KEYBOARD;
        std::optional<char> letter = {};  // what it typed, 0 when DOS has no such letter; none: as on a PC's keyboard
    };
    KeyPress shell_last_press;                               // comes with its key, which may have waited (game thread)
    char shell_letter(int scancode, char on_a_pc) const;     // what the player's keyboard prints there
    virtual bool shell_key_unread() const { return false; }  // the next one would take its place (game thread)
    bool shell_pad_escape() const {
        return shell_last_press.scancode == 1 && shell_last_press.from != KeySource::KEYBOARD;
    }
    static constexpr int NOT_CAPTURED = -2;
    int controls_captured = NOT_CAPTURED;  // what give_captured brought (game thread)

    // The game thread: the pacing call begins with the first, the display call asks the others.
    void empty_mailbox();
    virtual FrameNotes frame_notes() { return {}; }
    virtual ByteView text_screen() const { return {}; }  // 80 x 25 characters and attributes, outside graphics mode

    // Cheats, as the engine's own menus offer them (game thread).
    virtual std::vector<std::string> shell_cheat_supported() { return {}; }
    virtual bool shell_in_game() { return false; }
    virtual bool shell_cheat_get(const std::string &) { return false; }
    virtual void shell_cheat_set(const std::string &, bool) {}
    virtual std::string shell_cheat_fire(const std::string &) { return ""; }  // the text to show
    virtual std::vector<std::pair<int, std::string>> shell_levels() { return {}; }
    virtual std::string shell_warp_to(int) { return "Only during a game"; }  // "" when accepted

    // For tests and tools (game thread, or after run()).
    virtual uint64_t state_hash() { return 0; }
    virtual std::vector<MemoryUse> memory_report() const { return {}; }

protected:
    bool fix_on(std::string_view fix) const;
    bool for_maker() const { return options && options->for_maker; }
    bool level_skipped = false;  // by a cheat or a debug key: nobody has won it

    std::atomic<bool> exited{false};  // the game is ending

private:
    std::atomic<bool> mail{false};
    std::mutex mailbox;  // guards what follows
    std::optional<EngineSettings> new_settings;
    std::optional<int> new_captured;
    std::vector<std::pair<std::string, bool>> new_cheats;
};
