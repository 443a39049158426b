// The menus of Zuvu 1-3 with keys, a pad and touch controls, however the player has bound them for play.
#include <gtest/gtest.h>

#include "shell/play/cheats_model.h"
#include "shell/play/host_input.h"
#include "tests/shell/models_fixture.h"
#include "tests/support/doru_player.h"

namespace {

using doru::DoruLib;
constexpr int UP = DoruLib::KEY_UP, DOWN = DoruLib::KEY_DOWN, ENTER = DoruLib::KEY_ENTER, BACK = DoruLib::KEY_ESC;
constexpr int MENU = DoruLib::KEY_F10;  // stands for what pauses the game

enum Device { KEYS, PAD, TOUCH };

// Hands the player's wish to the host as the device would tell it.
void press(HostInput &input, Device device, int wish, bool down) {
    const struct {
        int wish, key, button, touch;
    } table[] = {
        {UP, KEY_UP, PAD_UP, UP},        {DOWN, KEY_DOWN, PAD_DOWN, DOWN},    {ENTER, KEY_ENTER, PAD_A, ENTER},
        {BACK, KEY_ESCAPE, PAD_B, BACK}, {MENU, KEY_ESCAPE, PAD_START, BACK},
    };
    for (const auto &entry : table) {
        if (entry.wish != wish) continue;
        Event event;
        event.type = device == PAD ? (down ? Event::PAD_PRESS : Event::PAD_RELEASE)
                                   : (down ? Event::KEY_PRESS : Event::KEY_RELEASE);
        event.key = entry.key, event.button = entry.button;
        if (device == TOUCH)
            input.touch(entry.touch, down);
        else if (device == PAD)
            input.pad(event);
        else
            input.key(event);
    }
}

TEST(MenuControls, AreTheSameHoweverTheGameIsPlayed) {
    struct Bound {
        const char *device, *action;
        int code;
    };
    const std::vector<Bound> bindings[] = {
        {},
        {{"keys", "up", 'W'}, {"keys", "down", 'S'}, {"keys", "left", 'A'}, {"keys", "right", 'D'}},
        {{"keys", "jump", KEY_UP}, {"keys", "pogo", KEY_ENTER}, {"keys", "left", KEY_DOWN}},
        {{"pad", "jump", PAD_Y}, {"pad", "pogo", PAD_A}, {"pad", "fire", PAD_B}},
        {{"pad", "jump", PAD_X}, {"pad", "pogo", PAD_Y}, {"pad", "status", PAD_A}, {"pad", "quickload", PAD_BACK}},
    };
    for (size_t set = 0; set < std::size(bindings); ++set)
        for (const Device device : {KEYS, PAD, TOUCH}) {
            SCOPED_TRACE("bindings " + std::to_string(set) + ", device " + std::to_string(device));
            Models models;
            for (const Bound &bound : bindings[set]) {
                models.controls.clear(bound.device, bound.action);
                ASSERT_NE(models.controls.bind(bound.device, bound.action, bound.code, 0), "!");
            }
            CheatsModel cheats;
            doru::DoruGame<doru::DoruZuvu1> game;
            game.engine.showIntro = false;
            game.engine.options = &models.options;
            game.engine.cheat_pages = &cheats;
            game.engine.shell_controls = models.controls.table();
            game.engine.shell_one_fire = true;
            HostInput input(game.engine, GameFamily::DORUVIDEZ, models.options, models.controls);
            input.send = [&](int scancode, bool down, KeySource) {
                if (down)
                    game.vm.key_down_now(scancode);
                else
                    game.vm.key_up_now(scancode);
            };
            input.vbl_count = [&] { return game.vm.vbl_count; };

            doru::DoruPlayer player(game);
            player.press = [&](int wish, bool down) { press(input, device, wish, down); };
            player.in_play({MENU}).at("Quit (Y/N)?", {UP, DOWN, ENTER}).in_play({ENTER});
            player.at("New Game", {DOWN, DOWN, ENTER}).at("Enhanced", {ENTER}).at("Classic", {BACK});
            player.at("New Game", {UP, UP, ENTER}).at("Restart Demo", {ENTER}).at("HOW TO GET HOME", {DOWN, BACK});
            player.at("Restart Demo", {BACK}).at("New Game", {ENTER}).at("Vivov Left", {ENTER}).in_play({MENU});
            player.at("Resume", {UP, ENTER}).at("(T)itle:", {BACK}).at("High Scores", {BACK});
            player.in_play({}, [&] { EXPECT_FALSE(game.engine.shell_menu_keys); }).leave();
            game.engine.run();
            EXPECT_EQ(models.options.mode_text(), "Classic");
        }
}

}  // namespace
