/*
 * Makes demos by playing short scripts in the real game engine and noting what was held in each
 * frame. The texts become steps, each with a goal and a set of keys; a player runs these steps
 * frame by frame, and the noted frames are then packed as pairs of length and keys. An attempt
 * that fails is begun afresh with a longer wait, and scripts that still fail are reported by
 * number.
 */
#include "tests/releases/vedezu_demos.h"

#include <algorithm>

#include "base/text.h"
#include "games/vedezu/zuvu4/gal_zuvu4.h"
#include "games/vedezu/zuvu5/gal_zuvu5.h"
#include "games/vedezu/zuvu6/gal_zuvu6.h"
#include "tests/releases/art.h"

// "demo LEVEL", then lines of how long what is held.
std::vector<DemoScript> read_demos(const std::string &text, std::vector<std::string> &errors) {
    // Values are added to the step's default, so up and left can be negative and right with jump
    // adds 20. Naming a key twice adds it twice.
    static constexpr std::pair<const char *, int> KEYS[] = {{"up", -1},   {"down", 1},  {"left", -4},
                                                            {"right", 4}, {"jump", 16}, {"pogo", 32}};
    static constexpr std::pair<const char *, DemoScript::Step::Until> GOALS[] = {
        {"column", DemoScript::Step::COLUMN}, {"row", DemoScript::Step::ROW}, {"ground", DemoScript::Step::GROUND}};
    std::vector<DemoScript> scripts;
    for (const std::string &line : split(text, '\n')) {
        const std::vector<std::string> words = words_of(strip(line));
        if (words.empty() || words[0].starts_with("//")) continue;
        if (words[0] == "demo" && words.size() == 2) {
            scripts.emplace_back().level = std::atoi(words[1].c_str());
            continue;
        }
        DemoScript::Step step;
        step.line = strip(line);
        size_t word = 0;
        for (const auto &[name, until] : GOALS)
            if (words[0] == name) step.until = until, word = 1;
        // Only "ground" has no number. atoi gives 0 for a word that isn't one, and the check below
        // refuses that.
        if (step.until != DemoScript::Step::GROUND && word < words.size())
            step.number = std::atoi(words[word++].c_str());
        int held = step.held;
        // A step before the first "demo" line has no script to join and counts as an error.
        bool understood = !scripts.empty() && (step.number > 0 || step.until == DemoScript::Step::GROUND);
        for (; word < words.size(); ++word) {
            const auto key = std::ranges::find(KEYS, words[word], &std::pair<const char *, int>::first);
            if (key == std::end(KEYS))
                understood = false;
            else
                held += key->second;
        }
        step.held = uint8_t(held);
        if (understood)
            scripts.back().steps.push_back(step);
        else
            errors.push_back("demos.txt: what is \"" + line + "\"?");
    }
    return scripts;
}

namespace {

using Step = DemoScript::Step;

template <class Engine>
class Player {
public:
    explicit Player(const std::shared_ptr<const vedezu::GalData> &data) {
        game.vm = &vm;
        game.use_data(data);
        game.prepare_machine();
    }

    std::vector<Bytes> play(const std::vector<DemoScript> &scripts, std::vector<std::string> &stuck) {
        std::vector<Bytes> chunks;
        // The scripts run inside the game's own startup, so the hook must be set before run is
        // called.
        game.after_startup = [&] {
            for (const DemoScript &script : scripts) {
                std::string fault;
                play(script, fault);
                if (!fault.empty()) stuck.push_back(text_format("demo %d: %s", chunks.size() + 1, fault));
                chunks.push_back(chunk(script.level));
            }
        };
        game.run();
        // Whatever ended the game, the result has one chunk for each script, since the caller has
        // kept a place for each.
        if (!game.quit_message.empty()) stuck.push_back("demos: " + game.quit_message);
        while (chunks.size() < scripts.size()) chunks.push_back(chunk(scripts[chunks.size()].level));
        return chunks;
    }

private:
    // Who meets a creature at the wrong moment sets out a little later.
    void play(const DemoScript &script, std::string &fault) {
        constexpr int LONGEST_WAIT = 100, LONGER = 5;  // frames
        // Up to 21 attempts, with waits of 0, 5, 10 and so on to 100 frames. The wait is played as
        // a step and so belongs to the recorded demo. Success clears the fault of earlier
        // attempts; otherwise that of the last one stays.
        for (int wait = 0; wait <= LONGEST_WAIT; wait += LONGER) {
            begin(script.level);
            go({.number = wait});
            const auto failed = std::ranges::find_if_not(script.steps, [&](const Step &step) { return go(step); });
            // Undoes what the attempt left running or marked before the next one loads the level
            // again.
            game.StopMusic();
            game.CA_ClearMarks();
            if (failed == script.steps.end()) return fault.clear();
            fault = text_format("he %s at \"%s\"", game.ck_scrollDisabled ? "dies" : "gets stuck", failed->line);
        }
    }

