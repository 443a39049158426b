// --tool=native_shot: pictures of a game in its views. A tour goes by keys from its title through its menus into a level.
#include <algorithm>
#include <cstdio>

#include "base/files.h"
#include "base/folders.h"
#include "base/picture.h"
#include "base/text.h"
#include "harness/game_window.h"
#include "shell/play/game_thread.h"

namespace {

// Starts a game in a window, sends it keys and saves pictures at chosen moments. run_native_shot
// opens the window, sets the game's own options and starts it; then it either takes a row of
// pictures with no keys sent, or waits for the title and follows one of two routes, which both
// begin with begin_game. Keys and pauses go through one shared GameWindow, so the order of calls
// decides which screen each picture gets. Tour keeps references to the window and the options, so
// both must outlive it.
class Tour : Scancodes {
public:
    Tour(GameWindow &game, const FoundGame &found, const ToolOptions &options)
        : game(game),
          family(known_family(known_game(found.id)->family)),
          options(options),
          base(without_extension(options.text("out"))) {}

    void attract(int pictures) {
        for (int i = 0; i < pictures; ++i) {
            game.hold(options.number("every", 3));
            shoot("_attract%02d", i);
            say_view();
        }
    }

    void wait_for_title(bool with_picture) {
        // The wait is split so that a picture can be taken within it. The default of 8 gives holds
        // of 3 and 5 seconds; wait=2 gives 2 and 0, so the second hold can't go negative.
        const double wait = options.number("wait", 8), first = std::min(wait, 3.0);
        game.hold(first);
        if (with_picture) shoot("_intro");
        game.hold(wait - first);
    }

    void first_games() {
        begin_game();
        for (int i = 0; i < 10; ++i) {
            game.hold(0.2);
            shoot("_lives%d", i);
        }
        game.hold(4);
        shoot("_map");
        game.press(KEY_ESC);
        shoot("_menu");
        for (int i = 0; i < 5; ++i) game.press(KEY_DOWN, 0.15, 0.2);
        game.press(KEY_ENTER);
        // This counts on a menu that opens on its first line and wraps round: one step up is the
        // last line, two the last but one, three the last but two.
        for (int i = 0; i < 3; ++i) game.press(KEY_UP, 0.15, 0.2);  // "Level select" is the last but two
        game.press(KEY_ENTER);
        game.press(KEY_ENTER);
        game.hold(4);
        shoot("_level");
    }

    // Through the title and the menu. On the world map one more would open a window.
    void begin_game() {
        // An upper limit, not a fixed count: the loop looks at the map flag before each press and
        // stops as soon as the map is there. It asks for the engine after it has found the game
        // running.
        const int most = options.whole("enters", family.family == GameFamily::DORUVIDEZ ? 2 : 4);
        for (int i = 0; i < most && game.host.running() && !game.host.engine()->shell_on_map; ++i)
            game.press(KEY_ENTER);
    }

    void later_games() {
        begin_game();
        game.hold(5);
        shoot("_gmap");
        // The key stays down through all four pictures, about 2.4 seconds of walking, and must be
        // released before the keys for saving or the menu are sent.
        game.host.send_key(KEY_RIGHT, true);
        for (int i = 0; i < 4; ++i) {
            game.hold(0.6);
            shoot("_gwalk%d", i);
        }
        game.host.send_key(KEY_RIGHT, false);
        if (options.has("quick")) {
            game.press(family.quicksave_key);
            shoot("_qask");
            game.press(KEY_Y);
            shoot("_qsaved");
            game.press(KEY_SPACE);
        }
        const bool dreams = family.family == GameFamily::DREAMS;
        if (options.has("bat") && !dreams) give_items();
        game.press(KEY_ESC);
        shoot("_menu");
        game.press(dreams ? KEY_ESC : KEY_ENTER);  // "Resume" is chosen; a second Escape would ask about quitting
        enter_level();
        shoot("_level");
    }

    void walk(int pictures, const std::string &name) {
        // The option is a hexadecimal scancode cut to its low seven bits: "4d" gives 77, and so
        // does "cd", 205 & 127. Text that isn't hexadecimal gives 0.
        const int key = int(std::strtol(options.text("walk", "4d").c_str(), nullptr, 16)) & 127;
        game.host.send_key(key, true);
        game.hold(0.3);
        for (int i = 0; i < pictures; ++i) game.shoot(name + text_format("_%03d.png", i));
        game.host.send_key(key, false);
    }

    void say_view() const {
        std::printf("  native view shown: %s\n", game.host.native_view_shown() ? "true" : "false");
    }

private:
    void shoot(const char *name, int number = 0) { game.shoot(base + text_format(name, number) + ".png"); }

