// Somebody who plays a made-up Zuvu 1-3 game by what its screen says.
#pragma once

#include <deque>
#include <map>

#include "tests/support/doru_game.h"

namespace doru {

// Works off a queue of turns from the machine's pacing call: it waits until the front turn's text
// is on the screen, runs the check, presses the keys and goes on to the next. A turn that waits
// too long fails the test and stops the engine.
class DoruPlayer {
public:
    template <class Engine>
    explicit DoruPlayer(DoruGame<Engine> &game) : vm(game.vm), engine(game.engine) {
        // The callback holds this object's address, so the player must stay in place and be
        // destroyed before the game, which its destructor still uses.
        vm.pace = [this] { step(); };
    }
    ~DoruPlayer() {
        vm.pace = nullptr;
        if (held) press(held, false);
        EXPECT_TRUE(turns.empty()) << "the game ended before \"" << turns.front().seen << "\"";
    }

    // As soon as the text stands on the screen: runs `check`, then presses the keys one after the other.
    DoruPlayer &at(std::string seen, std::vector<int> keys = {}, std::function<void()> check = {}) {
        // With turns still queued, the clock starts anew when the one before is done.
        if (turns.empty()) since = vm.seconds();
        turns.push_back({std::move(seen), std::move(keys), std::move(check)});
        return *this;
    }
    // The same as soon as the game looks at its controls.
    DoruPlayer &in_play(std::vector<int> keys, std::function<void()> check = {}) {
        at("", std::move(keys), std::move(check));
        turns.back().in_play = true;
        return *this;
    }
    // After the last turn the game is left as if its window were closed.
    void leave() {
        at("", {}, [this] { engine.stop(); });
    }

    // What is written on the screen, 25 lines; art is blank.
    std::string screen(bool only_grey = false) {
        // Learned at first use from the font in the card's memory, which has to be loaded by then.
        if (letters.empty()) learn_letters();
        std::string text;
        for (int row = 0; row < 25; ++row) {
            std::string line;
            for (int column = 0; column < DoruLib::SCREENWIDTH; ++column) {
                const auto found = letters.find(
                    cell(DoruLib::seg_addr(engine.pages.screenseg, column + row * 8 * DoruLib::SCREENWIDTH), 48));
                const int letter = found == letters.end() ? ' ' : found->second;
                // Letters from 160 on are a second set of the same characters: 193 reads as A, 65.
                // With only_grey the first set is left blank.
                line += char(letter < 128 ? (only_grey ? ' ' : letter) : letter - 128);
            }
            // On a blank line npos + 1 is 0, so all of it goes. A text sought must not count on
            // spaces at a line's end.
            line.erase(line.find_last_not_of(' ') + 1);
            text += line + "\n";
        }
        return text;
    }
    bool shows(const std::string &text) { return screen().find(text) != std::string::npos; }

    double patience = 60;  // machine seconds for each turn
    // Can be replaced to send the keys another way; the destructor uses it too.
    std::function<void(int key, bool down)> press = [this](int key, bool down) {
        if (down)
            vm.key_down_now(key);
        else
            vm.key_up_now(key);
    };

private:
    static constexpr int REACTION = 20;  // retraces; the screen is complete by then
    struct Turn {
        std::string seen;
        std::vector<int> keys;
        std::function<void()> check;
        bool in_play = false;
    };

    // Eight bytes from each plane, so a letter is known only in the very colours of the font.
    std::string cell(int at, int pitch) const {
        std::string bits;
        for (const Bytes &plane : vm.card.planes)
            for (int row = 0; row < 8; ++row) bits += char(plane[uint16_t(at + row * pitch)]);
        return bits;
    }
    void learn_letters() {
        for (const int first : {32, 160})
            for (int letter = first; letter < first + 95; ++letter)
                letters.emplace(cell(engine.charptr + letter * 8, 1), letter);
    }

    // Once a retrace.
    void step() {
        if (vm.vbl_count == last_vbl) return;
        last_vbl = vm.vbl_count;
        // One branch runs per retrace. A key pressed with wait 7 is released on the 8th retrace
        // after, and with wait 9 the next one follows on the 10th after that.
        if (wait > 0) {
            --wait;
        } else if (held) {
            press(held, false);
            held = 0;
            wait = 9;
        } else if (seen) {
            press_next();
        } else if (last_vbl % 4 == 0 && vm.card.video_mode == EgaCard::MODE_EGA) {
            look();
        }
    }
    void press_next() {
        Turn &turn = turns.front();
        // Emptied before it runs, as this method is called again for each further key. A check may
        // queue turns: push_back on a deque leaves the reference to this one valid.
        if (turn.check) std::exchange(turn.check, nullptr)();
        if (!turn.keys.empty()) {
            held = turn.keys.front();
            turn.keys.erase(turn.keys.begin());
            press(held, true);
            wait = 7;
        }
        // The turn ends while its last key is still down; step() releases that before it looks for
        // the next text.
        if (!turn.keys.empty()) return;
        turns.pop_front();
        seen = false;
        since = vm.seconds();
    }
    void look() {
        if (!turns.empty()) {
            // The game counts as in play if it read its controls within the last 6 retraces.
            const bool live = vm.vbl_count - engine.controls_read_vbl <= 6;
            seen = (live || !turns.front().in_play) && shows(turns.front().seen);
            wait = seen ? REACTION : 0;
        }
        if (seen || vm.seconds() < since + patience) return;
        ADD_FAILURE() << (turns.empty() ? "nobody answers" : "\"" + turns.front().seen + "\" never came") << ":\n"
                      << screen();
        // Cleared so that the destructor doesn't report the same turn again.
        turns.clear();
        engine.stop();
    }

    DosMachine &vm;
    DoruScreens &engine;
    std::deque<Turn> turns;
    std::map<std::string, int> letters;
    int64_t last_vbl = -1;
    int held = 0, wait = 0;
    bool seen = false;
    double since = 0;
};

}  // namespace doru
