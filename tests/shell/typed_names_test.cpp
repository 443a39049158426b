// Names for scores and saved games, typed in all seven games on a keyboard that isn't a PC's, as fast as keys can come.
#include <gtest/gtest.h>

#include "base/clock.h"
#include "shell/play/game_thread.h"
#include "shell/play/host_input.h"
#include "tests/shell/models_fixture.h"
#include "tests/support/doru_game.h"
#include "tests/support/drm_game.h"
#include "tests/support/gal_game.h"

namespace {

// "Müller-Weiß" and a correction on a German keyboard: the key by its place, and what it prints. Then "é2^´/" on a
// French and a Brazilian one, whose accents wait for a letter.
constexpr struct {
    int key, sign;
    bool shift = false;
} TYPED[] = {
    {'M', 'm', true},  {'[', U'ü'},       {'L', 'l'},       {'L', 'l'},         {'E', 'e'},
    {'R', 'r'},        {'/', '-'},        {'W', 'w', true}, {'E', 'e'},         {'I', 'i'},
    {'-', U'ß'},       {'-', U'ß', true}, {'X', 'x'},       {KEY_BACKSPACE, 8}, {'2', U'é'},
    {'2', U'é', true}, {'[', '^'},        {'[', 0},         {'?', '/'},         {KEY_ENTER, 13},
};

// `ask` runs inside the game and gives the name that it got.
template <class Engine>
std::string name_in(DosMachine &vm, Engine &engine, GameFamily family, std::function<std::string()> ask) {
    Models models;
    std::string name;
    engine.options = &models.options;
    engine.after_startup = [&] { name = ask(); };
    GameThread thread(vm, engine, 10);
    HostInput input(engine, family, models.options, models.controls);
    input.send = [&](auto... key) { thread.send_key(key...); };
    thread.start();
    while (!engine.shell_reads_text && !thread.done()) sleep_usec(1000);
    Event press, release;
    press.type = Event::KEY_PRESS, release.type = Event::KEY_RELEASE;
    for (const auto &[key, sign, shift] : TYPED) {
        const bool twice = key == release.key;
        if (twice) input.key(release);
        press.key = key, press.sign = sign, press.shift = shift;
        input.key(press);
        if (!twice) input.key(release);  // fast hands let go when the next key is down
        release.key = key;
    }
    for (int i = 0; i < 20000 && !thread.done(); ++i) sleep_usec(1000);
    EXPECT_FALSE(engine.shell_reads_text);
    thread.end();
    return name;
}

template <class Engine>
std::string doru_name() {
    doru::DoruGame<Engine> game;
    return name_in(game.vm, game.engine, GameFamily::DORUVIDEZ, [&] {
        std::string name;
        game.engine.Input(15, name);
        return name;
    });
}

template <class Game>
std::string later_name(Game &game, GameFamily family) {
    return name_in(game.vm, game.engine, family, [&] {
        std::string name;
        game.engine.US_LineInput(20, 20, name, true, 20, 0);
        game.engine.stop();
        return name;
    });
}

template <class Engine>
std::string gal_name() {
    vedezu::GalGameOnPc<Engine> game;
    return later_name(game, GameFamily::VEDEZU);
}

std::string drm_name(bool later) {
    dreams::DrmGameOnPc game(later);
    game.engine.play_level = 0;  // so that its start waits for nobody
    return later_name(game, GameFamily::DREAMS);
}

}  // namespace

TEST(TypedNames, HaveEveryLetterThatTheKeyboardPrintsAndTheGamesKnow) {
    EXPECT_EQ(doru_name<doru::DoruZuvu1>(), "MLLER-WEI2/");  // they have capitals alone
    EXPECT_EQ(doru_name<doru::DoruZuvu2>(), "MLLER-WEI2/");
    EXPECT_EQ(doru_name<doru::DoruZuvu3>(), "MLLER-WEI2/");
    EXPECT_EQ(gal_name<vedezu::GalZuvu4>(), "Mller-Wei2/");
    EXPECT_EQ(gal_name<vedezu::GalZuvu5>(), "Mller-Wei2/");
    EXPECT_EQ(gal_name<vedezu::GalZuvu6>(), "Mller-Wei2/");
    for (const bool later : {false, true}) EXPECT_EQ(drm_name(later), "Mller-Wei2/");
}
