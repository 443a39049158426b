// The cheat "Slow motion" with a pad: between two frames of play the shell doesn't take it for a menu.
#include "shell/play/host_input.h"
#include "tests/shell/models_fixture.h"
#include "tests/support/doru_game.h"
#include "tests/support/drm_game.h"
#include "tests/support/gal_game.h"

namespace {

// The machine's pace hook plays the whole script: it lets the input do its frame, turns the cheat
// on once about a second before the first tap, then presses and releases A until the taps are
// through and the engine is stopped. Times come from vm.seconds(), so the computer's speed doesn't
// count. What the input sends is counted by scancode, downs only, and passed on to the machine.
template <class Game>
void expect_a_to_jump(Game &game, GameFamily family, const char *id, const char *engine_id) {
    constexpr double PLAYS = 6, TAP = 0.13, PAUSE = 1.1;
    constexpr int TAPS = 12;
    Models models(id, engine_id);
    auto &engine = game.engine;
    engine.options = &models.options;
    engine.shell_controls = models.controls.table();
    engine.play_level = 1;
    HostInput input(engine, family, models.options, models.controls);
    std::map<int, int> sent;
    input.send = [&](int scancode, bool down, KeySource, auto) {
        sent[scancode] += down;
        down ? game.vm.key_down_now(scancode) : game.vm.key_up_now(scancode);
    };
    input.vbl_count = [&] { return game.vm.vbl_count; };
    int taps = 0;
    bool slow = false, down = false;
    game.vm.pace = [&] {
        input.frame();
        const double now = game.vm.seconds();
        if (now > PLAYS - 1 && !std::exchange(slow, true)) engine.shell_cheat_set("slow_motion", true);
        // Tap 0 goes down at 6 s and up at 6.13, tap 1 down at 7.1. taps grows on the release, so
        // both halves of a tap count from the same start; the engine stops one pause after the
        // last tap began, at 19.2 s.
        if (now < PLAYS + taps * PAUSE + (down ? TAP : 0)) return;
        if (taps == TAPS) return engine.stop();
        Event event;
        event.type = down ? Event::PAD_RELEASE : Event::PAD_PRESS;
        event.button = PAD_A;
        input.pad(event);
        taps += down;
        down = !down;
    };
    engine.run();
    EXPECT_EQ(sent[ControlsModel::pad_code(PAD_A)], TAPS) << id;
    EXPECT_EQ(sent[Scancodes::KEY_ENTER], 0) << id;
}

TEST(SlowMotion, APadsButtonsStillPlay) {
    doru::DoruGame<doru::DoruZuvu1> first;
    expect_a_to_jump(first, GameFamily::DORUVIDEZ, "zuvu1", "doruvidez");
    vedezu::GalGameOnPc<vedezu::GalZuvu4> fourth;
    expect_a_to_jump(fourth, GameFamily::VEDEZU, "zuvu4", "vedezu");
    dreams::DrmGameOnPc dream(true);
    expect_a_to_jump(dream, GameFamily::DREAMS, "vadadir", "dreams");
}

}  // namespace