    // As the game begins a demo, but what is held isn't known yet.
    void begin(int level) {
        // Drops the frames of a failed attempt, so that only the last one is recorded.
        frames.clear();
        hold(Step().held);
        game.CK_NewGame();
        game.ck_gameState.currentLevel = int16_t(level);
        game.ck_inHighScores = level == game.CK_INT("CK_highScoreLevel", -1);
        game.CK_LoadLevel(true, false);
        game._start_play();
    }

    // For one frame. The second pair keeps the demo from being over.
    void hold(uint8_t held) { game.IN_DemoStartPlaying(Bytes{1, held, 1, held}); }

    bool go(const Step &step) {
        constexpr int PATIENCE = 500;  // frames
        const int from = place(step);
        // The goal is tested before a frame is played, so a step that is already there takes none.
        // A step counted in frames may last longer than 500, as the larger of the two limits
        // applies.
        for (int frame = 0; !reached(step, from, frame); ++frame) {
            if (frame > std::max(step.number, PATIENCE)) return false;
            hold(step.held);
            frames.push_back(step.held);
            game._play_frame();
            // Leaving the level counts as failure too, even if the goal would have been reached in
            // the same frame.
            if (game.ck_scrollDisabled || game.ck_gameState.levelState != game.LS_Playing) return false;
        }
        return true;
    }

    // Rows are measured at the lower edge of his box and columns at its middle.
    int place(const Step &step) const {
        const vedezu::CK_objPhysData &box = game.ck_zuvuObj->clipRects;
        return step.until == Step::ROW ? box.tileY2 : box.tileXmid;
    }
    bool reached(const Step &step, int from, int frame) const {
        if (step.until == Step::FRAMES) return frame == step.number;
        // At least one frame must pass, or a jump would count as landed while he still stands on
        // the ground.
        if (step.until == Step::GROUND) return frame && game.ck_zuvuObj->topTI;
        // The side he starts from decides the direction. From column 10 to 15 the goal is 15 or
        // more, from 20 it is 15 or less, so running past it in one frame still counts.
        return from < step.number ? place(step) >= step.number : place(step) <= step.number;
    }

    Bytes chunk(int level) const {
        // A length must fit one byte, so long stretches are split: 600 equal frames become 254,
        // 254 and 92.
        constexpr size_t LONGEST = 254;
        ByteWriter pairs, out;
        for (size_t at = 0; at < frames.size();) {
            size_t end = at + 1;
            while (end < frames.size() && frames[end] == frames[at] && end - at < LONGEST) ++end;
            pairs.u8(uint8_t(end - at)), pairs.u8(frames[at]);
            at = end;
        }
        out.u16(uint16_t(level)), out.u16(uint16_t(pairs.data.size()));
        out.bytes(pairs.data);
        return out.data;
    }

    // Declared before the game, which holds a pointer to it, so that it is made first and outlives
    // the game.
    DosMachine vm;
    Engine game;
    Bytes frames;  // what was held in each
};

}  // namespace

std::vector<Bytes> play_demos(int episode, const std::shared_ptr<const vedezu::GalData> &data,
                              const std::vector<DemoScript> &scripts, std::vector<std::string> &stuck) {
    if (episode == 4) return Player<vedezu::GalZuvu4>(data).play(scripts, stuck);
    if (episode == 5) return Player<vedezu::GalZuvu5>(data).play(scripts, stuck);
    return Player<vedezu::GalZuvu6>(data).play(scripts, stuck);
}
