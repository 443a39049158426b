// Runs one game and fills its place on the page with it: picture, sound, keys, pads, touch, pause and end.
//
//     auto &host = ui.add<GameHost>();
//     host.finished = [&](const std::string &message, const PlayedLevel &) { host.close(); ... };
//     if (!host.start(found)) { say(host.error); host.close(); }
//
// Main thread only. The game has a thread of its own (GameThread) and so has its sound (AudioThread); both end with the
// host, however that comes about: in the game's own menus, by stop(), by a fault in the engine, or with the window.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/folders.h"
#include "base/settings.h"
#include "games/engine/game_engine.h"
#include "games/releases/release_files.h"
#include "platform/ui/control.h"
#include "render/frame_view.h"

class GameThread;
class TouchOverlay;
class Window;

class GameHost : public Control {
public:
    GameHost();
    ~GameHost() override;  // ends the game first

    // Set before start().
    double speed = 1;  // machine time against real time; above 1 nothing is heard
    std::string settings_path = Settings::default_path();
    std::string saves_dir = join_path(user_dir(), "saves");  // a play-test writes nothing there
    bool force_touch = false;                                // touch controls without a touch screen
    std::function<std::vector<int>()> connected_pads;        // the window's, when unset
    bool for_maker = false;                                  // a play-test: its menu leads back to the level maker
    std::vector<FoundGame> sound_givers;                     // copies of Zuvu 4 and 5, for games without music

    // game_host.cpp: start and end. A host runs one game, once, and stands on a page by then.
    bool start(const FoundGame &found);  // false: `error` tells the player why, and nothing runs
    void stop();                         // the game ends soon, and `finished` is called
    bool running() const { return run != nullptr; }
    std::string game_id, error;
    // Close() the host in it. The message is "" for a normal end; `end` tells how the level of a play-test ended.
    std::function<void(const std::string &message, const PlayedLevel &end)> finished;

    // game_host_play.cpp: while the game runs. Reasons for a pause add up: it ends when none is left.
    enum Pause { FOCUS = 1, PAD = 2, CALLER = 4 };
    void set_paused(Pause why, bool on);
    bool paused() const { return pauses != 0; }
    void send_key(int scancode, bool down, KeySource from = KeySource::KEYBOARD);  // 1 is Escape
    void show_message(const std::string &text);  // near the bottom, for three seconds or as long as it takes to read
    void apply_setting(const std::string &name);
    bool input(const Event &event) override;

    // For tools and tests.
    GameThread *thread() const;  // none when no game runs
    GameEngine *engine() const;  // likewise
    FramePtr shown_frame;        // the newest one
    int frames_shown = 0;
    uint64_t sound_missing() const;  // frames that the sound device had to do without
    bool native_view_shown() const;  // not the card's picture
    const StagePlace &stage() const { return place; }

    void frame(double seconds) override;

protected:
    void draw(Canvas &canvas) override;
    void draw_over(Canvas &canvas) override;

private:
    struct Run;  // all that exists only while a game runs

    // game_host.cpp
    void tell_way_back();
    void keep_full_screen();
    void borrow_sounds();
    void end_if_done();

    // game_host_play.cpp
    bool pause_event(const Event &event);
    bool end_pad_pause();
    std::vector<int> pads() const;  // those connected now
    bool pad_in_use() const;
    bool has_touch() const;
    void update_touch();
    void wake_pointer();
    void rest_pointer();
    void reset_pad_buttons();
    void take_frame(double seconds);
    void tell_of_secrets();
    void lay_out();

    std::unique_ptr<Run> run;
    TouchOverlay *overlay = nullptr;
    StagePlace place;
    int text_scale = 0;  // screen pixels in a pixel of the shell's font; 0: not laid out yet
    int pauses = 0;
    std::string message;
    int64_t message_until = 0;
    bool way_back_told = false;        // to the level maker, when its level was first seen
    Window *pointer_hidden = nullptr;  // the window whose pointer has rested and is out of sight
    int64_t pointer_until = 0;
};