    void enter_level() {
        // Goes past the level menu: the engine is told to warp to the first listed level with a
        // number above 0. With no such level nothing is warped, but the hold still follows.
        if (GameThread *const thread = game.host.thread())
            thread->visit([](GameEngine &engine) {
                for (const auto &[number, name] : engine.shell_levels())
                    if (number > 0) return (void)engine.shell_warp_to(number);
            });
        game.hold(5);
    }

    // By the keys that players know. The game tells of it in a window that lies over the redrawn picture.
    void give_items() {
        // All three keys go down before the hold, so that the game sees them together, and are
        // released after it.
        for (const int key : {KEY_B, KEY_A, KEY_T}) game.host.send_key(key, true);
        game.hold(0.15);
        for (const int key : {KEY_B, KEY_A, KEY_T}) game.host.send_key(key, false);
        game.hold(0.8);
        shoot("_gbat");
        const FramePtr frame = game.host.shown_frame;
        if (!frame) return;
        // Draws the game's own frame without the view on top, to compare with the picture just
        // taken. Each index picks three palette bytes and fills four of the card: index 2 reads
        // bytes 6 to 8, and alpha is set to 255.
        Picture card(GameFrame::W, GameFrame::H);
        for (size_t i = 0; i < frame->indices.size(); ++i) {
            std::copy_n(&frame->palette[size_t(frame->indices[i] & 15) * 3], 3, &card.rgba[i * 4]);
            card.rgba[i * 4 + 3] = 255;
        }
        const std::string path = base + "_gbat_card.png";
        if (save_picture(path, card)) std::printf("shot: %s\n", path.c_str());

        const FrameNotes &notes = frame->notes;
        // Counts the pixels in the overlay's rectangle that aren't index 15, as a sign that
        // something is drawn there. The rectangle is cut at the right and bottom edges of the
        // frame.
        int coloured = 0;
        for (int y = notes.overlay_y; y < std::min(notes.overlay_y + notes.overlay_h, int(GameFrame::H)); ++y)
            for (int x = notes.overlay_x; x < std::min(notes.overlay_x + notes.overlay_w, int(GameFrame::W)); ++x)
                coloured += frame->indices[size_t(y * GameFrame::W + x)] != 15;
        std::puts(text_format("  view's list overlay (%d, %d, %d, %d) t %.3f card bytes %d non-white in rect %d",
                              notes.overlay_x, notes.overlay_y, notes.overlay_w, notes.overlay_h,
                              notes.list ? notes.list->t : 0.0, int(frame->indices.size()), coloured)
                      .c_str());
        game.press(KEY_SPACE, 0.15, 0.5);
    }

    GameWindow &game;
    const KnownFamily &family;
    const ToolOptions &options;
    const std::string base;
};

}  // namespace

int run_native_shot(const ToolOptions &options) {
    GameWindow game;
    const FoundGame found = game_of(options, "zuvu1");
    if (!game.open(options, "1280x800")) return 1;
    // The options must be in place before game.start. Any value but "on" switches one off; without
    // an option, the wide view is off and the other two are on.
    game.use_own_files(found.id, {{"native_resolution", options.text("native", "on") == "on"},
                                  {"smooth_motion", options.text("smooth", "on") == "on"},
                                  {"wide_view", options.text("wide", "off") == "on"}});
    if (!game.start(found)) return 1;
    Tour tour(game, found, options);
    // A positive count ends the run here, before any key is sent or the title is waited for.
    if (const int pictures = options.whole("attract", 0); pictures > 0) {
        tour.attract(pictures);
        return game.end();
    }
    const bool later = known_game(found.id)->family != GameFamily::DORUVIDEZ;
    const bool tours = options.has("tour") || options.has("gtour");
    tour.wait_for_title(tours);
    // A play test gets no menu keys in any branch. Other games take the route of their family if a
    // tour is asked for; without one they just pass the title and get 6 seconds to settle.
    if (!found.play_test() && tours && later) {
        tour.later_games();
    } else if (!found.play_test() && tours) {
        tour.first_games();
    } else if (!found.play_test()) {
        tour.begin_game();
        game.hold(6);
    }
    const std::string last = options.text("out", join_path(user_dir(), "native.png"));
    // With frames above 0 the last picture becomes a numbered row: native.png turns into
    // native_000.png, native_001.png and so on.
    if (const int pictures = options.whole("frames", 0); pictures > 0)
        tour.walk(pictures, without_extension(last));
    else
        game.shoot(last);
    tour.say_view();
    return game.end();
}
