// The control panel of Dere Zavazo, worked by keys.
#include "base/text.h"
#include "tests/support/drm_room.h"
#include "tests/support/obstacles.h"
#include "tests/support/plain_links.h"

namespace dreams {
namespace {

using Keys = std::vector<int>;
constexpr int ESC = Scancodes::KEY_ESC, ENTER = Scancodes::KEY_ENTER, SPACE = Scancodes::KEY_SPACE,
              UP = Scancodes::KEY_UP, DOWN = Scancodes::KEY_DOWN, LEFT = Scancodes::KEY_LEFT,
              RIGHT = Scancodes::KEY_RIGHT, F1 = Scancodes::KEY_F1, F2 = Scancodes::KEY_F2, F3 = Scancodes::KEY_F3,
              F5 = Scancodes::KEY_F5, F6 = Scancodes::KEY_F6, A = Scancodes::KEY_A, C = Scancodes::KEY_C,
              Y = Scancodes::KEY_Y, Z = Scancodes::KEY_Z;

class Panel : public DrmRoom {
public:
    using DrmRoom::DrmRoom;

    // Opens it by one key, presses the others, and tells what has come of it.
    std::string after(int opened_by, const Keys &keys) {
        std::string result;
        play([&] {
            engine.IN_Startup();
            engine.SD_Startup();
            engine.US_Startup();
            engine.US_Setup();
            double now = vm.seconds() + 0.5;
            for (const int key : keys) {
                vm.add_key(now, key, key == Scancodes::KEY_RSHIFT ? 1 : 0.1);
                now += 0.8;
            }
            vm.time_limit = DosMachine::seconds_to_units(now);
            vm.on_limit = [&] { result = open_card(), engine.stop(); };
            engine.IN_SetLastScan(opened_by);
            engine.US_ControlPanel();
            result = engine.restartgame  ? "new game " + std::to_string(engine.restartgame)
                     : engine.loadedgame ? "loaded"
                     : engine.ResumeGame ? "resumed"
                                         : "left";
        });
        return result.empty() && engine.QuitToDos ? "exit" : result;
    }
    std::string open_card() {  // "card, item below the pointer"
        const ItemPlace place = engine.USL_IsInRect(engine.cursorx, engine.cursory);
        return text_format("%d, %s at %d %d", engine.CtlPanelButton, place ? engine._item(place).help : "nothing",
                           engine.cursorx, engine.cursory);
    }
};

}  // namespace

TEST(DrmPanel, IsWorkedByKeys) {
    const struct {
        bool ingame;
        int opened_by;
        Keys keys;
        const char *result;
    } cases[] = {
        {false, SPACE, {}, "0, Start New Game in Normal Mode at 192 100"},
        {false, ENTER, {ENTER}, "new game 2"},
        {false, SPACE, {LEFT, ENTER}, "new game 1"},
        {false, F5, {RIGHT, SPACE}, "new game 3"},
        {true, A, {}, "0, Resume Current Game at 192 100"},
        {true, A, {ENTER}, "resumed"},
        {true, A, {UP, LEFT, ENTER, ESC}, "left"},
        {false, ESC, {}, "2, Really Exit to DOS at 192 112"},
        {false, ESC, {ENTER}, "exit"},
        {false, ESC, {ESC}, "left"},
        {false, F6, {}, "2, Load This Game at 96 64"},
        {false, F6, {ENTER}, "2, Load This Game at 96 64"},  // there is none
        {false, F2, {}, "4, Use AdLib Sound Effects at 192 32"},
        {false, SPACE, {UP, LEFT, LEFT, UP}, "0, Start or Resume a Game at 40 28"},
        {false, SPACE, {UP, LEFT, LEFT, UP, RIGHT}, "0, Choose Difficulty for the New Game at 168 32"},
        {false, SPACE, {Scancodes::KEY_RSHIFT, Scancodes::KEY_3}, "2, nothing at 192 100"},
        {false, F6, {Scancodes::KEY_2}, "2, nothing at 96 64"},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(c.result);
        Panel panel;
        panel.engine.ingame = c.ingame;
        EXPECT_EQ(panel.after(c.opened_by, c.keys), c.result);
    }
}

}  // namespace dreams
